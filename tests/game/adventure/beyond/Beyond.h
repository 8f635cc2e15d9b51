/*
 * Stages runs for tests of encounters: it sets who lives, what is carried and which encounter
 * comes, then plays through the popups by their buttons. The helpers of Wings work on the running
 * game's shared objects, so a game has to exist first; Beyond brings one and checks faults and
 * texts at the end. The usual order is to set the scene, narrow the encounters with `Only` and
 * `Keep`, start a mission, answer, and read the popup. `Only` changes the shared Encounters and
 * takes its choice from the copy in `Authored`.
 */
#pragma once

#include "engine/time/Loop.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/encounter/Encounters.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/adventure/ui/popups/HikeOnIslandPopup.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/IslandGame.h"
#include "support/Restart.h"

#include <gtest/gtest.h>

namespace Adventure::Testing {

using Trade = NpcProfessionType;
using Value = CharacterParameterType;

/// Behind the scenes of a run: a test says who is in the camp, what is in the bag and what is met next.
struct Wings {
    static void Frames(int count = 4) {
        while (count-- > 0) engine::Single<engine::Loop>().Advance(0.1);
    }
    static Flags& Run() { return Island().LiveFlags(); }

    // ---- the camp
    /// These specialists and two ordinary survivors live, or more of the latter.
    static void Cast(const std::vector<Trade>& trades) {
        // Asks for NpcComponent alone, so the dead are found too and live again. Trades from an
        // earlier cast are taken away before the new ones go to the first survivors in order; with
        // more trades than survivors, at() throws.
        for (ecs::Entity survivor : ecs::Query<ecs::Inc<Components::NpcComponent>>(*Island().World())) {
            survivor.Remove<Components::DeadNpcComponent>();
            survivor.Remove<NpcProfession>();
        }
        for (std::size_t i = 0; i < trades.size(); ++i) Island().NpcEntities().at(i).Put(NpcProfession{trades[i]});
    }
    static void Pack(const std::vector<ItemType>& items) {
        for (ecs::Entity item : Island().ItemEntities()) item.Destroy();
        for (ItemType type : items) Island().Send(AdventureItem{type});
    }
    // Sets only the castaway's own parameters; Mood and IslandExplored are of CampParameterType
    // and have to be set apart.
    static void SetAll(float value) {
        for (Value type : reflect::ValuesOf<Value>()) Island().ValueOf(type).Set(value);
    }
    static float Of(Value type) { return Island().ValueOf(type).Value(); }
    static Parameter& Explored() { return Island().ValueOf(CampParameterType::IslandExplored); }

    // ---- what is met
    template<class Settings, class Kind>
    static Settings& OnlyOne(std::vector<Settings>& all, const std::vector<Settings>& from, Kind type) {
        // Searches `from`, not `all`, because `all` may already be cut down to another kind. The
        // kind has to be in `from`, since the found element is copied at once. The returned
        // reference points into `all`, so the next call changes what it shows.
        all = {*std::ranges::find(from, type, &Settings::EncounterType)};
        return all.front();
    }
    /// The places stay, out of reach of exploring.
    ExploreEncounterSettings& Only(ExploreEncounterType type) {
        // Copying all hikes back first undoes what an earlier call or `Keep` changed. Then the
        // range 0 to 100 takes in any explored share and -1 to -1 takes in none, so only this type
        // fits.
        Encounters::All().Hikes = Authored.Hikes;
        for (auto& hike : Encounters::All().Hikes)
            hike._islandExplorationThreshold = hike.EncounterType == type ? FloatRange(0, 100) : FloatRange(-1, -1);
        // Forgets the last encounter: one that was just met is not met again at once, and here no
        // other could take its place.
        Run().LastExploreEncounterType.reset();
        Run().ExploreHikesCount = 0;
        return *Encounters::All().Find(type);
    }
    TripForSuppliesEncounterSettings& Only(TripForSuppliesEncounterType type) {
        Run().LastTripForSuppliesEncounterType.reset();
        Run().LuggageOfYourPlaneFound = false;
        return OnlyOne(Encounters::All().Trips, Authored.Trips, type);
    }
    NightEncounterSettings& Only(NightEncounterType type) {
        Run().LastNightEncounterType.reset();
        return OnlyOne(Encounters::All().Nights, Authored.Nights, type);
    }
    // With 0 to 40 Positive and 40 to 100 Negative, keeping Negative leaves one result with 0 to
    // 100, which any draw hits. If no result has the tone, at(0) throws. The list is changed in
    // place, so it should be one that `Only` has copied, not one of `Authored`.
    static void Keep(Results& results, Tone tone) {
        std::erase_if(results, [&](const auto& result) { return result.Tone != tone; });
        results.at(0).Chance = {0, 100};
    }

