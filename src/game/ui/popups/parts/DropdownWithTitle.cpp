/*
 * Keeps a dropdown control in step with the record of its entries and tells listeners when the
 * choice changes. SetData fills the control and forgets the old choice; presses then arrive
 * through the two callbacks set in the constructor and end in Show, which moves the key, the
 * choice flag and the control together. The record is null until SetData, so nothing may ask for
 * an entry before it. DropdownSearcher narrows such a control and translates places back to the
 * full list.
 */
#include "game/ui/popups/parts/DropdownWithTitle.h"

#include "engine/Text.h"

#include <algorithm>

DropdownWithTitle::DropdownWithTitle() {
    Dropdown.OnOpen = [this] { OnPointerClick(); };
    Dropdown.OnChoose = [this](int key) { OnDropdownValueChanged(key); };
}

void DropdownWithTitle::SetData(const std::string& id, std::shared_ptr<DropdownSettings<>> settings,
                                bool placeholderActive) {
    _id = id;
    _dropdownSettings = std::move(settings);
    _titleText = _dropdownSettings->Title;
    std::vector<ui::Option> options;
    for (const auto& entry : _dropdownSettings->DropdownContent) options.push_back({entry->Text, entry->Sprite});
    Dropdown.Options = options;
    Dropdown.Label = _dropdownSettings->Title;
    Dropdown.Placeholder = placeholderActive ? _dropdownSettings->Title : std::string();
    _currentKey = 0; // a choice among the entries of before says nothing about these
    _hasChoice = false;
    // Without a placeholder entry 0 is displayed, yet it is no choice so far: the first opening
    // still reports it.
    Dropdown.Chosen = placeholderActive || options.empty() ? -1 : 0;
    if (_dropdownSettings->DefaultIndex != -1 && !options.empty()) Show(_dropdownSettings->DefaultIndex);
}

void DropdownWithTitle::Show(int key) {
    _currentKey = key;
    _hasChoice = true;
    Dropdown.Chosen = key;
}

void DropdownWithTitle::OnPointerClick() {
    if (_hasChoice || Dropdown.Options->empty()) return;
    // After SetData without a default the key is 0, so opening reports entry 0. Pressing entry 0
    // next is no change and stays silent, while pressing entry 2 is reported.
    Show(_currentKey);
    if (OnValueChanged) OnValueChanged(_currentKey);
}

void DropdownWithTitle::OnDropdownValueChanged(int key) {
    bool changed = !_hasChoice || key != _currentKey;
    Show(key);
    if (changed && OnValueChanged) OnValueChanged(key);
}

void DropdownWithTitle::SetKey(int entry) {
    if (entry != _currentKey) OnDropdownValueChanged(entry);
    Show(entry);
    if (OnValueChanged) OnValueChanged(entry);
}

const DropdownContent<>* DropdownWithTitle::CurrentEntry() const {
    const auto& entries = _dropdownSettings->DropdownContent;
    return entries.empty() ? nullptr : entries.at(static_cast<std::size_t>(_currentKey)).get();
}

std::string DropdownWithTitle::CurrentText() const {
    const DropdownContent<>* entry = CurrentEntry();
    return entry ? entry->Text : std::string();
}

DropdownSearcher::DropdownSearcher(ui::Dropdown& dropdown, ui::Input& input)
    : _dropdown(dropdown), _options(dropdown.Options) {
    Filter({});
    input.OnChange = [this](const std::string& text) { Filter(text); };
    // The callback found here is wrapped, so the owner must have set its own before a searcher is
    // made.
    dropdown.OnChoose = [this, &input, choose = dropdown.OnChoose](int place) {
        // Looked up before Filter({}) rebuilds the places. With "anna", "bob", "hanna" and the
        // filter "ann" they are {0, 2}, so a press on place 1 means entry 2.
        int chosen = _places[static_cast<std::size_t>(place)];
        input.Text = "";
        Filter({});
        _dropdown.Chosen = chosen;
        if (choose) choose(chosen);
    };
}

void DropdownSearcher::Filter(const std::string& filter) {
    std::vector<ui::Option> fitting;
    _places.clear();
    for (std::size_t i = 0; i < _options.size(); ++i)
        if (text::Lower(_options[i].Text).find(text::Lower(filter)) != std::string::npos) {
            fitting.push_back(_options[i]);
            _places.push_back(static_cast<int>(i));
        }
    _dropdown.Options = fitting;
}
