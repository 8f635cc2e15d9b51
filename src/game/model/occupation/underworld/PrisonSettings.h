/*
 * Holds the configured prisons, the table from terms to security levels and the texts around them,
 * with lookups that read this data and change nothing. The lookups depend on the order of the
 * lists, so reordering the content can change their results.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/underworld/Prison.h"

class ContentFaults;

struct SecurityLevelConfiguration {
    FIELDS(SecurityLevelConfiguration, SecurityLevel, MaxTerm)
    ::SecurityLevel SecurityLevel = ::SecurityLevel::Minimum;
    std::int32_t MaxTerm = 0; ///< in years
};

struct PrisonSettings : Settings::Base {
    FIELDS(PrisonSettings, TransferIcon, OutOfPrisonIcon, Prisons, PrisonTextResource, _securityLevelConfigurations,
           PrisonersCount, NpcCrimeYearsOffset)
    std::string TransferIcon = "🚌", OutOfPrisonIcon = "🌤️";
    // FindById and FindFor return pointers into this vector, valid only as long as it is not
    // changed.
    std::vector<PrisonConfiguration> Prisons;
    LocalizedText PrisonTextResource{"crime/Prison"};
    // Must be sorted by rising MaxTerm; a term above the last row counts as Maximum.
    std::vector<SecurityLevelConfiguration> _securityLevelConfigurations;
    std::int32_t PrisonersCount = 8; ///< beside the character
    Range NpcCrimeYearsOffset{1, 5};

    static const PrisonSettings& Get() { return SettingsProvider::Get<PrisonSettings>(); }
    std::string Text(std::string_view key) const { return LocalizationProvider::GetRandom(PrisonTextResource, key); }
    std::string SecurityLevelName(SecurityLevel level) const;
    SecurityLevel DetermineSecurityLevelByTerm(int years) const;
    const PrisonConfiguration* FindById(std::string_view id) const;
    /// The last one that fits. The level only chooses among prisons for adults.
    const PrisonConfiguration* FindFor(int age, SecurityLevel level) const;
    void Check(ContentFaults& faults) const;
};
