/*
 * Turns a person's look into a layered picture and moves it through time. Drawer builds the
 * picture once, in Setup: it gathers the worn parts, lets them change one another, then makes
 * coloured layers and sorts them. PoseAt computes a pose from a clip and a time alone and keeps no
 * state. AnimatedFace holds the clip's name, its time and the list of emotions; Advance moves the
 * time on and Complete picks what follows. Setup belongs before Play, because the age stage it
 * stores selects the clip.
 */
#include "game/ui/appearance/AnimatedFace.h"

#include "game/model/looks/Appearance.h"

#include <algorithm>
#include <cmath>

using Part = AppearancePartType;

namespace appearance {

namespace {

// The place in this list is the sorting key of a layer. An attachment that is not listed gets the
// key 22, one past "Hat", and so lies in front of everything.
const char* const BackToFront[] = {"BackHair", "Clothes",   "Neck",     "Collar",   "Scarf",   "Ears",
                                   "Earrings", "Head",      "Wrinkles", "Freckles", "Glitter", "Tattoo",
                                   "Scar",     "Eyes",      "Brows",    "Nose",     "Beard",   "Mouth",
                                   "Piercing", "FrontHair", "Glasses",  "Hat"};

/// A part as it is worn: its group and the variant shown.
struct Worn {
    const AppearanceGroup* Group;
    const SkeletonSlotList* Variant;
};

// Keeps references to the person and the look book, so it must not outlive the call that made it.
class Drawer {
public:
    explicit Drawer(const FaceOwner& person)
        : _person(person),
          _book(LookBook::Current()),
          _stage(AppearanceStageOf(person.Age)),
          _body(_book.Faces().Nearest(_stage, person.Gender, person.Race)),
          _accessories(_book.Accessories().Nearest(_stage, person.Gender)) {}

    // Collects parts, fills gaps, applies overrides, and only then reads the shape of the head and
    // adds layers. Each step works on the variants that the step before has settled.
    FacePicture Draw() {
        std::vector<Worn> worn;
        for (const auto& [type, index] : _person.Look.AppearanceParts())
            if (Shows(type))
                if (const AppearanceGroup* group = Find(type)) worn.push_back({group, &group->Variant(index)});
        // A look that says nothing, as that of an empty profile, still belongs to somebody with a face.
        if (!_person.Look.TryGetAppearancePart(Part::Face))
            for (const AppearanceGroup& group : _body.AllGroups())
                if (!Wears(worn, group.AppearancePartType)) worn.push_back({&group, &group.Variant(0)});

        // Has to come before the head and the layers are read, for an override may swap the
        // variant that supplies either.
        ApplyOverrides(worn);
        FacePicture picture;
        std::string form;
        for (const Worn& part : worn)
            for (const SkeletonSlot& slot : part.Variant->Slots)
                if (slot.Attachment == "Head") form = slot.Region;
        picture.Head = HeadAtAge(form);
        for (const Worn& part : worn) AddLayers(picture, worn, *part.Variant);
        // Wrinkles of the age are added only if no worn part has brought its own.
        if (std::string wrinkles = _book.Wrinkles(_stage, form); !wrinkles.empty() && !Has(picture, "Wrinkles"))
            picture.Layers.push_back({"Wrinkles", wrinkles, ColorOf(ColorGroupType::Skin), {}, {1, 1}});
        // The sort is stable, so layers with the same key stay in the order in which they were
        // added.
        std::ranges::stable_sort(picture.Layers, {}, [](const FaceLayer& layer) {
            return std::ranges::find(BackToFront, layer.Attachment) - std::begin(BackToFront);
        });
        return picture;
    }

private:
    /// Childhood is long: its head begins close to a baby's and ends close to a teenager's.
    HeadShape HeadAtAge(const std::string& form) const {
        HeadShape head = _book.Head(_stage, _person.Gender, form);
        if (_stage != AgeStage::Child) return head;
        constexpr float Typical = 7, Reach = 5; // years
        // At 10 years `away` is 3 / 5 = 0.6, so each size moves 60 % of the way to the teenager's;
        // at 5 it is -0.4, which means 40 % towards the baby's. From five years away on the share
        // stays at 1.
        const float away = (static_cast<float>(_person.Age) - Typical) / Reach, share = std::min(std::abs(away), 1.f);
        const HeadShape other = _book.Head(away < 0 ? AgeStage::Baby : AgeStage::Teenager, _person.Gender, form);
        using H = HeadShape;
        for (float H::*size :
             {&H::HalfWidth, &H::Crown, &H::Middle, &H::Chin, &H::Jaw, &H::Neck, &H::EyeX, &H::EyeY, &H::EyeWidth,
              &H::EyeHeight, &H::BrowWidth, &H::NoseY, &H::Cheeks, &H::CheekWidth, &H::CheekHeight})
            head.*size = std::lerp(head.*size, other.*size, share);
        // Shoulders are not blended but switched, once the head is more than halfway to the other
        // stage.
        if (share > 0.5f) head.Shoulders = other.Shoulders;
        return head;
    }

