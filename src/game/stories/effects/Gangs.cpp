/*
 * Tells stories a person's place in a street gang and turns gang flags into rank requests or a
 * change of standing. Rank flags depend on the street gang component, standing flags on a
 * Membership made from the entity; without these the effects do nothing.
 */
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

namespace {

std::optional<StreetGangPlace> PlaceOnTheCorner(ecs::Entity person) {
    const auto* member = person.TryGet<StreetGangMemberComponent>();
    if (!member) return std::nullopt;
    return StreetGangPlace{static_cast<std::int32_t>(member->StreetGangType),
                           member->Rank == StreetGangMemberRank::Leader};
}

template<class Request> void AskStreetGang(const StoryTarget& target) {
    // The request is an empty component on the member's own entity; the rank itself is not touched
    // here.
    if (target.Entity.Has<StreetGangMemberComponent>()) target.Entity.Put(Request{});
}

StorySubjects::Effect ChangeStanding(float by) {
    return [by](const StoryTarget& target) {
        if (const Membership member(target.Entity); member) member.Add(GangValue::Standing, by);
    };
}

} // namespace

REGISTER_STORY_SUBJECT(Gangs) {
    using enum StoryResultPersonFlagChange;
    subjects.StreetGangOf = PlaceOnTheCorner;
    subjects.OnCharacter.insert({{IncRankSG, AskStreetGang<StreetGangRankUpComponent>},
                                 {DecRankSG, AskStreetGang<StreetGangDeRankComponent>},
                                 {AddStanding, ChangeStanding(0.01f)},
                                 {DecStanding, ChangeStanding(-0.01f)}});
    // The same flags weigh ten times as much on an NPC: 0.1 against 0.01 for the character.
    subjects.OnNpc.insert({{AddStanding, ChangeStanding(0.1f)}, {DecStanding, ChangeStanding(-0.1f)}});
}
