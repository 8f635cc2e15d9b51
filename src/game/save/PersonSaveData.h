/*
 * Holds the stored form of the people of a life: PersonSave carries what both kinds of person
 * share, and CharacterSave and NpcSave each add their own part to it. Smaller structs for
 * histories, pregnancies and stories nest in them by value. FIELDS names the members of its struct
 * and FIELDS_OF also names the base, so a member added to a struct belongs in that list too.
 * CharacterSaveData, with one character, and NpcSaveData, with a list, are the records on top.
 * After a load, SaveDataManager looks at the character's Id and SaveDate to judge whether the
 * stored year can be used.
 */
#pragma once

#include "game/core/VariableStorage.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/person/AgeLog.h"
#include "game/model/person/Person.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/person/record/FlirtProgress.h"
#include "game/save/StateHolder.h"

/// Persons as they are stored. They name each other, their places and their occupations by id; an empty id stands for
/// nobody and nothing.
namespace Save {

struct OccupationPeriodSave {
    FIELDS(OccupationPeriodSave, ServiceId, StartDate, EndDate)
    std::string ServiceId;
    WorldDate StartDate, EndDate;
};

struct CheatingSave {
    FIELDS(CheatingSave, PartnerId, Forgiven, Date)
    std::string PartnerId;
    bool Forgiven = false;
    WorldDate Date;
};

// The member is named like its type, so the type has to be written with leading colons; a bare
// Race would change its meaning inside the struct. The same holds for the other members below that
// are declared this way.
struct BirthChacacteristicsSave {
    FIELDS(BirthChacacteristicsSave, Race)
    ::Race Race = ::Race::European;
};

/// No children stand for no pregnancy.
struct PregnancySaveData {
    FIELDS(PregnancySaveData, ParentFirstId, ParentSecondId, CountKid, EggOwnerBirthChacacteristics,
           SpermOwnerBirthChacacteristics, DateConception, ConceptionType)
    std::string ParentFirstId, ParentSecondId;
    // Starts at zero, so a default-made value, such as the one in a new PersonSave, already says
    // that there is no pregnancy.
    std::int32_t CountKid = 0;
    // Kept by value and not by id, so these traits do not depend on finding the two parents again.
    BirthChacacteristicsSave EggOwnerBirthChacacteristics, SpermOwnerBirthChacacteristics;
    WorldDate DateConception;
    ConceptionKidType ConceptionType = ConceptionKidType::Default;

