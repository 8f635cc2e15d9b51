#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

/// A map that keeps the order in which keys came in, for the many rules that ask for the first or the last entry.
template<class Key, class Value> class OrderedMap {
public:
    using Entry = std::pair<Key, Value>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) : _entries(entries) {}

    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    std::size_t Count() const { return _entries.size(); }
    bool Empty() const { return _entries.empty(); }
    void Clear() { _entries.clear(); }

    Value* Find(const Key& key) {
        for (Entry& entry : _entries)
            if (entry.first == key) return &entry.second;
        return nullptr;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Has(const Key& key) const { return Find(key) != nullptr; }

    /// The value of the key; a new key comes in at the end with a default value.
    Value& operator[](const Key& key) {
        if (Value* found = Find(key)) return *found;
        return _entries.emplace_back(key, Value{}).second;
    }
    const Value& At(const Key& key) const {
        if (const Value* found = Find(key)) return *found;
        throw std::out_of_range("the map lacks the key");
    }
    bool Erase(const Key& key) {
        return std::erase_if(_entries, [&](const Entry& entry) { return entry.first == key; }) > 0;
    }
    Entry& First() { return _entries.at(0); }
    Entry& Last() { return _entries.at(_entries.size() - 1); }
    const Entry& First() const { return _entries.at(0); }
    const Entry& Last() const { return _entries.at(_entries.size() - 1); }

    bool operator==(const OrderedMap&) const = default;

private:
    std::vector<Entry> _entries;
};

} // namespace engine
