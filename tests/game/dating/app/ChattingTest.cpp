/*
 * Drives the dating chat as a user would: buttons are pressed in DatingApp, other people act
 * through OnServer on the Town, and the results are read back from the rows on the screen. Nothing
 * moves until time is passed, so each step is followed by a Pass long enough for the reply, or
 * short enough to catch the app halfway. DatingChats starts with one match, Ann.
 * DatingChatsOverRestarts keeps the server's data in a folder, so that the app can quit and return
 * or lose its server. The last test covers the text form of gifts alone.
 */
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/dating/chat/ChatsExtensions.h"
#include "game/dating/chat/RichMessages.h"
#include "game/dating/model/Fame.h"
#include "game/dating/net/Network.h"
#include "game/dating/net/Servers.h"
#include "game/dating/views/chat/MessageViews.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/DatingApp.h"
#include "support/LocalServer.h"
#include "support/Swiper.h"

#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>

namespace DatingSim {
namespace {

using namespace Swiper;
using Lines = std::vector<std::string>;

struct DatingChats : testing::Test {
    DatingApp app;
    std::string ann;
    void SetUp() override {
        app.Enter();
        ann = Match(app, "Ann");
    }

    void Tap(std::string_view button, double seconds = 0.6) {
        // A failed assertion returns from this helper only; the calling test carries on.
        ASSERT_TRUE(app.Press(button)) << button;
        app.Pass(seconds);
    }
    void AnnWrites(const std::string& text) {
        // Acts on the server alone. The app learns of the message by itself, so callers must pass
        // time before they look.
        OnServer([&](Town& town) { town.Send(ann, app.MyId(), text); });
    }
    static Lines Bubbles() {
        Lines texts;
        for (ui::Element* row : Rows("messages")) texts.push_back(row->Find<ui::Text>("text")->Value);
        return texts;
    }
    static std::string StatusOf(std::size_t row) {
        return Rows("messages").at(row)->Find<ui::Image>("status")->Picture;
    }
    void TapBubble(std::size_t row) {
        ASSERT_TRUE(Rows("messages").at(row)->Find<ui::Button>("button")->Press());
        app.Pass(0.3);
    }
    // The gift is chosen by its row in the panel, not by its id. Whether the server took it is
    // left for the caller to check.
    void Give(std::size_t gift, const std::string& note) {
        Tap("gift");
        engine::Single<ui::Stage>()
            .Find("giftPanel")
            ->Find("rows")
            ->Children()
            .at(gift)
            ->Find<ui::Button>("button")
            ->Press();
        app.Pass(0.4);
        ASSERT_TRUE(Write(note));
        app.Pass(0.8);
    }
    // Static and given the app, so that the other fixture can use it as well.
    static void ComeBackToTheWindow(DatingApp& app) {
        app.Pass(4.1);
        engine::Single<ui::Stage>().Focus(true);
        app.Pass(0.6);
    }
};

TEST_F(DatingChats, MessagesGetTheirTicksAndHearts) {
    OpenChat(app, ann);
    Write("Hello");
    // The same text twice must stay two messages and not be merged into one.
    Write("Hello");
    app.Pass(0.3);
    EXPECT_EQ(Bubbles(), (Lines{"Hello", "Hello"}));
    EXPECT_EQ(StatusOf(1), "sent");

    AnnWrites("Twice?");
    app.Pass(2.5); // by push and by poll
    // Although the message can arrive both ways, it may show only once.
    EXPECT_EQ(Bubbles(), (Lines{"Hello", "Hello", "Twice?"}));
    EXPECT_EQ(StatusOf(1), "read");
    TapBubble(2);
    OnServer([&](Town& town) {
        EXPECT_EQ(town.Hearts(ann, app.MyId()).size(), 1u);
        EXPECT_TRUE(town.NewMessages(app.MyId(), ann).empty());
    });
    EXPECT_EQ(app.Faults(), Lines{});
}

TEST_F(DatingChats, AGiftCostsCoinsAndBringsFameOnlyWhenItIsAccepted) {
    // These are handles on live values, not copies: *coins gives the balance at the time it is
    // read.
    const auto coins = app.Mine<CurrencyComponent>().Currency;
    const auto level = app.Mine<FameComponent>().Level;
    EventSystem::Send<DatingSim_CurrencyRefreshEvent>(); // the like that made the match has paid
    app.Pass(0.2);
    const int before = *coins;
    OpenChat(app, ann);
    // This gift costs more than the player has, so neither coins nor fame may change.
    Give(4, "A crown");
    EXPECT_EQ(std::pair(*coins, *level), std::pair(before, 0));
    Tap("All right");
    // Raises the balance in the app only. The server still refuses, and its own figure replaces
    // the 5000.
    coins.Set(5000);
    Give(4, "Another");
    EXPECT_EQ(*coins, before) << "the server knows better";
    Tap("All right");

    // Semicolons and double colons separate the parts of a gift message, so the note is sent with
    // a comma and a single colon in their place.
    Give(0, "For you; with::love");
    EXPECT_EQ(std::pair(*coins, *level), std::pair(before - 10, 8));
    EXPECT_EQ(Bubbles(), Lines{"For you, with:love"});
    EXPECT_EQ(StatusOf(0), "sent");
    Tap("Carry on");
}

TEST_F(DatingChats, WithoutTheServerNothingIsLostOrPaid) {
    OpenChat(app, ann);
    const int coins = *app.Mine<CurrencyComponent>().Currency;
    std::atomic<int> polls = 0;
    LocalServer broken([&](const LocalServer::Request& request) {
        polls += request.Path == "/api/chat/new_msg";
        return LocalServer::Answer{503, "{}"};
    });
    auto& address = SettingsProvider::Get<ServersSettings>().Dating;
    // Read before the address changes and set again afterwards, so that the app stays logged in at
    // the new address.
    const std::string token = Network::Token();
    address = broken.Url();
    Network::SetToken(token);

    Write("Are you there?");
    app.Pass(0.3);
    EXPECT_EQ(StatusOf(0), "failed");
    Give(0, "");
    EXPECT_EQ(*app.Mine<CurrencyComponent>().Currency, coins);
    EXPECT_EQ(*app.Mine<FameComponent>().Level, 0);
    Tap("All right", 5);
    // The lower bound catches an app that has given up, the upper one an app that asks again
    // without a pause.
    EXPECT_TRUE(polls >= 2 && polls <= 4) << polls; // after 1, 2 and 4 seconds

    address.clear();
    // Tapping a failed message sends it again in its own bubble. That it is the only bubble also
    // shows that the refused gift left none.
    TapBubble(0);
    EXPECT_EQ(Bubbles(), Lines{"Are you there?"});
    EXPECT_EQ(StatusOf(0), "sent");
}

TEST_F(DatingChats, TheNewestChatIsOnTopAndAReportEndsOnTheList) {
    const std::string bea = Match(app, "Bea");
    Tap("chatsTab");
    EXPECT_EQ(Rows("matches").size(), 2u);
    const auto lastLines = [] {
        Lines lines;
        for (ui::Element* row : Rows("chats")) lines.push_back(row->Find<ui::Text>("last")->Value);
        return lines;
    };
    for (const auto& [sender, text] : {std::pair(ann, "One"), {bea, "Two"}, {ann, "Three"}}) {
        OnServer([&, from = sender, words = text](Town& town) { town.Send(from, app.MyId(), words); });
        app.Pass(1.1);
    }
    // Each person has one row with the latest line, so "One" has given way to "Three". With a
    // first message both have also left the strip of matches.
    EXPECT_EQ(lastLines(), (Lines{"Three", "Two"}));
    EXPECT_TRUE(Rows("matches").empty());

    OpenChat(app, ann);
    for (const char* step : {"more", "Hate or threats", "Report and block"}) Tap(step);
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimChatListScreen);
    EXPECT_EQ(lastLines(), Lines{"Two"});
    OnServer([&](Town& town) { EXPECT_TRUE(town.IsBarred(app.MyId(), ann)); });
    Tap("back");
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimMainScreen);
}

