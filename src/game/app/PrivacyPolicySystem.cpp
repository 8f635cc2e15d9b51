#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/notices/PrivacyPolicyPopup.h"

namespace {

/// The entry of the game's menu that shows what happens to the player's data.
class PrivacyPolicySystem : public NavigationEntry {
public:
    PrivacyPolicySystem() : NavigationEntry(NavigationBlockType::Menu, NavigationElementType::PrivacyPolicy) {}

private:
    void OnTap() override {
        PrivacyPolicyPopup popup;
        popup.HeaderText = LocalizationProvider::GetRandom("nav_title_id_PrivacyPolicy");
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(PrivacyPolicySystem);

} // namespace
