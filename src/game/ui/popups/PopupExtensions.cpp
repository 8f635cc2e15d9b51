/*
 * Builds ready-made popup records and sends them on their way. A record either joins a queue in
 * PopupQueueManager or is posted as a ShowPopup request, which PopupDisplaySystem later takes up.
 * Buttons close by posting or sending HideCurrentPopup, which leaves the queue incomplete, so the
 * owner of a queue has to complete it separately. NpcCard assembles the richer card of a person,
 * and PopupNpcInfo sends it by the same route.
 */
#include "game/ui/popups/PopupExtensions.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/person/Npc.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/screens/ScreenUtils.h"

namespace PopupExtensions {

namespace {
// The caption is looked up when the record is built, not when the popup is shown.
ActionButtonSettings Ok(std::function<void()> action) {
    return {.Title = LocalizationProvider::GetRandom("ok"), .Action = std::move(action)};
}

// Holds the world by reference, so the world has to outlive the popup that carries this button.
std::function<void()> HideIn(ecs::World& world) {
    return [&world] { world.Post(HideCurrentPopup{}); };
}

// The queue must already exist: AddPopup logs an error for an unknown id and the popup is lost.
void Queue(const std::string& id, ShowPopup popup) { PopupQueueManager::Instance().AddPopup(id, std::move(popup)); }

// Works for any record that has HeaderText, ContentText and Icon; everything else keeps the
// record's defaults.
template<class Record> Record Filled(std::string header, std::string content, ui::Sprite icon) {
    Record popup;
    popup.HeaderText = std::move(header);
    popup.ContentText = std::move(content);
    popup.Icon = std::move(icon);
    return popup;
}

// Common body of PopupOk and ResultPopupOk, which differ only in the record type and so in the
// view.
template<class Record>
void Show(ecs::World& world, std::string header, std::string content, ui::Sprite icon, Haptic haptic,
          const std::string& popupQueueId) {
    auto popup = Filled<Record>(std::move(header), std::move(content), std::move(icon));
    popup.HapticType = haptic;
    popup.ActionsSettings = {Ok(HideIn(world))};
    QueueOrPost(world, popupQueueId, ShowPopup(std::move(popup)));
}
} // namespace

// An empty id means a request of its own, which the display system enters with Default order. Any
// other id must name a queue created beforehand, as none is created here.
void QueueOrPost(ecs::World& world, const std::string& popupQueueId, ShowPopup popup) {
    if (popupQueueId.empty())
        world.Post(std::move(popup));
    else
        Queue(popupQueueId, std::move(popup));
}

void FinishQueue(ecs::World& world, const std::string& popupQueueId) {
    PopupQueueManager& queues = PopupQueueManager::Instance();
    // Finish returns true only for a current queue that was empty, and by then it has already run
    // the update. If that made another queue current, the veil is left for its popup; otherwise
    // the veil is lifted and the screen refreshed, as after the last popup is closed.
    if (!queues.Finish(popupQueueId) || queues.HasCurrent()) return;
    PopupViewManager::Instance().HideDarkBack();
    world.Post(Components::UpdateCurrentScreen{}).Put(Components::UpdateParameterAnimation{});
}

// Takes no queue id, so it cannot be placed within a series.
void ShowAgePopup(std::string title, std::string content, std::string buttonTitle) {
    auto popup = Filled<DefaultPopup>(std::move(title), std::move(content), "🎂");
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
    // The hide request goes out before the callback runs, so what the callback raises comes after
    // it. An empty callback is allowed.
    popup.ActionsSettings = {Ok([callback = std::move(callback)] {
        Vitora::Model::Instance().Send(HideCurrentPopup{});
        if (callback) callback();
    })};
    // Asks for the popup on the screen to go before the new one is added to the back of its queue.
    if (closePreviousPopup) Vitora::Model::Instance().Send(HideCurrentPopup{});
    Queue(popupQueueId, ShowPopup(std::move(popup)));
}

void PopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                       std::function<void()> action, bool ignoreScreenBlock) {
    auto popup = Filled<DefaultPopup>(std::move(header), std::move(content), std::move(icon));
    // Action is left empty on purpose: the work sits in ActionWithInstance, which a button runs
    // after Action.
    popup.ActionsSettings = {Ok({})};
    popup.ActionsSettings[0].ActionWithInstance = [&world, action = std::move(action)](PopupViewBase&) {
        // Called without a check, so the caller must pass a real function; an empty std::function
        // would throw here, before the hide request is posted.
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
    // The action is handed over as it is, with no hide request added, so it has to send one itself
    // or the popup stays.
    popup.ActionsSettings = {Ok(std::move(action))};
    if (closePreviousPopup) Vitora::Model::Instance().Send(HideCurrentPopup{});
    Queue(popupQueueId, ShowPopup(std::move(popup)));
}

void ResultPopupOkWithAction(ecs::World& world, std::string header, std::string content, ui::Sprite icon,
                             std::function<void()> action, Haptic haptic) {
    auto popup = Filled<ResultPopup>(std::move(header), std::move(content), std::move(icon));
    popup.HapticType = haptic;
    // Unlike the overload with a queue id, this one adds the hide request after the action. The
    // action must not be empty, and the world must outlive the popup.
    popup.ActionsSettings = {Ok([&world, action = std::move(action)] {
        action();
        world.Post(HideCurrentPopup{});
    })};
    world.Post(ShowPopup(std::move(popup)));
}

// Needs a person, since the pointer is dereferenced at once. Text lines come in this order: age,
// sex, sexuality where it is shown, the caller's lines, then the relationship status of an Npc.
// BubbleText and Caption stay empty for the caller to fill.
NpcRequestPopup NpcCard(NpcInfo info) {
    auto text = [](std::string_view key) { return LocalizationProvider::GetRandom(key); };
    const Person& person = *info.Person;
    NpcRequestPopup popup;
    // A reference into the record, so every line pushed below lands in the popup directly.
    auto& lines = popup.InfoTextSettings;
    lines = {{.Title = text("age"), .Value = std::to_string(person.AgeInYears())},
             {.Title = text("sex"), .Value = Extensions::Capitalize(ScreenUtils::Gender(person))}};
    if (ScreenUtils::ShowsSexuality(person))
        lines.push_back({.Title = text("sexuality_parameter"),
                         .Value = Extensions::Capitalize(text("sexuality_" + reflect::NameOf(person.Sexuality)))});
    std::ranges::move(info.InfoTextSettings, std::back_inserter(lines));
    // A person who is not an Npc has no relationship parameters to read, so the cast decides
    // whether these bars and the status appear.
    if (auto* npc = dynamic_cast<const Npc*>(&person)) {
        auto bar = [&](std::string_view key, ParameterType type) {
            // A parameter that the Npc lacks gives no bar at all, rather than one at zero.
            if (const Parameter* parameter = npc->Parameters->Get(type))
                popup.InfoBarSettings.push_back({.Title = text(key), .Value = parameter->NormalizedValue()});
        };
        bar("parameter_relationship", ParameterType::Relationship);
        // An empty status adds no line, so the card never shows a title without a value.
        if (std::string status = npc->RelationshipStatus(); !status.empty())
            lines.push_back({.Title = text("parameter_relationship_status"), .Value = Extensions::Capitalize(status)});
        if (ScreenUtils::ShowsSympathy(*npc)) bar("parameter_sympathy", ParameterType::Sympathy);
        std::ranges::move(info.InfoBarSettings, std::back_inserter(popup.InfoBarSettings));
    }
    popup.HeaderText = std::move(info.Header);
    popup.ContentText = std::move(info.Content);
    // Moves ownership, not the person: the reference taken at the top still points to the same
    // object, now held by the record.
    popup.Person = std::move(info.Person);
    popup.AnimationType = info.AnimationType;
    popup.ActionsSettings = std::move(info.ActionButtonSettings);
    popup.HapticType = info.HapticTypes;
    popup.CloseButtonActive = info.CloseButtonActive;
    return popup;
}

void PopupNpcInfo(ecs::World& world, NpcInfo info) {
    // Copied first because NpcCard takes the whole info by value: after the move the id inside it
    // can no longer be relied on, and the order in which arguments are evaluated is not fixed.
    const std::string queue = info.PopupQueueId;
    QueueOrPost(world, queue, ShowPopup(NpcCard(std::move(info))));
}

} // namespace PopupExtensions
