/*
 * Runs a drinking contest against a companion, round by round, until the contest names a result.
 * Plan asks for the rival and the number of rounds; Invite checks that the rival agrees and the
 * money suffices, then sets up the Crawl kept on the visit. From there Round and Drink alternate:
 * Round shows the place and the drinks, a button leads to Drink, and Drink either asks for another
 * Round or hands the result to Close. These three rely on Invite having filled the Crawl.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/night/Contest.h"
#include "game/activities/night/Night.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/health/addiction/Addictions.h"
#include "game/model/money/BankAccount.h"
#include "game/social/romance/Feelings.h"

using namespace Components;

namespace {

class BeerMania : public Activity {
public:
    BeerMania() : Activity(Type::BeerMania) {}

private:
    using Glass = DrinkingContest::Glass;
    struct Crawl {
        DrinkingContest Contest;
        std::shared_ptr<Npc> Rival;
        std::vector<std::string> Places;
    };
    static const BeerManiaSettings& S() { return ActivitiesSettings::Get<BeerManiaSettings>(); }
    static BankAccount& Money(Visit& visit) { return *visit.MyEntity().At<Wallet>().Money; }

    ActivityAbout About(Type) const override {
        return {.MinAge = Tables::Allowed(S().MinAge),
                .Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true};
    }

    std::string WhyLocked(Type type) const override {
        std::string reason = Activity::WhyLocked(type);
        // The general reasons come first; "nobody" is given only when nothing else locks the
        // activity and the circle is empty.
        return reason.empty() && Night::Circle().empty() ? LocalizationProvider::GetRandom(S().Text, "nobody") : reason;
    }

    Steps Flow(Visit&) override {
        return {Night::OldEnough("no_age"), Limit(Tables::Allowed(S().LimitPerYear), {.TooMuch = "age_limit"}),
                Ask(&BeerMania::Plan), &BeerMania::Invite};
    }

    DefaultPopup Plan(Visit& visit) {
        std::vector<int> lengths;
        // Both ends are offered: a range from 3 to 5 gives 3, 4 and 5.
        for (int rounds = S().MinPoints; rounds <= S().MaxPoints; ++rounds) lengths.push_back(rounds);
        auto nameOf = [&](int rounds) { return std::to_string(rounds) + " " + visit.Text("places"); };
        return {.ContentText = visit.Text("start_content"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("yes")},
                .DropdownSettings = {Night::CompanyDropdown(visit, "company_dropdown", false),
                                     DropdownOf(visit.Text("points_dropdown"), lengths, nameOf)}};
    }

    Steps Invite(Visit& visit) {
        Crawl& crawl = visit.Kept<Crawl>();
        crawl.Rival = visit.CompanionNpc();
        // Without a rival the activity ends here, before it is tracked.
        if (!crawl.Rival) return {};
        // Tracked before the answer is known, so a visit that ends with the rival's refusal or for
        // lack of money is recorded too.
        Visits::TrackWithEvent(visit.Id());
        // The chance of being turned down falls as the relationship grows: 50 percent at 0, 30 at
        // 40, none at 100.
        if (Tables::Happens((100 - Feelings::Relationship(*crawl.Rival).Value()) * 0.5f))
            return {Result(&BeerMania::BeTurnedDown)};
        // Having exactly the entry price is not enough.
        if (Money(visit).Value() <= S().EnterPrice) return {Refuse("no_money")};
        // Shuffled once per crawl and kept, so the order of places holds from round to round.
        crawl.Places = ShuffleExtension::Shuffle(LocalizationProvider::GetAll(S().Text, "place_name"));
        crawl.Contest.Me.Coefficient = Resistance(visit.Me(), visit.My(ParameterType::Stress).Value());
        // The rival's stress is rolled, where mine is read from my own parameter.
        crawl.Contest.Rival.Coefficient = Resistance(*crawl.Rival, RollPercent());
        crawl.Contest.Rounds = visit.Chosen<int>();
        return {Ask(&BeerMania::Round)};
    }

    static float Resistance(const Person& person, float stress) {
        return DrinkingContest::GetAlcoholResistance(Feelings::Value(person, ParameterType::Health),
                                                     person.Skills->Get(SkillType::Physical)->Value(), stress);
    }

    ResultPopup BeTurnedDown(Visit& visit) {
        const Npc& rival = *visit.Kept<Crawl>().Rival;
        Feelings::Relationship(rival).Dec(S().NpcDiscardRelationshipRange.GetRandom());
        visit.My(ParameterType::Happiness).Dec(S().NpcDiscardHappinessRange.GetRandom());
        return {.ContentText = visit.TextWith(rival, "npc_discard")};
    }

    DefaultPopup Round(Visit& visit) {
        const auto& [contest, rival, places] = visit.Kept<Crawl>();
        // Wraps round when there are more rounds than places: with 3 places, Round 4 takes index
        // 1. The test for an empty list keeps the remainder from dividing by zero.
        const std::string place = places.empty() ? "" : places[static_cast<std::size_t>(contest.Round) % places.size()];
        std::string scene = visit.TextWith(*rival, "arrival") + " " + place;
        for (auto [joint, key] : {std::pair{", ", "fullness"}, {". ", "environment"}, {". ", "question"}})
            scene += joint + visit.Text(key);
        auto bar = [](std::string title, const DrinkingContest::Drinker& drinker) {
            return InfoBarSettings{
                .Title = std::move(title), .Value = drinker.Intoxication * 0.01f, .InvertValue = true};
        };
        return {.ContentText = scene,
                .PointProgressScaleSettings = PointProgressScaleSettings{.PointsCount = contest.Rounds,
                                                                         .CurrentPoint = contest.Round,
                                                                         .Text = Extensions::Capitalize(place)},
                .ActionsSettings = Orders(visit),
                .InfoBarSettings = {bar(visit.Text("your_drunkenness"), contest.Me),
                                    bar(visit.TextWith(*rival, "npc_drunkenness"), contest.Rival)}};
    }

    std::vector<ActionButtonSettings> Orders(Visit& visit) {
        auto offered = ShuffleExtension::Shuffle(S().Drinks());
        // Cuts the shuffled list down to the offer. The minimum matters because resize would
        // otherwise pad a short list with default glasses.
        offered.resize(std::min<std::size_t>(offered.size(), BeerManiaSettings::DrinksOnOffer));
        std::vector<ActionButtonSettings> orders;
        auto order = [&](const Glass& glass, const std::string& title) {
            // The action runs after this method has returned, so it holds its own copies of the
            // glass and the offer. Drink later picks the rival's glass from that same offer.
            orders.push_back(visit.Button([&](Visit&) { return title; },
                                          {[=, this](Visit& at) { return Drink(at, glass, offered); }}));
        };
        auto nameOf = [&](const Glass& glass) { return visit.Text(reflect::NameOf(glass.AlcoholType)); };
        for (const Glass& glass : offered)
            order(glass, visit.Text("drink_button", {nameOf(glass), MathUtils::ToMoneyString(glass.Price)}));
        const Glass* water =
            Tables::Find(S().AlcoholEffects, &Glass::AlcoholType, BeerManiaSettings::AlcoholType::Water);
        // Water comes on top of the offer, with no price in its title, and only when the contest
        // allows it. It isn't added to offered, from which the rival's glass is drawn.
        if (water && visit.Kept<Crawl>().Contest.OffersWater()) order(*water, nameOf(*water));
        return orders;
    }

    /// The landlord gives credit: a round may overdraw.
    Steps Drink(Visit& visit, const Glass& mine, const std::vector<Glass>& offered) {
        if (mine.AlcoholType != BeerManiaSettings::AlcoholType::Water)
            Money(visit).SpendAvailableMoney(static_cast<float>(mine.Price), true);
        Home().Post(NightAlcoholRequest{visit.Me().Id});
        auto result = visit.Kept<Crawl>().Contest.Drink(mine, Extensions::GetRandomElement(offered));
        // An empty result means the contest goes on. No round is counted here, as the contest
        // keeps its own Round.
        if (!result) return {Ask(&BeerMania::Round)};
        return {Result([result](Visit& over) { return Close(over, *result); })};
    }

    static ResultPopup Close(Visit& visit, BeerManiaResult result) {
        const Npc& rival = *visit.Kept<Crawl>().Rival;
        // A result without a row changes no parameters and costs nothing, yet still gets its diary
        // entry and text.
        if (const auto* row = Tables::Find(S().Results, &BeerManiaSettings::ResultVariant::BeerManiaResult, result)) {
            Feelings::Relationship(rival).Inc(row->NpcRelationship.GetRandom());
            Night::Change(visit, {{ParameterType::Stress, row->Stress},
                                  {ParameterType::Happiness, row->Happiness},
                                  {ParameterType::Health, row->Health}});
            Money(visit).SpendAvailableMoney(static_cast<float>(row->Money.GetRandom()), true);
        }
        visit.DiaryWith(rival, reflect::NameOf(result) + "_result_log");
        return {.ContentText = visit.TextWith(rival, reflect::NameOf(result) + "_result")};
    }
};
REGISTER_SYSTEM(BeerMania);

} // namespace
