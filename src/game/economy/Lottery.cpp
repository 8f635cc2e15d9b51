/*
 * Sells lottery tickets as an activity and pays wins that a notice announced. Flow leads a visit
 * from the offer through payment, the yearly limit and a video to CalculateResult, which draws a
 * prize, pays it and records it. The draw is compared with the bands of the settings and with a
 * jackpot band whose width depends on the tickets since the last jackpot, as read from the
 * tracker. The jackpot sum itself is not stored but worked out again at each call.
 */
#include "game/economy/Lottery.h"

#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Offers.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

REGISTER_SETTINGS(LotterySettings);
REGISTER_CONTENT_CHECK(LotterySettings);

// A last band that ends at 0.95 leaves 0.05 for the jackpot; one that ends at 1, or an empty list,
// is reported.
void LotterySettings::Check(ContentFaults& faults) const {
    faults.Require(!Multiplier.empty() && Multiplier.back().Diapasone.Max < 1, "Multiplier",
                   "the last band must end below 1, or the jackpot has no room");
}

namespace {

class Lottery : public Activity {
    ecs::Filter<ecs::Inc<PushLotteryWinComponent>> _noticedWins{this};
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>> _characters{this};
    ecs::Service<ITracker> _tracker{this};

public:
    Lottery() : Activity(Type::Lottery) {}

    void Run() override {
        for (ecs::Entity notice : _noticedWins) {
            PayNoticedWin(notice.At<PushLotteryWinComponent>().WinSum);
            // Removed even if nothing was paid, so one notice cannot pay twice.
            notice.Remove<PushLotteryWinComponent>();
        }
        Activity::Run();
    }

private:
    static const LotterySettings& S() { return ActivitiesSettings::Get<LotterySettings>(); }
    // Serves both to write the track and to find it again in TicketsSinceJackpot, so the two stay
    // equal.
    static TrackPair JackpotPair() { return {TrackPairKey::LotteryResult, "Jackpot"}; }

    ActivityAbout About(Type) const override {
        return {.MinAge = S().AdultAge, .Header = "lottery_title", .ForAdults = true};
    }

    Steps Flow(Visit&) override {
        return {Ask(&Lottery::Offer), Pay(), Limit(S().CountPerYear, {.TooMuch = "lottery_too_much"}),
                Video({.NoVideo = "lottery_ad_not_found", .BrokenOff = "lottery_ad_dismiss"}),
                Result(&Lottery::CalculateResult)};
    }

    /// A whole number, as every prize is. Another one every year and after every ticket.
    static float Jackpot() {
        const std::string id = reflect::NameOf(Type::Lottery);
        return MathUtils::ToInt(YearlyPrice(id + std::to_string(Visits::Today(id)), S().JackpotRange));
    }

    DefaultPopup Offer(Visit& visit) {
        return {.ContentText = visit.Text("lottery_popup"),
                .InfoPriceSettings = {
                    visit.PriceLine("lottery_cost", S().Cost),
                    {.Title = visit.Text("lottery_jackpot"), .Value = MathUtils::ToMoneyString(Jackpot())}}};
    }

    ResultPopup CalculateResult(Visit& visit) {
        float prize = WinGeneration();
        // The test goes by the sum, not by the band. It has to come before the visit is tracked
        // below, because after that Jackpot gives another figure and a jackpot that was won could
        // be missed.
        if (prize >= Jackpot()) {
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::LotteryJackpotEarned, {{"JackpotValue", prize}});
            _tracker->TrackMany<TrackPair>({JackpotPair()});
            PostWeeklyStep(Home(), JackpotEvent{});
        }
        if (prize != 0) PostWeeklyStep(Home(), LotteryWinEvent{});
        Visits::Track(visit.Id());
        visit.MyEntity().At<Wallet>().Money->Inc(prize);
        visit.Diary(prize != 0 ? "lottery_successful_log" : "lottery_unsuccessful_log", {prize});
        if (prize != 0) return WinPopup(prize);
        return {.ContentText = visit.Text("lottery_unsuccessful"), .HapticType = HapticPattern::Failure};
    }

    // The first band that contains the draw decides, and a draw outside all of them wins nothing.
    // A BaseMoney of 50 pays a whole number from 40 to 60. A band marked IsJackpot is not varied,
    // or its prize could fall short of Jackpot and not count as one.
    float WinGeneration() {
        if (SettingsProvider::Get<CommonSettings>().AlwaysJackpot) return Jackpot();
        float draw = Roll();
        for (const LotteryMultiply& band : Bands())
            if (band.Diapasone.Contains(draw))
                return MathUtils::ToInt(band.BaseMoney * (band.IsJackpot ? 1 : Chance().Real(0.8f, 1.2f)));
        return 0;
    }

    /// That of the jackpot comes last, and grows with patience.
    std::vector<LotteryMultiply> Bands() {
        std::vector<LotteryMultiply> bands = S().Multiplier;
        // The jackpot band begins where the last row ends, so the rows have to be in rising order.
        // With an end of 0.95 and a chance of 0.01 it lies between 0.95 and 0.96.
        const float end = bands.empty() ? 0 : bands.back().Diapasone.Max;
        const int tickets = TicketsSinceJackpot();
        // Takes the first row above the ticket count, so the rows have to rise in LotteryCount.
        // With rows of 10 and 20, 12 tickets pick the second; from 20 on no row fits and no
        // jackpot band is added.
        auto chance = std::ranges::find_if(S().JackpotChances, [&](auto& row) { return row.LotteryCount > tickets; });
        if (chance != S().JackpotChances.end())
            bands.push_back({{end, end + chance->JackpotChance}, Jackpot(), chance->IsJackpot});
        return bands;
    }

    // The last matching track in the list gives the date of the jackpot. Only tickets with a later
    // date count, so those of the same date are left out.
    int TicketsSinceJackpot() const {
        WorldDate last;
        const TrackPair jackpot = JackpotPair();
        for (const auto& track : _tracker->GetTracks<TrackPair>())
            if (track.Data == jackpot) last = track.WorldDate();
        int tickets = 0;
        for (const auto& track : _tracker->GetTracks<ActivityVisit>())
            tickets += track.Data.Id == "Lottery" && track.WorldDate() > last;
        return tickets;
    }

    static ResultPopup WinPopup(float sum) {
        return {.HeaderText = CommonText("lottery_title"),
                .ContentText = StringUtils::Format(CommonText("lottery_successful"), {sum}),
                .Icon = SettingsProvider::Get<Icons>().IconOf(Type::Lottery),
                .InfoPriceSettings = {{.Title = CommonText("lottery_winning_amount"),
                                       .Value = MathUtils::ToMoneyString(sum)}},
                .HapticType = HapticPattern::Failure};
    }

    // Pays into the wallet without a visit, so this adds no diary entry and no weekly step.
    // Nothing happens without a character, for one who fails Adults or for a sum not above zero;
    // written as a negation, the last test stops NaN too.
    void PayNoticedWin(float sum) {
        ecs::Entity me = _characters.First();
        if (!me || !Adults(*me.At<CharacterComponent>().Character) || !(sum > 0)) return;
        me.At<Wallet>().Money->Inc(sum);
        ResultPopup popup = WinPopup(sum);
        popup.AddButton({.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }});
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(Lottery);

} // namespace
