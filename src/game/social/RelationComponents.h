#pragma once

#include "game/model/person/Person.h"

/// What one can do with an NPC. The numbers stand in saves.
ENUM(CommunicationType, Chat, Compliment, Gift, Insult, BecomeFriend, Date, AskOut, Sex, Abortion, Flirt, Break,
     BreakEngagement, Fight, MakeKids, Engagement, Wedding, SpendTime, AskMoney, AskPromotion, AskSalaryIncrease,
     RemoveContact, Prank, SpreadRumors, Bully, DiscussPast, SuckUp, StartDynasty, Theater, Cruise, Cinema, Vacation,
     Hike, Hitchhiking, Concert, TikTok, EditNpc)

namespace Components {

/// The latest thing done with this NPC, and how many times in a row.
struct CommunicationCounter {
    CommunicationType Type = CommunicationType::Chat;
    std::int32_t Count = 0;
    bool Success = false;
};
/// What this NPC has had enough of this year.
struct CommunicationOverdose {
    std::vector<CommunicationType> Types;
};
/// How this NPC took what they know of the character's sexuality.
struct SexualityReaction {
    Sexuality CharacterSexuality = Sexuality::Straight;
    float RelationhipReaction = 0;
    std::int32_t Iteration = 0;
};
/// On the character, once romance begins to happen by itself.
struct RomanticAutoActionComponent {};

} // namespace Components
