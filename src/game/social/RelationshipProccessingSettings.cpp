/*
 * Works out the band in which a relationship comes to rest by looking up one row for the personal
 * tie and one for the family tie and merging the two, while the content check reports each kind of
 * tie whose row is missing.
 */
#include "game/social/RelationshipProccessingSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(RelationshipProccessingSettings);
REGISTER_CONTENT_CHECK(RelationshipProccessingSettings);

namespace {

template<class Type> const Range* FindBand(const std::vector<RelationProccessRange<Type>>& rows, Type type) {
    auto row = std::ranges::find(rows, type, &RelationProccessRange<Type>::RelationType);
    return row == rows.end() ? nullptr : &row->RangeOption;
}

} // namespace

Range RelationshipProccessingSettings::BandOf(PersonalRelationshipType personal, FamilyRelationshipType family) const {
    const Range *ofPersonal = FindBand(personalTypeRanges, personal), *ofFamily = FindBand(familyTypeRanges, family);
    // Both lookups must succeed before either pointer is read. With both ties None the default
    // band applies, 30 to 50 by the initial values. Otherwise rows of 40 to 60 and 20 to 80 give
    // 40 to 80, which is not their overlap.
    if ((personal == PersonalRelationshipType::None && family == FamilyRelationshipType::None) || !ofPersonal ||
        !ofFamily)
        return {_defaultRelationToStop, _defaultRelationToRestore};
    return {std::max(ofPersonal->Min, ofFamily->Min), std::max(ofPersonal->Max, ofFamily->Max)};
}

void RelationshipProccessingSettings::Check(ContentFaults& faults) const {
    for (auto type : reflect::ValuesOf<PersonalRelationshipType>())
        faults.Require(FindBand(personalTypeRanges, type), "personalTypeRanges", "no row for " + reflect::NameOf(type));
    for (auto type : reflect::ValuesOf<FamilyRelationshipType>())
        faults.Require(FindBand(familyTypeRanges, type), "familyTypeRanges", "no row for " + reflect::NameOf(type));
}
