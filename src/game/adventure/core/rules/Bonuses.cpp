/*
 * Carries out what an encounter gives or takes: parameter points, items or survivors. `ApplyBonus`
 * picks the branch by the bonus's type and passes on only the fields that branch needs. Parameters
 * change at once, while gains of items and people are posted as requests and losses are only
 * marked on the entity for destruction. `IsBonusAvailable` tells beforehand whether a bonus can
 * take effect, and for survivors it uses the same selection as the loss itself.
 */
#include "game/adventure/core/rules/Bonuses.h"

#include "engine/Log.h"
#include "engine/Reflect.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/ContentCheck.h"
#include "game/core/SettingsProvider.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/parameters/Parameters.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(BonusesSettings);
REGISTER_CONTENT_CHECK(BonusesSettings);

// Amounts are stored without direction and get their sign here: a row of 10 yields 10 for `Add`
// and -10 for any other operation, so callers simply use `Inc`. The first matching row wins. A
// missing one is reported and counts as 0, which leaves the parameter as it was.
float BonusesSettings::GetParameterBonusValue(EncounterBonusOperationType operationType,
                                              EncounterBonusGrade grade) const {
    for (const auto& preset : ParameterBonuses)
        if (preset.Type == operationType && preset.Grade == grade)
            return operationType == EncounterBonusOperationType::Add ? preset.Value : -preset.Value;
    CommonUtils::SendHandledError("No amount for " + reflect::NameOf(operationType) + " " + reflect::NameOf(grade));
    return 0;
}

// Demands a row for each pair of operation and grade, so that a gap shows up in the content check
// rather than as a bonus of 0 in play.
void BonusesSettings::Check(ContentFaults& faults) const {
    for (auto operation : reflect::ValuesOf<EncounterBonusOperationType>())
        for (auto grade : reflect::ValuesOf<EncounterBonusGrade>())
            faults.Require(
                std::ranges::any_of(ParameterBonuses,
                                    [&](const auto& row) { return row.Type == operation && row.Grade == grade; }),
                "ParameterBonuses", "no amount for " + reflect::NameOf(operation) + " " + reflect::NameOf(grade));
}

