/*
 * Plays lives by pressing controls on the stage, as a Habit tells it to. Live begins a life, and
 * LiveToTheEnd then alternates a year of plans with AgeUp, or hands over to LiveBlindly. Presses
 * go through Act and time through Frame, so the trail, faults, watches, the diary and breaks are
 * dealt with in those two. The first call of Fail makes IsOver true, which is how the loops stop
 * after a failure.
 */
#include "support/bot/Player.h"

#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/life/death/DeathPopup.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/save/FileSaver.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/bot/Watch.h"

#include <numeric>
#include <ostream>

namespace bot {

namespace {

constexpr double FrameSeconds = 0.1; ///< the longest frame that the window lets the game have
constexpr int OldestAge = 150;
constexpr int PatienceForYear = 60;        ///< presses of Age
constexpr int BlindPatienceForYear = 3000; ///< presses
constexpr int BlindLongLife = 5000;        ///< presses; who goes back in time again and again never dies
constexpr int PatienceForPress = 200;      ///< frames

/// What the player would call it.
std::string NameOf(const ui::Pressable& control) {
    std::string text;
    if (const auto* button = dynamic_cast<const ui::Button*>(&control)) text = button->Text;
    if (text.empty()) text = control.Label;
    // Climbs to the nearest view, so a button "ok" with the text "Yes" in the view "Shop" becomes
    // "Shop/ok 'Yes'". Outside of any view the part before the slash is empty.
    const ui::Element* view = &control;
    while (view->Parent() && !dynamic_cast<const ui::View*>(view)) view = view->Parent();
    const auto* owner = dynamic_cast<const ui::View*>(view);
    return (owner ? owner->Template() : std::string()) + "/" + control.Name() + (text.empty() ? "" : " '" + text + "'");
}

} // namespace

std::vector<Watch::Maker>& Watch::Makers() {
    static std::vector<Maker> makers;
    return makers;
}

Player::Player(std::uint64_t seed, Habit habit, std::ostream* reader)
    : _seed(seed), _habit(std::move(habit)), _reader(reader), _choice(seed) {
    // The watches must exist before Start, which calls them and sets a listener that walks through
    // them.
    for (Watch::Maker make : Watch::Makers()) _watches.emplace_back(make())->_player = this;
    Start({});
}

Player::~Player() {
    // What listens to the game goes before it.
    engine::Single<engine::Analytics>().OnEvent = {};
    _watches.clear();
    _saves.reset();
    _me.reset();
}

void Player::Start(std::shared_ptr<engine::MemoryDisk> disk) {
    // The presses so far are added to the seed, so a game that is started again does not repeat
    // the chances it began with: seed 7 after 40 presses starts with 47. Listeners and settings
    // are given in the callback, since each start needs them anew.
    _game =
        std::make_unique<HeadlessGame>(_seed + static_cast<std::uint64_t>(_report.Presses), std::move(disk), [this] {
            engine::Single<LocalizationProvider>().OnFound = [this](const std::string& file, const std::string& key) {
                ++_report.Words[file][key];
            };
            engine::Single<engine::Analytics>().OnEvent = [this](const std::string& event, const auto& parameters) {
                for (auto& watch : _watches) watch->OnAnalytics(event, parameters);
            };
            if (_habit.Prepare) _habit.Prepare();
        });
    if (_habit.BreaksOff > 0) {
        _saves = std::make_unique<EventListener>();
        EventSystem::Subscribe<Messages::FilesSavingRequested>(_saves.get(), [this](const auto& batch) {
            if (batch->Prepare) NoteWhatIsSaved(); // only a year has
        });
    }
    for (auto& watch : _watches) watch->OnStart();
}

void Player::NewLife() {
    // With a hand that plays and the tutorial not skipped, the game's own beginning is played, for
    // at most 100 rounds of waiting and answering. Frame sets _me as soon as there is a character,
    // and that ends the loop.
    if (_sitting.Hand && !SettingsProvider::Get<CommonSettings>().SkipTutorial &&
        !Vitora::Application::GetTutorialState())
        for (int press = 0; press < 100 && !_me; ++press) Wait(0.5), AnswerOnce(); // a newcomer picks a face
    else
        _game->NewLife();
    Frame();
    if (!_me) throw std::runtime_error("no life begins, " + _game->Standing());
}

// Exceptions from anywhere in the life end up as a failure in the report, so the caller gets a
// report in those cases too.
Report Player::Live(Sitting sitting) {
    _sitting = sitting;
    _report.Lives = 1;
    try {
        NewLife();
        do {
            if (_habit.Instead) {
                while (!Undisturbed([this] { _habit.Instead(*this); })) continue;
                break;
            }
            // A player who breaks off also goes back in time from some of its deaths. Such a death
            // is not counted: age and OnDeath come after this loop.
            do LiveToTheEnd();
            while (_habit.BreaksOff > 0 && IsOver() && Sometimes(0.3) && GoBackInTime());
            // A sitting that has run out of years stops here as well, without an age at death.
            if (!_report.Failures.empty() || !IsOver()) break;
            _report.AgesAtDeath.push_back(Me().AgeInYears());
            for (auto& watch : _watches) watch->OnDeath();
        } while (_habit.AfterDeath && _habit.AfterDeath(*this));
    } catch (const std::exception& error) {
        Fail(error.what());
    }
    // Added past Fail, which keeps only one entry, so that each missing text is listed.
    if (_game)
        for (const std::string& lookup : LocalizationProvider::Missed())
            _report.Failures.push_back("seed " + std::to_string(_seed) + ": no text for " + lookup);
    return _report;
}

std::string Player::QueueTrouble() {
    const auto& queues = PopupQueueManager::Instance();
    if (!queues.HasCurrent() || queues.FirstPopup()) return "";
    return "the popup queue '" + queues.CurrentQueueId() + "' stays open and empty";
}

// A failure counts as the end, whether or not the last page is open.
bool Player::IsOver() const {
    PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    return !_report.Failures.empty() || (popup && popup->Shows<DeathPopup>());
}

void Player::Fail(const std::string& what) {
    if (!_report.Failures.empty()) return; // the first is the cause
    std::string trail;
    for (const std::string& press : _trail) trail += (trail.empty() ? "" : " > ") + press;
    _report.Failures.push_back("seed " + std::to_string(_seed) + ", year " + std::to_string(_report.Years) + ": " +
                               what + "; after " + (trail.empty() ? "no press" : trail));
}

// A sitting of 0 years has no limit. The blind life goes on after each break until it has run to
// its end, and the second loop is then skipped.
void Player::LiveToTheEnd() {
    if (_habit.Blind)
        while (!Undisturbed([this] { LiveBlindly(); })) continue;
    while (!_habit.Blind && !IsOver() && (!_sitting.Years || _report.Years < _sitting.Years)) {
        // What was left of a year's plans is forgotten over a break.
        Undisturbed([this] { FollowHabit(); });
        Undisturbed([this] { AgeUp(); });
        if (Me().AgeInYears() > OldestAge) Fail("this life has no end");
    }
}

void Player::FollowHabit() {
    AnswerAll();
    if (_habit.EachYear && !IsOver()) _habit.EachYear(*this);
    std::vector<Entry> visits;
    // An entry that is due three times stands in the list three times. The shuffle mixes the
    // visits, which would otherwise follow the order of the map.
    for (auto [entry, rate] : _habit.Visits) visits.insert(visits.end(), static_cast<std::size_t>(Times(rate)), entry);
    std::ranges::shuffle(visits, _choice);
    for (Entry entry : visits) Visit(entry);
    for (int strolls = Times(_habit.Strolls); strolls > 0; --strolls) Stroll();
}

// Tries until the date has moved, as a press of Age may be held up by popups. Where there is no
// way home it leaves without counting a year. Watches hear of the year once its questions are
// answered, and not if it ended the life.
void Player::AgeUp() {
    const WorldDate before = WorldDateModule::CurrentDate();
    for (int attempt = 0; WorldDateModule::CurrentDate() == before; ++attempt) {
        if (!GoHome()) return;
        // A queue may wait for a video; after that it would keep every popup away, also the last one.
        std::string stuck = QueueTrouble();
        if (attempt > PatienceForYear)
            return Fail(stuck.empty() ? "the year does not pass, " + _game->Standing() : stuck);
        if (!stuck.empty() || !Press("agePlus")) Wait(0.2);
    }
    ++_report.Years;
    AnswerAll();
    if (!IsOver())
        for (auto& watch : _watches) watch->OnYear();
}

void Player::LiveBlindly() {
    auto& stage = engine::Single<ui::Stage>();
    for (int sinceYear = 0, idle = 0, queueStuck = 0; !IsOver() && _report.Presses <= BlindLongLife;) {
        // Gathered anew for each press, because the one before may have removed controls.
        std::vector<ui::Pressable*> possible;
        stage.Root().Each<ui::Pressable>([&](ui::Pressable& control) {
            if (control.CanPress()) possible.push_back(&control);
        });
        if (possible.empty()) {
            if (++idle > PatienceForPress) Fail("nothing can be pressed, " + _game->Standing());
            Frame();
            continue;
        }
        idle = 0;
        // Most of the game would never be pressed by lives that end themselves in childhood.
        if (auto here = Vitora::Model::Instance().GetCurrentNavPoint();
            here && here->Type == Entry::Menu && _report.Years < 40)
            for (const Row& row : Rows())
                if (row.Point->Type == Entry::MenuEndLife) std::erase(possible, row.Button);
        const WorldDate before = WorldDateModule::CurrentDate();
        // Time goes on, else lives would be spent in menus and on trips to the past.
        auto* age = stage.Find<ui::Button>("agePlus");
        const bool atHome = age && age->CanPress();
        // Age gets a quarter of the presses at home beside its usual chance: among 20 controls
        // that is 0.25 + 0.75 / 20, about 29 in 100.
        Act(atHome && Sometimes(0.25) ? *age : *possible[_choice() % possible.size()]);
        // Only presses at home add to the count, and a queue in order sets it back to 0.
        queueStuck = QueueTrouble().empty() ? 0 : queueStuck + atHome;
        if (queueStuck > PatienceForYear) Fail(QueueTrouble());
        // A trip to the past also changes the date, but it is no year lived and does not reset the
        // patience.
        if (WorldDateModule::CurrentDate() > before) {
            ++_report.Years;
            sinceYear = 0;
        } else if (++sinceYear > BlindPatienceForYear) {
            Fail("the year never passes, " + _game->Standing());
        }
    }
}

bool Player::Press(std::string_view nameOrText) {
    ui::Button* button = HeadlessGame::FindButton(nameOrText);
    if (button) Act(*button);
    // Tells whether there was such a button. The pointer is merely compared with null, since the
    // press may have removed what it points to.
    return button;
}

void Player::Act(ui::Pressable& control) {
    // Noted before the press, so that a failure during it names it as the last of the trail, which
    // keeps 12.
    _trail.push_back(NameOf(control));
    if (_trail.size() > 12) _trail.pop_front();
    ++_report.Presses;
    if (control.Tag == Adventure::FlightTag) return Frame(); // a life is played to its end
    const auto share = static_cast<float>(Draw());
    if (auto* button = dynamic_cast<ui::Button*>(&control)) {
        if (_reader && !button->Text->empty()) *_reader << "    > " << *button->Text << '\n';
        if (!_sitting.Hand || !_sitting.Hand->Press(*button)) button->Press();
    } else if (auto* toggle = dynamic_cast<ui::Toggle*>(&control)) {
        toggle->Press();
    } else if (auto* slider = dynamic_cast<ui::Slider*>(&control)) {
        // A slider from 10 to 20 with a share of 0.25 is dragged to 12.5.
        slider->Drag(slider->Min + (slider->Max - slider->Min) * share);
    } else if (auto* dropdown = dynamic_cast<ui::Dropdown*>(&control)) {
        // Who presses blindly also tries the place behind the last one.
        std::size_t places = dropdown->Options->size() + _habit.Blind;
        // With four options a blind player has five places, and a share of 0.9 gives 4, one behind
        // the last index.
        const auto place = static_cast<int>(static_cast<float>(places) * share);
        if (!_sitting.Hand || !_sitting.Hand->Choose(*dropdown, place)) dropdown->Choose(place);
    } else if (auto* input = dynamic_cast<ui::Input*>(&control)) {
        // A blind player also hands in an empty text, or one with placeholders and markup, as for
        // a share of 0.5.
        input->Type(!_habit.Blind || share > 0.6f ? "Amélie" : share > 0.3f ? "{0} <b>%Name" : "");
    }
    Frame();
    if (Vitora::Model::Instance().GetCharacter())
        for (auto& watch : _watches) watch->AfterPress();
    // Comes last because a break may leave by an exception, and the watches must have seen the
    // press by then.
    MaybeBreakOff();
}

void Player::Wait(double seconds) {
    // Rounds up to whole frames: 0.25 seconds take three of them.
    for (; seconds > 0; seconds -= FrameSeconds) Frame();
}

void Player::Frame() {
    engine::Single<engine::Loop>().Advance(FrameSeconds);
    if (!_game->Faults().empty()) Fail(_game->Faults().front());
    // The last character is kept while the game has none, so Me() still answers.
    if (auto character = Vitora::Model::Instance().GetCharacter()) _me = character;
    if (_reader && _me) ReadDiary();
    NoticePopup();
    if (_me)
        for (auto& watch : _watches) watch->AfterFrame();
}

void Player::NoticePopup() {
    PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    // A popup that stays open is told once. It is told again if another one came in between.
    if (!popup || popup == _lastPopup.Get()) return;
    _lastPopup = popup;
    if (_reader) *_reader << "  [" << popup->Template() << "]\n" << HeadlessGame::WordsOf(*popup);
    for (auto& watch : _watches) watch->OnPopup(*popup);
}

void Player::ReadDiary() {
    const WorldDate today = WorldDateModule::CurrentDate();
    if (std::exchange(_diaryDate, today) != today) {
        _diaryRead.clear();
        *_reader << "\n== " << Me().AgeInYears() << " ==\n";
    }
    const auto* lines = Me().AgeLog.Log().Find(today);
    if (!lines) return;
    std::multiset<std::string> written;
    for (const Record& line : lines->Records) {
        written.insert(line.Text);
        // Prints what the last look had not seen, by count: if "It rains." was read once and now
        // stands there twice, the second is printed.
        if (written.count(line.Text) > _diaryRead.count(line.Text)) *_reader << line.Text << '\n';
    }
    _diaryRead = std::move(written);
}

// For the weights 1, 0 and 3 a draw of 0.5 leaves 2, then 1, 1 and -2, so place 2 is chosen. A
// weight of 0 cannot take the rest below 0 and is not chosen; with no weights, or zeros alone,
// nothing is.
std::optional<std::size_t> Player::Choose(const std::vector<float>& weights) {
    double left = Draw() * std::accumulate(weights.begin(), weights.end(), 0.0);
    for (std::size_t place = 0; place < weights.size(); ++place)
        if ((left -= weights[place]) < 0) return place;
    return std::nullopt;
}

} // namespace bot
