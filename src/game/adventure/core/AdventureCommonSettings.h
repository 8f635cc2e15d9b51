#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

struct ParameterIcon {
    FIELDS(ParameterIcon, Type, Sprite)
    CharacterParameterType Type{};
    ui::Sprite Sprite;
};

struct AdventureCommonSettings : IslandSettings<AdventureCommonSettings> {
    FIELDS(AdventureCommonSettings, ParameterIcons, AdsIcon, TombstoneIcon, CommonText, ReviveCost)
    std::vector<ParameterIcon> ParameterIcons;
    ui::Sprite AdsIcon, TombstoneIcon;
    TextResource CommonText{"adventure/AdventureCommon"};
    std::int32_t ReviveCost = 150; ///< gems for the castaway's life

    ui::Sprite IconOf(CharacterParameterType type) const;
    /// A picture within a text: a parameter by its name, or "Gem".
    static std::string TextIcon(const std::string& atlasKey, const std::string& key);
};

/// The pictures and words of the island's menus.
struct CommonNavigationSettings : IslandSettings<CommonNavigationSettings> {
    FIELDS(CommonNavigationSettings, _testIcon, _text)
    ui::Sprite _testIcon = "❓";
    TextResource _text{"adventure/Navigation"};

    ui::Sprite GetIcon(NavigationElementType type) const;
    std::string NavigationTitle(NavigationElementType type) const;
    std::string NavigationDescription(NavigationElementType type) const;

private:
    std::string GetTextByKey(const std::string& key) const;
};

/// A variant of a key of the words that the whole island shares.
inline std::string IslandText(std::string_view key, const std::vector<StringUtils::Argument>& arguments = {}) {
    return AdventureCommonSettings::Get().CommonText(key, arguments);
}
/// Of the castaway, a survivor or the camp.
template<class Type> std::string ParameterName(Type type) { return IslandText("parameter_" + reflect::NameOf(type)); }
inline std::string ProfessionName(NpcProfessionType type) { return IslandText("profession_" + reflect::NameOf(type)); }
/// "💎 40"
inline std::string GemPriceText(int gems) {
    return AdventureCommonSettings::TextIcon("Parameters", "Gem") + " " + std::to_string(gems);
}
inline ui::Sprite EntryIcon(NavigationElementType type) { return CommonNavigationSettings::Get().GetIcon(type); }

} // namespace Adventure
