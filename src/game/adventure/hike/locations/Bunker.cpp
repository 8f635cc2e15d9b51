/*
 * Plays a visit to the door in the rock and the bunker behind it. Visit settles how the door is
 * come at, takes the cost, and queues an arrival popup; if the door gives way, a second popup
 * offers to press or to leave. Decide answers that choice later, from copies, when the mission may
 * be gone. BunkerDoorIsOpened and BunkerIsBlownUp carry the state from one visit to the next.
 */
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"
#include "game/adventure/ui/popups/EncounterPopupView.h"
#include "game/model/TextEnriching.h"

namespace Adventure {

namespace {

/// How the door is come at, with its words outside and inside.
struct WayIn {
    const char *Arrival, *Inside, *Outcome;
};
// Also serves a door that is open already, which is why it has words for the inside.
constexpr WayIn WithNothing{"result/engineer_required", "text_opened", "CantOpen"};
constexpr WayIn WithEngineer{"result/engineer_together", "result/engineer", "DoorOpenedByNPC"};
constexpr WayIn WithGuide{"result/with_techguide", "result/tech_guide", "DoorOpenedByPlayer"};

void ReportDoor(const char* outcome, const std::string& text) {
    AdventureAnalytics::SendEvent(
        AdventureEvents::ADVIslandExpeditionDoorInTheRock,
        {{AdventureEventsData::ExpeditionText, text}, {AdventureEventsData::ExpeditionOutcome, std::string(outcome)}});
}

/// The radio's way leads through this door, and nobody here can open it.
void PointToTheGuide() {
    const auto& quests = AdventureQuestsSettings::Get();
    Island().Send(QuestStepEnd{AdventureQuestTrigger::Radio5});
    Raise(DefaultPopup{.HeaderText = ItemsSettings::Get().ItemTitle(ItemType::RadioSet),
                       .ContentText = quests.RadioContent(5, 4),
                       .Icon = quests.EngineerIcon,
                       .ActionsSettings = {OkButton(), Closing(quests.Text("title_btn"),
                                                               [] { Island().Send(OpenItemShopRequest{}); })}});
    AdventureUtils::AddDiaryEntry(quests.RadioAgelog(5, 4));
}

void Decide(const Hike& hike, const WayIn& way, bool pressed, EncounterPopupView& view) {
    // The flag is set only for a press; leaving changes nothing on the island.
    if (pressed) Island().LiveFlags().BunkerIsBlownUp = true;
    const char* key = pressed ? "result/final/press" : "result/final/leave";
    // The Outcome is empty because Visit has already applied and paid everything before the choice
    // was shown.
    EncounterResultPopup result = hike.Told(Outcome(), hike.Words(key));
    view.SetResult(result);
    if (hike.Found)
        ReportDoor(pressed ? "BunkerDestroyed" : way.Outcome, hike.Words(key));
    else
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExpeditionBunker,
                                      {{AdventureEventsData::BunkerDestroyed, pressed}});
}

} // namespace

void Bunker::Visit(const Hike& hike) const {
    Flags& flags = Island().LiveFlags();
    const ecs::Entity engineer = AdventureUtils::ApplySpecialistToResult(NpcProfessionType::Engineer);
    // The order decides: an open door needs no help, and TechGuide goes before an engineer when
    // both are there.
    const WayIn& way = flags.BunkerDoorIsOpened              ? WithNothing
                       : Island().Holds(ItemType::TechGuide) ? WithGuide
                       : engineer                            ? WithEngineer
                                                             : WithNothing;
    // The ways are told apart by address, so way has to stay a reference; a copy would never equal
    // WithNothing.
    const bool works = &way != &WithNothing, canEnter = works || flags.BunkerDoorIsOpened;
    auto words = [&](const char* key) {
        return works && engineer ? TextEnriching::EnrichText(hike.Words(key), SurvivorOf(engineer)) : hike.Words(key);
    };

    Outcome outcome;
    Hike::Pay(outcome);
    if (works) { // opening it costs a second hike
        // The new Outcome starts the list afresh after the first cost was taken, so it holds the
        // door's bonuses and the second cost.
        outcome = Outcome();
        outcome.Apply(hike.Settings._results.front().Bonuses);
        Hike::Pay(outcome);
    }
    if (!canEnter && flags.IsDone(AdventureQuestTrigger::Radio4)) PointToTheGuide();

    AdventureUtils::AddDiaryEntry(hike.Words("log/engineer_required"));
    EncounterResultPopup arrival = hike.Told(outcome, words(way.Arrival));
    // The changes are left for the popup inside, which is built from the same outcome.
    arrival.ParameterChanges = {};
    hike.Queue.Add(std::move(arrival));
    ReportDoor(WithNothing.Outcome, hike.Words(WithNothing.Arrival));
    // With _chanceNoOpenDoor at 30, a draw of 30 ends the visit here and 31 goes on. The draw is
    // made for an open door too.
    if (!canEnter || Chance().Whole(100) <= hike.Settings._chanceNoOpenDoor) return;

    flags.BunkerDoorIsOpened = true;
    auto inside = outcome.Told<EncounterWithChoicePopup>(hike.Words("title_opened"), words(way.Inside),
                                                         hike.Settings._pictureInside);
    for (bool press : {false, true})
        inside.ActionsSettings.push_back({.Title = hike.Words(press ? "btn_title/press" : "btn_title/leave"),
                                          .State = true,
                                          .ActionWithIndex = [hike, &way, press](int, EncounterPopupView& view) {
                                              Decide(hike, way, press, view);
                                          }});
    hike.Queue.Add(std::move(inside));
}

} // namespace Adventure
