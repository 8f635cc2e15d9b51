/*
 * Plays the choice of who travels to a trade fair. Good work sets it off, and the test of job and
 * productivity is made again before the scene starts, because the values may have changed by then.
 * Travelling and sending somebody else have fixed outcomes; only preparing the papers rolls.
 */
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/stories/minievents/work/WorkScene.h"

namespace MiniEvents {
namespace {

/// Somebody has to go to the trade fair.
class AAConfiguration00027 : public WorkScene {
public:
    explicit AAConfiguration00027(std::string id) : WorkScene(std::move(id)) {
        On<WorkHarderActivityResult>(0.3f, [](Trigger& t) { return t.Age() >= 18 && DoesWell(t); });
        Life(2);
        Cooldown(5);
        BackAtHome();
    }

private:
    static bool DoesWell(const Cast& c) {
        // The job is tested for null before its position is read. VIP careers are left out, and a
        // productivity of exactly 50 is enough.
        return c.Job() && !c.Job()->PositionConfiguration->IsVipCareer() && c.Productivity() >= 50;
    }

    // Age is not asked again, since it cannot fall below 18 after the trigger.
    bool CanStart(Scene& s) const override { return s.SettledWithBoss() && DoesWell(s); }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"place"});
        s.Face(0, Neutral).Bars({"productivity", "relationship"});
        s.VideoChoice(Go);
        s.Choice(PrepareThePapers);
        s.Choice(SendAnother);
    }

    static void Go(Scene& s) {
        s.Outcome("1_1").Productivity(15).Me(Happiness, 10).Face(0, Delight).Bars({"productivity", "happiness"});
    }

    static void PrepareThePapers(Scene& s) {
        // Smarts of 70 and stress of 40 give (70 + 60) * 0.5 = 65. Happiness falls by 5 either
        // way.
        if (s.Roll() <= (s.Me(Smarts) + 100 - s.Me(Stress)) * 0.5f)
            s.Outcome("2_1")
                .Me(Happiness, -5)
                .Npc(0, Relationship, 5)
                .Face(0, Smile)
                .Bars({"happiness", "relationship"});
        else
            s.Outcome("2_2").Me(Happiness, -5).Me(Stress, 5).Face(0, Boring).Bars({"happiness", "stress"});
    }

    static void SendAnother(Scene& s) {
        s.Outcome("3_1").Npc(0, Relationship, 5).Me(Stress, -5).Face(0, Displeasure).Bars({"relationship", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00027, "AA_WRK_00027");

} // namespace
} // namespace MiniEvents
