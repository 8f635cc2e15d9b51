/*
 * Turns the points of the current navigation block into the rows of a scrolling list. Setup reads
 * block and point from the model, groups the points into sections and gives each to AddSection,
 * which orders it and has ListButtonKinds make rows by the type of the point. The scroll position
 * is kept in the navigation point, not in the screen: KeepScroll writes it on a click or when the
 * screen goes, and Setup reads it back. RefreshActionScreenButtons updates the rows in place,
 * while UpdateCurrentScreen can lead to a full Setup.
 */
#include "game/ui/screens/ActionsScreenController.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/screens/ListSections.h"
#include "game/ui/second/AssetScrollView.h"
#include "game/ui/second/SecondLayout.h"

#include <algorithm>

using namespace Components;

REGISTER_SCREEN(ActionsScreenController);

namespace {

// A local static is built on first use, so the map exists for the first registration, whichever
// file that comes from.
std::map<NavigationElementType, ListButtonKinds::Maker>& Makers() {
    static std::map<NavigationElementType, ListButtonKinds::Maker> makers; // filled before the program starts
    return makers;
}

// A point without an entity gets no row, so a section can end up with fewer rows than points. A
// surrogate gets its priced row even if the button data also asks for the dead one.
void AddPerson(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    if (!NavigationUtils::EntityOf(*point)) return;
    auto npc = NavigationUtils::NpcOf(*point);
    if (npc && npc->IsSurrogate())
        ListButtonKinds::Add<PersonButtonWithPriceView>(rows, point);
    else if (point->GetButtonData().DeadNpcButton)
        ListButtonKinds::Add<DeathPersonButtonView>(rows, point);
    else
        ListButtonKinds::Add<PersonButtonView>(rows, point);
}
LISTS_ENTRIES_BY(NpcScreen, AddPerson);

// Whether a tile is made depends on the type of the list that is open, not on that of the point.
// Make also falls back on this for types without a maker.
void AddActivity(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    auto list = Vitora::Model::Instance().GetCurrentNavPoint();
    if (list && SecondLayout::ShowsTiles(list->Type)) return ListButtonKinds::Add<ActivityTileView>(rows, point);
    ListButtonKinds::Add<ActivityButtonView>(rows, point);
}

void AddVersion(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    SecondLayout::IsOn() ? AddActivity(rows, point) : ListButtonKinds::Add<ApplicationVersionView>(rows, point);
}
LISTS_ENTRIES_BY(MenuAppVersion, AddVersion);
LISTS_ENTRIES_WITH(AssetItem, AssetButtonView);
LISTS_ENTRIES_WITH(AssetItemProfile, AssetButtonView);

/// Takes the first point of a type out of a list.
std::shared_ptr<NavigationPoint> Take(NavigationPoints& points, NavigationElementType type) {
    auto found = std::find_if(points.begin(), points.end(), [&](const auto& point) { return point->Type == type; });
    if (found == points.end()) return nullptr;
    auto taken = *found;
    points.erase(found);
    return taken;
}

/// What is within reach first; else in no order that means anything, but in the same one at every visit.
void MixForGood(NavigationPoints& points) {
    // Sorted by the pair, where false comes before true, then by the hash of title and money. The
    // order holds as long as those stay the same. It is a multimap because two offers with equal
    // title and money have equal keys, and a map would drop one of them.
    std::multimap<std::pair<bool, std::size_t>, std::shared_ptr<NavigationPoint>> mixed;
    for (const auto& point : points) {
        const NavigationButtonData data = point->GetButtonData();
        mixed.emplace(
            std::pair(data.ClickableDisable, std::hash<std::string>()(data.Title + std::to_string(data.MoneyValue))),
            point);
    }
    points.clear();
    for (auto& [lot, point] : mixed) points.push_back(std::move(point));
}

} // namespace

bool ListButtonKinds::Register(NavigationElementType type, Maker maker) {
    // The first maker of a type stays; a second registration changes nothing and answers false.
    return Makers().emplace(type, std::move(maker)).second;
}

void ListButtonKinds::Make(ui::List& rows, const std::shared_ptr<NavigationPoint>& point) {
    if (auto maker = Makers().find(point->Type); maker != Makers().end())
        maker->second(rows, point);
    else
        AddActivity(rows, point);
}

ActionsScreenController::ActionsScreenController() {
    _nothing.Active = false;
    EventSystem::Subscribe<RefreshActionScreenButtons>(this, &ActionsScreenController::OnRefreshActionScreenButtons);
    EventSystem::Subscribe<UpdateCurrentScreen>(this, &ActionsScreenController::OnUpdateCurrentScreen);
    EventSystem::Subscribe<Messages::NavigationPointClick>(this, &ActionsScreenController::KeepScroll);
    Setup();
}

ActionsScreenController::~ActionsScreenController() { KeepScroll(); }

void ActionsScreenController::KeepScroll() {
    if (_currentPoint) _currentPoint->ScrollOffset = _list.Scroll;
}

