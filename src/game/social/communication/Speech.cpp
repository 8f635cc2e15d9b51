/*
 * Picks the wording that suits two people best and completes it. `Say` and `Tell` each build a
 * list of voices, closest first, on top of what `Relations` returns; `Word` takes the first voice
 * that the file has, lets `Fill` replace the tags and puts in the arguments last.
 */
#include "game/social/communication/Speech.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/TextEnriching.h"
#include "game/social/communication/CommunicationUtils.h"

#include <algorithm>

bool IsLittle(const Person& person) { return person.AgeInYears() < 7; }

std::string AsToldTo(const Person& me, const LocalizedText& file, const std::string& key) {
    // The cell comes first, so a small child in prison gets "/Little" only if the file has no
    // "/Prisoner" for the key.
    for (auto [voice, fits] : {std::pair("/Prisoner", me.IsPrisoner()), std::pair("/Little", IsLittle(me))})
        if (fits && LocalizationProvider::Has(file, key + voice)) return key + voice;
    return key;
}
std::string ToldTo(const Person& me, const LocalizedText& file, const std::string& key) {
    return LocalizationProvider::GetRandom(file, AsToldTo(me, file, key));
}

// Each pass moves its relation to the front and keeps the others in order, so "Enemy", moved last,
// comes first: {"Sibling", "Enemy", "Cellmate"} becomes {"Enemy", "Cellmate", "Sibling"}.
std::vector<std::string> Speech::Relations() const {
    auto relations = CommunicationUtils::GetStatuses(_character, _npc);
    // Step relatives are called by their names.
    if (!CommunicationUtils::GetModifiers(_npc).empty()) relations.erase(relations.begin());
    // A friend in the same block takes nobody to the lake.
    for (std::string_view closer : {"Cellmate", "Enemy"})
        std::ranges::stable_partition(relations, [closer](const std::string& relation) { return relation == closer; });
    return relations;
}

std::string Speech::Say(const LocalizedText& file, const std::string& key, const Arguments& arguments) const {
    // Both additions go to the front, so the order is emotion, age stage of a minor, then
    // relations.
    std::vector<std::string> voices = Relations();
    if (!IsAdult(_npc)) voices.insert(voices.begin(), reflect::NameOf(_npc.GetAgeStage()));
    if (!std::ranges::count(voices, "Enemy")) // who looks angry or troubled offers no cake
        voices.insert(voices.begin(), reflect::NameOf(_npc.GetCurrentIdleEmotion()));
    return Word(file, key, voices, arguments);
}

std::string Speech::Tell(const LocalizedText& file, const std::string& key, const Arguments& arguments) const {
    const std::string stage = reflect::NameOf(_character.GetAgeStage());
    // A Child whose only tie is a Friend of similar age tries "Friend/Child", "Friend" and "Child"
    // in turn.
    std::vector<std::string> voices;
    if (_character.GetAgeStage() == AgeStage::Baby) voices.push_back(stage);
    for (const std::string& relation : Relations()) {
        voices.push_back(relation + "/" + stage);
        voices.push_back(relation);
    }
    // Whoever is a generation away is no playmate.
    constexpr int Generation = 8; // years
    // Both conditions are needed: an adult NPC of 30 gives a child of 10 "GrownUp", the reverse
    // gives "Young", and an adult 5 years older adds nothing.
    if (int older = _npc.AgeInYears() - _character.AgeInYears();
        IsAdult(_npc) != IsAdult(_character) && std::abs(older) >= Generation)
        voices.push_back(older > 0 ? "GrownUp" : "Young");
    voices.push_back(stage);
    // The key may already carry a voice here, so `Word` can look for "text/Prisoner/Friend". With
    // an inmate the plain key is used.
    return Word(file, _npc.IsPrisoner() ? key : AsToldTo(_character, file, key), voices, arguments);
}

std::string Speech::Fill(std::string text) const {
    // This must happen before `EnrichText`, which fills in the tags. The new tag contains none of
    // the three searched for, so the loop ends.
    if (_npc.IsPrisoner() && !_npc.Nickname.empty())
        for (std::string_view tag : {"%Name:1%", "%FirstName:1%", "%FullName:1%"})
            for (auto at = text.find(tag); at != text.npos; at = text.find(tag, at))
                text.replace(at, tag.size(), "%PrisonNickname:1%");
    return TextEnriching::EnrichText(std::move(text), _character, _npc);
}

std::string Speech::Word(const LocalizedText& file, const std::string& key, const std::vector<std::string>& voices,
                         const Arguments& arguments) const {
    auto spoken = std::ranges::find_if(
        voices, [&](const std::string& voice) { return LocalizationProvider::Has(file, key + "/" + voice); });
    std::string text = LocalizationProvider::GetRandom(file, spoken == voices.end() ? key : key + "/" + *spoken);
    // Words that are put into other texts keep their small letters.
    if (text.find('%') != text.npos) text = Fill(std::move(text));
    // Arguments go in after the tags, so a percent sign inside an argument is not taken for a tag.
    return arguments.empty() ? text : StringUtils::Format(text, arguments);
}
