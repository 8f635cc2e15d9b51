#pragma once

#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"

namespace CharacterUtils {

/// How popular the character is at work or school, from 0 to 100: colleagues and looks decide.
float CalculateOccupationPopularity(const std::vector<std::shared_ptr<Npc>>& npcs, const Character& character,
                                    float startPopularity);
/// "Mum" and "Dad"; everybody else goes by `name`.
std::string NameAtHome(FamilyRelationshipType tie, Genders gender, std::string name);
/// The last names that a couple can choose from.
std::vector<std::string> GetLastNames(const Person& person1, const Person& person2);

} // namespace CharacterUtils

namespace CommonUtils {

/// All that is known of what an NPC is, for reports of handled errors.
std::string CreateNpcInfo(const Character& character, const Npc& npc, const std::vector<std::string>& componentTypes);

} // namespace CommonUtils
