/*
 * Makes a character with a fixed name, a happiness of 80 out of 100 and a generated look to fit
 * the age, gender and race asked for.
 */
#pragma once

#include "game/model/looks/Appearance.h"
#include "game/model/person/Character.h"

/// Whose face samples show.
inline std::shared_ptr<Character> Somebody(int age, Genders gender = Genders::Female, Race race = Race::Asian) {
    // Born before year zero: an age of 24 gives year -24.
    auto somebody = std::make_shared<Character>("me", WorldDate::FromYears(-age), nullptr, nullptr, 0);
    somebody->FirstName = gender == Genders::Female ? "Amélie" : "Hugo";
    somebody->LastName = "Nakamura";
    somebody->Gender = gender;
    somebody->Race = race;
    somebody->Parameters->Add(ParameterType::Happiness, std::make_shared<Parameter>(80.f, 0.f, 100.f));
    somebody->SetAppearanceState(AppearanceGenerator().GenerateCharacterAppearance(age, gender, race));
    return somebody;
}
