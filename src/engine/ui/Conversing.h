#pragma once
#include "engine/ui/Controls.h"

// The two controls that a conversation needs beyond the plain ones.
namespace ui {

/// An input of several lines, which the player hands in with the key for it.
class TextArea : public Input {
public:
    using Input::Input;
    std::function<void(const std::string&)> OnSubmit;

    bool Submit() {
        return Act([this] {
            if (auto submit = OnSubmit) submit(std::string(Text));
        });
    }
};

/// A list that is read from its end. Pulling at its top asks for what came before.
class History : public List {
public:
    using List::List;
    std::function<void()> OnPullAtTop;
};

} // namespace ui
