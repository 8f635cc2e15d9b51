/*
 * Fills a card from a profile, and puts that card into grid cells, the match strip and sheets that
 * slide in. SetState only sets flags and the label of the switch; Init does the filling and reads
 * the small flag to decide how much. So the state has to be set before Init: a card filled while
 * small has no description, tags or gifts until it is filled again. Gift taps leave through
 * OnGiftSelect, and a yes or no through OnAnswer.
 */
#include "game/dating/views/cards/ProfileCardView.h"

#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Events.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/model/person/Person.h"

namespace DatingSim {
namespace {

FameComponent FameToShow(const Profile& profile) {
    // Without a world there is no entity to ask, and the numbers in the profile have to do.
    if (ecs::World* world = PlayerEntity().Home())
        if (const auto* fame = UsersExtensions::GetUserEntity(*world, profile.Id).TryGet<FameComponent>()) return *fame;
    FameComponent told;
    told.Set(profile.FameData);
    return told;
}

std::string GetSelfInfo(const Profile& profile) {
    const char* gender = profile.Sex == Sex::Male     ? "self_gender_male"
                         : profile.Sex == Sex::Female ? "self_gender_female"
                                                      : "self_gender_none";
    return Localize("self_information", {Localize("self_age"), profile.Age, Localize("self_gender"), Localize(gender)});
}

} // namespace

void GiftView::Init(GiftData gift) {
    BoundView::Init(gift);
    _button.Icon = gift.Image;
    _button.Text = GiftsLibrary::LabelOf(gift.Id);
    _priceLabel = std::to_string(gift.Price);
    // The count is subscribed to and follows later changes, while icon, label and price are read
    // once.
    Bind(gift.Count.Subscribe([this](int count) { _countLabel = std::to_string(count); }));
}

void AbstractFameComponentView::Init(FameComponent fame) {
    BoundView::Init(fame);
    Bind(fame.Level.Subscribe([this](int level) { _levelView.Init(level); }));
    _experienceView.Init(fame.RelativeValue);
}

ProfileCardView::ProfileCardView(ui::Element* parent, std::string name, State state)
    : BoundView(parent, std::move(name)) {
    SetState(state);
    _giftsTitle = Localize("gifts_received");
    // Decided once, from the state at construction; a later SetState does not bring the button in
    // or take it away.
    Switch.Active = state == State::Medium;
    Switch.OnClick = [this] {
        SetState(_full ? State::Medium : State::Full);
        // Deaf for 0.2 seconds, so that a double tap does not open the card and close it at once.
        Switch.Interactable = false;
        Keep(engine::Motion().Pause(0.2).OnDone([this] { Switch.Interactable = true; })).Start();
    };
    OnGiftSelect = [this](const GiftData& gift) {
        EventSystem::Send(DatingSim_ChatOpenEvent{Model, true, false, gift});
    };
    _giftsView.Select = [this](const GiftData& gift) {
        // MayGive and OnGiftSelect are read at the tap, so both can be changed after construction.
        // What is passed on is the library's gift of that id, not the entry from the profile's own
        // list.
        if (MayGive) OnGiftSelect(GiftsLibrary::Get().GetGift(gift.Id));
    };
}

void ProfileCardView::Init(Profile profile) {
    BoundView::Init(profile);
    // A null profile leaves the card in its loading look; the next real one ends it.
    _loading = profile.IsNull();
    _background.Picture = BackgroundsLibrary::Get().GetSprite(profile.profileDecor.BackgroundId);
    _personIcon.Show(profile, !_small);
    _nameLabel = profile.FullName;
    _firstName = profile.FirstName;
    _age = std::to_string(profile.Age);
    _fame.Init(FameToShow(profile));
    // The small card stops here, which spares a grid the work of building lists for each cell.
    if (_small) return;
    _selfInformation = GetSelfInfo(profile);
    _description = profile.Description;
    _noDescription = profile.Description.empty() ? Localize("self_no_description") : "";
    _tagsView.Init(profile.Tags);
    _achievementsView.Init(profile.Achievements);
    _giftsView.Init(profile.Gifts);
}

void ProfileCardView::SetState(State state) {
    _small = state == State::Small;
    _full = state == State::Full;
    Switch.Label = Localize(_full ? "card_close" : "card_open");
}

void ProfileCardView::Smile() {
    // Does nothing while the icon has no person to show.
    if (const auto& person = _personIcon.GetPerson()) person->ApplyEmotion(Emotion::Smile);
}

void SelectableProfileCardView::Init(Profile profile) {
    BoundView::Init(profile);
    _cardView.Init(profile);
}

void MatchCardView::Init(Profile profile) {
    SelectableProfileCardView::Init(profile);
    _onlineStatusView.Init(profile.IsOnline);
}

DatingSimProfileCardOverlay::DatingSimProfileCardOverlay(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), 0.2) {}

void DatingSimProfileCardOverlay::ShowOverlay(const Profile& profile) {
    Show();
    // A card left open the last time starts at medium again.
    Card.SetState(ProfileCardView::State::Medium);
    Card.Init(profile);
}

void SearchCardPopupView::Answer(bool likes) {
    // The profile is read from the card once the sheet has left, so the card must keep it until
    // then.
    Hide([this, likes] { OnAnswer(Card.Model, likes); });
}

} // namespace DatingSim
