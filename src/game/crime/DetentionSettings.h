#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

/// The officer, and the four ways to answer. Chances are in percent.
struct DetentionSettings : Settings::Base {
    FIELDS(DetentionSettings, ProfessionalismRange, LocalizedText, PolicemanMultiplier, ActivityIcon,
           BribeSuccessfulIcon, RunSuccessfulIcon, BribeChance, ContributionChance, ShoutChance,
           PoliceFightDangerousInc, MinBribeValue, MaxBribeValue, SliderValueStep)
    FloatRange ProfessionalismRange;
    ::LocalizedText LocalizedText{"crime/Detention"};
    /// Who kills a policeman becomes so much more dangerous, times the multiplier.
    FloatRange DangerousInc{5, 8};
    float PolicemanMultiplier = 1;
    ui::Sprite ActivityIcon, BribeSuccessfulIcon, RunSuccessfulIcon;
    /// What luck and the offer in thousands must exceed, beside the officer's professionalism.
    float BribeChance = 0;
    float ContributionChance = 0, ShoutChance = 0;
    Range PoliceFightDangerousInc{2, 7};
    /// The slider counts steps.
    std::int32_t MinBribeValue = 1, MaxBribeValue = 1, SliderValueStep = 1;
};
