/*
 * Drives the public chat room through the app's own buttons and compares what the player's model
 * holds with what the town's database holds. Other people's lines are inserted straight into the
 * room table and reach the player once app time has passed, while the player's own lines go
 * through the client. The two lists differ on purpose where the room has to hide somebody, such as
 * a minor or a blocked sender. Entering the room waits for its history, so the checks after it see
 * a loaded list.
 */
#include "engine/ui/Stage.h"
#include "game/dating/chat/general/GeneralChat.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/save/DatingSimSaveData.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/DatingApp.h"
#include "support/Swiper.h"

#include <gtest/gtest.h>

namespace DatingSim {
namespace {

struct PublicRoom : testing::Test {
    using Said = std::vector<std::string>;
    // The tests compare the room's lines exactly, so townsfolk must not chat on their own
    // meanwhile; 900 at both ends puts their next line far off.
    DatingApp app{{.Prepare = [] {
        engine::Single<LaunchSettings>().WithGeneralChat = true;
        SettingsProvider::Get<TownsfolkSettings>().NextRoomLine = {900, 900};
    }}};
    std::string ann;

    void SetUp() override {
        app.Enter();
        ann = app.Join("Ann");
    }
    static GeneralChatData Room() { return DatingSimModel::Instance().GetGeneralChat(); }
    static Said Shown() {
        Said texts;
        for (const MessageData& line : Room().Messages) texts.push_back(line.Text);
        return texts;
    }
    static Said OnServer() {
        Said texts;
        Swiper::OnServer([&](Town& town) { texts = town.Data().Texts("SELECT text FROM room"); });
        return texts;
    }
    // Skips the client and its slow mode, so one sender can speak twice in a row. The 1.1 that
    // passes afterwards lets the player's app fetch the line.
    void Says(const std::string& who, const std::string& text) {
        Swiper::OnServer([&](Town& town) {
            town.Data().Run("INSERT INTO room (sender, text, at) VALUES (?, ?, ?)", {who, text, Town::Now()});
        });
        app.Pass(1.1);
    }
    void Tap(const std::vector<std::string>& buttons) {
        for (const std::string& button : buttons) {
            // A failed ASSERT returns from this helper only: the remaining buttons are skipped,
            // but the calling test goes on.
            ASSERT_TRUE(app.Press(button)) << button;
            app.Pass(0.8);
        }
    }
    void TapRow(const char* list, const std::string& name) {
        for (ui::Element* row : Swiper::Rows(list))
            if (row->Find<ui::Text>("name")->Value->starts_with(name)) {
                EXPECT_TRUE(row->Find<ui::Button>("button")->Press());
            }
        app.Pass(0.4);
    }
    void GoIn() {
        Tap({"roomTab"});
        ASSERT_TRUE(app.Until([] { return !*Room().IsLoadingMessages; }));
        app.Pass(0.2);
    }
};

TEST_F(PublicRoom, HasItsHistoryLiveLinesAndASlowMode) {
    const std::string kid = app.Join("Kid");
    Swiper::OnServer(
        [&](Town& town) { town.Data().Run("UPDATE accounts SET profile = '{\"Age\":17}' WHERE id = ?", {kid}); });
    Says(ann, "first");
    Says(kid, "never shown");
    const Time then = UtcNow();
    Says("townsfolk-Maud", "second");
    GoIn();
    EXPECT_EQ(Shown(), (Said{"first", "second"}));
    EXPECT_TRUE(EqualsToSeconds(*Room().Messages[1].ReceivedAt, then, 1));
    // The player and eight others; Ann and Kid have written here without becoming members.
    EXPECT_EQ(Room().Entities.Count(), 9u);

    Says(ann, "I lost my connection");
    Says(kid, "nor this");
    // The marker that opens a gift line is cut out of typed text, which leaves "mine ". The line
    // right after it comes too early and is dropped; 3.1 later the next one goes through.
    ASSERT_TRUE(Swiper::Write("mine ::rich::"));
    Swiper::Write("too soon");
    app.Pass(3.1);
    Swiper::Write("again");
    app.Pass(0.5);
    EXPECT_EQ(Shown(), (Said{"first", "second", "I lost my connection", "mine ", "again"}));
    EXPECT_EQ(OnServer().back(), "again");
    EXPECT_FALSE(*Room().IsHaveNewMessages);

    Tap({"chatsTab"});
    Says(ann, "where did you go");
    EXPECT_TRUE(*Room().IsHaveNewMessages);
    GoIn();
    EXPECT_FALSE(*Room().IsHaveNewMessages);
    EXPECT_EQ(Swiper::Rows("messages").size(), 6u);
    EXPECT_EQ(app.Faults(), Said{});
}

TEST_F(PublicRoom, LetsThePlayerLikeGiveAndBlock) {
    GoIn();
    Tap({"showMembers"});
    EXPECT_EQ(Swiper::Rows("members").size(), 8u) << "without the player";
    TapRow("members", "Maud");
    Tap({"memberLike"});
    app.Pass(0.4);
    Swiper::OnServer([&](Town& town) { EXPECT_TRUE(town.Likes(app.MyId(), "townsfolk-Maud")); });
    for (app.Settle(); app.Press("dismiss");) app.Settle(); // she may have liked back

    TapRow("members", "Tobias");
    Tap({"memberGift"});
    engine::Single<ui::Stage>().Find("giftPanel")->Find("rows")->Children().at(0)->Find<ui::Button>("button")->Press();
    app.Pass(0.4);
    Tap({"sendGift"});
    EXPECT_EQ(OnServer(), Said{"::rich::gift;1;\"searchID\"townsfolk-Tobias"});
    // Thirty at the start, two for liking Maud, ten spent on the gift: 22.
    EXPECT_EQ(*app.Mine<CurrencyComponent>().Currency, 30 + 2 - 10);
    Tap({"close"}); // the level that it brought

    // Ann is no member, and blocked all the same.
    Says(ann, "hello");
    Swiper::Rows("messages").back()->Find<ui::Button>("senderButton")->Press();
    app.Pass(0.4);
    Tap({"memberBlock", Localize("reason/Other"), Localize("block_confirm")});
    EventSystem::Send(DatingSim_GeneralChatBlockEvent{"townsfolk-Amara"});
    Says(ann, "unheard");
    EXPECT_EQ(Shown().back(), "hello");

    app.Leave();
    app.Enter();
    for (app.Settle(); app.Press("dismiss");) app.Settle();
    GoIn();
    EXPECT_EQ(Shown(), Said{"::rich::gift;1;"});
    Tap({"showMembers"});
    // Amara alone lowers the count from eight to seven, since Ann was never in this list.
    EXPECT_EQ(Swiper::Rows("members").size(), 7u);
    TapRow("blocked", "Amara");
    Tap({"Unblock"});
    EXPECT_EQ(Swiper::Rows("members").size(), 8u);
    EXPECT_EQ(Storage::Load().BlockedUserIds, Said{ann});
    EXPECT_EQ(app.Faults(), Said{});
}

TEST_F(PublicRoom, SendsAFailedLineAgainAndAGiftToWhoIsShown) {
    GoIn();
    Says(ann, "hello");
    // With "!" in front, no stored hash matches the client's key, so the town refuses the line.
    // Taking substr from position 2 later drops that one character and restores the hash.
    Swiper::OnServer([](Town& town) { town.Data().Run("UPDATE room_keys SET key_hash = '!' || key_hash"); });
    Swiper::Write("anybody?");
    app.Pass(0.5);
    EXPECT_FALSE(*Room().Messages.Last().IsSentSuccessfully);
    Swiper::OnServer([](Town& town) { town.Data().Run("UPDATE room_keys SET key_hash = substr(key_hash, 2)"); });
    Swiper::Rows("messages").back()->Find<ui::Button>("button")->Press();
    app.Pass(0.5);
    EXPECT_EQ(Shown(), (Said{"hello", "anybody?"}));
    // Equal lists also show that the retry left no second copy of the line, neither on the screen
    // nor in the table.
    EXPECT_EQ(OnServer(), Shown());

    Tap({"showMembers"});
    TapRow("members", "Maud");
    Tap({"memberProfile", "switch"});
    engine::Single<ui::Stage>()
        .Find("overlay")
        ->Find("gifts")
        ->Find("rows")
        ->Children()
        .at(0)
        ->Find<ui::Button>("button")
        ->Press();
    app.Pass(0.4);
    Tap({"sendGift"});
    // The gift was picked inside the profile overlay, yet it must go to the member whose profile
    // is open.
    EXPECT_EQ(OnServer().back(), "::rich::gift;1;\"searchID\"townsfolk-Maud");
}

} // namespace
} // namespace DatingSim
