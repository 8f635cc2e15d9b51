/*
 * Plays hikes, supply trips and night events to check who or what changes their outcome, and by
 * how much. A case names an encounter, a tone, the help at hand, the expected change of four
 * meters and the expected last row of the popup. Arrange sets the case up, the test plays the
 * encounter, and Expect compares meters and row before it closes the popup. The cases of a test
 * follow one another in the same game, so Arrange has to reset what the case before left behind.
 * ExpectAllCovered works the other way round and fails for a line of the game's table that no case
 * reaches.
 */
#include "game/adventure/beyond/Beyond.h"
#include "game/adventure/encounter/Rule.h"
#include "game/adventure/items/ItemsSettings.h"

namespace Adventure::Testing {
namespace {

/// Energy, health, willpower, supplies. Every result is made to take 5 of the first three and give 5 of the last, and
/// the grades to count 1 to 5.
using Change = std::array<int, 4>;
// Plain is the untouched result, expected when no help applies and also when a helper is thanked
// without moving a number. NoEnergy, NoHealth and NoMind spare one meter each: NoHealth still
// loses 5 energy and 5 willpower and gains 5 supplies. Changes without a name here are written out
// in their case.
constexpr Change Plain{-5, -5, -5, 5}, Nothing{}, AllSmall{-1, -1, -1, 1}, AllMedium{-2, -2, -2, 2},
    AllBig{-3, -3, -3, 3}, AllVeryBig{-4, -4, -4, 4}, NoEnergy{0, -5, -5, 5}, NoHealth{-5, 0, -5, 5},
    NoMind{-5, -5, 0, 5}, OneMore{-5, -5, -5, 6};

// Chosen goes out with the player, InCamp belongs to the party without being picked, and Item lies
// in the pack. An empty field means that this kind of help is missing.
struct Help {
    std::optional<Trade> Chosen, InCamp;
    std::optional<ItemType> Item;
};
/// Somebody else was chosen, and this one takes part all the same.
Help Wanted(Trade trade) { return {trade == Trade::Engineer ? Trade::Medic : Trade::Engineer, trade, {}}; }
// The party is this one companion, so nobody in camp can step in instead.
Help Along(Trade trade) { return {trade, {}, {}}; }
/// I set out alone.
Help Fetched(Trade trade) { return {{}, trade, {}}; }
// With no companion at all, a change of the result can come from the item alone.
Help Using(ItemType item) { return {{}, {}, item}; }
// Neither companion nor item: the baseline against which help shows.
const Help Alone;

// Kind is the encounter enum of hikes, trips or nights, which lets the three tests share Arrange
// and Expect. The cases are braced in the order of these fields, so a new field belongs at the end
// with a default, as Option has.
template<class Kind> struct RuleCase {
    Kind Type;
    Tone How;
    Help With;
    Change Applied;
    /// Who or what is thanked in the last row, "grey", or nothing for no row.
    std::string Row;
    // Index of the answer given on a trip. Hikes and nights leave it at 0.
    int Option = 0;
};

// Between playing an encounter and calling Expect nothing may close the popup, because the thanks
// are read from the rows on screen.
class EncounterRules : public Beyond {
protected:
    // Grade 0 comes to count 1 and grade 4 to count 5, so the size of a change tells which grade
    // was applied, whatever the game's own settings hold. The framework builds a fresh fixture for
    // each test, so this runs before each one.
    EncounterRules() {
        for (auto& preset : BonusesSettings::Get().ParameterBonuses)
            preset.Value = static_cast<float>(preset.Grade) + 1;
    }

