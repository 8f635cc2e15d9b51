/*
 * Sets the scene for tests of evenings out and gives them short ways to steer it. The constructor
 * fixes the player's traits and switches off chance deaths and infections; the static helpers then
 * overwrite shared settings so that a chosen event is certain or impossible. A test usually bends
 * the rules first, opens a visit, reads the popup and answers it, and lets AnswerTheRest clear
 * whatever follows before NothingWaits is asked.
 */
#pragma once

#include "game/activities/Afternoon.h"
#include "game/activities/findlove/FindLoveSettings.h"
#include "game/activities/findlove/StrangerPopups.h"
#include "game/activities/night/Contest.h"
#include "game/activities/night/NightSettings.h"
#include "game/activities/night/Racing.h"
#include "game/activities/outings/OutingSettings.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/ResultPopup.h"
#include "support/samples/SampleEvening.h"

using namespace Components;

/// A straight man of 30, with looks enough for any door.
struct Evening : Afternoon {
    using Tie = PersonalRelationshipType;
    // Hands out the provider's own object, so a change is seen by the game at once and not just by
    // the test.
    template<class T> static T& Rules() { return SettingsProvider::Get<T>(); }

    Evening() {
        Me->Gender = Genders::Male;
        Me->Sexuality = Sexuality::Straight;
        for (auto type : {ParameterType::Looks, ParameterType::Happiness, ParameterType::Stress})
            SetExactly(My(type), 50);
        SetExactly(My(ParameterType::Health), 90);
        Rules<CommonSettings>().ZeroDeathChance = true;
        // A chance of -1 instead of 0 keeps even a roll of exactly 0 from succeeding.
        Rules<NightClubSettings>().StdChance = Rules<NightBarSettings>().BarHookupSettings.StdChance = -1;
        Rules<BrothelSettings>().StdChance = -1;
    }

    ecs::Entity Know(Tie tie) { return SampleEvening::Acquaintance(Game, tie); }
    // The entity must carry an NpcComponent; the player's own does not serve here.
    static Npc& Of(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }
    /// Whose face the open popup shows.
    static std::shared_ptr<Npc> ShownNpc() {
        const auto* request = Open<NpcRequestPopup>(); // whose portrait may be held still, apart from its person
        // Null when the face belongs to somebody who is no Npc. Without a request popup at least
        // one icon must be on show, or at(0) throws.
        return std::dynamic_pointer_cast<Npc>(request ? request->Person : All<PersonIcon>().at(0)->GetPerson());
    }
    template<class Record> static const Record* Open() {
        return CurrentPopup() ? CurrentPopup()->Shows<Record>() : nullptr;
    }
    /// The place of somebody in the first dropdown; -1 for who is not listed.
    static int PlaceOf(ecs::Entity npc) {
        // People are matched by the text of their option, so two with the same name and
        // relationship cannot be told apart.
        auto options = Options(0);
        auto found = std::ranges::find(options, Of(npc).FullNameAndRelationship());
        return found == options.end() ? -1 : static_cast<int>(found - options.begin());
    }
    static void ChooseTheLast() {
        // An empty dropdown is asked for place -1.
        for (DropdownWithTitle* dropdown : All<DropdownWithTitle>())
            dropdown->Dropdown.Choose(static_cast<int>(dropdown->Dropdown.Options->size()) - 1);
    }
    // Counts every tracked change of relationship, whatever it changed to.
    int Lovers() const {
        return static_cast<int>(Model.GetTracker()->EventsOf(LifeEventType::RelationshipChanged).size());
    }

    // The whole table gives way to one event that fills 0 to 100, so no roll can bring another.
    static void ClubBrings(NightClubEventType event) { Rules<NightClubSettings>().EventChances = {{event, {0, 100}}}; }
    static void BarBrings(NightBarResult event) {
        Rules<NightBarSettings>()._nightBarEventChances = {{event, {0, 100}}};
    }
    static void PartiesBringAStranger(bool always) {
        for (auto& party : Rules<ActivityPartySettings>()._parametersForPartyTypes)
            party.HookupChances = {{{0, 100}, always ? 100.f : -1.f}};
    }
    // Both ends of the range are equal, which leaves the interest one possible value.
    static void DancersOffer() {
        for (auto& club : Rules<StripClubSettings>().StripClubTypeSettingsList) club.InterestRange = {5000, 5000};
    }
    // One key gives the curve the same value for any conformism: 1 to agree, -1 to refuse.
    static void PartnersAgree(bool always) {
        Rules<ThreesomeSexSettings>().PartnerAcceptionChanceByConformismCurve.Keys = {{0, always ? 1.f : -1.f}};
    }

    void InviteTo(Nav outing, ecs::Entity npc) {
        // Taps the outing only if it is not already open. A failed assertion leaves just this
        // function, so callers that depend on it must check for fatal failures themselves.
        ASSERT_TRUE(Model.GetCurrentNavPoint()->Type == outing || Tap(outing));
        ASSERT_TRUE(SampleEvening::TapPerson(npc));
        Game.Settle();
    }
    /// Whatever still asks: a story, a fight, a reaction.
    void AnswerTheRest() {
        // The limit of 40 keeps popups that call each other up from hanging the test. Reaching it
        // is no failure here; NothingWaits shows whether anything is left.
        for (int popups = 0; CurrentPopup() && popups < 40; ++popups) {
            ChooseTheLast();
            if (!All<ActionButtonView>().empty())
                All<ActionButtonView>().front()->Button.Press() || Game.AnswerPopup();
            else
                Game.AnswerPopup();
            Game.Settle();
        }
    }
    void GoHome() {
        Model.Send(NavigationHome{});
        Game.Settle();
    }
    // A popup may be gone while the next one is queued or the dark background still covers the
    // screen, so all three are asked.
    static bool NothingWaits() {
        return !CurrentPopup() && PopupQueueManager::Instance().QueueIsEmpty() &&
               !PopupViewManager::Instance().DarkBackOpened();
    }
};
