/*
 * Reads an employer's level and wealth against the settings to tell whether a position is gone and
 * whether pay can rise.
 */
#include "game/career/jobs/Employers.h"

#include "game/core/SettingsProvider.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/StatusLevels.h"

bool Employers::HasClosed(const PositionConfiguration& position,
                          const Components::OrganizationStatusComponent& status) {
    if (status.StatusLevel() >= status.PreviousStatusLevel) return false;
    const auto& levels = SettingsProvider::Get<StatusLevelsSettings>();
    auto start = levels.GetStartPositionByStatusLevel(status.PreviousStatusLevel);
    // The position goes if its ladder begins where the former level started; a level without such
    // a start closes nothing.
    return start && start == SettingsProvider::Get<PositionsSettings>().GetFirstChainPosition(position);
}

bool Employers::CanRaiseSalaries(const Components::OrganizationStatusComponent& status) {
    const auto& levels = SettingsProvider::Get<StatusLevelsSettings>().StatusLevels;
    auto level = static_cast<std::size_t>(status.StatusLevel());
    // With levels ending at 100 and 300, an employer on level 1 must own more than 200; level 0
    // counts from 0.
    float upper = levels.at(level).WealthAmount, lower = level > 0 ? levels[level - 1].WealthAmount : 0;
    return status.CurrentWealth > lower + (upper - lower) * 0.5f;
}