    // Leaves the encounter with one known result and the player with exactly the help of the case.
    // The rules themselves are not touched; they act on this result while the encounter is played,
    // so this must come first.
    template<class Kind> void Arrange(Results& results, const RuleCase<Kind>& rule) {
        using enum EncounterBonusGrade;
        // Keep has to run before the next step, which writes to results[0] and relies on that
        // being the result of the wanted tone.
        Keep(results, rule.How);
        // Maximum counts 5 here, so without help this result comes out as Plain: three losses of 5
        // and a gain of 5.
        results[0].Bonuses = {Rules::Loss(Value::Endurance, Maximum), Rules::Loss(Value::Health, Maximum),
                              Rules::Loss(Value::Mind, Maximum), Rules::Gain(Value::Supplies, Maximum)};
        std::vector<Trade> trades;
        // The chosen companion is cast before the one in camp, and empty fields are skipped, so
        // the party has none, one or two members. The trip cases that speak of a first and a
        // second trade count in this order.
        for (auto trade : {rule.With.Chosen, rule.With.InCamp})
            if (trade) trades.push_back(*trade);
        Cast(trades);
        // An empty list is packed too when the case has no item, since a knife left over from the
        // case before could bring its own rule into play.
        Pack(rule.With.Item ? std::vector{*rule.With.Item} : std::vector<ItemType>());
        // Expect measures from this 50. It leaves room below for the 30 of setting out plus the
        // largest loss in the cases, 50 - 30 - 10 = 10, and room above for gains.
        SetAll(50);
        // Hikes explore the island, and over a long list of cases that progress would add up.
        Explored().Set(0);
    }

    // The cost is the energy spent on setting out, 30 for hikes and trips and 0 for nights. Adding
    // it back lets one set of Change constants serve all three tests. After a plain hike energy
    // stands at 50 - 30 - 5 = 15, and 15 - 50 + 30 gives the expected -5.
    template<class Kind> void Expect(const RuleCase<Kind>& rule, int cost) {
        // All cases share one test body, so the trace is what tells which of them failed.
        SCOPED_TRACE(reflect::NameOf(rule.Type) + " " + std::to_string(rule.Option) + " " + reflect::NameOf(rule.How) +
                     " " + rule.Row);
        Change applied;
        // The order must be that of Change: energy, health, willpower, supplies.
        std::ranges::transform(std::array{Value::Endurance, Value::Health, Value::Mind, Value::Supplies},
                               applied.begin(), [](Value type) { return static_cast<int>(Of(type)) - 50; });
        applied[0] += cost;
        // These are EXPECT and not ASSERT, so that a failed case still closes its popup below and
        // the next case can start.
        EXPECT_EQ(applied, rule.Applied);
        // The row must be read before ReadOn takes the popup away. On failure the words on screen
        // are printed as well.
        EXPECT_EQ(Thanked(), rule.Row) << Words();
        ReadOn();
        // The encounter must also be over, with no companion left away from camp.
        EXPECT_TRUE(AllHome());
    }

    // Finds out from the text of the last row who got the thanks. The first match wins: the grey
    // text, then a trade, then an item, then the general companion title. An empty answer means
    // that there are no rows or that the last one is about something else.
    static std::string Thanked() {
        // Calling back() on an empty list is undefined, hence the check.
        const std::string last = Rows().empty() ? "" : Rows().back();
        auto has = [&](const std::string& words) { return last.find(words) != std::string::npos; };
        if (has(IslandText("no_bonus"))) return "grey";
        // The bold tags and the colon are part of the match, so a trade that is merely mentioned
        // within a row does not count as thanked.
        for (Trade trade : reflect::ValuesOf<Trade>())
            if (has("<b>" + ProfessionName(trade) + "</b>: ")) return reflect::NameOf(trade);
        // These are the two items the cases use. A rule for another item needs it added here, or
        // its row would be read as no thanks.
        for (ItemType item : {ItemType::Knife, ItemType::FishingRod})
            if (has(ItemsSettings::Get().ItemTitle(item) + ": ")) return reflect::NameOf(item);
        // Reached when no trade was named, so the title alone means that the companions are
        // thanked without saying which.
        return has(IslandText("companion_bonus_title") + ": ") ? "companion" : "";
    }

