#include "game/crime/Detention.h"

#include "game/crime/CrimeSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Person.h"
#include "game/ui/popups/ShowPopup.h"

namespace Crimes {

std::shared_ptr<Crime> Commit(Person& culprit, CrimeType type, std::shared_ptr<CrimeInfo> info) {
    auto crime = std::make_shared<Crime>(type, WorldDateModule::CurrentDate());
    crime->CrimeInfo = std::move(info);
    culprit.CrimeHistoryList.Add(crime);
    return crime;
}

void Caught(ecs::World& world, const Person& culprit, Crime& crime, const Arrest& arrest) {
    ecs::Entity request = world.Post(Components::DetentionRequest{crime.Id, arrest.PlaintiffId, culprit.Id});
    if (!arrest.Queue.empty()) request.Put(Components::PopupQueueComponent{arrest.Queue});
    if (arrest.Resolves) crime.Resolve();
}

std::string NameOf(CrimeType type) {
    return LocalizationProvider::GetRandom(SettingsProvider::Get<CrimeSettings>().CrimeNames, reflect::NameOf(type));
}

} // namespace Crimes
