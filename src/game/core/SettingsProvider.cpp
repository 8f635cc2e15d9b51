#include "game/core/SettingsProvider.h"

#include "engine/ClassName.h"
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"

std::map<std::string, SettingsProvider::Known>& SettingsProvider::KnownClasses() {
    static std::map<std::string, Known> classes;
    return classes;
}

std::string SettingsProvider::FileNameOf(std::string className) {
    if (className.ends_with("Settings")) className.resize(className.size() - 8);
    return className + ".json";
}

bool SettingsProvider::IsSettingsFile(const std::string& path) {
    for (const char* other : {"texts/", "stories/", "looks/", "sounds/", "packs/"})
        if (path.starts_with(other)) return false;
    return true;
}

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
    provider._packFiles.clear();
    for (const std::string& path : engine::Single<engine::Content>().List("packs/" + pack))
        provider._packFiles.emplace(path.substr(path.rfind('/') + 1), path);
    for (const auto& [type, object] : provider._objects) ReadFile(provider._packFiles, object);
}

Settings::Base& SettingsProvider::Find(std::type_index native, const reflect::Type* type,
                                       const std::function<std::shared_ptr<Settings::Base>()>& make) {
    if (auto found = _objects.find(native); found != _objects.end()) return *found->second.Settings;
    if (_files.empty())
        for (const std::string& path : engine::Single<engine::Content>().List(""))
            if (IsSettingsFile(path)) _files.emplace(path.substr(path.rfind('/') + 1), path);

    Object object{type, make()};
    ReadFile(_files, object);
    ReadFile(_packFiles, object);
    return *(_objects[native] = std::move(object)).Settings;
}
