/*
 * Loading steps that bring in content from the host: first the catalog, then packs, a scene's
 * pack, and the stories. They share `RemoteContent`, which knows the catalog and the cached files,
 * so the catalog must be loaded before the steps that look keys up in it. Waiting is done by
 * routines that resume once a frame, and a step counts as done only when it reaches `Finish`.
 * Failed pack downloads are told through `OnFail` and leave the step open.
 */
#include "game/app/content/ContentOperations.h"

#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "game/app/content/RemoteContent.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/stories/telling/StoriesProcessor.h"

#include <algorithm>

namespace {

constexpr const char* CACHE_CLEAR_NEED = "FirstClearCache";
// Raise this to make every installation drop its cached content once.
constexpr int CACHE_VERSION = 2;

std::string Lines(const std::vector<std::string>& keys) {
    std::string lines;
    for (const std::string& key : keys) lines += (lines.empty() ? "" : "\n") + key;
    return lines;
}

} // namespace

// Runs at construction, so the cache is emptied before `Begin` asks for the catalog. With 1
// stored, 1 >= 2 is false, so 2 is stored and the cache cleared; the next start finds 2 and
// returns at once.
RemoteCatalogLoadingOperation::RemoteCatalogLoadingOperation() {
    auto& preferences = engine::Single<engine::Preferences>();
    if (preferences.GetInt(CACHE_CLEAR_NEED) >= CACHE_VERSION) return;
    preferences.Set(CACHE_CLEAR_NEED, CACHE_VERSION);
    engine::Single<RemoteContent>().ClearCache();
}

void RemoteCatalogLoadingOperation::Begin() {
    // The success flag is ignored on purpose: without a fresh catalog the step still finishes,
    // with the packs that are already here.
    engine::Single<RemoteContent>().LoadCatalog([this, me = engine::Owner(_life)](bool) {
        if (me.Alive()) Finish();
    });
}

void ContentDownloadingOperation::Begin() {
    // The keys are asked for now and not at construction, so they may depend on what earlier steps
    // loaded. An empty list passes the check below and leads to a normal finish.
    std::vector<std::string> keys = _keys();
    auto& content = engine::Single<RemoteContent>();
    // One key that the catalog lacks fails the whole request before anything is fetched.
    if (!std::ranges::all_of(keys, [&](const std::string& key) { return content.CatalogLists(key); }))
        return OnLoadingFailed(RemoteResourceLoadFailType::CatalogNotAvailable, {});
    Stop();
    // Beginning again does not fetch twice what is still on its way: `RemoteContent::Download`
    // joins a running download of the same key.
    Run(Load(std::move(keys)));
}

// Fetches what is not cached yet and reports progress each frame. The keys must be distinct:
// `ended` holds one entry per key, and the waiting loop compares its size with the number of keys.
engine::Routine ContentDownloadingOperation::Load(std::vector<std::string> keys) {
    auto& content = engine::Single<RemoteContent>();
    // Drops packs that are already cached. Each one left has a size other than 0, which keeps the
    // total usable as a divisor.
    std::erase_if(keys, [&](const std::string& key) { return content.BytesToLoad(key) == 0; });
    if (!keys.empty()) {
        _bytesToDownload = 0;
        // -1 differs from any real count, so even a first report of 0 bytes gets past the check in
        // `SetLoadedBytes` and is shown.
        _bytesLoaded = -1;
        std::map<std::string, std::int64_t> sizes;
        for (const std::string& key : keys) _bytesToDownload += sizes[key] = content.BytesToLoad(key);
        if (!engine::Single<engine::Device>().IsOnline()) {
            engine::LogError("Remote resource need download, but network connection is down");
            OnLoadingFailed(RemoteResourceLoadFailType::RemoteResourceNotReachable, keys);
            co_return;
        }
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::BundlesLoadingStarted, {{"BundlesKeys", Lines(keys)}});

        // Shared with the callbacks, which may still be called when this routine has ended. They
        // capture no `this` for the same reason.
        auto ended = std::make_shared<std::map<std::string, bool>>();
        for (const std::string& key : keys)
            content.Download(key, [ended, key](bool success) { (*ended)[key] = success; });
        while (ended->size() < keys.size()) {
            std::int64_t loaded = 0;
            // An ended download counts with its full size, because `LoadedBytes` falls back to 0
            // once it is over. With packs of 300 and 700 bytes, the first ended and the second at
            // 350, this gives 650 of 1000.
            for (const std::string& key : keys) loaded += ended->count(key) ? sizes[key] : content.LoadedBytes(key);
            SetLoadedBytes(loaded);
            co_await engine::EndOfFrame();
        }
        // One failed pack fails the step. Those that were stored stay in the cache, so another
        // `Begin` fetches only the rest.
        if (!std::ranges::all_of(*ended, [](const auto& download) { return download.second; })) {
            engine::LogError("A remote resource could not be loaded");
            OnLoadingFailed(RemoteResourceLoadFailType::RemoteResourceNotReachable, keys);
            co_return;
        }
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::BundlesLoadingFinishedSuccessful,
                                                     {{"BundlesKeys", Lines(keys)}});
    }
    // Also reached when nothing had to be fetched; the failure paths leave before it.
    if (EndLoad) EndLoad();
    Finish();
}

