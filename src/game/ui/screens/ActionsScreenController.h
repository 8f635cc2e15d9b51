#pragma once

#include "game/ui/ScreenEvents.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

/// Which button lists an entry. Types that nobody speaks for get the one for activities.
///
///     LISTS_ENTRIES_WITH(Vacancy, VacancyButtonView);
///     LISTS_ENTRIES_BY(DogTrophy, [](ui::List& rows, const std::shared_ptr<NavigationPoint>& point) { ... });
class ListButtonKinds {
public:
    /// Adds the rows of one point, none or several, and leaves the rest to the list.
    using Maker = std::function<void(ui::List& rows, const std::shared_ptr<NavigationPoint>& point)>;
    static bool Register(NavigationElementType type, Maker maker);
    static void Make(ui::List& rows, const std::shared_ptr<NavigationPoint>& point);
    template<class Button> static void Add(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
        rows.Add<Button>().Initialize(point);
    }
};

#define LISTS_ENTRIES_BY(Type, ...)                                                                                    \
    [[maybe_unused]] static const bool listsEntries_##Type =                                                           \
        ::ListButtonKinds::Register(NavigationElementType::Type, __VA_ARGS__)
#define LISTS_ENTRIES_WITH(Type, Button) LISTS_ENTRIES_BY(Type, ::ListButtonKinds::Add<Button>)

/// The list of what can be done at the current point, in sections. Every point without a screen of its own is shown by
/// it.
class ActionsScreenController : public ScreenController, public EventListener {
public:
    ActionsScreenController();
    ~ActionsScreenController() override;

    const ui::List& Rows() const { return _list; }
    const HeaderView& Header() const { return _headerView; }

private:
    void Setup();
    void AddSection(NavigationPointsGroup section);
    /// The second game shows what I own on pages.
    void AddPurchases(const NavigationPoints& things);
    void ShowNothing(bool empty);
    void KeepScroll();
    /// Only the faces in and around the visible part are drawn.
    void OnLateUpdate() override;

    void OnRefreshActionScreenButtons(Components::RefreshActionScreenButtons);
    void OnUpdateCurrentScreen(Components::UpdateCurrentScreen);

    HeaderView _headerView{this, "header"};
    ui::List _list{this, "list"};
    ui::Element _grid{this, "grid"};
    /// Stands there and says something kind when nothing can be listed.
    PersonIcon _me{this, "me"};
    ui::Text _nothing{this, "nothing"};
    std::shared_ptr<NavigationPoint> _currentPoint;
};
