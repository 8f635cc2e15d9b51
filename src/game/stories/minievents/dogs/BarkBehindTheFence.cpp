#include "game/stories/minievents/dogs/StolenDogScene.h"

namespace MiniEvents {
namespace {

/// I know that bark.
class AAConfiguration00033 : public StolenDogScene {
public:
    explicit AAConfiguration00033(std::string id) : StolenDogScene(std::move(id)) {
        RequireStolenDog();
        On<TriggerAgePlus>(1, Concerns);
    }

private:
    void Ask(Scene& s) const override {
        s.Bars({"physical"});
        s.Choice(Climb);
        s.VideoChoice([](Scene& s) { ComesHome(s, "2").Line("get_back_dog_info_field", s.Dog().Name); });
    }

    /// The thin one fits through the fence.
    static void Climb(Scene& s) {
        if (s.Me(SkillType::Physical) < s.Draw())
            ComesHome(s, "1_1");
        else
            s.Outcome("1_2").Me(Happiness, -30).Me(Stress, 20).Bars({"happiness", "stress"});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00033, "AA_DOG_00033");

} // namespace
} // namespace MiniEvents
