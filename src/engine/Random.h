#pragma once

#include <cstdint>
#include <deque>
#include <random>
#include <string>
#include <vector>

namespace engine {

/// The one source of chance. The same seed and the same presses give the same life; a test can also say which numbers
/// come next.
class Random {
public:
    Random();
    void Seed(std::uint64_t seed);
    /// The next real draws, each in [0, 1]; whole draws take their place in the range. Then chance goes on.
    void Script(std::vector<float> next) { _script.insert(_script.end(), next.begin(), next.end()); }

    /// In [0, 1], both ends included.
    float Real();
    float Real(float from, float to) { return from + (to - from) * Real(); }
    /// In [from, to), the upper end excluded; `from` when both are equal; swapped ends are put right.
    int Whole(int from, int to);
    int Whole(int below) { return Whole(0, below); }
    /// From a normal distribution.
    double Normal(double mean, double deviation);
    /// A fresh random id in the form of a GUID.
    std::string Guid();

    std::mt19937_64& Source() { return _source; }

private:
    std::mt19937_64 _source;
    std::deque<float> _script;
};

} // namespace engine