TEST_F(DatingChats, TheOldScreenDoesNotCloseTheChatThatWasOpenedAgain) {
    const ChatData chat = OpenChat(app, ann);
    // Far shorter than the usual wait, so the old screen is still on its way out when the chat is
    // opened again.
    Tap("back", 0.05);
    EventSystem::Send(DatingSim_ChatOpenEvent{*chat.Profile});
    app.Pass(1);
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimChatScreen);
    EXPECT_TRUE(ChatsExtensions::IsOpen(app.Player(), ann));
}

TEST_F(DatingChats, AnEmptyChatThatWasLeftKeepsItsMatchInTheStrip) {
    const std::string bea = Match(app, "Bea");
    OpenChat(app, ann);
    Tap("back");
    OpenChat(app, bea);
    Tap("👋");
    // The wave turned Bea's match into a chat. Ann's chat was opened but got no message, so she
    // alone remains.
    EXPECT_EQ(app.Mine<LikesStatisticComponent>().Mutual.Keys(), Lines{ann});
}

TEST_F(DatingChats, WhatComesWhileAChatClosesIsNotLost) {
    // Shifts the message from 0 to 1.1 seconds after the opening, in steps of a tenth, so that it
    // meets the closing at different moments.
    for (int tenths = 0; tenths < 12; ++tenths) {
        const ChatData chat = OpenChat(app, ann);
        app.Pass(0.1 * tenths);
        AnnWrites(std::to_string(tenths));
        Tap("back");
        app.Pass(0.3);
        ASSERT_FALSE(chat.Messages.Empty()) << tenths;
        EXPECT_EQ(chat.Messages.Last().Text, std::to_string(tenths));
    }
}

