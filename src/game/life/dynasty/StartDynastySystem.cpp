/*
 * Leads the player from the offer of a succession to a chosen child, and clears up once the swap
 * is done. An offer starts from a posted InitStartDynastyInteraction or from a tap on the list
 * element, and its state lies in _offer, which the popups' buttons read when they are pressed.
 * Accepting goes straight to the child's card if one was given, else to the list, where a tap
 * opens the card. Accepting there puts a SuccessionRequest on the child for DynastySuccession.
 * CompleteSuccession then waits for both conversions, closes what is open and returns to the home
 * screen.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/model/money/BankAccount.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

REGISTER_SETTINGS(StartDynastySettings);
HOLDS_UP_THE_YEAR(SuccessionRequest);

// Stops at the first child found. OnTap asks this before it opens an offer from the list element,
// so that the player is not led to an empty list.
bool HasHeir(ecs::World& world) {
    for (ecs::Entity npc : ecs::Query<ecs::Inc<NpcComponent>>(world))
        if (npc.At<NpcComponent>().Npc->IsKid()) return true;
    return false;
}

namespace {

/// On a child's screen.
class StartDynastyInteraction : public CommunicationNavigationBase {
public:
    StartDynastyInteraction() : CommunicationNavigationBase(NavigationElementType::StartDynastyInteraction) {}

    bool CommunicationOnClick() override {
        // Names the child but no queue, so Begin posts its popup outside any queue and Confirm
        // skips the list.
        Home().Post(InitStartDynastyInteraction{CurrentNpc()});
        return false;
    }
};
REGISTER_SYSTEM(StartDynastyInteraction);

/// The way to an heir: the offer, the list of children, and the card of the chosen one. It begins on the last page, in
/// the menu, or on a child's screen.
class StartDynastySystem : public ecs::System, public INavigationElement {
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;
    Filter<NpcComponent> _npcs{this};
    Filter<BlockComponent> _blocks{this};
    Filter<BlockComponent, Active> _activeBlocks{this};
    Filter<InitStartDynastyInteraction> _starts{this};
    Filter<NavElementInteraction> _taps{this};
    Filter<NavigationPointChanged> _moves{this};
    Filter<ConvertToCharacterRequest> _heirs{this};
    Filter<ConvertToNpcRequest> _parents{this};

    static constexpr auto List = NavigationElementType::StartDynasty;

    /// From its start to its end; there is one at a time.
    struct Offer {
        std::shared_ptr<Npc> Chosen;
        std::string Queue;
        // Set through std::exchange where an ending must take effect once: the first caller sees
        // false and acts, later ones see true and return.
        bool IsOver = false; ///< left, or accepted
    } _offer;

public:
    void Init() override {
        for (auto block : {NavigationBlockType::Menu, NavigationBlockType::Main})
            NavigationUtils::RegisterElement(_blocks, block, this);
    }

    std::set<NavigationElementType> Types() override { return {List}; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType) override { return false; }
    // The element is registered in both Menu and Main, but its data is read from the Menu block in
    // either case. Begin and ShowNoKidsPopup take their icon from the result, so it has to hold a
    // value for List.
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        return NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        return NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Menu, type);
    }

    void Run() override {
        // Goes first, because it resets _offer and would otherwise wipe out an offer begun in the
        // same run.
        CompleteSuccession();
        for (ecs::Entity entity : _starts) {
            // A copy, as the component is destroyed with its entity before Begin uses the values.
            const auto start = entity.At<InitStartDynastyInteraction>();
            entity.Destroy();
            Begin({start.Npc, start.PopupQueueId});
        }
        for (ecs::Entity tap : _taps) OnTap(tap.At<NavElementInteraction>());
        for (ecs::Entity move : _moves) OnMove(move.At<NavigationPointChanged>());
    }

private:
    static std::string Words(std::string_view key) { return StartDynastySettings::Text(key); }
    void Hide() { Home().Post(HideCurrentPopup{}); }

    void CompleteSuccession() {
        ecs::Entity heir = _heirs.First(), parent = _parents.First();
        // Either side may finish first. Until both have, each run leaves here and the child's card
        // stays open.
        if (!heir || !parent || !heir.At<ConvertToCharacterRequest>().Finished ||
            !parent.At<ConvertToNpcRequest>().Finished)
            return;
        heir.Remove<ConvertToCharacterRequest>();
        parent.Remove<ConvertToNpcRequest>();
        Hide();
        if (!_offer.Queue.empty()) PopupQueueManager::Instance().MarkAsComplete(_offer.Queue);
        Home().Post(NavigationHome{});
        EventSystem::Send(BankAccount_ValueChanged{}); // it is another purse now
        // Reset after the queue has been completed, since that needs the id. Starting as over
        // keeps the move from the list to the home screen from being reported by OnMove as a
        // refusal.
        _offer = {.IsOver = true};
    }

    void OnTap(const NavElementInteraction& tap) {
        if (tap.Type == List) return HasHeir(Home()) ? Begin({}) : ShowNoKidsPopup();
        auto list = NavigationUtils::GetCurrentPoint(_activeBlocks);
        auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
        // A person's row counts only while the list is the current point; the same kind of tap
        // elsewhere is not a choice of heir.
        if (tap.Type != NavigationElementType::NpcScreen || !list || list->Type != List || !row) return;
        if (const auto* kid = row->Entity.TryGet<NpcComponent>()) ShowNpcProfile(kid->Npc);
    }

    // Walking away from the list is a refusal. Moving deeper in is not, and the order of the tests
    // matters: IsOver is set only once the move is known to leave the list.
    void OnMove(const NavigationPointChanged& move) {
        if (!move.PreviousPoint || move.PreviousPoint->Type != List || move.TransitionType == TransitionType::In ||
            std::exchange(_offer.IsOver, true))
            return;
        ScreenManager::Instance().PerformActionAtAnimationFinish(
            [] { EventSystem::Send<Messages::StartDynastyActivityClosed>(); });
    }

    // Both buttons capture this and not the offer, so they act on whatever _offer holds when
    // pressed. Accepting leaves IsOver false, because the offer goes on with the list or the card.
    void Begin(Offer offer) {
        _offer = std::move(offer);
        auto refuse = [this] {
            if (std::exchange(_offer.IsOver, true)) return;
            EventSystem::Send<Messages::StartDynastyActivityClosed>();
            Hide();
        };
        auto accept = [this] {
            Confirm();
            Hide();
        };
        PopupExtensions::QueueOrPost(
            Home(), _offer.Queue,
            ShowPopup(DefaultPopup{.HeaderText = Words("title/main"),
                                   .ContentText = Words("text/main"),
                                   .Icon = GetButtonData(List)->Icon,
                                   .ActionsSettings = {{.Title = Words("refuse/main"), .Action = refuse},
                                                       {.Title = Words("accept/main"), .Action = accept}},
                                   .CloseButtonActive = false,
                                   .HapticType = HapticPattern::Warning,
                                   .Accent = "leaf"}));
    }

    void ShowNoKidsPopup() {
        PopupExtensions::PopupOk(Home(), Words("title/main"), Words("no_kids"), GetButtonData(List)->Icon,
                                 HapticPattern::Warning);
    }

    /// An open queue would keep the veil over the list.
    void LiftVeil() const {
        if (!_offer.Queue.empty()) PopupViewManager::Instance().HideDarkBack();
    }

    void Confirm() {
        if (_offer.Chosen) return ShowNpcProfile(_offer.Chosen);
        LiftVeil();
        Home().Post(NavigationInstantChangePoint{List});
    }

    void ShowNpcProfile(const std::shared_ptr<Npc>& kid) {
        // Only the card is refused, not the offer: IsOver stays false, so the player can pick
        // another child from the list or leave it.
        auto refuse = [this] {
            if (_offer.IsOver) return;
            LiftVeil();
            Hide();
        };
        // The child is looked up by id at the press, because it may have left the world since the
        // card was built. If it is gone, IsOver is taken back and the card hidden, and the offer
        // goes on. On success the card is left open for CompleteSuccession to hide.
        auto accept = [this, id = kid->Id] {
            if (std::exchange(_offer.IsOver, true)) return;
            if (ecs::Entity heir = CommunicationUtils::FindNpc(_npcs, id)) return void(heir.Put(SuccessionRequest{}));
            _offer.IsOver = false;
            LiftVeil();
            Hide();
        };
        PopupExtensions::PopupNpcInfo(
            Home(), {.Header = Words("title/confirm"),
                     .Content = StringUtils::Format(Words("text/confirm"), {kid->FullName()}),
                     .Person = kid,
                     .CloseButtonActive = false,
                     .AnimationType = AnimationType::IdleNeutral,
                     .PopupQueueId = PopupQueueManager::Instance().HasCurrent() ? _offer.Queue : std::string(),
                     .ActionButtonSettings = {{.Title = Words("refuse/confirm"), .Action = refuse},
                                              {.Title = TextEnriching::EnrichText(Words("accept/confirm"), *kid),
                                               .Action = accept}},
                     .HapticTypes = HapticPattern::MediumImpact});
    }
};
REGISTER_SYSTEM(StartDynastySystem);

} // namespace
