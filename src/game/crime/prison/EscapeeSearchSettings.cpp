/*
 * Works out how likely an escapee is to be caught: one chance for a year's search, and smaller
 * ones that depend on who the escapee deals with. The table lookups take the first row that fits
 * and fall back to 0, so a value or type without a row adds no risk. Nothing is clamped here.
 */
#include "game/crime/prison/EscapeeSearchSettings.h"

#include "game/model/WorldDateModule.h"

#include <algorithm>

REGISTER_SETTINGS(EscapeeSearchSettings);

namespace {

float CatchChanceAt(const std::vector<RangeAndChanceCatch>& rows, float value) {
    for (const RangeAndChanceCatch& row : rows)
        if (row.Range.Contains(value)) return row.Chance;
    return 0;
}

} // namespace

float EscapeeSearchSettings::Chance(CrimeType crimeType, float damageAmount, WorldDate escapeDate) const {
    // Murder, ten years after the escape, gives 0.3 + 0.15 - 0.01 * 10 = 0.35. A type listed twice
    // still earns the bonus once, because the count is only tested for being non-zero.
    float chance = _baseChance;
    if (std::ranges::count(_mostDangerousCrimeTypes, crimeType)) chance += _bonusChance;
    if (crimeType == CrimeType::Embezzlement && damageAmount >= _minEmbezzlementValue) chance += _bonusChance;
    int years = (WorldDateModule::CurrentDate() - escapeDate).TotalYears();
    return chance - _decreaseChancePerYear * static_cast<float>(years);
}

float EscapeeSearchSettings::GetChanceByConformity(float conformity) const {
    return CatchChanceAt(conformityChances, conformity);
}

float EscapeeSearchSettings::GetChanceByRelationship(float relationship) const {
    return CatchChanceAt(relationshipChances, relationship);
}

float EscapeeSearchSettings::GetChanceByPersonalRelationship(PersonalRelationshipType type, float relationship) const {
    // Tested before the table, so it overrides the Ex row; at exactly 60 the row still applies.
    if (type == PersonalRelationshipType::Ex && relationship > _exSpecialRelationshipTest) return 0;
    for (const auto& row : _personalRelationshipTypeAndChances)
        if (row.Type == type) return row.Chance;
    return 0;
}

float EscapeeSearchSettings::GetChanceByFamilyRelationship(FamilyRelationshipType type) const {
    return type == FamilyRelationshipType::None ? 0 : _familyBonusChance;
}
