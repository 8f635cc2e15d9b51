#pragma once

#include "engine/ecs/World.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"

class Npc;

struct StartDynastySettings : Settings::Base {
    FIELDS(StartDynastySettings, _localizedText)
    LocalizedText _localizedText{"life/StartDynasty"};

    static std::string Text(std::string_view key) {
        return LocalizationProvider::GetRandom(SettingsProvider::Get<StartDynastySettings>()._localizedText, key);
    }
};

/// Whether the character has a child or a step-child.
bool HasHeir(ecs::World& world);

namespace Components {

/// Offers to go on as one of the character's children.
struct InitStartDynastyInteraction {
    std::shared_ptr<::Npc> Npc; ///< the child; none lets the player choose
    std::string PopupQueueId;   ///< an open one; it is completed by the succession, and left open by a refusal
};

/// On the child whom the player has chosen for good.
struct SuccessionRequest {};

} // namespace Components

namespace Messages {

/// The player has left the offer, and is who they were.
struct StartDynastyActivityClosed : ClassMessage {};

} // namespace Messages
