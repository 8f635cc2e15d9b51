#pragma once

#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/ui/popups/EncounterPopup.h"

#include <functional>

/// What company and tools make of a result. The tables of hikes, trips and nights are written in these words:
///
///     {WideRiver, {Positive}, Wants(Humorist),
///      {{With(Humorist) | Holding(FishingRod), Every, Grade(VeryBig)}},
///      Row::For(With(Humorist)) | Row::Item(FishingRod)}
namespace Adventure::Rules {

using Trades = std::vector<NpcProfessionType>;

/// Who takes part in a result.
struct Party {
    ecs::Entity Companion;
    std::optional<NpcProfessionType> Trade;
};

// ---- who: the wanted specialist takes part whoever was chosen. Nobody does when there is no such one.
using Who = std::function<Party()>;
Party Current();
/// The companion, else any specialist.
Party Any();
Who Wants(NpcProfessionType trade);
/// Only when nobody is along.
Who WantsWhenAlone(NpcProfessionType trade);
/// A companion of these trades is kept; else one of the trades is drawn.
Who OneOf(Trades trades);
Who OneOfElseAny(Trades trades);
/// One of the trades is drawn whoever is along.
Who RandomOf(Trades trades);
/// At night nobody is away: it is enough that such a one lives.
Who InCamp(NpcProfessionType trade);

// ---- when
struct When {
    std::function<bool(const Party&)> Holds;
};
When With(Trades trades);
inline When With(NpcProfessionType trade) { return With(Trades{trade}); }
When Accompanied();
When Holding(ItemType item);
When operator|(When first, When second);
When operator&(When first, When second);
When operator!(When when);

// ---- which bonuses. A field is read whatever the bonus is: an item's too has a parameter.
using Which = std::function<bool(const EncounterBonus&)>;
inline bool Every(const EncounterBonus&) { return true; }
Which On(CharacterParameterType field);
Which On(CampParameterType field);
Which OfType(EncounterBonusType type);
/// Only true changes of a parameter, with this field.
Which ParameterOn(CharacterParameterType field);

// ---- what is applied in the place of a bonus
using Bonuses = std::vector<EncounterBonus>;
using What = std::function<Bonuses(EncounterBonus)>;
inline Bonuses Drop(const EncounterBonus&) { return {}; }
inline Bonuses Twice(const EncounterBonus& bonus) { return {bonus, bonus}; }
/// The same, as a gain.
Bonuses Reversed(EncounterBonus bonus);
/// Sets it, up or down.
What Grade(EncounterBonusGrade grade);
What TurnInto(CharacterParameterType gain, EncounterBonusGrade grade);
What Extra(EncounterBonus extra);
What Instead(EncounterBonus other);

EncounterBonus Gain(CharacterParameterType parameter, EncounterBonusGrade grade = EncounterBonusGrade::Small);
EncounterBonus Loss(CharacterParameterType parameter, EncounterBonusGrade grade = EncounterBonusGrade::Small);

/// The first line that fits decides for a bonus.
struct Line {
    When Condition;
    Which Fits;
    What Change;
};

/// Tells who or what helped: the first that did. Else it tells, in grey, what would have.
struct Row {
    enum class Helper { Specialist, Companion, Item };
    struct Credit {
        When Condition;
        Helper By{};
        /// The key of its words ends in the helper's name.
        bool Named = false;
        ItemType Item{};
    };
    std::vector<Credit> Credits;
    /// Also on a trip without a specialist, which otherwise shows no grey row.
    bool ShownAlone = false;

    static Row For(When when) { return {{{std::move(when), Helper::Specialist}}}; }
    /// Each trade has words of its own.
    static Row Each(Trades trades) { return {{{With(std::move(trades)), Helper::Specialist, true}}}; }
    static Row Companion() { return {{{Accompanied(), Helper::Companion}}}; }
    static Row Item(ItemType item) { return {{{Holding(item), Helper::Item, false, item}}}; }
    Row Named() &&;
    Row Always() &&;

    /// None when nothing helped.
    const Credit* CreditOf(const Party& party) const;
    /// `key` is what the keys of its words begin with: "bonus/Negative".
    EncounterBonusInfo Tell(const Party& party, const TextResource& words, const std::string& key) const;
};
Row operator|(Row first, const Row& second);

struct Rule {
    Who Gather = &Current;
    std::vector<Line> Lines;
    Rules::Row Row;

    /// What is applied for this bonus.
    Bonuses Process(const EncounterBonus& bonus, const Party& party) const;
};

/// One line of a table: the rule of some tones of an encounter, or of one of its options.
template<class Subject> struct Entry {
    Subject About;
    std::vector<Tone> Tones; ///< empty for all
    Rules::Rule Rule;
};

/// A result without a line of its own has the plain rule.
template<class Subject> const Rule& Find(const std::vector<Entry<Subject>>& table, const Subject& about, Tone tone) {
    static const Rule plain;
    for (const auto& entry : table)
        if (entry.About == about && (entry.Tones.empty() || std::ranges::count(entry.Tones, tone))) return entry.Rule;
    return plain;
}

using TripOption = std::pair<TripForSuppliesEncounterType, int>;
const std::vector<Entry<ExploreEncounterType>>& OfHikes();
const std::vector<Entry<TripOption>>& OfTrips();
const std::vector<Entry<NightEncounterType>>& OfNights();

} // namespace Adventure::Rules
