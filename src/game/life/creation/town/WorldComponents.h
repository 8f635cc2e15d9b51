#pragma once

#include "engine/OrderedMap.h"
#include "game/model/WorldEvents.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"

#include <map>

// A life is played in one world. Its id is in every component that belongs to it; who creates things for a world
// destroys them by that id.

namespace Components {

/// The world itself. There is at most one.
struct WorldComponent {
    std::string Id;
};
struct LocationComponent {
    std::string WorldId;
    std::shared_ptr<::Location> Location;
};

// ---- requests, each on an entity of its own unless it says otherwise

/// Begin a new life in a new world.
struct NewWorldRequest {};
/// On any entity: it goes at the end of this run.
struct ToDestroyRequest {};
/// On the world: put new things on sale.
struct GenerateAssetsRequest {};
/// The player's choices for the next new life.
struct CharacterOverrides {
    std::string FirstName, LastName;
    Genders Gender = Genders::Male;
    ::Race Race = ::Race::European;
    std::map<ParameterType, float> Parameters;
    std::shared_ptr<IAppearanceState> AppearanceState;
};
/// The new life begins with the tutorial.
struct TutorialRequest {};
/// On a newborn character.
struct BornHandleRequest {};
struct GeneratePartTimeVacanciesRequest {
    std::string WorldId;
};
/// Drop employers for whom nobody works.
struct RemoveUnusedOrganizationsRequest {
    std::string WorldId;
};
/// Offer these jobs.
struct GenerateVacanciesRequest {
    std::vector<std::shared_ptr<SimpleWorkService>> Services;
};

// ---- who must stay, on NPCs

/// A story holds this NPC.
struct StoryNpc {};
struct ParticipantCivilProcedure {};
/// From the strip club; stays for as long as it is visited.
struct StripNpcComponent {};

// ---- a dynasty goes on

/// On the NPC who becomes the character, who is made already.
struct ConvertToCharacterRequest {
    std::shared_ptr<::Character> Character;
    bool Finished = false;
};
/// On the character who becomes an NPC.
struct ConvertToNpcRequest {
    std::shared_ptr<::Npc> Npc;
    bool Finished = false;
};

/// On a person: be in this part of the world.
struct ChangeSubLocationRequest {
    ::SubLocationType SubLocationType = ::SubLocationType::World;
};

} // namespace Components

namespace Components::Events {

/// In the frame in which a world ends.
struct WorldDestroyed {
    std::string Id;
};
/// On the heir.
struct DynastyStarted {};
/// On a person whose part of the world was just set.
struct SubLocationChangedEvent {
    ::SubLocationType CurrentSubLocationType = ::SubLocationType::World;
};
/// On an entity of its own, until it is told.
struct StepFamilyCreated {};

} // namespace Components::Events
