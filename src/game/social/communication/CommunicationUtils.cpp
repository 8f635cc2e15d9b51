/*
 * Turns what an NPC is to the character, and what a screen button does, into names and types that
 * the settings use, and keeps count of repeated communications. The count lives on the NPC's
 * entity: `UpdateCounter` writes it, `CountInRow` reads it back, and `LimitOf` supplies the limit
 * it is compared with. Reaching the limit does not mark the NPC by itself; the mark that
 * `IsOverdosed` reads is made by `AddOverdose`, a separate call. `CountThisYear` leaves these
 * components alone and searches the tracker's events.
 */
#include "game/social/communication/CommunicationUtils.h"

#include "engine/Random.h"
#include "game/core/CommonUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/social/communication/MainCommunicationsSettings.h"
#include "game/social/romance/SexSettings.h"
#include "game/ui/ScreenEvents.h"

#include <algorithm>
#include <stdexcept>

using namespace Components;

REGISTER_SETTINGS(CommunicationOverdoseSettings);

// The pointer leads into `OverdoseList`, so it holds only while the list is unchanged. If a type
// has two rows, the first one counts.
const OverdoseSettings* CommunicationOverdoseSettings::Find(CommunicationType type) const {
    auto found = std::ranges::find(OverdoseList, type, &OverdoseSettings::Type);
    return found == OverdoseList.end() ? nullptr : &*found;
}

