/*
 * Plays the end of a long working life: an older worker whose productivity has dropped may leave
 * with severance or prove their worth. Leaving changes the occupation at once, while a failed
 * proof puts a dismissal request on my entity for others to handle. Figures from the old job are
 * therefore read before an answer changes anything.
 */
#include "game/career/CareerRequests.h"
#include "game/career/Occupations.h"
#include "game/core/text/Money.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/stories/minievents/work/WorkScene.h"

namespace MiniEvents {
namespace {

/// I have grown old and slow in my job, and there is talk of a cake. The boss has no fixed place among its NPCs.
class AAConfiguration00016 : public WorkScene {
public:
    explicit AAConfiguration00016(std::string id) : WorkScene(std::move(id)) {
        // Job is tested before YearsHere, which dereferences it.
        On<TriggerAgePlus>(
            0.25f, [](Trigger& t) { return t.Age() >= 65 && t.Job() && YearsHere(t) >= 3 && t.Productivity() < 55; });
        Life(3);
        Cooldown(3);
    }

private:
    static float YearsHere(const Cast& c) { return c.Me().GetTotalYearsInOrganization(*c.Job()->Organization); }

    bool CanStart(Scene& s) const override { return s.InviteFirst(&Npc::IsBoss); }

    void Ask(Scene& s) const override {
        float salary = s.Job()->Salary;
        s.ArgumentsFrom({"ritual"});
        s.MyFace(Neutral)
            .Line(StringUtils::Argument(YearsHere(s)).Text)
            .Line(SumOfMoney(salary))
            .Bars({"productivity"});
        // The salary is captured as a number, because the job it came from may be gone when Leave
        // describes its outcome. A salary of 3000 gives 1500.
        s.Choice([salary](Scene& s) { Leave(s, salary * 0.5f); });
        s.VideoChoice(ShowThem);
    }

    static void Leave(Scene& s, float severance) {
        Occupations::Change(s.MyEntity());
        s.Outcome("1_1")
            .Me(Happiness, 10)
            .Me(Stress, -10)
            .Money(severance)
            .MyFace(Smile)
            .Line("severance", SumOfMoney(severance))
            .Bars({"happiness", "stress"});
    }

    static void ShowThem(Scene& s) {
        // Kept from before the change, so that the bar can be given the old productivity although
        // the outcome adds 5.
        float before = s.Productivity();
        // The mean of health, productivity and calm: 60, 50 and a stress of 40 give (60 + 50 + 60)
        // / 3, about 56.7.
        if (s.Roll() <= (s.Me(Health) + before + 100 - s.Me(Stress)) / 3) {
            s.Outcome("2_1")
                .Me(Happiness, 5)
                .Me(Stress, 5)
                .Productivity(5)
                .MyFace(Smile)
                .Bar("productivity", MathUtils::NormalizedValue(before))
                .Bars({"happiness", "stress"});
        } else {
            s.MyEntity().Put(Components::BossDismissalRequest{CommonText("ocupation_fired_popup_content_aa16")});
            s.Outcome("2_2").Me(Happiness, -5).Me(Stress, 10).MyFace(Angry).Bars({"happiness", "stress"});
        }
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00016, "AA_WRK_00016");

} // namespace
} // namespace MiniEvents
