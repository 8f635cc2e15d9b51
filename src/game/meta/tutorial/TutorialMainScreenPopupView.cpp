/*
 * Walks a newcomer through four pages, with one button that moves on. Setup fills in all the texts
 * and controls once, and SetStep then only switches on the ones that belong to the current page. A
 * click raises the step and calls SetStep again, until the step passes the last page and the popup
 * is sent away.
 */
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/PopupView.h"

namespace {

/// Hello; this is me; this is my diary; and this makes a year pass.
class TutorialMainScreenPopupView : public PopupView<TutorialMainScreenPopup> {
    // Pages is the count, not a page: reaching it means that the tour is over.
    enum Page { Hello, Myself, Diary, Years, Pages };
    static constexpr double ContinueButtonDelay = 2;

    ui::Element _root{this, "root"};
    PersonIcon _personIcon{this, "face"};
    ParticlesIcon _particlesIcon{this, "stars"};
    ui::Text _title{this, "title"}, _description{this, "description"}, _finish{this, "finish"}, _page{this, "page"};
    // What a page shows of the main screen.
    ui::Element _me{this, "me"};
    ui::Text _name{&_me, "name"}, _years{&_me, "years"};
    ui::List _parameterBars{&_me, "bars"};
    ui::Text _ageLog{this, "diary"}, _ageButton{this, "ageButton"};
    ui::List _buttons{this, "buttons"};
    ActionButtonView* _continueButton = nullptr;
    int _step = Hello;

    static bool IsFirstLayout() { return Vitora::Application::Part() == PartVT::VT1; }
    static std::string Word(const std::string& key) {
        return LocalizationProvider::GetRandom({"meta/TutorialPages"}, key);
    }

    // Has to run before Show, because SetStep reads the name and locks the button that are both
    // made here.
    void Setup(const std::shared_ptr<TutorialMainScreenPopup>& settings) override {
        PopupView::Setup(settings);
        // Neither a tap beside the popup nor the dismiss key closes it, so the way out leads
        // through the pages to Finish.
        IgnoreCloseByDarkBack = IgnoreDismissKey = true;
        Character& character = *settings->Character;
        _personIcon.Initialize(settings->Character);
        _name = character.FullName();
        _ageLog = character.AgeLog.AsString(character);
        _ageButton = CommonText("main_age_plus");
        _finish = Word("fourth_step/finish");
        // The first layout shows the age as text; the other shows bars in its place.
        _years.Active = IsFirstLayout();
        _years = StringUtils::Format("{0}: {1}", {CommonText("parametr_age"), character.AgeInYears()});
        if (!IsFirstLayout()) AddBars(character);
        _continueButton =
            &InstantiateActionButton({.Title = Word("continue"), .Action = [this] { OnClick(); }}, _buttons);
    }

    void AddBars(const Character& character) {
        using enum ParameterType;
        // A type without settings simply gets no bar.
        for (ParameterType type : {Happiness, Health, Smarts, Looks})
            if (const auto* setting = SettingsProvider::Get<StatsSettings>().TryGetParameterSettings(type))
                _parameterBars.Add<ParameterLineBarView>().Setup(type, setting->Name(),
                                                                 character.Parameters->Get(type)->Value() / 100, false);
    }

    void Show() override {
        Active = true;
        SetStep();
        _particlesIcon.StartParticles(ParticleMaterialType::GoldStar);
    }
    void Hide(bool) override { PopupView::Hide(false); }

    void OnClick() {
        // The start popup reports steps 0 and 1, so the count goes on from there: Hello sends 2
        // and Years sends 5. It is sent before the increment, so it names the page being left.
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::TutorialClick, {{"TutorialStep", _step + 2}});
        ++_step;
        SetStep();
    }

    void SetStep() {
        Start(LockContinueButton());
        // Must come before the lookup in Names, which has an entry for the four pages only.
        if (_step >= Pages) return Finish();
        static const std::string Names[] = {"first_step", "second_step", "third_step", "fourth_step"};
        const std::string& name = Names[_step];
        // The greeting is stored under the bare key and has no description; the other pages keep a
        // title and a description below theirs. The character's name is offered to each title.
        _title = StringUtils::Format(Word(_step == Hello ? name : name + "/title"), {*_name.Value});
        _description = _step == Hello ? "" : Word(name + "/description");
        _page = std::to_string(_step);
        _me.Active = _step == Myself;
        _ageLog.Active = _step == Diary;
        _ageButton.Active = _finish.Active = _step == Years;
        DoResultPopupAnimation({&_title, &_description}, _root, PopupSoundType::Open);
    }

    // Runs anew for each page, so a quick double tap cannot skip one.
    engine::Routine LockContinueButton() {
        _continueButton->SetInteractable(false);
        co_await engine::Seconds(ContinueButtonDelay);
        _continueButton->SetInteractable(true);
    }

    /// In the second layout the first year completes the tutorial.
    static void Finish() {
        // Only the first layout is marked here.
        if (IsFirstLayout()) Vitora::Application::MarkTutorialAsComplete();
        Vitora::Model::Instance().Send(HideCurrentPopup{});
    }
};
REGISTER_POPUP_VIEW(TutorialMainScreenPopupView);

} // namespace
