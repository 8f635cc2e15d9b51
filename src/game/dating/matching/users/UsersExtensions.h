#pragma once

#include "game/dating/matching/users/UsersCacher.h"

/// The entities of the others: one for each search id, whoever asks and however often. A callback may come at once or
/// later, and never when the world is gone.
namespace DatingSim::UsersExtensions {

using Callback = std::function<void(ecs::Entity)>;
using Missing = UsersCacher::Missing;

/// None when there is none yet. The player's own id gives the player.
ecs::Entity GetUserEntity(ecs::World& world, const std::string& id);
/// Empty for an entity that is no user.
std::string GetUserId(ecs::Entity entity);

/// Who is there is told at once, and gets a fresh profile when the cached one is stale.
void GetUserEntityOrCreateNew(UsersCacher& cacher, ecs::World& world, const std::string& id, Callback callback,
                              Missing missing = {});
/// Those who are not there yet are loaded in one request.
void GetUserEntitiesOrCreateNew(UsersCacher& cacher, ecs::World& world, const SearchIds& ids, Callback callback = {},
                                Missing missing = {});
/// For candidates: also who is there gets the profile anew, and is initialised again.
void CreateEntitiesAndLoadGifts(UsersCacher& cacher, ecs::World& world, const SearchIds& ids, Callback callback,
                                Missing missing = {});
/// For a profile that is at hand. Who is there stays as they are.
ecs::Entity FindOrCreate(ecs::World& world, const Profile& profile);

} // namespace DatingSim::UsersExtensions
