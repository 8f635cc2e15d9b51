/*
 * Turns two-letter key chords into test actions on the running adventure. The key callback only
 * collects chords; Run carries them out on its own pass and then notes which encounters have just
 * finished. Those notes, an encounter kind and a companion id, are what RepeatEncounter launches
 * again. The test missions instead raise a popup whose start button reads the chosen values.
 * Launches go through the Launch overloads, except in the night test, which also passes a tone.
 */
#include "engine/Log.h"
#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "engine/Signal.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/platform/KeyChords.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/Npc.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonKinds.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/parts/DropdownSettings.h"

#include <algorithm>

using namespace Components;

namespace Adventure {
namespace {

/// For testers, in every build: hold one letter and tap another.
class DebugHotkeySystem : public ecs::System {
    template<class... T> using With = ecs::Filter<ecs::Inc<T...>>;
    With<NpcComponent, NpcParameters> _survivors{this}; // the dead too
    With<ExploreEncounterComponent, EncounterFinished> _hikes{this};
    With<TripForSuppliesEncounterComponent, EncounterFinished> _trips{this};
    With<NightEncounterComponent, EncounterFinished> _nights{this};

    engine::Subscription _listening;
    // A set, so a chord made several times between two passes acts once. The actions follow the
    // order of the table in PerformActions, not the order of the keys.
    std::set<std::string> _chords;
    // Holds monostate until a first encounter finishes; repeating before that just writes a log
    // line.
    std::variant<std::monostate, ExploreEncounterType, TripForSuppliesEncounterType, NightEncounterType> _lastEncounter;
    std::string _lastCompanionId;
    int _nextTrigger = 0;

public:
    void Init() override {
        _listening = engine::Single<engine::KeyChords>().OnChord.Subscribe([this](char held, char released) {
            _chords.insert({held, released});
        });
    }

    // Chords are dropped after the pass even when there is no castaway, so they do not fire later.
    // Finished encounters are noted after the actions, so a repeat in the same pass still launches
    // the one before. If several finish at once, the last one noted wins, with nights after trips
    // and trips after hikes.
    void Run() override {
        if (!_chords.empty() && Island().CastawayEntity()) PerformActions();
        _chords.clear();
        for (ecs::Entity hike : _hikes) Remember(hike.At<ExploreEncounterComponent>().EncounterType);
        for (ecs::Entity trip : _trips) Remember(trip.At<TripForSuppliesEncounterComponent>().EncounterType);
        for (ecs::Entity night : _nights) Remember(night.At<NightEncounterComponent>().EncounterType);
    }

private:
    void PerformActions() {
        // An action that runs is followed by a screen refresh, since it may have changed what is
        // on display.
        auto on = [this](const char* chord, const std::function<void()>& action) {
            if (!_chords.contains(chord)) return;
            action();
            Home().Post(UpdateCurrentScreen{});
        };
        on("PI", [this] { PrintAllParameters(); });
        on("MP", [] { Island().ValueOf(CharacterParameterType::Mind).Set(5); });
        on("NP", &MaximizeNpcParameters);
        on("CS", &CreateSpec);
        on("CQ", [this] { CompleteQuest(); });
        on("CI", &CreateItems);
        on("TH", [] {
            TestMission<ExploreEncounterType>("Test explore encounters", NavigationElementType::AdventureActivities);
        });
        on("TN", &TestNightEncounter);
        on("RE", [this] { RepeatEncounter(); });
        on("RT", [this] { RelationshipTest(); });
        on("TZ", [] {
            TestMission<TripForSuppliesEncounterType>("Test Trip For Supplies", NavigationElementType::TripForSupplies);
        });
        on("OM", &OpenMap);
        on("DI", &DeleteItems);
        on("KC", [] { Island().ValueOf(CharacterParameterType::Health).Dec(1000); });
        on("LM", [] { Island().ValueOf(CharacterParameterType::Mind).Set(9); });
        on("CM", [] { Island().ValueOf(CampParameterType::Mood).Set(39); });
    }

