#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"

class Character;
class Npc;
class Person;

/// Too young for long words.
bool IsLittle(const Person& person);
/// What happens outside reaches a cell by letter or on visiting day: there the key's voice "Prisoner" tells it, where
/// the file has one, and "Little" how a small child does.
std::string AsToldTo(const Person& me, const LocalizedText& file, const std::string& key);
/// The words themselves.
std::string ToldTo(const Person& me, const LocalizedText& file, const std::string& key);

/// Two people and the words between them. A file may hold a key in several voices: "Positive/Parent" is how a mother
/// says it, "hello/Angry" how an adult with such a face does, "text/Child" how the character tells it at seven. The
/// closest voice that the file has is taken, else the key itself; and every variant is heard once before any comes
/// again. Tags are filled in, then the arguments.
class Speech {
public:
    using Arguments = std::vector<StringUtils::Argument>;
    Speech(const Character& character, const Npc& npc) : _character(character), _npc(npc) {}

    /// The NPC speaks.
    std::string Say(const LocalizedText& file, const std::string& key, const Arguments& arguments = {}) const;
    /// The character tells.
    std::string Tell(const LocalizedText& file, const std::string& key, const Arguments& arguments = {}) const;
    std::string Tell(const std::string& commonKey, const Arguments& arguments = {}) const {
        return Tell(LocalizedText(), commonKey, arguments);
    }

    /// Fills in the tags. An inmate goes by the nickname, as in the list of cellmates.
    std::string Fill(std::string text) const;

private:
    /// Closest first.
    std::vector<std::string> Relations() const;
    std::string Word(const LocalizedText& file, const std::string& key, const std::vector<std::string>& voices,
                     const Arguments& arguments) const;
    const Character& _character;
    const Npc& _npc;
};
