/*
 * Holds the table that says how companions, specialists and items change the result of a hike.
 * Hike::Play looks an entry up by encounter and tone, gathers the party by its first part, has
 * Outcome::Apply use the changes in its second, and tells of the helpers by the row in its third.
 * The entries are plain data built from the small pieces of Rules, with two local helpers for the
 * commonest shapes. What a result gives or takes stands in the settings; here stands only how the
 * party alters it.
 */
#include "game/adventure/encounter/Rule.h"

namespace Adventure::Rules {

// The table is built at the first call and shared by later ones, so it must not depend on the
// state of a run. An entry may serve several tones, as UnderTheMountain does for VeryNegative and
// Neutral, but no pair of encounter and tone stands in two entries, and a new one should keep to
// that. Not every pair has an entry: MysteriousTraveler has none at all. The Positive coast has no
// changes because PlayOrdinary adds the gift itself, and the Negative FoggyJungle has no row, so
// Play adds none for it.
const std::vector<Entry<ExploreEncounterType>>& OfHikes() {
    using enum ExploreEncounterType;
    using enum Tone;
    using enum NpcProfessionType;
    using enum CharacterParameterType;
    using enum EncounterBonusGrade;
    using enum ItemType;
    using Type = EncounterBonusType;
    // The result does not happen to who has this specialist.
    const auto sparedBy = [](NpcProfessionType trade) -> Rule {
        // The trade stands in all three parts: who is wanted, whose presence sets the change off,
        // and who is credited for it. Were they to differ, the row could praise someone who
        // changed nothing. For a Negative HikeAlongTheStream a Hunter in the party drops every
        // bonus of the result, so nothing of it is applied. The hike itself still costs its
        // endurance, since Hike::Tell takes that apart from the rule.
        return {Wants(trade), {{With(trade), Every, Drop}}, Row::For(With(trade))};
    };
    // Keeps the bonuses but sets their grade, so one helper serves bad and good results alike: the
    // Humorist brings a Negative AncientShip to Small, and a Positive IslandOnLake to VeryBig. The
    // grade is set outright and not moved by a step, so what the settings had before does not
    // count. When changing a grade in the settings, look here too, or the specialist may end up
    // making no difference.
    const auto gradedBy = [](NpcProfessionType trade, EncounterBonusGrade grade) -> Rule {
        // Every reaches all bonuses of the result, so this fits only where none has to be spared.
        // The Negative ForeignTerritory looks much the same, with a Humorist and Medium, but is
        // written out because it touches Parameter bonuses alone. The Neutral AncientShip is
        // written out as well: a Medic drops only what is on Health, and a Military changes only
        // what is on Supplies.
        return {Wants(trade), {{With(trade), Every, Grade(grade)}}, Row::For(With(trade))};
    };
    // clang-format off
    static const std::vector<Entry<ExploreEncounterType>> table{
        {AbandonedShack, {Positive}, {Any, {{Accompanied(), Every, Grade(Medium)}}, Row::Companion()}},
        {AbandonedShack, {VeryPositive}, {Wants(Military),
            {{With(Military), OfType(Type::Parameter), Drop}}, Row::For(With(Military))}},

        {HikeAlongTheCoast, {Negative}, {OneOf({Military, Hunter}),
            {{With({Military, Hunter}), Every, Drop}}, Row::For(With({Military, Hunter}))}},
        {HikeAlongTheCoast, {Positive}, {OneOf({Military, Medic, Hunter, Humorist}),
            {}, Row::Each({Military, Medic, Hunter, Humorist})}},

        {HikeAlongTheStream, {Negative}, sparedBy(Hunter)},
        {HikeAlongTheStream, {Positive}, {OneOf({Humorist, Medic}),
            {{With(Medic), On(Health), Grade(Medium)}, {With(Humorist), On(Supplies), Grade(Medium)}},
            Row::Each({Humorist, Medic})}},

        {HikeToTheJungle, {VeryNegative}, {OneOf({Hunter, Medic}),
            {{With(Hunter), Every, TurnInto(Supplies, Big)}, {With(Medic), Every, Grade(Small)},
             {Holding(Knife), Every, TurnInto(Supplies, Medium)}},
            Row::Each({Hunter, Medic}) | Row::Item(Knife).Named()}},
        {HikeToTheJungle, {Negative}, sparedBy(Military)},

        {HikeTowardsTheMountain, {Negative}, {OneOf({Military, Medic, Hunter}),
            {{With({Military, Medic, Hunter}), Every, Drop}}, Row::Each({Military, Medic, Hunter})}},
        {HikeTowardsTheMountain, {Neutral}, {OneOf({Military, Hunter}),
            {{With(Military), On(Mind), Drop}, {With(Hunter), On(CampParameterType::IslandExplored), Drop}},
            Row::Each({Military, Hunter})}},

        {AbandonedVillage, {Negative}, {OneOf({Military, Medic}),
            {{With(Medic), ParameterOn(Health), Drop}, {With(Military), ParameterOn(Endurance), Drop}},
            Row::Each({Military, Medic})}},
        {AbandonedVillage, {VeryPositive}, {Wants(Humorist),
            {{With(Humorist), OfType(Type::Parameter), Grade(VeryBig)}}, Row::For(With(Humorist))}},

        {GiantBones, {VeryNegative}, {Wants(Medic),
            {{Holding(Knife), Every, Drop}, {With(Medic), On(Health), Drop}},
            Row::Item(Knife).Named() | Row::Each({Medic})}},
        {GiantBones, {Negative}, {Wants(Hunter), {{With(Hunter), Every, Reversed}}, Row::For(With(Hunter))}},

        {TropicalDownpour, {Negative}, sparedBy(Military)},
        {TropicalDownpour, {Positive}, {Wants(Humorist),
            {{With(Humorist), Every, Extra(Gain(Mind, Medium))}}, Row::For(With(Humorist))}},

        {AncientShip, {Negative}, gradedBy(Humorist, Small)},
        {AncientShip, {Neutral}, {OneOf({Military, Medic}),
            {{With(Medic), On(Health), Drop}, {With(Military), On(Supplies), Grade(VeryBig)}},
            Row::Each({Military, Medic})}},

        {Skydiver, {VeryNegative}, {OneOf({Hunter, Medic}),
            {{With(Hunter), Every, Instead({.Type = Type::Item, .ItemType = Knife})}, {With(Medic), Every, Grade(Medium)}},
            Row::For(With({Hunter, Medic}))}},
        {Skydiver, {Positive}, {Wants(Military),
            {{With(Military), ParameterOn(Endurance), TurnInto(Mind, Small)}}, Row::For(With(Military))}},

        {Surroundings, {Negative}, sparedBy(Medic)},
        {Surroundings, {Positive}, gradedBy(Humorist, Medium)},

        {FarBeach, {Negative}, sparedBy(Humorist)},
        {FarBeach, {Positive}, {Wants(Medic),
            {{With(Medic), Every, Extra({.Type = Type::Npc, .RandomNpc = true})}}, Row::For(With(Medic))}},
        {FarBeach, {VeryPositive}, {OneOf({Humorist, Engineer}),
            {{With(Humorist), OfType(Type::Parameter), Grade(Big)}, {With(Engineer), OfType(Type::Item), Twice}},
            Row::Each({Humorist, Engineer})}},

        {PitCoveredLeaves, {Negative, Positive}, {WantsWhenAlone(Medic),
            {{With(Medic), On(Health), Grade(Small)}, {Accompanied() & !With(Medic), On(Endurance), Grade(Small)}},
            Row::Each({Medic}) | Row::Companion().Named()}},

        {AbandonedTemple, {Negative}, {Wants(Military),
            {{With(Military), Every, Instead(Loss(Health))}}, Row::For(With(Military))}},

        {TopWaterfall, {Negative}, gradedBy(Hunter, Small)},
        {TopWaterfall, {Positive}, {Wants(Hunter),
            {{With(Hunter) | Holding(FishingRod), Every, Grade(VeryBig)}},
            Row::For(With(Hunter)) | Row::Item(FishingRod)}},

        {SmallIslandInOcean, {Negative}, gradedBy(Humorist, Medium)},
        {SmallIslandInOcean, {Positive}, {Any, {{Accompanied(), Every, Grade(Medium)}}, Row::For(Accompanied())}},

        {IslandOnLake, {Neutral}, {Wants(Humorist), {{With(Humorist), On(Mind), Drop}}, Row::For(With(Humorist))}},
        {IslandOnLake, {Positive}, gradedBy(Humorist, VeryBig)},

        {UnderTheMountain, {VeryNegative, Neutral}, gradedBy(Medic, Small)},
        {UnderTheMountain, {Negative}, {OneOf({Military, Hunter}),
            {{With({Military, Hunter}), Every, Grade(Medium)}}, Row::For(With({Military, Hunter}))}},

        {TallJungle, {VeryNegative}, sparedBy(Military)},
        {TallJungle, {Negative}, sparedBy(Hunter)},
        {TallJungle, {Positive}, {Wants(Humorist), {{With(Humorist), Every, Twice}}, Row::For(With(Humorist))}},

        {WideRiver, {VeryNegative}, sparedBy(Hunter)},
        {WideRiver, {Negative}, sparedBy(Humorist)},
        {WideRiver, {Positive}, {Wants(Humorist),
            {{With(Humorist) | Holding(FishingRod), Every, Grade(VeryBig)}},
            Row::For(With(Humorist)) | Row::Item(FishingRod)}},

        {SilentMeadow, {VeryNegative}, {WantsWhenAlone(Hunter),
            {{With(Hunter), Every, Grade(Small)}, {Accompanied() | Holding(Knife), Every, Grade(VeryBig)}},
            Row::Each({Hunter}) | Row::Companion().Named() | Row::Item(Knife).Named()}},
        {SilentMeadow, {Negative}, sparedBy(Humorist)},
        {SilentMeadow, {Positive}, gradedBy(Humorist, VeryBig)},

        {ForeignTerritory, {VeryNegative}, {OneOf({Military, Medic}),
            {{With(Military), ParameterOn(Endurance), Drop}, {With(Medic), ParameterOn(Health), Drop}},
            Row::Each({Military, Medic})}},
        {ForeignTerritory, {Negative}, {Wants(Humorist),
            {{With(Humorist), OfType(Type::Parameter), Grade(Medium)}}, Row::For(With(Humorist))}},

        {FoggyJungle, {VeryNegative}, gradedBy(Medic, Medium)},
        {FoggyJungle, {Negative}, {Current, {{Accompanied(), Every, Drop}}, {}}},
        {FoggyJungle, {Neutral}, gradedBy(Humorist, Medium)},

        {SmallBrokenPlane, {VeryNegative}, gradedBy(Humorist, Medium)},
        {SmallBrokenPlane, {Negative}, sparedBy(Medic)},
    };
    // clang-format on
    return table;
}

} // namespace Adventure::Rules
