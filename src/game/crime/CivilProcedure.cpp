#include "game/crime/CivilProcedure.h"

#include <algorithm>

REGISTER_SETTINGS(LawsuitSettings);

int LawsuitSettings::GetModifierFromType(CivilProcedureType type) const {
    auto row = std::ranges::find(_civilProcedureModifiers, type, &CivilProcedureModifier::type);
    return row == _civilProcedureModifiers.end() ? 0 : row->modifier;
}
