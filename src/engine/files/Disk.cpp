/*
 * Builds the larger disk operations from a few virtual steps, and carries out those steps with
 * POSIX calls. Whole-file replacement and folder making order their steps around `Sync`, so that a
 * power cut finds either the old state or the new one. Failed system calls mostly become a
 * DiskError made from errno, while a missing file or folder is an ordinary answer. At the end the
 * player's folder is chosen and claimed with a file lock.
 */
#include "engine/files/Disk.h"

#include <QStandardPaths>
#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <dirent.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

// "a/b" gives "a", "/a" gives "/", and a bare "a" gives ".". Both "/" and "." are their own
// parent, which ends the recursion in `MakeFolder`.
std::string ParentOf(const std::string& path) {
    auto slash = path.rfind('/');
    return slash == path.npos ? "." : slash == 0 ? "/" : path.substr(0, slash);
}

std::map<std::string, std::string> Disk::ReadAll(const std::string& folder, std::string_view ending) {
    std::map<std::string, std::string> files;
    for (const Entry& entry : List(folder)) {
        std::string path = folder + "/" + entry.Name;
        // Passes over linked folders, which could lead round in a circle, and things like pipes,
        // whose reading might not end.
        if (!HasEnd(path)) continue;
        if (entry.IsFolder)
            files.merge(ReadAll(path, ending));
        else if (auto bytes = path.ends_with(ending) ? Read(path) : std::nullopt)
            files[path] = std::move(*bytes);
    }
    return files;
}

void Disk::MakeFolder(const std::string& path) {
    if (HasFolder(path)) return;
    std::string parent = ParentOf(path);
    if (parent != path) MakeFolder(parent);
    MakeOne(path);
    // The new name is an entry in the parent, so the parent has to be synced. Parents come first:
    // for "a/b", "a" is made and synced into its own parent before "b" is made.
    Sync({parent});
}

void Disk::Remove(const std::string& path) {
    if (!HasFolder(path)) return RemoveFile(path);
    // `RemoveEmpty` refuses a folder that still holds something, so the contents go first.
    for (const Entry& entry : List(path)) Remove(path + "/" + entry.Name);
    RemoveEmpty(path);
}

void Disk::WriteWhole(const std::string& path, std::string_view bytes) {
    std::string beside = path + ".tmp";
    try {
        Write(beside, bytes);
        // Must come before the move: otherwise the new name could reach the disk ahead of the
        // bytes, and a power cut would leave a broken file under `path`.
        Sync({beside});
        Move(beside, path);
    } catch (const DiskError&) {
        try {
            RemoveFile(beside);
        } catch (const DiskError&) {
        }
        // Passes on the first error; a failure to clear away the ".tmp" file is swallowed above so
        // that it cannot hide the cause.
        throw;
    }
    // Makes the rename itself last. If this throws, the new file is already in place.
    Sync({ParentOf(path)});
}

namespace {

[[noreturn]] void Fail(const std::string& what, const std::string& path) {
    // Kept at once, because building the message may change errno.
    int error = errno;
    throw DiskError(what + " \"" + path + "\": " + std::strerror(error), error == ENOSPC || error == EDQUOT);
}

/// Nothing is there, or only a link that leads to nothing.
bool IsNowhere(int error) { return error == ENOENT || error == ENOTDIR || error == ELOOP; }

/// A file that is open, closed at the end of the block.
struct Opened {
    Opened(const std::string& path, int flags) : Number(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
    ~Opened() {
        if (Number >= 0) close(Number);
    }
    int Number;
};

} // namespace

std::optional<std::string> RealDisk::Read(const std::string& path) {
    Opened file(path, O_RDONLY);
    if (file.Number < 0) {
        if (IsNowhere(errno)) return std::nullopt;
        Fail("cannot open", path);
    }
    std::string bytes;
    struct stat about;
    // The size is just a hint to save reallocations; the loop reads until the end, whatever the
    // file's length is by then.
    if (fstat(file.Number, &about) == 0 && about.st_size > 0) bytes.reserve(static_cast<std::size_t>(about.st_size));
    char part[65536];
    while (true) {
        ssize_t count = read(file.Number, part, sizeof part);
        if (count == 0) return bytes;
        if (count > 0)
            bytes.append(part, static_cast<std::size_t>(count));
        else if (errno != EINTR)
            Fail("cannot read", path);
    }
}

bool RealDisk::HasFolder(const std::string& path) {
    struct stat about;
    if (stat(path.c_str(), &about) == 0) return S_ISDIR(about.st_mode);
    if (!IsNowhere(errno)) Fail("cannot look at", path);
    return false;
}

// Files may be reached through a link, hence `stat`; a folder must be one itself, hence `lstat`,
// which does not follow links.
bool RealDisk::HasEnd(const std::string& path) {
    struct stat about;
    return (stat(path.c_str(), &about) == 0 && S_ISREG(about.st_mode)) ||
           (lstat(path.c_str(), &about) == 0 && S_ISDIR(about.st_mode));
}

std::vector<Disk::Entry> RealDisk::List(const std::string& folder) {
    std::vector<Entry> entries;
    DIR* open = opendir(folder.c_str());
    if (!open) {
        if (IsNowhere(errno)) return entries;
        Fail("cannot list", folder);
    }
    while (const dirent* entry = readdir(open)) {
        std::string name = entry->d_name;
        if (name != "." && name != "..") entries.push_back({name, false});
    }
    closedir(open);
    // Asked after `closedir`, since `HasFolder` can throw and would leave the listing open.
    for (Entry& entry : entries) entry.IsFolder = HasFolder(folder + "/" + entry.Name);
    std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) { return a.Name < b.Name; });
    return entries;
}

