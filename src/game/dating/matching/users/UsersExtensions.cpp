/*
 * Ties cached profiles to entities, so that a search id leads to one entity in the world. Each
 * request looks for an existing entity first and asks the cacher for the others; when a profile
 * arrives, FindOrCreate looks again, because another request may have created the entity
 * meanwhile. Callbacks that can create entities hold the world's life and do nothing once it has
 * expired.
 */
#include "game/dating/matching/users/UsersExtensions.h"

#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Fame.h"

namespace DatingSim::UsersExtensions {
namespace {

/// The gifts were counted by requests of their own. What the server says of the player is never the newer word.
void Refresh(ecs::Entity user, Profile profile) {
    auto* held = user.TryGet<ProfileComponent>();
    if (!held || user.Has<PlayerComponent>()) return;
    // Gifts already held win over those in the new profile; an empty list is replaced.
    if (!held->Value.Gifts.Empty()) profile.Gifts = held->Value.Gifts;
    held->Value = std::move(profile);
    // The copy shares its reactive members with the entity's component, so setting them updates
    // the entity.
    if (const auto* fame = user.TryGet<FameComponent>()) FameComponent(*fame).Set(FameData(held->Value.FameData));
}

UsersCacher::Found Creating(ecs::World& world, Callback callback) {
    return [life = world.Life(), callback = std::move(callback)](const Profile& profile) {
        if (life.expired()) return;
        ecs::Entity user = FindOrCreate(**life.lock(), profile);
        if (callback) callback(user);
    };
}

} // namespace

ecs::Entity GetUserEntity(ecs::World& world, const std::string& id) {
    // Without this, a profile with an empty id would match.
    if (id.empty()) return {};
    // This walks through all profiles, so looking up a list of ids costs ids times users.
    for (ecs::Entity user : ecs::Query<ecs::Inc<ProfileComponent>>(world))
        if (user.At<ProfileComponent>().Value.Id == id) return user;
    return {};
}

std::string GetUserId(ecs::Entity entity) {
    const auto* profile = entity.TryGet<ProfileComponent>();
    return profile ? profile->Value.Id : std::string();
}

ecs::Entity FindOrCreate(ecs::World& world, const Profile& profile) {
    if (ecs::Entity known = GetUserEntity(world, profile.Id)) return known;
    ecs::Entity user = world.Post(ProfileComponent{profile});
    user.Put(PersonalGiftsComponent{});
    // Routed, not put directly: the component lasts one frame, and this way it is there from the
    // start of the next run.
    Route(user, InitializedComponent{});
    return user;
}

void GetUserEntityOrCreateNew(UsersCacher& cacher, ecs::World& world, const std::string& id, Callback callback,
                              Missing missing) {
    ecs::Entity user = GetUserEntity(world, id);
    if (!user) return cacher.GetCachedUserOrLoad(id, Creating(world, std::move(callback)), std::move(missing));
    // The callback is still intact here, since it is moved only on the path that returns above.
    if (callback) callback(user);
    cacher.CheckForUpdate(id, [user](const Profile& profile) { Refresh(user, profile); });
}

void GetUserEntitiesOrCreateNew(UsersCacher& cacher, ecs::World& world, const SearchIds& ids, Callback callback,
                                Missing missing) {
    SearchIds remaining;
    for (const std::string& id : ids) {
        if (ecs::Entity user = GetUserEntity(world, id)) {
            if (callback) callback(user);
            cacher.CheckForUpdate(id);
        } else {
            // Collected so that one batch covers them all; empty ids also land here and are
            // skipped by the cacher.
            remaining.push_back(id);
        }
    }
    cacher.GetCachedUsersOrLoad(remaining, Creating(world, std::move(callback)), std::move(missing));
}

void CreateEntitiesAndLoadGifts(UsersCacher& cacher, ecs::World& world, const SearchIds& ids, Callback callback,
                                Missing missing) {
    auto arrive = [life = world.Life(), callback = std::move(callback)](const Profile& profile) {
        if (life.expired()) return;
        ecs::World& home = **life.lock();
        // This lookup must precede FindOrCreate, or a newly created entity would be initialised
        // twice. The player is left as they are and only handed to the callback.
        if (ecs::Entity known = GetUserEntity(home, profile.Id); known && !known.Has<PlayerComponent>()) {
            Refresh(known, profile);
            known.Put(PersonalGiftsComponent{});
            Route(known, InitializedComponent{});
        }
        ecs::Entity user = FindOrCreate(home, profile);
        if (callback) callback(user);
    };
    cacher.GetCachedUserOrLoadSearchWithoutGiftsBatch(ids, arrive, std::move(missing));
}

} // namespace DatingSim::UsersExtensions
