/*
 * Plays a night that has been chosen and tells the player how it went. Run takes each
 * NightEncounterComponent that is not yet finished, Draw rolls a result for it, and Play applies
 * that result, records it, raises the popup and updates the island's flags. Rules::OfNights
 * supplies what a specialist or an item adds for certain types and tones. The EncounterFinished
 * mark hands the entity over to NightEncountersSystem, which notes the type and destroys it.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/encounter/Draws.h"
#include "game/adventure/encounter/MissionQueue.h"
#include "game/adventure/encounter/Outcome.h"
#include "game/adventure/night/NightEncounterCommonSettings.h"
#include "game/model/TextEnriching.h"
#include "game/ui/popups/PopupQueueManager.h"

namespace Adventure {

REGISTER_SETTINGS(NightEncounterCommonSettings);

// Play looks a rule up by type and drawn tone: a Birthday that comes out Positive gives the
// humorist's Mind bonus the Medium grade, a VeryPositive one the Big grade. The table is static
// because the reference returned here must outlive the call.
const std::vector<Rules::Entry<NightEncounterType>>& Rules::OfNights() {
    using enum NightEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    using enum CharacterParameterType;
    using enum EncounterBonusGrade;
    const auto by = [](NpcProfessionType trade, CharacterParameterType field, EncounterBonusGrade grade) -> Rule {
        return {InCamp(trade), {{With(trade), On(field), Grade(grade)}}, Row::For(With(trade))};
    };
    static const std::vector<Entry<NightEncounterType>> table{
        {Birthday, {Positive}, by(Humorist, Mind, Medium)},
        {Birthday, {VeryPositive}, by(Humorist, Mind, Big)},
        {CampfireSongs, {VeryPositive}, by(Humorist, Mind, Big)},
        {HordsOfCrabs, {VeryPositive}, by(Hunter, Supplies, Big)},
        {NightFishing,
         {VeryPositive},
         {Current, {{Holding(ItemType::FishingRod), On(Supplies), Grade(VeryBig)}}, Row::Item(ItemType::FishingRod)}},
    };
    return table;
}

namespace {

/// Plays the night, in the frame in which it begins: the day's step waits for its popup.
class NightEncounters : public ecs::System {
    ecs::Filter<ecs::Inc<NightEncounterComponent>, ecs::Exc<EncounterFinished>> _begun{this};

    using Type = NightEncounterType;

public:
    void Run() override {
        for (ecs::Entity entity : _begun) {
            const NightEncounterComponent night = entity.At<NightEncounterComponent>();
            const NightEncounterSettings* settings = Encounters::All().Find(night.EncounterType);
            if (const auto result = settings ? Draw(*settings, night) : std::nullopt)
                Play(*settings, *result);
            else
                CommonUtils::SendHandledError("Result of encounter " + reflect::NameOf(night.EncounterType) +
                                              " is null!");
            // Set also when no settings or no result were found. Otherwise the entity would stay
            // in _begun, report the error every frame and not reach the system that destroys it.
            entity.Put(EncounterFinished{});
        }
    }

private:
    static bool IsAttack(Type type) {
        return type == Type::BanditsAttack || type == Type::AnimalsAttack || type == Type::Murder;
    }

    // The first case that applies returns, so a tone forced by the component counts only when no
    // condition of the camp has decided before it. An empty optional makes Run report an error
    // instead of playing the night.
    static std::optional<Result> Draw(const NightEncounterSettings& settings, const NightEncounterComponent& night) {
        // The worst lies above 90. It spares a camp with few specialists, and a store that is nearly full.
        constexpr float SparedBelow = 90, FullStore = 0.7f, CrabsWithoutHunter = 80;
        const Type type = settings.EncounterType;
        const Results results = AvailableOf(settings._results);
        if (IsAttack(type) && Island().SpecsEntities().size() < 2) return RollInto(results, {0, SparedBelow});
        if ((type == Type::FireInTheCamp || type == Type::TheTide) &&
            Island().ValueOf(CharacterParameterType::Supplies).NormalizedValue() >= FullStore)
            return RollInto(results, {0, SparedBelow});
        if (type == Type::HordsOfCrabs && !Rules::InCamp(NpcProfessionType::Hunter)().Companion)
            return RollInto(results, {0, CrabsWithoutHunter});
        // With the rod the whole list from the settings is weighed, not the AvailableOf selection
        // the other cases roll on.
        if (type == Type::NightFishing && Island().Holds(ItemType::FishingRod)) return Weigh(settings._results, true);
        if (!night.IsTone) return RollInto(results);
        // A forced tone becomes a range of a single point: 1 to 1 for Neutral, 46 to 46 for both
        // Negative and Positive, 91 to 91 for whatever remains.
        const float forced = night.Tone == Tone::Neutral                                    ? 1
                             : night.Tone == Tone::Negative || night.Tone == Tone::Positive ? 46
                                                                                            : 91;
        return RollInto(results, {forced, forced});
    }

    // With "result" and the tone Positive the key is result/Positive, but result_Positive for
    // TrapsForBigAnimals, so the texts of that type must be keyed with an underscore.
    static std::string KeyOf(Type type, const char* what, Tone tone) {
        return what + ((type == Type::TrapsForBigAnimals ? "_" : "/") + reflect::NameOf(tone));
    }

    static void Play(const NightEncounterSettings& settings, const Result& result) {
        const Type type = settings.EncounterType;
        const Rules::Rule& rule = Rules::Find(Rules::OfNights(), type, result.Tone);
        const Rules::Party party = rule.Gather();
        Outcome outcome;
        outcome.Apply(result.Bonuses, rule, party);
        AddRows(outcome, settings, result.Tone, rule.Row, party);

        auto words = [&](const char* what) {
            const std::string text = settings.Text(KeyOf(type, what, result.Tone));
            // Asked for when a text is built, which is after Apply, so the losses of this night
            // can count. Only an attack with a loss has its text enriched, and if several were
            // lost the last in the list is the one used.
            const auto lost = Outcome::LostSurvivors();
            return IsAttack(type) && !lost.empty() ? TextEnriching::EnrichText(text, SurvivorOf(lost.back())) : text;
        };
        if (!settings.IsRadio()) AdventureUtils::AddDiaryEntry(words(type == Type::Birthday ? "log" : "log_info"));
        const std::string title = settings.Text("title"), text = words("result");
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandNightEvent,
                                      {{AdventureEventsData::NightEventType, reflect::NameOf(settings._encounterTone)},
                                       {AdventureEventsData::NightEventName, title},
                                       {AdventureEventsData::NightEventText, text}});
        TellFirst(
            outcome.Told<NightEncounterPopup>(title, text, NightEncounterCommonSettings::Get().PictureOf(settings)));

        Flags& flags = Island().LiveFlags();
        // Cleared whatever the result was, because CanCome admits no other type of night while the
        // flag is set.
        if (type == Type::TrapsForBigAnimals) flags.TrapForBigAnimalsSet = false;
        // Once this is set CanCome refuses the type; after any other tone the nets can come up
        // again.
        if (type == Type::PreyInFishingNets && result.Tone == Tone::Neutral) flags.PreyInFishingNetsBroken = true;
        if (type == Type::SurvivorsBelongingsWashedAshore) flags.SurvivorsBelongingsCollected = true;
    }

    /// Before what follows from it in the same frame: a death, or the rescue after the last night.
    static void TellFirst(NightEncounterPopup popup) {
        const MissionQueue queue(Chance().Guid());
        PopupQueueManager::Instance().CreateQueueIfNotExist(queue.Id(), PopupQueueOrder::Story);
        queue.Add(std::move(popup));
        queue.Complete();
    }

    // A rule without credits gets the general list of items and survivors found or lost. A rule
    // with credits replaces that list by its own single row. NightFishing shows its row only if
    // the party has something to credit, and otherwise sets no rows at all.
    static void AddRows(Outcome& outcome, const NightEncounterSettings& settings, Tone tone, const Rules::Row& row,
                        const Rules::Party& party) {
        using enum Outcome::Mark;
        const std::string key = "bonus/" + reflect::NameOf(tone);
        if (row.Credits.empty()) {
            outcome.List({.Marks = {LostItems, FoundItems, NewSurvivors, LostSurvivors},
                          .SurvivorKey = KeyOf(settings.EncounterType, "result_info", tone)},
                         settings.Text);
            outcome.Head("night_result");
        } else if (settings.EncounterType != Type::NightFishing) {
            outcome.Rows = {row.Tell(party, settings.Text, key)};
        } else if (row.CreditOf(party)) { // the rod is thanked, and never missed
            outcome.Rows = {row.Tell(party, settings.Text, key)};
            outcome.Rows.front().Title = IslandText("night_result");
        }
    }
};
REGISTER_SYSTEM(NightEncounters);

} // namespace
} // namespace Adventure
