/*
 * Builds new persons for the game, from the player character to family, colleagues, prisoners and
 * passers-by, and draws their names, faces and parameters. A typical builder starts with a bare
 * object that has an id and a birth date, then settles gender and race, because the name and the
 * face are drawn from them, and then fills in the rest. Ranges and name lists come from the
 * settings, while the persons already in the Model are what new names and faces are compared with.
 * Persons made before the earlier ones have entered the Model are therefore not kept apart from
 * each other. Most town roles are described by a Wish and go through SomebodyLike, while
 * relatives, the character and a few special cases have builders of their own.
 */
#include "engine/Random.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/GenerationSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/person/settings/SexualitySettings.h"
#include "game/ui/facade/Model.h"

#include <algorithm>

// Faces, names, characters: what makes a person.

using Extensions::GetRandomElement;

namespace WorldGenerator {

namespace {

int DayOfBirth() { return Chance().Whole(364); }
WorldDate BornYearsAgo(int years) { return WorldDateModule::CurrentDate() - WorldDate::FromYears(years); }

const NamesSettings& Names() { return SettingsProvider::Get<NamesSettings>(); }
const WorldGenerationSettings& Settings() { return SettingsProvider::Get<WorldGenerationSettings>(); }

// Gives a bare object with a fresh id, a birth date and a random day of birth. Gender, race, name,
// face and parameters are still to be filled in by the caller, in an order that suits Name and the
// appearance functions.
template<class Kind = Npc> std::shared_ptr<Kind> SomebodyBorn(WorldDate birthDate) {
    return std::make_shared<Kind>(BaseObject::NewId(), birthDate, nullptr, nullptr, DayOfBirth());
}

/// A diary calls people by their first names alone, so that whoever is about does not share one.
std::string FreeFirstName(const Person& person) {
    // The list is fetched once and isTaken reads name by reference, so the same lambda tests
    // whichever name was drawn last.
    const auto known = Vitora::Model::Instance().GetEntities<Components::PersonComponent>();
    std::string name;
    auto isTaken = [&](ecs::Entity entity) {
        return entity.At<Components::PersonComponent>().Person->FirstName == name;
    };
    // The first pass runs without a check, since no name has been drawn yet. After that a taken
    // name is redrawn until ten draws are spent, and the tenth is returned even if it is taken, so
    // a short name list cannot hang the loop.
    for (int tries = 0; tries == 0 || (tries < 10 && std::ranges::any_of(known, isTaken)); ++tries)
        name = GetFirstName(person.Gender, person.Race);
    return name;
}

/// Nobody is called Kang Kang.
void Name(Person& person) {
    // Gender and Race must be set before this, as both choose the list the first name comes from.
    person.FirstName = FreeFirstName(person);
    person.LastName = LastNameGen(person.Race);
    // Only the last name is redrawn, at most ten times, because the first name has already been
    // checked against the people in the Model. If the surname list offers nothing else, the two
    // names stay equal.
    for (int tries = 10; tries > 0 && person.LastName == person.FirstName; --tries)
        person.LastName = LastNameGen(person.Race);
    // Builders that later put a family's name into LastName have to set BirthLastName too, or it
    // keeps the surname drawn here.
    person.BirthLastName = person.LastName;
}

/// For who has got a family's last name. Two with one name between them could not be told apart.
void KeepNamesApart(Person& person) {
    // The person must not be in the Model yet, or it would match itself here and lose its first
    // name for no reason.
    const auto known = Vitora::Model::Instance().GetEntities<Components::PersonComponent>();
    auto isTaken = [&](ecs::Entity entity) {
        const Person& other = *entity.At<Components::PersonComponent>().Person;
        return other.FirstName == person.FirstName && other.LastName == person.LastName;
    };
    auto isOdd = [&] { return person.FirstName == person.LastName || std::ranges::any_of(known, isTaken); };
    // Only the first name changes, so the family's last name survives. There are at most ten
    // rounds, each of up to ten draws in FreeFirstName, and a clash that outlasts them is
    // accepted.
    for (int tries = 10; tries > 0 && isOdd(); --tries) person.FirstName = FreeFirstName(person);
}

std::shared_ptr<Parameter> Value(float value, float min, float max) {
    return std::make_shared<Parameter>(value, min, max);
}
// Both ends are meant to be drawable, hence to + 1 as the upper bound. The drawn span may be
// narrower than the limits: Drawn(35, 69, 0, 100) starts between 35 and 69 but can later move
// anywhere from 0 to 100.
std::shared_ptr<Parameter> Drawn(int from, int to, float min, float max) {
    return Value(static_cast<float>(Chance().Whole(from, to + 1)), min, max);
}
float Stamina() { return MathUtils::NormalDistribution(0, 100, 50, 10); }

void AddAll(Parameters<ParameterType>& parameters, const ParameterMap& added) {
    for (const auto& [type, parameter] : added) parameters.Add(type, parameter);
}
void AddSkills(Person& person) {
    for (SkillType skill : reflect::ValuesOf<SkillType>()) person.Skills->Add(skill, Value(0, 0, 100));
}
// True for 16 draws out of 100, and independent of the Fertility parameter, which is drawn
// separately.
bool IsInfertile() { return Chance().Whole(100) < 16; }

} // namespace

// ---------------------------------------------------------------- kinds and names

Genders GetRandomGender() { return Chance().Whole(2) == 0 ? Genders::Male : Genders::Female; }

// The shares of the location's country decide the race. With no location, or a country the
// settings don't list, a random state stands in for it.
Race GetRandomRace(const std::shared_ptr<Location>& location) {
    float roll = Chance().Real(0, 100);
    const auto& settings = SettingsProvider::Get<LocationSettings>();
    const State* state = location ? settings.Find(location->Country) : nullptr;
    if (!state) state = &GetRandomElement(settings._states);
    // One roll is compared with running sums, and the last race takes whatever remains. With
    // chances of 60 and 30, a roll of 50 gives European, 75 gives Asian as it is within 60 + 30,
    // and 95 gives Nigerian.
    if (roll <= state->EuropeoidRaceChance) return Race::European;
    return roll <= state->EuropeoidRaceChance + state->AsianRaceChance ? Race::Asian : Race::Nigerian;
}

std::shared_ptr<Location> GenerateLocationData() {
    // The city is drawn from this same state, so country and city belong together.
    const State& state = GetRandomElement(SettingsProvider::Get<LocationSettings>()._states);
    return std::make_shared<Location>(BaseObject::NewId(), state.Name, GetRandomElement(state.City));
}

Sexuality GenerateSexOrientation(int age) {
    const auto& settings = SettingsProvider::Get<SexualitySettings>();
    // Below the age in the settings nothing is drawn and the weights don't matter.
    if (age < settings._age) return Sexuality::Straight;
    return WeightDistribution<Sexuality>({{Sexuality::Straight, settings._straightChance},
                                          {Sexuality::Bisexual, settings._bisexualChance},
                                          {Sexuality::Homosexual, settings._homosexualChance}})
        .Get();
}

std::string GetFirstName(Genders gender, Race race) { return GetRandomElement(Names().GetFirstNames(race, gender)); }
std::string LastNameGen(Race race) { return GetRandomElement(Names().GetSurnames(race)); }

std::vector<std::string> GetLastNames() {
    std::vector<std::string> all;
    // Keeps the first occurrence of each surname, so a name shared by two races is listed once and
    // the order follows the races here, then the settings.
    for (Race race : {Race::Asian, Race::European, Race::Nigerian})
        for (const std::string& name : Names().GetSurnames(race))
            if (std::find(all.begin(), all.end(), name) == all.end()) all.push_back(name);
    return all;
}

std::string FullNameGen() {
    Genders gender = GetRandomGender();
    Race race = GetRandomRace();
    // The first and last name use the same race, so both come from matching lists. Unlike Name,
    // this does not compare them with each other or with people in the Model.
    std::string first = GetFirstName(gender, race);
    return first + " " + LastNameGen(race);
}

std::string NicknameGeneration(const std::vector<std::string>& busyNames, Genders gender) {
    const LocalizedText& table = Settings().NicknameSetTable;
    std::vector<std::string> names = LocalizationProvider::GetAll(table, "neutral");
    // The table is keyed by the gender's name with a small first letter, next to the "neutral"
    // entries that suit both.
    const auto& own = LocalizationProvider::GetAll(table, Extensions::UnCapitalize(reflect::NameOf(gender)));
    names.insert(names.end(), own.begin(), own.end());
    std::vector<std::string> free;
    for (const std::string& name : names)
        if (std::find(busyNames.begin(), busyNames.end(), name) == busyNames.end()) free.push_back(name);
    // When all suitable nicknames are busy, one is repeated rather than drawing from an empty
    // list. With names A and B and A busy, only B can come up; with both busy, either can.
    return GetRandomElement(free.empty() ? names : free);
}

// Gives the tail of the priority order that starts with the race itself. If the order is Asian,
// European, Nigerian, then European yields European, Nigerian. A race that isn't in the order
// yields an empty list.
Races GetRacePriority(Race race) {
    const Races& order = Settings().RacePriority;
    return {std::find(order.begin(), order.end(), race), order.end()};
}

// Picks the race that comes first in the settings' order, whatever the order of the argument. An
// empty list, or one with no race from the settings, falls through to Nigerian.
Race GetRacePriority(const Races& races) {
    for (Race race : Settings().RacePriority)
        if (std::find(races.begin(), races.end(), race) != races.end()) return race;
    return Race::Nigerian;
}

// ---------------------------------------------------------------- parameters

ParameterMap GetDefaultParameters() {
    // The parameters shared by the character and NPCs. Each call draws new values into new
    // Parameter objects, so a map should serve one person only. The ranges are repeated in
    // DefaultParameterValue and the two must be changed together.
    ParameterMap map;
    for (auto type : {ParameterType::Looks, ParameterType::Health, ParameterType::Smarts, ParameterType::Happiness})
        map[type] = Drawn(10, 100, 0, 100);
    for (auto type : {ParameterType::Kindness, ParameterType::Conformity}) map[type] = Drawn(-50, 50, -50, 50);
    for (auto type : {ParameterType::Strength, ParameterType::Dexterity, ParameterType::Willpower})
        map[type] = Drawn(0, 100, 0, 100);
    map[ParameterType::Endurance] = Value(Stamina(), 0, 100);
    map[ParameterType::Fertility] = Drawn(0, 100, 0, 100);
    map[ParameterType::Authority] = Value(0, 0, 100);
    map[ParameterType::Diligence] = Value(0, 0, 100);
    // Made as a DoubleParameter, unlike the others, so code that rebuilds this entry must keep the
    // type.
    map[ParameterType::Dangerous] = std::make_shared<DoubleParameter>(0.f, 0.f, 0.f, 100.f);
    return map;
}

ParameterMap GetDefaultCharacterParameters() {
    return {{ParameterType::Stress, Value(0, 0, 100)}, {ParameterType::Karma, Value(0, -100, 100)}};
}

// Added on top of GetDefaultParameters for NPCs. Relationship starts in the middle of its scale
// and Sympathy stops at 80, though both can later reach 100.
ParameterMap GetDefaultNpcParameters() {
    ParameterMap map;
    map[ParameterType::Relationship] = Drawn(35, 69, 0, 100);
    map[ParameterType::Sympathy] = Drawn(0, 80, 0, 100);
    map[ParameterType::Optimism] = Drawn(-50, 50, -50, 50);
    map[ParameterType::Crazy] = Drawn(0, 100, 0, 100);
    map[ParameterType::Extroversion] = Drawn(-50, 50, -50, 50);
    map[ParameterType::Generosity] = Drawn(0, 100, 0, 100);
    return map;
}

// Draws a fresh start value for a single type, from the same ranges as the two maps that draw at
// random. It doesn't know the narrower or shifted ranges of SetupCharacterParameters, so for a
// character the result can differ from how the game began.
float DefaultParameterValue(ParameterType type) {
    auto draw = [](int from, int to) { return static_cast<float>(Chance().Whole(from, to + 1)); };
    switch (type) {
    case ParameterType::Looks:
    case ParameterType::Health:
    case ParameterType::Smarts:
    case ParameterType::Happiness:
        return draw(10, 100);
    case ParameterType::Relationship:
        return draw(35, 69);
    case ParameterType::Kindness:
    case ParameterType::Conformity:
    case ParameterType::Optimism:
    case ParameterType::Extroversion:
        return draw(-50, 50);
    case ParameterType::Sympathy:
        return draw(0, 80);
    case ParameterType::Crazy:
    case ParameterType::Strength:
    case ParameterType::Willpower:
    case ParameterType::Generosity:
    case ParameterType::Dexterity:
    case ParameterType::Fertility:
        return draw(0, 100);
    case ParameterType::Endurance:
        return Stamina();
    // Covers the types that start at zero, such as Authority, Diligence, Stress and Karma. A new
    // type with a random start needs its own case, or it will silently get 0.
    default:
        return 0;
    }
}

void SetupCharacterParameters(Character& character) {
    character.Infertile = IsInfertile();
    // The whole set has to be added first, since the steps below fetch parameters by type and set
    // them without a null check.
    AddAll(*character.Parameters, GetDefaultParameters());
    AddAll(*character.Parameters, GetDefaultCharacterParameters());
    struct Start {
        ParameterType Type;
        int From, To;
    };
    // Replaces the common draws with the character's own ranges. Looks, for example, was drawn
    // from 10 to 100 and is now drawn again from 0 to 80. Types not listed, such as Health, keep
    // their first draw.
    for (const Start& start : {Start{ParameterType::Looks, 0, 80}, Start{ParameterType::Smarts, 0, 80},
                               Start{ParameterType::Happiness, 30, 100}, Start{ParameterType::Strength, 10, 100},
                               Start{ParameterType::Dexterity, 10, 100}, Start{ParameterType::Willpower, 10, 100}})
        character.Parameters->Get(start.Type)->Set(static_cast<float>(Chance().Whole(start.From, start.To + 1)));
    character.Parameters->Get(ParameterType::Conformity)->Set(0);
    AddSkills(character);
}

// Must run before anything reads or sets a parameter of a new NPC. Builders that need a fixed
// value, such as zero Sympathy for relatives, set it after this call because the draw would
// overwrite it.
void SetupNpcParameters(Npc& npc) {
    npc.Infertile = IsInfertile();
    AddAll(*npc.Parameters, GetDefaultParameters());
    AddAll(*npc.Parameters, GetDefaultNpcParameters());
    AddSkills(npc);
}

// Fills the gaps of a loaded person with fresh default draws. Parameters that are present keep
// their values, as only missing types are added.
void ReplaceLostParameters(Person& person) {
    std::string lost;
    auto complete = [&](const ParameterMap& whole) {
        for (const auto& [type, parameter] : whole) {
            if (person.Parameters->Get(type)) continue;
            person.Parameters->Add(type, parameter);
            lost += " " + reflect::NameOf(type);
        }
    };
    // Has to be read before complete runs, because afterwards the set is no longer empty.
    bool hadAny = !person.Parameters->All().Empty();
    complete(GetDefaultParameters());
    // Anyone who isn't a Character is completed with the NPC set, plain Person objects included.
    complete(dynamic_cast<Character*>(&person) ? GetDefaultCharacterParameters() : GetDefaultNpcParameters());
    AddSkills(person);
    // A person with no parameters at all is filled without a report; only a partly filled set
    // counts as a loss. Each name in lost brings its own leading space, so the text reads like "id
    // was saved without Karma Stress".
    if (hadAny && !lost.empty()) CommonUtils::SendHandledError(person.Id + " was saved without" + lost);
}

// Copies values into the NPC's existing parameters, so the two persons don't end up sharing
// objects. Each type in the data must already be on the NPC, as the result of Get is used
// directly.
void ApplyParametersFromData(Npc& npc, const Parameters<ParameterType>& parameters) {
    for (const auto& [type, parameter] : parameters.All()) npc.Parameters->Get(type)->Set(parameter->Value());
}

// ---------------------------------------------------------------- faces

namespace {

/// Faces that a new one should not repeat.
template<class Like> AppearanceStates LooksOfNpcs(Genders gender, Race race, Like&& like) {
    // These are plain pointers to states that the NPCs own, so the list is good for one generation
    // call and must not be stored.
    AppearanceStates looks;
    for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities()) {
        const Npc& npc = *entity.At<Components::NpcComponent>().Npc;
        // NPCs without a face yet are left out, and like narrows the rest to the group the new
        // face could be confused with.
        if (npc.Gender == gender && npc.Race == race && npc.AppearanceState() && like(npc))
            looks.push_back(npc.AppearanceState().get());
    }
    return looks;
}

} // namespace

