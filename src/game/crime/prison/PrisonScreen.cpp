/*
 * Decides which prison entries the main navigation shows, which of them lead to a screen, and what
 * happens on a click. The entries appear only while the character is in prison. A click on the
 * sentence opens a card built from the prison, the crime and the character's values instead of a
 * screen. When the character enters or leaves prison, an open screen is closed by going home.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/Detention.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/crime/prison/PrisonPopup.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;

namespace {

/// The four doors of a cell, the card of the sentence, and the ways into and out of a job.
class NavigationElementsSingle : public NavigationDoor {
    using Nav = NavigationElementType;
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _moved{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};

public:
    NavigationElementsSingle()
        : NavigationDoor(NavigationBlockType::Main,
                         {Nav::PrisonScreen, Nav::PrisonRelationshipScreen, Nav::PrisonActivitiesScreen,
                          Nav::PrisonAssetsScreen, Nav::Sentence, Nav::FindPrisonJob, Nav::QuitPrisonJob}) {}

    /// No screen of the one life stays open in the other.
    void Run() override {
        // Only crossing the prison wall counts. A transfer between two prisons gives true and
        // true, a change between two outside jobs false and false, and neither sends anyone home.
        // A character without a previous service counts as coming from outside.
        for (ecs::Entity entity : _moved) {
            bool wasInside = dynamic_cast<const Prison*>(entity.At<OccupationChanged>().PreviousService.get());
            auto point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
            if (wasInside != Me()->IsPrisoner() && point && point->Type != Nav::MainScreen)
                Home().Post(NavigationHome{});
        }
    }

    // The assets door is shown in a cell but stays disabled.
    bool IsEnable(Nav type) override { return type != Nav::PrisonAssetsScreen; }
    bool IgnoreChildrenDisplayCheck(Nav) override { return true; }
    // The two job entries exclude each other: with a PrisonJobComponent only quitting is shown,
    // without one only finding. Below MinAge neither appears.
    bool CanDisplay(Nav type) override {
        if (!Me() || Me()->SubLocationType != SubLocationType::Prison) return false;
        if (type != Nav::FindPrisonJob && type != Nav::QuitPrisonJob) return true;
        return static_cast<float>(Me()->AgeInYears()) >= PrisonJobSettings::Get().MinAge &&
               _characters.First().Has<PrisonJobComponent>() == (type == Nav::QuitPrisonJob);
    }
    // For the sentence the card is posted and the result is false, so no screen opens behind it.
    bool OnClick(Nav type) override {
        if (type == Nav::Sentence && MyPrison()) Home().Post(ShowPopup(Card(*MyPrison())));
        return LeadsOn(type);
    }
    // Relies on the base having data for each type registered above. The sentence carries the
    // prison's name as its title.
    std::optional<NavigationButtonData> GetButtonData(Nav type) override {
        auto data = NavigationDoor::GetButtonData(type);
        data->CanTransition = LeadsOn(type);
        if (type == Nav::Sentence && MyPrison()) data->Title = MyPrison()->Name(Me().get());
        return data;
    }

private:
    // Used for both the click and the button's look, so that the two cannot disagree.
    static bool LeadsOn(Nav type) {
        return type != Nav::Sentence && type != Nav::PrisonAssetsScreen && type != Nav::QuitPrisonJob;
    }
    // Null while no character exists; callers check before using it.
    std::shared_ptr<Character> Me() const {
        const auto* character = _characters.First().TryGet<CharacterComponent>();
        return character ? character->Character : nullptr;
    }
    const Prison* MyPrison() const { return Me() ? PrisonOf(*Me()) : nullptr; }

    // Must be called with a character present, since Me() is used without a check; MyPrison()
    // returning a prison ensures that.
    PrisonPopup Card(const Prison& prison) {
        PrisonPopup card;
        card.Title = CommonText("nav_title_id_PrisonScreen");
        card.Icon = GetButtonData(Nav::Sentence)->Icon;
        card.Prisoner = Me();
        // Each date is cut to whole years before the subtraction.
        card.YearsServed = WorldDateModule::CurrentDate().TotalYears() - prison.SentenceDate.TotalYears();
        int term = prison.SentenceTerm().TotalYears();
        // A term of 12 with 5 served leaves 7. For life the value stays empty, which the card
        // takes as its sign.
        if (!prison.LifeSentence()) card.YearsLeft = term - card.YearsServed;

        auto line = [&](const char* title, std::string value) {
            card.InfoTextSettings.push_back({CommonText(title), std::move(value)});
        };
        // For life the count is ignored, so term and remainder show the same words. Otherwise 1
        // takes the singular and everything else, 0 included, the plural.
        auto years = [&](int count) {
            if (prison.LifeSentence()) return CommonText("life_sentence");
            return StringUtils::Format(CommonText(count == 1 ? "prison_year" : "prison_years"), {count});
        };
        line("prison_name", prison.Name(Me().get()));
        if (prison.Configuration.IsForAdults())
            line("prison_security_level_name", prison.Configuration.SecurityLevelName());
        // The line is left out if the character's record holds no crime with this id.
        if (auto crime = Me()->FindCrimeById(prison.CommittedCrimeId))
            line("prison_crime_name", text::UpperFirst(Crimes::NameOf(crime->CrimeType)));
        line("prison_sentence_term", years(term));
        // The 0 is reached only for a life sentence, where years() does not look at it.
        line("prison_remaining_term", years(card.YearsLeft.value_or(0)));

        // These bars show where the prisoner stands now, so they carry no previous value.
        for (auto value : {ParameterType::Dangerous, ParameterType::Authority, ParameterType::Diligence}) {
            float share = Me()->Parameters->Get(value)->NormalizedValue();
            card.InfoBarSettings.push_back(
                {.Title = PrisonBarTitle(value), .Value = share, .InvertValue = value == ParameterType::Dangerous});
        }
        // The button calls back into this system, which therefore has to outlive the popup.
        card.ActionButtonSetting = {.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }};
        return card;
    }
};
REGISTER_SYSTEM(NavigationElementsSingle);

} // namespace
