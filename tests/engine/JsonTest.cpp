/*
 * Writes objects to JSON, reads them back and checks the words of each failure. Person has fields
 * of many kinds, among them enums, nested objects, lists of polymorphic pointers, ordered maps and
 * optionals, so one object exercises most paths. The four forms differ in layout and strictness,
 * and the tests pin where they do. Failures are compared as text, including file, line and field
 * path.
 */
#include "engine/Json.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

// As a value the enum is written as its number, as a map key by its name: _mood becomes 7, while
// the key in _skills becomes "Happy".
ENUM(Mood, Sad = -2, Calm, Happy = 7)

struct Span {
    FIELDS(Span, Min, Max)
    int Min = 0;
    int Max = 0;
};

struct Pet {
    FIELDS(Pet, Name)
    virtual ~Pet() = default;
    std::string Name;
};
// Naming the base puts its fields first, so Name is written before Tricks.
struct Dog : Pet {
    FIELDS_OF(Dog, Pet, Tricks)
    std::vector<std::string> Tricks;
};
// Not registered as Dog is, so writing one throws instead of losing its type.
struct Stranger : Pet {};

class Person {
    FIELDS(Person, _id, _height, _mood, _home, _pets, _skills, _partner, _kind, _away)
    std::int64_t _id = 0;
    float _height = 1.7f;
    Mood _mood = Mood::Calm;
    Span _home{1, 2};
    std::vector<std::shared_ptr<Pet>> _pets;
    engine::OrderedMap<Mood, float> _skills;
    std::optional<std::string> _partner;
    bool _kind = true;
    std::shared_ptr<Span> _away;
};

REGISTER_TYPE(Dog);

// Gives the message of the failure, or "none" when the text could be read.
std::string Failure(std::string_view text, json::Form form) {
    try {
        json::Read<Person>(text, form, "person.json");
    } catch (const json::Error& error) {
        return error.what();
    }
    return "none";
}

TEST(Json, KeepsEveryValueInOrder) {
    Person person;
    // This is 2^53 + 1, the first whole number that a double cannot hold. On a way through double
    // it would lose its last digit.
    person._id = 9007199254740993;
    person._height = 0.1f;
    person._mood = Mood::Happy;
    auto dog = std::make_shared<Dog>();
    dog->Name = "Rex \"\\\r\n\t\x01\xF0\x9F\x90\xB6";
    dog->Tricks = {"sit"};
    person._pets = {dog, nullptr};
    // Happy is put in before Sad although its number is larger, so sorting by key would show in
    // the text.
    person._skills[Mood::Happy] = 1.5f;
    person._skills[Mood::Sad] = 16777216;
    person._kind = false;
    person._away = std::make_shared<Span>(Span{3, 4});
    std::string text = json::Write(person);
    EXPECT_EQ(text,
              "{\"_id\":9007199254740993,\"_height\":0.1,\"_mood\":7,\"_home\":{\"Min\":1,\"Max\":2},\"_pets\":[{"
              "\"$type\":\"Dog\",\"Name\":\"Rex "
              "\\\"\\\\\\r\\n\\t\\u0001\xF0\x9F\x90\xB6\",\"Tricks\":[\"sit\"]},null],\"_skills\":{"
              "\"Happy\":1.5,\"Sad\":16777216},\"_partner\":null,\"_kind\":false,\"_away\":{\"Min\":3,\"Max\":4}}");
    for (json::Form form : {json::Form::Saved, json::Form::Tagged, json::Form::Plain, json::Form::Authored}) {
        auto again = json::Read<Person>(json::Write(person, form), form);
        // Each form is read back as itself and then written in the default form, so one expected
        // text serves for all four.
        EXPECT_EQ(json::Write(again), text);
        EXPECT_TRUE(std::dynamic_pointer_cast<Dog>(again._pets[0]));
        json::Read("{\"_away\":null}", again, form);
        EXPECT_FALSE(again._away);
    }
    EXPECT_EQ(json::Write(Span{1, 2}, json::Form::Tagged), "{\n  \"Min\": 1,\n  \"Max\": 2\n}");
}

