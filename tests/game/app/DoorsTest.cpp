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
        const NavigationPoints points = block->GetPointsOfType(door);
        ASSERT_EQ(points.size(), 1u) << reflect::NameOf(door);
        std::cout << reflect::NameOf(door) << " " << block->GetChildPointsOf(door).size() << " " << points[0]->GetButtonData().DisableState << points[0]->GetButtonData().Description << "\n";
    }
    for (const NavigationSet& set : SettingsProvider::Get<NavigationSettings>().Sets)
        if (set.BlockType == NavigationBlockType::Main)
        for (const NavigationElementSettings& element : set.Set.NavigationElementsSettings)
            for (NavigationElementType child : element.PossibleChilds())
                try { block->GetElements(child); } catch (...) { std::cout << element.TypeStr() << ">" << reflect::NameOf(child) << " "; }
}

} // namespace
