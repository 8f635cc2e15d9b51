/*
 * Turns the state of the island into data for popups, bars and buttons, and makes small changes to
 * it: a diary entry, a death, a step of a parameter, a choice of companion. The world is reached
 * through `Island()` at the moment of each call, and nothing is remembered here in between.
 * Whoever wants to show changes therefore takes the shares before the event and hands them back
 * for comparison after it.
 */
#include "game/adventure/core/AdventureUtils.h"

#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/TextEnriching.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;

namespace Adventure {

namespace AdventureUtils {

void AddDiaryEntry(std::string entry) {
    // Without a `Diary` on the castaway the entry is dropped silently.
    if (auto* diary = Island().CastawayEntity().TryGet<Diary>()) diary->AddEntry(std::move(entry));
}

void MournAndBury(ecs::Entity survivor) {
    // The farewell reads the survivor's `Npc`, so it is composed before the destruction is
    // requested.
    AddDiaryEntry(TextEnriching::EnrichText(CommonText("adventure_death_npc"), SurvivorOf(survivor)));
    survivor.Put(ToDestroyRequest{});
}

ParameterShares GetParameterStatesForPopup() {
    using enum CharacterParameterType;
    ParameterShares states;
    for (auto type : {Endurance, Health, Mind, Supplies}) states[type] = Island().ValueOf(type).NormalizedValue();
    return states;
}

ParameterShares GetParameterChangesForPopup(const ParameterShares& states) {
    ParameterShares changes = GetParameterStatesForPopup();
    // Now minus then: a share that fell from 0.50 to 0.35 gives -0.15, so losses are negative.
    for (auto& [type, share] : changes) share -= states.At(type);
    return changes;
}

const ResultToChanceDependency& GetBestEncounterResult(const std::vector<ResultToChanceDependency>& chances) {
    // An empty list throws here. The result refers into `chances`, which must outlive it.
    const ResultToChanceDependency* best = &chances.at(0);
    for (const auto& result : chances)
        if (result.Tone >= best->Tone) best = &result;
    return *best;
}

ecs::Entity ApplySpecialistToResult(std::optional<NpcProfessionType> type) {
    const std::vector<ecs::Entity> companions = Island().CompanionEntities();
    // Without a wished type the first companion fits at once, and nobody's mark changes.
    for (ecs::Entity companion : companions)
        if (!type || ProfessionOf(companion) == type) return companion;
    // Nobody fitted, so the old companions lose their mark before a new one is chosen. The list is
    // a copy, which keeps the loop independent of the filter that the removal changes.
    for (ecs::Entity companion : companions) companion.Remove<NpcCompanion>();

    std::vector<ecs::Entity> specialists = Island().SpecsEntities();
    if (type) std::erase_if(specialists, [&](ecs::Entity specialist) { return ProfessionOf(specialist) != type; });
    if (specialists.empty()) return {};
    // With a type the first living match is taken, without one chance decides among all living
    // specialists.
    ecs::Entity chosen = type ? specialists.front() : Extensions::GetRandomElement(specialists);
    chosen.Put(NpcCompanion{});
    return chosen;
}

InfoBarSettings IncAndGetBarSettings(Parameter& parameter, float incValue, std::string title) {
    // Read before `Inc`, or the bar would have no earlier value to start from.
    const float previous = parameter.Value();
    parameter.Inc(incValue);
    InfoBarSettings bar = GetBarSettings(parameter, std::move(title));
    bar.PreviousValue = ChangedFrom(previous);
    return bar;
}

InfoBarSettings GetBarSettings(const Parameter& parameter, std::string title, std::string id) {
    return {.Id = std::move(id),
            .Title = std::move(title),
            .Value = parameter.Value(),
            .Range = FloatRange(parameter.Min, parameter.Max),
            .UseValueFormat = true};
}

NavigationButtonData GetAdventureButtonData(NavigationElementType type, INavigationElement& element) {
    const auto& navigation = CommonNavigationSettings::Get();
    return {.Icon = navigation.GetIcon(type),
            .Title = navigation.NavigationTitle(type),
            .Description = navigation.NavigationDescription(type),
            .CanTransition = true,
            .DisableState = !element.IsEnable(type)};
}

NavigationScreenData GetAdventureScreenData(NavigationElementType type) {
    const auto& navigation = CommonNavigationSettings::Get();
    return {navigation.GetIcon(type), navigation.NavigationTitle(type), navigation.NavigationDescription(type)};
}

} // namespace AdventureUtils

} // namespace Adventure
