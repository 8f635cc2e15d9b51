/*
 * Runs the calendar of daily gifts: it restores the saved days, moves them on by the time
 * service's clock, and hands out what is collected. Init posts the saved days and starts a routine
 * that asks for the time; its answer opens the next day or draws a new period. Run then serves
 * requests to ask again, to open the popup and to collect. The state of the days lives in
 * DailyRewardComponent entities, while the date of the last opening is kept in Application. A
 * collected gift goes to the first living character, and its day is closed only after that.
 */
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/meta/CommonSaveData.h"
#include "game/meta/daily_rewards/DailyGift.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/daily_rewards/TimeService.h"
#include "game/model/WorldEvents.h"
#include "game/model/money/BankAccount.h"
#include "game/save/SaveDataManager.h"
#include "game/services/NoInternetConnection.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

/// A gift for each day on which the game is started. The days turn by the time service, and only at a start.
class DailyRewardsSystem : public ecs::System {
    using Moment = engine::Clock::Moment;
    using enum DailyRewardState;
    static constexpr const char* QueueId = "DailyRewards";
    static constexpr double FirstPause = 2, LongestPause = 64;

    ecs::Filter<ecs::Inc<DailyRewardComponent>> _days{this};
    ecs::Filter<ecs::Inc<OpenDailyRewardsPopupRequest>> _openRequests{this};
    ecs::Filter<ecs::Inc<TurnDailyRewardsRequest>> _turnRequests{this};
    ecs::Filter<ecs::Inc<CollectDailyRewardsRequest>> _collectRequests{this};
    ecs::Filter<ecs::Inc<DisableJobRequirementsForOneLife>> _waivers{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>, ecs::Exc<DeathProcess>> _living{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorlds{this};
    ecs::Filter<ecs::Inc<DynastyStarted>> _heirs{this};
    ecs::Service<SaveDataManager> _saves{this};

    ecs::ListenerToken _heirBegins; // that event is over before this system's next turn
    bool _lifeEnded = false;
    engine::Routine _asking;

    // A reference to the value in Application, so assigning to LastEnabling() changes the date
    // there.
    static Moment& LastEnabling() { return Vitora::Application::LastDailyRewardEnablingDate(); }

public:
    // The routine works on this object's members, so it must not outlive it.
    ~DailyRewardsSystem() override { _asking.Stop(); }

    void Init() override {
        if (!Vitora::Application::IsDailyRewardsEnabled()) return;
        const auto& saved = _saves->GetSaveData<Save::DailyRewardsSaveData>();
        LastEnabling() = saved.LastRewardEnablingDate.Moment;
        // The saved days are posted before the time is asked for, because an empty calendar makes
        // the answer draw a new period.
        for (const auto& day : saved.Saves) Home().Post(day.DailyRewardComponent);
        if (_saves->GetSaveData<Save::JobRequirementsDisablingForOneLifeSaveData>().IsDisablingActive)
            Home().Post(DisableJobRequirementsForOneLife{});

        engine::Single<JobRequirementsWaiver>().Holds = [] {
            return Vitora::Model::Instance().IsJobRequirementsDisabled();
        };
        _heirBegins = _heirs.Listen([this](ecs::Entity) { _lifeEnded = true; });
        _asking = engine::Start(AdvanceByServerTime());
    }

    void Run() override {
        if (!Vitora::Application::IsDailyRewardsEnabled()) return;
        // The waiver of job requirements lasts one life, so it goes when an heir begins or a new
        // world is made. The exchange stands first so that the flag is cleared on every turn,
        // whatever the second test says.
        if (std::exchange(_lifeEnded, false) || !_newWorlds.Empty())
            for (ecs::Entity waiver : _waivers) waiver.Destroy();
        for (ecs::Entity request : _turnRequests) {
            request.Destroy();
            // A request that comes while the routine is still asking is dropped, since the pending
            // answer does the same work.
            if (_asking.Done()) _asking = engine::Start(AdvanceByServerTime());
        }
        for (ecs::Entity request : _openRequests) {
            // Leaves the request in place, so it is tried again on the next turn. It is given up
            // once the asking is done or the service cannot be reached; then HasConnection decides
            // what the player sees.
            if (_days.Empty() && !_asking.Done() && TimeService::IsReachable())
                break; // the first days are on their way
            request.Destroy();
            if (HasConnection()) OpenRewardsPopup();
        }
        for (ecs::Entity request : _collectRequests) {
            CollectRewards(request.At<CollectDailyRewardsRequest>().Ids);
            request.Destroy();
        }
    }

private:
    // ---- the days

    /// Asks until there is an answer, so there is exactly one at each start.
    engine::Routine AdvanceByServerTime() {
        // The pauses run 2, 4, 8, 16, 32 and 64 seconds and then stay at 64.
        for (double pause = FirstPause;; pause = std::min(2 * pause, LongestPause)) {
            const auto answer = TimeService::Ask();
            while (!answer->HasCome) co_await engine::NextFrame();
            if (answer->Time) {
                LoadDailyRewardsSaveData(*answer->Time);
                co_return;
            }
            co_await engine::RealSeconds(pause);
        }
    }

    // Opens at most one day per call, however many have passed. Calendar days are compared, not
    // spans of 24 hours: an opening at 23:50 and an answer at 00:10 are already a day apart. An
    // uncollected day does not hold back the next, so several can wait at once. A new period needs
    // a later date and every old day collected, unless there are no days at all.
    void LoadDailyRewardsSaveData(Moment serverTime) {
        using std::chrono::days;
        // A stored date in the future would keep isLater false until that date had passed. Pulled
        // back to the present, it lets the next day open tomorrow.
        LastEnabling() = std::min(LastEnabling(), serverTime); // a clock may have been ahead
        const bool isLater = std::chrono::floor<days>(LastEnabling()) < std::chrono::floor<days>(serverTime);
        DailyRewardComponent* next = Find(CantBeCollected);
        if (_days.Empty() || (isLater && !next && !Find(CanBeCollected))) {
            GenerateNewDailyRewards(serverTime);
        } else if (isLater && next) {
            next->State = CanBeCollected;
            // The date moves only when a day opens. If the last day is still waiting the date
            // stays, and a new period can begin at the first start after it is collected.
            LastEnabling() = serverTime;
        }
        Announce();
    }

    void GenerateNewDailyRewards(Moment serverTime) {
        for (ecs::Entity day : _days) day.Destroy();
        engine::Random lot; // of its own: a life must not depend on the moment at which an answer comes
        // The seed is the moment of the answer, so the same moment and settings draw the same
        // period.
        lot.Seed(static_cast<std::uint64_t>(serverTime.time_since_epoch().count()));
        for (const auto& pack : DailyRewardsSettings::Get()._rewardsByDayIdxInPeriod) {
            std::vector<DailyRewardType> offered = pack._rewards;
            std::erase_if(offered, [](DailyRewardType id) { return !DailyGift::Of(id).IsOffered(); });
            // A pack with nothing to offer is left out, so a period can be shorter than the
            // settings list.
            if (offered.empty()) continue;
            const auto drawn = static_cast<std::size_t>(lot.Whole(static_cast<int>(offered.size())));
            // The first day drawn can be collected at once and the rest stay closed. This relies
            // on destroyed days having left the filter and on a posted day being in it right away.
            Home().Post(DailyRewardComponent{offered[drawn], _days.Empty() ? CanBeCollected : CantBeCollected});
        }
        LastEnabling() = serverTime;
    }

    /// The first day in this state; none when there is none.
    DailyRewardComponent* Find(DailyRewardState state, std::optional<DailyRewardType> id = {}) const {
        for (ecs::Entity entity : _days)
            if (auto& day = entity.At<DailyRewardComponent>(); day.State == state && (!id || day.Id == *id))
                return &day;
        return nullptr;
    }

    // Sent after every answer of the time service and after every day closed, so a listener can
    // follow the calendar without polling.
    void Announce() const { EventSystem::Send(Messages::DailyRewardListUpdated(Find(CanBeCollected) != nullptr)); }

    // ---- collecting

    /// Tells the player when there is none.
    bool HasConnection() {
        if (TimeService::IsReachable()) return true;
        Home().Post(OpenNoInternetConnectionPopupRequest{});
        return false;
    }

    void OpenRewardsPopup() {
        // A second request while the popup is shown or queued adds no other.
        if (PopupQueueManager::Instance().HasPopupOfType<DailyRewardsPopup>()) return;
        DailyRewardsPopup popup;
        popup.CollectAction = [this] {
            // The ids are read when the button is pressed, not when the popup is made, so days
            // that opened in between are included.
            if (auto ids = DailyRewards::Collectable(); HasConnection() && !ids.empty())
                Home().Post(CollectDailyRewardsRequest{std::move(ids)});
        };
        Enqueue(ShowPopup(std::move(popup)));
    }

    void CollectRewards(const std::vector<DailyRewardType>& ids) {
        DailyRewardsCollectedPopup popup;
        // The popup lists only what was really given. An id that occurs twice closes two days,
        // because the first is no longer CanBeCollected when the second is looked for.
        for (DailyRewardType id : ids)
            if (CollectReward(id)) popup.RewardTypes.push_back(id);
        if (popup.RewardTypes.empty()) return;
        popup.Title = DailyRewardsSettings::Text("daily_rewards_collected_pp/title");
        popup.Content = DailyRewardsSettings::Text("daily_rewards_collected_pp/content");
        popup.OkButtonText = CommonText("ok");
        Enqueue(ShowPopup(std::move(popup)));
    }

    /// Whether something was given. What could not be handed over stays on the step.
    bool CollectReward(DailyRewardType id) {
        DailyRewardComponent* day = Find(CanBeCollected, id);
        // Without a matching day or a living character nothing changes, and the day can be
        // collected later.
        if (!day || _living.Empty()) return false;
        const DailyGift gift = DailyGift::Of(id);
        const bool isKnown = gift.IsOffered();
        // A gift that nobody offers is logged and its day is closed all the same; otherwise it
        // would wait for ever and block the next period. The result is false, so the popup does
        // not mention it.
        if (!isKnown) engine::LogError("No implementation for reward " + reflect::NameOf(id) + " applying");
        if (isKnown && !gift.GiveTo(_living.First())) return false;
        day->State = IsCollected;
        Announce();
        return isKnown;
    }

    /// The queue is complete from the start, so it ends however its popups are closed.
    static void Enqueue(ShowPopup popup) {
        auto& queues = PopupQueueManager::Instance();
        queues.CreateQueueIfNotExist(QueueId);
        queues.AddPopup(QueueId, std::move(popup));
        queues.MarkAsComplete(QueueId);
    }
};
REGISTER_SYSTEM(DailyRewardsSystem);

} // namespace
