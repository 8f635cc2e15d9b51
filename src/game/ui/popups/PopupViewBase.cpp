/*
 * Moves a popup in and out and tells the rest of the game about it through events. Show slides the
 * view up and ends with PopupAnimationComplete; Hide sends PopupHide, moves the view away if
 * asked, and then sends PopupClosed and destroys the view. A tap on the dark back merely sends
 * Popup_Close, so the decision to hide is taken elsewhere.
 */
#include "game/ui/popups/PopupViewBase.h"

#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/kit/Shake.h"
#include "game/ui/kit/sound/SoundProvider.h"

using engine::Ease;

namespace {
constexpr double SlideSeconds = 0.3;
} // namespace

CloseButton::CloseButton(ui::Element* parent, std::string name) : Button(parent, std::move(name)) {
    Label = LocalizationProvider::GetRandom("close");
}

PopupViewBase::PopupViewBase() {
    Active = false; // until it is shown
    EventSystem::Subscribe<Messages::DarkBack_Click>(this, &PopupViewBase::DarkBackClick);
}

// The motions hold lambdas that write to this view, so they must not outlive it.
PopupViewBase::~PopupViewBase() { KillAnimationTween(); }

void PopupViewBase::Setup(const Popup& popup) {
    IgnoreCloseByDarkBack = popup.IgnoreCloseByDarkBack;
    OwnerId = popup.OwnerId;
}

void PopupViewBase::DarkBackClick() {
    if (!IgnoreCloseByDarkBack) EventSystem::Send<Messages::Popup_Close>();
}

void PopupViewBase::Show() {
    Active = true;
    DoDefaultPopupAnimation(PopupSoundType::Open);
}

void PopupViewBase::Hide(bool withAnimation) {
    EventSystem::Send<Messages::PopupHide>();
    if (withAnimation) {
        _animationSequence.Kill();
        _animationSequence = DoHidePopupAnimation(PopupSoundType::Close);
        _animationSequence.OnDone([this] { OnPopupHidingFinished(); }).Start();
    } else {
        OnPopupHidingFinished();
    }
    // An animated popup lives on until its slide ends; from here on a tap beside it asks for no
    // second close.
    EventSystem::Unsubscribe<Messages::DarkBack_Click>(this, &PopupViewBase::DarkBackClick);
}

void PopupViewBase::OnPopupHidingFinished() {
    EventSystem::Send<Messages::PopupClosed>();
    Destroy();
}

void PopupViewBase::KillAnimationTween() {
    _rectTween.Kill();
    _animationSequence.Kill();
}

void PopupViewBase::DoDefaultPopupAnimation(PopupSoundType soundType) {
    SoundProvider::Play(soundType);
    // The layout's own Offset is the goal. With a Height of 1000 and a goal of y = 0 the view
    // starts at y = 1000, and at t = 0.5 it stands at 500.
    ui::Vec target = Offset, below = target + ui::Vec{0, ui::Stage::Height};
    Offset = below;
    _rectTween.Kill();
    _rectTween = engine::Motion();
    _rectTween
        .Add(SlideSeconds, Ease::OutQuart, [this, target, below](float t) { Offset = below + (target - below) * t; })
        .OnDone([] { EventSystem::Send<Messages::PopupAnimationComplete>(); })
        .Start();
}

// Returns the motion without starting it: Hide still has to attach what follows.
engine::Motion PopupViewBase::DoHidePopupAnimation(PopupSoundType soundType) {
    SoundProvider::PlayLoud(soundType);
    engine::Motion motion;
    motion.AddFrom(SlideSeconds, Ease::InQuart, [this]() -> engine::Motion::Apply {
        ui::Vec from = Offset, to{0, ui::Stage::Height};
        return [this, from, to](float t) { Offset = from + (to - from) * t; };
    });
    return motion;
}

void PopupViewBase::DoResultPopupAnimation(const std::vector<ui::Element*>& blocks, ui::Element& root,
                                           PopupSoundType soundType) {
    _animationSequence.Kill();
    _animationSequence = engine::Motion();
    // The blocks shrink to nothing before the root grows to full size, or they would flash up
    // complete. Each block then takes 0.1 seconds and a pause of 0.02, so five blocks need 0.6.
    for (ui::Element* block : blocks) _animationSequence.Call([block] { block->Scale = 0; });
    _animationSequence.Call([&root] { root.Scale = 1; });
    for (ui::Element* block : blocks)
        _animationSequence.Add(0.1, Ease::OutBack, [block](float t) { block->Scale = t; }).Pause(0.02);
    _animationSequence.OnDone([] { EventSystem::Send<Messages::PopupAnimationComplete>(); }).Start();
    SoundProvider::PlayLoud(soundType);
}
