/*
 * Keeps a catalog of packs from the content host and a verified copy of each fetched pack on the
 * disk. `LoadCatalog` fills `_catalog`, and lookups, downloads and texts all start from it. A pack
 * counts as present only if its file matches the size and MD5 in the catalog, so that check alone
 * decides what `BytesToLoad` and `Texts` report. Downloads under way live in `_running`, one entry
 * per key, shared by all who wait for it.
 */
#include "game/app/content/RemoteContent.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/files/Cipher.h"
#include "engine/files/Disk.h"
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "game/core/ContentCheck.h"
#include "game/core/text/StringUtils.h"
#include "game/ui/facade/LaunchSettings.h"

#include <algorithm>
#include <regex>

REGISTER_SETTINGS(RemoteCatalogSettings);
REGISTER_CONTENT_CHECK(RemoteCatalogSettings);

bool RemoteCatalogSettings::RemotePathIsCorrect() const {
    // `regex_match` must cover the whole text, so a space anywhere in the address makes it
    // incorrect.
    return std::regex_match(_pathToCatalog, std::regex(R"((http|https)?://\S+)"));
}

void RemoteCatalogSettings::Check(ContentFaults& faults) const {
    faults.Require(RemotePathIsCorrect(), "_pathToCatalog",
                   "Path to remote catalog must be Like: http://**** or https://****");
}

namespace {

// The catalog and the pack files hang under this same folder, which differs by launch part and
// platform.
std::string Folder() {
    return UrlUtils::Combine(SettingsProvider::Get<RemoteCatalogSettings>()._pathToCatalog,
                             reflect::NameOf(engine::Single<LaunchSettings>().Part()),
                             engine::Single<engine::Device>().Platform);
}

// File names come from the key alone: nothing that a catalog says chooses where the game writes.
std::string CacheFolder() { return engine::Single<engine::UserFolder>().Path + "/content"; }
// A newer pack with the same key lands on the same path and replaces the older file.
std::string CachePath(const CatalogEntry& pack) { return CacheFolder() + "/" + engine::Md5(pack.Key); }

// The size is compared first, which spares the hash when the length is already wrong.
bool IsTrue(const CatalogEntry& pack, const std::string& bytes) {
    return static_cast<std::int64_t>(bytes.size()) == pack.Size && engine::Md5(bytes) == pack.Md5;
}

// Reads and hashes the whole file on every call, so it is not cheap. When a new catalog changes a
// pack's MD5, the old file no longer matches and counts as missing, which makes the pack due for
// download again.
std::optional<std::string> Cached(const CatalogEntry& pack) {
    if (!engine::Runtime::Current().Has<engine::Disk>()) return std::nullopt;
    auto bytes = engine::Single<engine::Disk>().Read(CachePath(pack));
    return bytes && IsTrue(pack, *bytes) ? bytes : std::nullopt;
}

// A catalog that cannot be parsed becomes an empty result, so callers treat it like one that did
// not come.
std::optional<RemoteCatalog> ReadCatalog(const std::string& text) {
    try {
        return json::Read<RemoteCatalog>(text, json::Form::Plain, "catalog");
    } catch (const json::Error& error) {
        engine::LogWarning(error.what());
        return std::nullopt;
    }
}

// Named after the full address, which contains part, platform and game version. Each combination
// therefore keeps its own catalog, and a new game version does not pick up the old one's.
std::string CatalogPath() { return CacheFolder() + "/" + engine::Md5(RemoteContent::CatalogUrl()) + ".json"; }

// A write that fails is only logged, since the catalog just received is used from memory anyway.
void KeepCatalog(const std::string& text) {
    if (!engine::Runtime::Current().Has<engine::Disk>()) return;
    try {
        engine::Single<engine::Disk>().MakeFolder(CacheFolder());
        engine::Single<engine::Disk>().WriteWhole(CatalogPath(), text);
    } catch (const engine::DiskError& error) {
        engine::LogWarning(error.what());
    }
}

/// The last one that came, without the packs that were never fetched: a host that is away cannot give them.
std::optional<RemoteCatalog> KeptCatalog() {
    if (!engine::Runtime::Current().Has<engine::Disk>()) return std::nullopt;
    try {
        const auto text = engine::Single<engine::Disk>().Read(CatalogPath());
        auto catalog = text ? ReadCatalog(*text) : std::nullopt;
        // Checks every listed pack against its file, so this reads the whole cache. A `DiskError`
        // on one of them also ends below, with no catalog at all.
        if (catalog) std::erase_if(catalog->Packs, [](const CatalogEntry& pack) { return !Cached(pack); });
        return catalog;
    } catch (const engine::DiskError& error) {
        engine::LogWarning(error.what());
        return std::nullopt;
    }
}

// An empty list of labels matches every pack.
bool CarriesAll(const CatalogEntry& pack, const std::vector<std::string>& labels) {
    return std::ranges::all_of(
        labels, [&](const std::string& label) { return std::ranges::find(pack.Labels, label) != pack.Labels.end(); });
}

} // namespace

