/*
 * Gives the world of a life a player entity for the dating app, and keeps the shared storage
 * pointing at the current character. Init makes the entity that the account system finds by its
 * profile and player components. A reset event makes it forget its account.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveEvents.h"

namespace DatingSim {
namespace {

/// The app's player in the world of a life: chats, and no profile.
class DatingSimUserBridgeSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<Components::SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _characters{this};

public:
    void Init() override {
        ecs::Entity player = Home().Post(PlayerComponent{});
        player.Put(ProfileComponent{});
        player.Put(ChatsComponent{});
        EventSystem::Subscribe<DatingSim_ResetEvent>(this, [player](auto) { ForgetAccount(player); });
    }

    void Run() override {
        if (_loaded.Empty() || _characters.Empty()) return;
        const auto& character = _characters.First().At<Components::CharacterComponent>().Character;
        // Replaces the whole record at each run: car, estate, occupation and balance fall back to
        // their defaults until Fill sets them.
        DatingSimLocalStorage::Instance() = {character, character->AgeInYears()};
    }
};
REGISTER_SYSTEM(DatingSimUserBridgeSystem);

} // namespace
} // namespace DatingSim
