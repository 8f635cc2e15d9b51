/*
 * Declares the view for results, which assembles its content from optional blocks. Setup fills the
 * parts and trims or swaps entries in the list of blocks, Show animates what is left of it, and
 * Hide clears the blood drops if Show made some.
 */
#pragma once

#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/parts/Bars.h"

/// The pictures of outcomes that have none of their own.
struct ResultSpriteSet : Settings::Base {
    FIELDS(ResultSpriteSet, SuccessImage, UnsuccessImage)
    ui::Sprite SuccessImage = "🎉";
    ui::Sprite UnsuccessImage = "🌧️";
};

/// Shows a `ResultPopup`: its blocks pop in one after the other. It is gone at once when it is closed.
class ResultPopupView : public PopupView<ResultPopup> {
public:
    ResultPopupView();
    void Setup(const std::shared_ptr<ResultPopup>& settings) override;
    void Show() override;
    void Hide(bool withAnimation) override;
    void OnClose(bool ignorePopupQueueCompletion = false);

protected:
    void OnStart() override { _particlesIcon.StartParticles(ParticleMaterialType::SilverStar); }

private:
    void SetupIcon(const ResultPopup& settings);
    InfoFrameView& GetInfoFrame();

    ui::Element _root{this, "root"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Image _icon{this, "icon"};
    PersonIcon _personIcon{this, "person"};
    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    ui::List _infoParent{this, "info"}, _changes{this, "changes"}, _buttonParent{this, "buttons"};
    CloseButton _closeButton{this, "close"};
    // The order here is the order of appearance. The entries point to members of this object, so
    // the list has to follow them in the class and must not be used by another view.
    std::vector<ui::Element*> _blocks{&_icon, &_headerText, &_contentText, &_infoParent, &_buttonParent};
    // Null until GetInfoFrame first needs it. Texts and prices then share this one frame, which
    // _infoParent owns.
    InfoFrameView* _infoFrameView = nullptr;
    // Stays empty unless the animation type is Punch.
    ui::Ref<ScreenDrops> _screenDrops;
    PopupAnimationType _popupAnimationType = PopupAnimationType::Result;
    PopupSoundType _soundType = PopupSoundType::Result;
    ScreenDropsAmount _screenDropsAmount = ScreenDropsAmount::Small;
    std::optional<HapticPattern> _hapticTypes;
};
