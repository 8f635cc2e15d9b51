/*
 * Holds the settings of schools and studies, and the interchangeable rules for what an education
 * teaches. `EducationSettings` is the root and owns the lists of schools, grade ranges and study
 * directions. A school refers to one skill increase rule through a base pointer, and the rule for
 * study directions goes back to the root for the skills of a direction. Lookups hand out pointers
 * and references into the lists, so the lists must not change while a caller keeps one.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Requirements.h"
#include "game/model/parameters/Parameters.h"

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// `School` is the value that makes `EducationService::IsSchool` true; the other groups count as no
// school there.
ENUM(EducationGroup, None, School, CommunityCollege, University, AdditionalEducation, Job, Crime)
ENUM(EducationGrade, A, B, C, D)

/// How much a grade adds to a skill.
struct IncreaseData {
    FIELDS(IncreaseData, Grade, IncreaseRange)
    EducationGrade Grade = EducationGrade::A;
    // The bounds of a random draw, not a fixed amount; a new value is drawn for each skill.
    Range IncreaseRange;
};

/// What an education teaches.
struct SkillsIncreaseSettings {
    // With several entries for one grade the first is used.
    FIELDS(SkillsIncreaseSettings, IncreaseDataList)
    using Values = std::vector<std::pair<SkillType, float>>;
    // Objects of the derived kinds are held through a pointer to this base.
    virtual ~SkillsIncreaseSettings() = default;
    // The plain base teaches nothing; a derived kind has to override this to have an effect.
    virtual Values GetSkillsIncreaseValues(EducationGrade, StudyDirectionType) const { return {}; }
    std::vector<IncreaseData> IncreaseDataList;
};
/// Any `SkillCount` of the skills.
struct RandomSkillsIncrease : SkillsIncreaseSettings {
    FIELDS_OF(RandomSkillsIncrease, SkillsIncreaseSettings, SkillCount)
    std::int32_t SkillCount = 0;
    Values GetSkillsIncreaseValues(EducationGrade grade, StudyDirectionType direction) const override;
};
/// The skills of the study direction.
struct StudyDirectionSkillsIncrease : SkillsIncreaseSettings {
    Values GetSkillsIncreaseValues(EducationGrade grade, StudyDirectionType direction) const override;
};
/// All skills alike.
struct UniformSkillsIncrease : SkillsIncreaseSettings {
    Values GetSkillsIncreaseValues(EducationGrade grade, StudyDirectionType direction) const override;
};
/// All skills, some of them more.
struct UniformWithPrimarySkillsIncrease : SkillsIncreaseSettings {
    FIELDS_OF(UniformWithPrimarySkillsIncrease, SkillsIncreaseSettings, PrimarySkills, PrimaryIncreaseDataList)
    std::vector<SkillType> PrimarySkills;
    // Replaces `IncreaseDataList` for the primary skills, so it needs its own entry for each grade
    // that can be reached.
    std::vector<IncreaseData> PrimaryIncreaseDataList;
    Values GetSkillsIncreaseValues(EducationGrade grade, StudyDirectionType direction) const override;
};

/// One kind of school or programme.
class EducationServiceSettings {
public:
    FIELDS(EducationServiceSettings, _educationType, _educationGroup, _nameId, _colleaguesDirectoryTitleId,
           _isCompulsory, _costPerMonth, _hoursPepWeek, _durationMonth, _availableDirections, _personalRequirements,
           _educationRequirements, _studyDirectionRequirements, _anySkillLevelRequirements, _skillsIncreaseSettings,
           _educationIconSetting, _studentsAgeRange, _minStudentsAge)
    ::EducationType _educationType = ::EducationType::PrimarySchool;
    ::EducationGroup _educationGroup = ::EducationGroup::None;
    // Text keys, resolved through `LocalizationProvider` when a name is asked for, not the names
    // themselves.
    std::string _nameId, _colleaguesDirectoryTitleId;
    bool _isCompulsory = false;
    // Bounds for `GenerateCostPerMonth`. The price drawn for a student is kept in the service, so
    // a change here does not touch places that already exist.
    Range _costPerMonth;
    // Read afresh by each `EducationService::HoursPerWeek` call, which overrides the hours stored
    // in `MainOccupation`; setting those has no effect on a place in a school.
    std::int32_t _hoursPepWeek = 30;
    std::int32_t _durationMonth = 12;
    std::vector<StudyDirectionType> _availableDirections;
    // A person has to satisfy this group and the three below it; one failure is enough to be
    // rejected.
    AgeRequirementGroup<PersonalRequirement> _personalRequirements;
    RequirementGroup<EducationRequirement> _educationRequirements;
    RequirementGroup<StudyDirectionRequirement> _studyDirectionRequirements;
    RequirementGroup<AnySkillLevelRequirement> _anySkillLevelRequirements;
    // May be null: the education then teaches nothing and has no study directions. The concrete
    // type behind the pointer also decides `HasStudyDirections`, so a new kind that uses
    // directions must derive from `StudyDirectionSkillsIncrease` or be added to that test.
    std::shared_ptr<SkillsIncreaseSettings> _skillsIncreaseSettings;
    std::string _educationIconSetting;
    Range _studentsAgeRange{-1, 1}; ///< classmates' ages, in years from the student's own
    std::int32_t _minStudentsAge = 0;

    ::EducationType EducationType() const { return _educationType; }
    ::EducationGroup EducationGroup() const { return _educationGroup; }
    /// Whether students choose a direction that decides what they learn.
    bool HasStudyDirections() const;

    float GenerateCostPerMonth() const;
    /// Everything that is missing is told at once.
    bool IsMatchRequirements(const Person& person, std::vector<std::string>& rejectDescription) const;
    SkillsIncreaseSettings::Values GetSkillsIncrease(EducationGrade grade, StudyDirectionType direction) const;
};

// Found by `_type`; of two entries for the same direction the second is never reached by the
// lookups.
struct StudyDirectionConfiguration {
    FIELDS(StudyDirectionConfiguration, _type, _skills)
    StudyDirectionType _type = StudyDirectionType::None;
    // One value is drawn per entry, so a skill listed twice appears twice in the result.
    std::vector<SkillType> _skills;
    // The text key is `study_direction_` followed by the reflected name of the direction, so
    // renaming an enumerator calls for renaming its texts too.
    std::string Name() const;
};

// One row of the table that is read both ways, from productivity to grade and from grade to range.
// Where ranges overlap, the earlier row wins.
struct EducationGradeRange {
    FIELDS(EducationGradeRange, PercentGrade, LetterGrade)
    Range PercentGrade;
    EducationGrade LetterGrade = EducationGrade::D;
};

// Each method asks for a key below the common text root in `_text`; the keys must match the
// localisation data, as nothing is checked at compile time.
struct EducationText {
    FIELDS(EducationText, _text)
    LocalizedText _text{"career/Education"};
    std::string SkipLessonsText() const { return LocalizationProvider::GetRandom(_text, "skip/study"); }
    std::string StudyHarderText() const { return LocalizationProvider::GetRandom(_text, "harder/study"); }
    std::string SkipLessonsCDText() const { return LocalizationProvider::GetRandom(_text, "cd/study/skip"); }
    std::string StudyHarderCDText() const { return LocalizationProvider::GetRandom(_text, "cd/study/harder"); }
    std::string SkipLessonsDiaryText() const { return LocalizationProvider::GetRandom(_text, "diary/study/skip"); }
    std::string StudyHarderDiaryText() const { return LocalizationProvider::GetRandom(_text, "diary/study/harder"); }
};

/// Schools and studies: what there is, what it costs, takes and teaches.
struct EducationSettings : Settings::Base {
    FIELDS(EducationSettings, _colleaguesSpriteSetting, _productivitySpriteSetting, _resignSpriteSetting,
           _skipSpriteSetting, _workHarderSpriteSetting, _whatNextSpriteSetting, _dropOutSpriteSetting,
           _educationSpriteSetting, _workSpriteSetting, _educationServiceList, _primarySchoolAge, _percentGrades, _text,
           _scholarshipChance, _studyDirectionConfigurations)
    std::string _colleaguesSpriteSetting, _productivitySpriteSetting, _resignSpriteSetting, _skipSpriteSetting,
        _workHarderSpriteSetting, _whatNextSpriteSetting, _dropOutSpriteSetting, _educationSpriteSetting,
        _workSpriteSetting;
    // `GetServiceSettings` returns addresses of these elements, so growing the list makes earlier
    // results invalid.
    std::vector<EducationServiceSettings> _educationServiceList;
    std::int32_t _primarySchoolAge = 5;
    // The last row also answers for a productivity or a grade that no row covers, so new rows must
    // not be appended without thought for that fallback.
    std::vector<EducationGradeRange> _percentGrades;
    EducationText _text;
    float _scholarshipChance = 0.2f;
    std::vector<StudyDirectionConfiguration> _studyDirectionConfigurations;

    /// None, and an error in the log, for a type that the settings lack.
    const EducationServiceSettings* GetServiceSettings(EducationType type) const;
    /// A missing direction is an error in the settings and throws.
    const StudyDirectionConfiguration& GetConfiguration(StudyDirectionType direction) const;
    // Null for a missing direction, for callers to whom its absence is no error.
    const StudyDirectionConfiguration* TryGetConfiguration(StudyDirectionType direction) const;
    EducationGrade GetGrade(float productivity) const;
    /// The productivities of a grade.
    const Range& GetGradeRange(EducationGrade grade) const;
};
