/*
 * Reads the parts of modelled heads and tells which of them suit somebody. The constructor takes
 * both texts, notes the place of each slot and copies the colours of every named material into the
 * variants; from then on the data is only read. A filter has to pass the tags of the slot and then
 * those of a variant. Variants go out as pointers or references into the packs, so they last no
 * longer than these, and a copy is not recognised as the same variant.
 */
#include "game/ui/appearance3d/AppearancePacks.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <algorithm>

namespace heads {

namespace {

// One-sided: served A and B meets wanted A, but served A does not meet wanted A and B. An empty
// wish is met by any list.
template<class T> bool Serves(const std::vector<T>& served, const std::vector<T>& wanted) {
    return served.empty() ||
           std::ranges::all_of(wanted, [&](T value) { return std::ranges::find(served, value) != served.end(); });
}

bool Holds(const Range& years, int age) { return years.Min <= age && age <= years.Max; }

bool Suits(const AppearanceVariant& variant, const VariantFilter& filter) {
    // One pack has to meet the whole filter by itself; a pack right in gender and another right in
    // age do not add up.
    return variant._tagPacks.empty() ||
           std::ranges::any_of(variant._tagPacks, [&](const TagsPack& tags) { return tags.Meets(filter); });
}

std::string ContextOf(AppearanceSlot slot, int index) {
    return "Context(slot = " + reflect::NameOf(slot) + ", index = " + std::to_string(index) + ")";
}

} // namespace

// Both lists together name every slot. A new one has to join one of them, or asking for it throws.
bool IsAccessory(AppearanceSlot slot) {
    using enum AppearanceSlot;
    for (auto worn : {Hat, Earrings, Glasses, NosePiercing, LipPiercing, EyeBrowPiercing, Flies, Eyeliner, Blush,
                      EyeShadows, TonguePiercing, Earphones, Lipstick})
        if (slot == worn) return true;
    for (auto own :
         {Skin, Mouth, HairCuts, Beard, Mustaches, Eyebrow, Eyelashes, FaceForm, NoseSize, Teeth, EyesForm, LipsForm})
        if (slot == own) return false;
    throw std::out_of_range("slot");
}

bool TagsPack::Meets(const VariantFilter& filter) const {
    auto ofAge = [this](int age) {
        // Each age may find its own range: with 0 to 12 and 18 to 60, the ages 10 and 30 pass
        // together, and 15 fails.
        return std::ranges::any_of(_ageRanges, [age](const Range& years) { return Holds(years, age); });
    };
    return Serves(_genders, filter.Genders) && Serves(_races, filter.Races) &&
           Serves(_occupationTypes, filter.OccupationTypes) &&
           (_ageRanges.empty() || std::ranges::all_of(filter.Ages, ofAge)) &&
           Serves(_familyRelationshipTypes, filter.FamilyTypes) &&
           Serves(_personalRelationshipTypes, filter.PersonalTypes) &&
           Serves(_specialRelationshipTypeTags, filter.SpecialTags);
}

Colors MaterialSettings::AllColors() const {
    Colors all;
    for (const ColorSet& set : ColorSets) all.insert(all.end(), set.Colors.begin(), set.Colors.end());
    return all;
}

Colors MaterialSettings::GetColors(std::optional<int> age, std::optional<Race> race, const Tags& tags,
                                   bool includeEmptyAgeRanges) const {
    Colors found;
    for (const ColorSet& set : ColorSets) {
        // By its range alone, a set of 0 to 0 holds only age 0; older people get it just when
        // includeEmptyAgeRanges is given. Without an age, no set is dropped here.
        bool ageless = set.AgeRange.Min == 0 && set.AgeRange.Max == 0;
        if (age && !Holds(set.AgeRange, *age) && !(includeEmptyAgeRanges && ageless)) continue;
        if (race && !Serves(set.Races, {*race})) continue;
        // Serves would let a set without tags meet any wish, hence the comparison of emptiness
        // first: Natural asked for takes a set with Natural and GingerHair, but not an untagged
        // one.
        if (tags && (tags->empty() != set.Tags.empty() || !Serves(set.Tags, *tags))) continue;
        for (const Color& color : set.Colors)
            if (std::ranges::find(found, color) == found.end()) found.push_back(color);
    }
    return found;
}

Variants AppearanceSlotSettingsPack::GetVariants(const VariantFilter& filter) const {
    // The first variant comes back without a look at its own tags, and at(0) throws for a slot
    // without variants. Past this line the list may end up empty.
    if (!_tags.Meets(filter)) return {&_variants.at(0)};
    Variants found;
    for (const AppearanceVariant& variant : _variants)
        if (Suits(variant, filter)) found.push_back(&variant);
    return found;
}

bool AppearanceSlotSettingsPack::Offers(const AppearanceVariant& variant, const VariantFilter& filter) const {
    return _tags.Meets(filter) ? Suits(variant, filter) : IndexOf(variant) == 0;
}

int AppearanceSlotSettingsPack::IndexOf(const AppearanceVariant& variant) const {
    for (int i = 0; i < std::ssize(_variants); ++i)
        if (&_variants[static_cast<std::size_t>(i)] == &variant) return i;
    return -1;
}

AppearanceSettingsPack::AppearanceSettingsPack(const std::string& slots, const std::string& colours) {
    const std::string file = "looks3d/slots.json";
    json::Read(slots, _settingsPack, json::Form::Authored, file);
    auto materials =
        json::Read<std::map<std::string, std::vector<ColorSet>>>(colours, json::Form::Authored, "looks3d/colours.json");
    for (AppearanceSlotSettingsPack& pack : _settingsPack) {
        // The size before the insertion is the place of this pack in the vector, as every earlier
        // pack added one entry.
        if (!_settingsPackDict.emplace(pack._slot, _settingsPackDict.size()).second)
            throw json::Error(file + ": the slot " + reflect::NameOf(pack._slot) + " stands twice");
        for (AppearanceVariant& variant : pack._variants)
            for (MaterialSettings& material : variant._materialSettings) {
                auto sets = materials.find(material.Material);
                if (sets == materials.end()) throw json::Error(file + ": no material " + material.Material);
                material.ColorSets = sets->second;
            }
    }
}

AppearanceSettingsPack::AppearanceSettingsPack()
    : AppearanceSettingsPack(engine::Single<engine::Content>().Read("looks3d/slots.json"),
                             engine::Single<engine::Content>().Read("looks3d/colours.json")) {}

const AppearanceSettingsPack& AppearanceSettingsPack::Current() { return engine::Single<AppearanceSettingsPack>(); }

const AppearanceSlotSettingsPack* AppearanceSettingsPack::Find(AppearanceSlot slot) const {
    auto place = _settingsPackDict.find(slot);
    return place == _settingsPackDict.end() ? nullptr : &_settingsPack[place->second];
}

const AppearanceSlotSettingsPack& AppearanceSettingsPack::Of(AppearanceSlot slot) const {
    if (const auto* pack = Find(slot)) return *pack;
    throw std::out_of_range("Slot not found. " + ContextOf(slot, 0));
}

const AppearanceVariant& AppearanceSettingsPack::GetVariant(AppearanceSlot slot, int index) const {
    const auto* pack = Find(slot);
    if (!pack) throw std::out_of_range("Slot not found. " + ContextOf(slot, index));
    // Asked before the index, or an empty slot would be reported as a wrong index.
    if (pack->_variants.empty()) throw std::out_of_range("Variants is empty. " + ContextOf(slot, index));
    if (index < 0 || index >= std::ssize(pack->_variants))
        throw std::out_of_range("Wrong index. " + ContextOf(slot, index));
    return pack->_variants[static_cast<std::size_t>(index)];
}

} // namespace heads
