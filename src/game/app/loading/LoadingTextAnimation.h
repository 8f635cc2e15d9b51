#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"

/// A line that says what the game is busy with: every few seconds another text slides in from the right.
class LoadingTextAnimation : public ui::Text {
public:
    LoadingTextAnimation(Element* parent, std::string name, LocalizedText localizedText)
        : Text(parent, std::move(name)), _localizedText(std::move(localizedText)) {
        Active = false;
    }
    /// Begins; the texts have to be loaded.
    void InitText();

private:
    LocalizedText _localizedText;
    std::vector<std::string> _shuffleTextList;
    std::size_t _iterator = 0;
};
