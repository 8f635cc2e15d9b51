/*
 * Checks the navigation block of a newly begun life: which doors exist, how they look and answer
 * at a given age, and whether all that the main menus list can be served. Each test starts a
 * headless game of its own and works on the block the model gives for the current life. No year is
 * played; where age matters, the birth date is moved instead.
 */
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

namespace {

// The character is newly born, so a door that only appeared with age would be missing here. Each
// must stand there exactly once and have something behind it.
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

// Looking locked and opening are two separate answers. At 18 and 20 the night life looks open, yet
// its click returns false until 21, while the romantic life does both from 18 on.
TEST(Doors, OfTheNightLookOpenToAdultsAndTurnSomeAway) {
    using enum NavigationElementType;
    HeadlessGame game;
    game.NewLife();
    auto me = Vitora::Model::Instance().GetCharacter();
    const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    struct Case {
        NavigationElementType Door;
        int Age;
        bool LooksLocked, Opens;
    };
    for (auto [door, age, looksLocked, opens] :
         {Case{NightLife, 17, true, false}, Case{NightLife, 18, false, false}, Case{NightLife, 20, false, false},
          Case{NightLife, 21, false, true}, Case{RomanticLife, 17, true, false}, Case{RomanticLife, 18, false, true}}) {
        // Sets the age without playing the years. The row and its data are fetched after this, so
        // they reflect the new age.
        me->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(age);
        const auto row = block->GetPointsOfType(door).front();
        const NavigationButtonData data = row->GetButtonData();
        EXPECT_EQ(data.ClickableDisable, looksLocked) << reflect::NameOf(door) << " at " << age;
        // Looking for the digit 1 is enough to find an age, since 18 and 21 both contain it. A
        // description without a lock must therefore not hold that digit at all.
        EXPECT_EQ(data.Description.find('1') != std::string::npos, looksLocked) << "an age stands beside a lock only";
        EXPECT_EQ(row->Element->OnClick(door), opens) << reflect::NameOf(door) << " at " << age;
    }
}

TEST(Doors, ThatAMenuListsAreAllServed) {
    using Type = NavigationElementType;
    // These entries are left out below, because a newborn life does not have them yet.
    const std::set comeWithTheYears{Type::Vacancy,          Type::VipVacancy,    Type::PartTimeVacancy,
                                    Type::PrisonJobVacancy, Type::DeadNpcScreen, Type::DeadAnimalScreen};
    HeadlessGame game;
    game.NewLife();
    const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    const NavigationSet& menus = *SettingsProvider::Get<NavigationSettings>().TryGetSet(NavigationBlockType::Main);
    for (const NavigationElementSettings& menu : menus.Set.NavigationElementsSettings)
        for (NavigationElementType entry : menu.PossibleChilds()) {
            if (comeWithTheYears.contains(entry)) continue;
            // An entry that is listed but not served shows itself by an exception, and the message
            // names the menu that lists it.
            EXPECT_NO_THROW(block->GetElements(entry)) << menu.TypeStr() << " lists " << reflect::NameOf(entry);
        }
}

} // namespace