Look GenerateRandomAppearance(int age, Genders gender, Race race, const AppearanceGenerationOption& options,
                              bool disableSerialization) {
    return AppearanceGenerator().GenerateRandomAppearance(
        age, gender, race, LooksOfNpcs(gender, race, [](const Npc&) { return true; }), options, disableSerialization);
}

Look GenerateNpcAppearance(int age, Genders gender, Race race, FamilyRelationshipType family,
                           PersonalRelationshipType personal, SpecialRelationshipTypeTag tag,
                           AppearanceGenerationOption options) {
    auto character = Vitora::Model::Instance().GetCharacter();
    // Children up to and including 12 get no extended colours, whatever the caller asked for. The
    // options are taken by value, so this doesn't reach the caller's copy.
    if (age <= 12) options.GenerateExtendedColorsChance = 0;
    return AppearanceGenerator().GenerateNpcAppearance(
        age, gender, race, family, personal, tag,
        LooksOfNpcs(gender, race,
                    [&](const Npc& npc) {
                        // Only faces in the same relationship and role count as repeats, which
                        // leaves more variety than a comparison with everybody. Without a
                        // character there is nobody to hold a role towards, so that test is
                        // dropped.
                        return npc.FamilyRelationship == family && npc.PersonalRelationship() == personal &&
                               (!character || npc.HasRole(tag, *character));
                    }),
        options);
}

