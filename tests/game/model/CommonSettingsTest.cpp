/*
 * Checks how the common settings choose quality and ad units by the memory of the device, how
 * Localization words dates, numbers and titles, and how app versions are parsed, compared and
 * matched against a range. The tests change the engine's single objects directly, so each one sets
 * up its own runtime before touching them.
 */
#include "game/model/CommonSettings.h"

#include "engine/Log.h"
#include "engine/platform/Device.h"
#include "game/core/AppVersion.h"

#include <gtest/gtest.h>

namespace {

struct CommonSettingsTest : testing::Test {
    // Must stay above Common: members are built in this order, and the settings are fetched when
    // the runtime already stands.
    engine::Runtime Fresh;
    CommonSettings& Common = SettingsProvider::Get<CommonSettings>();
};

TEST_F(CommonSettingsTest, TheDeviceDecidesOnQualityAndAds) {
    auto& memory = engine::Single<engine::Device>().MemoryMegabytes;
    // 2999 is still Low and 3000 is Medium, so the lower bound belongs to the better level. Memory
    // is read anew at each call, which is why changing it is enough.
    for (auto [megabytes, level, units] :
         std::initializer_list<std::tuple<int, const char*, const char*>>{{512, "Low", "banner-low"},
                                                                          {2999, "Low", "banner-low"},
                                                                          {3000, "Medium", "banner-medium"},
                                                                          {64000, "High", "banner-high"}}) {
        memory = megabytes;
        EXPECT_EQ(Common.CurrentQualityLevel().Name(), level);
        EXPECT_EQ(Common.CurrentAdUnits().AdsBanner, units);
    }
    memory = 512;
    // A device with 512 would take the Low pack; with only High left it gets that one, and with no
    // pack at all an empty name.
    std::erase_if(Common.AdUnitsPacks, [](auto& pack) { return pack.Type != AdUnitsPackType::High; });
    EXPECT_EQ(Common.CurrentAdUnits().AdsBanner, "banner-high") << "better ones stand in";
    Common.AdUnitsPacks.clear();
    EXPECT_EQ(Common.CurrentAdUnits().AdsBanner, "");
}

TEST_F(CommonSettingsTest, SaysDatesNumbersAndTitles) {
    const Localization& english = Common.Localization();
    // The day only picks the ending. 11, 12 and 13 take "th" although they end in 1, 2 and 3,
    // while 22 goes back to "nd".
    for (auto [day, said] : std::initializer_list<std::pair<int, const char*>>{{1, "May the 1st"},
                                                                               {2, "May the 2nd"},
                                                                               {3, "May the 3rd"},
                                                                               {11, "May the 11th"},
                                                                               {12, "May the 12th"},
                                                                               {13, "May the 13th"},
                                                                               {20, "May the 20th"},
                                                                               {22, "May the 22nd"}})
        EXPECT_EQ(english.GetBirthday("May " + std::to_string(day), day), said);
    // For this language the text comes back as it was given, without an ending.
    Localization spanish{34};
    EXPECT_EQ(spanish.GetBirthday("12 de junio", 12), "12 de junio");

    EXPECT_EQ(english.NumToWord(0), "zero");
    EXPECT_EQ(english.NumToWord(47), "forty seven");
    EXPECT_EQ(english.NumToWord(-5), "minus five");
    // The thousands are worded like a number of their own: 12345 is 12, then 345. A million is
    // beyond the range and gives an empty text.
    EXPECT_EQ(english.NumToWord(12345), "twelve thousand three hundred forty five");
    EXPECT_EQ(english.NumToWord(1000000), "");
    EXPECT_EQ(english.GetNamePrefix(Genders::Male), "Mr");
    EXPECT_EQ(english.GetNamePrefix(Genders::any), "");
}

TEST(AppVersion, IsReadStrictlyAndCompared) {
    engine::Runtime fresh;
    engine::Single<engine::Log>().ToConsole = false;
    int errors = 0;
    const auto counting = engine::Single<engine::Log>().Listen(
        [&](auto, auto, engine::LogType type) { errors += type == engine::LogType::Error; });
    AppVersion version;
    EXPECT_TRUE(AppVersion::TryParse("01.4.2(57)", version));
    EXPECT_EQ(version.ToString(), "1.4.2(57)");
    // Each of these seven logs one error and resets the version to Zero, so nothing of the last
    // good parse remains. The long number does not fit into 32 bits.
    for (const char* wrong :
         {"1.4.2", "1.4(57)", "1.4.2()", "1.4.2(57) ", "v1.4.2(57)", "-1.4.2(57)", "1.4.99999999999(5)"}) {
        EXPECT_FALSE(AppVersion::TryParse(wrong, version)) << wrong;
        EXPECT_EQ(version, AppVersion::Zero);
    }
    EXPECT_EQ(errors, 7);
    EXPECT_FALSE(AppVersion::TryParse("", version));
    EXPECT_EQ(errors, 7) << "no text is no mistake";

    // The first part that differs decides: 1.4.2(57) is above 1.4.1(99) although its build is
    // lower. A range includes both of its ends.
    EXPECT_LT((AppVersion{1, 4, 2, 57}), (AppVersion{1, 4, 2, 58}));
    EXPECT_GT((AppVersion{1, 4, 2, 57}), (AppVersion{1, 4, 1, 99}));
    AppVersionRange range{{1, 0, 0, 0}, {1, 2, 0, 0}};
    EXPECT_TRUE(range.Contains({1, 0, 0, 0}) && range.Contains({1, 2, 0, 0}));
    EXPECT_FALSE(range.Contains({0, 9, 9, 9}) || range.Contains({1, 2, 0, 1}));
}

} // namespace
