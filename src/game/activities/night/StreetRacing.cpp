/*
 * Plays the street race as an activity: the player picks a car and a bet, pays, and sees the
 * standings. The bet popup leaves its amount in visit.Price, which Compete later passes to
 * Racing::Run as the bet, so the steps in Flow depend on their order. Compete then pays out the
 * winnings and lets Suffer apply the changes for the result, which can wreck the car or kill the
 * character.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Tables.h"
#include "game/activities/night/Racing.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/economy/assets/Ownership.h"
#include "game/health/HealthComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/popups/PopupViewBase.h"

using namespace Components;

namespace {

class StreetRacing : public Activity {
    ecs::Filter<ecs::Inc<AssetItemComponent>> _things{this};

public:
    StreetRacing() : Activity(Type::StreetRacing) {}

private:
    using Car = std::shared_ptr<AssetItem>;
    using Changes = StreetRacingSettings::RaceResultChanges;
    static const StreetRacingSettings& S() { return ActivitiesSettings::Get<StreetRacingSettings>(); }

    ActivityAbout About(Type) const override {
        auto me = CurrentCharacter();
        // The tests run in this order so that a missing character already counts as having no
        // licence, and CarsOf is not asked about nobody.
        return {.Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true,
                .Locked = !me || !me->HaveDrivingLicense ? "no_licence"
                          : CarsOf(*me).empty()          ? "no_car"
                                                         : ""};
    }

    std::vector<Car> CarsOf(const Person& owner) const {
        std::vector<Car> cars;
        for (ecs::Entity entity : _things)
            if (Car thing = Belongings::On(entity); thing->As<CarAsset>() && thing->OwnerId == owner.Id)
                cars.push_back(thing);
        return cars;
    }

    Steps Flow(Visit&) override {
        // The bet is paid before the race is run, so Compete has only winnings to add and nothing
        // to take away after a loss.
        return {Limit(Tables::Allowed(S().MaxPerYear), {.TooMuch = "cooldown"}), Ask(&StreetRacing::Bet),
                Pay({.StaysSpent = true}), Result(&StreetRacing::Compete)};
    }

    DefaultPopup Bet(Visit& visit) {
        ActionButtonSettings start = visit.ChoiceButton("button_start");
        // Runs when the button is pressed, while the popup and its slider can still be read. It
        // holds the visit by reference, so the visit has to outlive the popup.
        start.ActionWithInstance = [&visit](PopupViewBase& popup) {
            // The slider counts steps, not money: position 7 with a step of 100 makes a bet of
            // 700. Rounding comes first, so the bet is a whole number of steps.
            visit.Price =
                std::round(*popup.FindOf<SliderView>()->Slider.Value) * static_cast<float>(S().SliderValueStep);
        };
        const float money = visit.MyEntity().At<Wallet>().Money->Value();
        return {.ContentText = visit.Text("start_content"),
                .ActionsSettings = {start, visit.Button("button_cancel", {End()})},
                .InfoPriceSettings = {{.Title = visit.Text("wallet"), .Value = MathUtils::ToMoneyString(money)}},
                .InfoBarSettings = {{.Title = visit.Text("your_applied_skill"),
                                     .Value = visit.My(SkillType::Applied).NormalizedValue()}},
                .DropdownSettings = {DropdownOf(visit.Text("car"), CarsOf(visit.Me()), &AssetItem::Title)},
                .SliderSettings = {{"MoneySlider", S().BetRange.Min, S().BetRange.Max, S().SliderValueStep}}};
    }

    ResultPopup Compete(Visit& visit) {
        Visits::TrackWithEvent(visit.Id());
        // This copy of the shared pointer keeps the item alive to the end of the method, so
        // IsWreck can still ask for its condition after Suffer has destroyed the entity.
        const Car car = visit.Chosen<Car>();
        std::vector<const CarAsset*> all;
        // Cars of all owners go in, the player's too; Racing picks from them which one a rival may
        // drive. The outcome keeps these raw pointers, so it must not outlive the items.
        for (ecs::Entity entity : _things)
            if (const auto* other = Belongings::On(entity)->As<CarAsset>()) all.push_back(other);
        const Racing::Outcome race =
            Racing::Run(S(), *car->As<CarAsset>(), visit.My(SkillType::Applied).NormalizedValue(), visit.Price, all);

        // The name of the result is part of the text keys: Win reads "result/Win" and
        // "agelog/Win". A renamed or added result needs its texts under the same name.
        const std::string key = reflect::NameOf(race.Result), winnings = MathUtils::ToMoneyString(race.Winnings);
        ResultPopup result{.ContentText = visit.Text("result/" + key), .InfoBarSettings = Standings(visit, race)};
        visit.Diary("agelog/" + key, {winnings});
        // A result without a row in the list changes neither the character nor the car.
        if (const Changes* changes = Tables::Find(S().RaceResultChangesList, &Changes::RaceResult, race.Result))
            Suffer(visit, *changes, car);
        // The winnings contain the bet already paid: four racers at 500 each put 2000 in the
        // wallet of a winner, who is then 1500 up.
        if (race.Winnings > 0) {
            visit.MyEntity().At<Wallet>().Money->Inc(race.Winnings);
            result.ContentText += "\n" + visit.Text("win_money", {winnings});
        }
        const bool crashed = race.Result == RaceResult::Crash;
        Step goHome = [](Visit& over) { over.World.Post(NavigationHome{}); };
        // Suffer has run by now, so this sees the condition after the race. A crash or a wrecked
        // car sends the player home; otherwise the button has no further step.
        result.AddButton(
            visit.Button(crashed ? "cancel_crash" : "ok", crashed || IsWreck(*car) ? Steps{goHome} : Steps{}));
        return result;
    }

    static std::vector<InfoBarSettings> Standings(Visit& visit, const Racing::Outcome& race) {
        // Shuffled once for the whole race and then picked by rank. Ranks differ, so names do too
        // as long as there are enough of them; the modulo keeps a short list within bounds.
        const auto names = ShuffleExtension::Shuffle(LocalizationProvider::GetAll(S().Text, "npc_name"));
        std::vector<InfoBarSettings> bars;
        for (const Racing::Racer& racer : race.Racers) {
            const std::string name = names.empty() ? "" : names[racer.Rank % names.size()];
            // No bars yet means this is the first racer, and that is the player. A change to the
            // order of Racers would put the player's title on a rival.
            bars.push_back({.Title = visit.Text(bars.empty() ? "racer_me" : "racer",
                                                {name, racer.Car->Title, GetStatus(visit, racer)}),
                            .Value = racer.Lead});
        }
        return bars;
    }

    static std::string GetStatus(Visit& visit, const Racing::Racer& racer) {
        static constexpr std::array Suffixes{"suffix_st", "suffix_nd", "suffix_rd", "suffix_th"};
        // A crashed racer has a rank as well, so the crash must be asked about first.
        if (racer.Crash) return visit.Text("crash");
        // Ranks count from 0 and places from 1: rank 2 takes the third suffix and reads as 3. From
        // the fifth place on there is no text.
        return racer.Rank < Suffixes.size() ? std::to_string(racer.Rank + 1) + visit.Text(Suffixes[racer.Rank]) : "";
    }

    static bool IsWreck(const AssetItem& car) { return car.Condition().Value() <= 0; }

    void Suffer(Visit& visit, const Changes& changes, const Car& car) {
        // Drawn once and kept, because its sign decides further down whether a cause of death is
        // recorded.
        const float health = changes.HealthRange.GetRandom();
        visit.My(ParameterType::Happiness).Inc(changes.HappinessRange.GetRandom());
        visit.My(ParameterType::Looks).Inc(changes.LooksRange.GetRandom());
        visit.My(ParameterType::Health).Inc(health);
        visit.My(SkillType::Applied).Inc(changes.SkillRange.GetRandom());
        car->Condition().Inc(changes.CarHealthRange.GetRandom());
        // Tested after the car has taken its damage. The owner is released while the entity still
        // exists, and the entity is looked up and may be absent, hence the test before Destroy.
        if (IsWreck(*car)) {
            Ownership::Release(Home(), car);
            if (ecs::Entity wreck = Belongings::EntityOf(Home(), car->Id)) wreck.Destroy();
            visit.Mention({.ContentText = visit.Text("wrecked")});
        }
        const bool deadly = changes.DeathChance > RollPercent();
        if (deadly) visit.MyEntity().Put(KillRequest{});
        // The cause is also left on a character who lost health but was not killed outright, not
        // just beside a KillRequest.
        if (deadly || health < 0)
            visit.MyEntity().Put(HealthComponent{
                .DeathType = DeathType::StreetRacing, .CauseDeathText = visit.Text("dead"), .UseDeathText = true});
    }
};
REGISTER_SYSTEM(StreetRacing);

} // namespace
