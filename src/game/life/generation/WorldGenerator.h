#pragma once

#include "game/model/looks/Appearance.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"

#include <optional>

/// One NPC as a feature wants it.
struct NpcGenerationData {
    WorldDate Age; ///< at least; the past may need more
    ::PersonalRelationshipType PersonalRelationshipType = ::PersonalRelationshipType::None;
    std::optional<::Sexuality> Sexuality{};
    std::optional<Genders> Gender{};
    bool IsCrush = false;
    bool InCharacterOccupation = false; ///< at the character's school or employer
    int Productivity = 0;               ///< there
    int Money = 10000;
    std::shared_ptr<::Parameters<ParameterType>> Parameters{}; ///< instead of the generated values
};

/// What a generated person has done so far. Whoever puts the person into the world applies it.
struct OccupationDataForGeneration {
    engine::OrderedMap<std::shared_ptr<MainOccupation>, Period> OccupationHistory;
    std::shared_ptr<MainOccupation> CurrentOccupation;
    WorldDate StartDate; ///< of the current occupation
    bool DriverLicense = false;
};

/// The one place where people come from. It makes persons; the creation systems give them a place in the world.
namespace WorldGenerator {

using Races = std::vector<Race>;

// ---- whole persons

/// A newborn when the date is today. The player's choices come on top.
std::shared_ptr<Character> GenerateCharacter(WorldDate birthDate);
std::shared_ptr<Npc> GenerateNpcData(const std::shared_ptr<MainOccupation>& occupation,
                                     const NpcGenerationData& request, const std::shared_ptr<Location>& location,
                                     OccupationDataForGeneration& past);
/// For the island: a face and a name.
std::shared_ptr<Npc> GenerateAdventureNpcData(const NpcGenerationData& request);
/// For the screen on which a new life is made up.
std::shared_ptr<Person> GenerateCharacterPreviewPerson(int age, Genders gender, Race race);

// ---- persons of a role

std::shared_ptr<Npc> GenerateParentData(const Person& child, Genders gender, bool dominant, const Races& races);
std::shared_ptr<Npc> GenerateSiblingData(const std::vector<std::shared_ptr<Npc>>& parents, int age, Race race);
/// Either parent may be unknown.
std::shared_ptr<Npc> GenerateKidData(const Person* firstParent, const Person* secondParent, Race firstRace,
                                     Race secondRace);
/// A classmate has `attended` for as long as the character has.
std::shared_ptr<Npc> GenerateColleagueData(const std::shared_ptr<MainOccupation>& occupation, WorldDate age,
                                           const std::shared_ptr<Location>& location, OccupationDataForGeneration& past,
                                           bool isBoss, WorldDate attended = {});
std::shared_ptr<Npc> GeneratePrisonerData(WorldDate birthDate, Genders gender,
                                          const std::vector<std::string>& busyNicknames,
                                          const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateOrphanData(Race race);
std::shared_ptr<Npc> GenerateProfessorData(WorldDate birthDate, const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateTeacherData(WorldDate birthDate, const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateSurrogateData(WorldDate birthDate, const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateHitmanNpcData(WorldDate birthDate, const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateNpcForFightData(WorldDate birthDate, const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateSpermDonorData(Race race, float smarts, float looks, float fertility);
std::shared_ptr<Person> GeneratePlasticSurgeon(WorldDate birthDate, const std::shared_ptr<Location>& location);
// Whom the character may come close to. Always adults, whatever date is asked for.
std::shared_ptr<Npc> GenerateDateNpcData(WorldDate birthDate, Genders gender,
                                         const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateThreesomeSexNpc(WorldDate birthDate, Genders gender, Sexuality sexuality,
                                             const std::shared_ptr<Location>& location);
std::shared_ptr<Npc> GenerateDattingAppNpcData(WorldDate birthDate, Genders gender,
                                               const std::shared_ptr<Location>& location);

/// The race and those after it in the order of priority.
Races GetRacePriority(Race race);
/// The first of the order that is among them.
Race GetRacePriority(const Races& races);
/// A free one where there is one.
std::string NicknameGeneration(const std::vector<std::string>& busyNames, Genders gender);

// ---- what makes a person

Genders GetRandomGender();
/// As people look in that country; no location stands for anywhere.
Race GetRandomRace(const std::shared_ptr<Location>& location = {});
std::shared_ptr<Location> GenerateLocationData();
Sexuality GenerateSexOrientation(int age);
std::string GetFirstName(Genders gender, Race race);
std::string LastNameGen(Race race);
std::vector<std::string> GetLastNames();
std::string FullNameGen();

using ParameterMap = Parameters<ParameterType>::Members;
ParameterMap GetDefaultParameters();
ParameterMap GetDefaultCharacterParameters();
ParameterMap GetDefaultNpcParameters();
/// For somebody who lacks one.
float DefaultParameterValue(ParameterType type);
void SetupCharacterParameters(Character& character);
void SetupNpcParameters(Npc& npc);
/// Draws anew what a stored character or NPC has lost.
void ReplaceLostParameters(Person& person);
void ApplyParametersFromData(Npc& npc, const Parameters<ParameterType>& parameters);

using Look = std::shared_ptr<IAppearanceState>;
Look GenerateRandomAppearance(int age, Genders gender, Race race,
                              const AppearanceGenerationOption& options = AppearanceGenerationOption::Default(),
                              bool disableSerialization = false);
Look GenerateNpcAppearance(int age, Genders gender, Race race, FamilyRelationshipType family,
                           PersonalRelationshipType personal, SpecialRelationshipTypeTag tag,
                           AppearanceGenerationOption options = AppearanceGenerationOption::Default());
Look GenerateSimilarAppearance(const std::vector<const Person*>& family, int age, Genders gender, Race race,
                               FamilyRelationshipType familyRelationship, PersonalRelationshipType personal,
                               SpecialRelationshipTypeTag tag);
Look GeneratePrisonerAppearance(int age, Genders gender, Race race);

// ---- what is behind a person

/// The past that leads to this school place or job, counted from the first day of primary school, and the whole years
/// somebody needs for it. `SetInTime` gives it its dates.
std::pair<OccupationDataForGeneration, int>
GenerateOccupationByService(const std::shared_ptr<MainOccupation>& occupation);
void SetInTime(OccupationDataForGeneration& past, WorldDate birthDate);
/// For who may have done anything: schools, then a job or more studies.
void InventPast(Npc& npc, const std::shared_ptr<Location>& location, OccupationDataForGeneration& past);
/// Schools and studies up to the age of the NPC, who may still be there.
void GenerateEducation(Npc& npc);
int GenerateRandomProductivityForNpc();
/// Of a job or school place; none for other occupations.
std::shared_ptr<Productivity> ProductivityOf(const MainOccupation* occupation);
/// Of somebody who enrols now.
float GenerateProductivity(const Person& person);
/// 0 when the occupation says nothing about it.
WorldDate GenerateAgeForOccupation(const MainOccupation* occupation, int minAge);
float GenerateMoney(const Person& person);

std::shared_ptr<EducationService> GenerateEducationService(EducationType type);
using Position = std::shared_ptr<const PositionConfiguration>;
std::shared_ptr<SimpleWorkService> GenerateSimpleWorkServiceInOrganization(Organization& organization,
                                                                           const Position& position);
std::shared_ptr<SimpleWorkService> GenerateSimpleWorkService(Organization& organization, const Position& position,
                                                             float salary);
/// Another job like this one, at the same employer.
std::shared_ptr<SimpleWorkService> GenerateSimpleWorkService(const SimpleWorkService& reference);
std::shared_ptr<Organization> GenerateOrphanageOrganization(const std::shared_ptr<Location>& location);
std::shared_ptr<OrphanageService> GenerateOrphanageService();

} // namespace WorldGenerator
