#pragma once

#include "engine/ecs/World.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/PartTime.h"
#include "game/ui/navigation/NavigationElement.h"

/// A part-time job on offer, and its row in the list. Its employer is founded with it.
class PartTimeVacancy : public INavigationElement {
public:
    /// As many as a year has, of those that would take the character.
    static void OfferSome(ecs::World& world, const std::string& worldId, const Character& character);
    /// None, and a warning, for a position without employers.
    static std::shared_ptr<PartTimeVacancy> Offer(ecs::World& world, const std::string& worldId,
                                                  const Character& character, const PartTimePosition& position);
    /// The offers of this employer leave the list.
    static void Withdraw(ecs::World& world, ::Organization& employer);

    PartTimeVacancy(PartTimePosition position, std::shared_ptr<::Organization> employer)
        : PartTimePositionConfiguration(std::move(position)), Organization(std::move(employer)) {}

    const PartTimePosition PartTimePositionConfiguration;
    const std::shared_ptr<::Organization> Organization;
    /// An hour.
    float BaseSalary() const { return static_cast<float>(PartTimePositionConfiguration->HourlyRate); }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::PartTimeVacancy}; }
    bool OnClick(NavigationElementType) override { return false; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override;
};
