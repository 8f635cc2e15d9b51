#pragma once

#include "game/model/occupation/Organization.h"
#include "game/model/occupation/SimpleWorkService.h"

/// A job on offer. It stands in the list of its employer until it is taken or withdrawn.
class Vacancy : public std::enable_shared_from_this<Vacancy> {
public:
    static std::shared_ptr<Vacancy> Create(std::shared_ptr<SimpleWorkService> service) {
        auto vacancy = std::make_shared<Vacancy>(std::move(service));
        vacancy->Service->Organization->AddVacancy(vacancy);
        return vacancy;
    }
    explicit Vacancy(std::shared_ptr<SimpleWorkService> service) : Service(std::move(service)) {}

    /// Withdraws the offer, also when it was taken.
    void Destroy() { Service->Organization->RemoveVacancy(*this); }
    /// Nobody took it in time. An employer that was made for this one offer goes with it.
    void Expire() {
        Destroy();
        const long heldByOfferAndEmployer = 2;
        if (Service.use_count() == heldByOfferAndEmployer && Service->Organization->Services().size() == 1)
            Service->Organization->Close();
    }

    const std::shared_ptr<SimpleWorkService> Service;
};

namespace Components {

/// On an entity of its own, for every job on offer.
struct VacancyComponent {
    std::string WorldId;
    std::shared_ptr<::Vacancy> Vacancy;
};

/// The recruiter has found this one. It stands in no list.
struct RecruiterVacancyCreated {
    std::shared_ptr<::Vacancy> Vacancy;
};

} // namespace Components