namespace BonusUtils {

namespace {

bool IsQuestItem(ItemType type) { return std::ranges::count(QUEST_ITEMS, type) > 0; }

/// The ordinary survivors, or the specialists of these trades.
std::vector<ecs::Entity> Losable(bool ordinary, const std::vector<NpcProfessionType>& professions) {
    std::vector<ecs::Entity> survivors = Island().NpcEntities();
    // `ordinary` keeps those without a profession and ignores the list. Otherwise only the listed
    // trades remain, and an empty list leaves nobody.
    std::erase_if(survivors, [&](ecs::Entity survivor) {
        auto profession = ProfessionOf(survivor);
        return ordinary ? profession.has_value() : !profession || !std::ranges::count(professions, *profession);
    });
    return survivors;
}

// Needs at least one candidate; both callers test for that first.
void TakeOneOf(const std::vector<ecs::Entity>& candidates) {
    ecs::Entity lost = Extensions::GetRandomElement(candidates);
    lost.Put(ToDestroyRequest{});
    lost.Put(DestroyedByBonus{});
}

std::string NameOfCurrentEncounter() {
    ecs::Entity encounter = Island().GetCurrentEncounter();
    if (auto* night = encounter.TryGet<NightEncounterComponent>()) return reflect::NameOf(night->EncounterType);
    if (auto* trip = encounter.TryGet<TripForSuppliesEncounterComponent>()) return reflect::NameOf(trip->EncounterType);
    if (auto* hike = encounter.TryGet<ExploreEncounterComponent>()) return reflect::NameOf(hike->EncounterType);
    // Stands in the error message when no encounter is under way.
    return "[Return type is Default]";
}

} // namespace

void ApplyBonus(const EncounterBonus& bonus) {
    switch (bonus.Type) {
    case EncounterBonusType::Parameter:
        return ApplyParameterBonus(bonus.OperationType, bonus.Grade, bonus.Subject, bonus.CharacterParameter,
                                   bonus.NpcParameter, bonus.CampParameter);
    case EncounterBonusType::Item:
        return ApplyItemBonus(bonus.OperationType, bonus.RandomItem, bonus.ItemType);
    case EncounterBonusType::Npc:
        return ApplyNpcBonus(bonus.OperationType, bonus.RandomNpc, bonus.ProfessionTypes);
    }
    throw std::out_of_range("an unknown type of bonus");
}

void ApplyParameterBonus(EncounterBonusOperationType operation, EncounterBonusGrade grade,
                         EncounterBonusSubject subject, CharacterParameterType characterParameter,
                         NpcParameterType npcParameter, CampParameterType campParameter) {
    const float amount = BonusesSettings::Get().GetParameterBonusValue(operation, grade);
    if (subject == EncounterBonusSubject::Character) Island().ValueOf(characterParameter).Inc(amount);
    if (subject == EncounterBonusSubject::Camp) Island().ValueOf(campParameter).Inc(amount);
    // Each companion gets the full amount, it is not divided among them. Without companions
    // nothing happens.
    if (subject == EncounterBonusSubject::Npc)
        for (ecs::Entity companion : Island().CompanionEntities()) StandingOf(companion, npcParameter).Inc(amount);
}

void ApplyItemBonus(EncounterBonusOperationType operation, bool randomItem, ItemType itemType) {
    if (operation == EncounterBonusOperationType::Add) {
        std::vector<ItemType> findable = reflect::ValuesOf<ItemType>();
        // Chance must not hand out quest items. An item named by the bonus skips this filter and
        // may be one.
        std::erase_if(findable, &IsQuestItem);
        return Island().Send(
            AdventureGenerateItemRequest{randomItem ? Extensions::GetRandomElement(findable) : itemType});
    }
    std::vector<ecs::Entity> held = Island().ItemEntities();
    std::erase_if(held, [&](ecs::Entity item) { return !randomItem && item.At<AdventureItem>().ItemType != itemType; });
    if (!held.empty()) TakeOneOf(held);
}

void ApplyNpcBonus(EncounterBonusOperationType operation, bool random,
                   const std::vector<NpcProfessionType>& professionTypes) {
    if (operation == EncounterBonusOperationType::Add) {
        AdventureGenerateNpcRequest request;
        // With several trades listed one is drawn; a random gain or an empty list leaves the
        // request without a profession.
        if (!random && !professionTypes.empty())
            request.NpcProfessionType = Extensions::GetRandomElement(professionTypes);
        return Island().Send(request);
    }
    // For a loss `random` means an ordinary survivor: a specialist goes only when the bonus names
    // the trade.
    std::vector<ecs::Entity> candidates = Losable(random, professionTypes);
    // A loss with nobody to lose is logged with the encounter's name and otherwise skipped, so the
    // run goes on.
    if (candidates.empty())
        return engine::LogError("Error occured during NPC subtract operation. Encounter: " + NameOfCurrentEncounter());
    TakeOneOf(candidates);
}

bool IsBonusAvailable(const EncounterBonus& bonus) {
    // Gains and parameter changes need nobody and nothing on the island to take from, so they pass
    // unchecked.
    if (bonus.OperationType == EncounterBonusOperationType::Add || bonus.Type == EncounterBonusType::Parameter)
        return true;
    if (bonus.Type == EncounterBonusType::Npc)
        return bonus.RandomNpc ? CanSubtractNpc() : CanSubtractSpecNpc(bonus.ProfessionTypes);
    return std::ranges::any_of(Island().ItemEntities(), [&](ecs::Entity item) {
        const ItemType type = item.At<AdventureItem>().ItemType;
        return (bonus.RandomItem && !IsQuestItem(type)) || type == bonus.ItemType;
    });
}

// Asks the same `Losable` as the loss, so both agree as long as no survivor changes in between.
bool CanSubtractNpc() { return !Losable(true, {}).empty(); }

bool CanSubtractSpecNpc(const std::vector<NpcProfessionType>& professions) {
    return !Losable(false, professions).empty();
}

} // namespace BonusUtils

} // namespace Adventure
