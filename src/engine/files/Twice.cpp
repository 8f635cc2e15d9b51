#include "engine/files/Twice.h"

namespace engine::Twice {
namespace {

std::string SpareOf(const std::string& path) { return path + ".spare"; }

} // namespace

void Write(Disk& disk, const std::string& path, std::string_view bytes) {
    disk.WriteWhole(path, bytes);
    disk.Write(SpareOf(path), bytes); // unsynced: until it has reached the disk, the file itself is whole
}

bool Read(Disk& disk, const std::string& path, const std::function<bool(const std::string&)>& takes) {
    const auto file = disk.Read(path);
    if (file && takes(*file)) return true;
    const auto spare = disk.Read(SpareOf(path));
    const bool saved = spare && takes(*spare);
    try {
        if (file) disk.Move(path, path + ".damaged");
        if (saved) disk.WriteWhole(path, *spare);
    } catch (const DiskError&) { // the next start finds the same two
    }
    return saved;
}

void Remove(Disk& disk, const std::string& path) {
    disk.Remove(SpareOf(path));
    disk.Remove(path);
}

} // namespace engine::Twice
