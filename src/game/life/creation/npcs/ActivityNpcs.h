#pragma once

#include "game/core/Range.h"
#include "game/model/person/Person.h"

struct SurgerySettings;

// People whom an activity needs and who did not exist before. It posts the request on an entity of its own; by the
// next frame there is an NPC with the marker that stands beside it. Markers are not saved. For a character under age
// nobody comes but the police, a hitman, and an opponent who is under age too.

namespace Components {

struct GenerateNpcForBlindDate {
    std::string WorldId;
};
struct DateNpcComponent {};

struct GeneratePoliceNpc {
    std::string WorldId;
};
struct PoliceNpcComponent {};

/// Marked `StripNpcComponent`, and of the gender that the character is drawn to.
struct GenerateStripNpc {
    std::string WorldId;
    Range AgeRange;
    FloatRange LooksRange;
    Genders Gender = Genders::any;
    ::Sexuality Sexuality = ::Sexuality::Straight;
};

struct GenerateBarNpc {
    std::string WorldId;
    std::int32_t Years = 0;
};
struct BarNpcComponent {};

struct GenerateClubNpc {
    std::string WorldId;
    std::int32_t Years = 0;
};
struct ClubNpcComponent {};

struct GenerateNpcForThreesomeSexRequest {
    std::string WorldId;
    Range AgeRange;
    Genders Gender = Genders::Male;
    ::Sexuality Sexuality = ::Sexuality::Straight;
};
struct GeneratedForThreesomeSexNpcComponent {};

/// A request, whatever its name says.
struct GeneratedNpcForDattingAppComponent {
    std::string WorldId;
    Range AgeRange;
    float Money = 0;
};
struct NpcForDattingAppComponent {};

struct GenerateNpcForLGBTDateRequest {
    std::string WorldId;
    Range AgeRange;
    Genders Gender = Genders::Male;
    ::Sexuality Sexuality = ::Sexuality::Straight;
};
struct LGTBNpcComponent {};

struct GenerateNpcForHookUp {
    std::string WorldId;
};
struct HookUpNpcComponent {};

struct GenerateNpcForDatingRoulette {
    std::string WorldId;
};
struct DatingRouletteNpcComponent {};

/// Nobody to the character yet: that takes a yes.
struct GenerateNpcForParty {
    std::string WorldId;
};
struct PartyNpcComponent {};

struct GenerateHitmanNpc {
    std::string WorldId;
};
struct HitmanComponent {};

/// The opponent is gone with the year, unless they have become an enemy.
struct GenerateNpcForFight {
    std::string WorldId;
    std::string FightId;
};
struct NpcForFightComponent {
    std::string FightId;
};

/// Marked `PlasticSurgeonComponent`. The entity has neither `PersonComponent` nor `ParametersComponent` nor a wallet.
struct GeneratePlasticSurgeonRequest {
    std::string WorldId;
    std::shared_ptr<const SurgerySettings> Settings;
};

/// Each marked `SurrogateComponent`, and younger than the upper end of the range.
struct GenerateSurrogatesRequest {
    std::string WorldId;
    std::int32_t Count = 0;
    Range AgeRange;
};

/// Marked `SpermDonorComponent`; without health and wallet.
struct GenerateSpermDonorRequest {
    std::string WorldId;
    Race DonorRace = Race::European;
    float Smarts = 0, Looks = 0, Fertility = 0;
};

} // namespace Components
