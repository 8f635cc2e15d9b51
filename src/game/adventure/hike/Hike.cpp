/*
 * Turns one encounter into changes on the island, a diary line and a popup. A result is chosen,
 * Play applies it by the rule for its tone and lists what came of it, and Tell takes the cost and
 * queues the popup. PlayOrdinary runs that whole path for encounters that have no Location, with
 * additions for the traveller, the far beach and the coast. An Outcome is handed from step to step
 * and gathers what the popup will show.
 */
#include "game/adventure/hike/Hike.h"

#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/hike/HikeOnIslandSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/TextEnriching.h"

namespace Adventure {

namespace {

/// The roof of the shack falls on the companion, and the fog takes one in the place of what it would take from me.
bool TakesCompanion(ExploreEncounterType type, const Result& result) {
    using enum ExploreEncounterType;
    // This looks at the bonuses of the result as it was chosen, not at those left by the rule. The
    // rule for a Negative FoggyJungle drops every bonus of who is accompanied, so the adjusted
    // list could not tell whether the fog had something to take.
    return result.Tone == Tone::Negative &&
           (type == AbandonedShack || (type == FoggyJungle && !result.Bonuses.empty()));
}

/// What a specialist adds to a good day at the coast.
std::optional<CharacterParameterType> GiftOfTheCoast(const Rules::Party& party) {
    using enum NpcProfessionType;
    using enum CharacterParameterType;
    static const std::map<NpcProfessionType, CharacterParameterType> gifts{
        {Medic, Health}, {Humorist, Supplies}, {Hunter, Endurance}, {Military, Mind}};
    // A party without a trade, or with one outside the table, gets no gift; PlayOrdinary then uses
    // the no_spec words.
    auto gift = party.Trade ? gifts.find(*party.Trade) : gifts.end();
    return gift == gifts.end() ? std::nullopt : std::optional(gift->second);
}

Outcome::Listing ListingOf(ExploreEncounterType type) {
    using enum ExploreEncounterType;
    using enum Outcome::Mark;
    return {.Marks = {LostSurvivors, LostItems, FoundItems},
            .LastFirst = type == AbandonedShack || type == AncientShip || type == FarBeach,
            .SurvivorKey = "necrologue"};
}

} // namespace

std::optional<Result> Hike::Choose(const Results& results) const {
    std::optional<Result> result = Weigh(results, LuckBonus);
    // The queue is given up here, so a caller that gets no result has only to return.
    if (!result) Queue.Abandon("Result of encounter " + reflect::NameOf(Settings.EncounterType) + " is null!");
    return result;
}

const Result& Hike::ResultOfVisit(int visit) const {
    const int last = static_cast<int>(Settings._resultsOrder.size()) - 1;
    // With three tones in _resultsOrder, visits 0, 1 and 2 take them in turn, and visit 7 is
    // clamped to 2. The order must hold at least one tone, and _results a result for each tone in
    // it.
    const Tone tone = Settings._resultsOrder.at(static_cast<std::size_t>(std::clamp(visit, 0, last)));
    return *std::ranges::find(Settings._results, tone, &Result::Tone);
}

Rules::Party Hike::Play(const Result& result, Outcome& outcome) const {
    const ExploreEncounterType type = Settings.EncounterType;
    const Rules::Rule& rule = Rules::Find(Rules::OfHikes(), type, result.Tone);
    const Rules::Party party = rule.Gather();

    // A copy, so that the settings' own result keeps its full list for the next hike and for
    // TakesCompanion below.
    std::vector<EncounterBonus> bonuses = result.Bonuses;
    if (type == ExploreEncounterType::UnderTheMountain) // nothing is brought up from there
        bonuses.erase(std::ranges::find_if_not(bonuses, Rules::OfType(EncounterBonusType::Parameter)), bonuses.end());
    outcome.Apply(bonuses, rule, party);
    // The companion is marked before outcome.List is called, as the listing covers LostSurvivors.
    if (party.Companion && TakesCompanion(type, result)) {
        party.Companion.Put(Components::ToDestroyRequest{});
        party.Companion.Put(DestroyedByBonus{});
    }

    outcome.List(ListingOf(type), Settings.Text);
    // A good day at the coast without a specialist has words of its own, and no grey row.
    const bool silent =
        type == ExploreEncounterType::HikeAlongTheCoast && result.Tone == Tone::Positive && !rule.Row.CreditOf(party);
    if (!rule.Row.Credits.empty() && !silent)
        outcome.Rows.push_back(rule.Row.Tell(party, Settings.Text, "bonus/" + reflect::NameOf(result.Tone)));
    outcome.Head("hike_result");
    return party;
}

void Hike::Pay(Outcome& outcome) { outcome.Pay(HikeOnIslandSettings::Get()._enduranceThreshold); }

EncounterResultPopup Hike::Told(const Outcome& outcome, std::string text) const {
    auto popup = outcome.Told<EncounterResultPopup>(Words("title"), std::move(text), Settings._picture);
    // The queue is captured by value, because the popup is closed long after this Hike may have
    // gone.
    popup.OnCloseAction = [queue = Queue] { queue.Close(); };
    return popup;
}

void Hike::Tell(Outcome& outcome, std::string text, std::string diaryLine) const {
    // The cost is taken first, so that the outcome from which the popup is built already has it.
    Pay(outcome);
    AdventureUtils::AddDiaryEntry(std::move(diaryLine));
    Queue.Add(Told(outcome, std::move(text)));
}

Results UntoldOf(const ExploreEncounterSettings& traveller) {
    Results untold = traveller._results;
    // A tone told once in this run is left out. When none is left the list is empty, and
    // ExploreIsland no longer lets the traveller be met.
    std::erase_if(untold, [](const Result& result) {
        return std::ranges::count(Island().LiveFlags().MysteriousTravelerUsedResults, result.Tone) > 0;
    });
    return untold;
}

void PlayOrdinary(const Hike& hike) {
    using enum ExploreEncounterType;
    const ExploreEncounterType type = hike.Settings.EncounterType;
    if (type == MysteriousTraveler) Island().Send(QuestStepEnd{AdventureQuestTrigger::Island3});
    const std::optional<Result> result = hike.Choose(type == MysteriousTraveler ? UntoldOf(hike.Settings)
                                                     : type == FarBeach         ? AvailableOf(hike.Settings._results)
                                                                                : hike.Settings._results);
    if (!result) return;

    Outcome outcome;
    const Rules::Party party = hike.Play(*result, outcome);
    std::string text = hike.Words("result/", result->Tone), line = hike.Words("log/", result->Tone);
    if (type == MysteriousTraveler) {
        // Noted only after the choice, so that UntoldOf leaves this tone out from the next meeting
        // on.
        Island().LiveFlags().MysteriousTravelerUsedResults.push_back(result->Tone);
        for (std::string* words : {&text, &line})
            *words = StringUtils::Format(*words, {AdventureGlobalState::Instance().NpcsCountOnStart});
    } else if (type == FarBeach) {
        for (ecs::Entity lost : Outcome::LostSurvivors()) text = TextEnriching::EnrichText(text, SurvivorOf(lost));
    } else if (type == HikeAlongTheCoast && result->Tone == Tone::Positive) {
        if (const auto gift = GiftOfTheCoast(party)) {
            // The coast's Positive rule changes no bonuses, so the specialist's gift is added
            // here: a Medic brings a gain of Health. It has to come before Tell, which builds the
            // popup from this outcome.
            outcome.Apply({Rules::Gain(*gift)});
            for (std::string* words : {&text, &line})
                *words = TextEnriching::EnrichText(*words, SurvivorOf(party.Companion));
        } else {
            text = hike.Words("result/Positive/no_spec");
            line = hike.Words("log/Positive/no_spec");
        }
    }
    hike.Tell(outcome, std::move(text), std::move(line));
    // The report carries the words as the settings have them, before names or numbers are put in.
    AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandExploration,
                                  {{AdventureEventsData::ExplorationName, hike.Words("title")},
                                   {AdventureEventsData::ExplorationText, hike.Words("result/", result->Tone)}});
}

} // namespace Adventure
