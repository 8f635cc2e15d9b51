#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

/// `Successful`: both stood every round. `Burned`: caught with water.
ENUM(BeerManiaResult, Win, Lose, Draw, Successful, Burned)

struct BeerManiaSettings : Settings::Base {
    /// Keys of texts; players read plain names.
    NESTED_ENUM(AlcoholType, Water, CrimsonTag, JeanBean, Nemessy, Vladoff, AdmiralOrgan, ZafiroAnejo, Porktaster, Dud,
                Crown, Winness, WhiteRussian, OldFashioned, MoscowMule, Negroni, Mojito, Margarita, BloodyMary, RedWine,
                WhiteWine)
    struct AlcoholEffect {
        FIELDS(AlcoholEffect, AlcoholType, Price, IntoxicationRange, LoseChance)
        BeerManiaSettings::AlcoholType AlcoholType{};
        std::int32_t Price = 0;
        FloatRange IntoxicationRange;
        float LoseChance = 0; ///< of being caught; only water has it
    };
    struct ResultVariant {
        FIELDS(ResultVariant, BeerManiaResult, NpcRelationship, Happiness, Stress, Health, Money)
        ::BeerManiaResult BeerManiaResult{};
        FloatRange NpcRelationship, Happiness, Stress, Health; ///< added
        Range Money;                                           ///< spent
    };
    static constexpr int DrinksOnOffer = 3;

    FIELDS(BeerManiaSettings, MinAge, LimitPerYear, EnterPrice, NpcDiscardHappinessRange, NpcDiscardRelationshipRange,
           MinPoints, MaxPoints, Text, AlcoholEffects, Results)
    float MinAge = 21, LimitPerYear = 2;
    float EnterPrice = 30; ///< one must have more, but it is not taken
    FloatRange NpcDiscardHappinessRange{1, 3}, NpcDiscardRelationshipRange{1, 4};
    std::int32_t MinPoints = 3, MaxPoints = 7; ///< rounds
    LocalizedText Text{"activities/night/BeerMania"};
    std::vector<AlcoholEffect> AlcoholEffects;
    std::vector<ResultVariant> Results;

    /// All but water.
    std::vector<AlcoholEffect> Drinks() const;
    void Check(ContentFaults& faults) const;
};

/// Two people drink, pub after pub, until one of them can't.
struct DrinkingContest {
    using Glass = BeerManiaSettings::AlcoholEffect;
    struct Drinker {
        float Intoxication = 0; ///< at 100 it is over
        float Coefficient = 1;  ///< on all that is drunk
    };

    Drinker Me, Rival;
    int Rounds = 0;
    int Round = 1;

    /// Smaller for the healthy, the strong and the calm.
    static float GetAlcoholResistance(float health, float physical, float stress);
    bool OffersWater() const { return Me.Intoxication > 70; }
    /// None while it goes on.
    std::optional<BeerManiaResult> Drink(const Glass& mine, const Glass& theirs);
};
