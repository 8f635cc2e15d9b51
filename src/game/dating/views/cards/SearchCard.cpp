/*
 * Turns a finger on a candidate's card into a yes or a no. A press counts only if the card is
 * ready; Drag then tilts the content, and Release either lets it glide back or passes to
 * ForceSwipe. That one notes the direction in _flight and sends the card out, and Land clears it
 * and calls SwipeAction. Swipes move _content, while the shake moves the element around it, so the
 * two do not overwrite each other's offset.
 */
#include "game/dating/views/cards/SearchCard.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/dating/model/Components.h"

#include <cmath>

namespace DatingSim {
namespace {

// On a stage 1000 wide, WidthToSwipe is 500 and a card flies out to 900.
constexpr float WidthToSwipe = ui::Stage::Width / 2, OffScreen = 1.8f * WidthToSwipe, ScaleBehind = 0.95f;

} // namespace

SearchCard::SearchCard(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    Scale = ScaleBehind;
    HideStamps();
    Card.ShowLoading(true);
    _touch.OnBegin = [this](ui::Vec place) {
        // Settled at the press: a finger put down during a flight or a shake stays ignored until
        // it is lifted, even if the card becomes ready meanwhile.
        _isHeld = IsReady();
        _pressX = place.X;
        _lastClickTime = engine::Single<engine::Clock>().Seconds();
    };
    _touch.OnDrag = [this](ui::Vec place) {
        if (_isHeld) Drag((place.X - _pressX) / ui::Stage::Width);
    };
    _touch.OnEnd = [this](ui::Vec place) {
        if (std::exchange(_isHeld, false)) Release((place.X - _pressX) / ui::Stage::Width);
    };
}

void SearchCard::SetProfileCard(ecs::Entity user) {
    const auto* held = user.TryGet<ProfileComponent>();
    // An entity without a profile counts as nobody. Returning early keeps a drag, or an opened
    // card, as it is.
    if (held ? held->Value.Id == CurrentProfile().Id : CurrentProfile().IsNull()) return;
    if (std::exchange(_isHeld, false)) ResetPosition(); // the finger meant somebody else
    Card.SetState(ProfileCardView::State::Medium);
    Card.Init(held ? held->Value : Profile{});
    Card.SetLive(bool(_isFront));
}

void SearchCard::SetFront(bool front) {
    _isFront = front;
    _touch.Interactable = front;
    Card.Switch.Active = front;
    Card.SetState(ProfileCardView::State::Medium);
    Card.SetLive(front);
    // The running growth is stopped first, or two motions would set the scale at once.
    _growth.Kill();
    _growth = ScaleTo(front ? 1 : ScaleBehind, 0.2);
}

void SearchCard::Drag(float distance) {
    // Let go at 0.25 of the width, beyond is 0.1: the stamp has an alpha of 0.2, and the card is
    // turned by 4.5 degrees and moved by a tenth of WidthToSwipe.
    const float beyond = std::abs(distance) - AmplitudeToStartSwipe;
    if (beyond <= 0) return ResetPosition();
    _glide.Kill();
    const bool right = distance > 0;
    // An alpha of 0 means the yes stamp was not showing yet, so the smile comes once per turn to
    // the right. This has to be asked before HideStamps clears it.
    if (right && _rightSwipeImage.Alpha == 0) Card.Smile();
    HideStamps();
    (right ? _rightSwipeImage : _leftSwipeImage).Alpha = 2 * beyond;
    _content.Rotation = std::copysign(beyond, distance) * 45;
    _content.Offset = {std::copysign(beyond, distance) * WidthToSwipe, 0};
}

void SearchCard::Release(float distance) {
    // A touch of 0.02 seconds springs back however far it went. So does a slower one at exactly
    // 0.3, since the distance must exceed the trigger.
    const bool tooFast = engine::Single<engine::Clock>().Seconds() - _lastClickTime < ShortestSwipe;
    if (!tooFast && std::abs(distance) > AmplitudeToTrigger) return ForceSwipe(distance > 0);
    HideStamps();
    Glide(0, 0, 0.25);
}

void SearchCard::ForceSwipe(bool right) {
    // A second swipe during a flight must not change the answer already given.
    if (!IsReady()) return;
    _flight = right;
    _isHeld = false;
    Card.SetState(ProfileCardView::State::Medium);
    if (right && _rightSwipeImage.Alpha == 0) Card.Smile();
    (right ? _rightSwipeImage : _leftSwipeImage).Alpha = 1;
    Glide(right ? OffScreen : -OffScreen, right ? 60 : -60, FlightSeconds, [this] { Land(); });
}

void SearchCard::Land() {
    // The flight is cleared before the owner is called, so the owner already finds the card not
    // flying. If it was landed early, the end of the glide finds no flight and answers nothing
    // twice.
    if (IsFlying()) SwipeAction(*std::exchange(_flight, std::nullopt));
}

void SearchCard::ForceBackwardSwipe() {
    _content.Rotation = -50;
    _content.Offset = {-OffScreen, 0};
    Glide(0, 0, 0.25);
}

void SearchCard::ResetPosition() {
    // A glide still running would move the card away again.
    _glide.Kill();
    _content.Rotation = 0;
    _content.Offset = {};
    HideStamps();
}

void SearchCard::ShakeAnimation() {
    if (std::exchange(_isShaking, true)) return;
    // Fifteen half waves that die away: at t = 1/30 the sine is 1 and the offset 15 * 29/30 =
    // 14.5, and at t = 1 it is back at 0.
    const auto shiver = [this](float t) { Offset = {15 * (1 - t) * std::sin(t * 15 * 3.1416f), 0}; };
    Keep(engine::Motion().Add(0.5, engine::Ease::Linear, shiver).OnDone([this] { _isShaking = false; })).Start();
}

void SearchCard::Glide(float x, float degrees, double seconds, std::function<void()> done) {
    _glide.Kill();
    engine::Motion glide;
    // The start is taken from where the content is now, so a card let go halfway moves on from
    // there without a jump.
    glide.Add(seconds, engine::Ease::OutQuad,
              [=, this, fromX = _content.Offset->X, fromDegrees = *_content.Rotation](float t) {
                  _content.Offset = {std::lerp(fromX, x, t), 0};
                  _content.Rotation = std::lerp(fromDegrees, degrees, t);
              });
    if (done) glide.OnDone(std::move(done));
    _glide = Keep(glide).Start();
}

} // namespace DatingSim
