#include "engine/ecs/Catalog.h"
#include "engine/platform/Device.h"
#include "game/core/CommonSettings.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;

namespace {

/// The entry of the game's menu that opens an empty mail to the makers.
class SendReportSystem : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, this); }
    void Run() override {
        for (ecs::Entity entity : _interactions)
            if (entity.At<NavElementInteraction>().Type == NavigationElementType::SendReport)
                engine::Single<engine::Device>().OpenLink("mailto:" +
                                                          SettingsProvider::Get<CommonSettings>().SupportMail);
    }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::SendReport}; }
    bool OnClick(NavigationElementType) override { return false; }
};
REGISTER_SYSTEM(SendReportSystem);

} // namespace
