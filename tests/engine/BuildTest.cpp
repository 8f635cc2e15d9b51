/*
 * Sorts through std::ranges, so it builds only from C++20 on.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include <ranges>

TEST(Build, SpeaksTheLanguageWeWriteIn) {
    std::vector<int> ages{3, 1, 2};
    std::ranges::sort(ages);
    EXPECT_EQ(ages, (std::vector<int>{1, 2, 3}));
}
