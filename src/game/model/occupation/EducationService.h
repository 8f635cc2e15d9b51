#pragma once

#include "engine/Reflect.h"
#include "game/model/occupation/Occupation.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

enum class SkillType : std::int32_t;
class EducationServiceSettings;
class Productivity;

// The numbers of both stand in saves.
ENUM(EducationType, PrimarySchool = 1, MiddleSchool = 2, HighSchool = 3, CommunityCollege = 5, University = 7,
     MastersDegree = 10, BusinessSchool = 11, LawSchool = 12, MedSchool = 13, NursingSchool = 14, PharmacistSchool = 15,
     VeterinarySchool = 16, DentistrySchool = 17)
ENUM(StudyDirectionType, None, Accounting, Anthropology, Archaeology, Architecture, ArtHistory, Biology, Chemistry,
     Communications, ComputerScience, CriminalJustice, Dance, Economics, Education, Engineering, English, Finance,
     GraphicDesign, History, InformationSystems, Journalism, Marketing, Mathematics, Music, Nursing, Philosophy,
     Physics, PoliticalScience, Psychology, ReligiousStudies)

/// One person's place in one school or programme. A finished place stays in the history of its holder as a diploma.
class EducationService final : public MainOccupation {
public:
    EducationService(std::string id, EducationType type, float costPerMonth);

    const EducationServiceSettings& Settings() const;
    int DurationMonths() const;
    float HoursPerWeek() const override;
    bool IsSchool() const;
    float CostPerYear() const { return CostPerMonth * 12; }
    std::string Name(const Person*) const override;
    std::string ColleaguesDirectoryName() const override;
    /// What a year here, or for a school its graduation, teaches.
    std::vector<std::pair<SkillType, float>> GetSkillsIncrease() const;

    const EducationType Type;
    float CostPerMonth;
    std::shared_ptr<::Productivity> Productivity;
    /// Of the yearly payment; empty when nobody pays yearly.
    std::string EducationPaymentId;
    bool EducationFinished = false;
    StudyDirectionType StudyDirection = StudyDirectionType::None;
};
