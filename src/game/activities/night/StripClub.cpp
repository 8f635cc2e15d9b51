/*
 * Leads through a visit to a strip club: choosing and paying for a club, then for a service, then
 * a dance played turn by turn. The choices and the state of the dance travel in the visit, as
 * Chosen<Club>, Chosen<Service> and Kept<StripDance>. Begin sets up the dance and brings in the
 * dancer; after that each button changes the dance and returns the step that shows the next turn.
 * It ends when the minutes run out, or when an offer made after a tip is accepted.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/findlove/Strangers.h"
#include "game/activities/night/Night.h"
#include "game/activities/night/StripDance.h"
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/health/addiction/Addictions.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexAct.h"

using namespace Components;

namespace {

class StripClub : public Activity {
public:
    StripClub() : Activity(Type::StripClub) {}

private:
    using Club = StripClubTypeSettings;
    using Service = StripServiceSetting;
    static const StripClubSettings& S() { return ActivitiesSettings::Get<StripClubSettings>(); }
    ActivityAbout About(Type) const override { return Night::AboutHouse(S()); }

    Steps Flow(Visit&) override {
        // The order matters: services are listed from the chosen club, and the price of the chosen
        // service must be set before the second Pay. Turn comes last because it reads the dance
        // that Begin sets up.
        return {Night::OldEnough("no_age_popup"),
                Ask(&StripClub::ChooseClub),
                Ask(&StripClub::Admit),
                Pay({.StaysSpent = true}),
                Ask(&StripClub::ChooseService),
                [](Visit& visit) { visit.Price = visit.Chosen<Service>().Price; },
                Pay({.StaysSpent = true}),
                &StripClub::Begin,
                Turn("just_watch_bubble", AnimationType::Neutral)};
    }

    /// Each offer is a line with its price, and an entry of the dropdown.
    template<class Offer, class KeyOf>
    static void List(Visit& visit, DefaultPopup& popup, const char* title, const std::vector<Offer>& offers,
                     float Offer::*price, KeyOf keyOf) {
        // The same function names the price lines and the dropdown entries, so a player can match
        // one with the other.
        auto nameOf = [&](const Offer& offer) { return visit.Text(keyOf(offer)); };
        for (const Offer& offer : offers)
            popup.InfoPriceSettings.push_back(
                {.Title = nameOf(offer), .Value = MathUtils::ToMoneyString(offer.*price)});
        popup.DropdownSettings = {DropdownOf(visit.Text(title), offers, nameOf)};
    }

    DefaultPopup ChooseClub(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("stripclub_select"),
                           .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("yes")}};
        // The price is passed as a pointer to a member, which lets one List serve clubs and
        // services though their price fields have different names.
        List(visit, popup, "clubs_dropdown", S().StripClubTypeSettingsList, &Club::StripClubPrice,
             [](const Club& club) { return reflect::NameOf(club.StripClubType); });
        return popup;
    }

    DefaultPopup Admit(Visit& visit) {
        return {.ContentText = visit.Text("need_money"),
                .ActionsSettings = {visit.Button("leave", {End()}), visit.Button("pay")},
                .InfoPriceSettings = {visit.PriceLine("admission", visit.Chosen<Club>().StripClubPrice)}};
    }

    DefaultPopup ChooseService(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("start_popup"),
                           .ActionsSettings = {visit.Button("leave", {End()}), visit.ChoiceButton("relax")}};
        // Only what the chosen club offers is listed, so this popup cannot come before ChooseClub.
        // The texts are keyed by the name of the variant, and a new variant needs its own.
        List(visit, popup, "service_dropdown", visit.Chosen<Club>().StripServiceSettings, &Service::Price,
             [](const Service& service) { return "service_variant_" + reflect::NameOf(service.ServiceVariant); });
        return popup;
    }

    // A bisexual visitor may meet a dancer of any sexuality; others meet one who shares theirs or
    // is bisexual.
    static Sexuality SexualityOfDancer(Sexuality mine) {
        return Extensions::GetRandomElement(mine == Sexuality::Bisexual ? reflect::ValuesOf<Sexuality>()
                                                                        : std::vector{mine, Sexuality::Bisexual});
    }

    /// A whole dance writes two lines, which should not be the same.
    static void WriteOfTheDance(Visit& visit) {
        visit.Me().AgeLog.AddRecord(LocalizationProvider::GetRandom(S().Text, "agelog"));
    }

    Steps Begin(Visit& visit) {
        const Club club = visit.Chosen<Club>();
        const Service service = visit.Chosen<Service>();
        Home().Post(NightSexRequest{visit.Me().Id});
        // One draw feeds both changes below, so happiness follows from how much stress was
        // relieved.
        const float relief = Tables::DrawFor(service.DanceStressRange, Visits::Today(visit.Id()));
        visit.My(ParameterType::Stress).Dec(std::clamp(relief, 0.f, 100.f));
        // Happiness gets what is left of the relief after a fixed deduction: with a deduction of
        // 10, a relief of 30 gives 20. A relief of 5 gives 0, as the clamp keeps a weak dance from
        // making anyone unhappier.
        visit.My(ParameterType::Happiness).Inc(std::clamp(relief - S().StressToHappinessDecrease, 0.f, 100.f));
        Visits::TrackWithEvent(visit.Id());
        WriteOfTheDance(visit);
        GenerateStripNpc dancer{.AgeRange = club.AgeRange,
                                .LooksRange = club.LooksRange,
                                .Gender = visit.Me().PermissibleGender(),
                                .Sexuality = SexualityOfDancer(visit.Me().Sexuality)};
        // The whole state is replaced, which also sets MayOffer back to true: a refusal on an
        // earlier visit does not carry over.
        visit.Kept<StripDance>() = {.MinutesLeft = StripClubSettings::GetStripDuration(service.ServiceVariant),
                                    .Interest = club.InterestRange.GetRandom()};
        // The dancer has to be met before the first Turn, whose popup reads visit.Met.
        return {Stranger<GenerateStripNpc, StripNpcComponent>(dancer)};
    }

    // Makes a step to be run later, so everything is captured by value. The bubble is kept as a
    // bare pointer and must be a string literal or live as long.
    static Step Turn(const char* bubble, AnimationType face) {
        return [=](Visit& visit) {
            // The minutes are looked at when the step runs, after the button has taken its share.
            // With 10 minutes and a step of 5, the second Watch leaves 0 and this step closes the
            // dance instead of showing another turn.
            if (!visit.Kept<StripDance>().IsOver()) return visit.Show(TurnPopup(visit, bubble, face));
            WriteOfTheDance(visit);
            visit.Show(Enjoyed(visit, visit.Text("result")));
        };
    }

    // StripDance lets the interest run past its limits, so the share is clamped here to fit the
    // bar.
    static NpcRequestPopup TurnPopup(Visit& visit, const char* bubble, AnimationType face) {
        const StripDance& dance = visit.Kept<StripDance>();
        const std::string whose = visit.Met->Gender == Genders::Male ? "his_" : "her_";
        // Copied out of the club because the button's text and its steps are worked out after this
        // method has returned.
        const float tip = visit.Chosen<Club>().TipPrice;
        return {
            .Person = visit.Met,
            .AnimationType = face,
            .InfoTextSettings = {{.Title = visit.Text("time_left"),
                                  .Value = visit.Text("minutes", {dance.MinutesLeft})}},
            .BubbleText = visit.Text(bubble),
            .InfoBarSettings = {{.Title = visit.Text(whose + "interest"),
                                 .Value = std::clamp(MathUtils::NormalizedValue(dance.Interest), 0.f, 1.f)},
                                Strangers::LooksBar(*visit.Met, visit.Text(whose + "looks")),
                                Strangers::LooksBar(visit.Me(), visit.Text("your_looks"))},
            .ActionsSettings = {
                visit.Button("just_watch_button", {&StripClub::Watch}),
                visit.Button([tip](Visit& v) { return v.Text("tip_dancer_button", {MathUtils::ToMoneyString(tip)}); },
                             {Costs(tip), Pay({.StaysSpent = true}), &StripClub::Tip})}};
    }

    Steps Watch(Visit& visit) {
        using enum AnimationType;
        // The turn is spent before the next one is shown, so the popup already has the new time
        // and interest.
        visit.Kept<StripDance>().Watch(S());
        return {Turn("just_watch_bubble", Extensions::GetRandomElement(std::array{Smile, Curiosity, Tired, Neutral}))};
    }

    Steps Tip(Visit& visit) {
        using enum AnimationType;
        // The tip raises the interest first and the chance comes from the new value. With interest
        // 50, looks of 80 against the dancer's 60 give 1.2 * 10, a chance of 12 percent; equal
        // looks give 10. An offer is shown even if this tip used up the last minutes, since only
        // Turn looks at them.
        if (visit.Kept<StripDance>().Tip(S(), Feelings::Value(*visit.Met, ParameterType::Looks),
                                         visit.My(ParameterType::Looks).Value()))
            return {Ask(&StripClub::Offer)};
        return {Turn("tip_bubble", Extensions::GetRandomElement(std::array{Smile, Delight, InLove, Pleasure}))};
    }

    HookUpPopup Offer(Visit& visit) {
        // Runs ahead of the Turn on the same button, so a refusal costs minutes and may itself end
        // the dance. Later tips then bring no second offer.
        Step decline = [](Visit& asked) { asked.Kept<StripDance>().Decline(S()); };
        Step accept = [](Visit& asked) {
            asked.DiaryWith(*asked.Met, "sex_agelog");
            Couple::MakeLover(asked.Me(), *asked.Met);
        };
        // Accepting does not lead back to Turn, so the closing line about the dance is not
        // written; accept writes its own. The question of protection goes before Spend, which
        // reads the kept TypeSex.
        HookUpPopup card = Strangers::NightCard(
            visit, "sex_popup_content",
            {visit.Button("sex_popup_no", {decline, Turn("just_watch_bubble", AnimationType::Neutral)}),
             visit.Button("sex_popup_yes", {accept, Ask(&Strangers::ProtectionChoice), Result(&StripClub::Spend)})});
        card.HeaderText = visit.Text("sex_popup_title");
        return card;
    }

    ResultPopup Spend(Visit& visit) {
        SexAct::Post(visit.Me(), *visit.Met, visit.Kept<TypeSex>());
        return Enjoyed(visit, Strangers::MorningAfter(*visit.Met));
    }

    // Both endings share this. The enjoyment is drawn from the range of the chosen service, and
    // the dancer's interest has no part in it.
    static ResultPopup Enjoyed(Visit& visit, std::string text) {
        return {.ContentText = std::move(text),
                .InfoBarSettings = {visit.EnjoymentBar(visit.Chosen<Service>().Enjoyment.GetRandom())}};
    }
};
REGISTER_SYSTEM(StripClub);

} // namespace
