/*
 * Checks the stored look of a person through its whole life: made by the generator, written as
 * text, read back, aged, inherited and taken over from older records. AppearanceState2D holds the
 * current set of parts and colours and may hold further sets chosen for other ages. Parts are
 * stored as positions in the lists of LookBook, so the last test checks those lists against each
 * other. The fixture seeds the random numbers and counts logged errors, which makes each run
 * repeatable and a silent loss visible.
 */
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/model/looks/LookBook.h"
#include "game/save/PersonSaveData.h"
#include "game/ui/appearance/Appearance2DGenerator.h"
#include "game/ui/appearance/RegionChange.h"

#include <gtest/gtest.h>

namespace {

using Part = AppearancePartType;
using appearance::Color;
const AppearanceGenerationOption Usual = AppearanceGenerationOption::Default();

struct LooksTest : testing::Test {
    engine::Runtime Fresh;
    int Errors = 0;
    engine::Subscription Counting;
    void SetUp() override {
        auto& log = engine::Single<engine::Log>();
        log.ToConsole = false;
        // The comparison adds 1 for an error and 0 for other lines.
        Counting = log.Listen([this](auto, auto, engine::LogType type) { Errors += type == engine::LogType::Error; });
        engine::Single<engine::Random>().Seed(3);
    }
    // The cast is unchecked and relies on the global generator being an Appearance2DGenerator.
    static Appearance2DGenerator& Generator() { return static_cast<Appearance2DGenerator&>(AppearanceGenerator()); }
};

TEST_F(LooksTest, HaveOneTextForm) {
    AppearanceState2D state;
    // This is not quite JSON: parts have quoted keys, but colours and predefined sets have bare
    // numbers, as in "3":2 for hair beside 1:{...} for skin. An ordinary JSON writer would change
    // the text and break these checks.
    EXPECT_EQ(state.GetCachedAppearanceData(),
              R"({"_currentAgeStage":1,"_currentSet":{"_appearanceParts":{},"_currentColors":{}},)"
              R"("_predefinedAppearanceSets":{}})");
    state.CurrentSet().SetAppearancePart(Part::Hair, 2);
    state.CurrentSet().SetColor(ColorGroupType::Skin, {0.8f, 0.6f, 0.5f, 1});
    state.SetPredefinedAppearance(AgeStage::Adult, state.CurrentSet());
    const std::string set = R"({"_appearanceParts":{"3":2},"_currentColors":{1:{"R":0.8,"G":0.6,"B":0.5,"A":1}}})";
    EXPECT_EQ(state.Serialize(),
              R"({"_currentAgeStage":1,"_currentSet":)" + set + R"(,"_predefinedAppearanceSets":{4:)" + set + "}}");
    // Reading and writing again must give the same text, character by character.
    EXPECT_EQ(AppearanceStateCreator::Create(state.Serialize())->Serialize(), state.Serialize());
}

TEST_F(LooksTest, KeepEveryColourExactly) {
    AppearanceState2D state, read;
    // Runs through all 256 steps of an 8-bit channel, rising in red and falling in green. The
    // comparison is exact, so the text needs enough digits to bring back the very same float.
    for (int step = 0; step < 256; ++step) {
        Color color{static_cast<float>(step) / 255, static_cast<float>(255 - step) / 255, 0, 1};
        state.CurrentSet().SetColor(ColorGroupType::Hair, color);
        read.Deserialize(state.Serialize());
        ASSERT_EQ(read.CurrentSet().TryGetColor(ColorGroupType::Hair), color) << step;
    }
}

TEST_F(LooksTest, FromOutsideAreReadWithCare) {
    AppearanceState2D state;
    // Keys may be quoted or bare. What can't be used is dropped without failing the rest: an
    // unknown field, part 99, the negative position and the key "x". Colour channels are clamped,
    // so 7 becomes 1 and -1 becomes 0.
    state.Deserialize(R"({ "_currentAgeStage" : 4, "Extra": [1, 2], "_currentSet": {"_appearanceParts":
        {"3": 2, "99": 1, "0": -5, "x": 3, 2: 7}, "_currentColors": {1: {"R": 7, "G": -1, "B": 0.5, "A": 1}, 77: {}}}})");
    EXPECT_EQ(state.CurrentAgeStage(), AgeStage::Adult);
    EXPECT_EQ(state.CurrentSet().AppearanceParts(), (AppearanceSet::Parts{{Part::Hair, 2}, {Part::Eyes, 7}}));
    EXPECT_EQ(state.CurrentSet().TryGetColor(ColorGroupType::Skin), (Color{1, 0, 0.5f, 1}));

    std::string before = state.Serialize();
    // Each of these throws, and the comparison with the earlier text shows that a failed read
    // leaves the state as it was.
    for (const char* broken : {"{", "[]", "hello", "{\"_currentSet\":{1:}}"})
        EXPECT_THROW(state.Deserialize(broken), json::Error) << broken;
    state.Deserialize("");
    EXPECT_EQ(state.Serialize(), before);

    // Restore, unlike Deserialize, doesn't throw on broken text: it makes a new look for the
    // person and logs one error. The count of 1 also shows that the failed reads above logged
    // none.
    auto person = AppearanceStateCreator::Restore("{broken", {Genders::Male, Race::Asian}, 30);
    EXPECT_TRUE(dynamic_cast<AppearanceState2D&>(*person).CurrentSet().TryGetAppearancePart(Part::Hair));
    EXPECT_EQ(Errors, 1) << "the loss is reported";
}

