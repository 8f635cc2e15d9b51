/*
 * Plays an evening with the boss, set off by hard work and told a year later. The same test of the
 * boss's goodwill guards both the trigger and the start, since much can change in between. One
 * answer leads on to a full story; the other two are settled here by a roll.
 */
#include "game/stories/StoryRequests.h"
#include "game/stories/minievents/work/WorkScene.h"

namespace MiniEvents {
namespace {

/// A year after I stayed late, the boss asks me for a drink.
class AAConfiguration00002 : public WorkScene {
public:
    explicit AAConfiguration00002(std::string id) : WorkScene(std::move(id)) {
        On<WorkHarderActivityResult>(0.25f, [](Trigger& t) { return t.AgeIn(18, 65) && t.Job() && BossLikesMe(t); });
        AfterYears(1);
        BackAtHome();
    }

private:
    // WithBoss stands first so that person 0 is read only after it has returned true. A
    // relationship of exactly 40 is enough.
    static bool BossLikesMe(const Cast& c) {
        return c.WithBoss() && Adults(c.Me(), c.Npc(0)) && c.Npc(0, Relationship) >= 40;
    }

    bool CanStart(Scene& s) const override { return s.SettledWithBoss() && BossLikesMe(s); }

    void Ask(Scene& s) const override {
        s.Face(0).Bars({"productivity", "relationship"});
        // This answer goes on in a story of the theme, so the outcomes written here begin with 2.
        s.VideoChoiceThenStory(ActionReferenceType::DrinkingWithBoss);
        s.Choice(OneLemonade);
        s.Choice(AnExcuse);
    }

    static void OneLemonade(Scene& s) {
        // The limit is the mean of both values: 40 and 60 give 50.
        if (s.Roll() <= (s.Npc(0, Relationship) + s.Me(Happiness)) * 0.5f)
            s.Outcome("2_1")
                .Npc(0, Relationship, 10)
                .Productivity(5)
                .Me(Happiness, 5)
                .Bars({"relationship", "productivity", "happiness"});
        else
            s.Outcome("2_2")
                .Npc(0, Relationship, 5)
                .Me(Happiness, -5)
                .Me(Stress, 5)
                .Bars({"relationship", "happiness", "stress"});
    }

    static void AnExcuse(Scene& s) {
        // Here a low roll is the bad one. Stress of 80 makes every roll up to 40 anger the boss.
        if (s.Roll() <= s.Me(Stress) * 0.5f)
            s.Outcome("3_1")
                .Npc(0, Relationship, -10)
                .Productivity(-5)
                .Me(Stress, 5)
                .Face(0, Angry)
                .Bars({"relationship", "productivity", "happiness"});
        else
            s.Outcome("3_2")
                .Npc(0, Relationship, -5)
                .Me(Happiness, -5)
                .Me(Stress, 5)
                .Face(0)
                .Bars({"relationship", "happiness", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00002, "AA_WRK_00002");

} // namespace
} // namespace MiniEvents
