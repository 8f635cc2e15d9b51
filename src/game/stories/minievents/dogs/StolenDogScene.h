#pragma once

#include "game/model/animals/DogComponents.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {

/// One of the three scenes of a theft. Each comes once in a life, and only to a grown-up.
class StolenDogScene : public MiniEvent {
public:
    explicit StolenDogScene(std::string id) : MiniEvent(std::move(id)) { Life(1); }

protected:
    static bool Concerns(Trigger& t) { return t.Age() > 17 && t.HasRequiredDog(); }
    bool CanStart(Scene& s) const override { return s.Age() > 17; }

    static Outcome ComesHome(Scene& s, const std::string& outcome) {
        s.DogEntity().Remove<Components::StolenDogComponent>();
        return s.Outcome(outcome)
            .Dog(Happiness, 20)
            .Me(Happiness, 30)
            .Me(Stress, -30)
            .Bars({"dog_happiness", "happiness", "stress"});
    }
};

} // namespace MiniEvents
