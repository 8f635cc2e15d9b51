/*
 * Turns a person's look into the meshes, colours and weights of a head, and clips into poses of
 * it. `Visualize` collects these slot by slot, then lets age and the hiding rules change the
 * result. A look can also travel as text: `PictureText` writes it, and `FromPictureText` rebuilds
 * the slots and hands them to `Visualize`. Poses are separate from the model: they come from the
 * clips of the book, and `CrossFade` mixes two of them.
 */
#include "game/ui/appearance3d/HeadModel.h"

#include "game/model/person/Person.h"
#include "game/ui/appearance/AnimatedFace.h"

#include <cmath>
#include <sstream>

namespace heads {

namespace {

constexpr std::string_view PictureMark = "head ";

void AppearanceSlotMeshVisualizer(HeadModel& head, const AppearanceSlotState& state) {
    // A slot without a mesh gets no entry at all, because the hiding rules below ask only whether
    // an entry exists.
    if (const std::string& mesh = state.Variant()._mesh; !mesh.empty()) head.Meshes[state.Slot()] = mesh;
}

void AppearanceSlotColorVisualizer(HeadModel& head, const AppearanceSlotState& state) {
    const auto& materials = state.Variant()._materialSettings;
    if (materials.empty()) return;
    auto own = state.TryGetColor(0);
    // A slot without a colour of its own takes the first that its first material lists. That list
    // must not be empty, or `at` throws.
    head.Colors[state.Slot()] = own ? *own : materials[0].AllColors().at(0);
}

void FaceSlotMaterialTextureVisualizer(HeadModel& head, const AppearanceSlotState& state) {
    if (const std::string& texture = state.Variant()._texture; !texture.empty()) head.Textures[state.Slot()] = texture;
}

void FaceSlotShapeVisualizer(HeadModel& head, const AppearanceSlotState& state) {
    for (const auto& shape : state.Variant()._faceShapes) head.Weights[shape._parameter] = shape._value;
}

void Face3DAgeVisualizer(HeadModel& head, int age, Genders gender) {
    const HeadBook& book = HeadBook::Current();
    head.WrinklesWeight = book._wrinklesByAge.At(age);
    head.WrinklesAlpha = book._wrinklesColorAlphaByAge.At(age);
    // These assignments replace any weight that a face slot has set for the same shape, so this
    // has to run after the slots.
    for (const auto& [shape, curve] : book._faceShapesWeightCurvesByAge) head.Weights[shape] = curve.At(age);
    if (gender == Genders::Male) head.Weights[FaceShapeParameter::ScullFormGender] = book.Manhood.At(age);
}

void HairUnderHatHider(HeadModel& head) {
    // The hair stays in the model and is only pressed down, so both meshes must be present for it
    // to matter.
    if (head.Meshes.contains(AppearanceSlot::HairCuts) && head.Meshes.contains(AppearanceSlot::Hat)) head.HatsOn = 100;
}

void MustachesHider(HeadModel& head) {
    auto beard = head.Meshes.find(AppearanceSlot::Beard);
    // The beard is compared by the name of its mesh, so the names listed in the book must match
    // those of the variants exactly.
    if (beard != head.Meshes.end() && std::ranges::count(HeadBook::Current()._combinedFaceHairMeshes, beard->second))
        head.Meshes.erase(AppearanceSlot::Mustaches);
}

/// The same on every machine, and all life long.
Color JumperOf(const Person& person) {
    const HeadBook& book = HeadBook::Current();
    if (person.IsPrisoner()) return book.PrisonJumper;
    std::size_t sum = 0;
    for (char letter : person.LooksLikeId.empty() ? person.Id : person.LooksLikeId)
        sum += static_cast<unsigned char>(letter);
    // The sum of the letters picks the jumper. An id of "ab" gives 97 + 98 = 195, which with 10
    // jumpers is number 5. Adding a jumper to the book or reordering them changes what people
    // wear, and an empty list would divide by zero.
    return book.Jumpers.at(sum % book.Jumpers.size());
}

const HeadClip& ClipOf(const std::string& name) {
    const auto& clips = HeadBook::Current().Clips;
    auto found = clips.find(name);
    // The fallback clip has to be in the book, or `at` throws for every unknown name.
    return found == clips.end() ? clips.at("18_IdleNeutralHappy") : found->second;
}

HeadPose PoseOf(const HeadClip& clip, appearance::FacePose face) {
    const MouthShape& mouth = HeadBook::Current().Mouths.at(face.Mouth);
    constexpr float Aside = 12; // nobody stares
    return {std::move(face), mouth, Aside + clip.Turn, clip.Nod, clip.Tilt};
}

} // namespace

HeadNumbers HeadModel::Numbers() const {
    const HeadBook& book = HeadBook::Current();
    HeadNumbers numbers = book.Numbers;
    // Each weight adds its share of a blend shape to the basic proportions: at weight 50 a Jaw
    // change of 0.2 adds 0.1. Shapes add up, so their order does not matter beyond rounding.
    // Weights without a shape in the book are passed over.
    for (const auto& [parameter, weight] : Weights) {
        auto shape = book.BlendShapes.find(parameter);
        if (shape == book.BlendShapes.end()) continue;
        HeadNumbers change = shape->second;
        static_cast<const reflect::RecordType&>(reflect::TypeOf<HeadNumbers>())
            .Each(&numbers, [&, share = weight / 100](const reflect::Field& field, void* number) {
                *static_cast<float*>(number) += share * *static_cast<float*>(field.Place(&change));
            });
    }
    return numbers;
}

HeadModel Visualize(const Appearance3DState& look, int age, Genders gender, const Color& jumper) {
    HeadModel head;
    head.Jumper = jumper;
    for (const AppearanceSlotSettingsPack& pack : AppearanceSettingsPack::Current().SettingsPack()) {
        const AppearanceSlotState plain(pack._slot), *worn = look.TryGetSlotState(pack._slot);
        for (auto step : {AppearanceSlotMeshVisualizer, AppearanceSlotColorVisualizer,
                          FaceSlotMaterialTextureVisualizer, FaceSlotShapeVisualizer})
            step(head, worn ? *worn : plain);
    }
    // Both hiding rules read the meshes, so they come after all slots have been filled in.
    Face3DAgeVisualizer(head, age, gender);
    HairUnderHatHider(head);
    MustachesHider(head);
    return head;
}

// ---------------------------------------------------------------- the way to the window

std::string PictureText(const Appearance3DState& look, const Person& wearer) {
    // The text is the mark, the jumper, and then three words for each slot: number, variant index
    // and colour. "-" stands in for a missing colour, so that the reader's count of three stays in
    // step. Colour texts must therefore hold no spaces.
    std::string text = std::string(PictureMark) + JumperOf(wearer).ToText();
    for (const auto& [slot, state] : look.AllStates()) {
        auto color = state.TryGetColor(0);
        text += ' ' + std::to_string(static_cast<int>(slot)) + ' ' + std::to_string(state.Index()) + ' ' +
                (color ? color->ToText() : "-");
    }
    return text;
}

bool IsPictureText(std::string_view text) { return text.starts_with(PictureMark); }

HeadModel FromPictureText(std::string_view text, int age, Genders gender) {
    // The text must have passed `IsPictureText`, since the mark is cut off without a look at it.
    std::istringstream words{std::string(text.substr(PictureMark.size()))};
    std::string jumper, color;
    words >> jumper;
    Appearance3DState look;
    // Reading stops at the first slot that is not complete. Slots travel as the numbers of the
    // enum, so writer and reader must number AppearanceSlot alike.
    for (int slot = 0, index = 0; words >> slot >> index >> color;) {
        AppearanceSlotState state(static_cast<AppearanceSlot>(slot), index);
        if (auto own = Color::FromText(color)) state.SetColor(0, *own);
        look.SetSlotState(std::move(state));
    }
    return Visualize(look, age, gender, Color::FromText(jumper).value_or(Color{}));
}

// ---------------------------------------------------------------- poses

HeadPose StillPose(const std::string& name) {
    const HeadClip& clip = ClipOf(name);
    return PoseOf(clip, appearance::LookBook::Current().Clip(clip.Face).Pose);
}

HeadPose LivingPose(const std::string& name, double seconds, double lifetime, unsigned rhythm) {
    const HeadClip& clip = ClipOf(name);
    HeadPose pose = PoseOf(clip, appearance::PoseAt(appearance::LookBook::Current().Clip(clip.Face), seconds, rhythm));
    // The sine swings the head 7 degrees to either side, once in about 14 seconds. It runs on
    // `lifetime` and not on `seconds`, so a clip starting over does not make it jump. `rhythm`
    // shifts the phase, so that heads side by side do not turn together.
    pose.Turn += 7 * static_cast<float>(std::sin(lifetime * 0.45 + rhythm % 64));
    pose.Tilt += 1.6f * pose.Face.Lean;
    pose.Nod += 1.2f * pose.Face.Lift;
    pose.Lift = -0.012f * pose.Face.Lift;
    return pose;
}

// `to` is a copy that is changed and returned. A share of 0 gives the numbers of `from` and 1
// those of `to`; a Turn from 12 to 20 is 14 at 0.25. A number added to the pose or the mouth must
// be listed here, or it jumps at the start of the fade.
HeadPose CrossFade(const HeadPose& from, HeadPose to, float share) {
    auto fade = [share](float first, float& second) { second = std::lerp(first, second, share); };
    for (auto number : {&HeadPose::Turn, &HeadPose::Nod, &HeadPose::Tilt, &HeadPose::Lift})
        fade(from.*number, to.*number);
    using M = MouthShape;
    for (auto number : {&M::Width, &M::Bend, &M::Open, &M::Round, &M::Smirk, &M::Wave, &M::Teeth})
        fade(from.Mouth.*number, to.Mouth.*number);
    for (auto brow : {&appearance::FacePose::Left, &appearance::FacePose::Right}) {
        fade((from.Face.*brow).Lift, (to.Face.*brow).Lift);
        fade((from.Face.*brow).Turn, (to.Face.*brow).Turn);
    }
    fade(from.Face.Lid, to.Face.Lid);
    return to;
}

} // namespace heads
