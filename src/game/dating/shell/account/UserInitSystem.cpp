/*
 * Creates the player entity of the dating world with its components at the start, and empties its
 * account data when a reset event comes. The entity itself stays through a reset, so systems that
 * found it by its components go on finding it.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/account/Account.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/BaseObject.h"
#include "game/model/Location.h"

namespace DatingSim {

// The profile and the chats must be there; the other components are cleared if the entity has
// them. Of the profile, only the tags go.
void ForgetAccount(ecs::Entity player) {
    player.At<ProfileComponent>().Value.Tags.ClearAll();
    auto& chats = player.At<ChatsComponent>();
    chats.ActiveChatsHash.clear();
    chats.ActiveChats.ClearAll();
    chats.Active.ClearAll();
    chats.All.ClearAll();
    chats.IsHaveNewMessages.Set(false);

    if (const auto* likes = player.TryGet<LikesStatisticComponent>()) {
        // The braces copy the four lists, so the clearing relies on copies sharing their content.
        for (const auto& people : {likes->LikedYou, likes->YouLiked, likes->Mutual, likes->PreviousMutual})
            people.ClearAll();
        likes->All.ClearAll();
        likes->IsHaveNewLikes.Set(false);
    }
    if (auto* candidates = player.TryGet<CandidatesListComponent>()) {
        candidates->Values = candidates->History = {};
        candidates->FullHistory = candidates->Buffer = {};
    }
    if (const auto* gifts = player.TryGet<PersonalGiftsComponent>()) gifts->Values.ClearAll();
    if (const auto* coins = player.TryGet<CurrencyComponent>()) coins->Currency.Set(0);
}

namespace {

/// Makes the player of the app's own world.
class UserInitSystem : public ecs::System, public EventListener {
public:
    void Init() override {
        // Nobody's town is given away, and none is shown.
        ecs::Entity player = Home().Post(Components::LocationComponent{
            {}, std::make_shared<Location>(BaseObject::NewId(), "UnitedStates", "TestCity")});
        // Other systems find the player by these: without `CurrencyComponent`, for one, the coins
        // would have no owner.
        PutAll<PlayerComponent, AdsLikesComponent, CurrencyComponent, ProfileComponent, CandidateSeekerComponent,
               CandidateComponent, CandidatesListComponent, ChatsComponent, LikesStatisticComponent,
               LikesLimitComponent, LikesInProgressComponent, DislikesInProgressComponent, BestUsersComponent,
               FameComponent, GiftsComponent, PersonalGiftsComponent, TagsComponent>(player);
        // Comes after `PutAll`, which puts the component on with its default value.
        player.At<LikesLimitComponent>().LikesLeft.Set(SettingsProvider::Get<DatingSimSettings>()._likesLimit);
        EventSystem::Subscribe<DatingSim_ResetEvent>(this, [player](auto) { ForgetAccount(player); });
    }

private:
    template<class... Component> static void PutAll(ecs::Entity entity) { (entity.Put(Component{}), ...); }
};
REGISTER_SYSTEM(UserInitSystem);

} // namespace
} // namespace DatingSim
