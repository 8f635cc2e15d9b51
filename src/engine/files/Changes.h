#pragma once

#include "engine/files/Disk.h"

namespace engine {

/// Changes to many files that all happen or none. They are prepared in a folder of their own; from the moment when the
/// list of them is written there, they hold. What is interrupted before that moment never happened, what is interrupted
/// after it is completed by `Finish`.
class Changes {
public:
    /// `workFolder` belongs to the changes alone, and to one of them at a time.
    Changes(Disk& disk, std::string workFolder) : _disk(disk), _work(std::move(workFolder)) {}

    void Put(std::string path, std::string bytes) { _files.push_back({std::move(path), std::move(bytes)}); }
    /// A file or a folder, which must not hold files that the same changes put.
    void Remove(std::string path) { _removed.push_back(std::move(path)); }
    void Commit();

    /// Completes or drops what an earlier run left there. To be called before anything is read.
    static void Finish(Disk& disk, const std::string& workFolder);

private:
    struct File {
        std::string Path, Bytes;
    };
    Disk& _disk;
    std::string _work;
    std::vector<File> _files;
    std::vector<std::string> _removed;
};

} // namespace engine
