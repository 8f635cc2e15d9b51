/*
 * Puts the player's character into the world. Run first turns NPC entities with a conversion
 * request into characters and then hands over to FollowWorlds of the base class; Generate builds
 * the character of a new world and Clear removes it. The CharacterComponent, ParametersComponent
 * and PersonComponent of an entity point to one and the same Character, so a change through one is
 * seen through the others. Generate reads the location entities of its world, so they have to be
 * there before it runs.
 */
#include "game/career/OrganizationComponents.h"
#include "game/career/ScheduleSettings.h"
#include "game/economy/BankAccount.h"
#include "game/health/HealthComponents.h"
#include "game/model/RoleComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/creation/CreationSystem.h"
#include "game/model/creation/WorldGenerator.h"

using namespace Components;

namespace {

/// The player's character: born into a new world, taken out of a save, or an heir who takes over.
class CharacterCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterOverrides>> _overrides{this};
    ecs::Filter<ecs::Inc<NpcComponent, ConvertToCharacterRequest>> _heirs{this};

public:
    void Run() override {
        for (ecs::Entity entity : _heirs) BecomeCharacter(entity);
        FollowWorlds();
    }

private:
    /// The entity keeps all else that it carries.
    static void BecomeCharacter(ecs::Entity entity) {
        auto& request = entity.At<ConvertToCharacterRequest>();
        // The request stays on the entity, so the flag is set and tested in one step: a second
        // call for the same request ends here.
        if (std::exchange(request.Finished, true)) return;
        auto character = request.Character;
        // A copy, because the NpcComponent that holds the id is removed below.
        std::string worldId = entity.At<NpcComponent>().WorldId;
        entity.GetOrAdd<ParametersComponent>().ParametersOwner = character;
        entity.GetOrAdd<PersonComponent>().Person = character;
        entity.Put(DynastyStarted{});
        entity.Put(CharacterComponent{worldId, character});
        entity.Remove<SimulatableNpcComponent>();
        // Without this component the entity no longer matches _heirs.
        entity.Remove<NpcComponent>();

        if (const auto& occupation = character->CurrentOccupation) {
            if (occupation->Organization) occupation->Organization->MoveServiceInDefaultGroup(occupation);
            const auto& schedule = SettingsProvider::Get<ScheduleSettings>();
            if (dynamic_cast<const SimpleWorkService*>(occupation.get()))
                occupation->SetHoursPerWeek(
                    schedule.HoursInWeeks.at(static_cast<std::size_t>(schedule.DefaultHoursInWeekIndex)).Hours);
        }
        // The old balance is read before the pointer is replaced: a wallet with 250 gets a new
        // account opened with 250, an empty one starts at 0.
        auto& wallet = entity.GetOrAdd<Wallet>();
        wallet.Money = std::make_shared<BankAccount>(wallet.Money ? wallet.Money->Value() : 0.f, 0.f);
    }

    void Generate(const std::string& worldId) override {
        auto character = WorldGenerator::GenerateCharacter(WorldDateModule::CurrentDate());
        SetCharacterOverrides(*character);
        for (ecs::Entity entity : _locations) {
            const auto& place = entity.At<LocationComponent>();
            if (place.WorldId != worldId) continue;
            // With several locations in the world the last one visited becomes birthplace and
            // current location, while each of them becomes available.
            character->BirthLocation = place.Location;
            character->SetCurrentLocation(place.Location);
            character->AvailableLocations.push_back(place.Location);
        }
        ecs::Entity entity = Home().Post(CharacterComponent{worldId, character});
        entity.Put(ParametersComponent{character});
        entity.Put(PersonComponent{worldId, character});
        entity.Put(BornHandleRequest{});
        entity.Put(HealthComponent{});
        entity.Put(Wallet{std::make_shared<BankAccount>(0.f, 0.f)});
        entity.Put(DrugAddictionComponent{});
        // OrganizationCreationSystem picks this up, drops part-time employers of this world
        // without services and destroys the request.
        Home().Post(GeneratePartTimeVacanciesRequest{worldId});
    }

    /// What the player chose holds for this life only.
    void SetCharacterOverrides(Character& character) {
        for (ecs::Entity entity : _overrides) {
            const CharacterOverrides& chosen = entity.At<CharacterOverrides>();
            character.FirstName = chosen.FirstName;
            character.LastName = character.BirthLastName = chosen.LastName;
            character.Gender = chosen.Gender;
            character.Race = chosen.Race;
            // Gender and race are set above because the look is brought to age 0 with them.
            // Without a chosen look the generated one stays.
            if (chosen.AppearanceState) {
                character.SetAppearanceState(chosen.AppearanceState);
                character.AppearanceState()->ApplyAgeRelatedChanges({character.Gender, character.Race, false}, 0);
            }
            // Parameters that the character lacks are skipped.
            for (const auto& [type, value] : chosen.Parameters)
                if (Parameter* parameter = character.Parameters->Get(type)) parameter->Set(value);
            // Used up here, so the next generated character does not inherit the choices.
            entity.Destroy();
        }
    }

    void Clear(const std::string& worldId) override { DestroyOf<CharacterComponent>(_characters, worldId); }
};
REGISTER_SYSTEM(CharacterCreationSystem);

} // namespace
