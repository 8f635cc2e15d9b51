#pragma once

#include "game/core/Range.h"
#include "game/model/WorldDate.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/occupation/underworld/SecurityLevel.h"

#include <optional>

enum class Genders : std::int32_t;

/// One kind of prison: whom it takes, and whom they meet there.
struct PrisonConfiguration {
    FIELDS(PrisonConfiguration, Id, SecurityLevel, AgeRange, PoliceProfessionalismRange, NpcAgeRange, NpcTermRange,
           NpcLifeSentenceChance, NpcDangerousRange, NpcAuthorityRange)
    std::string Id;                               ///< stands in saves
    std::optional<::SecurityLevel> SecurityLevel; ///< a prison for teenagers has none
    Range AgeRange, PoliceProfessionalismRange;
    Range NpcAgeRange, NpcTermRange; ///< in years
    float NpcLifeSentenceChance = 0; ///< in percent
    Range NpcDangerousRange, NpcAuthorityRange;

    bool IsForAdults() const { return SecurityLevel.has_value(); }
    std::string GetName(const std::string& locationName) const;
    /// Empty for teenagers.
    std::string SecurityLevelName() const;
};

/// The main occupation of who serves a term. `PlaceInPrison` makes one.
class Prison : public MainOccupation {
public:
    explicit Prison(std::string id, Genders gender = {}, PrisonConfiguration configuration = {},
                    std::string committedCrimeId = {});

    std::string Name(const Person*) const override;

    /// `WorldDate::MaxValue` for life.
    WorldDate SentenceTerm() const { return _sentenceTerm; }
    /// Life stays life.
    void SetSentenceTerm(WorldDate term) {
        if (!LifeSentence()) _sentenceTerm = term;
    }
    bool LifeSentence() const { return _sentenceTerm == WorldDate::MaxValue; }
    WorldDate TimeServed() const;
    WorldDate TimeLeft() const { return _sentenceTerm - TimeServed(); }

    const Genders Gender;
    PrisonConfiguration Configuration;
    std::string CommittedCrimeId; ///< empty for the other inmates
    WorldDate SentenceDate;
    float PoliceProfessionalism = 0;

private:
    WorldDate _sentenceTerm;
};

class AdultPrison final : public Prison {
public:
    using Prison::Prison;
    ::SecurityLevel SecurityLevel() const { return Configuration.SecurityLevel.value_or(::SecurityLevel::Minimum); }
};
class TeenPrison final : public Prison {
public:
    using Prison::Prison;
};
