/*
 * Collects the analytics figures that describe the current character: age and parameters, people,
 * past events, fortune and work. CharacterFigures is registered as a provider, checks that there
 * is a life to describe and then hands the same AnalyticsFigures to each Add function. These read
 * the model and write their results with Set. A figure whose source is absent is either set to 0
 * or left out, depending on the figure.
 */
#include "game/core/AnalyticsManager.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/ui/facade/Model.h"

namespace {

// Gathers all counts in one pass over the NPC entities. The flags are added as 0 or 1, so one NPC
// can raise several figures, for example as both a kid and a family contact.
void AddPeople(AnalyticsFigures& figures) {
    using enum CharacterData;
    using Tie = PersonalRelationshipType;
    int contacts = 0, kids = 0, siblings = 0;
    std::map<Tie, int> ties;
    for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities()) {
        const Npc* npc = entity.At<Components::NpcComponent>().Npc.get();
        if (!npc) continue;
        contacts += (npc->PersonalRelationship() != Tie::None) + npc->IsFamilyMember(); // who is both counts twice
        kids += npc->IsKid();
        siblings += npc->IsSiblings();
        ++ties[npc->PersonalRelationship()];
    }
    figures.Set(CharacterContactsCount, contacts);
    figures.Set(CharacterKidsCount, kids);
    figures.Set(CharacterSiblingsCount, siblings);
    // Indexing the map creates a 0 for a tie that nobody has, so these figures are set even
    // without a lover, an ex or an enemy.
    figures.Set(CharacterLoversCount, ties[Tie::Lover]);
    figures.Set(CharacterExesCount, ties[Tie::Ex]);
    figures.Set(CharacterEnemiesCount, ties[Tie::Enemy]);
}

/// Events of a life that are counted: where the tracker lists them, what was done, and a fact that they must name.
struct CountedEvent {
    CharacterData Key;
    LifeEventType Under;
    TrackPair Done;
    std::optional<TrackPairKey> Naming;
};

void AddPast(AnalyticsFigures& figures, const Tracker& tracker) {
    using enum CharacterData;
    using enum LifeEventType;
    constexpr TrackPairKey How = TrackPairKey::NpcCommunicationType;
    // Each row must name the event type under which the tracker files the event, since just that
    // group is searched. The last row also asks for a ProtectionSexType: an event with "Sex" but
    // an empty value there is not counted.
    static const CountedEvent counted[] = {
        {CharacterSOCount, NpcCommunication, {How, "StartLove"}, {}},
        {CharacterWeddingCount, GotMarried, {How, "Wedding"}, {}},
        {CharacterDivorceCount, MarriageBrokeUp, {How, "Break"}, {}},
        {CharacterSexCount, NpcCommunication, {How, "Sex"}, TrackPairKey::ProtectionSexType}};
    for (const CountedEvent& row : counted) {
        int count = 0;
        for (const GroupedTracksData& event : tracker.EventsOf(row.Under))
            count += event.Has(row.Done) && (!row.Naming || !event.Get(*row.Naming).empty());
        figures.Set(row.Key, count);
    }

    static const std::set<std::string> crimes = {"Burglary",     "Hitman",       "MailTheft",
                                                 "Murder",       "PrisonMurder", "Shoplifting",
                                                 "TrainRobbery", "Vandalize",    "Embezzlement"};
    int thisYear = 0;
    // Adds up the Count of each matching visit, not the number of entries: one "Burglary" with
    // Count 3 and one "Vandalize" with Count 1 give 4. The ids are compared exactly.
    for (const auto& visit : tracker.GetTracks<ActivityVisit>(WorldDateModule::CurrentDate()))
        if (crimes.contains(visit.Data.Id)) thisYear += visit.Data.Count;
    figures.Set(CharacterCrimesCount, thisYear);
}

