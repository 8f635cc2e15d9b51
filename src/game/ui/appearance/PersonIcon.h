#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"
#include "game/ui/appearance/AppearanceGO.h"

class Person;

/// The portrait that every screen, row and popup uses. It follows its person: a new look, an emotion, another mood.
///
///     PersonIcon _face{this, "face"};
///     _face.Initialize(npc);
class PersonIcon : public ui::Face {
public:
    PersonIcon() = default;
    PersonIcon(ui::Element* parent, std::string name) : ui::Face(parent, std::move(name)) {}
    ~PersonIcon() override;

    /// Nobody: the portrait is invisible until it gets somebody.
    void Initialize(std::shared_ptr<Person> person);
    const std::shared_ptr<Person>& GetPerson() const { return _person; }
    /// A face that is switched off stands still.
    void SetDisplayState(bool state) { Live = state && _person; }
    /// Lets go of the person. Initializing again does so by itself.
    void ReleaseResources();

    std::function<void(const std::shared_ptr<Person>&)> OnInitialized;

private:
    void OnPersonAppearanceChanged();
    void OnEmotionApplied(Emotion emotion);
    void OnEmotionApplied(const std::vector<Emotion>& emotions, bool loop);
    void OnIdleEmotionChanged(EmotionIdle emotion);
    /// Each frame while there is a person.
    void Advance();

    std::shared_ptr<Person> _person;
    std::unique_ptr<IAppearanceGO> _animatedFace;
    std::vector<engine::Subscription> _subscriptions;
};
