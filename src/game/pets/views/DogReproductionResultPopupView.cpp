/*
 * Fills a popup with one row for each entry in the record's DogsReproductionSetting list. A row
 * copies its pictures and texts from its entry once, while it is being constructed, and keeps no
 * link to it.
 */
#include "game/pets/DogReproduction.h"
#include "game/ui/popups/ResultPopupView.h"

namespace {

class DogsReproductionView : public ui::View {
public:
    explicit DogsReproductionView(const DogsReproductionSettings& parent) {
        _icon.Picture = parent.Icon;
        _trophy.Picture = parent.TrophyIcon;
        _role = parent.Parent;
        _name = parent.Name;
        _breed = parent.Breed;
        _info = parent.InfoText;
    }

private:
    ui::Image _icon{this, "icon"}, _trophy{this, "trophy"};
    ui::Text _role{this, "role"}, _name{this, "name"}, _breed{this, "breed"}, _info{this, "note"};
};

class DogReproductionResultPopupView : public ResultPopupView {
public:
    using Record = DogReproductionResultPopup;

    void Setup(const std::shared_ptr<ResultPopup>& settings) override {
        ResultPopupView::Setup(settings);
        // The static_cast checks nothing, so settings has to be a DogReproductionResultPopup. An
        // empty list adds no rows.
        for (const auto& parent : static_cast<const Record&>(*settings).DogsReproductionSetting)
            _parents.Add<DogsReproductionView>(parent);
    }

private:
    ui::List _parents{this, "parents"};
};
REGISTER_POPUP_VIEW(DogReproductionResultPopupView);

} // namespace
