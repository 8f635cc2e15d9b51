#include "engine/ecs/Catalog.h"
#include "engine/platform/Device.h"
#include "game/model/CommonSettings.h"
#include "game/ui/navigation/NavigationEntry.h"

namespace {

/// The entry of the game's menu that opens an empty mail to the makers.
class SendReportSystem : public NavigationEntry {
public:
    SendReportSystem() : NavigationEntry(NavigationBlockType::Menu, NavigationElementType::SendReport) {}

private:
    void OnTap() override {
        engine::Single<engine::Device>().OpenLink("mailto:" + SettingsProvider::Get<CommonSettings>().SupportMail);
    }
};
REGISTER_SYSTEM(SendReportSystem);

} // namespace
