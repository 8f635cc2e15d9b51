#pragma once

#include "engine/Reflect.h"
#include "engine/ecs/World.h"
#include "game/model/Participants.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// How the rest of the game asks for a story. Every request is answered by exactly one `StoryFinishEvent`: when its
// story has ended, or at once when none fits.

class VariableStorage;
enum class StoryType : std::int32_t;

/// The theme by which a feature asks.
ENUM(ActionReferenceType, None, Cruise, NewJob, WeddingDay, Fired, BrokeUp, Divorce, BrothelClassicMale,
     BrothelClassicFemale, BrothelExotic, BrothelExtreme, DrugTripLight, DrugTripHardcore, DrugTripPills,
     NightclubAlone, NightclubCompany, BarAlone, BarCompany, RooftopDateHardLiquor, RooftopDateNoAlcohol, HorseRiding,
     PicnicOnTheGrass, PicnicNearWater, MotorcycleRideCareful, MotorcycleRideExtreme, CarDateAroundTheCity,
     CarDateCountryside, CarDateSomewherePrivate, Run, Gym, SwimmingPool, Bike, Library, Hike, Hitchhiking, Vacation,
     Cinema, Theater, Concert, DrinkingWithBoss, CoolKidsProm, DinnerWithParents, SexExperiments,
     AutoActivityTest = 1000)
/// What the story of a year is about. The numbers stand in saves.
ENUM(StoryCategory, None, Family, Parameters, Friends, RandomEvent, OccupationRelations, AbsoluteOccupation, Love,
     StreetGangs, Gangs, PrisonGangs = 15, Assets, FirstLife)

/// A scripted step that asked for a story and follows what becomes of it.
class IStoryStep {
public:
    virtual ~IStoryStep() = default;
    virtual void InvokeOnStart(const std::string& storyId, StoryCategory storyCategory) = 0;
    /// The player has answered.
    virtual void SetIsFinish() = 0;
};

namespace Components {

/// On a story that waits or is on the screen.
struct StoryComponent;

struct StoryActionReferenceRequest {
    std::shared_ptr<IStoryStep> Configuration;
    ::ActionReferenceType ActionReferenceType = ::ActionReferenceType::None;
    std::vector<std::string> NpcIdList; ///< among whom the story finds its people
    ::ParticipantsIds ParticipantsIds;  ///< who is wanted in it; these go before the list
    std::shared_ptr<::VariableStorage> VariableStorage;
    std::string PopupQueueId;
};

struct StoryByIdRequest {
    std::shared_ptr<IStoryStep> Configuration;
    std::string StoryId;
    std::vector<std::string> NpcIdList;
    ::ParticipantsIds ParticipantsIds;
    std::shared_ptr<::VariableStorage> VariableStorage;
    std::string PopupQueueId;
};

/// Takes up a story that was running when the life was saved.
struct ContinueStoryRequest {
    std::shared_ptr<IStoryStep> Configuration;
    ::StoryType StoryType = {};
    ::StoryCategory StoryCategory = ::StoryCategory::None;
    std::string StoryId;
    std::vector<std::string> NpcsIds;
    bool ForceFinish = false; ///< end it unseen
    std::shared_ptr<::VariableStorage> VariableStorage;
};

} // namespace Components

namespace Components::Events {

/// Every system sees it once. Features know theirs by the theme, steps by `Configuration`. The popup queue of the
/// request is complete by then.
struct StoryFinishEvent {
    std::shared_ptr<IStoryStep> Configuration;
    ::ActionReferenceType ActionReferenceType = ::ActionReferenceType::None;
    std::shared_ptr<::VariableStorage> VariableStorage;
};
/// The last button of a story was pressed; the next run makes the finish event of it.
struct StoryFinishClickEvent : StoryFinishEvent {};

/// The character joined or left a gang: the next years draw from other categories.
struct ClearStoryCategoriesPoolEvent {};

} // namespace Components::Events

namespace StoriesUtils {

/// A story of this theme about me and who came along. Without a queue id it gets a queue of its own.
inline void ShowStory(ecs::World& world, std::vector<std::string> npcIds, ActionReferenceType actionReference,
                      std::string popupQueueId) {
    world.Post(Components::StoryActionReferenceRequest{.ActionReferenceType = actionReference,
                                                       .NpcIdList = std::move(npcIds),
                                                       .PopupQueueId = std::move(popupQueueId)});
}
/// For what I did alone.
inline void ShowStory(ecs::World& world, ActionReferenceType actionReference, std::string popupQueueId) {
    ShowStory(world, {}, actionReference, std::move(popupQueueId));
}

} // namespace StoriesUtils
