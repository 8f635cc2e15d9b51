/*
 * Keeps the saved energy counter and publishes the state that the main screen reads. Init settles
 * the saved data once, Run tops the counter up and reacts to a new year, and both end in a
 * published state marked unlimited. When energy is switched off, neither does anything.
 */
#include "engine/ecs/Catalog.h"
#include "engine/time/Clock.h"
#include "game/life/main/Energy.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/EnergySaveData.h"
#include "game/services/ServerConfig.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/screens/ScreenManager.h"

#include <algorithm>

using namespace Components;

namespace {

SavedTime Now() { return {engine::Single<engine::Clock>().UtcNow()}; }
EnergySaveData& Saved() { return *Vitora::Application::EnergySaveData(); }
const MainConfig& Config() { return ServerConfig::Instance().Data.Config; }

/// Keeps the energy full, and the counter that remembers it.
class EnergySystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<EnergyStateComponent>> _states{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    void Init() override {
        if (!Vitora::Application::IsEnergyEnabled()) return;
        EventSystem::Subscribe<Messages::ScreenChanged>(this, &EnergySystem::Refresh);
        EnergySaveData& saved = Saved();
        // The notification is cancelled by its saved id, so this has to come before the id is
        // cleared.
        if (auto* notifications = PushNotificationProvider::Instance(); notifications && !saved.NotificationId.empty())
            notifications->RemoveScheduledNotification(saved.NotificationId);
        saved.NotificationId.clear();
        // A first session starts with a full counter. A later session whose save lacks the
        // verified flag takes its old-user setting from the config, once, because the flag is set
        // right after.
        if (Vitora::Application::IsFirstSession())
            Add(Config().MaxEnergy);
        else if (!saved.UserFirstLaunchVerified)
            saved.UnlimitedForOldUser = Config().EnableUnlimitedForOldUsers;
        saved.UserFirstLaunchVerified = true;
        BecomeUnlimited();
    }

    void Run() override {
        if (!Vitora::Application::IsEnergyEnabled()) return;
        EnergySaveData& saved = Saved();
        if (!(saved.LastUpdateTimestamp == Now())) {
            saved.LastUpdateTimestamp = Now();
            // The gain is one fixed step per change of the stored time, however much time lies
            // between.
            if (saved.Energy < Config().MaxEnergy) Add(Config().EnergyRecoverValue);
        }
        if (_years.Empty()) return;
        // A new year empties the saved counter, yet the published state stays unlimited, so the
        // next year is not held back.
        saved.Energy = 0;
        if (!_characters.Empty()) BecomeUnlimited();
    }

private:
    // Stays between 0 and the maximum: with a maximum of 100, 90 plus 20 gives 100.
    void Add(float energy) { Saved().Energy = std::clamp(Saved().Energy + energy, 0.f, Config().MaxEnergy); }

    void BecomeUnlimited() {
        EnergySaveData& saved = Saved();
        saved.EnergyTimerState = saved.UnlimitedEnergyTimerState = saved.EnergyTimerRecoveryTime = 0;
        saved.LastUpdateTimestamp = Now();
        Refresh();
    }

    void Refresh() {
        // The entity is made on first need and reused afterwards, which keeps the state in one
        // place.
        ecs::Entity state = _states.First();
        if (!state) state = Home().Post(EnergyStateComponent{});
        state.At<EnergyStateComponent>().EnergyState = {.UnlimitedEnabled = true};
    }
};
REGISTER_SYSTEM(EnergySystem);

} // namespace

EnergyState EnergyState::Current() {
    ecs::Entity state = Vitora::Model::Instance().GetFirst<EnergyStateComponent>();
    // Without an entity the answer is a default state with value and maximum both 0. The main
    // screen still counts that as full, since 0 >= 0.
    return state ? state.At<EnergyStateComponent>().EnergyState : EnergyState();
}
