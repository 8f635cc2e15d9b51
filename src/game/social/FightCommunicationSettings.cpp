/*
 * Settles what a fight does to the bond between the character and an NPC. The NPC's age, the
 * result and what the two were to each other lead through three nested tables to a range, and a
 * value drawn from it goes into the NPC's Relationship. Only then is the NPC parted and remembered
 * as an enemy, because the lookup needs the old relation.
 */
#include "game/social/FightCommunicationSettings.h"

#include "game/core/CommonUtils.h"
#include "game/model/person/Npc.h"
#include "game/social/romance/Couple.h"

#include <algorithm>

REGISTER_SETTINGS(FightCommunicationSettings);

namespace {

// The first match decides, so a friend who is also a classmate counts as Friend. A current lover
// shares the Ex row, and whoever fits nothing is an Enemy.
RelationshipForFight RelationOf(const Npc& npc, const Person& character) {
    using enum RelationshipForFight;
    if (npc.PersonalRelationship() == PersonalRelationshipType::Lover) return Ex;
    if (npc.IsFriend()) return Friend;
    if (npc.FamilyRelationship == FamilyRelationshipType::Sibling) return Sibling;
    if (npc.IsClassmate(character)) return Classmate;
    return npc.PersonalRelationship() == PersonalRelationshipType::Ex ? Ex : Enemy;
}

} // namespace

void FightCommunicationSettings::ChangeRelationshipBeforeFight(Npc& npc, FightResult fightResult,
                                                               const Person& character) const {
    // Stays null if the age, the result or the relation has no row. Relationship then keeps its
    // value and an error is sent, but the NPC still becomes an enemy.
    const RelationshipResult* change = nullptr;
    auto age = std::ranges::find_if(
        _fightAges, [&](const FightAge& row) { return row.AgeRange.Contains(static_cast<float>(npc.AgeInYears())); });
    if (age != _fightAges.end()) {
        auto result = std::ranges::find(age->FightResults, fightResult, &FightResults::FightResult);
        if (result != age->FightResults.end()) {
            auto row = std::ranges::find(result->RelationshipTypes, RelationOf(npc, character),
                                         &RelationshipResult::RelationshipForFight);
            if (row != result->RelationshipTypes.end()) change = &*row;
        }
    }
    if (change)
        npc.Parameters->Get(ParameterType::Relationship)->Inc(change->RelationshipRange.GetRandom());
    else
        CommonUtils::SendHandledError("No relationship change for a fight that ended in " +
                                      reflect::NameOf(fightResult));
    // Who came to hate me by this very blow still leaves as what they were until then.
    if (npc.PersonalRelationship() != PersonalRelationshipType::Enemy)
        Couple::Part(npc, PersonalRelationshipType::Enemy);
    Couple::Remember(npc, PersonalRelationshipType::Enemy);
}
