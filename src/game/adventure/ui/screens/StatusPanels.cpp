/*
 * Fills the small panels that show the state of the run and redraws them when events report a
 * change. Each panel subscribes through FollowTheRun, which also draws it once straight away. The
 * castaway or the camp may not exist yet, so the refresh methods that need them return early and
 * leave the panel as it was. Bars and percentages remember what they last showed, so a first value
 * is set at once and a later change moves from the old value to the new.
 */
#include "game/adventure/ui/screens/StatusPanels.h"

#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/camp/EscapeTheIslandSettings.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/items/InGameShop.h"
#include "game/core/MathUtils.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace Adventure {
namespace {

// Subscribes first and then calls the refresh directly, so a panel need not wait for an event to
// show something. Call it when all that the refresh reads is ready, as its last line runs it at
// once.
template<class Panel> void FollowTheRun(Panel* panel, void (Panel::*refresh)()) {
    EventSystem::Subscribe<UpdateCurrentScreen>(panel, refresh);
    EventSystem::Subscribe<ParametersUpdated>(panel, refresh);
    (panel->*refresh)();
}

} // namespace

ParameterBar::ParameterBar(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _bar.SetProgressValue(0, false);
    // No parameter has been chosen yet, so this first refresh returns without drawing; Setup does
    // the first real one.
    FollowTheRun(this, &ParameterBar::UpdateParameterBar);
    EventSystem::Subscribe<NextIteration>(this, &ParameterBar::UpdateParameterBar);
}

void ParameterBar::Setup(CharacterParameterType type) {
    // Gives null while there is no castaway, and the bar then keeps its last content.
    _parameter = [type] { return Island().CastawayEntity() ? &Island().ValueOf(type) : nullptr; };
    _parameterName = ParameterName(type);
    _icon.Picture = AdventureCommonSettings::Get().IconOf(type);
    UpdateParameterBar();
}

void ParameterBar::Setup(ecs::Entity survivor, NpcParameterType type) {
    // The survivor is tested at every call, because the entity can be gone by the time an event
    // arrives.
    _parameter = [survivor, type] { return survivor ? &StandingOf(survivor, type) : nullptr; };
    _parameterName = ParameterName(type);
    UpdateParameterBar();
}

// For 80 of 100 the share is 0.8 and the text reads "80/100" under the name. If the value then
// falls to 60, the bar moves from 0.8 to 0.6.
void ParameterBar::UpdateParameterBar() {
    const Parameter* parameter = _parameter ? _parameter() : nullptr;
    if (!parameter) return;
    const float share = parameter->Value() / parameter->Max;
    // A card that is made anew at every change of its list would otherwise fill from nothing each time.
    if (Text().empty())
        _bar.SetProgressValue(share, false);
    else if (share != _normalizedValue)
        _bar.SetProgressValue(_normalizedValue, share, false);
    // Replaced after the comparison above, which needs the old share as the start of the movement.
    _normalizedValue = share;
    // Written last, because an empty text is what marks the bar as not yet filled.
    _parameterText = _parameterName + "\n" + ScreenUtils::OutOf(parameter->Value(), parameter->Max);
}

EnergyStatusbarController::EnergyStatusbarController(ui::Element* parent, std::string name)
    : ParameterBar(parent, std::move(name)) {
    // The base constructor has already subscribed the bar; this gives it something to show.
    Setup(CharacterParameterType::Endurance);
    _button.OnClick = [] { EventSystem::Send<EnergyButtonBoostClick>(); };
}

GemPanelController::GemPanelController(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _button.Icon = ShopSettings::Get().GemIcon;
    _button.Label = IslandText("title_crystals");
    _button.OnClick = [] { Island().Send(OpenGemShopRequest{}); };
    FollowTheRun(this, &GemPanelController::ShowCount);
}

void GemPanelController::ShowCount() { _button.Text = std::to_string(InGameShop::GemCount()); }

IslandExplorationBarController::IslandExplorationBarController(ui::Element* parent, std::string name)
    : Element(parent, std::move(name)) {
    _title = ParameterName(CampParameterType::IslandExplored);
    FollowTheRun(this, &IslandExplorationBarController::Refresh);
}

void IslandExplorationBarController::Refresh() {
    if (Island().CampEntities().empty()) return;
    // Compared as a whole number, so a change too small to alter the shown figure starts no
    // movement.
    const int now = static_cast<int>(MathUtils::ToInt(Island().ValueOf(CampParameterType::IslandExplored).Value()));
    // An empty _shown means nothing has been drawn yet, so the figure is set outright. Later a
    // change from 12 to 15 runs from 12 to 15, and an equal value does nothing.
    if (!_shown)
        _text.SetValue(now);
    else if (now != *_shown)
        _text.SetValue(*_shown, now, 0.5);
    _shown = now;
}

CampStage::CampStage(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    FollowTheRun(this, &CampStage::Refresh);
}

void CampStage::Refresh() {
    if (Island().CampEntities().empty()) return;
    // Finds the picture for the level a thing has now, so a new level shows at the next refresh.
    auto built = [](CampUpgradeType type) {
        return CampUpgradeSettings::Get().At(type, Island().Camp().LevelOf(type)).Icon;
    };
    _corner.Picture = built(CampUpgradeType::Corner);
    _improvements.Picture = built(CampUpgradeType::Improvements);
    _provisions.Picture = built(CampUpgradeType::Provisions);
    const Flags& flags = Island().LiveFlags();
    // At level 0 the text is emptied, which also wipes letters drawn earlier.
    _letters = flags.SignalLevel > 0 ? SignalLevelToString(flags.SignalLevel) : "";
    _fire.Active = flags.FireBuilt;
}

} // namespace Adventure
