#pragma once

#include "support/samples/SampleLife.h"

/// Moments of a real life, of which `tools/shots` writes pictures. A feature adds a file in `lives/`:
///
///     LIFE_SAMPLE(Diagnosis) { life.NewLife(); life.Live(30); ... }
struct LifeSample {
    std::string Name;
    void (*Play)(SampleLife&);

    static std::vector<LifeSample>& All() {
        static std::vector<LifeSample> samples;
        return samples;
    }
};

#define LIFE_SAMPLE(Name)                                                                                              \
    static void Name##Life(SampleLife&);                                                                               \
    [[maybe_unused]] static const bool Name##LifeKnown = (LifeSample::All().push_back({#Name, &Name##Life}), true);    \
    static void Name##Life(SampleLife& life)
