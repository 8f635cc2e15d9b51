#pragma once

#include <map>
#include <string>

namespace bot {

/// What no restart may make, change or lose: who there is, and what they have.
class Ledger {
public:
    /// Of the life or the run on the island that is being played; empty anywhere else.
    static Ledger OfThisMoment();

    bool Empty() const { return _lines.empty(); }
    /// In words; empty when there is none.
    std::string DifferenceTo(const Ledger& later) const;

private:
    void CountPeople();
    void CountMoney();
    void CountThings();
    void CountWhatIsMine();
    void CountIsland();

    std::map<std::string, std::string> _lines;
};

} // namespace bot