Look GenerateSimilarAppearance(const std::vector<const Person*>& family, int age, Genders gender, Race race,
                               FamilyRelationshipType familyRelationship, PersonalRelationshipType personal,
                               SpecialRelationshipTypeTag tag) {
    // Two lists go to the generator: the faces to resemble, gathered here, and the NPC faces not
    // to repeat. Null relatives and those without a face are skipped, so this list can be empty
    // when both parents are unknown.
    AppearanceStates looks;
    for (const Person* person : family)
        if (person && person->AppearanceState()) looks.push_back(person->AppearanceState().get());
    return AppearanceGenerator().GenerateSimilarAppearance(age, gender, race, familyRelationship, personal, tag,
                                                           LooksOfNpcs(gender, race, [](const Npc&) { return true; }),
                                                           AppearanceGenerationOption::Default(), looks);
}

Look GeneratePrisonerAppearance(int age, Genders gender, Race race) {
    return AppearanceGenerator().GenerateNpcAppearance(
        age, gender, race, FamilyRelationshipType::None, PersonalRelationshipType::None,
        SpecialRelationshipTypeTag::Cellmate,
        LooksOfNpcs(gender, race, [](const Npc& npc) { return npc.IsPrisoner(); }), {true, 0});
}

// ---------------------------------------------------------------- whole persons

