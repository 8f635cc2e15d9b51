#pragma once

#include "game/model/PersonKinds.h"
#include "game/ui/popups/InfoElements.h"
#include "game/ui/popups/Popup.h"

class Npc;

/// Greets a newborn; an input asks for the name of one's own child.
struct BornPopup : Popup {
    std::shared_ptr<::Npc> Npc; ///< none for the character
    std::string HeaderText;
    std::string ContentText;
    Genders Gender = Genders::Male;
    std::vector<::InputFieldSettings> InputFieldSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
};
