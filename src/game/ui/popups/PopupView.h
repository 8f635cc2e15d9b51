#pragma once

#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/parts/ActionButtonView.h"

/// The view of one class of records. Derive, add parts, and make it known in its source file:
///
///     class DeathPopupView : public PopupView<DeathPopup> {
///         ui::Text _header{this, "header"};
///         void Setup(const std::shared_ptr<DeathPopup>& settings) override { ... }
///     };
///     REGISTER_POPUP_VIEW(DeathPopupView);
///
/// `DeathPopupView.qml` lays the parts out. One test opens every view that is known.
class PopupWithButtons : public PopupViewBase {
public:
    /// A wide button below `parent`; a press reaches `CallButtonClick`.
    ActionButtonView& InstantiateActionButton(const ActionButtonSettings& button, ui::Element& parent);
    /// One of a grid of small ones.
    ActionButtonView& InstantiateActionButtonMini(const ActionButtonSettings& button, ui::Element& parent);
    /// Runs its action whatever happens to the popup, and reports nothing.
    ButtonWithPriceView& InstantiateActionButtonWithPrice(const ButtonWithPriceSettings& button, ui::Element& parent);
    /// Chooses one of the buttons anew at each press.
    ActionButtonView& InstantiateRandomActionButtonMini(std::vector<ActionButtonSettings> buttons, ui::Element& parent);

protected:
    /// Runs what the button does, unless the popup is about to hide.
    virtual void CallButtonClick(const ActionButtonSettings& button);
    /// The only way on is gold.
    void GildOnlyButton();

private:
    ActionButtonView* _wideButton = nullptr;
    int _buttonsCount = 0;
};

template<class T> class PopupView : public PopupWithButtons {
public:
    using Record = T;
    virtual void Setup(const std::shared_ptr<T>& settings) { PopupViewBase::Setup(*settings); }
    void SetupRecord(const std::shared_ptr<void>& record) final {
        auto settings = std::static_pointer_cast<T>(record);
        if constexpr (requires { settings->SpecificationInfo(); }) _specificationInfo = settings->SpecificationInfo();
        Setup(settings);
        GildOnlyButton();
    }
};

/// Which view shows which record.
class PopupTemplates {
public:
    using Maker = std::function<std::unique_ptr<PopupViewBase>()>;
    template<class View> static bool Add() {
        return Add(typeid(typename View::Record), [] { return std::make_unique<View>(); });
    }
    static bool Add(std::type_index record, Maker maker);
    /// None when no view shows this class.
    static const Maker* Find(std::type_index record);
    static const std::map<std::type_index, Maker>& All();
};

#define REGISTER_POPUP_VIEW(View) [[maybe_unused]] static const bool registered##View = PopupTemplates::Add<View>()
