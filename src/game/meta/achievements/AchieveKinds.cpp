/*
 * Decides whether the condition of a medal holds. A static table ties each medal type to a test
 * function and to the settings class which that function reads; Fits and Create both consult it,
 * so an entry that passes the content check is one that Create accepts. The tests take the
 * settings and the facts and keep nothing between calls. Some count or add up events from the
 * tracker, others look at the character, wallet, belongings, people and dogs as they are now.
 */
#include "game/meta/achievements/AchieveKinds.h"

#include "game/meta/achievements/Achieve.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/pets/AnimalUtils.h"

#include <charconv>

using namespace Components;

REGISTER_TYPE(AchieveSettings);
REGISTER_TYPE(AchieveReachCountSettings);
REGISTER_TYPE(AchieveActivityVisitsCountSettings);
REGISTER_TYPE(AchieveAssetsCostSumSettings);
REGISTER_TYPE(AchieveLifeEventOccursCountSettings);
REGISTER_TYPE(AchievePartySettings);
REGISTER_TYPE(AchieveMarriageBrokeUpsByReasonCountSettings);
REGISTER_TYPE(AchieveNpcCommunicationsCountSettings);
REGISTER_TYPE(AchievePersonalRelationshipCountSettings);
REGISTER_TYPE(AchieveMoneyGettedFromSourcesCountSettings);
REGISTER_TYPE(AchieveMoneySpendedToCostItemsCountSettings);
REGISTER_TYPE(AchievePlasticSurgeryCountSettings);
REGISTER_TYPE(AchieveCharacterOccupationSettings);
REGISTER_TYPE(AchieveAnimalCountSettings);
REGISTER_TYPE(AchieveAbsoluteChampionSetting);
REGISTER_TYPE(AchieveCharacterParamsCompareToValueSettings);

namespace {

using Facts = const AchieveFacts&;
using Key = TrackPairKey;
using Event = LifeEventType;

// ---------------------------------------------------------------- what the life remembers

/// How many events of a kind say all of this.
int CountEvents(Facts facts, Event kind, const std::vector<TrackPair>& pairs) {
    int count = 0;
    // The bool adds 0 or 1. With no pairs all_of is true, so then each event of the kind counts.
    for (const GroupedTracksData& event : facts.Tracker.EventsOf(kind))
        count += std::ranges::all_of(pairs, [&event](const TrackPair& pair) { return event.Has(pair); });
    return count;
}

// False for an empty list of values, so a medal that lists none adds up no money.
template<class Enum> bool NamesOneOf(const GroupedTracksData& event, Key key, const std::vector<Enum>& values) {
    return std::ranges::any_of(values, [&](Enum value) { return event.Has({key, value}); });
}

/// The money of the events of a kind that name one of these values.
template<class Enum> std::int64_t SumMoney(Facts facts, Event kind, Key key, const std::vector<Enum>& values) {
    std::int64_t sum = 0;
    for (const GroupedTracksData& event : facts.Tracker.EventsOf(kind)) {
        if (!NamesOneOf(event, key, values)) continue;
        const std::string written = event.Get(Key::Money);
        // from_chars leaves the number alone when the text is empty, is no number or does not fit,
        // so such an event adds 0. It stops at the first character that is not a digit: "125.50"
        // adds 125.
        std::int64_t money = 0;
        std::from_chars(written.data(), written.data() + written.size(), money);
        sum += money;
    }
    return sum;
}

// The list is taken by value and the activity added to it, so callers name only their further
// conditions. With none, visits count whatever their outcome.
int CountVisits(Facts facts, NavigationElementType activity, std::vector<TrackPair> pairs = {}) {
    pairs.emplace_back(Key::ActivityType, activity);
    return CountEvents(facts, Event::ActivityVisited, pairs);
}

// Replays weddings, endings and lived years, and needs them in the order they happened. A wedding
// restarts the count and years outside a marriage are passed over: a wedding, 3 years, an end, a
// wedding and 5 years give 5. The best is raised with each year, so a marriage that still lasts
// counts too.
int LongestMarriage(Facts facts) {
    int best = 0, years = 0;
    bool married = false;
    const TrackPair wedding{Key::LifeEventType, Event::GotMarried}, end{Key::LifeEventType, Event::MarriageBrokeUp};
    for (const GroupedTracksData& event : TrackerUtils::GetGroupedTracksData(
             facts.Tracker, {Event::GotMarried, Event::MarriageBrokeUp, Event::YearLived})) {
        if (event.Has(wedding))
            married = true, years = 0;
        else if (event.Has(end))
            married = false;
        else if (married)
            best = std::max(best, ++years);
    }
    return best;
}

// ---------------------------------------------------------------- how things stand
// On the island there may be no purse, no job and no character at all.

ecs::Entity MyEntity(Facts facts) { return ecs::Query<ecs::Inc<CharacterComponent>>(facts.World).First(); }

// Null when there is no character, so callers test it before use. The pointer is borrowed from the
// component and is meant for the current test only.
const Character* Me(Facts facts) {
    const auto* component = MyEntity(facts).TryGet<CharacterComponent>();
    return component ? component->Character.get() : nullptr;
}

// Without a wallet the balance is 0, so medals that ask for a positive sum simply fail.
float MoneyBalance(Facts facts) {
    const Wallet* wallet = MyEntity(facts).TryGet<Wallet>();
    return wallet ? wallet->Money->Value() : 0;
}

/// What homes and cars would fetch; other things never count.
std::int64_t EstateCostSum(Facts facts, const std::vector<AssetItemType>& kinds) {
    // A thing counts at 60 percent of its estimated value: a home of 200,000 and a car of 50,000
    // give 120,000 + 30,000 = 150,000.
    constexpr float ShareOfValue = 0.6f;
    float sum = 0;
    // The loop runs over the two estate kinds and not over the given list, so a kind listed twice
    // is still added once. Without a character the sum stays 0.
    if (const Character* me = Me(facts))
        for (AssetItemType kind : {AssetItemType::RealEstate, AssetItemType::Car})
            if (std::ranges::count(kinds, kind))
                for (const auto& thing : Belongings::Of(facts.World, me->Id, kind))
                    sum += ShareOfValue * thing->EstimatedValue;
    return static_cast<std::int64_t>(sum);
}

// Ownership means that the id is in the character's own list; without a character nothing is
// owned.
bool IsMine(Facts facts, const std::string& animalId) {
    const Character* me = Me(facts);
    return me && std::ranges::count(me->AnimalsIds, animalId);
}

// Visits the dogs of the whole world, so the condition has to ask for ownership itself.
template<class Condition> int CountDogs(Facts facts, Condition holds) {
    int count = 0;
    for (ecs::Entity dog : ecs::Query<ecs::Inc<DogComponent>>(facts.World)) count += holds(*dog.At<DogComponent>().Dog);
    return count;
}

// ---------------------------------------------------------------- the kinds

struct AchieveKind {
    // Tells whether an entry really is of class T. The medal built by Make casts its settings to T
    // without a check, so Reads must have said yes before Make is called.
    std::function<bool(const AchieveSettings*)> Reads;
    std::function<std::shared_ptr<IAchieve>(std::shared_ptr<const AchieveSettings>, Facts)> Make;

