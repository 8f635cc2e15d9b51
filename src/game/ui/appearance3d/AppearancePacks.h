#pragma once

#include "game/core/Range.h"
#include "game/model/looks/FacePicture.h"
#include "game/model/person/PersonKinds.h"
#include "game/ui/appearance3d/AppearanceSlot.h"

/// What modelled heads are put together from, as it stands in content/looks3d.
namespace heads {

using appearance::Color;
using Colors = std::vector<Color>;

ENUM(OccupationType, SimpleWork = 0, Education = 2, Prison = 3)

/// Who a variant is looked for. An empty list asks nothing; all values of a list must be served.
struct VariantFilter {
    std::vector<::Genders> Genders{};
    std::vector<Race> Races{};
    std::vector<int> Ages{};
    std::vector<FamilyRelationshipType> FamilyTypes{};
    std::vector<PersonalRelationshipType> PersonalTypes{};
    std::vector<SpecialRelationshipTypeTag> SpecialTags{};
    std::vector<OccupationType> OccupationTypes{};
};

/// Whom something suits. An empty list shuts nobody out.
struct TagsPack {
    FIELDS(TagsPack, _genders, _races, _occupationTypes, _ageRanges, _familyRelationshipTypes,
           _personalRelationshipTypes, _specialRelationshipTypeTags)
    std::vector<Genders> _genders;
    std::vector<Race> _races;
    std::vector<OccupationType> _occupationTypes;
    std::vector<Range> _ageRanges;
    std::vector<FamilyRelationshipType> _familyRelationshipTypes;
    std::vector<PersonalRelationshipType> _personalRelationshipTypes;
    std::vector<SpecialRelationshipTypeTag> _specialRelationshipTypeTags;

    bool Meets(const VariantFilter& filter) const;
};

struct ColorSet {
    FIELDS(ColorSet, AgeRange, Races, Tags, Colors)
    Range AgeRange; ///< 0 to 0: none
    std::vector<Race> Races;
    std::vector<ColorSetTag> Tags;
    heads::Colors Colors;
};

/// A material with the colours it may take. Variants name it; its colours are in colours.json.
struct MaterialSettings {
    using Tags = std::optional<std::vector<ColorSetTag>>;

    std::string Material;
    std::vector<ColorSet> ColorSets;

    /// With repeats, which make a colour likelier.
    Colors AllColors() const;
    /// Each colour once. No `tags`: any set; an empty list: only sets without tags.
    Colors GetColors(std::optional<int> age, std::optional<Race> race, const Tags& tags,
                     bool includeEmptyAgeRanges) const;

    std::string ToText() const { return Material; }
    static std::optional<MaterialSettings> FromText(std::string_view text) { return {{std::string(text), {}}}; }
};

struct FaceShapeParameterValue {
    FIELDS(FaceShapeParameterValue, _parameter, _value)
    FaceShapeParameter _parameter{};
    float _value = 0; ///< 0 to 100
};

struct AppearanceVariant {
    FIELDS(AppearanceVariant, _tagPacks, _mesh, _materialSettings, _faceShapes, _texture)
    std::vector<TagsPack> _tagPacks; ///< one of them must suit; none: everybody
    std::string _mesh;               ///< none for an empty variant
    std::vector<MaterialSettings> _materialSettings;
    std::vector<FaceShapeParameterValue> _faceShapes;
    std::string _texture;
};
using Variants = std::vector<const AppearanceVariant*>;

struct AppearanceSlotSettingsPack {
    FIELDS(AppearanceSlotSettingsPack, _slot, _tags, _variants)
    AppearanceSlot _slot{};
    TagsPack _tags;
    std::vector<AppearanceVariant> _variants; ///< saved by their place: add at the end only

    /// For somebody whom the slot as a whole does not suit, only its first variant.
    Variants GetVariants(const VariantFilter& filter) const;
    /// Whether `GetVariants` would list it.
    bool Offers(const AppearanceVariant& variant, const VariantFilter& filter) const;
    /// -1 for a variant of another slot.
    int IndexOf(const AppearanceVariant& variant) const;
};

class AppearanceSettingsPack {
public:
    /// From the texts of slots.json and colours.json. Throws json::Error.
    AppearanceSettingsPack(const std::string& slots, const std::string& colours);
    AppearanceSettingsPack();
    static const AppearanceSettingsPack& Current();

    const std::vector<AppearanceSlotSettingsPack>& SettingsPack() const { return _settingsPack; }
    const AppearanceSlotSettingsPack* Find(AppearanceSlot slot) const;
    /// These two throw std::out_of_range.
    const AppearanceSlotSettingsPack& Of(AppearanceSlot slot) const;
    const AppearanceVariant& GetVariant(AppearanceSlot slot, int index) const;

private:
    std::vector<AppearanceSlotSettingsPack> _settingsPack;
    std::map<AppearanceSlot, std::size_t> _settingsPackDict;
};

} // namespace heads
