/*
 * Lets a select panel choose a person's race and a slider the skin colour. Setup only displays the
 * present state; once Activate has connected the handlers, a new race is stored in the person, the
 * slider is refilled with that race's colours and the first is applied. Setup must come before any
 * use of the controls, since the handlers read the person without a null check.
 */
#include "game/life/start/ChangeRace.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceState2D.h"

#include <algorithm>

void OfferRaces(SelectPanel& selectPanel, Race selected, const std::string& title) {
    SelectPanel::Items items;
    int own = 0;
    for (Race race : reflect::ValuesOf<Race>()) {
        // The place is taken before the item is added, so the first race has place 0 and the
        // number 1.
        int place = static_cast<int>(items.size());
        if (race == selected) own = place;
        items.push_back(std::make_shared<SelectItem<Race>>(StringUtils::Format("{0} {1}", {title, place + 1}), race));
    }
    selectPanel.Setup(std::move(items), own);
}

void ChangeRace::Activate() {
    if (std::exchange(_isActive, true)) return;
    _selectPanel.ItemChanged = [this](const auto&) { OnRaceChanged(); };
    _slider.ValueChanged = [this](int index) { TryUpdateSkinColor(index); };
}

void ChangeRace::Deactivate() {
    // Handlers are cleared only by the picker that is active, so those of another one on the same
    // controls survive.
    if (!std::exchange(_isActive, false)) return;
    _selectPanel.ItemChanged = nullptr;
    _slider.ValueChanged = nullptr;
}

AppearanceState2D* ChangeRace::Look() const {
    return dynamic_cast<AppearanceState2D*>(_person->AppearanceState().get());
}

std::vector<appearance::Color> ChangeRace::SkinColors() const {
    return appearance::LookBook::Current().Colors().Get(ColorGroupType::Skin, _person->Race);
}

void ChangeRace::Setup(std::shared_ptr<Person> person, const std::string& selectPanelTitle) {
    _person = std::move(person);
    OfferRaces(_selectPanel, _person->Race, selectPanelTitle);

    auto colors = SkinColors();
    const AppearanceState2D* look = Look();
    auto skin = look ? look->CurrentSet().TryGetColor(ColorGroupType::Skin) : std::nullopt;
    // Without a skin colour nothing matches, and the slider shows place 0 while the look stays
    // unwritten.
    auto worn = std::ranges::find_if(colors, [&](const auto& color) { return skin && LooksSame(color, *skin); });
    _slider.Setup(worn == colors.end() ? 0 : static_cast<int>(worn - colors.begin()), colors,
                  LocalizationProvider::GetRandom("color"));
}

void ChangeRace::OnRaceChanged() {
    auto item = _selectPanel.GetSelectItem<Race>();
    if (!item) return;
    // The race has to be stored first, because SkinColors reads it from the person.
    _person->Race = item->Item;
    _slider.Setup(0, SkinColors(), LocalizationProvider::GetRandom("color"));
    TryUpdateSkinColor(0);
    _person->AppearanceChanged(); // features differ also where the skin does not
}

void ChangeRace::TryUpdateSkinColor(int index) {
    AppearanceState2D* look = Look();
    auto colors = SkinColors();
    auto skin = look ? look->CurrentSet().TryGetColor(ColorGroupType::Skin) : std::nullopt;
    // An empty skin also covers a missing look, so look is not null below. A look without a skin
    // colour is not given one.
    if (!skin || index < 0 || index >= static_cast<int>(colors.size())) return;
    const auto& color = colors[static_cast<std::size_t>(index)];
    if (!LooksSame(*skin, color)) look->CurrentSet().SetColor(ColorGroupType::Skin, color);
}
