#pragma once

#include "engine/Reflect.h"

#include <memory>
#include <string>

class Prison;
enum class CrimeType : std::int32_t;

ENUM(LawyerCourtType, FreeLawyer, PaidLawyer, EliteLawyer)
ENUM(ArraignmentStatus, NoContest, Confess, Reject)
ENUM(TrialStage, DefenceWait, Defence, ProsecutionWait, Prosecution, Finish)

namespace Components {

/// A criminal case. Beside it stands the stage that it has reached, and the `PopupQueueComponent` of its one queue.
struct CourtComponents {
    FIELDS(CourtComponents, Id, PlaintiffId, DefendantId, CrimeId, term, lifeSentence)
    std::string Id, PlaintiffId, DefendantId, CrimeId;
    std::int32_t term = 0; ///< in years; below 1 the defendant goes home
    bool lifeSentence = false;

    void ChangeTerm(int years) { term += lifeSentence ? 0 : years; }
    void SetLifeSentence() { lifeSentence = true; }
};

// The stages, in their order. `Init` is to be shown, `Wait` is on the screen, `Process` is for the court.

struct ArrestInit {
    std::int32_t AdditionalSentenceYears = 0;
    /// After a load: the term stands already.
    bool TermIsSet = false;
    std::string WhyYears;
};
struct ArrestWait {
    FIELDS(ArrestWait, AdditionalSentenceYears, WhyYears)
    std::int32_t AdditionalSentenceYears = 0;
    std::string WhyYears;
};
struct ArrestProcess {
    ::LawyerCourtType LawyerCourtType{};
};

struct ArraignmentInit {};
struct ArraignmentWait {};
struct ArraignmentProcess {
    ArraignmentStatus Status{};
};

struct IndietmentProcess {};
struct TrialProcess {
    TrialStage Stage = TrialStage::Finish;
};

struct VerdictInit {
    std::shared_ptr<::Prison> Prison; ///< none for who goes home
    bool IsPrisonVerdict = false;     ///< it only lengthens the term that is being served
};
struct VerdictProcess {
    std::shared_ptr<::Prison> Prison;
};
struct ReimbursementProcess {};
/// The defendant moves in. A caught escapee's case begins here, without a queue.
struct SentencingProcess {
    std::shared_ptr<::Prison> Prison;
};

/// On an entity of its own, from an indictment until the court sits again: every system sees it once.
struct Indicted {
    std::string DefendantId;
    ::CrimeType CrimeType{};
};

} // namespace Components