std::string RemoteContent::CatalogUrl() {
    // For the version 1.2 the file is "catalog_1.2.json".
    return UrlUtils::Combine(Folder(), "catalog_" + engine::Single<engine::Device>().ApplicationVersion + ".json");
}

void RemoteContent::LoadCatalog(Done done) {
    const engine::HttpRequest request{.Url = CatalogUrl(), .TimeoutSeconds = 5};
    engine::Single<engine::Http>().Send(request, [=, this](const engine::HttpAnswer& answer) {
        std::optional<RemoteCatalog> sent;
        if (answer.Result == engine::HttpAnswer::Result::Success) sent = ReadCatalog(answer.Body);
        if (sent) KeepCatalog(answer.Body);
        // A fresh catalog wins over the kept one. If there is neither, `_catalog` stays as it was.
        if (auto known = sent ? sent : KeptCatalog()) _catalog = std::move(*known);
        // Tells whether the host sent a readable catalog, not whether one is in use.
        done(sent.has_value());
    });
}

// Points into `_catalog.Packs`, so the result must not be kept across a `LoadCatalog`, which
// replaces that list. Of several packs with one key the first is found.
const CatalogEntry* RemoteContent::Find(const std::string& key) const {
    auto found = std::ranges::find(_catalog.Packs, key, &CatalogEntry::Key);
    return found == _catalog.Packs.end() ? nullptr : &*found;
}

std::vector<std::string> RemoteContent::KeysWith(const std::vector<std::string>& labels) const {
    std::vector<std::string> keys;
    for (const CatalogEntry& pack : _catalog.Packs)
        if (CarriesAll(pack, labels)) keys.push_back(pack.Key);
    return keys;
}

std::int64_t RemoteContent::BytesToLoad(const std::string& key) const {
    const CatalogEntry* pack = Find(key);
    // Also 0 for a key that the catalog lacks; `CatalogLists` tells the two apart.
    return pack && !Cached(*pack) ? pack->Size : 0;
}

std::int64_t RemoteContent::LoadedBytes(const std::string& key) const {
    auto running = _running.find(key);
    // 0 before a download starts and again after it ends, as its entry is then erased.
    return running == _running.end() ? 0 : running->second.Loaded;
}

void RemoteContent::Download(const std::string& key, Done done) {
    const CatalogEntry* found = Find(key);
    // An unknown key is answered within this call, not in a later frame.
    if (!found) return done(false);
    Running& running = _running[key];
    running.Waiting.push_back(std::move(done));
    // Only the first to ask sends a request; later ones are just added to the list.
    if (running.Waiting.size() > 1) return;

    // Copies the entry, because a new catalog may replace the list while the download runs.
    auto finished = [pack = *found, this](const engine::HttpAnswer& answer) {
        bool success = answer.Result == engine::HttpAnswer::Result::Success && IsTrue(pack, answer.Body);
        if (success && engine::Runtime::Current().Has<engine::Disk>()) try {
                engine::Single<engine::Disk>().MakeFolder(CacheFolder());
                engine::Single<engine::Disk>().WriteWhole(CachePath(pack), answer.Body);
            } catch (const engine::DiskError& error) {
                engine::LogWarning(error.what());
                // A pack that could not be stored is a failure even though it arrived, since
                // `Texts` reads from the disk.
                success = false;
            }
        // The entry is taken out before anyone is told. A callback may then ask for the same key
        // again and start a new download, without changing the list being walked here.
        Running ended = std::move(_running[pack.Key]);
        _running.erase(pack.Key);
        for (const Done& waiting : ended.Waiting) waiting(success);
    };
    engine::Single<engine::Http>().Send({.Url = UrlUtils::Combine(Folder(), found->File), .DownloadBytes = found->Size},
                                        finished, [key, this](std::int64_t bytes) {
                                            // Looked up with `find`, as `[]` would create an entry
                                            // with nobody waiting, and the next `Download` of the
                                            // key would build on it.
                                            if (auto download = _running.find(key); download != _running.end())
                                                download->second.Loaded = bytes;
                                        });
}

// Listed packs whose files are missing or do not match are left out. The map orders the texts by
// key, whatever the order of the catalog.
std::map<std::string, std::string> RemoteContent::Texts(const std::vector<std::string>& labels) const {
    std::map<std::string, std::string> texts;
    for (const CatalogEntry& pack : _catalog.Packs)
        if (CarriesAll(pack, labels))
            if (auto text = Cached(pack)) texts[pack.Key] = std::move(*text);
    return texts;
}

void RemoteContent::ClearCache() {
    // The kept catalog lies in the same folder and goes too. The catalog in memory stays, so its
    // packs become due for download again.
    if (engine::Runtime::Current().Has<engine::Disk>()) engine::Single<engine::Disk>().Remove(CacheFolder());
}
