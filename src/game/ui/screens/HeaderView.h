#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/navigation/NavigationElement.h"

/// What stands above every list: where one is, and the ways back.
class HeaderView : public ui::Element {
public:
    HeaderView(ui::Element* parent, std::string name);

    /// A screen without an icon keeps the one before.
    void SetData(const NavigationScreenData& data);
    void SetBottomLine() { _bottomLine.Active = true; }
    const std::string& Title() const { return _title.Value; }

private:
    ui::Button _back{this, "back"}, _home{this, "home"};
    ui::Text _title{this, "title"}, _description{this, "description"};
    /// Its colour is that of the part of life one is in.
    ui::Image _icon{this, "icon"};
    ui::Element _bottomLine{this, "bottomLine"};
};
