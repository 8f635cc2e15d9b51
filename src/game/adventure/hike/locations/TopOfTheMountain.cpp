/*
 * Plays a visit to the mountain top, where a rescue signal can be sent. Without a radio, or while
 * the bunker stands, the visit ends early with its own text; otherwise the player's choice
 * decides.
 */
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/locations/Locations.h"

namespace Adventure {

void TopOfTheMountain::Visit(const Hike& hike) const {
    Outcome outcome;
    // Holds outcome by reference, so bonuses applied before the call are told too.
    auto end = [&](const std::string& key, const char* how) {
        const std::string text = hike.Words("result/" + key);
        hike.Tell(outcome, text, hike.Words("log/" + key));
        const std::string reported = key == "block_signal" ? text : hike.Words("result/" + key);
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExpeditionMountaintop,
                                      {{AdventureEventsData::ExpeditionText, reported},
                                       {AdventureEventsData::MountaintopResult, std::string(how)}});
    };
    if (!Island().Holds(ItemType::RadioSet)) return end("default", "NoRadio");
    if (!Island().LiveFlags().BunkerIsBlownUp) return end("block_signal", "SignalJammed");

    const std::optional<Result> result = hike.Choose(hike.Settings._results);
    // Without a result nothing is told or reported, and the signal stays unsent.
    if (!result) return;
    outcome.Apply(result->Bonuses);
    const bool heard = result->Tone == Tone::Positive;
    // Makes IsSpent true, so the mountain closes; after a failure it can be visited again.
    if (heard) Island().LiveFlags().RescueSignalSent = true;
    end(reflect::NameOf(result->Tone), heard ? "Success" : "Failure");
}

} // namespace Adventure
