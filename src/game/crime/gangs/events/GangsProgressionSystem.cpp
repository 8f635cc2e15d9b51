/*
 * Once a year moves each ordinary gang's authority and notoriety by random amounts, then shuffles
 * the gangs and lets neighbours in that order contest territory. Run does nothing unless a
 * NextWorldDateIteration entity exists.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/model/WorldDateModule.h"

using namespace Components;

namespace {

/// Year by year the ordinary gangs gain and lose face, and rivals of one size push at each other's streets. Clubs stay
/// as they are.
class GangsProgressionSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<OrdinaryGangComponent>> _gangs{this};

public:
    void Run() override {
        if (_years.Empty()) return;
        std::vector<Gang> gangs;
        for (ecs::Entity entity : _gangs) {
            const Gang& gang = gangs.emplace_back(entity);
            gang.AddAuthority(GangsCommonSettings::Get().AuthorityChangingPerYearRange.GetRandom());
            gang.AddNotoriety(GangsCommonSettings::Get().NotorietyChangingPerYearRange.GetRandom());
        }
        gangs = ShuffleExtension::Shuffle(gangs);
        // Pairs do not overlap, so a gang meets at most one rival a year. With five gangs the last
        // one sits out.
        for (std::size_t i = 0; i + 1 < gangs.size(); i += 2) Push(gangs[i], gangs[i + 1]);
    }

private:
    static void Push(const Gang& first, const Gang& second) {
        const float c = first.Zone(), d = second.Zone();
        if (c + d <= 0.1f || std::abs(c - d) > 0.1f) return;
        // Equal zones give the first gang 0.02. Zones of 0.20 and 0.12 give about -0.016, so the
        // larger first gang loses ground to the second.
        const float gain = (60 / (c + 1) + 2 - 60 / (d + 1)) / 100;
        first.AddZone(gain);
        second.AddZone(-gain);
    }
};
REGISTER_SYSTEM(GangsProgressionSystem);

} // namespace
