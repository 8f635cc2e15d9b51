#pragma once

#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/stories/effects/StorySubjects.h"

/// Somebody who can take part in a story.
struct StoryPerson {
    ecs::Entity Entity;
    std::shared_ptr<::Npc> Npc;
};
using StoryPeople = std::vector<StoryPerson>;

/// The character and their world as stories see them. It is made for one request, and works out what takes a search
/// only once, however many stories ask.
class CharacterParametersProvider {
public:
    CharacterParametersProvider(ecs::Entity character, ::Tracker& tracker);

    ecs::World& World;
    const ecs::Entity Entity;
    ::Character& Character;
    ::Tracker& Tracker;
    /// The living, without those who were made for one use; in the world's order.
    const StoryPeople Npcs;
    /// Those that belong to the character.
    const std::vector<StoryDog> Dogs;

    /// Those with one of these ids, in the world's order.
    StoryPeople NpcsAmong(const std::vector<std::string>& ids) const;
    float Money() const;
    /// From 0 to 100, things included.
    float Wealth();
    /// None without a main occupation.
    std::optional<float> Popularity();
    bool HasPartTimeJob() const;
    /// Whether the character is in this state, or has lately been through this.
    bool Has(StoryFlag flag);

    /// What the close partner has not forgiven yet; none when there is nothing.
    Cheating* OpenCheating() const;
    /// What an answered story leaves in the tracker to end this flag; none for flags that don't end so.
    static std::optional<StoryParameter> MarkerOf(StoryFlag flag);

private:
    bool WorkOut(StoryFlag flag) const;
    bool IsAfter(NpcCommunicationType ending, Initiator by, StoryFlag flag) const;
    bool IsAfterPromotion() const;
    bool IsAfterChangedGender() const;

    std::optional<float> _wealth, _popularity;
    std::map<StoryFlag, bool> _flags;
};
