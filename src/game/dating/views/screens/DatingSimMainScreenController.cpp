/*
 * Lets the player judge candidates by swiping cards or with buttons. While no card is flying,
 * `Refill` reads the queue from the player's entity each frame and puts what it finds on the
 * cards, the empty notice and the buttons. A finished swipe arrives in `OnSwiped`, which sends the
 * choice as an event and lets the cards change places. The queue is never written to here; its new
 * state comes back through a later `Refill`.
 */
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/matching/queue/Queue.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Time.h"
#include "game/dating/views/cards/SearchCard.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

struct DatingSim_MainScreenDisableEvent {};

/// The swipe screen. Two cards take turns: the one in front shows the candidate, the one behind it the next.
class DatingSimMainScreenController : public DatingScreen {
public:
    DatingSimMainScreenController() {
        Back.Active = false;
        for (SearchCard* card : {_face, _back}) {
            card->SwipeAction = [this](bool right) { OnSwiped(right); };
            card->SetFront(card == _face);
        }
        // A choice that is in the air counts, wherever the player goes.
        PreHideDelegate = [this](const Continuation& leave) {
            _face->Land();
            leave();
        };
        EventSystem::Subscribe<DatingSim_ExitEvent>(this, [this](auto) { _face->Land(); });
        Refill();
    }

private:
    void OnDisable() override { EventSystem::Send<DatingSim_MainScreenDisableEvent>(); }
    void OnLateUpdate() override {
        // In the frame of the swipe the player's entity may still name the person just judged, and
        // a refill would put them back in front.
        if (!_face->IsFlying() && engine::Single<engine::Clock>().Frame() != _swipedAt) Refill();
    }

    void Refill() {
        ecs::Entity player = PlayerEntity();
        const auto* list = player.TryGet<CandidatesListComponent>();
        // Without a list the cards and buttons stay as they are.
        if (!list) return;
        const ecs::Entity shown = player.At<CandidateComponent>().Value;
        const ecs::Entity next = list->Values.empty() ? ecs::Entity() : list->Values.front();
        const auto* search = player.TryGet<CandidateSearchComponent>();
        // A failed search is told only when there is nobody to show and no search is running.
        // While candidates are left, it goes unmentioned.
        const bool failed = !shown && !next && !*list->IsLoading && search && search->HasFailed;

        // Between two cards the next one waits in front.
        _face->SetProfileCard(shown ? shown : next);
        // With A shown and B next, A is in front and B behind. With nobody shown and B next, B is
        // in front and the back card is empty.
        _back->SetProfileCard(shown ? next : ecs::Entity());
        // Someone who only waits in front can't be judged by button yet; that takes a current
        // candidate.
        _likeButton.Interactable = _dislikeButton.Interactable = _superLikeButton.Interactable = bool(shown);
        // A failure goes before an exhausted queue, and an empty reason means that the cards are
        // shown.
        ShowNobody(failed ? "search_failed" : *list->IsNoMoreCandidates ? "no_more_candidates" : "");
        _retryButton.Active = failed;
        _showSearchOptionsButton.Active = !failed;
    }

    void ShowNobody(const std::string& why) {
        // `exchange` stores the new reason and returns the old one, so the rest runs only on a
        // change, though `Refill` calls this almost every frame. The empty reason at the start
        // agrees with `_cardsContent`, which starts on.
        if (std::exchange(_whyNobody, why) == why) return;
        _outOfCandidatesContent = !why.empty();
        _cardsContent = why.empty();
        if (why.empty()) return;
        _personIcon.Show(PlayerProfile(), true);
        _emptyText = Localize(why);
    }

    void OnSwiped(bool right) {
        // Taken before `SwitchCards`, after which `_face` is the other card.
        const Profile swiped = _face->CurrentProfile();
        const auto* current = PlayerEntity().At<CandidateComponent>().Value.TryGet<ProfileComponent>();
        // The events for the current candidate carry no profile and so fit only if the card still
        // shows that person. Otherwise the event names the person who was swiped.
        if (current && current->Value.Id == swiped.Id)
            right ? EventSystem::Send<DatingSim_LikeCurrentCandidateEvent>()
                  : EventSystem::Send<DatingSim_DislikeCurrentCandidateEvent>();
        else // the queue has moved on during the flight
            right ? EventSystem::Send(DatingSim_LikeEvent{swiped}) : EventSystem::Send(DatingSim_DislikeEvent{swiped});
        _swipedAt = engine::Single<engine::Clock>().Frame(); // the world follows in the next one
        SwitchCards();
        _back->SetProfileCard({});
    }

    void AnimatedPreviousAction() {
        if (_face->IsFlying()) return;
        const auto& history = PlayerEntity().At<CandidatesListComponent>().History;
        if (history.empty()) return _face->ShakeAnimation();
        // The earlier person is put on the back card, which the swap then brings to the front, so
        // the backward swipe plays on the right card.
        _back->SetProfileCard(history.back());
        SwitchCards();
        _face->ForceBackwardSwipe();
        EventSystem::Send<DatingSim_CandidatePreviousEvent>();
    }

    void AnimatedSuperLikeAction() {
        // A gift leaves the cards where they are and only asks for a chat with the person in
        // front.
        if (_face->IsReady()) EventSystem::Send(DatingSim_ChatOpenEvent{_face->CurrentProfile(), true});
    }

    void SwitchCards() {
        std::swap(_face, _back);
        _face->SetFront(true);
        _back->SetFront(false);
        _back->ResetPosition();
    }

    ui::Element _cards{&Page, "cards"};
    SearchCard _cardController1{&_cards, "first"}, _cardController2{&_cards, "second"};
    // Only these pointers are swapped, never the cards. The buttons go through `_face` when
    // pressed, and so reach whichever card is in front by then.
    SearchCard *_face = &_cardController1, *_back = &_cardController2;
    Flag _cardsContent{&Page, "hasCards", true};

    LocalizedButton _previousButton{&Page, "previous", "previous", [this] { AnimatedPreviousAction(); }};
    LocalizedButton _dislikeButton{&Page, "dislike", "dislike", [this] { _face->ForceSwipe(false); }};
    LocalizedButton _superLikeButton{&Page, "gift", "send_gift", [this] { AnimatedSuperLikeAction(); }};
    LocalizedButton _likeButton{&Page, "like", "like", [this] { _face->ForceSwipe(true); }};

    Flag _outOfCandidatesContent{&Page, "nobody"};
    ProfileIcon _personIcon{&_outOfCandidatesContent, "me"};
    PlainText _emptyText{&_outOfCandidatesContent, "why"};
    LocalizedButton _showSearchOptionsButton{&_outOfCandidatesContent, "widen", "widen_search",
                                             [] { EventSystem::Send<DatingSim_ShowSearchOptionsEvent>(); }};
    LocalizedButton _retryButton{&_outOfCandidatesContent, "retry", "search_again",
                                 [] { EventSystem::Send<DatingSim_SearchRetryEvent>(); }};

    std::string _whyNobody;
    long _swipedAt = -1;
};
REGISTER_SCREEN(DatingSimMainScreenController);

} // namespace
} // namespace DatingSim
