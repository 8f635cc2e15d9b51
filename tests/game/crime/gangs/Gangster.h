/*
 * Gives the gang tests a character, a handle on the membership and short ways through the popups.
 * Join opens the door of the first gang of a kind and knocks, after which PassYear moves time on
 * and answers what comes up. BeginYear stops before the answers, for tests that look at the
 * screen. The settings changed here are those the game itself reads.
 */
#pragma once

#include "game/activities/Afternoon.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/gangs/events/GangEventPopup.h"
#include "game/crime/gangs/events/GangEventSettings.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/model/occupation/underworld/Prison.h"

/// Thirty, without work, in a town whose gangs have no events unless a test gives them back.
struct Gangster : Afternoon {
    // Takes the events out of the settings and keeps them, so that a test can hand them back
    // through Events().
    std::vector<GangEventSettings> AllEvents = std::exchange(Events(), {});
    // Made before there is any gang: it tests as false until the character has joined.
    const Membership Mine{MyEntity};

    static std::vector<GangEventSettings>& Events() { return SettingsProvider::Get<GangEventsCommonSettings>().Events; }
    static Gang FirstOf(GangType kind) {
        const auto all = Gang::All();
        // The kind must exist in the town, because the result of the search is dereferenced
        // unchecked.
        return *std::ranges::find(all, kind, &Gang::Kind);
    }
    static GangRequirements::Door& DoorOf(const Gang& gang) {
        // The configuration is handed out as const; casting that away lets a test rewrite what the
        // gang demands.
        return const_cast<GangConfiguration*>(gang.Configuration())->Requirements;
    }

    void BuyMotorcycle() {
        const auto& dealer = SettingsProvider::Get<MotorcycleSettings>().MotorcycleDealers.front();
        Ownership::HandOver(*Model.World(), WorldGenerator::GenerateAsset(dealer.Presets().front()), Me.get());
    }
    /// The answer is then on the screen.
    void Knock(const Gang& gang) {
        Model.Send(Components::StartJoinTheGangActivityRequest{Me->Id, gang.Id()});
        Game.Settle();
        Answer(0);
    }
    void Join(GangType kind = GangType::OrdinaryGang, int rank = 0) {
        // Empty requirements admit anybody, but a club still wants its motorcycle, hence the
        // purchase.
        DoorOf(FirstOf(kind)) = {};
        if (kind == GangType::MotoGang) BuyMotorcycle();
        Knock(FirstOf(kind));
        Answer();
        if (rank > 0) Mine.SetRank(rank);
        Game.Settle();
    }

    /// What the year brings is then on the screen.
    void BeginYear() {
        // Full health keeps a long row of years from ending the character's life.
        My(ParameterType::Health).Set(100);
        Model.NextIteration();
        Game.Settle();
    }
    /// The headers of what was answered.
    std::vector<std::string> AnswerAll() {
        std::vector<std::string> headers;
        // The limit of 30 stops a popup that keeps coming back from hanging the test.
        while (CurrentPopup() && headers.size() < 30) {
            headers.push_back(Shown("header"));
            if (CurrentPopup()->Shows<GangEventPopup>()) {
                // An event popup stays open until a line is chosen, so a card is pressed before
                // the answer.
                Game.Press("card");
                Answer();
            } else {
                Game.AnswerPopup();
                Game.Settle();
            }
        }
        return headers;
    }
    void PassYear() {
        BeginYear();
        AnswerAll();
    }

    testing::AssertionResult RosterIsWhole() const {
        std::map<int, int> ofRank;
        const auto members = Mine.Gang().Members();
        for (ecs::Entity member : members) ++ofRank[Membership(member).Rank()];
        // Whole means one boss at rank 7, one second at rank 6 and 8 to 12 members in all. A rank
        // nobody holds counts as 0.
        if (ofRank[7] == 1 && ofRank[6] == 1 && members.size() >= 8 && members.size() <= 12)
            return testing::AssertionSuccess();
        return testing::AssertionFailure() << members.size() << " members, " << ofRank[7] << " bosses, " << ofRank[6]
                                           << " seconds, at rank " << Mine.Rank();
    }
};
