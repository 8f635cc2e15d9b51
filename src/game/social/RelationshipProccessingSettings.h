#pragma once

#include "game/core/SettingsProvider.h"
#include "game/model/person/PersonKinds.h"

#include <vector>

/// How relationships change by themselves, and how they are shown.
struct RelationshipProccessingSettings : Settings::Base {
    FIELDS(RelationshipProccessingSettings, _relationShipWithoutSympathy)
    /// Beside the relationship, rows show the sympathy of exactly these.
    std::vector<FamilyRelationshipType> _relationShipWithoutSympathy{
        FamilyRelationshipType::None, FamilyRelationshipType::StepParent, FamilyRelationshipType::StepSibling};
};
