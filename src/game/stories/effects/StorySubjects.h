#pragma once

#include "game/stories/packs/Story.h"

#include <functional>

class Tracker;
enum class NpcCommunicationType : std::int32_t;

/// What stories need to know of a dog.
struct StoryDog {
    std::string Id;
    AnimalSize Size = AnimalSize::Small;
    bool IsAway = false; ///< stolen or dead
    ecs::Entity Entity;
    std::shared_ptr<const ITagHandler> Tags;
};

struct StreetGangPlace {
    std::int32_t StreetGangType = 0;
    bool IsLeader = false;
};

/// One person to whom an answer happens, and what else the story holds.
struct StoryTarget {
    ecs::World& World;
    ::Tracker& Tracker;
    ::Character& Character;
    ecs::Entity Entity;
    ::Person& Person;
    const std::vector<StoryDog>& Dogs; ///< of the character; none for an NPC
    const std::string& ChosenAssetId;  ///< what fulfilled the story's `car` or `home`
};

/// Notes in the life's memory that this happened between me and them.
void NpcTrackByFlagChange(const StoryTarget& target, NpcCommunicationType interaction);

/// What stories ask of the other parts of the game, and do to them. Each part fills in its share in one small file of
/// this folder:
///
///     REGISTER_STORY_SUBJECT(Dogs) { subjects.OnCharacter[StoryResultPersonFlagChange::DogDeath] = ...; }
struct StorySubjects {
    using Effect = std::function<void(const StoryTarget&)>;

    std::map<StoryResultPersonFlagChange, Effect> OnCharacter, OnNpc;
    std::map<StoryResultPersonCrimeFlagChange, Effect> Crimes;

    /// The id of the character's first car or home of these kinds; empty without one.
    std::function<std::string(ecs::World&, const Character&, const Stories::AssetsCheckSettings&)> ChooseAsset;
    /// All dogs of the world, in its order.
    std::function<std::vector<StoryDog>(ecs::World&)> Dogs;
    /// Of an adult prison.
    std::function<SecurityLevel(const MainOccupation&)> SecurityLevelOf;
    /// None for who is in no street gang.
    std::function<std::optional<StreetGangPlace>(ecs::Entity)> StreetGangOf;

    /// Filled before the program starts, then only read.
    static StorySubjects& Known();
};

#define REGISTER_STORY_SUBJECT(Name)                                                                                   \
    static void Name##OfStories(StorySubjects&);                                                                       \
    [[maybe_unused]] static const bool Name##OfStoriesKnown = (Name##OfStories(StorySubjects::Known()), true);         \
    static void Name##OfStories(StorySubjects& subjects)
