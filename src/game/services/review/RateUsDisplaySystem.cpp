/*
 * Leads a player from the question for stars to the store or to a feedback form, and then to
 * thanks. A RateUsDisplayProcess on the character starts it; from there the callbacks of the
 * popups drive each step, and the popups share one queue. FinishProcess ends every path by closing
 * that queue and removing the component. The feedback form does not call it itself but leaves that
 * to the thanks popup.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "engine/platform/Reporting.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/review/RateUs.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

/// Asks for stars. Many lead to the store, few to the question why.
class RateUsDisplaySystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, RateUsDisplayProcess>> _processes{this};
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _globalStates{this};
    // New for each question and kept until FinishProcess, so the form and the thanks join the
    // queue of the first popup.
    std::string _popupQueueId;
    /// Who asks; their life may be over before the answer.
    std::shared_ptr<Person> _asking;

public:
    void Run() override {
        for (ecs::Entity character : _processes) {
            // The component stays through many runs while the player decides. Started lets only
            // the first of them count the display and open the popup.
            if (std::exchange(character.At<RateUsDisplayProcess>().Started, true)) continue;
            ++State().DisplayCount;
            _asking = character.At<CharacterComponent>().Character;
            ShowRateUsPopup();
        }
    }

private:
    RateUsState& State() const { return _globalStates.First().At<GlobalStateComponent>().RateUsState; }
    static std::string Word(const std::string& key) {
        return LocalizationProvider::GetRandom(RateUsTexts, "rate_us/contact_us/" + key);
    }
    template<class Record> void Queue(Record popup) const {
        popup.IgnoreCloseByDarkBack = true;
        PopupQueueManager::Instance().AddPopup(_popupQueueId, ShowPopup(std::move(popup), true));
    }

    void ShowRateUsPopup() {
        // The id and its queue must exist before Queue adds a popup to them.
        _popupQueueId = engine::Single<engine::Random>().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(_popupQueueId, PopupQueueOrder::RateUs);
        RateUsPopup popup;
        popup.Character = _asking;
        // Places count from 0, so 3 and 4, which are four and five stars, go to the store, and
        // three stars or fewer to the form. One is added for the report, which leaves 0 free to
        // mean "maybe later".
        popup.RateClick = [this](int star) {
            star > 2 ? LaunchReview() : ShowFeedbackPopup();
            Answered(star + 1, false);
        };
        popup.Cancel = [this](bool withoutAnimation) {
            // The count is raised before it is compared and lives in the global state, so it runs
            // on from one question to the next. The first refusal makes it 1 and ends the process;
            // the second makes it 2 and opens the form, as do later ones.
            ++State().MaybeLaterCount < 2 ? FinishProcess() : ShowFeedbackPopup();
            Answered(0, withoutAnimation);
        };
        Queue(std::move(popup));
    }

    void Answered(int stars, bool withoutAnimation) {
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::RateUsPopup,
                                                     {{"Rate", stars}, {"MaybeLater", stars == 0}});
        Home().Post(HideCurrentPopup{withoutAnimation});
    }

    void LaunchReview() {
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::InAppReviewLaunch);
        engine::Single<engine::InAppReviewBase>().Launch();
        // Set as soon as the launch has been asked for, without waiting for what the player does
        // there.
        State().ResultReceived = true;
        FinishProcess();
    }

    /// It is left only by sending it.
    void ShowFeedbackPopup() {
        DefaultPopup form{.HeaderText = Word("title"),
                          .ContentText = Word("description"),
                          .Icon = SettingsProvider::Get<Icons>().IconOf(NavigationElementType::SendReport),
                          .CloseButtonActive = false};
        // Each word serves three times: as the toggle's id, as the key of its title among the
        // texts, and after "feedback_" as the name in the report. Renaming one changes all three.
        for (const char* reason : {"lagging", "crashing", "boring", "ugly", "too_much_ads", "add_depth",
                                   "add_relationships", "add_professions", "add_appearance"})
            form.ToggleSettings.push_back(
                {.Id = reason, .Title = Word(reason), .Changed = [](DefaultPopupView& view, const std::string&, bool) {
                     AllowSending(view);
                 }});
        // The cast holds because this action belongs to a DefaultPopup, whose view is a
        // DefaultPopupView.
        form.ActionsSettings = {{.Title = Word("send"), .ActionWithInstance = [this](PopupViewBase& view) {
                                     SendFeedback(static_cast<DefaultPopupView&>(view));
                                 }}};
        // The dismiss key is shut off here, beside the close button above and the dark background
        // in Queue. AllowSending has to run once now, because Changed has not been called yet and
        // the button must start disabled.
        form.SetupComplete = [](DefaultPopupView& view) {
            view.IgnoreDismissKey = true;
            AllowSending(view);
        };
        Queue(std::move(form));
    }

    // Runs again on each change, so unticking the last reason disables the button once more.
    static void AllowSending(DefaultPopupView& form) {
        form.FindOf<ActionButtonView>()->SetInteractable(
            std::ranges::any_of(form.ToggleButtons, [](const ToggleButton* reason) { return *reason->Toggle.On; }));
    }

    void SendFeedback(const DefaultPopupView& form) {
        State().ResultReceived = true;
        Home().Post(HideCurrentPopup{});
        AnalyticsManager::Parameters reasons;
        // Reasons left unticked are reported too, as false. With only "lagging" ticked,
        // feedback_lagging is true and the other eight are false.
        for (const ToggleButton* reason : form.ToggleButtons) reasons["feedback_" + reason->Id] = *reason->Toggle.On;
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::UserFeedback, std::move(reasons));

        ThanksPopup thanks;
        // Taken while _asking is still set; FinishProcess releases it only when the thanks are
        // closed. The popup holds its own share of the person.
        thanks.Character = _asking;
        thanks.Close = [this](bool withoutAnimation) {
            FinishProcess();
            Home().Post(HideCurrentPopup{withoutAnimation});
        };
        // Copies Close, so it has to come after Close is assigned. Confirming thus ends the
        // process in the same way, with the animation.
        thanks.Confirm = [close = thanks.Close] { close(false); };
        Queue(std::move(thanks));
    }

    void FinishProcess() {
        PopupQueueManager::Instance().MarkAsComplete(_popupQueueId);
        // Without the component the character can be given a new one later, whose Started is false
        // again, and so be asked another time.
        for (ecs::Entity character : _processes) character.Remove<RateUsDisplayProcess>();
        _asking.reset();
    }
};
REGISTER_SYSTEM(RateUsDisplaySystem);

} // namespace
