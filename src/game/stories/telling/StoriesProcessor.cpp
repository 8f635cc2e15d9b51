/*
 * Turns requests and passing years into stories that wait on entities of their own, and starts
 * them one after another. A run first delivers the ends of stories and checks whether the life has
 * changed; if nothing stands in the way it then starts a waiting story, and only after that looks
 * for new ones, so a story found now starts in a later run at the earliest. A request that is
 * served without finding a story is answered with a StoryFinishEvent, because a scene may be
 * waiting for it. The known life and the pool of categories last between runs.
 */
#include "game/stories/telling/StoriesProcessor.h"

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/crime/Detention.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/CommonSettings.h"
#include "game/model/tracker/Tracker.h"
#include "game/stories/effects/StoryEffects.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"

using namespace Components;

REGISTER_SYSTEM(StoriesProcessor);
REGISTER_ONE_FRAME(StoryFinishEvent);
REGISTER_ONE_FRAME(StoryFinishClickEvent);
REGISTER_ONE_FRAME(ClearStoryCategoriesPoolEvent);

void StoriesProcessor::Initialize(const std::vector<StoriesPack>& storyPacks) {
    // Must come before the first search, which takes its index from the runtime.
    engine::Runtime::Current().Provide(std::make_shared<StoryIndex>(storyPacks));
}

void StoriesProcessor::Run() {
    for (ecs::Entity click : _finishClicks) Home().Post<StoryFinishEvent>(click.At<StoryFinishClickEvent>());
    // Empties the member before posting, so an end that is added later in this run is kept for the
    // next one.
    for (StoryFinishEvent& finish : std::exchange(_finishedInRun, {})) Home().Post(std::move(finish));
    if (!_poolClearings.Empty()) _selection.ClearCategoriesPool();
    FollowLife();

    // Themed requests are answered at once here, while the other two kinds are left on their
    // entities and no story is started.
    if (!_communications.Empty() || SettingsProvider::Get<CommonSettings>().DisableStories)
        return RefuseThemedRequests();
    if (_characters.Empty() || !_dying.Empty()) return;
    StartWaitingStory();
    if (!_years.Empty() && !Crimes::IsTaken(Home())) DrawYearlyStory();
    ServeAll(_themedRequests);
    ServeAll(_byIdRequests);
    // While a popup is open these requests are not touched, unlike the two kinds above.
    if (!PopupViewManager::Instance().HasOpened()) ServeAll(_continueRequests);
}

/// A newborn, an heir and a life that was loaded get nothing that was meant for the one before.
void StoriesProcessor::FollowLife() {
    ecs::Entity entity = _characters.First();
    auto character = entity ? entity.At<CharacterComponent>().Character : nullptr;
    // The weak pointer yields null on the first run and once the old character is gone, so whoever
    // is present then counts as another. Having no character at all does not.
    bool isAnother = character && character != _life.lock();
    if (isAnother || !_dying.Empty())
        for (ecs::Entity story : _stories) FinishStoryAndReleaseBody(story, Ending::WithLife);
    if (!isAnother) return;
    // Must be set before SettleWaitingAnswers, which walks the history of `_life`.
    _life = character;
    for (ecs::Entity request : _themedRequests) request.Destroy();
    for (ecs::Entity request : _byIdRequests) request.Destroy();
    for (ecs::Entity request : _continueRequests) // one may have come with this life
        if (!character->StoriesHistory.Has(request.At<ContinueStoryRequest>().StoryId)) request.Destroy();
    SettleWaitingAnswers();
}

/// The game was left at a reply: the answer counts now, and is not told again.
void StoriesProcessor::SettleWaitingAnswers() {
    const auto& index = engine::Single<StoryIndex>();
    for (auto& [id, state] : _life.lock()->StoriesHistory) {
        // Taken out before anything can fail, so an answer is applied at most once, even if its
        // story is no longer in the index.
        std::optional<std::int32_t> answer = std::exchange(state.WaitingAnswer, std::nullopt);
        const StoryHeader* header = answer ? index.Find(id) : nullptr;
        auto body = header ? index.LoadStoryBody(*header) : nullptr;
        // With three answers the indexes 0 to 2 are valid; a saved 3 or -1 is dropped without
        // effect.
        if (!body || *answer < 0 || *answer >= std::ssize(body->Answers)) continue;
        CharacterParametersProvider me = Provider();
        StoryEffects(me, *header, StoryCast::Recall(me, *header, state.NpcIds))
            .ApplyStoryAnswerResult(body->Answers[static_cast<std::size_t>(*answer)]);
    }
}

void StoriesProcessor::RefuseThemedRequests() {
    for (ecs::Entity entity : _themedRequests) {
        auto request = entity.At<StoryActionReferenceRequest>();
        entity.Destroy();
        Home().Post(StoryFinishEvent{request.Configuration, request.ActionReferenceType, request.VariableStorage});
        PopupExtensions::FinishQueue(Home(), request.PopupQueueId);
    }
}

