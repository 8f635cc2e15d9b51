#pragma once

#include "engine/Lifetime.h"
#include "engine/Reflect.h"
#include "game/app/loading/LoadingOperation.h"
#include "game/stories/packs/StoryLoader.h"

#include <functional>

/// Asks the content host what there is. A host that does not answer offers nothing new, and the game goes on.
class RemoteCatalogLoadingOperation : public LoadingOperation {
public:
    RemoteCatalogLoadingOperation();
    void Begin() override;

private:
    engine::Lifetime _life;
};

ENUM(RemoteResourceLoadFailType, CatalogNotAvailable, RemoteResourceNotReachable)

/// Fetches packs. When that fails it tells why and stays not done; it can be begun again.
class ContentDownloadingOperation : public LoadingOperation {
public:
    using Keys = std::function<std::vector<std::string>()>;
    explicit ContentDownloadingOperation(Keys keys) : _keys(std::move(keys)) {}

    /// "1.5 MB / 7 MB", on every change.
    std::function<void(const std::string&)> ProgressUpdated;
    std::function<void()> EndLoad;
    std::function<void(RemoteResourceLoadFailType)> OnFail;

    std::int64_t LoadedBytes() const { return _bytesLoaded; }
    std::string GetDownloadProgressInfo() const;
    void Begin() override;

private:
    engine::Routine Load(std::vector<std::string> keys);
    void OnLoadingFailed(RemoteResourceLoadFailType failType, const std::vector<std::string>& keys);
    void SetLoadedBytes(std::int64_t bytes);

    Keys _keys;
    std::int64_t _bytesToDownload = 0, _bytesLoaded = -1;
};

/// Fetches the pack that a scene is made of, and hands the scene on without entering it.
class RemoteSceneLoadingOperation : public AvailableLoadingOperation {
public:
    RemoteSceneLoadingOperation(std::string key, std::string scene) : _key(std::move(key)), _scene(std::move(scene)) {}

    /// For `SceneLoadingOperation::SetSceneToLoad`.
    std::function<void(const std::string& scene)> SceneLoaded;

    bool IsAvailable() const override { return _isAvailable; }
    void Begin() override;

private:
    engine::Routine Load();

    std::string _key, _scene;
    ContentDownloadingOperation _download{[this] { return std::vector{_key}; }};
    bool _isAvailable = false;
};

/// The story packs of the language that is spoken. They are read anew only when they are others.
struct StoryPacks {
    std::vector<StoryFile> Files;
    LoadedStories Stories;

    /// Labels that a pack of this language and type carries.
    static std::vector<std::string> LabelsOf(const std::string& storyType);
    static std::vector<std::string> Types() { return {"AgePlus", "ActionReference"}; }
};

/// Hands the game's own packs and those of the host to the story engine.
class StoriesLoadingOperation : public LoadingOperation {
public:
    void Begin() override;
};
