#include "support/RandomPlayer.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

int main(int argc, char** argv) {
    int lives = 10;
    std::uint64_t seed = 1;
    bool onlyAge = false;
    for (int i = 1; i < argc; ++i) {
        std::string argument = argv[i];
        bool hasValue = i + 1 < argc;
        if (argument == "--lives" && hasValue)
            lives = std::atoi(argv[++i]);
        else if (argument == "--seed" && hasValue)
            seed = std::strtoull(argv[++i], nullptr, 10);
        else if (argument == "--only-age")
            onlyAge = true;
        else {
            std::fprintf(stderr, "use: bot --lives N --seed S [--only-age]\n");
            return 2;
        }
    }

    long years = 0, presses = 0, failures = 0;
    std::vector<int> ages;
    for (int i = 0; i < lives; ++i) {
        RandomPlayer player(seed + static_cast<std::uint64_t>(i), onlyAge);
        RandomPlayer::Life life = player.LiveOne();
        years += life.Years;
        presses += life.Presses;
        failures += static_cast<long>(life.Failures.size());
        if (life.Died) ages.push_back(life.Age);
        for (const std::string& failure : life.Failures)
            std::printf("seed %llu, year %d: %s\n",
                        static_cast<unsigned long long>(seed + static_cast<std::uint64_t>(i)), life.Years,
                        failure.c_str());
        std::fflush(stdout);
    }
    if (!ages.empty()) {
        std::sort(ages.begin(), ages.end());
        std::printf("died at %d to %d, half of them before %d\n", ages.front(), ages.back(), ages[ages.size() / 2]);
    }
    std::printf("lives=%d years=%ld presses=%ld failures=%ld\n", lives, years, presses, failures);
    return failures ? 1 : 0;
}
