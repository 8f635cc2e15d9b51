/*
 * Holds the numbers and texts that tune four salons, and the events that tell which service was
 * taken. Ages, counts and texts become the terms of a visit in Salons.cpp. Prices there are drawn
 * per year from their ranges, while the gains are drawn anew at each treatment. The tanning and
 * waxing services are lists, so these two settings also have a `Check` for their content.
 */
#pragma once

#include "game/activities/common/Rewards.h"
#include "game/core/LocalizationProvider.h"

ENUM(MassageType, DeepTissue, Shiatsu, Swedish, Thai)
ENUM(NailSalonOption, Manicure, Pedicure, ManicureAndPedicure)
ENUM(TanningType, SprayTan, TanningBed)
ENUM(WaxingType, FullBack, ChestAndBack, BrozillianPackage, FaceWax)

// The ranges of the salons are drawn as real numbers, also the prices.

struct MassageSettings : Settings::Base {
    FIELDS(MassageSettings, _age, _countPerIteration, _price, _stressReduce, _happinessInc, _looksInc, _text)
    int _age = 14, _countPerIteration = 4;
    FloatRange _price{60, 200}, _stressReduce{1, 3}, _happinessInc{1, 5}, _looksInc{1, 2};
    LocalizedText _text{"activities/Massage"};
};

struct NailsSettings : Settings::Base {
    FIELDS(NailsSettings, _visitsPerIteration, _age, _manicurePrice, _pedicurePrice, _happinessInc, _looksInc,
           _complexDiscount, _text)
    int _visitsPerIteration = 4, _age = 14;
    FloatRange _manicurePrice{15, 50}, _pedicurePrice{25, 80}, _happinessInc{1, 5}, _looksInc{1, 3};
    float _complexDiscount = 12.5f; ///< per cent, for both at once
    LocalizedText _text{"activities/Nails"};
};

// One entry of a service list. `Listed` unpacks it as a pair of kind and price, so the number and
// order of the members matter.
template<class Kind> struct SalonService {
    FIELDS(SalonService, _type, _price)
    Kind _type{};
    FloatRange _price;
};

struct TanningSalonSettings : Settings::Base {
    FIELDS(TanningSalonSettings, _age, _countPerIteration, _happinessInc, _looksInc, _services, _text)
    int _age = 16, _countPerIteration = 4;
    FloatRange _happinessInc{1, 5}, _looksInc{1, 3};
    std::vector<SalonService<TanningType>> _services;
    LocalizedText _text{"activities/TanningSalon"};

    void Check(ContentFaults& faults) const;
};

struct WaxingSettings : Settings::Base {
    // The pain of a treatment picks the row, and the row's stress range is what is then drawn
    // from.
    struct PainOnStressDependency {
        FIELDS(PainOnStressDependency, _pain, _stress)
        Range _pain, _stress;
    };
    FIELDS(WaxingSettings, _age, _countPerIteration, _services, _stressDependencies, _happinessInc, _looksInc, _text)
    int _age = 16, _countPerIteration = 4;
    std::vector<SalonService<WaxingType>> _services;
    std::vector<PainOnStressDependency> _stressDependencies;
    FloatRange _happinessInc{1, 5}, _looksInc{1, 3};
    LocalizedText _text{"activities/Waxing"};

    // The rows in the form that `Rewards` takes; both the check and the treatment go through it.
    RewardRows StressByPain() const;
    void Check(ContentFaults& faults) const;
};

/// A service was chosen.
namespace Components::Events {

struct MassageDone {
    std::string MassageType; ///< as the player read it
};
struct NailsDone {
    NailSalonOption Option{};
};
// The leading `::` reaches the enum, because inside the struct the member of the same name hides
// it.
struct TanningProcess {
    ::TanningType TanningType{};
};
struct WaxingProcess {
    ::WaxingType WaxingType{};
};

} // namespace Components::Events
