/*
 * Plays one school event in which a classmate tempts me away from class. The scene looks through
 * the town for the two people it needs, asks a question with three answers, and leaves the rest to
 * the static function behind the chosen answer. That function describes one outcome, after a roll
 * where chance has a say.
 */
#include "game/stories/minievents/school/SchoolScene.h"

namespace MiniEvents {
namespace {

/// A classmate knows something better than the next lesson.
class AAConfiguration00008 : public SchoolScene {
public:
    using SchoolScene::SchoolScene;

private:
    bool CanStart(Scene& s) const override {
        if (!s.AgeIn(10, 17)) return false;
        std::shared_ptr<Npc> parent, rebel;
        for (const auto& npc : s.Town()) {
            if (npc->IsParent()) {
                parent = npc;
                continue;
            }
            // LikesMe wants a relationship above 40, so 40 itself is too little. Conformity has 0
            // in the middle of its scale, so only the lower half counts as a rebel.
            if (npc->IsClassmate(s.Me()) && LikesMe(*npc) && npc->Parameters->Get(Conformity)->Value() < 0) rebel = npc;
            if (!parent || !rebel) continue;
            // The classmate goes first, because Ask, the outcomes and ListensToMe all address them
            // as person 0.
            s.Invite(rebel);
            s.Invite(parent);
            return true;
        }
        return false;
    }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"activity", "discipline"});
        s.Face(0, Funny).Bars({"grades", "relationship1"});
        s.Choice(Go);
        s.Choice(Stay);
        s.Choice(TalkThemRound);
    }

    static void Go(Scene& s) {
        // With grades of 50, a roll of up to 70 ends well. The skipped lesson costs 5 grades
        // either way.
        if (s.Roll() <= s.Grades() + 20)
            s.Outcome("1_1")
                .Me(Stress, -10)
                .Me(Happiness, 10)
                .Grades(-5)
                .Npc(0, Relationship, 10)
                .Status(0, Status::Friend)
                .Face(0, Funny)
                .Bars({"happiness", "grades", "relationship1"});
        else
            s.Outcome("1_2")
                .Me(Stress, 5)
                .Me(Happiness, -5)
                .Grades(-5)
                .Npc(0, Relationship, 5)
                .Face(0, Angry)
                .Bars({"happiness", "grades", "relationship1"});
    }

    static void Stay(Scene& s) {
        s.Outcome("2_1")
            .Me(Stress, 5)
            .Grades(10)
            .Npc(0, Relationship, -5)
            .Face(0, Displeasure)
            .Bars({"grades", "relationship1"});
    }

    static void TalkThemRound(Scene& s) {
        // At a relationship of 60 the limit is 60 * 0.5 + 20 = 50. Grades rise by 10 whatever the
        // roll.
        if (ListensToMe(s))
            s.Outcome("3_1")
                .Me(Stress, 5)
                .Me(Happiness, 5)
                .Grades(10)
                .Npc(0, Relationship, 10)
                .Face(0, Smile)
                .Bars({"grades", "relationship1"});
        else
            s.Outcome("3_2")
                .Me(Happiness, -5)
                .Grades(10)
                .Npc(0, Relationship, -10)
                .Face(0, Displeasure)
                .Bars({"grades", "relationship1"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00008, "AA_SCH_00008");

} // namespace
} // namespace MiniEvents
