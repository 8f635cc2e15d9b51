#pragma once
#include "game/dating/model/Fame.h"
#include "game/dating/views/cards/TagViews.h"
#include "game/dating/views/kit/SlidingSheet.h"

namespace DatingSim {

/// A gift with its price and how many of it somebody has; the layout shows the one that matters.
class GiftView : public BoundSelectableView<GiftData> {
public:
    std::string Template() const override { return "DatingGiftView"; }
    void Init(GiftData gift) override;

private:
    ui::Text _countLabel{this, "count"}, _priceLabel{this, "price"};
};
using CardGiftListView = CollectionView<GiftData, GiftView>;
using ProfileGiftListView = AbstractDictionaryView<GiftData, GiftView>;

class BaseItemsReactiveCollectionView : public AbstractCollectionView<std::string, ItemData, ItemView> {
public:
    using AbstractCollectionView::AbstractCollectionView;

private:
    std::string GetItemId(const ItemData& item) const override { return item.Title; }
};

/// The badge, and for the player the way to the next level.
class AbstractFameComponentView : public BoundPart<FameComponent> {
public:
    using BoundView::BoundView;
    void Init(FameComponent fame) override;
    void SetShowSlider(bool value) { _showSlider = value; }

private:
    FameView _levelView{this, "level"};
    AbstractSliderReactiveView _experienceView{this, "experience"};
    Flag _showSlider{this, "showSlider"};
};

/// A whole profile, wherever one is shown: small in a grid, medium to be swiped, full to be read.
class ProfileCardView : public BoundPart<Profile> {
public:
    enum class State { Small, Medium, Full };

    ProfileCardView(ui::Element* parent, std::string name, State state);

    /// With the fame of the user's entity, or else the one that the profile tells.
    void Init(Profile profile) override;
    void SetShowFameExperience(bool value) { _fame.SetShowSlider(value); }
    void ShowLoading(bool status) { _loading = status; }
    void SetState(State state);
    void SetLive(bool live) { _personIcon.SetDisplayState(live); }
    void Smile();

    /// Between medium and full.
    ui::Button Switch{this, "switch"};
    /// Whether the gifts on it can be pressed.
    Flag MayGive{this, "mayGive", true};
    /// Unless it is replaced, it opens the chat to send that gift.
    std::function<void(const GiftData&)> OnGiftSelect;

private:
    Flag _small{this, "small"}, _full{this, "full"}, _loading{this, "loading"};
    ui::Image _background{this, "background"};
    ProfileIcon _personIcon{this, "face"};
    PlainText _nameLabel{this, "name"}, _firstName{this, "firstName"}, _age{this, "age"};
    PlainText _selfInformation{this, "information"}, _description{this, "description"};
    PlainText _noDescription{this, "noDescription"}, _giftsTitle{this, "giftsTitle"};
    AbstractFameComponentView _fame{this, "fame"};
    TwoRawTagsView _tagsView{this, "tags"};
    BaseItemsReactiveCollectionView _achievementsView{this, "items"};
    CardGiftListView _giftsView{this, "gifts"};
};

/// A small card that can be tapped.
class SelectableProfileCardView : public BoundSelectableView<Profile> {
public:
    void Init(Profile profile) override;

private:
    ProfileCardView _cardView{this, "card", ProfileCardView::State::Small};
};

/// A match in the strip above the chats.
class MatchCardView : public SelectableProfileCardView {
public:
    void Init(Profile profile) override;

private:
    OnlineStatusView _onlineStatusView{this, "online"};
};

/// Somebody's card, over whatever screen they were tapped on.
class DatingSimProfileCardOverlay : public SlidingSheet {
public:
    DatingSimProfileCardOverlay(ui::Element* parent, std::string name);
    void ShowOverlay(const Profile& profile);

    ProfileCardView Card{&Panel, "card", ProfileCardView::State::Medium};
};

/// The same, with a yes and a no. They count when it has left.
class SearchCardPopupView : public DatingSimProfileCardOverlay {
public:
    using DatingSimProfileCardOverlay::DatingSimProfileCardOverlay;
    std::function<void(const Profile&, bool likes)> OnAnswer;

private:
    void Answer(bool likes);

    LocalizedButton _dislike{&Panel, "dislike", "dislike", [this] { Answer(false); }};
    LocalizedButton _like{&Panel, "like", "like", [this] { Answer(true); }};
};

} // namespace DatingSim
