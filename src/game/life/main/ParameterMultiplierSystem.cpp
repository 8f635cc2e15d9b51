/*
 * Gives the character's parameters the multipliers from CommonSettings while hard mode is off. Run
 * skips the work unless the character is not the one it saw last or a HardModeStateChanged has
 * come in, such as the one Menu posts.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/CommonSettings.h"
#include "game/model/parameters/HardMode.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"

using namespace Components;

namespace {

/// What helps the character helps a little more, unless the player chose a hard life.
class ParameterMultiplierSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<HardModeStateChanged>> _changes{this};
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _globalState{this};
    // Weak, so that a former character is not kept alive from here. Once that one is gone, lock()
    // gives null, which differs from any new character.
    std::weak_ptr<Character> _known;

public:
    void Run() override {
        // Must be read before the loop, which destroys the messages so that one change does not
        // bring an update in every Run.
        bool changed = !_changes.Empty();
        for (ecs::Entity change : _changes) change.Destroy();
        ecs::Entity entity = _characters.First();
        if (!entity) return;
        const auto& character = entity.At<CharacterComponent>().Character;
        if (!changed && character == _known.lock()) return;
        _known = character; // a new life, a loaded one or an heir begins with the right ones
        Update(*character);
    }

private:
    void Update(const Character& character) const {
        ecs::Entity state = _globalState.Last();
        bool hardMode = state && state.At<GlobalStateComponent>().HardModeButtonState;
        for (const auto& [type, multiplier] : SettingsProvider::Get<CommonSettings>().CharacterParametersMultiplier)
            if (Parameter* parameter = character.Parameters->Get(type)) {
                if (hardMode)
                    parameter->ResetToDefault();
                else
                    parameter->Multiplier = multiplier;
            }
    }
};
REGISTER_SYSTEM(ParameterMultiplierSystem);

} // namespace
