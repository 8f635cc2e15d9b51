/*
 * Looks up lawyer chances and case modifiers by linear search. The first matching row counts, and
 * a type without a row gives 0.
 */
#include "game/crime/CivilProcedure.h"

#include <algorithm>

REGISTER_SETTINGS(LawsuitSettings);

int LawsuitSettings::GetChanceFromType(LawyersType type) const {
    auto row = std::ranges::find(PriceList, type, &Lawyer::type);
    return row == PriceList.end() ? 0 : row->chance;
}

int LawsuitSettings::GetModifierFromType(CivilProcedureType type) const {
    auto row = std::ranges::find(_civilProcedureModifiers, type, &CivilProcedureModifier::type);
    return row == _civilProcedureModifiers.end() ? 0 : row->modifier;
}
