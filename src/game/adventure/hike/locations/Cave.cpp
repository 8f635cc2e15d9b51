/*
 * Plays one visit to the cave: the visit count picks the result, each item found gets its own
 * diary entry, and the told outcome is queued as a popup and reported with the same text.
 */
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/locations/Locations.h"
#include "game/adventure/items/ItemsSettings.h"

namespace Adventure {

void Cave::Visit(const Hike& hike) const {
    // The count is raised after it is read, so a count of 0 asks for visit 0 and leaves 1 for
    // IsSpent to compare.
    const Result& result = hike.ResultOfVisit(Island().LiveFlags().CaveVisitsCount++);
    Outcome outcome;
    hike.Play(result, outcome);

    auto naming = [&](const char* key, ItemType item) {
        const std::string words = hike.Words(key, result.Tone);
        return StringUtils::Format(words, {ItemsSettings::Get().ItemTitle(item)});
    };
    const std::vector<ItemType> found = FoundItems();
    for (ItemType item : found) AdventureUtils::AddDiaryEntry(naming("log/", item));
    if (found.empty()) AdventureUtils::AddDiaryEntry(hike.Words("log/", result.Tone));

    Hike::Pay(outcome);
    // With several finds the popup names the last; Knife merely fills the argument when there are
    // none.
    const std::string text = naming("result/", found.empty() ? ItemType::Knife : found.back());
    hike.Queue.Add(hike.Told(outcome, text));
    AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExpeditionInhabitedCave,
                                  {{AdventureEventsData::ExpeditionText, text}});
}

} // namespace Adventure