TEST_F(DatingChats, StrangersTakeOnlyGiftsAndNobodyTalksToThemselvesOrAMinor) {
    // A copy of the player with another id and an age of 17, so that the age is what rules it out.
    Profile minor = PlayerProfile();
    minor.Id = "young";
    minor.Age = 17;
    for (const Profile& nobody : {PlayerProfile(), minor}) EventSystem::Send(DatingSim_ChatOpenEvent{nobody, true});
    EXPECT_FALSE(app.Player().Has<ChatComponent>());

    const std::string stranger = app.Join("Cleo");
    OpenChat(app, stranger);
    EXPECT_FALSE(Write("Hello"));
    // The like arrives while the chat is open, and writing must become possible without opening it
    // again.
    OnServer([&](Town& town) { town.Like(stranger, app.MyId()); });
    app.Pass(0.5);
    EXPECT_TRUE(Write("Hello"));
}

TEST_F(DatingChats, OtherPeoplesWordsAreNeverMarkup) {
    // Tags and placeholders of several kinds: if any text interpreted them, it would show
    // something other than what was written.
    const std::string words = "<b>x</b> <img src=a> {0} %Name:0%", name = "<i>{0}</i>";
    ann = Match(app, name);
    OpenChat(app, ann);
    AnnWrites(words);
    app.Pass(0.5);
    Tap("profile");
    int found = 0;
    engine::Single<ui::Stage>().Scene()->Each<ui::Text>([&](ui::Text& text) {
        if (text.Value->find(name) == name.npos && *text.Value != words) return;
        ++found;
        EXPECT_TRUE(text.Plain) << text.Name();
    });
    // Guards against a pass with nothing checked: name and words must turn up in at least four
    // places.
    EXPECT_GE(found, 4);
}

