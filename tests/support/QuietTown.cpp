/*
 * Turns off what townspeople do of their own accord by overwriting the shared settings: chances
 * become 0, limits rise to 1000 and tables of chances are emptied. Nothing is put back here, so
 * the change lasts as long as those settings do.
 */
#include "support/QuietTown.h"

#include "game/social/npclife/NpcGiftSettings.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/npclife/requests/RequestSettings.h"

void QuietTown() {
    auto& events = SettingsProvider::Get<NpcEventsSettings>();
    events._enemyAttackChance = events._enemyHarmChance = events._exMeetChance = events._callToCooperativeChance =
        events._chanceCatchCheating = events._chanceInvitationRomanticDate = 0;
    // A minimum age that no life reaches.
    SettingsProvider::Get<NpcGiftSettings>()._minCharacterAge = 1000;
    SettingsProvider::Get<AskOutRequestSettings>()._sympathyThreshold = 1000;
    SettingsProvider::Get<BreakRequestSettings>()._chanceToTry.clear();
    SettingsProvider::Get<EngagementRequestSettings>()._chanceToRequest = 0;
    SettingsProvider::Get<BreakEngagementRequestSettings>()._chanceItems.clear();
    SettingsProvider::Get<WeddingRequestSettings>()._chanceItems.clear();
    SettingsProvider::Get<DivorceRequestSettings>()._chanceItems.clear();
}
