#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/person/record/Crime.h"

class ContentFaults;
class Person;

/// What all crimes share.
struct CrimeSettings : Settings::Base {
    FIELDS(CrimeSettings, KarmaReduce, CrimeNames)
    std::int32_t KarmaReduce = 1;
    LocalizedText CrimeNames{"crime/CrimeNames"};

    void Check(ContentFaults& faults) const;
};

/// What the court makes of one kind of crime, in years.
struct CrimeActivitySettings {
    FIELDS(CrimeActivitySettings, CrimeType, Icon, AdultTerm, TeenagerTerm, AdultPlea, TeenagerPlea, FreeLawyer,
           PaidLawyer, EliteLawyer)
    ::CrimeType CrimeType{};
    ui::Sprite Icon;
    Range AdultTerm, TeenagerTerm;
    /// These are taken off.
    Range AdultPlea, TeenagerPlea, FreeLawyer, PaidLawyer, EliteLawyer;

    const Range& GetTerm(const Person& person) const;
    const Range& GetPleaTerm(const Person& person) const;
};

struct CrimeActivitiesSettings : Settings::Base {
    FIELDS(CrimeActivitiesSettings, CrimeActivitiesSettingsList, AdultAge)
    std::vector<CrimeActivitySettings> CrimeActivitiesSettingsList;
    std::int32_t AdultAge = 18;

    /// The content check sees to it that every kind has its row.
    static const CrimeActivitySettings& Of(CrimeType type);
    void Check(ContentFaults& faults) const;
};

/// How likely the police are to solve one kind of crime in a year, in percent.
struct TheCrimeSettings {
    FIELDS(TheCrimeSettings, CrimeType, BaseChance, ChanceDec0_5, ChanceDec5_10, ChanceDec10_15)
    ::CrimeType CrimeType{};
    float BaseChance = 0;
    /// With each year of the crime's age the chance falls by so much.
    float ChanceDec0_5 = 0, ChanceDec5_10 = 0, ChanceDec10_15 = 0;

    float ChanceAt(int years) const;
};

struct CrimeListSettings : Settings::Base {
    FIELDS(CrimeListSettings, CrimeList, LocalizedText)
    std::vector<TheCrimeSettings> CrimeList;
    ::LocalizedText LocalizedText{"crime/OldCrimes"};

    static const TheCrimeSettings& Of(CrimeType type);
    void Check(ContentFaults& faults) const;
};
