#include "game/core/Range.h"
#include "game/core/text/StringUtils.h"
#include "game/model/money/BankAccount.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// A race behind a sausage on a string. A content and well-schooled dog sees no need to hurry.
class AAConfiguration00030 : public MiniEvent {
public:
    explicit AAConfiguration00030(std::string id) : MiniEvent(std::move(id)) {
        RequireDog(
            [](const Dog& dog) { return dog.Parameters->Get(Health)->Value() > 70 && dog.Size != AnimalSize::Small; });
        On<TriggerAgePlus>(0.2f, &Trigger::HasRequiredDog);
        Life(1);
    }

private:
    static constexpr float Fee = 500, Prize = 5000;
    const Range SPEED_RANGE{25, 37};

    void Ask(Scene& s) const override {
        int mph = SPEED_RANGE.GetRandom();
        std::string speed = StringUtils::Format(s.Step().Word("speed"), {mph});
        s.Price(Fee).Bars({"dog_health", "dog_happiness", "dog_training"});
        s.Choice([speed](Scene& s) {
            if (PayTheFee(s)) Run(s, speed);
        });
        s.Choice([speed](Scene& s) {
            if (PayTheFee(s)) PushHard(s, speed);
        });
        s.Choice([](Scene& s) { s.Outcome("3_1"); });
    }

    static bool PayTheFee(Scene& s) {
        if (s.Wallet().SpendAvailableMoney(Fee)) return true;
        s.Outcome("2_3");
        return false;
    }

    static float Score(const Scene& s) { return s.Dog(Health) * ((s.Dog(Happiness) + s.Dog(Training)) * 0.5f) / 10; }

    static Outcome Win(Scene& s, const std::string& outcome, const std::string& speed) {
        return s.Outcome(outcome)
            .Dog(Happiness, 10)
            .Me(Happiness, 10)
            .Money(Prize)
            .Line("speed_info_bar", speed)
            .Price("winning_amount_info_bar", Prize);
    }

    static void Run(Scene& s, const std::string& speed) {
        if (Score(s) < s.Draw())
            Win(s, "1_1", speed).Bars({"dog_happiness", "happiness"});
        else if (95 - Score(s) < s.Draw())
            s.Outcome("1_2")
                .Dog(Happiness, 5)
                .Me(Happiness, -5)
                .Line("speed_info_bar", speed)
                .Bars({"dog_happiness", "happiness"});
        else
            s.Outcome("1_3").Dog(Health, -20).Me(Stress, 10).Bars({"dog_health", "stress"});
    }

    static void PushHard(Scene& s, const std::string& speed) {
        Outcome outcome = Score(s) + 30 < s.Draw()
                              ? Win(s, "2_1", speed).Dog(Health, -10)
                              : s.Outcome("2_2").Dog(Health, -40).Dog(Happiness, -10).Me(Stress, 15);
        outcome.Bars({"dog_health", "dog_happiness", "happiness"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00030, "AA_DOG_00030");

} // namespace
} // namespace MiniEvents
