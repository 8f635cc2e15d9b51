#pragma once

#include "engine/ecs/System.h"
#include "game/ui/popups/PopupView.h"

/// What dims the screen behind popups. A tap on it may close the popup.
class DarkBack : public ui::View, public EventListener {
public:
    DarkBack();
    void Show(std::function<void()> callback = {}) { DoFade(1, std::move(callback)); }
    void Hide(std::function<void()> callback = {}) { DoFade(0, std::move(callback)); }
    void Close() { EventSystem::Send<Messages::DarkBack_Click>(); }
    /// For a popup outside the queues: no other popup hears of a tap, or decides whether there can be one.
    void KeepToOwner(std::function<void()> onTap);

private:
    void SetInteractable(const std::shared_ptr<Messages::DarkBack_ButtonState>& state);
    void DoFade(float alpha, std::function<void()> callback);
    void OnUpdate() override;

    ui::Button _backgroundCloseButton{this, "close"};
    /// While the veil stands between two popups, as it does for a video.
    ui::Element _spinner{this, "spinner"};
    engine::Motion _fade;
};

/// Where a scene shows its popups: above its screens, and under nothing else. `scene.Add<PopupLayer>()`
class PopupLayer : public ui::View {
public:
    PopupLayer();

private:
    void OnUpdate() override;
    /// Gives the answer that the open popup proposes: its only one, or the golden one.
    static void Confirm();
    /// Takes the way out of it: its close button, the answer that cancels, or its only answer.
    static void Dismiss();

    ui::Element _darkBackParent{this, "darkBackParent"};
    ui::Element _popupParent{this, "popupParent"};
    ui::Element _screenDropsParent{this, "screenDropsParent"};
    /// Keeps every press away while something moves.
    ui::Element _blocker{this, "popupBlocker"};
    ui::Element _maskParent{this, "maskParent"};
    /// Pressed by keys.
    ui::Button _confirm{this, "confirm"}, _dismiss{this, "dismiss"};
};

/// Turns records into views and keeps the open one.
class PopupViewManager : public ecs::Shared, public EventListener {
public:
    PopupViewManager();
    static PopupViewManager& Instance() { return *Shared(); }
    /// As a pipeline takes it in.
    static const std::shared_ptr<PopupViewManager>& Shared();

    bool HasOpened() const { return static_cast<bool>(_currentPopup); }
    bool DarkBackOpened() const { return static_cast<bool>(_darkBack); }
    PopupViewBase* CurrentPopup() const { return _currentPopup.Get(); }
    /// The class of the open view; void without one.
    std::type_index CurrentPopupType() const;

    /// At once, past all queues.
    template<class T> void ShowPopup(std::shared_ptr<T> settings) { ShowPopup(typeid(T), settings); }
    void ShowPopup(std::type_index record, const std::shared_ptr<void>& settings);
    void HideCurrent(bool withAnimation);
    void HideDarkBack();

private:
    void OnPopupClosed();
    void OnPopupAnimationComplete() { Block(false); }
    void Block(bool on);

    ui::Ref<PopupViewBase> _currentPopup;
    ui::Ref<DarkBack> _darkBack;
    ui::Ref<ui::Element> _darkBackParent, _popupParent, _popupBlocker;
};
