/*
 * Builds the small functions of which the rule tables consist, and evaluates them for one party
 * and one bonus. A `Who` yields the party, a `When` tests it, a `Which` tests the bonus and a
 * `What` returns what is applied in its place. The builders capture their arguments by value and
 * look nothing up in the camp; that happens when the built function runs, so a table can be made
 * before there is a camp to ask.
 */
#include "game/adventure/encounter/Rule.h"

#include "game/adventure/core/AdventureModel.h"
#include "game/core/Choice.h"

namespace Adventure::Rules {

namespace {
Party PartyOf(ecs::Entity companion) { return {companion, ProfessionOf(companion)}; }
Party Fetch(std::optional<NpcProfessionType> trade) { return PartyOf(AdventureUtils::ApplySpecialistToResult(trade)); }
} // namespace

Party Current() {
    // Only the first companion counts. With nobody along the party has neither companion nor
    // trade, so `With` fails for it.
    const auto companions = Island().CompanionEntities();
    return companions.empty() ? Party{} : PartyOf(companions.front());
}

Party Any() { return Fetch({}); }

Who Wants(NpcProfessionType trade) {
    return [=] { return Fetch(trade); };
}

Who WantsWhenAlone(NpcProfessionType trade) {
    return [=] { return Current().Companion ? Current() : Fetch(trade); };
}

Who OneOf(Trades trades) {
    // A companion of another trade does not count here: the draw then takes place as if nobody
    // were along.
    return [=] { return With(trades).Holds(Current()) ? Current() : RandomOf(trades)(); };
}

Who OneOfElseAny(Trades trades) {
    return [=] {
        OneOf(trades)();
        return Any();
    };
}

Who RandomOf(Trades trades) {
    return [=] { return Fetch(Extensions::GetRandomElement(trades)); };
}

Who InCamp(NpcProfessionType trade) {
    return [=] {
        // The first specialist of that trade in the list is taken. If there is none, the party is
        // empty and its `With` lines do not apply.
        for (ecs::Entity specialist : Island().SpecsEntities())
            if (ProfessionOf(specialist) == trade) return PartyOf(specialist);
        return Party{};
    };
}

When With(Trades trades) {
    // The trade is tested first, since an empty optional must not be read.
    return {[=](const Party& party) { return party.Trade && std::ranges::count(trades, *party.Trade) > 0; }};
}

When Accompanied() {
    return {[](const Party& party) { return party.Companion.Alive(); }};
}

When Holding(ItemType item) {
    return {[=](const Party&) { return Island().Holds(item); }};
}

When operator|(When first, When second) {
    return {[=](const Party& party) { return first.Holds(party) || second.Holds(party); }};
}

When operator&(When first, When second) {
    return {[=](const Party& party) { return first.Holds(party) && second.Holds(party); }};
}

When operator!(When when) {
    return {[=](const Party& party) { return !when.Holds(party); }};
}

Which On(CharacterParameterType field) {
    return [=](const EncounterBonus& bonus) { return bonus.CharacterParameter == field; };
}

Which On(CampParameterType field) {
    return [=](const EncounterBonus& bonus) { return bonus.CampParameter == field; };
}

Which OfType(EncounterBonusType type) {
    return [=](const EncounterBonus& bonus) { return bonus.Type == type; };
}

Which ParameterOn(CharacterParameterType field) {
    return [=](const EncounterBonus& bonus) {
        return bonus.Type == EncounterBonusType::Parameter && bonus.CharacterParameter == field;
    };
}

Bonuses Reversed(EncounterBonus bonus) {
    // Grade and parameter stay as they are: a small loss of endurance becomes a small gain of
    // endurance, and a gain remains a gain.
    bonus.OperationType = EncounterBonusOperationType::Add;
    return {bonus};
}

What Grade(EncounterBonusGrade grade) {
    return [=](EncounterBonus bonus) {
        bonus.Grade = grade;
        return Bonuses{bonus};
    };
}

What TurnInto(CharacterParameterType gain, EncounterBonusGrade grade) {
    return [=](EncounterBonus bonus) {
        bonus.CharacterParameter = gain;
        bonus.Grade = grade;
        return Reversed(bonus);
    };
}

What Extra(EncounterBonus extra) {
    // The extra one stands first and so is applied before the bonus itself.
    return [=](const EncounterBonus& bonus) { return Bonuses{extra, bonus}; };
}

What Instead(EncounterBonus other) {
    return [=](const EncounterBonus&) { return Bonuses{other}; };
}

EncounterBonus Gain(CharacterParameterType parameter, EncounterBonusGrade grade) {
    return {.Grade = grade, .CharacterParameter = parameter};
}

EncounterBonus Loss(CharacterParameterType parameter, EncounterBonusGrade grade) {
    return {.OperationType = EncounterBonusOperationType::Subtract, .Grade = grade, .CharacterParameter = parameter};
}

Row Row::Named() && {
    // Marks only the credit added last, so there must be one. In `(a | b).Named()` just the credit
    // of `b` is named.
    Credits.back().Named = true;
    return std::move(*this);
}

Row Row::Always() && {
    ShownAlone = true;
    return std::move(*this);
}

Row operator|(Row first, const Row& second) {
    // Order counts, because `CreditOf` takes the first credit that holds. `ShownAlone` comes from
    // the first row only, so `Always` belongs on that one or on the whole in brackets.
    first.Credits.insert(first.Credits.end(), second.Credits.begin(), second.Credits.end());
    return first;
}

const Row::Credit* Row::CreditOf(const Party& party) const {
    for (const Credit& credit : Credits)
        if (credit.Condition.Holds(party)) return &credit;
    return nullptr;
}

EncounterBonusInfo Row::Tell(const Party& party, const TextResource& words, const std::string& key) const {
    const Credit* credit = CreditOf(party);
    if (!credit) {
        // The grey row takes the look of an item only if an item is the sole credit. Where a
        // specialist could have helped as well, it is a companion's row.
        const bool onlyAnItem = Credits.size() == 1 && Credits.front().By == Helper::Item;
        const std::string condition = words(key + "/condition");
        return onlyAnItem ? ItemUsageBonusInfo(condition, {}, false, {}) : CompanionBonusInfo(condition, {}, false, {});
    }
    // A companion credit ignores the trade even if the party has one, so the row does not depend
    // on who went along.
    const auto trade = credit->By == Helper::Specialist ? party.Trade : std::nullopt;
    const std::string helper = credit->By == Helper::Item ? reflect::NameOf(credit->Item)
                               : trade                    ? reflect::NameOf(*trade)
                                                          : "companion";
    // With the key "bonus/Negative" an unnamed credit reads "bonus/Negative/description"; a named
    // one adds a slash and the helper's name, so each possible helper needs a text.
    const std::string description = words(key + "/description" + (credit->Named ? "/" + helper : ""));
    return credit->By == Helper::Item ? ItemUsageBonusInfo({}, description, true, credit->Item)
                                      : CompanionBonusInfo({}, description, true, trade);
}

Bonuses Rule::Process(const EncounterBonus& bonus, const Party& party) const {
    // The search ends at the first match, so special lines must stand before general ones. What a
    // line returns is not sent through the table again, and an empty list means that nothing is
    // applied.
    for (const Line& line : Lines)
        if (line.Condition.Holds(party) && line.Fits(bonus)) return line.Change(bonus);
    return {bonus};
}

} // namespace Adventure::Rules
