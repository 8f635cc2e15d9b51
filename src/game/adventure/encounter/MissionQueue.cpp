/*
 * Gathers the popups of one mission under a single id in the shared popup queue manager, and ends
 * that queue when the mission is over or given up.
 */
#include "game/adventure/encounter/MissionQueue.h"

#include "game/adventure/core/rules/IslandPopups.h"
#include "game/core/Chance.h"
#include "game/core/CommonUtils.h"
#include "game/services/analytics/Logger.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

namespace Adventure {

void MissionQueue::Begin() {
    // An empty id means that nothing was begun yet, so one is drawn even while another popup is
    // showing. Otherwise the old id stays for as long as the manager has a current popup.
    if (_id.empty() || !PopupQueueManager::Instance().HasCurrent()) _id = Chance().Guid();
}

void MissionQueue::AddPopup(ShowPopup popup) const {
    PopupQueueManager::Instance().CreateQueueIfNotExist(_id);
    PopupQueueManager::Instance().AddPopup(_id, std::move(popup));
}

void MissionQueue::Complete() const { PopupExtensions::FinishQueue(*Island().World(), _id); }

void MissionQueue::Close() const {
    HidePopup();
    Island().Send(Components::Events::UpdateCurrentScreen{});
    Complete();
}

void MissionQueue::Abandon(const std::string& error) const {
    Analytics::Logger::LogError(error, LogVisibility::Editor);
    CommonUtils::SendHandledError(error);
    Complete();
    ReleaseCompanions();
}

void ReleaseCompanions() {
    for (ecs::Entity companion : Island().CompanionEntities()) companion.Remove<NpcCompanion>();
}

} // namespace Adventure
