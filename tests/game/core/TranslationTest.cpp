/*
 * Holds each language against English and lists what does not match. WordingOf reads the text and
 * story files into a map from key to lines, and FaultsOfWording compares two such maps, passing
 * shared keys to FaultOfLines. That in turn compares the arguments and tags found by ArgumentsOf
 * and TagsIn. An empty result means no fault. One test runs this on the real content, one on small
 * made-up lines, and one checks Spanish forms and number marks.
 */
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/stories/packs/StoryLoader.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

namespace {

/// The lines of each key or story, under "file key".
using Wording = std::map<std::string, std::vector<std::string>>;

Wording WordingOf(const std::string& language) {
    const auto& content = engine::Single<engine::Content>();
    // Items with the same key add to one list in reading order, and lines are later compared by
    // position.
    Wording wording;
    const std::string folder = "texts/" + language + "/";
    // The parsed file is declared in the inner loop's head so that it outlives the walk over its
    // Items.
    for (const std::string& path : content.List(folder))
        for (json::Value file = json::Parse(content.Read(path), path); const json::Value& item : file.Items) {
            std::string key = path.substr(folder.size()) + " ";
            // Tags keep their order but lose their case: Job and Name in a.json give the key
            // "a.json /job/name". Find is dereferenced unchecked, so an item must have both Tags
            // and Topic.
            for (const json::Value& tag : item.Find("Tags")->Items) key += "/" + text::Lower(tag.Text);
            wording[key].push_back(item.Find("Topic")->Text);
        }
    for (const std::string& path : content.List("stories/" + language + "/"))
        for (json::Value pack = json::Parse(content.Read(path), path);
             const json::Value& story : pack.Find("stories")->Items) {
            // The key leaves out the file, so a language may keep a story in another pack. A story
            // with two answers gives seven lines: its text and three for each answer.
            auto& lines = wording["story " + story.Find("id")->Text];
            lines.push_back(story.Find("text")->Text);
            for (const json::Value& answer : story.Find("answers")->Items)
                for (const char* part : {"button", "text", "diary"}) lines.push_back(answer.Find(part)->Text);
        }
    return wording;
}

/// "{0}" and "{0:L}" are the same argument.
std::set<char> ArgumentsOf(const std::string& line) {
    // A set, so a translation may repeat or reorder arguments within a line. A brace at the very
    // end reads the string's closing null character, which is allowed.
    std::set<char> arguments;
    for (auto open = line.find('{'); open != line.npos; open = line.find('{', open + 1))
        arguments.insert(line[open + 1]);
    return arguments;
}

/// The tags without their percent signs; "" for a sign that begins none.
std::vector<std::string> TagsIn(const std::string& line) {
    std::vector<std::string> tags;
    for (auto open = line.find('%'); open != line.npos; open = line.find('%', open + 1)) {
        // The range from '0' to 'z' takes in digits, colons and plain letters, but no space and no
        // byte of an accented letter. In "%G:1:él:ella%" the scan stops at the é, so neither
        // percent sign begins a tag and both give "".
        auto end = open + 1;
        while (line[end] >= '0' && line[end] <= 'z') ++end;
        const bool closed = end > open + 1 && line[end] == '%';
        tags.push_back(closed ? line.substr(open + 1, end - open - 1) : "");
        // Moves past the closing sign, which would otherwise be taken for the start of another
        // tag.
        if (closed) open = end;
    }
    return tags;
}

/// Empty when the lines can stand in for the English ones. A language may ask for genders that English does not need,
/// and leave out a name where English needs a pronoun; of anything else the code may not know.
std::string FaultOfLines(const std::vector<std::string>& english, const std::vector<std::string>& lines) {
    if (lines.size() != english.size()) return "has another number of lines";
    // Gathers the character after the first colon of each English tag, so Name:1 gives '1'.
    // Without a colon, npos + 1 wraps to 0 and the tag's first character is taken. The set covers
    // all lines of the key, so a tag may move from one line to another.
    std::set<char> places;
    for (const std::string& line : english)
        for (const std::string& tag : TagsIn(line))
            if (!tag.empty()) places.insert(tag[tag.find(':') + 1]);
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const std::vector<std::string> tags = TagsIn(lines[i]);
        if (ArgumentsOf(lines[i]) != ArgumentsOf(english[i])) return "has other arguments: " + lines[i];
        // English may use a bare percent sign as text. The translation may have as many in that
        // line, but not more.
        if (std::ranges::count(tags, "") > std::ranges::count(TagsIn(english[i]), ""))
            return "has a broken tag: " + lines[i];
        if (lines[i].find(":a}") != std::string::npos) return "has an English article: " + lines[i];
        for (const std::string& tag : tags) {
            // Must come before the check of places: Pron:1:1 names place 1, which English may well
            // know, and would pass there.
            if (tag.starts_with("Pron:")) return "has an English pronoun: " + lines[i];
            // A gender tag needs three colons, as in G:0:o:a, and may name a place English does
            // not use. Other tags must name a place from the English lines.
            if (tag.starts_with("G:") ? std::ranges::count(tag, ':') != 3
                                      : !tag.empty() && !places.contains(tag[tag.find(':') + 1]))
                return "has another tag: " + lines[i];
        }
    }
    return "";
}

