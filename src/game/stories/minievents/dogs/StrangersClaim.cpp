/*
 * Plays a dispute over a dog in two steps. Ask offers four answers: sell, hear the man out, drag
 * the dog away, or watch a video and see him off. Hearing him out leads to the inner step set up
 * in the constructor, where HearHimOut adds a money slider and two more answers. Apart from that
 * one, each answer runs a static handler that picks an outcome and hangs its effects on it.
 */
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// A stranger says that my young dog is his, and calls it by another name.
class AAConfiguration00035 : public MiniEvent {
public:
    explicit AAConfiguration00035(std::string id) : MiniEvent(std::move(id)) {
        RequireDog([](const Dog& dog) { return dog.AgeInYears() <= 4 && dog.Size != AnimalSize::Large; });
        On<TriggerAgePlus>(0.1f, [](Trigger& t) { return t.Age() > 17 && t.HasRequiredDog(); });
        Life(1);
        InnerStep("AA_DOG_00036", HearHimOut);
    }

private:
    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"name"});
        s.Price(s.Money());
        s.Choice(Sell);
        s.ChoiceThenStep(0);
        s.Choice(DragTheDogAway);
        s.VideoChoice(SeeHimOff);
    }

    /// The smarter I am, the sooner I see his point, and the less I ask.
    static void Sell(Scene& s) {
        // With Smarts at 70 the bar is 30: a draw of 31 brings 1000, a draw of 30 still brings
        // 3000.
        bool isCheap = 100 - s.Me(Smarts) < s.Draw();
        float price = isCheap ? 1000 : 3000;
        s.Outcome(isCheap ? "1_1" : "1_2")
            .Me(Happiness, isCheap ? -10 : -5)
            .Money(price)
            .Line("sold_info_field", s.Dog().Name)
            .Price("money_info_field", price)
            .Bars({"happiness"});
        // Stays after the outcome, which still reads the dog's name.
        std::erase(s.Me().AnimalsIds, s.Dog().Id);
    }

    static void DragTheDogAway(Scene& s) {
        s.Outcome(s.Draw() > 50 ? "3_1" : "3_2")
            .Dog(Happiness, -10)
            .Me(Happiness, -5)
            .Bars({"dog_happiness", "happiness"});
    }

    static void SeeHimOff(Scene& s) {
        s.Outcome("4_1")
            .Dog(Happiness, -15)
            .Me(Happiness, 10)
            .Me(Stress, -10)
            .Bars({"dog_happiness", "happiness", "stress"});
    }

    // The bounds count steps, not money: 20 steps of 20 make 400, the floor that AskAGift uses.
    static constexpr int LeastSteps = 20, MostSteps = 100, MoneyStep = 20;

    static void HearHimOut(Scene& s) {
        s.Slider(AutoActivity::MoneySlider(LeastSteps, MostSteps, MoneyStep));
        s.Choice(SendHimAway);
        s.Choice(AskAGift);
    }

    static void SendHimAway(Scene& s) {
        if (s.Draw() > 50)
            s.Outcome("2_1").Me(Happiness, 10).Me(Stress, -5).Bars({"stress", "happiness"});
        else
            s.Outcome("2_2").Me(Happiness, -10).Bars({"happiness"});
    }

    /// The money goes to the shelter. Any sum is enough to make my year.
    static void AskAGift(Scene& s) {
        int gift = std::max(s.Step().StartPopup().GetSliderValue(0), LeastSteps * MoneyStep);
        // A gift of 400 gives joy 202 and takes 101 of stress. The gift is only shown as a price;
        // my own money is not changed here.
        int joy = gift / 2 + 2;
        s.Outcome("2_3")
            .Me(Happiness, static_cast<float>(joy))
            .Me(Stress, static_cast<float>(-(joy / 2)))
            .Price("money_info_bar", static_cast<float>(gift))
            .Bars({"stress", "happiness"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00035, "AA_DOG_00035");

} // namespace
} // namespace MiniEvents
