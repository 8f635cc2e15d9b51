/*
 * Fills the rows of lists: activities, people, talks and belongings, and runs small groups of
 * choice buttons. A navigation row gets its point through Initialize, which stores it, sets the
 * colour and calls Begin. Begin does what belongs to a new point and ends in Setup, which copies
 * the button data into the controls. UpdateState, where a kind does not switch it off, calls Setup
 * alone, so Setup must bear being repeated and has to hide again what it once showed.
 */
#include "game/ui/screens/ListButtons.h"
#include "engine/Text.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ScreenUtils.h"
#include "game/ui/second/SecondLayout.h"

#include <cmath>

using namespace Components;

// A row alone in its section is both first and last: it shows both edges and no separator.
void ListRow::SetEdges(bool first, bool last) {
    _first.Active = first;
    _last.Active = last;
    _separator.Active = !last;
}

// ---------------------------------------------------------------- what all buttons share

NavigationButton::NavigationButton() {
    _arrow.Active = false;
    _button.Haptic = HapticPattern::Selection;
    // The point is read at the tap, not when the handler is made, so a row initialized anew sends
    // its new point.
    _button.OnClick = [this] { EventSystem::Send(Messages::NavigationPointClick(_point)); };
}

// The point must be stored before Begin, because Begin and Setup of the derived rows ask Point()
// for it.
void NavigationButton::Initialize(std::shared_ptr<NavigationPoint> point) {
    _point = std::move(point);
    _button.Color = SettingsProvider::Get<Icons>().AccentOf(_point->Type);
    Begin(_point->GetButtonData());
}

// ---------------------------------------------------------------- activities

void ActivityButtonView::Setup(const NavigationButtonData& data) {
    _bar.Active = data.Progress.has_value();
    if (data.Progress) {
        _barTitle = data.ProgressTitle;
        _bar.Fill = *data.Progress;
        // Only the colour is inverted, not the length: at 0.8 the bar is filled to 0.8 but
        // coloured like 0.2.
        _bar.Color = ScreenUtils::SetBarColor(data.InvertSliderColor ? 1 - *data.Progress : *data.Progress);
    }
    _button.Text = text::UpperFirst(data.Title);
    _button.Icon = data.Icon;
    _description = data.Description;
    _description.Active = !data.Description.empty();
    _fullIcon.Active = data.FullScaleIcon;
    const bool onlyTells = data.Progress && data.ProgressTitle.empty(); // a row that is a bar, and no door
    _button.Interactable = !data.DisableState && !data.WorkInProgressState && !onlyTells;
    _comingSoon.Active = data.WorkInProgressState;
    if (data.WorkInProgressState) _comingSoon = LocalizationProvider::GetRandom("coming_soon");
    _toggle.On = data.ToggleState;
    // There is one mark at most, and the first match wins: toggle, then lock, then arrow. An entry
    // with only ClickableDisable shows the lock and can still be tapped, since Interactable does
    // not ask for it.
    SetRightSide(data.ToggleActive                            ? &_toggle
                 : data.DisableState || data.ClickableDisable ? &_lock
                 : data.CanTransition                         ? &_arrow
                                                              : nullptr);
}

// Null equals none of the three, so it hides them all.
void ActivityButtonView::SetRightSide(const ui::Element* shown) {
    for (ui::Element* item : std::initializer_list<ui::Element*>{&_toggle, &_lock, &_arrow})
        item->Active = item == shown;
}

static std::string VersionLine() {
    return StringUtils::Format(LocalizationProvider::GetRandom("app_version"),
                               {Vitora::Application::AppVersion().ToString()});
}

void ActivityTileView::Setup(const NavigationButtonData& data) {
    // Has to come first: it writes the description that the version line replaces below.
    ActivityButtonView::Setup(data);
    for (auto [image, dealer] : {std::pair{&_carIcon, NavigationElementType::CarDealer},
                                 {&_realEstateIcon, NavigationElementType::RealEstateBroker}}) {
        image->Active = Point()->Type == dealer;
        if (image->Active) image->Picture = data.Icon;
    }
    if (Point()->Type == NavigationElementType::MenuAppVersion) _description = VersionLine();
}

void ApplicationVersionView::Initialize(const std::shared_ptr<NavigationPoint>& point) {
    _button.Sound = "none";
    // The handler holds its own shared pointer, so the point lives as long as the button may send
    // it.
    _button.OnClick = [point] { EventSystem::Send(Messages::NavigationPointClick(point)); };
    _text = VersionLine();
}

// ---------------------------------------------------------------- people

RowBarView::RowBarView(const SliderViewData& data) {
    // A range of no width counts as an empty bar instead of dividing by zero.
    float range = data.Range.Max - data.Range.Min, share = range == 0 ? 0 : data.Value / range;
    using namespace ScreenUtils;
    _title = text::UpperFirst(data.Title);
    _bar.Fill = share;
    _bar.Color = SetBarColor(share);
    _value = data.UseValueFormat ? OutOf(data.Value, data.Range.Max) : Percent(Whole(share * 100));
}

