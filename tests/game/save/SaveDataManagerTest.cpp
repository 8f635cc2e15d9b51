/*
 * Saves lives to a disk kept in memory, or to a real one for a killed process, and checks what the
 * next start reads back. Every box is given the year of the save as its text, so one string tells
 * which year was loaded, whether files of two years got mixed, and whether the date of the life
 * agrees. A test plays some years through a Game, stops or damages the disk, and builds another
 * Game on the same disk as the next start. The disk carries the state from one to the other, while
 * boxes and manager are built anew.
 */
#include "game/save/SaveDataManager.h"
#include "engine/Log.h"
#include "engine/files/Cipher.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/model/WorldDateModule.h"
#include "game/save/LifeSaveData.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

struct Box {
    std::string Text;
    // The state is a JSON array with one string, such as ["year 20"]. RestoreState reads the same
    // form, and its at(0) throws if the array is empty.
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
    std::vector<std::shared_ptr<Box>> World, Common;
    std::shared_ptr<SaveDataManager> Manager;

    // Disk, folder and key are in place before the manager is built, so that it meets them from
    // its first call on. World and Common use the same ids a, b and c, so their holders differ by
    // group and save type alone.
    explicit Game(std::shared_ptr<engine::Disk> disk, const std::string& folder = "/data") {
        Single<Log>().ToConsole = false;
        Fresh.Provide(std::move(disk));
        Fresh.Provide(std::make_shared<UserFolder>(folder));
        auto settings = std::make_shared<SaveSettings>();
        settings->_key = std::string(64, '1');
        settings->_iv = std::string(32, '1');
        SettingsProvider::Replace(settings);
        Manager = std::make_shared<SaveDataManager>();
        StateHoldersGroup common("Global", SaveDataType::Common), life("LifeGroup", SaveDataType::Life),
            world("LifeIterationGroup", SaveDataType::LifeIteration);
        life.Add(Manager->Wrap<Save::LifeSaveData>());
        for (std::string id : {"a", "b", "c"}) {
            world.Add(std::make_shared<StateHolderOf<Box>>(id, World.emplace_back(std::make_shared<Box>())));
            common.Add(std::make_shared<StateHolderOf<Box>>(id, Common.emplace_back(std::make_shared<Box>())));
        }
        for (auto* group : {&common, &life, &world}) Manager->RegisterStateHoldersGroup(*group);
        // Puts the holders into their reset state, so a box that no load fills afterwards still
        // reads "fresh".
        Manager->ResetGameStateData();
    }
    void Say(const std::string& text) {
        for (const auto& box : World) box->Text = text;
    }
    // Dates count months: year 20 is 240, and year 19 with 6 months is 19 * 12 + 6 = 234.
    // CurrentDate is set before the save, so that the life record and the boxes tell the same
    // year.
    void Live(int year, bool async = false, int months = 0) {
        Say("year " + std::to_string(year));
        WorldDate date = WorldDate::FromMonths(year * 12 + months);
        Manager->GetSaveData<Save::LifeSaveData>().CurrentDate = date;
        Manager->SaveAllLifeData(SaveDataManager::DEFAULT_CHARACTER_ID, date, async);
    }
    /// What the next start makes of the stored life.
    std::string Load() {
        // The result is "year 20" when all agrees. Otherwise it is the name of the failure, "a mix
        // of ..." when the boxes differ, or "year 19 in a life of 20" when the boxes agree with
        // each other but not with the date.
        LoadingFailReason reason{};
        if (!Manager->TryLoadAnyLifeData(reason)) return reflect::NameOf(reason);
        for (const auto& box : World)
            if (box->Text != World[0]->Text) return "a mix of " + box->Text + " and " + World[0]->Text;
        int years = Manager->GetSaveData<Save::LifeSaveData>().CurrentDate.TotalYears();
        if (World[0]->Text != "year " + std::to_string(years))
            return World[0]->Text + " in a life of " + std::to_string(years);
        return World[0]->Text;
    }
    /// The same, as the game starts: a life that says another date than its newest year is taken to that year.
    std::string Start() {
        std::string found = Load();
        if (auto life = found.find(" in a life of "); life != found.npos) {
            WorldDateModule clock(Manager->GetSaveData<Save::LifeSaveData>().CurrentDate);
            // In "year 19 in a life of 20" the phrase is 14 characters long and "year " is 5, so
            // this asks for 20 - 19 = 1 year back. With boxes newer than the date the number is
            // negative: 18 - 20 = -2. The text must begin with "year ", as stoi throws where no
            // number follows.
            Manager->LoadBackup(std::stoi(found.substr(life + 14)) - std::stoi(found.substr(5)));
            found = Load();
        }
        return found;
    }
    std::vector<int> Years() {
        std::vector<int> years;
        for (WorldDate date : Manager->GetAvailableIterations()) years.push_back(date.TotalYears());
        return years;
    }
};

