#include "game/core/SettingsProvider.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Log.h"

#include <cstdlib>
#include <cxxabi.h>

std::map<std::string, SettingsProvider::Known>& SettingsProvider::KnownClasses() {
    static std::map<std::string, Known> classes;
    return classes;
}

std::string SettingsProvider::FileNameOf(std::string className) {
    if (auto colon = className.rfind(':'); colon != className.npos) className = className.substr(colon + 1);
    if (className.ends_with("Settings")) className.resize(className.size() - 8);
    return className + ".json";
}

bool SettingsProvider::IsSettingsFile(const std::string& path) {
    for (const char* other : {"texts/", "stories/", "looks/", "sounds/", "packs/"})
        if (path.starts_with(other)) return false;
    return true;
}

Settings::Base& SettingsProvider::Find(std::type_index native, const reflect::Type* type,
                                       const std::function<std::shared_ptr<Settings::Base>()>& make) {
    if (auto found = _objects.find(native); found != _objects.end()) return *found->second;
    const auto& content = engine::Single<engine::Content>();
    if (_files.empty())
        for (const std::string& path : content.List(""))
            if (IsSettingsFile(path)) _files.emplace(path.substr(path.rfind('/') + 1), path);

    std::shared_ptr<Settings::Base> object = make();
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(native.name(), nullptr, nullptr, &status),
                                                std::free);
    if (auto file = _files.find(FileNameOf(name.get())); file != _files.end()) {
        const std::string& path = file->second;
        json::ReadInto(json::Parse(content.Read(path), path), *type, dynamic_cast<void*>(object.get()),
                       json::Form::Authored, path);
    }
    return *(_objects[native] = std::move(object));
}