    // Both kinds of hair count as one here, so somebody with prisoner hair is not given ordinary
    // hair as well when gaps are filled.
    static bool Wears(const std::vector<Worn>& worn, Part type) {
        auto isHair = [](Part part) { return part == Part::Hair || part == Part::PrisonerHair; };
        return std::ranges::any_of(worn, [&](const Worn& part) {
            Part own = part.Group->AppearancePartType;
            return own == type || (isHair(own) && isHair(type));
        });
    }

    /// Who has been in prison keeps both kinds of hair in their look; only one is on the head.
    bool Shows(Part type) const {
        // With both kinds in the look, prison shows the prisoner hair and freedom the ordinary
        // one. With only one of them, that one is shown in either place, so nobody goes bald for
        // lack of the other.
        const AppearanceSet& look = _person.Look;
        if (type == Part::PrisonerHat) return _person.InPrison;
        if (type == Part::Hair) return !_person.InPrison || !look.TryGetAppearancePart(Part::PrisonerHair);
        if (type == Part::PrisonerHair) return _person.InPrison || !look.TryGetAppearancePart(Part::Hair);
        return true;
    }

    // Gives null when the settings have no such group; Draw then leaves the part out.
    const AppearanceGroup* Find(Part type) const {
        std::string name = reflect::NameOf(type);
        return IsAccessory(type) ? _accessories.Find(name) : _body.Find(name);
    }

    void ApplyOverrides(std::vector<Worn>& worn) const {
        // Goes in the order of wearing, and a part's overrides are read from the variant it has by
        // then. An override on an earlier part can thus decide which overrides a later part
        // brings.
        for (std::size_t i = 0; i < worn.size(); ++i)
            for (const Override& override : worn[i].Variant->Overrides) {
                if (override.GroupName.empty() || override.Gender != _person.Gender) continue;
                for (Worn& other : worn)
                    if (other.Group->Name == override.GroupName)
                        other.Variant = &other.Group->Variant(override.ElementIndex);
            }
    }

    void AddLayers(FacePicture& picture, const std::vector<Worn>& worn, const SkeletonSlotList& variant) const {
        Vector2 offset;
        float scale = 1;
        // The first change whose region is shown by some worn part wins, and its offset and scale
        // then hold for all slots of this variant.
        for (const DependentChanges& change : variant.DependentChanges)
            if (IsShown(worn, change.RegionName)) {
                offset = change.Offset;
                scale = change.Scale;
                break;
            }
        for (const SkeletonSlot& slot : variant.Slots) {
            // A slot without a region draws nothing and also leaves alone a layer that another
            // part has put on the same attachment.
            if (slot.Region.empty()) continue;
            // One layer per attachment: the part added later replaces the earlier one.
            std::erase_if(picture.Layers, [&](const FaceLayer& layer) { return layer.Attachment == slot.Attachment; });
            picture.Layers.push_back(
                {slot.Attachment,
                 slot.Region,
                 IsUniform(slot) ? UniformColor() : ColorOf(slot.ColorGroupType),
                 {offset.X + slot.Offset.X, offset.Y + slot.Offset.Y},
                 {scale * slot.Scale * slot.OriginScale.X, scale * slot.Scale * slot.OriginScale.Y}});
        }
    }

    static bool IsShown(const std::vector<Worn>& worn, const std::string& region) {
        return std::ranges::any_of(worn, [&](const Worn& part) {
            return std::ranges::find(part.Variant->Slots, region, &SkeletonSlot::Region) != part.Variant->Slots.end();
        });
    }
    static bool Has(const FacePicture& picture, const std::string& attachment) {
        return std::ranges::find(picture.Layers, attachment, &FaceLayer::Attachment) != picture.Layers.end();
    }