std::shared_ptr<MemoryDisk> NewDisk() { return std::make_shared<MemoryDisk>(); }

// Repeats each action with the fault one disk step later each time, until the action ends before
// the fault is due. An action of 4 steps is thus broken at steps 1 to 4, and a fifth round runs
// through undisturbed. "The same year again" allows a single answer because old and new read
// alike, so any other text means a loss or a mix.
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
         [](Game& game) {
             // The three calls put the date back, store the life record and then bring the years
             // in line. A fault between them leaves a life of 18 with year 20 as its newest, which
             // Start resolves to year 20.
             game.Manager->GetSaveData<Save::LifeSaveData>().CurrentDate = WorldDate::FromYears(18);
             game.Manager->SaveLifeData("jys071");
             game.Manager->ActualiseLifeDate("jys071", WorldDate::FromYears(18));
         },
         {"year 20", "year 18"}},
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
                        // The action may fail with an exception, since what counts is the disk it
                        // leaves behind. A power cut arrives as an exception of its own type.
                        try {
                            test.Act(game);
                        } catch (const DiskError&) {
                        } catch (const MemoryDisk::PowerCut&) {
                        }
                        // The fault was reached, so there may be a later step to break. Otherwise
                        // steps stays below the next step and the loop ends.
                        if (disk->Steps() >= step) steps = step + 1;
                        if (fault != Fault::PowerCut) disk->Repair();
                        // After a power cut the disk restarts in both variants, with and without
                        // the names having reached it. The other faults are simply lifted, so that
                        // the next start reads from a working disk.
                        if (fault == Fault::PowerCut) disk->Restart(namesReachedDisk);
                    }
                    std::string found = Game(disk).Start();
                    EXPECT_TRUE(test.Allowed.contains(found))
                        << test.Name << ", fault " << int(fault) << " at step " << step << ": " << found;
                }
}

/// The stored file of a holder, for tests that damage it.
std::string FileOf(Disk& disk, const std::string& folder, const std::string& id) {
    // Files are named by the Md5 of the holder's id, so the id is hashed to find one. The result
    // is empty when no file matches.
    for (const auto& [path, bytes] : disk.ReadAll(folder))
        if (path.ends_with("/" + Md5(id) + ".dat")) return path;
    return "";
}
const std::string Years = "/data/lives/jys071/" + Md5("Iterations");

// Each entry spoils one file in its own way, whichever file the test passes in.
const std::vector<std::pair<std::string, std::function<void(Disk&, const std::string&)>>> Damages = {
    {"cut short", [](Disk& disk, auto& path) { disk.Write(path, disk.Read(path)->substr(0, 5)); }},
    {"altered",
     [](Disk& disk, auto& path) {
         std::string bytes = *disk.Read(path);
         // Flips a single bit and keeps the length, so the size of the file gives nothing away.
         bytes[2] ^= 1;
         disk.Write(path, bytes);
     }},
    {"empty", [](Disk& disk, auto& path) { disk.Write(path, ""); }},
    {"of a foreign key",
     [](Disk& disk, auto& path) {
         // The content is just what a box of year 20 would store and the second argument matches
         // the settings; the key alone differs.
         disk.Write(path, Cipher(std::string(64, '9'), std::string(32, '1')).Encrypt("[\"year 20\"]"));
     }},
    {"missing", [](Disk& disk, auto& path) { disk.Remove(path); }}};

// Year 20 loses one of its three files, and the whole year must then give way to the one before,
// as boxes of two years would be a mix. The second start uses Load without the step back, which
// shows that the return to year 19 was stored as well.
TEST(SaveDataManager, DamagedFilesCostAYearAndNeverTheLife) {
    const std::string year = Years + "/240";
    for (const auto& [name, damage] : Damages) {
        auto disk = NewDisk();
        {
            Game game(disk);
            game.Live(18);
            // This year is saved at 234 months, not at 240 - 12 = 228, so the way back has to find
            // a year that is not exactly twelve months older.
            game.Live(19, false, 6); // in the middle of a year
            game.Live(20);
        }
        damage(*disk, FileOf(*disk, year, "b"));
        Game game(disk);
        EXPECT_EQ(game.Start(), "year 19") << name;
        EXPECT_EQ(game.Manager->Lost, DataLoss::Year);
        EXPECT_EQ(Game(disk).Load(), "year 19") << name;
        EXPECT_TRUE(disk->HasFolder(year + ".damaged")) << "nothing is thrown away";
    }
}

