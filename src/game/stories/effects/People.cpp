/*
 * Starts and ends the personal relationships that story flags ask for, and records each change in
 * the tracker. Winning flags wrap a small action in AddPersonalRelationshipByFlag, which acts
 * first and tracks afterwards; losing flags share one effect that goes by the relationship as it
 * stands. NpcTrackByFlagChange serves other subjects that need just the communication entry.
 */
#include "game/model/person/Npc.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Endings.h"
#include "game/stories/effects/StorySubjects.h"
#include "game/ui/facade/Model.h"

// Friends and partners won and lost.

namespace {

// The cast is unchecked, so the target must be an NPC. That holds because the effects using it are
// registered under OnNpc only.
Npc& NpcOf(const StoryTarget& target) { return static_cast<Npc&>(target.Person); }

void Befriend(const StoryTarget& target) { NpcOf(target).SetPersonalRelationship(PersonalRelationshipType::Friend); }
void StartLove(const StoryTarget& target) { Couple::Start(target.Character, NpcOf(target)); }

/// Nobody is asked for a name: mine stays.
void Marry(const StoryTarget& target) {
    const ecs::Entity me = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    // The GotMarried entry is written only when Couple::Marry reports success.
    if (Couple::Marry(me, target.Entity, target.Character.LastName))
        target.Tracker.TrackMany<TrackPair>(
            {{TrackPairKey::NpcId, target.Person.Id}, {TrackPairKey::LifeEventType, LifeEventType::GotMarried}});
}

StorySubjects::Effect AddPersonalRelationshipByFlag(const StorySubjects::Effect& add, NpcCommunicationType how) {
    // The lambda copies `add`, because the wrapper built here is kept in the table long after the
    // argument is gone.
    return [=](const StoryTarget& target) {
        add(target);
        target.Tracker.TrackMany<TrackPair>({{TrackPairKey::StoryParameter, StoryParameter::NewRelationshipFlag},
                                             {TrackPairKey::NpcId, target.Person.Id},
                                             {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                             {TrackPairKey::NpcCommunicationType, how}});
    };
}

void LosePersonalRelationshipByFlag(const StoryTarget& target) {
    using enum PersonalRelationshipType;
    Npc& npc = NpcOf(target);
    // Read before Couple::Part runs, since both the tracked ending and the choice below need the
    // relationship that is being lost.
    PersonalRelationshipType was = npc.PersonalRelationship();
    std::vector<TrackPair> pairs{{TrackPairKey::NpcId, npc.Id},
                                 {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication}};
    AddEndingOf(was, pairs);
    // Close partners are tested first and become Ex with a reason; friends and enemies go back to
    // None. Any other relationship is left as it is, though the entry is still tracked.
    if (npc.IsClosePartner())
        Couple::Part(npc, Ex, MarriageBrokeUpReason::CharacterDesire);
    else if (was == Friend || was == Enemy)
        Couple::Part(npc, None);
    target.Tracker.TrackMany(pairs);
}

} // namespace

void NpcTrackByFlagChange(const StoryTarget& target, NpcCommunicationType interaction) {
    target.Tracker.TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                         {TrackPairKey::NpcCommunicationType, interaction},
                                         {TrackPairKey::NpcId, target.Person.Id}});
}

REGISTER_STORY_SUBJECT(Relationships) {
    using enum StoryResultPersonFlagChange;
    using How = NpcCommunicationType;
    subjects.OnNpc[AddAFriend] = AddPersonalRelationshipByFlag(&Befriend, How::BeFriend);
    subjects.OnNpc[AddASignificantOther] = AddPersonalRelationshipByFlag(&StartLove, How::StartLove);
    subjects.OnNpc[AddASpouse] = AddPersonalRelationshipByFlag(&Marry, How::StartMarriage);
    // The flag itself is not passed on, so what ends depends on the NPC: LoseAFriend on a close
    // partner parts the couple just as Divorce does.
    for (auto flag : {BreakUp, Divorce, LoseAFriend, LoseAnEnemy})
        subjects.OnNpc[flag] = LosePersonalRelationshipByFlag;
    subjects.OnNpc[Rumble] = [](const StoryTarget& target) { NpcTrackByFlagChange(target, How::Rumble); };
}
