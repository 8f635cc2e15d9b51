#pragma once

#include "engine/ui/Controls.h"
#include "game/core/SettingsProvider.h"
#include "game/health/HealthComponents.h"

/// What is said when somebody dies of this. Keys of common texts; one is drawn.
struct DeathTexts {
    FIELDS(DeathTexts, DeathType, Text)
    ::DeathType DeathType = ::DeathType::None;
    std::vector<std::string> Text;
};

struct DeathSettings : Settings::Base {
    FIELDS(DeathSettings, NpcDeadIcon, CharacterDeadIcon, _characterAgeForParentDeath, _kidAgeForDeath,
           _siblingAgeGorDeath, CharacterTexts, NpcTexts, NpcAgelogs)
    ui::Sprite NpcDeadIcon, CharacterDeadIcon;
    std::int32_t _characterAgeForParentDeath = 18;               ///< an orphan below it gets a new family
    std::int32_t _kidAgeForDeath = 18, _siblingAgeGorDeath = 18; ///< below it they get well again

    int CharacterAgeForParentDeath() const { return _characterAgeForParentDeath; }
    int KidAgeForDeath() const { return _kidAgeForDeath; }
    int SiblingAgeGorDeath() const { return _siblingAgeGorDeath; }

    std::vector<DeathTexts> CharacterTexts; ///< shown as they are
    std::vector<DeathTexts> NpcTexts;       ///< with tags about the dead
    std::vector<DeathTexts> NpcAgelogs; ///< lines for the diary: {0} is the full name, for `Suicide` the relationship

    /// In the words of one of the lists above; empty when it has none. A key may have words of its own for some of the
    /// dead ("death/agelog/Old/Enemy"): the first of the voices that has any speaks.
    static std::string Draw(const std::vector<DeathTexts>& texts, DeathType type,
                            const std::vector<std::string>& voices = {});
};
