/*
 * Takes a story from its start to its end. StartStory checks it and queues the question; a click
 * on a button leads to OnStoryAnswerSelected, which records the choice and queues the reply;
 * closing the reply leads to OnReplyRead, which applies the results. FinishStoryAndReleaseBody
 * then destroys the entity and tells the rest of the game. Popup callbacks keep the entity and not
 * the story, and look at it again when they run, since people may die or the story may end while a
 * popup waits.
 */
#include "engine/Log.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/stories/effects/StoryEffects.h"
#include "game/stories/selection/StoryChecks.h"
#include "game/stories/telling/StoriesProcessor.h"
#include "game/stories/telling/StoryPopup.h"
#include "game/ui/facade/Application.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

// A handle that still holds is not enough: somebody marked with IsDeathEvent counts as gone
// already. A story without NPCs passes.
bool HasAllNpcs(const StoryComponent& story) {
    return std::ranges::all_of(story.Cast.Npcs,
                               [](const StoryPerson& npc) { return npc.Entity && !npc.Entity.Has<IsDeathEvent>(); });
}

// The cast needs one dog for each size the header asks for. With two sizes and one dog the count
// alone fails the check, before a dog is looked at.
bool HasAllDogs(const StoryComponent& story) {
    return story.Cast.Dogs.size() == story.StoryHeader->CharacterConditionsSettings.DogsCheckSettings.Sizes.size() &&
           std::ranges::all_of(story.Cast.Dogs, [](const StoryDog& dog) { return dog.Entity.Alive(); });
}

/// People die between the choice of a story and its turn. That is life, and no error.
bool IsEverybodyThere(const StoryComponent& story, const char* withoutNpcs) {
    // NPCs come first, so when both people and dogs are missing only the caller's NPC warning is
    // logged.
    if (!HasAllNpcs(story))
        engine::LogWarning(withoutNpcs + story.Id());
    else if (!HasAllDogs(story))
        engine::LogWarning("Can't get story DOGs on start. Story ID:" + story.Id());
    else
        return true;
    return false;
}

/// Question and reply are played on the same stage.
StoryPopup StageOf(const StoryComponent& story) {
    StoryPopup popup;
    popup.OwnerId = story.Id();
    popup.HeaderText =
        LocalizationProvider::GetRandom(Vitora::Application::Part() == PartVT::VT2 ? "situation" : "story");
    // The id gets a line of its own below the header, or stands alone when the header is empty.
    if (SettingsProvider::Get<CommonSettings>().ShowStoryId)
        popup.HeaderText += (popup.HeaderText.empty() ? "[" : "\n[") + story.Id() + "]";
    popup.PopupDesignType = story.StoryBody->DesignType;
    popup.Scene = story.StoryBody->Scene;
    if (!story.Cast.Npcs.empty()) popup.Person = story.Cast.Npcs.front().Npc;
    return popup;
}

// Call it only after an answer is chosen, for the index is read straight out of the optional.
void ShowInfoAboutStory(const StoryComponent& story, Character& character) {
    engine::LogInfo(story.Id());
    character.AgeLog.AddRecord(story.StoryHeader->ToStringForLog() +
                               "\n<b>---Choice: " + std::to_string(*story.SelectedAnswerIndex) + "---</b>\n" +
                               story.SelectedAnswer().Result.ToStringForLog() + "<b>------</b>");
}

AnalyticsManager::Parameters GetAnalyticsParameters(const StoryComponent& story) {
    ActionReferenceType theme = story.StoryHeader->ActionReferenceType;
    // The theme decides the type: None is sent as "AgePlus" with five parameters, any other theme
    // as "ActionReference" with its name as a sixth.
    bool themed = theme != ActionReferenceType::None;
    AnalyticsManager::Parameters parameters{{"StoryId", story.Id()},
                                            {"StoryContent", story.StoryBody->Text},
                                            {"StoryChoiceId", std::to_string(*story.SelectedAnswerIndex)},
                                            {"StoryChoiceContent", story.SelectedAnswer().Text},
                                            {"StoryType", themed ? "ActionReference" : "AgePlus"}};
    if (themed) parameters["StoryActionReferenceType"] = reflect::NameOf(theme);
    return parameters;
}

} // namespace

