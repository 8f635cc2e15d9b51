/*
 * Defines a robbery scene with four choices. Three of them roll against stress or physical skill,
 * and the last, offered as a video choice, always ends well. The outcomes share two helpers:
 * Robbed takes a fifth of the money and shows the loss, and Hurt does the same and adds an injury.
 */
#include "game/model/money/BankAccount.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// I walk home alone, and somebody wants my card and its number.
class AAConfiguration00015 : public MiniEvent {
public:
    explicit AAConfiguration00015(std::string id) : MiniEvent(std::move(id)) {
        // The age must be above 25; 25 itself does not qualify.
        On<TriggerAgePlus>(0.02f, [](Trigger& t) { return t.Age() > 25; });
        Life(1);
    }

private:
    // A cast to a reference throws std::bad_cast if the step has another kind of configuration
    // object.
    static const auto& Pictures(const Scene& s) {
        return dynamic_cast<const AutoActivity::ConfigurationSOAA15&>(s.Step().ConfigurationSO());
    }

    bool CanStart(Scene& s) const override {
        // The whole town is searched, not just those in the scene, so having a partner anywhere
        // rules it out.
        auto walksWithMe = [](const auto& npc) {
            return npc->PersonalRelationship() == Status::SignificantOther ||
                   npc->PersonalRelationship() == Status::Partner;
        };
        return std::ranges::none_of(s.Town(), walksWithMe) && s.Money() >= 3000;
    }

    void Ask(Scene& s) const override {
        s.Picture(Pictures(s).SeekAJob()).Price(s.Money()).Bars({"health", "stress"});
        s.Choice(Scream);
        s.Choice(HandItOver);
        s.Choice(Fight);
        s.VideoChoice(CallThePolice);
    }

    static void Scream(Scene& s) {
        // Stress helps here: at 70 a roll up to 70 succeeds, while at 10 the scream mostly fails.
        if (s.Roll() <= s.Me(Stress))
            s.Outcome("1_1").Me(Stress, 5).Picture(Pictures(s).EnemyIcon()).Bars({"stress"});
        else
            Hurt(s, "1_2", 10);
    }

    static void HandItOver(Scene& s) {
        // The reverse of Scream: at a stress of 70 only a roll up to 30 avoids the injury.
        if (s.Roll() <= 100 - s.Me(Stress))
            Robbed(s, "2_1").Me(Stress, -5);
        else
            Hurt(s, "2_2", 10);
    }

    static void Fight(Scene& s) {
        if (s.Roll() <= s.Me(SkillType::Physical))
            Robbed(s, "3_1").Me(Stress, 5);
        else
            Hurt(s, "3_2", 20);
    }

    static void CallThePolice(Scene& s) {
        s.Outcome("4_1")
            .Me(Happiness, 20)
            .Me(Stress, -20)
            .Picture(Pictures(s).CriminalCharges())
            .Bars({"stress", "happiness"});
    }

    static Outcome Robbed(Scene& s, const std::string& outcome) {
        // Taken before the money is spent, so the popup names the sum that was lost: 3000 gives
        // 600.
        float fifth = 0.2f * s.Money();
        s.Wallet().SpendAvailableMoney(fifth);
        return s.Outcome(outcome).Picture(Pictures(s).SeekAJob()).Price("money_stolen", fifth).Bars({"stress"});
    }

    static void Hurt(Scene& s, const std::string& outcome, float injury) {
        // An injury comes on top of the theft. After a failed Fight health falls by 20, stress
        // rises by 10 and a fifth of the money is gone.
        Robbed(s, outcome).Me(Health, -injury).Me(Stress, 10).Bars({"health"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00015, "AA_RND_00015");

} // namespace
} // namespace MiniEvents
