#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"

#include <functional>
#include <map>
#include <string>

class PopupViewBase;
struct NavigationPoint;

namespace bot {

class Player;
using Entry = NavigationElementType;

/// One button of a popup, or of a question on somebody's screen.
struct Answer {
    std::string Title;
    /// Among the answers, the first being 0; -1 for the cross and whatever else can be pressed beside them.
    int Place = -1;
    bool IsGold = false;
    /// None on somebody's screen. `Popup->Shows<DefaultPopup>()` gives its record.
    const PopupViewBase* Popup = nullptr;

    /// Whether the title is a variant of this key, whatever was filled into it.
    bool Says(const LocalizedText& file, std::string_view key) const;
};

/// How gladly something is chosen: 1 is usual, 0 never, unless nothing else is left to answer.
using AnswerTaste = std::function<float(const Answer&)>;
using RowTaste = std::function<float(const NavigationPoint&)>;

/// The taste of a player. What a habit does not change is as in a plain life.
struct Habit {
    /// Entries that it sets out for, and how many times a year; 0.25 is every fourth year.
    std::map<Entry, float> Visits;
    /// Strolls through the menus a year, and how gladly they pass each entry.
    float Strolls = 2;
    std::map<Entry, float> Likes;
    /// Whom or what it takes where a list has several of a kind.
    RowTaste Rows;
    AnswerTaste Answers;

    // ---- rules, where weights cannot do it
    /// At every start of the program, before anything is loaded: settings and switches.
    std::function<void()> Prepare;
    /// Once a year, before visits and strolls.
    std::function<void(Player&)> EachYear;
    /// On a screen of its own kind, such as an editor. False leaves it to a few presses by chance.
    std::function<bool(Player&)> OnOwnScreen;
    /// The last page is open. True when it has pressed its way into a life that goes on.
    std::function<bool(Player&)> AfterDeath;
    /// Played as soon as a life has begun, in the place of that life.
    std::function<void(Player&)> Instead;
    /// Presses whatever can be pressed, and follows nothing of the above.
    bool Blind = false;
    /// The share of presses after which the game is quit and started again, or taken back in time. Whatever rule of
    /// the habit is running then is left by an exception; `Instead` is called anew.
    double BreaksOff = 0;

    /// Goes to school, looks for work, answers what it is asked, tries a few things a year, and leaves alone what ends
    /// the life or leaves it.
    static Habit Plain();
};

/// A change to a habit, by name: a whole taste (`--habit NAME`), or a switch that goes with any (`--NAME`).
struct Twist {
    std::string About;
    void (*Apply)(Habit&);
};
std::map<std::string, Twist>& Habits();
std::map<std::string, Twist>& Switches();
bool AddTwist(std::map<std::string, Twist>& known, const std::string& name, Twist twist);

/// Adds something to what the habit does at every start of the program.
void AlsoPrepare(Habit& habit, std::function<void()> more);

} // namespace bot

#define BOT_TWIST(Known, Function, Name, About)                                                                        \
    static void Function(::bot::Habit&);                                                                               \
    [[maybe_unused]] static const bool REFLECT_JOIN(knownTwist_, __COUNTER__) =                                        \
        ::bot::AddTwist(Known, Name, {About, &Function});                                                              \
    static void Function([[maybe_unused]] ::bot::Habit& habit)

/// `HABIT("sporty", "lives at the gym") { habit.Visits[Entry::Gym] = 3; }` in a file of `tests/game/<area>/bot/`.
#define HABIT(Name, About) BOT_TWIST(::bot::Habits(), REFLECT_JOIN(Twist, __COUNTER__), Name, About)
#define BOT_SWITCH(Name, About) BOT_TWIST(::bot::Switches(), REFLECT_JOIN(Twist, __COUNTER__), Name, About)