std::shared_ptr<Character> GenerateCharacter(WorldDate birthDate) {
    // Gender and race come first because the name and face depend on them. The face also needs the
    // age, which follows from the birth date.
    auto character = SomebodyBorn<Character>(birthDate);
    character->Gender = GetRandomGender();
    character->Race = GetRandomRace();
    Name(*character);
    character->SetAppearanceState(
        AppearanceGenerator().GenerateCharacterAppearance(character->AgeInYears(), character->Gender, character->Race));
    SetupCharacterParameters(*character);
    return character;
}

// Makes an NPC to order: what the request leaves open is drawn. The occupation may be null, and
// past is an output that receives the NPC's occupation data.
std::shared_ptr<Npc> GenerateNpcData(const std::shared_ptr<MainOccupation>& occupation,
                                     const NpcGenerationData& request, const std::shared_ptr<Location>& location,
                                     OccupationDataForGeneration& past) {
    int minimumAge = 0;
    std::tie(past, minimumAge) = GenerateOccupationByService(occupation);
    // The occupation's minimum age wins over a lower request: asked for 16 with a minimum of 22,
    // the NPC is 22.
    auto npc = SomebodyBorn(BornYearsAgo(std::max(request.Age.TotalYears(), minimumAge)));
    SetupNpcParameters(*npc);
    // With an occupation, the past is fitted to the birth date; without one, a past is made up.
    if (occupation)
        SetInTime(past, npc->BirthDate);
    else
        InventPast(*npc, location, past);

    npc->Gender = request.Gender ? *request.Gender : GetRandomGender();
    // Drawn evenly from the enum's values, without the age limit and weights of
    // GenerateSexOrientation.
    npc->Sexuality = request.Sexuality ? *request.Sexuality : GetRandomElement(reflect::ValuesOf<Sexuality>());
    npc->Race = GetRandomRace(location);
    Name(*npc);
    npc->SetAppearanceState(GenerateRandomAppearance(npc->AgeInYears(), npc->Gender, npc->Race));
    npc->SetPersonalRelationship(request.PersonalRelationshipType);
    // This changes the productivity of the occupation passed in, not a parameter of the NPC, and
    // is skipped when the occupation has none.
    if (request.InCharacterOccupation)
        if (auto productivity = ProductivityOf(occupation.get()))
            productivity->Set(static_cast<float>(request.Productivity));
    // Comes after SetupNpcParameters so that the requested values replace the drawn ones; types
    // the request doesn't mention keep their draw.
    if (request.Parameters) ApplyParametersFromData(*npc, *request.Parameters);
    return npc;
}