TEST_F(LooksTest, TellOneFaceFromAnother) {
    AppearanceState2D one(AgeStage::Adult, true);
    one.CurrentSet().SetAppearanceParts({{Part::Hair, 1}, {Part::Eyes, 2}});
    auto other = std::dynamic_pointer_cast<AppearanceState2D>(one.Clone(true));
    int changes = 0;
    other->AppearanceChanged = [&] { ++changes; };
    other->CurrentSet().SetAppearanceParts({{Part::Hat, 3}, {Part::Freckles, 1}});
    other->CurrentSet().SetColor(ColorGroupType::Hair, {1, 1, 1, 1});
    // There is no scar to remove, yet this counts as a change; setting two parts in one call above
    // counts once.
    other->CurrentSet().RemoveAppearancePart(Part::Scar);
    EXPECT_EQ(changes, 3) << "one for each act";
    EXPECT_TRUE(one.HasSameAppearanceParts(*other)) << "colours and worn things don't count";
    // Even position 0 counts as having the part, so one more beard entry makes the faces differ.
    other->CurrentSet().SetAppearancePart(Part::Beard, 0);
    EXPECT_FALSE(one.HasSameAppearanceParts(*other));
    EXPECT_FALSE(one.HasSameAppearanceParts(AppearanceState2D(AgeStage::Old, true)));
}

