/*
 * Packs a person into one line of text from which a still face can be drawn.
 */
#include "game/ui/appearance/FaceSprite.h"

#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceGO.h"

/// "face:age:female:race:look", which OptionFace.qml reads.
ui::Sprite FaceSprite(const Person& person) {
    if (!person.AppearanceState()) return {};
    // A woman of 30 whose race has the value 2 gives "face:30:1:2:" and then the portrait text.
    return "face:" + std::to_string(person.AgeInYears()) + (person.Gender == Genders::Female ? ":1:" : ":0:") +
           std::to_string(static_cast<int>(person.Race)) + ":" + PortraitText(person);
}
