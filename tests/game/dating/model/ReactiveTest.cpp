/*
 * Checks which changes subscribers are told of, and in what order, for shared values, lists and
 * maps.
 */
#include "game/dating/model/Reactive.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

TEST(Reactive, CopiesShareAValueAndTellOnlyChanges) {
    Reactive<int> coins(3);
    const auto copy = coins;
    std::vector<int> seen;
    // Subscribing tells the current 3 at once. Setting 3 again is no change, the first 4 is told
    // and the second is not.
    auto watch = copy.Subscribe([&](int now) { seen.push_back(now); });
    for (int value : {3, 4, 4}) coins.Set(value);
    // Assigning binds coins to another value; copy and its watch stay with the old one, so 10 goes
    // unseen.
    coins = Reactive<int>(9); // binds anew
    coins.Set(10);
    watch.reset();
    copy.Set(5);
    EXPECT_EQ(seen, (std::vector{3, 4}));
}

TEST(Reactive, ListsAndMapsTellEachItem) {
    std::string log;
    ReactiveList<char> list({'b'});
    const engine::Subscription watches[] = {
        list.OnAdd([&](std::size_t place, char item) { log += "+" + std::to_string(place) + item; }),
        list.OnRemove([&](std::size_t place, char item) { log += "-" + std::to_string(place) + item; }),
        list.OnMove([&](std::size_t, std::size_t to, char item) { log += ">" + std::to_string(to) + item; })};
    // Only a and c are new and land at 1 and 2. The move makes the list c b a, and clearing goes
    // from the back, so the places told are still right.
    list.AddRangeIfNotContains({'a', 'a', 'b', 'c'});
    list.Move(2, 0);
    list.ClearAll();
    EXPECT_EQ(std::exchange(log, {}), "+1a+2c>0c-2a-1b-0c");

    ReactiveMap<char, int> map;
    auto added = map.OnAdd([&](char key, int) { log += key; });
    map.AddOrSetValue('z', 1);
    map.AddOrSetValue('a', 2);
    map.AddOrSetValue('z', 3);
    EXPECT_FALSE(map.AddIfNotContains('a', 4));
    EXPECT_EQ(map.Values(), (std::vector{3, 2}));
    EXPECT_EQ(log, "za") << "a new value is no new entry";
}

} // namespace
} // namespace DatingSim