/// With a server that keeps its data when the game, or the server itself, ends.
struct DatingChatsOverRestarts : testing::Test {
    // The process id keeps test runs side by side from sharing a folder.
    const std::string folder = testing::TempDir() + "dating-chats-" + std::to_string(getpid());
    std::optional<DatingApp> app;

    void TearDown() override {
        // The app goes first, since its server keeps its data in the folder removed next.
        app.reset();
        std::filesystem::remove_all(folder);
    }
    void Tap(std::string_view button, double seconds = 0.6) {
        ASSERT_TRUE(app->Press(button)) << button;
        app->Pass(seconds);
    }
};

TEST_F(DatingChatsOverRestarts, ALongChatStaysWholeThroughPagingClosingRefetchingAndAQuit) {
    app.emplace(DatingApp::Setup{.ServerFolder = folder}).Enter();
    const std::string ann = Match(*app, "Ann");
    const Time end = UtcNow();
    FillChat(ann, 200);
    DatingChats::ComeBackToTheWindow(*app);
    Lines all;
    for (int number = 1; number <= 200; ++number) all.push_back(std::to_string(number));
    const auto expectAllFromTheStart = [&] {
        // Nine presses at the most, so a button that never goes away fails the next check instead
        // of hanging the test.
        for (int page = 0; page < 9 && app->Press("earlier"); ++page) app->Pass(5);
        EXPECT_FALSE(app->FindButton("earlier"));
        ASSERT_EQ(DatingChats::Bubbles(), all);
        const auto rows = Rows("messages");
        for (int row = 0; row < 200; ++row) {
            // The messages lie one hour apart: row 0 is 200 hours before the end and row 199 one
            // hour. So one message a day falls into the hour after midnight, and it carries the
            // date, as does the very first.
            const Time at = end - std::chrono::hours(200 - row);
            const auto& date = *rows[static_cast<std::size_t>(row)]->Find<ui::Text>("date");
            const bool opensADay = row == 0 || ClockText(at).starts_with("00");
            EXPECT_EQ(date.Active ? *date.Value : "", opensADay ? ConvertDateToString(at) : "") << row;
        }
    };

    OpenChat(*app, ann);
    EXPECT_EQ(DatingChats::Bubbles().size(), 30u);
    expectAllFromTheStart();
    Tap("back");
    OpenChat(*app, ann);
    Tap("earlier", 0.3);
    Tap("back"); // in the middle of the page
    OpenChat(*app, ann);
    Tap("earlier", 0.3);
    DatingChats::ComeBackToTheWindow(*app);
    Tap("back");
    for (const char* news : {"201", "202"}) {
        // emplace_back returns the new element, so the text sent is also added to the expected
        // list.
        OnServer([&](Town& town) { town.Send(ann, app->MyId(), all.emplace_back(news)); });
        DatingChats::ComeBackToTheWindow(*app);
    }

    // The disk and the time are taken before the old app is destroyed. The new one starts on the
    // same data with its clock a minute later, so time does not jump back between the two.
    const auto quitAndComeBack = [&] {
        engine::Single<ui::Stage>().Quit();
        const auto disk = app->Disk();
        const Time now = UtcNow();
        app.reset();
        app.emplace(DatingApp::Setup{.Disk = disk, .ServerFolder = folder});
        engine::Single<engine::Clock>().SetUtcNow(now + std::chrono::minutes(1));
        app->Enter();
    };
    const auto unread = [&] { return *app->Mine<ChatsComponent>().All.At(ann).UnreadedMessages; };
    quitAndComeBack();
    // The two messages sent while the chat was closed; they must still count as unread after the
    // restart.
    EXPECT_EQ(unread(), 2);
    EXPECT_TRUE(*app->Mine<ChatsComponent>().IsHaveNewMessages);
    OpenChat(*app, ann);
    Tap("earlier", 0.3);
    quitAndComeBack(); // in the middle of the page
    EXPECT_EQ(unread(), 0);
    OpenChat(*app, ann);
    expectAllFromTheStart();
    EXPECT_EQ(app->Faults(), Lines{});
}

