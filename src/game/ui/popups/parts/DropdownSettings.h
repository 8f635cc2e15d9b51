#pragma once

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ui/Controls.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class DefaultPopupView;

/// One entry of a dropdown; the typed form carries what it stands for.
template<class T = void> struct DropdownContent;

template<> struct DropdownContent<void> {
    std::string Text;
    ui::Sprite Sprite;
    virtual ~DropdownContent() = default;
};

template<class T> struct DropdownContent : DropdownContent<> {
    T Value{};
    DropdownContent() = default;
    DropdownContent(std::string text, T value) : Value(std::move(value)) { this->Text = std::move(text); }
};

/// A dropdown of a popup or screen.
///
///     auto partner = std::make_shared<DropdownSettings<ecs::Entity>>();
///     partner->Title = "With whom";
///     partner->Add(npc.FullName(), entity);
///     ... popup.GetDropdownValue(*partner)
template<class T = void> struct DropdownSettings;

template<> struct DropdownSettings<void> {
    /// Stands above the dropdown, and in it until there is a choice.
    std::string Title;
    /// Set when the entries carry pictures.
    ui::Sprite Sprite;
    std::string Id;
    std::vector<std::shared_ptr<::DropdownContent<>>> DropdownContent;
    /// The entry chosen from the start; -1 for none.
    int DefaultIndex = -1;
    /// The standard popup calls it on every change of choice.
    std::function<void(DefaultPopupView&)> OnValueChanged;
    /// For popups that report to their owner by number.
    std::function<void(int dropdown, int entry)> OnValueIndexChanged;

    DropdownSettings() : DropdownSettings(engine::Single<engine::Random>().Guid()) {}
    explicit DropdownSettings(std::string id) : Id(std::move(id)) {}
    virtual ~DropdownSettings() = default;

    void SetDefaultElement(const ::DropdownContent<>& element) {
        DefaultIndex = -1;
        for (std::size_t i = 0; i < DropdownContent.size() && DefaultIndex < 0; ++i)
            if (DropdownContent[i].get() == &element) DefaultIndex = static_cast<int>(i);
    }
};

template<class T> struct DropdownSettings : DropdownSettings<> {
    using DropdownSettings<>::DropdownSettings;
    ::DropdownContent<T>& Add(std::string text, T value, ui::Sprite sprite = {}) {
        auto entry = engine::MakeShared<::DropdownContent<T>>(std::move(text), std::move(value));
        entry->Sprite = std::move(sprite);
        this->DropdownContent.push_back(entry);
        return *entry;
    }
};
