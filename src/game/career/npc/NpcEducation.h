#pragma once

#include "game/model/occupation/EducationSettings.h"

#include <optional>

class ContentFaults;

/// How the people of the town choose their schools, and what comes of a bill for one of the character's children.
struct NpcEducationChangingSettings : Settings::Base {
    struct EducationTypeChance {
        FIELDS(EducationTypeChance, _educationType, _chanceToSelect)
        EducationGroup _educationType = EducationGroup::None;
        FloatRange _chanceToSelect; ///< of a draw from 0 to 1
    };
    struct EducationAllocation {
        FIELDS(EducationAllocation, _directions)
        std::vector<EducationTypeChance> _directions;
        /// Nothing, and a warning, where the ranges have a gap.
        std::optional<EducationGroup> GetNextDirection() const;
    };

    FIELDS(NpcEducationChangingSettings, _adultAge, _chillOutChance, _maxChillAge,
           _chanceToContinueEducationInsteadOfWork, _chanceToGoUniversityAfterCollege,
           _chanceToFirstAdditionalEducation, _chanceToSecondAdditionalEducation, _additionalEducationTypes,
           _afterSchoolEducationAllocation, _afterCollegeJobAllocation, _afterUniversityJobAllocation,
           _afterFirstAdditionalEducationJobAllocation, _afterSecondAdditionalEducationJobAllocation,
           _kidRelationshipDec, _kidRelationshipInc, _randomAddInDefaultGroup,
           minDifferenceAgeAddSiblingsInDefaultGroup, _afterRejectPayUniversityAllocation,
           _afterRejectPayAdditionalEducationAllocation, _text)
    std::int32_t _adultAge = 18;
    float _chillOutChance = 0; ///< of a year of rest, for who has never worked
    std::int32_t _maxChillAge = 0;
    float _chanceToContinueEducationInsteadOfWork = 0; ///< a year, for who works with a school diploma
    float _chanceToGoUniversityAfterCollege = 0;
    float _chanceToFirstAdditionalEducation = 0, _chanceToSecondAdditionalEducation = 0;
    std::vector<EducationType> _additionalEducationTypes;
    EducationAllocation _afterSchoolEducationAllocation;
    /// By which of their diplomas people look for work.
    EducationAllocation _afterCollegeJobAllocation, _afterUniversityJobAllocation,
        _afterFirstAdditionalEducationJobAllocation, _afterSecondAdditionalEducationJobAllocation;

    float _kidRelationshipDec = 10, _kidRelationshipInc = 15;
    float _randomAddInDefaultGroup = 0.3f; ///< chance to get into the character's class
    std::int32_t minDifferenceAgeAddSiblingsInDefaultGroup = 1;
    /// What a child does for whom the character does not pay.
    EducationAllocation _afterRejectPayUniversityAllocation, _afterRejectPayAdditionalEducationAllocation;
    LocalizedText _text{"career/KidEducation"};

    static const NpcEducationChangingSettings& Get() { return SettingsProvider::Get<NpcEducationChangingSettings>(); }
    void Check(ContentFaults& faults) const;
};

/// What somebody sets out to do this year.
struct NpcPlan {
    enum class Kind { Study, Work } To = Kind::Study;
    /// The one to begin, or the one to look for a job with.
    EducationType Education = EducationType::PrimarySchool;

    bool operator==(const NpcPlan&) const = default;
    /// None for who goes on as before. Changes nothing but the draws of chance.
    static std::optional<NpcPlan> Of(const Person& npc);
};
