/*
 * Plays scenes with the random draws pinned to one value and checks, row by row, which outcome a
 * choice leads to and what it does to the player, other people, job, money and dog. PlayRow
 * measures the world, opens the scene, makes the choices while listening to text lookups, measures
 * again and folds the findings into one string to compare. Rows of a scene share a stage, so a row
 * must leave nothing pending for the next. Further tests cover death by an outcome, the match
 * between table and configured scenes, and whom the texts refer to.
 */
#include "engine/Content.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/health/HealthComponents.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/looks/Emotions.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/requests/ReadyToAskOut.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/ResultPopup.h"
#include "support/samples/SceneStage.h"

#include <gtest/gtest.h>

#include <regex>

using namespace Components;

namespace {

// Before each row: happiness 40, stress 30, health 60, smarts 55, looks 35, muscle 25, work 52, money 10000; the first
// NPC has relationship 64 and sympathy 52, the second relationship 58; both have smarts 44. The dog has health 80,
// happiness 51 and training 49, the racer 80, 10 and 5. Draws lie on either side of each threshold.
struct OutcomeRow {
    // Zero-based options to pick, one for each question in the order they come. {1, 0} in
    // AA_DOG_00035 takes the second option and then the first option of the question that follows
    // it.
    std::vector<int> Choices;
    float Draw; ///< every one, from 0 to 100
    /// Which outcome; what changed; whose face; the titles of lines and bars.
    std::string Expected;
};
// The Id is also the name of the scene's text file and of its test case. The tables must stand in
// the order of the configured scenes, because the last but one test compares the two lists
// position by position.
struct SceneTable {
    std::string Id;
    std::vector<OutcomeRow> Rows;
};
// GoogleTest finds this by argument lookup when it prints a parameter; without it a table would be
// printed as raw bytes.
void PrintTo(const SceneTable& table, std::ostream* out) { *out << table.Id; }

// clang-format off
const std::vector<SceneTable> SceneTables = {
    {"AA_ROM_00001", {
        {{0}, 64.51f, "1_1; Happiness+7 Looks+6 money-7870 0.Relationship+10 0.Sympathy+20; 0 InLove; relationship_npc sympathy_npc looks_title looks_left looks_right"},
        {{0}, 65.51f, "1_2; Happiness-5 Health-4 Looks-4 money-7930 0.Relationship+5 0.Sympathy+10; me Sad; relationship_npc sympathy_npc looks_title looks_left looks_right"},
        {{1}, 99, "2; Happiness+7 Looks+6 0.Relationship+10 0.Sympathy+20; 0 InLove; relationship_npc sympathy_npc looks_title looks_left looks_right"},
        {{2}, 63.5f, "3_1; Happiness-7 0.Relationship-15 0.Sympathy-5 0.Ex+1; me Sad; happiness"},
        {{2}, 64.5f, "3_2; Stress+5 0.Relationship-5 0.Sympathy-15; 0 Angry; relationship_npc stress"}}},
    {"AA_WRK_00002", {
        {{1}, 51.5f, "2_1; Happiness+5 work+5 0.Relationship+10; ; relationship productivity happiness"},
        {{1}, 52.5f, "2_2; Happiness-5 Stress+5 0.Relationship+5; ; relationship happiness stress"},
        {{2}, 14.5f, "3_1; Stress+5 work-5 0.Relationship-10; 0 Angry; relationship productivity happiness"},
        {{2}, 15.5f, "3_2; Happiness-5 Stress+5 0.Relationship-5; 0; relationship happiness stress"}}},
    {"AA_FAM_00003", {
        {{1}, 50, "2_1; Happiness+5 Stress+5 0.Relationship-10; 0 Angry; relationship happiness stress"},
        {{0}, 15.5f, "1_1; Happiness-10 Stress+10 occupied+1 0.Relationship+10; ; position salary relationship happiness stress"},
        {{0}, 14.5f, "1_2; Stress-10 occupied+1 0.Relationship+15; ; position salary relationship stress"}}},
    {"AA_FAM_00004", {
        {{0}, 50, "1_1; Happiness+5 0.Relationship+5 1.Relationship+5; ; relationship1 relationship2"},
        {{1}, 44.5f, "2_1; Happiness-10; ; happiness"},
        {{1}, 45.5f, "2_2; Happiness+5 Stress-5 Smarts+5; ; happiness smarts stress"},
        {{2}, 63.5f, "3_1; Happiness+5 Stress+5 0.Relationship-5 1.Relationship-5; ; happiness stress relationship1 relationship2"},
        {{2}, 64.5f, "3_2; Happiness+5 0.Relationship-5 1.Relationship-5; ; happiness relationship1 relationship2"}}},
    {"AA_FAM_00005", {
        {{0}, 50, "1_1; Happiness+5 0.Happiness+5 0.Relationship+10; 0 Funny; relationship1"},
        {{1}, 63.5f, "2_1; Happiness+5 Stress-5 money-169 0.Happiness+5 0.Relationship+5; 0 Smile; price happiness relationship1"},
        {{1}, 64.5f, "2_2; Happiness-5 money-170 0.Relationship-5; 0 Sad; price happiness relationship1"},
        {{2}, 50, "3_1; Stress-5 0.Relationship-5; 0 Funny; relationship1 stress"}}},
    {"AA_ROM_00006", {
        {{0}, 50, "1_1; Stress+5 0.Happiness-5 0.Relationship-20 0.Sympathy-10 0.Ex+1 1.Relationship+10; 0 ShowApathy; "},
        {{1}, 42.5f, "2_1; Happiness+5 Stress+5 0.Sympathy+10; 0 InLove; stress sympathy1"},
        {{1}, 43.5f, "2_2; Happiness-5 Stress+10 1.Relationship-20; 1 Angry; relationship2"},
        {{2}, 69.5f, "3_1; Happiness+5 Stress-5 0.Sympathy+5 1.Relationship-5; 0 Smile; relationship2 relationship1"},
        {{2}, 70.5f, "3_2; Stress+10 0.Relationship+10 0.Sympathy+5 1.Relationship-15; 0 InLove; relationship2 relationship1"}}},
    {"AA_ROM_00007", {
        {{0}, 28.5f, "1_1; Happiness+5 Stress+10 0.Relationship-15; 0 Neutral; relationship1 stress happiness"},
        {{0}, 29.5f, "1_2; Happiness-15 Stress+5 0.Ex+1; 0 Sad; stress happiness"},
        {{1}, 62, "2_1; Stress-10 0.Happiness-5 0.Ex+1; 0 Shame; stress"},
        {{1}, 63, "2_2; Happiness-10 Stress+10 0.Relationship-10 0.Ex+1; 0 Angry; stress happiness"},
        {{2}, 50, "3_1; Happiness-10 Stress-5 0.Relationship-10 0.Ex+1; 0 Sad; stress happiness"},
        {{3}, 50, "4_1; Happiness+10 Stress-10 0.Happiness+10 0.Relationship+10; 0 Delight; relationship1 stress happiness"}}},
    {"AA_SCH_00008", {
        {{0}, 71.5f, "1_1; Happiness+10 Stress-10 work-5 0.Relationship+10 0.Friend+1; 0 Funny; happiness grades relationship1"},
        {{0}, 72.5f, "1_2; Happiness-5 Stress+5 work-5 0.Relationship+5; 0 Angry; happiness grades relationship1"},
        {{1}, 50, "2_1; Stress+5 work+10 0.Relationship-5; 0 Displeasure; grades relationship1"},
        {{2}, 51.5f, "3_1; Happiness+5 Stress+5 work+10 0.Relationship+10; 0 Smile; grades relationship1"},
        {{2}, 52.5f, "3_2; Happiness-5 work+10 0.Relationship-10; 0 Displeasure; grades relationship1"}}},
    {"AA_SCH_00009", {
        {{0}, 54.5f, "1_1; Happiness+5 Stress+5 Health-5 0.Relationship+10; 0 Delight; health happiness relationship1"},
        {{0}, 55.5f, "1_2; Happiness-10 Stress+5 Health-15; 0 Sick; health happiness relationship1"},
        {{1}, 50, "2_1; Stress-5 0.Relationship-10; 0 ShowApathy; stress relationship1"},
        {{2}, 51.5f, "3_1; Stress-5 0.Relationship+10; 0 Neutral; stress relationship1"},
        {{2}, 52.5f, "3_2; Happiness-5 Stress-5 work+5 0.Relationship-20; 0 Sick; grades stress relationship1"}}},
    {"AA_WRK_00010", {
        {{0}, 69.5f, "1_1; Happiness+5 Stress+10 money+1000 work+10; 0 Neutral; productivity stress happiness"},
        {{0}, 70.5f, "1_2; Happiness+5 Stress+10 work-5; 0 Displeasure; productivity stress happiness"},
        {{1}, 51.5f, "2_1; Stress-5 work-5; 0 Displeasure; productivity stress"},
        {{1}, 52.5f, "2_2; Stress+5 work-10; 0 Angry; productivity stress"}}},
    {"AA_FRI_00012", {
        {{0}, 58.5f, "1_2; Happiness+10 Stress-5 0.Friend-1; 0 Tired; happiness stress"},
        {{1}, 57.5f, "2_1; Stress-5 0.Happiness-20 0.Relationship-10; 0 Sad; stress relationship1"},
        {{1}, 58.5f, "2_2; Happiness-5 0.Friend-1; 0 Crying; happiness"},
        {{2}, 50, "3_1; Stress-10 0.Happiness-20 0.Relationship-10 0.Friend-1; 0 Laugh; stress"},
        {{0}, 57.5f, "1_1; Happiness+10 Stress-5 0.Happiness+20 0.Relationship+10 0.Sympathy+10 0.asks+1; 0 InLove; happiness relationship1 sympathy1"}}},
    {"AA_ROM_00013", {
        {{0}, 51.5f, "1_1; Happiness+10 Stress+5 0.Happiness+15 0.Relationship+10 0.babies+1; 0 InLove; relationship your_happiness stress"},
        {{0}, 52.5f, "1_2; Happiness-5 Stress+10 0.Happiness-15 0.Relationship+5; 0 InLove; relationship your_happiness stress"},
        {{1}, 9.5f, "2_1; Happiness+10 Stress-10 0.Happiness+20 0.Relationship+10 0.babies+4; 0 InLove; your_happiness stress relationship her_happiness"},
        {{1}, 39.5f, "2_1; Happiness+10 Stress-10 0.Happiness+20 0.Relationship+10 0.babies+3; 0 InLove; your_happiness stress relationship her_happiness"},
        {{1}, 40.5f, "2_1; Happiness+10 Stress-10 0.Happiness+20 0.Relationship+10 0.babies+2; 0 InLove; your_happiness stress relationship her_happiness"},
        {{2}, 57.5f, "3_1; 0.Relationship-5; 0 Sad; relationship"},
        {{2}, 58.5f, "3_2; Happiness-5 Stress-5 0.Relationship-15; 0 Angry; stress your_happiness relationship"}}},
    {"AA_RND_00015", {
        {{0}, 29.5f, "1_1; Stress+5; ; stress"},
        {{0}, 30.5f, "1_2; Stress+10 Health-10 money-2000; ; money_stolen stress health"},
        {{1}, 69.5f, "2_1; Stress-5 money-2000; ; money_stolen stress"},
        {{1}, 70.5f, "2_2; Stress+10 Health-10 money-2000; ; money_stolen stress health"},
        {{2}, 24.5f, "3_1; Stress+5 money-2000; ; money_stolen stress"},
        {{2}, 25.5f, "3_2; Stress+10 Health-20 money-2000; ; money_stolen stress health"},
        {{3}, 50, "4_1; Happiness+20 Stress-20; ; stress happiness"}}},
    {"AA_WRK_00016", {
        {{1}, 60.5f, "2_1; Happiness+5 Stress+5 work+5; me Smile; productivity happiness stress"},
        {{1}, 61, "2_2; Happiness-5 Stress+10 occupied-1; me Angry; happiness stress"},
        {{0}, 50, "1_1; Happiness+10 Stress-10 money+1500 occupied-1; me Smile; severance happiness stress"}}},
    {"AA_SCH_00018", {
        {{1}, 62, "2_1; Happiness+5 Stress-5; me Funny; happiness stress"},
        {{1}, 63, "2_2; Happiness-5 Stress+5; me Indifference; happiness stress"},
        {{2}, 54.5f, "3_1; Happiness+5 Stress-5; me Amazing; happiness stress"},
        {{2}, 55.5f, "3_2; Happiness-5 Stress+5; me ShowApathy; happiness stress"},
        {{3}, 50, "4_1; Stress+5; me Boring; stress"}}},
    {"AA_WRK_00027", {
        {{0}, 50, "1_1; Happiness+10 work+15; 0 Delight; productivity happiness"},
        {{1}, 62, "2_1; Happiness-5 0.Relationship+5; 0 Smile; happiness relationship"},
        {{1}, 63, "2_2; Happiness-5 Stress+5; 0 Boring; happiness stress"},
        {{2}, 50, "3_1; Stress-5 0.Relationship+5; 0 Displeasure; relationship stress"}}},
    {"AA_DOG_00028", {
        {{0}, 26.5f, "1_1; Happiness+5 dog.Happiness+10; ; dog_happiness happiness"},
        {{0}, 25.5f, "1_2; Stress+5 dog.Happiness-10; ; dog_happiness stress"},
        {{1}, 50.5f, "2_1; Happiness+5 dog.Training+5; ; dog_training happiness"},
        {{1}, 49.5f, "2_2; Stress+10 dog.Happiness-10; ; dog_happiness stress"},
        {{1}, 41.5f, "2_3; Stress+30 dog.Health-50; ; dog_health stress"}}},
    {"AA_DOG_00029", {
        {{0}, 66.5f, "1_1; Happiness+5 dog.Happiness+5; ; dog_happiness happiness"},
        {{0}, 65.5f, "1_2; Happiness-5 Stress+5 dog.Happiness-5; ; dog_happiness happiness stress"},
        {{1}, 99.9f, "2; Happiness+5 money+1999 dog.Happiness+5; ; dog_happiness happiness"},
        {{2}, 50, "3; ; ; "}}},
    {"AA_DOG_00030", {
        {{0}, 61.5f, "1_1; Happiness+10 money+4500 dog.Happiness+10; ; speed_info_bar winning_amount_info_bar dog_happiness happiness"},
        {{0}, 60.5f, "1_2; Happiness-5 money-500 dog.Happiness+5; ; speed_info_bar dog_happiness happiness"},
        {{0}, 35.5f, "1_3; Stress+10 money-500 dog.Health-20; ; dog_health stress"},
        {{1}, 91.5f, "2_1; Happiness+10 money+4500 dog.Health-10 dog.Happiness+10; ; speed_info_bar winning_amount_info_bar dog_health dog_happiness happiness"},
        {{1}, 90.5f, "2_2; Stress+15 money-500 dog.Health-40 dog.Happiness-10; ; dog_health dog_happiness happiness"},
        {{2}, 50, "3_1; ; ; "}}},
    {"AA_DOG_00031", {
        {{0}, 50, "1_1; Happiness-30 Stress+30 dog.stolen+1; ; result_info_field happiness stress"}}},
    {"AA_DOG_00032", {
        {{0}, 50.5f, "1_1; Happiness+30 Stress-30 money-1500 dog.Happiness+20 dog.stolen-1; ; money_info_field_title result_info_field_title dog_happiness happiness stress"},
        {{0}, 49.5f, "1_2; Happiness-20 money-1500; ; money_info_field_title happiness"},
        {{1}, 50, "2; Happiness-10; ; happiness"},
        {{2}, 30.5f, "3_1; Happiness+30 Stress-30 dog.Happiness+20 dog.stolen-1; ; result_info_field_title dog_happiness happiness stress"},
        {{2}, 29.5f, "3_2; Happiness-10; ; happiness"}}},
    {"AA_DOG_00033", {
        {{0}, 26.5f, "1_1; Happiness+30 Stress-30 dog.Happiness+20 dog.stolen-1; ; dog_happiness happiness stress"},
        {{0}, 25.5f, "1_2; Happiness-30 Stress+20; ; happiness stress"},
        {{1}, 0, "2; Happiness+30 Stress-30 dog.Happiness+20 dog.stolen-1; ; get_back_dog_info_field dog_happiness happiness stress"}}},
    {"AA_DOG_00034", { // its chance to win is 40
        {{0}, 19.5f, "1_2; Happiness-10 money-500 dog.Health-20 dog.Happiness-10 dog.Training+5; ; happiness_status_bar dog_happiness dog_training dog_health"},
        {{0}, 39.5f, "1_1; Happiness+10 money+3500 dog.Health-10 dog.Happiness+10 dog.Training+10; ; money_info_bar happiness_status_bar dog_happiness dog_training dog_health"},
        {{0}, 40.5f, "1_4; Happiness-10 Stress+10 money-2500; ; money_info_bar happiness_status_bar stress_status_bar"},
        {{1}, 59.5f, "2_1; Happiness+10 Stress-5 money+1000; ; money_info_bar happiness_status_bar stress_status_bar"},
        {{1}, 60.5f, "2_2; Happiness-10; ; happiness_status_bar"},
        {{1}, 19.5f, "2_3; Happiness-10 Stress+10 money-2000; ; money_info_bar happiness_status_bar stress_status_bar"},
        {{2}, 50, "3_1; ; ; "}}},
    {"AA_DOG_00035", {
        {{0}, 46.5f, "1_1; Happiness-10 money+1000 dogs-1; ; sold_info_field money_info_field happiness"},
        {{0}, 45.5f, "1_2; Happiness-5 money+3000 dogs-1; ; sold_info_field money_info_field happiness"},
        {{1, 0}, 51.5f, "2_1; Happiness+10 Stress-5; ; stress happiness"},
        {{1, 0}, 50.5f, "2_2; Happiness-10; ; happiness"},
        {{1, 1}, 50, "2_3; Happiness+60 Stress-30; ; money_info_bar stress happiness"},
        {{2}, 51.5f, "3_1; Happiness-5 dog.Happiness-10; ; dog_happiness happiness"},
        {{2}, 50.5f, "3_2; Happiness-5 dog.Happiness-10; ; dog_happiness happiness"},
        {{3}, 50, "4_1; Happiness+10 Stress-10 dog.Happiness-15; ; dog_happiness happiness stress"}}}};
// clang-format on

using Measures = std::vector<std::pair<std::string, float>>;

/// All that a scene may change, in the order of the table.
Measures Measure(const SceneStage& stage, const std::vector<ecs::Entity>& npcs, const Productivity* work) {
    using enum ParameterType;
    // Changes compares two of these lists by position, so the order of the entries must not depend
    // on what the scene did. That is why a missing job or pregnancy is recorded as 0 instead of
    // being left out.
    Measures all;
    // Labels a value with its owner's prefix and the enum name, so the happiness of the first NPC
    // becomes "0.Happiness", just as the expected strings spell it.
    auto add = [&](const std::string& prefix, const IParametersOwner& owner, std::vector<ParameterType> types) {
        for (auto type : types) all.emplace_back(prefix + reflect::NameOf(type), owner.Parameters->Get(type)->Value());
    };
    add("", stage.Me(), {Happiness, Stress, Health, Smarts, Looks});
    all.emplace_back("money", stage.Money());
    // The caller may pass null for someone without a job; the value is then 0 in both measurements
    // and drops out of the changes.
    all.emplace_back("work", work ? work->Value() : 0);
    // Yes-or-no facts are stored as 1 or 0, so that they show up as a difference like any number:
    // taking a job reads "occupied+1", losing it "occupied-1". Ex, Friend, asks and stolen work
    // the same way.
    all.emplace_back("occupied", stage.Me().CurrentOccupation != nullptr);
    all.emplace_back("dogs", stage.Me().AnimalsIds.size());
    for (std::size_t place = 0; place < npcs.size(); ++place) {
        const std::string prefix = std::to_string(place) + ".";
        const Npc& npc = *npcs[place].At<NpcComponent>().Npc;
        // Someone who is not pregnant has no such component, hence TryGet. With nobody expecting
        // before the scene, a CountKid of 3 afterwards gives "0.babies+3".
        const auto* pregnancy = npcs[place].TryGet<PregnancyComponent>();
        add(prefix, npc, {Happiness, Relationship, Sympathy});
        all.emplace_back(prefix + "Ex", npc.PersonalRelationship() == PersonalRelationshipType::Ex);
        all.emplace_back(prefix + "Friend", npc.IsFriend());
        all.emplace_back(prefix + "babies", pregnancy ? pregnancy->CountKid : 0);
        all.emplace_back(prefix + "asks", npcs[place].Has<ReadyToAskOut>());
    }
    // Scenes without a dog simply get no dog entries. Whether there is one has to agree between
    // the measurements of a row, since these entries are matched by position too.
    if (ecs::Entity dog = stage.DogEntity()) {
        add("dog.", *dog.At<DogComponent>().Dog, {Health, Happiness, Training});
        all.emplace_back("dog.stolen", dog.Has<StolenDogComponent>());
    }
    return all;
}

// Puts the space before a word, and only if something is there already, so no stray blank at
// either end can spoil the exact comparison of strings.
void AppendWord(std::string& words, const std::string& word) { words += (words.empty() ? "" : " ") + word; }

// Lists the rounded differences and leaves out those that round to 0, so a drift of less than half
// a point goes unnoticed. Money going from 10000 to 2130 yields "money-7870": the minus comes from
// the number itself, while a plus has to be added by hand.
std::string Changes(const Measures& before, const Measures& after) {
    std::string changes;
    for (std::size_t i = 0; i < before.size(); ++i)
        if (long by = std::lround(after[i].second - before[i].second))
            AppendWord(changes, before[i].first + (by > 0 ? "+" : "") + std::to_string(by));
    return changes;
}

// Tells who is pictured on the result and with which emotions, by running the popup's own display
// callback and listening to what it applies. With no person the part stays empty; with a person
// but no emotion it is just the place, as in outcome 3_2 of AA_WRK_00002.
std::string FaceIn(const ResultPopup& result, const SceneStage& stage) {
    const auto& [person, onDisplayed] = result.PersonSettings;
    if (!person) return "";
    // The player is tested first, so NpcAt(0) is not asked for in scenes that picture only the
    // player. Anybody who is neither the player nor the first NPC counts as "1".
    std::string face = person.get() == &stage.Me() ? "me" : person.get() == &stage.NpcAt(0) ? "0" : "1";
    // Has to listen before onDisplayed runs, as only emotions applied during that call are
    // recorded. The first emotion of a list is noted, with " once" added if it does not loop; no
    // row expects that word, so a face that fails to loop makes its row fail.
    auto listening = person->EmotionListApplied.Subscribe([&](const std::vector<Emotion>& emotions, bool loop) {
        AppendWord(face, reflect::NameOf(emotions.at(0)) + (loop ? "" : " once"));
    });
    if (onDisplayed) onDisplayed(*person);
    return face;
}

// Clears what is left of an earlier script and queues the same draw 3000 times, so a row need not
// know how many draws its scene takes or in which order. Table values are percentages and are
// scaled here: 64.5 becomes 0.645.
void EveryDrawIs(float draw) {
    Chance() = {};
    Chance().Script(std::vector<float>(3000, draw / 100));
}

// A brace that survives into the displayed words means a placeholder was never replaced. The whole
// text is printed on failure, and the row carries on.
void ExpectFilledIn(const std::string& words) { EXPECT_EQ(words.find_first_of("{}"), words.npos) << words; }

// Plays one row and returns what happened in the format of Expected. If an unexpected popup turns
// up, it returns a sentence about that popup instead; this cannot equal any expected string, so
// the comparison fails with a readable reason.
std::string PlayRow(SceneStage& stage, const OutcomeRow& row) {
    stage.Reset();
    // A fixed salary keeps results that draw on it reproducible. The cast gives null for no job or
    // another kind of occupation, and then nothing is set.
    if (auto* job = dynamic_cast<SimpleWorkService*>(stage.Me().CurrentOccupation.get())) job->Salary = 3000;
    // Held for the whole row, so that both measurements read the same productivity object even if
    // the scene takes the job away.
    auto work = WorldGenerator::ProductivityOf(stage.Me().CurrentOccupation.get());
    std::vector<ecs::Entity> npcs; // the boss leaves the world with the job
    for (std::size_t place = 0; place < stage.NpcCount() && stage.Id != "AA_WRK_00016"; ++place)
        npcs.push_back(stage.NpcEntity(place));
    const Measures before = Measure(stage, npcs, work.get());
    // Scripted before opening, so that draws made while the scene is being set up are pinned as
    // well.
    EveryDrawIs(row.Draw);
    stage.Open();

    std::string outcome, diary, titles;
    // Keeps the old values until the header text is looked up. If that never happens, the row can
    // report no change other than the occupation, which is read again further down.
    Measures after = before;
    for (int choice : row.Choices) {
        if (stage.Showing() != "question") return "no question but \"" + stage.Showing() + "\"";
        ExpectFilledIn(HeadlessGame::WordsOf(*PopupViewManager::Instance().CurrentPopup()));
        // Only the titles that follow the last choice count, so those gathered for an earlier
        // question are dropped.
        titles.clear();
        // The looked-up text keys reveal which variant was told. Cutting the 12 characters of
        // "result_popup" from "result_popup1_1" leaves "1_1"; the diary key loses 13 for
        // "result_agelog". Other keys are taken as titles of lines and bars.
        engine::Single<LocalizationProvider>().OnFound = [&](const std::string& file, const std::string& key) {
            // The header is asked for right after the outcome, before a new job adds stress of its own.
            if (key == "header" && file.starts_with("minievents/")) after = Measure(stage, npcs, work.get());
            // Skips other files, the header and a title asked for twice in a row. The added blanks
            // make the test match whole words: after "dog_happiness" the key "happiness" is still
            // appended, because " dog_happiness" does not end with " happiness".
            if (!file.starts_with("minievents/") || key == "header" || (" " + titles).ends_with(" " + key)) return;
            if (key.starts_with("result_popup"))
                outcome = key.substr(12);
            else if (key.starts_with("result_agelog"))
                diary = key.substr(13);
            else
                AppendWord(titles, key);
        };
        // Scripted again, since opening the scene or an earlier choice has used up part of the
        // queue.
        EveryDrawIs(row.Draw);
        stage.Choose(choice);
        // The hook refers to local variables, so it must be gone before this function returns.
        // Removing it here also keeps later lookups out of the titles.
        engine::Single<LocalizationProvider>().OnFound = {};
    }
    if (stage.Showing() != "result") return "no result but \"" + stage.Showing() + "\"";
    const PopupViewBase& popup = *PopupViewManager::Instance().CurrentPopup();
    ExpectFilledIn(HeadlessGame::WordsOf(popup));
    // The diary entry must be of the same variant as the popup; their keys are collected
    // separately, so a mix-up of the two shows here.
    EXPECT_EQ(diary, outcome);
    // The other values were taken at the header, before a change of job had gone through, so this
    // one entry is read again now. Measure adds it unconditionally, so the search does find it.
    std::ranges::find(after, "occupied", &Measures::value_type::first)->second =
        stage.Me().CurrentOccupation != nullptr;
    std::string changes = Changes(before, after);
    // Needs the result popup that is still open, so it comes before AnswerAll closes it.
    std::string face = FaceIn(*popup.Shows<ResultPopup>(), stage);
    stage.AnswerAll();
    // A scene or popup left behind would turn up in the next row, which plays on the same stage.
    EXPECT_TRUE(stage.Instances().empty() && PopupQueueManager::Instance().QueueIsEmpty());
    // Four parts divided by "; ", each of which may be empty. An outcome without effect, face or
    // titles, such as 3 in AA_DOG_00029, reads "3; ; ; ".
    return outcome + "; " + changes + "; " + face + "; " + titles;
}

struct SceneOutcomes : testing::TestWithParam<SceneTable> {};

// Runs the rows of one scene in turn. The stage is optional so that it can be thrown away between
// rows and built again on demand.
TEST_P(SceneOutcomes, FollowFromChoiceAndDraw) {
    std::optional<SceneStage> stage;
    for (const OutcomeRow& row : GetParam().Rows) {
        if (!stage) stage.emplace(GetParam().Id);
        EXPECT_EQ(PlayRow(*stage, row), row.Expected);
        // No text may have been looked up in vain. This and the fault list are checked after each
        // row, so a failure points at the row that caused it.
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
        EXPECT_EQ(stage->Game->Faults(), std::vector<std::string>());
        // A row that changes the occupation would leave the next one with a new job or without the
        // old one, so the next row gets a new stage. The expected string decides this, not what
        // really happened.
        if (row.Expected.find("occupied") != std::string::npos) stage.reset();
    }
}
// Names each case after its scene. GoogleTest accepts only letters, digits and underscores in such
// names and wants them unique, so the Ids must keep to that.
INSTANTIATE_TEST_SUITE_P(All, SceneOutcomes, testing::ValuesIn(SceneTables),
                         [](const auto& scene) { return scene.param.Id; });

// With the first choice of AA_ROM_00001 a draw of 70 lies on the side of outcome 1_2, which costs
// 4 health. Starting from 3 that is fatal, and the recorded cause has to be the story.
TEST(SceneOutcome, ThatKillsMeIsTheCause) {
    SceneStage stage("AA_ROM_00001");
    stage.Reset();
    // Comes after Reset, which would otherwise put health back to its usual 60.
    SceneStage::Set(SceneStage::Me(), ParameterType::Health, 3);
    EveryDrawIs(70);
    stage.Open();
    stage.Choose(0);
    EXPECT_EQ(SceneStage::MyEntity().At<HealthComponent>().DeathType, DeathType::Story);
}

// Compares the built scenes with the list of ids and with the table, order included. A new scene
// therefore needs its table at the matching position, or this test fails.
TEST(SceneSet, HasEverySceneInItsPlaceAndTheTableHasThemAll) {
    using TriggeredInteractivity::ConfigurationSet;
    // A new runtime, so that only the scenes initialized in this test are counted.
    engine::Runtime fresh;
    ConfigurationSet::Initialize(false);
    std::vector<std::string> built, tried;
    for (const auto& scene : ConfigurationSet::GetByTrigger()) built.push_back(scene->ConfigurationId);
    for (const SceneTable& table : SceneTables) tried.push_back(table.Id);
    EXPECT_EQ(built, ConfigurationSet::MiniEventIds());
    EXPECT_EQ(built, tried);
}

/// The table draws one variant of each text; the others must name nobody who is not there either.
TEST(SceneWords, NameOnlyWhoTakesPart) {
    for (const SceneTable& table : SceneTables) {
        engine::Runtime fresh;
        const bool isAlone = table.Id == "AA_RND_00015" || table.Id == "AA_WRK_00016" || table.Id == "AA_SCH_00018";
        // The digits that tags may carry, as characters: 4 for the dog scenes, 1 and 2 where other
        // people take part. A scene that the player goes through alone allows none.
        const std::string places = table.Id.starts_with("AA_DOG") ? "4" : isAlone ? "" : "12";
        const std::string path = "texts/en/minievents/" + table.Id + ".json";
        const std::string words = engine::Single<engine::Content>().Read(path);
        // Captures the digit behind the colon of a tag. A tag ending in ":2" in a dog scene
        // captures "2", which is not among the allowed "4", so the path and the tag are reported.
        const std::regex tag("%[A-Za-z]+:([0-9])");
        for (auto found = std::sregex_iterator(words.begin(), words.end(), tag); found != std::sregex_iterator();
             ++found)
            EXPECT_NE(places.find(found->str(1)), places.npos) << path << ": " << found->str();
    }
}

} // namespace
