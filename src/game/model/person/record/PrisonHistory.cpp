/*
 * Turns finished prison terms into JSON text and back, through two structs that exist only for the
 * file format.
 */
#include "game/model/person/record/PrisonHistory.h"

#include "engine/Json.h"

namespace {

/// Files also tell how long a term lasted.
struct SavedPeriod {
    FIELDS(SavedPeriod, StartDate, EndDate, Duration)
    WorldDate StartDate, EndDate, Duration;
};
struct SavedSnapshot {
    FIELDS(SavedSnapshot, CrimeId, SentenceTerm, Period)
    std::optional<std::string> CrimeId;
    // Written as it stands, so a life sentence goes through the file as `WorldDate::MaxValue`.
    WorldDate SentenceTerm;
    SavedPeriod Period;
};

} // namespace

std::string PrisonHistory::StateToString() const {
    std::vector<SavedSnapshot> saved;
    for (const PrisonSnapshot& record : _records)
        saved.push_back({record.CrimeId,
                         record.SentenceTerm,
                         {record.Period.StartDate, record.Period.EndDate, record.Period.Duration()}});
    return json::Write(saved);
}

// Replaces the whole history; empty text leaves it empty. The old records go only after the text
// has been read, and the saved Duration is ignored because Period derives it from its two dates. A
// term without a CrimeId gets an empty one.
void PrisonHistory::RestoreState(const std::string& text) {
    std::vector<SavedSnapshot> saved;
    if (!text.empty()) json::Read(text, saved);
    _records.clear();
    for (SavedSnapshot& record : saved)
        _records.push_back(
            {record.CrimeId.value_or(""), record.SentenceTerm, {record.Period.StartDate, record.Period.EndDate}});
}