bool StoriesProcessor::StartStory(ecs::Entity entity) {
    Story& story = entity.At<Story>();
    std::vector<std::string> problems;
    if (!StoriesUtils::CheckStoryValidity(*story.StoryHeader, *story.StoryBody, problems)) {
        // The id is read before the story is finished, because finishing moves the story out and
        // destroys the entity that `story` refers to.
        CommonUtils::SendHandledError("Invalid story skipped. StoryID (" + story.Id() + ")");
        FinishStoryAndReleaseBody(entity, Ending::Untold);
        return false;
    }
    // On a no, StillFits has dealt with the ending itself, so `story` must not be touched after
    // it.
    if (!StillFits(entity)) return false;
    story.IsStarted = true;
    ShowStoryQuestionPopup(entity);
    Remember(story);
    return true;
}

// More than a question: a story that no longer fits is finished here as untold, and its entity is
// gone when false comes back. StartStory asks before the question is queued, and the question
// popup carries the same check for later. With no entity or no character left it only answers no.
bool StoriesProcessor::StillFits(ecs::Entity entity) {
    if (!entity || _characters.Empty()) return false; // my life is over, and its stories with it
    const Story& story = entity.At<Story>();
    CharacterParametersProvider me = Provider();
    if (IsEverybodyThere(story, "Can't get story NPCs on start. Story ID:") &&
        StoryChecks::CheckCharacterConditions(me, story.StoryHeader->CharacterConditionsSettings) &&
        story.Cast.StillFits(me, *story.StoryHeader))
        return true;
    FinishStoryAndReleaseBody(entity, Ending::Untold);
    return false;
}

void StoriesProcessor::ShowStoryQuestionPopup(ecs::Entity entity) {
    Story& story = entity.At<Story>();
    const Character& character = *_life.lock();
    StoryPopup popup = StageOf(story);
    popup.ContentText = story.Cast.Fill(story.StoryBody->Text, character);
    // The index goes into the callback by value and comes back as the chosen answer, so the
    // buttons must keep the order of the body's answers.
    for (std::size_t i = 0; i < story.StoryBody->Answers.size(); ++i)
        popup.StoryButtonSettings.push_back({story.Cast.Fill(story.StoryBody->Answers[i].ButtonTitle, character),
                                             [this, entity, i] { OnStoryAnswerSelected(entity, i); }});

    // The id is made once and kept in the story, so that the reply and the clean-up at the end
    // find the queue of the question.
    if (story.PopupQueueId.empty()) story.PopupQueueId = Chance().Guid();
    auto& queues = PopupQueueManager::Instance();
    queues.CreateQueueIfNotExist(story.PopupQueueId, PopupQueueOrder::Story);
    ShowPopup question(std::move(popup));
    question.StillFits = [this, entity] { return StillFits(entity); };
    queues.AddPopup(story.PopupQueueId, std::move(question));
}

void StoriesProcessor::OnStoryAnswerSelected(ecs::Entity entity, std::size_t answerIdx) {
    // A second click, or one on a story that has ended meanwhile, changes nothing.
    if (!entity || entity.At<Story>().SelectedAnswerIndex) return;
    Story& story = entity.At<Story>();
    // Set before all else: SelectedAnswer() relies on it, and MarkStoryNpcs stops counting this
    // story among those that wait for their people.
    story.SelectedAnswerIndex = answerIdx;
    if (story.Configuration) story.Configuration->SetIsFinish();
    // If somebody died while the question was open, the story ends as read, with neither reply nor
    // results.
    if (!IsEverybodyThere(story, "Can't get story NPCs. Story ID:"))
        return FinishStoryAndReleaseBody(entity, Ending::Read);

    CharacterParametersProvider me = Provider();
    StoryState& state = me.Character.StoriesHistory[story.Id()];
    state.IsStoryOver = true;
    // The answer stands in the history only while the reply is unread; finishing the story clears
    // it.
    state.WaitingAnswer = static_cast<std::int32_t>(answerIdx);
    ShowStoryAnswerResultPopup(entity, me.Character);
    StoryEffects(me, *story.StoryHeader, story.Cast).TrackEventByFlagCondition();
    me.Character.AgeLog.AddRecord(story.Cast.Fill(story.SelectedAnswer().AgeLog, me.Character));
    if (SettingsProvider::Get<CommonSettings>().InfoAboutStory) ShowInfoAboutStory(story, me.Character);
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::StoryEnds, GetAnalyticsParameters(story));
    MarkStoryNpcs(story);
    // Posted last, when the reply is already in the queue behind the question.
    Home().Post(HideCurrentPopup{});
}