    // T is deduced from the first parameter of the test, so the class check, the medal and the
    // test cannot disagree. The constructor is not explicit, which lets a table row name just the
    // function.
    template<class T>
    AchieveKind(bool (*test)(const T&, Facts))
        : Reads([](const AchieveSettings* settings) { return dynamic_cast<const T*>(settings) != nullptr; }),
          Make([test](auto settings, Facts facts) { return std::make_shared<Achieve<T>>(settings, facts, test); }) {}
};

bool HasMoney(const AchieveReachCountSettings& medal, Facts facts) {
    return MoneyBalance(facts) >= static_cast<float>(medal._countToAchieve);
}

bool HasVisited(const AchieveActivityVisitsCountSettings& medal, Facts facts) {
    return CountVisits(facts, medal._activityType) >= medal._visitsCount;
}

// Adds the reduced estate value to the purse, whose fraction is cut off: 150,000 of estate and
// 50,000.75 in the wallet make 200,000, enough for a medal of 200,000.
bool IsWorth(const AchieveReachCountSettings& medal, Facts facts) {
    return EstateCostSum(facts, {AssetItemType::RealEstate, AssetItemType::Car}) +
               static_cast<std::int64_t>(MoneyBalance(facts)) >=
           medal._countToAchieve;
}

// Counts whole events of the type and looks at none of their details.
bool HasHappened(const AchieveLifeEventOccursCountSettings& medal, Facts facts) {
    return std::ssize(facts.Tracker.EventsOf(medal._lifeEventType)) >= medal._occursCount;
}

// Party and place must stand in the same event; one match is enough.
bool GaveParty(const AchievePartySettings& medal, Facts facts) {
    return CountVisits(facts, NavigationElementType::Party, {{Key::RealEstateAssetType, medal._partyPlace}}) > 0;
}

// Only the kinds named by the medal are added, and unlike in IsWorth the wallet is left out.
bool OwnsEstate(const AchieveAssetsCostSumSettings& medal, Facts facts) {
    return EstateCostSum(facts, medal._estateTypes) >= medal._costSum;
}

// Years of different marriages are not added up: marriages of 6 and 7 years do not earn a medal
// for 10.
bool StayedMarried(const AchieveReachCountSettings& medal, Facts facts) {
    return LongestMarriage(facts) >= medal._countToAchieve;
}

bool MarriagesEnded(const AchieveMarriageBrokeUpsByReasonCountSettings& medal, Facts facts) {
    return CountEvents(facts, Event::MarriageBrokeUp, {{Key::MarriageBrokeUpReason, medal._reason}}) >=
           medal._brokeUpsCount;
}

// Counts contacts and not people: ten with the same person are ten.
bool HasCommunicated(const AchieveNpcCommunicationsCountSettings& medal, Facts facts) {
    return CountEvents(facts, Event::NpcCommunication, {{Key::NpcCommunicationType, medal._npcCommunicationType}}) >=
           medal._count;
}

bool AllColleaguesAre(const AchievePersonalRelationshipCountSettings& medal, Facts facts) {
    const Character* me = Me(facts);
    if (!me) return false;
    // Needed for the empty case: with no colleagues nobody contradicts the medal, yet it must not
    // be earned. Otherwise the first colleague with another relationship ends the search.
    int colleagues = 0;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent>>(facts.World)) {
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        if (!npc.IsCoWorker(*me)) continue;
        if (npc.PersonalRelationship() != medal._personalRelationshipType) return false;
        ++colleagues;
    }
    return colleagues > 0;
}

