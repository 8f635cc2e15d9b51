#pragma once

#include "engine/ecs/World.h"
#include "engine/ui/Controls.h"
#include "game/crime/gangs/GangComponents.h"
#include "game/crime/gangs/GangRanks.h"

struct GangConfiguration;
struct GangRankSettings;
class Npc;

/// What a member has, and what the gang has. The first five stand in the content of events.
ENUM(GangValue, GangAuthority, GangNotoriety, PoliceConnections, Standing, Rank, InfluenceZone)

/// A gang of either kind. Whoever holds this need not ask which.
class Gang {
public:
    Gang() = default;
    explicit Gang(ecs::Entity entity) : _entity(entity) {}
    /// An empty one when the town has no such gang.
    static Gang Find(const std::string& id);
    static std::vector<Gang> All();

    explicit operator bool() const { return _entity.Has<Components::GangComponent>(); }
    bool operator==(const Gang&) const = default;

    const std::string& Id() const { return _entity.At<Components::GangComponent>().Id; }
    GangType Kind() const;
    /// None, with a report, for a gang that the content has lost.
    const GangConfiguration* Configuration() const;
    std::string Name() const;
    /// Its patch.
    ui::Sprite Icon() const;
    ui::ColorName Accent() const;

    float Zone() const { return Power().InfluenceZone; }
    float Authority() const { return Power().Authority; }
    float Notoriety() const { return Power().Notoriety; }
    /// It stays between 0 and 1; the other two have no bounds.
    void AddZone(float change) const;
    void AddAuthority(float change) const { Power().Authority += change; }
    void AddNotoriety(float change) const { Power().Notoriety += change; }

    /// None where the table lacks the rank.
    const GangRankSettings* RankRow(int rank) const;
    std::string RankName(int rank) const { return GangRankName(Kind(), rank); }
    /// Of a year.
    float Income(const Components::GangMemberComponent& member) const;

    /// With the character and the squad, without who only asks for a place.
    std::vector<ecs::Entity> Members() const;
    /// The first of this rank who is not the character; no entity without one.
    ecs::Entity NpcOfRank(int rank) const;

private:
    Components::GangPower& Power() const;
    ecs::Entity _entity;
};

/// Somebody's place in a gang, and the only way to change it.
class Membership {
public:
    explicit Membership(ecs::Entity person) : _person(person) {}
    /// The character's.
    static Membership Mine();

    /// They are in a gang that exists. All else is for members only.
    explicit operator bool() const { return Exists() && Gang(); }
    ::Gang Gang() const { return ::Gang::Find(Data().GangId); }
    GangType Kind() const { return Data().GangType; }
    int Rank() const { return Data()._rank; }
    float Standing() const { return Data()._standing; }
    float PoliceConnections() const { return Data()._policeConnections; }
    std::string RankName() const { return GangRankName(Kind(), Rank()); }
    float Income() const { return Gang().Income(Data()); }
    int YearsInRank() const;
    bool WasPromotedToday() const;

    float Get(GangValue value) const;
    /// Within the bounds that the value has.
    void Add(GangValue value, float change) const;
    /// Stays within the range of the rank.
    void SetStanding(float standing) const;
    /// Stamps the date and tells the bus, also when the rank stays the same.
    void SetRank(int rank) const;
    /// The same for the character, and analytics hear of it.
    void Promote(int rank, const std::string& origin) const;

private:
    bool Exists() const { return _person.Has<Components::GangMemberComponent>(); }
    Components::GangMemberComponent& Data() const { return _person.At<Components::GangMemberComponent>(); }
    ecs::Entity _person;
};

namespace Gangs {

/// A word that all of the gangs' screens share, with "{0}" filled in.
std::string Word(std::string_view key, const std::string& about = {});
std::string NameOf(GangValue value);

/// Makes the character a member of the lowest rank, from today. Analytics hear where they came from.
void Join(ecs::Entity character, const Gang& gang, float standing, float policeConnections, const std::string& origin);
int YearsInCurrentGang();
/// What a street gang and a grown-up one bring this person in a usual year.
float ExpectedIncome(ecs::Entity person);

std::vector<ecs::Entity> Squad();

} // namespace Gangs
