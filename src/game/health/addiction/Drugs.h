#pragma once

#include "engine/ui/Controls.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

ENUM(DrugCategory, Light = 1, Hard, Pills)
ENUM(DrugType, Ecstasy, Marijuana, Heroin, Mushrooms, Psychedelics, Pharmacy, Amphetamine, Methamphetamine, Cocaine)

/// A little, more and too much.
inline constexpr int DoseCount = 3;

/// By dose.
struct PriceRange {
    FIELDS(PriceRange, Little, Medium, Big)
    FloatRange Little, Medium, Big;

    /// What is no dose costs nothing.
    FloatRange Of(int dose) const { return dose == 0 ? Little : dose == 1 ? Medium : dose == 2 ? Big : FloatRange(); }
};
/// In percent, by dose.
struct BadTripChance {
    FIELDS(BadTripChance, Min, Mid, Max)
    float Min = 0, Mid = 0, Max = 0;

    float Of(int dose) const { return dose == 0 ? Min : dose == 1 ? Mid : dose == 2 ? Max : 0; }
};

struct Drug {
    struct ParametersRange {
        FIELDS(ParametersRange, Happiness, Stress, Health)
        FloatRange Happiness, Stress, Health;
    };
    FIELDS(Drug, Name, DrugType, DrugCategory, PriceRange, BadTripDeathChance, BadTripChance, DefaultParameters,
           BadTripParameters, Addiction)
    std::string Name; ///< for designers; players read the text that is named after the type
    ::DrugType DrugType{};
    ::DrugCategory DrugCategory{};
    ::PriceRange PriceRange;
    float BadTripDeathChance = 0;
    ::BadTripChance BadTripChance;
    ParametersRange DefaultParameters, BadTripParameters;
    float Addiction = 0; ///< of each use; from 100 on it hurts every year
};

struct DrugCategoryPrice {
    FIELDS(DrugCategoryPrice, DrugCategory, PriceRange)
    ::DrugCategory DrugCategory{};
    ::PriceRange PriceRange;
};

struct DrugsSettings : Settings::Base {
    FIELDS(DrugsSettings, _adultAge, _perYear, _drugsList, _drugsCategoryPrices, _activityIcon, _localizedText,
           _firstYearStoryChance, _defaultStoryChance)
    float _adultAge = 18;
    float _perYear = 0; ///< no rule reads it
    std::vector<Drug> _drugsList;
    std::vector<DrugCategoryPrice> _drugsCategoryPrices;
    ui::Sprite _activityIcon;
    LocalizedText _localizedText{"health/Drugs"};
    float _firstYearStoryChance = 60, _defaultStoryChance = 30;

    static const DrugsSettings& Get() { return SettingsProvider::Get<DrugsSettings>(); }
    /// An empty row when there is none.
    Drug GetDrugForType(DrugType type) const;
    /// None when the category has no drug.
    std::optional<Drug> GetRandomDrugFromCategory(DrugCategory category) const;
    const PriceRange* PricesOf(DrugCategory category) const;
    void Check(ContentFaults& faults) const;
};

namespace Components {

/// On the entity of who takes it, for one run. Without effect for who is under age.
struct UseDrugs {
    ::Drug Drug;
    int DoseIndex = 0;
};

} // namespace Components
