/*
 * Checks how tags in story texts are replaced by words about the people they point to, and how
 * sentences get their capitals. The number in a tag is a place in the list of handlers, and each
 * handler offers its answers, of which some may be missing. Tags are worked through from left to
 * right and the capitals come last, so a tag that points to nobody stops both. The last test
 * covers the format letters for arguments, which work separately from the tags.
 */
#include "game/model/TextEnriching.h"

#include "engine/Runtime.h"
#include "game/core/text/TextFormats.h"
#include "game/model/person/PersonKinds.h"

#include <gtest/gtest.h>

namespace {

struct Somebody : ITagHandler {
    TagAnswers Told;
    TagAnswers Answers() const override { return Told; }
};

struct TextEnrichingTest : testing::Test {
    engine::Runtime Fresh;
    Somebody Character, Npc, Dog;
    TextEnrichingTest() {
        // An empty nickname and a missing one differ. The character's "" replaces the tag with
        // nothing, while the dog's {} leaves the tag in the text. In the same way a function that
        // is not set leaves %Class% or %Breed% as written.
        Character.Told = {true, "Max", "Max Moor", "Moor", "", {}, {}};
        Npc.Told = {false, "Ana", "Ana Ito", "Ito", "Fox", [] { return "Best friend"; }, {}};
        Dog.Told = {true, "Rex", "Rex", "Rex", {}, {}, [] { return "pug"; }};
    }
    std::string Enrich(std::string text) {
        // The order gives the numbers: 0 is the character, 1 the NPC and 4 the dog. Places 2 and 3
        // are held by null so that the dog keeps its number.
        return TextEnriching::EnrichText(std::move(text), {&Character, &Npc, nullptr, nullptr, &Dog});
    }
};

TEST_F(TextEnrichingTest, FillsTags) {
    // A form number beyond the last gives the last form: 9 yields "himself" just as 5 does. A
    // percent sign that opens no known tag is kept, even right before a real one, as in
    // "100%%Name:0%".
    for (auto [text, filled] : std::initializer_list<std::pair<const char*, const char*>>{
             {"%Name:1%, %FirstName:0%, %FullName:1% and %LastName:4%", "Ana, Max, Ana Ito and Rex"},
             {"%Pron:0:1% saw %Pron:1:2%, %Pron:1:4% and %Pron:0:5:Capital%", "He saw her, hers and Himself"},
             {"%Pron:0:0%%Pron:0:9%", "Hehimself"},
             {"%G:1:boy:girl% %G:0:boy%", "Girl boy"},
             {"Dear %MrMs:1% %LastName:1%", "Dear Ms Ito"},
             {"your %Class:1%, not %Class:0%", "Your best friend, not %Class:0%"},
             {"a %Breed:4% is no %Breed:0%", "A pug is no %Breed:0%"},
             {"%PrisonNickname:1%%PrisonNickname:0%! %PrisonNickname:4%", "Fox! %PrisonNickname:4%"},
             {"100% of %Nobody:1% is 100%%Name:0%", "100% of %Nobody:1% is 100%Max"}})
        EXPECT_EQ(Enrich(text), filled);
}

TEST_F(TextEnrichingTest, AGenderCanStandForSomebody) {
    // A bare gender answers for place 1 only. Place 0 has nobody, so the work stops there and
    // "she" keeps its small letter. In the next line nothing stops it: the name becomes empty and
    // "He" gets its capital.
    EXPECT_EQ(TextEnriching::EnrichText("%Pron:1:1% and %Name:0%", Genders::any), "she and %Name:0%");
    EXPECT_EQ(TextEnriching::EnrichText("%Pron:1:1%%Name:1%", Genders::Male), "He");
}

TEST_F(TextEnrichingTest, ParentsAreCalledMumAndDad) {
    ::Npc mother{Person("mother")};
    mother.Gender = Genders::Female;
    mother.FirstName = "Eva";
    EXPECT_EQ(TextEnriching::EnrichText("%Name:1% waved", mother), "Eva waved");
    // The relation replaces the first name, and her gender picks "Mum".
    mother.FamilyRelationship = FamilyRelationshipType::Parent;
    EXPECT_EQ(TextEnriching::EnrichText("%Name:1% waved", mother), "Mum waved");
}

// Each tag lacks something: the number, somebody at that place, the form, a readable number or the
// word for a woman. What was filled before it stays, what follows is left alone, and "so" gets no
// capital.
TEST_F(TextEnrichingTest, ATagForNobodyEndsTheWork) {
    for (const char* tag : {"%Name%", "%Name:2%", "%Name:9%", "%Pron:1%", "%Pron:x:1%", "%G:1:boy%"})
        EXPECT_EQ(Enrich("so. %Name:0% " + std::string(tag) + " %Name:1%"),
                  "so. Max " + std::string(tag) + " %Name:1%");
}

// A full stop needs no space after it, as "a.b" shows, but a letter that ends the text stays
// small, as in "Hi. a". A leading emoji is skipped, while a leading "…" means the sentence goes
// on.
TEST_F(TextEnrichingTest, SentencesBeginWithACapital) {
    for (auto [text, begun] :
         std::initializer_list<std::pair<const char*, const char*>>{{"ok. fine", "Ok. Fine"},
                                                                    {"Hi. a", "Hi. a"},
                                                                    {"a.b and more", "A.B and more"},
                                                                    {"one?  two! élan", "One?  two! Élan"},
                                                                    {"well... yes", "Well... Yes"},
                                                                    {"📦 mum wrote", "📦 Mum wrote"},
                                                                    {"☂️ dad forgot", "☂️ Dad forgot"},
                                                                    {"… and left", "… and left"},
                                                                    {"", ""}})
        EXPECT_EQ(Enrich(text), begun);
}

TEST_F(TextEnrichingTest, ArgumentsTakeTheFormTheTextAsksFor) {
    using StringUtils::Format;
    EXPECT_EQ(Format("{0:a}, {1:A}, {0:x}", {"actor", "cook"}, ArticleFormat), "an actor, a cook, actor");
    EXPECT_EQ(Format("{0:u}, {1:L}, {0}", {"root", "Leaf"}, RegisterStringFormat), "Root, leaf, root");
    EXPECT_EQ(Format("{0:I} {1:I} {2:I-} {3:I+} {4:M}", {2.5f, "3.5", -2.7f, 2.1f, 1500}, CustomFormat),
              "2 4 -2 3 1,500");
}

} // namespace
