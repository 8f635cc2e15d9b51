/*
 * Gathers what story conditions ask about a character and answers from that snapshot. The
 * constructor collects the people and the dogs once; later calls read these lists, the character's
 * components or the tracker. Wealth, popularity and flags are worked out on the first request and
 * then kept, so an instance does not notice later changes to them. Flags about past events come
 * from the tracker, where a newer opposing record can cancel an older one.
 */
#include "game/stories/selection/CharacterParametersProvider.h"

#include "engine/Log.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/person/CharacterUtils.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/Marriage.h"
#include "game/ui/facade/Model.h"

#include <algorithm>

using namespace Components;
using RelationshipUtils::HasRelationship;

namespace {

// Both limits are exclusive. An ending five years back still counts and one of six does not; a
// promotion counts at two years and no longer at three.
constexpr int YearsAnEndIsFelt = 6, YearsAPromotionIsNews = 3;

/// Who dies in the next run has no story left.
StoryPeople PeopleOf(ecs::World& world) {
    StoryPeople people;
    for (ecs::Entity entity :
         ecs::Query<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<IsDeathEvent, ServiceNpcComponent>>(world))
        if (!Death::IsDying(entity)) people.push_back({entity, entity.At<NpcComponent>().Npc});
    return people;
}

std::vector<StoryDog> DogsOf(ecs::World& world, const Character& owner) {
    std::vector<StoryDog> dogs = StorySubjects::Known().Dogs(world);
    // Erasing keeps the order of the remaining dogs. StoryCast relies on a steady order, because
    // it takes the first dog that fits a size.
    std::erase_if(dogs, [&](const StoryDog& dog) { return std::ranges::count(owner.AnimalsIds, dog.Id) == 0; });
    return dogs;
}

int YearsSince(WorldDate date) { return (WorldDateModule::CurrentDate() - date).TotalYears(); }

/// The later of two kinds of record, when it is of the first kind.
const Track<TrackPair>* LastUnless(const Tracker& tracker, const TrackPair& wanted, const TrackPair& ending) {
    auto tracks = tracker.GetTracks<TrackPair>();
    // Walks from the newest record to the oldest, so whichever kind is met first decides. A
    // promotion followed by a LeaveJob gives null, while a LeaveJob followed by a promotion gives
    // that promotion.
    for (std::size_t i = tracks.size(); i-- > 0;) {
        if (tracks[i].Data == wanted) return &tracks[i];
        if (tracks[i].Data == ending) break;
    }
    return nullptr;
}

} // namespace

// Members are initialised in the order the header declares them. Npcs and Dogs are built from
// World and Character, so those two must stay declared before them. The entity must carry a
// CharacterComponent, whose pointer is dereferenced here.
CharacterParametersProvider::CharacterParametersProvider(ecs::Entity character, ::Tracker& tracker)
    : World(*character.Home()),
      Entity(character),
      Character(*character.At<CharacterComponent>().Character),
      Tracker(tracker),
      Npcs(PeopleOf(World)),
      Dogs(DogsOf(World, Character)) {}

// Ids that match nobody are left out without notice, so the result can be shorter than the list of
// ids.
StoryPeople CharacterParametersProvider::NpcsAmong(const std::vector<std::string>& ids) const {
    StoryPeople found;
    std::ranges::copy_if(Npcs, std::back_inserter(found),
                         [&](const StoryPerson& person) { return std::ranges::count(ids, person.Npc->Id) > 0; });
    return found;
}

float CharacterParametersProvider::Money() const {
    const Wallet* wallet = Entity.TryGet<Wallet>();
    // Having no wallet counts as having 0, not as an unknown amount.
    return wallet ? wallet->Money->Value() : 0;
}

float CharacterParametersProvider::Wealth() {
    // The optional tells "not worked out yet" from a wealth of 0, which is a valid result to keep.
    if (!_wealth)
        _wealth = Vitora::Model::Instance().GetWealth(&Character) *
                  static_cast<float>(SettingsProvider::Get<WealthSettings>().MaxValue());
    return *_wealth;
}

std::optional<float> CharacterParametersProvider::Popularity() {
    // Without a main occupation nothing is stored, so the result stays empty and the people are
    // not gone through.
    if (!_popularity && Character.CurrentOccupation) {
        std::vector<std::shared_ptr<Npc>> npcs;
        for (const StoryPerson& person : Npcs) npcs.push_back(person.Npc);
        _popularity =
            CharacterUtils::CalculateOccupationPopularity(npcs, Character, Character.CurrentOccupation->BasePopularity);
    }
    return _popularity;
}

bool CharacterParametersProvider::HasPartTimeJob() const { return Character.CurrentPartTimeOccupations != nullptr; }

bool CharacterParametersProvider::Has(StoryFlag flag) {
    auto known = _flags.find(flag);
    // A false answer is stored too. A flag therefore searches the tracker at most once for this
    // instance, and an unsupported one logs its error once.
    if (known == _flags.end()) known = _flags.emplace(flag, WorkOut(flag)).first;
    return known->second;
}