void ContentDownloadingOperation::SetLoadedBytes(std::int64_t bytes) {
    // Stores the new count and compares the old one in a single step, so listeners hear only of
    // changes.
    if (std::exchange(_bytesLoaded, bytes) == bytes) return;
    // Divides as `double`: integers would give 0 until the very end, and `float` loses exact bytes
    // in large packs.
    _progress = static_cast<float>(static_cast<double>(bytes) / static_cast<double>(_bytesToDownload));
    if (ProgressUpdated) ProgressUpdated(GetDownloadProgressInfo());
}

std::string ContentDownloadingOperation::GetDownloadProgressInfo() const {
    return LongBytesExtensions::GetBytesReadable(_bytesLoaded) + " / " +
           LongBytesExtensions::GetBytesReadable(_bytesToDownload);
}

void ContentDownloadingOperation::OnLoadingFailed(RemoteResourceLoadFailType failType,
                                                  const std::vector<std::string>& keys) {
    if (OnFail) OnFail(failType);
    AnalyticsManager::Instance().SendCustomEvent(
        GameEvents::BundlesLoadingFailed,
        {{"BundlesKeys", Lines(keys)}, {"DownloadingFailType", reflect::NameOf(failType)}});
}

void RemoteSceneLoadingOperation::Begin() {
    // Decided only here, so `IsAvailable` answers false before `Begin`. A scene that the catalog
    // lacks is neither fetched nor handed on.
    _isAvailable = engine::Single<RemoteContent>().CatalogLists(_key);
    if (!_isAvailable) return engine::LogInfo("RemoteScene is not available");
    Stop();
    Run(Load());
}

engine::Routine RemoteSceneLoadingOperation::Load() {
    // Drives the inner download as part of this step and copies its progress after every frame.
    for (_download.Begin(); !_download.IsDone(); _progress = _download.Progress()) co_await engine::EndOfFrame();
    if (SceneLoaded) SceneLoaded(_scene);
    Finish();
}

std::vector<std::string> StoryPacks::LabelsOf(const std::string& storyType) {
    // For the locale "en" and the type "ActionReference" these are "StoryLocale-en" and
    // "StoryType-ActionReference". A pack must carry both to be chosen.
    return {"StoryLocale-" + LocalizationProvider::SelectedLocale().Code, "StoryType-" + storyType};
}

void StoriesLoadingOperation::Begin() {
    const std::string& language = LocalizationProvider::SelectedLocale().Code;
    std::vector<StoryFile> files = StoryFile::Of(language);
    // The host's packs are added behind the game's own files, type by type. Only cached packs have
    // texts, so one that is merely listed adds nothing.
    for (StoryType type : reflect::ValuesOf<StoryType>())
        for (auto& [key, text] : engine::Single<RemoteContent>().Texts(StoryPacks::LabelsOf(reflect::NameOf(type))))
            files.push_back({key, type, std::move(text), language != "en"});

    auto& packs = engine::Single<StoryPacks>();
    // Compares the files with those read last time, so an unchanged set is not parsed again and
    // its mistakes are not reported twice.
    if (files != packs.Files) {
        packs.Stories = LoadStories(files);
        // Moved only after `LoadStories` has read them.
        packs.Files = std::move(files);
        for (const std::string& mistake : packs.Stories.Mistakes) CommonUtils::SendHandledError(mistake);
    }
    // Runs also when nothing was read anew, so the story engine is set up each time this step
    // runs.
    StoriesProcessor::Initialize(packs.Stories.Packs);
    Finish();
}
