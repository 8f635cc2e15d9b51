#include "popups/PopupPicture.h"

#include "game/ui/kit/DarkMask.h"
#include "game/ui/popups/DefaultPopup.h"

#include <gtest/gtest.h>

#include <set>

// Every popup of the game opens with its picture, and the picture complains about nothing.
TEST(PopupViews, EveryOneOpens) {
    std::set<std::type_index> shown;
    for (const PopupSample& sample : PopupSample::All()) {
        PopupPicture picture(sample, false);
        shown.insert(sample.Make().PopupToShow->SettingsType());
        EXPECT_TRUE(picture.Complaints.isEmpty()) << sample.Name << ": " << picture.Complaints.join('\n').toStdString();
        EXPECT_TRUE(PopupViewManager::Instance().HasOpened()) << sample.Name;
    }
    for (const auto& [record, maker] : PopupTemplates::All())
        EXPECT_TRUE(shown.contains(record)) << "tests/window/popups has no sample of " << record.name();
}

TEST(PopupViews, EveryRecordThatCanBeShownHasOne) {
    for (std::type_index record : PopupToShow<>::Records()) EXPECT_TRUE(PopupTemplates::Find(record)) << record.name();
}

namespace {

QQuickItem* Find(QQuickItem* item, const QString& text) {
    if (item->property("text") == text && item->property("gold").isValid()) return item;
    for (QQuickItem* child : item->childItems())
        if (QQuickItem* found = Find(child, text)) return found;
    return nullptr;
}

QQuickItem* FindWith(QQuickItem* item, const char* property) {
    if (item->property(property).isValid()) return item;
    for (QQuickItem* child : item->childItems())
        if (QQuickItem* found = FindWith(child, property)) return found;
    return nullptr;
}

void Mouse(QQuickView& view, QEvent::Type type, QPointF at) {
    auto button = type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton;
    auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton;
    QMouseEvent event(type, at, view.mapToGlobal(at), button, held, Qt::NoModifier);
    QCoreApplication::sendEvent(&view, &event);
}

} // namespace

TEST(PopupViews, AFingerReachesTheGame) {
    int pressed = 0;
    PopupPicture picture(
        {"",
         [&] {
             return ShowPopup(
                 DefaultPopup{.HeaderText = "?",
                              .ActionsSettings = {{.Title = "Yes", .Action = [&] { ++pressed; }}, {.Title = "No"}}});
         }},
        false);
    QQuickView& view = *picture.View;
    QQuickItem* yes = Find(view.rootObject(), "Yes");
    ASSERT_TRUE(yes);
    QPointF place = yes->mapToScene({yes->width() / 2, yes->height() / 2});
    Mouse(view, QEvent::MouseButtonPress, place);
    Mouse(view, QEvent::MouseButtonRelease, place);
    QCoreApplication::processEvents();
    engine::Single<engine::Loop>().Advance();
    EXPECT_EQ(pressed, 1);

    PopupViewBase& popup = *PopupViewManager::Instance().CurrentPopup();
    QPointF title = yes->mapToScene({yes->width(), -60});
    Mouse(view, QEvent::MouseButtonPress, title);
    for (int i = 1; i <= 8; ++i) Mouse(view, QEvent::MouseMove, title + QPointF(0, 20 * i));
    engine::Single<engine::Loop>().Advance();
    EXPECT_GT(popup.Offset->Y, 200) << "the popup follows the finger";
    Mouse(view, QEvent::MouseButtonRelease, title + QPointF(0, 160));
    EXPECT_TRUE(picture.Complaints.isEmpty()) << picture.Complaints.join('\n').toStdString();
}

TEST(PopupViews, TheTutorialLetsOneControlShowThrough) {
    PopupPicture picture({"", [] { return ShowPopup(DefaultPopup{.ActionsSettings = {{.Title = "Here"}}}); }}, false);
    auto& button = *PopupViewManager::Instance().CurrentPopup()->FindOf<ActionButtonView>();
    button.Tag = "Here";
    DarkMaskableController::Setup("Here", 1, false, {DarkMaskableTextEnum::Top, "A button", "Press it."});
    engine::Single<engine::Loop>().Advance();
    QCoreApplication::processEvents();
    QQuickItem* here = Find(picture.View->rootObject(), "Here");
    QQuickItem* mask = FindWith(picture.View->rootObject(), "hole");
    ASSERT_TRUE(here && mask);
    EXPECT_EQ(mask->property("hole").toRectF().center(), here->mapToScene({here->width() / 2, here->height() / 2}));
    EXPECT_TRUE(picture.Complaints.isEmpty()) << picture.Complaints.join('\n').toStdString();
}
