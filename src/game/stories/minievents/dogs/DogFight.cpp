#include "game/core/text/StringUtils.h"
#include "game/model/CommonSettings.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/money/BankAccount.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// Behind the dog show a man offers a fight.
class AAConfiguration00034 : public MiniEvent {
public:
    explicit AAConfiguration00034(std::string id) : MiniEvent(std::move(id)) {
        RequireDog([](const Dog& dog) { return dog.Size == AnimalSize::Large; });
        On<DogCommunicationResultTrigger>(0.3f, [](Trigger& t) {
            return t.Age() >= SettingsProvider::Get<CommonSettings>().Adulthood() &&
                   t.IsAfter(DogCommunicationType::DogExposition) && t.OwnsRequiredDog();
        });
        Life(1);
        BackAtHome();
    }

private:
    static const auto& Stakes(const Scene& s) {
        return dynamic_cast<const AutoActivity::ConfigurationSOAA34&>(s.Step().ConfigurationSO());
    }

    void Ask(Scene& s) const override {
        float draw = s.Draw(), bail = Stakes(s).GetBail(s.Money());
        s.Price(s.Money()).Bars({"dog_health", "dog_happiness", "dog_training"});
        s.Choice([=](Scene& s) { Enter(s, draw, bail); });
        s.Choice([=](Scene& s) { Bet(s, draw, bail); });
        s.Choice([](Scene& s) { s.Outcome("3_1"); });
    }

    static void Enter(Scene& s, float draw, float bail) {
        const auto& stakes = Stakes(s);
        s.Wallet().SpendAvailableMoney(static_cast<float>(stakes._participationFee), true);
        float winChance =
            (s.Dog(Health) + s.Dog(Happiness) + s.Dog(Training)) / static_cast<float>(stakes._winChanceDivideNumber) -
            static_cast<float>(stakes._winChanceSubtractNumber);
        const std::vector<std::string> bars{"happiness_status_bar", "dog_happiness", "dog_training", "dog_health"};
        if (draw < (80 - winChance) * 0.5f)
            s.Outcome("1_2").Me(Happiness, -10).Dog(Happiness, -10).Dog(Training, 5).Dog(Health, -20).Bars(bars);
        else if (draw < winChance)
            Gain(s, "1_1", stakes._dogFightPrice).Dog(Happiness, 10).Dog(Training, 10).Dog(Health, -10).Bars(bars);
        else
            Arrested(s, "1_4", bail);
    }

    static void Bet(Scene& s, float draw, float bail) {
        if (draw >= 60)
            s.Outcome("2_2").Me(Happiness, -10).Bars({"happiness_status_bar"});
        else if (draw >= 20)
            Gain(s, "2_1", Stakes(s)._betPrice).Me(Stress, -5).Bars({"happiness_status_bar", "stress_status_bar"});
        else
            Arrested(s, "2_3", bail);
    }

    static Outcome Gain(Scene& s, const std::string& outcome, int money) {
        return s.Outcome(outcome)
            .Me(Happiness, 10)
            .Money(static_cast<float>(money))
            .Line("money_info_bar", StringUtils::Format(" + {0:N0}", {money}), Currency);
    }

    static void Arrested(Scene& s, const std::string& outcome, float bail) {
        s.Wallet().SpendAvailableMoney(bail, true);
        s.Outcome(outcome)
            .Me(Happiness, -10)
            .Me(Stress, 10)
            .Line("money_info_bar", StringUtils::Format(" - {0:N0}", {bail}), Currency)
            .Bars({"happiness_status_bar", "stress_status_bar"});
    }

    static constexpr const char* Currency = "💲";
};
REGISTER_INTERACTIVITY(AAConfiguration00034, "AA_DOG_00034");

} // namespace
} // namespace MiniEvents
