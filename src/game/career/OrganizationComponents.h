#pragma once

#include "engine/ecs/World.h"
#include "game/model/WorldDate.h"
#include "game/model/occupation/Organization.h"

#include <memory>
#include <optional>
#include <string>

class PositionConfiguration;

namespace Components {

/// Puts an organisation into a world.
struct OrganizationComponent {
    std::string WorldId;
    std::shared_ptr<::Organization> Organization;
};

/// The entity of an organisation among those of a filter; none for one that is not part of the world.
ecs::Entity FindOrganization(const auto& organizations, const std::string& id) {
    for (ecs::Entity entity : organizations)
        if (entity.At<OrganizationComponent>().Organization->Id == id) return entity;
    return {};
}

/// How an employer is doing. Schools, prisons and places of part-time work have none.
struct OrganizationStatusComponent {
    FIELDS(OrganizationStatusComponent, CurrentWealth, PreviousStatusLevel)
    float CurrentWealth = 0;
    std::int32_t PreviousStatusLevel = 0;

    bool IsBankrupt() const { return CurrentWealth <= 0; }
    int StatusLevel() const;
    /// The position of whoever leads an employer of this level.
    std::shared_ptr<const PositionConfiguration> StartPosition() const;
};

/// Somebody takes this service: its organisation is to become part of the world.
struct CreateOrganizationRequest {
    std::string WorldId;
    std::shared_ptr<::Service> Service;
};

/// Makes `Service` the main occupation of the person who carries this; none leaves them without one.
struct ChangeOccupationRequest {
    std::shared_ptr<MainOccupation> Service;
    std::optional<WorldDate> StartDate; ///< today when it is not given
};

} // namespace Components
