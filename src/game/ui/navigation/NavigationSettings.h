#pragma once

#include "game/core/SettingsProvider.h"
#include "game/ui/navigation/NavigationElement.h"

#include <unordered_map>

/// The picture of one type of entry, and the colour of the part of life it belongs to.
struct NavigationIcon {
    FIELDS(NavigationIcon, NavigationElementType, IconSetting, Accent)
    ::NavigationElementType NavigationElementType{};
    ui::Sprite IconSetting;
    ui::ColorName Accent;
};

/// The pictures that belong to no feature.
struct Icons : Settings::Base {
    FIELDS(Icons, NavigationIcons, CurrencyIcon)
    std::vector<NavigationIcon> NavigationIcons;
    ui::Sprite CurrencyIcon; ///< no screen uses it yet

    /// Both are empty when the type has none.
    ui::Sprite IconOf(NavigationElementType type) const;
    ui::ColorName AccentOf(NavigationElementType type) const;
};

/// One type within a block: what may be listed below it, in the order of display.
struct NavigationElementSettings {
    FIELDS(NavigationElementSettings, _type, _possibleChilds)
    NavigationElementType _type{};
    std::vector<NavigationElementType> _possibleChilds;

    NavigationElementType Type() const { return _type; }
    std::string TypeStr() const { return reflect::NameOf(_type); }
    std::vector<NavigationElementType> PossibleChilds() const { return _possibleChilds; }
    ui::Sprite Icon() const { return SettingsProvider::Get<Icons>().IconOf(_type); }
    std::string GetTitleFromCache() const;
    std::string GetDescriptionFromCache() const;
    NavigationButtonData GetDefaultButtonData() const;
    NavigationScreenData GetDefaultScreenData() const;
};

struct NavigationElementsSet {
    FIELDS(NavigationElementsSet, NavigationElementsSettings)
    std::vector<NavigationElementSettings> NavigationElementsSettings;

    /// None when the type has no settings; the first of several.
    const NavigationElementSettings* Find(NavigationElementType type) const;
};

struct NavigationSet {
    FIELDS(NavigationSet, BlockType, RootElementType, Set)
    NavigationBlockType BlockType{};
    NavigationElementType RootElementType{};
    NavigationElementsSet Set;
};

/// The menu trees, one for each block: `content/ui/Navigation.json`.
struct NavigationSettings : Settings::Base {
    FIELDS(NavigationSettings, Sets)
    std::vector<NavigationSet> Sets;

    const NavigationSet* TryGetSet(NavigationBlockType blockType) const;
    const NavigationElementSettings* TryGetElementTypeConfiguration(NavigationBlockType blockType,
                                                                    NavigationElementType type) const;
};
