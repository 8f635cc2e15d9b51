#pragma once

#include "game/stories/selection/StoryCast.h"

/// Does what an answer says to the character, the story's people and the world.
class StoryEffects {
public:
    StoryEffects(CharacterParametersProvider& character, const StoryHeader& header, const StoryCast& cast)
        : _character(character), _header(header), _cast(cast) {}

    /// When the answer is chosen: the event that brought the story about brings no second one.
    void TrackEventByFlagCondition() const;
    /// When its reply has been read.
    void ApplyStoryAnswerResult(const StoryAnswer& answer) const;

private:
    void ApplyChangesToPerson(ecs::Entity entity, const PersonChanges& changes, const StoryAnswer& answer) const;
    void ChangeParameterHealth(ecs::Entity entity, float valueDelta, const StoryAnswer& answer) const;
    void ApplyFlags(ecs::Entity entity, const PersonChanges& changes) const;
    void GenerateNpc(const NpcGenerationSettings& settings) const;

    CharacterParametersProvider& _character;
    const StoryHeader& _header;
    const StoryCast& _cast;
};
