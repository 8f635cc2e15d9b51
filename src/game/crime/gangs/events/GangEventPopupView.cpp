/*
 * Shows a gang event as a row of cards, one for each way to deal with it. Setup builds the cards
 * from the selector in the settings, and clicks and arrow keys both go through Choose, which
 * writes the choice into that selector. The selector is shared with whoever opened the popup, so
 * this is how the answer gets back.
 */
#include "game/crime/gangs/events/GangEventPopup.h"
#include "game/ui/kit/Shake.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/PaleUntilReady.h"

namespace {

class GangEventWayView : public ui::View {
public:
    explicit GangEventWayView(const GangEventPopup::Way& way) {
        // The order is fixed: factors first, chance second. A way with fewer than two lines throws
        // here.
        const InfoTextSettings &factors = way.InfoTextSettings.at(0), &chance = way.InfoTextSettings.at(1);
        Card.Text = way.Text;
        Card.Color = way.Value;
        Frame.Active = false;
        _factors = factors.Title + " " + factors.Value;
        _chanceTitle = chance.Title;
        _chance = chance.Value;
    }
    void DoShake() { _shake.Start(); }

    ui::Button Card{this, "card"};
    ui::Element Frame{this, "frame"};

private:
    ui::Text _factors{this, "factors"}, _chanceTitle{this, "chanceTitle"}, _chance{this, "chance"};
    Shake _shake{*this};
};

class GangEventPopupView : public PopupView<GangEventPopup> {
public:
    GangEventPopupView() {
        _previous.OnClick = [this] { Move(-1); };
        _next.OnClick = [this] { Move(1); };
    }

    void Setup(const std::shared_ptr<GangEventPopup>& settings) override {
        PopupView::Setup(settings);
        _selector = settings->Ways;
        _header = settings->HeaderText;
        _content = settings->ContentText;
        _icon.Picture = settings->Icon;
        _icon.Color = settings->Accent;
        _patch.Picture = settings->Patch;
        for (const auto& way : _selector->Variants) {
            // The selector holds its variants by a base type; one that is not a Way throws here.
            auto& view = _ways.Add<GangEventWayView>(dynamic_cast<const GangEventPopup::Way&>(*way));
            // The size is taken before the push below, so it equals the position of this way among
            // the variants.
            view.Card.OnClick = [this, place = _views.size()] { Choose(place); };
            _views.push_back(&view);
        }
        for (const ActionButtonSettings& button : settings->ActionsSettings)
            InstantiateActionButton(button, _button).Add<PaleUntilReady>([this] { return IsChosen(); });
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

private:
    void Choose(std::size_t place) {
        _selector->SelectVariant(static_cast<int>(place));
        for (std::size_t i = 0; i < _views.size(); ++i) _views[i]->Frame.Active = i == place;
    }
    bool IsChosen() const { return _selector->SelectedVariantIdx() >= 0; }
    /// The arrow keys.
    void Move(int by) {
        const int last = static_cast<int>(_views.size()) - 1;
        // The ends do not wrap around. With nothing chosen the index is negative; from -1, either
        // arrow leads to the first card. The check on last keeps an empty list out of clamp, which
        // needs its lower bound not above the upper.
        if (last >= 0) Choose(static_cast<std::size_t>(std::clamp(_selector->SelectedVariantIdx() + by, 0, last)));
    }
    void CallButtonClick(const ActionButtonSettings& button) override {
        // Without a choice the click never reaches the base class; the cards shake instead.
        if (IsChosen()) return PopupView::CallButtonClick(button);
        for (GangEventWayView* view : _views) view->DoShake();
    }

    ui::Text _header{this, "header"}, _content{this, "content"};
    ui::Image _icon{this, "icon"}, _patch{this, "patch"};
    ui::List _ways{this, "ways"}, _button{this, "button"};
    ui::Button _previous{this, "previous"}, _next{this, "next"};
    std::shared_ptr<InfoVariantsSelector> _selector;
    std::vector<GangEventWayView*> _views;
};
REGISTER_POPUP_VIEW(GangEventPopupView);

} // namespace
