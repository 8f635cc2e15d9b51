/*
 * Reads stories and their translations from json into records, and lays translated words over an
 * English story. ReadStory first reshapes the json tree in place, from the outer keys down to each
 * answer, and only then hands it to the general reader, which sees a single form. Values of an
 * unexpected kind are mostly left as they are, for that reader to judge.
 */
#include "game/stories/packs/WrittenStory.h"

#include <algorithm>

// Writers may be briefer than a record can be: one name for a list of one, amounts beside flags, keys that C++ keeps
// for itself. That is spelt out before reading.

namespace Written {
namespace {

using ValueKind = json::Value::Kind;

// "x" becomes ["x"]. The list takes over the line number, so messages still point to the right
// place.
void PutInList(json::Value& value) {
    json::Value list{.What = ValueKind::List, .Line = value.Line};
    list.Items.push_back(std::move(value));
    value = std::move(list);
}

// Changes the name where it stands, because names and items belong together by position.
void Rename(json::Value& object, const char* from, const char* to) {
    std::ranges::replace(object.Names, std::string(from), std::string(to));
}

void EachIn(json::Value& object, const char* key, void (*spellOut)(json::Value&)) {
    if (json::Value* list = object.Find(key); list && list->What == ValueKind::List)
        for (json::Value& item : list->Items) spellOut(item);
}

void SpellOutPerson(json::Value& person) {
    // Before the loop, which looks for "also" and not for "and".
    Rename(person, "and", "also");
    for (const char* key : {"is", "also", "role", "gender", "sexuality", "study", "work", "gang", "car", "home", "dog"})
        if (json::Value* names = person.Find(key); names && names->What == ValueKind::Text) PutInList(*names);
    // The first item decides: [20, 30] becomes [[20, 30]], while [[20, 30], [40, 50]] is already a
    // list of ranges. An empty list stays as it is.
    if (json::Value* age = person.Find("age"); age && !age->Items.empty() && age->Items[0].What != ValueKind::List)
        PutInList(*age);
}

// Gathers every key but the two flags under "amounts": {"flag": "Fired", "a": 5} becomes {"flag":
// "Fired", "amounts": {"a": 5}}.
void SpellOutChanges(json::Value& changes) {
    if (changes.What != ValueKind::Object) return;
    json::Value spelt{.What = ValueKind::Object, .Line = changes.Line};
    for (std::size_t i = 0; i < changes.Names.size(); ++i) {
        const std::string& name = changes.Names[i];
        json::Value& owner = name == "flag" || name == "crime" ? spelt : spelt.Member("amounts");
        owner.Member(name) = std::move(changes.Items[i]);
    }
    changes = std::move(spelt);
}

void SpellOutAnswer(json::Value& answer) {
    if (json::Value* me = answer.Find("me")) SpellOutChanges(*me);
    EachIn(answer, "npcs", SpellOutChanges);
    EachIn(answer, "new", SpellOutPerson);
    // Last, since the line above still finds the people under "new".
    Rename(answer, "new", "newcomers");
}

template<class T> T ReadAuthored(const json::Value& value, std::string_view file) {
    T record;
    json::ReadInto(value, reflect::TypeOf<T>(), &record, json::Form::Authored, file);
    return record;
}

} // namespace

// Takes the value as its own, because it is reshaped on the way.
Story ReadStory(json::Value value, std::string_view file) {
    if (json::Value* me = value.Find("me")) SpellOutPerson(*me);
    EachIn(value, "npcs", SpellOutPerson);
    EachIn(value, "answers", SpellOutAnswer);
    return ReadAuthored<Story>(value, file);
}

Words ReadWords(const json::Value& value, std::string_view file) { return ReadAuthored<Words>(value, file); }

// Works on a copy. Empty words keep the English ones, and so do answers beyond the end of the
// shorter list.
Story Words::LaidOver(Story story) const {
    auto lay = [](const std::string& words, std::string& english) {
        if (!words.empty()) english = words;
    };
    lay(text, story.text);
    for (std::size_t i = 0; i < std::min(answers.size(), story.answers.size()); ++i) {
        lay(answers[i].button, story.answers[i].button);
        lay(answers[i].text, story.answers[i].text);
        lay(answers[i].diary, story.answers[i].diary);
    }
    return story;
}

} // namespace Written
