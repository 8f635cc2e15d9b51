/*
 * Replaces the one current screen by a freshly made one. A request is stored as a wish; the old
 * screen may first delay its leaving, then it slides out while the new one slides in. When both
 * have arrived, the queued actions run, the blocker is lifted and the old screen is destroyed.
 * Replacements are numbered, so that late reports of an overtaken one change nothing. Screens are
 * found by name in a table that registrations fill at program start.
 */
#include "game/ui/screens/ScreenManager.h"

#include "engine/Log.h"
#include "engine/ui/Stage.h"
#include "game/ui/second/SecondLayout.h"

#include <map>

// ---------------------------------------------------------------- one screen

void Screen::PreHide(Continuation then) {
    if (PreHideDelegate)
        PreHideDelegate(std::move(then));
    else if (then)
        then();
}

// Show of the manager passes an empty continuation here, so a delegate has to test it before
// calling it.
void Screen::PostShow(Continuation then) {
    if (PostShowDelegate)
        PostShowDelegate(std::move(then));
    else if (then)
        then();
}

// Also sets the duration of the coming slide, so it must run before Slide. With no direction the
// way is zero and the last duration stays.
ui::Vec Screen::CalculateOffset(ui::Vec direction) {
    if (direction == Direction::Left || direction == Direction::Right) {
        _duration = 0.15;
        return direction * ui::Stage::Width;
    }
    if (direction == Direction::Up || direction == Direction::Down) {
        _duration = 0.2;
        return direction * ui::Stage::Height;
    }
    return {};
}

// The screen starts on the side opposite to its movement: for Up it begins one stage height
// further along Y and moves back to its present offset.
void Screen::Show(ui::Vec direction, Continuation then) {
    ui::Vec to = Offset;
    Slide(to + CalculateOffset(direction * -1), to, std::move(then));
}

void Screen::Hide(ui::Vec direction, Continuation then) { Slide(Offset, CalculateOffset(direction), std::move(then)); }

void Screen::Slide(ui::Vec from, ui::Vec to, Continuation then) {
    _slide.Kill();
    Offset = from;
    _target = to;
    engine::Motion motion;
    motion.Add(_duration, engine::Ease::InOutCubic, [this, from, to](float t) { Offset = from + (to - from) * t; });
    if (then) motion.OnDone(std::move(then));
    _slide = Keep(motion).Start();
}

void Screen::Arrive() {
    _slide.Kill();
    Offset = _target;
}

// ---------------------------------------------------------------- the manager

namespace {

struct Known {
    std::type_index Type;
    ScreenManager::Factory Make;
};
// Registrations run while static objects are initialised, in no fixed order among source files; a
// local static is ready for the first of them.
std::map<std::string, Known>& KnownScreens() {
    static std::map<std::string, Known> screens;
    return screens;
}

} // namespace

bool ScreenManager::Register(std::string name, std::type_index type, Factory factory) {
    if (!KnownScreens().emplace(name, Known{type, factory}).second)
        throw std::logic_error("two screens are called " + name);
    return true;
}

const std::string* ScreenManager::NameOf(std::type_index type) {
    for (const auto& [name, known] : KnownScreens())
        if (known.Type == type) return &name;
    return nullptr;
}

ui::Element* ScreenManager::ScreenParent() {
    if (!_parent) {
        _parent = engine::Single<ui::Stage>().FindTagged("ScreenParent");
        if (!_parent) {
            engine::LogError("The scene has no place for screens: nothing is tagged \"ScreenParent\"");
            return nullptr;
        }
        auto& blocker = _parent->Add<ui::Element>();
        blocker.Tag = "ScreenAnimationBlocker";
        blocker.Covers = true;
        blocker.Active = false;
        _blocker = blocker;
    }
    return _parent.Get();
}

void ScreenManager::Block(bool blocked) {
    if (_blocker) _blocker->Active = blocked;
}

void ScreenManager::ReplacePrevious(const std::string& controller, ui::Vec showDirection, ui::Vec hideDirection,
                                    bool overPrevious) {
    auto known = KnownScreens().find(controller);
    if (known == KnownScreens().end() || !ScreenParent()) return;
    _wish = {known->second.Make, showDirection, hideDirection, overPrevious};
    if (_leaving && _previous) return; // the old screen makes room for the newest wish
    if (IsBlockerActive()) FinishRunning();
    Block(true);
    int replacement = ++_replacement;
    if (!_current) {
        Show(_wish, [this, replacement] {
            if (replacement == _replacement) OnAllScreenAnimationComplete();
        });
        return;
    }
    _previous = _current;
    _leaving = true;
    _previous->PreHide([this, replacement] {
        if (replacement == _replacement && std::exchange(_leaving, false)) Replace();
    });
}

void ScreenManager::Replace() {
    if (!_previous || !_parent) return;
    // Both slides get a copy of this function, so the count lies behind a shared pointer; the
    // second arrival ends the replacement.
    auto arrived = [this, replacement = _replacement, slides = std::make_shared<int>(0)] {
        if (replacement == _replacement && ++*slides == 2) OnAllScreenAnimationComplete();
    };
    _previous->Hide(_wish.Hide, arrived);
    Show(_wish, arrived);
}

void ScreenManager::Show(const Wish& wish, Screen::Continuation then) {
    std::unique_ptr<ScreenController> made = wish.Make();
    Screen& screen = *made;
    if (SecondLayout::IsOn()) screen.Add<SetBackgroundColor>();
    // The blocker stays above all screens.
    int above = static_cast<int>(_parent->Children().size()) - 1;
    // With an old screen and the blocker as children, above is 1, the place between them; 0 is
    // below both.
    _parent->Adopt(std::move(made), wish.OverPrevious ? above : 0);
    screen.Show(wish.Show, [ref = ui::Ref<Screen>(screen), then = std::move(then)] {
        then();
        if (ref) ref->PostShow({});
    });
    _current = screen;
    EventSystem::Send<Messages::ScreenChanged>();
}

void ScreenManager::OnAllScreenAnimationComplete() {
    int replacement = _replacement;
    // The queue is emptied before it runs, so an action queued meanwhile waits for the next end.
    for (auto& action : std::exchange(_atFinish, {})) action();
    // Going on would lift the new replacement's blocker and destroy its old screen too early.
    if (replacement != _replacement) return; // an action has started the next one
    Block(false);
    if (_previous) _previous->Destroy();
    _previous = {};
}

void ScreenManager::FinishRunning() {
    // The new number silences the slides and a late answer to PreHide before the end is carried
    // out here.
    ++_replacement;
    _leaving = false;
    if (_current) _current->Arrive();
    OnAllScreenAnimationComplete();
}
