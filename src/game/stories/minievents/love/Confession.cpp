/*
 * Brings a friend's confession after my reassignment. CanStart looks for a suitable friend, who is
 * then the Npc(0) of the whole scene, and Ask offers three answers. Two of them, saying yes and
 * staying friends, hang on the same roll in FriendshipBearsIt; laughing it off ends the friendship
 * without a roll.
 */
#include "game/core/text/StringUtils.h"
#include "game/model/person/MayCourt.h"
#include "game/social/Marriage.h"
#include "game/social/requests/ReadyToAskOut.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// Now that I live as who I am, a friend has something to say.
class AAConfiguration00012 : public MiniEvent {
public:
    explicit AAConfiguration00012(std::string id) : MiniEvent(std::move(id)) {
        On<GenderReassignmentActivityResult>(0.6f, [](Trigger& t) { return Adults(t.Me()) && t.AgeIn(18, 30); });
        Life(1);
    }

private:
    bool CanStart(Scene& s) const override {
        // The trigger asks nothing about the friend, so this search decides whether there is a
        // scene at all. Being married rules it out before anybody is invited.
        return !IsMarried() && s.InviteFirst([&me = s.Me()](const Npc& npc) {
            // Must match exactly: a friend of my own gender has to be Homosexual, one of another
            // gender Straight.
            Sexuality drawnToMe = npc.Gender == me.Gender ? Sexuality::Homosexual : Sexuality::Straight;
            return npc.IsFriend() && MayCourt(me, npc) && npc.Parameters->Get(Sympathy)->Value() > 40 &&
                   npc.Sexuality == drawnToMe;
        });
    }

    void Ask(Scene& s) const override {
        s.Face(0, Dreaming).Bars({"relationship1", "sympathy1"}).Line(s.Npc(0).PersonalRelationshipStatus());
        s.Choice(MeToo);
        s.Choice(AsAFriend);
        s.Choice(LaughItOff);
    }

    // The bar is the mean of both values: a relationship of 60 and sympathy of 50 make 55, and a
    // roll of 55 still holds.
    static bool FriendshipBearsIt(Scene& s) { return s.Roll() <= (s.Npc(0, Relationship) + s.Npc(0, Sympathy)) * 0.5f; }

    static void MeToo(Scene& s) {
        if (FriendshipBearsIt(s)) {
            s.Outcome("1_1")
                .Me(Happiness, 10)
                .Me(Stress, -5)
                .Npc(0, Happiness, 20)
                .Npc(0, Relationship, 10)
                .Npc(0, Sympathy, 10)
                .Face(0, InLove)
                .Bars({"happiness", "relationship1", "sympathy1"});
            // Only this ending leaves the mark on the friend, and only if there is an entity to
            // carry it.
            if (ecs::Entity friendOfMine = s.NpcEntity(0)) friendOfMine.Put(Components::ReadyToAskOut{});
        } else {
            s.Outcome("1_2")
                .Me(Happiness, 10)
                .Me(Stress, -5)
                .Status(0, Status::None)
                .Face(0, Tired)
                .Bars({"happiness", "stress"});
        }
    }

    // Even when the friendship lasts, it loses 10 and the friend is sadder by 20.
    static void AsAFriend(Scene& s) {
        if (FriendshipBearsIt(s))
            s.Outcome("2_1")
                .Npc(0, Happiness, -20)
                .Npc(0, Relationship, -10)
                .Me(Stress, -5)
                .Face(0, Sad)
                .Bars({"stress", "relationship1"});
        else
            s.Outcome("2_2").Status(0, Status::None).Me(Happiness, -5).Face(0, Crying).Bars({"happiness"});
    }

    static void LaughItOff(Scene& s) {
        s.Outcome("3_1")
            .Status(0, Status::None)
            .Me(Stress, -5)
            .Npc(0, Happiness, -20)
            .Npc(0, Relationship, -10)
            .Me(Stress, -5)
            .Face(0, Laugh)
            .Bars({"stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00012, "AA_FRI_00012");

} // namespace
} // namespace MiniEvents
