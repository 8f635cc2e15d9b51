#pragma once

#include "engine/Shared.h"
#include "engine/time/Motion.h"
#include "engine/time/Routine.h"
#include <utility>

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace ui {

class Element;
class Stage;
class View;

/// Lengths on the canvas, which is 1080 x 1920 on every window: x grows with the width, y with the height.
struct Vec {
    float X = 0, Y = 0;
    bool operator==(const Vec&) const = default;
    Vec operator+(Vec other) const { return {X + other.X, Y + other.Y}; }
    Vec operator-(Vec other) const { return {X - other.X, Y - other.Y}; }
    Vec operator*(float by) const { return {X * by, Y * by}; }
};

/// A value that the window shows. Assigning another one tells the window.
template<class T> class Shown {
public:
    explicit Shown(Element* owner, T value = {}) : _owner(owner), _value(std::move(value)) {}
    Shown(const Shown&) = delete;
    Shown& operator=(const Shown& other) { return *this = other._value; }
    Shown& operator=(T value);
    operator const T&() const { return _value; }
    const T& operator*() const { return _value; }
    const T* operator->() const { return &_value; }

private:
    Element* _owner;
    T _value;
};

/// The window's side of an element.
class Watcher {
public:
    virtual ~Watcher() = default;
    virtual void Changed() = 0;
    virtual void Gone() = 0;
};

/// A piece of what is on the screen: what it shows and what a tap does. Where it lies and how it looks is told by the
/// QML file of the view it belongs to. The tree of elements is the only truth; the window follows it once a frame.
///
/// Parts are members that name themselves: `ui::Text _header{this, "header"};`. Rows and popups are added at run time.
class Element {
public:
    Element() = default;
    Element(Element* parent, std::string name);
    virtual ~Element();
    Element(const Element&) = delete;
    Element& operator=(const Element&) = delete;

    const std::string& Name() const { return _name; }
    Element* Parent() const { return _parent; }
    const std::vector<Element*>& Children() const { return _children; }

    Shown<bool> Active{this, true};
    Shown<float> Alpha{this, 1};
    Shown<float> Scale{this, 1};
    Shown<float> Rotation{this, 0};
    /// Added to the place that the layout gives it.
    Shown<Vec> Offset{this};
    /// Stops every press on what is drawn below it.
    bool Covers = false;
    std::string Tag;

    /// Adds a child that this element owns; rows of a list, popups of a layer.
    template<std::derived_from<Element> T, class... Arguments> T& Add(Arguments&&... arguments) {
        return static_cast<T&>(Adopt(std::make_unique<T>(std::forward<Arguments>(arguments)...)));
    }
    Element& Adopt(std::unique_ptr<Element> child, int place = -1);
    /// Takes an owned child out, to keep it or to put it elsewhere.
    std::unique_ptr<Element> Release(Element& child);
    void Move(Element& child, int place);
    /// Owned children go at the end of the frame.
    void Clear();
    /// Takes effect at the end of the frame; until then it is still there.
    void Destroy();
    bool Dying() const { return _dying; }

    /// On a stage, and active with all that it lies in.
    bool ActiveInHierarchy() const { return _shown; }
    /// A press would reach it: shown, and neither covered nor blocked by a running slide.
    bool Reachable() const;

    /// Itself, if it is one. Everything on the screen is asked this in every frame, where a cast is too slow.
    virtual View* AsView() { return nullptr; }

    /// The part or descendant of this name, breadth first; none when there is none.
    Element* Find(std::string_view name) const;
    template<class T> T* Find(std::string_view name) const { return dynamic_cast<T*>(Find(name)); }
    /// The nearest of this class among itself and its descendants.
    template<class T> T* FindOf() const {
        if (auto* own = dynamic_cast<T*>(const_cast<Element*>(this))) return own;
        for (Element* child : _children)
            if (T* found = child->FindOf<T>()) return found;
        return nullptr;
    }
    template<class T> void Each(const std::function<void(T&)>& visit) const {
        for (Element* child : std::vector(_children)) {
            if (auto* fitting = dynamic_cast<T*>(child)) visit(*fitting);
            child->Each<T>(visit);
        }
    }

    /// A routine that ends when this element is hidden or destroyed.
    engine::Routine Start(engine::Routine routine);
    /// Motions of this element; they stop when it is destroyed.
    engine::Motion& MoveTo(Vec offset, double seconds, engine::Ease ease = engine::Ease::OutQuad);
    engine::Motion& FadeTo(float alpha, double seconds, engine::Ease ease = engine::Ease::OutQuad);
    engine::Motion& ScaleTo(float scale, double seconds, engine::Ease ease = engine::Ease::OutQuad);
    engine::Motion& Keep(engine::Motion motion);
    /// A decoration by name ("shake", "burst"): the window chooses how it looks, `done` comes after its duration.
    void Play(std::string effect, double seconds = 0, std::function<void()> done = {});
    const std::string& Effect() const { return _effect; }
    int EffectCount() const { return _effectCount; }

    void Touch();
    void Watch(Watcher* watcher) { _watcher = watcher; }
    Watcher* WatchedBy() const { return _watcher; }

protected:
    friend class Stage;
    template<class T> friend class Ref;
    virtual void OnEnable() {}
    virtual void OnDisable() {}
    /// Called after every change of who is shown; parts need not care.
    void UpdateShown(bool parentShown, Stage* stage);
    Stage* Home() const { return _stage; }

private:
    std::string _name;
    Element* _parent = nullptr;
    std::vector<Element*> _children;
    std::vector<std::unique_ptr<Element>> _owned;
    std::vector<engine::Routine> _routines;
    std::vector<std::unique_ptr<engine::Motion>> _motions;
    std::shared_ptr<Element*> _self;
    Stage* _stage = nullptr;
    Watcher* _watcher = nullptr;
    std::string _effect;
    int _effectCount = 0;
    bool _shown = false, _dying = false, _touched = false;
};

template<class T> Shown<T>& Shown<T>::operator=(T value) {
    if (!(_value == value)) {
        _value = std::move(value);
        _owner->Touch();
    }
    return *this;
}

/// A reference that turns empty when its element is destroyed.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(T* element) {
        if (element) {
            if (!element->_self) element->_self = engine::MakeShared<Element*>(element);
            _life = element->_self;
            _element = element;
        }
    }
    Ref(T& element) : Ref(&element) {}
    T* Get() const { return _life.expired() ? nullptr : _element; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get(); }

private:
    std::weak_ptr<Element*> _life;
    T* _element = nullptr;
};

/// An element with a QML file of its own, named like its class. Scenes, screens, popups, rows and the invisible objects
/// that drive a scene are views.
class View : public Element {
public:
    View();
    View* AsView() final { return this; }
    /// The QML file that lays it out.
    virtual std::string Template() const;
    /// Views without a picture (drivers, handlers) answer false.
    virtual bool HasPicture() const { return true; }

protected:
    friend class Stage;
    virtual void OnStart() {}      ///< before its first frame
    virtual void OnUpdate() {}     ///< each frame while active
    virtual void OnLateUpdate() {} ///< each frame after all updates, motions and routines
    virtual void OnFixedTick() {}
    virtual void OnFocus(bool) {}
    virtual void OnPause(bool) {}
    virtual void OnQuit() {}

private:
    bool _started = false;
};

} // namespace ui
