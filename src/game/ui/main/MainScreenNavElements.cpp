/*
 * Registers one element with the Main block for its root entry and the five entries beside it. The
 * root can be shown at all times, while the others depend on where the first character's person
 * is. Their buttons start from the block's data and gain an arrow.
 */
#include "engine/ecs/Catalog.h"
#include "game/economy/BankAccount.h"
#include "game/model/PersonComponents.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;
using enum NavigationElementType;

namespace {

/// The main screen and the doors it has. In prison they are closed.
class MainScreenNavElements : public ecs::System, public INavigationElement {
    ecs::Filter<ecs::Inc<PersonComponent, CharacterComponent, Wallet>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};

public:
    void Init() override { NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Main, this); }

    std::set<NavigationElementType> Types() override {
        return {MainScreen, OccupationScreen, AssetsScreen, RelationshipsScreen, ActivitiesScreen, DatingSim};
    }
    bool IgnoreChildrenDisplayCheck(NavigationElementType type) override { return Types().contains(type); }
    bool CanDisplay(NavigationElementType type) override {
        if (type == MainScreen) return true;
        // With no character there is no location to ask about, so the doors count as open. The
        // emptiness test has to stay ahead of At.
        ecs::Entity character = _characters.First();
        return Types().contains(type) &&
               (!character || character.At<PersonComponent>().Person->SubLocationType == SubLocationType::World);
    }
    // For DatingSim the false answer ends HandlePointClick before ToPoint, so the tap leaves the
    // chain as it was.
    bool OnClick(NavigationElementType type) override { return type != DatingSim; }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        data.CanTransition = true;
        return data;
    }
};
REGISTER_SYSTEM(MainScreenNavElements);

} // namespace
