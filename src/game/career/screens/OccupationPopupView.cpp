/*
 * Shows how things stand at a school or a job in a popup that grows from nothing. Setup fills the
 * elements from the popup's settings and settles which blocks take part in the opening; Show then
 * plays the animation over those blocks. Setup has to come first, because Show uses the block list
 * that Setup may have shortened.
 */
#include "game/career/screens/OccupationPopup.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/InfoFrameView.h"

namespace {

class OccupationPopupView : public PopupView<OccupationPopup> {
    ui::Element _root{this, "root"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Image _organizationIcon{this, "icon"};
    ui::Text _titleText{this, "title"}, _yearsLeftText{this, "yearsLeft"};
    ui::List _infoParent{this, "info"}, _buttonParent{this, "buttons"};
    std::vector<ui::Element*> _blocks{&_organizationIcon, &_titleText, &_yearsLeftText, &_infoParent, &_buttonParent};

public:
    // Zero scale keeps the content out of sight until Show hands the root to the animation.
    OccupationPopupView() { _root.Scale = 0; }

    void Setup(const std::shared_ptr<OccupationPopup>& settings) override {
        PopupView::Setup(settings);
        _titleText = settings->OrganizationNameText;
        _organizationIcon.Picture = settings->Icon;
        _yearsLeftText.Active = settings->IsEducation;
        _yearsLeftText = settings->SchoolYearsLeftText;
        // A job has no school years, so the inactive text also leaves the animated blocks. The
        // frame with texts and prices is for jobs alone; a school gets just the bars below.
        if (!settings->IsEducation) {
            std::erase(_blocks, &_yearsLeftText);
            auto& frame = _infoParent.Add<InfoFrameView>();
            frame.SetInfoText(settings->InfoTextSettings);
            frame.SetInfoPrice(settings->InfoPriceSettings);
        }
        _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
        InstantiateActionButton(settings->ActionButtonSetting, _buttonParent);
    }
    void Show() override {
        Active = true;
        DoResultPopupAnimation(_blocks, _root, PopupSoundType::Open);
    }
    // The caller's flag is ignored: the base is told false whatever was asked.
    void Hide(bool) override { PopupView::Hide(false); }

protected:
    void OnStart() override { _particlesIcon.StartParticles(ParticleMaterialType::SilverStar); }
};
REGISTER_POPUP_VIEW(OccupationPopupView);

} // namespace
