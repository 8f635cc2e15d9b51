/*
 * Holds the table of how companions and items change the results of supply trips. Each entry has
 * an encounter with an option, the tones it is for, and a rule made of the party it wants, the
 * changes to the bonuses and the row that gives credit. Trip looks up the rule once a result is
 * drawn and hands it to the Outcome together with the party. The table is built on the first call
 * and shared from then on. The one change that depends on earlier trips keeps its memory in the
 * island's world, not in the table.
 */
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/encounter/Rule.h"

namespace Adventure::Rules {

namespace {

/// Lasts as long as this stay on the island.
struct LakeExtraGiven {};

// Stands in the table as a change: it takes one bonus and returns those that replace it. The first
// supplies bonus it handles during a stay comes back as two, a plain supplies gain and the bonus
// itself. Later ones come back alone and unchanged.
Bonuses ExtraOnceAStay(const EncounterBonus& bonus) {
    if (Island().World()->CountOf(ecs::IdOf<LakeExtraGiven>()) > 0) return {bonus};
    // The marker is sent only after the count above, which would otherwise find it and refuse the
    // extra the first time too.
    Island().Send(LakeExtraGiven{});
    return {Gain(CharacterParameterType::Supplies), bonus};
}

} // namespace

// The option numbers are positions in the list of options in the encounter's settings, so moving
// an option there means changing its number here. One option may have several entries, told apart
// by their tones: BirdHunt 1 has one for Negative, where a medic eases the loss of health, and
// another for Neutral, where a hunter or a soldier lowers the endurance bonus. Callers get a
// reference to a static table, so it stays valid and is the same on each call.
const std::vector<Entry<TripOption>>& OfTrips() {
    using enum TripForSuppliesEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    using enum CharacterParameterType;
    using enum EncounterBonusGrade;
    using enum ItemType;
    using Type = EncounterBonusType;
    // One specialist is wanted, changes some bonuses, and is thanked for it.
    const auto by = [](NpcProfessionType trade, Which which, What what) -> Rule {
        // The trade is used three times: to find the companion, as the condition of the change,
        // and for the credit. BirdHunt 0 with Negative therefore wants a humorist, drops the Mind
        // bonus if one is along, and credits the humorist. Rules with several trades, an item or
        // no credit do not fit this form and are written out in the table. Those that end in {}
        // name nobody to credit.
        return {Wants(trade), {{With(trade), std::move(which), std::move(what)}}, Row::For(With(trade))};
    };
    // Adds a supplies gain next to the bonus it is applied to, where Grade changes the size of
    // that bonus and Drop takes it away.
    const What more = Extra(Gain(Supplies));
    // Shared by rules that want more than one trade. It needs the humorist, so a medic or hunter
    // who came instead gets nothing from it and only the other line of the rule can apply.
    const Line jokerFindsMore{With(Humorist), On(Supplies), more};
    // clang-format off
    static const std::vector<Entry<TripOption>> table{
        // ---- animals and hunting
        {{BirdHunt, 0}, {Negative}, by(Humorist, On(Mind), Drop)},
        {{BirdHunt, 1}, {Negative}, by(Medic, On(Health), Grade(Medium))},
        {{BirdHunt, 1}, {Neutral}, {OneOf({Hunter, Military}),
            {{With({Hunter, Military}), On(Endurance), Grade(Small)}}, Row::Each({Hunter, Military})}},
        {{BirdHunt, 2}, {Positive}, {Current, {{With(Hunter), On(Supplies), Grade(VeryBig)}}, {}}},
        {{BirdHunt, 2}, {VeryPositive}, {Current, {}, Row::For(With(Hunter))}},

        {{LittleBoar, 0}, {Neutral}, by(Hunter, On(Endurance), Drop)},

        {{JaguarAndItsPrey, 0}, {Negative}, {Wants(Medic),
            {{With(Medic), On(Health), Drop}, {Holding(Knife), Every, Grade(Small)}}, Row::For(With(Medic))}},
        {{JaguarAndItsPrey, 0}, {Positive}, by(Military, On(Mind), Extra(Gain(Mind)))},

        {{AnimalFootprints, 2}, {}, {Wants(Hunter), {}, {}}},

        {{BunchOfMonkeys, 0}, {Negative}, by(Humorist, OfType(Type::Parameter), Grade(Small))},
        {{BunchOfMonkeys, 0}, {Neutral}, {Wants(Humorist), {{!With(Humorist), Every, Drop}}, Row::For(With(Humorist))}},
        {{BunchOfMonkeys, 1}, {VeryNegative}, {OneOf({Medic, Hunter, Military, Humorist}),
            {{With(Medic), On(Health), Grade(Small)},
             {With({Hunter, Military}), OfType(Type::Parameter), Instead(Gain(Supplies))}, {With(Humorist), Every, Drop}},
            Row::Each({Medic, Hunter, Military, Humorist})}},
        {{BunchOfMonkeys, 1}, {Negative}, {OneOf({Military, Medic}),
            {{Holding(Knife) | With({Military, Medic}), Every, Drop}},
            Row::Item(Knife).Named() | Row::Each({Military, Medic})}},

        {{GiantWhale, 0}, {Neutral}, by(Humorist, On(Mind), Drop)},
        {{GiantWhale, 1}, {Neutral}, {Any,
            {{Accompanied(), On(Endurance), Grade(Small)}}, Row::For(Accompanied()).Always()}},
        {{GiantWhale, 1}, {Positive}, {OneOf({Military, Medic}),
            {{With(Medic), On(Health), Drop}, {With(Military), On(Supplies), Grade(VeryBig)}},
            Row::Each({Military, Medic})}},

        {{TrapsForSmallAnimals, 1}, {}, {Wants(Hunter), {}, {}}},
        {{TrapsForSmallAnimals, 2}, {}, {Wants(Engineer), {}, {}}},

        // ---- finds and bandits
        {{SmallBanditCamp, 0}, {Negative}, {OneOf({Medic, Humorist}),
            {{With(Medic), On(Health), Grade(Medium)}, {With(Humorist), On(Mind), Drop}}, Row::Each({Medic, Humorist})}},
        {{SmallBanditCamp, 0}, {Positive}, by(Military, On(Supplies), Grade(VeryBig))},
        {{SmallBanditCamp, 1}, {Negative}, by(Humorist, On(Mind), Grade(Small))},
        {{SmallBanditCamp, 1}, {VeryPositive}, {Current, {}, Row::For(With(Military))}},

        {{ClosedWoodenCrate, 0}, {VeryPositive}, by(Humorist, On(Supplies), more)},
        {{ClosedWoodenCrate, 1}, {Positive}, by(Humorist, On(Supplies), more)},

        // ---- gathering and fishing
        {{StreamWithCleanWater, 0}, {Positive}, by(Humorist, On(Supplies), Grade(Big))},
        {{StreamWithCleanWater, 0}, {VeryPositive}, by(Humorist, On(Supplies), Grade(Medium))},
        {{StreamWithCleanWater, 1}, {VeryNegative, Negative}, {OneOf({Military, Humorist}),
            {{With(Military), On(Endurance), Drop}, jokerFindsMore}, Row::Each({Military, Humorist})}},

        {{PalmTreeWithCoconuts, 0}, {Neutral}, by(Military, On(Health), Drop)},
        {{PalmTreeWithCoconuts, 0}, {Positive}, {Any,
            {{Accompanied(), Every, Grade(Big)}}, Row::For(Accompanied()).Always()}},
        {{PalmTreeWithCoconuts, 1}, {Neutral}, by(Humorist, On(Endurance), Grade(Small))},

        {{CollectingMussels, 0}, {Negative}, {Wants(Medic),
            {{With(Medic), On(Health), Drop}, {With(Medic), On(Endurance), Grade(Medium)}}, Row::For(With(Medic))}},
        {{CollectingMussels, 0}, {Positive}, {Current, {{Holding(Knife), Every, Grade(Big)}}, {}}},
        {{CollectingMussels, 1}, {Negative}, by(Military, On(Endurance), Drop)},
        {{CollectingMussels, 1}, {Positive}, {Current, {{Holding(Knife), Every, Grade(VeryBig)}}, {}}},

        {{FishingNearCamp, 0}, {Positive}, {Current,
            {{Holding(FishingRod), Every, Grade(Big)}}, Row::Item(FishingRod).Always()}},
        {{FishingNearCamp, 1}, {Negative}, by(Humorist, On(Mind), Drop)},
        {{FishingNearCamp, 1}, {Positive}, {Current,
            {{Holding(FishingRod), Every, Grade(VeryBig)}}, Row::Item(FishingRod).Always()}},

        {{WildFruitInTheJungle, 0}, {Neutral, Positive}, {Wants(Hunter), {{With(Hunter), On(Supplies), more}}, {}}},
        {{WildFruitInTheJungle, 1}, {Positive}, {Wants(Hunter), {{With(Hunter), On(Supplies), more}}, {}}},

        {{BigBananaTree, 0}, {Negative}, {RandomOf({Medic, Humorist}),
            {jokerFindsMore, {With(Medic), On(Health), Drop}}, Row::Each({Medic, Humorist})}},
        {{BigBananaTree, 1}, {Positive}, by(Humorist, On(Supplies), more)},

        {{BerryGlade, 0}, {Neutral, Positive}, {OneOf({Hunter, Humorist}),
            {{With(Hunter), On(Health), Drop}, jokerFindsMore}, Row::Each({Hunter, Humorist})}},
        {{BerryGlade, 1}, {Neutral}, {RandomOf({Hunter, Humorist}),
            {{With(Hunter), On(Health), Drop}, jokerFindsMore}, Row::Each({Hunter, Humorist})}},
        {{BerryGlade, 1}, {Positive}, by(Humorist, On(Supplies), more)},

        {{LakeWithFish, 0}, {Neutral, Positive}, by(Humorist, On(Supplies), more)},
        {{LakeWithFish, 1}, {Neutral}, {OneOfElseAny({Humorist, Medic}),
            {jokerFindsMore, {With(Medic), On(Health), Drop}}, Row::Each({Humorist, Medic})}},
        {{LakeWithFish, 1}, {Positive}, by(Humorist, On(Supplies), more)},
        {{LakeWithFish, 3}, {Neutral}, {Current, {jokerFindsMore}, Row::For(With(Humorist))}},
        {{LakeWithFish, 3}, {Positive, VeryPositive}, {Current,
            {{With(Humorist), On(Supplies), ExtraOnceAStay}}, Row::For(With(Humorist))}},
    };
    // clang-format on
    return table;
}

} // namespace Adventure::Rules
