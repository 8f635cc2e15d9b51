/*
 * Checks what becomes of things that queue behind an open popup while the player moves into or out
 * of prison. The fixture loads two small stories and offers ways to raise a story, an approach or
 * a visit. One test runs each of these with and without a move before the first popup is answered:
 * what asks something of the player is dropped if the place no longer fits. The other shows that a
 * mere notice is still told.
 */
#include "game/activities/common/ActivityEvents.h"
#include "game/crime/prison/Inmate.h"
#include "game/social/npclife/NpcApproach.h"
#include "game/stories/StoryRequests.h"
#include "game/stories/telling/Teller.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

struct WhatWaited : Inmate {
    WhatWaited() {
        SettingsProvider::Get<CommonSettings>().DisableStories = false;
        // Only "yard" names a prison condition. "street" has none and is expected to reach a free
        // player only.
        StoriesProcessor::Initialize(
            LoadStories(FilesOf({Tale("street", ""), Tale("yard", R"("me": {"age": [18, 99], "prison": "Any"})")}))
                .Packs);
    }
    void Tell(const char* story) { Model.Send(StoryByIdRequest{.StoryId = story}); }
    void Approach() {
        NpcApproach::Begin({"Neighbour", {}}, Parents.at(0), [](NpcApproach& it) {
            it.OpenQueue();
            it.Ask({.Title = "Hello"}, {NpcApproach::Ok()});
        });
    }
    void Visit(Nav place) { Model.Send(StartCommunicationEvent{place}); }
    /// A free person comes to prison, a prisoner out of it.
    void ChangePlaces() {
        if (Me->IsPrisoner())
            MyEntity.Put(ChangeOccupationRequest{});
        else
            Sentence(5);
        Wait();
    }
};

TEST_F(WhatWaited, IsAskedOnlyWhereItStillFits) {
    struct Case {
        const char* What;
        std::function<void(WhatWaited&)> Raise;
        bool Inside;
    };
    const Case cases[] = {{"a story of the street", [](WhatWaited& it) { it.Tell("street"); }, false},
                          {"a story of the yard", [](WhatWaited& it) { it.Tell("yard"); }, true},
                          {"an approach", &WhatWaited::Approach, false},
                          {"a visit", [](WhatWaited& it) { it.Visit(Nav::Gym); }, false},
                          {"a way out of prison", [](WhatWaited& it) { it.Visit(Nav::PrisonEscape); }, true}};
    for (const Case& one : cases)
        for (bool moves : {false, true}) {
            SCOPED_TRACE(one.What + std::string(moves ? " after I have moved" : ""));
            // Starts each round where the thing fits, also after a round that ended on the other
            // side.
            if (Me->IsPrisoner() != one.Inside) ChangePlaces();
            ClosePopups();
            // Holds the screen, so that whatever is raised next has to wait its turn.
            PopupExtensions::PopupOk(World(), "News", "Other news comes first.");
            Wait();
            one.Raise(*this);
            Wait();
            ASSERT_EQ(Shown(), "Other news comes first.");
            if (moves) ChangePlaces();
            ASSERT_TRUE(Game.AnswerPopup());
            Wait();
            EXPECT_EQ(CurrentPopup() != nullptr, !moves) << Game.Standing();
            // A story that was dropped must not be recorded as told.
            EXPECT_EQ(Me->StoriesHistory.Has("street") || Me->StoriesHistory.Has("yard"),
                      !moves && std::string(one.What).starts_with("a story"));
            ClosePopups();
            EXPECT_TRUE(IsOver()) << Game.Standing();
            // Emptied so that a story told in this round neither blocks nor fakes the result of
            // the next.
            Me->StoriesHistory = {};
        }
}

TEST_F(WhatWaited, WhatHasHappenedIsToldInACellToo) {
    PopupExtensions::PopupOk(World(), "News", "Other news comes first.");
    Wait();
    // Notice asks for no decision, unlike Ask in Approach, so it stays valid after the move.
    NpcApproach::Begin({"Neighbour", {}}, Parents.at(0), [](NpcApproach& it) { it.Notice({.Title = "Gone"}); });
    ChangePlaces();
    Game.AnswerPopup();
    Wait();
    ASSERT_TRUE(CurrentPopup());
    EXPECT_EQ(CurrentPopup()->OwnerId, "Neighbour");
}

} // namespace
