#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The folder `content/` with what writers and designers change. Names are relative to it, with "/" between folders.
class Content {
public:
    /// Where the game finds its content: the environment's LIFE_CONTENT, else beside the program, else the sources.
    Content();
    explicit Content(std::string folder);

    const std::string& Folder() const { return _folder; }
    bool Has(std::string_view name) const;
    /// The whole file. A missing one is an error.
    std::string Read(std::string_view name) const;
    /// Names of all files below `folder` that end in `ending`, sorted.
    std::vector<std::string> List(std::string_view folder, std::string_view ending = ".json") const;

private:
    std::string _folder;
};

} // namespace engine
