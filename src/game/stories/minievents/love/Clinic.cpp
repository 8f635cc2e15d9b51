/*
 * Puts an operation to me at my partner's wish: pay and take the risk, watch a video for a sure
 * success, or refuse. Ask reads the words for the operation from the step and draws its price.
 * Operate and the video share GoesWell for the good ending, while refusing is rolled against our
 * relationship and may part us.
 */
#include "game/core/Chance.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// My partner has found a clinic, and has marked a page.
class AAConfiguration00001 : public MiniEvent {
public:
    explicit AAConfiguration00001(std::string id) : MiniEvent(std::move(id)) {
        On<SexCommunicationResult>(0.25f, [](Trigger& t) { return t.WithPartner() && t.Me(Looks) < 60; });
        Life(1);
        AfterYears(1);
    }

private:
    // Stricter than the trigger, which lets Looks up to 59 pass: when the scene starts they must
    // be under 40, and my partner must still be with me.
    bool CanStart(Scene& s) const override { return s.Me(Looks) < 40 && s.WithPartner(); }

    void Ask(Scene& s) const override {
        std::string operation = s.Step().Word("operation_type");
        std::string skill = s.Step().Word("operation_skill");
        // Drawn once and used twice, so that the price on show is the price of the paid choice.
        auto price = static_cast<float>(Chance().Whole(4000, 10000));
        s.Arguments({operation});
        s.Face(0).Line(operation).Line(skill).Price(price).Bars({"looks"});
        s.PaidChoice(price, 2, Operate);
        s.VideoChoice([](Scene& s) { GoesWell(s, "2", 0.6f); });
        s.Choice(KeepMyFace);
    }

    static void Operate(Scene& s) {
        // A roll of 65 still goes well, 66 does not.
        if (s.Roll() <= 65) return GoesWell(s, "1_1", 0.5f);
        float worse = Chance().Real(0.3f, 0.7f);
        s.Outcome("1_2")
            .Npc(0, Relationship, 5)
            .Npc(0, Sympathy, 10)
            .Me(Looks, -4)
            .Me(Happiness, -5)
            .Me(Health, -4)
            .MyFace(Sad)
            .Bars({"relationship_npc", "sympathy_npc"})
            .TwoSidesBar("looks", worse, TwoSidesBarType::Worse);
    }

    // The drawn share goes to the bar alone; Looks rise by 6 whatever it is. As the lower bound of
    // the draw, atLeast must not pass 0.8.
    static void GoesWell(Scene& s, const std::string& outcome, float atLeast) {
        float better = Chance().Real(atLeast, 0.8f);
        s.Outcome(outcome)
            .Npc(0, Relationship, 10)
            .Npc(0, Sympathy, 20)
            .Me(Looks, 6)
            .Me(Happiness, 7)
            .Face(0, InLove)
            .Bars({"relationship_npc", "sympathy_npc"})
            .TwoSidesBar("looks", better, TwoSidesBarType::Better);
    }

    /// The closer we were, the more it hurts, and the likelier it is the end.
    static void KeepMyFace(Scene& s) {
        // At a relationship of 80, a roll of 80 ends it and 81 leaves us together but cooler.
        if (s.Roll() <= s.Npc(0, Relationship))
            s.Outcome("3_1")
                .Status(0, Status::Ex)
                .Npc(0, Relationship, -15)
                .Npc(0, Sympathy, -5)
                .Me(Happiness, -7)
                .MyFace(Sad)
                .Bars({"happiness"});
        else
            s.Outcome("3_2")
                .Npc(0, Relationship, -5)
                .Npc(0, Sympathy, -15)
                .Me(Stress, 5)
                .Face(0, Angry)
                .Bars({"relationship_npc", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00001, "AA_ROM_00001");

} // namespace
} // namespace MiniEvents
