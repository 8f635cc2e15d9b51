/*
 * Builds and copies a person, derives answers from the stored fields and relays changes of face
 * and mood through the person's own signals. The appearance state and the idle emotion selector
 * each hold a callback that points back at the person. For that reason the setters detach the old
 * object before attaching the new one, and the destructor detaches both.
 */
#include "game/model/person/Person.h"

#include "game/core/SettingsProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/looks/Emotions.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/settings/AgeStageSettings.h"

#include <chrono>

Person::Person(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth)
    : IParametersOwner(std::move(id), std::move(parameters)),
      BirthDate(birthDate),
      Birthday(dayOfBirth),
      Skills(skills ? std::move(skills) : std::make_shared<::Parameters<SkillType>>()) {
    // The destructor and GetCurrentIdleEmotion use the selector without a null check, so one has
    // to exist from construction on.
    SetIdleEmotionSelector(std::make_shared<ConstantIdleEmotionSelector>(EmotionIdle::NeutralHappy));
}

// The selector is held by shared pointer and may outlive the person; a callback left in it would
// then call into a destroyed object.
Person::~Person() {
    if (_appearanceState) _appearanceState->AppearanceChanged = nullptr;
    _idleEmotionSelector->IdleEmotionChanged = nullptr;
}

// Id, birth date, birthday, parameters and skills are not copied, so they must come in through the
// constructor. Signal subscribers, the emotion selector, LooksLikeId and HairAgingCompleted stay
// behind as well. Diseases, occupations and locations are shared with the source, not duplicated.
void Person::TakeOver(const Person& person) {
    FirstName = person.FirstName;
    LastName = person.LastName;
    Nickname = person.Nickname;
    BirthLastName = person.BirthLastName;
    Gender = person.Gender;
    Sexuality = person.Sexuality;
    Race = person.Race;
    BirthLocation = person.BirthLocation;
    _currentLocation = person._currentLocation;
    // Goes through the setter so that this person gets a clone of its own; with a shared state,
    // one person's callback would overwrite the other's.
    SetAppearanceState(person._appearanceState);

    CurrentDiseases = person.CurrentDiseases;
    Infertile = person.Infertile;
    HaveDrivingLicense = person.HaveDrivingLicense;
    SubLocationType = person.SubLocationType;

    CurrentOccupation = person.CurrentOccupation;
    OccupationHistory = person.OccupationHistory;
    CrimeHistoryList = person.CrimeHistoryList;
    CheatingHistory = person.CheatingHistory;
    PrisonHistory = person.PrisonHistory;
}

WorldDate Person::Age() const { return WorldDateModule::CurrentDate() - BirthDate; }

AgeStage Person::GetAgeStage() const {
    return SettingsProvider::Get<AgeStageSettings>().GetAgeStageSetting(AgeInYears())._ageStage;
}

TagAnswers Person::Answers() const {
    // Filled by position, so the order must match the members of TagAnswers.
    return {Gender == Genders::Male, FirstName, FullName(), LastName, Nickname, {}, {}};
}

// An idle person has a null occupation, for which the cast gives null and the answer is false.
bool Person::IsPrisoner() const { return dynamic_cast<const Prison*>(CurrentOccupation.get()) != nullptr; }

ZodiacSign Person::Zodiac() const {
    using namespace std::chrono;
    // Birthday counts from zero: 0 is 1 January, 31 is 1 February and 59 is 1 March, as February
    // has 28 days here.
    year_month_day day = sys_days(2001y / 1 / 1) + days(Birthday); // any common year
    return SettingsProvider::Get<ZodiacSettings>().CalculateSign(static_cast<int>(static_cast<unsigned>(day.month())),
                                                                 static_cast<int>(static_cast<unsigned>(day.day())));
}

bool Person::MyConnect(const Person& other) const {
    switch (Sexuality) {
    case ::Sexuality::Straight:
        return other.Gender != Gender;
    case ::Sexuality::Homosexual:
        return other.Gender == Gender;
    case ::Sexuality::Bisexual:
        return true;
    }
    return false;
}

// ---------------------------------------------------------------- the face

void Person::SetAppearanceState(const std::shared_ptr<IAppearanceState>& state) {
    if (_appearanceState) _appearanceState->AppearanceChanged = nullptr;
    // Passing null removes the face and returns below without sending AppearanceChanged.
    _appearanceState = state ? state->Clone(false) : nullptr;
    if (!_appearanceState) return;
    _appearanceState->AppearanceChanged = [this] { AppearanceChanged(); };
    AppearanceChanged();
}

void Person::SetIdleEmotionSelector(std::shared_ptr<IPersonIdleEmotionSelector> selector) {
    if (_idleEmotionSelector) _idleEmotionSelector->IdleEmotionChanged = nullptr;
    _idleEmotionSelector = std::move(selector);
    // The selector must not be null. Swapping it does not itself send EmotionIdleChanged;
    // listeners hear of the next change the selector reports.
    _idleEmotionSelector->IdleEmotionChanged = [this](EmotionIdle emotion) { EmotionIdleChanged(emotion); };
}

EmotionIdle Person::GetCurrentIdleEmotion() const { return _idleEmotionSelector->GetCurrentIdleEmotion(); }

void Person::SendParameterChanged(ParameterType type, float from, float to) {
    // The mood is checked before the signal goes out, so listeners of ParameterChanged run after
    // that check. Selectors of other kinds are left alone.
    if (auto* mood = dynamic_cast<ParameterIdleEmotionSelector*>(_idleEmotionSelector.get()))
        mood->CheckIdleEmotionChanged();
    ParameterChanged(type, from, to);
}

std::function<std::optional<float>()> Person::NormalizedValueOf(ParameterType type) const {
    // Captures the shared parameter set and not the person, so the function stays valid after the
    // person is gone. It reads the value anew on each call and gives nothing if the parameter is
    // absent.
    return [parameters = Parameters, type]() -> std::optional<float> {
        const Parameter* parameter = parameters->Get(type);
        return parameter ? std::optional(parameter->NormalizedValue()) : std::nullopt;
    };
}

bool IsAdult(const Person& person) { return person.AgeInYears() >= AdultAge; }
