#pragma once

#include "game/model/person/PersonKinds.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Person;
namespace Save {
struct AppearanceStateSave;
}

/// What a look needs to know of the person who wears it.
struct AppearanceOwner {
    Genders Gender = Genders::Female;
    ::Race Race = ::Race::European;
    bool InPrison = false;
    /// The person itself, where there is one: modelled heads go by what it is to the character, and turn grey.
    Person* Wearer = nullptr;
};

/// Somebody's look: what is worn, in which colours, for which age; its text in saves and its ageing. A person keeps a
/// state of its own and never shares it.
class IAppearanceState {
public:
    virtual ~IAppearanceState() = default;
    /// Raised after every change of what the look shows. The person who owns the look listens.
    std::function<void()> AppearanceChanged;

    /// Brings the look to an age in whole years.
    virtual void ApplyAgeRelatedChanges(const AppearanceOwner& person, int age) = 0;
    /// Whether the two count as the same face. Colours and accessories never count.
    virtual bool HasSameAppearanceParts(const IAppearanceState& appearanceState) const = 0;
    /// Fixes the look to take on when the person reaches the age stage of `age`. Hand over a fresh clone.
    virtual void SetPredefinedAppearance(int age, std::shared_ptr<IAppearanceState> appearanceState) = 0;
    /// Builds the look from the records that saves held before it became one text: the body, what is worn, and for the
    /// player's character the look of the grown-up. Each may be missing.
    virtual void MigrateAppearance(const AppearanceOwner& person, const Save::AppearanceStateSave* appearanceState,
                                   const Save::AppearanceStateSave* accessoryState,
                                   const Save::AppearanceStateSave* overrideAppearance) = 0;
    virtual void CacheAppearanceData() = 0;
    /// The text that saving writes; kept up to date, so that saving a town costs nothing.
    virtual const std::string& GetCachedAppearanceData() const = 0;
    virtual std::string Serialize() const = 0;
    /// An empty text changes nothing; a broken one throws json::Error and changes nothing.
    virtual void Deserialize(const std::string& json) = 0;
    /// `disableSerialization` spares throwaway looks the work of keeping their text.
    virtual std::shared_ptr<IAppearanceState> Clone(bool disableSerialization) const = 0;
};

struct AppearanceGenerationOption {
    bool GenerateAccessories = false;
    /// Chance that hair and beard take any colour there is, not only a natural one.
    float GenerateExtendedColorsChance = 0;
    static AppearanceGenerationOption Default() { return {true, 0.2f}; }
};

using AppearanceStates = std::vector<const IAppearanceState*>;

/// Makes looks. Every result is a new state for the age stage of `age`. Missing states (none) in a list are passed
/// over.
class IAppearanceGenerator {
public:
    virtual ~IAppearanceGenerator() = default;

    /// Differs, where it can, from all existing looks.
    virtual std::shared_ptr<IAppearanceState> GenerateRandomAppearance(int age, Genders gender, Race race,
                                                                       const AppearanceStates& existingAppearanceStates,
                                                                       const AppearanceGenerationOption& options,
                                                                       bool disableSerialization) = 0;
    /// A new player character: nothing worn, natural colours.
    virtual std::shared_ptr<IAppearanceState> GenerateCharacterAppearance(int age, Genders gender, Race race) = 0;
    /// A relative, who takes after one of `familyMembers`.
    virtual std::shared_ptr<IAppearanceState>
    GenerateSimilarAppearance(int age, Genders gender, Race race, FamilyRelationshipType familyRelationshipType,
                              PersonalRelationshipType personalRelationshipType,
                              SpecialRelationshipTypeTag specialRelationshipTypeTag,
                              const AppearanceStates& existingAppearanceStates,
                              const AppearanceGenerationOption& options, const AppearanceStates& familyMembers) = 0;
    /// Somebody of that relation to the character. Cellmates look like prisoners.
    virtual std::shared_ptr<IAppearanceState> GenerateNpcAppearance(
        int age, Genders gender, Race race, FamilyRelationshipType familyRelationshipType,
        PersonalRelationshipType personalRelationshipType, SpecialRelationshipTypeTag specialRelationshipTypeTag,
        const AppearanceStates& existingAppearanceStates, const AppearanceGenerationOption& options) = 0;
    /// Two looks that both take after the child, parent 1 first.
    virtual std::vector<std::shared_ptr<IAppearanceState>>
    GenerateParentsAppearance(const IAppearanceState* child, Race childRace, int parent1Age, int parent2Age,
                              Genders parent1Gender, Genders parent2Gender, Race parent1Race, Race parent2Race,
                              const AppearanceGenerationOption& options) = 0;
};

/// The generator of the running game; it spreads the variants over everybody it makes.
IAppearanceGenerator& AppearanceGenerator();

namespace AppearanceStateCreator {

std::shared_ptr<IAppearanceState> Create();
/// Throws json::Error for a broken text.
std::shared_ptr<IAppearanceState> Create(const std::string& jsonState);
/// For texts from saves and from other players: who can't be read gets a new face, and it is reported.
std::shared_ptr<IAppearanceState> Restore(const std::string& jsonState, const AppearanceOwner& person, int age);

} // namespace AppearanceStateCreator

/// The age stage of an age in whole years; an age below 0 counts as 0.
AgeStage AppearanceStageOf(int age);
