#pragma once

#include "game/core/Range.h"
#include "game/model/looks/Emotions.h"
#include "game/model/looks/FaceSettings.h"

#include <array>

namespace appearance {

/// The mood a parameter shows while its value (0 to 1) lies in a range, both ends included.
struct RangeForAnimType {
    FIELDS(RangeForAnimType, ValueRange, EmotionIdle)
    FloatRange ValueRange;
    ::EmotionIdle EmotionIdle = ::EmotionIdle::Neutral;
};
struct IdleAnimationSettings {
    FIELDS(IdleAnimationSettings, CharacterSettings, NpcSettings)
    std::vector<RangeForAnimType> CharacterSettings, NpcSettings;
};

/// What a face does while it plays one animation.
struct FaceClip {
    FIELDS(FaceClip, Seconds, Motion)
    float Seconds = 2;
    std::string Motion; ///< how the head moves: "", "bounce", "tremble", "sway", "shake", "nod"
    FacePose Pose;
};

/// A face form: numbers that are added to those of the head of each age.
struct FaceForm {
    FIELDS(FaceForm, HalfWidth, Crown, Middle, Chin, Jaw, EyeX, EyeY, MouthY, Nose, Wrinkles)
    float HalfWidth = 0, Crown = 0, Middle = 0, Chin = 0, Jaw = 0, EyeX = 0, EyeY = 0, MouthY = 0;
    std::string Nose, Wrinkles;
};

/// Everything that faces are made of, as the artists wrote it in content/looks.
class LookBook {
public:
    /// Gives the text of a file below content/looks.
    using Reader = std::function<std::string(const std::string& file)>;
    explicit LookBook(const Reader& read);
    LookBook();
    /// That of the running game.
    static const LookBook& Current();

    const AppearanceSettingsList& Faces() const { return _faces; }
    const AccessorySettingsList& Accessories() const { return _accessories; }
    const AppearanceColorSettings& Colors() const { return _colors; }
    const IdleAnimationSettings& IdleSettings() const { return _idle; }
    const appearance::Drawings& Drawings() const { return _drawings; }
    float PrisonerTattooChance(Race race) const { return _tattooChances.At(race); }

    /// The head of somebody of that age and gender with that face form.
    HeadShape Head(AgeStage ageStage, Genders gender, const std::string& form) const;
    /// The lines in an old face; empty for others.
    std::string Wrinkles(AgeStage ageStage, const std::string& form) const;

    const std::string& ClipName(AnimationType animation, AgeStage ageStage) const;
    const FaceClip& Clip(const std::string& name) const;
    /// None when no clip has the name.
    const FaceClip* FindClip(const std::string& name) const;

private:
    void ReadGroups(const Reader& read);
    void ReadExpressions(const Reader& read);
    SkeletonSlotList Variant(AppearancePartType part, const std::string& name) const;

    AppearanceSettingsList _faces;
    AccessorySettingsList _accessories;
    AppearanceColorSettings _colors;
    IdleAnimationSettings _idle;
    appearance::Drawings _drawings;
    engine::OrderedMap<Race, float> _tattooChances;
    engine::OrderedMap<std::string, FaceForm> _forms;
    std::map<std::pair<AgeStage, Genders>, HeadShape> _heads;
    std::map<std::string, FaceClip> _clips;
    std::map<std::pair<AgeStage, AnimationType>, std::string> _clipNames;
};

} // namespace appearance