    /// Prison dyes whatever one wears; the look itself does not change.
    bool IsUniform(const SkeletonSlot& slot) const {
        return _person.InPrison && (slot.Attachment == "Clothes" || slot.Attachment == "Collar");
    }
    Color UniformColor() const {
        return _book.Colors().Get(ColorGroupType::Hat, _person.Race, {ColorGroupTag::Prisoner}).at(0);
    }

    Color ColorOf(ColorGroupType type) const {
        const AppearanceColorSettings& colors = _book.Colors();
        bool hair = type == ColorGroupType::Hair || type == ColorGroupType::Beard;
        std::optional<Color> own = _person.Look.TryGetColor(type);
        // The fallback takes the first colour and not a random one, so the same look is drawn
        // alike each time.
        if (!own) { // the first that suits them; somebody of a kind that nobody foresaw takes the first of all
            auto offered =
                hair ? colors.Get(type, _person.Race, {ColorGroupTag::Natural}) : colors.Get(type, _person.Race);
            own = offered.empty() ? colors.Get(type, 0).at(0) : offered.front();
        }
        return hair ? Greyed(*own, type) : *own;
    }

    /// Natural hair turns grey from 45 and is white by 80; dyed hair stays. The look itself does not change.
    Color Greyed(const Color& color, ColorGroupType type) const {
        if (_person.Age <= 45) return color;
        // A colour counts as natural if it is so for any race, not just for the person's own.
        bool natural = false;
        for (Race race : reflect::ValuesOf<Race>())
            for (const Color& own : _book.Colors().Get(type, race, {ColorGroupTag::Natural}))
                natural |= LooksSame(own, color);
        if (!natural) return color;
        auto years = static_cast<float>(_person.Age);
        const Color grey = *Color::FromText("#A6A3A3"), white = *Color::FromText("#E4E1DF");
        // At 56 the first mix is 11 / 22, halfway to grey, and the second is still 0. At 71 the
        // hair is fully grey and 9 / 18, halfway, to white. Between 62 and 67 both mixes are under
        // way.
        return Mix(Mix(color, grey, std::clamp((years - 45) / 22, 0.f, 1.f)), white,
                   std::clamp((years - 62) / 18, 0.f, 1.f));
    }

    const FaceOwner& _person;
    const LookBook& _book;
    AgeStage _stage;
    const AppearanceSettings& _body;
    const AccessorySettings& _accessories;
};

/// A steady stream of numbers in [0, 1) from a place in time; the same for the same face.
double Scatter(unsigned seed, unsigned step) {
    // Unsigned numbers wrap around by definition, which the mixing counts on. The + 1 keeps seed 0
    // at step 0 from giving plain zero.
    unsigned mixed = seed * 2654435761u ^ (step + 1) * 2246822519u;
    mixed ^= mixed >> 15;
    mixed *= 2246822519u;
    mixed ^= mixed >> 13;
    // Dividing by 2 to the power of 32 keeps even the largest value below 1.
    return mixed / 4294967296.0;
}

float BlinkAt(double seconds, unsigned seed) {
    constexpr double Window = 4, Length = 0.16;
    auto window = static_cast<unsigned>(seconds / Window);
    // One blink in each window of 4 seconds. It starts within the first 3, so its 0.16 seconds end
    // before the window does and no blink is cut off.
    double start = window * Window + Scatter(seed, window) * (Window - 1);
    double into = seconds - start;
    // The lid closes and opens in a straight line: 0 at the start, 1 after 0.08 seconds, 0 again
    // after 0.16.
    return into < 0 || into > Length ? 0 : static_cast<float>(1 - std::abs(2 * into / Length - 1));
}

} // namespace

FacePicture Draw(const FaceOwner& person) { return Drawer(person).Draw(); }

FacePose PoseAt(const FaceClip& clip, double seconds, unsigned blinks) {
    FacePose pose = clip.Pose;
    auto wave = [seconds](double perSecond) { return static_cast<float>(std::sin(seconds * perSecond * 2 * M_PI)); };
    // Slow breath, one cycle in 4 seconds, shifted by the face's own number. "bounce" and "nod"
    // replace it, while motions that only lean keep it.
    pose.Lift = 0.8f * static_cast<float>(std::sin((seconds / 4 + Scatter(blinks, 0)) * 2 * M_PI));
    if (clip.Motion == "bounce") pose.Lift = -2.6f * std::abs(wave(1.5));
    // The factor exp(-seconds) lets the nod die away: after 3 seconds about 5 % of it is left.
    // "shake" fades in the same way.
    if (clip.Motion == "nod") pose.Lift = 2.2f * wave(1.1) * static_cast<float>(std::exp(-seconds));
    if (clip.Motion == "tremble") pose.Lean = 0.9f * wave(7);
    if (clip.Motion == "shake") pose.Lean = 2.4f * wave(1.6) * static_cast<float>(std::exp(-seconds));
    if (clip.Motion == "sway") pose.Lean = 2.2f * wave(0.4);
    // The larger value wins, so a blink never opens eyes that the clip holds closed.
    pose.Lid = std::max(pose.Lid, BlinkAt(seconds, blinks));
    if (!pose.Extra.empty()) {
        // Runs from 0 to 1 every 1.2 seconds. At 1.8 seconds it is 0.5, so a tear has drifted by 3
        // of its 6 and later jumps back to 0.
        auto cycle = static_cast<float>(std::fmod(seconds, 1.2) / 1.2);
        if (pose.Extra == "tears" || pose.Extra == "tear" || pose.Extra == "sweat") pose.Drift = {0, 6 * cycle};
        if (pose.Extra == "hearts" || pose.Extra == "zzz" || pose.Extra == "stars")
            pose.Drift = {0, -3 * std::abs(wave(0.6))};
    }
    return pose;
}

} // namespace appearance

