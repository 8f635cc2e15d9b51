#pragma once

#include "engine/OrderedMap.h"
#include "game/core/EventSystem.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/PersonIcon.h"

/// Helpers for who works on faces. No screen uses them yet.
namespace FaceTesting {

/// Tells the bus that it was clicked.
struct ClickTrigger : ui::Button {
    struct Clicked {};
    ClickTrigger(ui::Element* parent, std::string name) : Button(parent, std::move(name)) {
        OnClick = [] { EventSystem::Send(Clicked{}); };
    }
};

/// A face that shows the next of its emotions at every click.
class TestAnimationChanger : public ui::View, public EventListener {
public:
    explicit TestAnimationChanger(std::vector<Emotion> emotions) : _emotions(std::move(emotions)) {
        EventSystem::Subscribe<ClickTrigger::Clicked>(this, &TestAnimationChanger::ApplyNextEmotion);
    }
    std::string Template() const override { return "TestAnimationChanger"; }

    void Initialize(std::shared_ptr<Person> person) {
        _face.Initialize(std::move(person));
        _next = 0;
    }
    void ApplyNextEmotion() {
        if (_emotions.empty() || !_face.GetPerson()) return;
        const Emotion emotion = _emotions[_next++ % _emotions.size()];
        _trigger.Text = reflect::NameOf(emotion);
        _face.GetPerson()->ApplyEmotion(emotion);
    }

private:
    PersonIcon _face{this, "face"};
    ClickTrigger _trigger{this, "trigger"};
    std::vector<Emotion> _emotions;
    std::size_t _next = 0;
};

/// Each frame the target's weights follow those of the same name in the source; the others stay as they are.
class MeshesBlendShapesSynchronizer : public ui::View {
public:
    using Weights = std::map<std::string, float>;
    bool HasPicture() const override { return false; }
    std::shared_ptr<Weights> Source, Target;

private:
    void OnUpdate() override {
        if (!Source || !Target) return;
        for (auto& [name, weight] : *Target)
            if (auto same = Source->find(name); same != Source->end()) weight = same->second;
    }
};

} // namespace FaceTesting
