/*
 * Holds the tunable content of cruises, vacations, hikes and hitchhiking. TripComfort is the base
 * of both cabin and travel class rows, so one booking and reward code can serve the two, and
 * TripSettings adds the count and the companion's reward rows. Hike and hitchhiking share a
 * smaller base, as they have no comforts and no priced places. Each constructor hands its text
 * path to the common base, and the Check methods validate the rows.
 */
#pragma once

#include "game/activities/common/Rewards.h"
#include "game/activities/companion/CoopSettings.h"

ENUM(CruiseType, VikingRiver, VoyagesToAntiquity, Hurtigruten, SolvaneCruiseLine, RegentSevenSeasExplorer, NorwegianSky,
     MarellaCruises)
ENUM(CabinType, Inside, Oceanview, Balcony, Suite)
ENUM(TravelDestination, AbuDhabi, Athens, Auckland, Banff, Bangkok, Barcelona, Beijing, Beirut, Berlin, Bogota,
     BoraBora, Cartagena, Caulkerbush, Cebu, Okinawa, Osaka, Paris, Peniston, Peterhead, Pompeii, PortAuPrince, Prague,
     Quebec, Reykjavik, RioDeJaneiro, Rome, SanJose, Santiago, SanPaulo, Seoul, Shanghai, Stockholm, Taipei, Tokyo,
     Toronto, Valparaiso, HongKong)
ENUM(TravelClass, Lowcost, Economy, Business, First)
ENUM(HikePlace, Forest, Mountains, River, Hills, Lake)
ENUM(HitchhikingTime, OneDay, ThreeDays, FiveDays, OneWeek)

/// What a cabin or a class of travel costs and gives.
struct TripComfort {
    // The multiplier scales a place's base cost: 1200 at 1.5 costs 1800, and 3600 with paid
    // company.
    FIELDS(TripComfort, _costMultiplier, _happinessIncreaseRange, _stressDecreaseRange)
    float _costMultiplier = 1;
    Range _happinessIncreaseRange, _stressDecreaseRange;
};

/// What cruise and holiday share. Rows are rated by an enjoyment from 0 to 100.
struct TripSettings : ICoopActivitySettings {
    // _countPerIteration is both the limit on trips one books oneself and the scale by which their
    // gains fade.
    FIELDS_OF(TripSettings, ICoopActivitySettings, _countPerIteration, _relationshipNpcRewards, _happinessNpcRewards,
              _dogHappinessReward)
    int _countPerIteration = 4;
    RewardRows _relationshipNpcRewards, _happinessNpcRewards;
    Range _dogHappinessReward{-5, 10};

    explicit TripSettings(std::string words = {}) : ICoopActivitySettings(18, 60, std::move(words)) {}
    // A cruise passes more than 100 when a cabin adds endurance, a vacation exactly 100.
    void CheckRewards(ContentFaults& faults, int highestEnjoyment) const;
};

struct CruiseSettings : TripSettings {
    struct CabinTypeData : TripComfort {
        // _enduranceBonus raises my endurance against seasickness, and the enjoyment of an npc in
        // the cabin as well as mine.
        FIELDS_OF(CabinTypeData, TripComfort, _cabinType, _enduranceBonus)
        CabinType _cabinType{};
        int _enduranceBonus = 0;
    };
    // Both the number of lines drawn for a year and the fewest that Check lets _cruiseTypes hold.
    static constexpr std::size_t OnOffer = 5;

    FIELDS_OF(CruiseSettings, TripSettings, _cruiseTypes, _cabinTypesData, _cruiseBaseCostRange,
              _seasickChanceByEndurancePercent, _sympathyRange, _localizedTextCruiseTypes, _localizedTextCabinTypes)
    std::vector<CruiseType> _cruiseTypes;
    std::vector<CabinTypeData> _cabinTypesData;
    Range _cruiseBaseCostRange{1000, 1500};
    // Looked up by endurance with the cabin's bonus. A roll from 0 to 100 above the result brings
    // the sickness, so 80 leaves about one chance in five.
    RewardRows _seasickChanceByEndurancePercent; ///< the chance to stay well
    // Drawn as a whole number, and cut to a quarter for an npc without a connection to me.
    Range _sympathyRange;
    LocalizedText _localizedTextCruiseTypes{"activities/CruiseTypes"},
        _localizedTextCabinTypes{"activities/CabinTypes"};

    CruiseSettings() : TripSettings("activities/Cruise") {}
    void Check(ContentFaults& faults) const;
};

struct VacationSettings : TripSettings {
    struct TravelDestinationData {
        FIELDS(TravelDestinationData, _travelDestination, _icon)
        TravelDestination _travelDestination{};
        std::string _icon;
    };
    struct TravelClassData : TripComfort {
        FIELDS_OF(TravelClassData, TripComfort, _travelClass)
        TravelClass _travelClass{};
    };
    static constexpr std::size_t OnOffer = 10;

    FIELDS_OF(VacationSettings, TripSettings, _travelDestinationsData, _travelClassesData, _travelBaseCostRange,
              _sympathyNpcRewards, _localizedTextTravelDestinations, _localizedTextTravelClasses)
    std::vector<TravelDestinationData> _travelDestinationsData;
    std::vector<TravelClassData> _travelClassesData;
    Range _travelBaseCostRange{500, 1000};
    // Unlike the cruise's sympathy, this one fades with the number of trips.
    Range _sympathyNpcRewards;
    LocalizedText _localizedTextTravelDestinations{"activities/TravelDestinations"},
        _localizedTextTravelClasses{"activities/TravelClasses"};

    VacationSettings() : TripSettings("activities/Vacation") {}
    void Check(ContentFaults& faults) const;
};

/// What hike and hitchhiking share.
struct RambleSettings : ICoopActivitySettings {
    // These two repeat fields of TripSettings instead of sharing them, so a default changed there
    // doesn't change here.
    FIELDS_OF(RambleSettings, ICoopActivitySettings, _countPerIteration, _dogHappinessReward)
    int _countPerIteration = 4;
    Range _dogHappinessReward{-5, 10};

    using ICoopActivitySettings::ICoopActivitySettings;
};

struct HikeSettings : RambleSettings {
    FIELDS_OF(HikeSettings, RambleSettings, _healthReward, _physicalReward, _happinessRewards, _relationshipRewards)
    Range _healthReward{-1, 7}, _physicalReward{1, 5};
    RewardRows _happinessRewards; ///< of both
    RewardRows _relationshipRewards;

    HikeSettings() : RambleSettings(14, 50, "activities/Hike") {}
    void Check(ContentFaults& faults) const;
};

struct HitchhikingSettings : RambleSettings {
    FIELDS_OF(HitchhikingSettings, RambleSettings, _happinessCharacterRewards, _stressCharacterReduce,
              _happinessNpcRewards, _relationshipNpcRewards)
    RewardRows _happinessCharacterRewards, _stressCharacterReduce; ///< their signs don't count
    RewardRows _happinessNpcRewards, _relationshipNpcRewards;

    HitchhikingSettings() : RambleSettings(14, 60, "activities/Hitchhiking") {}
    void Check(ContentFaults& faults) const;
};