TEST_F(LooksTest, KeepTheirColoursThroughALife) {
    auto& generator = Generator();
    auto look = generator.Random(20, Genders::Male, Race::European, {}, Usual, false);
    look->CurrentSet().SetAppearancePart(Part::Tattoo, 2);
    // A copy, because the set inside look is changed by the ageing below.
    const AppearanceSet young = look->CurrentSet();
    AppearanceSet chosen;
    chosen.SetAppearancePart(Part::Hair, 5);
    look->SetPredefinedAppearance(AgeStage::Child, chosen);

    int changes = 0;
    look->AppearanceChanged = [&] { ++changes; };
    std::string cached = look->GetCachedAppearanceData();
    // 59 is still the same stage as 20, so nothing is touched: no notice, and the cached text
    // stays. The change comes at exactly 60.
    look->ApplyAgeRelatedChanges({Genders::Male, Race::European}, 59);
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(look->GetCachedAppearanceData(), cached);

    look->ApplyAgeRelatedChanges({Genders::Male, Race::European}, 60);
    // The new stage brings new parts but announces them once. The four colours are carried over,
    // so the person stays recognizable, while the tattoo is lost.
    EXPECT_EQ(changes, 1);
    for (auto type : {ColorGroupType::Skin, ColorGroupType::Hair, ColorGroupType::Eyes, ColorGroupType::Beard})
        EXPECT_EQ(look->CurrentSet().TryGetColor(type), young.TryGetColor(type));
    EXPECT_FALSE(look->CurrentSet().TryGetAppearancePart(Part::Tattoo));

    // A set stored for the stage replaces the current one whole, so not even the old colours are
    // carried into it.
    look->ApplyAgeRelatedChanges({Genders::Male, Race::European}, 8);
    EXPECT_EQ(look->CurrentSet().Serialize(), chosen.Serialize()) << "a look chosen before comes as it is";
    // The cached text has to follow each change of stage, or a save would keep the former look.
    EXPECT_EQ(look->GetCachedAppearanceData(), look->Serialize());

    AppearanceState2D prisoner(AgeStage::Adult, false);
    prisoner.CurrentSet().SetAppearancePart(Part::Tattoo, 3);
    // The third value marks a prisoner. For them the step to old age, which took the tattoo above,
    // leaves it in place.
    prisoner.ApplyAgeRelatedChanges({Genders::Male, Race::Asian, true}, 70);
    EXPECT_EQ(prisoner.CurrentSet().TryGetAppearancePart(Part::Tattoo), 3) << "prison keeps tattoos";
}

TEST_F(LooksTest, UseEveryVariantBeforeOneRepeats) {
    auto& generator = Generator();
    for (int round = 0; round < 2; ++round) {
        std::set<int> hair;
        // There are 14 hairstyles here, so 14 draws must give each one once. The second round
        // shows that the choice starts anew when all are used. The number has to follow the list
        // if a style is added.
        for (int i = 0; i < 14; ++i)
            hair.insert(*generator.Random(30, Genders::Female, Race::Asian, {}, Usual, true)
                             ->CurrentSet()
                             .TryGetAppearancePart(Part::Hair));
        EXPECT_EQ(hair.size(), 14u);
    }
}

TEST_F(LooksTest, OfATownAllDiffer) {
    std::vector<std::shared_ptr<IAppearanceState>> town;
    // Starts with a null, which the generator has to skip. The pointers don't own anything; town
    // keeps the looks alive.
    AppearanceStates known{nullptr};
    for (int i = 0; i < 150; ++i) {
        town.push_back(
            AppearanceGenerator().GenerateRandomAppearance(25, Genders::Male, Race::Nigerian, known, Usual, false));
        known.push_back(town.back().get());
    }
    for (std::size_t a = 0; a < town.size(); ++a)
        for (std::size_t b = 0; b < a; ++b) EXPECT_FALSE(town[a]->HasSameAppearanceParts(*town[b]));
}

