/*
 * Queues the batches that arrive as events and writes them one at a time. Step, called in the
 * loop's Late phase, collects a finished write and starts the next on a thread of its own; Flush
 * instead drains everything before it returns. Both end in Report, which runs the Saved callback
 * or sends the errors.
 */
#include "game/save/FileSaver.h"

#include "engine/Log.h"
#include "engine/time/Loop.h"
#include "game/core/CommonUtils.h"
#include "game/save/SaveEvents.h"

FileSaver::FileSaver()
    : _disk(engine::Single<engine::Disk>()),
      _frames(engine::Single<engine::Loop>().Each(engine::Phase::Late, [this] { Step(); })) {
    EventSystem::Subscribe<Messages::FilesSavingRequested>(this, &FileSaver::OnFilesSavingRequested);
}

FileSaver::~FileSaver() {
    engine::Guard("the last save", [this] { Flush(); });
}

void FileSaver::OnFilesSavingRequested(const Batch& batch) {
    _waiting.push_back(batch);
    if (!batch->Async) Flush(); // else the rest of this frame, the longest of a year, has the memory for itself
}

void FileSaver::Step() {
    if (_current.valid() && _current.wait_for(std::chrono::seconds(0)) == std::future_status::ready) FinishCurrent();
    // Checked after the line above, so a write that has just finished makes room for the next in
    // the same step.
    if (!_current.valid() && !_waiting.empty()) StartNext();
}

void FileSaver::StartNext() {
    _writing = std::move(_waiting.front());
    _waiting.pop_front();
    // Started in turn, A, B and C go through _last and _older: when C starts, B becomes _older and
    // A is handed to the thread as done, released after C is written.
    _current = std::async(std::launch::async, [this, batch = _writing,
                                               done = std::exchange(_older, std::exchange(_last, _writing))]() mutable {
        auto failure = Write(*batch);
        done.reset();
        return failure;
    });
}

void FileSaver::FinishCurrent() {
    // get() waits if need be and leaves _current invalid before Report runs, so a Saved callback
    // no longer sees this write as pending.
    Batch batch = std::move(_writing);
    Report(batch, _current.get());
}

void FileSaver::Flush() {
    // The running write is finished before the queue is touched, which keeps the order.
    while (Writing()) {
        if (_current.valid()) {
            FinishCurrent();
            continue;
        }
        Batch batch = std::move(_waiting.front());
        _waiting.pop_front();
        Report(batch, Write(*batch));
    }
}

std::optional<FileSaver::Failure> FileSaver::Write(const Messages::FilesSavingRequested& batch) const {
    try {
        engine::Changes changes(_disk, batch.WorkFolder);
        for (const DataToSave& file : batch.Files) changes.Put(file.TargetFileFullPath, _provider.Encrypt(file.Data()));
        if (batch.Prepare) batch.Prepare(_disk, changes);
        changes.Commit();
        return std::nullopt;
    } catch (const engine::DiskError& error) {
        // The flag makes Report send the out of disk space event.
        return Failure{error.what(), true};
    } catch (const std::exception& error) {
        return Failure{error.what(), false};
    }
}

void FileSaver::Report(const Batch& batch, const std::optional<Failure>& failure) {
    if (!failure) {
        if (batch->Saved) batch->Saved();
        return;
    }
    ++_failures;
    std::string folder = engine::ParentOf(batch->WorkFolder);
    CommonUtils::SendHandledError("File save failed \"" + folder + "\". " + failure->Text);
    if (failure->OfDisk)
        EventSystem::Send(Messages::OutOfDiskSpaceErrorOccured(failure->Text, folder));
    else
        CommonUtils::SendHandledError((batch->Async ? "Async" : "Sync") + (" files saving failed: " + failure->Text));
}
