/*
 * Fills the tags of a text with what its participants answer, then polishes the sentences. The
 * overloads build a list in which the index is the place, with null where nobody stands, and hand
 * it to the one that does the work. That one collects the tags, splits each at its colons, looks
 * up the name in `Tags`, asks the participant and puts the answer in. An exception on the way ends
 * the work and skips the polishing.
 */
#include "game/model/TextEnriching.h"

#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/Emoji.h"
#include "game/core/text/TextFormats.h"
#include "game/model/animals/Dog.h"
#include "game/model/person/CharacterUtils.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <stdexcept>

namespace {

/// The parts of a tag; the first is its name.
using Parts = std::vector<std::string>;

// The whole text must be a number: "1a" or an empty part throws, which ends the enriching.
int Number(const std::string& text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument("no number: " + text);
    return number;
}

std::string Pronoun(bool male, const Parts& parts) {
    static constexpr std::array Male{"he", "him", "his", "his", "himself"};
    static constexpr std::array Female{"she", "her", "her", "hers", "herself"};
    // Forms count from 1 and are clamped: 3 gives index 2, "his" or "her"; 0 acts as 1, and 9 as
    // 5.
    auto form = static_cast<std::size_t>(std::clamp(Number(parts.at(2)), 1, 5) - 1);
    std::string pronoun = male ? Male[form] : Female[form];
    return parts.size() > 3 && parts[3] == "Capital" ? text::UpperFirst(pronoun) : pronoun;
}

using Answer = std::optional<std::string> (*)(const TagAnswers& about, const Parts& parts);

struct Tag {
    const char* Name;
    bool PlaceIsLast; ///< else it is the first part after the name
    Answer Tell;
};

std::optional<std::string> FirstName(const TagAnswers& about, const Parts&) { return about.FirstName; }
// An unset question gives no answer, so the tag stays as written.
std::optional<std::string> Ask(const std::function<std::string()>& question) {
    return question ? std::optional(question()) : std::nullopt;
}

// Names must match exactly. `Pron` and `G` carry more parts behind the place, so it has to come
// first there: "G:1:brother:sister" splits into four parts, of which index 2 is for men and index
// 3 for the rest.
constexpr Tag Tags[] = {
    {"FirstName", true, FirstName},
    {"Name", true, FirstName},
    {"FullName", true, [](const TagAnswers& about, const Parts&) { return about.FullName; }},
    {"LastName", true, [](const TagAnswers& about, const Parts&) { return about.LastName; }},
    {"PrisonNickname", true, [](const TagAnswers& about, const Parts&) { return about.PrisonNickname; }},
    {"Pron", false,
     [](const TagAnswers& about, const Parts& parts) { return std::optional(Pronoun(about.Male, parts)); }},
    {"G", false,
     [](const TagAnswers& about, const Parts& parts) { return std::optional(parts.at(about.Male ? 2 : 3)); }},
    {"MrMs", false,
     [](const TagAnswers& about, const Parts&) {
         return std::optional(LocalizationProvider::GetRandom(about.Male ? "mr" : "ms"));
     }},
    {"Class", false,
     [](const TagAnswers& about, const Parts&) {
         auto status = Ask(about.Class);
         return status ? std::optional(text::LowerFirst(*status)) : status;
     }},
    {"Breed", false, [](const TagAnswers& about, const Parts&) { return Ask(about.Breed); }},
};

Parts Split(std::string_view text) {
    Parts parts;
    while (true) {
        auto colon = text.find(':');
        parts.emplace_back(text.substr(0, colon));
        if (colon == text.npos) return parts;
        text.remove_prefix(colon + 1);
    }
}

/// What stands between two percent signs, with characters from "0" to "z" only.
std::vector<std::string> FindTags(std::string_view text) {
    std::vector<std::string> found;
    for (auto open = text.find('%'); open != text.npos;) {
        // The range includes the colon, digits and letters, but not the space, the hyphen or
        // letters beyond ASCII. A `G` tag with such a character in its words is not found.
        auto end = open + 1;
        while (end < text.size() && text[end] >= '0' && text[end] <= 'z') ++end;
        bool closed = end > open + 1 && end < text.size() && text[end] == '%';
        if (closed) found.emplace_back(text.substr(open + 1, end - open - 1));
        // After a failed try the search goes on at `end`, because the sign there may open a real
        // tag. In "50% of %Name:1%" the first sign meets a space, and the second still opens the
        // name.
        open = text.find('%', closed ? end + 1 : end);
    }
    return found;
}

/// Nobody calls their parents by their names.
TagAnswers AnswersOf(const ITagHandler& participant) {
    TagAnswers answers = participant.Answers();
    // Only an `Npc` has a family relationship; for others the first name stays as they answered
    // it.
    if (auto* npc = dynamic_cast<const Npc*>(&participant))
        answers.FirstName = CharacterUtils::NameAtHome(npc->FamilyRelationship, npc->Gender, npc->FirstName);
    return answers;
}

std::string BeginSentences(std::string text) {
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '.' && text[i] != '?' && text[i] != '!') continue;
        std::string_view rest = std::string_view(text).substr(i + 1);
        // Ends the whole loop, as later marks have even less behind them. In "Hi. a" only two
        // characters follow the full stop.
        if (text::Length(text::Start(rest, 3)) < 3) break; // a last letter or two begin no sentence
        // Steps over one space at most. Without a space the letter right after the mark is raised,
        // so "a.bcd" becomes "A.Bcd" in the end.
        std::size_t next = i + 1 + (rest.front() == ' ');
        std::string letter(text::Start(std::string_view(text).substr(next), 1));
        text.replace(next, letter.size(), text::Upper(letter));
    }
    const auto [icon, words] = SplitIcon(text); // a diary line begins behind its picture
    return (icon.empty() ? "" : icon + " ") + text::UpperFirst(words);
}

} // namespace

