/*
 * Describes the conditions a gang can set and joins them in Door, which is filled from content. A
 * condition answers Holds; for those that compare numbers, Threshold answers it from Measure and
 * Wanted, and Counted supplies Wanted from a whole number. RequirementGroup collects rows of one
 * kind, and Door asks every group for admission or for the text of a refusal. A new numeric kind
 * needs Measure, a wanted value unless it derives from Counted, and an Explain if the player is to
 * hear of it.
 */
#pragma once

#include "game/core/NavigationElementType.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/RequirementGroup.h"
#include "game/model/person/CharacterParamCondition.h"
#include "game/model/person/Person.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/ui/popups/parts/InfoElements.h"

/// What a gang asks of who knocks. Each kind measures one thing, and the refusal shows that same measure.
namespace GangRequirements {

ENUM(AddictionType, Drug, Alcohol)

/// The doorman's list: what is wanted, and what the person has.
struct Refusal {
    // Sentences with a value, in the order the groups are told.
    std::vector<InfoTextSettings> Lines;
    // Come in pairs for parameters and skills: the wanted level, then the person's.
    std::vector<InfoBarSettings> Bars;
};

// The root of all kinds. IsMatch is final and built on Holds and Subject, so a kind cannot answer
// the group differently from what its refusal shows.
struct Requirement : IRequirementMatcher {
    FIELDS(Requirement)
    bool IsMatch(const Person& person, std::vector<std::string>& description) const final;

    // The bare verdict, without side effects on the description; the refusal takes its ticks from
    // here.
    virtual bool Holds(const Person& person) const = 0;
    /// Of what is asked for, as its enumeration spells it.
    virtual std::string Subject() const { return {}; }
    // Silent unless overridden: such a condition can turn a person away without a line saying why.
    virtual void Explain(const Person&, Refusal&) const {}
};

/// Compares a number of the person, on the left, with its own.
struct Threshold : Requirement {
    FIELDS_OF(Threshold, Requirement, _comparisonType)
    ComparisonType _comparisonType = ComparisonType::GreatherOrEqual;

