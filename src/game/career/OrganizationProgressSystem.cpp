/*
 * Moves the wealth of each organisation that has a status and is not bankrupt when the world date
 * moves on, and reads status level and starting position from that wealth. Wealth stays between
 * nothing and the amount of the last status level.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/core/Range.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/StatusLevels.h"

#include <algorithm>

using namespace Components;
using namespace Components::Events;

struct OrganizationProgressSettings : Settings::Base {
    FIELDS(OrganizationProgressSettings, WealthChangingRange)
    Range WealthChangingRange;
};
REGISTER_SETTINGS(OrganizationProgressSettings);

int OrganizationStatusComponent::StatusLevel() const {
    return SettingsProvider::Get<StatusLevelsSettings>().GetOrganizationStatusLevel(CurrentWealth);
}

std::shared_ptr<const PositionConfiguration> OrganizationStatusComponent::StartPosition() const {
    return SettingsProvider::Get<StatusLevelsSettings>().GetStartPositionByStatusLevel(StatusLevel());
}

namespace {

/// Good years and bad ones. Who reaches nothing is bankrupt and stays so.
class OrganizationProgressSystem : public ecs::System {
    ecs::Filter<ecs::Inc<OrganizationComponent, OrganizationStatusComponent>> _organizations{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        const auto& levels = SettingsProvider::Get<StatusLevelsSettings>().StatusLevels;
        // Checked here, since `back()` on an empty list is undefined.
        if (levels.empty()) throw std::out_of_range("there are no status levels");
        float most = levels.back().WealthAmount;
        const Range& change = SettingsProvider::Get<OrganizationProgressSettings>().WealthChangingRange;
        for (ecs::Entity organization : _organizations) {
            auto& status = organization.At<OrganizationStatusComponent>();
            if (status.IsBankrupt()) continue;
            // Taken before the wealth changes, so it holds the level from before this step.
            status.PreviousStatusLevel = status.StatusLevel();
            // With a top of 100, a wealth of 95 and a change of 10 give 100; 5 and a change of -8
            // give 0, which is bankrupt and is skipped from the next time on.
            status.CurrentWealth = std::clamp(status.CurrentWealth + static_cast<float>(change.GetRandom()), 0.f, most);
        }
    }
};
REGISTER_SYSTEM(OrganizationProgressSystem);

} // namespace