TEST_F(LooksTest, SuitTheirPerson) {
    auto& generator = Generator();
    const auto& colors = appearance::LookBook::Current().Colors();
    for (int i = 0; i < 60; ++i) {
        // Odd rounds test an old man and even ones a grown man, which decides below between grey
        // and natural hair colours.
        int age = i % 2 ? 70 : 30;
        auto look = std::dynamic_pointer_cast<AppearanceState2D>(
            generator.GenerateCharacterAppearance(age, Genders::Male, Race::European));
        for (const auto& part : look->CurrentSet().AppearanceParts()) {
            EXPECT_FALSE(appearance::IsAccessory(part.first));
            EXPECT_TRUE(part.first != Part::Scar && part.first != Part::PrisonerHair);
        }
        // Read without a check, so every generated look must have a hair colour. The beard takes
        // the same one.
        auto hair = *look->CurrentSet().TryGetColor(ColorGroupType::Hair);
        EXPECT_EQ(look->CurrentSet().TryGetColor(ColorGroupType::Beard), hair);
        auto fitting =
            colors.Get(ColorGroupType::Hair, Race::European, {i % 2 ? ColorGroupTag::Gray : ColorGroupTag::Natural});
        EXPECT_NE(std::ranges::find(fitting, hair), fitting.end());

        auto prisoner =
            generator.GeneratePrisonerAppearance(age, Genders::Male, Race::European, {}, Usual)->CurrentSet();
        // The auto above copies the set, since the generated state is gone after that statement.
        // Prison hair replaces ordinary hair; the two never stand together here.
        EXPECT_TRUE(prisoner.TryGetAppearancePart(Part::PrisonerHair) && !prisoner.TryGetAppearancePart(Part::Hair));
        auto teenager =
            generator.GeneratePrisonerAppearance(15, Genders::Male, Race::European, {}, Usual)->CurrentSet();
        // At 15 even a prisoner gets no scar, tattoo or prison hat.
        for (Part part : {Part::Scar, Part::Tattoo, Part::PrisonerHat})
            EXPECT_FALSE(teenager.TryGetAppearancePart(part));
    }
}

TEST_F(LooksTest, DyeHairAndBeardApartButNoChild) {
    for (int age : {6, 30}) {
        int apart = 0;
        for (int i = 0; i < 20; ++i) {
            const auto set = Generator().Random(age, Genders::Male, Race::Asian, {}, {false, 1}, false)->CurrentSet();
            apart += set.TryGetColor(ColorGroupType::Hair) != set.TryGetColor(ColorGroupType::Beard);
        }
        // At 30 at least one of the 20 looks must have a beard unlike the hair; at 6 not a single
        // one may.
        EXPECT_EQ(apart > 0, age == 30);
    }
}

TEST_F(LooksTest, OfChildrenTakeTheSkinOfAParent) {
    auto mother = Generator().Random(30, Genders::Female, Race::Nigerian, {}, Usual, false);
    auto skinOf = [](const auto& state) {
        return dynamic_cast<const AppearanceState2D&>(*state).CurrentSet().TryGetColor(ColorGroupType::Skin);
    };
    auto born = [&](const AppearanceStates& parents) {
        return AppearanceGenerator().GenerateSimilarAppearance(0, Genders::Male, Race::European,
                                                               FamilyRelationshipType::Kid, {}, {}, {}, Usual, parents);
    };
    // Repeated because the choice of a parent may be random: a pick that fell on the null would
    // show within ten births. The race asked for is European, yet the mother's skin wins.
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(skinOf(born({nullptr, mother.get()})), skinOf(mother)) << "one parent is dead";
    // With no living parent left the child still gets a skin colour.
    EXPECT_TRUE(skinOf(born({nullptr, nullptr})));
    // It works backwards too: both parents take the child's skin, whatever races are asked for.
    for (const auto& parent : AppearanceGenerator().GenerateParentsAppearance(
             mother.get(), Race::Asian, 40, 41, Genders::Male, Genders::Female, Race::Asian, Race::European, Usual))
        EXPECT_EQ(skinOf(parent), skinOf(mother));
}

