/*
 * Looks up the pictures and words that the island's screens share, and decides what appears when
 * one is lacking. A parameter without an icon yields an empty sprite, whereas the navigation
 * lookups return a visible placeholder, so a gap in the content shows up in the menu.
 */
#include "game/adventure/core/AdventureCommonSettings.h"

#include "engine/Log.h"
#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/navigation/NavigationSettings.h"

#include <algorithm>

namespace Adventure {

REGISTER_SETTINGS(AdventureCommonSettings);
REGISTER_SETTINGS(CommonNavigationSettings);

ui::Sprite AdventureCommonSettings::IconOf(CharacterParameterType type) const {
    auto icon = std::ranges::find(ParameterIcons, type, &ParameterIcon::Type);
    return icon == ParameterIcons.end() ? ui::Sprite() : icon->Sprite;
}

std::string AdventureCommonSettings::TextIcon(const std::string& atlasKey, const std::string& key) {
    return "<sprite=\"" + atlasKey + "\" name=\"" + key + "\">";
}

ui::Sprite CommonNavigationSettings::GetIcon(NavigationElementType type) const {
    ui::Sprite icon = SettingsProvider::Get<Icons>().IconOf(type);
    // An empty sprite counts as missing; the log names the element while the menu still gets a
    // picture.
    if (!icon.empty()) return icon;
    engine::LogError("Icon for " + reflect::NameOf(type) + " not found!");
    return _testIcon;
}

std::string CommonNavigationSettings::NavigationTitle(NavigationElementType type) const {
    return GetTextByKey("navigation_title_" + reflect::NameOf(type));
}

std::string CommonNavigationSettings::NavigationDescription(NavigationElementType type) const {
    return GetTextByKey("navigation_description_" + reflect::NameOf(type));
}

std::string CommonNavigationSettings::GetTextByKey(const std::string& key) const {
    std::string words = _text(key);
    // A missing title for GiveOrdersActivity shows as "[TEST]
    // navigation_title_GiveOrdersActivity", which tells which key to add.
    return words.empty() ? "[TEST] " + key : words;
}

} // namespace Adventure
