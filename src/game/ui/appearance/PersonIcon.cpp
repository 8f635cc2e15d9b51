/*
 * Ties a portrait to a person: Initialize subscribes to the person's signals and to the frame
 * loop, and the handlers copy the person's data into the control and pass emotions on to the
 * animated face. After each of them Mood is read back from that face. The handlers use the person
 * and the face unchecked, so they may run only while both are set.
 */
#include "game/ui/appearance/PersonIcon.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "game/model/person/Person.h"

PersonIcon::~PersonIcon() { ReleaseResources(); }

void PersonIcon::Initialize(std::shared_ptr<Person> person) {
    Alpha = person ? 1 : 0;
    if (!person) return;
    // The parameter holds its own reference, so the same person can be passed again and survives
    // this release.
    ReleaseResources();
    _person = std::move(person);
    _animatedFace = IAppearanceGO::Create();
    _subscriptions = {
        _person->AppearanceChanged.Subscribe([this] { OnPersonAppearanceChanged(); }),
        _person->EmotionApplied.Subscribe([this](Emotion emotion) { OnEmotionApplied(emotion); }),
        _person->EmotionListApplied.Subscribe(
            [this](const std::vector<Emotion>& emotions, bool loop) { OnEmotionApplied(emotions, loop); }),
        _person->EmotionIdleChanged.Subscribe([this](EmotionIdle emotion) { OnIdleEmotionChanged(emotion); }),
        engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { Advance(); })};
    Live = true;
    // The signals tell only of later changes, so the first look is filled in by hand, once the
    // face exists.
    OnPersonAppearanceChanged();
    if (OnInitialized) OnInitialized(_person);
}

void PersonIcon::ReleaseResources() {
    // Subscriptions go first, because their callbacks dereference both pointers that are reset
    // below.
    _subscriptions.clear();
    _person.reset();
    _animatedFace.reset();
}

void PersonIcon::OnPersonAppearanceChanged() {
    const Person& person = *_person;
    Look = PortraitText(person);
    Age = person.AgeInYears();
    Female = person.Gender == Genders::Female;
    Race = static_cast<int>(person.Race);
    InPrison = person.IsPrisoner();

    _animatedFace->Setup(person);
    // Faces shown together don't breathe in step.
    _animatedFace->ApplyIdleAnimation(person.GetCurrentIdleEmotion(), engine::Single<engine::Random>().Real());
    Mood = _animatedFace->Playing();
}

void PersonIcon::OnEmotionApplied(Emotion emotion) {
    _animatedFace->ApplyEmotion(emotion);
    Mood = _animatedFace->Playing();
}

void PersonIcon::OnEmotionApplied(const std::vector<Emotion>& emotions, bool loop) {
    _animatedFace->ApplyEmotion(emotions, loop);
    Mood = _animatedFace->Playing();
}

void PersonIcon::OnIdleEmotionChanged(EmotionIdle emotion) {
    _animatedFace->ApplyIdleAnimation(emotion, 0);
    Mood = _animatedFace->Playing();
}

void PersonIcon::Advance() {
    _animatedFace->Advance(engine::Single<engine::Clock>().Delta());
    Mood = _animatedFace->Playing();
    Age = _person->AgeInYears(); // hair greys from year to year
    // Prison is polled. The handler stores the new value in InPrison, so the face is set up once
    // for each change and not every frame.
    if (InPrison != _person->IsPrisoner()) OnPersonAppearanceChanged();
}
