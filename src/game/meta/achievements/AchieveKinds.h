/*
 * Adds to the common medal settings what a particular kind needs: a threshold, a type to match, a
 * list of types or a list of conditions. The structs hold data and no logic. They derive from
 * AchieveSettings, so medals of different kinds sit side by side in
 * AchievesSettings::_settingsList behind pointers to that base. AchievesSettings::Get finds the
 * concrete struct again with dynamic_cast, so it gives null for a right name asked for with a
 * wrong type.
 */
#pragma once

#include "game/health/HealthComponents.h"
#include "game/meta/achievements/AchieveSettings.h"
#include "game/model/animals/DogKinds.h"
#include "game/model/assets/AssetTypes.h"
#include "game/model/person/CharacterParamCondition.h"
#include "game/model/person/PersonKinds.h"

// What the kinds of medals read. Every number is a minimum.

ENUM(CostItem, Donation)

struct AchieveReachCountSettings : AchieveSettings {
    // FIELDS_OF takes the struct, its base and then the fields added here; the inherited ones are
    // not listed again.
    FIELDS_OF(AchieveReachCountSettings, AchieveSettings, _countToAchieve)
    std::int32_t _countToAchieve = 0;
};

struct AchieveActivityVisitsCountSettings : AchieveSettings {
    FIELDS_OF(AchieveActivityVisitsCountSettings, AchieveSettings, _activityType, _visitsCount)
    NavigationElementType _activityType{};
    std::int32_t _visitsCount = 0;
};

struct AchieveAssetsCostSumSettings : AchieveSettings {
    FIELDS_OF(AchieveAssetsCostSumSettings, AchieveSettings, _estateTypes, _costSum)
    std::vector<AssetItemType> _estateTypes;
    // The sum is a 32-bit number, so a threshold can be 2,147,483,647 at most.
    std::int32_t _costSum = 0;
};

struct AchieveLifeEventOccursCountSettings : AchieveSettings {
    FIELDS_OF(AchieveLifeEventOccursCountSettings, AchieveSettings, _lifeEventType, _occursCount)
    LifeEventType _lifeEventType{};
    std::int32_t _occursCount = 0;
};

struct AchievePartySettings : AchieveSettings {
    FIELDS_OF(AchievePartySettings, AchieveSettings, _partyPlace)
    RealEstateAssetType _partyPlace{};
};

struct AchieveMarriageBrokeUpsByReasonCountSettings : AchieveSettings {
    FIELDS_OF(AchieveMarriageBrokeUpsByReasonCountSettings, AchieveSettings, _reason, _brokeUpsCount)
    MarriageBrokeUpReason _reason{};
    std::int32_t _brokeUpsCount = 0;
};

struct AchieveNpcCommunicationsCountSettings : AchieveSettings {
    FIELDS_OF(AchieveNpcCommunicationsCountSettings, AchieveSettings, _npcCommunicationType, _count)
    NpcCommunicationType _npcCommunicationType{};
    std::int32_t _count = 0;
};

// Names a type and carries no number, so a medal cannot set a count of its own here.
struct AchievePersonalRelationshipCountSettings : AchieveSettings {
    FIELDS_OF(AchievePersonalRelationshipCountSettings, AchieveSettings, _personalRelationshipType)
    PersonalRelationshipType _personalRelationshipType{};
};

struct AchieveMoneyGettedFromSourcesCountSettings : AchieveSettings {
    FIELDS_OF(AchieveMoneyGettedFromSourcesCountSettings, AchieveSettings, _moneySources, _countToAchieve)
    std::vector<MoneySource> _moneySources;
    std::int32_t _countToAchieve = 0;
};

struct AchieveMoneySpendedToCostItemsCountSettings : AchieveSettings {
    FIELDS_OF(AchieveMoneySpendedToCostItemsCountSettings, AchieveSettings, _costItems, _countToAchieve)
    std::vector<CostItem> _costItems;
    std::int32_t _countToAchieve = 0;
};

struct AchievePlasticSurgeryCountSettings : AchieveSettings {
    FIELDS_OF(AchievePlasticSurgeryCountSettings, AchieveSettings, _plasticSurgeryType, _count)
    PlasticSurgeryType _plasticSurgeryType{};
    std::int32_t _count = 0;
};

struct AchieveCharacterOccupationSettings : AchieveSettings {
    // Education is set to 2 by hand, so the value 1 has no name. A default OccupationType{} is 0,
    // which is SimpleWork.
    NESTED_ENUM(OccupationType, SimpleWork, Education = 2)
    FIELDS_OF(AchieveCharacterOccupationSettings, AchieveSettings, _occupationType)
    OccupationType _occupationType{};
};

// The field AnimalType bears the name of its type and hides it inside the struct, so its
// declaration has to write ::AnimalType.
struct AchieveAnimalCountSettings : AchieveSettings {
    FIELDS_OF(AchieveAnimalCountSettings, AchieveSettings, AnimalType, CountToAchieve)
    ::AnimalType AnimalType{};
    std::int32_t CountToAchieve = 0;
};

// Adds no field, yet stays a type of its own that dynamic_cast can tell from the other kinds.
struct AchieveAbsoluteChampionSetting : AchieveSettings {};

struct AchieveCharacterParamsCompareToValueSettings : AchieveSettings {
    FIELDS_OF(AchieveCharacterParamsCompareToValueSettings, AchieveSettings, _conditions)
    std::vector<CharacterParamCondition> _conditions;
};
