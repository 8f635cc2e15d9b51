#pragma once

#include "engine/ui/Element.h"

#include <map>

namespace ui {

/// A place of the game with everything in it. Builders make themselves known by the scene's name.
class Scenes {
public:
    using Builder = std::function<std::unique_ptr<View>()>;
    static bool Add(std::string name, Builder builder);
    static const Builder* Find(const std::string& name);
};

#define REGISTER_SCENE(Type, Name)                                                                                     \
    [[maybe_unused]] static const bool registeredScene_##Type =                                                        \
        ::ui::Scenes::Add(Name, [] { return std::make_unique<Type>(); })

/// What is on the screen now: one scene, and what outlives scenes. Runs the steps of every view.
class Stage {
public:
    static constexpr float Width = 1080, Height = 1920;

    Stage();

    /// Replaces the scene once the running frame is over, so that what this frame still has to do gets done.
    void Load(const std::string& scene);
    bool Loading() const { return !_next.empty(); }
    const std::string& SceneName() const { return _sceneName; }
    View* Scene() const { return _scene; }
    /// For views that outlive every scene, drawn above it.
    Element& Lasting() { return *_lasting; }
    Element& Root() { return _root; }

    Element* Find(std::string_view name) const { return _root.Find(name); }
    template<class T> T* Find(std::string_view name) const { return _root.Find<T>(name); }
    Element* FindTagged(std::string_view tag) const;
    template<class T> T* FindOf() const { return _root.FindOf<T>(); }

    /// From the window: what the player did. Delivered at the start of the next frame.
    void Send(std::function<void()> act);
    /// While it is above zero no press reaches anything (a slide is running).
    int Blocked = 0;
    bool Reaches(const Element& element) const;

    /// Notices of the system. They are not queued: whoever must save has saved when they return.
    void Focus(bool focused);
    void Pause(bool paused);
    void Quit();

    /// Called for each element that changed, once a frame.
    void Flush();

private:
    friend class Element;
    friend class View;
    void Doom(Element& element) { _doomed.emplace_back(element); }
    void Bury();
    void Change();
    template<class Work> void EachView(Work&& work);

    class Layer : public Element {
    public:
        using Element::Element;
    };
    Element* _lasting;
    View* _scene = nullptr;
    std::string _sceneName, _next;
    std::vector<Ref<Element>> _doomed, _touched;
    std::vector<Ref<View>> _views;
    std::vector<engine::Subscription> _frames;
    Layer _root; // goes first: elements note their end in what stands above
};

} // namespace ui