    // ---- the player
    static PopupViewBase* Popup() { return PopupViewManager::Instance().CurrentPopup(); }
    template<class Record> static bool Showing() { return Popup() && Popup()->Shows<Record>(); }
    static std::string Words() { return Popup() ? HeadlessGame::WordsOf(*Popup()) : ""; }
    static std::string Story() { return Popup() ? *Popup()->Find<ui::Text>("content")->Value : ""; }
    static void Press(const std::string& nameOrText) {
        if (!HeadlessGame::Press(nameOrText))
            throw std::runtime_error("nothing to press for '" + nameOrText + "' in\n" + Words());
        Frames(Patience);
    }
    static void Escape() { Press("dismiss"); }
    /// Says OK to everything that has no choice.
    static void ReadOn() {
        while (HeadlessGame::FindButton(CommonText("ok"))) Press(CommonText("ok"));
    }
    static std::vector<ButtonWithIconView*> Answers() {
        std::vector<ButtonWithIconView*> answers;
        if (Popup())
            Popup()->Each<ButtonWithIconView>([&](ButtonWithIconView& answer) {
                // Hidden answers are left out, so the places given to `Answer` count only what the
                // player can see.
                if (answer.ActiveInHierarchy()) answers.push_back(&answer);
            });
        return answers;
    }
    static void Answer(int place) {
        if (!Answers().at(static_cast<std::size_t>(place))->Button.Press())
            throw std::runtime_error("the answer is deaf in\n" + Words());
        Frames(Patience);
    }
    /// Each as "title text".
    static std::vector<std::string> Rows() {
        std::vector<std::string> rows;
        Popup()->Each<TextWithTitleContainer>(
            [&](TextWithTitleContainer& row) { rows.push_back(row.Title() + " " + row.Text()); });
        return rows;
    }
    static void TakeAlong(std::optional<Trade> trade) {
        const auto specialists = Island().SpecsEntities();
        const auto chosen = std::ranges::find(specialists, trade, &ProfessionOf);
        // Entry 0 stands for nobody, so specialists begin at 1: the third of them is at offset 2
        // and gets entry 3. An empty trade matches no specialist and gives 0, and so does a trade
        // that is not in the camp.
        Popup()->FindOf<ui::Dropdown>()->Choose(
            chosen == specialists.end() ? 0 : 1 + static_cast<int>(chosen - specialists.begin()));
    }
    static void Open(NavigationElementType entry) {
        Vitora::Model::Instance().SendPointClickOfType(entry);
        Frames(Patience);
    }
    static void Hike(std::optional<Trade> with = {}, IslandZoneType zone = IslandZoneType::ExploreIsland) {
        Open(NavigationElementType::AdventureActivities);
        TakeAlong(with);
        if (zone != IslandZoneType::ExploreIsland)
            Press(TextResource("adventure/expeditions/HikeOnIsland")("zone_title/" + reflect::NameOf(zone)));
        Press("start");
    }
    static void Trip(std::optional<Trade> with = {}) {
        Open(NavigationElementType::TripForSupplies);
        TakeAlong(with);
        Press("confirm");
    }
    static void Sleep() {
        Island().ValueOf(Value::Endurance).Set(0);
        Island().Send(IterationButtonClick{});
        Frames(2 * Patience);
    }

    /// Nobody is away, and nothing waits.
    static testing::AssertionResult AllHome() {
        if (Popup()) return testing::AssertionFailure() << "a popup is open:\n" << Words();
        if (!PopupQueueManager::Instance().QueueIsEmpty()) return testing::AssertionFailure() << "a queue is left";
        if (!Island().CompanionEntities().empty())
            return testing::AssertionFailure() << "somebody is still a companion";
        if (Island().GetCurrentEncounter()) return testing::AssertionFailure() << "an encounter goes on";
        return testing::AssertionSuccess();
    }
    // A key can have several texts, and finding one of them is enough. They are compared as the
    // file has them, so a text with placeholders is not found once the game has filled them.
    static bool Says(const std::string& words, const TextResource& file, const std::string& key) {
        return std::ranges::any_of(
            LocalizationProvider::GetAll(file._localizedText, key),
            [&](const std::string& variant) { return words.find(variant) != std::string::npos; });
    }

    /// What `Only` chooses from.
    Encounters Authored = Encounters::All();
    /// Frames in which one popup slides out and the next one in.
    static constexpr int Patience = 8;
};

// A base of its own for the sake of order: bases are built from left to right, so in Beyond the
// game is there before Wings copies Encounters::All() into `Authored`.
struct Landed : testing::Test {
    std::optional<IslandGame> Game{std::in_place};
};

/// A run on its second day, without a window.
class Beyond : public Landed, public Wings {
protected:
    Beyond() { AdventureGlobalState::Instance().DaysSinceStart = 1; }
    /// Quits the program, starts it again and returns to the island.
    void Restart() { QuitAndStart(Game, 2); }
    void TearDown() override {
        EXPECT_EQ(Game->Faults(), std::vector<std::string>());
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
    }
    using Wings::Run;
};

} // namespace Adventure::Testing
