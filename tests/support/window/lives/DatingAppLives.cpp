/*
 * Registers samples of the dating app: cards and likes, chats and gifts, and the public room.
 * OpenTheApp is the ground they stand on: it starts a life, enters the app and presses the given
 * buttons. TalkToMaud and EnterTheQuietRoom build on it for the chats and the room. From there a
 * sample reaches its state by pressing buttons, sending events, speaking for the server or writing
 * straight into the components. Some samples replay an earlier one through the function its macro
 * defined, so their order matters.
 */
#include "engine/platform/Preferences.h"
#include "game/dating/chat/ChatsExtensions.h"
#include "game/dating/chat/general/GeneralChat.h"
#include "game/dating/chat/gifts/Gifts.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/queue/Queue.h"
#include "game/dating/matching/users/UserEvents.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/DatingApp.h"
#include "support/Swiper.h"
#include "support/window/LifeSamples.h"

namespace DatingSim {
namespace {

// The pause after a press lets its page come up, so the next button may be one that the press
// before it has brought.
void TapThrough(SampleLife& life, std::initializer_list<std::string> buttons) {
    for (const std::string& button : buttons) {
        life.Press(button);
        life.Pass(0.6);
    }
}

void OpenTheApp(SampleLife& life, std::initializer_list<std::string> buttons = {}) {
    UseStandIn();
    engine::Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
    life.NewLife();
    life.Answer();
    DatingApp::SetAge(27);
    life.Pass(0.5);
    life.Press("datingSim");
    life.Pass(1.5);
    EventSystem::Send(DatingSim_TagsSetEvent{{"books", "tea", "trains"}});
    life.Pass(0.3);
    EventSystem::Send<DatingSim_ConnectionRestoredEvent>(); // who likes a newcomer is asked for again
    life.Pass(0.5);
    TapThrough(life, buttons);
}

// For states that a single event brings about, such as popups over the first card.
template<class Message> void OpenTheAppAndHear(SampleLife& life, Message message) {
    OpenTheApp(life);
    EventSystem::Send(message);
    life.Pass(0.6);
}

void PressRow(SampleLife& life, std::string_view list, std::size_t row) {
    // Rows count from 0, and a row that isn't there throws.
    Swiper::Rows(list).at(row)->Find<ui::Button>("button")->Press();
    life.Pass(0.6);
}

// Matches with Maud, opens her chat and holds two exchanges in it, then presses the second
// message. Samples set flags on the chat returned here and count on the open page to follow them.
ChatData TalkToMaud(SampleLife& life) {
    OpenTheApp(life);
    const std::string maud = Swiper::Match(life, "Maud");
    const ChatData chat = Swiper::OpenChat(life, maud);
    for (const auto& [mine, hers] : {std::pair("Hello. Is that a real ladder?", "It is. I am on it now."),
                                     {"Then I shall keep this short, and hold the bottom of it in spirit.", "😉"}}) {
        Swiper::Write(mine);
        life.Pass(1);
        // Her answers are sent from the server's side and so arrive as messages do. The pass
        // before lets the player's own line go first, which keeps the talk in order.
        Swiper::OnServer([&, answer = hers](Town& town) { town.Send(maud, DatingApp::MyId(), answer); });
        life.Pass(1);
    }
    PressRow(life, "messages", 1);
    return chat;
}

// Puts a received message straight into the chat, without the server. Its time lies nine seconds
// ahead, which places it after the lines of the talk just held.
void Hears(SampleLife& life, const ChatData& chat, const std::string& text) {
    ChatsExtensions::AddIfNotContains(
        chat, MessageData::Received(text, false, UtcNow() + std::chrono::seconds(9), true), true);
    life.Pass(0.1);
}

LIFE_SAMPLE(SwipeCard) { OpenTheApp(life); }
LIFE_SAMPLE(SwipeMidway) {
    OpenTheApp(life);
    Swiper::Drag(life, 0.36f, 0.6, false);
}
LIFE_SAMPLE(SwipeFull) { OpenTheApp(life, {"switch"}); }
LIFE_SAMPLE(SwipeWaiting) {
    OpenTheApp(life);
    // Both the card on show and the list behind it are emptied, so no one is left to step forward.
    DatingApp::Mine<CandidateComponent>().Value = {};
    DatingApp::Mine<CandidatesListComponent>().Values.clear();
    life.Pass(0.1);
}
LIFE_SAMPLE(SwipeNobody) {
    // The ages from 18 to 99 are left wide; it is the range of levels, 99 to 100, that shuts
    // people out.
    OpenTheAppAndHear(life, DatingSim_SearchFilterSetEvent{{.AgeRange = {18, 99}, .LevelRange = {99, 100}}});
}
LIFE_SAMPLE(SwipeOptions) { OpenTheApp(life, {"options"}); }
LIFE_SAMPLE(SwipeTags) { OpenTheApp(life, {"myProfile", "editTags"}); }
LIFE_SAMPLE(SwipeExplained) { OpenTheAppAndHear(life, DatingSim_ShowDescriptionPopup{}); }
LIFE_SAMPLE(SwipeLevelUp) { OpenTheAppAndHear(life, DatingSim_LevelUpEvent{12}); }
LIFE_SAMPLE(SwipeBan) { OpenTheAppAndHear(life, DatingSim_BanPlayerEvent{95000}); }
LIFE_SAMPLE(SwipeMatch) {
    OpenTheApp(life);
    // The match is with the person on the card, whose profile goes along in the event. There has
    // to be a card when this runs.
    EventSystem::Send(DatingSim_MatchEvent{DatingApp::Mine<CandidateComponent>().Value.At<ProfileComponent>().Value});
    life.Pass(1);
}

LIFE_SAMPLE(SwipeGiftCame) {
    OpenTheApp(life);
    Swiper::PushGift("townsfolk-Maud");
    life.Pass(1.5);
}
LIFE_SAMPLE(SwipeFailed) {
    OpenTheApp(life);
    DatingApp::Mine<CandidateComponent>().Value = {};
    DatingApp::Mine<CandidatesListComponent>().Values.clear();
    // This flag is the one difference from SwipeWaiting, where the same empty deck is still being
    // searched for.
    DatingApp::Mine<CandidateSearchComponent>().HasFailed = true;
    life.Pass(0.1);
}
LIFE_SAMPLE(SwipeLikes) { OpenTheApp(life, {"likesTab"}); }
LIFE_SAMPLE(SwipeLifted) {
    OpenTheApp(life, {"likesTab"});
    PressRow(life, "likes", 0);
}
LIFE_SAMPLE(SwipeBest) {
    // This tab is pressed by its text in the current language, the one before it by its name.
    OpenTheApp(life, {"likesTab", LocalizationProvider::GetRandom({"dating/DatingSim"}, "tab_best")});
}
LIFE_SAMPLE(SwipeNoLikes) {
    OpenTheApp(life, {"likesTab"});
    // Cleared after the tab is open, so the page has to go from some likes to none.
    DatingApp::Mine<LikesStatisticComponent>().All.ClearAll();
    life.Pass(0.1);
}

LIFE_SAMPLE(SwipeLikesLoading) {
    // LIFE_SAMPLE(SwipeNoLikes) defines SwipeNoLikesLife, which is called here to start from an
    // empty page. That sample has to stay above this one.
    SwipeNoLikesLife(life);
    DatingApp::Mine<LikesStatisticComponent>().IsLoading.Set(true);
}
LIFE_SAMPLE(SwipeNoBest) {
    // Opens the tab of the best by replaying SwipeBest, then empties it.
    SwipeBestLife(life);
    DatingApp::Mine<BestUsersComponent>().Values.ClearAll();
    life.Pass(0.1);
}
LIFE_SAMPLE(SwipeProfile) { OpenTheApp(life, {"myProfile"}); }
LIFE_SAMPLE(SwipeAboutMe) { OpenTheApp(life, {"myProfile", "editWords"}); }
LIFE_SAMPLE(SwipeEditor) { OpenTheApp(life, {"myProfile", "editLooks"}); }
LIFE_SAMPLE(SwipeBackgrounds) {
    OpenTheApp(life, {"myProfile", "editLooks"});
    // Pressed as a toggle, which TapThrough isn't used for here.
    Swiper::Reachable<ui::Toggle>("chooseBackground")->Press();
    life.Pass(0.1);
}

LIFE_SAMPLE(TalkNone) { OpenTheApp(life, {"chatsTab"}); }
LIFE_SAMPLE(TalkLoading) {
    OpenTheApp(life, {"chatsTab"});
    DatingApp::Mine<ChatsComponent>().IsLoading.Set(true);
}
LIFE_SAMPLE(TalkList) {
    // The list ends up with both kinds of entry: Maud, with a talk behind her, and Beatrix,
    // matched but without a word.
    const ChatData chat = TalkToMaud(life);
    TapThrough(life, {"back", "chatsTab"});
    Swiper::Match(life, "Beatrix");
    // Sent when the chat has been left, so the message reaches the player on the list and not
    // inside the chat.
    Swiper::OnServer([&](Town& town) {
        town.Send(chat.Id, DatingApp::MyId(), "I have come down. Tea on Thursday, if the gutter allows?");
    });
    life.Pass(0.5);
}
LIFE_SAMPLE(TalkOnlyMatches) {
    OpenTheApp(life, {"chatsTab"});
    Swiper::Match(life, "Beatrix");
}
LIFE_SAMPLE(TalkPaging) { TalkToMaud(life).IsLoadingMessages.Set(true); }
LIFE_SAMPLE(TalkEmpty) {
    OpenTheApp(life);
    // A match whose chat is opened before anybody has written.
    Swiper::OpenChat(life, Swiper::Match(life, "Maud"));
}
LIFE_SAMPLE(TalkChat) {
    // Adds a gift message to the talk by hand, then lets the player answer it through the app.
    Hears(life, TalkToMaud(life), "::rich::gift;1;For the spirit.");
    Swiper::Write("Thank you");
    life.Pass(0.3);
}
LIFE_SAMPLE(TalkHostile) {
    const ChatData chat = TalkToMaud(life);
    // Texts that strain the page: ten thousand letters with no place to break a line; markup,
    // placeholders, blank lines and right-to-left script in one message; and a gift message with x
    // where TalkChat has a number, and no note.
    for (const std::string& text :
         {std::string(10000, 'W'),
          std::string("<b>bold</b> <img src=\"http://127.0.0.1/x\"> {0} %Name:0%\n\n\nشكرا جزيلا"),
          std::string("::rich::gift;x")})
        Hears(life, chat, text);
}
LIFE_SAMPLE(TalkFailed) {
    const ChatData chat = TalkToMaud(life);
    // The player's own line is put into the chat directly, past the sending that Swiper::Write
    // goes through.
    ChatsExtensions::AddIfNotContains(chat, ChatsExtensions::Write(chat, "Are you still up there?"), true);
}
LIFE_SAMPLE(TalkBlocked) { TalkToMaud(life).IsBlocked.Set(true); }
LIFE_SAMPLE(TalkDead) { TalkToMaud(life).IsDead.Set(true); }
LIFE_SAMPLE(TalkGiftsOnly) {
    OpenTheApp(life);
    // Cleo joins the town but is not matched with, unlike Maud in TalkEmpty, and her chat is
    // opened all the same.
    Swiper::OpenChat(life, DatingApp::Join("Cleo"));
}
LIFE_SAMPLE(TalkGifts) {
    OpenTheApp(life, {"gift"});
    life.Pass(0.3);
}
LIFE_SAMPLE(TalkGiftNote) {
    OpenTheApp(life, {"switch"});
    // The second gift in the list. TalkGiftFailed goes on from this page.
    PressRow(life, "gifts", 1);
    life.Pass(0.5);
}
LIFE_SAMPLE(TalkNoCoins) {
    OpenTheApp(life, {"switch"});
    // The fifth gift, and sending it is tried at once, where TalkGiftNote stops before that.
    PressRow(life, "gifts", 4);
    life.Pass(0.5);
    TapThrough(life, {"sendGift"});
}
LIFE_SAMPLE(TalkGiftFailed) {
    TalkGiftNoteLife(life);
    // The person on the card reports the player before the gift is sent, so the server already
    // knows of it when the gift arrives.
    Swiper::OnServer([](Town& town) { town.Report(Swiper::OnCard(), DatingApp::MyId(), 0); });
    TapThrough(life, {"sendGift"});
}
LIFE_SAMPLE(TalkCard) {
    TalkToMaud(life);
    TapThrough(life, {"profile"});
}
LIFE_SAMPLE(TalkReport) {
    TalkToMaud(life);
    TapThrough(life, {"more"});
}
LIFE_SAMPLE(TalkSure) {
    TalkToMaud(life);
    // The reason is one of the entries that "more" brings up, so it can't be pressed before that.
    TapThrough(life, {"more", LocalizationProvider::GetRandom({"dating/DatingSim"}, "reason/Other")});
}

// ---------------------------------------------------------------- the public room

GeneralChatData EnterTheQuietRoom(SampleLife& life) {
    // The room's switch and the settings of the townsfolk are set before the app opens, so that it
    // starts with them. Three people are in the room; nobody begins as an admirer and nobody likes
    // back, which keeps matches from breaking into the quiet.
    engine::Single<LaunchSettings>().WithGeneralChat = true;
    auto& folk = SettingsProvider::Get<TownsfolkSettings>();
    folk.InTheRoom = 3;
    folk.FirstAdmirers = 0;
    folk.LikeBackChance = 0;
    OpenTheApp(life, {"roomTab"});
    life.Pass(2);
    return DatingSimModel::Instance().GetGeneralChat();
}

LIFE_SAMPLE(TalkRoomQuiet) { EnterTheQuietRoom(life); }
LIFE_SAMPLE(TalkRoomLoading) { EnterTheQuietRoom(life).IsLoadingMessages.Set(true); }
LIFE_SAMPLE(TalkRoomLikeSent) {
    EnterTheQuietRoom(life);
    TapThrough(life, {"showMembers"});
    // The member's card has to be open before its like button can be pressed. With no chance of a
    // like in return, the picture stays at the like just sent.
    PressRow(life, "members", 0);
    life.Press("memberLike");
    life.Pass(0.4);
}
LIFE_SAMPLE(TalkRoomUnblock) {
    EnterTheQuietRoom(life);
    // Blocked by her id before the members are shown, so that the list of the blocked has a row 0
    // to press.
    EventSystem::Send(DatingSim_GeneralChatBlockEvent{"townsfolk-Maud"});
    TapThrough(life, {"showMembers"});
    PressRow(life, "blocked", 0);
}

} // namespace
} // namespace DatingSim
