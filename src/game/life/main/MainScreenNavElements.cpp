/*
 * Tells the navigation which main-screen points may be shown and whether a tap on them goes
 * through. The main screen itself can be displayed at any time, while the other listed types
 * depend on where the character is.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationEntry.h"

using namespace Components;
using Nav = NavigationElementType;

namespace {

/// The main screen and the doors it has. In prison they are closed.
class MainScreenNavElements : public NavigationDoor {
    ecs::Filter<ecs::Inc<PersonComponent, CharacterComponent, Wallet>> _characters{this};

public:
    MainScreenNavElements()
        : NavigationDoor(NavigationBlockType::Main, {Nav::MainScreen, Nav::OccupationScreen, Nav::AssetsScreen,
                                                     Nav::RelationshipsScreen, Nav::ActivitiesScreen, Nav::DatingSim}) {
    }

    bool IgnoreChildrenDisplayCheck(NavigationElementType type) override { return Types().contains(type); }
    bool CanDisplay(NavigationElementType type) override {
        if (type == Nav::MainScreen) return true;
        // The filter asks for a Wallet too, so a character entity without one counts as no
        // character, and then the doors are shown.
        ecs::Entity character = _characters.First();
        return Types().contains(type) &&
               (!character || character.At<PersonComponent>().Person->SubLocationType == SubLocationType::World);
    }
    bool OnClick(NavigationElementType type) override { return type != Nav::DatingSim; }
};
REGISTER_SYSTEM(MainScreenNavElements);

} // namespace
