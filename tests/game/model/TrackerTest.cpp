/*
 * Checks the tracker that remembers what happened in a life: single records by type and date, and
 * groups of key and value pairs that together describe one event. One call with several pairs
 * makes one group, and the grouped queries return whole events by kind or by NPC. Records take the
 * date that is current when they are tracked, so tests move the static date between calls. The
 * state goes to text and back, and what cannot be read is left out.
 */
#include "game/model/tracker/Tracker.h"

#include "engine/Runtime.h"
#include "game/model/WorldDateModule.h"

#include <gtest/gtest.h>

namespace {

using enum LifeEventType;

struct TrackerTest : testing::Test {
    engine::Runtime Fresh;
    ::Tracker Tracker;

    // The pairs must go in with one call. Three separate calls would make three events, none with
    // both an NPC and an activity.
    void Talk(const std::string& npc, const std::string& activity) {
        Tracker.TrackMany<TrackPair>({{TrackPairKey::LifeEventType, NpcCommunication},
                                      {TrackPairKey::NpcId, npc},
                                      {TrackPairKey::ActivityType, activity}});
    }
    void NextYear() { WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1)); }
};

// Joins the activities in the order in which the events come, so one comparison checks both the
// choice and the order.
std::string Activities(const TrackView<GroupedTracksData>& events) {
    std::string all;
    for (const GroupedTracksData& event : events) all += event.Get(TrackPairKey::ActivityType) + " ";
    return all;
}

TEST_F(TrackerTest, FindsTracksByTypeDateAndGroup) {
    Tracker.Track(ActivityVisit{"Gym"});
    Talk("ann", "Flirt");
    NextYear();
    Tracker.Track(ActivityVisit{"Run"});
    EXPECT_EQ(Tracker.GetTracks<ActivityVisit>().size(), 2u);
    auto today = Tracker.GetTracks<ActivityVisit>(WorldDateModule::CurrentDate());
    ASSERT_EQ(today.size(), 1u);
    EXPECT_EQ(today[0].Data.Id, "Run");
    auto pairs = Tracker.GetTracks<TrackPair>();
    // The id of one pair leads to its whole event, here the three pairs of the talk.
    EXPECT_EQ(Tracker.GetTracks<TrackPair>(pairs[0].GroupId()).size(), 3u);
    EXPECT_TRUE(Tracker.GetTracks<ThreesomeSexNpcBonus>().empty());
}

TEST_F(TrackerTest, TellsWhatItWasGiven) {
    std::string heard;
    auto hearing = Tracker.OnDataTracked.Subscribe([&](const TrackedData& data) {
        if (auto* visit = data.As<ActivityVisit>()) heard += visit->Id;
        if (auto* pairs = data.As<std::vector<TrackPair>>()) heard += std::to_string(pairs->size());
    });
    Tracker.Track(ActivityVisit{"Gym"});
    Talk("ann", "Flirt");
    Tracker.TrackMany<TrackPair>({});
    // A single record arrives as itself, a group as one vector. So "Gym" is followed by 3 for the
    // talk and by 0 for the empty group, which is announced too.
    EXPECT_EQ(heard, "Gym30");
}

TEST_F(TrackerTest, AnEventIsFoundByEachOfItsKindsAndByItsNpc) {
    Talk("ann", "a");
    Tracker.TrackMany<TrackPair>({{TrackPairKey::LifeEventType, ActivityVisited}, {TrackPairKey::ActivityType, "b"}});
    // One event may have several kinds. This one is found under NpcCommunication and under
    // GotMarried, yet appears once when both are asked for. The order is that of tracking, not
    // that of the kinds in the question.
    Tracker.TrackMany<TrackPair>({{TrackPairKey::LifeEventType, NpcCommunication},
                                  {TrackPairKey::LifeEventType, GotMarried},
                                  {TrackPairKey::ActivityType, "c"},
                                  {TrackPairKey::NpcId, "bob"}});
    auto talks = TrackerUtils::GetGroupedTracksData(Tracker, NpcCommunication);
    Talk("ann", "d");
    EXPECT_EQ(Activities(talks), "a c ") << "what is tracked later does not join";
    EXPECT_EQ(Activities(TrackerUtils::GetGroupedTracksData(Tracker, {GotMarried, ActivityVisited, NpcCommunication})),
              "a b c d ");
    EXPECT_EQ(Activities(Tracker.EventsWithNpc("ann")), "a d ");
    EXPECT_TRUE(TrackerUtils::GetGroupedTracksData(Tracker, Died).empty());
}

TEST_F(TrackerTest, SavesAndRestoresAllButWhatIsBroken) {
    Tracker.Track(ActivityVisit{"Gym", 2});
    NextYear();
    Talk("ann", "Flirt");
    std::string saved = Tracker.StateToString();
    ::Tracker restored;
    restored.RestoreState(saved);
    EXPECT_EQ(restored.StateToString(), saved);
    EXPECT_EQ(restored.GetTracks<TrackPair>().back().WorldDate().TotalYears(), 1);
    EXPECT_EQ(Activities(restored.EventsWithNpc("ann")), "Flirt ");

    // Text of the wrong shape throws, while an empty text is accepted and changes nothing. The
    // check below covers both: the state must be the one from before.
    EXPECT_ANY_THROW(restored.RestoreState("{}"));
    restored.RestoreState("");
    EXPECT_EQ(restored.StateToString(), saved);

    // 20 is the length of the name being replaced. A type nobody knows costs only its own records.
    // There are still 3 pairs rather than 6, so restoring replaces the old state and does not add
    // to it.
    saved.replace(saved.find("Track<ActivityVisit>"), 20, "Track<SomethingElse>");
    restored.RestoreState(saved);
    EXPECT_TRUE(restored.GetTracks<ActivityVisit>().empty());
    EXPECT_EQ(restored.GetTracks<TrackPair>().size(), 3u);
}

} // namespace
