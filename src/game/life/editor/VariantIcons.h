#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"
#include "game/ui/appearance3d/AppearancePacks.h"

class Person;

/// A strip of small heads, each the person with one variant of a slot on. So that no frame waits for them, they get
/// their pictures one a frame and one strip at a time, again whenever the look changes, and never while hidden.
class DynamicSelectableAppearanceVariantsGroup : public ui::List {
public:
    struct Entry {
        const heads::AppearanceVariant* Variant;
        std::string Title;
    };

    DynamicSelectableAppearanceVariantsGroup(ui::Element* parent, std::string name);
    ~DynamicSelectableAppearanceVariantsGroup() override;

    /// In the place of those before.
    void Initialize(std::shared_ptr<Person> person, AppearanceSlot slot, const std::vector<Entry>& entries);
    void Empty();
    /// Nobody is told.
    void Select(int index);

    /// Another than the selected one was clicked.
    std::function<void(int index)> OnValueSelected;

private:
    class SelectableAppearanceVariantButton;
    void UpdateNextIcon();
    void EndTurn();

    std::shared_ptr<Person> _person;
    AppearanceSlot _slot{};
    std::vector<SelectableAppearanceVariantButton*> _items;
    int _selectedItem = -1;
    std::size_t _next = 0; ///< whose picture is due
    engine::Subscription _lookChanged;
    const engine::Subscription _frames;
};
