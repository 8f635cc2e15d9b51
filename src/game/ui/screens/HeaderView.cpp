/*
 * Fills the header above a list: the constructor ties both buttons to navigation messages and
 * gives them their labels, and SetData then writes title, description and icon for the screen
 * being shown.
 */
#include "game/ui/screens/HeaderView.h"
#include "engine/Text.h"

#include "game/core/LocalizationProvider.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/AudioSet.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

HeaderView::HeaderView(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _bottomLine.Active = false;
    _back.OnClick = [] { Vitora::Model::Instance().Send(NavigationBack{}); };
    _home.OnClick = [] { Vitora::Model::Instance().Send(NavigationHome{}); };
    _back.Sound = _home.Sound = SettingsProvider::Get<AudioSet>().BackButton;
    _back.Label = LocalizationProvider::GetRandom("back");
    _home.Label = LocalizationProvider::GetRandom("nav_title_id_MainScreen");
}

void HeaderView::SetData(const NavigationScreenData& data) {
    _title = text::UpperFirst(data.Title);
    _description = data.Description;
    if (!data.Icon.empty()) _icon.Picture = data.Icon;
    // The colour comes from the current point, not from data, so it changes even where the old
    // picture stays.
    if (auto point = Vitora::Model::Instance().GetCurrentNavPoint())
        _icon.Color = SettingsProvider::Get<Icons>().AccentOf(point->Type);
}
