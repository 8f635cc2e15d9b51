/*
 * Checks the content of the trip settings and reports what breaks a rule into ContentFaults.
 * Cruise and vacation must be able to fill a yearly offer, hold no place or comfort twice, and
 * have reward rows checked up to the highest enjoyment their trips can reach. Hike and hitchhiking
 * have their reward rows checked without such bounds.
 */
#include "game/activities/companion/TripSettings.h"

REGISTER_SETTINGS(CruiseSettings);
REGISTER_SETTINGS(VacationSettings);
REGISTER_SETTINGS(HikeSettings);
REGISTER_SETTINGS(HitchhikingSettings);
REGISTER_CONTENT_CHECK(CruiseSettings);
REGISTER_CONTENT_CHECK(VacationSettings);
REGISTER_CONTENT_CHECK(HikeSettings);
REGISTER_CONTENT_CHECK(HitchhikingSettings);

void TripSettings::CheckRewards(ContentFaults& faults, int highestEnjoyment) const {
    Rewards::Check(faults, "_relationshipNpcRewards", _relationshipNpcRewards, 0, highestEnjoyment);
    Rewards::Check(faults, "_happinessNpcRewards", _happinessNpcRewards, 0, highestEnjoyment);
}

void CruiseSettings::Check(ContentFaults& faults) const {
    faults.Require(_cruiseTypes.size() >= OnOffer, "_cruiseTypes", "fewer than a year offers");
    faults.RequireDistinct("_cruiseTypes", _cruiseTypes);
    faults.Require(!_cabinTypesData.empty(), "_cabinTypesData", "there is none to choose");
    faults.RequireDistinct("_cabinTypesData", _cabinTypesData, &CabinTypeData::_cabinType);
    int bonus = 0;
    // Starting from 0 keeps both limits at 100 or more even if every bonus is negative.
    for (const CabinTypeData& cabin : _cabinTypesData) bonus = std::max(bonus, cabin._enduranceBonus);
    Rewards::Check(faults, "_seasickChanceByEndurancePercent", _seasickChanceByEndurancePercent, 0, 100 + bonus);
    // Enjoyment is the mean of a draw up to 100 and endurance with the cabin's bonus. For an
    // endurance of 100 it tops out at 100 + bonus / 2, rounded up here: a bonus of 15 gives 108
    // for 107.5.
    CheckRewards(faults, 100 + (bonus + 1) / 2);
}

void VacationSettings::Check(ContentFaults& faults) const {
    faults.Require(_travelDestinationsData.size() >= OnOffer, "_travelDestinationsData", "fewer than a year offers");
    faults.RequireDistinct("_travelDestinationsData", _travelDestinationsData,
                           &TravelDestinationData::_travelDestination);
    faults.Require(!_travelClassesData.empty(), "_travelClassesData", "there is none to choose");
    faults.RequireDistinct("_travelClassesData", _travelClassesData, &TravelClassData::_travelClass);
    // No travel class adds to smarts, so with smarts up to 100 their mean with a draw up to 100
    // stays within 100.
    CheckRewards(faults, 100);
}

void HikeSettings::Check(ContentFaults& faults) const {
    Rewards::Check(faults, "_happinessRewards", _happinessRewards);
    Rewards::Check(faults, "_relationshipRewards", _relationshipRewards);
}

void HitchhikingSettings::Check(ContentFaults& faults) const {
    Rewards::Check(faults, "_happinessCharacterRewards", _happinessCharacterRewards);
    Rewards::Check(faults, "_stressCharacterReduce", _stressCharacterReduce);
    Rewards::Check(faults, "_happinessNpcRewards", _happinessNpcRewards);
    Rewards::Check(faults, "_relationshipNpcRewards", _relationshipNpcRewards);
}
