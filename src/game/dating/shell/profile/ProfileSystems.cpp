/*
 * Builds the player's profile when a login completes, then keeps it in step with updates, the
 * server and the save. The systems based on OnInitialized change the same ProfileComponent one
 * after another, so each sees what those before it did. The life supplies the person, the old
 * profile what the player chose, and the login what belongs to the account. The server is sent the
 * result last. Outside a login, update events replace the profile and are passed on to the server.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/CommonSettings.h"
#include "game/model/GenerationSettings.h"
#include "game/model/Location.h"
#include "game/model/looks/Appearance.h"

// At every login the player's profile is made anew from the life, by these systems in this order.

namespace DatingSim {
namespace {

/// Acts in the one frame in which somebody's profile has become ready.
template<class... Also> class OnInitialized : public ecs::System {
    // InitializedComponent marks the frame; Also narrows the filter, for example to the player.
    // Prepare gets the profile by reference, so its changes take effect at once.
    ecs::Filter<ecs::Inc<ProfileComponent, InitializedComponent, Also...>> _filter{this};

    virtual void Prepare(ecs::Entity user, Profile& profile) = 0;

public:
    void Run() override {
        for (ecs::Entity user : _filter) Prepare(user, user.At<ProfileComponent>().Value);
    }
};

// The key is localized here, so the item holds finished text in the current language.
ItemData Placeholder(const char* key, SpriteId icon) {
    return ItemData::Plain(Localize(key), SpritesLibrary::Get().GetSprite(icon));
}

/// Car, home, job and money; what the life lacks is said too.
std::vector<ItemData> ItemsOf(const DatingSimLocalStorage& life) {
    std::vector<ItemData> items;
    items.push_back(life.BestCar ? *life.BestCar : Placeholder("no_car", SpriteId::NoCar));
    items.push_back(life.BestEstate ? *life.BestEstate : Placeholder("no_estate", SpriteId::NoHome));
    // An occupation can be present and still be an empty item, so both are tested. The balance
    // below always gets a general text, with an icon that depends on the amount.
    items.push_back(life.Occupation && !life.Occupation->IsNull() ? *life.Occupation
                                                                  : Placeholder("no_job", SpriteId::NoJob));
    items.push_back(Placeholder("balance", GetIconForBalance(life.Balance)));
    return items;
}

class ProfileLoadFreeSaveSystem : public OnInitialized<PlayerComponent> {
    void Prepare(ecs::Entity player, Profile& profile) override {
        // Puts the life's profile in place and keeps the former one, as a rule from the save, to
        // pick from. Id, tags and gifts are carried over whatever else happens.
        const Profile old = std::exchange(profile, DatingSimLocalStorage::Instance().CharacterProfile());
        profile.Id = old.Id;
        profile.Tags = old.Tags;
        profile.Gifts = old.Gifts;
        if (old.IsNull()) return; // what the account says of itself was written by whoever was played before
        if (const auto* login = player.TryGet<InitializedWithUserInfoComponent>(); login && login->Info.Profile)
            profile.Description = login->Info.Profile->Description;
        // With another sex the old look and accessories no longer fit, so the life's are kept. The
        // update event writes the same profile back, and the system that sends to the server holds
        // it off during a login.
        if (old.Sex != profile.Sex) return EventSystem::Send(DatingSim_ProfileUpdateEvent{profile});
        // The look that the player chose stays, and grows old with them.
        profile.AccessoriesStateRaw = old.AccessoriesStateRaw;
        // Without an old look the one cloned from the character stays.
        if (!old.AppearanceStateRaw) return;
        profile.AppearanceStateRaw = old.AppearanceStateRaw;
        profile.AppearanceStateRaw->ApplyAgeRelatedChanges({ToGender(profile.Sex), profile.Race}, profile.Age);
    }
};
REGISTER_SYSTEM(ProfileLoadFreeSaveSystem);

class ProfileGenerateSystem : public OnInitialized<PlayerComponent> {
    void Prepare(ecs::Entity, Profile& profile) override {
        // A fresh storage and not Instance(): it holds no character, so CharacterProfile makes
        // somebody up, and the shared record stays untouched.
        if (profile.IsNull()) profile = DatingSimLocalStorage().CharacterProfile();
    }
};
REGISTER_SYSTEM(ProfileGenerateSystem);

/// What belongs to the account and not to the life.
class ProfileInitializeSystem : public OnInitialized<Components::LocationComponent> {
    void Prepare(ecs::Entity user, Profile& profile) override {
        // The entity's own location overrides the one that came with the character.
        const Location& place = *user.At<Components::LocationComponent>().Location;
        profile.City = place.City;
        profile.Country = place.Country;

        const auto* login = user.TryGet<InitializedWithUserInfoComponent>();
        // Without a login's answer the place is still set, but the account's values stay as they
        // are.
        if (!login) return;
        const UserInfo& info = login->Info;
        profile.Id = info.SearchId;
        profile.FameData = {info.FameLevel, info.FameValue, info.FameTargetValue};
        profile.IsOnline.Set(true);
        profile.IsNotificationsDisabled.Set(info.IsNotificationsDisabled);
        // The time left is reduced to yes or no at login; the profile gets no countdown from here.
        profile.IsBoosted.Set(info.BoostTimeLeft > 0);
        if (info.Profile) profile.profileDecor = info.Profile->profileDecor;
        if (info.BanTimeLeft > 0) EventSystem::Send(DatingSim_BanPlayerEvent{static_cast<float>(info.BanTimeLeft)});
    }
};
REGISTER_SYSTEM(ProfileInitializeSystem);

class AchievementsInitializeSystem : public OnInitialized<> {
    void Prepare(ecs::Entity, Profile& profile) override {
        // An empty life gives four placeholders: no car, no estate, no job and the icon for a
        // balance of 0. Users who have items already keep them.
        if (profile.Achievements.Empty()) profile.Achievements.AddRange(ItemsOf({}));
    }
};
REGISTER_SYSTEM(AchievementsInitializeSystem);

class AchievementsBridgeSystem : public OnInitialized<PlayerComponent> {
    void Prepare(ecs::Entity, Profile& profile) override {
        // Assign replaces the placeholders that the system before has just put in for the player.
        profile.Achievements.Assign(ItemsOf(DatingSimLocalStorage::Instance()));
    }
};
REGISTER_SYSTEM(AchievementsBridgeSystem);

class ProfileInitializedEventSystem : public OnInitialized<PlayerComponent> {
    // Placed after the items are filled in, so listeners find them on the entity they are handed.
    void Prepare(ecs::Entity player, Profile&) override { EventSystem::Send(DatingSim_UserInitializedEvent{player}); }
};
REGISTER_SYSTEM(ProfileInitializedEventSystem);

/// The names that unlock the testers' tools are not for others to see.
class ProfileTestNameWrapOnProfileUpdateSystem : public OnInitialized<> {
    void Prepare(ecs::Entity, Profile& profile) override {
        const std::string& debugKey = SettingsProvider::Get<CommonSettings>().DebugKey;
        // The test for an empty key is needed: without it somebody with no first name would match
        // an unset key and be renamed. This system stands before the one that sends to the server,
        // so the replacement is what goes out.
        if (profile.FirstName != "TestName" && (debugKey.empty() || profile.FirstName != debugKey)) return;
        profile.FirstName = profile.Sex == Sex::Any
                                ? ""
                                : SettingsProvider::Get<NamesSettings>().GetRandomFirstName(ToGender(profile.Sex));
        profile.FullName = profile.FirstName + " " + profile.LastName;
    }
};
REGISTER_SYSTEM(ProfileTestNameWrapOnProfileUpdateSystem);

class ProfileUpdateSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<ProfileComponent, PlayerComponent>> _players{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_ProfileUpdateEvent>(this, [this](DatingSim_ProfileUpdateEvent update) {
            // The event's value replaces the whole profile, id included, so a sender must pass a
            // complete profile and not just the changed fields.
            for (ecs::Entity player : _players) player.At<ProfileComponent>().Value = update.Value;
        });
    }
};
REGISTER_SYSTEM(ProfileUpdateSystem);

class BackendProfileUpdateSystem : public OnInitialized<PlayerComponent>, public EventListener {
    // Not empty while a login is being worked through, which is when update events must not go to
    // the server.
    ecs::Filter<ecs::Inc<PlayerComponent, InitializedComponent>> _beingMade{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_ProfileUpdateEvent>(this, [this](DatingSim_ProfileUpdateEvent update) {
            // Half made it lacks its description, and could overtake the whole one that follows.
            if (_beingMade.Empty()) Update(update.Value);
        });
    }

private:
    // Has to stay behind the other systems that fill the profile, since it sends what they have
    // made of it.
    void Prepare(ecs::Entity, Profile& profile) override { Update(profile); }
    static void Update(const Profile& profile) {
        // A profile whose age is not that of an adult is not sent, whether it comes from a login
        // or an update.
        if (IsAdultAge(profile.Age)) UserAPI::SetUserInfoRequest(profile).Send();
    }
};
REGISTER_SYSTEM(BackendProfileUpdateSystem);

class ProfileSaveLoadSystem : public AbstractSaveLoadSystem {
    ecs::Filter<ecs::Inc<ProfileComponent, PlayerComponent>> _players{this};

    void OnLoad(const DatingSimSaveData& data) override {
        const ProfileSave& saved = data.FreeProfile;
        // An empty save or a missing player leaves the profile as it is.
        if (saved.IsNull() || _players.Empty()) return;
        Profile profile = ToProfile(saved);
        // Without a saved look the profile must hold none, for then ProfileLoadFreeSaveSystem
        // keeps the character's at login.
        if (saved.AppearanceState.empty()) profile.AppearanceStateRaw.reset(); // the character's will do better
        _players.First().At<ProfileComponent>().Value = profile;
        if (!profile.IsNull()) EventSystem::Send<DatingSim_TagsLoadedEvent>();
    }
    void OnSave(DatingSimSaveData& data) override {
        // Without a player the save data keeps the profile it already had.
        if (ecs::Entity player = _players.First()) data.FreeProfile = ToSave(player.At<ProfileComponent>().Value);
    }
};
REGISTER_SYSTEM(ProfileSaveLoadSystem);

} // namespace
} // namespace DatingSim
