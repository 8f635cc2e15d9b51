#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameters.h"

// Decorations. The game says what happens where and for how long; the window makes it look like something.

ENUM(ParticleMaterialType, GoldStar, SilverStar, Heart)
ENUM(ScreenDropsType, Blood)
/// How much a blow leaves on the screen.
ENUM(ScreenDropsAmount, Small, Medium, Large)

/// Stars or hearts that fly up around what it lies in.
class ParticlesIcon : public ui::Image {
public:
    ParticlesIcon(ui::Element* parent, std::string name) : Image(parent, std::move(name)) { Active = false; }
    void StartParticles(ParticleMaterialType type);
    void SetMaterial(ParticleMaterialType type) { Picture = reflect::NameOf(type); }
};

struct ScreenDropsSettings : Settings::Base {
    FIELDS(ScreenDropsSettings, Small, Medium, Large, Seconds)
    Range Small{4, 8}, Medium{9, 14}, Large{15, 24}; ///< drops
    float Seconds = 0.4f;                            ///< in which they fall
};

/// Drops on the glass of the screen; they stay until somebody wipes them off.
class ScreenDrops : public ui::View {
public:
    void SetDropSpriteList(ScreenDropsType type, ScreenDropsAmount amount);
    void InitParticleSystem();
    void WipeOff();

private:
    class Drop : public ui::View {
    public:
        std::string Template() const override { return "ScreenDrop"; }
    };
    void AddDrop();

    ui::List _drops{this, "drops"};
    ScreenDropsAmount _amount = ScreenDropsAmount::Small;
};

/// The glass over the whole scene.
class ScreenDropsParent {
public:
    /// None in a scene without glass.
    static ScreenDrops* ShowDrops(ScreenDropsType type, ScreenDropsAmount amount);
    static void HideDrops();

private:
    std::vector<ui::Ref<ScreenDrops>> _drops;
};

namespace Messages {
struct ParametersChangingAnimation_Complete : ClassMessage {};
} // namespace Messages

/// Shows one after the other which parameters went up or down. No screen uses it yet.
class ParametersChangingAnimation : public ui::View {
public:
    void StartParametersChangingAnimation(const engine::OrderedMap<ParameterType, float>& changes);
    void StopParametersChangingAnimation();

private:
    void OnDisable() override { StopParametersChangingAnimation(); }
    ui::Image _parameter{this, "parameter"}, _modification{this, "modification"};
    engine::Motion _runningSequence;
};

/// A glint that sweeps over a button again and again. No screen uses it yet.
class ButtonGlint : public ui::Element {
public:
    ButtonGlint(ui::Element* parent, std::string name, double duration = 0.7, double delay = 3);
    void DoButtonGlint();
    void KillAnimationTween() { _sequence.Kill(); }

private:
    double _duration, _delayTime;
    engine::Motion _sequence;
};

/// Where icons of this id fly to.
class FlyingIconTarget : public ui::Image {
public:
    FlyingIconTarget(ui::Element* parent, std::string name, std::string id);
    const std::string Id;
    std::function<void()> OnIconInitialized, OnIconFlyingEnded;
};

/// A picture that rises to the middle of the screen and then drops into its place.
class FlyingIcon : public ui::View {
public:
    FlyingIcon(std::string targetId, ui::Sprite picture);
    /// Finds the target; without one the icon never moves.
    void Initialize();
    /// Runs the flight; its end destroys the icon.
    void MoveToTarget();
    bool Initialized() const { return static_cast<bool>(_target); }

private:
    ui::Image _picture{this, "picture"};
    ui::Text _targetId{this, "target"};
    double _flyingDuration = 1.5;
    ui::Ref<FlyingIconTarget> _target;
};
