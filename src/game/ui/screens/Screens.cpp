/*
 * Chooses the screen for each change of the navigation point and how it moves in. The tables map
 * types of points to controller names. For a change, the system first decides whether the present
 * screen must go, then looks up the controller and the two directions, and hands all to
 * ScreenManager::ReplacePrevious. Going forward lays the new screen over the old one; going back
 * uncovers it from below. At the start the system opens either the start screen or, if a flag asks
 * for it, the main block.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ScreenManager.h"

#include <algorithm>

using namespace Components;
using Nav = NavigationElementType;

namespace {

// The controller is named by text and must match the class name given to REGISTER_SCREEN:
// ScreenManager ignores a request for a name it does not know, and the old screen would simply
// stay.
struct Rule {
    const char* Controller;
    std::vector<Nav> Types;
};

/// Everything else is shown by the list of entries.
constexpr const char* Otherwise = "ActionsScreenController";

/// What is done with a person and with a dog, asked and answered on their own screen.
const std::vector<Nav> WithPeople = {Nav::FlirtInteraction,
                                     Nav::BeFriendInteraction,
                                     Nav::TalkInteraction,
                                     Nav::GiftInteraction,
                                     Nav::InsultInteraction,
                                     Nav::FightInteraction,
                                     Nav::AskMoneyInteraction,
                                     Nav::ComplimentInteraction,
                                     Nav::DateInteraction,
                                     Nav::AskOutInteraction,
                                     Nav::SpendTimeInteraction,
                                     Nav::EngagementInteraction,
                                     Nav::CooperativeActivity,
                                     Nav::MakeKidsInteraction,
                                     Nav::AbortionInteraction,
                                     Nav::AskRise,
                                     Nav::AskPromotion,
                                     Nav::RemoveContactInteraction,
                                     Nav::TikTok,
                                     Nav::BreakInteraction,
                                     Nav::DiscussPastInteraction,
                                     Nav::TheaterInteraction,
                                     Nav::CruiseInteraction,
                                     Nav::CinemaInteraction,
                                     Nav::VacationInteraction,
                                     Nav::HikeInteraction,
                                     Nav::HitchhikingInteraction,
                                     Nav::ConcertInteraction,
                                     Nav::TikTokInteraction};
// Like WithPeople, this list is copied into In and KeepsTheScreen while static objects are
// initialised. Within one source file that happens from top to bottom, so both lists must stand
// above the tables that use them.
const std::vector<Nav> WithDogs = {Nav::MateDogs,
                                   Nav::FindPartnerForDog,
                                   Nav::FindRandomPartnerForDog,
                                   Nav::DogExposition,
                                   Nav::TravelWithDog,
                                   Nav::TrainTheDog,
                                   Nav::PlayWithDog,
                                   Nav::SendDogToShelter,
                                   Nav::LearnCommands,
                                   Nav::RecordTikTokWithDog,
                                   Nav::TakeToVet};

// The first list is taken by value and extended, so the shared lists stay as they are.
std::vector<Nav> Joined(std::vector<Nav> types, const std::vector<Nav>& more) {
    types.insert(types.end(), more.begin(), more.end());
    return types;
}

/// A point's own screen, whichever way it was reached.
const std::vector<Rule> Always = {
    {"NpcScreenController", {Nav::NpcScreen}},
    {"DogScreenController", {Nav::DogScreen}},
    {"MainScreenController", {Nav::MainScreen}},
    {"ProfileScreenController", {Nav::ProfileScreen}},
    {"HairstyleChangeScreen", {Nav::HairStylist, Nav::Barber}},
    {"BeardChangeScreen", {Nav::Shave}},
    {"ChangeAccessoryScreen", {Nav::Accessories}},
    {"DatingSimMainScreenController", {Nav::DatingSimMainScreen}},
    {"DatingSimLikeMatchListScreenController", {Nav::DatingSimLikesScreen}},
    {"DatingSimChatListScreenController", {Nav::DatingSimChatListScreen}},
    {"DatingSimProfileScreenController", {Nav::DatingSimProfileScreen}},
    {"DatingSimChatScreenController", {Nav::DatingSimChatScreen}},
    {"DatingSimGeneralChatScreenController", {Nav::DatingSimGeneralChatScreen}},
};
/// Only of a point that was entered or jumped to.
const std::vector<Rule> In = {
    {"NpcScreenController", WithPeople},
    {"DogScreenController", Joined(WithDogs, {Nav::SellPuppy})},
    {"NpcEditorScreenController", {Nav::EditNpc}},
    {"DatrEditorScreenController", {Nav::DatingSimAppereanceEditor}},
};
/// Only of a point that was returned to.
const std::vector<Rule> Out = {{"NpcScreenController", {Nav::EngagementInteraction, Nav::EditNpc}}};

/// Entered over the screen that stays.
const std::vector<Nav> KeepsTheScreen =
    Joined(Joined(WithPeople, WithDogs), {Nav::SexInteraction, Nav::BreakEngagementInteraction, Nav::WeddingInteraction,
                                          Nav::PrisonCompliment, Nav::PrisonInsult, Nav::PrisonFight});

/// From where a new screen slides over the old one; those without a line appear in their place.
const std::pair<const char*, ui::Vec> Slides[] = {
    {"NpcScreenController", Direction::Up},
    {"DogScreenController", Direction::Up},
    {"ChangeAccessoryScreen", Direction::Up},
    {"BeardChangeScreen", Direction::Up},
    {"HairstyleChangeScreen", Direction::Up},
    {"NpcEditorScreenController", Direction::Up},
    {"ProfileScreenController", Direction::Up},
    {"DatingSimProfileScreenController", Direction::Down},
    {"DatingSimChatListScreenController", Direction::Left},
    {"DatingSimLikeMatchListScreenController", Direction::Left},
    {"DatingSimMainScreenController", Direction::Right},
    {"DatingSimChatScreenController", Direction::Down},
    {"DatingSimGeneralChatScreenController", Direction::Down},
};

bool Has(const std::vector<Nav>& types, Nav type) { return std::find(types.begin(), types.end(), type) != types.end(); }

// Always is searched before the table of the direction, and the first match wins. A Custom
// transition uses In. So EditNpc leads to the editor when entered and to NpcScreenController when
// returned to, while GiftInteraction, which Out does not list, falls to the list of entries on the
// way back.
std::string ControllerOf(TransitionType transition, Nav type) {
    for (const auto* rules : {&Always, transition == TransitionType::Out ? &Out : &In})
        for (const Rule& rule : *rules)
            if (Has(rule.Types, type)) return rule.Controller;
    return Otherwise;
}

/// Shows the screen of the point that navigation has come to.
class Screens : public ecs::System {
    ecs::Filter<ecs::Inc<NavigationPointChanged>> _changes{this};
    // Only blocks that carry Active tell the current point; the wider filter below serves Init,
    // which asks whether there is a block of another kind.
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _active{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};

public:
    void Init() override {
        // Only a life begins with the start screen; other worlds open their own block.
        auto isMain = [](ecs::Entity block) {
            return block.At<BlockComponent>().Block->Type == NavigationBlockType::Main;
        };
        // Without a block yet, the start goes on as for a main one.
        if (ecs::Entity first = _blocks.First(); first && !isMain(first)) return;
        if (SkipsStartScreen()) {
            Home().Post(NavigationDeactivateAllBlocks{});
            Home().Post(NavigationActivateBlock{NavigationBlockType::Main});
        } else {
            // No direction is given, so the start screen appears in its place without a slide.
            ScreenManager::Instance().ReplacePrevious("StartScreenController", Direction::None, Direction::None, true);
        }
    }

    void Run() override {
        for (ecs::Entity entity : _changes) {
            // A copy, so the steps below do not depend on the component staying where it is.
            const auto change = entity.At<NavigationPointChanged>();
            if (!change.CurrentPoint || !change.CurrentPoint->Element || !MustReplace(change)) continue;
            auto& manager = ScreenManager::Instance();
            std::string controller = ControllerOf(change.TransitionType, change.CurrentPoint->Type);
            // Forward and Custom put the new screen above the old one, which stays still beneath
            // it until the end. Out puts it below in its final place, and the old screen slides
            // away from it. So at most one of the two directions is set.
            bool over = change.TransitionType != TransitionType::Out;
            ui::Vec show = over ? ShowDirection(controller) : Direction::None;
            ui::Vec hide = !over && manager.CurrentScreen() ? HideDirection(controller) : Direction::None;
            manager.ReplacePrevious(controller, show, hide, over);
        }
    }

private:
    // The flag serves once: it is erased after reading, whether true or false, so the next start
    // without a new flag shows the start screen. The value is copied first because erasing
    // invalidates the iterator.
    bool SkipsStartScreen() {
        auto& flags = CrossSceneInfo::Instance().SceneInfo;
        auto flag = flags.find(reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen));
        if (flag == flags.end()) return false;
        bool skips = flag->second;
        flags.erase(flag);
        if (skips) {
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::LifeContinue);
            Home().Post(NavigationActivateBlock{NavigationBlockType::Main});
        }
        return skips;
    }

    // Judges by the current point of the active block. Entering GiftInteraction keeps the person's
    // screen, since that type is in KeepsTheScreen; entering a type outside that list replaces it.
    // Without a current point the answer for In and Out is to replace.
    bool MustReplace(const NavigationPointChanged& change) const {
        auto current = NavigationUtils::GetCurrentPoint(_active);
        switch (change.TransitionType) {
        case TransitionType::In:
            return !current || !Has(KeepsTheScreen, current->Type);
        case TransitionType::Out:
            // Back from a talk the person's screen stays; back from the editor it shows the new looks.
            return !current || current->Type != Nav::NpcScreen ||
                   (change.PreviousPoint && change.PreviousPoint->Type == Nav::EditNpc);
        case TransitionType::Custom:
            return true;
        }
        // Reached only by a value outside the cases above, as each of them returns.
        throw std::invalid_argument("an unknown kind of transition");
    }

    // The list of entries has no line in Slides, as its direction depends on where it is opened:
    // the Menu point over the main screen slides Down, anything else Up. With no screen to slide
    // over, it simply appears.
    ui::Vec ShowDirection(const std::string& controller) const {
        if (controller == Otherwise) {
            Screen* screen = ScreenManager::Instance().CurrentScreen();
            if (!screen) return Direction::None;
            auto current = NavigationUtils::GetCurrentPoint(_active);
            // typeid of the dereferenced pointer gives the class of the actual screen, not Screen,
            // and that is what the table of registered screens is searched for.
            const std::string* shown = ScreenManager::NameOf(typeid(*screen));
            return shown && *shown == "MainScreenController" && current && current->Type == Nav::Menu ? Direction::Down
                                                                                                      : Direction::Up;
        }
        for (const auto& [name, direction] : Slides)
            if (controller == name) return direction;
        return Direction::None;
    }

    // The controller is the screen being returned to, not the one that leaves. Coming back to the
    // chat list, the leaving screen goes Up, against the Down by which the chat came in; for
    // controllers outside these three it goes Right.
    static ui::Vec HideDirection(const std::string& controller) {
        for (const char* below : {"DatingSimChatListScreenController", "DatingSimMainScreenController",
                                  "DatingSimLikeMatchListScreenController"})
            if (controller == below) return Direction::Up;
        return Direction::Right;
    }
};
REGISTER_SYSTEM(Screens);

} // namespace
