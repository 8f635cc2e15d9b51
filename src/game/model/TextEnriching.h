#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Animal;
class Character;
class Npc;
enum class Genders : std::int32_t;

/// What a text can tell about somebody who takes part in it. What is not answered stays in the text as it was written.
struct TagAnswers {
    bool Male = false;
    std::optional<std::string> FirstName, FullName, LastName, PrisonNickname;
    /// Asked only when a text wants to know.
    std::function<std::string()> Class, Breed;
};

/// Whoever a text can speak about.
class ITagHandler {
public:
    virtual ~ITagHandler() = default;
    virtual TagAnswers Answers() const = 0;
};

/// Texts are written once for everybody: "%Name:1% gave %Pron:1:3% keys to %Pron:0:2%."
///
///     %Name:1%              first name of the participant in place 1; also FirstName, FullName, LastName and
///                           PrisonNickname
///     %Pron:1:5%            he, him, his, his, himself by number 1 to 5; %Pron:1:5:Capital% gives Himself
///     %G:1:brother:sister%  the word for the participant's gender
///     %MrMs:1%              the title
///     %Class:1%             what an NPC is to the character
///     %Breed:4%             a dog's breed
///
/// Place 0 is the character, 1 to 3 are NPCs, animals begin at 4. Afterwards every sentence begins with a capital.
namespace TextEnriching {

inline constexpr std::size_t NpcPlaces = 3;

/// A place may be empty. At a tag that asks for somebody who is not there the work ends, and the text stays as it is.
std::string EnrichText(std::string text, const std::vector<const ITagHandler*>& participants);
std::string EnrichText(std::string text, const Character& character);
std::string EnrichText(std::string text, const Npc& npc);
std::string EnrichText(std::string text, const Character& character, const Npc& npc);
std::string EnrichText(std::string text, const Character& character, const std::vector<std::shared_ptr<Npc>>& npcs);
/// More than three NPCs push the animals back.
std::string EnrichText(std::string text, const Character& character, const std::vector<std::shared_ptr<Npc>>& npcs,
                       const std::vector<std::shared_ptr<Animal>>& animals);
std::string EnrichText(std::string text, const Animal& animal);
/// For somebody in place 1 of whom only the gender is known.
std::string EnrichText(std::string text, Genders gender);

} // namespace TextEnriching
