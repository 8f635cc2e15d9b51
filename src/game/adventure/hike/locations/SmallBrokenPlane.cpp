/*
 * Plays one visit to the small plane: the visit count picks the result, which is applied, told and
 * reported.
 */
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/locations/Locations.h"

namespace Adventure {

void SmallBrokenPlane::Visit(const Hike& hike) const {
    const Result& result = hike.ResultOfVisit(Island().LiveFlags().PlaneVisitsCount++);
    Outcome outcome;
    hike.Play(result, outcome);
    // Neutral is the tone that yields the radio; the flag makes IsSpent true and so closes the
    // place.
    if (result.Tone == Tone::Neutral) Island().LiveFlags().PlaneRadioFound = true;

    const std::string text = hike.Words("result/", result.Tone);
    hike.Tell(outcome, text, hike.Words("log/", result.Tone));
    AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExpeditionSmallAirplane,
                                  {{AdventureEventsData::ExpeditionText, hike.Words("result/", result.Tone)}});
}

} // namespace Adventure
