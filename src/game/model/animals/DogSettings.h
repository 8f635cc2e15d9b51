#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/model/animals/DogKinds.h"
#include "game/model/parameters/Parameters.h"

class ContentFaults;

/// The pictures of one age. Old dogs show those of grown ones.
struct DogMaturity {
    FIELDS(DogMaturity, Maturity, Appearance)
    ::Maturity Maturity = ::Maturity::Puppy;
    std::vector<std::string> Appearance;
};

/// One breed.
struct DogPreset {
    FIELDS(DogPreset, Breed, Size, PuppiesAmount, BasePrice, BaseHealth, BaseTraining, BaseHappiness, AgeOfAging,
           BreedType, _maturities)
    ::Breed Breed = ::Breed::Labrador;
    AnimalSize Size = AnimalSize::Small;
    Range PuppiesAmount;
    std::int32_t BasePrice = 0, BaseHealth = 0, BaseTraining = 0, BaseHappiness = 50;
    std::int32_t AgeOfAging = 0;
    /// Itself, or the two that it is a mix of.
    std::vector<::Breed> BreedType;
    std::vector<DogMaturity> _maturities;

    Maturity GetMaturity(int age) const;
    int GetRandomAppearanceIndex(Maturity maturity) const;
    /// The last picture for a number that is too high.
    const std::string& GetAppearance(Maturity maturity, int index) const;

private:
    const std::vector<std::string>& PicturesOf(Maturity maturity) const;
};

struct ParameterChanges {
    FIELDS(ParameterChanges, Parameter, Range)
    ParameterType Parameter = ParameterType::Health;
    ::Range Range;
};
/// What a year does to a dog of one age.
struct DogLifeChangesSettings {
    FIELDS(DogLifeChangesSettings, Maturity, Changes)
    ::Maturity Maturity = ::Maturity::Puppy;
    std::vector<ParameterChanges> Changes;
};

/// A dog that is made with a past brings this cup when its draw from 0 to 99 lies in the range.
struct RandomTrophyDependence {
    FIELDS(RandomTrophyDependence, Cup, Chance)
    DogChampionshipCup Cup = DogChampionshipCup::CityBronzeCup;
    Range Chance;
};

/// What is not in these is an error of the content, and asking for it throws.
struct DogsCommonSettings : Settings::Base {
    struct TextResources {
        FIELDS(TextResources, _commonText, _namesText)
        LocalizedText _commonText{"pets/Dogs"}, _namesText{"pets/DogNames"};

        std::string Breed() const { return LocalizationProvider::GetRandom("breed"); }
        std::string Size() const { return LocalizationProvider::GetRandom("size"); }
        std::string Price() const { return LocalizationProvider::GetRandom("price"); }
        std::string Maturity() const { return LocalizationProvider::GetRandom("maturity"); }
        std::string AnnualExpenses() const { return LocalizationProvider::GetRandom("annual_expenses"); }
        std::string Prizes() const { return Get("prizes"); }
        std::string ShelterDogButtonDescription() const { return Get("shelter_dog_button/description"); }
        std::string GetBreedName(::Breed breed) const;
        std::string GetMaturity(::Maturity maturity) const;
        std::string GetSex(AnimalSex sex) const;
        std::string GetSize(AnimalSize size) const;
        std::string GetRandomDogName(AnimalSex sex) const;
        std::string Get(std::string_view key) const { return LocalizationProvider::GetRandom(_commonText, key); }
    };

    FIELDS(DogsCommonSettings, Localization, _trophy, _presets, _lifeChanges)
    TextResources Localization;
    std::vector<RandomTrophyDependence> _trophy;
    std::vector<DogPreset> _presets;
    std::vector<DogLifeChangesSettings> _lifeChanges;

    static const DogsCommonSettings& Get() { return SettingsProvider::Get<DogsCommonSettings>(); }
    static bool IsMixedBreed(Breed breed) { return breed > Breed::Chihuahua; }

    const std::vector<RandomTrophyDependence>& Trophy() const { return _trophy; }
    const std::vector<DogPreset>& GetPresetsList() const { return _presets; }
    const DogPreset& GetPreset(Breed breed) const;
    const DogLifeChangesSettings& GetLifeChangesSettings(Maturity maturity) const;
    void Check(ContentFaults& faults) const;
};

struct DogTrophyPreset {
    FIELDS(DogTrophyPreset, ChampionshipCup, Value, PuppyPriceModificator, Appearance)
    DogChampionshipCup ChampionshipCup = DogChampionshipCup::CityBronzeCup;
    float Value = 0; ///< its rank, a whole number
    float PuppyPriceModificator = 0;
    std::string Appearance;
};

struct DogTrophiesCommonSettings : Settings::Base {
    struct TextResources {
        FIELDS(TextResources, _text)
        LocalizedText _text{"pets/DogTrophies"};

        /// "{0}" are the points, "{1}" the years.
        std::string ButtonDescription(int yearsAgo) const {
            return LocalizationProvider::GetRandom(_text, yearsAgo == 0   ? "button/this_year"
                                                          : yearsAgo == 1 ? "button/last_year"
                                                                          : "button/description");
        }
        std::string GetTrophyName(DogChampionshipCup cup) const;
    };

    FIELDS(DogTrophiesCommonSettings, Localization, DefaultTrophyIcon, _presets)
    TextResources Localization;
    std::string DefaultTrophyIcon;
    std::vector<DogTrophyPreset> _presets;

    const DogTrophyPreset& GetPreset(DogChampionshipCup cup) const;
    void Check(ContentFaults& faults) const;
};

// ---- what a shop has in stock

struct BreedSlot {
    FIELDS(BreedSlot, Breed, Chance, AgeRange)
    ::Breed Breed = ::Breed::None;
    std::int32_t Chance = 0; ///< taken when the draw from 0 to 99 is above it
    Range AgeRange;
};
/// One place in a shop; it gets one dog at most.
struct GenerationSlot {
    FIELDS(GenerationSlot, Slots)
    std::vector<BreedSlot> Slots;
};
/// Part of a shop's settings.
struct DogsGenerationSettings {
    FIELDS(DogsGenerationSettings, GenerationSlots, Sexes)
    std::vector<GenerationSlot> GenerationSlots;
    std::vector<AnimalSex> Sexes;
};

// ---- lessons

/// What a training, a lesson, a game or a video does to one bar of a dog.
struct DogChange {
    FIELDS(DogChange, Parameter, Amount)
    ParameterType Parameter = ParameterType::Training;
    std::int32_t Amount = 0;
};

struct LearnCommandsSettings : Settings::Base {
    /// Only a label.
    NESTED_ENUM(DifficultyChanges, Low, Medium, High)
    struct CommandSettings {
        FIELDS(CommandSettings, CommandType, ChanceToLearn, DifficultyType, ParametersList)
        ::CommandType CommandType = ::CommandType::Sit;
        std::int32_t ChanceToLearn = 0; ///< percent
        DifficultyChanges DifficultyType = DifficultyChanges::Low;
        std::vector<DogChange> ParametersList;
    };

    FIELDS(LearnCommandsSettings, Commands, CountPerIteration, Localization)
    std::vector<CommandSettings> Commands; ///< in the order of teaching
    std::int32_t CountPerIteration = 0;    ///< lessons of one dog in a year
    LocalizedText Localization{"pets/LearnCommands"};
};
