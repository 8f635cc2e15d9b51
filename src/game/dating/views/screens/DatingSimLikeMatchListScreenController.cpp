/*
 * Shows likes on one tab and the best known people on the other. The chosen tab is kept in a
 * component on the player, from which a newly built screen reads it back. Changing the tab fills
 * its list, moves the loading mark over to its source and picks the words for an empty list. Taps,
 * answers and the choice of tags leave the screen as events.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/matching/likes/Likes.h"
#include "game/dating/model/Events.h"
#include "game/dating/views/cards/ProfileCardView.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

/// On the player: the screen opens on the tab that it was left on, for as long as the visit lasts.
struct LikesScreenStateComponent {
    std::size_t activeTabIndex = 0;
};

class DatingSimUILikesScreenManagerSystem : public ecs::System {
    void Init() override { PlayerEntity().Put(LikesScreenStateComponent{}); }
    void Destroy() override { PlayerEntity().Remove<LikesScreenStateComponent>(); }
};
REGISTER_SYSTEM(DatingSimUILikesScreenManagerSystem);

class LikeStatisticView : public BoundSelectableView<LikeStatisticData> {
public:
    std::string Template() const override { return "SelectableProfileCardView"; }
    void Init(LikeStatisticData like) override {
        BoundView::Init(like);
        // Any type but the two named here gets the last icon, so a newly added type would get it
        // too.
        _button.Icon = like.Type == LikeStatisticType::LikedYou   ? "💌"
                       : like.Type == LikeStatisticType::YouLiked ? "👍"
                                                                  : "💞";
        _profileView.Init(like.Profile);
    }

private:
    ProfileCardView _profileView{this, "card", ProfileCardView::State::Small};
};

/// Those who liked the player, and on a second tab the best known people in town.
class DatingSimLikeMatchListScreenController : public DatingScreen {
public:
    DatingSimLikeMatchListScreenController() {
        const auto likes = PlayerEntity().At<LikesStatisticComponent>();
        _me.Show(PlayerProfile(), true);

        auto tags = TagsLibrary::Get().values;
        std::ranges::stable_partition(tags, [&](const std::string& tag) { return !likes.TagsFilter.Contains(tag); });
        _tagsListView.Init(tags, likes.TagsFilter.Items());
        _tagsListView.OnTagsUpdated = [this] {
            EventSystem::Send(DatingSim_LikesFilterByTagsEvent{_tagsListView.Selected()});
            ShowWhyEmpty();
        };

        _likesStatisticListView.Select = [this](const LikeStatisticData& like) {
            // Only a like from the other side opens the lifted card, where it can be answered; a
            // tap on any other row does nothing.
            if (like.Type == LikeStatisticType::LikedYou) _lifted.ShowOverlay(like.Profile);
        };
        _bestChoiceView.Select = [](const Profile& best) { EventSystem::Send(DatingSim_ChatOpenEvent{best}); };
        _lifted.OnAnswer = [](const Profile& admirer, bool likesBack) {
            likesBack ? EventSystem::Send(DatingSim_LikeEvent{admirer, true})
                      : EventSystem::Send(DatingSim_DislikeEvent{admirer, true});
        };

        _tabsPanel.Activated = [this](std::size_t tab) { OnTabChange(tab); };
        // Comes after `Activated` is set, for this first call is what fills the list. `GetOrAdd`
        // also makes sure that the state is there when `OnTabChange` writes to it.
        _tabsPanel.SetActiveTab(PlayerEntity().GetOrAdd<LikesScreenStateComponent>().activeTabIndex);
    }

private:
    /// Also a like that comes while the player looks on is no news any more.
    void OnUpdate() override {
        const auto* likes = PlayerEntity().TryGet<LikesStatisticComponent>();
        // The flag is looked at in each update, and the event goes out again for as long as it is
        // set.
        if (likes && *likes->IsHaveNewLikes) EventSystem::Send<DatingSim_LikesStatisticScreenOpenedEvent>();
    }

    void OnTabChange(std::size_t tab) {
        ecs::Entity player = PlayerEntity();
        player.At<LikesScreenStateComponent>().activeTabIndex = tab;
        _likesStatisticListView.Active = _tagsListView.Active = tab == 0;
        _bestChoiceView.Active = tab != 0;
        const auto likes = player.At<LikesStatisticComponent>();
        const auto best = player.At<BestUsersComponent>();
        // Only the list in view is filled. Its `Init` drops the rows of an earlier visit to the
        // tab before it makes new ones.
        tab == 0 ? _likesStatisticListView.Init(likes.All) : _bestChoiceView.Init(best.Values);
        // Without this the tab that was left would go on writing to `_loading` as well. It ends
        // all that was bound through `Bind`, so a binding that should outlast a change of tabs
        // can't be made that way.
        Unbind();
        Bind((tab == 0 ? likes.IsLoading : best.IsLoading).Subscribe([this](bool loading) { _loading = loading; }));
        // Goes by which list is active, so it has to follow the lines above that set this.
        ShowWhyEmpty();
    }

    void ShowWhyEmpty() {
        // The best people are asked about first, for the tags chosen on the other tab say nothing
        // about their list.
        _whyEmpty = Localize(_bestChoiceView.Active             ? "no_best_choices"
                             : _tagsListView.Selected().empty() ? "no_likes"
                                                                : "no_likes_with_tags");
    }

    TabsPanel _tabsPanel{&Page, "tabs", {Localize("tab_likes"), Localize("tab_best")}};
    SelectableTagsListView _tagsListView{&Page, "filter"};
    CollectionView<LikeStatisticData, LikeStatisticView> _likesStatisticListView{&Page, "likes"};
    CollectionView<Profile, SelectableProfileCardView> _bestChoiceView{&Page, "best"};
    Flag _loading{&Page, "loading"};
    ProfileIcon _me{&Page, "me"};
    PlainText _whyEmpty{&Page, "why"};
    // A part of the screen and not of `Page`, for it lies over what `Page` holds.
    SearchCardPopupView _lifted{this, "lifted"};
};
REGISTER_SCREEN(DatingSimLikeMatchListScreenController);

} // namespace
} // namespace DatingSim
