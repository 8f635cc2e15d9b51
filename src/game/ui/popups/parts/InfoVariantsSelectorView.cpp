/*
 * Shows the variants of a selector as toggles and passes presses on to the record. Toggle n stands
 * for variant n. The selection itself lives in the variants, and after each press ShowSelection
 * copies it back to the toggles.
 */
#include "game/ui/popups/parts/InfoVariantsSelectorView.h"

void InfoVariantsSelectorView::SetData(std::shared_ptr<InfoVariantsSelector> selector) {
    _selector = std::move(selector);
    for (std::size_t i = 0; i < _selector->Variants.size(); ++i) {
        auto& item = _toggleGroup.Add<InfoVariantsSelectorItemView>();
        item.Toggle.Text = _selector->Variants[i]->Text;
        item.Toggle.OnChange = [this, i](bool) { Choose(i); };
    }
    ShowSelection();
}

void InfoVariantsSelectorView::ShowSelection() {
    for (std::size_t i = 0; i < _selector->Variants.size(); ++i)
        static_cast<InfoVariantsSelectorItemView&>(*_toggleGroup.Children()[i]).Toggle.On =
            _selector->Variants[i]->IsSelected;
}

void InfoVariantsSelectorView::Choose(std::size_t place) {
    const auto& variants = _selector->Variants;
    if (!variants[place]->IsSelected) {
        // The old variant is deselected first, so its OnDeselected has run before the OnSelected
        // of the new one.
        for (const auto& variant : variants)
            if (variant->IsSelected) variant->SetSelected(false);
        variants[place]->SetSelected(true);
    }
    ShowSelection(); // a second press on the chosen one changes nothing
}