TEST(Json, ReadsIntoWhatIsThere) {
    Person person;
    person._skills[Mood::Sad] = 1;
    // Tagged adds to the map, so Sad stays and the count is 2. Plain, below, replaces it, leaving
    // 1; it also takes the field name in other case, the number 7 as a key, and passes over
    // "other".
    json::Read("{\"_skills\":{\"Happy\":2}}", person, json::Form::Tagged);
    EXPECT_EQ(person._skills.Count(), 2u);
    EXPECT_EQ(person._height, 1.7f);
    json::Read("{\"_SKILLS\":{\"7\":3}, \"other\": 1}", person, json::Form::Plain);
    EXPECT_EQ(person._skills.Count(), 1u);
    // Authored accepts an object as a list in the order of its fields, so 5 is Min and 6 is Max.
    json::Read("{\"_home\":[5,6],\"_mood\":\"Sad\"}", person, json::Form::Authored);
    EXPECT_EQ(person._home.Max, 6);
    EXPECT_EQ(person._mood, Mood::Sad);
}

TEST(Json, TellsFileLineAndField) {
    using enum json::Form;
    EXPECT_EQ(Failure("{\n\"_home\":{\"Min\":\n\"x\"}}", Saved),
              "person.json:3: _home.Min: expected a whole number, not \"x\"");
    EXPECT_EQ(Failure("{\"_pets\":[{\"$type\":\"Cat\"}]}", Saved), "person.json:1: _pets[0]: unknown type \"Cat\"");
    EXPECT_EQ(Failure("{\n\n\"_homme\":1}", Authored), "person.json:3: unknown field \"_homme\"");
    EXPECT_EQ(Failure("{\"_homme\":1}", Saved), "none");
    EXPECT_EQ(Failure("{\"_mood\":\"Hungry\"}", Authored),
              "person.json:1: _mood: expected a value of Mood, not \"Hungry\"");
    // Each text starts inside the quotes of the first field name. The 15 characters cut off below
    // are "person.json:1: ", and only as much is compared as the expected words are long.
    for (auto [field, failure] : std::initializer_list<std::pair<std::string, std::string>>{
             {"_home\":{\"Min\":5000000000}", "_home.Min: expected a number in range"},
             {"_home\":[1,2],\"_kind\":1", "_kind: expected true or false"},
             {"_home\":[1,2,3]", "_home: expected at most 2 entries"},
             {"_home\":1", "_home: expected an object"},
             {"_partner\":{}", "_partner: expected a text"},
             {"_pets\":{}", "_pets: expected a list"},
             {"_skills\":3", "_skills: expected an object"}})
        EXPECT_EQ(Failure("{\"" + field + "}", Authored).substr(15, failure.size()), failure);
    EXPECT_EQ(Failure("{\n\"_id\":1,\n", Saved).substr(0, 27), "person.json:3: broken JSON ");
    // The depth has a limit, since endless nesting would exhaust the stack of a recursive reader.
    EXPECT_EQ(Failure(std::string(5000, '['), Saved), "person.json:1: nested too deeply");
}

TEST(Json, OneBadValueSpoilsNoFile) {
    Person person;
    // JSON has no NaN; it comes back as 0 and not as the default 1.7.
    person._height = std::nanf("");
    person._partner = "a\xFF\xC0z";
    auto again = json::Read<Person>(json::Write(person));
    EXPECT_EQ(again._height, 0);
    EXPECT_EQ(*again._partner, "a\xEF\xBF\xBD\xEF\xBF\xBDz");
    // Overlong forms, a surrogate, values beyond U+10FFFF and sequences cut short. Each has to
    // begin with the replacement character when read back.
    for (std::string bad :
         {"\xE0\x80\x80", "\xED\xA0\x80", "\xF0\x80\x80\x80", "\xF4\x90\x80\x80", "\xF5\x80", "\xE2\x82"}) {
        person._partner = bad;
        EXPECT_EQ(json::Read<Person>(json::Write(person))._partner->substr(0, 3), "\xEF\xBF\xBD");
    }
    person._pets = {std::make_shared<Stranger>()};
    EXPECT_THROW(json::Write(person), std::logic_error);
}

} // namespace
