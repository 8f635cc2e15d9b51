#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Rolls.h"
#include "game/adventure/run/day/IterationSettings.h"
#include "game/adventure/run/day/MoraleSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupViewManager.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(IterationSettings);
REGISTER_CONTENT_CHECK(IterationSettings);

std::pair<std::vector<CharacterParameterBoost>, std::string> IterationSettings::AdditionalBoosts(float mood) const {
    std::vector<CharacterParameterBoost> boosts;
    std::string key = "diary_neutral";
    auto collect = [&](const std::vector<AdditionalBoostDependency>& tiers, const char* operation, auto isPassed) {
        for (std::size_t i = 0; i < tiers.size(); ++i) {
            const FloatRange& tier = tiers[i]._campMoodThreshold;
            if (tier.Contains(mood)) key = "diary_" + std::to_string(i) + "_" + operation;
            if (tier.Contains(mood) || isPassed(tier))
                std::ranges::copy(tiers[i]._characterParameterBoosts, std::back_inserter(boosts));
        }
    };
    collect(_additionalParameterPenalties, "subtract", [&](const FloatRange& tier) { return tier.Min > mood; });
    collect(_additionalParameterBoosts, "add", [&](const FloatRange& tier) { return tier.Max < mood; });
    return {boosts, _text(key)};
}

float IterationSettings::EatenAHead(int day) const {
    const auto* row =
        FirstHolding(_iterationsSupplyMultiplier, &IterationsSupplyMultiplier::DaysRange, static_cast<float>(day));
    return (row ? *row : _iterationsSupplyMultiplier.at(_iterationsSupplyMultiplier.size() - 1)).Multiplier;
}

void IterationSettings::Check(ContentFaults& faults) const {
    int next = 1;
    for (const auto& row : _iterationsSupplyMultiplier) {
        faults.Require(row.DaysRange.Min == next, "_iterationsSupplyMultiplier",
                       "day " + std::to_string(next) + " should begin a row");
        next = row.DaysRange.Max + 1;
    }
    faults.Require(next > 1, "_iterationsSupplyMultiplier", "is empty");
}

namespace {

/// The morning after: everybody eats, the mood has its say, and the day's locks open. It waits until the night is told.
class IterationProcessing : public ecs::System {
    ecs::Filter<ecs::Inc<NextIteration>> _markers{this};
    ecs::Filter<ecs::Inc<Flags>> _flags{this};
    ecs::Filter<ecs::Inc<RunEnded>> _ended{this};
    ecs::Filter<ecs::Inc<NpcComponent, NpcParameters>, ecs::Exc<DeadNpcComponent, ToDestroyRequest>> _living{this};

    static const IterationSettings& Rules() { return IterationSettings::Get(); }

public:
    void Run() override {
        const Flags* flags = _flags.First().TryGet<Flags>();
        if (!flags || !flags->DayStepOwed || !_markers.Empty() || !_ended.Empty()) return;
        if (!PopupViewManager::Instance().HasOpened()) ProcessIteration();
    }

private:
    void ProcessIteration() {
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandDayPlus);
        ProcessIteration(Island().ValueOf(CampParameterType::Mood).Value());

        Flags& flags = Island().LiveFlags();
        flags.AdventureCommunicationsCounter.clear();
        flags.VisitedZones.clear();
        flags.CampfireActivities = OpenCampfireActivities();
        flags.CanDiscussEscape = true;
        flags.IterationUpgrades = flags.EnduranceBoosts = 0;
        flags.TripForSuppliesBoosted = flags.DayStepOwed = false;
        Home().Post(SaveDataRequest{});
    }

    void ProcessIteration(float mood) {
        using enum CharacterParameterType;
        auto [boosts, moodLine] = Rules().AdditionalBoosts(mood);
        AdventureUtils::AddDiaryEntry(moodLine);

        std::map<CharacterParameterType, float> changes;
        changes[Endurance] =
            std::max(Rules()._minEnduranceBoost, Island().ValueOf(Supplies).Value() * Rules()._enduranceBoostModifier);
        changes[Supplies] =
            -Rules().EatenAHead(AdventureGlobalState::Instance().CurrentDays()) * static_cast<float>(_living.Count());
        if (mood <= 0 && !_living.Empty()) AdventureUtils::MournAndBury(AnyOfTheLiving());
        for (const CharacterParameterBoost& boost : boosts) changes[boost.ParameterType] += boost.Boost.GetRandom();
        for (auto type : reflect::ValuesOf<CharacterParameterType>()) Island().ValueOf(type).Inc(changes[type]);

        LetMoodDrift();
        if (Island().ValueOf(Supplies).Value() <= 0)
            ProcessStarving();
        else
            EventSystem::Send<ParametersUpdated>();
    }

    ecs::Entity AnyOfTheLiving() const { return Extensions::GetRandomElement(AdventureModel::Listed(_living)); }

    void LetMoodDrift() {
        const auto& morale = MoraleSettings::Get();
        Parameter& mood = Island().ValueOf(CampParameterType::Mood);
        const float change = Rules()._campMoodBoost.GetRandom(), before = mood.Value(), after = before + change;
        mood.Inc(change);
        if (morale.GetMoraleLevel(after) < morale.GetMoraleLevel(before) && after < Rules()._moraleAlertBorder)
            Home().Post(OpenMoralePopup{});
    }

    void ProcessStarving() {
        using enum CharacterParameterType;
        constexpr float Fed = 10;
        const TextResource& words = Rules()._text;
        const float loss = (Fed - Island().ValueOf(Supplies).Value()) * Rules()._starvingPenaltyModifier;

        DefaultPopup popup;
        popup.HeaderText = words("starving_title");
        popup.Icon = Rules()._starvingIcon;
        popup.InfoBarSettings.push_back(
            AdventureUtils::IncAndGetBarSettings(Island().ValueOf(Health), -loss, ParameterName(Health)));
        const float gloom = Rules()._starvingPenalty.GetRandom();
        popup.InfoBarSettings.push_back(AdventureUtils::IncAndGetBarSettings(
            Island().ValueOf(CampParameterType::Mood), gloom, ParameterName(CampParameterType::Mood)));

        std::string line;
        if (!_living.Empty()) {
            ecs::Entity starved = AnyOfTheLiving();
            AdventureUtils::MournAndBury(starved);
            const std::string name = TextUtils::NpcNameString(starved);
            popup.ContentText = words("starving_content", {name});
            popup.InfoTextSettings = {{.Title = words("starving_necrologue"), .Value = name}};
            line = words("starving_diary_entry", {name});
        } else {
            popup.ContentText = words("starving_content_alone");
            line = words("starving_diary_entry_alone");
        }
        popup.ActionsSettings = {EveryWayOut(popup, CommonText("ok"), [line] {
            AdventureUtils::AddDiaryEntry(line);
            EventSystem::Send<ParametersUpdated>();
        })};
        Raise(std::move(popup));
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandStarvation,
                                      {{AdventureEventsData::StarvationHPLoss, loss}});
    }
};
REGISTER_SYSTEM(IterationProcessing);

} // namespace
} // namespace Adventure