// A light version of GenerateNpcData without occupation, sexuality or parameters. Code that
// fetches parameters from such an NPC must first add them. A negative requested age is raised to
// 0.
std::shared_ptr<Npc> GenerateAdventureNpcData(const NpcGenerationData& request) {
    auto npc = SomebodyBorn(BornYearsAgo(std::max(request.Age.TotalYears(), 0)));
    npc->Gender = request.Gender ? *request.Gender : GetRandomGender();
    npc->Race = GetRandomRace();
    Name(*npc);
    npc->SetAppearanceState(GenerateRandomAppearance(npc->AgeInYears(), npc->Gender, npc->Race));
    return npc;
}

std::shared_ptr<Person> GenerateCharacterPreviewPerson(int age, Genders gender, Race race) {
    auto person = std::make_shared<Person>("CharacterPreview", BornYearsAgo(age), 0);
    person->Gender = gender;
    person->Race = race;
    Name(*person);
    // Has to follow Name, as the full name is what tells the previews apart.
    person->LooksLikeId = person->FullName(); // all previews have one id, but not one jumper
    person->SetAppearanceState(AppearanceGenerator().GenerateCharacterAppearance(age, gender, race));
    return person;
}

// ---------------------------------------------------------------- the family

std::shared_ptr<Npc> GenerateParentData(const Person& child, Genders gender, bool dominant, const Races& races) {
    const Range& ages = Settings().ParentAges;
    // The clamped number is the years between the two births, so the gap stays within the settings
    // whatever the child's age. With limits of 20 and 45, a draw of 30 for a child of 18 gives 48,
    // which is cut to 45.
    int older = std::clamp(ages.GetRandom() + child.AgeInYears(), ages.Min, ages.Max);
    auto parent = SomebodyBorn(WorldDate::FromYears(child.BirthDate.TotalYears() - older));
    parent->Gender = gender;
    // The dominant parent passes on the child's race for certain, while the other may be of any
    // race on the list, which must not be empty if it is used.
    parent->Race = dominant ? child.Race : GetRandomElement(races);
    Name(*parent);
    // Overrides the surname from Name, while BirthLastName keeps the drawn one. The first name was
    // checked without this surname, hence KeepNamesApart afterwards.
    parent->LastName = child.LastName;
    KeepNamesApart(*parent);
    parent->FamilyRelationship = FamilyRelationshipType::Parent;
    SetupNpcParameters(*parent);
    GenerateEducation(*parent);
    // Relatives start without Sympathy, in place of the 0 to 80 drawn in SetupNpcParameters. The
    // face is left to the caller.
    parent->Parameters->Get(ParameterType::Sympathy)->Set(0);
    return parent;
}