    template<class Type> static std::string Lines(const Parameters<Type>& parameters, const char* indent) {
        std::string lines;
        for (const auto& [type, value] : parameters.All())
            lines += StringUtils::Format("\n{0}{1} = {2}", {indent, reflect::NameOf(type), value->Value()});
        return lines + "\n";
    }

    void PrintAllParameters() const {
        std::string all =
            "Complete adventure parameters list:\n\n\tCamp parameters:" + Lines(*Island().Camp().Parameters, "\t\t") +
            "\n\tCharacter parameters:" +
            Lines(*Island().CastawayEntity().At<CharacterParameters>().Parameters, "\t\t") + "\n\tNpc parameters:";
        for (ecs::Entity survivor : _survivors)
            all += "\n\t\t" + SurvivorOf(survivor).FirstName + ":" +
                   Lines(*survivor.At<NpcParameters>().Parameters, "\t\t\t");
        engine::LogInfo(all);
    }

    static void MaximizeNpcParameters() {
        if (ecs::Entity survivor = Island().OpenSurvivor())
            for (auto type : reflect::ValuesOf<NpcParameterType>()) StandingOf(survivor, type).Set(100);
    }

    // Sends a request that AdventureNpcCreation turns into a survivor on its own pass, so the log
    // line comes before the survivor exists.
    static void CreateSpec() {
        const auto profession = Extensions::GetRandomElement(reflect::ValuesOf<NpcProfessionType>());
        Island().Send(AdventureGenerateNpcRequest{profession});
        engine::LogInfo("Npc (" + reflect::NameOf(profession) + ") created");
    }

    // The trigger is read afresh for each quest line, so one press can finish several steps. If
    // the first line holds trigger 0 and the second holds trigger 1, both end at once; with the
    // lines the other way round, only trigger 0 does.
    void CompleteQuest() {
        for (const QuestLine& line : Island().LiveFlags().QuestLines)
            if (const auto next = static_cast<AdventureQuestTrigger>(_nextTrigger);
                std::ranges::count(line.QuestSteps, next, &QuestStep::QuestTrigger)) {
                Home().Post(QuestStepEnd{next});
                ++_nextTrigger;
            }
    }

    static void CreateItems() {
        for (ItemType type : reflect::ValuesOf<ItemType>()) Island().Send(AdventureGenerateItemRequest{type});
        engine::LogInfo("Items created");
    }

    static void DeleteItems() {
        for (ecs::Entity item : Island().ItemEntities()) item.Destroy();
        engine::LogInfo("All items Removed");
    }

    static void OpenMap() {
        Island().Camp().AvailableZones = reflect::ValuesOf<IslandZoneType>();
        engine::LogInfo("Map Opened");
    }

    void RelationshipTest() const {
        for (ecs::Entity survivor : _survivors) {
            Npc& npc = SurvivorOf(survivor);
            npc.SetPersonalRelationship(PersonalRelationshipType::Friend);
            engine::LogInfo(reflect::NameOf(npc.PersonalRelationship()) + " " +
                            reflect::NameOf(npc.FamilyRelationship));
        }
    }

    // ---- encounters on demand

    static std::string OpenQueue() {
        // A fresh id gives each launch a queue of its own instead of joining one that exists
        // already.
        std::string id = Chance().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(id);
        return id;
    }
    // The mission and the encounter kind go on the same entity. RepeatEncounter passes the kind
    // alone, so a repeated hike runs without the luck bonus, whatever the first one had.
    static void Launch(ExploreEncounterType type, bool luck = false) {
        Island()
            .World()
            ->Post(HikeMission{OpenQueue(), IslandZoneType::ExploreIsland, luck})
            .Put(ExploreEncounterComponent{type});
    }
    static void Launch(TripForSuppliesEncounterType type, bool luck = false) {
        Island().World()->Post(TripForSuppliesMission{OpenQueue(), luck}).Put(TripForSuppliesEncounterComponent{type});
    }
    static void Launch(NightEncounterType type) { Island().Send(NightEncounterComponent{type}); }
    // Lets std::visit in RepeatEncounter accept the variant before anything was remembered.
    static void Launch(std::monostate) { engine::LogInfo("Type of _lastEncounterType is not encounter"); }

