/*
 * Paints a picture for each breed and age and for the trophy cups, and keeps the raw pixels in one
 * set, so two sprites that come out alike fail at the later one.
 */
#include "game/model/animals/DogSettings.h"
#include "window/faces/DogPainter.h"

#include <gtest/gtest.h>

namespace {

TEST(DogPictures, EveryBreedAgeAndCupHasOneOfItsOwn) {
    engine::Runtime fresh;
    const DogPainter painter;
    std::set<QByteArray> seen;
    auto check = [&](const std::string& sprite) {
        const QImage picture = painter.Paint(QString::fromStdString(sprite), {24, 24});
        ASSERT_FALSE(picture.isNull()) << sprite;
        EXPECT_TRUE(seen.emplace(reinterpret_cast<const char*>(picture.bits()), picture.sizeInBytes()).second)
            << sprite;
    };
    for (const DogPreset& preset : DogsCommonSettings::Get().GetPresetsList()) {
        for (const DogMaturity& stage : preset._maturities) {
            // The variants of a stage need only be known to the painter. Just the first is painted
            // and compared, so each stage must have at least one.
            for (const std::string& sprite : stage.Appearance)
                EXPECT_TRUE(painter.Knows(QString::fromStdString(sprite))) << sprite;
            check(stage.Appearance.front());
        }
        check("dog:" + reflect::NameOf(preset.Breed) + "/Old/0");
    }
    const auto& cups = SettingsProvider::Get<DogTrophiesCommonSettings>();
    check(cups.DefaultTrophyIcon);
    for (const DogTrophyPreset& cup : cups._presets) check(cup.Appearance);
}

} // namespace
