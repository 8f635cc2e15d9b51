#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/core/SettingsProvider.h"

ENUM(Theme, Light, Dark)

/// What can have a colour of its own in each theme.
ENUM(ThemeColorType, HeaderBg, Splitter, SplitterText, HeaderBtn, DefaultText = 5, MoneyPanel, ScreenBg, ParameterBarBg,
     DefaultInfoFrame, DefaultBarBg, Dropdown, DropdownTemplate, DropdownHandle, DropdownArrow, DisableBtn,
     MainScreenBg, MainScreenBubble, MainScreenNameFrame, MainScreenAgeLogBg, MainScreenBottomPanel, BtnProgressBarBg,
     BtnTransitionSign, ActivityBtnIconBg, ColorBtnBg, AppearanceScreenDisableImage, ToggleFrame,
     AppearanceScreenSliderBg, AppearanceScreenSelectArrow, AppearanceScreenSelectItemBg, AchieveBtnQuestionSign,
     AchieveBtnQuestionSignBg, AssetBtnBg, PopupHeader, PopupBg, ResultPopupInfoFrame, ResultPopupBarBg,
     PlaceholderText, RandomSign, MainScreenInactivePanel, DefaultInactivePanel, ParameterSliderBg, DropdownTitleText,
     GenderSliderText, ApplicationVersionText, InfoFrame_VT2, Separator_VT2, HistoryLog_VT2, MoneyPanel_VT2,
     MoneyPanelText_VT2, PanelFrame_VT2, DefaultBtnColor_VT2, ProgressBarFrame_VT2, EducationInfo_VT2, AssetPattern_VT2,
     AssetTriangle_VT2, PopupBarBg_VT2, InfoFrameResult_VT2, ResultBarBg_VT2, ScrollBarBg_VT2, InfoFrameNPC_VT2,
     StoryRate_VT2, EnergyTimer, BarBoosterBg_VT2, GenderPanelHandle, DefaultPopupsText_VT2, AdventureScreenDiaryFrame)
/// The same for pictures.
ENUM(ThemeSpriteType, CommunicationBtn, AccessoryDefaultBtn, AccessorySelectedBtn, ScrollViewFade,
     CommunicationBtnPressed, PopupHeader_VT2, PopupBack_VT2, ParameterBarCounter_VT2, ProfileBg_VT2,
     RelationshipBgPro_VT2, AssetBtn_VT2 = 11, NpcBg_VT2, NpcShadowLine_VT2, PopupFullBg_VT2, PopupObjBg_VT2,
     PopupBg_Vt2)

struct ColorByColorType {
    FIELDS(ColorByColorType, ColorType, Color)
    ThemeColorType ColorType = ThemeColorType::HeaderBg;
    ui::ColorName Color;
};
struct SpriteBySpriteType {
    FIELDS(SpriteBySpriteType, SpriteType, Sprite)
    ThemeSpriteType SpriteType = ThemeSpriteType::CommunicationBtn;
    ui::Sprite Sprite;
};

/// What a theme gives to each slot. A slot that it lacks is reported once and stays as the layout has it.
struct ThemeSettings {
    FIELDS(ThemeSettings, theme, _color, _sprite)
    ::Theme theme = ::Theme::Light;
    std::vector<ColorByColorType> _color;
    std::vector<SpriteBySpriteType> _sprite;

    const ui::ColorName& GetColor(ThemeColorType type) const;
    const ui::Sprite& GetSprite(ThemeSpriteType type) const;
};

struct ThemesContainer : Settings::Base {
    FIELDS(ThemesContainer, _themeSettingsList)
    std::vector<ThemeSettings> _themeSettingsList;
    /// The first one, where the wanted theme is missing.
    const ThemeSettings& Find(Theme theme) const;
};

namespace Messages {
struct ThemeChanged : ClassMessage {};
} // namespace Messages

/// Day or night. The window follows `ThemeChanged`.
class ThemesProvider {
public:
    static const ThemeSettings& GetCurrentThemes() {
        return SettingsProvider::Get<ThemesContainer>().Find(CurrentTheme());
    }
    static Theme CurrentTheme() { return Self()._current; }
    static bool isDark() { return CurrentTheme() == Theme::Dark; }
    /// Told also when it stays the same.
    static void SetTheme(Theme theme);

    /// The player's own choice, which the island puts aside for a while.
    static Theme MainTheme() { return Self()._mainTheme; }
    static void SaveMainTheme(Theme theme) { Self()._mainTheme = theme; }
    /// As it was saved; also what the game goes back to.
    static void Restore(Theme saved) {
        SaveMainTheme(saved);
        SetTheme(saved);
    }

private:
    static ThemesProvider& Self() { return engine::Single<ThemesProvider>(); }
    Theme _current = Theme::Light, _mainTheme = Theme::Light;
};

namespace Components::Events {
/// The island is always by day.
struct SetOffDarkTheme {};
} // namespace Components::Events
