#pragma once

#include "game/model/person/AgeLog.h"
#include "game/model/person/Person.h"

class PartTimeOccupations;
enum class StoryCategory : std::int32_t;

ENUM(StoryType, AgePlus, ActionReference)
/// What only stories change.
ENUM(CustomParameterType, Productivity, Money, Wealth, Popularity, Standing)

/// What is known of a story the character has been in.
struct StoryState {
    ::StoryType StoryType = ::StoryType::AgePlus;
    ::StoryCategory StoryCategory = {};
    WorldDate Date; ///< when it began
    std::vector<std::string> NpcIds;
    bool IsStoryOver = false;
    std::optional<std::int32_t> WaitingAnswer; ///< chosen, and counts once its reply has been read
};

/// The person the player lives as. There is one in a life.
class Character : public Person {
public:
    Character(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth);
    /// Makes a person the character. Parameters and skills are shared with the old object.
    explicit Character(const Person& person);
    /// Places, occupations, stories and diseases are found by who restores the world.
    explicit Character(const Save::CharacterSave& save);

    std::vector<std::shared_ptr<Location>> AvailableLocations;
    std::shared_ptr<PartTimeOccupations> CurrentPartTimeOccupations;
    engine::OrderedMap<std::string, StoryState> StoriesHistory; ///< by story id
    ::AgeLog AgeLog;
    std::vector<std::string> AnimalsIds;
    WorldDate WeddingWorldDate;
    engine::OrderedMap<std::string, std::int32_t> ActivitiesVisitsHistory; ///< by name of the activity

    bool IsJobless() const;
    /// Of a partner the character could want; drawn where both would do.
    Genders PermissibleGender() const;

    void DrivingTestPass() { HaveDrivingLicense = true; }
    void SaveStoryState(const std::string& storyId, bool isStoryOver, std::optional<StoryType> type,
                        std::optional<StoryCategory> category, WorldDate date,
                        const std::vector<std::string>& selectedNpcIds);

    using Person::ApplyEmotion;
    /// The face answers to what a story does to the character.
    void ApplyEmotion(ParameterType type, float change);
    void ApplyEmotion(CustomParameterType type, float change);

private:
    engine::Subscription _parameters, _skills;
};

// Sent on every change of the character's parameters and skills.

struct Character_ParamValueChanged {
    ::ParameterType ParameterType;
    float ValueFrom, ValueTo;
};
struct Character_SkillValueChanged {
    ::SkillType SkillType;
    float ValueFrom, ValueTo;
};
