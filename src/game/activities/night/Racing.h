#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/assets/AssetItem.h"

/// `Pat` is a draw.
ENUM(RaceResult, Win, Lose, Pat, Crash)

struct StreetRacingSettings : Settings::Base {
    /// All are added.
    struct RaceResultChanges {
        FIELDS(RaceResultChanges, RaceResult, HappinessRange, LooksRange, SkillRange, HealthRange, CarHealthRange,
               DeathChance)
        ::RaceResult RaceResult{};
        FloatRange HappinessRange, LooksRange, SkillRange, HealthRange, CarHealthRange;
        float DeathChance = 0;
    };

    FIELDS(StreetRacingSettings, MaxPerYear, NpcRacerCount, MyCategoryChance, MinAccidentChance, BetRange,
           NpcApplyRange, SliderValueStep, RaceResultChangesList, Text)
    float MaxPerYear = 2, NpcRacerCount = 3;
    float MyCategoryChance = 70; ///< that a rival drives a car of my class, and not of the next
    float MinAccidentChance = 3;
    Range BetRange{1, 20};                 ///< in steps
    FloatRange NpcApplyRange{0.25f, 0.8f}; ///< a rival's skill
    std::int32_t SliderValueStep = 100;
    std::vector<RaceResultChanges> RaceResultChangesList;
    LocalizedText Text{"activities/night/StreetRacing"};

    void Check(ContentFaults& faults) const;
};

/// A race, from the cars to the places.
namespace Racing {

struct Racer {
    const CarAsset* Car = nullptr;
    double Points = 0;
    bool Crash = false;
    std::size_t Rank = 0; ///< 0 for the leader
    float Lead = 0;       ///< how full the bar is: from 0 to 1
};

struct Outcome {
    RaceResult Result{};
    float Winnings = 0;        ///< with the bet in it
    std::vector<Racer> Racers; ///< I am the first
};

/// The rivals take their cars from `cars`; where none fits, they drive the like of mine.
Outcome Run(const StreetRacingSettings& rules, const CarAsset& mine, float skill, float bet,
            const std::vector<const CarAsset*>& cars);
/// Of racers who have their points.
Outcome Judge(std::vector<Racer> racers, float bet);

} // namespace Racing
