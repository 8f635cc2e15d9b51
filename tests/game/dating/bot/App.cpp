/*
 * Takes the bot through the dating app as part of its yearly habit and watches what happens there.
 * A visit opens the app, makes up to 120 steps that drag the card, chat or press something at
 * random, then leaves and requires that the life comes back. Meanwhile the watch listens to the
 * app's events, notes which features were reached, and fails the run if a match is announced
 * twice. Both report through the player's notes, where the habit later looks up whether the app
 * was ever entered.
 */
#include "engine/ui/Stage.h"
#include "game/dating/chat/ChatEvents.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/users/UserEvents.h"
#include "game/dating/model/Events.h"
#include "game/dating/standin/EmbeddedStandIn.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/facade/Model.h"
#include "support/DatingApp.h"
#include "support/Swiper.h"
#include "support/bot/Watch.h"

namespace {

constexpr int StepsOfAVisit = 120;
constexpr int PatienceForScene = 300; ///< frames

bool WaitFor(bot::Player& player, const std::function<bool()>& done) {
    for (int frame = 0; frame < PatienceForScene && !done(); ++frame) player.Wait(0.1);
    return done();
}

/// Presses, sets, types and hands in whatever is at hand, but the way out. Many of a kind count as one.
void TrySomething(bot::Player& player) {
    std::map<std::string, std::vector<ui::Pressable*>> kinds;
    engine::Single<ui::Stage>().Scene()->Each<ui::Pressable>([&](ui::Pressable& control) {
        if (control.CanPress() && control.Name() != "exit") kinds[control.Name()].push_back(&control);
    });
    if (kinds.empty()) return;
    // Picks evenly with forward steps alone, which a map allows too. Of three, the first is taken
    // with 1/3, the second with 1/2 of the remaining 2/3, and the last for certain. The collection
    // must not be empty, which the return above ensures.
    const auto any = [&](const auto& all) {
        auto chosen = all.begin();
        for (std::size_t left = all.size(); !player.Sometimes(1.0 / static_cast<double>(left)); --left) ++chosen;
        return *chosen;
    };
    // Acting on a control may destroy it. The Ref notices that where a plain pointer would dangle,
    // and the cast of a null pointer below is simply null.
    const ui::Ref<ui::Pressable> control = any(any(kinds).second);
    player.Act(*control);
    if (auto* input = dynamic_cast<ui::TextArea*>(control.Get())) input->Submit();
}

/// False when there is no card to take hold of.
bool DragTheCard(bot::Player& player) {
    if (DatingSim::CurrentScreenType() != bot::Entry::DatingSimMainScreen || Swiper::OnCard().empty()) return false;
    const ui::Ref<ui::DragArea> card = Swiper::Reachable<ui::DragArea>("touch");
    if (!card) return false;
    const ui::Vec to{(player.Sometimes(0.6) ? 0.4f : -0.4f) * ui::Stage::Width, 0};
    card->Begin({});
    card->Drag(to);
    // A drag that is released in no time does not count as a swipe, so the card is held for a
    // moment. It may vanish meanwhile, hence the second look at the Ref.
    player.Wait(0.1);
    if (card) card->End(to);
    player.Wait(0.5);
    return true;
}

/// Says something and stays for the answer. False where there is no personal chat to write in.
bool Chat(bot::Player& player) {
    if (DatingSim::CurrentScreenType() != bot::Entry::DatingSimChatScreen || !Swiper::Write("How was your day?"))
        return false;
    player.Wait(10);
    return true;
}

void StepInTheApp(bot::Player& player) {
    // Each attempt that is not made or not possible falls through to the next. With a card at
    // hand, 0.6 of the steps drag it and the rest press something; in a personal chat, 0.2 of them
    // write a line.
    if (!(player.Sometimes(0.6) && DragTheCard(player)) && !(player.Sometimes(0.2) && Chat(player)))
        TrySomething(player);
    player.Wait(0.3);
    if (const auto screen = DatingSim::CurrentScreenType())
        player.Notes().Reach("dating screen", reflect::NameOf(*screen));
}

void VisitTheApp(bot::Player& player) {
    // Having no button is no failure, since a child has no phone to open the app with.
    if (!player.Press("datingSim")) return;
    if (!WaitFor(player, &DatingApp::IsOpen)) return player.Fail("the dating app does not open");
    player.Notes().Reach("dating app", "entered");
    // A step may itself close the app or end the bot's life, so both are checked again before each
    // one.
    for (int step = 0; step < StepsOfAVisit && DatingApp::IsOpen() && !player.IsOver(); ++step) StepInTheApp(player);

    if (!player.Press("exit")) EventSystem::Send<DatingSim::DatingSim_ExitEvent>(); // something lies above it
    if (!WaitFor(player, [] { return Vitora::Model::Instance().GetCharacter() != nullptr; }))
        return player.Fail("the life does not come back from the dating app");
    player.Notes().Reach("dating app", "left");
    player.Notes().Reached["route"] = DatingSim::EmbeddedStandIn::Running()->Counts();
    player.AnswerAll();
}

HABIT("app", "opens the dating app every few years, against the stand-in") {
    bot::AlsoPrepare(habit, [] {
        UseStandIn();
        engine::Single<LaunchSettings>().WithGeneralChat = true;
    });
    // The capture copies the former habit before this assignment replaces it, so the usual year
    // still follows the visit, unless the visit ended the life.
    habit.EachYear = [before = habit.EachYear](bot::Player& player) {
        // Children try too, to find that there is no phone.
        if (const int age = player.Me().AgeInYears(); age <= 19 || age % 12 == 0) VisitTheApp(player);
        const int age = player.Me().AgeInYears();
        // Visits are tried each year up to 19 and then at multiples of twelve, the first being 24,
        // so by 25 there were plenty of chances.
        if (age == 25 && Vitora::Application::IsDatingSimEnabled() &&
            !player.Notes().Reached["dating app"].contains("entered"))
            player.Fail("25, and never in the dating app");
        if (!player.IsOver()) before(player);
    };
}

class DatingAppWatch : public bot::Watch, public EventListener {
    std::set<std::string> _liked, _matched;
    /// The bot's stand-in lives in memory: after a restart it is another town, where the same folk can be met anew.
    std::set<std::string> _announcedInThisTown;