std::string TextEnriching::EnrichText(std::string text, const std::vector<const ITagHandler*>& participants) {
    try {
        // The tags are collected before the first replacement, so a new tag that comes in with an
        // answer is not worked on.
        for (const std::string& tag : FindTags(text)) {
            Parts parts = Split(tag);
            auto known = std::ranges::find(Tags, parts.front(), &Tag::Name);
            if (known == std::end(Tags)) continue;
            // "Pron:1:3" takes its place from the part after the name, "Name:1" from the last one.
            int place = Number(known->PlaceIsLast ? parts.back() : parts.at(1));
            // A negative place turns into a huge index, so `at` throws for it as for one past the
            // end.
            const ITagHandler* participant = participants.at(static_cast<std::size_t>(place));
            if (!participant) throw std::out_of_range("nobody is in place " + std::to_string(place));
            // No answer is no error: this tag stays, and the next ones are still filled in.
            if (auto answer = known->Tell(AnswersOf(*participant), parts))
                text = text::Replace(std::move(text), "%" + tag + "%", *answer);
        }
    } catch (const std::exception&) {
        // Tags filled in before the failure keep their answers.
        return text;
    }
    return BeginSentences(Euphonic(std::move(text)));
}

std::string TextEnriching::EnrichText(std::string text, const Character& character) {
    return EnrichText(std::move(text), std::vector<const ITagHandler*>{&character});
}
std::string TextEnriching::EnrichText(std::string text, const Npc& npc) {
    // The null keeps the NPC in place 1; a known tag that asks for place 0 ends the work.
    return EnrichText(std::move(text), {nullptr, &npc});
}
std::string TextEnriching::EnrichText(std::string text, const Character& character, const Npc& npc) {
    return EnrichText(std::move(text), std::vector<const ITagHandler*>{&character, &npc});
}
std::string TextEnriching::EnrichText(std::string text, const Character& character,
                                      const std::vector<std::shared_ptr<Npc>>& npcs) {
    return EnrichText(std::move(text), character, npcs, {});
}
std::string TextEnriching::EnrichText(std::string text, const Character& character,
                                      const std::vector<std::shared_ptr<Npc>>& npcs,
                                      const std::vector<std::shared_ptr<Animal>>& animals) {
    std::vector<const ITagHandler*> participants{&character};
    for (const auto& npc : npcs) participants.push_back(npc.get());
    // Fills up with nulls so that animals begin at 4: one NPC makes two entries, padded to four.
    // The maximum keeps more than three NPCs from being cut off; with five, animals begin at 6.
    participants.resize(std::max(participants.size(), 1 + NpcPlaces));
    for (const auto& animal : animals) participants.push_back(animal.get());
    return EnrichText(std::move(text), participants);
}
std::string TextEnriching::EnrichText(std::string text, const Animal& animal) {
    return EnrichText(std::move(text), {nullptr, nullptr, nullptr, nullptr, &animal});
}
std::string TextEnriching::EnrichText(std::string text, Genders gender) {
    // A plain `Person` is enough, since the pronoun, `G` and title tags need only the gender.
    Person blank("");
    blank.Gender = gender;
    return EnrichText(std::move(text), {nullptr, &blank});
}