void RealDisk::Write(const std::string& path, std::string_view bytes) {
    Opened file(path, O_WRONLY | O_CREAT | O_TRUNC);
    if (file.Number < 0) Fail("cannot create", path);
    // One call may take fewer bytes than offered: if 4 of 10 are written, the next round offers
    // the other 6. An interrupted call is repeated.
    while (!bytes.empty()) {
        ssize_t count = write(file.Number, bytes.data(), bytes.size());
        if (count >= 0)
            bytes.remove_prefix(static_cast<std::size_t>(count));
        else if (errno != EINTR)
            Fail("cannot write", path);
    }
#ifdef __linux__
    sync_file_range(file.Number, 0, 0, SYNC_FILE_RANGE_WRITE); // on its way while the next files are written
#endif
}

void RealDisk::Sync(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        // Reading rights are enough for fsync, and a folder cannot be opened for writing.
        Opened file(path, O_RDONLY);
        if (file.Number < 0) Fail("cannot open", path);
        if (fsync(file.Number) != 0 && errno != EINVAL) Fail("cannot sync", path); // some systems sync no folders
    }
}

void RealDisk::Move(const std::string& from, const std::string& to) {
    if (std::rename(from.c_str(), to.c_str()) != 0) Fail("cannot move", from);
}

void RealDisk::MakeOne(const std::string& folder) {
    // A folder that another program made in the meantime counts as made.
    if (mkdir(folder.c_str(), 0755) != 0 && errno != EEXIST) Fail("cannot create", folder);
}

void RealDisk::RemoveFile(const std::string& path) {
    if (unlink(path.c_str()) != 0 && errno != ENOENT && errno != ENOTDIR) Fail("cannot remove", path);
}

void RealDisk::RemoveEmpty(const std::string& folder) {
    if (rmdir(folder.c_str()) != 0 && errno != ENOENT) Fail("cannot remove", folder);
}

UserFolder::UserFolder() {
    const char* chosen = std::getenv("LIFE_DATA");
    Path = chosen ? chosen
                  : QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation).toStdString() + "/vitora";
}

bool UserFolder::Claim() const {
    try {
        RealDisk disk;
        // Letters lie there. A folder that somebody chose and uses for other things keeps its rights.
        const bool isOurs = !std::getenv("LIFE_DATA") || !disk.HasFolder(Path);
        // Comes after the question above, because from here on the folder exists in either case.
        disk.MakeFolder(Path);
        if (isOurs) chmod(Path.c_str(), S_IRWXU);
    } catch (const DiskError&) {
        return true; // nobody can save there
    }
    // The lock belongs to this open file, not to the file's presence: a "running" left by an
    // earlier run blocks nobody.
    int file = open((Path + "/running").c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0644); // open as long as the program
    // Does not wait for the lock. Just a lock held elsewhere gives false; any other failure lets
    // the game start without one. On success the number stays open on purpose, as closing it would
    // give up the lock.
    if (file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    close(file);
    return false;
}

} // namespace engine