TEST_F(LooksTest, ComeOverFromOldRecords) {
    const auto& colors = appearance::LookBook::Current().Colors();
    Save::AppearanceStateSave body, worn, grownUp;
    // Names that no longer exist are dropped, and the known ones beside them are kept.
    body.AppearanceGroups = {{"Hair", 3}, {"NoSuchPart", 1}};
    body.ColorGroups = {{"GrayHair", 0}, {"Skin", 99}, {"Beard", 5}, {"Eyes", 1}, {"NoSuchColour", 1}};
    body.OverrideColorGroupNames = {{"Eyes", "lost"}};
    worn.AppearanceGroups = {{"PrisonerHat", 1}};
    worn.ColorGroups = {{"PrisonerHat", 1}, {"Default", 2}};
    grownUp.ColorGroups = {{"Hair", 0}};
    grownUp.OverrideColorGroupNames = {{"Hair", "OverrideGrayHair"}};
    grownUp.OverrideColorGroups = {{"OverrideGrayHair", 50}};

    AppearanceState2D state;
    // The first two records merge into the current set, body and worn things together, while the
    // third becomes the set stored for adults.
    state.MigrateAppearance({Genders::Male, Race::European}, &body, &worn, &grownUp);
    const AppearanceSet& set = state.CurrentSet();
    EXPECT_EQ(set.AppearanceParts(), (AppearanceSet::Parts{{Part::Hair, 3}, {Part::PrisonerHat, 1}}));
    // "GrayHair" is no colour group of its own any more: it becomes a hair colour, taken at
    // position 0 from list 2, the grey one.
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Hair), colors.Get(ColorGroupType::Hair, 2)[0]);
    // Position 99 is beyond the skin colours and gives white, which leaves a drawing untinted.
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Skin), (Color{1, 1, 1, 1}));
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Beard), colors.Get(ColorGroupType::Beard, 4)[1]);
    EXPECT_FALSE(set.TryGetColor(ColorGroupType::Eyes)) << "an override without its colour";
    EXPECT_EQ(set.TryGetColor(ColorGroupType::Hat), colors.Get(ColorGroupType::Hat, 1)[1]);
    // An override position too large for its list, here 50, ends at the last grey instead of
    // turning white.
    EXPECT_EQ(state.PredefinedAppearanceSets().At(AgeStage::Adult).TryGetColor(ColorGroupType::Hair),
              colors.Get(ColorGroupType::Hair, 2).back());
}

TEST_F(LooksTest, KnowTheirParts) {
    Part other;
    for (auto [worn, won] :
         {std::pair(Part::Hat, Part::EventHats), {Part::Glasses, Part::EventGlass}, {Part::Scarf, Part::EventScarf}}) {
        // other is written by the call, so it may be read only after the call has answered true;
        // the order around && matters.
        EXPECT_TRUE(appearance::Interchangeable(worn, other) && other == won);
        EXPECT_TRUE(appearance::Interchangeable(won, other) && other == worn);
    }
    EXPECT_FALSE(appearance::Interchangeable(Part::Hair, other));
    EXPECT_FALSE(appearance::IsAvailableForEditing(Part::Hair, true));
    EXPECT_TRUE(appearance::IsAvailableForEditing(Part::PrisonerHair, true));
    // A part without an entry throws instead of getting a default, so a new part can't be
    // forgotten quietly.
    EXPECT_THROW(appearance::GetColorGroupTypeForEditing(Part::EventHats), std::out_of_range);
    EXPECT_THROW(appearance::IsAccessory(static_cast<Part>(23)), std::out_of_range);
}

TEST_F(LooksTest, TellWhenASlotIsMoved) {
    int changes = 0;
    appearance::RegionChange slot;
    slot.ValueChanged = [&] { ++changes; };
    slot.Update();
    EXPECT_EQ(changes, 0);
    // Two values move at once, but Update reports them together. The second Update finds nothing
    // new, as it compares with what the first one saw.
    slot.Offset.X = slot.Scale = 2;
    slot.Update();
    slot.Update();
    EXPECT_EQ(changes, 1);
}

