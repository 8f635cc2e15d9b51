#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/social/romance/SexEvents.h"
#include "game/social/romance/reactions/ReactionRequests.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

namespace {

/// I have a partner, and it is not this one.
bool IsWithAnother(const StoryTarget& target) {
    if (target.Entity.At<NpcComponent>().Npc->IsClosePartner()) return false;
    for (ecs::Entity npc : ecs::Query<ecs::Inc<NpcComponent>, ecs::Exc<IsDeathEvent>>(target.World))
        if (npc.At<NpcComponent>().Npc->IsClosePartner()) return true;
    return false;
}

} // namespace

REGISTER_STORY_SUBJECT(Romance) {
    using enum StoryResultPersonFlagChange;
    subjects.OnNpc[Sex] = [](const StoryTarget& target) {
        if (IsWithAnother(target)) target.World.Post(SexStory{target.Person.Id});
        NpcTrackByFlagChange(target, NpcCommunicationType::Sex);
    };
    subjects.OnNpc[NpcIsAngry] = [](const StoryTarget& target) {
        target.Entity.Put(NpcNegativeReactionComponent{NpcNegativeAction::SayToFace});
    };
    subjects.OnNpc[NpcInitiatesRomance] = [](const StoryTarget& target) {
        target.Entity.Put(NpcTookInitiativeComponent{NpcTookInitiativeAction::Hugs});
    };
    subjects.OnNpc[NpcWaitsForRomance] = [](const StoryTarget& target) {
        target.Entity.Put(NpcWaitInitiativeComponent{});
    };
}
