#pragma once

#include "game/model/BaseObject.h"
#include "game/model/WorldDate.h"

#include <memory>
#include <vector>

ENUM(CrimeType, Hitman, Vandalize, Shoplifting, Embezzlement, TrainRobbery, Murder, PrisonMurder, MailTheft, Burglary,
     StreetGangInvolvement, OrganizedCrime, CarTheft, Arson)

/// Who was killed when it was nobody of the world.
ENUM(AbstractVictim, Other, Stranger, Policeman)

/// What there is to say about a crime beyond its kind.
struct CrimeInfo {
    FIELDS(CrimeInfo)
    virtual ~CrimeInfo() = default;
};

struct MurderInfo : CrimeInfo {
    FIELDS_OF(MurderInfo, CrimeInfo, AbstractVictim, VictimsName)
    ::AbstractVictim AbstractVictim = ::AbstractVictim::Other;
    std::string VictimsName;
};

struct EmbezzlementInfo : CrimeInfo {
    FIELDS_OF(EmbezzlementInfo, CrimeInfo, DamageAmount)
    float DamageAmount = 0;
};

namespace Save {

struct CrimeSave {
    FIELDS(CrimeSave, PersonId, CrimeId, CrimeType, Date, CrimeInfo, Resolved)
    std::string PersonId, CrimeId;
    ::CrimeType CrimeType = {};
    WorldDate Date;
    std::shared_ptr<::CrimeInfo> CrimeInfo;
    bool Resolved = false;
};

} // namespace Save

class Crime : public BaseObject {
public:
    Crime(::CrimeType type, ::WorldDate date) : BaseObject(NewId()), CrimeType(type), WorldDate(date) {}
    explicit Crime(const Save::CrimeSave& save)
        : BaseObject(save.CrimeId),
          CrimeType(save.CrimeType),
          WorldDate(save.Date),
          CrimeInfo(save.CrimeInfo),
          _resolved(save.Resolved) {}

    const ::CrimeType CrimeType;
    const ::WorldDate WorldDate; ///< when it was committed
    std::shared_ptr<::CrimeInfo> CrimeInfo;

    /// The police no longer pursue it.
    bool Resolved() const { return _resolved; }
    void Resolve() { _resolved = true; }

private:
    bool _resolved = false;
};

/// A crime was added to somebody's history.
struct CrimeHistory_NewRecord {};

/// The crimes of one person, oldest first.
class CrimeHistoryList : public std::vector<std::shared_ptr<Crime>> {
public:
    void Add(std::shared_ptr<Crime> crime);
    void Restore(const Save::CrimeSave& save) { push_back(std::make_shared<Crime>(save)); }
};
