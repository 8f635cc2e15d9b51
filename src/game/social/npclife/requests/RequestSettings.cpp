/*
 * Registers the settings of the requests that NPCs make, and checks the content of three of them.
 * The checks report to ContentFaults what the types cannot rule out: texts that do not match in
 * number, divisors of 0 and references to absent keys.
 */
#include "game/social/npclife/requests/RequestSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(BeFriendRequestSettings);
REGISTER_CONTENT_CHECK(BeFriendRequestSettings);
REGISTER_SETTINGS(EnemyRequestSettings);
REGISTER_SETTINGS(UnfriendRequestSettings);
REGISTER_CONTENT_CHECK(UnfriendRequestSettings);
REGISTER_SETTINGS(AskOutRequestSettings);
REGISTER_SETTINGS(BreakRequestSettings);
REGISTER_SETTINGS(EngagementRequestSettings);
REGISTER_CONTENT_CHECK(EngagementRequestSettings);
REGISTER_SETTINGS(BreakEngagementRequestSettings);
REGISTER_SETTINGS(WeddingRequestSettings);
REGISTER_SETTINGS(DivorceRequestSettings);

void BeFriendRequestSettings::Check(ContentFaults& faults) const {
    // The number of requests sets the measure: with 3 variants of "request", each of the six keys
    // below must exist and have 3 as well, or a place in one list would have no partner in
    // another.
    const std::size_t scenes = LocalizationProvider::GetAll(_localizedText, "request").size();
    for (const std::string kind : {"answer/", "diary/", "result/"})
        for (const std::string& key : {kind + "positive", kind + "negative"})
            faults.Require(LocalizationProvider::Has(_localizedText, key) &&
                               LocalizationProvider::GetAll(_localizedText, key).size() == scenes,
                           key, "has not one variant for each request in " + _localizedText.File);
}

void UnfriendRequestSettings::Check(ContentFaults& faults) const {
    faults.Require(_defaultEnemyKindnessModifier != 0, "_defaultEnemyKindnessModifier", "divides by 0");
    faults.Require(_lowRelationEnemyKindnessModifier != 0, "_lowRelationEnemyKindnessModifier", "divides by 0");
}

void EngagementRequestSettings::Check(ContentFaults& faults) const {
    // Every variant is looked up, not just the first, since each one is itself the name of a key.
    for (const char* key : {"answer/positive", "answer/negative"})
        for (const std::string& commonKey : LocalizationProvider::GetAll(_localizedText, key))
            faults.Require(LocalizationProvider::Has({}, commonKey), key, "names no common key: " + commonKey);
}
