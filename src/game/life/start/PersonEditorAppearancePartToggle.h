/*
 * Translates between the numbers of tab buttons and the parts they stand for. Button 0 is the
 * race, and button n belongs to entry n - 1 of the list, so the list must follow the order of the
 * buttons. A change of index ends in one of two callbacks, which the owner may leave empty.
 */
#pragma once

#include "game/model/looks/PartTypes.h"
#include "game/ui/kit/ToggleButtons.h"

#include <set>

/// The tabs of a page of looks: first the race, then one for each part. `T` says what a part is.
template<class T> class PersonEditorAppearancePartToggle {
public:
    PersonEditorAppearancePartToggle(ToggleButtons& toggleButtons, std::vector<T> appearanceTypesForToggle)
        : _toggleButtons(toggleButtons), _appearanceTypesForToggle(std::move(appearanceTypesForToggle)) {
        // The handler keeps the address of this object, so the object must stay where it was built
        // for as long as the buttons can report.
        _toggleButtons.IndexChanged = [this](int index) { OnIndexChanged(index); };
    }

    void SetRaceActive(bool value) { _toggleButtons.SetButtonActive(0, value); }
    void SetPartsActive(const std::set<T>& parts) {
        // Entry 0 is button 1, and so on; the race button is left as it is.
        for (int i = 0; i < static_cast<int>(_appearanceTypesForToggle.size()); ++i)
            _toggleButtons.SetButtonActive(i + 1, parts.contains(PartOf(i + 1)));
    }
    void SetFirstActiveButtonSelected() { _toggleButtons.SetFirstActiveButtonSelected(); }

    std::function<void()> RacePartSelected;
    std::function<void(T)> AppearancePartSelected;

private:
    // An index beyond the list makes at() throw instead of reading past the end.
    T PartOf(int button) const { return _appearanceTypesForToggle.at(static_cast<std::size_t>(button - 1)); }
    void OnIndexChanged(int index) {
        if (index == 0) {
            if (RacePartSelected) RacePartSelected();
        } else if (AppearancePartSelected) {
            AppearancePartSelected(PartOf(index));
        }
    }

    ToggleButtons& _toggleButtons;
    std::vector<T> _appearanceTypesForToggle;
};
using PersonEditorAppearancePartToggle_VT1 = PersonEditorAppearancePartToggle<AppearancePartType>;
