/*
 * Drives popups from request to screen and back. Run takes in new requests, handles a new world,
 * carries out closings, lets the queue manager choose, and shows the chosen popup if none is open.
 * A shown popup stays at the front of its queue until Close removes it. A Popup_Close message
 * normally completes the current queue as well, while a bare HideCurrentPopup takes away just the
 * popup.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components::Events;

REGISTER_ONE_FRAME(ShowPopup);
REGISTER_ONE_FRAME(HideCurrentPopup);
REGISTER_ONE_FRAME(PopupButtonClick);

namespace {

/// Shows one popup after the other.
class PopupDisplaySystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<HideCurrentPopup>> _closePopupRequestFilter{this};
    ecs::Filter<ecs::Inc<PopupHidden>> _popupHiddenFilter{this};
    ecs::Filter<ecs::Inc<ShowPopup>> _showPopupRequestFilter{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorldFilter{this};
    ecs::Service<PopupViewManager> _popupViewManager{this};

    static PopupQueueManager& Queues() { return PopupQueueManager::Instance(); }
    /// The dating app hands over one of its own.
    PopupViewManager& Views() { return _popupViewManager ? *_popupViewManager : PopupViewManager::Instance(); }

public:
    void Init() override {
        Queues().SetupBlockingCondition(&BlockingCondition);
        EventSystem::Subscribe<Messages::Popup_Close>(this, &PopupDisplaySystem::OnPopup_Close);
    }

    void Run() override {
        // Runs before Close can post new ones, so a PopupHidden from this run is still there when
        // the run ends.
        for (ecs::Entity hidden : _popupHiddenFilter) hidden.Destroy();
        for (ecs::Entity request : _showPopupRequestFilter)
            QueueAlone(request.At<ShowPopup>(), PopupQueueOrder::Default);
        // Comes after the loop above, so popups requested in the same run as the new world are
        // cleared with the old ones.
        if (!_newWorldFilter.Empty()) {
            Views().HideCurrent(false);
            Queues().Clear();
        }
        // Closing before the update lets the next popup appear in the same run.
        for (ecs::Entity request : _closePopupRequestFilter) Close(request.At<HideCurrentPopup>());
        Queues().Update();
        if (!Views().HasOpened()) ShowNext();
    }

    // The queue manager is a shared instance, so its queues are emptied here rather than left for
    // whoever uses it next.
    void Destroy() override {
        Views().HideCurrent(false);
        Queues().Clear();
    }

private:
    // The popup last told to hide; Close compares against it to recognise a repeated request.
    ui::Ref<PopupViewBase> _leaving;

    void Close(HideCurrentPopup request) {
        // Who asks twice means the same popup, not the next one, which nobody has seen.
        if (PopupViewBase* popup = Views().CurrentPopup(); !popup || popup != _leaving.Get()) {
            _leaving = popup;
            // Read before HideCurrent, so that the event names the popup that is leaving.
            PopupHidden hidden{Views().CurrentPopupType()};
            Views().HideCurrent(!request.HideWithoutAnimation);
            Home().Post(hidden);
            Queues().RemoveCurrentPopup();
        }
        // A repeated request gets here too; it removes nothing but still has the queues looked at
        // again.
        GoOn();
    }

    // Removing a popup does not ask for an update, hence the explicit flag. The veil stays while
    // any queue is current, even an empty one that is not complete, since more may follow.
    void GoOn() {
        Queues().SetUpdateRequired();
        Queues().Update();
        if (Queues().HasCurrent()) return;
        Views().HideDarkBack();
        Home().Post(UpdateCurrentScreen{}).Put(UpdateParameterAnimation{});
    }

    void ShowNext() {
        const ShowPopup* first = Queues().FirstPopup();
        if (!first) return;
        const ShowPopup next = *first; // the queue may change while it is asked, and while the view is built
        // A popup that no longer fits is dropped unseen and its queue completed. Popups behind it
        // still get their turn, because a queue ends only when it is both complete and empty. The
        // recursion then tries the new front.
        if (next.StillFits && !next.StillFits()) {
            Queues().MarkAsCompleteCurrentPopup();
            Queues().RemoveCurrentPopup();
            GoOn();
            return ShowNext();
        }
        next.PopupToShow->Show(Views());
        const std::string& deathQueue = SettingsProvider::Get<CommonSettings>().DeathPopupQueueId();
        // Once a popup of the death queue is shown, all other queues are dropped. HasCurrent is
        // asked first because CurrentQueueId dereferences the current queue.
        if (Queues().HasCurrent() && Queues().CurrentQueueId() == deathQueue) Queues().ClearQueues({deathQueue});
    }

    // The queue is completed and the sound played at once; the hiding waits until Run meets the
    // posted request.
    void OnPopup_Close(const std::shared_ptr<Messages::Popup_Close>& message) {
        if (!message->IgnorePopupQueueCompletion) Queues().MarkAsCompleteCurrentPopup();
        Home().Post(HideCurrentPopup{message->HideWithoutAnimation});
        SoundProvider::PlayLoud(PopupSoundType::Close);
    }

    /// The current screen may keep popups away.
    static bool BlockingCondition(const ShowPopup& popup) {
        // Without a current screen nothing is held back. IgnoreScreenBlock overrides both the
        // general block and the one by type.
        const Screen* screen = ScreenManager::Instance().CurrentScreen();
        return screen && !popup.IgnoreScreenBlock &&
               (screen->IsBlockPopup() || screen->IsBlockPopupForType(popup.PopupToShow->SettingsType()));
    }
};
REGISTER_SYSTEM(PopupDisplaySystem);

} // namespace
