/*
 * Drives a queue manager directly, without any view, and checks which queue is served when. Tests
 * fill queues by id and order, then drain them into a string of ids that shows the whole order of
 * service at once. The manager acts on a change only after an update has been asked for and run,
 * so the tests pair SetUpdateRequired with Update. Log texts are caught in a list, for the calls
 * that are refused.
 */
#include "engine/Log.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/notices/ErrorPopup.h"

#include <gtest/gtest.h>

namespace {

class PopupQueueTest : public testing::Test {
protected:
    // Declared first, so it is built before the queues and the log subscription and destroyed
    // after them.
    engine::Runtime _fresh;
    PopupQueueManager _queues;
    std::vector<std::string> _logged;
    engine::Subscription _logging;

    void SetUp() override {
        engine::Single<engine::Log>().ToConsole = false;
        _logging = engine::Single<engine::Log>().Listen(
            [this](std::string_view text, std::string_view, engine::LogType) { _logged.emplace_back(text); });
    }
    // Marks the queue as complete after the last popup, so it can give way to others once it is
    // empty.
    void Fill(const std::string& id, int popups, PopupQueueOrder order = PopupQueueOrder::Default) {
        _queues.CreateQueueIfNotExist(id, order);
        for (int i = 0; i < popups; ++i) _queues.AddPopup(id, ShowPopup(DefaultPopup{}));
        _queues.MarkAsComplete(id);
    }
    /// Which queue serves each popup, until none is left.
    std::string Serve() {
        std::string served;
        // Each round notes the current queue, removes its popup and asks for an update, so that
        // the next Update chooses again. A removal that fails ends the loop, which would otherwise
        // never finish.
        for (_queues.Update(); _queues.HasCurrent(); _queues.Update()) {
            served += _queues.CurrentQueueId();
            if (!_queues.RemoveCurrentPopup()) return served + " stuck";
            _queues.SetUpdateRequired();
        }
        return served;
    }
};

TEST_F(PopupQueueTest, ServesQueuesByOrderThenByAge) {
    Fill("d", 2);
    Fill("n", 1, PopupQueueOrder::NpcEvent);
    Fill("e", 1);
    Fill("r", 1, PopupQueueOrder::RateUs);
    // RateUs goes first, NpcEvent last. Between them come the two default queues by age: both
    // popups of "d", then "e".
    EXPECT_EQ(Serve(), "rdden");
    EXPECT_TRUE(_queues.QueueIsEmpty());
}

TEST_F(PopupQueueTest, TellsNewsInTheOrderInWhichItCame) {
    for (const char* id : {"a", "b", "c"}) Fill(id, 1);
    _queues.Update();
    _queues.RemoveCurrentPopup();
    _queues.SetUpdateRequired();
    _queues.Update();
    Fill("d", 1); // after one has gone
    EXPECT_EQ(Serve(), "bcd");
}

TEST_F(PopupQueueTest, NoQueueCutsIn) {
    Fill("a", 2);
    _queues.Update();
    // RateUs would go before a default queue, but "a" is already being served and keeps its turn
    // until both its popups are gone.
    Fill("r", 1, PopupQueueOrder::RateUs);
    EXPECT_EQ(Serve(), "aar");
}

TEST_F(PopupQueueTest, AnOpenQueueHoldsUpTheOthers) {
    _queues.CreateQueueIfNotExist("open");
    _queues.AddPopup("open", ShowPopup(DefaultPopup{}));
    Fill("later", 1);
    // The first round removes the only popup. The queue is not complete, so it stays current, and
    // the second round notes its id again and finds nothing to remove.
    EXPECT_EQ(Serve(), "openopen stuck");
    _queues.MarkAsCompleteCurrentPopup();
    _queues.SetUpdateRequired();
    EXPECT_EQ(Serve(), "later");
}

TEST_F(PopupQueueTest, ABlockedFirstPopupHidesItsQueueUntilTheNextWish) {
    bool blocked = true;
    // The condition holds the flag by reference, so the test can lift the block later without
    // setting it up again.
    _queues.SetupBlockingCondition(
        [&](const ShowPopup& popup) { return blocked && popup.PopupToShow->SettingsType() == typeid(ErrorPopup); });
    _queues.CreateQueueIfNotExist("e", PopupQueueOrder::Start);
    _queues.AddPopup("e", ShowPopup(ErrorPopup{}));
    _queues.MarkAsComplete("e");
    Fill("d", 1);
    EXPECT_EQ(Serve(), "d");
    blocked = false;
    // Lifting the block alone changes nothing: this Update finds no wish for a new choice and
    // leaves the manager without a current popup.
    _queues.Update();
    EXPECT_FALSE(_queues.HasCurrent());
    _queues.SetUpdateRequired();
    EXPECT_EQ(Serve(), "e");
}

TEST_F(PopupQueueTest, NextPopupComesRightBehindTheOpenOne) {
    _queues.CreateQueueIfNotExist("q");
    ShowPopup first(DefaultPopup{}), last(DefaultPopup{}), next(ErrorPopup{});
    _queues.AddPopup("q", first);
    _queues.AddPopup("q", last);
    _queues.AddNext("q", next);
    _queues.Update();
    // No Update is needed within a queue: once the first popup is removed, the next stands in its
    // place.
    for (const ShowPopup& expected : {first, next, last}) {
        EXPECT_EQ(_queues.FirstPopup()->PopupToShow, expected.PopupToShow);
        _queues.RemoveCurrentPopup();
    }
}

TEST_F(PopupQueueTest, ClearedQueuesAreForgotten) {
    Fill("kept", 1);
    Fill("gone", 2);
    _queues.Update();
    // The ids given are those to keep, so "gone" is dropped with both its popups.
    _queues.ClearQueues({"kept"});
    EXPECT_EQ(Serve(), "kept");
    Fill("a", 1);
    _queues.Update();
    _queues.Clear();
    EXPECT_FALSE(_queues.HasCurrent());
    // Clear has removed the queue itself, so adding to "a" is logged as not found. An empty id
    // gets a message of its own, and MarkAsComplete on the missing queue logs nothing.
    _queues.AddPopup("a", ShowPopup(DefaultPopup{}));
    _queues.AddPopup("", ShowPopup(DefaultPopup{}));
    _queues.MarkAsComplete("a");
    EXPECT_EQ(_logged,
              (std::vector<std::string>{"AddPopup. Not found popup queue with id (a)", "AddPopup. queueId == null"}));
}

} // namespace
