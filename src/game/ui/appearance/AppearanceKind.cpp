// The first game draws its people, the second one models them. Here, and only here, the kind is chosen.

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/AnimatedFace.h"
#include "game/ui/appearance/Appearance2DGenerator.h"
#include "game/ui/appearance3d/Appearance3DGenerator.h"
#include "game/ui/appearance3d/Face3D.h"
#include "game/ui/appearance3d/HeadModel.h"
#include "game/ui/facade/Application.h"

namespace {

// Fits AnimatedFace to the common interface. Only Setup does work of its own, turning the person
// into a FaceOwner; the rest is handed on.
class DrawnFace : public IAppearanceGO {
public:
    void Setup(const Person& person) override {
        FaceOwner owner{person.AgeInYears(), person.Gender, person.Race, person.IsPrisoner(), {}};
        // The cast gives null for a person without a look and also for a look of another kind;
        // `owner.Look` then stays empty.
        if (auto* look = dynamic_cast<const AppearanceState2D*>(person.AppearanceState().get()))
            owner.Look = look->CurrentSet();
        // Starts from a fresh face, so that nothing of an earlier person's emotion carries over
        // when Setup is called again.
        _face = {};
        _face.Setup(owner);
    }
    void ApplyEmotion(Emotion emotion) override { _face.ApplyEmotion(emotion); }
    void ApplyEmotion(const std::vector<Emotion>& emotions, bool loop) override { _face.ApplyEmotion(emotions, loop); }
    void ApplyIdleAnimation(EmotionIdle emotion, float offset) override { _face.ApplyIdleAnimation(emotion, offset); }
    void Advance(double seconds) override { _face.Advance(seconds); }
    const std::string& Playing() const override { return _face.Playing(); }

private:
    AnimatedFace _face;
};

} // namespace

bool ShowsHeads() { return Vitora::Application::Part() == PartVT::VT2; }

// Regenerated casts the result to Appearance2DGenerator without a check, so the drawn branch has
// to keep returning that class.
IAppearanceGenerator& AppearanceGenerator() {
    if (ShowsHeads()) return engine::Single<Appearance3DGenerator>();
    return engine::Single<Appearance2DGenerator>();
}

// Has to agree with AppearanceStateCreator::Create: a DrawnFace would find no look in a modelled
// state.
std::unique_ptr<IAppearanceGO> IAppearanceGO::Create() {
    if (ShowsHeads()) return std::make_unique<Face3D>();
    return std::make_unique<DrawnFace>();
}

std::string PortraitText(const Person& person) {
    // Decided by the look that the person has, not by ShowsHeads.
    if (const auto* head = Appearance3DState::Of(person)) return heads::PictureText(*head, person);
    // The look itself, not its cached text, which is written only after everybody has heard of a change.
    return person.AppearanceState() ? person.AppearanceState()->Serialize() : std::string();
}

namespace AppearanceStateCreator {

std::shared_ptr<IAppearanceState> Create() {
    if (ShowsHeads()) return std::make_shared<Appearance3DState>();
    return std::make_shared<AppearanceState2D>();
}

// For a drawn look, empty text is no error and leaves the new state empty, while text that can't
// be parsed throws json::Error.
std::shared_ptr<IAppearanceState> Create(const std::string& jsonState) {
    auto state = Create();
    state->Deserialize(jsonState);
    return state;
}

// Only json::Error leads to a new look; other exceptions pass through. The new one is made without
// existing looks to differ from.
std::shared_ptr<IAppearanceState> Restore(const std::string& jsonState, const AppearanceOwner& person, int age) {
    try {
        return Create(jsonState);
    } catch (const json::Error& error) {
        engine::LogError(std::string("A look could not be read, a new one takes its place: ") + error.what());
        return AppearanceGenerator().GenerateRandomAppearance(age, person.Gender, person.Race, {},
                                                              AppearanceGenerationOption::Default(), false);
    }
}

} // namespace AppearanceStateCreator
