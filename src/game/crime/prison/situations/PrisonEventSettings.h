/*
 * Holds the numbers behind what prison may bring in a year, one struct for each kind of situation,
 * and decides which kinds may come now. PrisonEventsSettings lists the kinds through base pointers
 * and asks each for AccessForPeriod, which looks at the PrisonSituation records in the Tracker, at
 * the person's age, or at neither. A drawn kind travels on as a PrisonSituationRequest, and the
 * situation whose settings carry the same prisonSituationType answers it with the amounts kept
 * here.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsList.h"

class Person;
class Tracker;

ENUM(PrisonSituationType, Package, PoliceError, EscapeHelp, Sex, GrabAss, Insult, Drugs, CopsCooperate, Hitman)

/// Tracked when it is drawn, whatever comes of it.
struct PrisonSituation {
    FIELDS(PrisonSituation, SituationType, Count)
    PrisonSituationType SituationType{};
    // Summed for the yearly limit on packages; NoneWithin looks at type and date and ignores it.
    std::int32_t Count = 1;
};

/// Chances are in percent. Amounts that are called neither `Inc` nor `Dec` carry their sign.
struct PrisonEventSettings {
    FIELDS(PrisonEventSettings, prisonSituationType, _localizedText, _spriteSetting)
    virtual ~PrisonEventSettings() = default;
    // Ties three things together: the records that NoneWithin searches, the value that is drawn,
    // and the request that a situation answers. Two kinds sharing one value would both answer the
    // same request.
    PrisonSituationType prisonSituationType{};
    LocalizedText _localizedText;
    std::string _spriteSetting;

    /// Whether it may be drawn now.
    virtual bool AccessForPeriod(const Tracker&, const Person& /*character*/) const { return false; }

protected:
    bool NeverCame(const Tracker& tracker) const;
    // The limit is exclusive: with 3, a record two years old still blocks and one of three full
    // years does not. With 0 no past record blocks.
    bool NoneWithin(int years, const Tracker& tracker) const;
};

struct PrisonEventPackageSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventPackageSettings, PrisonEventSettings, MinRelationship, HappinessRange, StressRange,
              RelationshipRange, PerYear)
    float MinRelationship = 0; ///< a sender's is higher
    // Happiness and stress are added as soon as a sender is found, before any answer, so
    // StressRange needs negative bounds to bring relief. A relationship draw of 5 gives the sender
    // +5 when the package is accepted and -5 when it is refused.
    FloatRange HappinessRange, StressRange, RelationshipRange;
    int PerYear = 0;
    bool AccessForPeriod(const Tracker& tracker, const Person&) const override;
};

struct PrisonEventPoliceErrorSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventPoliceErrorSettings, PrisonEventSettings, AuthorityYes, DiligenceYes, AuthorityNo)
    float AuthorityYes = 0, DiligenceYes = 0, AuthorityNo = 0;
    // The draw alone uses up the one chance, whatever is answered.
    bool AccessForPeriod(const Tracker& tracker, const Person&) const override { return NeverCame(tracker); }
};

struct PrisonEventEscapeHelpSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventEscapeHelpSettings, PrisonEventSettings, FightChance, HelpAuthority, HelpDiligence,
              IgnoreAuthority, IgnoreDiligence, ReportAuthority, ReportDiligence)
    float FightChance = 0;
    float HelpAuthority = 0, HelpDiligence = 0, IgnoreAuthority = 0, IgnoreDiligence = 0, ReportAuthority = 0,
          ReportDiligence = 0;
    bool AccessForPeriod(const Tracker&, const Person&) const override { return true; }
};

struct PrisonEventSexSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventSexSettings, PrisonEventSettings, FightChance, AuthorityRange, RelationshipRange, MinimumYears)
    float FightChance = 0;
    FloatRange AuthorityRange; ///< is lost
    FloatRange RelationshipRange;
    // Checked on top of Adults, so a value below what that check already demands changes nothing.
    int MinimumYears = 18;
    bool AccessForPeriod(const Tracker&, const Person& character) const override;
};

struct PrisonEventGrabAssSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventGrabAssSettings, PrisonEventSettings, ChanceSex, AuthorityDec, Diligence)
    float ChanceSex = 0;    ///< that holding on ends in a fight, and not in a proposal
    float AuthorityDec = 0; ///< is added
    // Added as it stands, and only for "cry", so a loss must be negative.
    float Diligence = 0;
    bool AccessForPeriod(const Tracker&, const Person& character) const override;
};

struct PrisonEventInsultSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventInsultSettings, PrisonEventSettings, FightChance, Authority, Diligence)
    float FightChance = 0;
    // With 5, ignoring or crying costs 5, and a retort that provokes no fight earns 5.
    float Authority = 0; ///< won or lost
    float Diligence = 0;
    bool AccessForPeriod(const Tracker&, const Person&) const override { return true; }
};

struct PrisonEventDrugsSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventDrugsSettings, PrisonEventSettings, YesAuthority, YesDiligence, NoAuthority, NoDiligence,
              MaxDoseIndex, LimitationYear)
    float YesAuthority = 0, YesDiligence = 0, NoAuthority = 0, NoDiligence = 0;
    // The years count from when an offer was drawn, taken or refused.
    int MaxDoseIndex = 3, LimitationYear = 3;
    bool AccessForPeriod(const Tracker& tracker, const Person& character) const override;
};

struct PrisonEventCopsCooperateSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventCopsCooperateSettings, PrisonEventSettings, FightChance, DiligenceInc, DiligenceDec,
              AuthorityInc, AuthorityDec, LimitationYear)
    float FightChance = 0;
    // Written without a minus: refusing adds AuthorityInc and takes away DiligenceDec, accepting
    // adds DiligenceInc and takes away AuthorityDec.
    float DiligenceInc = 0, DiligenceDec = 0, AuthorityInc = 0, AuthorityDec = 0;
    int LimitationYear = 0;
    bool AccessForPeriod(const Tracker& tracker, const Person&) const override {
        return NoneWithin(LimitationYear, tracker);
    }
};

struct PrisonEventHitmanSettings : PrisonEventSettings {
    FIELDS_OF(PrisonEventHitmanSettings, PrisonEventSettings, Authority, Dangerous, Money)
    float Authority = 0; ///< won or lost
    // Both come only with "yes"; "no" costs Authority alone.
    float Dangerous = 0, Money = 0;
    bool AccessForPeriod(const Tracker& tracker, const Person& character) const override;
};

struct PrisonEventsSettings : Settings::Base {
    FIELDS(PrisonEventsSettings, _eventChances, _prisonEventSettings)
    float _eventChances = 0; ///< of a year
    /// What is listed twice comes twice as often.
    std::vector<std::shared_ptr<PrisonEventSettings>> _prisonEventSettings;

    std::vector<PrisonSituationType> GetPrisonEventList(const Tracker& tracker, const Person& character) const;
    /// None, with a warning, when it is not listed.
    template<class Kind> Kind* Get() const { return Settings::FirstOf<Kind>(_prisonEventSettings); }
};

namespace Components {
struct PrisonSituationRequest {
    PrisonSituationType SituationType{};
};
} // namespace Components
