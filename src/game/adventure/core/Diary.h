#pragma once

#include "engine/OrderedMap.h"
#include "engine/Reflect.h"

#include <vector>

namespace Adventure {

struct DiaryEntrySave {
    FIELDS(DiaryEntrySave, Day, Entries)
    std::int32_t Day = 0;
    std::vector<std::string> Entries;
};
struct DiarySaveData {
    FIELDS(DiarySaveData, EntriesSaveData)
    std::vector<DiaryEntrySave> EntriesSaveData;
};

/// What the castaway writes down, by the number of the day.
class Diary {
public:
    /// Under today.
    void AddEntry(std::string entry);
    const engine::OrderedMap<int, std::vector<std::string>>& DiaryEntries() const { return _diaryEntries; }

    DiarySaveData GetSaveData() const;
    static Diary RestoreDiary(const DiarySaveData& saveData);

private:
    engine::OrderedMap<int, std::vector<std::string>> _diaryEntries;
};

} // namespace Adventure
