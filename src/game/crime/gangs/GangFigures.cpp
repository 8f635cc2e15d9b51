/*
 * Reports the character's place in a gang and that gang's strength as analytics figures, and sets
 * none of them for somebody outside an existing gang.
 */
#include "game/core/AnalyticsManager.h"
#include "game/crime/gangs/Gang.h"

namespace {

void GangFigures(AnalyticsFigures& figures) {
    using enum UserProperties;
    const Membership me = Membership::Mine();
    if (!me) return;
    figures.Set(GangsRank, static_cast<float>(me.Rank()));
    figures.Set(GangsStanding, me.Standing());
    figures.Set(GangsPoliceConnections, me.PoliceConnections());
    figures.Set(GangsYearsInGang, static_cast<float>(Gangs::YearsInCurrentGang()));
    // One handle serves the gang's four figures, as a call of me.Gang() searches the town again.
    const Gang gang = me.Gang();
    figures.Set(GangsGangName, gang.Name());
    figures.Set(GangsAuthority, gang.Authority());
    figures.Set(GangsNotoriety, gang.Notoriety());
    figures.Set(GangsTurf, gang.Zone());
}
REGISTER_ANALYTICS_FIGURES(GangFigures);

} // namespace
