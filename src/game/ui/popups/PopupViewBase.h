#pragma once

#include "game/ui/kit/sound/Sounds.h"
#include "game/ui/popups/ShowPopup.h"

#include <vector>

/// The cross in the corner of a popup.
struct CloseButton : ui::Button {
    CloseButton(ui::Element* parent, std::string name);
};

/// What every popup on the screen can do: come, go, and notice a tap beside it.
class PopupViewBase : public ui::View, public EventListener {
public:
    PopupViewBase();
    ~PopupViewBase() override;

    bool IgnoreCloseByDarkBack = false;
    /// The key that leads back does not press its only button.
    bool IgnoreDismissKey = false;
    /// Nothing is proposed: Enter presses only a button that has the focus. For what can't be taken back.
    bool IgnoreConfirmKey = false;
    std::string OwnerId;

    /// Slides in from below.
    virtual void Show();
    /// Slides out, or is gone at once. Then the view ends.
    virtual void Hide(bool withAnimation);
    virtual void SetupRecord(const std::shared_ptr<void>&) {}
    /// What the log says beside the class of the view.
    const std::string& SpecificationInfo() const { return _specificationInfo; }
    /// The class of the record that it shows, and that record if it is of this class.
    std::type_index ShownType() const { return _shownType; }
    template<class T> const T* Shows() const {
        return _shownType == typeid(T) ? static_cast<const T*>(_shown.get()) : nullptr;
    }

protected:
    void Setup(const Popup& popup);
    virtual void DarkBackClick();

    void DoDefaultPopupAnimation(PopupSoundType soundType);
    virtual engine::Motion DoHidePopupAnimation(PopupSoundType soundType);
    /// Shows one block after the other.
    void DoResultPopupAnimation(const std::vector<ui::Element*>& blocks, ui::Element& root, PopupSoundType soundType);
    void KillAnimationTween();

    std::string _specificationInfo;

private:
    friend class PopupViewManager;
    void OnPopupHidingFinished();

    engine::Motion _rectTween, _animationSequence;
    std::type_index _shownType = typeid(void);
    std::shared_ptr<void> _shown;
};
