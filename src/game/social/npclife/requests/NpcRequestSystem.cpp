/*
 * Runs the requests that people make of the character. Run first settles whether waiting requests
 * are dropped, postponed or served, then calls the subclass hooks in a fixed order. The other
 * methods are helpers for those hooks, which open approaches and test ties and permissions.
 */
#include "game/social/npclife/requests/NpcRequestSystem.h"

#include "game/health/DeathSystem.h"
#include "game/model/person/MayCourt.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/communication/MainCommunicationsSettings.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

void NpcRequestSystem::Run() {
    // Checked first, since everything after it reads the first character.
    if (_characters.Empty()) return TreatRequests(Treatment::Drop);
    // No return here: the waiting requests go, but the run continues for the character who
    // follows.
    if (_succession.Follows(MyComponent().Character)) TreatRequests(Treatment::Drop);
    if (Death::IsDying(_characters.First())) return TreatRequests(Treatment::Drop);
    if (StopsInPrison() && Me().IsPrisoner()) return TreatRequests(Treatment::Postpone);
    OnFrame();
    if (!_changed.Empty()) OnSexualChange();
    // Placed so that requests posted by OnSexualChange can be served in this run; those from
    // OnYear wait for a later one.
    TreatRequests(Treatment::Serve);
    if (!_years.Empty()) OnYear();
}

bool NpcRequestSystem::StopsInPrison() const {
    return _prison == PrisonStops::Always || (_prison == PrisonStops::WhenRequested && HasRequests()) ||
           (_prison == PrisonStops::WhenSexualityChanges && !_changed.Empty());
}

const CharacterComponent& NpcRequestSystem::MyComponent() const { return _characters.First().At<CharacterComponent>(); }

void NpcRequestSystem::Approach(ecs::Entity npc, const NpcApproach::Step& step, std::string queue) const {
    NpcApproach::Begin({_name, Words()}, npc, step, std::move(queue));
}

bool NpcRequestSystem::Allows(const Npc& npc, CommunicationType type) const {
    if (CommunicationUtils::IsRomantic(type) && !MayCourt(Me(), npc)) return false;
    return !SettingsProvider::Get<MainCommunicationsSettings>()
                .GetCommunications(CommunicationUtils::GetStatuses(Me(), npc), CommunicationUtils::GetModifiers(npc),
                                   type)
                .empty();
}

bool NpcRequestSystem::HasOrHad(const Npc& npc, PersonalRelationshipType tie) {
    return npc.PersonalRelationship() == tie ||
           (npc.PersonalRelationship() == PersonalRelationshipType::Enemy && npc.PreviousPersonalRelationship == tie);
}

// Meant for code called outside Run, such as an event handler, which cannot rely on the checks
// made there.
bool NpcRequestSystem::IsSettled() const {
    return !_characters.Empty() && _succession.Knows(MyComponent().Character) && !Death::IsDying(_characters.First());
}

void NpcRequestSystem::Finish(const std::string& queue) const { PopupExtensions::FinishQueue(Home(), queue); }
