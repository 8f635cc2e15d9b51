#pragma once

#include "game/model/looks/Emotions.h"

#include <memory>
#include <string>

class Person;

namespace appearance {

/// A person of their own for previews and editors: who they are, what they do and how they look, and nothing else.
std::shared_ptr<Person> CloneForAppearance(std::string id, const Person& person, bool isDummy);

/// Shows what looks the content gives: somebody at random, outside any life.
class RandomAppearance {
public:
    RandomAppearance() { GenerateNewAppearance(); }

    void GenerateNewAppearance();
    void GenerateNewAppearance(int age, Genders gender, Race race);
    void ChangeIdleEmotion();
    const std::shared_ptr<Person>& Sample() const { return _person; }

    /// 1500 looks of one gender with whom they belong to, as JSON text: men from 18 to 99, women of every age.
    static std::string Export(Genders gender);

private:
    std::shared_ptr<Person> _person;
    std::shared_ptr<ManualIdleEmotionSelector> _manualIdleEmotionSelector;
};

} // namespace appearance
