/*
 * Turns presses, drags and typing into new values and calls to the game's handlers. Presses,
 * choices and typing pass through Act, which refuses them unless the control can be pressed; a
 * drag that was let in goes on without asking again. Values are stored before OnChange or OnChoose
 * hears of them.
 */
#include "engine/ui/Controls.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/Text.h"

#include <algorithm>
#include <cmath>

namespace ui {

bool Pressable::Act(const std::function<void()>& work) {
    if (!CanPress()) return false;
    engine::Guard("press of " + Name(), work);
    return true;
}

bool Button::Press() {
    return Act([this] {
        if (const auto& click = engine::Single<PressFeedback>().Click) click(Sound);
        if (ClickDelay > 0) {
            // Blocked before the handler runs, so a press from inside it is refused too. Keep ties
            // the timer to the button, which its callback points to.
            Interactable = false;
            Keep(engine::Motion().Pause(ClickDelay).OnDone([this] { Interactable = true; })).Start();
        }
        if (auto click = OnClick) // a copy: the press may replace the handler or end the button
            click();
    });
}

void Button::FingerDown() {
    if (Haptic == HapticPattern::None || !CanPress()) return;
    if (const auto& feel = engine::Single<PressFeedback>().Feel) feel(Haptic);
}

bool Toggle::Press() {
    return Act([this] {
        On = !On;
        if (auto change = OnChange) change(On);
    });
}

void Slider::Set(float value) {
    // Steps count from Min: with Min 1 and Step 2, 4.2 lies 1.6 steps up, rounds to 2 and gives 5.
    if (Step > 0) value = Min + std::round((value - Min) / Step) * Step;
    if (Whole) value = std::round(value);
    // std::clamp needs its bounds in order, so a Max below Min is raised to Min.
    Value = std::clamp<float>(value, Min, std::max<float>(Min, Max));
    if (auto change = OnChange) change(Value);
}

bool Slider::Drag(float value) {
    return Act([&] { Set(Upper->has_value() ? std::min(value, **Upper) : value); });
}

bool Slider::DragUpper(float value) {
    return Act([&] {
        if (Whole) value = std::round(value);
        Upper = std::clamp<float>(value, Value, Max);
        if (auto change = OnChange) change(Value);
    });
}

bool DragArea::Begin(Vec place) {
    return _dragging = Act([&] {
               if (OnBegin) OnBegin(place);
           });
}

void DragArea::Drag(Vec place) {
    if (_dragging && OnDrag) engine::Guard("drag", [&] { OnDrag(place); });
}

void DragArea::End(Vec place) {
    // The flag falls before the handler runs, so a second End does nothing.
    if (std::exchange(_dragging, false) && OnEnd) engine::Guard("drag", [&] { OnEnd(place); });
}

bool Dropdown::Open() {
    return Act([this] {
        if (auto open = OnOpen) open();
    });
}

bool Dropdown::Choose(int place) {
    if (place < 0 || place >= static_cast<int>(Options->size())) return false;
    return Act([&] {
        Chosen = place;
        if (auto choose = OnChoose) choose(place);
    });
}

bool Input::Type(std::string text) {
    return Act([&] {
        // A negative limit would wrap to a huge size in the cast, so it becomes 0.
        Text = std::string(text::Start(text, static_cast<std::size_t>(std::max(*Limit, 0))));
        if (auto change = OnChange) change(Text);
    });
}

void List::ShowRow(int place) {
    _wantedRow = place;
    ++_wishes;
    Touch();
}

void List::ReportScroll(float offset) {
    Scroll = offset;
    if (auto scrolled = OnScroll) engine::Guard("scroll", [&] { scrolled(offset); });
}

} // namespace ui
