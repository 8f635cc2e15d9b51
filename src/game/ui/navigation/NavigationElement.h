#pragma once

#include "engine/OrderedMap.h"
#include "engine/ecs/World.h"
#include "engine/ui/Controls.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

ENUM(NavigationBlockType, Main = 36421643, Menu = 10462155, Achieves = 96465976, DatingSim = 94042793,
     AdventureMain = 37863436, Block1 = 94042792, Block2 = 70258886)

/// How the current point changed: forward, one step back, or by a jump.
ENUM(TransitionType, In, Out, Custom)

/// One labelled value bar on the button of a person or an animal.
struct SliderViewData {
    std::string Title;
    float Value = 0;
    FloatRange Range{0, 1};
    bool UseValueFormat = false;
};

/// What a list button shows.
struct NavigationButtonData {
    ui::Sprite Icon;
    std::string Title;
    std::string Description;
    /// Shown in short money form; nothing is shown for 0.
    float MoneyValue = 0;
    std::string ProgressTitle;
    std::optional<float> Progress;
    bool ToggleActive = false;
    bool ToggleState = false;
    /// The tap leads into a screen: an arrow.
    bool CanTransition = false;
    /// A lock, and no taps.
    bool DisableState = false;
    /// A lock that still takes taps.
    bool ClickableDisable = false;
    bool WorkInProgressState = false;
    /// A high value is bad.
    bool InvertSliderColor = false;
    bool DeadNpcButton = false;
    engine::OrderedMap<ui::Sprite, ui::ColorName> IconLayers;
    std::vector<ui::Sprite> BackgroundLayers;
    std::vector<::SliderViewData> SliderViewData;
    bool FullScaleIcon = false;
};

/// What the header of a screen shows.
struct NavigationScreenData {
    ui::Sprite Icon;
    std::string Title;
    std::string Description;
};

/// Whoever serves entries of the menus. Most features are a system that is also an element, says which types it serves,
/// and registers itself in its Init step (see NavigationUtils). What is not said here is as the block has it by
/// default.
class INavigationElement : public std::enable_shared_from_this<INavigationElement> {
public:
    virtual ~INavigationElement() = default;

    virtual std::set<NavigationElementType> Types() = 0;
    virtual bool IsEnable(NavigationElementType) { return true; }
    /// A tap moves into the entry even when nothing can be listed below it.
    virtual bool IgnoreChildrenDisplayCheck(NavigationElementType) { return false; }
    virtual bool CanDisplay(NavigationElementType) { return true; }
    /// Only answers whether a tap may move into the entry. The work is done in Run, on `NavElementInteraction`.
    virtual bool OnClick(NavigationElementType) { return true; }
    /// None stands for the settings' icon, title and description, and the lock of what is not enabled.
    virtual std::optional<NavigationButtonData> GetButtonData(NavigationElementType) { return std::nullopt; }
    virtual std::optional<NavigationScreenData> GetScreenData(NavigationElementType) { return std::nullopt; }
};

template<class T = void> class NavigationElementWrapper;

/// An element that is not a feature itself.
template<> class NavigationElementWrapper<void> : public INavigationElement {
public:
    explicit NavigationElementWrapper(std::set<NavigationElementType> types) : _types(std::move(types)) {}

    std::set<NavigationElementType> Types() override { return _types; }
    bool IsEnable(NavigationElementType type) override { return _types.contains(type); }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool CanDisplay(NavigationElementType type) override { return _types.contains(type); }
    bool OnClick(NavigationElementType type) override { return _types.contains(type); }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override;
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override;

protected:
    std::set<NavigationElementType> _types;
};

/// Binds entries to one value, in the game always an entity: one wrapper for each person, animal or belonging. What has
/// no action is never shown and never opened.
template<class T> class NavigationElementWrapper : public NavigationElementWrapper<> {
public:
    NavigationElementWrapper(std::set<NavigationElementType> types, T entity)
        : NavigationElementWrapper<>(std::move(types)), Entity(std::move(entity)) {}

    const T Entity;
    std::function<bool(const T&, NavigationElementType)> IsEnableAction, CanDisplayAction, OnClickAction;
    std::function<std::optional<NavigationButtonData>(const T&, NavigationElementType, INavigationElement&)>
        GetButtonDataAction;
    std::function<std::optional<NavigationScreenData>(const T&, NavigationElementType)> GetScreenDataAction;

    bool IsEnable(NavigationElementType type) override { return Ask(IsEnableAction, type); }
    bool CanDisplay(NavigationElementType type) override { return Ask(CanDisplayAction, type); }
    bool OnClick(NavigationElementType type) override { return Ask(OnClickAction, type); }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        if (!_types.contains(type)) return NavigationButtonData{};
        return GetButtonDataAction ? GetButtonDataAction(Entity, type, *this) : std::nullopt;
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        if (!_types.contains(type)) return NavigationScreenData{};
        return GetScreenDataAction ? GetScreenDataAction(Entity, type) : std::nullopt;
    }

private:
    bool Ask(const std::function<bool(const T&, NavigationElementType)>& action, NavigationElementType type) const {
        return _types.contains(type) && action && action(Entity, type);
    }
};

using EntityElement = NavigationElementWrapper<ecs::Entity>;
