#include "game/model/animals/DogCommunicationType.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// On a trip, a dog that has learned little sees something that runs.
class AAConfiguration00028 : public MiniEvent {
public:
    explicit AAConfiguration00028(std::string id) : MiniEvent(std::move(id)) {
        RequireDog([](const Dog& dog) { return dog.Parameters->Get(Training)->Value() < 50; });
        On<DogCommunicationResultTrigger>(0.3f, [](Trigger& t) {
            return t.Age() > 15 && t.IsAfter(DogCommunicationType::TravelWithDog) && t.HasRequiredDog();
        });
        Life(3);
    }

private:
    bool CanStart(Scene& s) const override { return s.Age() > 15; }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"animal"});
        s.Bars({"dog_training"});
        s.Choice(HoldOn);
        s.Choice(CallItBack);
    }

    /// Who is too weak to hold it gets a run out of it.
    static void HoldOn(Scene& s) {
        if (s.Me(SkillType::Physical) < s.Draw())
            s.Outcome("1_1").Dog(Happiness, 10).Me(Happiness, 5).Bars({"dog_happiness", "happiness"});
        else
            s.Outcome("1_2").Dog(Happiness, -10).Me(Stress, 5).Bars({"dog_happiness", "stress"});
    }

    static void CallItBack(Scene& s) {
        if (s.Dog(Training) < s.Draw())
            s.Outcome("2_1").Dog(Training, 5).Me(Happiness, 5).Bars({"dog_training", "happiness"});
        else if (90 - s.Dog(Training) < s.Draw())
            s.Outcome("2_2").Dog(Happiness, -10).Me(Stress, 10).Bars({"dog_happiness", "stress"});
        else
            s.Outcome("2_3").Dog(Health, -50).Me(Stress, 30).Bars({"dog_health", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00028, "AA_DOG_00028");

} // namespace
} // namespace MiniEvents
