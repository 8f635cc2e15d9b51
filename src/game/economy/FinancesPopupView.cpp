/*
 * Draws the finances popup: a title, a frame with the money lines and one action button, filled in
 * Setup from the popup's settings. Show then makes the view active and hands those three parts to
 * the opening animation.
 */
#include "game/core/LocalizationProvider.h"
#include "game/economy/FinancesPopup.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/InfoFrameView.h"

namespace {

class FinancesPopupView : public PopupView<FinancesPopup> {
    ui::Element _root{this, "root"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Text _titleText{this, "title"};
    ui::List _infoParent{this, "info"}, _buttonParent{this, "buttons"};

public:
    // The root starts at scale zero, so its contents have no size until Show passes it to the
    // animation.
    FinancesPopupView() { _root.Scale = 0; }

    void Setup(const std::shared_ptr<FinancesPopup>& settings) override {
        PopupView::Setup(settings);
        _titleText = CommonText("finances_profile_header");
        _infoParent.Add<InfoFrameView>().SetInfoPrice(settings->InfoPriceSettings);
        InstantiateActionButton(settings->ActionsSetting, _buttonParent);
    }
    void Show() override {
        Active = true;
        DoResultPopupAnimation({&_titleText, &_infoParent, &_buttonParent}, _root, PopupSoundType::Open);
    }
    // The argument is ignored: the base gets false whatever the caller passes.
    void Hide(bool) override { PopupView::Hide(false); }

protected:
    void OnStart() override { _particlesIcon.StartParticles(ParticleMaterialType::SilverStar); }
};
REGISTER_POPUP_VIEW(FinancesPopupView);

} // namespace
