#pragma once

#include "engine/time/Routine.h"

#include <memory>
#include <string>
#include <vector>

/// A step of getting ready: begun once, then watched each frame until it is done. One that cannot finish never says
/// done; it tells its own trouble. It may be begun again after it stopped. What it still does ends with it.
class LoadingOperation {
public:
    LoadingOperation() = default;
    virtual ~LoadingOperation() { Stop(); }
    LoadingOperation(const LoadingOperation&) = delete;
    LoadingOperation& operator=(const LoadingOperation&) = delete;

    virtual void Begin() = 0;
    /// From 0 to 1.
    float Progress() const { return _progress; }
    bool IsDone() const { return _isDone; }
    /// Leaves it where it is.
    void Stop();

protected:
    void Run(engine::Routine routine) { _routines.push_back(engine::Start(std::move(routine))); }
    void Finish() {
        _progress = 1;
        _isDone = true;
    }
    float _progress = 0;

private:
    bool _isDone = false;
    std::vector<engine::Routine> _routines;
};

/// One that may find, when it is begun, that there is nothing to load. Then it never says done.
class AvailableLoadingOperation : public LoadingOperation {
public:
    virtual bool IsAvailable() const = 0;
};

/// Several operations as one, side by side or one after the other.
///
///     auto pack = std::make_shared<LoadingOperationsPack>(ExecutionMethod::Sequently);
///     pack->Add<WaitTimeOperation>();
class LoadingOperationsPack : public LoadingOperation {
public:
    enum class ExecutionMethod { Parallel, Sequently };
    using Operation = std::shared_ptr<LoadingOperation>;

    explicit LoadingOperationsPack(ExecutionMethod method, std::vector<Operation> operations = {})
        : _executionMethod(method), _operations(std::move(operations)) {}
    template<class T, class... Arguments> T& Add(Arguments&&... arguments) {
        auto operation = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        _operations.push_back(operation);
        return *operation;
    }
    void Begin() override;

private:
    engine::Routine BeginAll();
    engine::Routine BeginEach();
    ExecutionMethod _executionMethod;
    std::vector<Operation> _operations;
};

class WaitTimeOperation : public LoadingOperation {
public:
    explicit WaitTimeOperation(int durationMilliseconds = 500) : _durationMilliseconds(durationMilliseconds) {}
    void Begin() override { Run(Wait()); }

private:
    engine::Routine Wait();
    int _durationMilliseconds;
};

/// Wakes what has to live from now on.
class SingletonInitializationOperation : public LoadingOperation {
public:
    explicit SingletonInitializationOperation(std::function<void()> initialize) : _initialize(std::move(initialize)) {}
    void Begin() override { Run(Initialize()); }

private:
    engine::Routine Initialize();
    std::function<void()> _initialize;
};

/// Leads to another scene, at once or when `ActivateScene` is called.
class SceneLoadingOperation : public LoadingOperation {
public:
    explicit SceneLoadingOperation(std::string sceneName, bool activateSceneOnLoading = true)
        : _sceneName(std::move(sceneName)), _activateSceneOnLoading(activateSceneOnLoading) {}
    void Begin() override;
    void ActivateScene();
    /// Leads to a scene that came from the content host instead.
    void SetSceneToLoad(std::string scene) { _sceneName = std::move(scene); }

private:
    std::string _sceneName;
    bool _activateSceneOnLoading, _isHeld = false;
};
