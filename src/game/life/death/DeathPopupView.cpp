#include "game/core/LocalizationProvider.h"
#include "game/core/StringUtils.h"
#include "game/life/death/DeathPopup.h"
#include "game/model/occupation/EducationService.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/screens/ScreenUtils.h"

#include <set>

std::string DeathScreenSystem::Educations(const Character& character) {
    std::string last = "-";
    for (const auto& [occupation, period] : character.OccupationHistory)
        if (dynamic_cast<const EducationService*>(occupation.get())) last = occupation->Name(nullptr);
    return last;
}

namespace {

/// Everybody who ever became this to the character, each once.
std::string CountRelationships(const DeathPopup& settings, const std::string& relationship) {
    std::set<std::string> people;
    // Such an event tells its kind, who it was, and what they became.
    for (const GroupedTracksData& event : settings.Tracker->EventsOf(LifeEventType::RelationshipChanged))
        if (event.Data.size() >= 3 && event.Data[2].Value == relationship) people.insert(event.Data[1].Value);
    return std::to_string(people.size());
}

class DeathPopupView : public PopupView<DeathPopup> {
    struct Line : ui::Element {
        using Element::Element;
        ui::Text Title{this, "title"}, Value{this, "value"};
    };
    ui::Text _name{this, "name"}, _age{this, "age"};
    PersonIcon _face{this, "face"};
    Line _money{this, "money"}, _job{this, "job"}, _education{this, "education"}, _sexuality{this, "sexuality"},
        _childrens{this, "children"}, _lovers{this, "lovers"}, _enemies{this, "enemies"};
    ui::List _karma{this, "karma"}, _buttons{this, "buttons"};

    void Setup(const std::shared_ptr<DeathPopup>& settings) override {
        PopupView::Setup(settings);
        auto text = [](std::string_view key) { return LocalizationProvider::GetRandom(key); };
        auto fill = [&](Line& line, std::string_view key, std::string_view value) {
            line.Title = text(key);
            line.Value = Extensions::Capitalize(value);
        };
        const Character& character = *settings->Character;
        _name = character.FullName();
        _age = StringUtils::Format(text("death_popup_age_text"), {character.AgeInYears()});
        _face.Initialize(settings->Character);
        fill(_money, "money_parameter", settings->Money);
        fill(_job, "job_parameter",
             character.CurrentOccupation ? character.CurrentOccupation->Name(&character) : text("jobless"));
        fill(_education, "education_parameter", DeathScreenSystem::Educations(character));
        fill(_sexuality, "sexuality_parameter", reflect::NameOf(character.Sexuality));
        _sexuality.Active = ScreenUtils::ShowsSexuality(character);
        fill(_childrens, "children_parameter", DeathScreenSystem::ChildrensCounter(*settings));
        fill(_lovers, "lover_parameter", DeathScreenSystem::LoversCounter(*settings));
        fill(_enemies, "enemy_parameter", DeathScreenSystem::EnemiesCounter(*settings));
        const TwoSidesBarSettings& karma = settings->TwoSidesBarSettings;
        auto& bar = _karma.Add<TwoSidesBarView>();
        bar.SetTwoSidesBarValues(std::abs(karma.Value), karma.Type);
        bar.SetText(karma.Title, karma.LeftText, karma.RightText);
        for (const ActionButtonSettings& button : settings->ActionsSettings) InstantiateActionButton(button, _buttons);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }
};
REGISTER_POPUP_VIEW(DeathPopupView);

} // namespace

std::string DeathScreenSystem::ChildrensCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(FamilyRelationshipType::Kid));
}
std::string DeathScreenSystem::LoversCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(PersonalRelationshipType::Lover));
}
std::string DeathScreenSystem::EnemiesCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(PersonalRelationshipType::Enemy));
}
