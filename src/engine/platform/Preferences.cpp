/*
 * Keeps settings as texts by key in memory and writes them as JSON, with a second copy, to the
 * user's folder. Each change marks the values and starts one delayed save, so a burst of changes
 * within a second costs one write. The destructor saves what is still unwritten. Without a Disk
 * everything works in memory only.
 */
#include "engine/platform/Preferences.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/files/Twice.h"
#include "engine/time/Routine.h"

#include <charconv>

namespace engine {

namespace {

std::string PathOfPreferences() { return Single<UserFolder>().Path + "/preferences.json"; }

template<class T> std::string ToText(T value) {
    // Ample for an int or a float: to_chars writes the shortest digits that read back as the same
    // number.
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

template<class T> T ToNumber(const std::string* text, T otherwise) {
    T value{};
    // Only the beginning has to be a number: "12abc" gives 12, and "0.5" asked for as an int gives
    // 0. No number, or one out of range, gives `otherwise`.
    return text && std::from_chars(text->data(), text->data() + text->size(), value).ec == std::errc() ? value
                                                                                                       : otherwise;
}

Routine SaveSoon() {
    co_await RealSeconds(1);
    Single<Preferences>().Save();
}

} // namespace

Preferences::Preferences() {
    if (!Runtime::Current().Has<Disk>()) return;
    try {
        Twice::Read(Single<Disk>(), PathOfPreferences(), [this](const std::string& text) {
            try {
                json::Read(text, _values);
                return true;
            } catch (const json::Error& failure) {
                LogWarning("the preferences are damaged: " + std::string(failure.what()));
                // Reading may have filled in some values before it failed. They must not mix with
                // those of the second copy, which is offered after the false.
                _values.Clear();
                return false;
            }
        });
    } catch (const DiskError& failure) {
        LogWarning("the preferences cannot be read: " + std::string(failure.what()));
        // The file may be sound though it cannot be read now, so Save must not put nearly empty
        // values in its place.
        _outOfReach = true;
    }
}

Preferences::~Preferences() { Save(); }

void Preferences::Save() {
    // Reset even when nothing gets written, or Change would start no further save.
    _saveIsDue = false;
    if (!std::exchange(_changed, false) || _outOfReach || !Runtime::Current().Has<Disk>()) return;
    try {
        auto& disk = Single<Disk>();
        disk.MakeFolder(Single<UserFolder>().Path);
        Twice::Write(disk, PathOfPreferences(), json::Write(_values, json::Form::Tagged));
    } catch (const DiskError& failure) {
        LogWarning("the preferences could not be written: " + std::string(failure.what()));
    }
}

void Preferences::Change() {
    _changed = true;
    // One waiting save is enough, as it writes whatever the values are by then.
    if (!std::exchange(_saveIsDue, true)) Start(SaveSoon());
}

void Preferences::Delete(const std::string& key) {
    // A key that does not exist is no change and causes no write.
    if (_values.Erase(key)) Change();
}

void Preferences::DeleteAll() {
    _values.Clear();
    Change();
}

int Preferences::GetInt(const std::string& key, int otherwise) const { return ToNumber(_values.Find(key), otherwise); }
float Preferences::GetFloat(const std::string& key, float otherwise) const {
    return ToNumber(_values.Find(key), otherwise);
}
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) const {
    const std::string* found = _values.Find(key);
    return found ? *found : otherwise;
}

void Preferences::Set(const std::string& key, int value) { Set(key, ToText(value)); }
void Preferences::Set(const std::string& key, float value) { Set(key, ToText(value)); }
void Preferences::Set(const std::string& key, const std::string& value) {
    _values[key] = value;
    Change();
}
// Starts no save of its own: the value is written along with the next change or at the end.
void Preferences::SetInPassing(const std::string& key, const std::string& value) {
    _values[key] = value;
    _changed = true;
}

} // namespace engine
