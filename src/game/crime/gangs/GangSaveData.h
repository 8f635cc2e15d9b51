/*
 * Lays out how gangs are kept in a save: whole components are stored as they are, and people are
 * named by id, not copied. Ordinary and motorcycle gangs have separate lists because their second
 * component differs.
 */
#pragma once

#include "game/crime/gangs/GangComponents.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/save/StateHolder.h"

namespace Save {

struct GangMemberSave {
    FIELDS(GangMemberSave, PersonId, GangMemberComponent)
    std::string PersonId;
    // The field bears the name of its type, so the type needs its Components prefix here and in
    // the structs below.
    Components::GangMemberComponent GangMemberComponent;
};
struct OrdinaryGangSave {
    FIELDS(OrdinaryGangSave, GangComponent, OrdinaryGangComponent, GangMembers)
    Components::GangComponent GangComponent;
    Components::OrdinaryGangComponent OrdinaryGangComponent;
    std::vector<GangMemberSave> GangMembers;
};
struct MotoGangSave {
    FIELDS(MotoGangSave, GangComponent, MotoGangComponent, GangMembers)
    Components::GangComponent GangComponent;
    Components::MotoGangComponent MotoGangComponent;
    std::vector<GangMemberSave> GangMembers;
};
// Names no gang; the squad is a list of its own beside the gangs.
struct GangSquadMemberSave {
    FIELDS(GangSquadMemberSave, PersonId, GangSquadMemberComponent)
    std::string PersonId;
    Components::GangSquadMemberComponent GangSquadMemberComponent;
};
struct GangsSaveData : SaveRecord<GangsSaveData> {
    FIELDS(GangsSaveData, OrdinaryGangs, MotoGangs, GangSquadMembers)
    std::vector<OrdinaryGangSave> OrdinaryGangs;
    std::vector<MotoGangSave> MotoGangs;
    std::vector<GangSquadMemberSave> GangSquadMembers;
};

struct StreetGangSave {
    FIELDS(StreetGangSave, PersonId, StreetGangMemberComponent)
    std::string PersonId;
    Components::StreetGangMemberComponent StreetGangMemberComponent;
};
// A record apart from GangsSaveData, filled by its own setter.
struct StreetGangSaveData : SaveRecord<StreetGangSaveData> {
    FIELDS(StreetGangSaveData, StreetGangSave)
    std::vector<Save::StreetGangSave> StreetGangSave;
};

} // namespace Save
