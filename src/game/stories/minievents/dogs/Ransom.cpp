#include "game/model/animals/DogSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/stories/minievents/dogs/StolenDogScene.h"
#include "game/ui/facade/Model.h"

namespace MiniEvents {
namespace {

/// A note arrives.
class AAConfiguration00032 : public StolenDogScene {
public:
    explicit AAConfiguration00032(std::string id) : StolenDogScene(std::move(id)) {
        RequireStolenDog();
        On<TriggerInteractivityFinished>(1, Concerns);
        BackAtHome();
    }

private:
    static int GetRedemptionPrice(const Dog& dog) {
        int price = 1000;
        if (DogsCommonSettings::IsMixedBreed(dog.Breed)) price += 1000;
        if (dog.AgeInYears() <= 4) price += 500;
        for (const auto& trophy : dog.Trophies) price += 1000 * static_cast<int>(trophy->Type.ChampionshipCup);
        return price;
    }

    void Ask(Scene& s) const override {
        Vitora::Model::Instance().SwipeBack();
        int ransom = GetRedemptionPrice(s.Dog());
        auto price = static_cast<float>(ransom);
        s.Arguments({StringUtils::Format("{0:N0}", {ransom})});
        s.Price(s.Money()).Price(price);
        s.Choice([price](Scene& s) { Pay(s, price); });
        s.Choice([](Scene& s) { s.Outcome("2").Me(Happiness, -10).Bars({"happiness"}); });
        s.Choice(SetATrap);
    }

    static void Pay(Scene& s, float price) {
        if (!s.Wallet().SpendAvailableMoney(price))
            s.Tell("not_enough_money_content");
        else if (s.Draw() < 50)
            s.Outcome("1_2").Me(Happiness, -20).Price("money_info_field_title", s.Money()).Bars({"happiness"});
        else
            ComesHome(s, "1_1")
                .Price("money_info_field_title", s.Money())
                .Line("result_info_field_title", s.Dog().Name);
    }

    static void SetATrap(Scene& s) {
        if (s.Draw() < 30)
            s.Outcome("3_2").Me(Happiness, -10).Bars({"happiness"});
        else
            ComesHome(s, "3_1").Line("result_info_field_title", s.Dog().Name);
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00032, "AA_DOG_00032");

} // namespace
} // namespace MiniEvents
