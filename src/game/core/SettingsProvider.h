#pragma once

#include "engine/Reflect.h"
#include "engine/Runtime.h"

#include <map>
#include <memory>
#include <string>
#include <typeindex>

namespace Settings {

/// Base of every tuning object. A class gives its defaults; the file of the same name (without "Settings") anywhere
/// below `content/` replaces what it names. Settings are shared and read-only.
struct Base {
    virtual ~Base() = default;
};

} // namespace Settings

/// Gives the one settings object of a class: `SettingsProvider::Get<GymSettings>()._price`. Always ask at the moment of
/// use; the object may be changed while the game runs.
class SettingsProvider {
public:
    template<std::derived_from<Settings::Base> T> static T& Get() {
        return static_cast<T&>(engine::Single<SettingsProvider>().Find(typeid(T)));
    }
    /// Puts an object in the place of the one of its class: a product part's own settings, or a test's.
    template<std::derived_from<Settings::Base> T> static void Replace(std::shared_ptr<T> settings) {
        engine::Single<SettingsProvider>()._objects[typeid(T)] = {&reflect::TypeOf<T>(), std::move(settings)};
    }
    /// Lays the files of a pack over all settings, also over those that were read before.
    static void UsePack(const std::string& pack);

    /// Makes a class known; see REGISTER_SETTINGS.
    struct Known {
        const reflect::Type* Type;
        std::shared_ptr<Settings::Base> (*Make)();
    };
    static std::map<std::string, Known>& KnownClasses();
    static bool Register(const std::string& name, Known known);
    /// `GymSettings` is read from `Gym.json`.
    static std::string FileNameOf(std::string className);
    /// Content that is not settings: texts, stories, looks, sounds.
    static bool IsSettingsFile(const std::string& path);

private:
    Settings::Base& Find(const std::type_info& native);
    struct Object {
        const reflect::Type* Type;
        std::shared_ptr<Settings::Base> Settings;
    };
    using Files = std::map<std::string, std::string>; // file name to path
    static void ReadFile(const Files& files, const Object& object);
    std::map<std::type_index, Object> _objects;
    Files _files, _packFiles;
};

/// In the source file of each settings class: `REGISTER_SETTINGS(GymSettings);`
#define REGISTER_SETTINGS(Class)                                                                                       \
    [[maybe_unused]] static const bool REFLECT_JOIN(registeredSettings_, __COUNTER__) = ::SettingsProvider::Register(  \
        #Class, {&::reflect::TypeOf<Class>(), &::engine::MakeShared<Class, ::Settings::Base>})
