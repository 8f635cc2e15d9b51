/*
 * Gives every button for an NPC its common behaviour: whether it shows, what it says, why it is
 * locked and what a tap starts. The NPC is taken from the active navigation chain at each call,
 * not stored, so it follows the player. Subclasses add their own conditions through the
 * Communication methods. A tap does no more than post an entity, which the matching communication
 * system picks up.
 */
#include "game/social/communication/CommunicationNavigationBase.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/TextEnriching.h"
#include "game/model/person/MayCourt.h"
#include "game/social/communication/MainCommunicationsSettings.h"

#include <algorithm>

using namespace Components;

void CommunicationNavigationBase::Init() {
    // Navigation is given this object itself, so Destroy has to take it out again under the same
    // block.
    NavigationUtils::RegisterElement(NavigationFilter, NavigationBlockType::Main, this);
}

void CommunicationNavigationBase::Destroy() {
    NavigationUtils::RemoveElement(NavigationFilter, NavigationBlockType::Main, this);
}

bool CommunicationNavigationBase::CanDisplay(NavigationElementType type) {
    auto npc = CurrentNpc();
    if (type != ElementType || !npc) return false;
    // Romance must pass MayCourt, and each type must be in the list for the statuses and modifiers
    // of this pair. The subclass is asked last and can rely on an NPC being there.
    for (ecs::Entity entity : CharacterFilter) {
        const Character& character = *entity.At<CharacterComponent>().Character;
        if (CommunicationUtils::IsRomantic(Type) && !MayCourt(character, *npc)) return false;
        auto allowed = SettingsProvider::Get<MainCommunicationsSettings>().GetCommunications(
            CommunicationUtils::GetStatuses(character, *npc), CommunicationUtils::GetModifiers(*npc));
        if (!std::ranges::count(allowed, Type)) return false;
    }
    return CommunicationCanDisplay();
}

// An element without settings yields empty data, not an empty optional. The reason for a lock
// replaces the description, and ChangeButtonData runs last so that a subclass has the final word.
std::optional<NavigationButtonData> CommunicationNavigationBase::GetButtonData(NavigationElementType type) {
    NavigationButtonData data;
    const auto* settings =
        SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, type);
    if (!settings) return data;
    data = settings->GetDefaultButtonData();
    if (auto npc = CurrentNpc()) data.Description = TextEnriching::EnrichText(data.Description, *npc);
    if (std::string reason = LockedReason(); !reason.empty()) data.Description = std::move(reason);
    ChangeButtonData(data);
    return data;
}

std::string CommunicationNavigationBase::LockedReason() {
    // IsEnable may reach AgesAtLeast, which leaves the key of its reason here. Without the reset,
    // a reason from an earlier NPC could still show.
    _tooYoung = nullptr;
    if (IsEnable(ElementType)) return {};
    std::string key = "communication_locked_" + reflect::NameOf(ElementType);
    // From the most telling reason to the vaguest: enough for this year, too young, the element's
    // own text if one exists, and at last a general one.
    if (IsOverdosed())
        key = "communication_enough";
    else if (_tooYoung)
        key = _tooYoung;
    else if (!LocalizationProvider::Has({}, key))
        key = "communication_not_now";
    auto npc = CurrentNpc();
    return StringUtils::Format(LocalizationProvider::GetRandom(key), {npc ? npc->GetFirstName() : ""});
}

std::optional<NavigationScreenData> CommunicationNavigationBase::GetScreenData(NavigationElementType type) {
    NavigationScreenData data;
    auto npc = CurrentNpc();
    if (!npc ||
        !SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(NavigationBlockType::Main, type))
        return data;
    data.Title = npc->GetFullName();
    data.Description = npc->CompositeRelationshipStatus();
    ChangeScreenData(data);
    return data;
}

ecs::Entity CommunicationNavigationBase::NpcEntity() const {
    return NavigationUtils::GetLastEntityInChain<NpcComponent>(NavigationActiveFilter, NavigationBlockType::Main);
}

std::shared_ptr<Npc> CommunicationNavigationBase::CurrentNpc() const {
    const auto* npc = NpcEntity().TryGet<NpcComponent>();
    return npc ? npc->Npc : nullptr;
}

std::shared_ptr<Character> CommunicationNavigationBase::CurrentCharacter() const {
    const auto* character = CharacterFilter.First().TryGet<CharacterComponent>();
    return character ? character->Character : nullptr;
}

// A refusal also records who is too young, for LockedReason to read. If both are, the character
// comes first: with limits of 3 and 3 and ages of 2 and 1 the text is about the character growing
// older.
bool CommunicationNavigationBase::AgesAtLeast(int character, int npc) const {
    auto me = CurrentCharacter();
    auto other = CurrentNpc();
    if (!me || !other) return false;
    bool early = me->AgeInYears() < character;
    if (!early && other->AgeInYears() >= npc) return true;
    _tooYoung = early ? "communication_when_i_am_older" : "communication_when_they_are_older";
    return false;
}

int CommunicationNavigationBase::CountThisYear() const {
    auto npc = CurrentNpc();
    return npc ? CommunicationUtils::CountThisYear(*Tracker, npc->Id, Type) : 0;
}

bool CommunicationNavigationBase::Start() {
    auto npc = CurrentNpc();
    if (!npc) return false;
    // The entity keeps the NPC's id and not a pointer, so later steps look the NPC up anew. New
    // marks the first step.
    Home().Post(NpcCommunication{npc->Id, Type}).Put(New{});
    return true;
}

bool CommunicationNavigationBase::StartUnlessOverdose() {
    // The communication starts in either case, so that it can play its overdose. Just the return
    // value differs: false if there is no NPC or this time is one too many.
    return Start() && !CommunicationUtils::NextIsOverdose(NpcEntity(), Type);
}
