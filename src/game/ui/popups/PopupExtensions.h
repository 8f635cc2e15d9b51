#pragma once

#include "engine/ecs/World.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/InfoElements.h"

#include <optional>

class Person;
struct NpcRequestPopup;
enum class AnimationType : std::int32_t;

/// The most common popups in one call each. Their button is called "ok" and hides the popup, but does not complete its
/// queue: who fills a queue also says when it is complete.
namespace PopupExtensions {

using Haptic = std::optional<HapticPattern>;

/// With a queue id the popup joins that queue; else it comes on its own. So do all below that take both.
void QueueOrPost(ecs::World& world, const std::string& popupQueueId, ShowPopup popup);

/// Completes a queue that may have no popup left to hide; then nobody else would lift the veil.
void FinishQueue(ecs::World& world, const std::string& popupQueueId);

void ShowAgePopup(std::string title, std::string content, std::string buttonTitle);

void PopupOk(ecs::World& world, std::string header, std::string content, ui::Sprite icon = {}, Haptic haptic = {},
             const std::string& popupQueueId = {});
/// Without a close button; `callback` runs after the popup was told to hide.
void PopupOk(const std::string& popupQueueId, std::string header, std::string content, ui::Sprite icon = {},
             std::function<void()> callback = {}, bool closePreviousPopup = false);
/// The button runs `action`, then hides the popup.
void PopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                       std::function<void()> action, bool ignoreScreenBlock = false);

void ResultPopupOk(ecs::World& world, std::string header, std::string content, ui::Sprite icon = {}, Haptic haptic = {},
                   const std::string& popupQueueId = {});
/// The button runs `action` and nothing else: the action closes the popup.
void ResultPopupOkWithAction(const std::string& popupQueueId, std::string header, std::string content, ui::Sprite icon,
                             std::function<void()> action, bool closePreviousPopup = false);
/// The button runs `action`, then hides the popup.
void ResultPopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                             std::function<void()> action, Haptic haptic = {});

/// Somebody's card: age, sex, what they are to the player, then the caller's own lines and bars.
struct NpcInfo {
    std::string Header, Content;
    std::shared_ptr<::Person> Person;
    bool CloseButtonActive = true;
    ::AnimationType AnimationType{};
    std::string PopupQueueId;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    std::vector<::ActionButtonSettings> ActionButtonSettings;
    Haptic HapticTypes;
};
/// The record alone, for who has a queue of their own to fill.
NpcRequestPopup NpcCard(NpcInfo info);
void PopupNpcInfo(ecs::World& world, NpcInfo info);

} // namespace PopupExtensions

namespace Extensions {

/// The queue that the requester named for the popups of its request. Takes the component from the request.
inline bool TryGetPopupQueueId(ecs::Entity request, std::string& popupQueueId) {
    const auto* queue = request.TryGet<Components::PopupQueueComponent>();
    popupQueueId = queue ? queue->PopupQueueId : std::string();
    request.Remove<Components::PopupQueueComponent>();
    return !popupQueueId.empty();
}

} // namespace Extensions
