// How the bot finds its way through menus and questions.

#include "engine/ui/Stage.h"
#include "game/crime/prison/escape/PrisonEscapePopupView.h"
#include "game/life/main/MainScreenNavButton.h"
#include "game/life/people/NpcScreenController.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/MazeSolver.h"
#include "support/bot/Player.h"

namespace bot {

namespace {

// Bounds the rows one call of Walk presses on its way down, so menus that lead into each other
// cannot hold it forever.
constexpr int DeepestMenu = 8;
constexpr int PatienceForAnswers = 2000; ///< presses and frames
constexpr int PatienceForHome = 200;     ///< presses and frames
constexpr int FramesOfQuiet = 2;         ///< what one run asks for is shown in the next
constexpr int FramesOfVideo = 20;

/// The entries from which this one can be reached in its tree of menus, and itself.
std::set<Entry> WaysTo(Entry aim) {
    // The links of all trees are merged, child to parent. A multimap, because the same entry may
    // be listed under several parents.
    std::multimap<Entry, Entry> parents;
    for (const NavigationSet& tree : SettingsProvider::Get<NavigationSettings>().Sets)
        for (const NavigationElementSettings& entry : tree.Set.NavigationElementsSettings)
            for (Entry child : entry._possibleChilds) parents.emplace(child, entry._type);
    // These lists only ask for somebody; their people have no menu of their own there.
    std::erase_if(parents, [](const auto& link) {
        using enum NavigationElementType;
        return link.first == NpcScreen &&
               !std::set{RelationshipsScreen, PrisonRelationshipScreen, ColleaguesDirectory, OccupationTeachers,
                         Professors,          GangMembersList,          GangSquadMembersList}
                    .contains(link.second);
    });
    // Nor has a dog that is for sale.
    std::erase_if(parents,
                  [](const auto& link) { return link.second == Entry::Kennel || link.second == Entry::Shelter; });
    std::set<Entry> ways{aim};
    // Climbs from the aim to its parents and their parents. An entry goes on the open list only
    // when its insertion is new, so menus that contain each other still come to an end.
    for (std::vector<Entry> open{aim}; !open.empty();) {
        auto [from, to] = parents.equal_range(open.back());
        open.pop_back();
        for (; from != to; ++from)
            if (ways.insert(from->second).second) open.push_back(from->second);
    }
    return ways;
}

// The pointers are good only until the next press, which may take controls away. Whoever presses
// several times asks again or holds a ui::Ref.
template<class Control> std::vector<Control*> Open(const ui::Element& root) {
    std::vector<Control*> open;
    root.Each<Control>([&](Control& control) {
        if (control.CanPress()) open.push_back(&control);
    });
    return open;
}

/// Where something is asked now: the popup, the tutorial's mask, or somebody's screen in the middle of a talk.
const ui::Element* Question() {
    // The order matters: a popup comes before the tutorial's mask, and the mask before the screen.
    // While a tutorial runs without a mask the result is null, and the screen is not looked at.
    if (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup()) return popup;
    if (Vitora::Model::Instance().GetFirst<Components::TutorialComponent>())
        return engine::Single<ui::Stage>().FindOf<DarkMaskView>();
    Screen* screen = ScreenManager::Instance().CurrentScreen();
    auto* response = screen ? screen->FindOf<ResponseButton>() : nullptr;
    return response && response->ActiveInHierarchy() ? screen : nullptr;
}

// Told by the view that holds the button, not by its name or text.
bool IsAnswer(const ui::Button& button) {
    const ui::Element* view = button.Parent();
    return dynamic_cast<const ActionButtonView*>(view) || dynamic_cast<const ButtonWithPriceView*>(view) ||
           dynamic_cast<const ResponseButton*>(view);
}

// Fiddle leaves these alone, or a random press would leave the screen before anything was done on
// it.
bool IsWayBack(const ui::Pressable& control) {
    return control.Name() == "back" || control.Name() == "home" || control.Name() == "key";
}

} // namespace

void Player::AnswerAll() {
    const auto& queues = PopupQueueManager::Instance();
    // Counts idle passes in a row; anything busy sets them back to 0. With no current queue the
    // third idle pass returns, since 3 is more than FramesOfQuiet, and two frames have run by
    // then. A current queue that shows nothing gets 21 passes.
    for (int step = 0, quiet = 0; !IsOver(); ++step) {
        if (step > PatienceForAnswers)
            return Fail(QueueTrouble().empty() ? "the questions have no end, " + _game->Standing() : QueueTrouble());
        // A missing character counts as busy, so a loading scene is waited out and not taken for
        // silence.
        bool busy = Question() || ScreenManager::Instance().IsBlockerActive() ||
                    PopupViewManager::Instance().DarkBackOpened() || !Vitora::Model::Instance().GetCharacter();
        quiet = busy ? 0 : quiet + 1;
        if (quiet > (queues.HasCurrent() ? FramesOfVideo : FramesOfQuiet)) return;
        // With nothing to press, a frame must run, or the game could not move on to its next
        // question.
        if (!AnswerOnce()) Frame();
    }
}

bool Player::AnswerOnce() {
    // A press may destroy the question, and the Ref then reads as null where a plain pointer would
    // dangle.
    ui::Ref<ui::Element> question = const_cast<ui::Element*>(Question());
    if (!question) return false;
    // Only one tick is set per call. The next pass of AnswerAll looks again whether a button has
    // opened.
    if (Open<ui::Button>(*question).empty()) { // a form may want a tick before it can be sent
        const std::vector<ui::Toggle*> ticks = Open<ui::Toggle>(*question);
        if (!ticks.empty()) Act(*ticks.front());
        return !ticks.empty();
    }
    FillIn(*question);
    // Filling in may itself have closed the question. Something was done, so this still counts as
    // an answer.
    if (!question) return true;

    const auto* popup = dynamic_cast<const PopupViewBase*>(question.Get());
    if (auto* maze = dynamic_cast<PrisonEscapePopupView*>(question.Get())) {
        // One step per call, solved afresh from where the player stands now.
        Act(maze->ButtonFor(MazeSolver(maze->Maze()).ShortestStep(maze->PlayerPos()).value())); // guard or no guard
        return true;
    }
    if (dynamic_cast<DarkMaskView*>(question.Get())) return Press("clickable");
    std::vector<ui::Button*> buttons = Open<ui::Button>(*question);
    // A popup may be answered by any open button, its closing one included. On a screen the other
    // buttons lead elsewhere, so only real answers stay.
    if (!popup) std::erase_if(buttons, [](ui::Button* button) { return !IsAnswer(*button); });
    if (buttons.empty()) return false;
    std::vector<float> weights;
    int place = 0;
    // Places count answers only: a closing button followed by two answers gets -1, 0 and 1.
    for (ui::Button* button : buttons)
        weights.push_back(_habit.Answers({.Title = button->Text,
                                          .Place = IsAnswer(*button) ? place++ : -1,
                                          .IsGold = *button->Color == "gold",
                                          .Popup = popup}));
    // When the taste gives no button any weight, one is drawn evenly, so a question is never left
    // standing for want of liking.
    Act(*buttons[Choose(weights).value_or(_choice() % buttons.size())]);
    return true;
}

void Player::FillIn(const ui::Element& question) {
    // Refs, because setting one field may remove the others.
    std::vector<ui::Ref<ui::Pressable>> fields;
    for (ui::Pressable* control : Open<ui::Pressable>(question)) {
        auto* input = dynamic_cast<ui::Input*>(control);
        // Text is written only into empty inputs, while dropdowns and sliders are set on every
        // call.
        if (input ? input->Text->empty() : dynamic_cast<ui::Dropdown*>(control) || dynamic_cast<ui::Slider*>(control))
            fields.emplace_back(control);
    }
    for (auto& field : fields)
        if (field) Act(*field);
}

bool Player::GoHome() {
    for (int step = 0; step < PatienceForHome; ++step) {
        // The first pass skips AnswerAll when nothing is asked, which saves the quiet frames.
        // Later passes always answer what the last press brought up.
        if (step > 0 || Question()) AnswerAll();
        if (IsOver()) return false;
        // This button is the sign that the main screen is reached.
        if (HeadlessGame::FindButton("agePlus")) return true;
        if (!Press("home") && !Press("back")) Fiddle();
    }
    Fail("no way leads back to the main screen, " + _game->Standing());
    return false;
}

/// On a screen of its own kind, an editor or a maze: presses a few things, then what applies them.
void Player::Fiddle() {
    // A habit's own rule comes first; when it returns true, nothing is pressed at random.
    if (_habit.OnOwnScreen && _habit.OnOwnScreen(*this)) return;
    ui::Ref<Screen> screen = ScreenManager::Instance().CurrentScreen();
    // Stops as soon as a press leads to another screen, whose controls are not meant here.
    for (int press = 0; press < 6 && screen && screen.Get() == ScreenManager::Instance().CurrentScreen(); ++press) {
        auto controls = Open<ui::Pressable>(*screen);
        std::erase_if(controls, [](ui::Pressable* control) { return IsWayBack(*control); });
        if (controls.empty()) return;
        Act(*controls[_choice() % controls.size()]);
    }
    Press("apply");
}

std::vector<Player::Row> Player::Rows() {
    std::vector<Row> rows;
    Screen* screen = ScreenManager::Instance().CurrentScreen();
    if (!screen) return rows;
    for (ui::Button* button : Open<ui::Button>(*screen)) {
        if (button->Name() != "button") continue;
        if (auto* row = dynamic_cast<NavigationButton*>(button->Parent())) rows.push_back({button, row->Point()});
        if (auto* door = dynamic_cast<MainScreenNavButton*>(button->Parent())) rows.push_back({button, door->Point()});
    }
    // Walk reads the point of each row without asking, so rows that have none must go.
    std::erase_if(rows, [](const Row& row) { return !row.Point; });
    return rows;
}

float Player::LikingFor(Entry entry) const {
    // An entry the habit does not mention weighs 1, so a liking of 3 makes it three times as heavy
    // as an unmentioned one.
    auto liking = _habit.Likes.find(entry);
    return liking == _habit.Likes.end() ? 1 : liking->second;
}

/// Goes down the menus until the aim is pressed or, without one, until something was done.
bool Player::Walk(const RowTaste& taste, std::optional<Entry> aim) {
    const auto& model = Vitora::Model::Instance();
    for (int depth = 0; depth < DeepestMenu && !IsOver(); ++depth) {
        std::vector<Row> rows = Rows();
        std::map<Entry, int> ofKind;
        for (const Row& row : rows) ++ofKind[row.Point->Type];
        std::vector<float> weights;
        for (const Row& row : rows) {
            // The habit's taste for rows matters only where there is a choice among equals, or
            // where the row stands for an entity. A row weighing 1000 with a row taste of 0.5
            // comes to 500.
            bool oneOfMany = ofKind[row.Point->Type] > 1 || dynamic_cast<EntityElement*>(row.Point->Element.get());
            weights.push_back(taste(*row.Point) * (oneOfMany && _habit.Rows ? _habit.Rows(*row.Point) : 1));
        }
        auto chosen = Choose(weights);
        if (!chosen) return false;

        // Holds the point past the press, to compare it with where the game stands afterwards.
        const auto point = rows[*chosen].Point;
        Act(*rows[*chosen].Button);
        AnswerAll();
        auto now = model.GetCurrentNavPoint();
        const bool entered = now && now->Type == point->Type && !IsOver();
        if (entered && Rows().empty()) Fiddle();
        // An empty aim equals no type, so a stroll goes on down until a press opens no further
        // menu.
        if (point->Type == aim) {
            // The aim may be a list that asks with whom, or which.
            if (entered) Walk([this](const NavigationPoint& row) { return LikingFor(row.Type); }, {});
            // Pressing the aim is enough; whether the inner walk found a row is not told.
            return true;
        }
        if (!entered) return false;
    }
    return false;
}

bool Player::Visit(Entry entry, RowTaste rows, AnswerTaste answers) {
    if (!GoHome()) return false;
    // Should a BreakOff unwind the visit, the lines that restore the tastes are skipped, and
    // Undisturbed puts them back.
    const RowTaste usualRows = rows ? std::exchange(_habit.Rows, rows) : _habit.Rows;
    const AnswerTaste usualAnswers = answers ? std::exchange(_habit.Answers, answers) : _habit.Answers;
    const std::set<Entry> ways = WaysTo(entry);
    // An entry that hangs only under the menu has no row on the main screen, so the menu is opened
    // first.
    if (ways.contains(Entry::Menu) && !ways.contains(Entry::MainScreen) && Press("menu")) AnswerAll();
    // What is at hand is taken before a longer way is tried.
    auto taste = [&](const NavigationPoint& row) { return row.Type == entry ? 1000.f : ways.contains(row.Type); };
    // Rows off the way weigh 0 and are not chosen. The aim beside three ways to it weighs 1000
    // against 3.
    bool reached = Walk(taste, entry);
    // Before the tastes are restored, so that the last questions are still answered in the manner
    // of this visit.
    AnswerAll();
    _habit.Rows = usualRows;
    _habit.Answers = usualAnswers;
    return reached;
}

void Player::Stroll() {
    if (GoHome()) Walk([this](const NavigationPoint& row) { return LikingFor(row.Type); }, {});
}

} // namespace bot
