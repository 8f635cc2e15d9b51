#pragma once

#include "game/core/Chance.h"

namespace DatingSim {

/// While it lives all draws come from another source, so that no life depends on what the stand-in does.
class OwnChance {
public:
    explicit OwnChance(engine::Random& source) : _source(source) { std::swap(Chance(), _source); }
    ~OwnChance() { std::swap(Chance(), _source); }
    OwnChance(const OwnChance&) = delete;

private:
    engine::Random& _source;
};

template<class T> const T& AnyOf(const std::vector<T>& choices) {
    return choices.at(static_cast<std::size_t>(Chance().Whole(static_cast<int>(choices.size()))));
}

} // namespace DatingSim