    // Has to be spelled out, because the constructor below suppresses the implicit one and
    // PersonSave holds this struct by value.
    PregnancySaveData() = default;
    // This constructor and Restored are the two directions of one translation; a new field has to
    // pass through both to survive a save and a load.
    explicit PregnancySaveData(const Components::PregnancyComponent& pregnancy);
    Components::PregnancyComponent Restored() const;
};

struct StorySave {
    FIELDS(StorySave, StoryType, StoryCategory, StoryId, IsStoryOver, Date, NpcsIds, VariableStorage, WaitingAnswer)
    std::int32_t StoryType = 0;
    std::int32_t StoryCategory = 0;
    std::string StoryId;
    bool IsStoryOver = false;
    WorldDate Date;
    std::vector<std::string> NpcsIds;
    ::VariableStorage VariableStorage;
    // No value and zero differ here: an empty optional means that there is no number at all, while
    // 0 is a number like the others.
    std::optional<std::int32_t> WaitingAnswer;
};

struct ActivityVisitSave {
    FIELDS(ActivityVisitSave, Activity, Visits)
    std::string Activity;
    std::int32_t Visits = 0;
};

// How looks were stored before they became one text. Written empty.
struct NameIndexPair {
    FIELDS(NameIndexPair, Name, Index)
    std::string Name;
    std::int32_t Index = 0;
};
struct NamesPair {
    FIELDS(NamesPair, ColorName, OverrideName)
    std::string ColorName, OverrideName;
};
struct AppearanceStateSave {
    FIELDS(AppearanceStateSave, AppearanceGroups, ColorGroups, OverrideColorGroups, OverrideColorGroupNames)
    std::vector<NameIndexPair> AppearanceGroups, ColorGroups, OverrideColorGroups;
    std::vector<NamesPair> OverrideColorGroupNames;
};

struct PersonSave {
    FIELDS(PersonSave, Id, BirthDate, Birthday, DiseaseSave, CurrentOccupationId, BirthLocationId, FirstName, LastName,
           BirthLastName, Nickname, Gender, Sexuality, Race, SubLocationType, ParametersSave, DoubleParametersSave,
           OccupationHistory, CheatingHistory, SkillsSave, AppearanceSave, AccessoriesSave, AppearanceState,
           PregnancySave, HardWorkCount, SkipWorkCount, Infertile, PrisonHistory)
    std::string Id;
    WorldDate BirthDate;
    std::int32_t Birthday = 0;
    std::vector<std::string> DiseaseSave; ///< of the character only
    std::string CurrentOccupationId;
    std::string BirthLocationId;
    std::string FirstName, LastName, BirthLastName, Nickname;
    // Enums, numbers and flags get an initial value because they would otherwise start with an
    // arbitrary one; strings and vectors start empty by themselves.
    Genders Gender = Genders::Male;
    ::Sexuality Sexuality = ::Sexuality::Straight;
    ::Race Race = ::Race::European;
    ::SubLocationType SubLocationType = ::SubLocationType::World;
    std::vector<ParameterSaveData> ParametersSave;
    std::vector<DoubleParameterSaveData> DoubleParametersSave;
    std::vector<OccupationPeriodSave> OccupationHistory;
    std::vector<CheatingSave> CheatingHistory;
    std::vector<ParameterSaveData> SkillsSave;
    // The older form of the looks; AppearanceState is the text that holds them now.
    AppearanceStateSave AppearanceSave, AccessoriesSave;
    std::string AppearanceState;
    PregnancySaveData PregnancySave;
    std::int32_t HardWorkCount = 0, SkipWorkCount = 0;
    bool Infertile = false;
    std::string PrisonHistory; ///< see PrisonHistory::StateToString
};

struct CharacterSave : PersonSave {
    FIELDS_OF(CharacterSave, PersonSave, AvailableLocations, AnimalsIds, CurrentLocation, PartTimeOccupation,
              ClubOccupation, Balance, Logs, AgeLog, Stories, StressDelta, ActivityVisits, HaveDrivingLicense,
              WeddingWorldDate, SaveDate, OverrideAppearanceState)
    std::vector<std::string> AvailableLocations;
    std::vector<std::string> AnimalsIds;
    std::string CurrentLocation;
    std::string PartTimeOccupation;
    std::string ClubOccupation; ///< reserved, like the next two
    float Balance = 0;
    std::vector<std::string> Logs;
    AgeLogSaveData AgeLog;
    std::vector<StorySave> Stories;
    float StressDelta = 0; ///< reserved
    std::vector<ActivityVisitSave> ActivityVisits;
    bool HaveDrivingLicense = false;
    // Starts at the lowest date, unlike BirthDate and SaveDate, which start as a default
    // WorldDate.
    WorldDate WeddingWorldDate = WorldDate::MinValue;
    // Has to match the folder the year lies in: a character with an id and a SaveDate of 240
    // months in folder 252 makes TryLoadLifeData reject that year.
    WorldDate SaveDate; ///< the date of the world that the file belongs to
    AppearanceStateSave OverrideAppearanceState;
};

struct NpcSave : PersonSave {
    FIELDS_OF(NpcSave, PersonSave, CurrentPersonalRelationship, PreviousPersonalRelationship, FamilyRelationship,
              FlirtProgress, UnFriendYearsCount, ParentFirstId, ParentSecondId)
    PersonalRelationshipType CurrentPersonalRelationship = PersonalRelationshipType::None;
    PersonalRelationshipType PreviousPersonalRelationship = PersonalRelationshipType::None;
    FamilyRelationshipType FamilyRelationship = FamilyRelationshipType::None;
    ::FlirtProgress FlirtProgress;
    std::int32_t UnFriendYearsCount = 0;
    // Belong to the NPC itself; the pair of the same name inside PregnancySave belongs to the
    // pregnancy.
    std::string ParentFirstId, ParentSecondId;
};

/// Without a life the character's id is empty. A stored year always has one.
struct CharacterSaveData : SaveRecord<CharacterSaveData> {
    FIELDS(CharacterSaveData, Character)
    CharacterSave Character;

    // NpcSaveData has no such override, so a change to the stored form of the character has to be
    // checked against this reading as well.
    void FromText(const std::string& text) override;
};

struct NpcSaveData : TownRecord<NpcSaveData> {
    FIELDS(NpcSaveData, Npcs)
    std::vector<NpcSave> Npcs;
};

} // namespace Save
