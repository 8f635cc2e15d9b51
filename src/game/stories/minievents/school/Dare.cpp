/*
 * Tests a pupil of 14 to 17 with a dare. CanStart finds somebody to dare me and then a parent, and
 * Ask takes two words from the step and offers three answers. Trying it is rolled on my mood,
 * walking away has a fixed price, and talking them out of it depends on ListensToMe.
 */
#include "game/stories/minievents/school/SchoolScene.h"

namespace MiniEvents {
namespace {

/// Somebody of my age dares me to eat something foolish.
class AAConfiguration00009 : public SchoolScene {
public:
    using SchoolScene::SchoolScene;

private:
    bool CanStart(Scene& s) const override {
        auto mayDareMe = [&me = s.Me()](const Npc& npc) {
            return (npc.IsClassmate(me) || npc.IsFriend()) && LikesMe(npc) && npc.AgeInYears() >= 14 &&
                   npc.AgeInYears() <= 17;
        };
        // The order of the two invitations matters: the one who dares me must be Npc(0), whom the
        // handlers change, so the parent comes second. Without either there is no scene.
        return s.AgeIn(14, 17) && s.InviteFirst(mayDareMe) && s.InviteFirst(&Npc::IsParent);
    }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"drug", "trip"});
        s.Face(0, Funny).Bars({"grades", "relationship1"});
        s.Choice(Try);
        s.Choice(WalkAway);
        s.Choice(TalkThemOutOfIt);
    }

    static void Try(Scene& s) {
        // Stress of 40 and Happiness of 60 give (100 - 40 + 60) / 2 = 60. My health suffers in
        // both endings, by 5 or by 15.
        if (s.Roll() <= (100 - s.Me(Stress) + s.Me(Happiness)) * 0.5f)
            s.Outcome("1_1")
                .Me(Stress, 5)
                .Me(Happiness, 5)
                .Me(Health, -5)
                .Npc(0, Relationship, 10)
                .Face(0, Delight)
                .Bars({"health", "happiness", "relationship1"});
        else
            s.Outcome("1_2")
                .Me(Stress, 5)
                .Me(Happiness, -10)
                .Me(Health, -15)
                .Face(0, Sick)
                .Bars({"health", "happiness", "relationship1"});
    }

    static void WalkAway(Scene& s) {
        s.Outcome("2_1").Me(Stress, -5).Npc(0, Relationship, -10).Face(0, ShowApathy).Bars({"stress", "relationship1"});
    }

    // A gamble beside WalkAway: it wins 10 with them or loses 20, where walking away loses a sure
    // 10.
    static void TalkThemOutOfIt(Scene& s) {
        if (ListensToMe(s))
            s.Outcome("3_1").Me(Stress, -5).Npc(0, Relationship, 10).Face(0, Neutral).Bars({"stress", "relationship1"});
        else
            s.Outcome("3_2")
                .Me(Happiness, -5)
                .Me(Stress, -5)
                .Npc(0, Relationship, -20)
                .Grades(5)
                .Face(0, Sick)
                .Bars({"grades", "stress", "relationship1"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00009, "AA_SCH_00009");

} // namespace
} // namespace MiniEvents
