#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"

struct DoctorsParams {
    FIELDS(DoctorsParams, ID, Reputation)
    std::string ID;       ///< the name is the text "doctor/name/ID"
    float Reputation = 0; ///< in percent

    /// Sees the diseases up to this `DoctorLevel`.
    float level() const;
    /// For having a look.
    float price() const;
};

struct DoctorSettings : Settings::Base {
    FIELDS(DoctorSettings, _text, _age, Doctors)
    LocalizedText _text{"health/Doctor"};
    std::int32_t _age = 4;
    std::vector<DoctorsParams> Doctors; ///< two of them have time each year

    void Check(ContentFaults& faults) const;
};
