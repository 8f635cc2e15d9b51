/*
 * Holds the element tree under one root and drives its views through the phases of the loop. The
 * Start phase gathers the views afresh, and the steps of the other phases walk that same list
 * until the next gathering. Whatever would upset the running frame is only noted: doomed elements
 * and a newly loaded scene wait for the Destruction phase, changed elements for Draw. Presses are
 * tested against the tree as it stands.
 */
#include "engine/ui/Stage.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "engine/ui/PressGate.h"

#include <algorithm>

namespace ui {

namespace {
// The map lives inside the function because scenes register from static initialisers of other
// files, whose order is not fixed; it is built at the first call.
std::map<std::string, Scenes::Builder>& Builders() {
    static std::map<std::string, Scenes::Builder> builders;
    return builders;
}
} // namespace

// A name already taken keeps its first builder, and the result is false.
bool Scenes::Add(std::string name, Builder builder) { return Builders().emplace(name, std::move(builder)).second; }

const Scenes::Builder* Scenes::Find(const std::string& name) {
    auto found = Builders().find(name);
    return found == Builders().end() ? nullptr : &found->second;
}

namespace {
/// Runs in every frame, so it does not copy the lists as `Element::Each` must.
void CollectViews(const Element& parent, std::vector<Ref<View>>& views) {
    for (Element* child : parent.Children()) {
        if (View* view = child->AsView()) views.emplace_back(view);
        CollectViews(*child, views);
    }
}
} // namespace

Stage::Stage() {
    _root.UpdateShown(true, this);
    _lasting = &_root.Add<Layer>(nullptr, "lasting");
    using engine::Phase;
    auto& loop = engine::Single<engine::Loop>();
    auto each = [this](void (View::*step)()) {
        return [this, step] { EachView([step](View& view) { (view.*step)(); }); };
    };
    _frames = {
        loop.Each(Phase::Fixed, each(&View::OnFixedTick)),
        loop.Each(Phase::Start,
                  [this] {
                      // A view made after this point gets no step until the next gathering, so
                      // OnStart comes before its other steps.
                      _views.clear();
                      CollectViews(_root, _views);
                      EachView([](View& view) {
                          // The mark is set before the call, so a view whose OnStart fails is not
                          // started twice. An inactive view is passed over and starts once it is
                          // active.
                          if (!std::exchange(view._started, true)) view.OnStart();
                      });
                  }),
        loop.Each(Phase::Update, each(&View::OnUpdate)),
        loop.Each(Phase::Late, each(&View::OnLateUpdate)),
        loop.Each(Phase::Draw, [this] { Flush(); }),
        loop.Each(Phase::Destruction,
                  [this] {
                      Bury();
                      Change();
                  }),
    };
}

template<class Work> void Stage::EachView(Work&& work) {
    // Work may destroy views further on in the list; their Ref then gives null and they are
    // skipped.
    for (std::size_t i = 0; i < _views.size(); ++i)
        if (View* view = _views[i].Get(); view && view->ActiveInHierarchy())
            if (!engine::Guard("view", [&] { work(*view); })) engine::LogInfo("The view was " + view->Template());
}

void Stage::Load(const std::string& scene) {
    // Throws here, at the caller, because Change uses the result of Find without testing it.
    if (!Scenes::Find(scene)) throw std::logic_error("no scene is called " + scene);
    _next = scene;
    if (!_scene && !engine::Single<engine::Loop>().Running()) Change(); // the first one is there at once
}

void Stage::Change() {
    if (_next.empty()) return;
    std::string name = std::exchange(_next, {});
    if (_scene) _root.Release(*std::exchange(_scene, nullptr));
    // A slide cut short by the change would otherwise leave the count above zero and block every
    // press.
    Blocked = 0;
    _sceneName = name;
    engine::Guard("scene " + name, [&] {
        auto scene = (*Scenes::Find(name))();
        _scene = scene.get();
        // Index 0 puts the scene before the lasting layer, which therefore stays above it.
        _root.Adopt(std::move(scene), 0);
    });
}

Element* Stage::FindTagged(std::string_view tag) const {
    Element* found = nullptr;
    _root.Each<Element>([&](Element& element) {
        if (!found && element.Tag == tag && element.ActiveInHierarchy()) found = &element;
    });
    return found;
}

void Stage::Send(std::function<void()> act) {
    engine::Single<engine::Loop>().Next(engine::Phase::Input, std::move(act));
}

bool Stage::Reaches(const Element& element) const {
    if (Blocked > 0) return false;
    std::function<bool(const Element&)> covers = [&](const Element& other) {
        return other.ActiveInHierarchy() && !other.Dying() &&
               (other.Covers || std::any_of(other.Children().begin(), other.Children().end(),
                                            [&](const Element* child) { return covers(*child); }));
    };
    // Whatever stands after it, or after something it lies in, is drawn above it.
    for (const Element* at = &element; at->Parent(); at = at->Parent()) {
        if (at->Dying()) return false;
        const auto& siblings = at->Parent()->Children();
        // Starts one past the element itself. Its own children are not looked at, so they cannot
        // take the press from it.
        for (auto above = std::find(siblings.begin(), siblings.end(), at) + 1; above != siblings.end(); ++above)
            if (covers(**above)) return false;
    }
    const auto& refuses = engine::Single<PressGate>().Refuses;
    return !refuses || !refuses(element);
}

void Stage::Focus(bool focused) {
    _root.Each<View>([&](View& view) { engine::Guard("focus", [&] { view.OnFocus(focused); }); });
}
void Stage::Pause(bool paused) {
    _root.Each<View>([&](View& view) { engine::Guard("pause", [&] { view.OnPause(paused); }); });
}
void Stage::Quit() {
    _root.Each<View>([&](View& view) { engine::Guard("quit", [&] { view.OnQuit(); }); });
}

void Stage::Flush() {
    // The list is taken out before the walk, so whatever a watcher touches lands in a new one and
    // waits for the next Flush.
    for (Ref<Element>& touched : std::exchange(_touched, {}))
        if (Element* element = touched.Get()) {
            element->_touched = false;
            if (element->_watcher) element->_watcher->Changed();
        }
}

void Stage::Bury() {
    // When a parent and its child are both doomed, the child may be gone already; its Ref is then
    // null.
    for (Ref<Element>& doomed : std::exchange(_doomed, {}))
        if (Element* element = doomed.Get(); element && element->Parent()) element->Parent()->Release(*element);
}

} // namespace ui
