/*
 * Runs cruises and vacations as flows of steps over one Visit. Trip supplies the common part: a
 * limit for whoever isn't invited, the choice of place, comfort and company, the acceptance, the
 * payment, then the journey the subclass passes in, and the dog's return. Now() gives this shared
 * code the subclass's lists, costs and titles. What one step decides, later ones read from the
 * Visit through Chosen and Kept. The visit must be counted before my rewards and the npc's are
 * worked out, since they shrink with the number of trips.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Offers.h"
#include "game/activities/companion/Outing.h"
#include "game/activities/companion/TripSettings.h"
#include "game/core/Chance.h"
#include "game/model/animals/DogComponents.h"
#include "game/social/communication/Speech.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

/// A cruise line or a destination, with its base cost of the year.
template<class Where> struct TripOffer {
    // The cost is kept without the comfort's multiplier, which comes in only once a comfort is
    // chosen.
    FIELDS(TripOffer, Place, BaseCost)
    Where Place{};
    int BaseCost = 0;
};
// Each kind of place has an offer type of its own, so cruises and vacations don't share a year's
// draw.
REGISTER_TRACK(YearlyOffer<TripOffer<CruiseType>>);
REGISTER_TRACK(YearlyOffer<TripOffer<TravelDestination>>);

namespace {

/// One chooses a place from this year's offer and a comfort, and pays double for company. Who invites pays.
template<class Place, class Comfort> class Trip : public Outing {
protected:
    using Offered = TripOffer<Place>;
    // Settings and Comforts are references, so what they refer to must outlive the Terms. Places
    // is held by value, because a vacation puts its list together on each call.
    struct Terms {
        const TripSettings& Settings;
        std::vector<Place> Places;
        std::size_t OnOffer;
        Range BaseCost;
        const std::vector<Comfort>& Comforts;
        const char *PlaceTitle, *ComfortTitle; ///< keys of the dropdowns
        // If set, a dog doubles the price like an npc, and one booked beforehand stays booked.
        // Otherwise it comes free and must be picked in Planning.
        bool DogsPay;
    };

    using Outing::Outing;
    virtual Terms Now() const = 0;
    virtual std::string NameOf(Place place) const = 0;
    virtual std::string NameOf(const Comfort& comfort) const = 0;
    virtual std::string AcceptingText(Visit& visit) const = 0;

    std::string PlaceName(Visit& visit) const { return NameOf(visit.Chosen<Offered>().Place); }
    std::string ComfortName(Visit& visit) const { return NameOf(visit.Chosen<Comfort>()); }
    /// This trip is counted already: the last one of a year gives nothing, one beyond it less than that.
    float Share(Visit& visit) const { return Visits::Fading(visit.Id(), Now().Settings._countPerIteration); }

    /// All up to the payment, and then the journey.
    Steps Booking(Visit& visit, Steps withoutMoney, const Steps& journey) {
        // The order matters: Accepting reads the choices made in Planning, and the journey starts
        // only behind Pay.
        Steps steps{
            Ask(&Trip::Planning), Ask(&Trip::Accepting),
            Pay({.NoMoney = {"not_enough_money", "not_enough_money_pp/header"}, .Otherwise = std::move(withoutMoney)})};
        // An empty offer turns the limit to 0, since Planning would have no place to show.
        int allowed = OfThisYear().empty() ? 0 : Now().Settings._countPerIteration;
        // The limit goes in front of Planning and holds only for whoever books; an invitation
        // skips it.
        if (!visit.Invited)
            steps.insert(steps.begin(), Limit(allowed, {.TooMuch = {"too_much_interaction_pp/text",
                                                                    "too_much_interaction_pp/header"}}));
        steps.insert(steps.end(), journey.begin(), journey.end());
        // Stands behind the whole journey, whose diary and result still look for the dog.
        steps.emplace_back(&Companions::BringDogHome);
        return steps;
    }

    /// A line about who came along ({0}, unless nobody did), the place and the comfort.
    void WriteDiary(Visit& visit, const std::string& dogKey) const {
        // An npc is looked for before a dog, and dogKey counts only for the latter. Travelling
        // alone, place and comfort move up to {0} and {1}.
        if (auto npc = visit.CompanionNpc())
            visit.Diary(With(*npc, "agelog/with_npc"),
                        {Companions::NameOf(*npc), PlaceName(visit), ComfortName(visit)});
        else if (auto dog = Companions::DogOf(visit))
            visit.Diary(dogKey, {dog->Name, PlaceName(visit), ComfortName(visit)});
        else
            visit.Diary("agelog/alone", {PlaceName(visit), ComfortName(visit)});
    }

    /// The smallest come along too, but they carry no map.
    static std::string With(const Npc& companion, const char* key) {
        // A little companion turns agelog/with_npc into agelog/with_npc/Little, so a key passed
        // here needs both texts.
        return IsLittle(companion) ? std::string(key) + "/Little" : key;
    }

    // Call it after the visit is counted, as Share reads that count.
    void RewardMe(Visit& visit) const {
        auto comfort = visit.Chosen<Comfort>();
        visit.My(ParameterType::Happiness).Inc(Share(visit) * Rewards::Real(comfort._happinessIncreaseRange));
        visit.My(ParameterType::Stress).Dec(Share(visit) * Rewards::Real(comfort._stressDecreaseRange));
    }

    /// For an enjoyment from 0 to 100; sympathy is each trip's own matter.
    void RewardNpc(Visit& visit, ResultPopup& result, float enjoyment) const {
        // Call this only with an npc along and after the visit is counted. Relationship and
        // happiness use rows of their own, both picked by the same enjoyment.
        const TripSettings& settings = Now().Settings;
        auto reward = [&](ParameterType type, const RewardRows& rows) {
            Companions::Of(*visit.CompanionNpc(), type)
                .Inc(Share(visit) * Rewards::For(rows, enjoyment, Rewards::Draw::BelowMax));
        };
        reward(ParameterType::Relationship, settings._relationshipNpcRewards);
        reward(ParameterType::Happiness, settings._happinessNpcRewards);
        // The bar takes a fraction, so an enjoyment of 75 is shown as 0.75.
        Companions::ShowEnjoyment(visit, result, enjoyment * 0.01f);
        Companions::Say(visit, Companions::Verdict(enjoyment > 50));
    }

    // Call it only when DogOf finds a dog. The change goes in first, so the bar shows the
    // happiness after the trip. No Share is applied: the dog's change doesn't fade.
    static void RewardDog(Visit& visit, ResultPopup& result, const char* title, int change) {
        Parameter& happiness = Companions::Of(*Companions::DogOf(visit), ParameterType::Happiness);
        happiness.Inc(static_cast<float>(change));
        result.AddStatusBar({.Title = visit.Text(title), .Value = happiness.NormalizedValue()});
    }

    // Leaves exactly one button, as resize adds a missing one and drops any further ones.
    static ResultPopup Homecoming(Visit& visit, ResultPopup result) {
        result.HeaderText = visit.Text("result_pp/header");
        result.ActionsSettings.resize(1);
        result.ActionsSettings[0].Title = visit.Text("result_pp/accept");
        return result;
    }

private:
    // The costs are drawn inside YearlyOffer and kept for the year, so Planning and Accepting
    // speak of the same price. The callback holds a Terms of its own, list of places included.
    std::vector<Offered> OfThisYear() const {
        return YearlyOffer<Offered>::Get([terms = Now()] {
            std::vector<Offered> offer;
            for (Place place : DrawSome(terms.Places, terms.OnOffer))
                offer.push_back({place, Chance().Whole(terms.BaseCost.Min, terms.BaseCost.Max)});
            return offer;
        });
    }

    DefaultPopup Planning(Visit& visit) {
        Terms terms = Now();
        DefaultPopup popup{.HeaderText = visit.Text("planning_pp/header"),
                           .ContentText = visit.Text("planning_pp/text"),
                           .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("planning_pp/accept")}};
        popup.DropdownSettings = {DropdownOf(visit.Text(terms.PlaceTitle), OfThisYear(),
                                             [&](const Offered& offered) { return NameOf(offered.Place); }),
                                  DropdownOf(visit.Text(terms.ComfortTitle), terms.Comforts,
                                             [&](const Comfort& comfort) { return NameOf(comfort); })};
        // A vacation drops a dog set earlier, which has to be picked again below; a cruise keeps
        // it, as Accepting charges for it.
        if (!terms.DogsPay && Companions::DogOf(visit)) visit.Companion = {}; // only who is paid for stays booked
        Companions::Offer(visit, popup,
                          {.Title = "npc_dropdown_title",
                           .RelationshipMin = terms.Settings._relationshipMin,
                           .PartnersFirst = true,
                           .Dogs = true,
                           .WholeFamily = true});
        return popup;
    }

    DefaultPopup Accepting(Visit& visit) {
        // Rounding comes before the doubling, so two pay exactly twice the price of one: 1001 at
        // 1.5 is 1501.5, becomes 1501, and makes 3002 for two. Rounding afterwards would give
        // 3003.
        float cost =
            std::floor(visit.Chosen<Comfort>()._costMultiplier * static_cast<float>(visit.Chosen<Offered>().BaseCost));
        if (visit.CompanionNpc() || (Now().DogsPay && Companions::DogOf(visit))) cost *= 2;
        DefaultPopup popup{.HeaderText = PlaceName(visit),
                           .ContentText = AcceptingText(visit),
                           .ActionsSettings = {visit.Button("accepting_pp/decline", {Back()}),
                                               {.Title = visit.Text("accepting_pp/accept"), .IsGold = true}}};
        if (!visit.Invited) popup.InfoPriceSettings = {visit.PriceLine("accepting_pp/cost", cost)};
        return popup;
    }
};

class Cruise : public Trip<CruiseType, CruiseSettings::CabinTypeData> {
public:
    Cruise() : Trip(Type::Cruise) {}

private:
    using Cabin = CruiseSettings::CabinTypeData;
    struct Voyage {
        // Stays 0 when no dog is aboard.
        int DogHappiness = 0;  ///< drawn once, since the diary tells of it before the result does
        float Seasickness = 0; ///< taken from my enjoyment
    };
    static const CruiseSettings& S() { return ActivitiesSettings::Get<CruiseSettings>(); }

    Terms Now() const override {
        return {S(),
                S()._cruiseTypes,
                S().OnOffer,
                S()._cruiseBaseCostRange,
                S()._cabinTypesData,
                "cruise_type_dropdown_title",
                "cabin_type_dropdown_title",
                true};
    }
    // The enumerator's reflected name is the text key, so renaming one means renaming its text
    // too.
    std::string NameOf(CruiseType line) const override {
        return LocalizationProvider::GetRandom(S()._localizedTextCruiseTypes, reflect::NameOf(line));
    }
    std::string NameOf(const Cabin& cabin) const override {
        return LocalizationProvider::GetRandom(S()._localizedTextCabinTypes, reflect::NameOf(cabin._cabinType));
    }
    // Place comes first here and comfort second; the vacation passes them the other way round.
    std::string AcceptingText(Visit& visit) const override {
        return visit.Text("accepting_pp/text", {PlaceName(visit), ComfortName(visit)});
    }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._minAge,
                .Words = S()._text,
                .Title = "menu_btn/title",
                .Description = "menu_btn/description"};
    }

    Steps Flow(Visit& visit) override {
        // Without a companion yet, the last dog in the active navigation chain is preset. It is
        // only a default, as Planning still offers others.
        if (!visit.Companion)
            visit.Companion =
                NavigationUtils::GetLastEntityInChain<DogComponent>(ActiveBlocks, NavigationBlockType::Main);
        // AtSea stands behind the story because it branches on whether one was told.
        return Booking(visit, {}, {&Cruise::Board, Story("Cruise", ActionReferenceType::Cruise), &Cruise::AtSea});
    }

    void Board(Visit& visit) {
        // Bound by reference, so the draw is stored in the Visit and Report later applies the same
        // number.
        int& change = visit.Kept<Voyage>().DogHappiness;
        if (Companions::DogOf(visit)) change = S()._dogHappinessReward.GetRandom();
        // A change of exactly 0 takes the negative line.
        WriteDiary(visit, change > 0 ? "agelog/with_dog/positive" : "agelog/with_dog/negative");
    }

    Steps AtSea(Visit& visit) {
        // After a story the journey is just the report: no seasickness, no RewardMe and no React.
        if (visit.Kept<StoryTold>().Value) return {Result(&Cruise::AfterStory)};
        Steps rest{Result(&Cruise::Arrive), &Companions::React};
        float staysWell =
            Rewards::For(S()._seasickChanceByEndurancePercent, Endurance(visit, visit.Me()), Rewards::Draw::BelowMax);
        // With 80 from the rows, a roll of 85 puts the question in front of Arrive, which needs
        // the penalty already stored. A roll of 80 or less leaves it out.
        if (Chance().Real(0, 100) > staysWell) rest.insert(rest.begin(), Ask(&Cruise::Seasick));
        return rest;
    }

    DefaultPopup Seasick(Visit& visit) {
        // The penalty is captured by value, since the button is pressed after this method has
        // returned. It is in points of enjoyment.
        auto remedy = [&](const char* key, float penalty) {
            return visit.Button(key, {[penalty](Visit& sick) { sick.Kept<Voyage>().Seasickness = penalty; }});
        };
        std::string text = visit.Text("seasick_pp/text", {PlaceName(visit)});
        return {.HeaderText = visit.Text("seasick_pp/header"),
                .ContentText = text + "\n\n" + visit.Text("what_will_you_do"),
                .ActionsSettings = {remedy("seasick_pp/good_action", 5), remedy("seasick_pp/normal_action", 10),
                                    remedy("seasick_pp/bad_action", 20)},
                .CloseButtonActive = false};
    }

    ResultPopup Arrive(Visit& visit) {
        // Report must come first: it counts the visit, and RewardMe takes its share from that
        // count.
        ResultPopup result = Report(visit, "result_pp/text");
        result.HapticType = HapticPattern::Success;
        RewardMe(visit);
        return result;
    }
    /// What the story did to me was all.
    ResultPopup AfterStory(Visit& visit) { return Report(visit, "result_pp_after_story/text"); }

    // Both endings come through here, so an npc or a dog is rewarded after a story too.
    ResultPopup Report(Visit& visit, const char* key) {
        Visits::TrackWithEvent(visit.Id()); // only now: a cruise that is quit at sea is refunded, so it must not count
        ResultPopup result{.ContentText = visit.Text(key, {PlaceName(visit), ComfortName(visit)})};
        // With a draw of 50, endurance 60 and a bonus of 10, enjoyment is 60; the worst remedy
        // takes 20 and the bar shows 0.4. The clamp is needed because a penalty can push the value
        // below 0 and a bonus can lift it above 100.
        float mine = Enjoyment(visit, visit.Me()) - visit.Kept<Voyage>().Seasickness;
        result.AddStatusBar(visit.EnjoymentBar(std::clamp(mine * 0.01f, 0.f, 1.f)));
        if (auto npc = visit.CompanionNpc()) {
            // Kept in a variable because each call of Enjoyment draws anew. My seasickness doesn't
            // touch it.
            float theirs = Enjoyment(visit, *npc);
            RewardNpc(visit, result, theirs);
            int sympathy = Chance().Whole(S()._sympathyRange.Min, S()._sympathyRange.Max);
            // Without a connection to me only a quarter counts, in whole numbers: 7 becomes 1 and
            // 3 becomes 0. An enjoyment of exactly 50 raises nothing.
            if (theirs > 50)
                Companions::RaiseSympathy(visit,
                                          static_cast<float>(npc->MyConnect(visit.Me()) ? sympathy : sympathy / 4));
        } else if (Companions::DogOf(visit)) {
            RewardDog(visit, result, "dog_happiness", visit.Kept<Voyage>().DogHappiness);
        }
        return Homecoming(visit, std::move(result));
    }

    static float Endurance(Visit& visit, const Person& person) {
        return Companions::Of(person, ParameterType::Endurance).Value() +
               static_cast<float>(visit.Chosen<Cabin>()._enduranceBonus);
    }
    // The mean of luck and endurance: with an endurance of 60, bonus included, it lies between 35
    // and 80.
    static float Enjoyment(Visit& visit, const Person& person) {
        return (Chance().Real(10, 100) + Endurance(visit, person)) * 0.5f;
    }
};
REGISTER_SYSTEM(Cruise);

class Vacation : public Trip<TravelDestination, VacationSettings::TravelClassData> {
public:
    Vacation() : Trip(Type::Vacation) {}

private:
    using Class = VacationSettings::TravelClassData;
    static const VacationSettings& S() { return ActivitiesSettings::Get<VacationSettings>(); }

    Terms Now() const override {
        // The rows also hold an icon, so the bare destinations are gathered into a list that Terms
        // keeps by value.
        std::vector<TravelDestination> places;
        for (const auto& row : S()._travelDestinationsData) places.push_back(row._travelDestination);
        return {S(),
                places,
                S().OnOffer,
                S()._travelBaseCostRange,
                S()._travelClassesData,
                "travel_destination_dropdown_title",
                "travel_class_dropdown_title",
                false};
    }
    // Falls back to the key, so a missing text shows the reflected name and leaves a warning
    // instead of an empty name.
    static std::string Localized(const LocalizedText& names, const std::string& key, const char* what) {
        std::string name = LocalizationProvider::GetRandom(names, key);
        if (name.empty())
            engine::LogWarning(std::string("Localization for travel ") + what + " " + key + " is not detected");
        return name.empty() ? key : name;
    }
    std::string NameOf(TravelDestination place) const override {
        return Localized(S()._localizedTextTravelDestinations, reflect::NameOf(place), "destination");
    }
    std::string NameOf(const Class& row) const override {
        return Localized(S()._localizedTextTravelClasses, reflect::NameOf(row._travelClass), "class");
    }
    std::string AcceptingText(Visit& visit) const override {
        return visit.Text("accepting_pp/text", {ComfortName(visit), PlaceName(visit)});
    }

    ActivityAbout About(Type) const override { return {.MinAge = S()._minAge, .Words = S()._text, .Title = "title"}; }

    // Too little money leads to Back(), while a cruise passes no steps for that case.
    Steps Flow(Visit& visit) override {
        return Booking(visit, {Back()},
                       {&Vacation::Note, Story("Vacation", ActionReferenceType::Vacation), Result(&Vacation::Arrive),
                        &Companions::React});
    }

    // One key serves whatever the dog's mood, since its change is drawn only in Arrive, after the
    // first call.
    void Note(Visit& visit) { WriteDiary(visit, "agelog/with_dog"); }

    ResultPopup Arrive(Visit& visit) {
        // Has to precede RewardNpc, RewardMe and the sympathy below, which all take their Share
        // from the count.
        Visits::TrackWithEvent(visit.Id(), {{TrackPairKey::VacationTravelClass, visit.Chosen<Class>()._travelClass}});
        // No clamp as on the cruise: nothing is added to smarts or taken off, so smarts from 0 to
        // 100 give a mean from 5 to 100.
        ResultPopup result{.InfoBarSettings = {visit.EnjoymentBar(Enjoyment(visit.Me()) * 0.01f)},
                           .HapticType = HapticPattern::Success};
        if (auto npc = visit.CompanionNpc()) {
            result.ContentText = visit.Text(With(*npc, "result_pp/text_with_npc"),
                                            {ComfortName(visit), PlaceName(visit), Companions::NameOf(*npc)});
            float theirs = Enjoyment(*npc);
            RewardNpc(visit, result, theirs);
            // Fades by Share, while a cruise's sympathy doesn't, and keeps its fraction: a quarter
            // of 6 is 1.5 rather than 1.
            float sympathy = Share(visit) * Rewards::BelowMax(S()._sympathyNpcRewards);
            if (theirs > 50) Companions::RaiseSympathy(visit, npc->MyConnect(visit.Me()) ? sympathy : sympathy * 0.25f);
        } else if (auto dog = Companions::DogOf(visit)) {
            result.ContentText =
                visit.Text("result_pp/text_with_dog", {dog->Name, PlaceName(visit), ComfortName(visit)});
            RewardDog(visit, result, "result_dog", S()._dogHappinessReward.GetRandom());
        } else {
            result.ContentText = visit.Text("result_pp/text_solo", {ComfortName(visit), PlaceName(visit)});
        }
        RewardMe(visit);
        if (visit.Kept<StoryTold>().Value) Note(visit); // a holiday with a story is worth a second line
        return Homecoming(visit, std::move(result));
    }

    static float Enjoyment(const Person& person) {
        return (Chance().Real(10, 100) + Companions::Of(person, ParameterType::Smarts).Value()) * 0.5f;
    }
};
REGISTER_SYSTEM(Vacation);

} // namespace
