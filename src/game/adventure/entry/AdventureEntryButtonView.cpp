/*
 * Shows the button that leads from a life to the island and opens the start popup on a click once
 * the event has begun. The countdown's tick sets the label, while visibility is worked out at
 * creation and again after either of two messages.
 */
#include "game/adventure/entry/AdventureEntryButtonView.h"

#include "engine/Runtime.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Element.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/core/EventSystem.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsProvider.h"
#include "game/save/SaveEvents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace Adventure {

AdventureEntryButtonView::AdventureEntryButtonView(ui::Element* parent, std::string name)
    : Element(parent, std::move(name)) {
    _icon.Picture = EntryIcon(NavigationElementType::AdventureMainScreen);
    _button.OnClick = &OnClick;
    _countdown.OnTick = [this] {
        // Asked anew at each tick, so the label changes by itself when the start time passes.
        _button.Label = SettingsProvider::Get<AdventureStartSettings>().Text(
            EventWindow::HasBegun() ? "adventure" : "adventure_delayed_button");
    };
    EventSystem::Subscribe<IslandUpdatePreviewShowed>(this, &AdventureEntryButtonView::UpdateAdventureButtonState);
    EventSystem::Subscribe<Messages::ShowMenuButtons>(this, &AdventureEntryButtonView::UpdateAdventureButtonState);
    EventSystem::Subscribe<Messages::InteractivityStep_OnDoShakeInvoke>(this, [this](const auto& message) {
        // The message names the element it is meant for; those for others are passed over.
        if (message->ElementId == Id) _shake.Start();
    });
    UpdateAdventureButtonState();
}

void AdventureEntryButtonView::UpdateAdventureButtonState() {
    // The preference is read only here, so a change to it shows after one of the subscribed
    // messages, not at once.
    Active = Vitora::Application::GetTutorialState() && Vitora::Application::IsAdventureEnable() &&
             engine::Single<engine::Preferences>().GetInt(IslandButtonKey) > 0;
}

void AdventureEntryButtonView::OnClick() {
    // Before the start the button can already be visible, with its countdown running, but a click
    // does nothing.
    if (!EventWindow::HasBegun()) return;
    AdventureAnalytics::SendFromLife(AdventureEvents::MainScreenADVPopupButton);
    Vitora::Model::Instance().Send(SaveDataRequest{});
    ShowAdventureStartPopup();
}

} // namespace Adventure
