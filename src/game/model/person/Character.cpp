/*
 * Turns a person into the played character and holds the rules that belong to the player alone.
 * The constructor listens to the parameters and skills and passes their changes on as global
 * events. Other methods record the progress of stories and choose the face that answers a change
 * in a parameter.
 */
#include "game/model/person/Character.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/core/EventSystem.h"
#include "game/model/CommonSettings.h"
#include "game/model/looks/Emotions.h"

Character::Character(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth)
    : Person(std::move(id), birthDate, std::move(parameters), std::move(skills), dayOfBirth) {
    // The handler captures this object, and the subscription is kept in a member. Parameter
    // changes go out as an event and also through SendParameterChanged; skill changes go out as an
    // event alone.
    _parameters = Parameters->OnParamValueChanged.Subscribe([this](ParameterType type, float from, float to) {
        EventSystem::Send(Character_ParamValueChanged{type, from, to});
        SendParameterChanged(type, from, to);
    });
    _skills = Skills->OnParamValueChanged.Subscribe([](SkillType type, float from, float to) {
        EventSystem::Send(Character_SkillValueChanged{type, from, to});
    });
    SetIdleEmotionSelector(std::make_shared<CharacterIdleEmotionSelector>(NormalizedValueOf(ParameterType::Happiness)));
}

// Delegating first sets up the subscriptions on the person's own parameter and skill sets;
// TakeOver runs once that is done.
Character::Character(const Person& person)
    : Character(person.Id, person.BirthDate, person.Parameters, person.Skills, person.Birthday) {
    TakeOver(person);
}

// Either kind of occupation is enough to count as employed, and nobody below the configured
// adulthood age is jobless.
bool Character::IsJobless() const {
    return !CurrentOccupation && !CurrentPartTimeOccupations &&
           AgeInYears() >= SettingsProvider::Get<CommonSettings>().Adulthood();
}

Genders Character::PermissibleGender() const {
    // Drawn before the switch, so a random number is used up even when the answer turns out to be
    // fixed.
    Genders drawn = engine::Single<engine::Random>().Whole(2) == 1 ? Genders::Female : Genders::Male;
    switch (Sexuality) {
    case ::Sexuality::Homosexual:
        return Gender;
    case ::Sexuality::Straight:
        if (Gender == Genders::Male) return Genders::Female;
        if (Gender == Genders::Female) return Genders::Male;
        // Reached when the character's gender is neither male nor female, so there is no opposite
        // to return.
        return drawn;
    default:
        return drawn;
    }
}

void Character::SaveStoryState(const std::string& storyId, bool isStoryOver, std::optional<StoryType> type,
                               std::optional<StoryCategory> category, WorldDate date,
                               const std::vector<std::string>& selectedNpcIds) {
    StoryState* state = StoriesHistory.Find(storyId);
    // The date and the NPCs are written when the story is first seen, and later calls leave them
    // alone. Type and category change only when given, while the over flag is overwritten on every
    // call.
    if (!state) {
        state = &StoriesHistory[storyId];
        state->Date = date;
        state->NpcIds = selectedNpcIds;
    }
    if (type) state->StoryType = *type;
    if (category) state->StoryCategory = *category;
    state->IsStoryOver = isStoryOver;
}

// Ranges include both ends. A health change of -10 gives Sick and 30 gives Pleasure, while 3
// matches no range and leaves the face as it is. The other handled parameters fall back to a
// second emotion: karma gives Shame at -3 and Smile at 4.
void Character::ApplyEmotion(ParameterType type, float change) {
    auto in = [change](float from, float to) { return from <= change && change <= to; };
    switch (type) {
    case ParameterType::Looks:
        return ApplyEmotion(in(-20, -5) ? Emotion::Displeasure : Emotion::InLove);
    case ParameterType::Health:
        if (in(-100, -20)) return ApplyEmotion(Emotion::Crying);
        if (in(-19, -5)) return ApplyEmotion(Emotion::Sick);
        if (in(5, 19)) return ApplyEmotion(Emotion::Smile);
        if (in(20, 100)) return ApplyEmotion(Emotion::Pleasure);
        return;
    case ParameterType::Smarts:
        return ApplyEmotion(in(-20, -5) ? Emotion::Boring : Emotion::Curiosity);
    case ParameterType::Happiness:
        if (in(-20, -11)) return ApplyEmotion(Emotion::Angry);
        if (in(-10, -5)) return ApplyEmotion(Emotion::Sad);
        return ApplyEmotion(in(5, 10) ? Emotion::Smile : Emotion::Funny);
    case ParameterType::Stress:
        return ApplyEmotion(in(-20, -5) ? Emotion::Laugh : Emotion::Anxiety);
    case ParameterType::Karma:
        return ApplyEmotion(in(-5, -2) ? Emotion::Shame : Emotion::Smile);
    default:
        return;
    }
}

// Productivity changed by -8 looks Tired and by 8 Dreaming; types other than these two leave the
// face alone.
void Character::ApplyEmotion(CustomParameterType type, float change) {
    bool worse = -20 <= change && change <= -5;
    if (type == CustomParameterType::Productivity) ApplyEmotion(worse ? Emotion::Tired : Emotion::Dreaming);
    if (type == CustomParameterType::Popularity) ApplyEmotion(worse ? Emotion::Indignation : Emotion::Delight);
}
