#pragma once

#include "game/dating/matching/users/UsersCacher.h"
#include "game/dating/model/Chats.h"
#include "game/dating/model/Components.h"

namespace DatingSim {

/// How views and other code outside the systems reach the app's data. It stands first in both of the app's lists and
/// answers for the one that was started last.
class DatingSimModel : public ecs::System {
public:
    static DatingSimModel& Instance() { return *Shared(); }
    /// As a pipeline takes it in.
    static const std::shared_ptr<DatingSimModel>& Shared();

    // All of these are empty without a world.
    ecs::Entity GetPlayerEntity() const { return _playerFilter.First(); }
    ecs::Entity GetChatsEntity() const { return _chatsFilter.First(); }
    ecs::Entity GetLocalSavedDataEntity() const;
    Profile GetPlayerProfile() const;
    std::vector<ecs::Entity> GetProfilesEntities() const;
    std::vector<ecs::Entity> GetProfilesWithoutPlayer() const;
    GeneralChatData GetGeneralChat() const;

    /// At once for who is known, else when they are loaded and have an entity with their fame.
    void GetUser(engine::Owner owner, const std::string& profileId, UsersCacher::Found callback,
                 UsersCacher::Missing missing = {});
    void GetUsers(engine::Owner owner, const SearchIds& profileIds, UsersCacher::Found callback = {});

private:
    ecs::Filter<ecs::Inc<ProfileComponent, PlayerComponent>> _playerFilter{this};
    ecs::Filter<ecs::Inc<ProfileComponent>> _usersFilter{this};
    ecs::Filter<ecs::Inc<ChatsComponent>> _chatsFilter{this};
    ecs::Service<UsersCacher> _usersCacher{this};
};

} // namespace DatingSim
