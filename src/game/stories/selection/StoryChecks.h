#pragma once

#include "game/stories/selection/CharacterParametersProvider.h"

/// Whether a story's conditions hold.
namespace StoryChecks {

/// All but gender, sexuality and age, by which the index has chosen already.
bool CheckCharacterConditions(CharacterParametersProvider& character, const CharacterConditionsSettings& conditions);
/// The id of the car or home that fulfils the condition; empty when there is none, or none is asked for.
std::string ChooseAsset(const CharacterParametersProvider& character, const Stories::AssetsCheckSettings& check);
bool CheckNpcConditions(const CharacterParametersProvider& character, const StoryPerson& npc,
                        const NpcConditionsSettings& conditions);
/// Only what they are to me.
bool CheckNpcTie(const Npc& npc, const NpcConditionsSettings& conditions);

} // namespace StoryChecks
