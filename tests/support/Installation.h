/*
 * A test fixture that runs one game after another on the same in-memory disk. Start closes the
 * game before, takes over its disk and builds the next one on the chosen day; the other methods
 * play it and let it settle. A test has to call Start before anything else, since the game does
 * not exist until then. At the end the faults and the missed translations must both be empty.
 */
#pragma once

#include "engine/ui/Stage.h"
#include "game/health/DeathSystem.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"
#include "support/QuietTown.h"

#include <gtest/gtest.h>

/// One copy of the game that is started again and again, on days that the test chooses. Nothing happens in its lives.
struct Installation : testing::Test {
    std::unique_ptr<HeadlessGame> Game;
    // Runs at every start, after the day and the quiet settings, so it can change them.
    std::function<void()> Prepare;
    std::uint64_t Starts = 0; ///< each has its own seed, or ids would come twice

    void TearDown() override {
        if (!Game) return;
        EXPECT_EQ(Game->Faults(), std::vector<std::string>());
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
    }

    /// Day 0 is a Wednesday. A stored life is continued.
    void Start(int day = 0) {
        std::shared_ptr<engine::MemoryDisk> disk;
        if (Game) {
            // The old game quits while its runtime still exists. It must then be gone before
            // make_unique builds its successor, because a plain assignment would destroy it only
            // afterwards. The shared pointer keeps the files alive in between.
            engine::Single<ui::Stage>().Quit();
            disk = Game->Disk();
            Game.reset();
        }
        Game = std::make_unique<HeadlessGame>(++Starts, disk, [&] {
            SetDay(day);
            SettingsProvider::Get<CommonSettings>().DisableStories = true;
            SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
            QuietTown();
            if (Prepare) Prepare();
        });
        Game->Settle();
        // During the tutorial popups stay open, for the test to answer.
        if (Me() && Vitora::Application::GetTutorialState()) ClosePopups();
    }
    static void SetDay(int day) {
        // Counts from a newly made clock, not from the running one, so days do not add up:
        // SetDay(1) and then SetDay(3) gives day 3.
        engine::Single<engine::Clock>().SetUtcNow(engine::Clock().UtcNow() + std::chrono::days(day) +
                                                  std::chrono::hours(12));
    }
    void NewLife() {
        Game->NewLife();
        ClosePopups();
    }
    void Live(int years) {
        // A failed assertion leaves only this method; the test that called it goes on.
        for (int year = 0; year < years; ++year) ASSERT_TRUE(Game->AgeUp()) << Game->Standing();
        ClosePopups();
    }
    void ClosePopups() {
        Game->Settle();
        // Stops after 20 answers, or sooner when a popup accepts none.
        for (int i = 0; i < 20 && Popup() && Game->AnswerPopup(); ++i) Game->Settle();
    }
    bool Press(std::string_view nameOrText) {
        const bool pressed = Game->Press(nameOrText);
        Game->Settle();
        return pressed;
    }
    bool Collect() {
        // The second button is tried only if the first was pressed; popups are closed either way.
        const bool collected = Press("gift") && Press(DailyRewardsSettings::Text("daily_rewards_pp/btn/ok"));
        ClosePopups();
        return collected;
    }
    bool TakeEventOn() { return Press("event") && Press(CommonText("weekly_event_start_button")); }

    static Vitora::Model& Model() { return Vitora::Model::Instance(); }
    static std::shared_ptr<Character> Me() { return Model().GetCharacter(); }
    static ecs::Entity MyEntity() { return Model().GetFirst<Components::CharacterComponent>(); }
    static BankAccount& Account() { return *MyEntity().At<Components::Wallet>().Money; }
    static PopupViewBase* Popup() { return PopupViewManager::Instance().CurrentPopup(); }
    static std::string Shown(const char* part) { return Popup() ? *Popup()->Find<ui::Text>(part)->Value : "no popup"; }
};
