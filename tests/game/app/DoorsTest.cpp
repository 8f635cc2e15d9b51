#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

namespace {

TEST(Doors, OfTheActivitiesAreAllThereFromBirth) {
    using enum NavigationElementType;
    HeadlessGame game;
    game.NewLife();
    const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    for (auto door : {Shopping, BeautyTreatments, Licenses, Art, Draw, Instruments, Dance, PlasticSurgery, ActiveLife,
                      Travel, Medicine, GoOut, Fertility, FindLove, AlternativeDoctor, NightLife, RomanticLife}) {
        EXPECT_EQ(block->GetPointsOfType(door).size(), 1u) << reflect::NameOf(door);
        EXPECT_FALSE(block->GetChildPointsOf(door).empty()) << reflect::NameOf(door);
    }
}

TEST(Doors, ThatAMenuListsAreAllServed) {
    using Type = NavigationElementType;
    const std::set comeWithTheYears{Type::Vacancy,          Type::VipVacancy,    Type::PartTimeVacancy,
                                    Type::PrisonJobVacancy, Type::DeadNpcScreen, Type::DeadAnimalScreen};
    HeadlessGame game;
    game.NewLife();
    const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    const NavigationSet& menus = *SettingsProvider::Get<NavigationSettings>().TryGetSet(NavigationBlockType::Main);
    for (const NavigationElementSettings& menu : menus.Set.NavigationElementsSettings)
        for (NavigationElementType entry : menu.PossibleChilds()) {
            if (comeWithTheYears.contains(entry)) continue;
            EXPECT_NO_THROW(block->GetElements(entry)) << menu.TypeStr() << " lists " << reflect::NameOf(entry);
        }
}

} // namespace
