#include "game/model/person/Npc.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/romance/Endings.h"
#include "game/stories/effects/StorySubjects.h"

// Friends and partners won and lost.

namespace {

Npc& NpcOf(const StoryTarget& target) { return static_cast<Npc&>(target.Person); }

StorySubjects::Effect AddPersonalRelationshipByFlag(PersonalRelationshipType relationship, NpcCommunicationType how) {
    return [=](const StoryTarget& target) {
        NpcOf(target).SetPersonalRelationship(relationship);
        target.Tracker.TrackMany<TrackPair>({{TrackPairKey::StoryParameter, StoryParameter::NewRelationshipFlag},
                                             {TrackPairKey::NpcId, target.Person.Id},
                                             {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                             {TrackPairKey::NpcCommunicationType, how}});
    };
}

void LosePersonalRelationshipByFlag(const StoryTarget& target) {
    using enum PersonalRelationshipType;
    Npc& npc = NpcOf(target);
    PersonalRelationshipType was = npc.PersonalRelationship();
    std::vector<TrackPair> pairs{{TrackPairKey::NpcId, npc.Id},
                                 {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication}};
    AddEndingOf(was, pairs);
    if (npc.IsClosePartner())
        npc.SetPersonalRelationship(Ex);
    else if (was == Friend || was == Enemy)
        npc.SetPersonalRelationship(None);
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
    using Tie = PersonalRelationshipType;
    using How = NpcCommunicationType;
    subjects.OnNpc[AddAFriend] = AddPersonalRelationshipByFlag(Tie::Friend, How::BeFriend);
    subjects.OnNpc[AddASignificantOther] = AddPersonalRelationshipByFlag(Tie::SignificantOther, How::StartLove);
    subjects.OnNpc[AddASpouse] = AddPersonalRelationshipByFlag(Tie::Partner, How::StartMarriage);
    for (auto flag : {BreakUp, Divorce, LoseAFriend, LoseAnEnemy})
        subjects.OnNpc[flag] = LosePersonalRelationshipByFlag;
    subjects.OnNpc[Rumble] = [](const StoryTarget& target) { NpcTrackByFlagChange(target, How::Rumble); };
}