using appearance::LookBook;

// Drops the waiting emotions but not the clip in progress; the new age stage counts from the next
// Play on.
void AnimatedFace::Setup(const FaceOwner& person) {
    _emotions.clear();
    _emotionLoop = false;
    _ageStage = AppearanceStageOf(person.Age);
    _picture = appearance::Draw(person);
}

void AnimatedFace::Play(AnimationType animationType, float offset, bool) {
    _playing = LookBook::Current().ClipName(animationType, _ageStage);
    _length = static_cast<double>(LookBook::Current().Clip(_playing).Seconds);
    // The offset is a share of the clip: 0.25 of a 4 second clip starts it at second 1.
    _time = static_cast<double>(offset) * _length;
}

void AnimatedFace::ApplyEmotion(Emotion emotion) {
    // With the list empty, Complete has nothing to go on to and returns to the idle mood after
    // this one clip.
    _emotions.clear();
    _emotionLoop = false;
    Play(AnimationUtils::IdentifyAnimationForEmotion(emotion));
}

void AnimatedFace::ApplyEmotion(std::vector<Emotion> emotions, bool loop) {
    _emotions = std::move(emotions);
    _emotionLoop = loop && !_emotions.empty();
    // _position is the index of the emotion now playing, not of the next. An empty list only ends
    // the sequence and lets the current clip run out.
    _position = 0;
    if (!_emotions.empty()) Play(AnimationUtils::IdentifyAnimationForEmotion(_emotions[0]));
}

void AnimatedFace::ApplyIdleAnimation(EmotionIdle emotion, float offset) {
    // The mood is stored even when it can't be shown yet: an emotion in progress is not
    // interrupted, and Complete turns to the new idle afterwards. An idle clip that already runs
    // is not restarted.
    _idle = AnimationUtils::IdentifyIdleForEmotion(emotion);
    bool showsEmotion = !_playing.empty() && !_playing.starts_with("idle_");
    if (showsEmotion || _playing == LookBook::Current().ClipName(_idle, _ageStage)) return;
    Play(_idle, offset);
}

void AnimatedFace::Advance(double seconds) {
    if (_playing.empty()) return;
    _time += seconds;
    // Time beyond the end is carried over: at 1.9 of 2 seconds, a step of 0.3 puts the next clip
    // at 0.2. The rest is set after Complete, because Play resets the time. A long step may pass
    // several clips, and each must last longer than 0 for the loop to end.
    while (_time >= _length) {
        double rest = _time - _length;
        Complete();
        _time = rest;
    }
}

void AnimatedFace::Complete() {
    if (_position < _emotions.size()) {
        ++_position;
        // With two emotions the position goes 0, 1 and, in a loop, back to 0. Without a loop it
        // reaches 2, and the code below clears the list and goes idle.
        if (_position == _emotions.size() && _emotionLoop) _position = 0;
        if (_position < _emotions.size())
            return Play(AnimationUtils::IdentifyAnimationForEmotion(_emotions[_position]));
    }
    _emotions.clear();
    // An idle clip is not started anew; Advance just winds its time back, and so it repeats.
    if (!_playing.starts_with("idle_")) Play(_idle);
}
