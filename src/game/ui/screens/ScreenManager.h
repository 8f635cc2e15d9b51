#pragma once

#include "engine/ui/Element.h"
#include "game/core/EventSystem.h"

#include <typeindex>

/// The way a screen moves.
namespace Direction {
inline constexpr ui::Vec None{0, 0}, Up{0, -1}, Down{0, 1}, Left{-1, 0}, Right{1, 0};
}

namespace Messages {
/// A new screen starts to be shown.
struct ScreenChanged : ClassMessage {};
} // namespace Messages

/// What fills the window below the popups. There is one at a time; while it is replaced there are two.
class Screen : public ui::View {
public:
    using Continuation = std::function<void()>;

    /// Holds popups back: every one, or those of one record class.
    std::function<bool()> IsBlockPopupDelegate;
    std::function<bool(std::type_index)> IsBlockPopupForTypeDelegate;
    /// Delays the screen's leaving until it calls the continuation.
    std::function<void(Continuation)> PreHideDelegate, PostShowDelegate;

    bool IsBlockPopup() const { return IsBlockPopupDelegate && IsBlockPopupDelegate(); }
    bool IsBlockPopupForType(std::type_index popup) const {
        return IsBlockPopupForTypeDelegate && IsBlockPopupForTypeDelegate(popup);
    }
    void PreHide(Continuation then);
    void PostShow(Continuation then);

    void Show(ui::Vec direction, Continuation then);
    void Hide(ui::Vec direction, Continuation then);
    void KillAnimationTween() { _slide.Kill(); }
    /// Puts the screen where its slide leads; the end is not reported.
    void Arrive();

private:
    ui::Vec CalculateOffset(ui::Vec direction);
    void Slide(ui::Vec from, ui::Vec to, Continuation then);

    double _duration = 0.2;
    ui::Vec _target;
    engine::Motion _slide;
};

/// Base of every screen. Its class is its identity: `REGISTER_SCREEN(ProfileScreenController);` in its source file.
class ScreenController : public Screen {};

/// The one current screen, and its replacement by a fresh one. The scene gives it a place tagged "ScreenParent".
class ScreenManager {
public:
    static ScreenManager& Instance() { return engine::Single<ScreenManager>(); }

    /// The screen is made anew, also when it is of the same class as before. Nothing happens for a class that nobody
    /// registered.
    void ReplacePrevious(const std::string& controller, ui::Vec showDirection, ui::Vec hideDirection,
                         bool overPrevious);
    template<class T> void ReplacePrevious(ui::Vec showDirection, ui::Vec hideDirection, bool overPrevious) {
        if (const std::string* name = NameOf(typeid(T)))
            ReplacePrevious(*name, showDirection, hideDirection, overPrevious);
    }

    Screen* CurrentScreen() const { return _current.Get(); }
    /// A replacement is under way: taps on screens and moves through the menus wait.
    bool IsBlockerActive() const { return _blocker && _blocker->Active; }
    /// Runs once, at the end of the running replacement or of the next one.
    void PerformActionAtAnimationFinish(std::function<void()> action) { _atFinish.push_back(std::move(action)); }

    /// Kept with the player's settings.
    float MainScreenOffset = 0;

    using Factory = std::unique_ptr<ScreenController> (*)();
    static bool Register(std::string name, std::type_index type, Factory factory);
    /// None for a class that nobody registered.
    static const std::string* NameOf(std::type_index type);

private:
    struct Wish {
        Factory Make = nullptr;
        ui::Vec Show, Hide;
        bool OverPrevious = false;
    };
    ui::Element* ScreenParent();
    void Block(bool blocked);
    void Replace();
    void Show(const Wish& wish, Screen::Continuation then);
    void OnAllScreenAnimationComplete();
    void FinishRunning();

    ui::Ref<ui::Element> _parent, _blocker;
    ui::Ref<Screen> _current, _previous;
    Wish _wish;
    bool _leaving = false; ///< the old screen was told and has not answered yet
    int _replacement = 0;  ///< what older replacements still report is passed over
    std::vector<std::function<void()>> _atFinish;
};

#define REGISTER_SCREEN(Class)                                                                                         \
    [[maybe_unused]] static const bool registeredScreen_##Class = ::ScreenManager::Register(                           \
        #Class, typeid(Class), []() -> std::unique_ptr<::ScreenController> { return std::make_unique<Class>(); })
