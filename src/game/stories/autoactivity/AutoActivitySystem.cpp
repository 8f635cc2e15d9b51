/*
 * Drives the popup steps from request to finish. A start request becomes a `Running` entity, whose
 * popup is queued whenever the step's state differs from the one applied last. Presses and changes
 * find their step through the popup's owner id, and a choice either ends the step, moves it to its
 * result or first waits for a video. Every path that ends a running step here goes through
 * `Finish`, except when its instance has already ended. Then the entity is simply removed.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/services/RewardVideo.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/autoactivity/AutoActivityStep.h"
#include "game/stories/interactivity/InteractivityComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/ResultPopup.h"

#include <algorithm>
#include <sstream>

using namespace Components;

REGISTER_ONE_FRAME_AS(AutoActivity::Request::Start, "AutoActivity.Request.Start");

namespace AutoActivity {
namespace {

/// Runs the popup steps: shows question and result, takes the answer, and puts a video before the choices that ask
/// for one.
class AutoActivitySystem : public ecs::System {
    using Running = Entity::AutoActivity;

    ecs::Filter<ecs::Inc<Request::Start>> _requests{this};
    ecs::Filter<ecs::Inc<Running>> _steps{this};
    // A video without a status is free to be asked for; once it has one, it belongs to
    // `_claimedVideos`.
    ecs::Filter<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>> _freeVideos{this};
    ecs::Filter<ecs::Inc<RewardVideo, RewardVideoStatus>> _claimedVideos{this};
    ecs::Filter<ecs::Inc<PopupButtonClick>> _clicks{this};
    ecs::Filter<ecs::Inc<PopupDropdownValueChanged>> _dropdownChanges{this};
    ecs::Filter<ecs::Inc<PopupSliderValueChanged>> _sliderChanges{this};

public:
    void Run() override {
        // Comes first, so that the answers handled below don't reach a step whose instance is
        // over.
        for (ecs::Entity entity : _steps)
            if (StepOf(entity).Interactivity().HasEnded()) entity.Destroy();
        for (ecs::Entity video : _claimedVideos)
            OnRewardAdCallback(video.At<RewardVideo>().ID, video.At<RewardVideoStatus>().VideoSuccess);
        for (ecs::Entity request : _requests) Start(request.At<Request::Start>().Configuration);
        // A press in a popup that belongs to no running step gives an empty entity and is passed
        // over.
        for (ecs::Entity event : _clicks)
            if (const auto& click = event.At<PopupButtonClick>(); ecs::Entity entity = OwnerOf(click.Sender))
                OnPopupButtonClick(entity, click.Id);
        for (ecs::Entity event : _dropdownChanges)
            if (const auto& change = event.At<PopupDropdownValueChanged>(); ecs::Entity entity = OwnerOf(change.Sender))
                StepOf(entity).OnDropdownChanged(change.Id, change.Value);
        for (ecs::Entity event : _sliderChanges)
            if (const auto& change = event.At<PopupSliderValueChanged>(); ecs::Entity entity = OwnerOf(change.Sender))
                StepOf(entity).OnSliderChanged(change.Id, change.Value);
        // Comes last, so a step started or answered in this run has its next popup queued in the
        // same run.
        for (ecs::Entity entity : _steps) ShowNewState(entity);
    }

private:
    static Configuration& StepOf(ecs::Entity entity) { return *entity.At<Running>().Configuration; }

    // Returns the first match, so it relies on an instance having one running step at a time. A
    // sender that is gone gives an empty entity.
    ecs::Entity OwnerOf(const ui::Ref<PopupViewBase>& popup) const {
        for (ecs::Entity entity : _steps)
            if (popup && popup->OwnerId == StepOf(entity).Interactivity().UniqInstanceId()) return entity;
        return {};
    }

    void Start(const std::shared_ptr<Configuration>& step) {
        if (step->Interactivity().HasEnded()) return;
        // The entity is made before the conditions are asked, because `Finish` needs one even for
        // a step that ends unseen.
        ecs::Entity entity = Home().Post(Running{step});
        if (!step->CanStart() || !step->TryChangeState(State::StartPopup)) Finish(entity);
    }

    void ShowNewState(ecs::Entity entity) {
        Configuration& step = StepOf(entity);
        // Stores the current state and compares the previous one with it. `Empty` against
        // `StartPopup` builds the question; on the next run both are `StartPopup` and nothing
        // happens.
        if (std::exchange(entity.At<Running>().AppliedState, step.State()) == step.State()) return;
        ShowPopup popup;
        if (step.State() == State::StartPopup) {
            popup = ShowPopup(step.GetStartPopupConfiguration());
            // Asked later, when the step may already be gone, hence the tests of `entity`. If the
            // step still runs but no longer fits, it is finished here, as no answer will come to
            // end it.
            popup.StillFits = [this, entity] {
                if (entity && StepOf(entity).StillFits()) return true;
                if (entity) Finish(entity);
                return false;
            };
        } else {
            popup = ShowPopup(step.GetResultPopupData());
        }
        const std::string& queueId = step.Interactivity().QueueId();
        // The queue has to exist before a popup is added. Question and result use the same one.
        PopupQueueManager::Instance().CreateQueueIfNotExist(queueId, PopupQueueOrder::Default);
        PopupQueueManager::Instance().AddPopup(queueId, std::move(popup));
    }

    void OnPopupButtonClick(ecs::Entity entity, const std::string& id) {
        Configuration& step = StepOf(entity);
        // The result's choices are looked up first: one of them just closes the popup and ends the
        // step. Ids not found there belong to the question.
        if (step.ChoiceIsFinish(id)) {
            Home().Post(HideCurrentPopup{});
            Finish(entity);
        } else if (step.ChoiceIsRewardAd(id)) {
            TryShowRewardAd(entity.At<Running>(), id);
        } else {
            TakeChoice(entity, id);
        }
    }

    void TakeChoice(ecs::Entity entity, const std::string& id) {
        Configuration& step = StepOf(entity);
        // A second press in the same frame, or a video that ends after another choice was taken.
        if (step.State() != State::StartPopup) return;
        // No result means the choice was not taken, so the popup stays and can be answered again.
        auto result = step.OnChoiceSelected(id);
        if (!result) return;
        Home().Post(HideCurrentPopup{});
        // `FinishResult` skips the state change and ends the step at once. Otherwise the step
        // moves on to its result, and `ShowNewState` builds that popup.
        if (result == ChoiceResult::FinishResult || !step.TryChangeState(State::ResultPopup)) Finish(entity);
    }

    void TryShowRewardAd(Running& running, const std::string& choiceId) {
        bool isPending = running.RewardId && !running.RewardId->empty();
        // While a video is awaited or none is free, the press has no effect and the question stays
        // open.
        if (isPending || _freeVideos.Empty()) return;
        running.ButtonClickId = choiceId;
        // The request carries no id, so the video's own id is remembered to recognise its answer.
        running.RewardId = _freeVideos.First().At<RewardVideo>().ID;
        Home().Post(ShowRewardVideoRequest{});
    }

    void OnRewardAdCallback(const std::string& rewardId, VideoShowSuccess status) {
        // No outcome yet; the step keeps waiting.
        if (status == VideoShowSuccess::None) return;
        for (ecs::Entity entity : _steps) {
            auto& running = entity.At<Running>();
            // A step that never asked holds no value, which is unequal to every id.
            if (running.RewardId != rewardId) continue;
            // Emptied, not reset: the step may ask again, while `has_value` still tells the
            // analytics that a video was asked for.
            running.RewardId = "";
            // Taken out before `TakeChoice`, which may finish the step and destroy the entity that
            // `running` refers to.
            std::string choiceId = std::exchange(running.ButtonClickId, {});
            if (status == VideoShowSuccess::Success) TakeChoice(entity, choiceId);
        }
    }

    void Finish(ecs::Entity entity) {
        TriggeredInteractivity::Instance& instance = StepOf(entity).Interactivity();
        // The story's name is taken from the last step of the instance, which need not be the step
        // that ends here.
        auto story = instance.Steps().StepConfigurations().back()->StoryName();
        // Must precede `Destroy`, because it reads the running component.
        SendAnalytics(entity.At<Running>(), story);
        Home().Post(InteractivityStep::Request::FinishStep{true, instance.UniqInstanceId()});
        entity.Destroy();
    }

    static void SendAnalytics(const Running& running, const std::optional<std::string>& story) {
        // A step whose result was never built is reported only if the instance's last step names a
        // story.
        if (!story && running.AppliedState != State::ResultPopup) return;
        std::istringstream id(running.Configuration->Id());
        std::string prefix, category, number;
        // Splits the id at underscores: "x_bar_7" gives category "bar" and number "7". Missing
        // parts stay empty, and whatever follows a third underscore is left out.
        for (std::string* part : {&prefix, &category, &number}) std::getline(id, *part, '_');
        AnalyticsManager::Instance().SendCustomEvent(
            GameEvents::AAEnds, {{"AAID", number},
                                 {"AACategory", category},
                                 {"AAResolution", story ? *story : running.Configuration->GetResultText()},
                                 {"AAReward", running.RewardId.has_value()}});
    }
};
REGISTER_SYSTEM(AutoActivitySystem);

} // namespace
} // namespace AutoActivity