void ActionsScreenController::Setup() {
    const Vitora::Model& model = Vitora::Model::Instance();
    auto block = model.GetCurrentNavBlock();
    _currentPoint = model.GetCurrentNavPoint();
    _list.Clear();
    if (!block || !_currentPoint) return;
    _headerView.SetData(_currentPoint->GetScreenData());

    // The point of the way itself keeps how far the list was scrolled; of several the one nearest the root.
    for (const auto& point : block->NavigationChain())
        if (point->Type == _currentPoint->Type) {
            _currentPoint = point;
            break;
        }
    _list.Scroll = _currentPoint->ScrollOffset;
    _grid.Active = SecondLayout::ShowsTiles(_currentPoint->Type);

    auto sections = ListSections::GetPointsGroups(block->GetPointsToDisplay(), _currentPoint->Type);
    // Mixed before AddSection, whose partition is stable: disabled points still sink to the end
    // there, but the mixed order survives within both halves.
    if (_currentPoint->Type == NavigationElementType::FullTimeJobs)
        for (NavigationPointsGroup& section : sections) MixForGood(section.NavigationPoints);
    if (!sections.empty() && sections.front().Name.empty()) _headerView.SetBottomLine();
    for (NavigationPointsGroup& section : sections) AddSection(std::move(section));
    ShowNothing(_list.Children().empty());
}

void ActionsScreenController::ShowNothing(bool empty) {
    // Acts only on a change, so a list that stays empty keeps its random text over several Setups.
    // The constructor hides the text first, which makes the first empty list count as a change.
    if (empty == _nothing.Active) return;
    _nothing.Active = empty;
    if (empty) _nothing = LocalizationProvider::GetRandom("list_empty");
    _me.Initialize(empty ? Vitora::Model::Instance().GetCharacter() : nullptr);
    _me.SetDisplayState(empty);
}

// The special points are taken out before the sorting and put back at fixed places. From disabled
// A, version V, night life N, enabled B and romantic life R, the partition makes B, A, and the
// inserts make N, R, B, A, V. Without N the romantic point still goes to place 1, giving B, R, A,
// V, or to place 0 if nothing else is left.
void ActionsScreenController::AddSection(NavigationPointsGroup section) {
    NavigationPoints& points = section.NavigationPoints;
    auto version = Take(points, NavigationElementType::MenuAppVersion);
    auto nightLife = Take(points, NavigationElementType::NightLife);
    auto romanticLife = Take(points, NavigationElementType::RomanticLife);
    std::stable_partition(points.begin(), points.end(),
                          [](const auto& point) { return !point->GetButtonData().DisableState; });
    if (nightLife) points.insert(points.begin(), nightLife);
    if (romanticLife) points.insert(points.begin() + (points.empty() ? 0 : 1), romanticLife);
    if (version) points.push_back(version);

    const bool secondLayout = SecondLayout::IsOn(), titled = !section.Name.empty();
    if (secondLayout && titled && _currentPoint->Type == NavigationElementType::AssetsScreen)
        return AddPurchases(points);
    if (titled) _list.Add<SplitterView>(section.Name);
    // Counted after the title, so that the title is not taken for the first row. With 3 children
    // before and three rows added, row 3 gets the first edge and row 5 the second. The end is read
    // from the list, as a point may have made no row.
    std::size_t before = _list.Children().size();
    for (const auto& point : points) ListButtonKinds::Make(_list, point);
    for (std::size_t i = before; i < _list.Children().size(); ++i)
        if (auto* row = dynamic_cast<ListRow*>(_list.Children()[i])) {
            // In the second game every row is a sheet of its own.
            row->SetEdges(secondLayout || i == before, secondLayout || i + 1 == _list.Children().size());
            if (_grid.Active) row->LayInGrid();
        }
}

void ActionsScreenController::AddPurchases(const NavigationPoints& things) {
    // Titled asset sections that follow each other share one scroll view under one heading. A new
    // pair is made only if the last child is something else or is already dying.
    auto* pages = _list.Children().empty() ? nullptr : dynamic_cast<AssetScrollView*>(_list.Children().back());
    if (!pages || pages->Dying()) {
        _list.Add<SplitterView>(LocalizationProvider::GetRandom("your_purchases"));
        pages = &_list.Add<AssetScrollView>();
    }
    pages->InstanceGridGroups(things);
}

void ActionsScreenController::OnLateUpdate() {
    constexpr int Margin = 4;
    int place = 0;
    for (ui::Element* child : _list.Children()) {
        if (child->Dying()) continue;
        if (auto* person = dynamic_cast<PersonButtonView*>(child)) {
            // Only rows on screen or up to 4 places beyond it carry a person icon: with 10 to 18
            // visible these are 6 to 22. Dying rows are skipped without raising the count.
            bool near = place >= _list.FirstVisible - Margin && place <= _list.LastVisible + Margin;
            near ? person->ShowPersonIcon() : person->HidePersonIcon();
        }
        ++place;
    }
}

void ActionsScreenController::OnRefreshActionScreenButtons(RefreshActionScreenButtons) {
    // Runs over a copy of the child pointers, so the loop holds even if an update adds rows to the
    // list.
    for (ui::Element* child : std::vector(_list.Children()))
        if (auto* button = dynamic_cast<NavigationButton*>(child); button && !button->Dying()) button->UpdateState();
}

void ActionsScreenController::OnUpdateCurrentScreen(UpdateCurrentScreen) {
    if (Vitora::Model::Instance().GetCurrentNavPoint() == _currentPoint) Setup();
}