    template<class Event> void Reaches(const char* what) {
        EventSystem::Subscribe<Event>(this, [this, what](const auto&) { Notes().Reach("dating app", what); });
    }

    void OnStart() override {
        using namespace DatingSim;
        _announcedInThisTown.clear();
        Reaches<DatingSim_MatchEvent>("match");
        Reaches<DatingSim_ComponentAddCacheEvent<GiftSentComponent>>("gift sent");
        Reaches<DatingSim_GiftReceivedEvent>("gift received");
        Reaches<DatingSim_LevelUpEvent>("level-up");
        Reaches<DatingSim_ChatBlockEvent>("report");
        EventSystem::Subscribe<DatingSim_MessagesUpdatedEvent>(this, [this](auto) {
            for (const ChatData& chat : DatingApp::Mine<ChatsComponent>().Active.Values())
                if (const auto& said = chat.Messages;
                    said.Count() > 1 && said[said.Count() - 2].IsMine && !said.Last().IsMine)
                    Notes().Reached["dating app"]["answer"] = 1;
        });
        // The card is read while the event is being sent, so this handler relies on the liked card
        // still being the one on show.
        EventSystem::Subscribe<DatingSim_LikeCurrentCandidateEvent>(this,
                                                                    [this](auto) { _liked.insert(Swiper::OnCard()); });
        EventSystem::Subscribe<DatingSim_MatchEvent>(this, [this](const auto& match) {
            _matched.insert(match.Profile.Id);
            if (!_announcedInThisTown.insert(match.Profile.Id).second) Fail("a match is announced twice");
        });
    }

    void OnDeath() override {
        // The exchange empties the set, so the next life does not report these cards again; each
        // gives one yes or no to the share.
        for (const std::string& id : std::exchange(_liked, {}))
            Notes().Share("liked cards that became matches", _matched.contains(id));
    }
};
REGISTER_WATCH(DatingAppWatch);

} // namespace
