#pragma once

#include "engine/ClassName.h"
#include "engine/Signal.h"
#include "engine/ui/Element.h"
#include "game/core/Pool.h"

#include <map>

/// Keeps elements that come and go in numbers, by their template, instead of making them anew.
class TemplateInstancesProvider {
public:
    using Maker = std::function<std::unique_ptr<ui::Element>()>;

    /// Below `parent`. One that was used before comes switched off, and otherwise as it was left.
    template<std::derived_from<ui::Element> T> static T& Provide(ui::Element& parent) {
        return static_cast<T&>(Provide(
            engine::ClassName(typeid(T)), [] { return std::make_unique<T>(); }, parent));
    }
    static ui::Element& Provide(const std::string& templateName, const Maker& make, ui::Element& parent);
    /// Switches it off and takes it from its parent. False, and nothing happens, for one that was not provided.
    static bool ReturnToProvider(ui::Element& instance);
    /// When a scene ends. Those in use stay with their users, and are not taken back.
    static void ClearPool();

private:
    struct Provideable {
        std::string Template;
        ui::Ref<ui::Element> Instance;
        /// Owns it while it is not in use.
        std::unique_ptr<ui::Element> Waiting;
    };
    std::map<std::string, Pool<Provideable>> _poolsByTemplate;
    std::map<const ui::Element*, std::shared_ptr<Provideable>> _provided;
};
