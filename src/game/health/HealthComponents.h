#pragma once

#include "game/model/WorldDate.h"

#include <string>

ENUM(DeathType, None, Random, Disease, Fight, Old, Story, Suicide, WitchDoctor, Acupuncture, Homeopathy, Chiropractor,
     Hydrotherapy, Hirudotherapy, Hitman, Murder, Drug, PrisonRiot, StreetRacing)
ENUM(SurgeonLevel, Medium, High, Expert)
ENUM(PlasticSurgeryType, Botox, BrazillianButtLift, BreastAugmentation, EyelidSurgery, FaceLift, GenderReassignment,
     Liposuction, NoseJob, TummyTuck, PenisEnlargementSurgery)

namespace Components {

/// On every person. Tells what somebody dies of when their health runs out.
struct HealthComponent {
    bool HidePopup = false;
    ::DeathType DeathType = ::DeathType::None;
    std::string CauseDeathText;
    bool UseDeathText = false; ///< `CauseDeathText` is what the notice says
};
/// This person is to die.
struct KillRequest {};

struct DrugAddictionComponent {
    FIELDS(DrugAddictionComponent, AddictionProgress)
    float AddictionProgress = 0;
};
struct SexualAddictionComponent {
    FIELDS(SexualAddictionComponent, AddictionLevel, HasAddiction)
    float AddictionLevel = 0;
    bool HasAddiction = false;
};
struct AlcoholAddictionComponent {
    FIELDS(AlcoholAddictionComponent, AddictionLevel, HasAddiction)
    float AddictionLevel = 0;
    bool HasAddiction = false;
};

/// An NPC who operates, on one kind of thing.
struct PlasticSurgeonComponent {
    std::int32_t OperationsCount = 0;
    std::int32_t SuccessOperationsCount = 0;
    SurgeonLevel Level = SurgeonLevel::Medium;
    PlasticSurgeryType Type = PlasticSurgeryType::Botox;
    WorldDate DateCreated;
};
struct SpermDonorComponent {};

} // namespace Components
