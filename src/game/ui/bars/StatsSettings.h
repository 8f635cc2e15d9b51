#pragma once

#include "engine/ui/Controls.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"

/// A colour for the values of a range.
struct ParameterBarColor {
    FIELDS(ParameterBarColor, Range, Color)
    ::Range Range;
    ui::ColorName Color;
};
struct ParameterBarIcon {
    FIELDS(ParameterBarIcon, Range, Sprite)
    ::Range Range;
    ui::Sprite Sprite;
};

/// How one parameter looks wherever it is shown.
struct ParameterSetting {
    FIELDS(ParameterSetting, Type, Icon, ParameterBarIcons, ParameterProgressColors, LocalizationKey)
    ParameterType Type{};
    ui::Sprite Icon;
    std::vector<ParameterBarIcon> ParameterBarIcons;
    std::vector<ParameterBarColor> ParameterProgressColors;
    std::string LocalizationKey;

    /// Empty when no range holds the value.
    ui::ColorName GetBarColor(int value) const;
    ui::Sprite GetBarIcon(int value) const;
    std::string Name() const;
};

struct SkillSetting {
    FIELDS(SkillSetting, Type, Icon)
    SkillType Type{};
    ui::Sprite Icon;
};

/// Names, pictures and colours of what people and dogs can be and can do: `content/ui/Stats.json`.
struct StatsSettings : Settings::Base {
    FIELDS(StatsSettings, _parameterSettings, _skillSettings, _dogsParameterSettings, WealthSprite,
           HappinessSmileSprite, HappinessSadSprite, LookGoodSprite, LookBadSprite, WealthLocalizationKey)
    std::vector<ParameterSetting> _parameterSettings;
    std::vector<SkillSetting> _skillSettings;
    std::vector<ParameterSetting> _dogsParameterSettings;
    ui::Sprite WealthSprite, HappinessSmileSprite, HappinessSadSprite, LookGoodSprite, LookBadSprite;
    std::string WealthLocalizationKey;

    /// None when the type has no entry.
    const ParameterSetting* TryGetParameterSettings(ParameterType type) const;
    /// Fails for a type without an entry: it cannot be shown.
    const ParameterSetting& ParameterSettings(ParameterType type) const;
    const SkillSetting& SkillSettings(SkillType type) const;
    /// Happiness and looks change their picture with the value, from 0 to 1.
    ui::Sprite IconOf(ParameterType type, float value) const;
};
