/*
 * Shows the island map on which a found zone and a companion are picked and the hike is started.
 * Setup fills the zones, the price and the dropdown from the record and chooses the first open
 * zone. Later taps move that choice through OnZoneClick, which _chosen remembers for the start
 * button. OnButtonClick then decides between the record's mission action and its offer.
 */
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/ui/popups/HikeOnIslandPopup.h"
#include "game/adventure/ui/screens/StatusPanels.h"
#include "game/services/ads/Banner.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"

namespace Adventure {
namespace {

/// One zone of the map: under its cloud, or a pin that is grey, open or chosen.
class HikeZoneContainer : public ui::View {
public:
    // Begins under the cloud and not clickable. A zone that never gets Setup stays that way.
    explicit HikeZoneContainer(IslandZoneType zone) : ZoneType(zone) {
        _zone.Picture = reflect::NameOf(zone);
        Look("closed", false);
    }
    // A found zone that is not open today still gets its title, but its pin is grey and cannot be
    // pressed.
    void Setup(std::string title, bool open, std::function<void()> onClick) {
        _button.Text = std::move(title);
        _button.OnClick = std::move(onClick);
        Look(open ? "active" : "inactive", open);
    }
    // The chosen pin is not clickable, so it cannot be chosen twice in a row by tapping. Taking
    // the highlight off makes the pin "active" and clickable again, so this is meant for open
    // zones only.
    void SetHighlight(bool isHighlight) {
        Look(isHighlight ? "highlight" : "active", !isHighlight);
        if (isHighlight) _particles.StartParticles(ParticleMaterialType::GoldStar);
    }

    const IslandZoneType ZoneType;

private:
    void Look(const char* look, bool clickable) {
        _button.Color = look;
        _button.Interactable = clickable;
    }

    ui::Button _button{this, "pin"};
    ui::Image _zone{this, "zone"};
    ParticlesIcon _particles{this, "particles"};
};

class HikeOnIslandPopupView : public PopupView<HikeOnIslandPopup> {
public:
    HikeOnIslandPopupView() {
        _close.OnClick = [this] { Close(); };
        _start.OnClick = [this] { OnButtonClick(); };
        // The offer that the bar brings would wait behind the map.
        EventSystem::Subscribe<EnergyButtonBoostClick>(this, &HikeOnIslandPopupView::Close);
    }

    void Setup(const std::shared_ptr<HikeOnIslandPopup>& settings) override {
        PopupView::Setup(settings);
        // Kept because the start button needs the record's actions after Setup has returned.
        _record = settings;
        const auto& hike = HikeOnIslandSettings::Get();
        _header = hike._text("expedition");
        _start.Text = hike._text("popup_button");
        _start.Icon = AdventureCommonSettings::Get().IconOf(CharacterParameterType::Endurance);
        // The cast drops any fraction: a threshold of 12.5 would read 12.
        _price = std::to_string(static_cast<int>(hike._enduranceThreshold));
        _dropdown.SetData({}, settings->DropdownSettings);

        // Each zone type gets a container, found or not. One that is missing from ZoneStates is
        // skipped after that and keeps its cloud.
        for (IslandZoneType type : reflect::ValuesOf<IslandZoneType>()) {
            auto& zone = _zones.Add<HikeZoneContainer>(type);
            auto state = settings->ZoneStates.find(type);
            if (state == settings->ZoneStates.end()) continue;
            // The handler and _chosen hold on to this very element, so its address must stay valid
            // while further zones are added.
            zone.Setup(hike._text("zone_title/" + reflect::NameOf(type)), state->second,
                       [this, &zone] { OnZoneClick(zone); });
            // The first open zone in the order of the enum is preselected. If the states are
            // closed, open, open, the second one is chosen; if none is open, _chosen stays null.
            if (!_chosen && state->second) OnZoneClick(zone);
        }
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    void Show() override {
        Active = true;
        DoResultPopupAnimation({}, *this, PopupSoundType::Open);
        Vitora::Model::Instance().Send(Components::ForceChangeBannerState{true});
    }

    void Hide(bool) override {
        if (!_activityStarted) PopupQueueManager::Instance().MarkAsCompleteCurrentPopup();
        // Takes back the banner state that Show forced.
        Vitora::Model::Instance().Send(Components::ForceChangeBannerState{false});
        PopupView::Hide(false);
    }

private:
    void Close() { EventSystem::Send<Messages::Popup_Close>(); }

    // The old highlight goes before the new one comes, so one pin at most is highlighted.
    void OnZoneClick(HikeZoneContainer& zone) {
        if (_chosen) _chosen->SetHighlight(false);
        _chosen = &zone;
        zone.SetHighlight(true);
        // The price is shown for ExploreIsland alone; choosing another zone hides it.
        _price.Active = zone.ZoneType == IslandZoneType::ExploreIsland;
    }

    void OnButtonClick() {
        // Without a companion nothing else is tried: the dropdown shakes and neither action is
        // called.
        if (!_dropdown.HasChoice()) return _dropdown.DoShake();
        // No chosen zone, no check action and a check that says no all lead to the same end: the
        // energy bar shakes and the offer is asked for.
        if (_chosen && _record->AvailabilityCheckAction && _record->AvailabilityCheckAction(_chosen->ZoneType)) {
            if (_record->StartMissionAction)
                _record->StartMissionAction(_dropdown.CurrentValue<std::string>(), _chosen->ZoneType);
            _activityStarted = true;
            return;
        }
        _energyBar.DoShakeAnimation();
        if (_record->ShowOfferAction) _record->ShowOfferAction();
    }

    ui::Text _header{this, "header"}, _price{this, "price"};
    CloseButton _close{this, "close"};
    ui::List _zones{this, "zones"}, _companion{this, "companion"};
    ui::Button _start{this, "start"};
    // Refers to an element inside _companion, so it must be declared after that list, as members
    // are initialised in order.
    DropdownWithTitle& _dropdown = _companion.Add<DropdownWithTitle>();
    EnergyStatusbarController _energyBar{this, "energy"};
    std::shared_ptr<HikeOnIslandPopup> _record;
    // Not owned; it points into _zones.
    HikeZoneContainer* _chosen = nullptr;
    bool _activityStarted = false;
};
REGISTER_POPUP_VIEW(HikeOnIslandPopupView);

} // namespace
} // namespace Adventure
