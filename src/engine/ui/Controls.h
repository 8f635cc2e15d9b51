#pragma once

#include "engine/Sound.h"
#include "engine/ui/Element.h"

#include <optional>

namespace ui {

/// `#RRGGBB`, `#AARRGGBB`, or the name of a colour of the theme; empty leaves it to the layout.
using ColorName = std::string;
/// An emoji, or the name of a picture of ours.
using Sprite = std::string;

/// Words. The known tags `b`, `i`, `color=` and `size=` format them; every other "<" is shown as it is.
class Text : public Element {
public:
    using Element::Element;
    Shown<std::string> Value{this};
    Shown<ColorName> Color{this};
    /// Text from other people (names typed, chats) is shown without any formatting.
    Shown<bool> Plain{this, false};

    Text& operator=(std::string value) {
        Value = std::move(value);
        return *this;
    }
};

class Image : public Element {
public:
    using Element::Element;
    Shown<Sprite> Picture{this};
    Shown<ColorName> Color{this};
    /// Share that is drawn, for fills.
    Shown<float> Fill{this, 1};
};

/// What can be pressed. Window, tests and bot all press through `Press`.
class Pressable : public Element {
public:
    using Element::Element;
    Shown<bool> Interactable{this, true};
    /// What screen readers say, where the visible text does not tell it.
    Shown<std::string> Label{this};

    bool CanPress() const { return Interactable && Reachable(); }

protected:
    /// Runs `work` as the player's act: only when it can be pressed, and guarded.
    bool Act(const std::function<void()>& work);
};

/// What a press sounds and feels like. The game fills it in.
struct PressFeedback {
    /// Gets the button's `Sound`.
    std::function<void(const std::string&)> Click;
    std::function<void(HapticPattern)> Feel;
};

class Button : public Pressable {
public:
    using Pressable::Pressable;
    Shown<std::string> Text{this};
    Shown<Sprite> Icon{this};
    Shown<ColorName> Color{this};
    /// Name of the clip that a press plays; empty for the usual click, "none" for silence.
    std::string Sound;
    /// Felt as soon as a finger is down.
    HapticPattern Haptic = HapticPattern::None;
    /// Seconds in which it takes no second press.
    double ClickDelay = 0;
    std::function<void()> OnClick;
    /// Presses it. False when nothing happened, because it is covered, inactive or not interactable.
    bool Press();
    /// A finger is down; whether it becomes a press is open.
    void FingerDown();
};

class Toggle : public Pressable {
public:
    using Pressable::Pressable;
    Shown<bool> On{this, false};
    Shown<std::string> Text{this};
    /// Only for changes by a press, never for the state it starts with.
    std::function<void(bool)> OnChange;
    bool Press();
};

class Slider : public Pressable {
public:
    using Pressable::Pressable;
    Shown<float> Min{this, 0};
    Shown<float> Max{this, 1};
    Shown<float> Value{this, 0};
    /// The upper end of a slider that chooses a range; none for a plain one.
    Shown<std::optional<float>> Upper{this};
    Shown<bool> Whole{this, false};
    Shown<float> Step{this, 0};
    std::function<void(float)> OnChange;
    /// Sets the value and reports it, also when the game's own code does so.
    void Set(float value);
    bool Drag(float value);
    bool DragUpper(float value);
};

/// An area that follows a finger. Places are in canvas units.
class DragArea : public Pressable {
public:
    using Pressable::Pressable;
    std::function<void(Vec)> OnBegin, OnDrag, OnEnd;
    bool Begin(Vec place);
    void Drag(Vec place);
    void End(Vec place);

private:
    bool _dragging = false;
};

struct Option {
    std::string Text;
    Sprite Icon;
    bool operator==(const Option&) const = default;
};

class Dropdown : public Pressable {
public:
    using Pressable::Pressable;
    Shown<std::vector<Option>> Options{this};
    /// -1 while nothing has been chosen.
    Shown<int> Chosen{this, -1};
    Shown<std::string> Placeholder{this};
    std::function<void(int)> OnChoose;
    std::function<void()> OnOpen;
    bool Open();
    bool Choose(int place);
};

class Input : public Pressable {
public:
    using Pressable::Pressable;
    Shown<std::string> Text{this};
    Shown<std::string> Placeholder{this};
    /// In characters, not bytes.
    Shown<int> Limit{this, 16};
    /// Begins every word with a capital, as names do.
    Shown<bool> Names{this, false};
    Shown<bool> Focused{this, false};
    std::function<void(const std::string&)> OnChange;
    /// What the player types; cut to the limit.
    bool Type(std::string text);
};

/// Rows of views, laid out by the QML file. With `Scrolls` it keeps how far the player has scrolled.
class List : public Element {
public:
    using Element::Element;
    /// 0 at the top, in canvas units. Set by the window while the player scrolls; code that sets it moves the list.
    Shown<float> Scroll{this, 0};
    /// Asks the window to show a row; the count tells a new wish from an old one.
    void ShowRow(int place);
    int WantedRow() const { return _wantedRow; }
    int Wishes() const { return _wishes; }
    std::function<void(float)> OnScroll;
    std::function<void()> OnPullAtEnd;
    void ReportScroll(float offset);
    /// Which rows the window shows, as it tells; costly rows may rest outside of them.
    int FirstVisible = 0, LastVisible = 12;

private:
    int _wantedRow = -1, _wishes = 0;
};

/// Somebody's face. `Look` is the text form of the appearance; the window paints it.
class Face : public Element {
public:
    using Element::Element;
    Shown<std::string> Look{this};
    Shown<std::string> Mood{this};
    Shown<int> Age{this, 0};
    Shown<bool> Female{this, false};
    Shown<int> Race{this, 0};
    Shown<bool> InPrison{this, false};
    /// Blinks and breathes.
    Shown<bool> Live{this, false};
};

} // namespace ui
