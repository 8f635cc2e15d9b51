// What the lower ranks do to be noticed.

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/crime/Detention.h"
#include "game/crime/gangs/GangActivity.h"

// Tuning for an errand that cannot fail. Its chance is a fraction compared with Roll, not a
// percentage.
struct StreetHustleActivitySettings : Settings::Base {
    FIELDS(StreetHustleActivitySettings, Text, MaxInteractionsPerYear, StandingChange, StressChange,
           ChanceToChangeGangStat, GangAuthorityChange, GangNotorietyChange)
    LocalizedText Text{"crime/gangs/StreetHustle"};
    std::int32_t MaxInteractionsPerYear = 3;
    FloatRange StandingChange{0.01f, 0.02f};
    // The chance decides whether the gang gains at all. A second roll then splits it in half, so
    // 0.3 comes to about 0.15 for authority and 0.15 for notoriety.
    float StressChange = 3, ChanceToChangeGangStat = 0.3f;
    FloatRange GangAuthorityChange{0.002f, 0.008f}, GangNotorietyChange{0.002f, 0.008f};
};
REGISTER_SETTINGS(StreetHustleActivitySettings);

struct SeekAJobActivitySettings : Settings::Base {
    FIELDS(SeekAJobActivitySettings, Text, MaxInteractionsPerYear, SuccessCrimeChance, StandingChange,
           ChanceToChangePoliceConnection, PoliceConnectionChange, ChanceToChangeGangAuthority, GangAuthorityChange,
           ChanceToChangeGangNotoriety, GangNotorietyChange, CharacterMoneyIncome)
    LocalizedText Text{"crime/gangs/SeekAJob"};
    std::int32_t MaxInteractionsPerYear = 2;
    // A fraction as well: a roll of 0.94 succeeds and one of 0.95 does not.
    float SuccessCrimeChance = 0.95f;
    FloatRange StandingChange{0.02f, 0.04f};
    // Each of the three has its own roll, so one job may change none of them, some or all.
    float ChanceToChangePoliceConnection = 0.25f, ChanceToChangeGangAuthority = 0.3f,
          ChanceToChangeGangNotoriety = 0.3f;
    FloatRange PoliceConnectionChange{0.01f, 0.03f};
    FloatRange GangAuthorityChange{0.005f, 0.015f}, GangNotorietyChange{0.005f, 0.015f};
    // Paid on success only; a failed job brings no money.
    Range CharacterMoneyIncome{800, 4000};
};
REGISTER_SETTINGS(SeekAJobActivitySettings);

namespace {

// Asks nothing: once the limit lets the visit through, Hustle applies its changes and returns the
// popup that reports them.
class StreetHustleActivity : public GangActivity {
public:
    StreetHustleActivity() : GangActivity(Type::StreetHustleActivity) {}

private:
    static const StreetHustleActivitySettings& S() { return SettingsProvider::Get<StreetHustleActivitySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "street_hustle_pp/header"}; }

    Steps Doing(Visit&, const Membership&) override {
        return {Limit(S().MaxInteractionsPerYear, {.TooMuch = "too_much_pp/content"}),
                Result(&StreetHustleActivity::Hustle)};
    }

    DefaultPopup Hustle(Visit& visit) {
        const Membership me(visit.MyEntity());
        visit.Diary("age_log", {me.Gang().Name()});
        Visits::Track(visit.Id());
        // Standing and stress change on every hustle; only the gang's own values below are left to
        // chance.
        me.Add(GangValue::Standing, S().StandingChange.GetRandom());
        visit.My(ParameterType::Stress).Inc(S().StressChange);
        if (Roll() <= S().ChanceToChangeGangStat) {
            // Picks one of the two, so a single hustle never raises both authority and notoriety.
            if (Roll() < 0.5f)
                me.Add(GangValue::GangAuthority, S().GangAuthorityChange.GetRandom());
            else
                me.Add(GangValue::GangNotoriety, S().GangNotorietyChange.GetRandom());
        }
        // Built after the changes above. Stress is a parameter of the character and not a gang
        // value, so its bar is appended separately.
        auto bars = Bars(visit, {GangValue::Standing});
        bars.push_back(StressBar(visit));
        return {.ContentText = visit.Text("street_hustle_pp/content"), .InfoBarSettings = std::move(bars)};
    }
};
REGISTER_SYSTEM(StreetHustleActivity);

