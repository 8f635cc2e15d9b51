/*
 * Lets the passing of years wear on relationships and parts lovers who no longer fit. Both systems
 * walk the NPCs when a NextWorldDateIteration is present: one parts lovers of low sympathy, counts
 * the bad years of friends and moves sympathy and relationship by shares of the way to a target,
 * the other parts lovers who were not spoken to for too long. A change of the character's
 * orientation or gender is handled apart from the years. Both systems read the tracker's events
 * from the back, so they rely on the newest standing last.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/RelationshipProccessingSettings.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexEvents.h"

using namespace Components;

namespace {

/// What the years do to relationships while the player does nothing about them.
class RelationshipProcessing : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, CharacterSexualChanging>> _changed{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

    /// Shares of the way that are gone in a year.
    static constexpr float Cooling = 0.05f, Mending = 0.1f, FlirtCooling = 0.18f;

public:
    // The changed characters come before the test for a new year, so that lovers who no longer
    // match part in the same run and not at the next turn of the year.
    void Run() override {
        for (ecs::Entity entity : _changed) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            if (character.IsPrisoner()) return;
            DropLovers(character);
        }
        if (_years.Empty() || _characters.Empty()) return;
        for (ecs::Entity entity : _npcs) PassYear(*entity.At<NpcComponent>().Npc);
    }

private:
    static const RelationshipProccessingSettings& Values() {
        return SettingsProvider::Get<RelationshipProccessingSettings>();
    }

    // Passes None as the type to part to, while the yearly partings leave that argument to its
    // default.
    void DropLovers(const Character& character) {
        for (ecs::Entity entity : _npcs) {
            Npc& npc = *entity.At<NpcComponent>().Npc;
            if (npc.PersonalRelationship() == PersonalRelationshipType::Lover && !character.BothConnect(npc))
                Couple::Part(npc, PersonalRelationshipType::None);
        }
    }

    // Parting comes first, so that Drift looks up its band by the type of relationship the NPC has
    // afterwards.
    void PassYear(Npc& npc) {
        if (npc.PersonalRelationship() == PersonalRelationshipType::Lover &&
            Feelings::Sympathy(npc).Value() < static_cast<float>(Values()._sympatyLoverCheck))
            Couple::Part(npc);
        if (npc.IsFriend()) {
            // Counts bad years in a row: a year at or above the limit sets the count back to 0.
            // Two bad years, a good one and a bad one give 1, 2, 0, 1.
            bool holds = Feelings::Relationship(npc).Value() >= static_cast<float>(Values()._relationshipToUnFreind);
            npc.UnFriendYearsCount = holds ? 0 : npc.UnFriendYearsCount + 1;
        }
        auto events = _tracker->EventsWithNpc(npc.Id);
        // An NPC without a tracked event neither cools nor drifts, and back() below needs a list
        // that is not empty.
        if (events.empty()) return;
        CoolFlirt(npc);
        int years = WorldDateModule::CurrentDate().TotalYears() - events.back().WorldDate.TotalYears();
        Drift(npc, years < Values()._yearToCheck);
    }

    static void CoolFlirt(Npc& npc) {
        auto yearsSince = [](WorldDate date) { return (WorldDateModule::CurrentDate() - date).TotalYears(); };
        FlirtProgress& flirt = npc.FlirtProgress;
        if (flirt.FlirtResult < 0 && yearsSince(flirt.FlirtResultWorldDate) >= 1) flirt.Reset();
        // The date is optional, so it is tested before it is read. A share of 0.18 towards 0 takes
        // a sympathy of 50 down to 41.
        if (flirt.LastFlirtWorldDate && yearsSince(*flirt.LastFlirtWorldDate) < Values()._yearToFlirt)
            Feelings::Sympathy(npc).OffsetToTarget(0, FlirtCooling, OffsetToTargetMode::Down);
    }

    // Two cases move the value: recent contact above the band, and long silence below it. With a
    // band of 20 to 60, a recent 80 loses 5% of the 20 in excess and becomes 79, while a neglected
    // 0 gains 10% of the missing 20 and becomes 2. Within the band nothing happens.
    static void Drift(const Npc& npc, bool isRecent) {
        const Range band = Values().BandOf(npc.PersonalRelationship(), npc.FamilyRelationship);
        const auto floor = static_cast<float>(band.Min), ceiling = static_cast<float>(band.Max);
        Parameter& relationship = Feelings::Relationship(npc);
        if (isRecent && relationship.Value() > ceiling)
            relationship.OffsetToTarget(ceiling, Cooling, OffsetToTargetMode::DoubleSide);
        else if (!isRecent && relationship.Value() < floor)
            relationship.OffsetToTarget(floor, Mending, OffsetToTargetMode::DoubleSide);
    }
};
REGISTER_SYSTEM(RelationshipProcessing);

struct LeaveLoverSettings : Settings::Base {
    FIELDS(LeaveLoverSettings, _yearsToLeave)
    std::int32_t _yearsToLeave = 5; ///< since the last word
};
REGISTER_SETTINGS(LeaveLoverSettings);

/// A lover who hears nothing for years is an ex, and nobody says so.
class LeaveLoverSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity entity : _npcs) {
            Npc& npc = *entity.At<NpcComponent>().Npc;
            if (npc.PersonalRelationship() != PersonalRelationshipType::Lover) continue;
            auto last = LastCommunication(npc);
            // A lover with no recorded communication is kept, since there is no date to count
            // from. With the default of 5, a silence of 4 years is still forgiven and one of 5 is
            // not.
            if (last && (WorldDateModule::CurrentDate() - *last).TotalYears() >=
                            SettingsProvider::Get<LeaveLoverSettings>()._yearsToLeave)
                Couple::Part(npc);
        }
    }

private:
    std::optional<WorldDate> LastCommunication(const Npc& npc) const {
        auto events = _tracker->EventsWithNpc(npc.Id);
        // Walks from the newest event to the oldest and stops at the first communication. The
        // index is unsigned, so it is tested before it is lowered, which also covers an empty
        // list.
        for (std::size_t i = events.size(); i-- > 0;)
            if (events[i].Has({TrackPairKey::LifeEventType, LifeEventType::NpcCommunication}))
                return events[i].WorldDate;
        return {};
    }
};
REGISTER_SYSTEM(LeaveLoverSystem);

} // namespace