bool HasCommunicatedWithSeveral(const AchieveNpcCommunicationsCountSettings& medal, Facts facts) {
    const TrackPair how{Key::NpcCommunicationType, medal._npcCommunicationType};
    // The set keeps each id once: three contacts with one person and one with another make 2.
    std::set<std::string> people;
    for (const GroupedTracksData& event : facts.Tracker.EventsOf(Event::NpcCommunication))
        if (event.Has(how))
            for (const TrackPair& pair : event.Data)
                if (pair.Key == Key::NpcId) people.insert(pair.Value);
    return std::ssize(people) >= medal._count;
}

/// Also before an heir was the character, when nobody kept a record of the wages.
bool HasWorkedForAYear(const Character& me) {
    // A held job counts when it is a SimpleWorkService and its duration is above a default
    // WorldDate; one such entry is enough.
    return std::ranges::any_of(me.OccupationHistory, [](const auto& held) {
        return dynamic_cast<const SimpleWorkService*>(held.first.get()) && held.second.Duration() > WorldDate{};
    });
}

/// The sources of the entry are those that are allowed.
bool HasMoneyWithoutWork(const AchieveMoneyGettedFromSourcesCountSettings& medal, Facts facts) {
    // Without a character there is no history to ask, and the records of money below decide
    // together with the balance.
    if (const Character* me = Me(facts); me && HasWorkedForAYear(*me)) return false;
    // One payment from a source off the list refuses the medal, however high the balance. An event
    // whose source reads as empty is let through.
    for (const GroupedTracksData& event : facts.Tracker.EventsOf(Event::MoneyGot))
        if (!event.Get(Key::MoneySource).empty() && !NamesOneOf(event, Key::MoneySource, medal._moneySources))
            return false;
    return MoneyBalance(facts) >= static_cast<float>(medal._countToAchieve);
}

// Adds up what came in and ignores what was spent since: 3,000 and 2,000 from listed sources earn
// a medal for 5,000 even with an empty purse.
bool HasReceived(const AchieveMoneyGettedFromSourcesCountSettings& medal, Facts facts) {
    return SumMoney(facts, Event::MoneyGot, Key::MoneySource, medal._moneySources) >= medal._countToAchieve;
}

bool HasParameters(const AchieveCharacterParamsCompareToValueSettings& medal, Facts facts) {
    const Character* me = Me(facts);
    // All conditions must hold, and a parameter the character lacks fails its condition. An empty
    // list of conditions holds for any character.
    return me && std::ranges::all_of(medal._conditions, [me](const CharacterParamCondition& condition) {
               const Parameter* parameter = me->Parameters->Get(condition._param);
               return parameter && condition.Holds(parameter->Value());
           });
}

// The outcome is matched as the text "True". Together with the activity added by CountVisits,
// three pairs must agree within one event.
bool HadSurgery(const AchievePlasticSurgeryCountSettings& medal, Facts facts) {
    return CountVisits(facts, NavigationElementType::PlasticSurgery,
                       {{Key::IsSuccessful, "True"}, {Key::PlasticSurgeryType, medal._plasticSurgeryType}}) >=
           medal._count;
}

// Amounts are added with the sign they were written with, so spending brings the medal nearer only
// when recorded as positive.
bool HasSpent(const AchieveMoneySpendedToCostItemsCountSettings& medal, Facts facts) {
    return SumMoney(facts, Event::MoneySpent, Key::CostItem, medal._costItems) >= medal._countToAchieve;
}

// A visit counts as failed only when it says "False"; one that records no outcome is not counted.
bool HasFailed(const AchieveActivityVisitsCountSettings& medal, Facts facts) {
    return CountVisits(facts, medal._activityType, {{Key::IsSuccessful, "False"}}) >= medal._visitsCount;
}

