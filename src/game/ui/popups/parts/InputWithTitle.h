#pragma once

#include "game/ui/kit/Shake.h"
#include "game/ui/popups/parts/InfoElements.h"

/// A line to write on, for names of up to 16 characters.
class InputWithTitle : public ui::View {
public:
    InputWithTitle();
    ~InputWithTitle() override;

    /// What the player has written in the inputs of the popup that came last, by their numbers.
    static std::vector<std::string> CurrentText();

    void SetData(const InputFieldSettings& settings);
    /// An empty text changes nothing.
    void UpdateData(const std::string& text);
    const std::string& Text() const { return InputField.Text; }
    void DoShakeAnimation() { _shake.Start(); }
    bool IsShaking() const { return _shake.Playing(); }

    ui::Input InputField{this, "input"};

private:
    ui::Button _button{this, "button"};
    Shake _shake{*this};
};
