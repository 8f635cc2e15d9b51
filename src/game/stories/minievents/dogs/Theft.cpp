#include "game/stories/minievents/dogs/StolenDogScene.h"
#include "game/ui/facade/Model.h"

namespace MiniEvents {
namespace {

/// I looked away for a moment, and the small dog is gone.
class AAConfiguration00031 : public StolenDogScene {
public:
    explicit AAConfiguration00031(std::string id) : StolenDogScene(std::move(id)) {
        RequireDog([](const Dog& dog) { return dog.Size == AnimalSize::Small; });
        On<DogCommunicationResultTrigger>(0.05f, Concerns);
    }

private:
    void Ask(Scene& s) const override {
        Vitora::Model::Instance().SwipeBack(); // from the dog's screen
        s.DogEntity().Put(Components::StolenDogComponent{});
        s.Line(s.Dog().Name);
        s.Choice([](Scene& s) {
            s.Outcome("1_1")
                .Me(Happiness, -30)
                .Me(Stress, 30)
                .Line("result_info_field", s.Dog().Name)
                .Bars({"happiness", "stress"});
        });
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00031, "AA_DOG_00031");

} // namespace
} // namespace MiniEvents
