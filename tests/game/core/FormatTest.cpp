/*
 * Pins down the exact text and rounding of the formatting helpers, mostly as tables of input and
 * expected output. The cases sit at the edges: zero, negative values, the last value before a
 * larger unit, empty strings and letters of more than one byte. Only the last test makes a runtime
 * of its own, because it listens to the analytics found there.
 */
#include "game/core/AnalyticsManager.h"
#include "game/core/CommonUtils.h"
#include "game/core/MathUtils.h"
#include "game/core/text/Emoji.h"
#include "game/core/text/StringUtils.h"

#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace {

TEST(Format, Money) {
    struct Case {
        float Amount;
        const char *Plain, *Short, *Spaced;
    };
    // 999.5 rounds up to 1,000 and -0.3 becomes 0 without a minus. The short form begins above
    // 100000, so 100000 and -200000 stay long while 100001 becomes 100K. A float is shown with
    // seven significant digits: 12345678 ends in 680.
    for (const Case& c : std::initializer_list<Case>{{0, "0", "0", "0"},
                                                     {-0.3f, "0", "0", "0"},
                                                     {999.5f, "1,000", "1,000", "1 000"},
                                                     {-1500, "-1,500", "-1,500", "-1 500"},
                                                     {100000, "100,000", "100,000", "100 000"},
                                                     {100001, "100,001", "100K", "100 001"},
                                                     {1234567, "1,234,567", "1,235K", "1 234 567"},
                                                     {12345678, "12,345,680", "12,346K", "12 345 680"},
                                                     {-200000, "-200,000", "-200,000", "-200 000"}}) {
        EXPECT_EQ(MathUtils::ToMoneyString(c.Amount), c.Plain);
        EXPECT_EQ(MathUtils::ToMoneyShortString(c.Amount), c.Short);
        EXPECT_EQ(MathUtils::ToMoneyStringWithSpace(c.Amount), c.Spaced);
    }
    // An int keeps all its digits and does not pass through the seven of a float.
    EXPECT_EQ(MathUtils::ToMoneyString(2147483647), "2,147,483,647");
}

TEST(Format, Numbers) {
    EXPECT_TRUE(MathUtils::InRange(0, 0, 10, true, false));
    EXPECT_FALSE(MathUtils::InRange(0, 0, 10, false, true));
    EXPECT_TRUE(MathUtils::InRange(10, 0, 10, false, true));
    EXPECT_TRUE(MathUtils::InRange(15, 0, 10, true, false)) << "an included bound has no end";
    EXPECT_FALSE(MathUtils::InRange(-1, 0, 10, true, true));
    EXPECT_EQ(MathUtils::Sign(-0.f), MathUtils::NumericSign::Zero);
    EXPECT_EQ(MathUtils::Sign(-3), MathUtils::NumericSign::Minus);
    EXPECT_DOUBLE_EQ(MathUtils::Cqrt(-8), -2);
    // The sign of the base is kept, so -2 squared is -4 here, unlike with std::pow.
    EXPECT_DOUBLE_EQ(MathUtils::Pow(-2, 2), -4);
    // Halves go to the even neighbour: 12.5 hundreds become 12, and 13.5 become 14.
    EXPECT_EQ(MathUtils::RoundToDimension(1250, 2), 1200);
    EXPECT_EQ(MathUtils::RoundToDimension(1350, 2), 1400);
}

TEST(Format, Times) {
    // Two neighbouring units are shown and the rest is cut off, not rounded: 59 minutes vanish
    // beside 29 hours, and 45.9 seconds give 45. In a negative time both parts carry the minus.
    for (auto [time, shown] :
         std::initializer_list<std::pair<std::chrono::milliseconds, const char*>>{{29h + 59min, "1D 5H"},
                                                                                  {24h, "1D 0H"},
                                                                                  {2h + 3min + 50s, "2H 3M"},
                                                                                  {1h, "1H 0M"},
                                                                                  {45900ms, "0M 45S"},
                                                                                  {0s, "0M 0S"},
                                                                                  {-90s, "-1M -30S"}})
        EXPECT_EQ(StringUtils::TimeToSting(time), shown);
}

TEST(Format, Sizes) {
    // The unit is chosen before rounding. 1048575 is one byte short of a megabyte, so it stays in
    // KB and rounds to 1024 there.
    for (auto [bytes, shown] : std::initializer_list<std::pair<std::int64_t, const char*>>{{0, "0 B"},
                                                                                           {1023, "1023 B"},
                                                                                           {1024, "1 KB"},
                                                                                           {1536, "1.5 KB"},
                                                                                           {-1536, "-1.5 KB"},
                                                                                           {1048575, "1024 KB"},
                                                                                           {1048576, "1 MB"},
                                                                                           {5ll << 30, "5 GB"},
                                                                                           {1ll << 60, "1 EB"}})
        EXPECT_EQ(LongBytesExtensions::GetBytesReadable(bytes), shown);
}

