/*
 * Opens popups in a window through PopupPicture and works them as a player would. A maker calls
 * ShowPopup, FindWith looks through the drawn items for a property such as a label, and the place
 * found is turned into scene coordinates for Tap or Mouse. Results are read after the engine loop
 * has advanced, from captured variables or event listeners. The first two tests also compare
 * samples, records and templates, so that a popup lacking one is named.
 */
#include "support/window/PopupPicture.h"

#include "game/ui/kit/DarkMask.h"
#include "game/ui/popups/DefaultPopupView.h"

#include <gtest/gtest.h>

#include <QElapsedTimer>

#include <set>

// Every popup of the game opens with its picture, and the picture complains about nothing.
TEST(PopupViews, EveryOneOpens) {
    std::set<std::type_index> shown;
    for (const PopupSample& sample : PopupSample::All()) {
        PopupPicture picture(sample, false);
        // Gathers the settings type of each sample, so that the loop below can name a template
        // that no sample covers.
        shown.insert(sample.Make().PopupToShow->SettingsType());
        EXPECT_EQ(picture.Complaints, "") << sample.Name;
        EXPECT_TRUE(PopupViewManager::Instance().HasOpened()) << sample.Name;
    }
    for (const auto& [record, maker] : PopupTemplates::All())
        EXPECT_TRUE(shown.contains(record)) << "tests/window/popups has no sample of " << record.name();
}

TEST(PopupViews, EveryRecordThatCanBeShownHasOne) {
    for (std::type_index record : PopupToShow<>::Records()) EXPECT_TRUE(PopupTemplates::Find(record)) << record.name();
}

