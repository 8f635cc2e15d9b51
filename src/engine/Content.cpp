/*
 * Settles on the content folder when a Content is made, then looks up, reads and lists files below
 * it by relative name. Nothing is cached, so each call sees the files as they are on the disk.
 */
#include "engine/Content.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace engine {

namespace {
std::string FindFolder() {
    if (const char* chosen = std::getenv("LIFE_CONTENT")) return chosen;
    std::error_code error;
    fs::path beside = fs::read_symlink("/proc/self/exe", error).parent_path() / "content";
    // When the link can't be read, `beside` is just a relative "content", and the error keeps it
    // from being used.
    if (!error && fs::is_directory(beside, error)) return beside;
#ifdef CONTENT_DIR
    return CONTENT_DIR;
#else
    return "content";
#endif
}
} // namespace

Content::Content() : Content(FindFolder()) {}
Content::Content(std::string folder) : _folder(std::move(folder)) {}

bool Content::Has(std::string_view name) const { return fs::is_regular_file(fs::path(_folder) / name); }

std::string Content::Read(std::string_view name) const {
    std::ifstream file(fs::path(_folder) / name, std::ios::binary);
    if (!file) throw std::runtime_error("no content file " + std::string(name) + " in " + _folder);
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

std::vector<std::string> Content::List(std::string_view folder, std::string_view ending) const {
    std::vector<std::string> names;
    fs::path root = fs::path(_folder) / folder;
    // A missing folder gives an empty list; the iterator would throw on it.
    if (fs::is_directory(root))
        for (const auto& entry : fs::recursive_directory_iterator(root))
            if (std::string name = entry.path().lexically_relative(_folder).generic_string();
                entry.is_regular_file() && name.ends_with(ending))
                names.push_back(std::move(name));
    // Directories are walked in no specified order, so sorting makes the result repeatable.
    std::sort(names.begin(), names.end());
    return names;
}

} // namespace engine
