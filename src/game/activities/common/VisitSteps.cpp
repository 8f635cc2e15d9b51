/*
 * Builds the usual steps of a visit, each a function that gets the visit when its turn comes. Some
 * act on it directly; others answer with further steps, which run before those already waiting, so
 * refusing, paying and watching a video are put together from smaller steps. Paying needs a price
 * set before it, and a limit that offers another go needs the video step somewhere after it.
 */
#include "game/activities/common/VisitSteps.h"

#include "engine/platform/Preferences.h"
#include "game/activities/common/Visits.h"
#include "game/services/RewardVideo.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/facade/Application.h"

using namespace Components;

namespace {

constexpr const char* VideoStep = "video";

DefaultPopup PopupOf(const VisitNotice& notice, Visit& visit) {
    return {.HeaderText = notice.Header(visit), .ContentText = notice.Text(visit), .HapticType = notice.Haptic};
}

bool IsVideoAtHand(ecs::World& world) {
    return !ecs::Query<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>>(world).Empty();
}

bool IsStoryDue(const std::string& key) {
    auto& kept = engine::Single<engine::Preferences>();
    // A known key wins about half of the time; a new one is recorded and always wins.
    if (kept.Has(key)) return engine::Single<engine::Random>().Real() <= 0.5f;
    kept.Set(key, 1);
    return true;
}

bool StoriesAreTold() { return Vitora::Application::IsActionReferenceActivityEnabled(); }

} // namespace

VisitStep VisitSteps::Limit(int count, LimitOptions options) {
    return [=](Visit& visit) {
        // `count` is how many are let through: with 2, a tally of 2 already brings the popup.
        if (Visits::Today(options.Id.empty() ? visit.Id() : options.Id) < count) return;
        DefaultPopup popup = PopupOf(options.TooMuch, visit);
        popup.ActionsSettings = {visit.Button("ok", {End()})};
        if (options.GoAgain) {
            popup.ActionsSettings.push_back(visit.Button(options.GoAgain, {SkipTo(VideoStep)}));
            popup.ActionsSettings.back().ShowAdSign = true;
        }
        if (options.Dress) options.Dress(visit, popup);
        visit.Show(std::move(popup));
    };
}

VisitStep VisitSteps::Pay(PayOptions options) {
    return [=](Visit& visit) -> Steps {
        std::string answer;
        bool paid = visit.Charge(answer);
        // From here on, a visit that breaks off pays nothing back.
        if (paid && options.StaysSpent) visit.Settle();
        Steps next;
        // Parents answer in words whether they pay or not, unless they pay and `Silently` is set;
        // my own payment speaks only when it fails.
        if (visit.ParentsPay() && !visit.Invited && !(paid && options.Silently)) {
            if (answer.empty() && !paid) answer = visit.Text("no_parents_to_ask");
            next.push_back(Message({[answer](Visit&) { return answer; }, options.ParentsHeader,
                                    paid ? std::nullopt : options.NoMoney.Haptic}));
        } else if (!paid) {
            next.push_back(Message(options.NoMoney));
        }
        if (paid) return next;
        // `Otherwise` may skip to a later step, which drops the `End` behind it.
        next.insert(next.end(), options.Otherwise.begin(), options.Otherwise.end());
        next.push_back(End());
        return next;
    };
}

VisitStep VisitSteps::Costs(float price) {
    return [price](Visit& visit) { visit.Price = price; };
}

VisitStep VisitSteps::VideoAtHand(VisitNotice noVideo) {
    return [=](Visit& visit) { return IsVideoAtHand(visit.World) ? Steps{} : Steps{Refuse(noVideo)}; };
}

VisitStep VisitSteps::Video(VideoOptions options) {
    Step watch = [options](Visit& watching) {
        // Callbacks reach an activity wherever it stands in the pipeline; a video's status only those before the ads.
        auto outcome = std::make_shared<VideoShowSuccess>(VideoShowSuccess::None);
        // The callbacks hold the outcome and not the visit, so they can still be called when it is
        // gone.
        watching.World.Post(RewardCallbackComponent{[outcome] { *outcome = VideoShowSuccess::Success; },
                                                    [outcome] { *outcome = VideoShowSuccess::Failed; }});
        watching.WaitUntil([options, outcome](Visit& visit) {
            if (*outcome == VideoShowSuccess::Failed) {
                // Without this, the `End` inside `Refuse` would give the money back.
                if (!options.Refunds) visit.Settle();
                visit.Then(options.Otherwise.empty() ? Steps{Refuse(options.BrokenOff)} : options.Otherwise);
            }
            return *outcome != VideoShowSuccess::None;
        });
    };
    // Both parts lie in one named step, so a skip to it also asks whether a video is there.
    return Step([=](Visit&) { return Steps{VideoAtHand(options.NoVideo), watch}; }).Named(VideoStep);
}

VisitStep VisitSteps::Story(std::string key, ActionReferenceType theme, bool withCompanion) {
    // Asked in this order, the sure first telling is not used up while stories are off.
    return [=](Visit&) { return StoriesAreTold() && IsStoryDue(key) ? Steps{Story(theme, withCompanion)} : Steps{}; };
}

VisitStep VisitSteps::Story(ActionReferenceType theme, bool withCompanion) {
    return [=](Visit& visit) -> Steps {
        if (!StoriesAreTold()) return {};
        std::vector<std::string> npcIds;
        if (auto npc = visit.CompanionNpc(); npc && withCompanion) npcIds.push_back(npc->Id);
        StoriesUtils::ShowStory(visit.World, npcIds, theme, visit.GiveQueueAway());
        visit.Kept<StoryTold>().Value = true;
        return {Await<StoryFinishEvent>(
            [theme](Visit&, ecs::Entity event) { return event.At<StoryFinishEvent>().ActionReferenceType == theme; })};
    };
}

VisitStep VisitSteps::Message(VisitNotice notice) {
    return [=](Visit& visit) { visit.Show(PopupOf(notice, visit)); };
}

VisitStep VisitSteps::Refuse(VisitNotice notice) {
    // Two steps, so that the end waits for the message's button.
    return [=](Visit&) { return Steps{Message(notice), End()}; };
}

VisitStep VisitSteps::End() {
    return [](Visit& visit) { visit.End(); };
}

VisitStep VisitSteps::Back() {
    // From the first question this ends the visit, as there is none before it.
    return [](Visit& visit) { visit.GoBack(1); };
}

VisitStep VisitSteps::Again() {
    return [](Visit& visit) { visit.GoBack(0); };
}

VisitStep VisitSteps::SkipTo(std::string name) {
    return [name](Visit& visit) { visit.SkipTo(name); };
}
