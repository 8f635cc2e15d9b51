#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PrivacyPolicyPopup.h"

using namespace Components;

namespace {

/// The entry of the game's menu that shows what happens to the player's data.
class PrivacyPolicySystem : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, this); }
    void Run() override {
        for (ecs::Entity entity : _interactions)
            if (entity.At<NavElementInteraction>().Type == NavigationElementType::PrivacyPolicy) {
                PrivacyPolicyPopup popup;
                popup.HeaderText = LocalizationProvider::GetRandom("nav_title_id_PrivacyPolicy");
                Home().Post(ShowPopup(std::move(popup)));
                return;
            }
    }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::PrivacyPolicy}; }
    bool OnClick(NavigationElementType) override { return false; }
};
REGISTER_SYSTEM(PrivacyPolicySystem);

} // namespace