void StoriesProcessor::ShowStoryAnswerResultPopup(ecs::Entity entity, const Character& character) {
    const Story& story = entity.At<Story>();
    StoryPopup popup = StageOf(story);
    popup.ContentText = story.Cast.Fill(story.SelectedAnswer().Text, character);
    popup.StoryButtonSettings = {{LocalizationProvider::GetRandom("ok"), [this, entity] { OnReplyRead(entity); }}};
    PopupQueueManager::Instance().AddPopup(story.PopupQueueId, ShowPopup(std::move(popup)));
}

void StoriesProcessor::OnReplyRead(ecs::Entity entity) {
    if (!entity) return;
    const Story& story = entity.At<Story>();
    CharacterParametersProvider me = Provider();
    // The results take effect only now, not at the choice. They need the story's cast, so they
    // come before the story is finished.
    StoryEffects(me, *story.StoryHeader, story.Cast).ApplyStoryAnswerResult(story.SelectedAnswer());
    FinishStoryAndReleaseBody(entity, Ending::Read);
}

/// The people of this story may leave again, unless another one waits for them.
void StoriesProcessor::MarkStoryNpcs(const Story& released) {
    // Takes the mark from everybody in the released cast, then puts it back for the stories
    // without an answer. If two stories share one NPC and the first is answered, the NPC loses the
    // mark and gets it again from the second.
    for (const StoryPerson& person : released.Cast.Npcs)
        if (person.Entity) person.Entity.Remove<StoryNpc>();
    for (ecs::Entity entity : _stories)
        if (const Story& story = entity.At<Story>(); !story.SelectedAnswerIndex)
            for (const StoryPerson& person : story.Cast.Npcs)
                if (person.Entity) person.Entity.Put(StoryNpc{});
}

void StoriesProcessor::FinishStoryAndReleaseBody(ecs::Entity entity, Ending ending) {
    // The story is moved out first, since its cast, ids and variables are still needed after the
    // entity is destroyed.
    Story story = std::move(entity.At<Story>());
    entity.Destroy();
    MarkStoryNpcs(story);
    if (auto character = _life.lock()) {
        // Erasing comes before the lookup, so an untold story finds no state below and leaves no
        // trace in the history.
        if (ending == Ending::Untold) character->StoriesHistory.Erase(story.Id()); // another year may tell it
        if (StoryState* state = character->StoriesHistory.Find(story.Id())) {
            state->IsStoryOver = true;
            state->WaitingAnswer.reset();
        }
    }
    // When the life itself ends, no popup queue is closed and nobody is told of the finish.
    if (ending == Ending::WithLife) return;

    StoryFinishEvent finish{story.Configuration,
                            story.StoryType == StoryType::AgePlus ? ActionReferenceType::None
                                                                  : story.StoryHeader->ActionReferenceType,
                            story.VariableStorage};
    PopupExtensions::FinishQueue(Home(), story.PopupQueueId);
    // An untold story is only noted in _finishedInRun; one that was read is announced at once and
    // its popup hidden.
    if (ending == Ending::Untold) return _finishedInRun.push_back(std::move(finish));
    Home().Post(StoryFinishClickEvent{std::move(finish)});
    Home().Post(HideCurrentPopup{});
}
