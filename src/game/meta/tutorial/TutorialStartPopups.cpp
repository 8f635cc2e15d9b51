/*
 * Lets a newcomer choose a first character and starts that life. One view template serves three
 * popup records: its first page offers the choices that ChoicesOf makes from the record, and its
 * second shows generated persons to pick from. Picking one closes the popup, asks for a new world
 * with that person's name and looks, and starts whichever tutorial belongs to the record.
 * Tutorial::Begin decides which of the three is used.
 */
#include "game/core/AnalyticsManager.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/looks/Appearance.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupView.h"

using namespace Components;

namespace {

std::string StartWord(const std::string& key) {
    return LocalizationProvider::GetRandom({"ui/StartScreen"}, "tutorial/" + key);
}

// Works for the two records that have a text for each sex. The VT2 record has neither field and is
// built without it.
template<class Record> Record WithSexes(Record record) {
    record.FirstStepMaleText = Extensions::Capitalize(CommonText("Male"));
    record.FirstStepFemaleText = Extensions::Capitalize(CommonText("Female"));
    return record;
}

/// A button of the first page, and who is on the second page behind it.
struct StartChoice {
    std::string Title;
    std::optional<Genders> Gender; ///< none offers both, by turns
};

template<class Record> std::vector<StartChoice> ChoicesOf(const Record& record) {
    return {{record.FirstStepMaleText, Genders::Male}, {record.FirstStepFemaleText, Genders::Female}};
}
// Overload resolution prefers this plain function to the template above, which could not compile
// for a record without the two texts.
std::vector<StartChoice> ChoicesOf(const TutorialStartPopupVT2& record) { return {{record.FirstStepButtonText, {}}}; }

/// Somebody whom the player could be.
class TutorialPersonButtonView : public ui::View {
    ui::Button _button{this, "button"};
    PersonIcon _personIcon{this, "face"};

public:
    /// The colours go by the place among those of the same sex.
    TutorialPersonButtonView(const std::shared_ptr<Person>& person, int place, std::function<void()> onClick) {
        // Each sex has three colours, and the remainder keeps the index inside the array for any
        // place from 0 up.
        constexpr const char *Men[] = {"sky", "leaf", "coral"}, *Women[] = {"rose", "plum", "sky"};
        _button.Text = person->FullName();
        _button.Color = (person->Gender == Genders::Male ? Men : Women)[place % 3];
        _button.OnClick = std::move(onClick);
        _personIcon.Initialize(person);
    }
};

/// The first thing a newcomer sees. The only way out is into a life.
template<class Record> class TutorialStartView : public PopupView<Record> {
    // Three of a sex matches the three races and the three colours, so no race or colour comes
    // twice within one sex.
    static constexpr int DummyYears = 18, PersonsOfASex = 3;

    ui::Text _logo{this, "logo"}, _title{this, "title"}, _content{this, "content"};
    ui::Element _root{this, "root"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::List _choices{this, "choices"}, _persons{this, "persons"};
    // Kept from Setup, because the title is only needed once a choice has been made.
    std::string _secondStepTitle;

    // The three records share one layout.
    std::string Template() const override { return "TutorialStartPopupView"; }

    // Members of the base are reached through `this->` because the base depends on the template
    // parameter and is not searched otherwise.
    void Setup(const std::shared_ptr<Record>& settings) override {
        PopupView<Record>::Setup(settings);
        this->IgnoreCloseByDarkBack = this->IgnoreDismissKey = true;
        _logo = SettingsProvider::Get<CommonSettings>().Logo;
        _title = settings->FirstStepTitle;
        _content = settings->FirstStepContentText;
        _secondStepTitle = settings->SecondStepTitle;
        _persons.Active = false;
        // The action copies its choice, since the vector is gone after the loop while the button
        // lives on.
        for (const StartChoice& choice : ChoicesOf(*settings))
            this->InstantiateActionButton(
                {.Title = choice.Title, .Action = [this, choice] { ShowPersons(choice.Gender); }}, _choices);
    }

    void Show() override {
        this->Active = true;
        this->DoResultPopupAnimation({&_title, &_choices}, _root, PopupSoundType::Open);
        _particlesIcon.StartParticles(ParticleMaterialType::GoldStar);
    }
    /// At once: the new world takes it away in the same frame.
    void Hide(bool) override { PopupViewBase::Hide(false); }

    // Turns the first page into the second within the same popup. Without a gender it offers both
    // and sends no event for step 0, as nothing has been chosen between.
    void ShowPersons(std::optional<Genders> gender) {
        if (gender)
            AnalyticsManager::Instance().SendCustomEvent(
                GameEvents::TutorialClick, {{"TutorialStep", 0}, {"TutorialGender", reflect::NameOf(*gender)}});
        _title = _secondStepTitle;
        _content.Active = _choices.Active = false;
        _persons.Active = true;
        constexpr Race Races[] = {Race::European, Race::Asian, Race::Nigerian};
        std::vector<ui::Element*> cards;
        // With both sexes there are six cards, men at even and women at odd places. Races go round
        // by threes, so the men at 0, 2 and 4 get European, Nigerian and Asian, and the women at
        // 1, 3 and 5 get Asian, European and Nigerian: each race once per sex. An even number of
        // races would break this.
        for (int i = 0; i < (gender ? 1 : 2) * PersonsOfASex; ++i) {
            auto person = WorldGenerator::GenerateCharacterPreviewPerson(
                DummyYears, gender.value_or(i % 2 == 0 ? Genders::Male : Genders::Female), Races[i % 3]);
            // For both sexes i / 2 gives the place within one sex: cards 0 and 1 are both first, 4
            // and 5 both third. The lambda shares ownership of the person, who would otherwise be
            // gone by the time of the click.
            cards.push_back(
                &_persons.Add<TutorialPersonButtonView>(person, gender ? i : i / 2, [person] { Pick(*person); }));
        }
        this->DoResultPopupAnimation(cards, _root, PopupSoundType::Open);
    }

    // Static, so it relies on no state of the view, which it sends away on the way. The order of
    // the messages matters: close the popup, pass on the choice, ask for the world, then go to the
    // main screen and begin the tutorial.
    static void Pick(const Person& person) {
        auto& model = Vitora::Model::Instance();
        auto& analytics = AnalyticsManager::Instance();
        analytics.SendCustomEvent(
            GameEvents::TutorialClick,
            {{"TutorialStep", 1}, {"TutorialName", person.FullName()}, {"TutorialRace", reflect::NameOf(person.Race)}});
        model.Send(HideCurrentPopup{});
        const auto& look = person.AppearanceState();
        // A clone is handed in, since the look itself goes on into the overrides below.
        look->SetPredefinedAppearance(person.AgeInYears(), look->Clone(false));
        // Goes out ahead of the request for the world that is to use it.
        model.Send(CharacterOverrides{person.FirstName, person.LastName, person.Gender, person.Race, {}, look});
        model.Send(NewWorldRequest{});
        model.Send(NavigationActivateBlock{NavigationBlockType::Main});
        // Decided at compile time by the record. The new tutorial asks for its first step, a
        // request that TutorialSystem spares when it drops those of the last life. The old ones
        // send a request of their own.
        if constexpr (std::is_same_v<Record, NewTutorialStartPopup>) {
            model.Send(TutorialStepStart{TutorialStepType::CharacterParameters});
            EventSystem::Send<Messages::PopupClosed>();
        } else {
            model.Send(TutorialRequest{});
        }
        model.TrackNewCharacterCreation();
        analytics.SendCustomEvent(GameEvents::NewLife);
        analytics.SendCustomEvent(GameEvents::NewLifeClick, {{"CurrentScreen", std::string("Tutorial")}});
    }
};

using TutorialStartPopupView = TutorialStartView<TutorialStartPopup>;
using NewTutorialStartPopupView = TutorialStartView<NewTutorialStartPopup>;
using TutorialStartPopupViewVT2 = TutorialStartView<TutorialStartPopupVT2>;
REGISTER_POPUP_VIEW(TutorialStartPopupView);
REGISTER_POPUP_VIEW(NewTutorialStartPopupView);
REGISTER_POPUP_VIEW(TutorialStartPopupViewVT2);

} // namespace

// The new tutorial takes precedence in either part. It sends no popup from here: TutorialSystem
// answers the CreateCharacter request with one, provided that step is not completed yet.
void Tutorial::Begin() {
    auto& model = Vitora::Model::Instance();
    if (Vitora::Application::UseNewTutorial())
        model.Send(TutorialStepStart{TutorialStepType::CreateCharacter});
    else if (Vitora::Application::Part() == PartVT::VT1)
        model.Send(ShowPopup(OldStartPopup(), true));
    else
        model.Send(ShowPopup(OldStartPopupVT2(), true));
}

// Takes its texts from the common ones, unlike the two old popups, which read those of the start
// screen.
NewTutorialStartPopup Tutorial::NewStartPopup() {
    return WithSexes(NewTutorialStartPopup{.FirstStepTitle = CommonText("tutorial_first_step_title"),
                                           .FirstStepContentText = CommonText("tutorial_first_step_content"),
                                           .SecondStepTitle = CommonText("tutorial_second_step_title")});
}

TutorialStartPopup Tutorial::OldStartPopup() {
    return WithSexes(TutorialStartPopup{.FirstStepTitle = StartWord("first_step/title"),
                                        .FirstStepContentText = StartWord("first_step/content"),
                                        .SecondStepTitle = StartWord("second_step/title")});
}

// Shares the first title with the other old popup; the remaining keys end in vt2.
TutorialStartPopupVT2 Tutorial::OldStartPopupVT2() {
    return {.FirstStepTitle = StartWord("first_step/title"),
            .FirstStepContentText = StartWord("first_step/content/vt2"),
            .FirstStepButtonText = StartWord("first_step/button/vt2"),
            .SecondStepTitle = StartWord("second_step/title/vt2")};
}
