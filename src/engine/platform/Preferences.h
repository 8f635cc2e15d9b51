#pragma once

#include "engine/OrderedMap.h"

#include <string>

namespace engine {

/// Small values that belong to the installation and not to a life: counters, dates, choices. They are written soon
/// after a change, and at the end. Without a disk they last as long as the program.
class Preferences {
public:
    Preferences();
    ~Preferences();

    bool Has(const std::string& key) const { return _values.Has(key); }
    void Delete(const std::string& key);
    void DeleteAll();

    int GetInt(const std::string& key, int otherwise = 0) const;
    float GetFloat(const std::string& key, float otherwise = 0) const;
    std::string GetText(const std::string& key, const std::string& otherwise = {}) const;
    void Set(const std::string& key, int value);
    void Set(const std::string& key, float value);
    void Set(const std::string& key, const std::string& value);
    /// For what changes all the time: it is written with the next other change, or at the end.
    void SetInPassing(const std::string& key, const std::string& value);

    /// Writes what has changed at once.
    void Save();

private:
    void Change();
    OrderedMap<std::string, std::string> _values;
    bool _changed = false, _saveIsDue = false;
    bool _outOfReach = false; ///< what is stored could not be read, so it is not written over either
};

} // namespace engine
