/*
 * Reads and changes gangs and the people in them. Gang is a handle on a gang's entity and
 * Membership one on a person's, so a change made through one handle shows in its copies. A member
 * stores the gang's id, and Membership finds the gang by it anew on each call. Test either handle
 * as a bool before using it. Promotions run through SetRank, which also fits the standing to the
 * new rank and tells the bus.
 */
#include "game/crime/gangs/Gang.h"

#include "game/activities/common/Visits.h"
#include "game/career/OccupationEvents.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/CommonUtils.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"

using namespace Components;

// ---------------------------------------------------------------- a gang

Gang Gang::Find(const std::string& id) {
    for (const Gang& gang : All())
        if (gang.Id() == id) return gang;
    return {};
}

std::vector<Gang> Gang::All() {
    std::vector<Gang> all;
    for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<GangComponent>()) all.emplace_back(entity);
    return all;
}

// A gang without the moto component counts as ordinary, and Power then relies on it having the
// ordinary one.
GangType Gang::Kind() const { return _entity.Has<MotoGangComponent>() ? GangType::MotoGang : GangType::OrdinaryGang; }

GangPower& Gang::Power() const {
    if (auto* club = _entity.TryGet<MotoGangComponent>()) return *club;
    return _entity.At<OrdinaryGangComponent>();
}

const GangConfiguration* Gang::Configuration() const {
    const GangConfiguration* found = GangsCommonSettings::Get().FindConfiguration(Kind(), Id());
    if (!found)
        CommonUtils::SendHandledError(
            "Gang with id " + Id() + " is not found in " +
            (Kind() == GangType::MotoGang ? "_motoGangsConfigurations" : "_ordinaryGangsConfigurations") + " list!");
    return found;
}

std::string Gang::Name() const { return CommonText(Id()); }

ui::Sprite Gang::Icon() const {
    const GangConfiguration* configuration = Configuration();
    return configuration ? "patch:" + configuration->Accent + ":" + configuration->Icon : ui::Sprite();
}

ui::ColorName Gang::Accent() const {
    const GangConfiguration* configuration = Configuration();
    return configuration ? configuration->Accent : ui::ColorName();
}

void Gang::AddZone(float change) const { Power().InfluenceZone = std::clamp(Zone() + change, 0.f, 1.f); }

const GangRankSettings* Gang::RankRow(int rank) const { return GangsCommonSettings::Get().RankRow(Kind(), rank); }

float Gang::Income(const GangMemberComponent& member) const {
    const GangRankSettings* row = RankRow(member.Rank());
    // Without the row there is no coefficient to count with, so a rank missing from the table
    // throws instead of paying nothing.
    if (!row) throw std::out_of_range(Id() + " has no rank " + std::to_string(member.Rank()));
    // With a coefficient of 0.1, a zone of 0.5, rank 2 and a base of 1000 this is (0.1 * (0.01 +
    // 3) + 1) * 1000 = 1301. Rank weighs far more than turf: a zone of 1 adds just 0.02 to what
    // the coefficient multiplies.
    return (row->IncomeCoef * (Zone() / 50 + static_cast<float>(member.Rank() + 1)) + 1) * member.IncomeBase;
}

std::vector<ecs::Entity> Gang::Members() const {
    auto members = Vitora::Model::Instance().GetEntities<GangMemberComponent, GangSquadCandidate>();
    std::erase_if(members, [this](ecs::Entity member) { return member.At<GangMemberComponent>().GangId != Id(); });
    return members;
}

ecs::Entity Gang::NpcOfRank(int rank) const {
    for (ecs::Entity member : Members())
        if (member.Has<NpcComponent>() && Membership(member).Rank() == rank) return member;
    return {};
}

// ---------------------------------------------------------------- a member

Membership Membership::Mine() { return Membership(Vitora::Model::Instance().GetFirst<CharacterComponent>()); }

int Membership::YearsInRank() const {
    return WorldDateModule::CurrentDate().TotalYears() - Data().LastPromotionDate.TotalYears();
}

bool Membership::WasPromotedToday() const { return Data().LastPromotionDate >= WorldDateModule::CurrentDate(); }

float Membership::Get(GangValue value) const {
    switch (value) {
    case GangValue::GangAuthority:
        return Gang().Authority();
    case GangValue::GangNotoriety:
        return Gang().Notoriety();
    case GangValue::InfluenceZone:
        return Gang().Zone();
    case GangValue::PoliceConnections:
        return PoliceConnections();
    case GangValue::Standing:
        return Standing();
    case GangValue::Rank:
        break;
    }
    return static_cast<float>(Rank());
}

