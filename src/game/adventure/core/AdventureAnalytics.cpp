/*
 * Sends the adventure's analytics events and fills in its standing figures. SendEvent passes the
 * caller's properties through AddBaseProperties, which adds a snapshot of the run, and then to
 * SendFromLife, which turns the enum keys into names and hands the event to AnalyticsManager.
 * IslandFigures is a separate path: it is registered as a source of figures and reads the global
 * state and the stored run instead of the live flags.
 */
#include "game/adventure/core/AdventureAnalytics.h"

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/parameters/Parameters.h"
#include "game/services/ServerConfig.h"

#include <algorithm>

namespace Adventure {

namespace AdventureAnalytics {

namespace {

// Completion is tested first, so a finished line reads "Complete" even if one of its steps is
// still marked as opened. Otherwise the first opened step gives its title. "Unknown" covers both a
// line that is absent and one with no opened step.
std::string StateOfLine(const Flags& flags, QuestType type) {
    auto line = std::ranges::find(flags.QuestLines, type, &QuestLine::QuestType);
    if (line == flags.QuestLines.end()) return "Unknown";
    if (line->QuestLineCompleted) return "Complete";
    auto open = std::ranges::find(line->QuestSteps, QuestStatus::Opened, &QuestStep::QuestStatus);
    return open == line->QuestSteps.end() ? "Unknown" : AdventureQuestsSettings::Get().QuestTitle(open->QuestTrigger);
}

void IslandFigures(AnalyticsFigures& figures) {
    // Set ahead of the early return below, so it is filled in even when the global state is not
    // initialized; the other figures are then left unset.
    figures.OnIsland = Island().World() != nullptr;
    const auto& state = AdventureGlobalState::Instance();
    if (!state.Initialized()) return;
    // Trophies are the completed quest lines: two completed out of three give 2.
    const auto& lines = StoredRun().QuestLines;
    figures.Set(UserProperties::ADVIslandEventsStarted, state.Attempts);
    figures.Set(UserProperties::ADVIslandTrophies,
                static_cast<int>(std::ranges::count(lines, true, &QuestLine::QuestLineCompleted)));
    figures.Set(UserProperties::ADVIsStartDelayed,
                ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayed);
    figures.Set(UserProperties::ADVGems, state.GemCount);
}
REGISTER_ANALYTICS_FIGURES(IslandFigures);

} // namespace

void SendEvent(AdventureEvents eventType, Properties parameters) {
    SendFromLife(eventType, AddBaseProperties(std::move(parameters)));
}

Properties AddBaseProperties(Properties parameters) {
    using Key = AdventureEventsData;
    const AdventureModel& island = Island();
    // A copy for reading. GetFlags returns default flags when the island has none, so the quest
    // and signal properties still get values.
    const Flags flags = island.GetFlags();
    // Camp parameters and upgrade levels are read only if a camp entity exists. Without one they
    // are sent as 0, so a CampMorale of 0 can mean no mood or no camp.
    const bool hasCamp = !island.CampEntities().empty();
    // ValueOf reads a component of the castaway, so the entity is tested first; with no castaway
    // the four personal values go out as 0.
    auto mine = [&](CharacterParameterType type) {
        return island.CastawayEntity() ? island.ValueOf(type).Value() : 0.f;
    };
    auto ours = [&](CampParameterType type) { return hasCamp ? island.ValueOf(type).Value() : 0.f; };
    auto built = [&](CampUpgradeType type) { return hasCamp ? island.Camp().LevelOf(type) : 0; };
    auto count = [](const AdventureModel::EntityList& list) { return static_cast<int>(list.size()); };
    // insert leaves existing keys alone, so the caller's values win: if Supplies is passed as 3
    // while the castaway has 7, the event carries 3.
    parameters.insert({{Key::Days, AdventureGlobalState::Instance().CurrentDays()},
                       {Key::Energy, mine(CharacterParameterType::Endurance)},
                       {Key::Health, mine(CharacterParameterType::Health)},
                       {Key::Willpower, mine(CharacterParameterType::Mind)},
                       {Key::Supplies, mine(CharacterParameterType::Supplies)},
                       {Key::IslandExplored, ours(CampParameterType::IslandExplored)},
                       {Key::NPCCount, count(island.NpcEntities())},
                       {Key::NPCSpecialistsCount, count(island.SpecsEntities())},
                       {Key::CampMorale, ours(CampParameterType::Mood)},
                       {Key::CampUpgradesYourCorner, built(CampUpgradeType::Corner)},
                       {Key::CampUpgradesImprovements, built(CampUpgradeType::Improvements)},
                       {Key::CampUpgradesProvisions, built(CampUpgradeType::Provisions)},
                       {Key::SignalSent, flags.RescueSignalSent},
                       {Key::WatchfireReady, flags.FireBuilt},
                       {Key::SOSStep, StateOfLine(flags, QuestType::SosSign)},
                       {Key::RadioStep, StateOfLine(flags, QuestType::Radio)},
                       {Key::HeartOfIslandStep, StateOfLine(flags, QuestType::Island)},
                       {Key::ItemsInInventory, count(island.ItemEntities())}});
    return parameters;
}

void SendFromLife(AdventureEvents eventType, const Properties& parameters) {
    AnalyticsManager::Parameters named;
    // Names are made only at this last step, so the code before it works with enum keys and cannot
    // misspell a property.
    for (const auto& [key, value] : parameters) named[reflect::NameOf(key)] = value;
    AnalyticsManager::Instance().SendCustomEvent(reflect::NameOf(eventType), std::move(named));
}

} // namespace AdventureAnalytics

} // namespace Adventure
