/*
 * Turns the living gangs, their members, the squad and the street gang's members into save
 * records. Gangs are written with their members nested inside, found by gang id; the squad and the
 * street gang are flat lists of person ids with a component. Both setters are registered and just
 * fill the record they are handed.
 */
#include "game/crime/gangs/GangSaveData.h"

#include "game/save/PersonSetter.h"

using namespace Components;

namespace {

class SetSaveDataGangs : public SaveSetter<Save::GangsSaveData> {
    ecs::Filter<ecs::Inc<GangComponent>> _gangs{this};
    ecs::Filter<ecs::Inc<PersonComponent, GangMemberComponent>> _members{this};
    ecs::Filter<ecs::Inc<NpcComponent, GangSquadMemberComponent>> _squad{this};

    void Fill(Save::GangsSaveData& record) override {
        for (ecs::Entity entity : _gangs) {
            const auto& gang = entity.At<GangComponent>();
            // A gang without the club component must carry the ordinary one, as At expects it to
            // be there.
            if (const auto* club = entity.TryGet<MotoGangComponent>())
                record.MotoGangs.push_back({gang, *club, GetGangMembersSaves(gang)});
            else
                record.OrdinaryGangs.push_back({gang, entity.At<OrdinaryGangComponent>(), GetGangMembersSaves(gang)});
        }
        for (ecs::Entity entity : _squad)
            record.GangSquadMembers.push_back(
                {entity.At<NpcComponent>().Npc->Id, entity.At<GangSquadMemberComponent>()});
    }

    // Walks all members once per gang. A gang with nobody in it gets an empty list, and a member
    // whose GangId fits no gang is not written at all.
    std::vector<Save::GangMemberSave> GetGangMembersSaves(const GangComponent& gang) const {
        std::vector<Save::GangMemberSave> saves;
        for (ecs::Entity entity : _members)
            if (const auto& member = entity.At<GangMemberComponent>(); member.GangId == gang.Id)
                saves.push_back({entity.At<PersonComponent>().Person->Id, member});
        return saves;
    }
};
REGISTER_SAVE_SETTER(SetSaveDataGangs);

class SetSaveDataStreetGang : public PersonSetter<Save::StreetGangSaveData, StreetGangMemberComponent> {
    void Add(Save::StreetGangSaveData& record, const std::string& id,
             const StreetGangMemberComponent& member) override {
        record.StreetGangSave.push_back({id, member});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataStreetGang);

} // namespace
