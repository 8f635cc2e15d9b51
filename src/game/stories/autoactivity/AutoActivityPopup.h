#pragma once

#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoElements.h"

class Person;

/// The question of a scene. Only one of its choices closes it; presses and changes are reported by id.
struct AutoActivityPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const { return "ID: " + UniqInteractivityId; }

    std::string UniqInteractivityId;
    std::string Header, Content;
    ui::Sprite Icon;
    ui::ColorName Accent;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    std::vector<::TwoSidesBarSettings> TwoSidesBarSettings;
    std::vector<std::shared_ptr<::DropdownSettings<>>> DropdownSettings;
    std::vector<::SliderSettings> SliderSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
    /// Shows this person's face instead of the picture; the callback runs once it is there.
    std::pair<std::shared_ptr<Person>, std::function<void(Person&)>> PersonSettings;

    bool HasInfoFields() const { return !InfoTextSettings.empty() || !InfoPriceSettings.empty(); }
    bool HasStatusBarFields() const { return !InfoBarSettings.empty(); }
};

struct PopupDropdownValueChanged {
    ui::Ref<PopupViewBase> Sender;
    std::string Id;
    int Value = 0; ///< the place of the entry
};
struct PopupSliderValueChanged {
    ui::Ref<PopupViewBase> Sender;
    std::string Id;
    int Value = 0;
};

namespace Messages {

/// Writes a new value into a text line of the open question of this instance.
struct InteractivityStep_InfoFieldValueChanged : ClassMessage {
    InteractivityStep_InfoFieldValueChanged(std::string instanceId, int index, std::string value)
        : UniqInteractivityId(std::move(instanceId)), Index(index), CurrentValue(std::move(value)) {}
    std::string UniqInteractivityId;
    int Index;
    std::string CurrentValue;
};

} // namespace Messages
