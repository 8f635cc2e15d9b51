/*
 * Checks how a person's look becomes a drawn face, and how that face moves. The first tests draw a
 * FaceOwner and search the resulting layers by attachment, through DrawingAt and HairOf. The next
 * steps an AnimatedFace through time and compares the clips it went through, gathered by Played.
 * The rest cover the rules that choose a mood, an animation or a reaction, without drawing
 * anything.
 */
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "game/ui/appearance/AnimatedFace.h"
#include "game/ui/appearance/Reactions.h"

#include <gtest/gtest.h>

namespace {

using Part = AppearancePartType;
using appearance::Color;

struct FaceTest : testing::Test {
    // Declared before Face, so the runtime is built first and outlives it.
    engine::Runtime Fresh;
    AnimatedFace Face;

    // Takes the first layer with this attachment; an empty answer means that nothing is drawn
    // there.
    static std::string DrawingAt(const FaceOwner& person, const std::string& attachment) {
        for (const auto& layer : appearance::Draw(person).Layers)
            if (layer.Attachment == attachment) return layer.Drawing;
        return {};
    }
    static Color HairOf(const FaceOwner& person) {
        for (const auto& layer : appearance::Draw(person).Layers)
            if (layer.Attachment == "FrontHair") return layer.Tint;
        return {};
    }
    /// What a face plays, clip by clip.
    std::string Played(double seconds) {
        std::string played = Face.Playing();
        // Looks at the face every 0.05 seconds and adds a name only when it differs from the last
        // one. The clip playing at the start is included, and a clip repeated right after itself
        // shows once.
        for (double t = 0; t < seconds; t += 0.05) {
            Face.Advance(0.05);
            if (!played.ends_with(Face.Playing())) played += " " + Face.Playing();
        }
        return played;
    }
};

TEST_F(FaceTest, NobodyGoesWithoutOne) {
    for (Genders gender : reflect::ValuesOf<Genders>())
        for (int age : {0, 5, 15, 30, 90}) {
            // 77 is no known race, yet the five basic layers must still be found at every age.
            FaceOwner nobody{age, gender, static_cast<Race>(77), false, {}};
            for (const char* layer : {"Head", "Eyes", "Mouth", "Nose", "Brows"})
                EXPECT_NE(DrawingAt(nobody, layer), "") << layer << " at " << age;
        }
}

TEST_F(FaceTest, ShowsTheVariantsOfItsLook) {
    FaceOwner person{30, Genders::Female, Race::European, false, {}};
    // This is index 43. With 14 hairstyles it wraps to 43 % 14 = 1, the bob.
    person.Look.SetAppearancePart(Part::Hair, 1 + 14 * 3);
    EXPECT_EQ(DrawingAt(person, "FrontHair"), "bob") << "an index beyond the list starts again";
    EXPECT_EQ(DrawingAt(person, "Glasses"), "");

    // Prison parts are stored beside the ordinary ones and ignored until InPrison is set. Then
    // they take over, and the own hair remains in the look for later.
    person.Look.SetAppearancePart(Part::PrisonerHair, 0);
    person.Look.SetAppearancePart(Part::PrisonerHat, 1);
    EXPECT_EQ(DrawingAt(person, "FrontHair"), "bob") << "whoever is free again has their own hair";
    EXPECT_EQ(DrawingAt(person, "Hat"), "");
    person.InPrison = true;
    EXPECT_EQ(DrawingAt(person, "FrontHair"), "pixie");
    EXPECT_EQ(DrawingAt(person, "Hat"), "beanie");
}

TEST_F(FaceTest, GreysNaturalHairOnly) {
    const auto& colors = appearance::LookBook::Current().Colors();
    FaceOwner person{40, Genders::Female, Race::European, false, {}};
    person.Look.SetAppearancePart(Part::Hair, 1);
    for (const Color& natural : colors.Get(ColorGroupType::Hair, Race::European, {ColorGroupTag::Natural})) {
        person.Look.SetColor(ColorGroupType::Hair, natural);
        person.Age = 45;
        EXPECT_EQ(HairOf(person), natural);
        // Greying happens while drawing: at 45 the tint is still the stored colour, at 80 even its
        // weakest channel is above 0.8, while the look keeps the natural colour.
        person.Age = 80;
        Color white = HairOf(person);
        EXPECT_GT(std::min({white.R, white.G, white.B}), 0.8f);
        EXPECT_EQ(person.Look.TryGetColor(ColorGroupType::Hair), natural) << "the look itself stays";
    }
    EXPECT_GT(HairOf({80, Genders::Male, Race::Asian, false, {}}).R, 0.8f) << "also of those whose look says nothing";
    // The age is still 80 from the loop above, so these colours are shown to resist greying at an
    // age when natural ones turn white.
    for (const Color& dyed : colors.Get(ColorGroupType::Hair, Race::European, {ColorGroupTag::Unnatural})) {
        person.Look.SetColor(ColorGroupType::Hair, dyed);
        EXPECT_EQ(HairOf(person), dyed);
    }
}

TEST_F(FaceTest, PlaysEmotionsAndReturnsToItsMood) {
    Face.Setup({30, Genders::Male, Race::Asian, false, {}});
    Face.ApplyIdleAnimation(EmotionIdle::NeutralSad, 0.5f);
    EXPECT_EQ(Face.Playing(), "idle_low");
    // With false the list plays once, repeats included, and the face returns to its idle clip.
    // With true, further down, it starts over until another emotion replaces it.
    Face.ApplyEmotion({Emotion::Smile, Emotion::Laugh, Emotion::Smile, Emotion::Sad}, false);
    EXPECT_EQ(Played(12), "smile laugh smile sad idle_low");

    Face.ApplyEmotion({Emotion::Smile, Emotion::Laugh}, true);
    EXPECT_EQ(Played(7), "smile laugh smile laugh");
    // Cuts the endless list short at once, whereas the mood set on the next line has to wait its
    // turn.
    Face.ApplyEmotion(Emotion::Angry);
    Face.ApplyIdleAnimation(EmotionIdle::Angry, 0);
    EXPECT_EQ(Face.Playing(), "angry") << "a new mood waits for the end of an emotion";
    EXPECT_EQ(Played(8), "angry idle_angry");

    Face.ApplyIdleAnimation(EmotionIdle::Pleasure, 0);
    EXPECT_EQ(Played(8), "pleasure") << "a mood that is an emotion is played again and again";
}

TEST_F(FaceTest, MoodsFollowTheirParameter) {
    std::optional<float> value;
    CharacterIdleEmotionSelector character([&] { return value; });
    NpcIdleEmotionSelector npc([&] { return value; });
    std::vector<EmotionIdle> heard;
    npc.IdleEmotionChanged = [&](EmotionIdle mood) { heard.push_back(mood); };
    EXPECT_EQ(character.GetCurrentIdleEmotion(), EmotionIdle::Neutral) << "without the parameter";
    // Each row gives the happiness, the character's own mood and the mood of an Npc. They differ
    // only at 0, where the character is sad and the Npc angry.
    for (auto [happiness, mood, towardsPlayer] : {std::tuple(0.f, EmotionIdle::Sad, EmotionIdle::Angry),
                                                  {0.15f, EmotionIdle::NeutralSad, EmotionIdle::NeutralSad},
                                                  {0.2f, EmotionIdle::NeutralSad, EmotionIdle::NeutralSad},
                                                  {0.5f, EmotionIdle::Neutral, EmotionIdle::Neutral},
                                                  {1.f, EmotionIdle::NeutralHappy, EmotionIdle::NeutralHappy}}) {
        value = happiness;
        npc.CheckIdleEmotionChanged();
        EXPECT_EQ(character.GetCurrentIdleEmotion(), mood) << happiness;
        EXPECT_EQ(npc.GetCurrentIdleEmotion(), towardsPlayer) << happiness;
    }
    // Five checks but four notices: 0.15 and 0.2 give the same mood, and only a change is
    // announced.
    EXPECT_EQ(heard, (std::vector{EmotionIdle::Angry, EmotionIdle::NeutralSad, EmotionIdle::Neutral,
                                  EmotionIdle::NeutralHappy}));
}

TEST_F(FaceTest, EmotionsHaveTheirAnimations) {
    engine::Single<engine::Log>().ToConsole = false;
    // Holds the newest log line, so as long as it is empty no lookup has complained.
    std::string last;
    const auto reading = engine::Single<engine::Log>().Listen([&](std::string_view text, auto, auto) { last = text; });
    using namespace AnimationUtils;
    for (Emotion emotion : reflect::ValuesOf<Emotion>())
        EXPECT_EQ(IdentifyEmotionForAnimation(IdentifyAnimationForEmotion(emotion)), emotion);
    // The result is not used; the loop only makes sure that no mood lacks an animation, which
    // would be logged.
    for (EmotionIdle mood : reflect::ValuesOf<EmotionIdle>()) IdentifyIdleForEmotion(mood);
    EXPECT_EQ(last, "");
    EXPECT_EQ(IdentifyAnimationForEmotionIdle(AnimationType::InLove), EmotionIdle::Pleasure);
    EXPECT_EQ(IdentifyIdleForEmotion(AnimationType::IdleAngry), Emotion::Angry);
    EXPECT_EQ(last, "");
    // Without a match both lookups fall back to neutral and log the animation's name instead of
    // throwing.
    EXPECT_EQ(IdentifyAnimationForEmotionIdle(AnimationType::IdleSad), EmotionIdle::Neutral);
    EXPECT_EQ(last, "Can't identify idle emotion type for animation(IdleSad)");
    EXPECT_EQ(IdentifyEmotionForAnimation(AnimationType::IdleSad), Emotion::Neutral);
    EXPECT_EQ(last, "Can't identify emotion for animation type (IdleSad)");
}

TEST_F(FaceTest, AnswersToWhatMattersMost) {
    using enum ParameterType;
    auto answer = [](const CharacterAnimationByType::Changes<ParameterType>& changes,
                     const CharacterAnimationByType::Changes<CustomParameterType>& custom) {
        return CharacterAnimationByType(changes, custom).TryGetPriorityType();
    };
    // Health wins although Happiness and Popularity changed by more, so the kind counts before the
    // size, and a loss counts too. The answer carries either Parameter or Custom.
    auto health = answer({{Happiness, 5}, {Health, -3}, {Karma, 1}}, {{CustomParameterType::Popularity, 9}});
    EXPECT_TRUE(health && health->Parameter == Health && health->Change == -3);
    // Karma alone earns no reaction, so the choice falls to the custom changes.
    auto popularity = answer({{Karma, 1}}, {{CustomParameterType::Money, 5}, {CustomParameterType::Popularity, 9}});
    EXPECT_TRUE(popularity && !popularity->Parameter && popularity->Custom == CustomParameterType::Popularity);
    EXPECT_FALSE(answer({{Smarts, 4}}, {{CustomParameterType::Money, 5}}));

    std::vector<SimpleReactionsPool> rows{{ReactionType::Positive, AgeStage::Adult, AnimationType::Smile},
                                          {ReactionType::Positive, AgeStage::Adult, AnimationType::Laugh}};
    // Of two rows for the same case the first is taken. The answer points into rows and is null
    // when nothing fits.
    EXPECT_EQ(SimpleReactionsPool::Find(rows, ReactionType::Positive, AgeStage::Adult), &rows[0]);
    EXPECT_FALSE(SimpleReactionsPool::Find(rows, ReactionType::Positive, AgeStage::Child));
}

} // namespace
