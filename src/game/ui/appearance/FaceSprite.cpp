#include "game/ui/appearance/FaceSprite.h"

#include "game/model/person/Person.h"
#include "game/ui/appearance/AppearanceState2D.h"

/// "face:age:female:race:look", which OptionFace.qml reads.
ui::Sprite FaceSprite(const Person& person) {
    const auto* look = dynamic_cast<const AppearanceState2D*>(person.AppearanceState().get());
    if (!look) return {};
    return "face:" + std::to_string(person.AgeInYears()) + (person.Gender == Genders::Female ? ":1:" : ":0:") +
           std::to_string(static_cast<int>(person.Race)) + ":" + look->Serialize();
}
