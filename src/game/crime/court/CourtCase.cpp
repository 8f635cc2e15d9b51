/*
 * Ties the entity of a case to its defendant and crime, looked up by the ids in its record, and
 * closes it together with its popups. The lookups run once, in the constructor, and may find
 * nothing, so callers check DefendantEntity and HasCrime before they use what depends on them.
 */
#include "game/crime/court/CourtCase.h"

#include "game/core/Chance.h"
#include "game/core/CommonUtils.h"
#include "game/model/person/FindPerson.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

CourtCase::CourtCase(ecs::World& world, ecs::Entity entity) : _world(&world), _entity(entity) {
    _defendant = FindPerson(ecs::Query<ecs::Inc<PersonComponent>>(world), Record().DefendantId);
    // Crimes are searched in the defendant's own history, so without a defendant there is no crime
    // either.
    if (_defendant) _crime = Defendant().FindCrimeById(Record().CrimeId);
}

Person& CourtCase::Defendant() const { return *_defendant.At<PersonComponent>().Person; }

BankAccount& CourtCase::DefendantsMoney() const {
    if (const auto* wallet = _defendant.TryGet<Wallet>()) return *wallet->Money;
    throw std::logic_error("No wallet");
}

float CourtCase::Damage() const {
    auto* embezzlement = dynamic_cast<const EmbezzlementInfo*>(_crime->CrimeInfo.get());
    return embezzlement ? embezzlement->DamageAmount : 0;
}

std::string CourtCase::Queue() const {
    std::string& queue = _entity.GetOrAdd<PopupQueueComponent>().PopupQueueId;
    // The id is made at the first call and kept on the entity, so later calls return the same
    // queue.
    if (queue.empty()) queue = Chance().Guid();
    PopupQueueManager::Instance().CreateQueueIfNotExist(queue, PopupQueueOrder::Judicial);
    return queue;
}

void CourtCase::End() const {
    // The queue goes first, as its id is lost with the entity. A case without one just ends.
    if (std::string queue; Extensions::TryGetPopupQueueId(_entity, queue)) PopupExtensions::FinishQueue(*_world, queue);
    _entity.Destroy();
}

void CourtCase::Abandon(const std::string& why) const {
    CommonUtils::SendHandledError("A court case was dropped: " + why);
    End();
}

void CourtCase::ResolveAllCrimes() const {
    for (const auto& crime : Defendant().CrimeHistoryList) crime->Resolve();
}
