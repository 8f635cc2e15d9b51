#pragma once
#include "game/dating/views/cards/ProfileCardView.h"

namespace DatingSim {

/// A candidate's card that follows the finger, and flies off when it is let go far enough out. It stays out until its
/// owner puts it back. The canvas is as wide as the column that the card stands in.
class SearchCard : public ui::Element {
public:
    /// In parts of the width.
    static constexpr float AmplitudeToStartSwipe = 0.15f, AmplitudeToTrigger = 0.3f;
    static constexpr double ShortestSwipe = 0.03, FlightSeconds = 0.5;

    SearchCard(ui::Element* parent, std::string name);

    /// Nobody: it waits for somebody. The same person again changes nothing.
    void SetProfileCard(ecs::Entity user);
    const Profile& CurrentProfile() const { return Card.Model; }
    /// Only the front card is alive and takes input.
    void SetFront(bool front);

    /// It shows somebody, and is neither flying nor shaking.
    bool IsReady() const { return !CurrentProfile().IsNull() && !IsFlying() && !_isShaking; }
    bool IsFlying() const { return _flight.has_value(); }
    void ForceSwipe(bool right);
    /// Ends a flight now.
    void Land();
    /// Comes back in from the left.
    void ForceBackwardSwipe();
    void ResetPosition();
    void ShakeAnimation();

    /// At the end of the flight.
    std::function<void(bool right)> SwipeAction;

private:
    void Drag(float distance);
    void Release(float distance);
    void Glide(float x, float degrees, double seconds, std::function<void()> done = {});
    void HideStamps() { _leftSwipeImage.Alpha = _rightSwipeImage.Alpha = 0; }

    ui::Element _content{this, "content"};
    ui::DragArea _touch{&_content, "touch"};
    ui::Image _leftSwipeImage{&_content, "no"}, _rightSwipeImage{&_content, "yes"};
    Flag _isFront{this, "front"};
    std::optional<bool> _flight;
    engine::Motion _glide, _growth;
    float _pressX = 0;
    double _lastClickTime = 0;
    bool _isShaking = false, _isHeld = false;

public:
    ProfileCardView Card{&_content, "card", ProfileCardView::State::Medium};
};

} // namespace DatingSim
