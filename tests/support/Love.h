/*
 * A test fixture on top of the Romance sample, with short questions about the log, the tracked
 * events and the popup queue. After each test it also checks that no fault was recorded and no
 * text was missing.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/social/CommunicationComponents.h"
#include "game/social/RelationComponents.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/samples/Romance.h"

#include <gtest/gtest.h>

struct Love : testing::Test, Romance {
    void TearDown() override {
        // Compared with an empty list, not just asked for emptiness, so that a failure prints the
        // entries.
        EXPECT_EQ(Faults(), std::vector<std::string>());
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
    }

    std::string LastLine() const { return Me().AgeLog.LastRecord().Text; }
    /// How many events with her say so.
    int Tracked(const TrackPair& pair) const {
        int count = 0;
        for (const auto& event : Model.GetTracker()->EventsWithNpc(Her->Id)) count += event.Has(pair);
        return count;
    }
    static bool NoQueueIsLeft() { return PopupQueueManager::Instance().QueueIsEmpty(); }
};
