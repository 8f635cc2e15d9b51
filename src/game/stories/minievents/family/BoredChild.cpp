/*
 * Lets a bored child and me choose between building a den, a bought treat and the remote. The
 * trigger follows certain kinds of contact with a child, and CanStart looks at child and money
 * again before Ask puts up the answers. Only the treat depends on a roll and costs money.
 */
#include "game/core/Chance.h"
#include "game/model/money/BankAccount.h"
#include "game/social/RelationComponents.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// We have had a day together, and back at home my child is bored.
class AAConfiguration00005 : public MiniEvent {
public:
    explicit AAConfiguration00005(std::string id) : MiniEvent(std::move(id)) {
        On<CommunicationResultTrigger>(0.3f, [](Trigger& t) {
            using enum CommunicationType;
            // HasNpc(0) must come before the reads of Npc(0). The child's age runs from 4 to 14,
            // both included.
            return t.IsAfter({Chat, Compliment, Gift, SpendTime, Hike, Hitchhiking}) && t.HasNpc(0) &&
                   t.Npc(0).IsKid() && t.Npc(0).AgeInYears() > 3 && t.Npc(0).AgeInYears() <= 14 && t.Money() >= 300 &&
                   t.AgeIn(18, 65);
        });
        Life(1);
        BackAtHome();
    }

private:
    bool CanStart(Scene& s) const override { return s.Npc(0).IsKid() && s.Money() > 300; }

    void Ask(Scene& s) const override {
        s.Face(0).Bars({"relationship1"});
        s.Choice(BuildADen);
        s.Choice(BuyATreat);
        s.Choice(HandOverTheRemote);
    }

    static void BuildADen(Scene& s) {
        s.Outcome("1_1")
            .Me(Happiness, 5)
            .Npc(0, Happiness, 5)
            .Npc(0, Relationship, 10)
            .Face(0, Funny)
            .Bars({"relationship1"});
    }

    static void BuyATreat(Scene& s) {
        // With a relationship of 70, a roll of 70 still pleases and 71 does not.
        bool pleases = s.Roll() <= s.Npc(0, Relationship);
        // Drawn once, so that the sum spent is the sum shown. It stays well under the 300 that
        // CanStart asks for.
        auto price = static_cast<float>(Chance().Whole(80, 221));
        s.Wallet().SpendAvailableMoney(price);
        Outcome outcome = s.Outcome(pleases ? "2_1" : "2_2").Price("price", price).Bars({"happiness", "relationship1"});
        if (pleases)
            outcome.Me(Stress, -5).Npc(0, Relationship, 5).Me(Happiness, 5).Npc(0, Happiness, 5).Face(0, Smile);
        else
            outcome.Npc(0, Relationship, -5).Me(Happiness, -5).Face(0, Sad);
    }

    static void HandOverTheRemote(Scene& s) {
        s.Outcome("3_1").Me(Stress, -5).Npc(0, Relationship, -5).Face(0, Funny).Bars({"relationship1", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00005, "AA_FAM_00005");

} // namespace
} // namespace MiniEvents
