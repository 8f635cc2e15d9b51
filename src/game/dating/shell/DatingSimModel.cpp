/*
 * Gives code outside the systems one shared object through which to read the dating world: the
 * player, the other profiles, the chats and the saved data. Lookups go through filters and give an
 * empty result when there is no player. Users who are asked for by id come through the cacher, and
 * their entity gets its fame before the caller hears of them. The analytics figures on chats are
 * counted here through the same object.
 */
#include "game/dating/shell/DatingSimModel.h"

#include "game/core/AnalyticsManager.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/shell/save/DatingSimSaveData.h"

namespace DatingSim {
namespace {

// Holds a shared pointer, so that a pipeline can own the very object that `Instance` returns.
struct ModelHolder {
    std::shared_ptr<DatingSimModel> Object = std::make_shared<DatingSimModel>();
};

// Fame is put on even if the owner is gone or no callback was given; only the call itself depends
// on both. An entity that has fame already keeps it.
UsersExtensions::Callback WithFame(engine::Owner owner, UsersCacher::Found callback) {
    return [owner = std::move(owner), callback = std::move(callback)](ecs::Entity user) {
        const Profile profile = user.At<ProfileComponent>().Value;
        if (!user.Has<FameComponent>()) user.Put(FameComponent{}).Set(profile.FameData);
        if (callback && owner.Alive()) callback(profile);
    };
}

void ChatFigures(AnalyticsFigures& figures) {
    const auto* chats = DatingSimModel::Instance().GetPlayerEntity().TryGet<ChatsComponent>();
    // Without chats no figure is set, rather than zeros.
    if (!chats) return;
    int sent = 0, received = 0, liked = 0;
    for (const auto& [id, chat] : chats->All)
        for (const MessageData& message : chat.Messages) {
            ++(message.IsMine ? sent : received);
            // Counts what the player liked, not likes received: two own messages and three
            // received, one of them liked, give 2, 3 and 1.
            liked += !message.IsMine && *message.IsLiked;
        }
    figures.Set(UserProperties::DatingSimMessagesSent, sent);
    figures.Set(UserProperties::DatingSimMessagesReceived, received);
    figures.Set(UserProperties::DatingSimMessagesLiked, liked);
    figures.Set(UserProperties::DatingSimChats, static_cast<int>(chats->Active.Count()));
}
REGISTER_ANALYTICS_FIGURES(ChatFigures);

} // namespace

const std::shared_ptr<DatingSimModel>& DatingSimModel::Shared() { return engine::Single<ModelHolder>().Object; }

ecs::Entity DatingSimModel::GetLocalSavedDataEntity() const {
    // The player is looked for first, because `Home()` needs a world to ask.
    return GetPlayerEntity() ? ecs::Query<ecs::Inc<LocalSavedDataComponent>>(Home()).First() : ecs::Entity();
}

Profile DatingSimModel::GetPlayerProfile() const {
    ecs::Entity player = GetPlayerEntity();
    return player ? player.At<ProfileComponent>().Value : Profile{};
}

std::vector<ecs::Entity> DatingSimModel::GetProfilesEntities() const {
    std::vector<ecs::Entity> users;
    for (ecs::Entity user : _usersFilter) users.push_back(user);
    return users;
}

std::vector<ecs::Entity> DatingSimModel::GetProfilesWithoutPlayer() const {
    std::vector<ecs::Entity> users = GetProfilesEntities();
    std::erase(users, GetPlayerEntity());
    return users;
}

GeneralChatData DatingSimModel::GetGeneralChat() const {
    const auto* room = GetPlayerEntity().TryGet<GeneralChatComponent>();
    return room ? room->Value : GeneralChatData{};
}

void DatingSimModel::GetUser(engine::Owner owner, const std::string& profileId, UsersCacher::Found callback,
                             UsersCacher::Missing missing) {
    // Without a player neither callback is ever called, so nobody should wait for one.
    if (!GetPlayerEntity()) return;
    // The owner is copied here and not moved, since the second lambda needs it too and the order
    // in which arguments are evaluated is not fixed.
    UsersExtensions::GetUserEntityOrCreateNew(*_usersCacher, Home(), profileId, WithFame(owner, std::move(callback)),
                                              [owner, missing = std::move(missing)](const std::string& id) {
                                                  if (missing && owner.Alive()) missing(id);
                                              });
}

// May be called without a callback, just to have the users loaded and given their fame.
void DatingSimModel::GetUsers(engine::Owner owner, const SearchIds& profileIds, UsersCacher::Found callback) {
    if (!GetPlayerEntity()) return;
    UsersExtensions::GetUserEntitiesOrCreateNew(*_usersCacher, Home(), profileIds,
                                                WithFame(std::move(owner), std::move(callback)));
}

} // namespace DatingSim
