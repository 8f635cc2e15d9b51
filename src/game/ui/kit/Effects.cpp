/*
 * Runs short decorations: particles, drops on the screen, parameter changes, a repeating glint and
 * icons that fly to a target. Motions that can be started again kill their predecessor first, so
 * two never run over each other. An icon needs Initialize before MoveToTarget, which does nothing
 * while no target is known.
 */
#include "game/ui/kit/Effects.h"

#include "engine/Random.h"
#include "engine/ui/Stage.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/kit/pool/TemplateInstancesProvider.h"

using engine::Ease;
using engine::Random;
using engine::Single;

REGISTER_SETTINGS(ScreenDropsSettings);

void ParticlesIcon::StartParticles(ParticleMaterialType type) {
    SetMaterial(type);
    Active = true;
    Play("particles");
}

// Must come before InitParticleSystem, which reads the amount to choose how many drops fall.
void ScreenDrops::SetDropSpriteList(ScreenDropsType, ScreenDropsAmount amount) { _amount = amount; }

void ScreenDrops::InitParticleSystem() {
    const auto& settings = SettingsProvider::Get<ScreenDropsSettings>();
    const Range& range = _amount == ScreenDropsAmount::Small    ? settings.Small
                         : _amount == ScreenDropsAmount::Medium ? settings.Medium
                                                                : settings.Large;
    int count = range.GetRandom();
    engine::Motion fall;
    // Spreads the drops evenly: 8 drops in 0.4 seconds come 0.05 apart, the first at 0 and the
    // last at 0.35. A count of 0 skips the loop, so nothing is divided by it.
    for (int i = 0; i < count; ++i) fall.InsertCall(settings.Seconds * i / count, [this] { AddDrop(); });
    Keep(fall).Start();
}

void ScreenDrops::WipeOff() {
    // The drops are handed back first, while the view that holds them still exists.
    Each<Drop>(&TemplateInstancesProvider::ReturnToProvider);
    Destroy();
}

void ScreenDrops::AddDrop() {
    auto& drop = TemplateInstancesProvider::Provide<Drop>(_drops);
    drop.Active = true;
    auto& random = Single<Random>();
    drop.Offset = {random.Real(-0.5f, 0.5f) * ui::Stage::Width, random.Real(-0.5f, 0.5f) * ui::Stage::Height};
    drop.Scale = random.Real(1, _amount == ScreenDropsAmount::Large ? 3 : 1.5f);
    drop.Rotation = random.Real(0, 360);
}

ScreenDrops* ScreenDropsParent::ShowDrops(ScreenDropsType type, ScreenDropsAmount amount) {
    ui::Element* parent = Single<ui::Stage>().FindTagged("ScreenDropsParent");
    if (!parent) return nullptr;
    auto& drops = parent->Add<ScreenDrops>();
    drops.SetDropSpriteList(type, amount);
    drops.InitParticleSystem();
    Single<ScreenDropsParent>()._drops.emplace_back(drops);
    return &drops;
}

void ScreenDropsParent::HideDrops() {
    // The list is emptied before the loop starts. References whose view is already gone are
    // skipped.
    for (auto& drops : std::exchange(Single<ScreenDropsParent>()._drops, {}))
        if (drops) drops->WipeOff();
}

void ParametersChangingAnimation::StartParametersChangingAnimation(
    const engine::OrderedMap<ParameterType, float>& changes) {
    constexpr double Seconds = 1;
    _runningSequence.Kill();
    _runningSequence = engine::Motion();
    // Icon and direction are copied into each step, so the steps do not depend on the caller's
    // map. Three changes take three seconds.
    for (const auto& [type, change] : changes)
        _runningSequence
            .Call([this, icon = SettingsProvider::Get<StatsSettings>().ParameterSettings(type).Icon, up = change > 0] {
                _parameter.Picture = icon;
                _modification.Picture = up ? "up" : "down";
                _modification.Color = up ? "leaf" : "coral";
                Play("burst");
            })
            .Pause(Seconds);
    _runningSequence.OnDone([] { EventSystem::Send<Messages::ParametersChangingAnimation_Complete>(); });
    Keep(_runningSequence).Start();
}

void ParametersChangingAnimation::StopParametersChangingAnimation() {
    _runningSequence.Kill();
    _parameter.Picture = "";
    _modification.Picture = "";
}

ButtonGlint::ButtonGlint(ui::Element* parent, std::string name, double duration, double delay)
    : Element(parent, std::move(name)), _duration(duration), _delayTime(delay) {
    DoButtonGlint();
}

void ButtonGlint::DoButtonGlint() {
    _sequence.Kill();
    _sequence = engine::Motion();
    // The pause is never shorter than the glint, or the next one would cut into it. By default a
    // glint of 0.7 seconds starts every 3 seconds.
    _sequence.Call([this] { Play("glint", _duration); }).Pause(std::max(_delayTime, _duration)).Endless();
    Keep(_sequence).Start();
}

FlyingIconTarget::FlyingIconTarget(ui::Element* parent, std::string name, std::string id)
    : Image(parent, std::move(name)), Id(std::move(id)) {
    Tag = Id;
}

FlyingIcon::FlyingIcon(std::string targetId, ui::Sprite picture) {
    _targetId = std::move(targetId);
    _picture.Picture = std::move(picture);
}

void FlyingIcon::Initialize() {
    Single<ui::Stage>().Root().Each<FlyingIconTarget>([this](FlyingIconTarget& target) {
        // The first target with this id wins; later ones are passed over.
        if (!_target && target.Id == *_targetId.Value) _target = target;
    });
    if (_target && _target->OnIconInitialized) _target->OnIconInitialized();
}

void FlyingIcon::MoveToTarget() {
    if (!_target) return;
    Play("fly", _flyingDuration, [this] {
        // The target may have vanished during the flight, so it is checked again.
        if (_target && _target->OnIconFlyingEnded) _target->OnIconFlyingEnded();
        if (!TemplateInstancesProvider::ReturnToProvider(*this)) Destroy();
    });
}
