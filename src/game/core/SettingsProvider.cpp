/*
 * Makes a settings object when its class is first asked for and keeps it in _objects. The layers
 * go on in a fixed order: class defaults, the file from content, the file of the pack in use, the
 * user's own file; a later one replaces what it names. UsePack lays the last two over objects that
 * exist already and keeps its list of files for those still to be made. A class must be registered
 * before Find can make its object.
 */
#include "game/core/SettingsProvider.h"

#include "engine/ClassName.h"
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/files/Disk.h"

#include <stdexcept>

namespace {

// The bare name is the key, so two folders cannot both hold a Gym.json. A path without a slash is
// its own name, as npos + 1 is 0.
std::map<std::string, std::string> ByFileName(const std::vector<std::string>& paths) {
    std::map<std::string, std::string> files;
    for (const std::string& path : paths)
        if (auto [first, isNew] = files.emplace(path.substr(path.rfind('/') + 1), path); !isNew)
            throw std::logic_error("two settings files have one name: " + first->second + " and " + path);
    return files;
}

const SettingsProvider::Known& KnownClass(const std::type_info& native) {
    for (const auto& [name, known] : SettingsProvider::KnownClasses())
        if (static_cast<const reflect::RecordType*>(known.Type)->Native == native) return known;
    throw std::logic_error("Not found settings of type \"" + engine::ClassName(native) + '"');
}

/// The files in `settings/` of the user's folder. They lie over all others; a broken one is named and left out.
class LocalSettings {
public:
    // The folder is read here and not again, so this object does not notice later edits.
    LocalSettings() {
        if (!engine::Runtime::Current().Has<engine::Disk>()) return;
        try {
            const std::string folder = engine::Single<engine::UserFolder>().Path + "/settings";
            for (const auto& [path, text] : engine::Single<engine::Disk>().ReadAll(folder, ".json")) Take(path, text);
        } catch (const engine::DiskError& error) {
            engine::LogWarning(std::string("The local settings cannot be read: ") + error.what());
        }
    }

    void LayOver(Settings::Base& settings, const reflect::Type& type) const {
        if (auto file = _files.find(&type); file != _files.end()) Read(file->second, settings, type, "settings");
    }

private:
    static void Read(const json::Value& file, Settings::Base& settings, const reflect::Type& type,
                     const std::string& path) {
        // The cast gives the start of the whole object, which type describes, even where Base lies
        // further in.
        json::ReadInto(file, type, dynamic_cast<void*>(&settings), json::Form::Authored, path);
    }

    void Take(const std::string& path, const std::string& text) {
        for (const auto& [name, known] : SettingsProvider::KnownClasses()) {
            // The slash keeps MyGym.json from passing for Gym.json.
            if (!path.ends_with("/" + SettingsProvider::FileNameOf(name))) continue;
            try {
                json::Value file = json::Parse(text, path);
                Read(file, *known.Make(), *known.Type, path); // on trial, so that nothing of a broken one counts
                _files[known.Type] = std::move(file);
            } catch (const json::Error& error) {
                engine::LogWarning(std::string("A settings file is ignored: ") + error.what());
            }
            // Reached after a broken file too, so that it is not also reported as having an
            // unknown name.
            return;
        }
        engine::LogWarning("A settings file is ignored: no settings are called like " + path);
    }

    std::map<const reflect::Type*, json::Value> _files;
};

} // namespace

bool SettingsProvider::Register(const std::string& name, Known known) {
    const std::string seen = std::to_string(KnownClasses().size());
    if (!KnownClasses().emplace(name, known).second)
        throw std::logic_error("Found identical type: " + seen + " - " + name);
    return true;
}

std::map<std::string, SettingsProvider::Known>& SettingsProvider::KnownClasses() {
    // Made at the first call, so the static registrations may run in any order of source files.
    static std::map<std::string, Known> classes;
    return classes;
}

std::string SettingsProvider::FileNameOf(std::string className) {
    if (className.ends_with("Settings")) className.resize(className.size() - 8);
    return className + ".json";
}

bool SettingsProvider::IsSettingsFile(const std::string& path) {
    // So stories/a.json counts as settings and stories/pack/a.json does not.
    if (path.starts_with("stories/")) return std::ranges::count(path, '/') == 1; // packs lie in folders
    for (const char* other : {"texts/", "looks/", "looks3d/", "sounds/", "packs/", "adventure/encounters/"})
        if (path.starts_with(other)) return false;
    return true;
}

// Without a file the object stays as it is. Errors in the JSON are not caught here, unlike those
// in a local file; in Find they come before the object is stored, so no half-read one is kept.
void SettingsProvider::ReadFile(const Files& files, const Object& object) {
    const Settings::Base& settings = *object.Settings;
    auto file = files.find(FileNameOf(engine::ClassName(typeid(settings))));
    if (file == files.end()) return;
    const std::string& path = file->second;
    json::ReadInto(json::Parse(engine::Single<engine::Content>().Read(path), path), *object.Type,
                   dynamic_cast<void*>(object.Settings.get()), json::Form::Authored, path);
}

void SettingsProvider::UsePack(const std::string& pack) {
    auto& provider = engine::Single<SettingsProvider>();
    provider._packFiles = ByFileName(engine::Single<engine::Content>().List("packs/" + pack));
    for (const auto& [type, object] : provider._objects) {
        ReadFile(provider._packFiles, object);
        // The pack may just have replaced values from the user's file, so that file goes on top
        // again.
        engine::Single<LocalSettings>().LayOver(*object.Settings, *object.Type);
    }
}

Settings::Base& SettingsProvider::Find(const std::type_info& native) {
    // To compare types compares their names; their addresses are quicker.
    struct Shortcuts : std::unordered_map<const std::type_info*, Object*> {};
    // A std::map does not move its entries, so the pointer holds even after Replace has put
    // another object into the slot.
    Object*& shortcut = engine::Single<Shortcuts>()[&native];
    // Making an object leaves the shortcut null; the next request finds it by type and fills the
    // shortcut in.
    if (auto found = shortcut ? _objects.end() : _objects.find(native); found != _objects.end())
        shortcut = &found->second;
    if (shortcut) return *shortcut->Settings;
    if (_files.empty()) {
        std::vector<std::string> paths = engine::Single<engine::Content>().List("");
        std::erase_if(paths, [](const std::string& path) { return !IsSettingsFile(path); });
        _files = ByFileName(paths);
    }

    const Known& known = KnownClass(native);
    Object object{known.Type, known.Make()};
    ReadFile(_files, object);
    ReadFile(_packFiles, object);
    engine::Single<LocalSettings>().LayOver(*object.Settings, *object.Type);
    return *(_objects[native] = std::move(object)).Settings;
}
