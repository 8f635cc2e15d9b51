/*
 * Gathers helpers that work on people from outside: a popularity score for work or school, the
 * name used at home, the last names open to a couple, and a text dump of an NPC. They keep no
 * state and change neither the character nor the NPCs. Popularity averages relationships first,
 * then corrects for looks, then clamps.
 */
#include "game/model/person/CharacterUtils.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/occupation/PopularitySettings.h"

#include <algorithm>

// With a start of 10 and two colleagues whose relationship values are 40 and 60, the score is 10 +
// 50 = 60 before looks count. NPCs who are neither coworkers nor classmates are ignored.
float CharacterUtils::CalculateOccupationPopularity(const std::vector<std::shared_ptr<Npc>>& npcs,
                                                    const Character& character, float startPopularity) {
    float sum = 0;
    int count = 0;
    for (const auto& npc : npcs)
        if (npc->IsCoWorker(character) || npc->IsClassmate(character)) {
            sum += npc->Parameters->Get(ParameterType::Relationship)->Value();
            ++count;
        }
    // Without colleagues the start value stands alone, which also avoids dividing by zero.
    float popularity = startPopularity + (count ? sum / static_cast<float>(count) : 0);

    const auto& settings = SettingsProvider::Get<PopularitySettings>();
    float looks = character.Parameters->Get(ParameterType::Looks)->Value();
    // The cast cuts off the fraction, so only full steps count: a distance of 12 with a step of 5
    // gives 2. The configured steps must not be zero.
    auto steps = [](float distance, int step) { return static_cast<int>(distance / static_cast<float>(step)); };
    if (float missing = static_cast<float>(settings.LooksLowThreshold) - looks; missing > 0)
        popularity -= static_cast<float>(settings.LooksLowDecrement * steps(missing, settings.LooksLowStep));
    else if (float more = looks - static_cast<float>(settings.LooksHighThreshold); more >= 0)
        popularity += static_cast<float>(settings.LooksHighInc * steps(more, settings.LooksHighStep));
    return std::clamp(popularity, 0.f, 100.f);
}

// Step-parents keep their own name, and a parent of any gender but male gets the "person_mum"
// text.
std::string CharacterUtils::NameAtHome(FamilyRelationshipType tie, Genders gender, std::string name) {
    if (tie != FamilyRelationshipType::Parent) return name;
    return LocalizationProvider::GetRandom(gender == Genders::Male ? "person_dad" : "person_mum");
}

// For "Ash-Birch" and "Cole" the choices are "Ash-Birch", "Cole", "Ash-Cole" and "Cole-Ash", in
// that order. The search for the hyphen starts at the second character, so a leading one does not
// split a name.
std::vector<std::string> CharacterUtils::GetLastNames(const Person& person1, const Person& person2) {
    const std::string &first = person1.LastName, &second = person2.LastName;
    // Of a double name only the first half goes into a new one, or names would grow with every wedding.
    auto half = [](const std::string& name) { return name.substr(0, name.find('-', 1)); };
    // A double name that both already share is the single choice. A shared simple name goes on and
    // also offers itself doubled.
    if (first == second && half(first) != first) return {first};
    std::vector<std::string> names;
    // Candidates can coincide when the names are equal, so repeats are dropped and the first place
    // is kept.
    for (const std::string& name : {first, second, half(first) + "-" + half(second), half(second) + "-" + half(first)})
        if (std::ranges::count(names, name) == 0) names.push_back(name);
    return names;
}

// Writes the full name, then one "name: value" line per fact, then the component types joined by
// commas.
std::string CommonUtils::CreateNpcInfo(const Character& character, const Npc& npc,
                                       const std::vector<std::string>& componentTypes) {
    try {
        std::string info = npc.FullName();
        auto say = [&info](const char* name, const std::string& value) {
            info.append("\n").append(name).append(": ").append(value);
        };
        auto ask = [&say](const char* name, bool answer) { say(name, answer ? "True" : "False"); };
        say("PersonalRelationship", reflect::NameOf(npc.PersonalRelationship()));
        say("FamilyRelationship", reflect::NameOf(npc.FamilyRelationship));
        say("MainOccupation", npc.CurrentOccupation ? npc.CurrentOccupation->Name(&npc) : "");
        ask("IsBoss", npc.IsBoss());
        ask("IsCellmate", npc.IsCellmate(character));
        ask("IsClassmate", npc.IsClassmate(character));
        ask("IsCrush", npc.IsCrush());
        ask("IsFriend", npc.IsFriend());
        ask("IsKid", npc.IsKid());
        ask("IsMate", npc.IsMate(character));
        ask("IsParent", npc.IsParent());
        ask("IsProfessor", npc.IsProfessor());
        ask("IsSiblings", npc.IsSiblings());
        ask("IsSurrogate", npc.IsSurrogate());
        ask("IsTeacher", npc.IsTeacher());
        ask("IsBloodRelative", npc.IsBloodRelative());
        ask("IsClosePartner", npc.IsClosePartner());
        ask("IsCoWorker", npc.IsCoWorker(character));
        ask("IsFamilyMember", npc.IsFamilyMember());
        ask("IsRelationship", npc.IsRelationship());
        std::string types;
        for (const std::string& type : componentTypes) types += (types.empty() ? "" : ", ") + type;
        return info + "\nTypes: (" + types + ")";
    } catch (const std::exception& error) {
        // This text goes into error reports, so a failure while collecting it becomes the text
        // instead of raising a second error.
        return error.what();
    }
}
