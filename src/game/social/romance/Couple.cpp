/*
 * Changes the tie between the character and an NPC, together with what belongs to that change.
 * Closer ties pass through Tie, which asks MayCourt, and endings pass through End, which refuses
 * romantic results. Marry and Divorce add feelings, names and money around that step, while Part
 * tracks the end of a marriage. New names and the choice of one are only put on entities as
 * components or posted as requests, not applied here.
 */
#include "game/social/romance/Couple.h"

#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/life/people/NameChanging.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/CharacterUtils.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/marriage/WeddingSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace {

// Gives true for a spouse too, although the tie then stays Partner, so true means allowed rather
// than changed.
bool Tie(const Character& character, Npc& npc, PersonalRelationshipType tie) {
    if (!MayCourt(character, npc)) {
        CommonUtils::SendHandledError("No minor and no relative becomes " + reflect::NameOf(tie));
        return false;
    }
    // A marriage is never less by the way: it ends by `Part` alone.
    if (npc.PersonalRelationship() != PersonalRelationshipType::Partner) npc.SetPersonalRelationship(tie);
    return true;
}

// Throws before anything is changed, so a wrong call leaves the old tie standing.
void End(Npc& npc, PersonalRelationshipType as) {
    if (Couple::IsRomantic(as)) throw std::logic_error("nobody parts as " + reflect::NameOf(as));
    npc.SetPersonalRelationship(as);
}

} // namespace

namespace Couple {

void Remember(const Npc& npc, PersonalRelationshipType as) {
    // The last page reads these by their places.
    Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
        {{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
         {TrackPairKey::NpcId, npc.Id},
         {TrackPairKey::PersonalRelationshipType, as}});
}

bool Start(const Character& character, Npc& npc) {
    return Tie(character, npc, PersonalRelationshipType::SignificantOther);
}

bool MakeLover(const Character& character, Npc& npc) {
    if (npc.IsClosePartner()) return true; // a colleague, too, may be more than that
    // Remember comes only after Tie has agreed, or a refused pair would be counted as lovers.
    if (!Tie(character, npc, PersonalRelationshipType::Lover)) return false;
    Remember(npc, PersonalRelationshipType::Lover);
    return true;
}

bool Engage(Character& character, Npc& npc) {
    if (!Tie(character, npc, PersonalRelationshipType::Engaged)) return false;
    character.WeddingWorldDate = WorldDateModule::CurrentDate();
    return true;
}

bool Marry(ecs::Entity characterEntity, ecs::Entity npcEntity, const std::string& lastName) {
    const Character& character = *characterEntity.At<CharacterComponent>().Character;
    Npc& npc = *npcEntity.At<NpcComponent>().Npc;
    // Has to come first: a refusal leaves before feelings, the weekly step or names are touched.
    if (!Tie(character, npc, PersonalRelationshipType::Partner)) return false;

    const auto& settings = SettingsProvider::Get<WeddingSettings>();
    Feelings::Relationship(npc).Inc(settings._relationInc.GetRandom());
    Feelings::Happiness(npc).Inc(settings._happinessInc);
    Feelings::Happiness(character).Inc(settings._happinessInc);
    Feelings::Of(character, ParameterType::Stress).Dec(settings._stressDec);
    PostWeeklyStep(*Vitora::Model::Instance().World(), WeddingEvent{npc.Id});

    std::string theirs = lastName;
    // The draw is from the full list and may hit the chosen name again. If both draws are even and
    // there are 3 names, the spouse ends up with lastName in 1/2 + 1/2 * 1/3 = 2/3 of the
    // weddings.
    if (Chance().Real() > 0.5f) theirs = Extensions::GetRandomElement(CharacterUtils::GetLastNames(character, npc));
    characterEntity.Put(NewPersonName{.NewLastName = lastName});
    npcEntity.Put(NewPersonName{.NewLastName = theirs});
    return true;
}

void Part(Npc& npc, PersonalRelationshipType as, MarriageBrokeUpReason reason) {
    // Read before End overwrites the tie; afterwards nothing would tell that this was a marriage.
    const bool married = npc.PersonalRelationship() == PersonalRelationshipType::Partner;
    End(npc, as);
    if (!married) return;
    // Any reason other than CharacterDesire counts the NPC as the one who began it.
    const bool mine = reason == MarriageBrokeUpReason::CharacterDesire;
    Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
        {{TrackPairKey::LifeEventType, LifeEventType::MarriageBrokeUp},
         {TrackPairKey::MarriageBrokeUpReason, reason},
         {TrackPairKey::NpcCommunicationType, NpcCommunicationType::BreakMarriage},
         {TrackPairKey::NpcId, npc.Id},
         {TrackPairKey::PersonalRelationshipType, PersonalRelationshipType::Partner},
         {TrackPairKey::InitiatorCommunication, mine ? Initiator::Character : Initiator::Npc}});
}

void Divorce(ecs::Entity character, ecs::Entity npc) {
    Npc& spouse = *npc.At<NpcComponent>().Npc;
    const bool enemy = spouse.PersonalRelationship() == PersonalRelationshipType::Enemy;
    // Uses End and not Part, because the caller tracks the divorce and Part would track it again
    // for a spouse.
    End(spouse, enemy ? PersonalRelationshipType::Enemy : PersonalRelationshipType::Ex);
    const Character& me = *character.At<CharacterComponent>().Character;
    if (me.LastName != me.BirthLastName) character.Put(LastNameToChoose{.IsAsked = true});
    BankAccount& mine = *character.At<Wallet>().Money;
    // From 1000 the character spends 500 and keeps 500. The next line reads what is left, so it
    // must follow: it gives the spouse the equal half of 500, and nothing when the balance is not
    // above 0.
    mine.SpendAvailableMoney(mine.Value() * 0.5f, true);
    if (const auto* theirs = npc.TryGet<Wallet>(); theirs && mine.Value() > 0) theirs->Money->Inc(mine.Value());
}

void ChooseLastName(ecs::Entity character, ecs::Entity npc, float npcKeepsName, const std::string& popupQueueId) {
    // The last field is true when the NPC gives up the name: with npcKeepsName 0.5, a roll of 0.7
    // gives true and 0.3 gives false.
    ecs::Entity request = Vitora::Model::Instance().World()->Post(ChooseLastNameOnBreak{
        character.At<CharacterComponent>().Character, npc.At<NpcComponent>().Npc, Chance().Real() > npcKeepsName});
    if (!popupQueueId.empty()) request.Put(PopupQueueComponent{popupQueueId});
}

std::shared_ptr<Cheating> OpenCheating(const Character& character, const std::string& partnerId) {
    // Gives the first entry still open. It is the shared object from the history, so marking it
    // forgiven changes the record as well.
    for (const auto& [cheating, date] : character.CheatingHistory)
        if (cheating->PartnerId == partnerId && !cheating->Forgiven) return cheating;
    return nullptr;
}

// End relies on this list to reject romantic results, so a new romantic tie has to be added here
// too.
bool IsRomantic(PersonalRelationshipType tie) {
    using enum PersonalRelationshipType;
    return tie == Lover || tie == SignificantOther || tie == Engaged || tie == Partner;
}

} // namespace Couple
