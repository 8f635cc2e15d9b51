#include "engine/files/Changes.h"

#include "engine/Json.h"
#include "engine/Log.h"

#include <set>

namespace engine {

namespace {

constexpr const char* ListName = "/list";

struct ChangeList {
    FIELDS(ChangeList, Removed, Put)
    std::vector<std::string> Removed;
    std::vector<std::string> Put; // the prepared file's name is its place in here
};

/// Can be begun again after each of its steps.
void Apply(Disk& disk, const std::string& work, const ChangeList& list) {
    std::set<std::string> touched;
    for (const std::string& path : list.Removed) {
        disk.Remove(path);
        if (disk.HasFolder(ParentOf(path))) touched.insert(ParentOf(path));
    }
    std::set<std::string> waiting;
    for (const Disk::Entry& entry : disk.List(work)) waiting.insert(entry.Name);
    for (std::size_t i = 0; i < list.Put.size(); ++i) {
        std::string folder = ParentOf(list.Put[i]);
        if (waiting.contains(std::to_string(i))) {
            disk.MakeFolder(folder);
            disk.Move(work + "/" + std::to_string(i), list.Put[i]);
        }
        touched.insert(folder);
    }
    disk.Sync({touched.begin(), touched.end()});
    disk.Remove(work + ListName);
    disk.Sync({work});
}

} // namespace

void Changes::Finish(Disk& disk, const std::string& work) {
    if (std::optional<std::string> text = disk.Read(work + ListName)) try {
            const auto list = json::Read<ChangeList>(*text, json::Form::Saved, work + ListName);
            disk.Sync({work}); // who wrote the list may not have come so far
            Apply(disk, work, list);
        } catch (const json::Error& fault) { // nobody knows any more what was to be done
            LogWarning(fault.what());
        }
    for (const Disk::Entry& entry : disk.List(work)) disk.Remove(work + "/" + entry.Name);
}

void Changes::Commit() {
    Finish(_disk, _work);
    std::erase_if(_files, [&](const File& file) { return _disk.Read(file.Path) == file.Bytes; });
    if (_files.size() == 1 && _removed.empty()) {
        _disk.MakeFolder(ParentOf(_files[0].Path));
        return _disk.WriteWhole(_files[0].Path, _files[0].Bytes);
    }
    if (_files.empty() && _removed.empty()) return;

    ChangeList list;
    list.Removed = _removed;
    try {
        _disk.MakeFolder(_work);
        std::vector<std::string> written;
        for (const File& file : _files) {
            written.push_back(_work + "/" + std::to_string(list.Put.size()));
            _disk.Write(written.back(), file.Bytes);
            list.Put.push_back(file.Path);
        }
        written.push_back(_work);
        _disk.Sync(written);
        _disk.WriteWhole(_work + ListName, json::Write(list));
    } catch (const DiskError&) {
        // Leaves the room that the prepared files take to others; the next changes begin afresh anyway.
        try {
            Finish(_disk, _work);
        } catch (const DiskError&) {
        }
        throw;
    }
    Apply(_disk, _work, list);
}

} // namespace engine
