#pragma once

#include "game/ui/appearance3d/Appearance3DState.h"

#include <set>

namespace heads {

/// Hands out each variant of a slot once, for every gender and race, before any comes again.
class RecyclableAppearancePartsCollection {
public:
    const AppearanceVariant& GetFreeVariant(Genders gender, Race race, AppearanceSlot slot);
    void ReleaseIndex(Genders gender, Race race, AppearanceSlot slot, const AppearanceVariant& variant);

private:
    static Variants GetVariants(Genders gender, Race race, AppearanceSlot slot);
    Variants& FreeOf(Genders gender, Race race, AppearanceSlot slot);

    std::map<std::tuple<Race, Genders, AppearanceSlot>, Variants> _variants;
};

} // namespace heads

/// Makes the looks of modelled heads.
class Appearance3DGenerator : public IAppearanceGenerator {
public:
    using Look = std::shared_ptr<IAppearanceState>;
    /// The colours that a material may take.
    using ColorSelector = std::function<heads::Colors(const heads::MaterialSettings&)>;
    using ColorSelectors = std::map<AppearanceSlot, ColorSelector>;

    static constexpr float GINGER_HAIR_CHANCE = 0.01f, BLOND_HAIR_CHANCE = 0.03f;

    Look GenerateRandomAppearance(int age, Genders gender, Race race, const AppearanceStates& existingAppearanceStates,
                                  const AppearanceGenerationOption& options, bool disableSerialization) override;
    Look GenerateCharacterAppearance(int age, Genders gender, Race race) override;
    Look GenerateSimilarAppearance(int age, Genders gender, Race race, FamilyRelationshipType family,
                                   PersonalRelationshipType personal, SpecialRelationshipTypeTag role,
                                   const AppearanceStates& existingAppearanceStates,
                                   const AppearanceGenerationOption& options,
                                   const AppearanceStates& familyMembers) override;
    Look GenerateNpcAppearance(int age, Genders gender, Race race, FamilyRelationshipType family,
                               PersonalRelationshipType personal, SpecialRelationshipTypeTag role,
                               const AppearanceStates& existingAppearanceStates,
                               const AppearanceGenerationOption& options) override;
    std::vector<Look> GenerateParentsAppearance(const IAppearanceState* child, Race childRace, int parent1Age,
                                                int parent2Age, Genders parent1Gender, Genders parent2Gender,
                                                Race parent1Race, Race parent2Race,
                                                const AppearanceGenerationOption& options) override;

    /// What no longer suits the person makes way for something that does, in the same colours.
    static void RegenerateInvalidAppearanceVariants(Appearance3DState& look, const heads::VariantFilter& person);
    /// The variant with a colour drawn for each of its materials.
    static AppearanceSlotState CreateSlotState(AppearanceSlot slot, const heads::AppearanceVariant& variant,
                                               const ColorSelectors& selectors = {});
    static bool IsSignificant(AppearanceSlot slot);

private:
    using State = std::shared_ptr<Appearance3DState>;

    /// `who` names one gender, one race and one age.
    State Generate(const heads::VariantFilter& who, const AppearanceStates& existing,
                   const AppearanceGenerationOption& options);
    State GenerateUniqRandomAppearance(const heads::VariantFilter& who, const AppearanceStates& existing,
                                       const ColorSelectors& selectors, bool generateAccessories);
    State GenerateOnce(const heads::VariantFilter& who, const ColorSelectors& selectors, bool generateAccessories);

    heads::RecyclableAppearancePartsCollection _pool;
};
