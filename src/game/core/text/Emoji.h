#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Each emoji on its own, also those that are made of several. Empty when anything else stands between them.
std::vector<std::string> SplitEmoji(std::string_view text);

struct IconAndWords {
    std::string Icon; ///< empty where the text begins with none
    std::string Words;
};
/// "🚪 Let them in"
IconAndWords SplitIcon(std::string_view text);