TEST_F(DatingChatsOverRestarts, WhenTheServerHasEndedNothingSpinsAndTheExitWorks) {
    // Held by the test and not by the app, so it can be ended while the app is running.
    std::optional<StandIn> server;
    app.emplace(DatingApp::Setup{.KnowsTheApp = false,
                                 .Prepare =
                                     [&] {
                                         engine::Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
                                         engine::Single<LaunchSettings>().WithGeneralChat = true;
                                         Servers::UseOne(server.emplace(folder).Url());
                                     }})
        .Enter();
    server.reset();

    // All this within the seconds before the app tells of the loss.
    EventSystem::Send(DatingSim_SearchFilterSetEvent{{.AgeRange = {20, 30}, .LevelRange = {0, 100}}});
    engine::Single<ui::Stage>().Focus(true);
    app->Pass(0.4);
    EXPECT_TRUE(app->FindButton("retry"));
    for (const char* tab : {"likesTab", "chatsTab", "roomTab"}) {
        Tap(tab, 0.6);
        // Without a server no page may be left waiting for an answer that will not come.
        EXPECT_FALSE(ScreenManager::Instance().CurrentScreen()->Find("page")->Find("loading")->Active) << tab;
    }
    Tap("exit", 0);
    EXPECT_TRUE(app->Until([] { return Vitora::Model::Instance().GetCharacter() != nullptr; }, 5));
}

TEST(DatingGiftTexts, OnlyAWholeOneOfAKnownGiftIsRead) {
    engine::Runtime fresh;
    // A null Note means that no gift may be read. That is separate from IsRich: a damaged gift
    // still counts as a rich message, so it is not taken for plain text. The number 65539 is 65536
    // + 3 and would pass for gift 3 if it were cut to 16 bits.
    const struct {
        const char* Text;
        bool IsRich;
        const char* Note;
    } cases[] = {{"::rich::gift;3;Hello", true, "Hello"},
                 {"::rich::gift;3;", true, ""},
                 {"::rich::gift;3;a;b", true, "a"},
                 {"::rich::gift;3;see you::soon", true, nullptr},
                 {"::rich::GIFT;3;x", true, nullptr},
                 {"::rich::gift", true, nullptr},
                 {"::rich::gift;3", true, nullptr},
                 {"::rich::gift;9;x", true, nullptr},
                 {"::rich::gift;65539;x", true, nullptr},
                 {"gift;3;", true, nullptr},
                 {"gift;🌷", true, nullptr},
                 {"gift;3;x", false, nullptr}};
    for (const auto& each : cases) {
        const auto gift = RichMessages::ReadGift(each.Text);
        EXPECT_EQ(RichMessages::IsRichMessage(each.Text), each.IsRich) << each.Text;
        ASSERT_EQ(gift.has_value(), each.Note != nullptr) << each.Text;
        if (gift) {
            EXPECT_EQ(std::pair(gift->Id, gift->Note), std::pair(Gifts::Heart, std::string(each.Note)));
        }
    }
    // Taking out the inner tag joins the rest into a new "::rich::", so one pass is not enough.
    // The colons in the next line are alike: "a:::b" becomes "a::b" and only then "a:b".
    EXPECT_EQ(RichMessages::WithoutRichTag("::ri::rich::ch::gift;5;"), "gift;5;");
    EXPECT_EQ(RichMessages::GetGiftMessageTemplate(Gifts::Crown, "a:::b"), "::rich::gift;5;a:b");

    std::string line = "::rich::gift;1;$\"searchID\"ann\"searchID\"x";
    // Returns the id between the two marks and shortens the line itself, dropping the marks and
    // what follows them.
    EXPECT_EQ(RichMessages::TakeRecipient(line), "ann");
    EXPECT_EQ(line, "::rich::gift;1;$");
}

} // namespace
} // namespace DatingSim
