#pragma once

#include "engine/Reflect.h"

#include <string>

// What the tracker keeps of a life. Keys are saved as numbers, values as the names of the enumerations below, ids of
// persons and dogs, or numbers written as text.

ENUM(TrackPairKey, ActivityType = 0, FightResult = 2, Gift = 9, Reaction = 10, LifeEventType = 12, IsSuccessful = 13,
     NpcCommunicationType = 14, NpcId = 15, Money = 17, VacationTravelClass = 18, PlasticSurgeryType = 19,
     MarriageBrokeUpReason = 20, MoneySource = 21, CostItem = 22, RealEstateAssetType = 23, ProtectionSexType = 24,
     FamilyRelationshipType = 25, PersonalRelationshipType = 26, StoryEventType = 27, StoryParameter = 28,
     InitiatorCommunication = 29, Prison = 30, PrisonEvent = 31, LotteryResult = 32, DogsCommunicationType = 33,
     DogId = 34)

ENUM(LifeEventType, MoneyGot, MoneySpent, ActivityVisited, YearLived, AssetPurchased, Died, NpcDied, HiredToFullTimeJob,
     DiseaseGot, NpcCommunication, GotMarried, AssetSold, MarriageBrokeUp, CharacterParamValueChanged, WorkSkipped,
     RelationshipChanged, Promotion, LeaveJob, LeaveEducation, Freelance, Gift = 21, NightSex, NightAlcohol,
     DogCommunication, DogGot, MixedBreedDogGot, FirstPuppy, AbsoluteChampion)

ENUM(NpcCommunicationType, BeFriend, Unfriend, Sex, BreakLove, BreakWedding, BreakMarriage, StartLove, StartWedding,
     StartMarriage, Rumble, Date, MakeKids, SuckUp, AdventureNpcCommunicate, AdventureNpcSpendTime, AdventureNpcCheerUp,
     AdventureNpcAccuse, AdventureNpcPrank, AdventureNpcFlirt, AdventureNpcSex, AdventureNpcConsume, AskForTreatment,
     TradeJokes, Drill, FixCampFacilities, SendHunting)
ENUM(DogsCommunicationType, DogScreen, MateDogs, FindPartnerForDog, FindRandomPartnerForDog, DogExposition,
     TravelWithDog, SellPuppy, TrainTheDog, PlayWithDog, SendDogToShelter, LearnCommands, RecordTikTokWithDog,
     TakeToVet)
ENUM(StoryParameter, CharacterConditionFlagCheater, CharacterConditionFlagBreakUp, CharacterConditionFlagDivorce,
     CharacterConditionFlagLostAFriend, CharacterConditionFlagGotUnfriended, NewRelationshipFlag)
ENUM(MarriageBrokeUpReason, SpouseDied, CharacterDesire, SpouseDesire, GenderReassignment, FakeGift)
ENUM(MoneySource, FullTimeJob, PartTimeJob, Inheritance, RequestedFromNpc, AssetSold)
ENUM(Initiator, Character, Npc, Boss)
ENUM(StoryEventType, Showed)

/// One fact about an event.
struct TrackPair {
    FIELDS(TrackPair, Key, Value)
    TrackPairKey Key = {};
    std::string Value;

    TrackPair() = default;
    TrackPair(TrackPairKey key, std::string value) : Key(key), Value(std::move(value)) {}
    /// The name of an enumeration's value: `{TrackPairKey::LifeEventType, LifeEventType::YearLived}`.
    template<reflect::HasEnumTable E> TrackPair(TrackPairKey key, E value) : Key(key), Value(reflect::NameOf(value)) {}
    bool operator==(const TrackPair&) const = default;
};

/// A sum that came or went, in whole money.
inline TrackPair MoneyPair(float sum) { return {TrackPairKey::Money, std::to_string(static_cast<std::int64_t>(sum))}; }

/// One visit of an activity; they count against limits for a year.
struct ActivityVisit {
    FIELDS(ActivityVisit, Id, Count)
    std::string Id; ///< name of the activity's NavigationElementType
    std::int32_t Count = 1;
};
struct OccupationActivityVisit {
    FIELDS(OccupationActivityVisit, Id, Count)
    std::string Id;
    std::int32_t Count = 1;
};

/// What one NPC thinks of a proposal to three.
struct ThreesomeSexNpcBonus {
    FIELDS(ThreesomeSexNpcBonus, NpcId, AcceptionChanceBonus)
    std::string NpcId;
    float AcceptionChanceBonus = 0;
};
struct MakingKidsTrackingData {
    FIELDS(MakingKidsTrackingData, CharacterId, NpcId, NotReady, ChildFree, LowFertility)
    std::string CharacterId, NpcId;
    bool NotReady = false, ChildFree = false, LowFertility = false;
};
