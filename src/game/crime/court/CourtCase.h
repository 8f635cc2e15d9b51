#pragma once

#include "engine/ecs/System.h"
#include "game/crime/CrimeSettings.h"
#include "game/crime/court/CourtComponents.h"
#include "game/health/DeathSystem.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/Person.h"

/// The entity of a criminal case, and what it refers to. Cheap to copy into a button.
class CourtCase {
public:
    CourtCase(ecs::World& world, ecs::Entity entity);

    /// False once it has ended.
    explicit operator bool() const { return bool(_entity); }
    Components::CourtComponents& Record() const { return _entity.At<Components::CourtComponents>(); }
    /// None when they have left the world.
    ecs::Entity DefendantEntity() const { return _defendant; }
    Person& Defendant() const;
    BankAccount& DefendantsMoney() const;
    bool HasCrime() const { return _crime != nullptr; }
    ::Crime& Crime() const { return *_crime; }
    const CrimeActivitySettings& Terms() const { return CrimeActivitiesSettings::Of(_crime->CrimeType); }
    /// What an embezzlement took; 0 for all other crimes.
    float Damage() const;

    template<class Stage> void Leave() const { _entity.Remove<Stage>(); }
    template<class From, class To> void Move(To stage = {}) const {
        Leave<From>();
        _entity.Put(std::move(stage));
    }
    /// The one queue of its popups, open from the arrest to the verdict.
    std::string Queue() const;

    /// However a case ends, its queue is completed: else no popup would ever follow.
    void End() const;
    /// Reports why it cannot go on, and ends it.
    void Abandon(const std::string& why) const;
    /// A sentence settles all that the defendant has done.
    void ResolveAllCrimes() const;

private:
    ecs::World* _world;
    ecs::Entity _entity, _defendant;
    std::shared_ptr<::Crime> _crime;
};

/// Calls `hear(courtCase, stage)` for each case of the filter that has its defendant and its crime. Nobody is tried who
/// died of the deed or of the arrest.
template<class Stage, class Hear>
void HearCases(ecs::World& world, const ecs::Query<ecs::Inc<Components::CourtComponents, Stage>>& cases, Hear hear) {
    for (ecs::Entity entity : cases) {
        CourtCase courtCase(world, entity);
        if (courtCase.DefendantEntity() && Death::IsDying(courtCase.DefendantEntity()))
            courtCase.End();
        else if (courtCase.HasCrime())
            hear(courtCase, Stage(entity.At<Stage>()));
        else
            courtCase.Abandon(courtCase.DefendantEntity() ? "No crime" : "No defendant");
    }
}

/// The system of one stage.
template<class Stage> class CourtStage : public ecs::System {
    ecs::Filter<ecs::Inc<Components::CourtComponents, Stage>> _cases{this};

public:
    void Run() override {
        HearCases<Stage>(Home(), _cases,
                         [this](const CourtCase& courtCase, const Stage& stage) { Hear(courtCase, stage); });
    }

protected:
    virtual void Hear(const CourtCase& courtCase, const Stage& stage) = 0;
};
