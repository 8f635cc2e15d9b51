#pragma once

#include "game/model/looks/FacePicture.h"
#include "game/model/looks/PartTypes.h"
#include "game/model/person/PersonKinds.h"

#include <set>

/// The variants and colours a face can have. Looks store positions in these lists, so lists only grow at their end.
namespace appearance {

struct SkeletonSlot {
    FIELDS(SkeletonSlot, Attachment, Region, ColorGroupType, Offset, Scale, OriginScale)
    std::string Attachment; ///< layer of the face
    std::string Region;     ///< drawing shown there
    ::ColorGroupType ColorGroupType = ::ColorGroupType::Default;
    Vector2 Offset;
    float Scale = 1;
    Vector2 OriginScale{1, 1};
};

/// Moves and scales a variant while another drawing is shown, as glasses under a fringe.
struct DependentChanges {
    FIELDS(DependentChanges, RegionName, Offset, Scale)
    std::string RegionName;
    Vector2 Offset;
    float Scale = 1;
};

/// Shows another variant of another part instead of the worn one, as flat hair under a hat.
struct Override {
    FIELDS(Override, Gender, GroupName, ElementIndex)
    Genders Gender = Genders::Male;
    std::string GroupName;
    int ElementIndex = 0;
};

/// One variant of a part.
struct SkeletonSlotList {
    FIELDS(SkeletonSlotList, Slots, DependentChanges, Overrides)
    std::vector<SkeletonSlot> Slots;
    std::vector<appearance::DependentChanges> DependentChanges;
    std::vector<Override> Overrides;
};

/// All variants of a part, named like its part type.
struct AppearanceGroup {
    std::string Name;
    ::AppearancePartType AppearancePartType = ::AppearancePartType::Face;
    std::vector<SkeletonSlotList> SlotList;

    std::vector<ColorGroupType> GetExistingColorGroups() const;
    /// An index beyond the list starts again from its beginning.
    const SkeletonSlotList& Variant(int index) const {
        return SlotList[static_cast<std::size_t>(index) % SlotList.size()];
    }
};

struct GroupList {
    AgeStage Stage = AgeStage::Default;
    Genders Gender = Genders::Male;
    std::vector<AppearanceGroup> AppearanceGroups;

    const std::vector<AppearanceGroup>& AllGroups() const { return AppearanceGroups; }
    const AppearanceGroup* Find(std::string_view name) const;
    /// Distinct, in the order in which they are met.
    std::vector<ColorGroupType> GetExistingColorGroups() const;
};

struct AppearanceSettings : GroupList {
    ::Race Race = ::Race::European;
};
struct AccessorySettings : GroupList {};

/// Distinct names over all entries, in the order in which they are met.
template<class Entry> struct SettingsEntries { std::vector<Entry> Entries; };

struct AppearanceSettingsList : SettingsEntries<AppearanceSettings> {
    /// The entry for exactly these, or none.
    const AppearanceSettings* Get(AgeStage ageStage, Genders gender, Race race) const;
    /// Somebody of an unforeseen kind looks like the first of that age; nobody goes without a face.
    const AppearanceSettings& Nearest(AgeStage ageStage, Genders gender, Race race) const;
};
struct AccessorySettingsList : SettingsEntries<AccessorySettings> {
    const AccessorySettings* Get(AgeStage ageStage, Genders gender) const;
    const AccessorySettings& Nearest(AgeStage ageStage, Genders gender) const;
};

struct ColorGroup {
    FIELDS(ColorGroup, Tags, Races, Colors)
    std::vector<ColorGroupTag> Tags;
    std::vector<Race> Races; ///< none: everybody
    std::vector<Color> Colors;
};
struct TypedColors {
    FIELDS(TypedColors, Type, ColorGroups)
    ColorGroupType Type = ColorGroupType::Default;
    std::vector<ColorGroup> ColorGroups;
};

/// Every lookup fails for a type without colours.
class AppearanceColorSettings {
public:
    AppearanceColorSettings() = default;
    explicit AppearanceColorSettings(std::vector<TypedColors> typedColors);

    std::vector<Color> Get(ColorGroupType type, Race race) const;
    /// Only groups with at least one of the tags.
    std::vector<Color> Get(ColorGroupType type, Race race, const std::set<ColorGroupTag>& tags) const;
    /// Only groups without tags.
    std::vector<Color> GetEmptyTag(ColorGroupType type, Race race) const;
    /// The group at a position, whoever it is for.
    std::vector<Color> Get(ColorGroupType type, int index) const;
    bool Has(ColorGroupType type) const { return _groups.Has(type); }

private:
    const std::vector<ColorGroup>& Groups(ColorGroupType type) const;
    engine::OrderedMap<ColorGroupType, std::vector<ColorGroup>> _groups;
};

} // namespace appearance
