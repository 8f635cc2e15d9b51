#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Videos.h"
#include "game/adventure/items/InGameShop.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/Popup.h"

using namespace Components;

namespace Adventure {

struct BuyEnergyPopupSettings : Settings::Base {
    FIELDS(BuyEnergyPopupSettings, Icon)
    ui::Sprite Icon = "⚡";
};
REGISTER_SETTINGS(BuyEnergyPopupSettings);

namespace {

/// A tap on the energy bar offers to fill it: once a day for a video, always for gems.
class EnergyButtonBoost : public ecs::System, public EventListener {
public:
    void Init() override { EventSystem::Subscribe<EnergyButtonBoostClick>(this, &EnergyButtonBoost::Offer); }

private:
    void Offer() {
        const Flags flags = Island().GetFlags();
        ActionButtonSettings first = Closing(CommonText("back"));
        if (!flags.TripForSuppliesBoosted) {
            first = Closing(CommonText("energy_button_boost_ads"), &AskForVideo);
            first.ShowAdSign = true;
        }
        const int price = ShopSettings::Get().EnduranceGemPrice(flags.EnduranceBoosts);
        ActionButtonSettings buy = Closing(CommonText("energy_button_boost_buy"),
                                           [price] { Buy(price, GemPurchaseType::RestoreEnergy, &Refill); });
        buy.ShowIconWithValue = true;
        buy.Icon = ShopSettings::Get().GemIcon;
        buy.Value = static_cast<float>(price);
        Show(CommonText("energy_button_boost_content"), {first, buy});
    }

    static void AskForVideo() {
        const bool shown = TryWatchVideo(
            [] {
                Island().LiveFlags().TripForSuppliesBoosted = true;
                Refill();
            },
            [] { Show(CommonText("check_internet_connection"), {OkButton()}); });
        if (!shown) Show(IslandText("check_connection"), {OkButton()});
    }

    static void Refill() {
        Island().ValueOf(CharacterParameterType::Endurance).SetValueNormalized(1);
        Island().Send(UpdateCurrentScreen{});
    }

    static void Show(std::string content, std::vector<ActionButtonSettings> buttons) {
        Raise(DefaultPopup{.HeaderText = CommonText("energy_button_boost_title"),
                           .ContentText = std::move(content),
                           .Icon = SettingsProvider::Get<BuyEnergyPopupSettings>().Icon,
                           .ActionsSettings = std::move(buttons)});
    }
};
REGISTER_SYSTEM(EnergyButtonBoost);

} // namespace
} // namespace Adventure
