#pragma once

#include "engine/ui/Controls.h"

class Character;
class Npc;

/// Lets a tester say what somebody is to the character. Romance is offered only between two who may court, and family
/// ties only where there is none.
class CheatMenu : public ui::View {
public:
    void SetPersons(std::shared_ptr<Npc> npc, std::shared_ptr<Character> character);

private:
    void FillOptions();
    void OnChoose(const std::string& option);

    ui::Dropdown _dropdownRelationType{this, "dropdown"};
    std::shared_ptr<Npc> _npc;
    std::shared_ptr<Character> _character;
};