// After ReplaceLife the new life has year 20 alone, so there is no earlier year to fall back on
// and a spare copy takes that part. Saving year 20 again keeps one spare. Year 21 removes it,
// because year 20 can then serve as the fallback.
TEST(SaveDataManager, ALifeWithOneYearIsKeptTwice) {
    const std::string spare = "/data/lives/jys071/" + Md5("Spare");
    for (const auto& [name, damage] : Damages) {
        auto disk = NewDisk();
        Game game(disk);
        for (int year : {18, 19}) game.Live(year);
        game.Manager->ReplaceLife();
        game.Live(20);
        damage(*disk, FileOf(*disk, Years + "/240", "b"));
        EXPECT_EQ(Game(disk).Start(), "year 20") << name;
        game.Live(20);
        EXPECT_EQ(Game(disk).Start(), "year 20") << name;
        EXPECT_EQ(disk->List(spare).size(), 1u);
        game.Live(21);
        EXPECT_TRUE(disk->List(spare).empty()) << "now there is a year before it";
    }
}

// Load compares the date with the boxes, so "year 20" also proves that the date is recovered when
// the life record is empty, unreadable or gone.
TEST(SaveDataManager, ADamagedLifeFileCostsThreeNumbers) {
    auto disk = NewDisk();
    {
        Game game(disk);
        for (int year : {19, 20}) game.Live(year);
    }
    for (const char* bytes : {"", "nonsense"}) {
        disk->Write(FileOf(*disk, "/data/lives", "Life"), bytes);
        EXPECT_EQ(Game(disk).Load(), "year 20");
    }
    disk->Remove(FileOf(*disk, "/data/lives", "Life"));
    EXPECT_EQ(Game(disk).Load(), "year 20");
}

TEST(SaveDataManager, OnlyTheDamagedCommonFileBeginsAfresh) {
    auto disk = NewDisk();
    {
        Game game(disk);
        for (const auto& box : game.Common) box->Text = "mine";
        game.Manager->SaveCommonData();
    }
    disk->Write(FileOf(*disk, "/data/common", "b"), "nonsense");
    // The second start must give the same answer, so the damaged file may not disturb a later load
    // either.
    for (int start : {1, 2}) {
        Game game(disk);
        game.Manager->LoadCommonData();
        EXPECT_EQ(game.Common[0]->Text + " " + game.Common[1]->Text + " " + game.Common[2]->Text, "mine fresh mine")
            << "start " << start;
    }
}

// A disk that refuses to read says nothing about the files, so the load throws instead of treating
// them as damaged. Otherwise a passing fault could cost a year that is still intact.
TEST(SaveDataManager, ADiskThatDoesNotAnswerChangesNothing) {
    auto disk = NewDisk();
    {
        Game game(disk);
        for (int year : {19, 20}) game.Live(year);
        game.Manager->SaveCommonData();
    }
    {
        Game game(disk);
        disk->RefuseReading();
        LoadingFailReason reason{};
        EXPECT_THROW(game.Manager->TryLoadAnyLifeData(reason), DiskError);
        EXPECT_THROW(game.Manager->LoadCommonData(), DiskError);
        disk->Repair();
    }
    EXPECT_EQ(Game(disk).Load(), "year 20");
}

TEST(SaveDataManager, KeepsOrderBetweenBackgroundAndForeground) {
    auto disk = NewDisk();
    Game game(disk);
    // These saves go to the background, and the save of year 3 below does not. It has to come
    // after all five, or years 4 and 5 would be written behind it and reappear.
    for (int year = 1; year <= 5; ++year) game.Live(year, true);
    game.Live(3); // later years go with it
    EXPECT_EQ(game.Years(), (std::vector{1, 2, 3}));
    EXPECT_EQ(game.Load(), "year 3");
    game.Live(4, true);
    EXPECT_EQ(game.Load(), "year 4") << "loading waits for what is being written";
    game.Live(5, true);
    // Year 5 may still be on its way to the disk here. A write that finished after the clearing
    // would bring the folder back.
    game.Manager->ClearLife();
    EXPECT_FALSE(disk->HasFolder("/data/lives"));
    EXPECT_EQ(game.Load(), "None");
    Single<Loop>().Pass(0.1);
    EXPECT_FALSE(Single<FileSaver>().Writing());
}

TEST(SaveDataManager, AnHeirTakesTheOldLifesPlaceOnlyOnceSaved) {
    auto disk = NewDisk();
    Game game(disk);
    EventListener listener;
    int told = 0;
    EventSystem::Subscribe<Messages::OutOfDiskSpaceErrorOccured>(&listener, [&](auto&) { ++told; });
    for (int year : {18, 19, 20}) game.Live(year);
    game.Manager->ReplaceLife();
    // The first disk step of the heir's save fails. Live does not throw here; the full disk is
    // told through the event, and the old years stay.
    disk->FailAt(1, MemoryDisk::Fault::Full);
    game.Live(3);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(game.Years(), (std::vector{18, 19, 20}));
    disk->Repair();
    // ReplaceLife is not called again: the replacement is still pending after the failed save and
    // takes effect with this one.
    game.Live(3, true);
    game.Live(4, true);
    EXPECT_EQ(game.Years(), (std::vector{3, 4}));
    game.Live(5, true);
    game.Manager->ReplaceLife(); // while that year is still being written
    game.Live(1, true);
    EXPECT_EQ(game.Years(), std::vector{1});
}

