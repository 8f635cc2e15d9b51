/*
 * Moves a character's happiness, smarts and looks when an entity with NextWorldDateIteration is
 * present. The systems share the loop in Run, and each supplies its own Drift. Smarts and looks
 * decline only after the value has stood still for some years. As each set dates the parameter,
 * other events and the drift itself start that wait anew.
 */
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"

#include <algorithm>
#include <array>

using namespace Components;

// How the character drifts from year to year when nothing else happens.

namespace {

class YearlyDrift : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    void Run() final {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters) Drift(*entity.At<CharacterComponent>().Character);
    }

protected:
    virtual void Drift(Character& character) = 0;

    static float Draw(float from, float to) { return engine::Single<engine::Random>().Real(from, to); }
    static int YearsUnchanged(const Parameter& parameter) {
        return WorldDateModule::CurrentDate().TotalYears() - parameter.LastChange.TotalYears();
    }
};

class CharacterHappiness : public YearlyDrift {
    void Drift(Character& character) override {
        Parameter *happiness = character.Parameters->Get(ParameterType::Happiness),
                  *stress = character.Parameters->Get(ParameterType::Stress);
        if (!happiness) return;
        // Only a stress of exactly 100 costs happiness; at 99 it still rises.
        if (stress && stress->Value() == 100)
            happiness->Dec(10);
        else
            happiness->Inc(Draw(1, 5));
    }
};

class CharacterSmarts : public YearlyDrift {
    void Drift(Character& character) override {
        Parameter* smarts = character.Parameters->Get(ParameterType::Smarts);
        // More than 4 means five years at the earliest. The decrease dates the parameter, so the
        // next one is again at least five years off.
        if (smarts && YearsUnchanged(*smarts) > 4) smarts->Dec(Draw(0, 1));
    }
};

class CharacterLooks : public YearlyDrift {
    void Drift(Character& character) override {
        static constexpr std::array Milestones{3, 7, 14, 18, 30, 60};
        Parameter* looks = character.Parameters->Get(ParameterType::Looks);
        if (!looks) return;
        // The draw can be negative, so looks may also fall at these ages. Either way the parameter
        // is dated, which holds the ordinary decline back until three years later.
        if (std::ranges::find(Milestones, character.AgeInYears()) != Milestones.end())
            looks->Inc(Draw(-10, 20));
        else if (YearsUnchanged(*looks) > 2)
            looks->Dec(Draw(1, 5));
    }
};

REGISTER_SYSTEM(CharacterHappiness);
REGISTER_SYSTEM(CharacterSmarts);
REGISTER_SYSTEM(CharacterLooks);

} // namespace
