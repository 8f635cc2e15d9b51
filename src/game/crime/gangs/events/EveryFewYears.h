#pragma once

#include "game/crime/gangs/GangActivity.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/ui/facade/ThisLife.h"

#include <map>
#include <typeindex>

/// What comes to a free member by itself. The years are counted in and out of a gang, and are not saved: the first
/// year after a start always brings it.
class EveryFewYears : public GangActivity {
public:
    EveryFewYears() : GangActivity(std::set<Type>()) {}

    void Run() override {
        GangActivity::Run();
        if (!_newWorlds.Empty()) YearsToNextEvent() = YearsBetween();
        if (_years.Empty() || _characters.Empty()) return;
        EachYear();
        if (--YearsToNextEvent() >= 1) return;
        YearsToNextEvent() = YearsBetween();
        const Membership me(_characters.First());
        if (me && !CurrentCharacter()->IsPrisoner() && !Death::IsDying(_characters.First())) Come(me);
    }

protected:
    virtual int YearsBetween() const = 0;
    virtual void EachYear() {}
    virtual void Come(const Membership& me) = 0;

private:
    Steps Doing(Visit&, const Membership&) final { return {}; }
    int& YearsToNextEvent() const { return OfThisLife<std::map<std::type_index, int>>()[typeid(*this)]; }

    ecs::Filter<ecs::Inc<Components::NewWorldCreated>> _newWorlds{this};
    ecs::Filter<ecs::Inc<Components::NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _characters{this};
};
