#pragma once

#include "game/model/person/PersonKinds.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

class Character;
class Npc;

/// Greets a newborn; an input asks for the name of one's own child.
struct BornPopup : Popup {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character; ///< instead of an NPC when it is the player who is born
    std::string HeaderText;
    std::string ContentText;
    Genders Gender = Genders::Male;
    std::vector<::InputFieldSettings> InputFieldSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
};
