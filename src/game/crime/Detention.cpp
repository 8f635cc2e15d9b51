/*
 * Enters crimes into a person's history, hands culprits over to the police and tells whether the
 * character is in the hands of the law. Handing over only posts a request with ids; the arrest
 * itself happens when a system picks that request up.
 */
#include "game/crime/Detention.h"

#include "game/career/OrganizationComponents.h"
#include "game/crime/CrimeSettings.h"
#include "game/crime/court/CourtComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
template<class Stage> bool IsHeld(ecs::World& world, const std::string& id) {
    for (ecs::Entity entity : ecs::Query<ecs::Inc<Stage>>(world))
        if (entity.At<Stage>().DefendantId == id) return true;
    return false;
}
} // namespace

namespace Crimes {

std::shared_ptr<Crime> Commit(Person& culprit, CrimeType type, std::shared_ptr<CrimeInfo> info) {
    auto crime = std::make_shared<Crime>(type, WorldDateModule::CurrentDate());
    crime->CrimeInfo = std::move(info);
    culprit.CrimeHistoryList.Add(crime);
    return crime;
}

void Caught(ecs::World& world, const Person& culprit, Crime& crime, const Arrest& arrest) {
    // The arrest looks the crime up by its id in the culprit's history, so Commit has to come
    // before this.
    ecs::Entity request = world.Post(Components::DetentionRequest{crime.Id, arrest.PlaintiffId, culprit.Id});
    if (!arrest.Queue.empty()) request.Put(Components::PopupQueueComponent{arrest.Queue});
    if (arrest.Resolves) crime.Resolve();
}

bool IsTaken(ecs::World& world) {
    using namespace Components;
    ecs::Entity me = ecs::Query<ecs::Inc<CharacterComponent>>(world).First();
    if (!me) return false;
    const auto* move = me.TryGet<ChangeOccupationRequest>();
    // An occupation change that leads into prison counts as well, which covers the time between
    // sentence and cell.
    if (move && dynamic_cast<const Prison*>(move->Service.get())) return true;
    const std::string& id = me.At<CharacterComponent>().Character->Id;
    // The stages from report to court, each of which names its defendant by id.
    return IsHeld<DetentionRequest>(world, id) || IsHeld<DetentionProcess>(world, id) ||
           IsHeld<DetentionToCourtRequest>(world, id) || IsHeld<CourtComponents>(world, id);
}

std::string NameOf(CrimeType type) {
    return LocalizationProvider::GetRandom(SettingsProvider::Get<CrimeSettings>().CrimeNames, reflect::NameOf(type));
}

} // namespace Crimes