std::shared_ptr<Npc> GenerateSiblingData(const std::vector<std::shared_ptr<Npc>>& parents, int age, Race race) {
    // The list must hold at least one parent, none of them null. The random pick only decides the
    // surname; all the parents shape the face.
    const Npc& parent = *GetRandomElement(parents);
    auto sibling = SomebodyBorn(BornYearsAgo(age));
    sibling->Gender = GetRandomGender();
    sibling->Race = race;
    // Name isn't used here because the surname is inherited. Gender and race are already set, as
    // the draw needs them.
    sibling->FirstName = FreeFirstName(*sibling);
    sibling->LastName = sibling->BirthLastName = parent.LastName;
    KeepNamesApart(*sibling);
    sibling->FamilyRelationship = FamilyRelationshipType::Sibling;
    std::vector<const Person*> family;
    for (const auto& member : parents) family.push_back(member.get());
    sibling->SetAppearanceState(
        GenerateSimilarAppearance(family, age, sibling->Gender, race, FamilyRelationshipType::Sibling,
                                  PersonalRelationshipType::None, SpecialRelationshipTypeTag::None));
    sibling->Sexuality = GenerateSexOrientation(age);
    SetupNpcParameters(*sibling);
    GenerateEducation(*sibling);
    sibling->Parameters->Get(ParameterType::Sympathy)->Set(0);
    return sibling;
}

namespace {

/// What a newborn is to the character: a child of the parents' own is a brother or sister.
FamilyRelationshipType RelationOfNewborn(std::initializer_list<const Person*> parents) {
    auto relation = FamilyRelationshipType::None;
    for (const Person* parent : parents) {
        // A character among the parents settles it at once, whatever the other one is. Null
        // parents fail both casts and are passed over.
        if (dynamic_cast<const Character*>(parent)) return FamilyRelationshipType::Kid;
        auto* npc = dynamic_cast<const Npc*>(parent);
        if (!npc) continue;
        // A full parent outweighs a step-parent in either order: the step-parent's result is only
        // set while the relation is still None, and this branch overwrites it.
        if (npc->FamilyRelationship == FamilyRelationshipType::Parent)
            relation = FamilyRelationshipType::Sibling;
        else if (npc->FamilyRelationship == FamilyRelationshipType::StepParent &&
                 relation == FamilyRelationshipType::None)
            relation = FamilyRelationshipType::StepSibling;
    }
    return relation;
}

} // namespace

