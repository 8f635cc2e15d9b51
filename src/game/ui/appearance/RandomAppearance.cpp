/*
 * Makes persons who exist for their look: copies of somebody, or samples drawn at random. The
 * overload without arguments draws age, gender and race and hands them to the other, which
 * replaces the person and the emotion selector together. Export runs one sampler over and over and
 * serializes each look before the next one replaces it.
 */
#include "game/ui/appearance/RandomAppearance.h"

#include "engine/Json.h"
#include "game/core/Choice.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/person/Person.h"

namespace appearance {

namespace {

// Draws from the values that reflection lists, so a value added to the enum takes part by itself.
template<class E> E AnyValue() { return Extensions::GetRandomElement(reflect::ValuesOf<E>()); }

struct SampledLook {
    FIELDS(SampledLook, Age, Race, Gender, Value)
    std::int32_t Age = 0;
    ::Race Race = ::Race::European;
    Genders Gender = Genders::Male;
    std::string Value;
};
struct SampledLooks {
    FIELDS(SampledLooks, Values)
    std::vector<SampledLook> Values;
};

} // namespace

// The look is cloned, not shared, so editing it leaves the source alone. A person without a look
// gives a clone without one.
std::shared_ptr<Person> CloneForAppearance(std::string id, const Person& person, bool isDummy) {
    auto clone = std::make_shared<Person>(std::move(id), person.BirthDate, 0);
    clone->LooksLikeId = person.Id;
    clone->Gender = person.Gender;
    clone->Race = person.Race;
    clone->CurrentOccupation = person.CurrentOccupation;
    if (person.AppearanceState()) clone->SetAppearanceState(person.AppearanceState()->Clone(isDummy));
    return clone;
}

void RandomAppearance::GenerateNewAppearance() {
    // Whole leaves out its upper bound: this gives 0 or 1, and the age below runs from 0 to 149.
    auto gender = static_cast<Genders>(engine::Single<engine::Random>().Whole(2));
    auto race = AnyValue<Race>();
    GenerateNewAppearance(engine::Single<engine::Random>().Whole(150), gender, race);
}

void RandomAppearance::GenerateNewAppearance(int age, Genders gender, Race race) {
    // The birth date is counted back from the current date, so the person has the wanted age
    // today.
    _person = std::make_shared<Person>("example", WorldDateModule::CurrentDate() - WorldDate::FromYears(age), 0);
    _person->Gender = gender;
    _person->Race = race;
    _person->SetAppearanceState(AppearanceGenerator().GenerateRandomAppearance(
        age, gender, race, {}, AppearanceGenerationOption::Default(), false));
    // Person and sampler share the selector, which lets ChangeIdleEmotion steer the face without
    // going through the person.
    _manualIdleEmotionSelector = std::make_shared<ManualIdleEmotionSelector>();
    _person->SetIdleEmotionSelector(_manualIdleEmotionSelector);
}

void RandomAppearance::ChangeIdleEmotion() { _manualIdleEmotionSelector->SetIdleEmotion(AnyValue<EmotionIdle>()); }

std::string RandomAppearance::Export(Genders gender) {
    SampledLooks looks;
    // The constructor already draws a look. It isn't exported, since the loop replaces it first.
    RandomAppearance sampler;
    for (int i = 0; i < 1500; ++i) {
        auto& random = engine::Single<engine::Random>();
        int age = gender == Genders::Male ? random.Whole(18, 100) : random.Whole(150);
        auto race = AnyValue<Race>();
        sampler.GenerateNewAppearance(age, gender, race);
        // The values are matched by position and must keep the order of the fields in SampledLook.
        looks.Values.push_back({age, race, gender, sampler._person->AppearanceState()->Serialize()});
    }
    return json::Write(looks, json::Form::Tagged);
}

} // namespace appearance
