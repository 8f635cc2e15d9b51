#pragma once

#include "game/stories/selection/CharacterParametersProvider.h"

/// Who and what takes part in one story.
struct StoryCast {
    StoryPeople Npcs; ///< in the order of the slots
    std::vector<StoryDog> Dogs;
    std::string ChosenAssetId;

    std::vector<std::string> NpcsIds() const;
    /// A text of the story with their names in it.
    std::string Fill(const std::string& text, const Character& character) const;

    /// Gives each slot the first of `npcs` who fits and has none yet. None when a slot or a dog stays wanting.
    static std::optional<StoryCast> Find(const CharacterParametersProvider& character, const StoryHeader& header,
                                         const StoryPeople& npcs, const std::vector<std::string>& dogIds);
    /// Whether they still are to me what the story asks for, and nobody is there who must not be.
    bool StillFits(const CharacterParametersProvider& character, const StoryHeader& header) const;
    /// Of a story that has begun with these people. Who is gone has an empty place.
    static StoryCast Recall(const CharacterParametersProvider& character, const StoryHeader& header,
                            const std::vector<std::string>& npcIds);
};

/// The character's dogs that are at home.
std::vector<std::string> DogsAtHome(const CharacterParametersProvider& character);