void AddFortune(AnalyticsFigures& figures, ecs::Entity me, const Character& character) {
    using enum CharacterData;
    const auto* wallet = me.TryGet<Components::Wallet>();
    // No wallet, or a wallet without an account, counts as no money.
    const float money = wallet && wallet->Money ? wallet->Money->Value() : 0;
    const Belongings::List things = Belongings::Of(*me.Home(), character.Id);
    // Wealth starts from the money, so 500 in the account and a thing valued at 20000 give 20500.
    float wealth = money;
    std::map<AssetItemType, int> kinds;
    for (const auto& thing : things) {
        wealth += thing->EstimatedValue;
        ++kinds[thing->Kind];
    }
    figures.Set(CharacterMoney, money);
    figures.Set(CharacterWealth, wealth);
    figures.Set(CharacterAssetsCount, static_cast<int>(things.size()));
    figures.Set(CharacterRealEstateCount, kinds[AssetItemType::RealEstate]);
    figures.Set(CharacterCarsCount, kinds[AssetItemType::Car]);
    figures.Set(CharacterMotorcyclesCount, kinds[AssetItemType::Motorcycle]);
    figures.Set(CharacterJewelryCount, kinds[AssetItemType::Jewelry]);
}

void AddWork(AnalyticsFigures& figures, const Character& character) {
    using enum CharacterData;
    float salary = 0;
    // The cast gives null when there is no occupation or one of another type. The job name is then
    // left out, but the salary is still reported, as 0 or as the part-time share alone.
    if (const auto* job = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get())) {
        salary += job->Salary;
        figures.Set(CharacterFullTimeJob, job->Name(&character));
    }
    if (const PartTimeServices* side = PartTimeServices::Of(character)) {
        // Salary 10 with 20 hours adds 10 * 20 * 17 = 3400 to the full-time salary.
        salary += side->Salary * static_cast<float>(side->PartTimePositionConfiguration->HoursPerWeek) * 17;
        figures.Set(CharacterPartTimeJob, side->PartTimePositionConfiguration->NameDefault());
    }
    figures.Set(CharacterSalary, salary);
    int studies = 0;
    // Counts the entries of the history that are education but not school; other occupations fail
    // the cast and add nothing.
    for (const auto& [occupation, period] : character.OccupationHistory)
        if (const auto* education = dynamic_cast<const EducationService*>(occupation.get()))
            studies += !education->IsSchool();
    figures.Set(HighEducationCount, studies);
}

void CharacterFigures(AnalyticsFigures& figures) {
    using enum CharacterData;
    const Vitora::Model& model = Vitora::Model::Instance();
    // Set before the early return, so it is up to date even when nothing else is filled in. It
    // also guarantees the tracker that is dereferenced for AddPast below.
    figures.InALife = model.GetTracker() && model.GetPermanentTracker();
    ecs::Entity me = model.GetFirst<Components::CharacterComponent>();
    if (!figures.InALife || !me) return;
    const Character& character = *me.At<Components::CharacterComponent>().Character;

    const std::string age = std::to_string(character.AgeInYears());
    // Pads the age with zeros to three digits, so that ages sort correctly as text: "7" becomes
    // "007", "42" becomes "042" and "100" stays. The min keeps the unsigned subtraction from
    // wrapping round when the text is longer than three characters.
    figures.Set(CharacterAge, std::string(3 - std::min<std::size_t>(3, age.size()), '0') + age);
    // If Adults says no, the figure is set to an empty text instead of being left out.
    figures.Set(CharacterSexuality, Adults(character) ? reflect::NameOf(character.Sexuality) : "");
    for (auto [key, type] : {std::pair{CharacterSmarts, ParameterType::Smarts},
                             {CharacterLooks, ParameterType::Looks},
                             {CharacterHealth, ParameterType::Health},
                             {CharacterHappiness, ParameterType::Happiness},
                             {CharacterStress, ParameterType::Stress}})
        if (const Parameter* parameter = character.Parameters->Get(type)) figures.Set(key, parameter->Value());
    AddPeople(figures);
    AddPast(figures, *model.GetTracker());
    AddFortune(figures, me, character);
    AddWork(figures, character);
}
// The function is local to this file, so this registration is how the analytics reach it.
REGISTER_ANALYTICS_FIGURES(CharacterFigures);

} // namespace
