/*
 * Runs the new tutorial as a chain of entities: a request waits until its control can be lit,
 * becomes the shown step, and ends with a tap on the dark mask. The tap comes as an event and only
 * records the end; the next run carries out what the step leads to. Completed steps are kept in
 * one list that is consulted before anything is requested or shown. If a shown step is
 * interrupted, it turns back into a request. Two rules at the top of Run also serve the old
 * tutorials.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ui/Stage.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/main/MainScreenNavButton.h"
#include "game/meta/tutorial/TutorialCourse.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/QuietScreen.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace {

/// Shows a newcomer round, one control at a time. It only walks the table of `TutorialRow`.
class TutorialSystem : public ecs::System, public EventListener {
    using Application = Vitora::Application;
    using Step = TutorialStepType;
    using Ending = TutorialRow::Ending;
    static constexpr int FramesAfterAYear = 10; ///< in which its popups come

    ecs::Filter<ecs::Inc<TutorialStepStart>> _requests{this};
    ecs::Filter<ecs::Inc<TutorialComponent>> _shown{this};
    ecs::Filter<ecs::Inc<TutorialStepEnd>> _ended{this};
    ecs::Filter<ecs::Inc<TutorialCompletedSteps>> _completed{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    // A character whose death is in process does not count, so Me() gives null then and no step is
    // shown.
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<DeathProcess>> _living{this};
    ecs::Filter<ecs::Inc<OccupationChanged>> _occupationChanges{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorlds{this};
    ecs::Filter<ecs::Inc<DynastyStarted>> _heirs{this};

    bool _useNewTutorial = false;
    // Runs since the last year or the last tap, counted no further than one past FramesAfterAYear.
    int _counter = 0;
    // Outlives the shown step on purpose: TutorialEndActions still needs it to find what the
    // tapped control leads to.
    ui::Ref<ui::Element> _lit;

public:
    void Init() override {
        // Read once, so a later change of the config has no effect on this system.
        _useNewTutorial = Application::UseNewTutorial();
        // Completed() takes the first such entity without a check, so one has to exist before any
        // step is looked up or marked.
        if (_completed.Empty()) Home().Post(TutorialCompletedSteps{});
        if (SettingsProvider::Get<CommonSettings>().SkipTutorial) FinishAllTutorial();
        EventSystem::Subscribe<Messages::DarkMaskClick>(this, &TutorialSystem::FinishCurrentTutorialStep);
    }

    void Run() override {
        if (!_years.Empty() && !Application::GetTutorialState()) Application::MarkTutorialAsComplete();
        // Prison finishes the tutorial for good. This and the line above come before the return
        // because they hold for the old tutorials too.
        if (!_occupationChanges.Empty() && Me() && Me()->IsPrisoner()) FinishAllTutorial();
        if (!_useNewTutorial) return;
        // The order matters. Ended steps first ask for their successors, and an interrupted one
        // goes back among the requests. Those of a past life are then dropped before the
        // conditions add new ones, which would otherwise be lost with them. Showing comes last and
        // sees the result.
        TutorialEndActions();
        GiveWay();
        if (!_newWorlds.Empty() || !_heirs.Empty()) DropRequestsOfLastLife();
        CheckTutorialCondition();
        StartTutorialStep();
    }

private:
    std::shared_ptr<Character> Me() const {
        const ecs::Entity me = _living.First();
        return me ? me.At<CharacterComponent>().Character : nullptr;
    }
    static const TutorialSettings* SettingsOf(Step step) {
        return SettingsProvider::Get<TutorialSettingsList>().GetStepSettings(step);
    }
    // The name of the running part, uncapitalized, is put after the stem, so one stem leads to a
    // separate text for each part.
    static std::string Word(const std::string& stem) {
        return CommonText(stem + "_" + Extensions::UnCapitalize(reflect::NameOf(Application::Part())));
    }
    ActionButtonSettings OkButton() const {
        return {.Title = CommonText("Ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }};
    }

    // ---- what is done

    std::vector<Step>& Completed() const {
        return _completed.First().At<TutorialCompletedSteps>().TutorialCompletedStepsList;
    }
    bool TutorialStepIsEnded(Step step) const { return std::ranges::count(Completed(), step) > 0; }
    // Keeps the list free of duplicates, so it is harmless to complete a step twice.
    void Complete(Step step) {
        if (!TutorialStepIsEnded(step)) Completed().push_back(step);
    }
    // Goes through the whole enum, so it also covers steps without a row, such as Mature.
    void FinishAllTutorial() {
        for (Step step : reflect::ValuesOf<Step>()) Complete(step);
    }

    // ---- what is due

    void Request(Step step) {
        // One request per step is enough. CheckTutorialCondition relies on this, as it may ask for
        // the same step in each run.
        for (ecs::Entity request : _requests)
            if (request.At<TutorialStepStart>().StepType == step) return;
        Home().Post(TutorialStepStart{step});
    }

    void RequestNext(Step step) {
        for (const TutorialRow& row : TutorialRow::All())
            if (row.After == step) Request(row.Step);
    }

    /// That for the very first step comes with the new life.
    void DropRequestsOfLastLife() {
        for (ecs::Entity request : _requests)
            if (request.At<TutorialStepStart>().StepType != Step::CharacterParameters) request.Destroy();
    }

    void CheckTutorialCondition() {
        // Holds steps back while the popups of the new year come up.
        if (!_years.Empty()) _counter = 0;
        const auto me = Me();
        if (!me) return;
        const bool birthday = !_years.Empty();
        const int age = me->AgeInYears();
        if (birthday && age == AdultAge && !TutorialStepIsEnded(Step::Mature)) ShowAdulthood(me);
        for (const TutorialRow& row : TutorialRow::All()) {
            if (TutorialStepIsEnded(row.Step)) continue;
            // A row of a list is due as soon as the step before it is done: Relationships2 follows
            // Relationships1 without a birthday. Otherwise the year must have just passed and the
            // age must match, as with Occupation at 5. A row without an age equals no age, which
            // leaves CharacterParameters and TheAgeButton to be requested elsewhere.
            if (row.LightsARow() ? TutorialStepIsEnded(*row.After) : birthday && row.Age == age) Request(row.Step);
        }
    }

    void ShowAdulthood(const std::shared_ptr<Character>& me) {
        PopupExtensions::PopupNpcInfo(Home(), {.Header = Word("tutorial_step9_header"),
                                               .Content = Word("tutorial_step9_content"),
                                               .Person = me,
                                               .AnimationType = AnimationType::IdleNeutralHappy,
                                               .ActionButtonSettings = {OkButton()},
                                               .HapticTypes = HapticPattern::MediumImpact});
    }

    // ---- showing a step

    void StartTutorialStep() {
        // Climbs to 11 and stays there, so it cannot overflow. TryShow wants more than 10: after a
        // reset to 0 the first run makes it 1, and the eleventh is the first that may show a step.
        _counter = std::min(_counter, FramesAfterAYear) + 1;
        for (ecs::Entity request : _requests) {
            const Step step = request.At<TutorialStepStart>().StepType;
            const TutorialRow* row = TutorialRow::Of(step);
            if (TutorialStepIsEnded(step)) {
                // Who quit after the first step goes on with the second.
                if (row && row->End == Ending::NextStep) RequestNext(step);
            } else if (!_shown.Empty()) {
                continue;
            } else if (step == Step::CreateCharacter) {
                // This step lights nothing; its popup is all there is to it.
                Home().Post(ShowPopup(Tutorial::NewStartPopup(), true));
            } else if (row && SettingsOf(step) && !TryShow(*row, *SettingsOf(step))) {
                continue; // it waits, and holds up nobody
            }
            // Reached when the step is shown or done, and also when it has no row or no settings
            // in the running part, as such a request could never be met.
            request.Destroy();
        }
    }

    // Changes nothing until all conditions hold, so a request can be tried again in each run. True
    // means that the step is on the screen.
    bool TryShow(const TutorialRow& row, const TutorialSettings& settings) {
        const auto me = Me();
        if (_counter <= FramesAfterAYear || !me || (row.ForAdults && !Adults(*me)) || !ScreenUtils::IsQuiet())
            return false;
        ui::Element* control =
            row.LightsARow() ? FindRow(row) : engine::Single<ui::Stage>().FindTagged(settings.ParentTag);
        // A control that stands for a place must be open, or the tap would lead nowhere.
        // TheAgeButton and its like have no entry and need no such test.
        if (!control || (row.Entry && !OpenPointOf(*control))) return false;
        // A row found by type has to be tagged first, because the mask below is given the tag and
        // not the control.
        control->Tag = settings.ParentTag;
        _lit = control;

        DarkMaskableTextContent text{settings.TextPosition, Word(settings.HeaderText), Word(settings.BodyText)};
        if (row.Step == Step::CharacterParameters) {
            text.HeaderText = StringUtils::Format(text.HeaderText, {me->FullName()});
            if (Application::Part() == PartVT::VT1)
                engine::Single<ui::Stage>().Root().Each<ParameterBarAnimation>(&ParameterBarAnimation::StartAnimation);
        }
        // Only this step's text has a place for the person whom the player is visiting.
        if (const auto npc = Vitora::Model::Instance().GetLastNpcFromNavChain();
            npc && row.Step == Step::Relationships3)
            text.BodyText = StringUtils::Format(text.BodyText, {ScreenUtils::AtHome(*npc, npc->GetFirstName())});
        DarkMaskableController::Setup(settings.ParentTag, settings.Scale, settings.CharacterFaceMask, text);
        Home().Post(TutorialComponent{row.Step});
        return true;
    }

    /// The first open row of its type, on the screen that the step before has led to.
    static ui::Element* FindRow(const TutorialRow& row) {
        const auto here = Vitora::Model::Instance().GetCurrentNavPoint();
        Screen* screen = ScreenManager::Instance().CurrentScreen();
        if (!screen || !here || here->Type != TutorialRow::Of(*row.After)->Entry) return nullptr;
        ui::Element* found = nullptr;
        // Each goes on after a match, so the test of `found` keeps the first.
        screen->Each<NavigationButton>([&](NavigationButton& button) {
            if (!found && button.Point()->Type == row.Entry && button.Reachable() && OpenPointOf(button))
                found = &button;
        });
        return found;
    }

    /// What a row or a door leads to; none while it is locked.
    static std::shared_ptr<NavigationPoint> OpenPointOf(const ui::Element& control) {
        std::shared_ptr<NavigationPoint> point;
        if (const auto* row = dynamic_cast<const NavigationButton*>(&control)) point = row->Point();
        if (const auto* door = dynamic_cast<const MainScreenNavButton*>(control.Parent())) point = door->Point();
        return point && point->Element->IsEnable(point->Type) ? point : nullptr;
    }

    /// A popup has come, or the control has gone: the step waits for its turn again.
    void GiveWay() {
        if (_shown.Empty() || (_lit && _lit->ActiveInHierarchy() && !PopupViewManager::Instance().HasOpened())) return;
        DarkMaskableController::Disable();
        Request(_shown.First().At<TutorialComponent>().StepType);
        _shown.First().Destroy();
    }

    // ---- ending a step

    void FinishCurrentTutorialStep() {
        for (ecs::Entity shown : _shown) {
            const Step step = shown.At<TutorialComponent>().StepType;
            DarkMaskableController::Disable();
            Home().Post(TutorialStepEnd{step});
            Complete(step);
            shown.Destroy();
            // Not in this system's run: the year would be removed before any rule has seen it.
            if (TutorialRow::Of(step)->End == Ending::NextYear) Vitora::Model::Instance().NextIteration();
        }
    }

    void TutorialEndActions() {
        for (ecs::Entity ended : _ended) {
            // Refers to the static table and not to the entity, so it stays good after the entity
            // is destroyed.
            const TutorialRow& row = *TutorialRow::Of(ended.At<TutorialStepEnd>().StepType);
            ended.Destroy();
            _counter = 0; // what the tap brings about comes before the next step
            if (row.End == Ending::NextStep) RequestNext(row.Step);
            // The tap fell on the mask, so the click on the control beneath is made up for here.
            // If the control has been locked since, nothing opens.
            if (const auto point = row.Entry && _lit ? OpenPointOf(*_lit) : nullptr)
                Home().Post(NavigationPointClick{point});
            // Only Assets3 ends this way. It had settings when it was shown, which is why they are
            // dereferenced without a test.
            if (row.End == Ending::TapAndTell) TellOfShops(*SettingsOf(row.Step));
        }
    }

    void TellOfShops(const TutorialSettings& settings) {
        Home().Post(ShowPopup(ResultPopup{.HeaderText = Word("tutorial_step7_header2"),
                                          .ContentText = Word("tutorial_step7_content4"),
                                          .Icon = settings.PopupSprite,
                                          .ActionsSettings = {OkButton()}}));
    }
};
REGISTER_SYSTEM(TutorialSystem);

} // namespace