// Makes a child born today. Either parent may be null, so the races are passed separately instead
// of being read from the parents.
std::shared_ptr<Npc> GenerateKidData(const Person* firstParent, const Person* secondParent, Race firstRace,
                                     Race secondRace) {
    auto kid = SomebodyBorn(WorldDateModule::CurrentDate());
    const Person* character = dynamic_cast<const Character*>(firstParent)    ? firstParent
                              : dynamic_cast<const Character*>(secondParent) ? secondParent
                                                                             : nullptr;
    kid->Race = Chance().Whole(2) == 0 ? firstRace : secondRace;
    kid->Gender = GetRandomGender();
    if (firstParent) kid->ParentFirstId = firstParent->Id;
    if (secondParent) kid->ParentSecondId = secondParent->Id;
    // Needed even when the surname is replaced below, as it also draws the first name. For a child
    // of strangers the drawn surname stays.
    Name(*kid);
    kid->FamilyRelationship = RelationOfNewborn({firstParent, secondParent});
    // Of two strangers nothing is known; the character's own family shares a name and a home.
    const Person* family = character                                                 ? character
                           : kid->FamilyRelationship == FamilyRelationshipType::None ? nullptr
                           : firstParent                                             ? firstParent
                                                                                     : secondParent;
    // Both surnames are set, since the child is born with the family's name. KeepNamesApart
    // follows because a first name that was fine with the drawn surname may clash with this one.
    if (family) kid->LastName = kid->BirthLastName = family->LastName;
    KeepNamesApart(*kid);
    kid->BirthLocation = family ? family->CurrentLocation() : GenerateLocationData();
    kid->SetAppearanceState(GenerateSimilarAppearance({firstParent, secondParent}, 0, kid->Gender, kid->Race,
                                                      FamilyRelationshipType::Kid, PersonalRelationshipType::None,
                                                      SpecialRelationshipTypeTag::None));
    SetupNpcParameters(*kid);
    kid->Parameters->Get(ParameterType::Sympathy)->Set(0);
    return kid;
}

// ---------------------------------------------------------------- the town

namespace {

// Describes whom SomebodyLike should make; an empty optional means that the trait is drawn.
// Callers use designated initializers, which must follow the order of these fields, so moving a
// field breaks them. The leading :: on the types is needed because the members carry the same
// names.
struct Wish {
    std::optional<Genders> Gender{};
    std::optional<::Race> Race{};
    std::optional<::Sexuality> Sexuality{};
    SpecialRelationshipTypeTag Tag = SpecialRelationshipTypeTag::None;
    // Guides the face only. SomebodyLike doesn't copy it, or Tag, onto the NPC, so the caller has
    // to set any real relationship.
    FamilyRelationshipType LooksLike = FamilyRelationshipType::None;
    // Chooses which faces the new one is compared with: those of the same role, those of all NPCs,
    // or those of prisoners only.
    enum { OfTheRole, Any, OfAPrisoner } Face = OfTheRole;
    bool MustBeAdult = false;
};

Look FaceFor(const Wish& wish, const Npc& npc) {
    int age = npc.AgeInYears();
    if (wish.Face == Wish::Any) return GenerateRandomAppearance(age, npc.Gender, npc.Race);
    if (wish.Face == Wish::OfAPrisoner) return GeneratePrisonerAppearance(age, npc.Gender, npc.Race);
    return GenerateNpcAppearance(age, npc.Gender, npc.Race, wish.LooksLike, PersonalRelationshipType::None, wish.Tag);
}

std::shared_ptr<Npc> SomebodyLike(const Wish& wish, WorldDate birthDate, const std::shared_ptr<Location>& location) {
    auto npc = SomebodyBorn(birthDate);
    // Comes before the face and the orientation, as both use the age. Someone too young is moved
    // to exactly AdultAge years, and an adult keeps the given birth date.
    if (wish.MustBeAdult && !IsAdult(*npc)) npc->BirthDate = BornYearsAgo(AdultAge);
    npc->Gender = wish.Gender ? *wish.Gender : GetRandomGender();
    // The location only matters when the race isn't fixed by the wish.
    npc->Race = wish.Race ? *wish.Race : GetRandomRace(location);
    Name(*npc);
    npc->SetAppearanceState(FaceFor(wish, *npc));
    npc->Sexuality = wish.Sexuality ? *wish.Sexuality : GenerateSexOrientation(npc->AgeInYears());
    SetupNpcParameters(*npc);
    return npc;
}

} // namespace

std::shared_ptr<Npc> GenerateColleagueData(const std::shared_ptr<MainOccupation>& occupation, WorldDate age,
                                           const std::shared_ptr<Location>& location, OccupationDataForGeneration& past,
                                           bool isBoss, WorldDate attended) {
    int minimumAge = 0;
    std::tie(past, minimumAge) = GenerateOccupationByService(occupation);
    // A result of zero months means that the occupation suggests no age, and then the age argument
    // is used below.
    WorldDate suited = GenerateAgeForOccupation(occupation.get(), minimumAge);
    // A class begins together, whenever one of it is met, and so ends together.
    bool learns = dynamic_cast<const EducationService*>(occupation.get());
    // Adds the time already spent in class to the age at which it begins. If 18 years suits the
    // start and two years have been attended, the classmate is 20 now and was 18 on the first day.
    if (learns && suited.TotalMonths() > 0) suited = suited + attended;
    auto tag = isBoss ? SpecialRelationshipTypeTag::Boss : SpecialRelationshipTypeTag::Colleague;
    auto npc = SomebodyLike({.Tag = tag}, WorldDateModule::CurrentDate() - (suited.TotalMonths() == 0 ? age : suited),
                            location);
    SetInTime(past, npc->BirthDate);
    // Set after SetInTime so that the shared start date is the one that stays, giving the whole
    // class the same beginning.
    if (learns) past.StartDate = WorldDateModule::CurrentDate() - attended;
    return npc;
}

