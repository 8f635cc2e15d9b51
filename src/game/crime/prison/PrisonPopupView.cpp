/*
 * Draws the card of a sentence from a PrisonPopup. Setup fills the texts, the face, the info
 * lines, the bars and the button, and Show then makes the card active and plays the opening
 * animation.
 */
#include "game/crime/prison/PrisonPopup.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/InfoFrameView.h"

namespace {

class PrisonPopupView : public PopupView<PrisonPopup> {
    ui::Element _root{this, "root"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Image _icon{this, "icon"};
    PersonIcon _face{this, "face"};
    ui::Text _title{this, "title"};
    /// Numbers of tally marks, and the word that stands in for the marks of a term without end.
    ui::Text _served{this, "served"}, _left{this, "left"}, _life{this, "life"};
    ui::List _infoParent{this, "info"}, _buttonParent{this, "buttons"};

public:
    // Starts at no size, so that nothing is seen before Show animates the root.
    PrisonPopupView() { _root.Scale = 0; }

    void Setup(const std::shared_ptr<PrisonPopup>& settings) override {
        PopupView::Setup(settings);
        _title = settings->Title;
        _icon.Picture = settings->Icon;
        _face.Initialize(settings->Prisoner);
        _served = std::to_string(settings->YearsServed);
        // A life sentence writes 0 here, and the word below is switched on to stand in for the
        // number.
        _left = std::to_string(settings->YearsLeft.value_or(0));
        _life = CommonText("life_sentence");
        // Set both ways, so the word is hidden again for a sentence with an end.
        _life.Active = !settings->YearsLeft;
        _infoParent.Add<InfoFrameView>().SetInfoText(settings->InfoTextSettings);
        _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
        InstantiateActionButton(settings->ActionButtonSetting, _buttonParent);
    }
    void Show() override {
        Active = true;
        DoResultPopupAnimation({&_icon, &_title, &_infoParent, &_buttonParent}, _root, PopupSoundType::Open);
    }
    // The caller's flag is ignored: the base is told false whatever was asked.
    void Hide(bool) override { PopupView::Hide(false); }

protected:
    void OnStart() override { _particlesIcon.StartParticles(ParticleMaterialType::SilverStar); }
};
REGISTER_POPUP_VIEW(PrisonPopupView);

} // namespace
