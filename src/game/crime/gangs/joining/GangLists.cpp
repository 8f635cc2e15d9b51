/*
 * Puts the gangs into the navigation: one door to the list of ordinary gangs, and one row for each
 * gang of either kind. GangRows follows the entities of its kind and turns them into rows, whose
 * callbacks ask the gang for its data when called. A tap posts a join request and leaves all
 * further decisions to whoever handles it. SectionOfGang supplies the heading under which a row is
 * grouped.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/crime/gangs/Gang.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/screens/ListSections.h"

using namespace Components;

namespace {

/// The door to the town's gangs, for an adult with nothing else to do.
class OrdinaryGangsList : public NavigationDoor {
public:
    OrdinaryGangsList() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::OrdinaryGangs}) {}

    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool CanDisplay(NavigationElementType) override {
        if (!Vitora::Application::IsGangsEnabled()) return false;
        auto me = Vitora::Model::Instance().GetCharacter();
        // Without a character the door is shown. With one, it takes an adult who has no occupation
        // and no gang membership.
        return !me || (Adults(*me) && !me->CurrentOccupation && !Membership::Mine());
    }
};
REGISTER_SYSTEM(OrdinaryGangsList);

/// A row for each gang of one kind; a tap knocks at its door.
template<class KindComponent, NavigationElementType RowType> class GangRows : public ecs::System {
    ecs::Filter<ecs::Inc<GangComponent, KindComponent>> _gangs{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    // Built from _blocks, so it must stay declared after that filter.
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        _rows.Follow(_gangs, [this](ecs::Entity gang) { Add(gang); });
    }

private:
    void Add(ecs::Entity entity) {
        const Gang gang(entity);
        auto row = std::make_shared<EntityElement>(std::set{RowType}, entity);
        row->IsEnableAction = [](auto&&...) { return true; };
        // The callbacks hold their own copy of the gang handle and test it at each call, since the
        // row may still be asked after the gang has gone.
        row->CanDisplayAction = [gang](auto&&...) { return gang && gang.Configuration(); };
        row->OnClickAction = [this, gang](auto&&...) {
            // The character is looked up at the tap, not when the row is made, so the request
            // names whoever is being played at that moment.
            if (auto me = Vitora::Model::Instance().GetCharacter(); me && gang)
                Home().Post(StartJoinTheGangActivityRequest{me->Id, gang.Id()});
            return false;
        };
        row->GetButtonDataAction = [gang](auto&&...) {
            if (!gang) return NavigationButtonData{};
            return NavigationButtonData{
                .Icon = gang.Icon(), .Title = gang.Name(), .Description = CommonText(gang.Id() + "/about")};
        };
        _rows.Add(std::move(row));
    }
};

// The two classes differ just in the component they filter by and the row type they produce. A
// gang with both components would get a row from each.
class NavigationElementsOrdinaryGang : public GangRows<OrdinaryGangComponent, NavigationElementType::OrdinaryGang> {};
class NavigationElementsMotoGang : public GangRows<MotoGangComponent, NavigationElementType::MotoGang> {};
REGISTER_SYSTEM(NavigationElementsOrdinaryGang);
REGISTER_SYSTEM(NavigationElementsMotoGang);

ListSections::Entries SectionOfGang(const ListSections::SectionQuestion& ask) {
    const bool club = ask.Point.Type == NavigationElementType::MotoGang;
    // The key serves twice, as the section's identity and as the word looked up for its title.
    const std::string key = club ? "section/clubs" : "section/gangs";
    return {{key, Gangs::Word(key), club}};
}
GROUPS_ENTRIES(OrdinaryGangs, {.SectionOf = SectionOfGang});

} // namespace
