#include "game/ui/popups/PopupExtensions.h"

#include "game/app/Model.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/ResultPopup.h"

namespace PopupExtensions {

namespace {
ActionButtonSettings Ok(std::function<void()> action) {
    return {.Title = LocalizationProvider::GetRandom("ok"), .Action = std::move(action)};
}

std::function<void()> HideIn(ecs::World& world) {
    return [&world] { world.Post(HideCurrentPopup{}); };
}

void Queue(const std::string& id, ShowPopup popup) { PopupQueueManager::Instance().AddPopup(id, std::move(popup)); }

void QueueOrPost(ecs::World& world, const std::string& popupQueueId, ShowPopup popup) {
    if (popupQueueId.empty())
        world.Post(std::move(popup));
    else
        Queue(popupQueueId, std::move(popup));
}

template<class Record> Record Filled(std::string header, std::string content, ui::Sprite icon) {
    Record popup;
    popup.HeaderText = std::move(header);
    popup.ContentText = std::move(content);
    popup.Icon = std::move(icon);
    return popup;
}

template<class Record>
void Show(ecs::World& world, std::string header, std::string content, ui::Sprite icon, Haptic haptic,
          const std::string& popupQueueId) {
    auto popup = Filled<Record>(std::move(header), std::move(content), std::move(icon));
    popup.HapticType = haptic;
    popup.ActionsSettings = {Ok(HideIn(world))};
    QueueOrPost(world, popupQueueId, ShowPopup(std::move(popup)));
}
} // namespace

void ShowAgePopup(std::string title, std::string content, std::string buttonTitle) {
    auto popup = Filled<DefaultPopup>(std::move(title), std::move(content), {});
    popup.ActionsSettings = {
        {.Title = std::move(buttonTitle), .Action = [] { Vitora::Model::Instance().Send(HideCurrentPopup{}); }}};
    Vitora::Model::Instance().Send(ShowPopup(std::move(popup)));
}

void PopupOk(ecs::World& world, std::string header, std::string content, ui::Sprite icon, Haptic haptic,
             const std::string& popupQueueId) {
    Show<DefaultPopup>(world, std::move(header), std::move(content), std::move(icon), haptic, popupQueueId);
}

void PopupOk(const std::string& popupQueueId, std::string header, std::string content, ui::Sprite icon,
             std::function<void()> callback, bool closePreviousPopup) {
    auto popup = Filled<DefaultPopup>(std::move(header), std::move(content), std::move(icon));
    popup.CloseButtonActive = false;
    popup.ActionsSettings = {Ok([callback = std::move(callback)] {
        Vitora::Model::Instance().Send(HideCurrentPopup{});
        if (callback) callback();
    })};
    if (closePreviousPopup) Vitora::Model::Instance().Send(HideCurrentPopup{});
    Queue(popupQueueId, ShowPopup(std::move(popup)));
}

void PopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                       std::function<void()> action, bool ignoreScreenBlock) {
    auto popup = Filled<DefaultPopup>(std::move(header), std::move(content), std::move(icon));
    popup.ActionsSettings = {Ok({})};
    popup.ActionsSettings[0].ActionWithInstance = [&world, action = std::move(action)](PopupViewBase&) {
        action();
        world.Post(HideCurrentPopup{});
    };
    world.Post(ShowPopup(std::move(popup), ignoreScreenBlock));
}

void ResultPopupOk(ecs::World& world, std::string header, std::string content, ui::Sprite icon, Haptic haptic,
                   const std::string& popupQueueId) {
    Show<ResultPopup>(world, std::move(header), std::move(content), std::move(icon), haptic, popupQueueId);
}

void ResultPopupOkWithAction(const std::string& popupQueueId, std::string header, std::string content, ui::Sprite icon,
                             std::function<void()> action, bool closePreviousPopup) {
    auto popup = Filled<ResultPopup>(std::move(header), std::move(content), std::move(icon));
    popup.ActionsSettings = {Ok(std::move(action))};
    if (closePreviousPopup) Vitora::Model::Instance().Send(HideCurrentPopup{});
    Queue(popupQueueId, ShowPopup(std::move(popup)));
}

void ResultPopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                             std::function<void()> action, Haptic haptic) {
    auto popup = Filled<ResultPopup>(std::move(header), std::move(content), std::move(icon));
    popup.HapticType = haptic;
    popup.ActionsSettings = {Ok([&world, action = std::move(action)] {
        action();
        world.Post(HideCurrentPopup{});
    })};
    world.Post(ShowPopup(std::move(popup)));
}

} // namespace PopupExtensions
