/*
 * Remembers which careers have been taken to their highest position and turns that into five
 * goals. The event state starts with an unfinished entry for each career type except None; Apply
 * marks the entry named by an incoming VipCareerMaxPositionEvent, and Goals asks Topped whether
 * one career out of each group is marked. The marks stay until ClearCounters builds a new list.
 */
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/occupation/PositionConfiguration.h"

using namespace Components;

struct WeeklyEventCareerist : WeeklyEventClass {
    struct VipCareerIsFinished {
        FIELDS(VipCareerIsFinished, VipCareerType, Finished)
        ::VipCareerType VipCareerType = ::VipCareerType::None;
        bool Finished = false;
    };
    FIELDS_OF(WeeklyEventCareerist, WeeklyEventClass, VipCareerList)
    std::vector<VipCareerIsFinished> VipCareerList = GetNewList();

    // None is left out, so a top position whose configuration names no such career matches no
    // entry and changes nothing.
    static std::vector<VipCareerIsFinished> GetNewList() {
        std::vector<VipCareerIsFinished> careers;
        for (VipCareerType career : reflect::ValuesOf<VipCareerType>())
            if (career != VipCareerType::None) careers.push_back({career});
        return careers;
    }
    bool Topped(const std::set<VipCareerType>& anyOf) const {
        return std::ranges::any_of(
            VipCareerList, [&](const auto& entry) { return entry.Finished && anyOf.contains(entry.VipCareerType); });
    }

    // Apply marks existing entries and adds none, which is why a reset has to rebuild the list
    // instead of emptying it.
    void Apply(ecs::Entity step) override {
        if (const auto* top = Take<VipCareerMaxPositionEvent>(step))
            for (VipCareerIsFinished& entry : VipCareerList)
                entry.Finished |= entry.VipCareerType == top->PositionConfiguration.Get()->VipCareerType;
    }
    void ClearCounters() override { VipCareerList = GetNewList(); }
};

/// The top of five kinds of career, in as many lives as it takes.
struct CareeristEventSettings : WeeklyEventKind<CareeristEventSettings, WeeklyEventCareerist> {
    std::vector<Goal> Goals(WeeklyEventCareerist& so, ecs::Entity) const {
        using enum VipCareerType;
        // One finished career is enough for its group: after Navy alone, "army" is reached and the
        // other four goals are as before.
        return {{"celebrity", so.Topped({Actor, Model, Musician})},
                {"army", so.Topped({Army, Navy, AirForce})},
                {"mafia", so.Topped({Yakuza, Triad, SicilianMafia, LatinMafia})},
                {"politics", so.Topped({Politician})},
                {"protecting", so.Topped({FBI, Police, Firefighter})}};
    }
};

REGISTER_TYPE(WeeklyEventCareerist);
REGISTER_TYPE(CareeristEventSettings);
