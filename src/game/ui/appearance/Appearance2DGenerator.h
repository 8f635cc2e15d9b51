/*
 * Gives out drawn looks through the generator interface. GenerateRandomAppearance and
 * GenerateCharacterAppearance both end in Random, which returns the concrete state type, so that
 * callers who hold this class can reach the set without a cast. What is asked for travels as a
 * Wish to the private makers. The pool of free parts is a member, so one look influences the next
 * ones made by the same generator.
 */
#pragma once

#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/appearance/VariantPool.h"

/// Makes drawn looks. Every variant is used once before any repeats, and nobody gets the face of somebody who is there.
class Appearance2DGenerator final : public IAppearanceGenerator {
public:
    using Options = AppearanceGenerationOption;
    using State2D = std::shared_ptr<AppearanceState2D>;

    Appearance2DGenerator();

    std::shared_ptr<IAppearanceState> GenerateRandomAppearance(int age, Genders gender, Race race,
                                                               const AppearanceStates& existing, const Options& options,
                                                               bool disableSerialization) override {
        return Random(age, gender, race, existing, options, disableSerialization);
    }
    // With no existing looks to pass on, nobody's face is ruled out.
    std::shared_ptr<IAppearanceState> GenerateCharacterAppearance(int age, Genders gender, Race race) override {
        return Random(age, gender, race, {}, {false, 0}, false);
    }
    std::shared_ptr<IAppearanceState>
    GenerateSimilarAppearance(int age, Genders gender, Race race, FamilyRelationshipType, PersonalRelationshipType,
                              SpecialRelationshipTypeTag, const AppearanceStates& existing, const Options& options,
                              const AppearanceStates& familyMembers) override;
    std::shared_ptr<IAppearanceState> GenerateNpcAppearance(int age, Genders gender, Race race, FamilyRelationshipType,
                                                            PersonalRelationshipType,
                                                            SpecialRelationshipTypeTag specialRelationshipTypeTag,
                                                            const AppearanceStates& existing,
                                                            const Options& options) override;
    std::vector<std::shared_ptr<IAppearanceState>>
    GenerateParentsAppearance(const IAppearanceState* child, Race childRace, int parent1Age, int parent2Age,
                              Genders parent1Gender, Genders parent2Gender, Race parent1Race, Race parent2Race,
                              const Options& options) override;

    // AppearanceState2D::Regenerated also calls this when a person changes age stage. It passes
    // true for `disableSerialization`, because it keeps only the current set and drops the state
    // around it.
    State2D Random(int age, Genders gender, Race race, const AppearanceStates& existing, const Options& options,
                   bool disableSerialization);
    // Not part of the interface: Regenerated gets here by casting the shared generator down to
    // this class.
    State2D GeneratePrisonerAppearance(int age, Genders gender, Race race, const AppearanceStates& existing,
                                       const Options& options);

    static std::vector<appearance::Color> GetNaturalHairColors(int age, Race race);
    static std::vector<appearance::Color> GetNaturalBeardColors(int age, Race race);
    static float GetGenerationChance(AppearancePartType appearancePartType);
    static int GenerateRandomIndexForGroup(int age, Genders gender, Race race, AppearancePartType appearancePartType);

private:
    using Excluded = std::set<AppearancePartType>;
    using SpecialColors = std::map<ColorGroupType, std::vector<appearance::Color>>;
    // Left incomplete on purpose of use: the functions below take it by reference, so its fields
    // can change without touching this header.
    struct Wish;
    State2D GenerateOne(const Wish& wish);
    State2D GenerateUniqRandomAppearance(const Wish& wish, const AppearanceStates& existing);

    // Lives as long as the generator. A second generator would have its own pool and could repeat
    // variants that this one has already used.
    RecyclableAppearancePartsCollection _freeAppearancePartsCollection;
};