/// A language may have a word for a woman in a job where English has one for all.
bool IsFemaleFormOf(const Wording& english, std::string_view key) {
    constexpr std::string_view Ending = "/female";
    // The key without its ending must exist in English, so a female form of an unknown job still
    // counts as a fault.
    return key.ends_with(Ending) && english.contains(std::string(key.substr(0, key.size() - Ending.size())));
}

std::vector<std::string> FaultsOfWording(const Wording& english, const Wording& other) {
    // Both directions are searched, so a misspelt key gives two faults: one unknown to English and
    // one missing.
    std::vector<std::string> faults;
    for (const auto& [key, lines] : other)
        if (!english.contains(key) && !IsFemaleFormOf(english, key)) faults.push_back(key + " is not in English");
    for (const auto& [key, lines] : english)
        if (std::string fault = other.contains(key) ? FaultOfLines(lines, other.at(key)) : "is missing"; !fault.empty())
            faults.push_back(key + " " + fault);
    return faults;
}

TEST(Translation, EveryLanguageHasAllThatEnglishHas) {
    engine::Runtime fresh;
    const Wording english = WordingOf("en");
    for (const Locale& locale : LocalizationProvider::AvailableLocales()) {
        if (locale.Code == "en") continue;
        // Each fault is reported without ending the test, so one run shows them for all languages.
        for (const std::string& fault : FaultsOfWording(english, WordingOf(locale.Code)))
            ADD_FAILURE() << locale.Code << ": " << fault;
        EXPECT_EQ(LoadStories(StoryFile::Of(locale.Code)).Mistakes, std::vector<std::string>());
    }
}

TEST(Translation, SpanishHasItsOwnWordsForWomenAtWorkAndItsOwnMarksInNumbers) {
    engine::Runtime fresh;
    LocalizationProvider::Load("es");
    EXPECT_EQ(CommonText("job_position_name_Lawyer/female"), "Abogada");
    EXPECT_EQ(MathUtils::ToMoneyString(1234567), "1\u00a0234\u00a0567");
    EXPECT_EQ(StringUtils::Format("{0:F1} {0:N1}", {1234.5}), "1234,5 1234,5");
    // Four digits stay together, and from five on a no-break space parts the thousands.
    EXPECT_EQ(MathUtils::ToMoneyString(8450) + " " + MathUtils::ToMoneyString(18450), "8450 18\u00a0450");
    EXPECT_EQ(LongBytesExtensions::GetBytesReadable(1024) + " " + LongBytesExtensions::GetBytesReadable(1536),
              "1 KB 1,5 KB");
    // The word before the argument changes with its sound: "y" becomes "e" before an i, also an
    // accented one or one behind a silent h. It stays before the "hie" of hielo and the Y of
    // Yolanda.
    for (auto [name, pair] : {std::pair{"Isaac", "Ana e Isaac"},
                              {"Íñigo", "Ana e Íñigo"},
                              {"hijas", "Ana e hijas"},
                              {"Yolanda", "Ana y Yolanda"},
                              {"hielo", "Ana y hielo"}})
        EXPECT_EQ(StringUtils::Format("Ana y {0}", {name}), pair);
}

TEST(Translation, RefusesWhatCannotStandInForTheEnglish) {
    const Wording english{{"key", {"%Name:1% has {0:a}.", "Or not."}}};
    // Dropping the article from {0:a} and adding a gender tag are both allowed.
    EXPECT_EQ(FaultsOfWording(english, {{"key", {"%Name:1% tiene {0}.", "Sol%G:0:o:a% no."}}}).size(), 0u);
    EXPECT_EQ(FaultsOfWording(english, {{"llave", {"Tiene {0}.", "O no."}}}).size(), 2u);
    // Each entry breaks one rule: number of lines, argument, article, an argument in the wrong
    // line, place, pronoun, a tag cut by an accent, and a gender tag with two colons. FaultOfLines
    // returns at its first finding, so one fault is expected for each.
    const std::vector<std::string> faulty[] = {{"Tiene {0}."},
                                               {"Tiene {1}.", "O no."},
                                               {"Tiene {0:a}.", "O no."},
                                               {"Tiene {0}.", "O {0}."},
                                               {"%Name:2% tiene {0}.", "O no."},
                                               {"%Pron:1:1% tiene {0}.", "O no."},
                                               {"Tiene {0}.", "%G:1:él:ella% no."},
                                               {"Tiene {0}.", "%G:1:o% no."}};
    for (const auto& lines : faulty) EXPECT_EQ(FaultsOfWording(english, {{"key", lines}}).size(), 1u) << lines.back();
}

} // namespace
