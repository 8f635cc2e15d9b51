#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/model/person/Character.h"
#include "support/HeadlessGame.h"
#include "support/bot/Habit.h"
#include "support/bot/Ledger.h"
#include "support/bot/Report.h"

#include <deque>
#include <random>

namespace bot {

class Watch;

/// Presses in the player's stead, through a window.
struct Hand {
    virtual ~Hand() = default;
    /// False leaves the press to the player.
    virtual bool Press(ui::Button& button) = 0;
    virtual bool Choose(ui::Dropdown& dropdown, int place) = 0;
};

struct Sitting {
    bot::Hand* Hand = nullptr;
    /// After so many the player gets up; 0 is never.
    int Years = 0;
};

/// Lives one life by a habit, pressing what a player would press. The same seed and habit give the same life.
class Player {
public:
    /// `reader` gets the life as it is read: every popup, answer and line of the diary.
    Player(std::uint64_t seed, Habit habit, std::ostream* reader = nullptr);
    ~Player();
    /// To its end, or to the first failure.
    Report Live(Sitting sitting = {});

    // ---- for the rules of habits
    Character& Me() const { return *_me; }
    /// Walks to an entry through the menus, presses it and answers what follows. False when it is not to be had now.
    /// The tastes given hold for this visit, instead of the habit's.
    bool Visit(Entry entry, RowTaste rows = {}, AnswerTaste answers = {});
    /// The same without an aim.
    void Stroll();
    /// Answers until nothing is asked any more.
    void AnswerAll();
    /// Presses the button of this name or with this text, and lets a moment pass.
    bool Press(std::string_view nameOrText);
    /// Presses or sets a control, and lets a moment pass.
    void Act(ui::Pressable& control);
    void Wait(double seconds);
    /// Quits the program and starts it again.
    void Restart();
    /// From the last page or the menu: another life on the same installation.
    void NewLife();
    /// The player's own chance, apart from the game's.
    bool Sometimes(double share) { return Draw() < share; }
    /// On the last page, or failed: nothing more can be visited.
    bool IsOver() const;

    Report& Notes() { return _report; }
    /// Ends the life with a failure; the presses that led there are told with it.
    void Fail(const std::string& what);

private:
    struct Row {
        ui::Button* Button;
        std::shared_ptr<NavigationPoint> Point;
    };

    void Start(std::shared_ptr<engine::MemoryDisk> disk);
    void LiveToTheEnd();
    void FollowHabit();
    void AgeUp();
    void LiveBlindly();
    void Frame();
    void NoticePopup();
    void ReadDiary();
    /// Empty unless the current queue of popups has nothing to show and keeps all others away.
    static std::string QueueTrouble();

    void Relaunch();
    void ContinueLife();
    /// False when the player broke off at a press. Then the game was left and is being played again.
    bool Undisturbed(const std::function<void()>& play);
    void MaybeBreakOff();
    void QuitInLife();
    void QuitOnIsland();
    /// False when it has stayed in the present.
    bool GoBackInTime();
    void NoteWhatIsSaved();
    void Expect(const Ledger& before, const std::string& deed);

    bool GoHome();
    bool Walk(const std::function<float(const NavigationPoint&)>& taste, std::optional<Entry> aim);
    void Fiddle();
    bool AnswerOnce();
    void FillIn(const ui::Element& question);
    static std::vector<Row> Rows();
    float LikingFor(Entry entry) const;

    double Draw() { return static_cast<double>(_choice() >> 11) / static_cast<double>(1ull << 53); }
    int Times(float rate) { return static_cast<int>(rate + Draw()); }
    /// A place by weight; none when nothing weighs anything.
    std::optional<std::size_t> Choose(const std::vector<float>& weights);

    const std::uint64_t _seed;
    Habit _habit;
    Sitting _sitting;
    std::ostream* _reader;
    Report _report;
    std::mt19937_64 _choice;
    std::vector<std::unique_ptr<Watch>> _watches;
    std::unique_ptr<HeadlessGame> _game;
    /// Who was played last; there is nobody in the world while a scene loads.
    std::shared_ptr<Character> _me;
    ui::Ref<ui::Element> _lastPopup;
    std::deque<std::string> _trail;
    std::multiset<std::string> _diaryRead;
    WorldDate _diaryDate;

    bool _mayBreakOff = false;
    int _trips = 0;
    std::unique_ptr<EventListener> _saves;
    /// How things stood when the life was saved.
    std::map<WorldDate, Ledger> _savedYears;
    Ledger _lastSaved;
};

} // namespace bot
