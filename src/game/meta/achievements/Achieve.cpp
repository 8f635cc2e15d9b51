/*
 * Carries a medal from its settings to being earned. On construction it asks the permanent tracker
 * whether it was earned before; after that, life events named in its settings make it test its
 * condition. The first success marks it, announces it and records it for later.
 */
#include "game/meta/achievements/Achieve.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(AchievesSettings);
REGISTER_CONTENT_CHECK(AchievesSettings);

void AchievesSettings::Check(ContentFaults& faults) const {
    std::set<std::string> names;
    for (const auto& medal : _settingsList) {
        const std::string& name = medal->_achieveName;
        // The name is the key of the permanent record, so of two entries sharing it, earning one
        // would make both count as earned when built again.
        faults.Require(names.insert(name).second, name, "is listed twice");
        faults.Require(!medal->_valuableLifeEvents.empty(), name, "no event ever wakes it");
        faults.Require(IAchieve::Fits(*medal), name, "its settings are not those of its kind");
    }
}

bool WasAchieved(const PermanentTracker& permanentTracker, const std::string& achieveName) {
    for (const auto& track : permanentTracker.GetTracks<AchieveDone>())
        if (track.Data.AchieveName == achieveName) return true;
    return false;
}

// _achieved is computed through AchieveName(), which reads _settings, so _settings must stay
// declared before it.
IAchieve::IAchieve(std::shared_ptr<const AchieveSettings> settings, const AchieveFacts& facts)
    : _facts(facts), _settings(std::move(settings)), _achieved(WasAchieved(facts.PermanentTracker, AchieveName())) {}

void IAchieve::CheckStatusByLifeEvent(LifeEventType lifeEventType) {
    // The condition comes last, so it runs only for an unearned medal and an event it listens to.
    if (!_achieved && std::ranges::count(_settings->_valuableLifeEvents, lifeEventType) && CheckConditions())
        OnAchieved();
}

void IAchieve::OnAchieved() {
    // Raised before the message and the record, so a call back into CheckStatusByLifeEvent from
    // either finds the medal done and does not award it twice.
    _achieved = true;
    EventSystem::Send(Messages::AchieveGetted(_settings));
    _facts.PermanentTracker.Track(AchieveDone{AchieveName()});
}

std::optional<NavigationButtonData> IAchieve::GetButtonData(NavigationElementType) {
    return NavigationButtonData{.Icon = _settings->_icon,
                                .Title = _settings->Title(),
                                .Description = _settings->Description(),
                                .DisableState = !_achieved};
}
