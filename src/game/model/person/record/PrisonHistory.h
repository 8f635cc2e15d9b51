#pragma once

#include "game/model/Period.h"

#include <string>
#include <vector>

/// One finished term.
struct PrisonSnapshot {
    std::string CrimeId;
    WorldDate SentenceTerm; ///< `WorldDate::MaxValue` for a life sentence
    ::Period Period;
};

/// The prison terms that somebody has behind them, oldest first.
class PrisonHistory {
public:
    const std::vector<PrisonSnapshot>& Records() const { return _records; }
    void AddRecord(PrisonSnapshot record) { _records.push_back(std::move(record)); }

    std::string StateToString() const;
    void RestoreState(const std::string& text);
    void ResetState() { _records.clear(); }

private:
    std::vector<PrisonSnapshot> _records;
};
