/*
 * Holds the plain taste and the registry of named twists on it. The macros at the end add their
 * twists while statics are initialised, and each twist then changes a Habit that is handed to it.
 */
#include "support/bot/Habit.h"

#include "game/ui/facade/LaunchSettings.h"
#include "support/bot/Player.h"

#include <stdexcept>

namespace bot {

namespace {

/// Whether the text has all the fixed pieces of the pattern, in their order, between its {0} and %Name%.
bool Fits(std::string_view text, std::string_view pattern) {
    // Without a placeholder the whole text must be equal. Otherwise the pieces are looked for one
    // after another: for "Pay {0} to %Name%", "Pay 5 to Ann" has "Pay " at 0 and " to " at 5 and
    // fits, while "Pay 5" lacks the second.
    if (pattern.find_first_of("{%") == pattern.npos) return text == pattern;
    std::size_t place = 0;
    while (!pattern.empty()) {
        std::size_t opens = std::min(pattern.find_first_of("{%"), pattern.size());
        if ((place = text.find(pattern.substr(0, opens), place)) == text.npos) return false;
        place += opens;
        std::size_t closes = pattern.find_first_of("}%", opens + 1);
        pattern = closes == pattern.npos ? "" : pattern.substr(closes + 1);
    }
    return true;
}

// A part-time job alone still counts as idle. It is asked again before each application, so a
// success ends the search early.
void LookForWork(Player& player) {
    auto idle = [&me = player.Me()] {
        return me.IsJobless() || (me.CurrentPartTimeOccupations && !me.CurrentOccupation);
    };
    for (int application = 0; application < 3 && idle() && player.Me().AgeInYears() < 65; ++application)
        player.Visit(Entry::Vacancy);
}

} // namespace

bool Answer::Says(const LocalizedText& file, std::string_view key) const {
    // The bot's own look at the words is no reading of them.
    auto& texts = engine::Single<LocalizationProvider>();
    auto listener = std::exchange(texts.OnFound, {});
    const auto& variants = LocalizationProvider::GetAll(file, key);
    texts.OnFound = std::move(listener);
    return std::ranges::any_of(variants, [this](const std::string& variant) { return Fits(Title, variant); });
}

Habit Habit::Plain() {
    using enum NavigationElementType;
    Habit habit;
    for (Entry leaves : {Menu, MenuEndLife, TimeMachine, StartDynasty, StartDynastyInteraction, DatingSim, EditNpc})
        habit.Likes[leaves] = 0;
    for (Entry rash : {OccupationResign, DropOutEducation, OccupationSkip, Crime, UseDrugs, StreetGangs, OrdinaryGangs,
                       FightInteraction, InsultInteraction, Bully, RemoveContactInteraction, BreakInteraction,
                       BreakEngagementInteraction, GenderReassignment, Sexuality, NameChange, PrisonMurder, PrisonRiot})
        habit.Likes[rash] = 0.05f;
    // Place is looked at first, so a golden button beside the answers still weighs 0.1.
    habit.Answers = [](const Answer& answer) { return answer.Place < 0 ? 0.1f : answer.IsGold ? 2.f : 1.f; };
    habit.EachYear = &LookForWork;
    return habit;
}

// Made at the first call, because twists register from several files whose statics have no fixed
// order.
std::map<std::string, Twist>& Habits() {
    static std::map<std::string, Twist> habits;
    return habits;
}

std::map<std::string, Twist>& Switches() {
    static std::map<std::string, Twist> switches;
    return switches;
}

// Returns true so that a static can be initialised with it. A second twist of one name throws
// there, which ends the program at its start.
bool AddTwist(std::map<std::string, Twist>& known, const std::string& name, Twist twist) {
    if (!known.emplace(name, std::move(twist)).second) throw std::logic_error("the bot knows two of " + name);
    return true;
}

// The earlier step runs first, so a later one can override its settings.
void AlsoPrepare(Habit& habit, std::function<void()> more) {
    habit.Prepare = [first = std::move(habit.Prepare), more = std::move(more)] {
        if (first) first();
        more();
    };
}

} // namespace bot

HABIT("plain", "goes to school, looks for work, answers what it is asked and tries a few things a year") {}

HABIT("monkey", "presses whatever can be pressed") { habit.Blind = true; }

// Blind is reset too, since a blind player ignores the other fields.
BOT_SWITCH("only-age", "does nothing but what time asks for") {
    habit.Visits.clear();
    habit.Strolls = 0;
    habit.EachYear = {};
    habit.Blind = false;
}

BOT_SWITCH("VT2", "plays the second game") {
    bot::AlsoPrepare(habit, [] { engine::Single<LaunchSettings>().VitoraVersion = PartVT::VT2; });
}
