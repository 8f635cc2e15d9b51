/*
 * Files the castaway's entries under the day on which they are written, and converts them to and
 * from a list of one row per day for the save.
 */
#include "game/adventure/core/Diary.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"

namespace Adventure {

void Diary::AddEntry(std::string entry) {
    _diaryEntries[AdventureGlobalState::Instance().CurrentDays()].push_back(std::move(entry));
}

DiarySaveData Diary::GetSaveData() const {
    DiarySaveData save;
    for (const auto& [day, entries] : _diaryEntries) save.EntriesSaveData.push_back({day, entries});
    return save;
}

Diary Diary::RestoreDiary(const DiarySaveData& saveData) {
    Diary diary;
    // Should a day occur twice, the later row replaces the earlier.
    for (const auto& [day, entries] : saveData.EntriesSaveData) diary._diaryEntries[day] = entries;
    return diary;
}

} // namespace Adventure
