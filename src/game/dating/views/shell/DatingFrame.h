#pragma once
#include "game/core/NavigationElementType.h"
#include "game/dating/views/shell/Sheets.h"

namespace DatingSim {

/// One of the screens of the bar has become the current one.
struct DatingSim_ScreenChanged {
    NavigationElementType NewPoint{};
};

/// The own face, which leads to the profile, and the coins.
class DatingSimHeaderView : public ui::Element, public EventListener {
public:
    DatingSimHeaderView(ui::Element* parent, std::string name);

private:
    void OnEnable() override;

    LocalizedButton _profileButton, _optionsButton;
    ProfileIcon _profileIcon{this, "face"};
    ui::Text _title{this, "title"};
    ReactiveIntToTextView _currencyText{this, "coins"};
};

class DatingSimBottomNavigationPanel : public ui::Element, public EventListener {
public:
    DatingSimBottomNavigationPanel(ui::Element* parent, std::string name);

private:
    struct Door : ui::Button {
        Door(ui::Element* parent, std::string name, NavigationElementType screen, ui::Sprite icon);
        void Watch(const Reactive<bool>& news);

        NavigationElementType NextPoint;
        Flag IsCurrent{this, "current"}, Indicator{this, "dot"};
        engine::Subscription News;
    };

    void OnEnable() override;

    Door _mainScreenButton, _likesScreenButton, _chatsScreenButton, _generalChatButton;
    ExitButton _exitButton{this};
    engine::Subscription _room;
};

/// What stays while the screens change: header and bar below them, the sheets above.
class DatingFrame : public ui::Element {
public:
    DatingFrame(ui::Element* parent, std::string name);
    /// With the first screen, when the player's profile is ready.
    void Open() { _header.Active = _bar.Active = true; }

private:
    DatingSimHeaderView _header{this, "header"};
    DatingSimBottomNavigationPanel _bar{this, "bar"};
    ui::Element _screens{this, "screens"};
    DatingSimSearchOptionsView _options{this, "optionsSheet"};
    SetTagsPopupView _tags{this, "tagsSheet"};
    DescriptionPopupView _description{this, "descriptionSheet"};
    DatingSimLevelUpPopupView _levelUp{this, "levelUpSheet"};
    BanPopupView _ban{this, "banSheet"};
};

} // namespace DatingSim
