/*
 * Binds icons to generated people and checks that later changes to a person reach the icon's
 * fields without a second Initialize. Emotions and ageing run on the clock, so the tests pass the
 * loop by hand. Binding an icon anew or releasing it must cut the old link, and a preview clone
 * must have a look of its own.
 */
#include "game/ui/appearance/PersonIcon.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceState2D.h"
#include "game/ui/appearance/RandomAppearance.h"

#include <gtest/gtest.h>

namespace {

// The cast is to a reference, so a person with another kind of state makes it throw instead of
// yielding null.
AppearanceSet& LookOf(Person& person) {
    return dynamic_cast<AppearanceState2D&>(*person.AppearanceState()).CurrentSet();
}

struct PersonIconTest : testing::Test {
    // Declared first, so it is built before the date, the people and the icons, and destroyed
    // after them.
    engine::Runtime Fresh;
    WorldDateModule Date;
    appearance::RandomAppearance One, Other;
    PersonIcon Icon, Second;
    void SetUp() override {
        One.GenerateNewAppearance(30, Genders::Female, Race::Asian);
        Other.GenerateNewAppearance(70, Genders::Male, Race::Nigerian);
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }
};

TEST_F(PersonIconTest, FollowsItsPerson) {
    Icon.Initialize(One.Sample());
    Second.Initialize(One.Sample());
    EXPECT_EQ(*Icon.Look, One.Sample()->AppearanceState()->Serialize());
    EXPECT_EQ(*Icon.Mood, "idle_happy");
    EXPECT_TRUE(Icon.Female && Icon.Live && Icon.Age == 30);

    One.Sample()->ApplyEmotion({Emotion::Laugh, Emotion::Sad}, false);
    EXPECT_EQ(*Icon.Mood, "laugh");
    EXPECT_EQ(*Second.Mood, "laugh") << "on every icon that shows her";
    // The emotions play in turn: 2.5 seconds are enough for the laugh to give way to the sad face,
    // and 3 more bring the idle mood back.
    Pass(2.5);
    EXPECT_EQ(*Icon.Mood, "sad");
    Pass(3);
    EXPECT_EQ(*Icon.Mood, "idle_happy");

    LookOf(*One.Sample()).SetAppearancePart(AppearancePartType::Hair, 3);
    EXPECT_EQ(*Icon.Look, One.Sample()->AppearanceState()->Serialize());
    // Generated at 30, plus 20 years, makes 50. The short pass after the jump gives the icon its
    // chance to take over the new age.
    WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(20));
    Pass(0.1);
    EXPECT_EQ(*Icon.Age, 50) << "hair greys while the face is on the screen";
}

TEST_F(PersonIconTest, LetsGoOfWhomItShowedBefore) {
    Icon.Initialize(One.Sample());
    Icon.Initialize(Other.Sample());
    One.Sample()->ApplyEmotion(Emotion::Angry);
    EXPECT_EQ(*Icon.Mood, "idle_happy");
    Icon.Initialize(nullptr);
    EXPECT_EQ(*Icon.Alpha, 0) << "nobody is invisible";
    Other.Sample()->ApplyEmotion(Emotion::Angry);
    EXPECT_EQ(*Icon.Mood, "angry") << "yet it still knows whom it showed";
    Icon.ReleaseResources();
    // A second release must do no harm. The smile that follows no longer arrives, so the mood
    // stays at the last one received.
    Icon.ReleaseResources();
    Other.Sample()->ApplyEmotion(Emotion::Smile);
    EXPECT_EQ(*Icon.Mood, "angry");
}

TEST_F(PersonIconTest, APreviewIsSomebodyElse) {
    Person& person = *One.Sample();
    auto preview = appearance::CloneForAppearance("preview", person, true);
    EXPECT_EQ(preview->AppearanceState()->Serialize(), person.AppearanceState()->Serialize());
    EXPECT_EQ(preview->AgeInYears(), 30);
    EXPECT_EQ(preview->Race, person.Race);
    // Only the clone is changed, so the texts can differ only if the two do not share one state.
    LookOf(*preview).SetAppearancePart(AppearancePartType::Hair, 99);
    EXPECT_NE(preview->AppearanceState()->Serialize(), person.AppearanceState()->Serialize());
}

} // namespace
