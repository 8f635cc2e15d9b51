#include "game/core/Chance.h"
#include "game/model/animals/DogCommunicationType.h"
#include "game/model/animals/DogSettings.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// On a trip, a photographer asks what breed that is.
class AAConfiguration00029 : public MiniEvent {
public:
    explicit AAConfiguration00029(std::string id) : MiniEvent(std::move(id)) {
        RequireDog([](const Dog& dog) { return DogsCommonSettings::IsMixedBreed(dog.Breed); });
        On<DogCommunicationResultTrigger>(0.5f, [](Trigger& t) {
            return t.Age() > 17 && t.IsAfter(DogCommunicationType::TravelWithDog) && t.HasRequiredDog();
        });
        Life(3);
    }

private:
    bool CanStart(Scene& s) const override { return s.Age() > 17; }

    void Ask(Scene& s) const override {
        auto fee = static_cast<float>(Chance().Whole(1500, 2000));
        s.Price(s.Money());
        s.Choice(PoseForFree);
        s.Choice([fee](Scene& s) {
            s.Outcome("2").Dog(Happiness, 5).Me(Happiness, 5).Money(fee).Bars({"dog_happiness", "happiness"});
        });
        s.Choice([](Scene& s) { s.Outcome("3"); });
    }

    static void PoseForFree(Scene& s) {
        if (s.Draw() > 65)
            s.Outcome("1_1").Dog(Happiness, 5).Me(Happiness, 5).Bars({"dog_happiness", "happiness"});
        else
            s.Outcome("1_2")
                .Dog(Happiness, -5)
                .Me(Happiness, -5)
                .Me(Stress, 5)
                .Bars({"dog_happiness", "happiness", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00029, "AA_DOG_00029");

} // namespace
} // namespace MiniEvents
