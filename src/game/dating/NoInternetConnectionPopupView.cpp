/*
 * Slides in a notice when the dating connection is lost and lets the player try again. The button
 * sends a recheck event, whose callbacks either hide the notice or shake the button.
 */
#include "game/dating/NoInternetConnectionPopupView.h"

#include "game/core/LocalizationProvider.h"

namespace {
std::string Localize(const char* key) { return LocalizationProvider::GetRandom({"dating/DatingSim"}, key); }
} // namespace

NoInternetConnectionPopupView::NoInternetConnectionPopupView() {
    Active = false;
    _tryAgainButton.OnClick = [this] { CheckInternetConnection(); };
    EventSystem::Subscribe<Messages::DatingSim_ConnectionLostEvent>(this, &NoInternetConnectionPopupView::Show);
}

void NoInternetConnectionPopupView::Show() {
    Active = true;
    _tryAgainButton.Text = LocalizationProvider::GetRandom("retry");
    // Starts a full Height away, so that the move to zero is seen as a slide.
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
    // The answer may come when the view is gone; the Ref then tests false and nothing is touched.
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
    // Must follow ShowAnimatedLoading, which has just set "whoops".
    _text = Localize("resuming");
    engine::Motion away;
    // Active is cleared only after the pause and the slide, about 0.75 seconds in all, or the
    // slide would not be seen.
    away.Pause(0.5).Call([this] { MoveTo({0, Height}, 0.25).OnDone([this] { Active = false; }); });
    Keep(std::move(away)).Start();
}

void NoInternetConnectionPopupView::AnimateError() {
    ShowAnimatedLoading(false);
    _tryAgainButton.Play("shake", 0.5);
}