// Offers a crime and carries it out on consent. Offer keeps the wording of the crime in the visit,
// and the popups and the success diary read it from there, so they all speak of the same job.
class SeekAJobActivity : public GangActivity {
public:
    SeekAJobActivity() : GangActivity(Type::SeekAJobActivity) {}

private:
    static const SeekAJobActivitySettings& S() { return SettingsProvider::Get<SeekAJobActivitySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "pp_header"}; }

    Steps Doing(Visit&, const Membership&) override {
        // DoCrime shows its own popups, since success and failure use different types and only
        // failure leads on to being caught.
        return {Limit(S().MaxInteractionsPerYear, {.TooMuch = "too_much_pp/content"}), Decide(&SeekAJobActivity::Offer),
                &SeekAJobActivity::DoCrime};
    }

    // Reads the kept wording, so Offer has to have stored it first.
    static InfoTextSettings TaskLine(Visit& visit) {
        return {.Title = visit.Text("crime_type"), .Value = Extensions::Capitalize(visit.Kept<std::string>())};
    }

    DefaultPopup Offer(Visit& visit) {
        // Stored before the popup is built, because TaskLine reads it in the return below.
        visit.Kept<std::string>() = visit.Text("crime_variant");
        return {.ContentText = visit.Text("activity_confirmation_pp/content"),
                .ActionsSettings = YesOrNo(visit),
                .InfoTextSettings = {TaskLine(visit)}};
    }

    void DoCrime(Visit& visit) {
        Visits::Track(visit.Id());
        // On success the function ends here, so no crime is committed in the character's name.
        if (Roll() < S().SuccessCrimeChance) return visit.Show(Succeed(visit));
        visit.Diary("age_log/fail");
        visit.Show(DefaultPopup{.ContentText = visit.Text("fail_pp/content"), .HapticType = HapticPattern::Failure});
        // The only place where the crime is committed. The failure popup is requested first, and
        // then the new crime is handed to Caught with the character.
        Crimes::Caught(Home(), visit.Me(), *Crimes::Commit(visit.Me(), CrimeType::OrganizedCrime));
    }

    // Standing and pay are certain, while the other three gains are left to chance. All changes
    // are made before the popup is built, so its bars come after them.
    static ResultPopup Succeed(Visit& visit) {
        using enum GangValue;
        const Membership me(visit.MyEntity());
        // The size of a change is drawn only when its own roll has hit.
        auto perhaps = [&](float chance, GangValue value, const FloatRange& change) {
            if (Roll() < chance) me.Add(value, change.GetRandom());
        };
        me.Add(Standing, S().StandingChange.GetRandom());
        perhaps(S().ChanceToChangePoliceConnection, PoliceConnections, S().PoliceConnectionChange);
        // Drawn once and kept, so the sum paid out is the same as the one on the popup's income
        // line.
        const auto pay = static_cast<float>(S().CharacterMoneyIncome.GetRandom());
        Gangs::PayOut(visit.MyEntity(), pay);
        perhaps(S().ChanceToChangeGangAuthority, GangAuthority, S().GangAuthorityChange);
        perhaps(S().ChanceToChangeGangNotoriety, GangNotoriety, S().GangNotorietyChange);
        visit.Diary("age_log/success", {visit.Kept<std::string>()});
        // Shows the bars of all four gang values, including those that this job did not change.
        return {.ContentText = visit.Text("success_pp/content", {visit.Kept<std::string>()}),
                .InfoBarSettings = Bars(visit, {GangAuthority, GangNotoriety, Standing, PoliceConnections}),
                .InfoPriceSettings = {Gangs::IncomeLine(pay)},
                .InfoTextSettings = {TaskLine(visit)},
                .HapticType = HapticPattern::Success};
    }
};
REGISTER_SYSTEM(SeekAJobActivity);

} // namespace
