#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The words of a story, apart from its rules.
namespace StoryWords {

/// Whom a text may speak of.
struct Places {
    std::size_t Npcs = 0;
    bool Dog = false;
};
/// What a writer has to change; nothing when the text is good.
std::vector<std::string> Proofread(std::string_view text, std::size_t longest, Places places);

} // namespace StoryWords
