#pragma once

#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoFrameView.h"

/// Shows a `DropdownSettings`. Until there is a choice it shows its title. Opening it counts as choosing the first
/// entry.
class DropdownWithTitle : public ShakableView {
public:
    DropdownWithTitle();

    void SetData(const std::string& id, std::shared_ptr<DropdownSettings<>> settings, bool placeholderActive = true);
    /// Chooses an entry from code; listeners hear of it.
    void SetKey(int entry);

    const std::string& DropdownSettingsId() const { return _dropdownSettings->Id; }
    const std::shared_ptr<DropdownSettings<>>& GetDropdownSettings() const { return _dropdownSettings; }
    int CurrentKey() const { return _currentKey; }
    bool HasChoice() const { return _hasChoice; }
    /// Empty for a dropdown without entries.
    std::string CurrentText() const;
    /// The value of the chosen entry, which must carry a T; a default one for a dropdown without entries.
    template<class T> T CurrentValue() const {
        const DropdownContent<>* entry = CurrentEntry();
        return entry ? dynamic_cast<const DropdownContent<T>&>(*entry).Value : T{};
    }

    /// Every change of choice.
    std::function<void(int)> OnValueChanged;
    ui::Dropdown Dropdown{this, "dropdown"};

private:
    const DropdownContent<>* CurrentEntry() const;
    void OnPointerClick();
    void OnDropdownValueChanged(int key);
    void Show(int key);

    ui::Text _titleText{this, "title"};
    std::shared_ptr<DropdownSettings<>> _dropdownSettings;
    int _currentKey = 0;
    bool _hasChoice = false;
};

/// Narrows a dropdown's entries down to those that hold a typed text. The owner of the dropdown goes on hearing the
/// places of the full list. No screen uses it yet.
class DropdownSearcher {
public:
    DropdownSearcher(ui::Dropdown& dropdown, ui::Input& input);
    void Filter(const std::string& filter);

private:
    ui::Dropdown& _dropdown;
    std::vector<ui::Option> _options;
    std::vector<int> _places; // of what is shown, in the full list
};
