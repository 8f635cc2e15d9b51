#pragma once

#include "engine/ecs/System.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/stories/selection/StorySelection.h"
#include "game/stories/telling/StoryComponent.h"

namespace Components {
struct DeathProcess;
struct IsDeathEvent;
struct NpcCommunication;
struct Wallet;
} // namespace Components

/// Runs every story: finds one for each year and each request, tells them one at a time, and tells the requester of
/// the end. StoriesProcessor.cpp has the run, StoryTelling.cpp the way from the question to the end.
class StoriesProcessor : public ecs::System {
public:
    /// From now on these are the stories there are.
    static void Initialize(const std::vector<StoriesPack>& storyPacks);

    void Run() override;

private:
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;
    using Story = Components::StoryComponent;

    CharacterParametersProvider Provider() const { return {_characters.First(), *_tracker}; }

    // ---- the run
    void FollowLife();
    void SettleWaitingAnswers();
    void RefuseThemedRequests();
    void StartWaitingStory();
    void DrawYearlyStory();
    void Serve(const Components::StoryActionReferenceRequest& request);
    void Serve(const Components::StoryByIdRequest& request);
    void Serve(const Components::ContinueStoryRequest& request);
    template<class Request> void ServeAll(const Filter<Request>& requests);
    /// Lets the selected story wait for its turn. False when there is none.
    bool Admit(StorySelection::Found selected, Story story);
    /// Also by the save: from now on it is not drawn again, and comes back after a restart until it is over.
    void Remember(const Story& story);

    // ---- the telling
    /// False when it has ended instead.
    bool StartStory(ecs::Entity entity);
    /// The same, for one whose question has not been read yet.
    bool StillFits(ecs::Entity entity);
    void ShowStoryQuestionPopup(ecs::Entity entity);
    void OnStoryAnswerSelected(ecs::Entity entity, std::size_t answerIdx);
    void ShowStoryAnswerResultPopup(ecs::Entity entity, const Character& character);
    void OnReplyRead(ecs::Entity entity);
    void MarkStoryNpcs(const Story& released);

    enum class Ending {
        Read,     ///< by its own button, between two runs
        Untold,   ///< during a run, before it was shown; it may come again
        WithLife, ///< nobody waits for it any more
    };
    /// The one end of every story.
    void FinishStoryAndReleaseBody(ecs::Entity entity, Ending ending);

    ecs::Filter<ecs::Inc<Components::CharacterComponent, Components::Wallet>, ecs::Exc<Components::IsDeathEvent>>
        _characters{this};
    Filter<Components::CharacterComponent, Components::DeathProcess> _dying{this};
    Filter<Components::NpcCommunication> _communications{this};
    Filter<Components::NextWorldDateIteration> _years{this};
    Filter<Story> _stories{this};
    Filter<Components::StoryActionReferenceRequest> _themedRequests{this};
    Filter<Components::StoryByIdRequest> _byIdRequests{this};
    Filter<Components::ContinueStoryRequest> _continueRequests{this};
    Filter<Components::StoryFinishClickEvent> _finishClicks{this};
    Filter<Components::ClearStoryCategoriesPoolEvent> _poolClearings{this};
    ecs::Service<Tracker> _tracker{this};

    StorySelection _selection;
    std::weak_ptr<Character> _life; ///< whose stories these are
    /// A click event of the run itself would be gone before the next one.
    std::vector<Components::StoryFinishEvent> _finishedInRun;
};
