/*
 * A name input with an optional button beside it, which also enters itself in a shared list of
 * live inputs. The constructor adds it and the destructor takes it out, so that the static
 * CurrentText can read what was typed without a popup at hand.
 */
#include "game/ui/popups/parts/InputWithTitle.h"

#include "engine/Runtime.h"
#include "game/core/LocalizationProvider.h"

namespace {
struct LiveInputs {
    std::vector<InputWithTitle*> Inputs;
};
} // namespace

InputWithTitle::InputWithTitle() {
    InputField.Limit = 16;
    InputField.Names = true;
    _button.Label = LocalizationProvider::GetRandom("another_one");
    engine::Single<LiveInputs>().Inputs.push_back(this);
}

InputWithTitle::~InputWithTitle() { std::erase(engine::Single<LiveInputs>().Inputs, this); }

std::vector<std::string> InputWithTitle::CurrentText() {
    std::vector<std::string> texts;
    const auto& inputs = engine::Single<LiveInputs>().Inputs;
    // The texts come in the order the inputs were made. The newest input decides which parent
    // counts, and with no inputs back() is not reached.
    for (InputWithTitle* input : inputs)
        if (input->Parent() == inputs.back()->Parent()) texts.push_back(input->Text());
    return texts;
}

void InputWithTitle::SetData(const InputFieldSettings& settings) {
    InputField.Label = settings.Title;
    InputField.Placeholder = settings.Title;
    InputField.Text = settings.InputField;
    _button.Active = static_cast<bool>(settings.Action);
    _button.OnClick = settings.Action;
}

void InputWithTitle::UpdateData(const std::string& text) {
    if (!text.empty()) InputField.Text = text;
}
