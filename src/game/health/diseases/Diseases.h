#pragma once

#include "engine/ecs/World.h"
#include "game/health/diseases/DiseaseSettings.h"

class Person;

/// Requests on the entity of a person, served in the next frame. A second one replaces the first.
namespace Components {

/// Falls ill with what this one is: somebody else's illness can be handed over as it is, and stays theirs.
struct DiseaseRequest {
    std::shared_ptr<::Disease> Disease;
};
struct DiseaseFromSettingRequest {
    ::DiseaseSettings DiseaseSettings;
};
/// Only the character is ever cured. Whoever asks for it tells the player; see `Diseases::Cure`.
struct HealingRequest {
    std::shared_ptr<::Disease> Disease;
};
struct MultiHealingRequest {
    std::vector<std::shared_ptr<::Disease>> Diseases;
};

} // namespace Components

/// Nobody else changes a list of diseases.
namespace Diseases {

using List = std::vector<std::shared_ptr<Disease>>;

const DiseaseSettings& KindOf(const Disease& disease);
/// A new case of the kind, which nobody has yet.
std::shared_ptr<Disease> CaseOf(const DiseaseSettings& kind);
/// What somebody has of one class, in their order.
List Held(const Person& person, DiseaseSettings::DiseasesType type);
/// In percent for one year.
float DeathChanceFromDisease(const Character& character);

/// Asks for an illness of the kind with this id. An unknown id asks for nothing.
void Infect(ecs::Entity person, std::string_view kindId);
/// Asks for these cures too, beside those that wait already.
void Cure(ecs::Entity character, const List& diseases);
bool IsBeingCured(ecs::Entity character, const std::shared_ptr<Disease>& disease);
/// At once and without a trace: nothing is given back, and nothing returns.
void RemoveAll(Person& person);
/// Changes the order for good, so that another look finds other things first.
void Reorder(Person& person);

} // namespace Diseases
