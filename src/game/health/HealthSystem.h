#pragma once

/// The yearly chance to die, of everybody.
namespace HealthSystem {

/// While it is above zero nobody dies by chance; each year takes one off. Who went back in time gets some, so that the
/// same death does not strike again at once.
int RandomDeathDisableYears();
void SetRandomDeathDisableYears(int years);

/// In percent for one year, by age in whole years and health.
float DeathChance(float age, float health);

} // namespace HealthSystem