TEST(SaveDataManager, GroupsWithFewerHoldersLeaveTheOtherFilesAlone) {
    auto disk = NewDisk();
    Game game(disk);
    game.Live(20);
    StateHoldersGroup few("LifeIterationGroup", SaveDataType::LifeIteration);
    // This box is not in World, so Say does not reach it and it keeps "other" through the next
    // save.
    auto box = std::make_shared<Box>(Box{"other"});
    few.Add(std::make_shared<StateHolderOf<Box>>("b", box));
    game.Manager->RegisterStateHoldersGroup(few);
    game.Live(20);
    Game next(disk);
    EXPECT_EQ(next.Load(), "a mix of other and year 20");
    // Load stops at the first box that differs, which is b, so c is checked by itself.
    EXPECT_EQ(next.World[2]->Text, "year 20");
}

TEST(SaveDataManager, AFolderBesideTheLifeChangesNothing) {
    for (const char* folder : {"New Folder", "backup"}) {
        auto disk = NewDisk();
        Game game(disk);
        game.Live(20);
        disk->MakeFolder(std::string("/data/lives/") + folder);
        EXPECT_EQ(game.Load(), "year 20") << folder;
    }
}

TEST(SaveDataManager, FoldersThatAreNoDatesAreNeverTouched) {
    auto disk = NewDisk();
    Game game(disk);
    game.Live(20);
    // The name begins with digits. Read as 999 it would count as later than year 19, which is 228,
    // and would go when that year is saved.
    disk->MakeFolder(Years + "/999x");
    game.Live(19);
    EXPECT_TRUE(disk->HasFolder(Years + "/999x"));
    EXPECT_EQ(game.Years(), std::vector{19});
    // Taking away the last year gives another reason than taking away the folder of all years, and
    // both are pinned here.
    disk->Remove(Years + "/228");
    EXPECT_EQ(game.Load(), "Exception");
    disk->Remove(Years);
    EXPECT_EQ(game.Load(), "NotFound");
}

/// Lives year after year on a real disk and tells each year that is surely stored, until it is killed.
[[noreturn]] void LiveUntilKilled(const std::string& folder, int pipe, int year) {
    auto real = std::make_shared<RealDisk>();
    Game game(real, folder);
    while (true) {
        game.Live(++year);
        // The year is told after Live has returned, so whatever the parent reads has been saved.
        // _exit leaves the forked child without running the exit handlers it shares with the test
        // program.
        if (write(pipe, &year, sizeof year) != sizeof year) _exit(1);
    }
}

// Each round continues the life of the round before, on the same folder. Load is used rather than
// Start, so a kill may not even leave a date that differs from the boxes.
TEST(SaveDataManager, AKilledGameLosesAtMostTheYearBeingPlayed) {
    std::string folder = std::filesystem::temp_directory_path() / ("killed-" + std::to_string(getpid()));
    int year = 0;
    for (int round = 0; round < 25; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        pid_t child = fork();
        if (child == 0) LiveUntilKilled(folder, ends[1], year);
        // The parent must give up its writing end, or the last read loop would wait forever
        // instead of meeting the end of the pipe.
        close(ends[1]);
        int told = year;
        // Waits for a first year, then for any moment of the next ones.
        ASSERT_EQ(read(ends[0], &told, sizeof told), ssize_t(sizeof told));
        // Spreads the kills over 0 to 5 milliseconds: round 11 waits 4642 microseconds, round 12
        // waits 5064 % 5000 = 64.
        std::this_thread::sleep_for(std::chrono::microseconds(round * 422 % 5000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Empties the pipe, so that told ends as the last year the child reported.
        while (read(ends[0], &told, sizeof told) > 0) {
        }
        close(ends[0]);

        Game game(std::make_shared<RealDisk>(), folder);
        std::string found = game.Load();
        year = game.Manager->GetSaveData<Save::LifeSaveData>().CurrentDate.TotalYears();
        ASSERT_EQ(found, "year " + std::to_string(year));
        // The child may die between saving a year and telling it, so one year more than told is
        // right, and one less would be a loss.
        ASSERT_TRUE(year == told || year == told + 1) << "told of " << told << ", found " << found;
        ASSERT_EQ(game.Manager->Lost, DataLoss::None);
    }
    std::filesystem::remove_all(folder);
}

} // namespace
