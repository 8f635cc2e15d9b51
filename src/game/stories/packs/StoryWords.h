#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The words of a story, apart from its rules.
namespace StoryWords {

struct IconAndWords {
    std::string Icon; ///< empty where the text begins with none
    std::string Words;
};
/// "🚪 Let them in"
IconAndWords SplitIcon(std::string_view text);
/// Each emoji on its own, also those that are made of several. Empty when anything else stands between them.
std::vector<std::string> SplitEmoji(std::string_view text);

/// Whom a text may speak of.
struct Places {
    std::size_t Npcs = 0;
    bool Dog = false;
};
/// What a writer has to change; nothing when the text is good.
std::vector<std::string> Proofread(std::string_view text, std::size_t longest, Places places);

} // namespace StoryWords