// Needs nothing from the entry, so it takes the base class, and the class check then passes for an
// entry of any settings class.
bool FlewFirstClass(const AchieveSettings&, Facts facts) {
    return CountVisits(facts, NavigationElementType::Vacation, {{Key::VacationTravelClass, "First"}}) > 0;
}

bool HasOccupation(const AchieveCharacterOccupationSettings& medal, Facts facts) {
    const Character* me = Me(facts);
    // A missing character or occupation becomes null, and a dynamic_cast of null is null again, so
    // both branches below answer false without a check of their own.
    const MainOccupation* occupation = me ? me->CurrentOccupation.get() : nullptr;
    // Any type other than Education is tested as work.
    if (medal._occupationType == AchieveCharacterOccupationSettings::OccupationType::Education)
        return dynamic_cast<const EducationService*>(occupation);
    return dynamic_cast<const SimpleWorkService*>(occupation);
}

bool KeepsAnimals(const AchieveAnimalCountSettings& medal, Facts facts) {
    // Counts dogs that exist in the world, so an id in the character's list with no dog behind it
    // adds nothing.
    return CountDogs(facts, [&](const Dog& dog) { return IsMine(facts, dog.Id); }) >= medal.CountToAchieve;
}

/// By its father a dog counts at any age.
bool BredPuppies(const AchieveAnimalCountSettings& medal, Facts facts) {
    // Through its mother a dog counts only while its age is 0: at 3 years it adds nothing by her,
    // but still 1 by an owned father. With both parents owned it counts once, since the two ways
    // are joined by "or".
    return CountDogs(facts, [&](const Dog& dog) {
               return (dog.AgeInYears() == 0 && IsMine(facts, dog.MotherId)) || IsMine(facts, dog.FatherId);
           }) >= medal.CountToAchieve;
}

bool KeepsChampion(const AchieveAbsoluteChampionSetting&, Facts facts) {
    return CountDogs(facts,
                     [&](const Dog& dog) { return IsMine(facts, dog.Id) && AnimalUtils::IsAbsoluteChampion(dog); }) > 0;
}

// Null in two cases: the type has no row, or the entry's class is not the one its test reads. A
// type and a class that are each valid can still be a wrong pair.
const AchieveKind* KindOf(const AchieveSettings& settings) {
    using Type = AchieveType;
    // Built on the first call and kept from then on, so the returned pointers stay valid. A type
    // without a row makes Fits false and Create throw.
    static const std::map<Type, AchieveKind> kinds = {
        {Type::MoneyOnBalance, HasMoney},
        {Type::ActivityVisitsCount, HasVisited},
        {Type::MoneyBalanceAndEstateCostSum, IsWorth},
        {Type::LifeEventOccursCount, HasHappened},
        {Type::OrganizeParty, GaveParty},
        {Type::EstateCostSum, OwnsEstate},
        {Type::YearsLivedInOneMarriage, StayedMarried},
        {Type::MarriageBrokeUpByReason, MarriagesEnded},
        {Type::NpcCommunicationsCount, HasCommunicated},
        {Type::RelationshipWithAllCollegues, AllColleaguesAre},
        {Type::UniqueNpcCommunicationsCount, HasCommunicatedWithSeveral},
        {Type::MoneyOnBalanceWithoutWork, HasMoneyWithoutWork},
        {Type::MoneyGettedFromSourcesCount, HasReceived},
        {Type::CharacterParamsCompareToValue, HasParameters},
        {Type::PlasticSurgeryCount, HadSurgery},
        {Type::MoneySpendedOnCostItems, HasSpent},
        {Type::ActivityFailsCount, HasFailed},
        {Type::FlyOnVacationFirstClass, FlewFirstClass},
        {Type::CharacterOccupation, HasOccupation},
        {Type::AnimalsCount, KeepsAnimals},
        {Type::FirstPuppy, BredPuppies},
        {Type::AbsoluteChampion, KeepsChampion},
    };
    auto found = kinds.find(settings._achieveType);
    // The comparison with end() must come first, as Reads is reached through the found row.
    return found != kinds.end() && found->second.Reads(&settings) ? &found->second : nullptr;
}

} // namespace

bool IAchieve::Fits(const AchieveSettings& settings) { return KindOf(settings); }

std::shared_ptr<IAchieve> IAchieve::Create(std::shared_ptr<const AchieveSettings> settings, const AchieveFacts& facts) {
    const AchieveKind* kind = KindOf(*settings);
    if (!kind) throw std::logic_error("the medal " + settings->_achieveName + " is of no kind that can be tested");
    // The kind points into the static table and not into the entry, so it stays usable while the
    // entry is moved into the medal.
    return kind->Make(std::move(settings), facts);
}