/// Looks store positions, so what the lists promise each other must hold.
TEST_F(LooksTest, FindTheirContentComplete) {
    const auto& book = appearance::LookBook::Current();
    for (const auto& entry : book.Faces().Entries) {
        std::string who = reflect::NameOf(entry.Stage) + reflect::NameOf(entry.Gender) + reflect::NameOf(entry.Race);
        for (const char* part : {"Face", "Eyes", "Brows", "Lips", "Other", "Hair"})
            EXPECT_TRUE(entry.Find(part) && entry.Find(part)->SlotList.size() > 0) << who << part;
        const auto* european = book.Faces().Get(entry.Stage, entry.Gender, Race::European);
        for (const auto& group : entry.AllGroups()) {
            // Stops here if the group is missing, since the next check uses it. The European list
            // is the measure for all races.
            ASSERT_TRUE(european->Find(group.Name)) << who;
            EXPECT_EQ(group.SlotList.size(), european->Find(group.Name)->SlotList.size())
                << who << group.Name << ": changing race must not change the features shown";
        }
        const auto* worn = book.Accessories().Get(entry.Stage, entry.Gender);
        ASSERT_TRUE(worn) << who;
        // The casts give both lists their common base type, which the braces need to form one
        // list.
        for (const auto* list :
             {static_cast<const appearance::GroupList*>(&entry), static_cast<const appearance::GroupList*>(worn)})
            for (ColorGroupType type : list->GetExistingColorGroups())
                EXPECT_FALSE(book.Colors().Get(type, entry.Race).empty()) << who << reflect::NameOf(type);
        // A look can hold position 0 for these parts, and that has to mean wearing nothing.
        for (Part part : {Part::Beard, Part::Scar, Part::Glasses, Part::Hat, Part::Scarf, Part::Earrings,
                          Part::Piercing, Part::Tattoo})
            for (const auto* group : {entry.Find(reflect::NameOf(part)), worn->Find(reflect::NameOf(part))})
                if (group) {
                    EXPECT_TRUE(group->SlotList[0].Slots.empty())
                        << who << group->Name << ": the first variant is none";
                }
        bool small = entry.Stage == AgeStage::Baby || entry.Stage == AgeStage::Child;
        for (const char* part : {"Scar", "Tattoo", "Piercing", "Beard"})
            EXPECT_FALSE(small && (entry.Find(part) || worn->Find(part))) << who << part;
    }
    // Hair and beard share their five lists entry by entry, so a position chosen for one gives the
    // same colour for the other.
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(book.Colors().Get(ColorGroupType::Hair, i), book.Colors().Get(ColorGroupType::Beard, i));
    EXPECT_THROW(book.Colors().Get(ColorGroupType::Hair, 5), std::out_of_range);
    EXPECT_EQ(book.Colors().Get(ColorGroupType::Hair, Race::Asian, {ColorGroupTag::Gray}),
              book.Colors().Get(ColorGroupType::Hair, 2));

    for (AnimationType type : reflect::ValuesOf<AnimationType>())
        for (AgeStage stage : {AgeStage::Baby, AgeStage::Child, AgeStage::Teenager, AgeStage::Adult, AgeStage::Old}) {
            const auto& clip = book.Clip(book.ClipName(type, stage));
            EXPECT_GT(clip.Seconds, 0.5f);
            EXPECT_TRUE(book.Drawings().Has(clip.Pose.Mouth + "/Mouth")) << clip.Pose.Mouth;
            // These three ways to show the eyes need no drawing of their own; any other name must
            // have one.
            std::set<std::string> own{"open", "wide", "wink"};
            EXPECT_TRUE(own.contains(clip.Pose.Eyes) || book.Drawings().Has(clip.Pose.Eyes + "/Eyes"))
                << clip.Pose.Eyes;
            EXPECT_TRUE(clip.Pose.Extra.empty() || book.Drawings().Has(clip.Pose.Extra + "/Extra") ||
                        book.Drawings().Has(clip.Pose.Extra + "/Flush"))
                << clip.Pose.Extra;
            bool romantic = clip.Pose.Extra == "hearts" || clip.Pose.Eyes == "wink";
            // The comparison relies on the order of AgeStage, where the stages of minors come
            // before Adult.
            EXPECT_FALSE(romantic && stage < AgeStage::Adult) << "minors beam, they don't flirt";
        }
}

} // namespace
