/*
 * Loads the dating save when a world starts, decides which changes are worth saving, and writes
 * them. At start the file becomes one shared record, posted for the systems that each keep a part
 * of it. Events and components then lead to a `SaveDataComponent`; systems built on
 * `AbstractSaveLoadSystem` answer it by filling the record, and the last of them hands it to
 * `Storage`. A death or a reset blanks the record and removes the file.
 */
#include "engine/ecs/Catalog.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Secrets.h"
#include "game/dating/api/PushAPI.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/shell/VisitKeys.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"
#include "game/life/start/NewLife.h"

namespace DatingSim {
namespace {

REGISTER_ONE_FRAME(SaveDataComponent);
REGISTER_ONE_FRAME(LocalSavedDataComponent);

/// Reads the local save, and knows which changes are worth writing it for.
class DatingSimSaveLoadSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<PlayerComponent, LikeComponent>> _playerLikeFilter{this};
    ecs::Filter<ecs::Inc<LocalSavedDataComponent>> _localSavedFilter{this};

public:
    void Init() override {
        const bool known = engine::Single<engine::Secrets>().Status() == engine::Secrets::State::Ready;
        // `TakeNewServer` has to stand first: it also stores the server's name, and `||` would
        // skip it. A missing registration counts only when the secrets are ready; until then it
        // proves nothing and must not cost the player the save. Clearing comes before `Load`, or
        // the old data would still get into the record.
        if (TakeNewServer() || (known && !UserAPI::IsRegistered())) Storage::Clear();
        Home().Post(LocalSavedDataComponent{std::make_shared<DatingSimSaveData>(Storage::Load())});

        SaveOn<DatingSim_GiftReceivedEvent, DatingSim_MatchEvent, DatingSim_TagsSetEvent,
               DatingSim_SearchFilterSetEvent, DatingSim_ChatOpenEvent, DatingSim_CurrencyAddEvent,
               DatingSim_ProfileUpdateEvent>();
        EventSystem::Subscribe<DatingSim_PlayerDieEvent>(this, &DatingSimSaveLoadSystem::Reset);
        EventSystem::Subscribe<DatingSim_ResetEvent>(this, [this](auto) {
            Reset();
            TeachAgain();
        });
    }

    void Run() override {
        if (!_playerLikeFilter.Empty() || AnyOf<ChatMessageAddComponent, ChatMessagesAddRangeComponent,
                                                ChatMessageDeliveredComponent, ChatMessagesReadComponent, BanComponent,
                                                LikeResultComponent, DislikeComponent, CurrencySaveComponent>())
            Save();
    }

private:
    template<class... Component> bool AnyOf() const { return (Home().CountOf(ecs::IdOf<Component>()) || ...); }
    template<class... Event> void SaveOn() {
        (EventSystem::Subscribe<Event>(this, &DatingSimSaveLoadSystem::Save), ...);
    }
    void Save() { Home().Post(SaveDataComponent{}); }

    void Reset() {
        // Assigns through the pointer, so whoever shares the record sees it blank too. A new
        // pointer would leave them with the old data.
        for (ecs::Entity local : _localSavedFilter) *local.At<LocalSavedDataComponent>().Value = {};
        Storage::Clear();
    }

    /// What one server has told means nothing on another.
    static bool TakeNewServer() {
        const std::string key = "dating_server";
        auto& kept = engine::Single<engine::Preferences>();
        // Where no name is stored yet, `StandInName` is assumed, so a first start on that server
        // clears nothing.
        if (kept.GetText(key, Servers::StandInName) == Servers::Name()) return false;
        kept.Set(key, Servers::Name());
        PushAPI::Die();
        TeachAgain();
        return true;
    }

    /// Only the tutorial asks for tags, and an account without them is shown to nobody.
    static void TeachAgain() {
        if (auto& kept = engine::Single<engine::Preferences>(); kept.Has(VisitsKey)) kept.Delete(TutorialKey);
    }
};
REGISTER_SYSTEM(DatingSimSaveLoadSystem);

/// Stands after all who fill the record.
class SaveToStorageSystem : public AbstractSaveLoadSystem {
    void OnLoad(const DatingSimSaveData&) override {}
    void OnSave(DatingSimSaveData& data) override { Storage::Save(data); }
};
REGISTER_SYSTEM(SaveToStorageSystem);

/// The account outlives a character. Should the file have outlived one too, it forgets who that was.
class DatingSimDeathSystem : public ecs::System, public EventListener {
public:
    void Init() override { EventSystem::Subscribe<DatingSim_PlayerDieEvent>(this, &DatingSimDeathSystem::Die); }

private:
    void Die() {
        DatingSimSaveData data = Storage::Load();
        // A null profile means there is no character left to forget, and the write is spared.
        // Otherwise chats, currency and blocked ids stay in the file.
        if (data.FreeProfile.IsNull()) return;
        data.FreeProfile = {};
        data.LikesStatistic = {};
        data.Gifts.clear();
        Storage::Save(data);
    }
};
REGISTER_SYSTEM(DatingSimDeathSystem);

} // namespace
} // namespace DatingSim
