/*
 * Sells a stay: checks the age and the yearly limit, lets the visitor choose, takes the money and
 * then applies the effects. Spend settles the outcome: it changes the parameters, records the
 * visit, applies the health risk, and ends in either a story or a result popup. It reads the visit
 * counts both before and after recording, so the order of its lines matters.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/night/Night.h"
#include "game/core/MathUtils.h"
#include "game/health/addiction/Addictions.h"
#include "game/stories/StoryRequests.h"

namespace {

class Brothel : public Activity {
public:
    Brothel() : Activity(Type::Brothel) {}

private:
    using Option = BrothelSettings::BrothelOptions;
    using Stay = BrothelSettings::TimeParameter;
    static const BrothelSettings& S() { return ActivitiesSettings::Get<BrothelSettings>(); }
    ActivityAbout About(Type) const override { return Night::AboutHouse(S()); }

    // The price has to be set from the chosen stay before Pay runs, and Spend comes last so that
    // the effects follow the payment.
    Steps Flow(Visit&) override {
        return {Night::OldEnough("no_age_popup"),
                Limit(Tables::Allowed(S().MaxPerYear), {.TooMuch = "enough"}),
                Ask(&Brothel::Choose),
                [](Visit& visit) { visit.Price = visit.Chosen<Stay>().Cost; },
                Pay({.StaysSpent = true}),
                &Brothel::Spend};
    }

    DefaultPopup Choose(Visit& visit) {
        auto kindOf = [&](Option option) { return visit.Text(reflect::NameOf(option)); };
        auto lengthOf = [&](const Stay& stay) {
            return visit.Text("time_entry",
                              {visit.Text(reflect::NameOf(stay.BrothelTime)), MathUtils::ToMoneyString(stay.Cost)});
        };
        return {.ContentText = visit.Text("start_popup"),
                .ActionsSettings = {visit.ChoiceButton("pay"), visit.Button("leave", {End()})},
                .DropdownSettings = {DropdownOf(visit.Text("specify_dropdown"), reflect::ValuesOf<Option>(), kindOf),
                                     DropdownOf(visit.Text("time_dropdown"), S().OfferedTimes(), lengthOf)}};
    }

    Steps Spend(Visit& visit) {
        const Stay stay = visit.Chosen<Stay>();
        // Read before TrackWithEvent, so it leaves out the present visit: 0 on the first one. The
        // stress and happiness draws depend on it.
        const int earlier = Visits::Today(visit.Id());
        Home().Post(Components::NightSexRequest{visit.Me().Id});
        visit.My(ParameterType::Stress).Dec(Tables::DrawFor(stay.StressRanges, earlier));
        visit.My(ParameterType::Happiness).Inc(Tables::DrawFor(stay.HappinessRanges, earlier));
        const float enjoyment = stay.Enjoyment.GetRandom();
        Visits::TrackWithEvent(visit.Id());
        visit.Diary("agelog");
        Night::RiskStd(visit, S().StdChance);
        // Has to come after TrackWithEvent, because IsAStoryDue expects the present visit to be
        // counted. A story takes the place of the result popup.
        if (IsAStoryDue(visit)) return {Story(GetStoryType(visit.Chosen<Option>(), visit.Me()), false)};
        return {Result([enjoyment](Visit& after) {
            return ResultPopup{.ContentText = after.Text("result"), .InfoBarSettings = {after.EnjoymentBar(enjoyment)}};
        })};
    }

    /// Always the first time in a life; the first visit of a year has two chances.
    static bool IsAStoryDue(const Visit& visit) {
        // The two rolls are separate: with chances of 30 and 10 percent, a year's first visit
        // brings a story in 1 - 0.7 * 0.9 = 37 percent of cases.
        return Visits::OfLife(visit.Id()) == 1 ||
               (Visits::Today(visit.Id()) == 1 && Tables::Happens(S().FirstYearStoryChance)) ||
               Tables::Happens(S().DefaultStoryChance);
    }

    static ActionReferenceType GetStoryType(Option option, const Person& me) {
        if (option == Option::Exotic) return ActionReferenceType::BrothelExotic;
        if (option == Option::Extreme) return ActionReferenceType::BrothelExtreme;
        if (me.Gender == Genders::any) return ActionReferenceType::None;
        // True for a homosexual man and for a woman who isn't homosexual; any other Sexuality
        // counts as not homosexual. Genders::any has to be handled above, since this comparison
        // would treat it like a woman.
        const bool withAMan = (me.Gender == Genders::Male) == (me.Sexuality == Sexuality::Homosexual);
        return withAMan ? ActionReferenceType::BrothelClassicMale : ActionReferenceType::BrothelClassicFemale;
    }
};
REGISTER_SYSTEM(Brothel);

} // namespace
