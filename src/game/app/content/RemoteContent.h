#pragma once

#include "engine/Reflect.h"
#include "game/core/SettingsProvider.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

class ContentFaults;

struct RemoteCatalogSettings : Settings::Base {
    FIELDS(RemoteCatalogSettings, _pathToCatalog)
    std::string _pathToCatalog = "https://example.invalid/content";

    bool RemotePathIsCorrect() const;
    void Check(ContentFaults& faults) const;
};

/// A pack that the content host offers. Packs are data and never code.
struct CatalogEntry {
    FIELDS(CatalogEntry, Key, Labels, File, Size, Md5)
    std::string Key;
    std::vector<std::string> Labels;
    std::string File; ///< beside the catalog
    std::int64_t Size = 0;
    std::string Md5;
};
struct RemoteCatalog {
    FIELDS(RemoteCatalog, Packs)
    std::vector<CatalogEntry> Packs;
};

/// Content that comes after the game: packs of a host, kept on the disk once they were fetched. The host is a folder
/// with a catalog for each version of the game.
class RemoteContent {
public:
    using Done = std::function<void(bool success)>;

    /// Without an answer it lists the packs that are here.
    void LoadCatalog(Done done);
    static std::string CatalogUrl();
    bool CatalogLists(const std::string& key) const { return Find(key) != nullptr; }
    /// Keys of the packs that carry all of these labels.
    std::vector<std::string> KeysWith(const std::vector<std::string>& labels) const;

    /// Bytes that are still to fetch; 0 for what is here.
    std::int64_t BytesToLoad(const std::string& key) const;
    /// Fetches a pack. Who asks for one that is on its way waits for the same download.
    void Download(const std::string& key, Done done);
    std::int64_t LoadedBytes(const std::string& key) const;
    /// The texts of the packs that are here and carry all of these labels, by their keys.
    std::map<std::string, std::string> Texts(const std::vector<std::string>& labels) const;
    void ClearCache();

private:
    struct Running {
        std::int64_t Loaded = 0;
        std::vector<Done> Waiting;
    };
    const CatalogEntry* Find(const std::string& key) const;
    std::map<std::string, Running> _running;
    RemoteCatalog _catalog;
};
