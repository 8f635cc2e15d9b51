/*
 * Checks when the player is asked for a rating and where each answer leads. The Rating fixture
 * keeps the analytics events, sets the version in the server's config and offers three ways to
 * bring up the question: a good moment, a year of love and a death. Say then presses a button by
 * its text key. A high rating leads to the store's review, while a low one or a second "later"
 * leads to a feedback form.
 */
#include "game/services/review/RateUs.h"

#include "engine/Analytics.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/ServerConfig.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/PlayedLife.h"
#include "support/samples/SampleLife.h"

using namespace Components;

namespace {

struct Rating : PlayedLife {
    // Holds the latest values for each event name; a repeated event overwrites the earlier one.
    std::map<std::string, engine::Analytics::Parameters> Events;

    Rating() : PlayedLife(4) {
        engine::Single<engine::Analytics>().OnEvent = [this](auto& event, auto& values) { Events[event] = values; };
        Game.AgeUp();
        Clear();
    }
    // The handler writes to Events, which is destroyed before the PlayedLife base. Without this an
    // event sent while the base is torn down would reach a dead map.
    ~Rating() override { engine::Single<engine::Analytics>().OnEvent = {}; }

    static void Use(int version) { ServerConfig::Instance().Data.RateUs.Version = version; }
    RateUsState& State() { return Model.GetFirst<GlobalStateComponent>().At<GlobalStateComponent>().RateUsState; }
    template<class Record> static bool Shows() {
        auto* popup = PopupViewManager::Instance().CurrentPopup();
        return popup && popup->Shows<Record>();
    }
    void Clear() {
        // The rating popup is tested for first, so the loop stops at it and leaves it unanswered
        // for the test.
        do Game.Pass(1);
        while (!Shows<RateUsPopup>() && Game.AnswerPopup());
    }
    // False means that no such button could be pressed, which some tests expect.
    bool Say(const std::string& key) {
        const bool pressed = Game.Press(LocalizationProvider::GetRandom(RateUsTexts, "rate_us/" + key));
        Game.Pass(1.5);
        return pressed;
    }
    bool AsksAtAGoodMoment() {
        MyEntity.Put(RateUsPoint{});
        Game.Pass(1);
        return Shows<RateUsPopup>();
    }
    bool AsksAfterAYearOfLove() {
        auto somebody = std::make_shared<Npc>(Person("somebody"));
        somebody->SetPersonalRelationship(PersonalRelationshipType::SignificantOther);
        Game.AgeUp();
        Clear();
        return Shows<RateUsPopup>();
    }
    bool AsksAfterDeathAt(int age) {
        // Shifts the birth by the missing years only: at age 1, asking for 25 moves it back by 24.
        Me->BirthDate -= WorldDate::FromYears(age - Me->AgeInYears());
        Death::Kill(MyEntity, DeathType::Old);
        Game.Pass(1);
        Game.Press("OK");
        Game.Pass(2);
        EXPECT_TRUE(Game.Press(CommonText("new_character")));
        Game.Pass(2);
        return Shows<RateUsPopup>();
    }
};

TEST_F(Rating, NobodyIsAskedAsShippedAndEachCharacterOnceInVersionOne) {
    EXPECT_FALSE(AsksAfterAYearOfLove());
    Use(1);
    ASSERT_TRUE(AsksAfterAYearOfLove());
    EXPECT_TRUE(Say("later"));
    Clear();
    EXPECT_FALSE(AsksAfterAYearOfLove());
    EXPECT_EQ(State().DisplayCount, 1);
    // With a count of 3 even a good moment no longer brings up the question.
    State().DisplayCount = 3;
    EXPECT_FALSE(AsksAtAGoodMoment());
}

TEST_F(Rating, FourStarsGoToTheStoreAndEndIt) {
    ASSERT_TRUE(AsksAtAGoodMoment());
    Say("confirm");
    EXPECT_TRUE(Shows<RateUsPopup>()) << "not without a star";
    // Stars are numbered from zero and the last press wins, so star3 after star4 gives a rating of
    // 4.
    Game.Press("star4");
    Game.Press("star3");
    Say("confirm");
    EXPECT_EQ(Events["RateUsPopup"]["Rate"], 4);
    EXPECT_TRUE(Events.contains("InAppReviewLaunch"));
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_FALSE(AsksAtAGoodMoment());
}

TEST_F(Rating, TheSecondLaterOpensAFormThatIsLeftOnlyBySending) {
    for (int time = 0; time < 2; ++time) {
        ASSERT_TRUE(AsksAtAGoodMoment());
        Say("later");
    }
    auto& form = dynamic_cast<DefaultPopupView&>(*PopupViewManager::Instance().CurrentPopup());
    // Nothing is ticked yet, so the form cannot be sent. After the fourth toggle is switched,
    // neither dismissing nor a click on the background may close it, or the next Say would find no
    // button.
    EXPECT_FALSE(Say("contact_us/send"));
    form.ToggleButtons.at(3)->Switch();
    Game.Press("dismiss");
    EventSystem::Send<Messages::DarkBack_Click>();
    Game.Pass(1);
    ASSERT_TRUE(Say("contact_us/send"));
    EXPECT_EQ(Events["UserFeedback"]["feedback_ugly"], true);
    EXPECT_EQ(Events["UserFeedback"]["feedback_boring"], false);
    EXPECT_TRUE(Say("thanks/confirm"));
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_FALSE(AsksAtAGoodMoment());
}

TEST_F(Rating, VersionTwoSparesAShortLife) {
    Use(2);
    EXPECT_FALSE(AsksAfterDeathAt(24));
}

TEST_F(Rating, VersionTwoEndsThoughTheCharacterGoes) {
    Use(2);
    // Together with the test before, this fixes the limit: a death at 24 asks nothing, one at 25
    // does.
    ASSERT_TRUE(AsksAfterDeathAt(25));
    // With the process gone from the old character, the open popup must still lead through the
    // form to the thanks. Three stars, from star2, are few enough to get the form.
    MyEntity.Remove<RateUsDisplayProcess>();
    Game.Press("star2");
    Say("confirm");
    PopupViewManager::Instance().CurrentPopup()->FindOf<ToggleButton>()->Switch();
    Say("contact_us/send");
    EXPECT_TRUE(Say("thanks/confirm"));
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    while (Game.Press("apply")) Game.Pass(0.5);
    EXPECT_NE(Model.GetCharacter(), Me);
    EXPECT_EQ(Game.Faults(), std::vector<std::string>());
}

} // namespace
