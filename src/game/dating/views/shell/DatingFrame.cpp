/*
 * Builds the header and the bottom bar that stay around the changing dating screens. A small
 * system watches navigation and sends DatingSim_ScreenChanged. Header and bar redraw from that
 * message and not from the click, so a change that starts elsewhere reaches them too. The player's
 * live values, such as the coins and the dots for news, are attached in OnEnable instead of the
 * constructors. DatingFrame hides header and bar until Open is called.
 */
#include "game/dating/views/shell/DatingFrame.h"

#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/ui/facade/Application.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"

namespace DatingSim {
namespace {

using Place = NavigationElementType;

std::string TitleOf(Place screen) { return LocalizationProvider::GetRandom("nav_title_id_" + reflect::NameOf(screen)); }

// The general chat has no event here, so its tab opens uncounted.
void CountTabClick(Place screen) {
    auto& analytics = AnalyticsManager::Instance();
    if (screen == Place::DatingSimMainScreen) analytics.SendCustomEvent(GameEvents::DatingSimCardsClick);
    if (screen == Place::DatingSimLikesScreen) analytics.SendCustomEvent(GameEvents::DatingSimLikesClick);
    if (screen == Place::DatingSimChatListScreen) analytics.SendCustomEvent(GameEvents::DatingSimMessagesClick);
}

// Announces a move to one of the four tabs. A change without a current point, or to another screen
// such as the profile, sends nothing, so header and bar keep the state of the last tab.
class DatingSimUIScreenChangeObserver : public ecs::System {
    ecs::Filter<ecs::Inc<Components::NavigationPointChanged>> _changes{this};

    void Run() override {
        for (ecs::Entity change : _changes) {
            const auto point = change.At<Components::NavigationPointChanged>().CurrentPoint;
            for (Place tab : {Place::DatingSimMainScreen, Place::DatingSimLikesScreen, Place::DatingSimChatListScreen,
                              Place::DatingSimGeneralChatScreen})
                if (point && point->Type == tab) EventSystem::Send(DatingSim_ScreenChanged{tab});
        }
    }
};
REGISTER_SYSTEM(DatingSimUIScreenChangeObserver);

} // namespace

DatingSimHeaderView::DatingSimHeaderView(ui::Element* parent, std::string name)
    : Element(parent, std::move(name)),
      _profileButton(this, "myProfile", "my_profile", [] { GoTo(Place::DatingSimProfileScreen); }),
      _optionsButton(this, "options", "search_title", [] { EventSystem::Send<DatingSim_ShowSearchOptionsEvent>(); }) {
    EventSystem::Subscribe<DatingSim_ProfileUpdateEvent>(
        this, [this](const auto& update) { _profileIcon.Show(update.Value); });
    EventSystem::Subscribe<DatingSim_ScreenChanged>(this, [this](DatingSim_ScreenChanged changed) {
        _title = TitleOf(changed.NewPoint);
        // The search options belong to the cards, so the button goes away on the other tabs.
        _optionsButton.Active = changed.NewPoint == Place::DatingSimMainScreen;
    });
}

void DatingSimHeaderView::OnEnable() {
    _profileIcon.Show(PlayerProfile());
    _currencyText.Init(PlayerEntity().At<CurrencyComponent>().Currency);
}

DatingSimBottomNavigationPanel::Door::Door(ui::Element* parent, std::string name, Place screen, ui::Sprite icon)
    : Button(parent, std::move(name)), NextPoint(screen) {
    Text = TitleOf(screen);
    Icon = std::move(icon);
    OnClick = [screen] {
        // A click on the tab that is already open is neither counted nor sent to navigation.
        if (CurrentScreenType() == screen) return;
        CountTabClick(screen);
        GoTo(screen);
    };
}

void DatingSimBottomNavigationPanel::Door::Watch(const Reactive<bool>& news) {
    // Takes the place of the subscription held before. The general chat's door relies on this,
    // because it is watched anew for another room.
    News = news.Subscribe([this](bool any) { Indicator = any; });
}

DatingSimBottomNavigationPanel::DatingSimBottomNavigationPanel(ui::Element* parent, std::string name)
    : Element(parent, std::move(name)),
      _mainScreenButton(this, "cardsTab", Place::DatingSimMainScreen, "💘"),
      _likesScreenButton(this, "likesTab", Place::DatingSimLikesScreen, "💌"),
      _chatsScreenButton(this, "chatsTab", Place::DatingSimChatListScreen, "💬"),
      _generalChatButton(this, "roomTab", Place::DatingSimGeneralChatScreen, "🎪") {
    _generalChatButton.Active = Vitora::Application::IsGeneralChatEnabled();
    EventSystem::Subscribe<DatingSim_ScreenChanged>(this, [this](DatingSim_ScreenChanged changed) {
        // Compares all doors with the new screen, so marking one also clears the mark of the one
        // before.
        Each<Door>([&](Door& door) { door.IsCurrent = door.NextPoint == changed.NewPoint; });
    });
}

void DatingSimBottomNavigationPanel::OnEnable() {
    const auto& chats = PlayerEntity().At<ChatsComponent>();
    _chatsScreenButton.Watch(chats.IsHaveNewMessages);
    _likesScreenButton.Watch(PlayerEntity().At<LikesStatisticComponent>().IsHaveNewLikes);
    // Two levels of subscription: the outer one follows which room is active, and for that room
    // the door then follows its own flag for new messages.
    _room = chats.ActiveGeneralChat.Subscribe(
        [this](const GeneralChatData& room) { _generalChatButton.Watch(room.IsHaveNewMessages); });
}

DatingFrame::DatingFrame(ui::Element* parent, std::string name) : Element(parent, std::move(name)) {
    _screens.Tag = "ScreenParent";
    _header.Active = _bar.Active = false;
}

} // namespace DatingSim
