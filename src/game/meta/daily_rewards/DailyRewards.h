#pragma once

#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/DividedResources.h"
#include "game/model/MetaComponents.h"
#include "game/ui/popups/Popup.h"

class ContentFaults;

struct DailyRewardsSettings : Settings::Base {
    struct DailyRewardSettings {
        FIELDS(DailyRewardSettings, _id, _iconSetting)
        DailyRewardType _id = DailyRewardType::ABitOfCash;
        DividedResources<ui::Sprite> _iconSetting;
    };
    /// What one day may bring; a type that is listed twice is twice as likely.
    struct DailyRewardsPack {
        FIELDS(DailyRewardsPack, _rewards)
        std::vector<DailyRewardType> _rewards;
    };
    FIELDS(DailyRewardsSettings, _text, _rewards, _rewardsByDayIdxInPeriod)
    LocalizedText _text{"meta/DailyRewards"};
    std::vector<DailyRewardSettings> _rewards;
    std::vector<DailyRewardsPack> _rewardsByDayIdxInPeriod;

    static const DailyRewardsSettings& Get() { return SettingsProvider::Get<DailyRewardsSettings>(); }
    static std::string Text(std::string_view key) { return LocalizationProvider::GetRandom(Get()._text, key); }
    static std::string RewardTitle(DailyRewardType id) { return Text("reward/title/" + reflect::NameOf(id)); }
    static std::string RewardLabel(DailyRewardType id) { return Text("reward/label/" + reflect::NameOf(id)); }
    static std::string RewardDescription(DailyRewardType id) {
        return Text("reward/description/" + reflect::NameOf(id));
    }
    /// Empty for a type without an entry.
    ui::Sprite IconOf(DailyRewardType id) const;
    void Check(ContentFaults& faults) const;
};

/// The calendar. Its view reads the days from the world.
struct DailyRewardsPopup : Popup {
    std::function<void()> CollectAction;
};

struct DailyRewardsCollectedPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const;

    bool IgnorePopupQueueCompletion = false;
    std::string Title, Content, OkButtonText;
    std::vector<DailyRewardType> RewardTypes;
};

namespace Components {

struct OpenDailyRewardsPopupRequest {};
/// For what counts as a start though the game still runs: a click on a notification.
struct TurnDailyRewardsRequest {};
struct CollectDailyRewardsRequest {
    std::vector<DailyRewardType> Ids; ///< in the order of the calendar
};

} // namespace Components

namespace Messages {

struct DailyRewardListUpdated : ClassMessage {
    explicit DailyRewardListUpdated(bool hasRewardToCollect) : HasRewardToCollect(hasRewardToCollect) {}
    bool HasRewardToCollect;
};

} // namespace Messages

namespace DailyRewards {

/// Those of the running game, in the order of the calendar.
std::vector<Components::DailyRewardComponent> Days();
/// The types of the days that wait to be collected.
std::vector<DailyRewardType> Collectable();
/// Who goes back in time leaves it behind, and gets no other before tomorrow.
bool IsTodaysUnwrapped();

} // namespace DailyRewards
