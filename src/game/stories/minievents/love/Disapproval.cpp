/*
 * Sets a parent with positive Conformity against my partner, whose own is negative. The trigger
 * needs only the partner; CanStart brings in the parent, so that Npc(0) is the partner and Npc(1)
 * the parent in each handler. Ask offers to part, to meet in secret, to stand up for us, or to go
 * on to the story of a dinner with the parents.
 */
#include "game/social/RelationComponents.h"
#include "game/stories/StoryRequests.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// A parent who likes rules has met my partner, who does not.
class AAConfiguration00006 : public MiniEvent {
public:
    explicit AAConfiguration00006(std::string id) : MiniEvent(std::move(id)) {
        On<CommunicationResultTrigger>(0.3f, [](Trigger& t) {
            using enum CommunicationType;
            // WithPartner comes before the first read of Npc(0).
            return t.IsAfter({Chat, Compliment, Gift, Date, SpendTime, Hike, Hitchhiking}) && t.WithPartner() &&
                   t.Npc(0).PersonalRelationship() == Status::SignificantOther && t.AgeIn(18, 22);
        });
        Life(1);
        BackAtHome();
    }

private:
    bool CanStart(Scene& s) const override {
        // The invitation comes last, so nobody is called in when the partner does not fit. A
        // Conformity of exactly 0, on either side, means no quarrel.
        return Adults(s.Me(), s.Npc(0)) && s.Npc(0, Conformity) < 0 && s.InviteFirst([](const Npc& npc) {
            return npc.IsParent() && npc.Parameters->Get(Conformity)->Value() > 0;
        });
    }

    void Ask(Scene& s) const override {
        s.Face(1, Neutral).Bars({"relationship1", "relationship2"});
        s.Choice(EndIt);
        s.Choice(MeetInSecret);
        s.Choice(StandUp);
        s.ChoiceThenStory(ActionReferenceType::DinnerWithParents);
    }

    // No roll: we part, and the parent likes me better by 10.
    static void EndIt(Scene& s) {
        s.Outcome("1_1")
            .Status(0, Status::Ex)
            .Npc(0, Relationship, -20)
            .Npc(0, Happiness, -5)
            .Npc(0, Sympathy, -10)
            .Npc(1, Relationship, 10)
            .Me(Stress, 5)
            .Face(0, ShowApathy);
    }

    static void MeetInSecret(Scene& s) {
        // My stress helps and the parent's Smarts hinder: 40 and 60 make (40 + 100 - 60) / 2 = 40,
        // so a roll of 40 keeps the secret.
        if (s.Roll() <= (s.Me(Stress) + 100 - s.Npc(1, Smarts)) * 0.5f)
            s.Outcome("2_1")
                .Me(Stress, 5)
                .Me(Happiness, 5)
                .Npc(0, Sympathy, 10)
                .Face(0, InLove)
                .Bars({"stress", "sympathy1"});
        else
            s.Outcome("2_2")
                .Me(Happiness, -5)
                .Me(Stress, 10)
                .Npc(1, Relationship, -20)
                .Face(1, Angry)
                .Bars({"relationship2"});
    }

    static void StandUp(Scene& s) {
        // Stress of 30 leaves a bar of 70. Either way my partner's sympathy grows by 5 and the
        // parent's relationship with me drops, by 5 or by 15.
        if (s.Roll() <= 100 - s.Me(Stress))
            s.Outcome("3_1")
                .Me(Stress, -5)
                .Me(Happiness, 5)
                .Npc(0, Sympathy, 5)
                .Npc(1, Relationship, -5)
                .Face(0, Smile)
                .Bars({"relationship2", "relationship1"});
        else
            s.Outcome("3_2")
                .Me(Stress, 10)
                .Npc(0, Relationship, 10)
                .Npc(0, Sympathy, 5)
                .Npc(1, Relationship, -15)
                .Face(0, InLove)
                .Bars({"relationship2", "relationship1"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00006, "AA_ROM_00006");

} // namespace
} // namespace MiniEvents
