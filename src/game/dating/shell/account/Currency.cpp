/*
 * Keeps the player's coin balance in step with the server and the local save. A login or a loaded
 * save sets it, a sent gift or an add event changes it at once, and a refresh then replaces the
 * local count with the server's figure. The three systems share nothing but the player's currency
 * component.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"

#include <limits>

// The server holds the coins. The app counts along, so that every change shows at once.

namespace DatingSim {
namespace {

using Purses = ecs::Filter<ecs::Inc<PlayerComponent, CurrencyComponent>>;

class BackendCurrencySystem : public ecs::System, public EventListener {
    Purses _players{this};
    // True while a request is under way; a refresh asked for meanwhile is dropped, not queued.
    bool _isChecking = false;

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_CurrencyRefreshEvent>(this, &BackendCurrencySystem::Refresh);
    }
    void Run() override {
        ecs::Entity player = _players.First();
        if (player.Has<InitializedComponent>() || player.Has<GiftSentComponent>()) Refresh();
    }

private:
    void Refresh() {
        ecs::Entity player = _players.First();
        // The player is tested first. The other way round, a call without a player would set the
        // flag with no request to clear it, and no refresh would follow any more.
        if (!player || std::exchange(_isChecking, true)) return;
        UserAPI::GetUserInfoRequest(RequestGroups::CurrencyQueue)
            .For(Home())
            .DoOnFinish([this](bool) { _isChecking = false; })
            .DoOnCompleteAndSend([player](const UserInfoTemp& info) {
                // Replaces the balance instead of adding to it, so a gift already taken off
                // locally is not counted twice.
                player.At<CurrencyComponent>().Currency.Set(info.Balance);
                Route(player, CurrencySaveComponent{});
            });
    }
};
REGISTER_SYSTEM(BackendCurrencySystem);

class CurrencySystem : public ecs::System, public EventListener {
    Purses _players{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_CurrencyAddEvent>(this, [this](auto added) { Add(added.Value); });
    }
    void Run() override {
        ecs::Entity player = _players.First();
        // The login goes before the gift: if both fall in one run, a balance of 100 and a price of
        // 30 leave 70.
        if (const auto* login = player.TryGet<InitializedWithUserInfoComponent>())
            player.At<CurrencyComponent>().Currency.Set(login->Info.Balance);
        if (const auto* sent = player.TryGet<GiftSentComponent>()) Add(-std::int64_t(sent->Value.Price));
    }

private:
    void Add(std::int64_t coins) {
        using Bounds = std::numeric_limits<int>;
        for (ecs::Entity player : _players) {
            const auto& balance = player.At<CurrencyComponent>().Currency;
            // Added up in 64 bits and then held within `int`: with 32 bits, 2147483640 plus 100
            // stays at 2147483647 instead of overflowing.
            balance.Set(static_cast<int>(std::clamp<std::int64_t>(*balance + coins, Bounds::min(), Bounds::max())));
        }
    }
};
REGISTER_SYSTEM(CurrencySystem);

class CurrencySaveLoadSystem : public AbstractSaveLoadSystem {
    Purses _players{this};

    void OnLoad(const DatingSimSaveData& data) override {
        for (ecs::Entity player : _players) player.At<CurrencyComponent>().Currency.Set(data.Currency);
    }
    void OnSave(DatingSimSaveData& data) override {
        // Without a player the save keeps the figure it had.
        for (ecs::Entity player : _players) data.Currency = *player.At<CurrencyComponent>().Currency;
    }
};
REGISTER_SYSTEM(CurrencySaveLoadSystem);

} // namespace
} // namespace DatingSim
