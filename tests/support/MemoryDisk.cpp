/*
 * Keeps a tree of files and folders in memory, each node with its present state and the state that
 * was synced. Operations that change the tree pass through Step, which counts them and raises the
 * planned fault; new, moved and removed names go through Change, which applies them at once and
 * notes them in _unsynced. Sync carries bytes and names over to the synced state, and Restart
 * rebuilds the present from what would have survived. File operations and Restart hold the mutex
 * while they call the private helpers, so those must not lock it again.
 */
#include "support/MemoryDisk.h"

#include <algorithm>
#include <set>

namespace engine {

namespace {

// Without a slash, rfind gives npos, and npos + 1 is 0: the whole path is the name.
std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

} // namespace

MemoryDisk::MemoryDisk() : _root(std::make_shared<Node>()) { _root->IsFolder = true; }

// Counting starts anew, so a step of 1 hits the very next change; 0 plans no fault.
void MemoryDisk::FailAt(int step, Fault fault) {
    _steps = 0;
    _failAt = step;
    _fault = fault;
}

void MemoryDisk::Repair() {
    _steps = _failAt = 0;
    _unreadable = false;
}

void MemoryDisk::CheckPower() const {
    if (_dead) throw PowerCut();
}

// Throws when the planned fault is due. After FailAt(3, Fault::Error) only the third step fails;
// with Full, the third and all later steps that need room fail while moves and removals still
// work; with PowerCut, everything fails from there on.
void MemoryDisk::Step(bool needsRoom, const std::string& path) {
    CheckPower();
    ++_steps;
    if (!_failAt || _steps < _failAt) return;
    if (_fault == Fault::PowerCut) {
        _dead = true;
        throw PowerCut();
    }
    if (_fault == Fault::Full && needsRoom) throw DiskError("no room for \"" + path + "\"", true);
    if (_fault == Fault::Error && _steps == _failAt) throw DiskError("the disk failed at \"" + path + "\"");
}

// Walks down from the root, one name at a time, and gives null as soon as one is missing. Empty
// parts are skipped, so "a//b" is "a/b" and an empty path is the root. Files have no names below
// them, so a path through a file finds nothing either.
MemoryDisk::NodePointer MemoryDisk::Find(const std::string& path) const {
    NodePointer node = _root;
    for (std::size_t from = 0; node && from < path.size();) {
        std::size_t slash = std::min(path.find('/', from), path.size());
        if (slash > from) {
            auto found = node->Names.find(path.substr(from, slash - from));
            node = found == node->Names.end() ? nullptr : found->second;
        }
        from = slash + 1;
    }
    return node;
}

MemoryDisk::NodePointer MemoryDisk::FolderOf(const std::string& path) const {
    NodePointer folder = path.find('/') == path.npos ? _root : Find(ParentOf(path));
    if (!folder || !folder->IsFolder) throw DiskError("there is no folder for \"" + path + "\"");
    return folder;
}

// A missing file is an empty result; a folder, or a disk that refuses reading, is an error.
std::optional<std::string> MemoryDisk::Read(const std::string& path) {
    std::lock_guard lock(_mutex);
    CheckPower();
    NodePointer file = Find(path);
    if (!file) return std::nullopt;
    if (_unreadable || file->IsFolder) throw DiskError("cannot read \"" + path + "\"");
    return file->Bytes;
}

bool MemoryDisk::HasFolder(const std::string& path) {
    std::lock_guard lock(_mutex);
    CheckPower();
    NodePointer node = Find(path);
    return node && node->IsFolder;
}

// Sorted by name, as the map is. A path that does not exist gives an empty list, not an error.
std::vector<Disk::Entry> MemoryDisk::List(const std::string& path) {
    std::lock_guard lock(_mutex);
    CheckPower();
    std::vector<Entry> entries;
    if (NodePointer folder = Find(path))
        for (const auto& [name, node] : folder->Names) entries.push_back({name, node->IsFolder});
    return entries;
}

// A null node stands for a removed name.
void MemoryDisk::Set(std::map<std::string, NodePointer>& names, const NameChange::One& one) {
    if (one.Node)
        names[one.Name] = one.Node;
    else
        names.erase(one.Name);
}

void MemoryDisk::Change(NameChange change) {
    for (const NameChange::One& one : change.Names) Set(one.Folder->Names, one);
    _unsynced.push_back(std::move(change));
}

void MemoryDisk::Write(const std::string& path, std::string_view bytes) {
    std::lock_guard lock(_mutex);
    CheckPower();
    NodePointer folder = FolderOf(path), file = Find(path);
    // The name is entered before Step can throw, so a failed write leaves a new file behind, with
    // half of its bytes: 5 of 10. A file that was there before has lost its old bytes by then,
    // though its synced ones remain.
    if (!file) {
        file = std::make_shared<Node>();
        Change({{{folder, NameOf(path), file}}});
    }
    file->Bytes = bytes.substr(0, bytes.size() / 2); // as far as a failing write gets
    Step(true, path);
    file->Bytes = bytes;
}

void MemoryDisk::Sync(const std::vector<std::string>& paths) {
    std::lock_guard lock(_mutex);
    for (const std::string& path : paths) {
        // Each path is a step of its own; when one fails, those before it stay synced.
        Step(false, path);
        NodePointer node = Find(path);
        if (!node) throw DiskError("cannot sync \"" + path + "\"");
        // Syncing a file saves its bytes, not its name. For a new file to outlast a restart
        // without unsynced names, its folder must be synced too.
        node->SyncedBytes = node->Bytes;
        if (node->IsFolder) SyncNames(node);
    }
}

void MemoryDisk::SyncNames(const NodePointer& folder) {
    // Brings along whatever hangs together with these names, and nothing else.
    std::set<NodePointer> folders{folder};
    auto touches = [&](const NameChange& change) {
        return std::any_of(change.Names.begin(), change.Names.end(),
                           [&](const NameChange::One& one) { return folders.contains(one.Folder); });
    };
    // A move between two folders ties them together, so the set grows until it stops changing.
    // With moves from A to B and from B to C, syncing A takes in B and then C.
    for (std::size_t known = 0; known != folders.size();) {
        known = folders.size();
        for (const NameChange& change : _unsynced)
            if (touches(change))
                for (const NameChange::One& one : change.Names) folders.insert(one.Folder);
    }
    std::erase_if(_unsynced, [&](const NameChange& change) {
        if (!touches(change)) return false;
        // Goes by the order in which the changes were made: a name that was created and then
        // removed has to end up missing.
        for (const NameChange::One& one : change.Names) Set(one.Folder->SyncedNames, one);
        return true;
    });
}

void MemoryDisk::Move(const std::string& from, const std::string& to) {
    std::lock_guard lock(_mutex);
    // Before anything is touched, so a move that fails leaves both names as they were.
    Step(false, from);
    NodePointer node = Find(from);
    if (!node) throw DiskError("cannot move \"" + from + "\"");
    NodePointer there = Find(to);
    if (there && there->IsFolder) throw DiskError("there is a folder at \"" + to + "\"");
    // Both names form one change, so a restart never finds the file under both or neither because
    // of the move. The old name goes first; a file moved onto itself is therefore still there
    // afterwards.
    Change({{{FolderOf(from), NameOf(from), nullptr}, {FolderOf(to), NameOf(to), node}}});
}

void MemoryDisk::MakeOne(const std::string& path) {
    std::lock_guard lock(_mutex);
    Step(true, path);
    auto folder = std::make_shared<Node>();
    folder->IsFolder = true;
    Change({{{FolderOf(path), NameOf(path), folder}}});
}

void MemoryDisk::RemoveFile(const std::string& path) {
    std::lock_guard lock(_mutex);
    CheckPower();
    // Removing what is not there does not count as a step.
    if (!Find(path)) return;
    Step(false, path);
    Change({{{FolderOf(path), NameOf(path), nullptr}}});
}

void MemoryDisk::RemoveEmpty(const std::string& path) {
    std::lock_guard lock(_mutex);
    Step(false, path);
    if (NodePointer folder = Find(path); folder && !folder->Names.empty())
        throw DiskError("the folder is not empty: \"" + path + "\"");
    Change({{{FolderOf(path), NameOf(path), nullptr}}});
}

void MemoryDisk::Restart(bool namesReachedDisk) {
    std::lock_guard lock(_mutex);
    auto settle = [&](auto& self, Node& node) -> void {
        if (!node.IsFolder) {
            // If "old" was synced and 10 newer bytes were not, the file comes back with the first
            // 5 of those when the names reached the disk, and with "old" when they did not.
            if (node.Bytes != node.SyncedBytes)
                node.Bytes = namesReachedDisk ? node.Bytes.substr(0, node.Bytes.size() / 2) : node.SyncedBytes;
            node.SyncedBytes = node.Bytes;
            return;
        }
        // Must come before the descent, so that it follows the names that survive.
        if (!namesReachedDisk) node.Names = node.SyncedNames;
        node.SyncedNames = node.Names;
        for (auto& entry : node.Names) self(self, *entry.second);
    };
    settle(settle, *_root);
    // The pending changes are now either part of both states or gone from both.
    _unsynced.clear();
    _dead = false;
    _steps = _failAt = 0;
}

} // namespace engine
