#include "game/adventure/core/Diary.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"

namespace Adventure {

void Diary::AddEntry(std::string entry) {
    _diaryEntries[AdventureGlobalState::Instance().CurrentDays()].push_back(std::move(entry));
}

std::vector<std::string> Diary::GetDiaryPages() const {
    std::vector<std::string> pages;
    for (const auto& [day, entries] : _diaryEntries) {
        std::string page = "\n\n<font=Rubik-Medium SDF><size=48><align=\"center\">" + IslandText("day_title", {day}) +
                           ":</font></size></align>";
        for (const std::string& entry : entries) page += "\n" + entry;
        pages.push_back(std::move(page));
    }
    return pages;
}

DiarySaveData Diary::GetSaveData() const {
    DiarySaveData save;
    for (const auto& [day, entries] : _diaryEntries) save.EntriesSaveData.push_back({day, entries});
    return save;
}

Diary Diary::RestoreDiary(const DiarySaveData& saveData) {
    Diary diary;
    for (const auto& [day, entries] : saveData.EntriesSaveData) diary._diaryEntries[day] = entries;
    return diary;
}

} // namespace Adventure
