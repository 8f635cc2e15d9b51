#pragma once

#include "engine/Reflect.h"

#include <string>
#include <string_view>
#include <vector>

template<class T> struct StringKeyValue {
    FIELDS(StringKeyValue, Key, Value)
    std::string Key;
    T Value{};
};

/// Named numbers and texts that travel with a scripted sequence and are saved with it. Whoever takes part shares the
/// same object.
class VariableStorage {
    FIELDS(VariableStorage, _floatList, _stringList, StringFormatArgs)
public:
    /// What "{0}", "{1}" in the owner's texts stand for.
    std::vector<std::string> StringFormatArgs;

    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string value);
    /// 0, or an empty text, for a name that was never set.
    float GetFloat(std::string_view key) const;
    std::string GetString(std::string_view key) const;
    bool TryGetFloat(std::string_view key, float& value) const;
    bool TryGetString(std::string_view key, std::string& value) const;

    /// After reading: of a name that a file holds twice, the first counts.
    void RestoreCollections();

private:
    // A handful of names, in the order of their first setting.
    std::vector<StringKeyValue<float>> _floatList;
    std::vector<StringKeyValue<std::string>> _stringList;
};
