#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

class Character;

/// How jobs begin and end in the diary.
struct JobTexts {
    FIELDS(JobTexts, _text)
    LocalizedText _text{"career/Job"};
    std::string StartJob() const { return LocalizationProvider::GetRandom(_text, "start/job"); }
    /// A position may have words of its own.
    std::string StartPartTime(const std::string& positionId) const {
        std::string own = LocalizationProvider::TryGetRandom(_text, "start/part-time/" + positionId);
        return own.empty() ? LocalizationProvider::GetRandom(_text, "start/part-time") : own;
    }
    std::string EndPartTimeSelf() const { return LocalizationProvider::GetRandom(_text, "end/part-time/self"); }
    std::string EndJobSelf() const { return LocalizationProvider::GetRandom(_text, "end/job/self"); }
    std::string EndJobSystem() const { return LocalizationProvider::GetRandom(_text, "end/job/system"); }

    /// Fills in the employer, the title and the years that the character has been there without a break.
    static std::string AboutJob(const std::string& text, const Character& character);
};

/// What all full-time jobs have in common.
struct JobSettings : Settings::Base {
    FIELDS(JobSettings, _dismissalChanceForFewHours, _workingHoursPerDay, _workingDaysPerYear, _dismissalIcon,
           _promotionIcon, _salaryIncIcon, _text, _salaryMultiplier)
    float _dismissalChanceForFewHours = 10; ///< in percent, on top of what bad work costs
    float _workingHoursPerDay = 8;
    float _workingDaysPerYear = 250;
    ui::Sprite _dismissalIcon = "📦";
    ui::Sprite _promotionIcon = "🪜";
    ui::Sprite _salaryIncIcon = "💵";
    JobTexts _text;
    FloatRange _salaryMultiplier{0.97f, 1.03f}; ///< no year pays exactly what was agreed
};
