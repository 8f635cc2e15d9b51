/*
 * Checks the second game's looks from the data tables to the finished head. States are generated
 * or read from text, aged, and then examined slot by slot or turned into a head model through the
 * portrait text. Many tests loop over ages, races or repeated random draws, so that a rule broken
 * only now and then still shows. Faults collected by the sample life tell whether bad data was
 * reported.
 */
#include "SecondGame.h"
#include "engine/Content.h"
#include "engine/Json.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/person/Npc.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/appearance3d/HeadModel.h"

namespace {

struct Heads : SecondGame {
    // Looks for the slot's first colour among the after-ageing colours of the first eyebrow
    // material. That one palette serves as the measure for whichever hair slot is asked about.
    static bool IsGrey(const Look& look, Slot slot) {
        const auto& material = Packs().GetVariant(Slot::Eyebrow, 0)._materialSettings.at(0);
        return std::ranges::count(material.GetColors({}, {}, std::vector{ColorSetTag::HairAfterAging}, true),
                                  look->TryGetSlotState(slot)->Colors().at(0));
    }
    // Moves the birth date back by the missing years instead of moving the world's date, so from
    // 15 to 18 it shifts by 3. For the age already reached the shift is zero and only the age
    // changes run again.
    static void GrowTo(Person& person, int age) {
        person.BirthDate -= WorldDate::FromYears(age - person.AgeInYears());
        person.AppearanceState()->ApplyAgeRelatedChanges({person.Gender, person.Race, false, &person}, age);
    }
};

TEST_F(Heads, EverybodyAtEveryAgeHasAVariantAColourAndAShapeForAll) {
    const heads::HeadBook& book = heads::HeadBook::Current();
    // A slot cannot stand twice in the pack, so equal counts mean that no slot is missing.
    ASSERT_EQ(Packs().SettingsPack().size(), reflect::ValuesOf<Slot>().size());
    const auto& skin = Packs().GetVariant(Slot::Skin, 0)._materialSettings.at(0);
    const auto& hair = Packs().GetVariant(Slot::Eyebrow, 0)._materialSettings.at(0);
    using enum ColorSetTag;
    for (Race race : reflect::ValuesOf<Race>())
        for (int age = 0; age <= 150; ++age) {
            // Each slot needs at least one variant for every mix of gender, race and age, or there
            // would be nothing to choose from for such a person.
            for (const auto& pack : Packs().SettingsPack())
                for (Genders gender : reflect::ValuesOf<Genders>())
                    ASSERT_FALSE(pack.GetVariants({{gender}, {race}, {age}}).empty())
                        << reflect::NameOf(pack._slot) << age;
            ASSERT_EQ(skin.GetColors(age, race, std::vector<ColorSetTag>{}, true).size(), 6u);
            ASSERT_FALSE(hair.GetColors(age, race, std::vector{Unnatural}, true).empty());
            for (ColorSetTag kind : {BrownHair, BlondHair, GingerHair}) {
                // Blond and ginger are not demanded for this race; brown still is.
                if (race == Race::Nigerian && kind != BrownHair) continue;
                ASSERT_FALSE(hair.GetColors(age, race, std::vector{kind, Natural}, age < 60).empty()) << age;
            }
            // The bound is exact: at 44 there must be no such colour, at 45 at least one.
            ASSERT_EQ(hair.GetColors(age, {}, std::vector{HairAfterAging}, true).empty(), age < 45);
        }
    // Mesh and texture names are both looked up in the same book; an empty name means there is
    // nothing to look up.
    for (const auto& pack : Packs().SettingsPack())
        for (const auto& variant : pack._variants)
            for (const std::string& name : {variant._mesh, variant._texture})
                EXPECT_TRUE(name.empty() || book.Meshes.contains(name)) << name;
    for (AnimationType type : reflect::ValuesOf<AnimationType>()) {
        // A clip is named by the enum's number and name, as in 12_Smile, so renumbering the enum
        // without renaming the clips breaks this lookup.
        const std::string clip = std::to_string(static_cast<int>(type)) + "_" + reflect::NameOf(type);
        ASSERT_TRUE(book.Clips.contains(clip)) << clip;
        const std::string extra = heads::StillPose(clip).Face.Extra;
        EXPECT_TRUE(extra.empty() || book.Meshes.contains(extra)) << extra;
    }
}

TEST_F(Heads, APackWithASlotTwiceNamesFileAndSlot) {
    try {
        // The constructor has to throw. Reaching FAIL means that the second entry was accepted
        // without a word.
        heads::AppearanceSettingsPack(R"([{"_slot": "Hat"}, {"_slot": "Hat"}])", "{}");
        FAIL();
    } catch (const json::Error& error) {
        EXPECT_STREQ(error.what(), "looks3d/slots.json: the slot Hat stands twice");
    }
}

TEST_F(Heads, NobodyUnderEighteenWearsMakeUpAPiercingOrABeard) {
    using enum AppearanceSlot;
    std::map<Slot, int> grownUps;
    for (int i = 0; i < 1000; ++i) {
        // The counter runs through 30 ages, then 2 genders, then 3 races, so all 180 mixes come up
        // at least five times. For example, 100 gives age 10, gender 1 and race 1.
        const int age = i % 30;
        const Look look = Somebody(age, Genders(i / 30 % 2), Race(i / 60 % 3));
        for (Slot slot : {Lipstick, Eyeliner, EyeShadows, Blush, LipPiercing, NosePiercing, TonguePiercing,
                          EyeBrowPiercing, Beard, Mustaches}) {
            ASSERT_TRUE(age >= 18 || Worn(look, slot) == 0) << reflect::NameOf(slot) << " at " << age;
            grownUps[slot] += Worn(look, slot) != 0;
        }
    }
    // Guards the check above: without it, a generator that never hands out a beard or lipstick
    // would pass too.
    for (auto [slot, count] : grownUps) EXPECT_GT(count, 0) << reflect::NameOf(slot);
}

TEST_F(Heads, ANewCharacterWearsNothingHasOneHairColourAndAFaceOfItsOwn) {
    std::set<int> faces;
    for (int i = 0; i < 8; ++i) {
        const Look look =
            AsHead(AppearanceGenerator().GenerateCharacterAppearance(18, Genders::Female, Race::Nigerian));
        // Index 0 is the bare variant of an accessory slot, so each accessory must stand there.
        for (const auto& [slot, state] : look->AllStates())
            EXPECT_TRUE(!heads::IsAccessory(slot) || state.Index() == 0);
        for (Slot slot : heads::HairSlots) EXPECT_EQ(ColorOf(look, slot), ColorOf(look, Slot::Eyebrow));
        const heads::Colors& skin = look->TryGetSlotState(Slot::Skin)->Colors();
        EXPECT_EQ(skin.at(0), skin.at(1));
        faces.insert(Worn(look, Slot::FaceForm));
    }
    // The set drops repeats, so 8 means that no face form came twice among eight characters.
    EXPECT_EQ(faces.size(), 8u);
}

TEST_F(Heads, ThoseToChooseFromWearSeveralJumpers) {
    std::set<std::string> jumpers;
    for (int i = 0; i < 20; ++i) {
        auto preview = WorldGenerator::GenerateCharacterPreviewPerson(18, Genders::Male, Race::Asian);
        // Goes the whole way from the person through the portrait text to the head, so the jumper
        // is the one a portrait would show. Twenty draws must give at least four different ones.
        jumpers.insert(heads::FromPictureText(PortraitText(*preview), 18, Genders::Male).Jumper.ToText());
    }
    EXPECT_GT(jumpers.size(), 3u);
}

TEST_F(Heads, ParentsShareOutTheFeaturesOfTheirChild) {
    for (int i = 0; i < 20; ++i) {
        const Look child = Somebody(0, Genders::Female, Race::Asian);
        // The child comes first and the parents are derived from it. The father is generated as
        // Nigerian and the mother as Asian like the child, which is why the skin is compared with
        // hers alone.
        auto both = AppearanceGenerator().GenerateParentsAppearance(child.get(), Race::Asian, 30, 30, Genders::Male,
                                                                    Genders::Female, Race::Nigerian, Race::Asian, {});
        const Look father = AsHead(both[0]), mother = AsHead(both[1]);
        // Each feature may come from either parent, but at least one of them must have it.
        for (Slot slot : {Slot::EyesForm, Slot::FaceForm, Slot::LipsForm, Slot::NoseSize})
            EXPECT_TRUE(Worn(father, slot) == Worn(child, slot) || Worn(mother, slot) == Worn(child, slot));
        EXPECT_EQ(ColorOf(mother, Slot::Skin), ColorOf(child, Slot::Skin));
        const std::string brows = ColorOf(child, Slot::Eyebrow);
        EXPECT_TRUE(ColorOf(father, Slot::HairCuts) == brows || ColorOf(mother, Slot::HairCuts) == brows);
    }
}

TEST_F(Heads, WhatWasChosenBeforeBirthComesWithItsAgeAndGreyComesOnce) {
    const Look chosen = Somebody(18, Genders::Male, Race::European, {});
    Wear(chosen, Slot::HairCuts, 5); // from 13
    Wear(chosen, Slot::Beard, 3);
    // The clone is taken after the haircut and beard are put on, so the look kept for age 18
    // contains both.
    chosen->SetPredefinedAppearance(18, chosen->Clone(false));
    Character me{Person("me")};
    me.SetAppearanceState(chosen);
    for (int age = 0; age <= 70; ++age) {
        GrowTo(me, age);
        // At 9 the haircut and the beard are both still waiting. Writing the state to text and
        // reading it back must not lose them.
        if (age == 9) me.SetAppearanceState(AppearanceStateCreator::Create(me.AppearanceState()->Serialize()));
        const Look look = AsHead(me.AppearanceState());
        ASSERT_EQ(Worn(look, Slot::HairCuts) == 5, age >= 13) << age;
        ASSERT_EQ(Worn(look, Slot::Beard), age >= 18 ? 3 : 0) << age;
        // The haircut leaves the waiting look at 13 and the beard at 18, so it is empty from 18 on
        // and not before.
        ASSERT_EQ(look->Waiting().Empty(), age >= 18) << age;
        ASSERT_TRUE(age >= 45 || ColorOf(look, Slot::HairCuts) == ColorOf(chosen, Slot::HairCuts)) << age;
    }
    const Look old = AsHead(me.AppearanceState());
    EXPECT_TRUE(IsGrey(old, Slot::HairCuts) && IsGrey(old, Slot::Beard) && IsGrey(old, Slot::Eyebrow));
    // The hair is grey by now and gets dyed red. Growing to 70 again adds no years but repeats the
    // age changes, which must leave the dye alone.
    old->TryGetSlotState(Slot::HairCuts)->SetColor({1, 0, 0, 1});
    GrowTo(me, 70);
    EXPECT_FALSE(IsGrey(old, Slot::HairCuts));
}

TEST_F(Heads, AnNpcKeepsItsFaceWhenANewStageGivesItANewLook) {
    Npc npc{Person("npc")};
    npc.SetAppearanceState(Somebody(0, Genders::Male));
    // A clone, so that later changes to the NPC cannot alter the features it is compared with.
    const Look born = AsHead(npc.AppearanceState()->Clone(true));
    std::vector<int> renewed;
    for (int age = 1; age < 70; ++age) {
        // Tells a replaced state from one changed in place: the old object expires only when the
        // NPC lets go of it. A shared pointer here would keep it alive and the list would stay
        // empty.
        const std::weak_ptr before = npc.AppearanceState();
        GrowTo(npc, age);
        if (before.expired()) renewed.push_back(age);
    }
    EXPECT_EQ(renewed, (std::vector{3, 13, 18, 60}));
    const Look old = AsHead(npc.AppearanceState());
    for (Slot slot : {Slot::EyesForm, Slot::FaceForm, Slot::LipsForm, Slot::NoseSize})
        EXPECT_EQ(Worn(old, slot), Worn(born, slot));
    EXPECT_EQ(ColorOf(old, Slot::Skin), ColorOf(born, Slot::Skin));
}

TEST_F(Heads, TheTextHasItsStoredFormAndIsNeverStale) {
    Appearance3DState look;
    look.SetSlotState(AppearanceSlotState(Slot::Hat, 2, {{1, 0.5f, 0, 1}}));
    // Fills the cache on purpose. The colour is then changed through the slot, and the next call
    // must give the new text.
    look.GetCachedAppearanceData();
    look.TryGetSlotState(Slot::Hat)->SetColor(0, {1, 0.5f, 1 / 3.f, 1});
    // The float nearest to a third needs nine digits here, while whole values keep their .0. The
    // same hat text is expected twice, under _slotStates and under AllStates.
    const std::string hat =
        R"({"Hat":{"_appearanceSlot":3,"_index":2,"_colorStates":[{"R":1.0,"G":0.5,"B":0.333333343,"A":1.0}]}})";
    EXPECT_EQ(look.GetCachedAppearanceData(), R"({"_slotStates":)" + hat +
                                                  R"(,"_age":0,"_predefinedAppearance":{},"AllStates":)" + hat +
                                                  R"(,"HairSlots":[6,8,10,11]})");
    const std::string text = Somebody(40, Genders::Female)->Serialize();
    EXPECT_EQ(AppearanceStateCreator::Create(text)->Serialize(), text);
}

TEST_F(Heads, ABrokenLookIsReportedOnceAndStillGivesAFace) {
    const auto with = [](const std::string& slot) { return R"({"_slotStates":{)" + slot + "}}"; };
    const std::string colour = R"(,"_colorStates":[{"R":0.2,"G":0.2,"B":0.2,"A":1}]})";
    // In turn: an unknown slot, a negative index, an index past the variants, missing colours, a
    // colour with channels outside 0 to 1, and text that cannot be parsed.
    for (const std::string& text :
         {with(R"("Tail":{"_index":0})"), with(R"("HairCuts":{"_index":-1)" + colour),
          with(R"("HairCuts":{"_index":999)" + colour), with(R"("HairCuts":{"_index":3})"),
          with(R"("HairCuts":{"_index":3,"_colorStates":[{"R":7,"G":-1}]})"), std::string("no JSON")}) {
        // Faults add up over the loop, so each text is measured against the count before it.
        // Ageing at 30 and again at 31 must not report the same text twice.
        const std::size_t reported = Life.Faults().size();
        Character me{Person("me")};
        me.SetAppearanceState(AppearanceStateCreator::Restore(text, {Genders::Male}, 30));
        for (int age : {30, 31}) GrowTo(me, age);
        const heads::HeadModel head = heads::FromPictureText(PortraitText(me), 31, Genders::Male);
        EXPECT_TRUE(head.Meshes.contains(Slot::Eyebrow)) << text;
        EXPECT_GT(head.Colors.at(Slot::Skin).R, 0) << text;
        EXPECT_EQ(Life.Faults().size(), reported + 1) << text;
    }
}

TEST_F(Heads, AHatPressesTheHairAFullBeardHidesTheMoustacheAndAgeShows) {
    const Look look = Somebody(30, Genders::Male, Race::Asian, {});
    // Builds the head anew on each call, so it reflects whatever the look wears at that moment.
    const auto at = [&](int age) { return heads::Visualize(*look, age, Genders::Male, {}); };
    Wear(look, Slot::HairCuts, 3);
    Wear(look, Slot::Mustaches, 2);
    // Two cases: no hat with beard 2 leaves the moustache visible, while hat 1 with beard 3
    // presses the hair fully and hides it.
    for (auto [hat, beard] : {std::pair{0, 2}, {1, 3}}) {
        Wear(look, Slot::Hat, hat);
        Wear(look, Slot::Beard, beard);
        EXPECT_EQ(at(30).HatsOn, hat ? 100 : 0);
        EXPECT_EQ(at(30).Meshes.contains(Slot::Mustaches), beard == 2);
    }
    EXPECT_GT(at(0).Numbers().EyeHeight, at(30).Numbers().EyeHeight);
    EXPECT_GT(at(90).Numbers().Nose, at(30).Numbers().Nose);
    EXPECT_EQ(at(30).WrinklesAlpha, 0);
    EXPECT_GT(at(70).WrinklesAlpha, 0);
}

TEST_F(Heads, APortraitPlaysTheFirstEmotionReturnsToItsMoodAndNoChildFlirts) {
    // The same emotion is asked for at both ages: at 17 it must turn into a smile, at 18 it plays
    // as it is.
    for (auto [age, clip] : {std::pair{17, "12_Smile"}, {18, "29_Woos"}}) {
        auto person = std::make_shared<Person>("p");
        person->SetAppearanceState(Somebody(age, Genders::Male));
        GrowTo(*person, age);
        PersonIcon portrait;
        portrait.Initialize(person);
        const std::string mood = portrait.Mood;
        person->ApplyEmotion({Emotion::Woos, Emotion::Angry}, true);
        EXPECT_EQ(std::string(portrait.Mood), clip);
        // After two seconds the mood from before is back, so the second emotion in the list has
        // not taken over.
        Life.Pass(2);
        EXPECT_EQ(std::string(portrait.Mood), mood);
    }
}

} // namespace
