/*
 * Turns a rank number into a gang's word for it, reading the number through the rank enum that
 * belongs to that kind of gang.
 */
#include "game/model/occupation/underworld/GangMember.h"

#include "game/core/LocalizationProvider.h"

std::string GangRankName(GangType gang, int rank) {
    std::string name;
    if (gang == GangType::OrdinaryGang)
        name = reflect::NameOf(static_cast<OrdinaryGangRank>(rank));
    else if (gang == GangType::MotoGang)
        name = reflect::NameOf(static_cast<MotoGangRank>(rank));
    return LocalizationProvider::TryGetRandom({"crime/GangsCommon"}, "rank/" + name);
}
