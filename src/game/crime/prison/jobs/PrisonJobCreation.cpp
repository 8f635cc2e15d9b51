/*
 * Keeps prison jobs across saves and draws the offers. The setter writes each worker's job under
 * the person's id, and `Restore` finds the person by that id and puts the component back. `Run`
 * answers a request by clearing the standing offers and posting new ones at random.
 */
#include "game/core/Choice.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/person/FindPerson.h"
#include "game/save/PersonSetter.h"

using namespace Components;

namespace Save {

struct PrisonJobSave {
    FIELDS(PrisonJobSave, PersonId, PrisonJobComponent)
    std::string PersonId;
    // The type is written with its namespace because the member bears the same name.
    Components::PrisonJobComponent PrisonJobComponent;
};
struct PrisonJobSaveData : SaveRecord<PrisonJobSaveData> {
    FIELDS(PrisonJobSaveData, PrisonJobs)
    std::vector<PrisonJobSave> PrisonJobs;
};

} // namespace Save

namespace {

class SetSaveDataPrisonJob : public PersonSetter<Save::PrisonJobSaveData, PrisonJobComponent> {
    void Add(Save::PrisonJobSaveData& record, const std::string& id, const PrisonJobComponent& job) override {
        record.PrisonJobs.push_back({id, job});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataPrisonJob);

class PrisonJobCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};
    ecs::Filter<ecs::Inc<GeneratePrisonJobRequest>> _requests{this};
    ecs::Filter<ecs::Inc<PrisonVacancyComponent>> _vacancies{this};

public:
    void Run() override {
        FollowWorlds();
        for (ecs::Entity request : _requests) {
            // The old offers go first, so that the new ones replace them rather than add to them.
            for (ecs::Entity vacancy : _vacancies) vacancy.Destroy();
            const auto& settings = PrisonJobSettings::Get();
            // Never asks for more jobs than there are rows: a `JobCount` of 8 with 5 rows gives 5.
            int count = std::min(settings.JobCount, static_cast<int>(settings.Configurations.size()));
            // The pay is drawn here and stays with the offer, so the row, the question and the job
            // taken all show the same figure.
            for (const PrisonJobConfiguration& job : Extensions::GetRandomElements(settings.Configurations, count))
                Home().Post(PrisonVacancyComponent{job.PrisonJobType, static_cast<float>(job.DayIncome.GetRandom())});
            request.Destroy();
        }
    }

private:
    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        auto* record = saved.Get<Save::PrisonJobSaveData>();
        if (!record) return;
        // A saved person who is not found is passed over, and the others still get their jobs
        // back.
        for (const Save::PrisonJobSave& save : record->PrisonJobs)
            if (ecs::Entity person = FindPerson(_people, save.PersonId)) person.Put(save.PrisonJobComponent);
    }
};
REGISTER_SYSTEM(PrisonJobCreationSystem);

} // namespace
