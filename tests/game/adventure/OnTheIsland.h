#pragma once

#include "engine/Analytics.h"
#include "engine/ui/Stage.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/person/PersonComponents.h"
#include "support/IslandGame.h"

#include <gtest/gtest.h>

namespace Adventure::Testing {

using Entry = NavigationElementType;
using enum CharacterParameterType;
inline constexpr auto Mood = CampParameterType::Mood;

/// A run on its first morning.
class OnTheIsland : public testing::Test {
protected:
    void TearDown() override {
        if (!Game) return;
        EXPECT_EQ(Game->Faults(), std::vector<std::string>{});
        for (const std::string& lookup : LocalizationProvider::Missed()) ADD_FAILURE() << "no text for " << lookup;
    }
    Castaway& Me() { return Game->Me; }
    static Flags& Run() { return Island().LiveFlags(); }
    static std::size_t Living() { return Island().NpcEntities().size(); }
    static std::size_t DiaryLines() {
        std::size_t lines = 0;
        for (const auto& [day, entries] : Island().CastawayEntity().At<Diary>().DiaryEntries()) lines += entries.size();
        return lines;
    }
    static bool IsDead(ecs::Entity survivor) { return survivor.Has<Components::DeadNpcComponent>(); }
    static ecs::Entity The(NpcProfessionType trade) {
        const auto specialists = Island().SpecsEntities();
        return *std::ranges::find(specialists, trade, &ProfessionOf);
    }

    void QuitAndComeBack() {
        engine::Single<ui::Stage>().Quit();
        auto disk = Game->Disk();
        EXPECT_EQ(Game->Faults(), std::vector<std::string>{});
        Game.reset();
        Game.emplace(++_starts, disk); // with the same seed, newcomers would get ids that are taken
    }
    /// A morning comes without a night before it.
    void StepIntoDay(int day) {
        AdventureGlobalState::Instance().DaysSinceStart = day - 1;
        Run().DayStepOwed = true;
        Game->Pass(2);
    }
    void Die() {
        AdventureGlobalState::Instance().DaysSinceStart = 1; // nobody dies on the first day
        Me().Set(Health, 0);
        Game->Pass(3);
        ASSERT_TRUE(Me().Sees<AdventureDeathPopup>()) << Me().Reads();
    }
    void Agree() {
        Me().AnswerPopup();
        Game->Pass(2);
    }
    /// Takes this entry of the open popup's lists, and agrees once.
    void ChooseAndAgree(int entry) {
        ASSERT_TRUE(Me().Popup());
        Me().Popup()->Each<ui::Dropdown>([&](ui::Dropdown& list) { list.Choose(entry); });
        Game->Pass(1);
        Agree();
    }
    /// The small button in the row of the book that has this title.
    bool PressBeside(const char* item) {
        bool pressed = false;
        engine::Single<ui::Stage>().Root().Each<ui::Button>([&](ui::Button& row) {
            if (!pressed && *row.Text == item) pressed = row.Parent()->Find<ui::Button>("small")->Press();
        });
        Game->Pass(2);
        return pressed;
    }
    /// The parameters with which this event is sent from now on.
    const std::vector<engine::Analytics::Parameters>& Listen(std::string event) {
        engine::Single<engine::Analytics>().OnEvent = [this, event](const std::string& name, const auto& parameters) {
            if (name == event) _heard.push_back(parameters);
        };
        return _heard;
    }

private:
    std::vector<engine::Analytics::Parameters> _heard;
    std::uint64_t _starts = 1;

protected:
    std::optional<IslandGame> Game{std::in_place};
};

} // namespace Adventure::Testing
