#pragma once

#include "engine/OrderedMap.h"
#include "engine/Signal.h"

#include <algorithm>
#include <concepts>
#include <optional>

// Values that tell their changes. Copies share one state, as copies of a pointer do: assigning another one binds anew
// and tells nobody, and a constant one can still be changed.

namespace DatingSim {

///     _watch = coins.Subscribe([this](int now) { _label = std::to_string(now); });
template<class T> class Reactive {
public:
    Reactive() : Reactive(T()) {}
    explicit Reactive(T value) : _state(engine::MakeShared<State>(State{std::move(value), {}})) {}
    // Declared so that moving copies: none is ever without its state.
    Reactive(const Reactive&) = default;
    Reactive& operator=(const Reactive&) = default;

    const T& Value() const { return _state->Value; }
    const T& operator*() const { return _state->Value; }
    const T* operator->() const { return &_state->Value; }

    /// A value that equals the old one is not told.
    void Set(T value) const {
        if constexpr (std::equality_comparable<T>)
            if (_state->Value == value) return;
        auto state = _state;
        state->Value = value;
        state->Changed(value);
    }
    /// Tells the present value at once, then every change.
    [[nodiscard]] engine::Subscription Subscribe(std::function<void(const T&)> handler) const {
        engine::Subscription subscription = OnChange(handler);
        handler(T(_state->Value));
        return subscription;
    }
    [[nodiscard]] engine::Subscription OnChange(std::function<void(const T&)> handler) const {
        return _state->Changed.Subscribe(std::move(handler));
    }
    bool SharesWith(const Reactive& other) const { return _state == other._state; }

private:
    struct State {
        T Value;
        engine::Signal<const T&> Changed;
    };
    std::shared_ptr<State> _state;
};

/// Every change is told after it has happened, item by item.
template<class T> class ReactiveList {
public:
    using ItemHandler = std::function<void(std::size_t place, const T& item)>;

    ReactiveList() : _state(engine::MakeShared<State>()) {}
    explicit ReactiveList(std::vector<T> items) : ReactiveList() { _state->Items = std::move(items); }
    ReactiveList(const ReactiveList&) = default;
    ReactiveList& operator=(const ReactiveList&) = default;

    /// Copy them for a walk that changes the list.
    const std::vector<T>& Items() const { return _state->Items; }
    auto begin() const { return Items().begin(); }
    auto end() const { return Items().end(); }
    std::size_t Count() const { return Items().size(); }
    bool Empty() const { return Items().empty(); }
    const T& operator[](std::size_t place) const { return Items().at(place); }
    const T& Last() const { return Items().at(Count() - 1); }
    bool Contains(const T& item) const { return std::find(begin(), end(), item) != end(); }
    template<class Fits> std::optional<std::size_t> FindIndex(Fits fits) const {
        auto found = std::find_if(begin(), end(), fits);
        return found == end() ? std::nullopt : std::optional<std::size_t>(found - begin());
    }

    void Add(T item) const { Insert(Count(), std::move(item)); }
    void Insert(std::size_t place, T item) const {
        auto state = _state;
        state->Items.insert(state->Items.begin() + Offset(place), item);
        state->Added(place, item);
        state->Changed();
    }
    void AddRange(std::vector<T> items) const {
        for (T& item : items) Add(std::move(item));
    }
    void AddRangeIfNotContains(std::vector<T> items) const {
        for (T& item : items)
            if (!Contains(item)) Add(std::move(item));
    }
    /// Afterwards the item stands at `to`.
    void Move(std::size_t from, std::size_t to) const {
        if (from == to) return;
        auto state = _state;
        T item = state->Items.at(from);
        state->Items.erase(state->Items.begin() + Offset(from));
        state->Items.insert(state->Items.begin() + Offset(to), item);
        state->Moved(from, to, item);
        state->Changed();
    }
    void RemoveAt(std::size_t place) const {
        auto state = _state;
        T item = state->Items.at(place);
        state->Items.erase(state->Items.begin() + Offset(place));
        state->Removed(place, item);
        state->Changed();
    }
    /// False when none fits.
    template<class Fits> bool RemoveFirst(Fits fits) const {
        auto place = FindIndex(fits);
        if (place) RemoveAt(*place);
        return place.has_value();
    }
    bool Remove(const T& item) const {
        return RemoveFirst([&](const T& held) { return held == item; });
    }
    /// From the last to the first.
    void ClearAll() const {
        while (!Empty()) RemoveAt(Count() - 1);
    }
    /// Other items in the same list, so that whoever follows it sees them.
    void Assign(std::vector<T> items) const {
        ClearAll();
        AddRange(std::move(items));
    }

    [[nodiscard]] engine::Subscription OnAdd(ItemHandler handler) const {
        return _state->Added.Subscribe(std::move(handler));
    }
    [[nodiscard]] engine::Subscription OnRemove(ItemHandler handler) const {
        return _state->Removed.Subscribe(std::move(handler));
    }
    [[nodiscard]] engine::Subscription
    OnMove(std::function<void(std::size_t from, std::size_t to, const T&)> handler) const {
        return _state->Moved.Subscribe(std::move(handler));
    }
    /// After each of the three.
    [[nodiscard]] engine::Subscription OnChange(std::function<void()> handler) const {
        return _state->Changed.Subscribe(std::move(handler));
    }
    bool SharesWith(const ReactiveList& other) const { return _state == other._state; }

private:
    std::ptrdiff_t Offset(std::size_t place) const { return static_cast<std::ptrdiff_t>(std::min(place, Count())); }

    struct State {
        std::vector<T> Items;
        engine::Signal<std::size_t, const T&> Added, Removed;
        engine::Signal<std::size_t, std::size_t, const T&> Moved;
        engine::Signal<> Changed;
    };
    std::shared_ptr<State> _state;
};

/// Keeps the order in which the keys came in.
template<class Key, class T> class ReactiveMap {
public:
    using EntryHandler = std::function<void(const Key&, const T&)>;

    ReactiveMap() : _state(engine::MakeShared<State>()) {}
    ReactiveMap(const ReactiveMap&) = default;
    ReactiveMap& operator=(const ReactiveMap&) = default;

    auto begin() const { return std::as_const(_state->Entries).begin(); }
    auto end() const { return std::as_const(_state->Entries).end(); }
    std::size_t Count() const { return _state->Entries.Count(); }
    bool Empty() const { return _state->Entries.Empty(); }
    bool Has(const Key& key) const { return _state->Entries.Has(key); }
    /// None without that key. Good until the map changes.
    const T* Find(const Key& key) const { return _state->Entries.Find(key); }
    const T& At(const Key& key) const { return _state->Entries.At(key); }
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const auto& entry : *this) keys.push_back(entry.first);
        return keys;
    }
    std::vector<T> Values() const {
        std::vector<T> values;
        for (const auto& entry : *this) values.push_back(entry.second);
        return values;
    }

    void AddOrSetValue(Key key, T value) const {
        auto state = _state;
        bool known = state->Entries.Has(key);
        state->Entries[key] = value;
        if (!known) state->Added(key, value);
        state->Changed();
    }
    /// False when the key was there; its value stays.
    bool AddIfNotContains(Key key, T value) const {
        if (Has(key)) return false;
        AddOrSetValue(std::move(key), std::move(value));
        return true;
    }
    bool RemoveIfContains(Key key) const {
        auto state = _state;
        const T* found = state->Entries.Find(key);
        if (!found) return false;
        T value = *found;
        state->Entries.Erase(key);
        state->Removed(key, value);
        state->Changed();
        return true;
    }
    /// From the last to the first.
    void ClearAll() const {
        while (!Empty()) RemoveIfContains(_state->Entries.Last().first);
    }

    [[nodiscard]] engine::Subscription OnAdd(EntryHandler handler) const {
        return _state->Added.Subscribe(std::move(handler));
    }
    [[nodiscard]] engine::Subscription OnRemove(EntryHandler handler) const {
        return _state->Removed.Subscribe(std::move(handler));
    }
    /// After each of them, and after a value that has changed.
    [[nodiscard]] engine::Subscription OnChange(std::function<void()> handler) const {
        return _state->Changed.Subscribe(std::move(handler));
    }
    bool SharesWith(const ReactiveMap& other) const { return _state == other._state; }

private:
    struct State {
        engine::OrderedMap<Key, T> Entries;
        engine::Signal<const Key&, const T&> Added, Removed;
        engine::Signal<> Changed;
    };
    std::shared_ptr<State> _state;
};

} // namespace DatingSim