TEST(Format, Placeholders) {
    using StringUtils::Format;
    EXPECT_EQ(Format("{1} and {0}, {0}", {"a", 2}), "2 and a, a");
    // N0 groups thousands, F1 rounds 1234.25 away from zero to 1234.3, a single 0 gives the whole
    // number without grouping, and 00 pads 7 to two digits.
    EXPECT_EQ(Format("{0:N0} {0:F1} {0:0} {1:00}", {1234.25f, 7}), "1,234 1234.3 1234 07");
    // A name in braces, an index past the last argument and loose braces stay as typed. The
    // argument's own "{0}" is not filled in again.
    EXPECT_EQ(Format("{Max} {0} {7} }{ {", {"{0}"}), "{Max} {0} {7} }{ {") << "typed braces do no harm";
}

TEST(Format, Words) {
    // The first letter takes two bytes in UTF-8, so changing the case of the first byte alone
    // would not do.
    EXPECT_EQ(Extensions::Capitalize("élan vital"), "Élan vital");
    EXPECT_EQ(Extensions::UnCapitalize("Ñu"), "ñu");
    EXPECT_EQ(Extensions::Capitalize(""), "");
    // The length counts letters, not bytes: this word has five letters in seven bytes and fits
    // uncut.
    EXPECT_EQ(StringExtensions::ShortCut("ñandú", 5), "ñandú");
    EXPECT_EQ(StringExtensions::ShortCut("ñandú", 2), "ña...");
    // Exactly one slash stands between parts, however many they bring. An empty last part still
    // leaves its slash.
    EXPECT_EQ(UrlUtils::Combine("a/", "/b/", "//c", "d"), "a/b/c/d");
    EXPECT_EQ(UrlUtils::Combine("a", ""), "a/");
    std::vector<int> list;
    // With true the largest comes first, and the second 5 is kept beside the first.
    for (int item : {3, 1, 5, 4, 5}) Extensions::AddSorted(list, item, true);
    EXPECT_EQ(list, (std::vector{5, 5, 4, 3, 1}));
}

TEST(Format, PicturesBeforeWords) {
    using Signs = std::vector<std::string>;
    // One sign can be several code points: a cat joined to a black square, a crayon with a
    // variation selector, a thumb with a skin tone. None may be cut apart.
    EXPECT_EQ(SplitEmoji("🐈‍⬛🖍️👍🏽"), (Signs{"🐈‍⬛", "🖍️", "👍🏽"}));
    // Flags are pairs of regional letters, so four in a row must split two by two. The keycap
    // begins with a plain digit.
    EXPECT_EQ(SplitEmoji("🇳🇴🇳🇿1️⃣"), (Signs{"🇳🇴", "🇳🇿", "1️⃣"}));
    // One ordinary letter makes the whole string no list of pictures, and the result is empty.
    EXPECT_EQ(SplitEmoji("🥔é"), Signs());
    EXPECT_EQ(SplitIcon("↩️ We borrowed a lorry.").Words, "We borrowed a lorry.");
    // These begin with characters outside ASCII that are no pictures, so nothing may be taken off
    // the front.
    for (const char* words : {"Él vino", "“Hello”, he said", "€5 for a lorry", ""})
        EXPECT_EQ(SplitIcon(words).Words, words);
}

TEST(Format, Levels) {
    // A lower bound belongs to its level: 0.25 is already Average, while 0.7499 is still High. The
    // top level includes 1, and anything above is refused.
    EXPECT_EQ(CommonUtils::NormalizedValueToLevel4(0.7499f), Level4::High);
    EXPECT_EQ(CommonUtils::NormalizedValueToLevel4(0.25f), Level4::Average);
    EXPECT_EQ(CommonUtils::NormalizedValueToLevel4(1), Level4::Best);
    EXPECT_THROW(CommonUtils::NormalizedValueToLevel4(1.01f), std::invalid_argument);
}

TEST(Format, HandledErrorsAreReported) {
    engine::Runtime fresh;
    std::string seen;
    engine::Single<engine::Analytics>().OnEvent = [&](auto& name, auto& data) {
        // Name and message are joined without a space, hence "HandleErrorno wallet" below.
        seen = name + data.at("Message").Text();
    };
    CommonUtils::SendHandledError("no wallet");
    EXPECT_EQ(seen, "HandleErrorno wallet");
}

} // namespace