bool CharacterParametersProvider::WorkOut(StoryFlag flag) const {
    // Both bounds are inclusive: 25 is low and 75 is high, while 26 and 74 are neither.
    auto low = [&](ParameterType type) { return Character.Parameters->Get(type)->Value() <= 25; };
    auto high = [&](ParameterType type) { return Character.Parameters->Get(type)->Value() >= 75; };
    using enum ParameterType;
    using enum StoryFlag;
    // clang-format off
    switch (flag) {
    case Cheater: return OpenCheating() != nullptr;
    // A break-up or divorce counts only when the npc ended it, and a new relationship ends the
    // flag at once. The two friendship flags below share one tracked event and differ only in who
    // started it.
    case BreakUp: return !HasRelationship() && IsAfter(NpcCommunicationType::BreakLove, Initiator::Npc, flag);
    case Divorce: return !HasRelationship() && IsAfter(NpcCommunicationType::BreakMarriage, Initiator::Npc, flag);
    case LostAFriend: return IsAfter(NpcCommunicationType::Unfriend, Initiator::Character, flag);
    case GotUnfriended: return IsAfter(NpcCommunicationType::Unfriend, Initiator::Npc, flag);
    case Promotion: return IsAfterPromotion();
    case ChangedGender: return IsAfterChangedGender();
    case Respect0: return low(Authority);
    case Respect75: return high(Authority);
    case Danger0: return low(Dangerous);
    case Danger75: return high(Dangerous);
    case Diligence0: return low(Diligence);
    case Diligence75: return high(Diligence);
    case Respect0Danger75: return low(Authority) && high(Dangerous);
    case Respect0Danger0: return low(Authority) && low(Dangerous);
    case Respect75Danger0: return high(Authority) && low(Dangerous);
    case Respect75Danger75: return high(Authority) && high(Dangerous);
    case None: break;
    }
    // clang-format on
    engine::LogError("Not implemented story flag (" + reflect::NameOf(flag) + ") in story conditions");
    return false;
}

Cheating* CharacterParametersProvider::OpenCheating() const {
    // Cheating on a former partner does not count, since the id has to match the present one. The
    // first entry that fits is returned, and the history keeps ownership of it.
    if (ecs::Entity partner = HasRelationship())
        for (const auto& [cheating, date] : Character.CheatingHistory)
            if (cheating->PartnerId == partner.At<NpcComponent>().Npc->Id && !cheating->Forgiven &&
                YearsSince(date) < YearsAnEndIsFelt)
                return cheating.get();
    return nullptr;
}

std::optional<StoryParameter> CharacterParametersProvider::MarkerOf(StoryFlag flag) {
    // The marker is found by its name: BreakUp looks for CharacterConditionFlagBreakUp. Renaming
    // an enumerator on one side alone breaks the link.
    return reflect::ValueOf<StoryParameter>("CharacterConditionFlag" + reflect::NameOf(flag));
}

bool CharacterParametersProvider::IsAfter(NpcCommunicationType ending, Initiator by, StoryFlag flag) const {
    // A marker newer than the ending cancels it, so an answered story does not come up again for
    // the same event. Flags passed here must have a marker, because the optional is dereferenced.
    const auto* last = LastUnless(Tracker, {TrackPairKey::NpcCommunicationType, ending},
                                  {TrackPairKey::StoryParameter, *MarkerOf(flag)});
    if (!last || YearsSince(last->WorldDate()) >= YearsAnEndIsFelt) return false;
    // Who started the ending is a separate record in the same group. Only the latest ending is
    // examined: if the character was unfriended first and then unfriended somebody, GotUnfriended
    // is false.
    for (const auto& fact : Tracker.GetTracks<TrackPair>(last->GroupId()))
        if (fact.Data == TrackPair(TrackPairKey::InitiatorCommunication, by)) return true;
    return false;
}

bool CharacterParametersProvider::IsAfterPromotion() const {
    const auto* last = LastUnless(Tracker, {TrackPairKey::LifeEventType, LifeEventType::Promotion},
                                  {TrackPairKey::LifeEventType, LifeEventType::LeaveJob});
    // Losing the job hides the promotion even when no newer LeaveJob record stands before it.
    return !Character.IsJobless() && last && YearsSince(last->WorldDate()) < YearsAPromotionIsNews;
}

bool CharacterParametersProvider::IsAfterChangedGender() const {
    WorldDate lastYear = WorldDate::FromYears(WorldDateModule::CurrentDate().TotalYears() - 1);
    // The visit is recognised by the text of its id, so a changed activity id would turn this flag
    // off without an error.
    for (const auto& visit : Tracker.GetTracks<ActivityVisit>(lastYear))
        if (visit.Data.Id == "GenderReassignment") return true;
    return false;
}
