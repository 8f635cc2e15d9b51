#pragma once

#include "game/activities/common/Activity.h"
#include "game/activities/common/Tables.h"
#include "game/activities/night/NightSettings.h"
#include "game/ui/popups/NpcRequestPopup.h"

/// What the evenings out share.
namespace Night {

/// For adults, and locked when the year's visits are used up.
ActivityAbout AboutHouse(const NightHouseSettings& house);
/// A step that turns away whoever got past the lock before their time.
VisitStep OldEnough(const char* refusal);

/// Everybody who can be asked along: adults of my circle, but no parent, child, superior, enemy or ex.
std::vector<ecs::Entity> Circle();
/// Chooses the companion among them.
std::shared_ptr<DropdownSettings<>> CompanyDropdown(Visit& visit, std::string_view title, bool mayGoAlone);

void Change(Visit& visit, const std::vector<ParameterRange>& changes);
void RiskStd(Visit& visit, float chance);
/// A partner has seen too much, and leaves with this chance. `change` is added to the relationship. True when they
/// left.
bool Offend(Npc& partner, const FloatRange& change, float leaves);

} // namespace Night

/// Club and bar: a companion who may refuse, a stranger who wants a fight, and one who wants something else.
class Venue : public Activity {
public:
    using Activity::Activity;

protected:
    virtual const VenueSettings& Values() const = 0;
    ActivityAbout About(Type) const override { return Night::AboutHouse(Values()); }

    /// Counts the visit. A companion who refuses says so, and is absent from then on.
    Steps Arrive(Visit& visit);

    /// Brings the opponent.
    static Step Opponent();
    static NpcRequestPopup Challenge(Visit& visit, std::vector<ActionButtonSettings> answers);
    /// May make an enemy; the fight takes the queue. `noWayOut` takes its close button away.
    Steps StandUp(Visit& visit, bool noWayOut);
    ActionButtonSettings ChickenOutButton(Visit& visit);

    int AgeOfStranger(const Visit& visit) const;
    /// The offer of whom I have met, and what follows a yes.
    static NpcRequestPopup Offer(Visit& visit, Step accepted);
    /// The companion, where that is a partner or a lover.
    static std::shared_ptr<Npc> Watcher(const Visit& visit);
    /// What they saw cools them, and may be the end, which then stands in the result and in the diary.
    static void Quarrel(Visit& visit, Npc& partner, const FloatRange& change, float leaves, ResultPopup& result);
};
