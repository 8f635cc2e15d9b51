/*
 * Defines the single conditions that can be put to a person, each a small record filled from
 * settings with an IsMatch of its own. RequirementGroup holds several of one kind, decides whether
 * any or all must be met, and builds the refusal from the pieces they add. Pieces may be added
 * even when a condition is met, so whoever calls IsMatch directly must go by the returned value.
 */
#pragma once

#include "game/core/Range.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PositionRef.h"
#include "game/model/occupation/RequirementGroup.h"
#include "game/model/parameters/Parameters.h"

// What jobs and schools ask of somebody.

struct AgeRequirement : IRequirementMatcher {
    FIELDS(AgeRequirement, _range)
    Range _range{18, 99}; ///< whole years
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};
using PersonalRequirement = AgeRequirement;

// Compares levels, not raw values. Somebody without the skill fails even where the lowest level is
// asked for.
struct SkillRequirement : IRequirementMatcher {
    FIELDS(SkillRequirement, _skillType, _level)
    SkillType _skillType = SkillType::Art;
    ::Level4 _level = ::Level4::Low;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
    /// The same on a day that may be good or bad.
    bool IsMatchWithLuck(const Person& person) const;
};

/// So many skills of such a level, whichever they are.
struct AnySkillLevelRequirement : IRequirementMatcher {
    FIELDS(AnySkillLevelRequirement, _skillLevel, _skillAmount)
    ::Level4 _skillLevel = ::Level4::Low;
    // At 0 everybody passes, since the count of skills is compared with at least.
    std::int32_t _skillAmount = 0;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};

/// Completed, not just begun.
struct EducationRequirement : IRequirementMatcher {
    FIELDS(EducationRequirement, _educationType)
    EducationType _educationType = EducationType::HighSchool;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};

/// A completed university in that direction.
struct StudyDirectionRequirement : IRequirementMatcher {
    FIELDS(StudyDirectionRequirement, _studyDirectionType)
    StudyDirectionType _studyDirectionType = StudyDirectionType::None;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};

// A parameter that the person does not have counts as not met, for stress as well.
struct ParametersRequirement : IRequirementMatcher {
    FIELDS(ParametersRequirement, _parameterType, _parameterValue)
    ParameterType _parameterType = ParameterType::Looks;
    float _parameterValue = 0; ///< at least; for stress: below
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};

// One flag instead of a group: left false, it lets everybody pass.
struct DriverLicenseRequirement : IRequirementMatcher {
    FIELDS(DriverLicenseRequirement, _driverLicenseRequirement)
    bool _driverLicenseRequirement = false;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};

// To ask for no experience, leave the group empty; an entry without a position refuses everybody.
struct PositionExperienceRequirement : IRequirementMatcher {
    FIELDS(PositionExperienceRequirement, _position, _expYears)
    PositionRef _position;
    std::int32_t _expYears = 0;
    bool IsMatch(const Person& person, std::vector<std::string>& description) const override;
};
