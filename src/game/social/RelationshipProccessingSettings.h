#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/person/PersonKinds.h"

#include <vector>

class ContentFaults;

/// Between which values a relationship of this kind comes to rest.
template<class Type> struct RelationProccessRange {
    FIELDS(RelationProccessRange, RelationType, RangeOption)
    Type RelationType{};
    Range RangeOption;
};

/// How relationships change by themselves, and how they are shown.
struct RelationshipProccessingSettings : Settings::Base {
    FIELDS(RelationshipProccessingSettings, personalTypeRanges, familyTypeRanges, _yearToCheck,
           _defaultRelationToRestore, _defaultRelationToStop, _sympatyLoverCheck, _relationshipToUnFreind, _yearToFlirt,
           _relationShipWithoutSympathy)
    std::vector<RelationProccessRange<PersonalRelationshipType>> personalTypeRanges;
    std::vector<RelationProccessRange<FamilyRelationshipType>> familyTypeRanges;
    /// For so long after the last contact a relationship cools towards its band; after that it only mends.
    std::int32_t _yearToCheck = 15;
    std::int32_t _defaultRelationToRestore = 50, _defaultRelationToStop = 30; ///< the band of who is nothing to me
    std::int32_t _sympatyLoverCheck = 30;                                     ///< below it a lover leaves
    std::int32_t _relationshipToUnFreind = 55; ///< years below it count against a friendship
    std::int32_t _yearToFlirt = 2;             ///< in which sympathy cools after a flirt
    /// Beside the relationship, rows show the sympathy of exactly these.
    std::vector<FamilyRelationshipType> _relationShipWithoutSympathy{
        FamilyRelationshipType::None, FamilyRelationshipType::StepParent, FamilyRelationshipType::StepSibling};

    /// The higher floor and the higher ceiling of the two; the default band where a list has no row.
    Range BandOf(PersonalRelationshipType personal, FamilyRelationshipType family) const;
    void Check(ContentFaults& faults) const;
};
