/*
 * Stores open proceedings with a saved life and posts them again when it is loaded. The setter
 * copies lawsuits, cases and detentions into one record; Restore turns these back into the
 * requests or Init stages from which they start over. The creation system also sweeps proceedings
 * away when a world is cleared, an heir takes over or a death is processed.
 */
#include "game/crime/court/CourtCaseSaveData.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/CreationSystem.h"
#include "game/save/SaveCatalog.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

class SetSaveDataCourtCase : public SaveSetter<Save::CourtCaseSaveData> {
    // A lawsuit is stored while it still has CivilProcedureInit beside it; at a later stage it is
    // left out.
    ecs::Filter<ecs::Inc<CivilProcedureComponents, CivilProcedureInit>> _lawsuits{this};
    ecs::Filter<ecs::Inc<CourtComponents>> _cases{this};
    ecs::Filter<ecs::Inc<DetentionProcess>> _detentions{this};
    ecs::Filter<ecs::Inc<DetentionRequest>> _requests{this};

    void Fill(Save::CourtCaseSaveData& record) override {
        for (ecs::Entity entity : _lawsuits) {
            const auto& lawsuit = entity.At<CivilProcedureComponents>();
            record.CivilProcedureSaves.push_back({lawsuit.Info, lawsuit.Date});
        }
        for (ecs::Entity entity : _cases) {
            const auto* charges = entity.TryGet<ArrestWait>();
            // The two flags record which question was open. A case with ArraignmentWait is stored
            // as false and true; one at neither question gets two falses, and Restore passes over
            // it.
            record.CourtCaseSaves.push_back({entity.At<CourtComponents>(), charges != nullptr,
                                             charges ? *charges : ArrestWait{}, entity.Has<ArraignmentWait>()});
        }
        for (ecs::Entity entity : _detentions) record.DetentionProcesses.push_back(entity.At<DetentionProcess>());
        // A year is stored between the solving of an old crime and the arrest for it.
        for (ecs::Entity entity : _requests) {
            // Stored in the same form as a running detention, so that Restore needs one path for
            // both.
            const auto& request = entity.At<DetentionRequest>();
            record.DetentionProcesses.push_back({request.CrimeId, request.PlaintiffId, request.DefendantId});
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataCourtCase);

/// Proceedings come back with a stored life, at the question that was open, and end with the life that they belong to.
class JudicialCreationSystem : public CreationSystem {
    template<class Component> using All = ecs::Filter<ecs::Inc<Component>>;
    All<CivilProcedureComponents> _lawsuits{this};
    All<CivilProcedureRequest> _grievances{this};
    All<CourtComponents> _cases{this};
    All<DetentionRequest> _requests{this};
    All<DetentionProcess> _detentions{this};
    All<DynastyStarted> _heirs{this};
    All<DeathProcess> _deaths{this};

public:
    void Run() override {
        DestroyWorlds();
        // Both sweeps come before CreateWorlds, so that proceedings posted by it are not destroyed
        // in the same run.
        if (!_heirs.Empty()) Clear({});
        // Narrower than Clear: lawsuits and grievances outlast a death and go when the heir's
        // dynasty starts.
        if (!_deaths.Empty()) EndCriminalMatters();
        CreateWorlds();
    }

private:
    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        const auto* record = saved.Get<Save::CourtCaseSaveData>();
        if (!record) return;
        for (const Save::CivilProcedureSave& save : record->CivilProcedureSaves) {
            // Comes back as a grievance, which JudicialSystem opens as a new lawsuit with the
            // stored date.
            Home().Post(CivilProcedureRequest{save.Info, save.Date});
            Lawsuits::HoldParties(Home(), save.Info);
        }
        for (const Save::CourtCaseSave& save : record->CourtCaseSaves) {
            if (!save.CanRestore()) continue;
            // The record brings its term along, but no popup queue: CourtCase::Queue makes a new
            // one when first asked.
            ecs::Entity entity = Home().Post(CourtComponents(save.CourtComponents));
            // A waiting stage returns as its Init, so that the question is shown again. The `true`
            // marks the term as set, since it came with the record.
            if (save.Arrest)
                entity.Put(ArrestInit{save.ArrestWait.AdditionalSentenceYears, true, save.ArrestWait.WhyYears});
            else
                entity.Put(ArraignmentInit{});
        }
        // A detention that was already running starts again from its request.
        for (const DetentionProcess& save : record->DetentionProcesses)
            Home().Post(DetentionRequest{save.CrimeId, save.PlaintiffId, save.DefendantId});
    }

    /// There is one world at a time, and all proceedings are its character's.
    void Clear(const std::string&) override {
        EndCriminalMatters();
        for (ecs::Entity grievance : _grievances) grievance.Destroy();
        for (ecs::Entity lawsuit : _lawsuits) Lawsuits::End(Home(), lawsuit);
    }

    void EndCriminalMatters() {
        // Generic, because the three filters have different types. The queue is finished while the
        // entity still holds its id; matters without a queue are just destroyed.
        auto end = [this](const auto& matters) {
            for (ecs::Entity matter : matters) {
                if (std::string queue; Extensions::TryGetPopupQueueId(matter, queue))
                    PopupExtensions::FinishQueue(Home(), queue);
                matter.Destroy();
            }
        };
        end(_requests);
        end(_detentions);
        end(_cases);
    }
};
REGISTER_SYSTEM(JudicialCreationSystem);

} // namespace
