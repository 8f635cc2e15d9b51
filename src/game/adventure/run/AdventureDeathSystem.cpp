/*
 * Ends the run when the castaway's health or will is gone, or lets gems undo it. Run starts the
 * death once: it raises the popup and puts DeathProcess on the castaway, which takes them out of
 * _living until Revive removes it. From the popup the player either gives up, which ends the run,
 * or tries to revive. If the purchase does not go through, the popup is hidden and Run waits for
 * the pause to end before showing it again.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/run/Leaving.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/DeathSystem.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace Adventure {
namespace {

/// When health or will runs out the run ends, unless gems bring the castaway back.
class AdventureDeathSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, CharacterParameters>, ecs::Exc<DeathProcess>> _living{this};
    ecs::Filter<ecs::Inc<PauseInteraction>> _pauses{this};
    ecs::Filter<ecs::Inc<ShowPopup>> _toBeShown{this};
    /// The popup is put aside for the page of the gems.
    bool _paused = false;
    // Kept because the popup may have to be raised a second time after the pause.
    std::string _content;

    static constexpr float RevivedWith = 50;

public:
    void Run() override {
        if (_paused) {
            // While the pause lasts nothing else is checked. When no PauseInteraction is left, the
            // same popup returns and the player can choose again.
            _paused = !_pauses.Empty();
            if (!_paused) ShowDeathPopup();
            return;
        }
        // Nobody dies on day 0 of a run.
        if (_living.Empty() || AdventureGlobalState::Instance().DaysSinceStart == 0) return;
        if (!_toBeShown.Empty()) return; // what led to it is told first
        // Anything below 1 counts as run out, so 0.5 is already death. Health is asked first and
        // gives the reason when both are gone.
        if (Island().ValueOf(CharacterParameterType::Health).Value() < 1)
            StartDeathProcess("health_dead", "HealthZero");
        else if (Island().ValueOf(CharacterParameterType::Mind).Value() < 1)
            StartDeathProcess("willpower_dead", "WillpowerZero");
    }

private:
    void StartDeathProcess(const std::string& contentKey, const char* deathType) {
        _content = CommonText(VoiceOf({}, contentKey));
        ShowDeathPopup();
        Island().CastawayEntity().Put(DeathProcess{});
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandDeath, {{AdventureEventsData::DeathType, deathType}});
    }

    void ShowDeathPopup() {
        Raise(AdventureDeathPopup{.HeaderText = CommonText("title_dead"),
                                  .ContentText = _content,
                                  .OkButtonAction = &GiveUp,
                                  .SecondButtonAction = [this] { TryRevive(); }});
    }

    static void GiveUp() {
        EndRun();
        EventSystem::Send<Messages::Popup_Close>();
        CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::ShowAdventurePopup)] = true;
    }

    // A purchase that succeeds leaves the rest to Revive, which is passed as its callback.
    void TryRevive() {
        if (Buy(AdventureCommonSettings::Get().ReviveCost, GemPurchaseType::Revive, &Revive)) return;
        _paused = true;
        HidePopup();
        Home().Post(PauseInteraction{});
    }

    static void Revive() {
        // Lifts low values to 50 and takes nothing away: health 0 and will 70 become 50 and 70.
        // Both must be lifted, or the one left below 1 would start a new death as soon as
        // DeathProcess is removed.
        for (auto type : {CharacterParameterType::Health, CharacterParameterType::Mind})
            if (Parameter& value = Island().ValueOf(type); value.Value() < RevivedWith) value.Set(RevivedWith);
        Island().CastawayEntity().Remove<DeathProcess>();
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandRevive);
        // What waited behind the death is dropped, but never the way home.
        auto& queues = PopupQueueManager::Instance();
        if (!queues.HasPopupOfType<EndAdventurePopup>()) queues.ClearQueues({});
        EventSystem::Send<Messages::Popup_Close>();
    }
};
REGISTER_SYSTEM(AdventureDeathSystem);

} // namespace
} // namespace Adventure
