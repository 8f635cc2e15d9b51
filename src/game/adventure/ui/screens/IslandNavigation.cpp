/*
 * Links the island's navigation to what is seen: a change of point becomes a change of screen, and
 * the menus get their entries and list rows. AdventureScreens reads each NavigationPointChanged
 * and tells the screen manager what to show and from which side. The two other systems supply
 * entries, one for places that merely lead on, the other with a row for each survivor. The
 * functions at the end take the button data of those rows, choose a view for the living or the
 * dead, and sort the relationships list into sections.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/camp/GiveOrdersActivitySettings.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/ui/screens/IslandScreens.h"
#include "game/core/NavigationElementType.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ActionsScreenController.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ListSections.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace Adventure {
namespace {

/// Shows the screen of the point that the way through the island's menus has come to.
class AdventureScreens : public ecs::System {
    ecs::Filter<ecs::Inc<NavigationPointChanged>> _changes{this};

public:
    void Run() override {
        for (ecs::Entity entity : _changes) {
            const auto change = entity.At<NavigationPointChanged>();
            // A change without a point, or whose point has no element, leaves the present screen
            // standing.
            if (!change.CurrentPoint || !change.CurrentPoint->Element) continue;
            auto& manager = ScreenManager::Instance();
            const NavigationElementType type = change.CurrentPoint->Type;
            // Everything but Out counts as laying a screen over the last. Going into the inventory
            // passes Up, None and true. Coming back out to the main screen passes None, Right and
            // false, with Right given only if there is a current screen to move away.
            const bool over = change.TransitionType != TransitionType::Out;
            manager.ReplacePrevious(ScreenOf(type), over ? ShowDirection(type) : Direction::None,
                                    !over && manager.CurrentScreen() ? Direction::Right : Direction::None, over);
        }
    }

private:
    // The names must match those the screens are registered under. Types without a case of their
    // own, the menu among them, share the common actions screen.
    static const char* ScreenOf(NavigationElementType type) {
        switch (type) {
        case NavigationElementType::AdventureMainScreen:
            return IslandMainScreenName;
        case NavigationElementType::AdventureNpcScreen:
            return SurvivorScreenName;
        case NavigationElementType::AdventureInventory:
            return InventoryScreenName;
        default:
            return "ActionsScreenController";
        }
    }

    // Asked only on the way in; on the way out Run passes None in its place.
    static ui::Vec ShowDirection(NavigationElementType type) {
        if (type == NavigationElementType::AdventureMainScreen) return Direction::None;
        return type == NavigationElementType::Menu ? Direction::Down : Direction::Up;
    }
};
REGISTER_SYSTEM(AdventureScreens);

/// The entries that only lead on, and the places of the camp's cards.
class MainScreenNavigationController : public IslandEntry {
    using Door = NavigationElementType;

public:
    MainScreenNavigationController()
        : IslandEntry({Door::AdventureMainScreen, Door::AdventureOccupation, Door::AdventureInventory,
                       Door::AdventureRelationships, Door::CampBackground, Door::CampMorale, Door::CampUpgrades,
                       Door::Campfire}) {}
    // True lets the navigation go on to the entry's own screen, which is all these entries are
    // for. With nothing to carry out, StartActivity stays empty.
    bool OnClick(NavigationElementType) override { return true; }

private:
    void StartActivity(NavigationElementType) override {}
};
REGISTER_SYSTEM(MainScreenNavigationController);

/// Each survivor as an entry. The dead stay listed, and lead to no screen.
class WrapperAdventureNpc : public ecs::System {
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _survivors{this};
    // Built from _blocks, so it must be declared after that filter.
    EntityRows _rows{_blocks, {NavigationBlockType::AdventureMain}};

public:
    // Rows are made through Follow and not from a list read once.
    void Init() override {
        _rows.Follow(_survivors, [this](ecs::Entity survivor) { _rows.Add(RowOf(survivor)); });
    }

private:
    // The actions capture nothing and get the survivor with each call, so a row shows the present
    // state, not that of the moment it was made.
    static std::shared_ptr<EntityElement> RowOf(ecs::Entity entity) {
        auto row = std::make_shared<EntityElement>(std::set{NavigationElementType::AdventureNpcScreen}, entity);
        // Alive asks whether the entity still exists, not whether the survivor lives. A dead
        // survivor keeps the entity and gains a DeadNpcComponent, so the row is still shown and
        // enabled; the click below is what turns it away.
        row->IsEnableAction =
            row->CanDisplayAction = [](ecs::Entity survivor, NavigationElementType) { return survivor.Alive(); };
        row->OnClickAction = [](ecs::Entity survivor, NavigationElementType) {
            return !survivor.Has<DeadNpcComponent>();
        };
        // The entity may be gone while its row is still asked for data, so an empty button is
        // given then. The screen data below does the same with an empty title.
        row->GetButtonDataAction = [](ecs::Entity survivor, NavigationElementType, INavigationElement&) {
            return survivor ? ButtonOf(survivor) : NavigationButtonData();
        };
        row->GetScreenDataAction = [](ecs::Entity survivor, NavigationElementType) {
            return NavigationScreenData{.Title = survivor ? SurvivorOf(survivor).FirstName : ""};
        };
        return row;
    }

    // Gathers what both the list row and the survivor's screen read. Without a profession the
    // description stays empty, and the survivor's screen relies on that to leave out its
    // separator.
    static NavigationButtonData ButtonOf(ecs::Entity survivor) {
        const bool dead = survivor.Has<DeadNpcComponent>();
        NavigationButtonData data{
            .Title = SurvivorOf(survivor).FirstName, .CanTransition = !dead, .DeadNpcButton = dead};
        if (dead) data.Icon = AdventureCommonSettings::Get().TombstoneIcon;
        if (auto profession = ProfessionOf(survivor))
            data.Description =
                GiveOrdersActivitySettings::Get().OrdersOf(*profession).Sprite + " " + ProfessionName(*profession);
        // One slider for each kind of standing, with the parameter's own bounds: a value of 40
        // between 0 and 100 gives 40 and {0, 100}.
        for (auto type : reflect::ValuesOf<NpcParameterType>()) {
            const Parameter& standing = StandingOf(survivor, type);
            data.SliderViewData.push_back({ParameterName(type), standing.Value(), {standing.Min, standing.Max}, true});
        }
        return data;
    }
};
REGISTER_SYSTEM(WrapperAdventureNpc);

// The flag set in ButtonOf picks the view. The living get the common person button; the dead get
// their own kind, with the tombstone from the data as its default icon.
void AddSurvivorRow(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    const NavigationButtonData data = point->GetButtonData();
    if (!data.DeadNpcButton) return ListButtonKinds::Add<PersonButtonView>(rows, point);
    auto& row = rows.Add<DeathPersonButtonView>();
    row.Initialize(point);
    row.SetDefaultIcon(data.Icon);
}
LISTS_ENTRIES_BY(AdventureNpcScreen, AddSurvivorRow);

// Orders are sorted out first, because the lines below take the point's entity for a survivor. The
// rest are split by whether they have a profession, and the same key is used for the section and
// for looking up its title.
ListSections::Entries SurvivorSections(const ListSections::SectionQuestion& ask) {
    if (ask.Point.Type == NavigationElementType::GiveOrdersActivity)
        return {ListSections::Titled("nav_title_id_ActivitiesScreen")};
    const bool specialist = NavigationUtils::EntityOf(ask.Point).Has<NpcProfession>();
    const char* key = specialist ? "npc_professions_directory" : "npc_directory";
    return {{key, IslandText(key), specialist ? 0 : 2}};
}
GROUPS_ENTRIES(AdventureRelationships, {.SectionOf = SurvivorSections});

} // namespace
} // namespace Adventure
