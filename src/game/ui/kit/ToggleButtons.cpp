/*
 * Two ways to choose one entry out of several. ToggleButtons builds a button for each option and
 * sends presses through SetSelected, which keeps one of them on. SelectPanel steps an index
 * through its items; Setup and Move check the index before UpdateState renews the title and
 * arrows. Both store the new choice before they tell their listener.
 */
#include "game/ui/kit/ToggleButtons.h"

#include "game/core/CommonUtils.h"
#include "game/core/LocalizationProvider.h"

#include <algorithm>

void ToggleButtons::Setup(const std::vector<ui::Option>& buttons) {
    while (Count() > 0) _toggleButtons.Release(At(Count() - 1));
    for (int i = 0; i < static_cast<int>(buttons.size()); ++i) {
        auto& item = _toggleButtons.Add<Item>();
        item.Button.Text = buttons[static_cast<std::size_t>(i)].Text;
        item.Icon.Picture = buttons[static_cast<std::size_t>(i)].Icon;
        item.Button.On = i == 0;
        // Whatever the press did to the toggle, SetSelected turns this button on, so a press on
        // the selected one can't leave the row without a choice.
        item.Button.OnChange = [this, i](bool) { SetSelected(i); };
    }
    _currentIndex = 0;
}

ToggleButtonState ToggleButtons::StateOf(int index) const {
    return At(index).Button.On ? ToggleButtonState::Selected : ToggleButtonState::Default;
}

void ToggleButtons::SetSelected(int index) {
    // Off comes before on because both indexes may be the same; the other way round would leave
    // that button off.
    At(_currentIndex).Button.On = false;
    At(index).Button.On = true;
    _currentIndex = index;
    if (auto changed = IndexChanged) changed(index);
}

// Hidden buttons are passed over. If none is active, the selection stays and no one is told.
void ToggleButtons::SetFirstActiveButtonSelected() {
    for (int i = 0; i < Count(); ++i)
        if (At(i).ActiveInHierarchy()) return SetSelected(i);
}

void ToggleButtons::SetInteractable(bool value) {
    _blockingPanel = !value;
    for (int i = 0; i < Count(); ++i) At(i).Button.Interactable = value;
}

SelectPanel::SelectPanel() {
    _leftArrowButton.Label = LocalizationProvider::GetRandom("previous");
    _rightArrowButton.Label = LocalizationProvider::GetRandom("next");
    _leftArrowButton.OnClick = [this] { MoveBack(); };
    _rightArrowButton.OnClick = [this] { MoveForward(); };
}

void SelectPanel::Setup(Items items, int currentIndex) {
    Clear();
    if (items.empty()) return CommonUtils::SendHandledError("SelectPanel: Empty items collection");
    _items = std::move(items);
    // With three items, index 7 becomes 2 and -1 becomes 0. The clamp needs a list that isn't
    // empty, hence the return above.
    _currentIndex = std::clamp(currentIndex, 0, static_cast<int>(_items.size()) - 1);
    UpdateState();
}

std::shared_ptr<SelectItem<>> SelectPanel::CurrentSelectedItem() const {
    return _items.empty() ? nullptr : _items[static_cast<std::size_t>(_currentIndex)];
}

void SelectPanel::UpdateState() {
    _leftArrowButton.Interactable = _currentIndex > 0;
    _rightArrowButton.Interactable = _currentIndex < static_cast<int>(_items.size()) - 1;
    _itemTitle = CurrentSelectedItem()->Title;
}

void SelectPanel::Move(int offset) {
    int index = _currentIndex + offset;
    // An empty list refuses every index, which matters because UpdateState reads the title of the
    // current item. An offset of 0 passes and tells ItemChanged again.
    if (index < 0 || index >= static_cast<int>(_items.size()))
        return CommonUtils::SendHandledError("SelectPanel: Index out of range after offset applying");
    _currentIndex = index;
    UpdateState();
    if (auto changed = ItemChanged) changed(CurrentSelectedItem());
}