// Bounds differ by value: authority and notoriety take the change as it is, zone and police
// connections stop at 0 and 1, standing at the range of the rank. A change of rank counts as a
// promotion even when it goes down, with date, message and analytics.
void Membership::Add(GangValue value, float change) const {
    switch (value) {
    case GangValue::GangAuthority:
        return Gang().AddAuthority(change);
    case GangValue::GangNotoriety:
        return Gang().AddNotoriety(change);
    case GangValue::InfluenceZone:
        return Gang().AddZone(change);
    case GangValue::PoliceConnections:
        Data()._policeConnections = std::clamp(PoliceConnections() + change, 0.f, 1.f);
        return;
    case GangValue::Standing:
        return SetStanding(Standing() + change);
    case GangValue::Rank:
        return Promote(Rank() + static_cast<int>(MathUtils::ToInt(change)), "Gang's assembly");
    }
}

void Membership::SetStanding(float standing) const {
    // A rank without a row has no range, so the standing stays as it was. With a range of 0.2 to
    // 0.6, asking for 0.9 gives 0.6.
    if (const GangRankSettings* row = GangsCommonSettings::Get().RankRow(Kind(), Rank()))
        Data()._standing = std::clamp(standing, row->StandingRange.Min, row->StandingRange.Max);
}

void Membership::SetRank(int rank) const {
    rank = std::clamp(rank, 0, TopGangRank);
    // Leaves before the first write, so a rank that the table lacks changes neither the date nor
    // the standing, and no message goes out.
    if (!GangsCommonSettings::Get().RankRow(Kind(), rank)) return;
    Data()._rank = rank;
    Data().LastPromotionDate = WorldDateModule::CurrentDate();
    // Setting the standing to itself looks idle but clamps it into the range of the new rank,
    // which is why _rank must be written first. The message goes last, when rank, date and
    // standing agree.
    SetStanding(Standing());
    EventSystem::Send(GangMemberRankChanged(Data().GangId));
}

void Membership::Promote(int rank, const std::string& origin) const {
    SetRank(rank);
    // Reports Rank(), not the argument, as SetRank may have clamped or refused it.
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::GangsPromotion,
                                                 {{"NewRank", Rank()}, {"PromotionOrigin", origin}});
}

// ---------------------------------------------------------------- what all of it shares

namespace Gangs {

std::string Word(std::string_view key, const std::string& about) {
    const LocalizedText own{"crime/GangsCommon"};
    return StringUtils::Format(
        LocalizationProvider::GetRandom(LocalizationProvider::Has(own, key) ? own : LocalizedText{}, key), {about});
}

std::string NameOf(GangValue value) {
    // Indexed by the number of the GangValue, so the order here must be that of the enum, where
    // InfluenceZone comes last. A value added there needs its key at the same place.
    static const char* const keys[] = {
        "parameter_authority",     "parameter_notoriety", "police_connections", "standing", "rank",
        "parameter_influence_zone"};
    return Word(keys[static_cast<int>(value)]);
}

void Join(ecs::Entity character, const Gang& gang, float standing, float policeConnections, const std::string& origin) {
    character.Put(ChangePartTimeOccupation{}); // nobody could give the job on the side up from here
    // _rank is not named and keeps its default. Today's date makes WasPromotedToday true and
    // starts YearsInRank at 0.
    character.Put(GangMemberComponent{._standing = standing,
                                      ._policeConnections = policeConnections,
                                      .GangId = gang.Id(),
                                      .GangType = gang.Kind(),
                                      .IncomeBase = GangsCommonSettings::Get().IncomeBaseRange.GetRandom(),
                                      .LastPromotionDate = WorldDateModule::CurrentDate()});
    const std::string kind = gang.Kind() == GangType::MotoGang ? "MC" : "Gang";
    AnalyticsManager::Instance().SendCustomEvent(
        GameEvents::GangsJoin, {{"GangName", gang.Name()}, {"GangType", kind}, {"JoinOrigin", origin}});
    Visits::TrackEvent(reflect::NameOf(NavigationElementType::JoinTheGang));
}

int YearsInCurrentGang() {
    const int now = WorldDateModule::CurrentDate().TotalYears();
    int joined = now;
    // There is no break: a later match overwrites an earlier one, so the last joining in the list
    // counts. Joined in years 20 and 26, somebody in year 30 gets 4; without a match the answer is
    // 0.
    for (const auto& event : Vitora::Model::Instance().GetTracker()->EventsOf(LifeEventType::ActivityVisited))
        if (event.Has({TrackPairKey::ActivityType, NavigationElementType::JoinTheGang}))
            joined = event.WorldDate.TotalYears();
    return now - joined;
}

float ExpectedIncome(ecs::Entity person) {
    const auto* street = person.TryGet<StreetGangMemberComponent>();
    const Membership member(person);
    // Membership is tested first, as Income needs a gang that exists. Whoever lacks one of the two
    // places gets 0 for it.
    return (street ? StreetGangsSettings::Get().IncomeOf(street->Rank).GetAverage() : 0) +
           (member ? member.Income() : 0);
}

std::vector<ecs::Entity> Squad() { return Vitora::Model::Instance().GetEntities<GangSquadMemberComponent>(); }

} // namespace Gangs
