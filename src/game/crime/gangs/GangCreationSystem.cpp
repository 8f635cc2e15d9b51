/*
 * Fills the town with gangs when a life begins, when an heir takes over and when a save is loaded.
 * Generate clears what the last life left and draws new gangs of both kinds; Restore puts saved
 * gangs back and hands the saved components to their people, found by id. Both end in entities
 * that carry a GangComponent and the power of one kind. With gangs switched off, Run does nothing
 * at all.
 */
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/crime/gangs/GangSaveData.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/person/FindPerson.h"
#include "game/ui/facade/Application.h"

using namespace Components;

namespace {

/// Gives each life its town's gangs. They begin empty: members come when the character does.
class GangCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<GangComponent>> _gangs{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
    ecs::Filter<ecs::Inc<DynastyStarted>> _heirs{this};

public:
    void Run() override {
        if (!Vitora::Application::IsGangsEnabled()) return;
        FollowWorlds();
        if (!_heirs.Empty()) Generate({});
    }

private:
    void Generate(const std::string&) override {
        // People can outlast the gangs here. A member left with an old GangId would belong to a
        // new gang that drew the same id.
        for (ecs::Entity person : _persons) {
            person.Remove<GangSquadMemberComponent>();
            person.Remove<GangMemberComponent>();
            person.Remove<GangSquadCandidate>();
            person.Remove<StreetGangMemberComponent>();
        }
        for (ecs::Entity gang : _gangs) gang.Destroy();
        CreateGangs<OrdinaryGangComponent>(GangType::OrdinaryGang);
        CreateGangs<MotoGangComponent>(GangType::MotoGang);
    }

    static std::vector<std::string> DrawGangs(GangType kind) {
        std::vector<std::string> ids;
        for (const auto& pool : GangsGenerationSettings::Of(kind).PoolsForGeneration) {
            const auto drawn = Extensions::GetRandomElements(pool.Gangs, pool.GenerationCount);
            // Copies in the order of the pool, not of the draw: from A, B, C, D with D and B drawn
            // comes B, D.
            std::ranges::copy_if(pool.Gangs, std::back_inserter(ids),
                                 [&](const std::string& id) { return std::ranges::count(drawn, id) > 0; });
        }
        return ids;
    }

    /// Two by two they split two even shares of the town unevenly, so all zones add up to 1.
    template<class KindComponent> void CreateGangs(GangType kind) {
        const std::vector<std::string> ids = DrawGangs(kind);
        // Counts both kinds, since the two calls share out one town.
        const auto gangsInTown = static_cast<float>(GangsGenerationSettings::Of(GangType::OrdinaryGang).GangsCount() +
                                                    GangsGenerationSettings::Of(GangType::MotoGang).GangsCount());
        float shares = 1;
        for (std::size_t i = 0; i < ids.size(); ++i) {
            // The second of a pair takes what the first left of 2, and an odd last gang takes 1.
            // Three gangs of five in town may draw 1.3, so 0.7 and 1 follow: zones of 0.26, 0.14
            // and 0.2.
            shares = i % 2 == 1 ? 2 - shares : i + 1 < ids.size() ? Chance().Real(0.5f, 1.5f) : 1;
            const GangConfiguration* configuration = GangsCommonSettings::Get().FindConfiguration(kind, ids[i]);
            // Skipped only after its share is settled, so the other of the pair keeps its own.
            if (!configuration) continue;
            KindComponent power;
            power.InfluenceZone = shares / gangsInTown;
            power.Authority = configuration->StartAuthority.GetRandom();
            power.Notoriety = configuration->StartNotoriety.GetRandom();
            Home().Post(GangComponent{ids[i]}).Put(power);
        }
    }

    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        if (const auto* street = saved.Get<Save::StreetGangSaveData>())
            for (const auto& save : street->StreetGangSave) PutOn(save.PersonId, save.StreetGangMemberComponent);

        const auto* found = saved.Get<Save::GangsSaveData>();
        const Save::GangsSaveData record = found ? *found : Save::GangsSaveData();
        for (const auto& save : record.OrdinaryGangs)
            RestoreGang(save.GangComponent, save.OrdinaryGangComponent, save.GangMembers);
        // By value, as the id is trimmed: "WolvesMC" in the save becomes "Wolves".
        for (auto save : record.MotoGangs) {
            if (std::string& id = save.GangComponent.Id; id.ends_with("MC")) id.resize(id.size() - 2);
            RestoreGang(save.GangComponent, save.MotoGangComponent, save.GangMembers);
        }
        for (const auto& save : record.GangSquadMembers) PutOn(save.PersonId, save.GangSquadMemberComponent);

        // A life from before there were gangs.
        if (!record.OrdinaryGangs.empty()) return;
        CreateGangs<OrdinaryGangComponent>(GangType::OrdinaryGang);
        // Saved clubs stay; new ones are drawn just when the save had none either.
        if (record.MotoGangs.empty()) CreateGangs<MotoGangComponent>(GangType::MotoGang);
    }

    void RestoreGang(GangComponent gang, auto power, const std::vector<Save::GangMemberSave>& members) {
        Home().Post(std::move(gang)).Put(power);
        for (const auto& member : members) PutOn(member.PersonId, member.GangMemberComponent);
    }

    void PutOn(const std::string& personId, auto component) {
        // A saved id that matches nobody is passed over.
        if (ecs::Entity person = FindPerson(_persons, personId)) person.Put(component);
    }
};
REGISTER_SYSTEM(GangCreationSystem);

} // namespace
