/*
 * Looks up pictures for rewards, checks the calendar's content, and reads the days of the running
 * world for the views and the system. Days copies the components, and Collectable and
 * IsTodaysUnwrapped are worked out from that copy.
 */
#include "game/meta/daily_rewards/DailyRewards.h"

#include "game/core/ContentCheck.h"
#include "game/meta/daily_rewards/DailyGift.h"
#include "game/ui/facade/Model.h"

REGISTER_SETTINGS(DailyRewardsSettings);
REGISTER_CONTENT_CHECK(DailyRewardsSettings);

ui::Sprite DailyRewardsSettings::IconOf(DailyRewardType id) const {
    auto found = std::ranges::find(_rewards, id, &DailyRewardSettings::_id);
    // The first entry for a type wins if it is listed twice.
    return found == _rewards.end() ? ui::Sprite() : found->_iconSetting.Value();
}

std::string DailyRewardsCollectedPopup::SpecificationInfo() const {
    std::string types;
    for (DailyRewardType type : RewardTypes) types += (types.empty() ? "" : ", ") + reflect::NameOf(type);
    return "Reward types: " + types;
}

void DailyRewardsSettings::Check(ContentFaults& faults) const {
    faults.Require(_rewardsByDayIdxInPeriod.size() == 7, "_rewardsByDayIdxInPeriod", "the path has seven places");
    for (const DailyRewardsPack& pack : _rewardsByDayIdxInPeriod) {
        faults.Require(!pack._rewards.empty(), "_rewardsByDayIdxInPeriod", "a day brings nothing");
        for (DailyRewardType id : pack._rewards) {
            // Asks the same IsOffered that the drawing of a new period uses to drop types, so a
            // type reported here would not be drawn.
            faults.Require(DailyGift::Of(id).IsOffered(), reflect::NameOf(id), "no dealer has such a thing");
            faults.Require(!IconOf(id).empty(), reflect::NameOf(id), "has no picture");
        }
    }
}

std::vector<Components::DailyRewardComponent> DailyRewards::Days() {
    std::vector<Components::DailyRewardComponent> days;
    // The days are copied, so changing the result does not change the world.
    for (ecs::Entity day : Vitora::Model::Instance().GetDailyRewardEntities())
        days.push_back(day.At<Components::DailyRewardComponent>());
    return days;
}

std::vector<DailyRewardType> DailyRewards::Collectable() {
    std::vector<DailyRewardType> ids;
    for (const auto& day : Days())
        if (day.State == DailyRewardState::CanBeCollected) ids.push_back(day.Id);
    return ids;
}

// An empty calendar does not count as unwrapped: before the first answer of the time service there
// are no days, and nothing has been collected yet.
bool DailyRewards::IsTodaysUnwrapped() { return !Days().empty() && Collectable().empty(); }
