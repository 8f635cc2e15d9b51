#pragma once

#include "game/crime/gangs/GangActivity.h"

/// What needs a squad: its button is locked without one.
class SquadActivity : public GangActivity {
public:
    using GangActivity::GangActivity;

protected:
    std::string WhyLocked(Type type) const override {
        return Gangs::Squad().empty() ? Gangs::Word("no_squad") : GangActivity::WhyLocked(type);
    }
    /// Who is chosen becomes the visit's companion.
    static std::shared_ptr<DropdownSettings<>> SquadDropdown(std::string title) {
        std::vector<Company> squad;
        for (ecs::Entity member : Gangs::Squad()) squad.push_back({member});
        return DropdownOf(std::move(title), squad, [](const Company& member) {
            return member.Entity.At<Components::NpcComponent>().Npc->FullName();
        });
    }
};
