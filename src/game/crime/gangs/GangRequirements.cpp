/*
 * Measures a person against a gang's conditions and words the refusal. Door::Admits and
 * Door::Explain walk the same tuple of groups from GroupsOf, one stopping at the first group that
 * fails, the other going through them all. Explaining goes row by row through the virtual Explain,
 * except for sexuality and crimes, whose groups have overloads of their own. Each number shown as
 * the person's own comes from the history, the components or the tracker at the moment of asking;
 * nothing is stored between calls.
 */
#include "game/crime/gangs/GangRequirements.h"

#include "game/activities/common/Visits.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/gangs/Gang.h"
#include "game/health/HealthComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/FindPerson.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace GangRequirements {

namespace {

// Picks one of the wordings under the key and puts the second argument into it. Two calls with the
// same key may give different sentences.
std::string DoormanSays(const std::string& key, const std::string& about = {}) {
    return StringUtils::Format(LocalizationProvider::TryGetRandom({"crime/gangs/JoinTheGang"}, key), {about});
}

/// A line without words is left out. One that is met gets a tick.
void AddLine(Refusal& refusal, std::string title, std::string value, bool met = false) {
    // A condition left out here still counts in Door::Admits; it is just not told.
    if (title.empty()) return;
    refusal.Lines.push_back(
        {.Title = std::move(title), .Value = std::move(value), .RightValueIcon = met ? "check" : ""});
}
// Cuts the fraction off instead of rounding, so 2.9 is shown as 2.
std::string Whole(float number) { return std::to_string(static_cast<int>(number)); }

// Adds two lines, the demand and then the person's own figure; the tick goes to the second alone.
// The subject is the end of both text keys, so renaming an enumerator loses its words.
void AddWantedAndMine(Refusal& refusal, const Threshold& row, const Person& person, const std::string& wantedKey,
                      const std::string& mineKey) {
    AddLine(refusal, DoormanSays(wantedKey + row.Subject()), Whole(row.Wanted()));
    AddLine(refusal, DoormanSays(mineKey + row.Subject()), Whole(row.Measure(person)), row.Holds(person));
}

// Adds a pair of bars, first the wanted value and then the person's. The wanted number is
// normalised by MathUtils and the person's by the parameter itself, so the bars are comparable
// only while both use one scale.
void AddBars(Refusal& refusal, const Threshold& row, const std::string& nameKey, const Parameter& mine, bool met) {
    const std::string name = CommonText(nameKey);
    // Any comparison other than the two "less" ones is worded as a plain need.
    const char* wanted = row._comparisonType == ComparisonType::Less          ? "thing_must_be_less"
                         : row._comparisonType == ComparisonType::LessOrEqual ? "thing_must_be_less_or_equal"
                                                                              : "thing_needed";
    refusal.Bars.push_back({.Title = Gangs::Word(wanted, name), .Value = MathUtils::NormalizedValue(row.Wanted())});
    refusal.Bars.push_back(
        {.Title = Gangs::Word(met ? "your_thing_is_enough" : "your_thing", name), .Value = mine.NormalizedValue()});
}

// Components hang on the entity and not on Person, so the entity is looked up by id first. Null
// means the component is not there, and the measures below read that as zero.
template<class Component> const Component* CarriedBy(const Person& person) {
    return FindPerson(Vitora::Model::Instance().GetEntities<PersonComponent>(), person.Id).TryGet<Component>();
}

// Counts every crime of these types in the history, resolved or not.
float CountCrimes(const Person& person, const std::set<CrimeType>& types) {
    return static_cast<float>(std::ranges::count_if(
        person.CrimeHistoryList, [&](const auto& crime) { return types.contains(crime->CrimeType); }));
}

// Serves the groups without an overload of their own; the compiler prefers the plain functions
// below for sexuality and crimes. Rows that do not override Explain add nothing here.
template<class Row> void ExplainGroup(const RequirementGroup<Row>& group, const Person& person, Refusal& refusal) {
    for (const Row& row : group.Requirements) row.Explain(person, refusal);
}

// One line for the whole group, however many orientations it accepts: it names the person's own
// and ticks it if the group is met.
void ExplainGroup(const RequirementGroup<SexualityRequirement>& group, const Person& person, Refusal& refusal) {
    if (group.Requirements.empty()) return;
    AddLine(refusal, DoormanSays("your_sexual_orientation"),
            CommonText("sexuality_" + reflect::NameOf(person.Sexuality)), group.IsMatch(person));
}

/// Where any of several crimes of one family will do, the family is told as one.
void ExplainGroup(const RequirementGroup<CrimeRequirement>& group, const Person& person, Refusal& refusal) {
    // Needed before the family test: all_of is true for an empty list, so an empty group of the
    // Any kind would be taken for killings. It also keeps back() below from reading an empty list.
    if (group.Requirements.empty()) return;
    // True if one met row is enough and no row names a crime outside the family. A group that
    // wants all its rows met is told row by row.
    auto asksOnlyFor = [&](const std::set<CrimeType>& family) {
        return group.CheckType == RequirementGroupCheckType::Any &&
               std::ranges::all_of(group.Requirements,
                                   [&](const auto& row) { return family.contains(row._crimeType); });
    };
    const std::set killings{CrimeType::Murder, CrimeType::PrisonMurder};
    const std::set robberies{CrimeType::Shoplifting, CrimeType::MailTheft};
    if (asksOnlyFor(killings)) {
        // The number adds up the family, so one Murder and two PrisonMurder show as 3. The tick is
        // the group's own verdict.
        AddLine(refusal, DoormanSays("your_kill_count"), Whole(CountCrimes(person, killings)), group.IsMatch(person));
    } else if (asksOnlyFor(robberies)) {
        // The last row speaks for the family's demand.
        AddLine(refusal, DoormanSays("need_rubbery_count"), Whole(group.Requirements.back().Wanted()));
        AddLine(refusal, DoormanSays("your_rubbery_count"), Whole(CountCrimes(person, robberies)),
                group.IsMatch(person));
    } else {
        for (const CrimeRequirement& row : group.Requirements) row.Explain(person, refusal);
    }
}

// Ties references, not copies, so the door must outlive the tuple. The order here is the order in
// which groups are tested and told. A group added to Door has to be added here too, or it is
// neither tested nor explained.
auto GroupsOf(const Door& door) {
    return std::tie(door.Parameters, door.Skills, door.EducationYears, door.Prisoner, door.Race, door.Sexuality,
                    door.ActivityVisits, door.Crimes, door.Money, door.ResolvedCrimes, door.Addiction,
                    door.NpcCommunications);
}

} // namespace

