/*
 * Carries out the loading steps as routines that look again once a frame until the work is done. A
 * pack begins its operations together or in turn, turns their progress into one share, and
 * finishes when the last of them has.
 */
#include "game/app/loading/LoadingOperation.h"

#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"

#include <algorithm>

void LoadingOperation::Stop() {
    // The list is emptied before the routines are stopped, so none of them is still held here
    // afterwards.
    for (engine::Routine& routine : std::exchange(_routines, {})) routine.Stop();
}

void LoadingOperationsPack::Begin() { Run(_executionMethod == ExecutionMethod::Parallel ? BeginAll() : BeginEach()); }

engine::Routine LoadingOperationsPack::BeginAll() {
    for (const Operation& operation : _operations) operation->Begin();
    // An empty pack passes this test at once, so the division below never meets a size of zero.
    while (!std::ranges::all_of(_operations, [](const Operation& operation) { return operation->IsDone(); })) {
        float sum = 0;
        for (const Operation& operation : _operations) sum += operation->Progress();
        _progress = sum / static_cast<float>(_operations.size());
        co_await engine::EndOfFrame();
    }
    Finish();
}

engine::Routine LoadingOperationsPack::BeginEach() {
    for (std::size_t done = 0; done < _operations.size(); ++done) {
        LoadingOperation& operation = *_operations[done];
        operation.Begin();
        while (!operation.IsDone()) {
            // With four operations, the second half done: (0.5 + 1) / 4 = 0.375.
            _progress = (operation.Progress() + static_cast<float>(done)) / static_cast<float>(_operations.size());
            co_await engine::EndOfFrame();
        }
    }
    Finish();
}

engine::Routine WaitTimeOperation::Wait() {
    for (double passed = 0; passed < _durationMilliseconds;) {
        passed += engine::Single<engine::Clock>().Delta() * 1000;
        _progress = static_cast<float>(passed / _durationMilliseconds);
        co_await engine::EndOfFrame();
    }
    Finish();
}

engine::Routine SingletonInitializationOperation::Initialize() {
    if (_initialize) _initialize();
    co_await engine::EndOfFrame();
    Finish();
}

void SceneLoadingOperation::Begin() {
    _isHeld = true;
    if (_activateSceneOnLoading) ActivateScene();
    Finish();
}

void SceneLoadingOperation::ActivateScene() {
    // Only the first call after Begin loads the scene; one before Begin does nothing.
    if (std::exchange(_isHeld, false)) engine::Single<ui::Stage>().Load(_sceneName);
}
