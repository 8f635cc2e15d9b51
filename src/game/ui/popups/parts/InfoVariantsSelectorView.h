#pragma once

#include "game/ui/popups/parts/InfoElements.h"

class InfoVariantsSelectorItemView : public ui::View {
public:
    ui::Toggle Toggle{this, "toggle"};
};

/// The variants of a popup in a row; at most one is chosen.
class InfoVariantsSelectorView : public ui::View {
public:
    void SetData(std::shared_ptr<InfoVariantsSelector> selector);
    /// The toggles follow what was selected in the record.
    void ShowSelection();

private:
    void Choose(std::size_t place);

    std::shared_ptr<InfoVariantsSelector> _selector;
    ui::List _toggleGroup{this, "variants"};
};
