/*
 * Keeps a life's diary as lines grouped by date and renders them as text on demand. AddRecord
 * feeds the log, the save constructor and GetAgeLogSaveData move it in and out of storage, and
 * Block turns one date into text. Rendered text is cached per date and for the whole life, and an
 * empty string means not built yet, so whatever changes the records must clear both caches. The
 * owner is read while a text is being built, not when a cached one is returned.
 */
#include "game/model/person/AgeLog.h"

#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Person.h"

#include <algorithm>

AgeLog::AgeLog(const Save::AgeLogSaveData& save) {
    for (const Save::YearLog& year : save.YearLogs) {
        std::vector<Record>& records = _log[year.WorldDate].Records;
        for (const Save::RecordSaveData& record : year.Records) records.push_back({record.Text, record.Priority});
    }
    // The last line is not saved separately, so it is taken again from the end of the last date's
    // records.
    if (!_log.Empty() && !_log.Last().second.Records.empty()) _lastRecord = _log.Last().second.Records.back();
}

Save::AgeLogSaveData AgeLog::GetAgeLogSaveData() const {
    Save::AgeLogSaveData save;
    for (const auto& [date, day] : _log) {
        Save::YearLog& year = save.YearLogs.emplace_back();
        year.WorldDate = date;
        // The saved struct lists Priority before Text, the reverse of Record, so the braces swap
        // them.
        for (const Record& record : day.Records) year.Records.push_back({record.Priority, record.Text});
    }
    return save;
}

void AgeLog::AddRecord(std::string text) {
    _lastRecord = {std::move(text)};
    AddRecord(WorldDateModule::CurrentDate(), _lastRecord);
}

void AgeLog::AddRecord(WorldDate date, Record record) {
    if (record.Text.empty()) return;
    // Copied before the move below empties the text.
    _lastRecord = record;
    DateRecords& day = _log[date];
    day.Records.push_back(std::move(record));
    // Both caches contain this date, so both are dropped.
    day.Block.clear();
    _whole.clear();
}

namespace {

std::string Block(const Person& owner, WorldDate date, const std::vector<Record>& records) {
    WorldDate age = date - owner.BirthDate;
    std::string head = text::Upper(LocalizationProvider::GetRandom("age")) + ": " + std::to_string(age.TotalYears()) +
                       " " + LocalizationProvider::GetRandom("years");
    if (date.Months() != 0)
        head += " " + std::to_string(age.Months()) + " " + LocalizationProvider::GetRandom("months");
    std::string block = "\n\n" + StringExtensions::SizeTag(head, 48);
    for (const Record& record : records) block += "\n" + record.Text;
    return block;
}

} // namespace

// The index counts dates in log order and must be below their number, as nothing here checks it.
const std::string& AgeLog::GenerateRecordString(const Person& owner, std::size_t index) {
    auto& [date, day] = *std::next(_log.begin(), static_cast<std::ptrdiff_t>(index));
    if (day.Block.empty()) {
        std::vector<Record> byPriority;
        for (const Record& record : day.Records) Extensions::AddSorted(byPriority, record, true);
        day.Block = Block(owner, date, byPriority);
    }
    return day.Block;
}

const std::string& AgeLog::AsString(const Person& owner) {
    if (_whole.empty())
        for (const auto& [date, day] : _log) {
            std::vector<Record> records = day.Records;
            // Sorting a copy keeps the stored order of events. Lower numbers come first, so
            // priority 50 precedes the default 100, and equal ones stay as they happened.
            std::stable_sort(records.begin(), records.end());
            _whole += Block(owner, date, records);
        }
    return _whole;
}