namespace {

// Searches depth first, the item itself before its children, and returns the first match or null.
// Without a value it is enough that the property exists. With one, the property's text need only
// begin with it, so "Ida" would also match "Ida May", and the order of the tree decides between
// them.
QQuickItem* FindWith(QQuickItem* item, const char* property, const char* value = nullptr) {
    const QVariant has = item->property(property);
    if (has.isValid() && (!value || has.toString().startsWith(value))) return item;
    for (QQuickItem* child : item->childItems())
        if (QQuickItem* found = FindWith(child, property, value)) return found;
    return nullptr;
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
    QQuickItem* yes = FindWith(view.rootObject(), "label", "Yes");
    ASSERT_TRUE(yes);
    QPointF place = yes->mapToScene({yes->width() / 2, yes->height() / 2});
    Tap(view, place);
    engine::Single<engine::Loop>().Advance();
    EXPECT_EQ(pressed, 1);

    PopupViewBase& popup = *PopupViewManager::Instance().CurrentPopup();
    // Starts 60 px above the button and drags 160 px down in eight moves of 20. More than 200 is
    // expected of the offset because the game counts in its own units, not in window pixels.
    QPointF title = yes->mapToScene({yes->width(), -60});
    Mouse(view, QEvent::MouseButtonPress, title);
    for (int i = 1; i <= 8; ++i) Mouse(view, QEvent::MouseMove, title + QPointF(0, 20 * i));
    engine::Single<engine::Loop>().Advance();
    EXPECT_GT(popup.Offset->Y, 200) << "the popup follows the finger";
    Mouse(view, QEvent::MouseButtonRelease, title + QPointF(0, 160));
    EXPECT_EQ(picture.Complaints, "");
}

TEST(PopupViews, EveryElementIsAnsweredWithAFinger) {
    auto who = std::make_shared<DropdownSettings<int>>();
    who->Title = "With whom";
    who->Add("Hugo", 1);
    who->Add("Ida", 2);
    auto size = std::make_shared<InfoVariantsSelector>();
    for (const char* name : {"Small", "Grand"})
        size->Variants.push_back(std::make_shared<InfoVariant<int>>(
            name, 1, std::vector<InfoTextSettings>{{.Title = "Cake", .Value = name}}));
    std::string heard, answer;
    struct : EventListener {
        int Money = 0;
        void Hear(const std::shared_ptr<Messages::Slider_ValueChanged>& message) { Money = message->Value; }
    } slider;
    // The maker and its callbacks capture locals by reference. The picture is declared after these
    // and so is destroyed first, while they still exist.
    auto popup = [&] {
        DefaultPopup asked{.HeaderText = "A party", .InputFieldSettings = {{.Title = "Name"}}};
        asked.InfoVariantsSelector = size;
        asked.DropdownSettings = {who};
        asked.SliderSettings = {{.ConfigurationId = "MoneySlider", .MinValue = 1, .MaxValue = 9, .Step = 50}};
        asked.InfoCardSettings = {{"Tent", "", "", "", "⛺", [&](DefaultPopupView&) { heard += "tent "; }}};
        asked.ToggleSettings = {
            {.Id = "quiet", .Title = "Quietly", .Changed = [&](DefaultPopupView&, auto id, bool on) {
                 heard += id + (on ? " on" : " off");
             }}};
        asked.ActionsSettings = {{.Title = "Invite", .ActionWithInstance = [&](PopupViewBase& view) {
                                      auto& form = static_cast<DefaultPopupView&>(view);
                                      // Joins the typed name and the chosen value: "Zo" and Ida's
                                      // 2 give "Zo2".
                                      answer = form.Inputs()[0]->Text() + std::to_string(form.GetDropdownValue(*who));
                                  }}};
        return ShowPopup(std::move(asked));
    };
    PopupPicture picture({"", popup}, false);
    EventSystem::Subscribe<Messages::Slider_ValueChanged>(&slider, &decltype(slider)::Hear);
    QQuickView& view = *picture.View;
    auto tap = [&](const char* property, const char* value, double across = 0.5) {
        QQuickItem* item = FindWith(view.rootObject(), property, value);
        // A failed assertion here leaves only this lambda, not the test.
        ASSERT_TRUE(item) << value;
        // Aims 20 px above the item's lower edge, at the given part of its width, then gives the
        // change three rounds to reach the game, the items and the layout.
        Tap(view, item->mapToScene({item->width() * across, item->height() - 20}));
        for (int i = 0; i < 3; ++i) {
            engine::Single<engine::Loop>().Advance();
            QCoreApplication::processEvents();
            view.grabWindow(); // lays out what has changed
        }
    };
    tap("label", "Grand");
    EXPECT_EQ(size->SelectedVariantIdx(), 1);
    tap("label", "Name");
    for (const char* letter : {"z", "o"}) {
        // The event carries no key code, only its text; the small z is expected back as a capital
        // in the answer.
        QKeyEvent key(QEvent::KeyPress, 0, Qt::NoModifier, letter);
        QCoreApplication::sendEvent(&view, &key);
    }
    tap("label", "Tent");
    tap("label", "Quietly");
    EXPECT_EQ(heard, "tent quiet on");
    // Null takes the first item that has a step at all. Six tenths of the way from 1 to 9 is about
    // 5.8, so a value above 4 shows that the slider followed the tap.
    tap("step", nullptr, 0.6);
    EXPECT_GT(slider.Money, 4);
    tap("label", "With whom: ");
    QElapsedTimer timer;
    for (timer.start(); timer.elapsed() < 400;) QCoreApplication::processEvents(); // the list unfolds
    tap("label", "Ida");
    tap("label", "Invite");
    EXPECT_EQ(answer, "Zo2");
    EXPECT_EQ(picture.Complaints, "");
}

TEST(PopupViews, TheTutorialLetsOneControlShowThrough) {
    PopupPicture picture({"", [] { return ShowPopup(DefaultPopup{.ActionsSettings = {{.Title = "Here"}}}); }}, false);
    auto& button = *PopupViewManager::Instance().CurrentPopup()->FindOf<ActionButtonView>();
    button.Tag = "Here";
    DarkMaskableController::Setup("Here", 1, false, {DarkMaskableTextEnum::Top, "A button", "Press it."});
    engine::Single<engine::Loop>().Advance();
    QCoreApplication::processEvents();
    QQuickItem* here = FindWith(picture.View->rootObject(), "label", "Here");
    QQuickItem* mask = FindWith(picture.View->rootObject(), "hole");
    ASSERT_TRUE(here && mask);
    const QPointF ring = mask->property("hole").toRectF().center();
    EXPECT_EQ(ring, here->mapToScene({here->width() / 2, here->height() / 2}));

    struct : EventListener {
        int Presses = 0;
    } lesson;
    EventSystem::Subscribe<Messages::DarkMaskClick>(&lesson, [&](const auto&) { ++lesson.Presses; });
    Mouse(*picture.View, QEvent::MouseButtonPress, ring);
    mask->setProperty("hole", QRectF(300, 10, 20, 20)); // it moves while the finger is down
    Mouse(*picture.View, QEvent::MouseButtonRelease, ring);
    // The hole now spans 300 to 320 by 10 to 30, away from the old centre, so this tap begins
    // outside it and must not count. The earlier press counts although it was released after the
    // move.
    Tap(*picture.View, ring);
    engine::Single<engine::Loop>().Advance();
    EXPECT_EQ(lesson.Presses, 1) << "only the finger that began on the ring is meant";
    EXPECT_EQ(picture.Complaints, "");
}
