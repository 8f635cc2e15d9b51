#pragma once

#include "engine/Signal.h"
#include "engine/files/Changes.h"
#include "game/core/EventSystem.h"
#include "game/save/SaveDataProvider.h"

#include <deque>
#include <functional>
#include <future>
#include <optional>

/// One file to write. Its text is made by the thread that writes it, and is that of the moment of the save.
struct DataToSave {
    std::string TargetFileFullPath;
    std::function<std::string()> Data;
};

namespace Messages {

/// Files that take the place of the old ones together or, when anything fails, not at all.
struct FilesSavingRequested : ClassMessage {
    std::vector<DataToSave> Files;
    bool Async = false;
    /// Where they are prepared; see engine::Changes.
    std::string WorkFolder;
    /// Adds what else has to happen with them. Runs on the writing thread, when all earlier files are written.
    std::function<void(engine::Disk&, engine::Changes&)> Prepare;
    /// Called on the main thread when they are in their place.
    std::function<void()> Saved;
};

} // namespace Messages

/// Writes batches of files in the order in which they were asked for, in the background or at once. Everything but the
/// writing happens on the main thread.
class FileSaver : public EventListener {
public:
    FileSaver();
    ~FileSaver();

    /// Returns when every batch is written. Whoever reads, lists or deletes saved files calls this first.
    void Flush();
    /// Something is being written; the window may show it.
    bool Writing() const { return _current.valid() || !_waiting.empty(); }
    /// Batches that could not be written.
    int Failures() const { return _failures; }

private:
    using Batch = std::shared_ptr<Messages::FilesSavingRequested>;
    struct Failure {
        std::string Text;
        bool OfDisk = false;
    };

    void OnFilesSavingRequested(const Batch& batch);
    void Step();
    void StartNext();
    void FinishCurrent();
    std::optional<Failure> Write(const Messages::FilesSavingRequested& batch) const;
    void Report(const Batch& batch, const std::optional<Failure>& failure);

    engine::Disk& _disk;
    SaveDataProvider _provider;
    int _failures = 0;
    std::deque<Batch> _waiting;
    Batch _writing;
    /// Written, and still held: a batch may keep the town of a year, which takes long to free. That is done by the
    /// thread after the next one, when nobody waits for a year to be told.
    Batch _last, _older;
    std::future<std::optional<Failure>> _current;
    engine::Subscription _frames;
};
