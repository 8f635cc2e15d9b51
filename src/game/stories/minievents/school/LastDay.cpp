/*
 * Closes my school years at 18 with a report and four answers. The report comes from the last
 * entry in my occupation history; the prom leads on to a story of its own, and the speech and the
 * quiz are rolled. Both of those end in Shine or Flop, which differ only in outcome text and face.
 */
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Productivity.h"
#include "game/stories/StoryRequests.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// The last day of school.
class AAConfiguration00018 : public MiniEvent {
public:
    explicit AAConfiguration00018(std::string id) : MiniEvent(std::move(id)) {
        On<TriggerAgePlus>(1, [](Trigger& t) {
            if (t.Age() == 18) t.SendNpcsAway();
            return t.Age() == 18;
        });
    }

private:
    void Ask(Scene& s) const override {
        s.MyFace(Neutral).Line(Report(s));
        s.VideoChoiceThenStory(ActionReferenceType::CoolKidsProm);
        s.Choice(GiveASpeech);
        s.Choice(JoinTheQuiz);
        s.Choice([](Scene& s) { s.Outcome("4_1").Me(Stress, 5).MyFace(Boring).Bars({"stress"}); });
    }

    /// Empty unless the last thing I did was to learn.
    static std::string Report(const Scene& s) {
        const auto& history = s.Me().OccupationHistory;
        // Last is not asked of an empty history, and the cast gives null when the last occupation
        // was no education.
        auto school = history.Empty() ? nullptr : std::dynamic_pointer_cast<EducationService>(history.Last().first);
        if (!school) return {};
        float grades = school->Productivity->Value();
        // Each bound belongs to the better mark: 75 is still "gpa_a", 50 still "gpa_b".
        return s.Step().Word(grades >= 75 ? "gpa_a" : grades >= 50 ? "gpa_b" : grades >= 25 ? "gpa_c" : "gpa_d");
    }

    static void GiveASpeech(Scene& s) {
        // Smarts of 60 and stress of 40 make a bar of 60.
        if (s.Roll() <= (s.Me(Smarts) + 100 - s.Me(Stress)) * 0.5f)
            Shine(s, "2_1", Funny);
        else
            Flop(s, "2_2", Indifference);
    }

    static void JoinTheQuiz(Scene& s) {
        // Stress plays no part here, unlike in the speech.
        if (s.Roll() <= s.Me(Smarts))
            Shine(s, "3_1", Amazing);
        else
            Flop(s, "3_2", ShowApathy);
    }

    static void Shine(Scene& s, const std::string& outcome, Emotion face) {
        s.Outcome(outcome).Me(Happiness, 5).Me(Stress, -5).MyFace(face).Bars({"happiness", "stress"});
    }

    static void Flop(Scene& s, const std::string& outcome, Emotion face) {
        s.Outcome(outcome).Me(Happiness, -5).Me(Stress, 5).MyFace(face).Bars({"happiness", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00018, "AA_SCH_00018");

} // namespace
} // namespace MiniEvents
