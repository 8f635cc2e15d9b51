/*
 * Brings an old betrayal to light and lets me answer for it. The hook-up sets the scene going with
 * a chance taken from the partner's character, and a year later CanStart checks that we are
 * together and that a cheating is still open. Ask closes it before it offers the answers. Begging
 * may save us, blaming and admitting end it, and the video mends it.
 */
#include "game/social/romance/Couple.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// A year after my night with somebody else, my partner knows.
class AAConfiguration00007 : public MiniEvent {
public:
    explicit AAConfiguration00007(std::string id) : MiniEvent(std::move(id)) {
        On<HookUpActivityResult>(Suspicion, [](Trigger& t) { return t.HasNpc(0) && Adults(t.Me(), t.Npc(0)); });
        Life(1);
        AfterYears(1);
    }

private:
    // Normalized values of 0.8 and 0.4 give a chance of 0.3. It tests for Npc(0) itself, so it
    // does not rely on the condition beside it having run first.
    static float Suspicion(Trigger& t) {
        if (!t.HasNpc(0)) return 0;
        const auto& partner = *t.Npc(0).Parameters;
        return (partner.Get(Smarts)->NormalizedValue() + partner.Get(Crazy)->NormalizedValue()) * 0.25f;
    }

    bool CanStart(Scene& s) const override { return s.WithPartner() && Open(s); }

    /// The same night is not found out twice.
    static std::shared_ptr<Cheating> Open(const Scene& s) { return Couple::OpenCheating(s.Me(), s.Npc(0).Id); }

    void Ask(Scene& s) const override {
        if (auto night = Open(s)) night->Forgiven = true;
        s.Face(0, Angry).Bars({"sympathy1", "relationship1"});
        s.Choice(Beg);
        s.Choice(Blame);
        s.Choice(AdmitAndGo);
        s.VideoChoice(PutItRight);
    }

    static void Beg(Scene& s) {
        // A quarter of the sum, not the mean: 80 and 60 give a bar of 35.
        if (s.Roll() <= (s.Npc(0, Sympathy) + s.Npc(0, Relationship)) * 0.25f)
            s.Outcome("1_1")
                .Me(Stress, 10)
                .Me(Happiness, 5)
                .Npc(0, Relationship, -15)
                .Face(0, Neutral)
                .Bars({"relationship1", "stress", "happiness"});
        else
            s.Outcome("1_2")
                .Status(0, Status::Ex)
                .Me(Stress, 5)
                .Me(Happiness, -15)
                .Face(0, Sad)
                .Bars({"stress", "happiness"});
    }

    static void Blame(Scene& s) {
        // We part before the roll, so both endings are a break-up; the roll only settles how we
        // take it. Smarts of 70 and stress of 30 put the bar at 70.
        Couple::Part(s.Npc(0), Status::Ex, MarriageBrokeUpReason::CharacterDesire);
        if (s.Roll() <= (s.Me(Smarts) + 100 - s.Me(Stress)) * 0.5f)
            s.Outcome("2_1").Me(Stress, -10).Npc(0, Happiness, -5).Face(0, Shame).Bars({"stress"});
        else
            s.Outcome("2_2")
                .Me(Stress, 10)
                .Me(Happiness, -10)
                .Npc(0, Relationship, -10)
                .Face(0, Angry)
                .Bars({"stress", "happiness"});
    }

    static void AdmitAndGo(Scene& s) {
        // First: a marriage that still stands might end a second time, of the loss.
        Couple::Part(s.Npc(0), Status::Ex, MarriageBrokeUpReason::CharacterDesire);
        s.Outcome("3_1")
            .Me(Stress, -5)
            .Me(Happiness, -10)
            .Npc(0, Relationship, -10)
            .Face(0, Sad)
            .Bars({"stress", "happiness"});
    }

    // Neither status nor marriage is touched, so we stay together.
    static void PutItRight(Scene& s) {
        s.Outcome("4_1")
            .Me(Stress, -10)
            .Me(Happiness, 10)
            .Npc(0, Happiness, 10)
            .Npc(0, Relationship, 10)
            .Face(0, Delight)
            .Bars({"relationship1", "stress", "happiness"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00007, "AA_ROM_00007");

} // namespace
} // namespace MiniEvents