namespace CommunicationUtils {

// ---------------------------------------------------------------- who they are

namespace {

std::string FamilyStatus(FamilyRelationshipType relationship) {
    switch (relationship) {
    case FamilyRelationshipType::None:
        return {};
    case FamilyRelationshipType::Parent:
    case FamilyRelationshipType::StepParent:
        return "Parent";
    case FamilyRelationshipType::Sibling:
    case FamilyRelationshipType::StepSibling:
        return "Sibling";
    case FamilyRelationshipType::Kid:
    case FamilyRelationshipType::StepKid:
        return "Kid";
    }
    // The switch has no default, so a number outside the enum ends up here instead of passing as
    // "no tie".
    throw std::logic_error("no family tie has the number " + reflect::NameOf(relationship));
}

std::string PersonalStatus(PersonalRelationshipType relationship) {
    if (relationship == PersonalRelationshipType::None) return {};
    std::string name = reflect::NameOf(relationship);
    // Reading the name back tells a real relationship from a bare number, which would match no row
    // of the settings.
    if (!reflect::ValueOf<PersonalRelationshipType>(name))
        throw std::logic_error("no relationship has the number " + name);
    return name;
}

} // namespace

ecs::Entity FindNpc(const ecs::Query<ecs::Inc<NpcComponent>>& npcs, const std::string& id) {
    for (ecs::Entity npc : npcs)
        if (npc.At<NpcComponent>().Npc->Id == id) return npc;
    return {};
}

// The order matters: `Speech::Relations` drops the first entry for step relatives and so needs the
// family tie in front. Teacher hides Classmate and Boss hides Colleague, so a sibling in the same
// class who is nothing else gives {"Sibling", "Classmate"}.
std::vector<std::string> GetStatuses(const Person& character, const Npc& npc) {
    std::vector<std::string> statuses{
        FamilyStatus(npc.FamilyRelationship),
        PersonalStatus(npc.PersonalRelationship()),
        npc.IsTeacher()              ? "Teacher"
        : npc.IsClassmate(character) ? "Classmate"
                                     : "",
        npc.IsBoss()                ? "Boss"
        : npc.IsCoWorker(character) ? "Colleague"
                                    : "",
        npc.IsCellmate(character) ? "Cellmate" : "",
    };
    // Empty strings stand for ties that do not hold; erasing them keeps the order of the rest.
    std::erase(statuses, "");
    return statuses;
}

std::vector<std::string> GetModifiers(const Npc& npc) {
    bool step = npc.IsFamilyMember() && !npc.IsBloodRelative();
    return step ? std::vector{reflect::NameOf(RelationModifierType::Step)} : std::vector<std::string>();
}

CommunicationType ConvertNavigationTypeToCommunication(NavigationElementType type) {
    using enum NavigationElementType;
    // These buttons have names that do not lead to their communication, so they are matched by
    // hand.
    switch (type) {
    case TalkInteraction:
        return CommunicationType::Chat;
    case BeFriendInteraction:
        return CommunicationType::BecomeFriend;
    case AskRise:
        return CommunicationType::AskSalaryIncrease;
    case PrisonFight:
        return CommunicationType::Fight;
    case PrisonCompliment:
        return CommunicationType::Compliment;
    case PrisonInsult:
        return CommunicationType::Insult;
    default:
        break;
    }
    // All others are called after what they do: "GiftInteraction", "Prank".
    std::string name = reflect::NameOf(type);
    constexpr std::string_view Ending = "Interaction";
    // Buttons without the ending have to be listed here. Any other one fails below, even if its
    // name happens to equal that of a communication.
    bool named = type == AskPromotion || type == SuckUp || type == Bully || type == Prank || type == SpreadRumors ||
                 type == EditNpc;
    // "GiftInteraction" has 15 letters and the ending 11, so the first 4 remain: "Gift".
    if (name.ends_with(Ending)) {
        name.resize(name.size() - Ending.size());
        named = true;
    }
    if (auto communication = reflect::ValueOf<CommunicationType>(name); communication && named) return *communication;
    throw std::out_of_range("type: nothing is done to an NPC by " + reflect::NameOf(type));
}

bool IsRomantic(CommunicationType type) {
    using enum CommunicationType;
    static constexpr CommunicationType Romantic[] = {Flirt, AskOut, Date, Sex, MakeKids, Engagement, Wedding};
    return std::ranges::count(Romantic, type) > 0;
}

void PlayReactionAnim(ecs::Entity npc, const ReactionPool& reactionsPool, ReactionType reaction) {
    if (reactionsPool.Name.empty()) return;
    auto rows = reactionsPool.Rows();
    // A pool that is named but lacks the face is reported, while an empty name above is a normal
    // way to ask for no reaction.
    if (auto* row = SimpleReactionsPool::Find(rows, reaction, npc.At<NpcComponent>().Npc->GetAgeStage()))
        npc.Put(PersonEmotionEventComponent{row->AnimationType});
    else
        CommonUtils::SendHandledError("The pool \"" + reactionsPool.Name + "\" has no face for " +
                                      reflect::NameOf(reaction));
}

// ---------------------------------------------------------------- how often

bool IsOverdosed(ecs::Entity npc, CommunicationType type) {
    const auto* overdose = npc.TryGet<CommunicationOverdose>();
    return overdose && std::ranges::count(overdose->Types, type) > 0;
}

// The NPC holds one counter for all types, so another communication in between ends the row: after
// Chat, Chat, Gift the count is 1 for Gift and 0 for Chat.
int CountInRow(ecs::Entity npc, CommunicationType type) {
    const auto* counter = npc.TryGet<CommunicationCounter>();
    return counter && counter->Type == type ? counter->Count : 0;
}

namespace {

/// None for what has no limit.
std::optional<int> LimitOf(ecs::Entity npc, CommunicationType type) {
    const OverdoseSettings* row = SettingsProvider::Get<CommunicationOverdoseSettings>().Find(type);
    if (!row) return {};
    // For this one type the limit also depends on the NPC: a bonus worked out from their fertility
    // is added to the row's count.
    if (type != CommunicationType::Sex) return row->Count;
    const float fertility = npc.At<NpcComponent>().Npc->Parameters->Get(ParameterType::Fertility)->Value();
    return row->Count + SettingsProvider::Get<SexSettings>().OverdoseCountFertilityBonus(fertility);
}

} // namespace

bool NextIsOverdose(ecs::Entity npc, CommunicationType type) {
    const auto limit = LimitOf(npc, type);
    int before = CountInRow(npc, type);
    // With a limit of 3, two times before give 2 + 1 >= 3, so the next one is too much. The check
    // for `before > 0` lets the first time pass even when the limit is 1.
    return limit && before > 0 && before + 1 >= *limit;
}

bool UpdateCounter(ecs::Entity npc, CommunicationType type, bool success) {
    // The old count has to be read before `Put` stores the new counter. `success` is kept for
    // `FinishOverdoseAsBefore`, which answers in the mood of the last time.
    int count = CountInRow(npc, type) + 1;
    npc.Put(CommunicationCounter{type, count, success});
    const auto limit = LimitOf(npc, type);
    return limit && *limit <= count;
}

void AddOverdose(ecs::Entity npc, CommunicationType type) {
    // The check keeps a type from being listed twice; the component is added with the first type.
    if (!IsOverdosed(npc, type)) npc.GetOrAdd<CommunicationOverdose>().Types.push_back(type);
}

int CountThisYear(const ITracker& tracker, const std::string& npcId, CommunicationType type,
                  const std::optional<TrackPair>& also) {
    const TrackPair done{TrackPairKey::NpcCommunicationType, type};
    WorldDate today = WorldDateModule::CurrentDate();
    auto events = tracker.EventsWithNpc(npcId);
    int count = 0;
    // Goes from the newest event back and stops at the first with another date, which relies on
    // the events being in order of time. The index is lowered after the comparison, so the body
    // starts at the last event, and an empty list ends at once.
    for (std::size_t i = events.size(); i-- > 0 && events[i].WorldDate == today;)
        count += events[i].Has(done) && (!also || events[i].Has(*also));
    return count;
}

float EnjoyValue(const FloatRange& baseValue, const std::vector<const Parameter*>& parameters) {
    float base = baseValue.GetRandom(), sum = 0;
    for (const Parameter* parameter : parameters)
        sum += engine::Single<engine::Random>().Real(base, parameter->NormalizedValue());
    return sum / static_cast<float>(parameters.size());
}

} // namespace CommunicationUtils