void PersonButtonView::Begin(const NavigationButtonData& data) {
    if (auto npc = NavigationUtils::NpcOf(*Point()))
        _face.Initialize(npc);
    else
        SetDefaultIcon(data.Icon);
    // Bars are added here and not in Setup, because UpdateState repeats Setup and would add them
    // again each time.
    for (const SliderViewData& bar : data.SliderViewData) _bars.Add<RowBarView>(bar);
    Setup(data);
}

/// What somebody is to me; among cellmates and colleagues that goes without saying.
static std::string RoleInSecondLayout(const NavigationPoint& row, const NavigationButtonData& data) {
    using enum NavigationElementType;
    auto list = Vitora::Model::Instance().GetCurrentNavPoint();
    if (list && (list->Type == PrisonRelationshipScreen || list->Type == ColleaguesDirectory)) return {};
    // A row with nobody behind it keeps the description from its data.
    auto npc = NavigationUtils::NpcOf(row);
    return npc ? text::UpperFirst(npc->RelationshipStatus()) : data.Description;
}

void PersonButtonView::Setup(const NavigationButtonData& data) {
    _button.Text = text::UpperFirst(data.Title);
    _description = SecondLayout::IsOn() ? RoleInSecondLayout(*Point(), data) : data.Description;
    _arrow.Active = data.CanTransition;
}

void PersonButtonView::SetPersonIcon(bool state) {
    // Where the default icon has taken its place the face is inactive, and scrolling the row into
    // view must not bring it back.
    if (_face.Active) _face.SetDisplayState(state);
}

void PersonButtonView::SetDefaultIcon(const ui::Sprite& icon) {
    _face.Active = false;
    _defaultIcon.Picture = icon;
}

void PersonButtonWithPriceView::Begin(const NavigationButtonData& data) {
    if (auto npc = NavigationUtils::NpcOf(*Point())) _face.Initialize(npc);
    // There is room for one bar: the last.
    if (!data.SliderViewData.empty()) _bars.Add<RowBarView>(data.SliderViewData.back());
    Setup(data);
}

void PersonButtonWithPriceView::Setup(const NavigationButtonData& data) {
    _button.Text = text::UpperFirst(data.Title);
    // This kind takes the description for the age: with "30" the row reads the age label, a colon
    // and 30.
    _description = LocalizationProvider::GetRandom("age") + ": " + data.Description;
    _price = MathUtils::ToMoneyShortString(data.MoneyValue);
}

// ---------------------------------------------------------------- talks

void CommunicationButtonView::Setup(const NavigationButtonData& data) {
    _button.Text = text::UpperFirst(data.Title);
    _button.Icon = data.Icon;
    _description = data.Description;
    // Whether it is open is asked of the point's element, not read from the data. As UpdateState
    // does nothing for this kind, the lock changes only when Initialize runs again, as
    // CommunicationTiles::Show does for tiles it keeps.
    _button.Interactable = Point()->Element->IsEnable(Point()->Type);
    _lock.Active = !_button.Interactable;
}

// ---------------------------------------------------------------- belongings

void AssetButtonView::Setup(const NavigationButtonData& data) {
    _button.Text = text::UpperFirst(data.Title);
    _button.Icon = data.Icon;
    _description = data.Description;
    _picture.SetLayers(data.IconLayers, data.BackgroundLayers);
    // The sign does not matter: -500 is shown, while 0 hides the price.
    bool priced = std::abs(data.MoneyValue) > 1e-6f;
    _price.Active = priced;
    if (priced) _price = MathUtils::ToMoneyShortString(data.MoneyValue);
    _arrow.Active = data.CanTransition;
}

// ---------------------------------------------------------------- items

ItemButton::ItemButton() {
    Button.OnClick = [this] { Activate(); };
}

void ItemButton::Activate() {
    // Set before the signal, so that whoever listens already finds this button active.
    _isActive = true;
    OnActivated();
    ScaleTo(1.3f, 0.3);
}

// Sends no signal, so a group can call it from within its own handler without starting another
// round.
void ItemButton::Deactivate() {
    _isActive = false;
    ScaleTo(1, 0.1);
}

void ItemButtonGroup::InitButtons(const std::shared_ptr<Person>& person) {
    // Subscriptions are made on the first run only; later runs just hand the new person to the
    // buttons. Buttons therefore have to be added before the first call, and the group must stay
    // where it is in memory, since the handlers keep its address.
    bool first = _subscriptions.empty();
    for (auto& button : _itemButtons) {
        if (!button) continue;
        button->Init(person);
        if (first)
            _subscriptions.push_back(
                button->OnActivated.Subscribe([this, chosen = button.Get()] { OnButtonActivated(*chosen); }));
    }
}

void ItemButtonGroup::OnButtonActivated(ItemButton& chosen) {
    // The chosen one is left out because it has just marked itself active.
    for (auto& button : _itemButtons)
        if (button && button.Get() != &chosen) button->Deactivate();
}
