#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/DividedResources.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"

namespace Components {

/// The booster of one parameter: the offer to raise it for a video. There is one for each kind and world.
struct ParameterBoostComponent {
    std::string WorldId;
    ParameterType Type{};
    WorldDate LastView;               ///< when it was last on offer
    std::int32_t YearsToNextView = 0; ///< counted from then
    bool IsActive = false;            ///< on offer now
};

} // namespace Components

struct ParameterBoostSettings : Settings::Base {
    FIELDS(ParameterBoostSettings, BoundaryParameterValue, MaxActiveBoosters, CharacterParameterReward,
           NpcParameterReward, AnimalParameterReward, YearsToNextBoost, ActivityIcon, Text)
    /// Boosters are for what is below it; for stress, above it.
    std::int32_t BoundaryParameterValue = 60;
    std::int32_t MaxActiveBoosters = 2;
    Range CharacterParameterReward{10, 40}, NpcParameterReward{5, 20}, AnimalParameterReward{5, 20};
    Range YearsToNextBoost{2, 6};
    DividedResources<ui::Sprite> ActivityIcon{"✨"};
    LocalizedText Text{"model/ParameterBoost"};
};

namespace Messages {

/// A booster button was pressed beside the parameter of this person or animal.
struct ParameterBooster_OnClick : ClassMessage {
    ParameterBooster_OnClick(ParameterType type, std::string parametersOwnerId)
        : Type(type), ParametersOwnerId(std::move(parametersOwnerId)) {}
    ParameterType Type;
    std::string ParametersOwnerId;
};

// A booster has worked; the bar shows a new value.
struct MainScreen_ParameterChanged : ClassMessage {
    MainScreen_ParameterChanged(std::shared_ptr<::Character> character, ParameterType type)
        : Character(std::move(character)), Type(type) {}
    std::shared_ptr<::Character> Character;
    ParameterType Type;
};
struct NpcScreen_ParameterChanged : ClassMessage {
    NpcScreen_ParameterChanged(std::shared_ptr<::Npc> npc, ParameterType type) : Npc(std::move(npc)), Type(type) {}
    std::shared_ptr<::Npc> Npc;
    ParameterType Type;
};

} // namespace Messages
