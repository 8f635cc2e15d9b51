/*
 * Posts job offers as vacancy entities and takes them away again. A GenerateVacanciesRequest only
 * adds its jobs to the market, while a new year or an heir replaces the whole market with offers
 * made for the character. FollowWorlds runs first, and Clear empties the market through the same
 * helper as the yearly change.
 */
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Vacancy.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/WorldDateModule.h"

using namespace Components;

namespace {

/// The job market. Every year and every heir brings new offers; nothing of it is saved.
class VacancyCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<GenerateVacanciesRequest>> _requests{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<DynastyStarted>> _heirs{this};
    ecs::Filter<ecs::Inc<VacancyComponent>> _vacancies{this};

public:
    void Run() override {
        FollowWorlds();
        for (ecs::Entity request : _requests) {
            GenerateVacancies(request.At<GenerateVacanciesRequest>().Services);
            request.Destroy();
        }
        // Requests are served above this return, so they work in frames without a new year or heir
        // too.
        if (_years.Empty() && _heirs.Empty()) return;
        DestroyUnusedVacancies();
        for (ecs::Entity entity : _characters) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            GenerateVacancies(JobPositionFactory::CreateOffers(character, IsAdult(character)));
        }
    }

private:
    void GenerateVacancies(const std::vector<std::shared_ptr<SimpleWorkService>>& jobs) {
        for (const auto& job : jobs) Home().Post(VacancyComponent{{}, Vacancy::Create(job)});
    }

    void DestroyUnusedVacancies() {
        for (ecs::Entity entity : _vacancies) {
            // The vacancy has to be expired first, because it is reached through the entity that
            // goes next.
            entity.At<VacancyComponent>().Vacancy->Expire();
            entity.Destroy();
        }
    }
    // The world's id is ignored: every vacancy goes, whichever world is named.
    void Clear(const std::string&) override { DestroyUnusedVacancies(); }
};
REGISTER_SYSTEM(VacancyCreationSystem);

} // namespace
