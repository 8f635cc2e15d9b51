/*
 * Runs single systems in a small world of their own to check when parameter boosters are offered,
 * how a watched video turns into a change, and how hard mode affects multipliers. The fixture
 * builds the world and one character, Start adds the system under test by its catalog name, and
 * Add gives the character a parameter together with its booster. Events are posted into the world
 * or sent as messages, and they take effect when Systems runs.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/model/WorldDateModule.h"
#include "game/model/parameters/HardMode.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/RewardVideo.h"
#include "game/ui/popups/ShowPopup.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct BoosterTest : testing::Test {
    // Declared first so that the runtime exists before the members below are built, and goes away
    // after them.
    engine::Runtime Fresh;
    WorldDateModule Clock{WorldDate::FromYears(20)};
    ecs::World World;
    ecs::Group Systems{World};
    std::shared_ptr<::Character> Character = std::make_shared<::Character>("me", WorldDate(), nullptr, nullptr, 0);
    ecs::Query<ecs::Inc<ParameterBoostComponent>> Boosters{World};
    ecs::Query<ecs::Inc<ShowPopup>> Popups{World};

    void Start(const char* system) {
        Systems.Add((*ecs::Catalog::Instance().FindSystem(system))());
        // Placed after the tested system, this removes the year event at the end of a run.
        // Otherwise one event would count as a new year in each later run.
        Systems.RemoveHere<NextWorldDateIteration>();
        Systems.Init();
        World.Post(CharacterComponent{"w", Character});
    }
    Parameter& Add(ParameterType type, float value) {
        Character->Parameters->Add(type, std::make_shared<Parameter>(value, 0.f, 100.f));
        // The booster names the same "w" as the character's component in Start, which ties the two
        // together. Add may come before Start, because the character itself already exists.
        World.Post(ParameterBoostComponent{"w", type, {}, 2});
        return *Character->Parameters->Get(type);
    }
    std::vector<ParameterType> Offered() {
        // Lets one year event pass through the system and collects the boosters that are active
        // afterwards.
        World.Post(NextWorldDateIteration{});
        Systems.Run();
        std::vector<ParameterType> offered;
        for (ecs::Entity entity : Boosters)
            if (const auto& booster = entity.At<ParameterBoostComponent>(); booster.IsActive)
                offered.push_back(booster.Type);
        return offered;
    }
};

TEST_F(BoosterTest, AreForWhatIsLowAndHasRested) {
    Start("ParameterBoostSystem");
    Add(ParameterType::Health, 60);
    Add(ParameterType::Stress, 61);
    // Stress is a burden when it is high, so 61 gets an offer, while a health of 60 is not low
    // enough for one.
    EXPECT_EQ(Offered(), std::vector{ParameterType::Stress});
    EXPECT_TRUE(Offered().empty()) << "it was on offer just now";
    // The clock is moved by hand from 20 to 26, past the rest that follows an offer.
    WorldDateModule::SetCurrentDate(WorldDate::FromYears(26));
    Add(ParameterType::Looks, 10);
    Add(ParameterType::Smarts, 10);
    EXPECT_EQ(Offered().size(), 2u);
}

TEST_F(BoosterTest, WorkOnceTheVideoWasWatched) {
    Start("ParameterBoostSystem");
    Parameter& stress = Add(ParameterType::Stress, 90);
    Offered();
    // Without a video to show, the click brings up a popup and ends the offer.
    EventSystem::Send(Messages::ParameterBooster_OnClick(ParameterType::Stress, "me"));
    EXPECT_EQ(Popups.Count(), 1u) << "no video, no change";
    EXPECT_FALSE(Boosters.First().At<ParameterBoostComponent>().IsActive);

    ecs::Entity video = World.Post(RewardVideo{"v"});
    EventSystem::Send(Messages::ParameterBooster_OnClick(ParameterType::Stress, "me"));
    // The status is there but does not report a success yet, so the stress must stay at 90.
    video.Put(RewardVideoStatus{});
    Systems.Run();
    EXPECT_EQ(stress.Value(), 90);
    video.At<RewardVideoStatus>().VideoSuccess = VideoShowSuccess::Success;
    Systems.Run();
    Systems.Run();
    // The size of the change is not fixed, so any drop between 10 and 40 points is accepted.
    EXPECT_LE(stress.Value(), 80);
    EXPECT_GE(stress.Value(), 50);
    EXPECT_EQ(Popups.Count(), 2u);
}

TEST_F(BoosterTest, EveryAgeHasItsWords) {
    Start("ParameterBoostSystem");
    ecs::Entity video = World.Post(RewardVideo{"v"});
    for (auto type : {ParameterType::Health, ParameterType::Happiness, ParameterType::Smarts, ParameterType::Looks,
                      ParameterType::Stress})
        Add(type, 50);
    for (ecs::Entity booster : Boosters)
        for (int age : {0, 5, 10, 18, 60})
            for (int variant = 0; variant < 20; ++variant) {
                WorldDateModule::SetCurrentDate(WorldDate::FromYears(age));
                // The result of the previous video is removed before the click. If it stayed, the
                // new click would meet a video that is already finished.
                video.Remove<RewardVideoStatus>();
                EventSystem::Send(Messages::ParameterBooster_OnClick(booster.At<ParameterBoostComponent>().Type, "me"));
                video.Put(RewardVideoStatus{.VideoSuccess = VideoShowSuccess::Success});
                Systems.Run();
            }
    // Five parameters, five ages and 20 repeats give 5 * 5 * 20 = 500 popups, one for each click.
    EXPECT_EQ(Popups.Count(), 500u);
    // The repeats are there to reach the different wordings, and a text without a translation
    // would be listed here.
    EXPECT_TRUE(LocalizationProvider::Missed().empty()) << *LocalizationProvider::Missed().begin();
}

TEST_F(BoosterTest, AHardLifeIncreasesNothingFaster) {
    Parameter &smarts = Add(ParameterType::Smarts, 50), &karma = Add(ParameterType::Karma, 50);
    // A value that the system would not choose itself, so any interference with karma would show
    // at the end.
    karma.Multiplier = 3;
    ecs::Entity state = World.Post(GlobalStateComponent{});
    Start("ParameterMultiplierSystem");
    Systems.Run();
    EXPECT_FLOAT_EQ(smarts.Multiplier, 1.3f);
    state.At<GlobalStateComponent>().HardModeButtonState = true;
    // The flag alone is not enough for this test, as the event announces the change to the system.
    // Smarts then fall from 1.3 to 1, and karma keeps its 3.
    World.Post(HardModeStateChanged{});
    Systems.Run();
    EXPECT_EQ(smarts.Multiplier, 1);
    EXPECT_EQ(karma.Multiplier, 3);
}

} // namespace