    /// Every line of the game's table has a case here.
    template<class Subject, class Kind, class SubjectOf>
    static void ExpectAllCovered(const std::vector<Rules::Entry<Subject>>& table,
                                 const std::vector<RuleCase<Kind>>& cases, SubjectOf subjectOf) {
        // Looks up each case with Rules::Find, using subjectOf to turn the case into the table's
        // key. Addresses are compared and not contents, so two lines with equal rules still need a
        // case each. A line that is found for no case is reported by its index, counted from 0.
        for (std::size_t line = 0; line < table.size(); ++line)
            EXPECT_TRUE(std::ranges::any_of(
                cases,
                [&](const auto& rule) { return &Rules::Find(table, subjectOf(rule), rule.How) == &table[line].Rule; }))
                << "line " << line;
    }
};

// Each case is played twice, with its help and then alone, so the list itself needs no cases
// without help.
TEST_F(EncounterRules, OfHikes) {
    using enum ExploreEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    using enum ItemType;
    // Where two helpers are present, the case settles which one wins: with a medic and a knife,
    // HikeToTheJungle thanks the medic and GiantBones thanks the knife. A gain may also exceed the
    // plain 5, as with the hunter's 12 supplies in the jungle.
    const std::vector<RuleCase<ExploreEncounterType>> cases{
        {AbandonedShack, Positive, Fetched(Medic), AllMedium, "companion"},
        {AbandonedShack, VeryPositive, Wanted(Military), Nothing, "Military"},
        {HikeAlongTheCoast, Negative, Along(Hunter), Nothing, "Hunter"},
        {HikeAlongTheCoast, Negative, Along(Military), Nothing, "Military"},
        {HikeAlongTheCoast, Positive, Along(Medic), {-5, -4, -5, 5}, "Medic"},
        {HikeAlongTheCoast, Positive, Along(Humorist), OneMore, "Humorist"},
        {HikeAlongTheCoast, Positive, Along(Hunter), {-4, -5, -5, 5}, "Hunter"},
        {HikeAlongTheCoast, Positive, Along(Military), {-5, -5, -4, 5}, "Military"},
        {HikeAlongTheStream, Negative, Wanted(Hunter), Nothing, "Hunter"},
        {HikeAlongTheStream, Positive, Along(Medic), {-5, -2, -5, 5}, "Medic"},
        {HikeAlongTheStream, Positive, Along(Humorist), {-5, -5, -5, 2}, "Humorist"},
        {HikeToTheJungle, VeryNegative, Along(Hunter), {0, 0, 0, 12}, "Hunter"},
        {HikeToTheJungle, VeryNegative, {Medic, {}, Knife}, AllSmall, "Medic"},
        {HikeToTheJungle, VeryNegative, Using(Knife), {0, 0, 0, 8}, "Knife"},
        {HikeToTheJungle, Negative, Wanted(Military), Nothing, "Military"},
        {HikeTowardsTheMountain, Negative, Along(Medic), Nothing, "Medic"},
        {HikeTowardsTheMountain, Neutral, Along(Military), NoMind, "Military"},
        {HikeTowardsTheMountain, Neutral, Along(Hunter), Nothing, "Hunter"}, // their camp field is the default
        {AbandonedVillage, Negative, Along(Medic), NoHealth, "Medic"},
        {AbandonedVillage, Negative, Along(Military), NoEnergy, "Military"},
        {AbandonedVillage, VeryPositive, Wanted(Humorist), AllVeryBig, "Humorist"},
        {GiantBones, VeryNegative, {Medic, {}, Knife}, Nothing, "Knife"},
        {GiantBones, VeryNegative, Wanted(Medic), NoHealth, "Medic"},
        {GiantBones, Negative, Wanted(Hunter), {5, 5, 5, 5}, "Hunter"},
        {TropicalDownpour, Negative, Wanted(Military), Nothing, "Military"},
        {TropicalDownpour, Positive, Wanted(Humorist), {-5, -5, 3, 5}, "Humorist"},
        {AncientShip, Negative, Wanted(Humorist), AllSmall, "Humorist"},
        {AncientShip, Neutral, Along(Medic), NoHealth, "Medic"},
        {AncientShip, Neutral, Along(Military), {-5, -5, -5, 4}, "Military"},
        {Skydiver, VeryNegative, Along(Hunter), Nothing, "Hunter"},
        {Skydiver, VeryNegative, Along(Medic), AllMedium, "Medic"},
        {Skydiver, Positive, Wanted(Military), {0, -5, -4, 5}, "Military"},
        {Surroundings, Negative, Wanted(Medic), Nothing, "Medic"},
        {Surroundings, Positive, Wanted(Humorist), AllMedium, "Humorist"},
        {FarBeach, Negative, Wanted(Humorist), Nothing, "Humorist"},
        {FarBeach, Positive, Wanted(Medic), Plain, "Medic"},
        {FarBeach, VeryPositive, Along(Humorist), AllBig, "Humorist"},
        {FarBeach, VeryPositive, Along(Engineer), Plain, "Engineer"},
        {PitCoveredLeaves, Negative, Fetched(Medic), {-5, -1, -5, 5}, "Medic"},
        {PitCoveredLeaves, Positive, Wanted(Medic), {-1, -5, -5, 5}, "companion"},
        {AbandonedTemple, Negative, Wanted(Military), {0, -4, 0, 0}, "Military"},
        {TopWaterfall, Negative, Wanted(Hunter), AllSmall, "Hunter"},
        {TopWaterfall, Positive, {Engineer, Hunter, FishingRod}, AllVeryBig, "Hunter"},
        {TopWaterfall, Positive, Using(FishingRod), AllVeryBig, "FishingRod"},
        {BallWilson, Positive, Along(Humorist), Plain, ""},
        {SmallIslandInOcean, Negative, Wanted(Humorist), AllMedium, "Humorist"},
        {SmallIslandInOcean, Positive, Fetched(Engineer), AllMedium, "Engineer"},
        {IslandOnLake, Neutral, Wanted(Humorist), NoMind, "Humorist"},
        {IslandOnLake, Positive, Wanted(Humorist), AllVeryBig, "Humorist"},
        {UnderTheMountain, VeryNegative, Wanted(Medic), AllSmall, "Medic"},
        {UnderTheMountain, Neutral, Wanted(Medic), AllSmall, "Medic"},
        {UnderTheMountain, Negative, Along(Hunter), AllMedium, "Hunter"},
        {TallJungle, VeryNegative, Wanted(Military), Nothing, "Military"},
        {TallJungle, Negative, Wanted(Hunter), Nothing, "Hunter"},
        {TallJungle, Positive, Wanted(Humorist), {-10, -10, -10, 10}, "Humorist"},
        {WideRiver, VeryNegative, Wanted(Hunter), Nothing, "Hunter"},
        {WideRiver, Negative, Wanted(Humorist), Nothing, "Humorist"},
        {WideRiver, Positive, Wanted(Humorist), AllVeryBig, "Humorist"},
        {WideRiver, Positive, Using(FishingRod), AllVeryBig, "FishingRod"},
        {SilentMeadow, VeryNegative, Fetched(Hunter), AllSmall, "Hunter"},
        {SilentMeadow, VeryNegative, Wanted(Hunter), AllVeryBig, "companion"},
        {SilentMeadow, VeryNegative, Using(Knife), AllVeryBig, "Knife"},
        {SilentMeadow, Negative, Wanted(Humorist), Nothing, "Humorist"},
        {SilentMeadow, Positive, Wanted(Humorist), AllVeryBig, "Humorist"},
        {ForeignTerritory, VeryNegative, Along(Military), NoEnergy, "Military"},
        {ForeignTerritory, VeryNegative, Along(Medic), NoHealth, "Medic"},
        {ForeignTerritory, Negative, Wanted(Humorist), AllMedium, "Humorist"},
        {FoggyJungle, VeryNegative, Wanted(Medic), AllMedium, "Medic"},
        {FoggyJungle, Negative, Along(Hunter), Nothing, ""},
        {FoggyJungle, Neutral, Wanted(Humorist), AllMedium, "Humorist"},
        {SmallBrokenPlane, VeryNegative, Wanted(Humorist), AllMedium, "Humorist"},
        {SmallBrokenPlane, Negative, Wanted(Medic), Nothing, "Medic"},
    };
    // Checked before playing, and on the table alone, so a new line without a case shows up even
    // if all the hikes below pass.
    ExpectAllCovered(Rules::OfHikes(), cases, [](const auto& rule) { return rule.Type; });
    for (const auto& helped : cases) {
        // Without help, a case that thanked somebody should show the grey row instead. A case with
        // an empty row, such as BallWilson, stays without one, and so does the positive
        // HikeAlongTheCoast although its helpers are thanked.
        const bool grey = !helped.Row.empty() && !(helped.Type == HikeAlongTheCoast && helped.How == Positive);
        // The second entry keeps encounter and tone but drops the help, so it expects Plain. For
        // TropicalDownpour, Positive, that is -5 willpower and "grey" in place of the humorist's
        // +3.
        for (const auto& rule : {helped, {helped.Type, helped.How, Alone, Plain, grey ? "grey" : ""}}) {
            auto& hike = Only(rule.Type);
            Arrange(hike._results, rule);
            // With a single tone in the order, the hike cannot ask for a result that Keep has
            // removed.
            hike._resultsOrder = {rule.How};
            // Hikes can open new places, so the list is cut back to the one zone this test
            // explores.
            Island().Camp().AvailableZones = {IslandZoneType::ExploreIsland};
            // The companion in camp is not passed on. That is how the Wanted and Fetched cases
            // check help from somebody who was not picked.
            Hike(rule.With.Chosen);
            Expect(rule, 30);
        }
    }
}

// A trip has several answers with rules of their own, so a case also says which one is given.
// There is no second pass alone as for hikes; the cases that need it say Alone.
TEST_F(EncounterRules, OfTrips) {
    using enum TripForSuppliesEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    using enum ItemType;
    // Being along can matter: with the hunter in BirdHunt, VeryPositive, the row thanks him when
    // he is chosen and turns grey when he stays in camp. An empty row beside a changed result, as
    // for the hunter in WildFruitInTheJungle, means that the rule applies without any thanks.
    const std::vector<RuleCase<TripForSuppliesEncounterType>> cases{
        {BirdHunt, Negative, Wanted(Humorist), NoMind, "Humorist", 0},
        {BirdHunt, Negative, Wanted(Medic), {-5, -2, -5, 5}, "Medic", 1},
        {BirdHunt, Neutral, Along(Military), {-1, -5, -5, 5}, "Military", 1},
        {BirdHunt, Positive, Along(Hunter), {-5, -5, -5, 4}, "", 2},
        {BirdHunt, VeryPositive, Along(Hunter), Plain, "Hunter", 2},
        {BirdHunt, VeryPositive, Wanted(Hunter), Plain, "grey", 2},
        {LittleBoar, Neutral, Wanted(Hunter), NoEnergy, "Hunter", 0},
        {LittleBoar, Neutral, Along(Medic), Plain, "", 0},
        {JaguarAndItsPrey, Negative, {Engineer, Medic, Knife}, {-1, 0, -1, 1}, "Medic", 0},
        {JaguarAndItsPrey, Negative, Using(Knife), AllSmall, "", 0},
        {JaguarAndItsPrey, Positive, Wanted(Military), {-5, -5, -4, 5}, "Military", 0},
        {AnimalFootprints, Positive, Wanted(Hunter), Plain, "", 2},
        {BunchOfMonkeys, Negative, Wanted(Humorist), AllSmall, "Humorist", 0},
        {BunchOfMonkeys, Neutral, Wanted(Humorist), Plain, "Humorist", 0},
        {BunchOfMonkeys, Neutral, Along(Engineer), Nothing, "", 0},
        {BunchOfMonkeys, VeryNegative, Along(Medic), {-5, -1, -5, 5}, "Medic", 1},
        {BunchOfMonkeys, VeryNegative, Along(Hunter), {0, 0, 0, 4}, "Hunter", 1},
        {BunchOfMonkeys, VeryNegative, Along(Humorist), Nothing, "Humorist", 1},
        {BunchOfMonkeys, Negative, Along(Military), Nothing, "Military", 1},
        {BunchOfMonkeys, Negative, Using(Knife), Nothing, "Knife", 1},
        {GiantWhale, Neutral, Wanted(Humorist), NoMind, "Humorist", 0},
        {GiantWhale, Neutral, Fetched(Engineer), {-1, -5, -5, 5}, "Engineer", 1},
        {GiantWhale, Neutral, Alone, Plain, "grey", 1},
        {GiantWhale, Positive, Along(Medic), NoHealth, "Medic", 1},
        {GiantWhale, Positive, Along(Military), {-5, -5, -5, 4}, "Military", 1},
        {TrapsForSmallAnimals, Positive, Wanted(Hunter), Plain, "", 1},
        {TrapsForSmallAnimals, Positive, Wanted(Engineer), Plain, "", 2},
        {SmallBanditCamp, Negative, Along(Medic), {-5, -2, -5, 5}, "Medic", 0},
        {SmallBanditCamp, Negative, Along(Humorist), NoMind, "Humorist", 0},
        {SmallBanditCamp, Positive, Wanted(Military), {-5, -5, -5, 4}, "Military", 0},
        {SmallBanditCamp, Negative, Wanted(Humorist), {-5, -5, -1, 5}, "Humorist", 1},
        {SmallBanditCamp, VeryPositive, Along(Military), Plain, "Military", 1},
        {ClosedWoodenCrate, VeryPositive, Wanted(Humorist), OneMore, "Humorist", 0},
        {ClosedWoodenCrate, Positive, Wanted(Humorist), OneMore, "Humorist", 1},
        {StreamWithCleanWater, Positive, Wanted(Humorist), {-5, -5, -5, 3}, "Humorist", 0},
        {StreamWithCleanWater, VeryPositive, Wanted(Humorist), {-5, -5, -5, 2}, "Humorist", 0},
        {StreamWithCleanWater, VeryNegative, Along(Military), NoEnergy, "Military", 1},
        {StreamWithCleanWater, Negative, Along(Humorist), OneMore, "Humorist", 1},
        {PalmTreeWithCoconuts, Neutral, Wanted(Military), NoHealth, "Military", 0},
        {PalmTreeWithCoconuts, Positive, Fetched(Medic), AllBig, "Medic", 0},
        {PalmTreeWithCoconuts, Positive, Alone, Plain, "grey", 0},
        {PalmTreeWithCoconuts, Neutral, Wanted(Humorist), {-1, -5, -5, 5}, "Humorist", 1},
        {CollectingMussels, Negative, Wanted(Medic), {-2, 0, -5, 5}, "Medic", 0},
        {CollectingMussels, Positive, Using(Knife), AllBig, "", 0},
        {CollectingMussels, Negative, Wanted(Military), NoEnergy, "Military", 1},
        {CollectingMussels, Positive, Using(Knife), AllVeryBig, "", 1},
        {CollectingMussels, Positive, Alone, Plain, "", 1},
        {FishingNearCamp, Positive, Using(FishingRod), AllBig, "FishingRod", 0},
        {FishingNearCamp, Positive, Alone, Plain, "grey", 0},
        {FishingNearCamp, Negative, Wanted(Humorist), NoMind, "Humorist", 1},
        {FishingNearCamp, Positive, Using(FishingRod), AllVeryBig, "FishingRod", 1},
        {WildFruitInTheJungle, Neutral, Wanted(Hunter), OneMore, "", 0},
        {WildFruitInTheJungle, Positive, Wanted(Hunter), OneMore, "", 1},
        {BigBananaTree, Positive, Wanted(Humorist), OneMore, "Humorist", 1},
        {BerryGlade, Neutral, Along(Hunter), NoHealth, "Hunter", 0},
        {BerryGlade, Positive, Along(Humorist), OneMore, "Humorist", 0},
        {BerryGlade, Positive, Wanted(Humorist), OneMore, "Humorist", 1},
        {LakeWithFish, Positive, Wanted(Humorist), OneMore, "Humorist", 0},
        {LakeWithFish, Neutral, Along(Medic), NoHealth, "Medic", 1},
        {LakeWithFish, Neutral, Fetched(Engineer), Plain, "grey", 1},
        {LakeWithFish, Positive, Wanted(Humorist), OneMore, "Humorist", 1},
        {LakeWithFish, Neutral, {Humorist, {}, FishingRod}, OneMore, "Humorist", 3},
        {LakeWithFish, Positive, {Humorist, {}, FishingRod}, OneMore, "Humorist", 3},
        {LakeWithFish, VeryPositive, {Humorist, {}, FishingRod}, Plain, "Humorist", 3}, // once a stay
        // The second of the two trades is drawn, although the first is along.
        {BigBananaTree, Negative, {Medic, Humorist, {}}, OneMore, "Humorist", 0},
        {BerryGlade, Neutral, {Hunter, Humorist, {}}, OneMore, "Humorist", 1},
    };
    // The key is encounter and answer together, since the same encounter can have different rules
    // for each answer.
    ExpectAllCovered(Rules::OfTrips(), cases,
                     [](const auto& rule) { return Rules::TripOption(rule.Type, rule.Option); });
    for (const auto& rule : cases) {
        // Just the results of the answer under test are replaced. The at() throws if the encounter
        // has no such answer, where [] would read past the end.
        Arrange(Only(rule.Type)._options.at(static_cast<std::size_t>(rule.Option))._results, rule);
        Trip(rule.With.Chosen);
        // Set after the trip has started and before the answer, so these draws serve the outcome.
        // High draws favour the last candidate, which the two closing cases need to get the second
        // trade.
        Chance().Script({0.99f, 0.99f});
        Answer(rule.Option);
        // The 30 is the energy a trip costs, the same as a hike.
        Expect(rule, 30);
    }
}

// Nobody sets out at night, so helpers are listed as Fetched, in camp with nobody chosen, and no
// energy is added back.
TEST_F(EncounterRules, OfNights) {
    using enum NightEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    // The same helper may do less for another tone: the humorist leaves a willpower loss of 2 at a
    // Positive Birthday and of 3 at a VeryPositive one.
    const std::vector<RuleCase<NightEncounterType>> cases{
        {Birthday, Positive, Fetched(Humorist), {-5, -5, -2, 5}, "Humorist"},
        {Birthday, VeryPositive, Fetched(Humorist), {-5, -5, -3, 5}, "Humorist"},
        {Birthday, VeryPositive, Fetched(Medic), Plain, "grey"},
        {CampfireSongs, Positive, Fetched(Humorist), Plain, ""},
        {CampfireSongs, VeryPositive, Fetched(Humorist), {-5, -5, -3, 5}, "Humorist"},
        {HordsOfCrabs, VeryPositive, Fetched(Hunter), {-5, -5, -5, 3}, "Hunter"},
        {NightFishing, VeryPositive, Using(ItemType::FishingRod), {-5, -5, -5, 4}, "FishingRod"},
        {NightFishing, VeryPositive, Alone, Plain, ""},
    };
    ExpectAllCovered(Rules::OfNights(), cases, [](const auto& rule) { return rule.Type; });
    for (const auto& rule : cases) {
        Arrange(Only(rule.Type)._results, rule);
        // The event is sent straight to the island and not reached by sleeping, so the meters
        // still stand at 50 when the result is applied.
        Island().Send(NightEncounterComponent{rule.Type});
        // The event is handled in later frames, so the popup needs time to appear before Expect
        // reads it.
        Frames(Patience);
        Expect(rule, 0);
    }
}

} // namespace
} // namespace Adventure::Testing
