/*
 * Once a year this gives every living body some health back, takes some from a character under
 * full stress, and then draws who dies. DeathChance turns age and health into a percentage from
 * the configured table, and the yearly system compares that with a random number. Whoever loses
 * the draw gets a cause in HealthComponent and a KillRequest; the death itself is not carried out
 * here. The years of grace live in one shared State, filled from the save and counted down before
 * each yearly draw.
 */
#include "game/health/HealthSystem.h"

#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/health/HealthComponents.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/LifeSaveData.h"
#include "game/save/SaveEvents.h"
#include "game/services/ServerConfig.h"

#include <algorithm>
#include <functional>

using namespace Components;

namespace HealthSystem {

namespace {
struct State {
    int RandomDeathDisableYears = 0;
};
} // namespace

int RandomDeathDisableYears() { return engine::Single<State>().RandomDeathDisableYears; }
void SetRandomDeathDisableYears(int years) { engine::Single<State>().RandomDeathDisableYears = years; }

// Adds up the increments of all the age rows lived through, then the base chance of the health
// band in the row the age falls in. With rows up to 20 at 0.1 a year and up to 50 at 0.2, somebody
// of 30 gets 20 * 0.1 + 10 * 0.2 = 4, plus the band's base.
float DeathChance(float age, float health) {
    if (RandomDeathDisableYears() > 0) return 0;
    const auto& list = ServerConfig::Instance().Data.Config.DeathChancesList;
    std::vector<std::reference_wrapper<const DeathChances>> rows(list.begin(), list.end());
    // The loop takes each row's lower bound from the row before it, so the rows must go up by
    // MaxAge. References are sorted, which leaves the shared config in its own order.
    std::stable_sort(rows.begin(), rows.end(),
                     [](const DeathChances& a, const DeathChances& b) { return a.MaxAge < b.MaxAge; });
    float sum = 0, low = 0;
    for (const DeathChances& row : rows) {
        float high = static_cast<float>(row.MaxAge);
        // An age equal to MaxAge still belongs to this row. A row that is passed adds its full
        // span but none of its health bands.
        if (age < low || age > high) {
            sum += row.Increment * (high - low);
            low = high;
            continue;
        }
        // The bands are read in stored order, each starting where the last ended, and the first
        // match wins. Health above the last band adds no base chance.
        float from = 0;
        for (const DeathChanceFromHealthRange& band : row.DeathChanceFromHealthRangesList) {
            if (health >= from && health <= band.MaxHealth) {
                sum += band.BaseChance;
                break;
            }
            from = band.MaxHealth;
        }
        return sum + row.Increment * (age - low);
    }
    // Older than every row: the increments stop growing, and no health band counts.
    return sum;
}

} // namespace HealthSystem

namespace {

// From OldAge on a drawn death is called old age; below SafeAge a character can be drawn only
// because of a disease.
constexpr int OldAge = 70, SafeAge = 25;

/// The yearly clock of every body: a little recovery, what stress does, and the draw who dies.
class YearlyHealth : public ecs::System {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent, HealthComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<CharacterComponent, HealthComponent>> _characters{this};

public:
    // The loaded years of grace are set first, so that a year beginning in the same run counts
    // down from them. Old causes are cleared before HealthLoss may write new ones, and recovery
    // comes before the draw, which therefore sees the recovered health.
    void Run() override {
        for (ecs::Entity loaded : _loaded)
            if (auto* life = loaded.At<SaveDataLoaded>().Get<Save::LifeSaveData>())
                HealthSystem::SetRandomDeathDisableYears(life->RandomDeathDisableYears);
        if (_years.Empty()) return;
        // This may go below zero, which DeathChance treats just like zero.
        HealthSystem::SetRandomDeathDisableYears(HealthSystem::RandomDeathDisableYears() - 1);
        ForgetOldCauses();
        HealthRecovery();
        HealthLoss();
    }

private:
    /// What somebody nearly died of years ago is not what they die of now.
    void ForgetOldCauses() {
        auto forget = [](ecs::Entity entity, Person& person) {
            // With a death pending or health used up, the cause is still needed and stays.
            if (!entity.Has<KillRequest>() && person.Parameters->Get(ParameterType::Health)->Value() > 0)
                entity.At<HealthComponent>() = {};
        };
        for (ecs::Entity entity : _characters) forget(entity, *entity.At<CharacterComponent>().Character);
        for (ecs::Entity entity : _npcs) forget(entity, *entity.At<NpcComponent>().Npc);
    }

    void HealthRecovery() {
        auto recover = [](Person& person) {
            person.Parameters->Get(ParameterType::Health)->Inc(engine::Single<engine::Random>().Real(1, 5));
        };
        for (ecs::Entity entity : _characters) recover(*entity.At<CharacterComponent>().Character);
        for (ecs::Entity entity : _npcs) recover(*entity.At<NpcComponent>().Npc);
    }

    void HealthLoss() {
        for (ecs::Entity entity : _characters) {
            Character& character = *entity.At<CharacterComponent>().Character;
            Parameter& health = *character.Parameters->Get(ParameterType::Health);
            // Read before stress takes its share, so this year's loss does not raise this year's
            // chance.
            float before = health.Value();
            if (character.Parameters->Get(ParameterType::Stress)->Value() >= 100) {
                // The cause is noted along with the loss, even if the draw below spares the
                // character. ForgetOldCauses clears it a year later if health is still above zero.
                auto& cause = entity.At<HealthComponent>();
                cause.DeathType = DeathType::Random;
                cause.UseDeathText = false;
                health.Dec(10);
            }
            int age = character.AgeInYears();
            float chance = age < SafeAge ? 0 : HealthSystem::DeathChance(static_cast<float>(age), before);
            // Disease is added outside DeathChance, so neither youth nor the years of grace hold
            // it back.
            chance += Diseases::DeathChanceFromDisease(character);
            // Replaces the whole sum, disease included; -1 is below any number Draw can roll.
            if (SettingsProvider::Get<CommonSettings>().ZeroDeathChance) chance = -1;
            Draw(entity, age, chance);
        }
        // For others there is no stress, no disease and no safe age: the table alone decides.
        for (ecs::Entity entity : _npcs) {
            const Person& npc = *entity.At<NpcComponent>().Npc;
            int age = npc.AgeInYears();
            Draw(entity, age,
                 HealthSystem::DeathChance(static_cast<float>(age),
                                           npc.Parameters->Get(ParameterType::Health)->Value()));
        }
    }

    static void Draw(ecs::Entity entity, int age, float chance) {
        // The roll starts at 1, so a chance below 1 never kills. A chance of 3.5 kills on 1, 2 or
        // 3.
        if (chance < static_cast<float>(engine::Single<engine::Random>().Whole(1, 101))) return;
        auto& cause = entity.At<HealthComponent>();
        cause.DeathType = age < OldAge ? DeathType::Random : DeathType::Old;
        cause.UseDeathText = false;
        entity.Put(KillRequest{});
    }
};
REGISTER_SYSTEM_AS(YearlyHealth, "HealthSystem");

} // namespace
