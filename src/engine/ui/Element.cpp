/*
 * Keeps the tree of elements and carries through it who is shown and what has changed. _children
 * lists parts and adopted children in order, while _owned holds just the adopted ones. Showing
 * flows from parent to child through UpdateShown, which also stops the routines of what gets
 * hidden. A changed value reaches Touch, which queues a watched element at its stage.
 */
#include "engine/ui/Element.h"

#include "engine/ClassName.h"
#include "engine/Runtime.h"
#include "engine/ui/Stage.h"

#include <algorithm>
#include <deque>
#include <stdexcept>

namespace ui {

Element::Element(Element* parent, std::string name) : _name(std::move(name)), _parent(parent) {
    if (parent) parent->_children.push_back(this);
}

// Refs turn empty first, then routines and motions stop, so that none of them runs on while the
// children go.
Element::~Element() {
    _self.reset();
    if (_watcher) _watcher->Gone();
    for (engine::Routine& routine : _routines) routine.Stop();
    for (auto& motion : _motions) motion->Kill();
    while (!_owned.empty()) {
        auto child = std::move(_owned.back());
        _owned.pop_back();
        child.reset();
    }
    // Parts that outlive this element must not reach for its list in their own destructors.
    for (Element* part : _children) part->_parent = nullptr;
    if (_parent) std::erase(_parent->_children, this);
}

Element& Element::Adopt(std::unique_ptr<Element> child, int place) {
    Element& added = *child;
    added._parent = this;
    std::size_t count = _children.size();
    std::size_t at = place < 0 ? count : std::min(static_cast<std::size_t>(place), count);
    _children.insert(_children.begin() + static_cast<std::ptrdiff_t>(at), &added);
    _owned.push_back(std::move(child));
    added.UpdateShown(_shown, _stage);
    Touch();
    return added;
}

std::unique_ptr<Element> Element::Release(Element& child) {
    auto found = std::find_if(_owned.begin(), _owned.end(), [&](auto& owned) { return owned.get() == &child; });
    if (found == _owned.end()) throw std::logic_error("only a child that was added can be taken out: " + child._name);
    auto released = std::move(*found);
    _owned.erase(found);
    std::erase(_children, &child);
    child._parent = nullptr;
    // Without a stage it cannot be shown: if it was, its routines stop and OnDisable runs, while
    // its motions go on.
    child.UpdateShown(false, nullptr);
    Touch();
    return released;
}

void Element::Move(Element& child, int place) {
    std::erase(_children, &child);
    // The place is counted without the child itself: in A, B, C, moving A to 1 gives B, A, C.
    std::size_t at = std::min(static_cast<std::size_t>(std::max(place, 0)), _children.size());
    _children.insert(_children.begin() + static_cast<std::ptrdiff_t>(at), &child);
    Touch();
}

void Element::Clear() {
    for (auto& child : _owned) child->Destroy();
}

void Element::Destroy() {
    if (std::exchange(_dying, true)) return;
    engine::Single<Stage>().Doom(*this);
}

void Element::UpdateShown(bool parentShown, Stage* stage) {
    _stage = stage;
    bool shown = parentShown && Active && stage;
    bool changed = std::exchange(_shown, shown) != shown;
    if (changed && !shown) {
        for (engine::Routine& routine : std::exchange(_routines, {})) routine.Stop();
        OnDisable();
    }
    if (changed && shown) OnEnable();
    // By index, since the hooks may add children and make the list reallocate. _shown is read
    // again because OnEnable may have switched Active off meanwhile.
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->UpdateShown(_shown, stage);
}

void Element::Touch() {
    if (_stage) {
        // Under a hidden parent a new Active has no effect yet; it counts once the parent is
        // shown.
        if (Active != _shown && (!_parent || _parent->_shown)) UpdateShown(true, _stage);
        if (_watcher && !std::exchange(_touched, true)) _stage->_touched.emplace_back(*this);
    }
}

bool Element::Reachable() const { return _shown && !_dying && _stage && _stage->Reaches(*this); }

Element* Element::Find(std::string_view name) const {
    std::deque<const Element*> waiting{this};
    while (!waiting.empty()) {
        const Element* element = waiting.front();
        waiting.pop_front();
        for (Element* child : element->_children) {
            // A dying element is passed over, but its descendants can still be found.
            if (child->_name == name && !child->_dying) return child;
            waiting.push_back(child);
        }
    }
    return nullptr;
}

engine::Routine Element::Start(engine::Routine routine) {
    std::erase_if(_routines, [](engine::Routine& old) { return old.Done(); });
    engine::Routine started = engine::Start(std::move(routine));
    if (!started.Done()) _routines.push_back(started);
    return started;
}

engine::Motion& Element::Keep(engine::Motion motion) {
    std::erase_if(_motions, [](auto& old) { return !old->Running(); });
    // On the heap, so the returned reference survives growth of the list. Start the motion before
    // the next Keep, which drops whatever is not running.
    return *_motions.emplace_back(std::make_unique<engine::Motion>(std::move(motion)));
}

namespace {
template<class T> engine::Motion Approach(Shown<T>& value, T target, double seconds, engine::Ease ease) {
    engine::Motion motion;
    motion.AddFrom(seconds, ease, [&value, target]() -> engine::Motion::Apply {
        // The start value is read when the motion begins, not when it is made. From 1 to 0.25, a t
        // of 0.5 gives 0.625; at 1 the target itself is set, free of rounding.
        return [&value, target, from = T(value)](float t) { value = t == 1 ? target : from + (target - from) * t; };
    });
    return motion;
}
} // namespace

engine::Motion& Element::MoveTo(Vec offset, double seconds, engine::Ease ease) {
    return Keep(Approach(Offset, offset, seconds, ease)).Start();
}
engine::Motion& Element::FadeTo(float alpha, double seconds, engine::Ease ease) {
    return Keep(Approach(Alpha, alpha, seconds, ease)).Start();
}
engine::Motion& Element::ScaleTo(float scale, double seconds, engine::Ease ease) {
    return Keep(Approach(Scale, scale, seconds, ease)).Start();
}

void Element::Play(std::string effect, double seconds, std::function<void()> done) {
    _effect = std::move(effect);
    ++_effectCount;
    Touch();
    if (done) {
        engine::Motion motion;
        motion.Pause(seconds).OnDone(std::move(done));
        // Kept by the element, so done does not come if the element is destroyed before the time
        // is up.
        Keep(motion).Start();
    }
}

View::View() = default;

std::string View::Template() const { return engine::ClassName(typeid(*this)); }

} // namespace ui
