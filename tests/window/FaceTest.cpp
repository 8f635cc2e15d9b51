/*
 * Paints faces into an image in memory, without a window, and judges them by their pixels.
 * Drawings are prepared one by one and their paths must stay near the canvas, odd looks must still
 * give a face, and a face may change with the clock only when it is live.
 */
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "game/model/looks/LookBook.h"
#include "window/faces/FaceItem.h"
#include "window/faces/SvgPath.h"

#include <QPainter>
#include <gtest/gtest.h>

namespace {

// The image starts out transparent, so the alpha of a pixel tells whether the face has painted
// there.
QImage Painted(FaceItem& face) {
    QImage image(face.size().toSize(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    face.paint(&painter);
    return image;
}

TEST(FaceItem, PaintsEveryDrawing) {
    engine::Runtime fresh;
    const auto& drawings = appearance::LookBook::Current().Drawings();
    FacePainter painter(drawings);
    for (const auto& [name, drawing] : drawings) {
        std::size_t slash = name.find('/');
        appearance::FacePicture picture;
        picture.Head.Shoulders = "M30 200 L170 200 L100 160 Z";
        picture.Layers = {{"Head", "", {0.9f, 0.7f, 0.6f, 1}, {}, {1, 1}},
                          {name.substr(slash + 1), name.substr(0, slash), {0.3f, 0.2f, 0.2f, 1}, {}, {1, 1}}};
        EXPECT_NO_THROW(painter.Prepare(picture)) << name;
        // Both axes may run from -20 to 220. The box is widened by one because QRectF does not
        // count a rectangle without width or height as contained, and a straight level or upright
        // line has such a box.
        for (const auto& path : drawing)
            EXPECT_TRUE(QRectF(-20, -20, 240, 240).contains(ReadSvgPath(path.Path).boundingRect().adjusted(0, 0, 1, 1)))
                << name;
    }
    for (const char* broken : {"M10", "10 10", "M1 1 X 3", "M1 1 L a"})
        EXPECT_THROW(ReadSvgPath(broken), std::invalid_argument) << broken;
    // The relative q starts at 4, 43, so its control point is 4, 35 and its end 10, 35. The t
    // mirrors that control point about the end, which gives 16, 35, and ends at 16, 43.
    EXPECT_EQ(ReadSvgPath("M4 43 q0 -8 6 -8 t6 8"), ReadSvgPath("M4 43 Q4 35 10 35 Q16 35 16 43"));
}

TEST(FaceItem, ShowsNobodyBeforeThereIsALook) {
    engine::Runtime fresh;
    FaceItem face;
    face.setSize({60, 60});
    EXPECT_EQ(Painted(face).pixelColor(30, 36).alpha(), 0);
}

TEST(FaceItem, ShowsSomebodyWhateverTheLookSays) {
    engine::Runtime fresh;
    engine::Single<engine::Log>().ToConsole = false;
    for (const char* look : {"{}", "{broken", R"({"_currentSet":{"_appearanceParts":{"3":400}}})"})
        for (bool round : {false, true}) {
            FaceItem face;
            face.setSize({60, 60});
            face.setProperty("look", look);
            face.setProperty("mood", "no such mood");
            face.setProperty("race", 12);
            face.setProperty("round", round);
            // The first pixel lies inside the face and must be opaque, the second in the bottom
            // left corner and must stay empty, whether the face is round or not.
            QImage image = Painted(face);
            EXPECT_EQ(image.pixelColor(30, 36).alpha(), 255) << look;
            EXPECT_EQ(image.pixelColor(1, 58).alpha(), 0) << look;
        }
}

TEST(FaceItem, OnlyLivingFacesMove) {
    engine::Runtime fresh;
    FaceItem face;
    face.setSize({200, 200});
    face.setProperty("look", "{}");
    // Goes through 100 steps of 0.05, five seconds of the game's clock, and counts the pictures
    // that differ from all earlier ones.
    auto looksThroughTime = [&] {
        std::vector<QImage> seen;
        for (int i = 0; i < 100; ++i) {
            engine::Single<engine::Clock>().Advance(0.05);
            if (QImage image = Painted(face); std::ranges::find(seen, image) == seen.end()) seen.push_back(image);
        }
        return seen.size();
    };
    EXPECT_EQ(looksThroughTime(), 1u);
    face.setProperty("live", true);
    std::size_t looks = looksThroughTime();
    EXPECT_GT(looks, 4u) << "breath and a blink";
    EXPECT_LT(looks, 30u) << "steps that nobody sees are not painted";
}

} // namespace