void StoriesProcessor::StartWaitingStory() {
    // No popup passes the current queue, so the story that it waits for comes before older ones.
    const auto& queues = PopupQueueManager::Instance();
    // Starting or ending a story can change the entities behind the filter, so the loop runs over
    // a list of its own and checks that an entity still exists when its turn comes.
    std::vector<ecs::Entity> stories;
    for (ecs::Entity entity : _stories) stories.push_back(entity);
    // With queue B current, stories of the queues A, B, A become B, A, A; the partition is stable,
    // so the others keep their order.
    if (queues.HasCurrent())
        std::ranges::stable_partition(
            stories, [&](ecs::Entity entity) { return entity.At<Story>().PopupQueueId == queues.CurrentQueueId(); });
    for (ecs::Entity entity : stories) {
        if (!entity) continue;
        if (entity.At<Story>().IsStarted || PopupViewManager::Instance().HasOpened()) return;
        // Copied because the story may already be released when the error is reported.
        std::string id = entity.At<Story>().Id();
        try {
            if (StartStory(entity)) return;
        } catch (const std::exception& error) {
            engine::LogError(std::string("STORIES\n") + error.what());
            CommonUtils::SendHandledError("Story header or body is null. StoryID (" + id + ") Exception " +
                                          error.what());
            // Ended here so that it does not fail anew in the next run; the loop then goes on to
            // the next story.
            if (entity) FinishStoryAndReleaseBody(entity, Ending::Untold);
        }
    }
}

bool StoriesProcessor::Admit(StorySelection::Found selected, Story story) {
    if (!selected) return false;
    // Loaded before the header is moved away and before anyone is marked, so a story without a
    // body is refused with nothing to undo.
    story.StoryBody = engine::Single<StoryIndex>().LoadStoryBody(*selected->Header);
    if (!story.StoryBody) return false;
    story.StoryHeader = std::move(selected->Header);
    story.Cast = std::move(selected->Cast);
    for (const StoryPerson& person : story.Cast.Npcs)
        if (person.Entity) person.Entity.Put(StoryNpc{});
    // Needs the header set above, from which Id() reads. The step keeps the id in order to
    // continue this story after a load.
    if (story.Configuration) story.Configuration->InvokeOnStart(story.Id(), story.StoryHeader->StoryCategory);
    Home().Post(std::move(story));
    return true;
}

void StoriesProcessor::DrawYearlyStory() {
    CharacterParametersProvider me = Provider();
    Admit(_selection.TryGetAgePlusStory(me), {.StoryType = StoryType::AgePlus});
}

template<class Request> void StoriesProcessor::ServeAll(const Filter<Request>& requests) {
    for (ecs::Entity entity : requests) {
        // The request is moved out first because its entity is destroyed before serving; it is
        // used up whether or not a story is found.
        Request request = std::move(entity.At<Request>());
        entity.Destroy();
        Serve(request);
    }
}

void StoriesProcessor::Serve(const StoryActionReferenceRequest& request) {
    CharacterParametersProvider me = Provider();
    ActionReferenceType theme = request.ActionReferenceType;
    if (Admit(StorySelection::TryGetActionReferenceStory(me, theme, request.NpcIdList, request.ParticipantsIds),
              {.Configuration = request.Configuration,
               .StoryType = StoryType::ActionReference,
               .PopupQueueId = request.PopupQueueId,
               .VariableStorage = request.VariableStorage}))
        return;
    if (!request.PopupQueueId.empty())
        CommonUtils::SendHandledError(std::string(StoriesUtils::NoStoryOfTheme) + reflect::NameOf(theme));
    PopupExtensions::FinishQueue(Home(), request.PopupQueueId);
    Home().Post(StoryFinishEvent{request.Configuration, theme, request.VariableStorage});
}

void StoriesProcessor::Serve(const StoryByIdRequest& request) {
    CharacterParametersProvider me = Provider();
    Story yearly{.Configuration = request.Configuration, .VariableStorage = request.VariableStorage}, themed = yearly;
    themed.StoryType = StoryType::ActionReference;
    themed.PopupQueueId = request.PopupQueueId;
    const std::string& id = request.StoryId;
    // The themed search comes first; only if it yields nothing does the yearly one run, which can
    // use up a turn of the category pool.
    if (Admit(StorySelection::TryGetActionReferenceStory(me, id, request.NpcIdList, request.ParticipantsIds), themed) ||
        Admit(_selection.TryGetAgePlusStory(me, request.ParticipantsIds, id), yearly))
        return;
    if (!request.PopupQueueId.empty() && !id.empty())
        CommonUtils::SendHandledError("Not found story by id[" + id + "], sending a StoryFinishEvent");
    Home().Post(StoryFinishEvent{request.Configuration, ActionReferenceType::None, request.VariableStorage});
}

void StoriesProcessor::Serve(const ContinueStoryRequest& request) {
    CharacterParametersProvider me = Provider();
    const StoryHeader* header = engine::Single<StoryIndex>().Find(request.StoryType, request.StoryId);
    StoryState* state = me.Character.StoriesHistory.Find(request.StoryId);
    // Stays empty when the header is gone, the finish is forced or the story is over; Admit then
    // refuses and the step is told of the end. A story that was begun is recalled directly, since
    // a search would treat it as already told. `state` cannot be null there, because the branch
    // before takes that case.
    StorySelection::Found selected;
    if (header && !request.ForceFinish && !state) // it was still waiting for its turn
        selected = StorySelection::TryGetActionReferenceStory(me, request.StoryId, request.NpcsIds, {});
    else if (header && !request.ForceFinish && !state->IsStoryOver)
        selected = {header->shared_from_this(), StoryCast::Recall(me, *header, state->NpcIds)};
    if (Admit(std::move(selected), {.Configuration = request.Configuration,
                                    .StoryType = request.StoryType,
                                    .VariableStorage = request.VariableStorage}))
        return;
    // Keeps the story from being continued again after another load.
    if (state) state->IsStoryOver = true;
    Home().Post(StoryFinishEvent{request.Configuration,
                                 header ? header->ActionReferenceType : ActionReferenceType::None,
                                 request.VariableStorage});
}
