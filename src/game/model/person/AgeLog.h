#pragma once

#include "engine/OrderedMap.h"
#include "game/model/WorldDate.h"

#include <string>
#include <vector>

class Person;

namespace Save {

struct RecordSaveData {
    FIELDS(RecordSaveData, Priority, Text)
    std::int32_t Priority = 0;
    std::string Text;
};
struct YearLog {
    FIELDS(YearLog, WorldDate, Records)
    ::WorldDate WorldDate;
    std::vector<RecordSaveData> Records;
};
struct AgeLogSaveData {
    FIELDS(AgeLogSaveData, YearLogs)
    std::vector<YearLog> YearLogs;
};

} // namespace Save

/// One line of the diary.
struct Record {
    static constexpr int DefaultPriority = 100;
    std::string Text;
    int Priority = DefaultPriority;

    bool operator<(const Record& other) const { return Priority < other.Priority; }
};

/// The diary of a life: a finished line for everything that happened, by date.
class AgeLog {
public:
    AgeLog() = default;
    explicit AgeLog(const Save::AgeLogSaveData& save);
    Save::AgeLogSaveData GetAgeLogSaveData() const;

    /// A line about today.
    void AddRecord(std::string text);
    void AddRecord(WorldDate date, Record record);

    /// All dates in one text, for who reads the whole life.
    const std::string& AsString(const Person& owner);
    /// One date: the owner's age and below it the lines.
    const std::string& GenerateRecordString(const Person& owner, std::size_t index);

    /// The line that came in last. It also tells what somebody died of.
    const Record& LastRecord() const { return _lastRecord; }

    struct DateRecords {
        /// In the order in which it happened; so they are stored, too.
        std::vector<Record> Records;
        std::string Block; ///< the finished text; empty until somebody reads it
    };
    const engine::OrderedMap<WorldDate, DateRecords>& Log() const { return _log; }

private:
    engine::OrderedMap<WorldDate, DateRecords> _log;
    Record _lastRecord;
    std::string _whole; ///< as Block
};
