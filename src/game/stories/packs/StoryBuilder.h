#pragma once

#include "game/stories/packs/Story.h"
#include "game/stories/packs/WrittenStory.h"

/// What the game makes of a written story.
struct BuiltStory {
    struct Copy {
        StoryHeader Header;
        StoryBody Body;
    };
    /// One, or one for each kind of character where a newcomer has to fit them.
    std::vector<Copy> Copies;
    /// What the writer has to change. With any of these the story is not told.
    std::vector<std::string> Mistakes;
};

/// Other languages need more letters than English, and get a little more room.
BuiltStory BuildStory(const Written::Story& story, StoryType type, bool isTranslation);

/// People who return are known by their generosity: everybody else's is a whole number, and it never changes.
float GenerosityOfKnown(std::string_view name);
