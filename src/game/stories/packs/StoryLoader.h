#pragma once

#include "game/stories/packs/Story.h"

/// A pack as it lies in content/ or came from the content host.
struct StoryFile {
    std::string Name;
    ::StoryType StoryType = ::StoryType::AgePlus;
    std::string Text;
    bool IsTranslation = false; ///< gives only words, for stories of the English packs

    bool operator==(const StoryFile&) const = default;
    /// The game's own: the English packs, and those of this language.
    static std::vector<StoryFile> Of(const std::string& language);
};

/// All that was read. A mistake costs only the story that it is in.
struct LoadedStories {
    std::vector<StoriesPack> Packs;
    /// Each with file, line, id and what to do.
    std::vector<std::string> Mistakes;
};

LoadedStories LoadStories(const std::vector<StoryFile>& files);
