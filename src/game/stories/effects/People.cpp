#include "game/model/person/Npc.h"
#include "game/model/tracker/Tracker.h"
#include "game/stories/effects/StorySubjects.h"

// Friends and partners won and lost, and how others see somebody.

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
    static const std::map<PersonalRelationshipType, NpcCommunicationType> endings{
        {Friend, NpcCommunicationType::Unfriend},
        {SignificantOther, NpcCommunicationType::BreakLove},
        {Engaged, NpcCommunicationType::BreakWedding},
        {Partner, NpcCommunicationType::BreakMarriage}};
    Npc& npc = NpcOf(target);
    PersonalRelationshipType was = npc.PersonalRelationship();
    std::vector<TrackPair> pairs{{TrackPairKey::NpcId, npc.Id},
                                 {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication}};
    if (auto ending = endings.find(was); ending != endings.end())
        pairs.emplace_back(TrackPairKey::NpcCommunicationType, ending->second);
    if (npc.IsClosePartner())
        npc.SetPersonalRelationship(Ex);
    else if (was == Friend || was == Enemy)
        npc.SetPersonalRelationship(None);
    target.Tracker.TrackMany(pairs);
}

/// Only what is raised feels the parameter's multiplier, and danger in both directions.
StorySubjects::Effect ChangeReputation(float respect, float danger, float diligence) {
    return [=](const StoryTarget& target) {
        auto move = [&](ParameterType type, float by) {
            Parameter& parameter = *target.Person.Parameters->Get(type);
            if (by == 0) return;
            by > 0 || type == ParameterType::Dangerous ? parameter.Inc(by) : parameter.Dec(-by);
        };
        move(ParameterType::Authority, respect);
        move(ParameterType::Dangerous, danger);
        move(ParameterType::Diligence, diligence);
    };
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

REGISTER_STORY_SUBJECT(Reputation) {
    using enum StoryResultPersonCrimeFlagChange;
    subjects.Crimes.insert({{RespectPlus20, ChangeReputation(20, 0, 0)},
                            {RespectPlus5, ChangeReputation(5, 0, 0)},
                            {RespectMinus20, ChangeReputation(-20, 0, 0)},
                            {RespectMinus5, ChangeReputation(-5, 0, 0)},
                            {DangerPlus20, ChangeReputation(0, 20, 0)},
                            {DangerPlus5, ChangeReputation(0, 5, 0)},
                            {DangerMinus20, ChangeReputation(0, -20, 0)},
                            {DangerMinus5, ChangeReputation(0, -5, 0)},
                            {DiligencePlus20, ChangeReputation(0, 0, 20)},
                            {DiligencePlus5, ChangeReputation(0, 0, 5)},
                            {DiligenceMinus20, ChangeReputation(0, 0, -20)},
                            {DiligenceMinus5, ChangeReputation(0, 0, -5)},
                            {RespectPlus5DangerPlus5DiligenceMinus5, ChangeReputation(5, 5, -5)},
                            {RespectMinus5DangerMinus5DiligencePlus5, ChangeReputation(-5, -5, 5)}});
}
