/*
 * Opens real popup views on a headless stage and works them by buttons, drags and messages. A
 * popup is posted to the world or put into a queue, game time is passed until it has come in, and
 * then the view is read or pressed. The waits matter, because a popup refuses presses while it
 * slides in and again once it is about to hide. Tests that open several popups in a row close each
 * one before the next step.
 */
#include "support/PopupFixture.h"

#include "game/ui/kit/DarkMask.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopupView.h"
#include "game/ui/popups/notices/ErrorPopup.h"

using Popups = PopupFixture;

namespace {

TEST_F(Popups, AFeatureAsksAndGetsItsAnswer) {
    std::string answer;
    auto who = std::make_shared<DropdownSettings<int>>();
    who->Title = "With whom";
    who->Add("Hugo", 1);
    who->Add("Ida", 2);
    // Runs when the button is accepted, while the popup is still open, so it can read the input
    // and the dropdown. The static cast holds because this action is only given to a DefaultPopup.
    // Hiding is posted as a request, not done here.
    auto send = [&](PopupViewBase& popup) {
        auto& view = static_cast<DefaultPopupView&>(popup);
        answer = view.Inputs()[0]->Text() + std::to_string(view.GetDropdownValue(*who));
        World.Post(HideCurrentPopup{});
    };
    World.Post(ShowPopup(DefaultPopup{.HeaderText = "Three days by the sea",
                                      .ActionsSettings = {{.Title = "Go",
                                                           .ActionWithInstance = send,
                                                           .DropdownsChoiceIsRequired = true,
                                                           .InputFieldIsRequired = true}},
                                      .InputFieldSettings = {{.Title = "Name"}},
                                      .DropdownSettings = {who}}));
    Pass(0.1);
    auto* view = Open<DefaultPopupView>();
    ASSERT_TRUE(view);
    EXPECT_FALSE(Press("Go")) << "it is still sliding in";
    Pass(0.4);
    // Kept by reference through the whole test, which is fine only as long as the popup stays
    // open. It is active while a required answer is missing.
    const ui::Element& pale = *view->FindOf<ActionButtonView>()->Find("pale");
    EXPECT_TRUE(pale.Active);
    // The press counts as taken even though an answer is missing. It shakes the dropdown and does
    // not run the action, so the popup stays open.
    EXPECT_TRUE(Press("Go"));
    EXPECT_TRUE(view->DropDowns[0]->IsShaking());
    EXPECT_FALSE(view->Inputs()[0]->IsShaking()) << "one at a time";
    view->DropDowns[0]->Dropdown.Open();
    // Counts from 0, so this chooses Ida, whose value is 2.
    view->DropDowns[0]->Dropdown.Choose(1);
    EXPECT_TRUE(Press("Go"));
    EXPECT_TRUE(view->Inputs()[0]->IsShaking());
    view->Inputs()[0]->InputField.Type("Zoë with a name far too long");
    // The text is cut after 16 characters, with the space at the end kept. "ë" counts as one of
    // them, although it takes two bytes in UTF-8.
    EXPECT_EQ(InputWithTitle::CurrentText(), std::vector<std::string>{"Zoë with a name "});
    Pass(0.1);
    EXPECT_FALSE(pale.Active);
    EXPECT_TRUE(Press("Go"));
    // The text with its closing space, followed by the value of the chosen item, not its title.
    EXPECT_EQ(answer, "Zoë with a name 2");
    EXPECT_FALSE(Press("Go")) << "a popup that is about to hide takes no answer";
    Pass(0.5);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
}

TEST_F(Popups, OneFollowsTheOther) {
    PopupExtensions::PopupOk(World, "first", "");
    PopupExtensions::ResultPopupOk(World, "second", "");
    Pass(0.5);
    ASSERT_TRUE(Open<DefaultPopupView>());
    EXPECT_TRUE(Press("OK"));
    Pass(0.5);
    ASSERT_TRUE(Open<ResultPopupView>());
    EXPECT_TRUE(PopupViewManager::Instance().DarkBackOpened()) << "it stays between two popups";
    // The second popup gets time to finish coming in, since a press during that time would be
    // refused.
    Pass(0.5);
    EXPECT_TRUE(Press("OK"));
    Pass(0.5);
    EXPECT_FALSE(PopupViewManager::Instance().DarkBackOpened());
}

TEST_F(Popups, TheDropsOfABlowServeTheNextOneToo) {
    auto strike = [this] {
        World.Post(ShowPopup(ResultPopup{.AnimationType = PopupAnimationType::Punch, .EnableCloseButton = true}));
        Pass(1);
        std::vector<ui::View*> drops;
        // Collects the drops while the popup is open. The pointers are used after it has closed,
        // which works because the views are kept for the next blow.
        engine::Single<ui::Stage>().FindTagged("ScreenDropsParent")->Each<ui::View>([&](ui::View& view) {
            if (view.Template() == "ScreenDrop") drops.push_back(&view);
        });
        EventSystem::Send(Messages::Popup_Close());
        return drops;
    };
    const auto first = strike();
    ASSERT_FALSE(first.empty());
    // The tag marks the views themselves. If the second blow made new ones, its first drop would
    // not carry it.
    for (ui::View* drop : first) drop->Tag = "used";
    Pass(1);
    EXPECT_EQ(strike().front()->Tag, "used");
}

TEST_F(Popups, WhoeverPressesTwiceMissesNone) {
    auto beside = [] { return engine::Single<ui::Stage>().FindOf<DarkBack>()->Find<ui::Button>("close")->Press(); };
    auto cross = [this] { return Open<DefaultPopupView>()->Find<ui::Button>("close")->Press(); };
    auto answer = [this] { return Press("OK"); };
    auto rule = [] { // one that asks for what is already under way
        // A message gives no result, so true is returned to let this way pass the same check as
        // the buttons.
        EventSystem::Send(Messages::Popup_Close());
        return true;
    };
    const std::vector<std::function<bool()>> ways{beside, cross, answer, rule};
    // Four ways to close, each tried first with three gaps, make twelve rounds. In each, all four
    // ways follow the first one, so a close that counted twice would take "second" away too.
    for (std::size_t first = 0; first < ways.size(); ++first)
        for (double between : {0., 0.02, 0.05}) {
            SCOPED_TRACE("way " + std::to_string(first) + ", then after " + std::to_string(between));
            Queues.CreateQueueIfNotExist("q");
            for (const char* title : {"first", "second"}) PopupExtensions::PopupOk(World, title, "", {}, {}, "q");
            Queues.MarkAsComplete("q");
            Pass(0.8);
            EXPECT_TRUE(ways[first]());
            for (const auto& again : ways) {
                // With a gap of 0 no time passes at all, so the further presses fall into the same
                // moment as the first.
                if (between > 0) Pass(between);
                // The result is ignored, because a refusal is as good as an acceptance here. What
                // counts is that the second popup is still to come.
                again();
            }
            Pass(1);
            ASSERT_TRUE(Open<DefaultPopupView>());
            EXPECT_EQ(*Open<DefaultPopupView>()->Find<ui::Text>("header")->Value, "second");
            // Closes the second popup too, so that the next round starts with nothing open.
            EXPECT_TRUE(Press("OK"));
            Pass(1);
            EXPECT_FALSE(PopupViewManager::Instance().DarkBackOpened());
        }
}

TEST_F(Popups, ATapBesideItClosesWhatMayBeClosed) {
    auto beside = [] { return engine::Single<ui::Stage>().FindOf<DarkBack>()->Find<ui::Button>("close")->Press(); };
    World.Post(ShowPopup(DefaultPopup{.HeaderText = "a"}));
    Pass(0.5);
    EXPECT_TRUE(beside());
    Pass(0.5);
    EXPECT_FALSE(Open<DefaultPopupView>());

    World.Post(ShowPopup(DefaultPopup{.HeaderText = "b", .CloseButtonActive = false}));
    Pass(0.5);
    EXPECT_FALSE(beside());
    EXPECT_TRUE(Open<DefaultPopupView>());
    // With true the popup is gone within 0.1 seconds, where the others here are given 0.5. It also
    // works on a popup without an active close button.
    World.Post(HideCurrentPopup{true});
    Pass(0.1);
    EXPECT_FALSE(Open<DefaultPopupView>());
}

TEST_F(Popups, TheLastPopupsOfALifeDropAllOthers) {
    for (const char* id : {"death", "other"}) {
        // The id is a plain character pointer, so one side is made a string to compare the text
        // and not the addresses.
        Queues.CreateQueueIfNotExist(id, id == std::string("death") ? PopupQueueOrder::LifeEvent
                                                                    : PopupQueueOrder::Default);
        Queues.AddPopup(id, ShowPopup(DefaultPopup{.HeaderText = id}));
        Queues.MarkAsComplete(id);
    }
    Pass(0.5);
    EXPECT_FALSE(Queues.HasPopupOfType<ErrorPopup>());
    // One hide must be enough. "other" is complete and waiting, and would open next if the
    // LifeEvent queue had not dropped it.
    World.Post(HideCurrentPopup{});
    Pass(0.5);
    EXPECT_FALSE(PopupViewManager::Instance().HasOpened());
}

TEST_F(Popups, ASwipeDownClosesAndAShortPullSpringsBack) {
    struct Case {
        float Distance;
        double Seconds;
        bool Closes;
    };
    // Distance and time decide together: 200 in 0.1 seconds closes, the same 200 in 0.5 seconds
    // springs back, and 700 closes in those 0.5 seconds.
    for (const Case& gesture : {Case{100, 1, false}, {200, 0.1, true}, {200, 0.5, false}, {700, 0.5, true}}) {
        World.Post(ShowPopup(DefaultPopup{}));
        Pass(0.5);
        auto& drag = *Open<DefaultPopupView>()->Find<PopupDrag>("drag");
        EXPECT_TRUE(drag.Begin({500, 400}));
        drag.Drag({500, 400 + gesture.Distance});
        EXPECT_EQ(Open<DefaultPopupView>()->Offset->Y, gesture.Distance);
        // The finger rests where it is while time passes, so the same distance becomes a slower
        // gesture.
        Pass(gesture.Seconds);
        drag.End({500, 400 + gesture.Distance});
        Pass(1);
        EXPECT_EQ(Open<DefaultPopupView>() == nullptr, gesture.Closes) << gesture.Distance << " in " << gesture.Seconds;
        if (gesture.Closes) continue;
        // The view must return exactly to where it was. It is then closed, so that the next case
        // opens a popup of its own.
        EXPECT_EQ(*Open<DefaultPopupView>()->Offset, ui::Vec());
        EventSystem::Send(Messages::Popup_Close());
        Pass(0.5);
    }
}

TEST_F(Popups, VariantsShowTheirOwnLines) {
    auto selector = std::make_shared<InfoVariantsSelector>();
    for (int i = 0; i < 2; ++i)
        selector->Variants.push_back(std::make_shared<InfoVariant<int>>(
            std::to_string(i), i, std::vector<InfoTextSettings>{{.Title = "own", .Value = std::to_string(i)}}));
    selector->DefaultIndex = 0;
    World.Post(ShowPopup(DefaultPopup{.InfoTextSettings = {{.Title = "all"}}, .InfoVariantsSelector = selector}));
    Pass(0.5);
    auto shown = [&] {
        std::string lines;
        // Counts only lines that are visible, with a comma after each, so a line without a value
        // still leaves its mark.
        for (InfoTextView* line : Open<DefaultPopupView>()->InfoTexts())
            if (line->ActiveInHierarchy()) lines += line->GetValueText() + ",";
        return lines;
    };
    // The chosen variant's line comes first with "0". The shared line "all" has no value and adds
    // only its comma.
    EXPECT_EQ(shown(), "0,,");
    auto* second = dynamic_cast<ui::Toggle*>(Open<DefaultPopupView>()->Find("variants")->Children()[1]->Find("toggle"));
    EXPECT_TRUE(second->Press());
    EXPECT_EQ(shown(), "1,,");
    EXPECT_EQ(selector->SelectedVariantIdx(), 1);
    // Pressing the chosen toggle again is accepted but does not undo the choice, so one variant
    // stays selected.
    EXPECT_TRUE(second->Press());
    EXPECT_EQ(selector->SelectedVariantIdx(), 1);
    EventSystem::Send(Messages::Popup_Close());
}

TEST_F(Popups, TheTutorialPointsAtWhatIsThere) {
    struct Clicks : EventListener {
        int Count = 0;
        void Add() { ++Count; }
    } clicks;
    EventSystem::Subscribe<Messages::DarkMaskClick>(&clicks, &Clicks::Add);
    ui::Stage& stage = engine::Single<ui::Stage>();
    auto& mask = *stage.FindOf<DarkMaskView>();
    auto press = [&] { return mask.Find<ui::Button>("clickable")->Press(); };
    DarkMaskableController::Setup("PopupParent", 1, false, {DarkMaskableTextEnum::Top, "Here", "Press it."});
    EXPECT_EQ(*mask.Find<ui::Text>("top")->Value, "Press it.");
    EXPECT_TRUE(press());
    EXPECT_EQ(clicks.Count, 1);
    // With no element under that tag there is nothing to press, so the press is refused instead of
    // being counted as a click.
    DarkMaskableController::SetMask("nothing has this tag", 1);
    EXPECT_FALSE(press()) << "nobody is locked in";
    DarkMaskableController::Disable();
}

TEST_F(Popups, BarsRunOnceThePopupIsThere) {
    World.Post(ShowPopup(DefaultPopup{
        .InfoBarSettings = {
            {.Id = "mood", .Title = "Mood", .Value = 0.8f},
            {.Title = "Steps", .Value = 3, .Range = FloatRange(0, 10), .UseValueFormat = true, .InvertValue = true}}}));
    Pass(0.2);
    std::vector<BarWithTitleView*> bars;
    Open<DefaultPopupView>()->Each<BarWithTitleView>([&](BarWithTitleView& bar) { bars.push_back(&bar); });
    ASSERT_EQ(bars.size(), 2u);
    // After 0.2 seconds the popup is still coming in, and the bar has not begun to fill. It
    // reaches its value in the time that follows.
    EXPECT_EQ(bars[0]->Text(), "0%");
    Pass(2.5);
    EXPECT_EQ(bars[0]->Text(), "80%");
    EXPECT_EQ(bars[0]->Color(), "leaf");
    EXPECT_FLOAT_EQ(bars[0]->Fill(), 0.8f);
    // The value is written against the upper end of its range. Its share is only 0.3, yet with
    // InvertValue it gets the same colour as the 0.8 above.
    EXPECT_EQ(bars[1]->Text(), "3/10");
    EXPECT_EQ(bars[1]->Color(), "leaf");
    // Addresses a bar by its Id. The second bar was given none, so it stays still.
    EventSystem::Send(Messages::InteractivityStep_OnDoShakeInvoke("mood"));
    EXPECT_TRUE(bars[0]->IsShaking());
    EXPECT_FALSE(bars[1]->IsShaking());
    EventSystem::Send(Messages::Popup_Close());
}

} // namespace