    // The measure stands on the left: with 3 measured and 5 wanted, GreatherOrEqual fails and Less
    // holds. Being final, it keeps every numeric kind on the same comparison, so a kind changes
    // its Measure or Wanted and not the rule.
    bool Holds(const Person& person) const final {
        return CharacterParamCondition{._comparisonType = _comparisonType, ._valueToCompare = Wanted()}.Holds(
            Measure(person));
    }
    // The person's own number, in the same unit as Wanted.
    virtual float Measure(const Person& person) const = 0;
    // The limit from content, which stands on the right of the comparison.
    virtual float Wanted() const = 0;
};

// For limits that are whole numbers; a kind derived from it has just the measure left to supply.
struct Counted : Threshold {
    FIELDS_OF(Counted, Threshold, _count)
    std::int32_t _count = 0;
    // A float holds whole numbers exactly up to 16777216; larger limits may be rounded before they
    // are compared.
    float Wanted() const final { return static_cast<float>(_count); }
};

// Has no subject, so it leaves the description of IsMatch untouched; its refusal is drawn as bars.
struct ParametersRequirement : Threshold {
    FIELDS_OF(ParametersRequirement, Threshold, _parameterType, _parameterValue)
    ParameterType _parameterType = ParameterType::Looks;
    // On the scale of the parameter's Value(), not normalised; that happens when the bar is drawn.
    float _parameterValue = 0;
    float Measure(const Person& person) const override { return person.Parameters->Get(_parameterType)->Value(); }
    float Wanted() const override { return _parameterValue; }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// Works as ParametersRequirement does, but on skills, and likewise gives no subject.
struct SkillRequirement : Threshold {
    FIELDS_OF(SkillRequirement, Threshold, _skillType, _skillValue)
    SkillType _skillType = SkillType::Art;
    // Compared with the skill's Value() as it stands.
    float _skillValue = 0;
    float Measure(const Person& person) const override { return person.Skills->Get(_skillType)->Value(); }
    float Wanted() const override { return _skillValue; }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// Counts time spent at a type of school, whether or not it was finished.
struct EducationYearsRequirement : Threshold {
    FIELDS_OF(EducationYearsRequirement, Threshold, _educationType, _years)
    EducationType _educationType = EducationType::University;
    // Whole years. The default of 0 with the default comparison admits people who never went
    // there.
    std::int32_t _years = 0;
    float Measure(const Person& person) const override;
    float Wanted() const override { return static_cast<float>(_years); }
    std::string Subject() const override { return reflect::NameOf(_educationType); }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// Works both ways: false asks for a person who is not in prison, true for one who is. It has no
// Explain, so the refusal does not mention it.
struct PersonIsPrisonerRequirement : Requirement {
    FIELDS_OF(PersonIsPrisonerRequirement, Requirement, _mustBePrisoner)
    bool _mustBePrisoner = false;
    bool Holds(const Person& person) const override { return person.IsPrisoner() == _mustBePrisoner; }
    // Gives the flag as a word, there being no enumeration to name.
    std::string Subject() const override { return _mustBePrisoner ? "True" : "False"; }
};

// An exact match with one value; several accepted ones take several rows in the group. The refusal
// says nothing of it.
struct RaceRequirement : Requirement {
    FIELDS_OF(RaceRequirement, Requirement, _race)
    Race _race = Race::European;
    bool Holds(const Person& person) const override { return person.Race == _race; }
    std::string Subject() const override { return reflect::NameOf(_race); }
};

// Needs no Explain of its own, because the whole group is told in one line.
struct SexualityRequirement : Requirement {
    FIELDS_OF(SexualityRequirement, Requirement, _sexuality)
    Sexuality _sexuality = Sexuality::Straight;
    bool Holds(const Person& person) const override { return person.Sexuality == _sexuality; }
    std::string Subject() const override { return reflect::NameOf(_sexuality); }
};

/// Of the life that is played, whoever is asked about.
struct ActivityVisitRequirement : Threshold {
    FIELDS_OF(ActivityVisitRequirement, Threshold, _activityType, _visitsCount)
    NavigationElementType _activityType{};
    // Counts visits over the whole life, so with the default comparison a row once met stays met
    // unless that count can fall.
    std::int32_t _visitsCount = 0;
    float Measure(const Person& person) const override;
    float Wanted() const override { return static_cast<float>(_visitsCount); }
    std::string Subject() const override { return reflect::NameOf(_activityType); }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// Looks at one type of crime. The group may sum several types when it words the refusal, but each
// row still decides by its own.
struct CrimeRequirement : Counted {
    FIELDS_OF(CrimeRequirement, Counted, _crimeType)
    CrimeType _crimeType = CrimeType::Shoplifting;
    float Measure(const Person& person) const override;
    std::string Subject() const override { return reflect::NameOf(_crimeType); }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// The limit is a whole number, while the wallet's value is compared with its fraction. No words
// are added to the refusal.
struct MoneyRequirement : Counted {
    float Measure(const Person& person) const override;
    std::string Subject() const override { return "Money"; }
};

// Counts resolved crimes of every type together. To ask for a clean record, content sets a "less"
// comparison, for example Less with 1.
struct ResolvedCrimeRequirement : Counted {
    float Measure(const Person& person) const override;
    std::string Subject() const override { return "ResolvedCrime"; }
    void Explain(const Person& person, Refusal& refusal) const override;
};

// Both addictions are compared with the same field, whichever component the level is read from.
// The refusal stays silent about it.
struct AddictionRequirement : Threshold {
    FIELDS_OF(AddictionRequirement, Threshold, _addictionType, _addictionProgress)
    AddictionType _addictionType = AddictionType::Drug;
    float _addictionProgress = 0;
    float Measure(const Person& person) const override;
    float Wanted() const override { return _addictionProgress; }
    std::string Subject() const override { return reflect::NameOf(_addictionType); }
};

/// Of the life that is played, whoever is asked about.
struct NpcCommunicationRequirement : Counted {
    FIELDS_OF(NpcCommunicationRequirement, Counted, _communicationType)
    NpcCommunicationType _communicationType = NpcCommunicationType::Rumble;
    float Measure(const Person& person) const override;
    std::string Subject() const override { return reflect::NameOf(_communicationType); }
    void Explain(const Person& person, Refusal& refusal) const override;
};

/// All that one gang asks.
struct Door {
    // The names here are those that content uses. A new group must be listed here to be read and
    // in GroupsOf to have any effect.
    FIELDS(Door, Parameters, Skills, EducationYears, Prisoner, Race, Sexuality, ActivityVisits, Crimes, Money,
           ResolvedCrimes, Addiction, NpcCommunications)
    RequirementGroup<ParametersRequirement> Parameters;
    RequirementGroup<SkillRequirement> Skills;
    RequirementGroup<EducationYearsRequirement> EducationYears;
    // More than one row makes sense only for a group that is content with any of them, as a person
    // cannot be both.
    RequirementGroup<PersonIsPrisonerRequirement> Prisoner;
    RequirementGroup<RaceRequirement> Race;
    RequirementGroup<SexualityRequirement> Sexuality;
    RequirementGroup<ActivityVisitRequirement> ActivityVisits;
    // The group's CheckType also decides whether related crimes are told as one family.
    RequirementGroup<CrimeRequirement> Crimes;
    RequirementGroup<MoneyRequirement> Money;
    RequirementGroup<ResolvedCrimeRequirement> ResolvedCrimes;
    RequirementGroup<AddictionRequirement> Addiction;
    RequirementGroup<NpcCommunicationRequirement> NpcCommunications;

    // True if every group is met. Unlike Explain it builds no texts, so it suits a plain yes or
    // no.
    bool Admits(const Person& person) const;
    /// Every group, met or not.
    Refusal Explain(const Person& person) const;
};

} // namespace GangRequirements