    template<class Kind> static std::shared_ptr<DropdownSettings<Kind>> EveryValue(const std::string& title) {
        auto choice = std::make_shared<DropdownSettings<Kind>>(title);
        choice->Title = title;
        for (Kind value : reflect::ValuesOf<Kind>()) choice->Add(reflect::NameOf(value), value);
        // The first value is preselected, so the start buttons can read the current value without
        // asking whether one was chosen.
        choice->DefaultIndex = 0;
        return choice;
    }

    // The cast holds because both callers put this button in a DefaultPopup; use it in no other
    // kind.
    static ActionButtonSettings StartButton(std::function<void(DefaultPopupView&)> launch) {
        ActionButtonSettings start = Closing("Start");
        start.ActionWithInstance = [launch = std::move(launch)](PopupViewBase& view) {
            launch(static_cast<DefaultPopupView&>(view));
        };
        return start;
    }

    // The view is read by position: dropdown 0 is the encounter, 1 the companion and toggle 0 the
    // luck bonus, so the lists in the popup below must keep that order.
    template<class Kind> static void TestMission(std::string header, NavigationElementType entry) {
        auto companions = std::make_shared<DropdownSettings<ecs::Entity>>("NPC");
        companions->Title = "NPC";
        for (ecs::Entity survivor : Island().NpcEntities())
            companions->Add(TextUtils::NpcNameString(survivor), survivor);
        auto start = StartButton([](DefaultPopupView& view) {
            // The companion list is given no default, so it may be left without a choice, and then
            // nobody is marked. A chosen companion is marked before Launch, so the mark is in
            // place when the mission appears.
            if (view.DropDowns[1]->HasChoice())
                if (auto companion = view.DropDowns[1]->CurrentValue<ecs::Entity>()) companion.Put(NpcCompanion{});
            Launch(view.DropDowns[0]->CurrentValue<Kind>(), view.ToggleButtons[0]->Toggle.On);
        });
        Raise(DefaultPopup{.HeaderText = std::move(header),
                           .Icon = EntryIcon(entry),
                           .ActionsSettings = {start},
                           .DropdownSettings = {EveryValue<Kind>("Encounter"), companions},
                           .ToggleSettings = {{.Id = "LuckBonus", .Title = "Use luck bonus"}}});
    }

    static void TestNightEncounter() {
        auto start = StartButton([](DefaultPopupView& view) {
            // The tone goes along whether or not the toggle is on; the toggle travels as a
            // separate flag beside it.
            Island().Send(NightEncounterComponent{view.DropDowns[0]->CurrentValue<NightEncounterType>(),
                                                  view.DropDowns[1]->CurrentValue<Tone>(),
                                                  view.ToggleButtons[0]->Toggle.On});
        });
        Raise(DefaultPopup{.HeaderText = "Test night encounters",
                           .ActionsSettings = {start},
                           .DropdownSettings = {EveryValue<NightEncounterType>("Encounter"), EveryValue<Tone>("Tone")},
                           .ToggleSettings = {{.Id = "IsTone", .Title = "Use Tone to debug"}}});
    }

    // Keeps the id of the first companion, or an empty string if nobody came along, which
    // RepeatEncounter takes as going without one.
    template<class Kind> void Remember(Kind encounter) {
        _lastEncounter = encounter;
        const auto companions = Island().CompanionEntities();
        _lastCompanionId = companions.empty() ? "" : SurvivorOf(companions.front()).Id;
    }

    // Looks the companion up among all survivors, the dead too. If the id is no longer found, that
    // is logged and the encounter still starts, without adding a companion.
    void RepeatEncounter() const {
        if (!_lastCompanionId.empty()) {
            const auto all = AdventureModel::Listed(_survivors);
            auto companion =
                std::ranges::find(all, _lastCompanionId, [](ecs::Entity survivor) { return SurvivorOf(survivor).Id; });
            if (companion == all.end())
                engine::LogInfo("Companion not found");
            else
                companion->Put(NpcCompanion{});
        }
        std::visit([](auto encounter) { Launch(encounter); }, _lastEncounter);
    }
};
REGISTER_SYSTEM(DebugHotkeySystem);

} // namespace
} // namespace Adventure
