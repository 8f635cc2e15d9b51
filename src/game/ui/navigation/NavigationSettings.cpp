/*
 * Finds the settings of an entry type and turns them into the default button and screen data. A
 * block's set is found first, then the type within it; the icon comes from the separate Icons
 * settings and the texts from localization keys. The element wrapper's default answers are built
 * on the same lookups.
 */
#include "game/ui/navigation/NavigationSettings.h"

#include "game/core/LocalizationProvider.h"

#include <algorithm>

REGISTER_SETTINGS(NavigationSettings);
REGISTER_SETTINGS(Icons);

namespace {

// Returns a pointer to the first match inside the list itself, or null. It must not outlive the
// list or a change to it, so never pass a temporary.
template<class List, class Member, class Value> auto FindBy(const List& list, Member member, const Value& value) {
    auto found = std::find_if(list.begin(), list.end(), [&](const auto& item) { return item.*member == value; });
    return found == list.end() ? nullptr : &*found;
}

} // namespace

ui::Sprite Icons::IconOf(NavigationElementType type) const {
    const NavigationIcon* icon = FindBy(NavigationIcons, &NavigationIcon::NavigationElementType, type);
    return icon ? icon->IconSetting : ui::Sprite();
}

ui::ColorName Icons::AccentOf(NavigationElementType type) const {
    const NavigationIcon* icon = FindBy(NavigationIcons, &NavigationIcon::NavigationElementType, type);
    return icon ? icon->Accent : ui::ColorName();
}

// The key ends in the enum value's name, so renaming a value changes which text is looked up, here
// and for the description.
std::string NavigationElementSettings::GetTitleFromCache() const {
    return LocalizationProvider::TryGetRandom("nav_title_id_" + TypeStr());
}

std::string NavigationElementSettings::GetDescriptionFromCache() const {
    return LocalizationProvider::TryGetRandom("nav_descr_id_" + TypeStr());
}

// Fields not set here keep their defaults, so there is no lock and no arrow until the caller adds
// them.
NavigationButtonData NavigationElementSettings::GetDefaultButtonData() const {
    NavigationButtonData data;
    data.Icon = Icon();
    data.Title = GetTitleFromCache();
    data.Description = GetDescriptionFromCache();
    return data;
}

NavigationScreenData NavigationElementSettings::GetDefaultScreenData() const {
    return {Icon(), GetTitleFromCache(), GetDescriptionFromCache()};
}

const NavigationElementSettings* NavigationElementsSet::Find(NavigationElementType type) const {
    return FindBy(NavigationElementsSettings, &NavigationElementSettings::_type, type);
}

const NavigationSet* NavigationSettings::TryGetSet(NavigationBlockType blockType) const {
    return FindBy(Sets, &NavigationSet::BlockType, blockType);
}

// Null means either that the block has no set or that its set lacks the type.
const NavigationElementSettings* NavigationSettings::TryGetElementTypeConfiguration(NavigationBlockType blockType,
                                                                                    NavigationElementType type) const {
    const NavigationSet* set = TryGetSet(blockType);
    return set ? set->Set.Find(type) : nullptr;
}

// The Main block's settings are used whichever block the element is registered in. A type not
// served gives none, which lets NavigationPoint fall back to the current block; a served type
// without settings gives empty data, which stops that fallback.
std::optional<NavigationButtonData> NavigationElementWrapper<>::GetButtonData(NavigationElementType type) {
    if (!_types.contains(type)) return std::nullopt;
    const auto* settings =
        SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, type);
    return settings ? settings->GetDefaultButtonData() : NavigationButtonData{};
}

std::optional<NavigationScreenData> NavigationElementWrapper<>::GetScreenData(NavigationElementType type) {
    if (!_types.contains(type)) return std::nullopt;
    const auto* settings =
        SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, type);
    return settings ? settings->GetDefaultScreenData() : NavigationScreenData{};
}
