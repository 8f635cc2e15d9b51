/*
 * Keeps the elements of one menu tree by entry type, and the chain of points walked through it.
 * Settings name the types below an entry, and each registered element then decides through
 * CanDisplay whether it appears. A tap passes OnClick and the check for children before ToPoint
 * makes the point current and appends it. Jumps first rebuild the chain from the root, so that
 * stepping back from them has somewhere to land. Points take their texts and icons from their
 * element first and from the current block second.
 */
#include "game/ui/navigation/NavigationBlock.h"

#include "game/ui/facade/Model.h"

#include <algorithm>
#include <stdexcept>

namespace {

std::shared_ptr<NavigationPoint> MakePoint(NavigationElementType type, std::shared_ptr<INavigationElement> element) {
    auto point = std::make_shared<NavigationPoint>();
    point->Type = type;
    point->Element = std::move(element);
    return point;
}

} // namespace

// The fallback asks the model's current block, which need not be the one that made this point.
// Without a block, or without settings for the type, the data is empty.
NavigationButtonData NavigationPoint::GetButtonData() const {
    if (auto own = Element->GetButtonData(Type)) return *own;
    auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    return block ? block->GetElementButtonData(Type, *Element).value_or(NavigationButtonData{})
                 : NavigationButtonData{};
}

NavigationScreenData NavigationPoint::GetScreenData() const {
    if (auto own = Element->GetScreenData(Type)) return *own;
    auto block = Vitora::Model::Instance().GetCurrentNavBlock();
    return block ? block->GetElementScreenData(Type).value_or(NavigationScreenData{}) : NavigationScreenData{};
}

// An element lands in one list for each of its types, in order of registration. Registering it
// twice lists it twice.
void NavigationBlock::RegisterElement(const std::shared_ptr<INavigationElement>& element) {
    for (NavigationElementType type : element->Types()) _elements[type].push_back(element);
}

// Types() has to answer as it did at registration, or entries stay behind. One match goes per
// type, and an emptied list keeps its key, so GetElements still returns it instead of throwing.
void NavigationBlock::RemoveElement(INavigationElement& element) {
    for (NavigationElementType type : element.Types()) {
        auto list = _elements.find(type);
        if (list == _elements.end()) continue;
        auto found = std::find_if(list->second.begin(), list->second.end(),
                                  [&](const auto& registered) { return registered.get() == &element; });
        if (found != list->second.end()) list->second.erase(found);
    }
}

const std::vector<std::shared_ptr<INavigationElement>>& NavigationBlock::GetElements(NavigationElementType type) const {
    auto found = _elements.find(type);
    if (found == _elements.end()) throw std::out_of_range("nobody ever served " + reflect::NameOf(type));
    return found->second;
}

NavigationPoints NavigationBlock::GetPointsOfType(NavigationElementType type) const {
    NavigationPoints points;
    auto found = _elements.find(type);
    if (found == _elements.end()) return points;
    // The loop runs over a copy because CanDisplay is foreign code: if it registered or removed an
    // element, iterators into the live list could become invalid.
    for (const auto& element : std::vector(found->second))
        if (element->CanDisplay(type)) points.push_back(MakePoint(type, element));
    return points;
}

std::vector<NavigationElementType> NavigationBlock::GetChild(NavigationElementType type) const {
    const NavigationElementSettings* settings = _settings.Find(type);
    return settings ? settings->PossibleChilds() : std::vector<NavigationElementType>();
}

// Sorted by the settings' order of child types first, and by registration within one type.
NavigationPoints NavigationBlock::GetChildPointsOf(NavigationElementType type) const {
    NavigationPoints points;
    for (NavigationElementType child : GetChild(type))
        for (auto& point : GetPointsOfType(child)) points.push_back(std::move(point));
    return points;
}

NavigationPoints NavigationBlock::GetPointsToDisplay() const {
    return _currentPoint ? GetChildPointsOf(_currentPoint->Type) : NavigationPoints();
}

// Appends without looking at what is already there, so callers that replace a point must take the
// old one off first. A null point leaves no current point and an unchanged chain, then throws.
void NavigationBlock::ToPoint(std::shared_ptr<NavigationPoint> point, TransitionType transitionType) {
    _currentPoint = point;
    if (!point) throw std::invalid_argument("Null NavigationPoint for " + reflect::NameOf(transitionType));
    _chain.push_back(std::move(point));
}

void NavigationBlock::ClearNavigationChain() {
    _chain.clear();
    _currentPoint = nullptr;
}

// Takes the first root that can be shown. If there is none, the null passed on makes ToPoint
// throw, with the chain already cleared.
void NavigationBlock::ToRootPoint() {
    ClearNavigationChain();
    NavigationPoints roots = GetPointsOfType(MainElementType);
    ToPoint(roots.empty() ? nullptr : roots.front(), TransitionType::In);
}

// Puts the root into the chain without making it current, so a ToPoint call has to follow.
void NavigationBlock::PushRoot() {
    ClearNavigationChain();
    NavigationPoints roots = GetPointsOfType(MainElementType);
    if (roots.empty()) throw std::logic_error("nothing can be shown as " + reflect::NameOf(MainElementType));
    _chain.push_back(roots.front());
}

void NavigationBlock::ToPointInstant(std::shared_ptr<NavigationPoint> point) {
    PushRoot();
    ToPoint(std::move(point), TransitionType::Custom);
}

// Picks the first registered element without asking CanDisplay. An emptied list leaves the chain
// untouched, while a type never registered throws from GetElements.
void NavigationBlock::ToFirstPointOfType(NavigationElementType type) {
    const auto& elements = GetElements(type);
    if (elements.empty()) return;
    auto point = MakePoint(type, elements.front());
    PushRoot();
    ToPoint(std::move(point), TransitionType::In);
}

void NavigationBlock::ToPreviousPoint() {
    if (_chain.empty()) return;
    _chain.pop_back();
    if (_chain.empty()) return;
    // The point is taken off because ToPoint appends it again: from root, A, B the chain shrinks
    // to root, then becomes root, A with A current.
    auto previous = std::move(_chain.back());
    _chain.pop_back();
    ToPoint(std::move(previous), TransitionType::Out);
}

bool NavigationBlock::HandlePointClick(const std::shared_ptr<NavigationPoint>& point) {
    if (!point->Element->OnClick(point->Type)) return false;
    if (!point->Element->IgnoreChildrenDisplayCheck(point->Type) && GetChildPointsOf(point->Type).empty()) return false;
    ToPoint(point, TransitionType::In);
    return true;
}

std::shared_ptr<INavigationElement>
NavigationBlock::GetLastElementInChain(const std::function<bool(INavigationElement&)>& predicate) const {
    for (const auto& point : _chain)
        if (predicate(*point->Element)) return point->Element;
    return nullptr;
}

// Asks the element only for IsEnable and not for its GetButtonData, so an element can build on
// this data inside its own GetButtonData without endless recursion.
std::optional<NavigationButtonData> NavigationBlock::GetElementButtonData(NavigationElementType type,
                                                                          INavigationElement& element) const {
    const NavigationElementSettings* settings = _settings.Find(type);
    if (!settings) return std::nullopt;
    NavigationButtonData data = settings->GetDefaultButtonData();
    data.DisableState = !element.IsEnable(type);
    return data;
}

std::optional<NavigationScreenData> NavigationBlock::GetElementScreenData(NavigationElementType type) const {
    const NavigationElementSettings* settings = _settings.Find(type);
    return settings ? std::optional(settings->GetDefaultScreenData()) : std::nullopt;
}
