/*
 * Opens the screen of one person and checks its info line, bars, tiles and notes, together with
 * the change bars that a result popup adds. The fixture adds to Acquaintance readers for tiles and
 * notes, and a way to leave the screen and come back. Tests set parameters or ages directly, or
 * press an interaction, and let the game settle before they read a view. Popups are read through
 * one shared PopupViewManager, so each step closes its own before the next begins.
 */
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenUtils.h"
#include "support/Acquaintance.h"

namespace {

struct PersonCard : Acquaintance {
    // Titles come in the order in which Each visits the tiles, so comparing two results notices a
    // moved tile as well as a missing one.
    std::vector<std::string> Tiles() const {
        std::vector<std::string> titles;
        Screen()->Communications().Each<CommunicationButtonView>([&](auto& tile) { titles.push_back(tile.Title()); });
        return titles;
    }
    void Reopen() {
        Model.Send(Components::NavigationHome{});
        Game.Settle();
        Open();
    }
    // The first point of the type decides. An absent type gives an empty string, which fails a
    // comparison with an expected sentence.
    std::string NoteOf(NavigationElementType type) const {
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (point->Type == type) return point->GetButtonData().Description;
        return {};
    }
};

TEST_F(PersonCard, SaysWhoTheyAreToMe) {
    EXPECT_TRUE(Screen()->Info().starts_with("My mother · 55 · ")) << Screen()->Info();
}

TEST_F(PersonCard, ShowsSympathyOnlyBetweenAdults) {
    Mum->FamilyRelationship = FamilyRelationshipType::StepParent;
    // My age, her age, and whether sympathy shows: 30 and 17 hide it for one minor, 16 and 16 for
    // two, and 18 and 18 is the youngest pair here that shows it.
    for (auto [mine, hers, shown] : {std::tuple{8, 57, false}, {30, 17, false}, {16, 16, false}, {18, 18, true}}) {
        SetAges(mine, hers);
        Model.Send(Components::NavigationBack{});
        Game.Settle();
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (NavigationUtils::EntityOf(*point) == MumEntity && !shown) {
                EXPECT_EQ(point->GetButtonData().SliderViewData.size(), 1u) << "in the list, at " << mine;
            }
        Reopen();
        EXPECT_EQ(Screen()->ShowsSympathy(), shown) << mine;

        PopupExtensions::PopupNpcInfo(*Model.World(), {.Person = Mum});
        Game.Settle();
        int bars = 0;
        PopupViewManager::Instance().CurrentPopup()->Each<BarWithTitleView>([&](auto&) { ++bars; });
        // Sympathy is the second bar, so a pair with a minor leaves just one.
        EXPECT_EQ(bars, shown ? 2 : 1) << "in a popup, at " << mine;
        ClosePopups();
    }
}

TEST_F(PersonCard, ShowsWhatATalkChangedWhileItIsOpen) {
    Draws({0.99f, 0, 0, 0}); // as pleasant as can be
    ASSERT_TRUE(Press(NavigationElementType::TalkInteraction));
    Game.Settle();
    ASSERT_FALSE(IsAtList());
    float now = Get(*Mum, ParameterType::Relationship);
    // The expected text counts from 70 and cuts off the fraction: 74.6 fills the bar to 0.746 and
    // reads +4. Being above 71 keeps the change at +1 or more.
    ASSERT_GT(now, 71);
    EXPECT_NEAR(Screen()->Relationship().Bar().Fill, now / 100, 1e-4);
    EXPECT_EQ(Screen()->Relationship().Change(), "+" + std::to_string(static_cast<int>(now) - 70));
}

TEST_F(PersonCard, KeepsAUsedUpTileInItsPlaceUntilTheNextVisit) {
    const auto before = Tiles();
    // Ends when the tile refuses the press; 20 is a ceiling in case it never does.
    for (int talks = 0; talks < 20 && Press(NavigationElementType::TalkInteraction); ++talks) {
        Game.Settle();
        if (!IsAtList()) Answer(0);
        ClosePopups();
    }
    EXPECT_EQ(NoteOf(NavigationElementType::TalkInteraction), "Enough of that for this year");
    EXPECT_EQ(Tiles(), before);
    Reopen();
    EXPECT_NE(Tiles(), before);
}

TEST_F(PersonCard, LocksWithTheTrueReason) {
    Set(*Mum, ParameterType::Relationship, 10);
    EXPECT_EQ(NoteOf(NavigationElementType::AskMoneyInteraction), "First we have to get on better");
    SetAges(1, 30);
    EXPECT_EQ(NoteOf(NavigationElementType::AskMoneyInteraction), "When I am older");
    SetAges(30, 1);
    EXPECT_EQ(NoteOf(NavigationElementType::SpendTimeInteraction), "When " + Mum->FirstName + " is older");
}

TEST_F(PersonCard, AResultShowsWhatMyActChangedAndNotWhatTheYearDid) {
    // Opens a result, joins the name and change of each bar in it, and closes it again.
    auto told = [&] {
        PopupExtensions::ResultPopupOk(*Model.World(), "Done", "");
        Game.Settle();
        std::string changes;
        PopupViewManager::Instance().CurrentPopup()->Each<ChangeView>(
            [&](ChangeView& bar) { changes += reflect::NameOf(bar.Type()) + bar.Change(); });
        ClosePopups();
        return changes;
    };
    Set(*Me, ParameterType::Happiness, 50);
    Set(*Me, ParameterType::Stress, 50);
    // The 50s are set before the card is reopened, and later changes count from them: 57 reads +7
    // and 46 reads −4.
    Reopen();
    Set(*Me, ParameterType::Happiness, 57);
    Set(*Me, ParameterType::Stress, 46);
    EXPECT_EQ(told(), "Happiness+7Stress−4");
    EXPECT_EQ(told(), "") << "it is told once";
    EventSystem::Send(Components::NextWorldDateIteration{});
    Set(*Me, ParameterType::Happiness, 20);
    EXPECT_EQ(told(), "");

    // The year brings a question and a result; what the answer does is not that result's.
    EventSystem::Send(Components::NextWorldDateIteration{});
    PopupExtensions::PopupOkWithAction(*Model.World(), "Well?", "", {},
                                       [&] { Set(*Me, ParameterType::Happiness, 40); });
    // Requested while the question is still waiting for its OK, so the answer's change to 40
    // happens between the two popups.
    PopupExtensions::ResultPopupOk(*Model.World(), "A new school", "");
    Game.Settle();
    ASSERT_TRUE(Game.Press("OK"));
    Game.Settle();
    ASSERT_TRUE(PopupViewManager::Instance().HasOpened());
    EXPECT_FALSE(PopupViewManager::Instance().CurrentPopup()->FindOf<ChangeView>());
    ClosePopups();

    // Of two questions in a row, the second one's result tells only its own.
    EventSystem::Send(Components::NextWorldDateIteration{});
    // The first OK moves happiness from 40 to 30, the second moves stress from 46 to 30. Only the
    // −16 may be told.
    for (ParameterType type : {ParameterType::Happiness, ParameterType::Stress}) {
        PopupExtensions::PopupOkWithAction(*Model.World(), "Well?", "", {}, [&] { Set(*Me, type, 30); });
        Game.Settle();
        ASSERT_TRUE(Game.Press("OK"));
        Game.Settle();
    }
    EXPECT_EQ(told(), "Stress−16");

    // The year's first popup, which opens before the year is announced.
    Set(*Me, ParameterType::Happiness, 10);
    WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
    EXPECT_EQ(told(), "");
}

} // namespace
