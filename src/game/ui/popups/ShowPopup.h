#pragma once

#include "engine/ui/Element.h"
#include "game/core/EventSystem.h"
#include "game/ui/popups/Popup.h"

#include <concepts>
#include <functional>
#include <memory>
#include <set>
#include <typeindex>

class PopupViewManager;

/// A record on its way to the screen. The untyped form is what queues and requests hold.
template<class Record = void> class PopupToShow;

template<> class PopupToShow<void> {
public:
    virtual ~PopupToShow() = default;
    virtual std::type_index SettingsType() const = 0;
    virtual void Show(PopupViewManager& manager) const = 0;
    /// The classes that this program shows; a test looks for their views.
    static const std::set<std::type_index>& Records();

protected:
    static bool Know(std::type_index record);
    static void Show(PopupViewManager& manager, std::type_index type, const std::shared_ptr<void>& record);
};

template<class Record> class PopupToShow : public PopupToShow<> {
public:
    static_assert(std::derived_from<Record, Popup>);
    explicit PopupToShow(std::shared_ptr<Record> settings) : _settings(std::move(settings)) { (void)_known; }
    std::type_index SettingsType() const override { return typeid(Record); }
    void Show(PopupViewManager& manager) const override { PopupToShow<>::Show(manager, typeid(Record), _settings); }

private:
    inline static const bool _known = PopupToShow<>::Know(typeid(Record));
    std::shared_ptr<Record> _settings;
};

/// The request to show a popup, and the entry of every queue.
///
///     world.Post(ShowPopup(DefaultPopup{.HeaderText = header, .ActionsSettings = {{.Title = ok, .Action = ...}}}));
struct ShowPopup {
    std::shared_ptr<::PopupToShow<>> PopupToShow;
    /// Shown even where the current screen keeps popups away.
    bool IgnoreScreenBlock = false;
    /// Asked when its turn comes. False: it is not shown, its queue is complete, and whoever raised it has ended there
    /// what it was about. Put what the question needs into it, not what its answer brings.
    std::function<bool()> StillFits;

    ShowPopup() = default;
    template<std::derived_from<Popup> Record>
    explicit ShowPopup(std::shared_ptr<Record> record, bool ignoreScreenBlock = false)
        : PopupToShow(engine::MakeShared<::PopupToShow<Record>, ::PopupToShow<>>(std::move(record))),
          IgnoreScreenBlock(ignoreScreenBlock) {}
    template<std::derived_from<Popup> Record>
    explicit ShowPopup(Record record, bool ignoreScreenBlock = false)
        : ShowPopup(engine::MakeShared<Record>(std::move(record)), ignoreScreenBlock) {}
};

/// The request to hide the open popup. Its queue stays open, unlike after `Messages::Popup_Close`.
struct HideCurrentPopup {
    bool HideWithoutAnimation = false;
};

/// Stands from the hiding of a popup until the next run of the display system.
struct PopupHidden {
    /// The class of the view; void when none was open.
    std::type_index PopupType = typeid(void);
};

/// A button of a popup was pressed; its own actions have run.
struct PopupButtonClick {
    ui::Ref<PopupViewBase> Sender;
    std::string Id;
};

namespace Components {
/// On a request: the queue that popups raised while it is handled go into.
struct PopupQueueComponent {
    std::string PopupQueueId;
};
} // namespace Components

namespace Messages {

/// Closes the open popup and marks its queue complete.
struct Popup_Close : ClassMessage {
    Popup_Close(bool hideWithoutAnimation = false, bool ignorePopupQueueCompletion = false)
        : HideWithoutAnimation(hideWithoutAnimation), IgnorePopupQueueCompletion(ignorePopupQueueCompletion) {}
    bool HideWithoutAnimation;
    bool IgnorePopupQueueCompletion;
};
/// A popup begins to hide.
struct PopupHide : ClassMessage {};
/// A popup is gone from the screen.
struct PopupClosed : ClassMessage {};
/// A popup has come in and can be used.
struct PopupAnimationComplete : ClassMessage {};
/// Whether a tap beside the popup closes it.
struct DarkBack_ButtonState : ClassMessage {
    explicit DarkBack_ButtonState(bool state) : State(state) {}
    bool State;
};
struct DarkBack_Click : ClassMessage {};
/// Writes a text into the input of this number.
struct Popup_InputFieldValueChanged : ClassMessage {
    Popup_InputFieldValueChanged(int index, std::string text) : Index(index), InputField(std::move(text)) {}
    int Index;
    std::string InputField;
};
/// A money slider moved; counted in its steps.
struct Slider_ValueChanged : ClassMessage {
    explicit Slider_ValueChanged(int value) : Value(value) {}
    int Value;
};
/// Shakes the element of the open popup that has this id.
struct InteractivityStep_OnDoShakeInvoke : ClassMessage {
    explicit InteractivityStep_OnDoShakeInvoke(std::string id) : ElementId(std::move(id)) {}
    std::string ElementId;
};

} // namespace Messages
