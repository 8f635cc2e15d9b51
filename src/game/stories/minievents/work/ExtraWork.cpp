/*
 * Plays a scene in which the boss asks me to stay longer, with a reason chosen by career. The
 * reason is worked out twice from the same data, once to decide whether the scene can start and
 * once to fill the text, so nothing has to be stored between the two. Each answer then rolls for
 * one of two outcomes.
 */
#include "game/core/text/StringUtils.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/minievents/work/WorkScene.h"

namespace MiniEvents {
namespace {

/// The boss is short of hands, for a reason that fits my trade.
class AAConfiguration00010 : public WorkScene {
public:
    explicit AAConfiguration00010(std::string id) : WorkScene(std::move(id)) {
        On<WorkHarderActivityResult>(
            0.3f, [](Trigger& t) { return t.WithBoss() && t.Age() >= 18 && t.Productivity() >= 40; });
        Life(3);
        Cooldown(5);
        BackAtHome();
    }

private:
    /// The key of the reason; empty for a career that is in no pool.
    static std::string ReasonKey(const Scene& s) {
        // The cast gives null for a step with another kind of configuration. That counts as pool
        // 0, and so as no reason.
        const auto* asset = dynamic_cast<const AutoActivity::ConfigurationSOAA10*>(&s.Step().ConfigurationSO());
        // The pool hangs on the first position of the career's chain, so a promotion along the
        // chain keeps the reason. Pool 2 gives "reason2".
        auto first = SettingsProvider::Get<PositionsSettings>().GetFirstChainPosition(*s.Job()->PositionConfiguration);
        int pool = asset ? asset->PoolOf(first->Id) : 0;
        return pool ? "reason" + std::to_string(pool) : "";
    }

    // ReasonKey dereferences the job, so it is asked only after SettledWithBoss has agreed.
    bool CanStart(Scene& s) const override { return s.SettledWithBoss() && !ReasonKey(s).empty(); }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({ReasonKey(s)});
        s.Face(0, Sad)
            .Bars({"productivity", "relationship"})
            .Line(StringUtils::Argument(s.Me().GetTotalYearsInOrganization(*s.Job()->Organization)).Text);
        s.Choice(Stay);
        s.Choice(GoHome);
    }

    static void Stay(Scene& s) {
        // Stress of 30 leaves a limit of 70. Stress and happiness rise equally in both outcomes;
        // the roll decides on money and productivity.
        if (s.Roll() <= 100 - s.Me(Stress))
            s.Outcome("1_1")
                .Me(Stress, 10)
                .Me(Happiness, 5)
                .Money(1000)
                .Productivity(10)
                .Face(0, Neutral)
                .Bars({"productivity", "stress", "happiness"});
        else
            s.Outcome("1_2")
                .Me(Stress, 10)
                .Me(Happiness, 5)
                .Productivity(-5)
                .Face(0, Displeasure)
                .Bars({"productivity", "stress", "happiness"});
    }

    static void GoHome(Scene& s) {
        // A relationship of 50 gives a limit of 45. Going home costs productivity either way, 5 or
        // 10.
        if (s.Roll() <= s.Npc(0, Relationship) * 0.5f + 20)
            s.Outcome("2_1").Me(Stress, -5).Productivity(-5).Face(0, Displeasure).Bars({"productivity", "stress"});
        else
            s.Outcome("2_2").Me(Stress, 5).Productivity(-10).Face(0, Angry).Bars({"productivity", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00010, "AA_WRK_00010");

} // namespace
} // namespace MiniEvents
