#pragma once

#include "game/stories/packs/StoryIndex.h"
#include "game/stories/selection/StoryCast.h"

struct SelectedStory {
    std::shared_ptr<const StoryHeader> Header;
    StoryCast Cast;
};

/// Draws one of the stories that fit and that this life has not had. Each answers none when there is no such story.
class StorySelection {
public:
    using Found = std::optional<SelectedStory>;

    /// The story of a year, from the category whose turn it is.
    Found TryGetAgePlusStory(CharacterParametersProvider& character);
    Found TryGetAgePlusStory(CharacterParametersProvider& character, const ParticipantsIds& participants,
                             const std::string& storyId);
    /// Its people are found among the participants, or without any among `npcIds`.
    static Found TryGetActionReferenceStory(CharacterParametersProvider& character, ActionReferenceType theme,
                                            const std::vector<std::string>& npcIds,
                                            const ParticipantsIds& participants);
    static Found TryGetActionReferenceStory(CharacterParametersProvider& character, const std::string& storyId,
                                            const std::vector<std::string>& npcIds,
                                            const ParticipantsIds& participants);

    /// Every category of the pool has its turn before any comes again.
    StoryCategory NextCategory(const CharacterParametersProvider& character);
    void ClearCategoriesPool() { _categoriesPool.clear(); }

private:
    void FillCategoriesPool(const CharacterParametersProvider& character);

    std::vector<StoryCategory> _categoriesPool;
};
