#pragma once

#include "engine/Random.h"
#include "engine/Runtime.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <utility>
#include <vector>

/// One of several values, with its weight. Weights need not add up to anything.
template<class T> struct DistribValue {
    T Value{};
    float Chance = 0;
};

namespace detail {
/// The caller's own list, or one that was handed over for good.
template<class T> class ListOf {
public:
    ListOf(std::vector<T>& list) : _list(&list) {}
    ListOf(std::vector<T>&& list) : _own(std::move(list)), _list(&_own) {}
    ListOf(const ListOf&) = delete;
    ListOf& operator=(const ListOf&) = delete;
    std::vector<T>& operator*() const { return *_list; }

private:
    std::vector<T> _own;
    std::vector<T>* _list;
};
} // namespace detail

/// Draws one value by weight: `WeightDistribution<Genders>({{Genders::Male, 51}, {Genders::Female, 49}}).Get()`.
template<class T> class WeightDistribution {
public:
    explicit WeightDistribution(std::vector<DistribValue<T>>& data) : _data(data) {}
    explicit WeightDistribution(std::vector<DistribValue<T>>&& data) : _data(std::move(data)) {}

    /// Leaves the list sorted by weight. Without any weight the answer is T's default value.
    T Get() {
        auto& data = *_data;
        float sum = 0;
        for (const auto& entry : data) sum += entry.Chance;
        float drawn = sum * engine::Single<engine::Random>().Real();
        std::stable_sort(data.begin(), data.end(), [](auto& a, auto& b) { return a.Chance < b.Chance; });
        float total = 0;
        for (const auto& entry : data)
            if ((total += entry.Chance) > drawn) return entry.Value;
        // The highest draw is the whole sum; it belongs to the heaviest entry.
        return sum > 0 ? data.back().Value : T{};
    }

private:
    detail::ListOf<DistribValue<T>> _data;
};

namespace Extensions {

template<class Sequence>
using ElementOf = std::conditional_t<std::is_lvalue_reference_v<Sequence>, std::ranges::range_reference_t<Sequence>,
                                     std::ranges::range_value_t<Sequence>>;

/// One element, each place with the same chance. There must be one.
template<std::ranges::forward_range Sequence> ElementOf<Sequence> GetRandomElement(Sequence&& sequence) {
    auto count = std::ranges::distance(sequence);
    if (count == 0) throw std::out_of_range("an element was to be drawn from an empty list");
    return *std::ranges::next(std::ranges::begin(sequence),
                              engine::Single<engine::Random>().Whole(static_cast<int>(count)));
}

/// `count` elements of different places, in the order of the draw.
template<std::ranges::input_range Sequence>
std::vector<std::ranges::range_value_t<Sequence>> GetRandomElements(Sequence&& sequence, int count) {
    std::vector<std::ranges::range_value_t<Sequence>> rest(std::ranges::begin(sequence), std::ranges::end(sequence));
    std::vector<std::ranges::range_value_t<Sequence>> drawn;
    for (; count > 0; --count) {
        if (rest.empty()) throw std::out_of_range("more elements were to be drawn than there are");
        auto place = rest.begin() + engine::Single<engine::Random>().Whole(static_cast<int>(rest.size()));
        drawn.push_back(std::move(*place));
        rest.erase(place);
    }
    return drawn;
}

} // namespace Extensions

namespace ShuffleExtension {

/// The same elements in random order.
template<std::ranges::input_range Sequence>
std::vector<std::ranges::range_value_t<Sequence>> Shuffle(Sequence&& sequence) {
    std::vector<std::ranges::range_value_t<Sequence>> shuffled(std::ranges::begin(sequence),
                                                               std::ranges::end(sequence));
    for (std::size_t left = shuffled.size(); left > 1; --left)
        std::swap(shuffled[left - 1],
                  shuffled[static_cast<std::size_t>(engine::Single<engine::Random>().Whole(static_cast<int>(left)))]);
    return shuffled;
}

} // namespace ShuffleExtension

/// Draws every item once before any comes again.
template<class T> class RenewableCollection {
public:
    explicit RenewableCollection(std::vector<T>& source) : _source(source), _used(source) {}
    explicit RenewableCollection(std::vector<T>&& source) : _source(std::move(source)), _used(*_source) {}

    T GetUniqueRandomElement() {
        if (_used.empty()) _used = *_source;
        T drawn = Extensions::GetRandomElement(_used);
        _used.erase(std::ranges::find(_used, drawn));
        return drawn;
    }

private:
    detail::ListOf<T> _source;
    std::vector<T> _used;
};
