#include "game/save/SaveDataManager.h"
#include "engine/Log.h"
#include "engine/files/MemoryDisk.h"
#include "game/model/WorldDateModule.h"
#include "game/save/LifeSaveData.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Box {
    std::string Text;
    std::string StateToString() const { return "[\"" + Text + "\"]"; }
    void RestoreState(const std::string& text) {
        auto value = json::Read<std::vector<std::string>>(text);
        Text = value.at(0);
    }
    void ResetState() { Text = "fresh"; }
};

/// A game with a small world: a few boxes that all say in which year they were saved.
struct Game {
    Runtime Fresh;
    std::shared_ptr<MemoryDisk> Disk;
    std::vector<std::shared_ptr<Box>> World, Common;
    std::shared_ptr<SaveDataManager> Manager;

    explicit Game(std::shared_ptr<MemoryDisk> disk, char key = '1') : Disk(std::move(disk)) {
        Single<Log>().ToConsole = false;
        Fresh.Provide<engine::Disk>(Disk);
        Fresh.Provide(std::make_shared<UserFolder>("/data"));
        auto settings = std::make_shared<SaveSettings>();
        settings->_key = std::string(64, key);
        settings->_iv = std::string(32, '1');
        SettingsProvider::Replace(settings);
        Manager = std::make_shared<SaveDataManager>();
        StateHoldersGroup common("Global", SaveDataType::Common), life("LifeGroup", SaveDataType::Life),
            world("LifeIterationGroup", SaveDataType::LifeIteration);
        life.Add(Manager->Wrap<LifeSaveData>());
        for (std::string id : {"a", "b", "c"}) {
            world.Add(std::make_shared<StateHolderOf<Box>>(id, World.emplace_back(std::make_shared<Box>())));
            common.Add(std::make_shared<StateHolderOf<Box>>(id, Common.emplace_back(std::make_shared<Box>())));
        }
        for (auto* group : {&common, &life, &world}) Manager->RegisterStateHoldersGroup(*group);
        Manager->ResetGameStateData();
    }
    void Say(const std::string& text) {
        for (const auto& box : World) box->Text = text;
    }
    void Live(int year, bool async = false) {
        Say("year " + std::to_string(year));
        Manager->GetSaveData<LifeSaveData>().CurrentDate = WorldDate::FromYears(year);
        Manager->SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, WorldDate::FromYears(year), async);
    }
    /// What the next start makes of the stored life.
    std::string Load() {
        LoadingFailReason reason{};
        if (!Manager->TryLoadAnyLifeData(reason)) return reflect::NameOf(reason);
        for (const auto& box : World)
            if (box->Text != World[0]->Text) return "a mix of " + box->Text + " and " + World[0]->Text;
        int years = Manager->GetSaveData<LifeSaveData>().CurrentDate.TotalYears();
        if (World[0]->Text != "year " + std::to_string(years))
            return World[0]->Text + " in a life of " + std::to_string(years);
        return World[0]->Text;
    }
    std::vector<int> Years() {
        std::vector<int> years;
        for (WorldDate date : Manager->GetAvailableIterations()) years.push_back(date.TotalYears());
        return years;
    }
};

std::shared_ptr<MemoryDisk> NewDisk() { return std::make_shared<MemoryDisk>(); }

TEST(SaveDataManager, WhateverStopsASaveTheNextStartHasTheOldYearOrTheNewOne) {
    using Fault = MemoryDisk::Fault;
    struct Case {
        const char* Name;
        std::function<void(Game&)> Act;
        std::set<std::string> Allowed;
    };
    const std::vector<Case> cases = {
        {"a new year", [](Game& game) { game.Live(21); }, {"year 20", "year 21"}},
        {"the same year again", [](Game& game) { game.Live(20); }, {"year 20"}},
        {"an heir",
         [](Game& game) {
             game.Manager->ReplaceLife();
             game.Live(3);
         },
         {"year 20", "year 3"}},
        {"a way back",
         [](Game& game) { game.Manager->ActualiseLifeDate("jys071", WorldDate::FromYears(18)); },
         {"year 20", "year 18 in a life of 20"}},
        {"an end", [](Game& game) { game.Manager->ClearLife(); }, {"year 20", "None", "NotFound"}}};
    for (const Case& test : cases)
        for (Fault fault : {Fault::Error, Fault::Full, Fault::PowerCut})
            for (bool namesReachedDisk : {false, true})
                for (int step = 1, steps = 1; step <= steps; ++step) {
                    auto disk = NewDisk();
                    {
                        Game game(disk);
                        for (int year : {18, 19, 20}) game.Live(year);
                        disk->FailAt(step, fault);
                        try {
                            test.Act(game);
                        } catch (const DiskError&) {
                        } catch (const MemoryDisk::PowerCut&) {
                        }
                        if (disk->Steps() >= step) steps = step + 1;
                        if (fault != Fault::PowerCut) disk->Repair();
                        if (fault == Fault::PowerCut) disk->Restart(namesReachedDisk);
                    }
                    std::string found = Game(disk).Load();
                    EXPECT_TRUE(test.Allowed.contains(found))
                        << test.Name << ", fault " << int(fault) << " at step " << step << ": " << found;
                }
}

} // namespace
