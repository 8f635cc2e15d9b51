#pragma once

#include "engine/files/Disk.h"

#include <map>
#include <memory>
#include <mutex>

namespace engine {

/// A disk that lives and dies with the program: for tests, and for lives that nobody wants to keep. It can be told to
/// go wrong at any step that changes it, and knows what a real disk would still hold after a power cut.
class MemoryDisk final : public Disk {
public:
    enum class Fault {
        Error,    ///< this one step fails
        Full,     ///< from this step on there is no room for new files
        PowerCut, ///< nothing works any more until `Restart`
    };
    struct PowerCut {}; // not an error that a program could handle

    MemoryDisk();
    /// The first step from now on is 1.
    void FailAt(int step, Fault fault);
    /// Ends every fault.
    void Repair();
    /// Steps since the last `FailAt` or `Repair`.
    int Steps() const { return _steps; }

    /// What the next start finds. Files that were not synced have lost their end either way; names that were not synced
    /// have all reached the disk or none has.
    void Restart(bool namesReachedDisk);

    /// Reading fails until `Repair`.
    void RefuseReading() { _unreadable = true; }

    std::optional<std::string> Read(const std::string& path) override;
    bool HasFolder(const std::string& path) override;
    std::vector<Entry> List(const std::string& folder) override;
    void Write(const std::string& path, std::string_view bytes) override;
    void Sync(const std::vector<std::string>& paths) override;
    void Move(const std::string& from, const std::string& to) override;

protected:
    void MakeOne(const std::string& folder) override;
    void RemoveFile(const std::string& path) override;
    void RemoveEmpty(const std::string& folder) override;

private:
    struct Node;
    using NodePointer = std::shared_ptr<Node>;
    struct Node {
        bool IsFolder = false;
        std::string Bytes, SyncedBytes;
        std::map<std::string, NodePointer> Names, SyncedNames;
    };
    /// One or two names that change together.
    struct NameChange {
        struct One {
            NodePointer Folder;
            std::string Name;
            NodePointer Node;
        };
        std::vector<One> Names;
    };

    NodePointer Find(const std::string& path) const;
    NodePointer FolderOf(const std::string& path) const;
    static void Set(std::map<std::string, NodePointer>& names, const NameChange::One& one);
    void Change(NameChange change);
    void SyncNames(const NodePointer& folder);
    /// True when this step has to fail.
    void Step(bool needsRoom, const std::string& path);
    void CheckPower() const;

    NodePointer _root;
    std::vector<NameChange> _unsynced;
    int _steps = 0, _failAt = 0;
    Fault _fault = Fault::Error;
    bool _dead = false, _unreadable = false;
    mutable std::mutex _mutex;
};

} // namespace engine
