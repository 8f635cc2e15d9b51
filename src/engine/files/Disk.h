#pragma once

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The disk itself refused: no room, no right, no answer. Says nothing about what a file holds.
class DiskError : public std::runtime_error {
public:
    DiskError(const std::string& what, bool full = false) : std::runtime_error(what), Full(full) {}
    const bool Full;
};

/// The disk in the steps that saving needs. Each step throws a DiskError when it fails. What was written, moved or
/// removed survives a power cut only after `Sync` of the file and of the folder that names it.
class Disk {
public:
    virtual ~Disk() = default;

    struct Entry {
        std::string Name;
        bool IsFolder;
        bool operator==(const Entry&) const = default;
    };

    /// None when there is no such file.
    virtual std::optional<std::string> Read(const std::string& path) = 0;
    virtual bool HasFolder(const std::string& path) = 0;
    /// Sorted by name; empty when there is no such folder.
    virtual std::vector<Entry> List(const std::string& folder) = 0;

    virtual void Write(const std::string& path, std::string_view bytes) = 0;
    virtual void Sync(const std::vector<std::string>& paths) = 0;
    /// Takes the place of a file that is there.
    virtual void Move(const std::string& from, const std::string& to) = 0;

    /// Every file below the folder, or those whose name ends so, by its path.
    std::map<std::string, std::string> ReadAll(const std::string& folder, std::string_view ending = {});
    /// A folder that will still be there after a power cut, with its parents.
    void MakeFolder(const std::string& path);
    /// A file, or a folder with all it holds; nothing happens when it is not there.
    void Remove(const std::string& path);
    /// The old file or the new one is there at any time, never a part of one.
    void WriteWhole(const std::string& path, std::string_view bytes);

protected:
    /// A file that has an end, or a folder that is no link: links may lead in a circle.
    virtual bool HasEnd(const std::string& /*path*/) { return true; }
    virtual void MakeOne(const std::string& folder) = 0;
    virtual void RemoveFile(const std::string& path) = 0;
    virtual void RemoveEmpty(const std::string& folder) = 0;
};

/// The disk of the computer.
class RealDisk final : public Disk {
public:
    std::optional<std::string> Read(const std::string& path) override;
    bool HasFolder(const std::string& path) override;
    std::vector<Entry> List(const std::string& folder) override;
    void Write(const std::string& path, std::string_view bytes) override;
    void Sync(const std::vector<std::string>& paths) override;
    void Move(const std::string& from, const std::string& to) override;

protected:
    bool HasEnd(const std::string& path) override;
    void MakeOne(const std::string& folder) override;
    void RemoveFile(const std::string& path) override;
    void RemoveEmpty(const std::string& folder) override;
};

/// The folder with the player's own data: the environment's LIFE_DATA, else where the system keeps such things.
struct UserFolder {
    UserFolder();
    explicit UserFolder(std::string path) : Path(std::move(path)) {}
    /// Keeps other games out until this program ends: two that save in one folder would write over each other's life.
    /// False when another one has it.
    bool Claim() const;
    std::string Path;
};

/// The folder that names the file.
std::string ParentOf(const std::string& path);

} // namespace engine
