/*
 * Holds the content of the alternative treatments: cost, age, texts and the draws that lead to
 * each outcome. The common base is asked by plain effect number, so code that works through it
 * needs no knowledge of a treatment's own enum. The template below stores the rows with that enum
 * and turns the number back into it, and the structs after it fix the enum for one treatment each.
 */
#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

// What a treatment can come to. Where the ranges of two overlap, the earlier one here wins.
ENUM(WitchDoctorEffect, FullHeal, TakeDamage, NoResult, SuccesfullHeal, Death)
ENUM(AcupunctureEffects, Negative, Neutral, Positive)
ENUM(ChiropractorEffects, Negative, NoResult, Positive, VeryPositive)
ENUM(HomeopathyEffects, Negative, Neutral, Positive)
ENUM(HydrotherapyEffects, Diarrhea, NoResult, Neutral, Positive)
ENUM(HirudotherapyEffects, NoResult, Positive, VeryPositive)

struct AlternativeSettings : Settings::Base {
    FIELDS(AlternativeSettings, _cost, _accessAge, _text)
    Range _cost;
    std::int32_t _accessAge = 18;
    LocalizedText _text;

    /// The draws, of 0 to 99, that bring the effect of this number; none when it never comes.
    virtual const Range* RangeEffect(int effect) const = 0;
};

template<class Effect> struct AlternativeSettingsOf : AlternativeSettings {
    // The member Range hides the type of that name in here, hence the leading colons before the
    // type.
    struct Row {
        FIELDS(Row, Range, Type)
        ::Range Range;
        Effect Type{};
    };
    FIELDS_OF(AlternativeSettingsOf, AlternativeSettings, _rangeEffects)
    std::vector<Row> _rangeEffects;

    const Range* RangeEffect(int effect) const override {
        // The search stops at the first row of an effect, so a second one is never read: with
        // Negative at 0 to 9 and again at 90 to 99, the answer is 0 to 9.
        auto found = std::ranges::find(_rangeEffects, static_cast<Effect>(effect), &Row::Type);
        // Points into the vector, so it must not be kept beyond the settings or across a change of
        // the rows.
        return found == _rangeEffects.end() ? nullptr : &found->Range;
    }
};

struct WitchDoctorSettings : AlternativeSettingsOf<WitchDoctorEffect> {
    FIELDS_OF(WitchDoctorSettings, AlternativeSettingsOf<WitchDoctorEffect>)
};
struct AcupuncturistSettings : AlternativeSettingsOf<AcupunctureEffects> {
    FIELDS_OF(AcupuncturistSettings, AlternativeSettingsOf<AcupunctureEffects>)
};
struct ChiropractorSettings : AlternativeSettingsOf<ChiropractorEffects> {
    FIELDS_OF(ChiropractorSettings, AlternativeSettingsOf<ChiropractorEffects>)
};
struct HomeopathySettings : AlternativeSettingsOf<HomeopathyEffects> {
    FIELDS_OF(HomeopathySettings, AlternativeSettingsOf<HomeopathyEffects>)
};
struct HirudotherapySettings : AlternativeSettingsOf<HirudotherapyEffects> {
    FIELDS_OF(HirudotherapySettings, AlternativeSettingsOf<HirudotherapyEffects>)
};

struct HydrotherapySettings : AlternativeSettingsOf<HydrotherapyEffects> {
    FIELDS_OF(HydrotherapySettings, AlternativeSettingsOf<HydrotherapyEffects>, _countPerYear, _diseaseSettings)
    std::int32_t _countPerYear = 0;
    std::string _diseaseSettings; ///< id of the disease that it can bring

    void Check(ContentFaults& faults) const;
};
