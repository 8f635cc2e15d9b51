/*
 * Draws numbers from one seeded engine, with a queue of scripted reals that goes first. Real()
 * takes from the queue, and Whole() and Normal() reach it through Real(); Guid() goes straight to
 * the engine and leaves the script alone.
 */
#include "engine/Random.h"

#include <algorithm>
#include <cmath>

namespace engine {

Random::Random() : _source(std::random_device{}()) {}

void Random::Seed(std::uint64_t seed) {
    _source.seed(seed);
    _script.clear();
}

float Random::Real() {
    if (!_script.empty()) {
        float next = _script.front();
        _script.pop_front();
        return next;
    }
    // 24 bits fill a float exactly, and the highest draw is 1.
    return static_cast<float>(_source() >> 40) / static_cast<float>((1 << 24) - 1);
}

int Random::Whole(int from, int to) {
    // An empty range uses up no draw, and keeps `width - 1` below from wrapping round.
    if (from == to) return from;
    if (from > to) std::swap(from, to);
    // Widened before subtracting, as the distance between two ints may not fit an int.
    std::uint64_t width = static_cast<std::uint64_t>(static_cast<std::int64_t>(to) - from);
    std::uint64_t step;
    if (_script.empty()) {
        // The high half of the product lies in [0, width): a draw of 2^63 with width 6 gives 3.
        step = static_cast<std::uint64_t>((static_cast<unsigned __int128>(_source()) * width) >> 64);
    } else {
        // A scripted 1 would land on the excluded end, hence the cap: with width 6, 0.5 gives 3
        // and 1 gives 5.
        step =
            std::min(static_cast<std::uint64_t>(static_cast<double>(Real()) * static_cast<double>(width)), width - 1);
    }
    return static_cast<int>(from + static_cast<std::int64_t>(step));
}

// Uses two real draws, radius before angle, so a script must supply both. The floor of 1e-12 keeps
// the logarithm finite when the first is 0.
double Random::Normal(double mean, double deviation) {
    // Written out, because the standard distribution may give other numbers elsewhere for the same seed.
    double radius = std::max(1e-12, static_cast<double>(Real())), angle = Real();
    return mean + deviation * std::sqrt(-2 * std::log(radius)) * std::cos(6.283185307179586 * angle);
}

std::string Random::Guid() {
    static constexpr char Digits[] = "0123456789abcdef";
    std::string id = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    std::uint64_t bits = 0;
    int left = 0;
    for (char& c : id) {
        if (c != 'x' && c != 'y') continue;
        // One draw serves 16 digits, so the 31 open places take two.
        if (left == 0) bits = _source(), left = 16;
        unsigned digit = bits & 15;
        // At `y` the top bits are forced to 10, leaving 8, 9, a or b: 7 becomes b.
        c = Digits[c == 'y' ? (digit & 3) | 8 : digit];
        bits >>= 4;
        --left;
    }
    return id;
}

} // namespace engine
