/*
 * Leaves a child of 5 to 17 behind while both parents travel, with three ways to take it. Waving
 * has a fixed result, keeping house is rolled against my Smarts, and hiding is rolled against the
 * first parent's relationship with me.
 */
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// My parents go away without me.
class AAConfiguration00004 : public MiniEvent {
public:
    explicit AAConfiguration00004(std::string id) : MiniEvent(std::move(id)) {
        // Both parents must be there, since the outcomes change Npc(0) and Npc(1) alike.
        On<TriggerAgePlus>(0.06f, [](Trigger& t) { return t.HasNpc(0) && t.HasNpc(1) && t.AgeIn(5, 17); });
        Life(1);
    }

private:
    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"destination"});
        s.Bars({"relationship1", "relationship2"});
        s.Choice(Wave);
        s.Choice(KeepHouse);
        s.Choice(HideInTheSuitcase);
    }

    static void Wave(Scene& s) {
        s.Outcome("1_1")
            .Me(Happiness, 5)
            .Npc(0, Relationship, 5)
            .Npc(1, Relationship, 5)
            .Bars({"relationship1", "relationship2"});
    }

    static void KeepHouse(Scene& s) {
        // Smarts of 70 put the bar at 30, so rolls up to 30 go badly.
        if (s.Roll() <= 100 - s.Me(Smarts))
            s.Outcome("2_1").Me(Happiness, -10).Bars({"happiness"});
        else
            s.Outcome("2_2").Me(Happiness, 5).Me(Smarts, 5).Me(Stress, -5).Bars({"happiness", "smarts", "stress"});
    }

    static void HideInTheSuitcase(Scene& s) {
        bool isMissed = s.Roll() <= s.Npc(0, Relationship);
        Outcome outcome = s.Outcome(isMissed ? "3_1" : "3_2").Me(Happiness, 5).Bars({"happiness"});
        if (isMissed) outcome.Me(Stress, 5).Bars({"stress"});
        outcome.Npc(0, Relationship, -5).Npc(1, Relationship, -5).Bars({"relationship1", "relationship2"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00004, "AA_FAM_00004");

} // namespace
} // namespace MiniEvents
