/*
 * Passes romance flags on as events or components for other code to act on, and changes no
 * relationship itself. Only NPC flags are filled in.
 */
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/social/romance/SexEvents.h"
#include "game/social/romance/reactions/ReactionRequests.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

REGISTER_STORY_SUBJECT(Romance) {
    using enum StoryResultPersonFlagChange;
    subjects.OnNpc[Sex] = [](const StoryTarget& target) {
        // The event goes to the world and carries just the person's id, whereas the reactions
        // below are put on the NPC's entity.
        target.World.Post(SexStory{target.Person.Id});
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
