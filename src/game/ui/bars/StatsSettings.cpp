/*
 * Looks up how parameters and skills are shown in lists loaded as settings. Lookups by type take
 * the first matching entry, and lookups by value take the first range that holds it.
 */
#include "game/ui/bars/StatsSettings.h"

#include "game/core/LocalizationProvider.h"

#include <algorithm>
#include <stdexcept>

REGISTER_SETTINGS(StatsSettings);

namespace {

// Points into the list itself, so the result holds only while the list is unchanged.
template<class List, class T> const auto* Find(const List& list, T type) {
    auto found = std::find_if(list.begin(), list.end(), [type](const auto& setting) { return setting.Type == type; });
    return found == list.end() ? nullptr : &*found;
}

// Where ranges overlap, the earlier entry wins, so their order in the settings matters.
template<class List, class Member> auto InRange(const List& list, int value, Member member) {
    for (const auto& entry : list)
        if (entry.Range.Contains(static_cast<float>(value))) return entry.*member;
    // Not a bare "": both returns must deduce the same type.
    return std::string();
}

} // namespace

ui::ColorName ParameterSetting::GetBarColor(int value) const {
    return InRange(ParameterProgressColors, value, &ParameterBarColor::Color);
}
ui::Sprite ParameterSetting::GetBarIcon(int value) const {
    return InRange(ParameterBarIcons, value, &ParameterBarIcon::Sprite);
}
std::string ParameterSetting::Name() const { return LocalizationProvider::GetRandom(LocalizationKey); }

const ParameterSetting* StatsSettings::TryGetParameterSettings(ParameterType type) const {
    return Find(_parameterSettings, type);
}

const ParameterSetting& StatsSettings::ParameterSettings(ParameterType type) const {
    // Searches the people's list only, not the one for dogs.
    if (const auto* found = TryGetParameterSettings(type)) return *found;
    throw std::out_of_range("nothing tells how to show " + reflect::NameOf(type));
}

const SkillSetting& StatsSettings::SkillSettings(SkillType type) const {
    if (const auto* found = Find(_skillSettings, type)) return *found;
    throw std::out_of_range("nothing tells how to show " + reflect::NameOf(type));
}

ui::Sprite StatsSettings::IconOf(ParameterType type, float value) const {
    // The bound itself is not low: 0.29 gives the sad picture, 0.3 the smile.
    bool low = value < 0.3f;
    if (type == ParameterType::Happiness) return low ? HappinessSadSprite : HappinessSmileSprite;
    if (type == ParameterType::Looks) return low ? LookBadSprite : LookGoodSprite;
    return ParameterSettings(type).Icon;
}
