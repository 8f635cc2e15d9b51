/*
 * Runs the popup for a lost connection: it slides in, offers exit or retry, and slides out once a
 * recheck succeeds. A failed recheck brings the retry button back with a shake.
 */
#include "game/dating/shell/views/NoInternetConnectionPopupView.h"

#include "game/dating/model/Events.h"
#include "game/dating/model/Libraries.h"

using DatingSim::Localize;

NoInternetConnectionPopupView::NoInternetConnectionPopupView() {
    Active = false;
    Covers = true;
    _exitButton.OnClick = [] { EventSystem::Send<DatingSim::DatingSim_ExitEvent>(); };
    _tryAgainButton.OnClick = [this] { CheckInternetConnection(); };
    EventSystem::Subscribe<Messages::DatingSim_ConnectionLostEvent>(this, &NoInternetConnectionPopupView::Show);
}

void NoInternetConnectionPopupView::Show() {
    // A popup on its way out is still `Active` but has its exit button off, so a new loss gets
    // past this test. Killing the motion then keeps its end from hiding the popup again.
    if (Active && _exitButton.Active) return;
    _away.Kill();
    Active = _exitButton.Active = true;
    _exitButton.Text = Localize("back_to_life");
    _tryAgainButton.Text = LocalizationProvider::GetRandom("retry");
    Offset = {0, Height};
    MoveTo({0, 0}, 0.25);
    ShowAnimatedLoading(false);
}

void NoInternetConnectionPopupView::ShowAnimatedLoading(bool value) {
    _animator.Active = value;
    _tryAgainButton.Active = !value;
    _text = Localize(value ? "checking" : "whoops");
}

void NoInternetConnectionPopupView::CheckInternetConnection() {
    ShowAnimatedLoading(true);
    auto recheck = std::make_shared<Messages::DatingSim_ConnectionRecheckEvent>();
    // The answer may come after the view is gone, so both callbacks ask this reference first.
    ui::Ref<NoInternetConnectionPopupView> self(this);
    recheck->OnConnected = [self] {
        if (self) self->Hide();
    };
    recheck->OnFailed = [self] {
        if (self) self->AnimateError();
    };
    EventSystem::Send(recheck);
}

void NoInternetConnectionPopupView::Hide() {
    ShowAnimatedLoading(false);
    // Must follow `ShowAnimatedLoading`, which sets another text and shows the retry button.
    _text = Localize("resuming");
    _tryAgainButton.Active = _exitButton.Active = false;
    engine::Motion away;
    away.Pause(0.5).Add(0.25, engine::Ease::OutQuad, [this](float t) { Offset = {0, Height * t}; });
    _away = Keep(away.OnDone([this] { Active = false; })).Start();
}

void NoInternetConnectionPopupView::AnimateError() {
    ShowAnimatedLoading(false);
    _tryAgainButton.Play("shake", 0.5);
}
