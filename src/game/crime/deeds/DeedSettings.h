#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

class ContentFaults;

// Chances are in percent. `PerYear` allows one visit more than it says, `CountPerIteration` as many as it says.

struct ShopliftingSettings : Settings::Base {
    FIELDS(ShopliftingSettings, PerYear, MinAge, LocalizedText, ProductsCount, PriceMultiplier, ChanceSuccess,
           ChancePolice)
    float PerYear = 0, MinAge = 0;
    ::LocalizedText LocalizedText{"crime/Shoplifting"};
    float ProductsCount = 0;
    float PriceMultiplier = 1; ///< the share of its price that a stolen thing brings
    /// What is left of a hundred is a fight.
    float ChanceSuccess = 0, ChancePolice = 0;
};

struct VandalizeSettings : Settings::Base {
    FIELDS(VandalizeSettings, LocalizedText, SuccessChance, MinRelationship, MinAge, PerYears)
    ::LocalizedText LocalizedText{"crime/Vandalize"};
    float SuccessChance = 0;
    float MinRelationship = 0; ///< who comes along likes me more than this
    float MinAge = 12, PerYears = 5;
};

struct Adress {
    FIELDS(Adress, number, street, image)
    std::int32_t number = 0;
    std::string street; ///< the key of its name
    ui::Sprite image;

    bool operator==(const Adress&) const = default;
    std::string fullStreet() const;
};

struct MailTheftSettings : Settings::Base {
    FIELDS(MailTheftSettings, MinAge, CountPerIteration, SuccessChance, SuccessEmptyChance, FightChance, ScoldedChance,
           PoliceChance, ButtonsCount, Adreses, Text)
    std::int32_t MinAge = 10, CountPerIteration = 4;
    /// Weights.
    float SuccessChance = 60, SuccessEmptyChance = 20, FightChance = 5, ScoldedChance = 10, PoliceChance = 5;
    std::int32_t ButtonsCount = 6;
    std::vector<Adress> Adreses;
    LocalizedText Text{"crime/MailTheft"};
};

struct BurglaryTool {
    FIELDS(BurglaryTool, LocalizationKey, SkillForCheck, AddChance, Price)
    std::string LocalizationKey;
    SkillType SkillForCheck{};
    Range AddChance;
    std::int32_t Price = 0;
};
struct BurglaryHouseType {
    FIELDS(BurglaryHouseType, LocalizationKey, MinAge, LootMoneys, CaughtChance)
    std::string LocalizationKey; ///< its variants are the houses
    std::int32_t MinAge = 0;
    Range LootMoneys;
    Range CaughtChance; ///< what skill and tool must beat
};
struct BurglaryType {
    FIELDS(BurglaryType, LocalizationKey, KushFactor)
    std::string LocalizationKey;
    float KushFactor = 1; ///< of the loot
};

struct BurglarySettings : Settings::Base {
    FIELDS(BurglarySettings, MinAge, CountPerIteration, HousesToShow, Tools, HouseTypes, BurglaryTypes,
           CaughtCopsChance, OwnerFightChance, OwnerFightAndToPoliceChance, SuccessHappinessReward,
           SuccessAnySkillReward, SuccessSkillIncTypes, UnsuccessHappinessReduce, UnsuccessStressInc,
           UnsuccessHealthsDec, Text)
    std::int32_t MinAge = 13, CountPerIteration = 4, HousesToShow = 4;
    std::vector<BurglaryTool> Tools;
    std::vector<BurglaryHouseType> HouseTypes;
    std::vector<BurglaryType> BurglaryTypes;
    /// Weights of the three bad endings.
    std::int32_t CaughtCopsChance = 30, OwnerFightChance = 35, OwnerFightAndToPoliceChance = 35;
    std::int32_t SuccessHappinessReward = 10, SuccessAnySkillReward = 1;
    std::vector<SkillType> SuccessSkillIncTypes;
    std::int32_t UnsuccessHappinessReduce = 10;
    Range UnsuccessStressInc{1, 3}, UnsuccessHealthsDec{5, 15};
    LocalizedText Text{"crime/Burglary"};
};

struct EmbezzlementSettings : Settings::Base {
    struct EmbezzlementVariant {
        FIELDS(EmbezzlementVariant, Key, ChancePolice, MoneyRange, PercentRange, YearsInCompany, HeadOfCompany,
               YearsOnHead)
        std::string Key;
        float ChancePolice = 0;
        /// It brings a sum and a share of the salary.
        FloatRange MoneyRange, PercentRange;
        float YearsInCompany = 0;
        /// For positions in big firms, and in medium ones after `YearsOnHead`.
        bool HeadOfCompany = false;
        float YearsOnHead = 0;
    };
    FIELDS(EmbezzlementSettings, PerYear, MinAge, LocalizedText, EmbezzlementVariants)
    float PerYear = 0, MinAge = 18;
    ::LocalizedText LocalizedText{"crime/Embezzlement"};
    /// In rising order of demands: who may use one may use all before it.
    std::vector<EmbezzlementVariant> EmbezzlementVariants;

    std::vector<EmbezzlementVariant> GetList(const std::string& positionType, int years) const;
};

struct TrainRobberySettings : Settings::Base {
    FIELDS(TrainRobberySettings, PerYear, MinAge, LocalizedText, SuccessfulChance, DrugChance, DrugChance420,
           ChancePolice, MoneyForProduct, MoneyForDrugs)
    float PerYear = 0, MinAge = 18;
    ::LocalizedText LocalizedText{"crime/TrainRobbery"};
    float SuccessfulChance = 0;
    /// That the load is drugs; the second for the first train of the list.
    float DrugChance = 0, DrugChance420 = 0;
    float ChancePolice = 0; ///< at their sale
    FloatRange MoneyForProduct, MoneyForDrugs;
};

struct HitmanSettings : Settings::Base {
    NESTED_ENUM(HitmanVariants, Cruelty, Accident, Missing, Beasts, Poison, Kill)
    struct VariantsMultiplier {
        FIELDS(VariantsMultiplier, Variant, Multiplier)
        HitmanVariants Variant{};
        float Multiplier = 1; ///< of the price, which is all that it changes
    };
    FIELDS(HitmanSettings, PerYear, YearsToAccess, VariantsMultipliers, CostRange, SuccessChanses, UnsuccessChanses,
           PoliceChanses, MoreMoneyChance, AnywayKillChance, NotGiveMoney, MoreMoneyMultiplier, LocalizedText)
    float PerYear = 0, YearsToAccess = 18;
    std::vector<VariantsMultiplier> VariantsMultipliers;
    FloatRange CostRange;
    /// Three bands of one draw.
    float SuccessChanses = 0, UnsuccessChanses = 0, PoliceChanses = 0;
    float MoreMoneyChance = 50;
    /// That he turns on who has paid again, and on who has not.
    float AnywayKillChance = 10, NotGiveMoney = 50;
    FloatRange MoreMoneyMultiplier;
    ::LocalizedText LocalizedText{"crime/Hitman"};

    void Check(ContentFaults& faults) const;
};
