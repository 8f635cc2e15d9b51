#include "game/career/Occupations.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/model/assets/Belongings.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// I am grown up and have neither work nor a home of my own. A parent knows somebody.
class AAConfiguration00003 : public MiniEvent {
public:
    explicit AAConfiguration00003(std::string id) : MiniEvent(std::move(id)) {
        On<TriggerAgePlus>(0.3f, [](Trigger& t) {
            return t.HasNpc(0) && t.AgeIn(20, 30) && t.Money() < 5000 && HasNothingToDo(t) &&
                   Belongings::Of(*t.MyEntity().Home(), t.Me().Id, AssetItemType::RealEstate).empty();
        });
        Life(1);
    }

private:
    // Takes a Cast so that both the trigger and the waiting scene can be put to the same test. A
    // part-time job or a place in a gang counts as something to do.
    static bool HasNothingToDo(const Cast& c) {
        return !c.Job() && !c.Education() && !c.Me().CurrentPartTimeOccupations &&
               !c.MyEntity().Has<Components::GangMemberComponent>();
    }
    bool StillFits(const Scene& s) const override { return s.IsFree() && HasNothingToDo(s); }
    // Without a single position Ask would have nothing to make a job from.
    bool CanStart(Scene& s) const override { return !s.Step().ConfigurationSO()._positionConfigurations.empty(); }

    void Ask(Scene& s) const override {
        std::vector<JobPositionFactory::Position> positions;
        for (const PositionRef& position : s.Step().ConfigurationSO()._positionConfigurations)
            positions.push_back(position.Get());
        auto job = JobPositionFactory::TryCreate(s.Me(), positions);
        s.Arguments({job->Name(&s.Me())});
        s.Picture(job->PositionConfiguration->IconSetting)
            .Line(job->Name(&s.Me()))
            .Line(job->Organization->Name())
            .Price(job->Salary);
        // The job is captured by value, because the handler runs after Ask has returned.
        s.Choice([job](Scene& s) { Take(s, job); });
        s.Choice(Refuse);
    }

    static void Take(Scene& s, const JobPositionFactory::Job& job) {
        Occupations::Change(s.MyEntity(), job);
        // Stress of 60 sets the bar at 30: a roll of 29 is a relief, a roll of 30 is not. Without
        // any stress, a roll of 0 or more never is.
        bool isRelief = s.Roll() < s.Me(Stress) * 0.5f;
        job->Productivity->Inc(isRelief ? 10 : -10);
        Outcome outcome = s.Outcome(isRelief ? "1_2" : "1_1");
        outcome.Picture(job->PositionConfiguration->IconSetting)
            .Line("position", job->Name(&s.Me()))
            .Price("salary", job->Salary);
        if (isRelief)
            outcome.Me(Stress, -10).Npc(0, Relationship, 15).Bars({"relationship", "stress"});
        else
            outcome.Me(Stress, 10)
                .Me(Happiness, -10)
                .Npc(0, Relationship, 10)
                .Bars({"relationship", "happiness", "stress"});
    }

    // Refusing costs 10 with the parent and leaves my occupation as it was.
    static void Refuse(Scene& s) {
        s.Outcome("2_1")
            .Me(Stress, 5)
            .Me(Happiness, 5)
            .Npc(0, Relationship, -10)
            .Face(0, Angry)
            .Bars({"relationship", "happiness", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00003, "AA_FAM_00003");

} // namespace
} // namespace MiniEvents