// The subject is noted whether or not the condition holds, and before it is tested. Kinds without
// a subject add nothing to the description.
bool Requirement::IsMatch(const Person& person, std::vector<std::string>& description) const {
    if (std::string subject = Subject(); !subject.empty()) description.push_back(std::move(subject));
    return Holds(person);
}

void ParametersRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddBars(refusal, *this, "parameter_" + reflect::NameOf(_parameterType), *person.Parameters->Get(_parameterType),
            Holds(person));
}

void SkillRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddBars(refusal, *this, "skill_" + reflect::NameOf(_skillType), *person.Skills->Get(_skillType), Holds(person));
}

// Adds up all periods at schools of this type and turns the sum into years at the end, so parts of
// years from several schools count together. Occupations that are not education fail the cast and
// are passed over.
float EducationYearsRequirement::Measure(const Person& person) const {
    WorldDate spent;
    for (const auto& [occupation, period] : person.OccupationHistory)
        if (auto* school = dynamic_cast<const EducationService*>(occupation.get());
            school && school->Type == _educationType)
            spent = spent + period.Duration();
    return static_cast<float>(spent.TotalYears());
}

// Shows the years wanted, not those spent; the tick alone tells how the person stands. The
// school's name is itself a text, fitted into the sentence.
void EducationYearsRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddLine(refusal, DoormanSays("years_in_somewhere", DoormanSays(Subject() + "_name")), Whole(Wanted()),
            Holds(person));
}

float ActivityVisitRequirement::Measure(const Person&) const { return static_cast<float>(Visits::OfLife(Subject())); }

void ActivityVisitRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddWantedAndMine(refusal, *this, person, "activity/visits_needed/", "activity/current_visits/");
}

float CrimeRequirement::Measure(const Person& person) const { return CountCrimes(person, {_crimeType}); }

void CrimeRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddWantedAndMine(refusal, *this, person, "crimes_needed/", "your_crimes_count/");
}

// A person without a wallet has 0 money, which fails a row that wants at least 1.
float MoneyRequirement::Measure(const Person& person) const {
    const auto* wallet = CarriedBy<Wallet>(person);
    return wallet ? wallet->Money->Value() : 0;
}

float ResolvedCrimeRequirement::Measure(const Person& person) const {
    return static_cast<float>(std::ranges::count_if(person.CrimeHistoryList, &Crime::Resolved));
}

// The number is the person's own; the demand is not told.
void ResolvedCrimeRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddLine(refusal, DoormanSays("your_prison_sentences"), Whole(Measure(person)), Holds(person));
}

// The two addictions live in different components with differently named fields. Lacking the
// component counts as 0, so a row that wants less than some positive level admits a person who
// never had it.
float AddictionRequirement::Measure(const Person& person) const {
    if (_addictionType == AddictionType::Drug) {
        const auto* drugs = CarriedBy<DrugAddictionComponent>(person);
        return drugs ? drugs->AddictionProgress : 0;
    }
    const auto* alcohol = CarriedBy<AlcoholAddictionComponent>(person);
    return alcohol ? alcohol->AddictionLevel : 0;
}

// Goes through all communication events of the tracker on each call and counts those of this type.
float NpcCommunicationRequirement::Measure(const Person&) const {
    float count = 0;
    for (const auto& event : Vitora::Model::Instance().GetTracker()->EventsOf(LifeEventType::NpcCommunication))
        if (event.Has({TrackPairKey::NpcCommunicationType, _communicationType})) ++count;
    return count;
}

void NpcCommunicationRequirement::Explain(const Person& person, Refusal& refusal) const {
    AddWantedAndMine(refusal, *this, person, "communication/visits_needed/", "communication/current_visits/");
}

// Groups are joined by "and"; how rows combine within a group is the group's own matter.
bool Door::Admits(const Person& person) const {
    return std::apply([&](const auto&... group) { return (group.IsMatch(person) && ...); }, GroupsOf(*this));
}

// The comma fold runs left to right without stopping, so the lines keep the order of GroupsOf.
Refusal Door::Explain(const Person& person) const {
    Refusal refusal;
    std::apply([&](const auto&... group) { (ExplainGroup(group, person, refusal), ...); }, GroupsOf(*this));
    return refusal;
}

} // namespace GangRequirements
