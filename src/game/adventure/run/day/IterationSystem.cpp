#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/core/EventSystem.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupViewManager.h"

using namespace Components;

namespace Adventure {

REGISTER_ONE_FRAME(IterationButtonClick);

struct NewDaySettings : IslandSettings<NewDaySettings> {
    FIELDS(NewDaySettings, Icon, Text, MinEnergy)
    ui::Sprite Icon;
    TextResource Text{"adventure/run/NewDay"};
    std::int32_t MinEnergy = 0; ///< below it the castaway falls asleep unasked
};
REGISTER_SETTINGS(NewDaySettings);

namespace {

/// Puts the castaway to bed and announces the new day. The night and the day's step follow from that.
class IterationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextIteration>> _markers{this};
    ecs::Filter<ecs::Inc<IterationButtonClick>> _clicks{this};
    bool _canPushNewDayEvent = false;

public:
    void Run() override {
        for (ecs::Entity marker : _markers) marker.Destroy();
        if (_canPushNewDayEvent) PushNewDayEvent();
        if (_clicks.Empty() || !Island().CastawayEntity()) return;
        // One night at a time, and one question.
        if (Island().LiveFlags().DayStepOwed || PopupViewManager::Instance().HasOpened()) return;

        const Parameter& endurance = Island().ValueOf(CharacterParameterType::Endurance);
        if (endurance.Value() < static_cast<float>(NewDaySettings::Get().MinEnergy))
            _canPushNewDayEvent = true;
        else
            GoToSleepPopup(endurance);
    }

private:
    void GoToSleepPopup(const Parameter& endurance) {
        const auto& settings = NewDaySettings::Get();
        DefaultPopup popup;
        popup.HeaderText = settings.Text("go_to_sleep_header");
        popup.ContentText = settings.Text("go_to_sleep_content");
        popup.Icon = settings.Icon;
        popup.InfoBarSettings = {AdventureUtils::GetBarSettings(endurance, settings.Text("go_to_sleep_bar_title"))};
        popup.ActionsSettings = {
            Closing(settings.Text("go_to_sleep_no")),
            Gold(Closing(settings.Text("go_to_sleep_yes"), [this] { _canPushNewDayEvent = true; }))};
        Raise(std::move(popup));
        Home().Post(UpdateCurrentScreen{});
    }

    void PushNewDayEvent() {
        _canPushNewDayEvent = false;
        AdventureGlobalState::Instance().NextIteration();
        Island().LiveFlags().DayStepOwed = true;
        Home().Post(NextIteration{});
    }
};
REGISTER_SYSTEM(IterationSystem);

class AdventureEventSender : public ecs::System {
    ecs::Filter<ecs::Inc<NextIteration>> _markers{this};

public:
    void Run() override {
        for (ecs::Entity marker : _markers) EventSystem::Send(marker.At<NextIteration>());
    }
};
REGISTER_SYSTEM(AdventureEventSender);

} // namespace
} // namespace Adventure
