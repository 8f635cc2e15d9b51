#pragma once

#include "engine/ui/Controls.h"

ENUM(ToggleButtonState, Default, Selected)

/// A few buttons of which one is selected.
class ToggleButtons : public ui::View {
public:
    /// Puts buttons in the place of those before; the first is selected.
    void Setup(const std::vector<ui::Option>& buttons);
    ToggleButtonState StateOf(int index) const;
    /// Also tells it when it was selected already.
    void SetSelected(int index);
    void SetButtonActive(int index, bool value) { At(index).Active = value; }
    void SetFirstActiveButtonSelected();
    bool Interactable() const { return !_blockingPanel; }
    void SetInteractable(bool value);

    std::function<void(int)> IndexChanged;

private:
    class Item : public ui::View {
    public:
        std::string Template() const override { return "ToggleButtonsItem"; }
        ui::Toggle Button{this, "button"};
        ui::Image Icon{this, "icon"};
    };
    Item& At(int index) const {
        return static_cast<Item&>(*_toggleButtons.Children().at(static_cast<std::size_t>(index)));
    }
    int Count() const { return static_cast<int>(_toggleButtons.Children().size()); }

    ui::List _toggleButtons{this, "buttons"};
    int _currentIndex = 0;
    bool _blockingPanel = false;
};

/// One entry of a SelectPanel; the typed form carries what it stands for.
template<class T = void> struct SelectItem;
template<> struct SelectItem<void> {
    std::string Title;
    virtual ~SelectItem() = default;
};
template<class T> struct SelectItem : SelectItem<> {
    T Item{};
    SelectItem(std::string title, T item) : Item(std::move(item)) { this->Title = std::move(title); }
};

/// Steps through a list with an arrow to either side.
class SelectPanel : public ui::View {
public:
    using Items = std::vector<std::shared_ptr<SelectItem<>>>;

    SelectPanel();
    /// An index outside the list becomes the nearest one. `ItemChanged` is not told.
    void Setup(Items items, int currentIndex);
    void Clear() { _items.clear(); }
    void MoveForward() { Move(1); }
    void MoveBack() { Move(-1); }
    void MoveTo(int index) { Move(index - _currentIndex); }
    /// None while the panel has no items.
    std::shared_ptr<SelectItem<>> CurrentSelectedItem() const;
    template<class T> std::shared_ptr<SelectItem<T>> GetSelectItem() const {
        return std::dynamic_pointer_cast<SelectItem<T>>(CurrentSelectedItem());
    }

    std::function<void(const std::shared_ptr<SelectItem<>>&)> ItemChanged;

private:
    void Move(int offset);
    void UpdateState();

    ui::Button _leftArrowButton{this, "left"}, _rightArrowButton{this, "right"};
    ui::Text _itemTitle{this, "title"};
    Items _items;
    int _currentIndex = 0;
};
