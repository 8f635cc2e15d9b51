/*
 * Keeps floats and strings under names, in two separate lists that are searched from the front.
 * Setting a name changes its entry or appends one, so setting alone never repeats a name. Lists
 * filled by reading may hold repeats until RestoreCollections has run.
 */
#include "game/core/VariableStorage.h"

#include <algorithm>
#include <set>

namespace {

template<class T> void SetVariable(std::vector<StringKeyValue<T>>& list, std::string_view key, T value) {
    auto found = std::ranges::find(list, key, &StringKeyValue<T>::Key);
    if (found == list.end())
        list.push_back({std::string(key), std::move(value)});
    else
        found->Value = std::move(value);
}

template<class T> bool GetVariable(const std::vector<StringKeyValue<T>>& list, std::string_view key, T& value) {
    auto found = std::ranges::find(list, key, &StringKeyValue<T>::Key);
    // Writes on a miss too, so a default that the caller put into value beforehand is lost.
    value = found == list.end() ? T() : found->Value;
    return found != list.end();
}

template<class T> void DropRepeatedVariables(std::vector<StringKeyValue<T>>& list) {
    std::set<std::string> seen;
    // The insertion fails for a name already seen, and that later entry goes. The set is captured
    // by reference because the algorithm may copy the lambda, and all copies must share it.
    std::erase_if(list, [&](const StringKeyValue<T>& entry) { return !seen.insert(entry.Key).second; });
}

} // namespace

void VariableStorage::SetFloat(std::string_view key, float value) { SetVariable(_floatList, key, value); }
void VariableStorage::SetString(std::string_view key, std::string value) {
    SetVariable(_stringList, key, std::move(value));
}

bool VariableStorage::TryGetFloat(std::string_view key, float& value) const {
    return GetVariable(_floatList, key, value);
}
bool VariableStorage::TryGetString(std::string_view key, std::string& value) const {
    return GetVariable(_stringList, key, value);
}

float VariableStorage::GetFloat(std::string_view key) const {
    float value = 0;
    TryGetFloat(key, value);
    return value;
}

std::string VariableStorage::GetString(std::string_view key) const {
    std::string value;
    TryGetString(key, value);
    return value;
}

void VariableStorage::RestoreCollections() {
    DropRepeatedVariables(_floatList);
    DropRepeatedVariables(_stringList);
}
