#pragma once

#include "engine/ClassName.h"
#include "engine/ecs/World.h"
#include "game/model/assets/AssetItem.h"
#include "game/ui/kit/AssetPicture.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/InfoElements.h"

class Npc;

/// Shows one thing, large.
struct AssetPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const {
        return "Asset type: " + (AssetItem ? engine::ClassName(typeid(*AssetItem)) : "");
    }

    std::string HeaderText, ContentText;
    ui::Sprite BackgroundIcon;
    std::vector<ActionButtonSettings> ActionsSettings;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    IconLayers Layers;
    std::shared_ptr<const ::AssetItem> AssetItem;
};

namespace AssetPopups {

/// Its picture below these words.
AssetPopup Showing(const std::shared_ptr<const AssetItem>& asset, std::string header, std::string content);
/// Its picture, name, facts, sums and condition; the buttons are the caller's.
AssetPopup Describe(const std::shared_ptr<const AssetItem>& asset);

/// "Castle", "Ring"
std::string GetPopupContentText(const AssetItem& asset);
std::vector<InfoTextSettings> GetPopupInfoText(const AssetItem& asset);
std::vector<InfoPriceSettings> GetPopupInfoPrice(const AssetItem& asset);

void RepairResultPopup(ecs::World& world, const std::shared_ptr<AssetItem>& asset);
/// Asks whether this person is to have it.
void Gift(ecs::World& world, const std::shared_ptr<AssetItem>& asset, const std::shared_ptr<Npc>& npc, ui::Sprite icon);

/// A line with a sum, titled by a key of the words about things.
InfoPriceSettings PriceLine(std::string_view key, float money);
/// It posts these requests in their order, and hides the popup.
template<class... Requests> ActionButtonSettings Button(ecs::World& world, std::string title, Requests... requests) {
    return {.Title = std::move(title), .Action = [&world, requests...] {
                (world.Post(requests), ...);
                world.Post(HideCurrentPopup{});
            }};
}

} // namespace AssetPopups
