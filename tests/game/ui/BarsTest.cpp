/*
 * Tests the bars, the boost button and the slider that show a person's parameters, and the
 * settings behind their looks. The fixture puts one view with all the widgets on the stage and
 * gives a person two parameters. Time moves only when a test passes it through the loop, so a
 * running bar can be read halfway.
 */
#include "support/Menus.h"

#include "game/model/parameters/ParameterBoost.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/bars/StatsSettings.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

// Two bars show the same parameter, so a test can tell whether the second repeats a change that
// the first has already run.
class BarsView : public ui::View {
public:
    PersonParameterBar First{this, "first", ParameterType::Happiness};
    PersonParameterBar Second{this, "second", ParameterType::Happiness};
    ParameterBarNpcController Stress{this, "stress", ParameterType::Stress};
    ParameterSliderView Slider{this, "slider", ParameterType::Happiness};
};

struct BarsTest : testing::Test, Menus {
    std::shared_ptr<Npc> Ada = std::make_shared<Npc>("ada", WorldDate(), nullptr, nullptr, 0);
    BarsView* View = nullptr;
    void SetUp() override {
        Pipeline.Init();
        // The value is 40 between 0 and 100, so a bar reads 40%.
        for (auto type : {ParameterType::Happiness, ParameterType::Stress})
            Ada->Parameters->Add(type, std::make_shared<Parameter>(40.f, 0.f, 100.f));
        View = &engine::Single<ui::Stage>().Scene()->Add<BarsView>();
    }
    static void Pass(double seconds) { engine::Single<engine::Loop>().Pass(seconds); }
    static float Fill(ui::Element& bar) { return bar.Find<ui::Image>("bar")->Fill; }
    static std::string Percent(ui::Element& bar) { return bar.Find<ui::Text>("percent")->Value; }
};

TEST_F(BarsTest, EveryChangeRunsOnce) {
    View->First.SetPerson(Ada);
    View->First.UpdateBar(true);
    Pass(2);
    EXPECT_EQ(Percent(View->First), "40%");
    // Two changes before any time passes: 40 + 10 + 5 = 55. The bar stands at 0.4 until the loop
    // moves, then makes one run to 0.55.
    Ada->Parameters->Get(ParameterType::Happiness)->Inc(10);
    Ada->Parameters->Get(ParameterType::Happiness)->Inc(5);
    EXPECT_FLOAT_EQ(Fill(View->First), 0.4f);
    // Strictly between the two ends, so the bar is still on its way and has not jumped.
    Pass(0.3);
    EXPECT_GT(Fill(View->First), 0.4f);
    EXPECT_LT(Fill(View->First), 0.55f);
    Pass(1);
    EXPECT_EQ(Percent(View->First), "55%");
    View->Second.SetPerson(Ada);
    View->Second.UpdateBar(false);
    EXPECT_EQ(Percent(View->Second), "55%") << "another bar of it does not run again";
    EXPECT_FLOAT_EQ(Fill(View->Second), 0.55f);
}

TEST_F(BarsTest, ABoostIsOfferedTakenAndSaysForWhom) {
    World.Post(ParameterBoostComponent{"world", ParameterType::Stress, {}, 0, true});
    Ada->Parameters->Get(ParameterType::Stress)->Set(80);
    View->Stress.InitBar(Ada);
    EXPECT_EQ(*View->Stress.Bar().Color, "coral") << "of stress a high value is bad";
    // The handler writes into `owner` and is subscribed under the address of `ear`, so both are
    // made before the press and live to the end of the test.
    std::string owner;
    EventListener ear;
    EventSystem::Subscribe<Messages::ParameterBooster_OnClick>(
        &ear,
        [&](const std::shared_ptr<Messages::ParameterBooster_OnClick>& click) { owner = click->ParametersOwnerId; });
    auto* booster = View->Stress.Find<StatBoostButton>("booster");
    EXPECT_TRUE(booster->Press());
    EXPECT_EQ(owner, "ada");
    // The first press uses up the offer, so a second one is refused.
    EXPECT_FALSE(booster->IsOffered());
    EXPECT_FALSE(booster->Press());
}

TEST_F(BarsTest, SlidersKeepTheirBounds) {
    ParameterSliderView& slider = View->Slider;
    slider.Init(45);
    EXPECT_EQ(slider.Color(), "amber");
    // 4 ends up as 10, the lower bound, and the start value moves along with it.
    slider.SetRandomValue(4);
    EXPECT_EQ(slider.Value(), 10);
    EXPECT_EQ(slider.StartValue(), 10);
    slider.SetSliderValue(-1);
    EXPECT_EQ(slider.Value(), 10);
    slider.SetValue(150);
    EXPECT_EQ(slider.Value(), 100);
    // 29 and 30 lie on the two sides of the border at which the icon changes.
    slider.SetValue(29);
    const auto& stats = SettingsProvider::Get<StatsSettings>();
    EXPECT_EQ(slider.Icon(), stats.HappinessSadSprite);
    slider.SetValue(30);
    EXPECT_EQ(slider.Icon(), stats.HappinessSmileSprite);
}

TEST(Stats, EveryParameterAndSkillCanBeShown) {
    engine::Runtime fresh;
    const auto& stats = SettingsProvider::Get<StatsSettings>();
    for (ParameterType type : reflect::ValuesOf<ParameterType>()) {
        const ParameterSetting& setting = stats.ParameterSettings(type);
        EXPECT_NE(setting.Name(), "") << reflect::NameOf(type);
        // Both ends are included, so a gap between two ranges of the settings shows up at the very
        // value that falls into it.
        for (int value = 0; value <= 100; ++value)
            EXPECT_TRUE(!setting.GetBarColor(value).empty() && !setting.GetBarIcon(value).empty())
                << reflect::NameOf(type) << value;
    }
    for (SkillType type : reflect::ValuesOf<SkillType>()) EXPECT_NE(stats.SkillSettings(type).Icon, "");
}

} // namespace