std::shared_ptr<Npc> GeneratePrisonerData(WorldDate birthDate, Genders gender,
                                          const std::vector<std::string>& busyNicknames,
                                          const std::shared_ptr<Location>& location) {
    auto npc = SomebodyLike({.Gender = gender, .Face = Wish::OfAPrisoner}, birthDate, location);
    // The new nickname isn't added to busyNicknames, which is const here, so a caller who makes
    // several prisoners must add each one before the next call.
    npc->Nickname = NicknameGeneration(busyNicknames, gender);
    return npc;
}

std::shared_ptr<Npc> GenerateOrphanData(Race race) {
    // Ages run from 1 to 13, with 14 as the open upper bound. A null location is fine because the
    // race is given and no country has to be looked up.
    return SomebodyLike({.Race = race}, BornYearsAgo(Chance().Whole(1, 14)), nullptr);
}

std::shared_ptr<Npc> GenerateProfessorData(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    return SomebodyLike({.Tag = SpecialRelationshipTypeTag::Teacher}, birthDate, location);
}
std::shared_ptr<Npc> GenerateTeacherData(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    return SomebodyLike({.Tag = SpecialRelationshipTypeTag::Teacher}, birthDate, location);
}

std::shared_ptr<Npc> GenerateSurrogateData(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    auto npc =
        SomebodyLike({.Gender = Genders::Female, .LooksLike = FamilyRelationshipType::Parent, .MustBeAdult = true},
                     birthDate, location);
    GenerateEducation(*npc);
    return npc;
}

std::shared_ptr<Npc> GenerateHitmanNpcData(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    // An empty wish leaves gender, race and orientation to chance, with the race following the
    // location.
    return SomebodyLike({}, birthDate, location);
}
std::shared_ptr<Npc> GenerateNpcForFightData(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    return SomebodyLike({}, birthDate, location);
}

std::shared_ptr<Npc> GenerateSpermDonorData(Race race, float smarts, float looks, float fertility) {
    auto npc = SomebodyBorn(BornYearsAgo(21));
    npc->Gender = Genders::Male;
    npc->Race = race;
    Name(*npc);
    // Goes first so that the three given values replace the draws; the other parameters stay
    // random. No face or orientation is set for a donor.
    SetupNpcParameters(*npc);
    npc->Parameters->Get(ParameterType::Smarts)->Set(smarts);
    npc->Parameters->Get(ParameterType::Looks)->Set(looks);
    npc->Parameters->Get(ParameterType::Fertility)->Set(fertility);
    return npc;
}

std::shared_ptr<Person> GeneratePlasticSurgeon(WorldDate birthDate, const std::shared_ptr<Location>& location) {
    // A plain Person rather than an Npc, with a name and a face but no parameters set here. The
    // final true below turns off serialization for the face.
    auto surgeon = SomebodyBorn<Person>(birthDate);
    surgeon->Gender = GetRandomGender();
    surgeon->Race = GetRandomRace(location);
    Name(*surgeon);
    surgeon->SetAppearanceState(GenerateRandomAppearance(surgeon->AgeInYears(), surgeon->Gender, surgeon->Race,
                                                         AppearanceGenerationOption::Default(), true));
    return surgeon;
}

std::shared_ptr<Npc> GenerateDateNpcData(WorldDate birthDate, Genders gender,
                                         const std::shared_ptr<Location>& location) {
    // The face is compared with all NPCs of that gender and race, and a birth date that is too
    // recent is moved back to make the person an adult.
    return SomebodyLike({.Gender = gender, .Face = Wish::Any, .MustBeAdult = true}, birthDate, location);
}
std::shared_ptr<Npc> GenerateThreesomeSexNpc(WorldDate birthDate, Genders gender, Sexuality sexuality,
                                             const std::shared_ptr<Location>& location) {
    // The orientation is given by the caller, so the weighted draw is skipped. The adult rule
    // applies as it does for a date.
    return SomebodyLike({.Gender = gender, .Sexuality = sexuality, .Face = Wish::Any, .MustBeAdult = true}, birthDate,
                        location);
}
std::shared_ptr<Npc> GenerateDattingAppNpcData(WorldDate birthDate, Genders gender,
                                               const std::shared_ptr<Location>& location) {
    // Unlike GenerateDateNpcData, this keeps the default face choice, which compares only with
    // NPCs of the same relationship and role.
    return SomebodyLike({.Gender = gender, .MustBeAdult = true}, birthDate, location);
}

} // namespace WorldGenerator
