/*
 * Renews the job offers, each held by an entity of its own. Requests with ready-made jobs are
 * turned into vacancies on each Run; when a year begins, the old vacancies expire and each
 * character is offered new jobs. Both ways end in GenerateVacancies, which wraps a job into a
 * Vacancy and posts it.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/JobPositionFactory.h"
#include "game/career/Vacancy.h"
#include "game/model/PersonComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/creation/WorldComponents.h"

#include <algorithm>

using namespace Components;

namespace {

/// The job market. Every year brings new offers; nothing of it is saved.
class VacancyCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<GenerateVacanciesRequest>> _requests{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<VacancyComponent>> _vacancies{this};

public:
    void Run() override {
        for (ecs::Entity request : _requests) {
            GenerateVacancies(request.At<GenerateVacanciesRequest>().Services);
            request.Destroy();
        }
        if (_years.Empty()) return;
        // Has to come before the new offers, because it clears all vacancies and would take them
        // along.
        DestroyUnusedVacancies();
        for (ecs::Entity character : _characters) OfferJobs(*character.At<CharacterComponent>().Character);
    }

private:
    void GenerateVacancies(const std::vector<std::shared_ptr<SimpleWorkService>>& jobs) {
        for (const auto& job : jobs) Home().Post(VacancyComponent{{}, Vacancy::Create(job)});
    }

    void DestroyUnusedVacancies() {
        for (ecs::Entity entity : _vacancies) {
            // The vacancy is reached through the entity, so it must expire before the entity is
            // destroyed.
            entity.At<VacancyComponent>().Vacancy->Expire();
            entity.Destroy();
        }
    }

    void OfferJobs(const Character& character) {
        const auto& settings = SettingsProvider::Get<JobGenerationSettings>();
        auto offer = [&](int count, JobGenerationMode mode) {
            GenerateVacancies(JobPositionFactory::TryCreateMany(character, character.CurrentLocation(), count, mode));
        };
        offer(settings.AvailableVacancyCount, JobGenerationMode::Available);
        offer(settings.UnavailableVacancyCount, JobGenerationMode::Unavailable);
        // Those who are not adults get the available and unavailable offers but no VIP ones.
        if (!IsAdult(character)) return;
        const auto& chains = SettingsProvider::Get<PositionsSettings>()._positionChains;
        // Counts chains, not rungs: a chain with three VIP positions counts once, so two such
        // chains ask for two VIP offers.
        auto careers = std::ranges::count_if(chains, [](const PositionConfigurationsChain& chain) {
            return std::ranges::any_of(chain.Positions,
                                       [](const PositionRef& rung) { return rung.Get()->IsVipCareer(); });
        });
        offer(static_cast<int>(careers), JobGenerationMode::Vip);
    }
};
REGISTER_SYSTEM(VacancyCreationSystem);

} // namespace
