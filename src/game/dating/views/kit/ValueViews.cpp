/*
 * Puts values into the small views: each `Init` hands its value to the base first and then sets
 * texts, pictures or options from it. The bar moves to a new value over time instead, and the tabs
 * report a change through `Activated`.
 */
#include "game/dating/views/kit/ValueViews.h"

#include "engine/Text.h"
#include "game/dating/model/Libraries.h"

namespace DatingSim {

LocalizedButton::LocalizedButton(ui::Element* parent, std::string name, std::string_view key,
                                 std::function<void()> action)
    : Button(parent, std::move(name)) {
    Text = Localize(key);
    Label = *Text;
    OnClick = std::move(action);
}

void ProfileIcon::Show(const Profile& profile, bool live) {
    Initialize(profile.IsNull() ? nullptr : ToPerson(profile));
    SetDisplayState(live);
}

void ButtonTextView::Init(std::string text) {
    BoundView::Init(text);
    _button.Text = std::move(text);
}

void IntToTextView::Init(int number) {
    BoundView::Init(number);
    _label = std::to_string(number);
}

void FameView::Init(int level) {
    IntToTextView::Init(level);
    // Level 10 still has the first badge, 11 to 20 have the second, and 21 is the first with the
    // third.
    _badge.Picture = level < 11 ? "🌱" : level < 21 ? "⭐" : "🏆";
    _badge.Color = level < 11 ? "leaf" : level < 21 ? "plum" : "gold";
}

AbstractSliderReactiveView::AbstractSliderReactiveView(ui::Element* parent, std::string name)
    : BoundReactiveViewGeneric(parent, std::move(name)) {
    _image.Fill = 0;
}

void AbstractSliderReactiveView::Show(const float& share) {
    _filling.Kill();
    // Starts from the fill of this moment, so a change in mid-motion goes on from there: from 0.2
    // to 0.6, a `t` of 0.5 gives 0.4.
    const auto fill = [this, from = *_image.Fill, share](float t) { _image.Fill = from + (share - from) * t; };
    _filling = Keep(engine::Motion().Add(0.3, engine::Ease::OutExpo, fill)).Start();
}

void ItemView::Init(ItemData item) {
    BoundView::Init(item);
    _titleLabel = text::UpperFirst(item.Title);
    _layers.Active = item.IsThing();
    if (item.IsThing())
        _layers.SetLayers(item.Sprites);
    else
        _icon.Picture = item.Icon;
}

void DropdownView::Init(DatingSimDropdownData data) {
    BoundView::Init(data);
    std::vector<ui::Option> options;
    for (const std::string& text : data.Content) options.push_back({text});
    Dropdown.Options = options;
    Dropdown.Label = data.Label;
}

TabsPanel::TabsPanel(ui::Element* parent, std::string name, const std::vector<std::string>& titles)
    : Element(parent, std::move(name)) {
    for (const std::string& title : titles) {
        Tab& tab = Add<Tab>();
        tab.Button.Text = title;
        // `place` is read before the tab is pushed, so it is the tab's own index, 0 for the first.
        tab.Button.OnClick = [this, place = _tabs.size()] { SetActiveTab(place); };
        _tabs.push_back(&tab);
    }
}

void TabsPanel::SetActiveTab(std::size_t place) {
    // No tab starts out active, so the first call reports even for place 0.
    if (place >= _tabs.size() || _tabs[place]->IsActive) return;
    for (Tab* tab : _tabs) tab->IsActive = tab == _tabs[place];
    if (Activated) Activated(place);
}

} // namespace DatingSim
