#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

ENUM(EncounterBonusType, Parameter, Item, Npc)
ENUM(EncounterBonusOperationType, Add, Subtract)
ENUM(EncounterBonusGrade, Small, Medium, Big, VeryBig, Maximum)
/// Whose parameter; `Npc` is every companion.
ENUM(EncounterBonusSubject, Character, Npc, Camp)

/// One change that an encounter makes.
struct EncounterBonus {
    FIELDS(EncounterBonus, Type, OperationType, Grade, Subject, CharacterParameter, NpcParameter, CampParameter,
           ItemType, RandomItem, RandomNpc, ProfessionTypes)
    EncounterBonusType Type{};
    EncounterBonusOperationType OperationType{};
    EncounterBonusGrade Grade{};
    EncounterBonusSubject Subject{};
    CharacterParameterType CharacterParameter{};
    NpcParameterType NpcParameter{};
    CampParameterType CampParameter{};
    Adventure::ItemType ItemType{};
    bool RandomItem = false; ///< any item instead of `ItemType`
    bool RandomNpc = false;  ///< an ordinary survivor instead of a specialist
    std::vector<NpcProfessionType> ProfessionTypes;
};
/// A copy that a rule may change before it is applied.
using EncounterBonusApplied = EncounterBonus;

/// One way in which an encounter can end.
struct ResultToChanceDependency {
    FIELDS(ResultToChanceDependency, Tone, Chance, Bonuses)
    Adventure::Tone Tone{};
    FloatRange Chance;
    std::vector<EncounterBonus> Bonuses;
};

struct EncounterParameterBonusPreset {
    FIELDS(EncounterParameterBonusPreset, Type, Grade, Value)
    EncounterBonusOperationType Type{};
    EncounterBonusGrade Grade{};
    float Value = 0;
};

struct BonusesSettings : IslandSettings<BonusesSettings> {
    FIELDS(BonusesSettings, ParameterBonuses)
    std::vector<EncounterParameterBonusPreset> ParameterBonuses;

    /// With its sign.
    float GetParameterBonusValue(EncounterBonusOperationType operationType, EncounterBonusGrade grade) const;
    void Check(ContentFaults& faults) const;
};

/// Parameters change at once. Items and survivors come and go later in the frame, so that a result can still list them.
namespace BonusUtils {

/// Never found by chance.
inline constexpr ItemType QUEST_ITEMS[] = {ItemType::RadioSet};

void ApplyBonus(const EncounterBonus& bonus);
void ApplyParameterBonus(EncounterBonusOperationType operation, EncounterBonusGrade grade,
                         EncounterBonusSubject subject, CharacterParameterType characterParameter,
                         NpcParameterType npcParameter, CampParameterType campParameter);
void ApplyItemBonus(EncounterBonusOperationType operation, bool randomItem, ItemType itemType);
void ApplyNpcBonus(EncounterBonusOperationType operation, bool random,
                   const std::vector<NpcProfessionType>& professionTypes);

/// Whether there is something for it to take.
bool IsBonusAvailable(const EncounterBonus& bonus);
bool CanSubtractNpc();
bool CanSubtractSpecNpc(const std::vector<NpcProfessionType>& professions);

} // namespace BonusUtils

} // namespace Adventure
