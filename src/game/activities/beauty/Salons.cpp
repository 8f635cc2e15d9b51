/*
 * Runs four salons as activities that share one visit. The `Salon` template lays down the steps:
 * limit, offer, order, wait for the event, payment, result. Each derived system supplies its
 * terms, its priced services and the effect of the treatment, read from its settings when they are
 * needed. The chosen `Service` travels through the visit from the dropdown to the result, and the
 * price set while ordering is there when the payment step comes.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/beauty/SalonSettings.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Offers.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"

using namespace Components;

REGISTER_SETTINGS(MassageSettings);
REGISTER_SETTINGS(NailsSettings);
REGISTER_SETTINGS(TanningSalonSettings);
REGISTER_SETTINGS(WaxingSettings);
REGISTER_CONTENT_CHECK(TanningSalonSettings);
REGISTER_CONTENT_CHECK(WaxingSettings);
REGISTER_ONE_FRAME(MassageDone);
REGISTER_ONE_FRAME(NailsDone);
REGISTER_ONE_FRAME(TanningProcess);
REGISTER_ONE_FRAME(WaxingProcess);

// The kind is part of both the text key and the price key in `Listed`, so two entries of one kind
// would share both and the player could not tell them apart in the dropdown.
void TanningSalonSettings::Check(ContentFaults& faults) const {
    faults.RequireDistinct("_services", _services, &SalonService<TanningType>::_type);
}

// Turns each row round: the stress, which is the reward, goes first, and the pain that selects it
// second.
RewardRows WaxingSettings::StressByPain() const {
    RewardRows rows;
    for (const auto& row : _stressDependencies) rows.push_back({row._stress, row._pain});
    return rows;
}

// Checks the very rows that `Treat` looks the pain up in, not the raw list, so both see the ranges
// in the same roles.
void WaxingSettings::Check(ContentFaults& faults) const {
    faults.RequireDistinct("_services", _services, &SalonService<WaxingType>::_type);
    Rewards::Check(faults, "_stressDependencies", StressByPain());
}

namespace {

/// One chooses a service from a list and pays for it oneself, at any age.
template<class Kind, class Event> class Salon : public Activity {
protected:
    // Stored as the value of a dropdown entry and read back with `Chosen<Service>()`. Name and
    // price are therefore the ones the player saw, without being worked out again.
    struct Service {
        Kind Which;
        std::string Name;
        float Price;
    };
    // The derived salons fill this by position, so a new member belongs at the end, or every `Now`
    // has to change with it.
    struct Terms {
        int MinAge, Count;
        LocalizedText Words;
        std::string Text, Accept; ///< keys of the popup that offers the services
        bool ForAdults = false;
    };

    using Activity::Activity;
    virtual Terms Now() const = 0;
    virtual std::vector<Service> Services(Visit& visit) = 0;
    /// Changes what the treatment changes, and adds its bar.
    virtual void Treat(Visit& visit, ResultPopup& result) = 0;

    // One line per service, in the order of the list. A salon with a single price for everything
    // overrides it.
    virtual std::vector<InfoPriceSettings> Prices(Visit& visit, const std::vector<Service>& services) {
        std::vector<InfoPriceSettings> lines;
        for (const Service& service : services)
            lines.push_back(
                {.Title = PriceTitle(visit, service.Name), .Value = MathUtils::ToMoneyString(service.Price)});
        return lines;
    }
    virtual std::string PriceTitle(Visit& visit, const std::string& name) { return visit.Text("price_of", {name}); }

    /// Those of a settings' list, each at its price of the year.
    std::vector<Service> Listed(Visit& visit, const std::vector<SalonService<Kind>>& list, const std::string& names) {
        std::vector<Service> services;
        // Visit id and kind together make the price key, so each kind has a price of its own.
        // `names` is the folder of the text keys and has to end with a slash.
        for (const auto& [kind, price] : list)
            services.push_back({kind, visit.Text(names + reflect::NameOf(kind)),
                                YearlyPrice(visit.Id() + "/" + reflect::NameOf(kind), price)});
        return services;
    }
    // A factor for the gains, taken from the visits under this id and the count that also limits
    // them.
    float Share(Visit& visit) const { return Visits::Fading(visit.Id(), Now().Count); }
    /// Who is beautiful already likes the mirror better.
    static InfoBarSettings MirrorBar(Visit& visit) {
        // A draw of 40 with looks of 80 gives (40 + 80) / 200 = 0.6. With looks between 0 and 100
        // the bar stays between 0 and 1.
        return visit.EnjoymentBar((Chance().Real(0, 100) + visit.My(ParameterType::Looks).Value()) / 200);
    }

private:
    ActivityAbout About(Type) const override {
        Terms terms = Now();
        return {.MinAge = terms.MinAge, .Words = terms.Words, .Header = "header", .ForAdults = terms.ForAdults};
    }

    // The order matters: `Order` sets the price that `Pay` takes and posts the event that `Await`
    // looks for, and it can do so only after the popup has yielded a choice. The treatment comes
    // last, so nothing changes for a player who cannot pay.
    Steps Flow(Visit&) override {
        return {Limit(Now().Count, {.TooMuch = {"too_much_interaction_pp/text", {}, HapticPattern::Selection}}),
                Ask(&Salon::Offer),
                &Salon::Order,
                Await<Event>(),
                Pay({.NoMoney = {"not_enough_money_pp/text", {}, HapticPattern::Selection}}),
                Result(&Salon::Finish)};
    }

    DefaultPopup Offer(Visit& visit) {
        // Asked once for both the price lines and the dropdown, so the two show the same names and
        // prices in the same order.
        std::vector<Service> services = Services(visit);
        return {.ContentText = visit.Text(Now().Text),
                .ActionsSettings = {visit.ChoiceButton(Now().Accept)},
                .InfoPriceSettings = Prices(visit, services),
                .DropdownSettings = {DropdownOf(visit.Text("dropdown_title"), services, &Service::Name)}};
    }

    void Order(Visit& visit) {
        auto service = visit.Chosen<Service>();
        visit.Price = service.Price;
        // Decided at compile time, since `MassageDone` holds the name as text while the other
        // events hold the enum value. The branch not taken would not compile for that event.
        if constexpr (std::same_as<Event, MassageDone>)
            visit.World.Post(Event{service.Name});
        else
            visit.World.Post(Event{service.Which});
    }

    ResultPopup Finish(Visit& visit) {
        ResultPopup result{.ContentText = visit.Text("result_pp/text", {visit.Chosen<Service>().Name}),
                           .HapticType = HapticPattern::MediumImpact};
        // Comes before the tracking, so `Share` is worked out before this visit is recorded here.
        // It also gets the finished popup, which lets a treatment add a bar or replace the haptic,
        // as waxing does.
        Treat(visit, result);
        Visits::TrackWithEvent(visit.Id());
        visit.Diary("agelog");
        return result;
    }
};

class MassageActivitySystem : public Salon<MassageType, MassageDone> {
public:
    MassageActivitySystem() : Salon(Type::Massage) {}

private:
    static const MassageSettings& S() { return ActivitiesSettings::Get<MassageSettings>(); }
    Terms Now() const override {
        return {S()._age, S()._countPerIteration, S()._text, "select_massage_pp/text", "select_massage_pp/accept_btn"};
    }

    // Offers every value of the enum, with no list in the settings. The price key is the visit id
    // alone, the same for all kinds, so the kind makes no difference to the price.
    std::vector<Service> Services(Visit& visit) override {
        std::vector<Service> services;
        for (MassageType kind : reflect::ValuesOf<MassageType>())
            services.push_back(
                {kind, visit.Text("massage_type/" + reflect::NameOf(kind)), YearlyPrice(visit.Id(), S()._price)});
        return services;
    }
    std::vector<InfoPriceSettings> Prices(Visit& visit, const std::vector<Service>& services) override {
        // One line stands for all, as every kind is priced alike. `front()` needs at least one
        // service, which the enum's values provide.
        return {visit.PriceLine("select_massage_pp/price", services.front().Price)};
    }
    void Treat(Visit& visit, ResultPopup&) override {
        visit.My(ParameterType::Happiness).Inc(Share(visit) * S()._happinessInc.GetRandom());
        visit.My(ParameterType::Looks).Inc(Share(visit) * S()._looksInc.GetRandom());
        // The range holds positive numbers and `Dec` takes them away, so a larger draw means more
        // relief.
        visit.My(ParameterType::Stress).Dec(Share(visit) * S()._stressReduce.GetRandom());
    }
};
REGISTER_SYSTEM(MassageActivitySystem);

class NailSalonActivitySystem : public Salon<NailSalonOption, NailsDone> {
public:
    NailSalonActivitySystem() : Salon(Type::NailSalon) {}

private:
    static const NailsSettings& S() { return ActivitiesSettings::Get<NailsSettings>(); }
    Terms Now() const override {
        return {S()._age, S()._visitsPerIteration, S()._text, "select_option_pp/text", "select_option_pp/accept_btn"};
    }

    // The third service is priced from the first two by position, so manicure and pedicure have to
    // stay at 0 and 1.
    std::vector<Service> Services(Visit& visit) override {
        using enum NailSalonOption;
        auto services =
            Listed(visit, {{Manicure, S()._manicurePrice}, {Pedicure, S()._pedicurePrice}}, "salon_option/");
        // The discount is in per cent: with prices of 40 and 60 and 12.5 off, both together cost
        // 100 * 0.875 = 87.5.
        services.push_back({ManicureAndPedicure, visit.Text("salon_option/manicureandpedicure"),
                            (services[0].Price + services[1].Price) * (1 - S()._complexDiscount * 0.01f)});
        return services;
    }
    std::string PriceTitle(Visit& visit, const std::string& name) override {
        return visit.Text("select_option_pp/price", {name});
    }
    void Treat(Visit& visit, ResultPopup& result) override {
        // Drawn before the looks are raised, so the bar reflects how the player looked on coming
        // in.
        result.AddStatusBar(MirrorBar(visit));
        visit.My(ParameterType::Looks).Inc(Share(visit) * S()._looksInc.GetRandom());
        visit.My(ParameterType::Happiness).Inc(Share(visit) * S()._happinessInc.GetRandom());
    }
};
REGISTER_SYSTEM(NailSalonActivitySystem);

class TanningSalonActivitySystem : public Salon<TanningType, TanningProcess> {
public:
    TanningSalonActivitySystem() : Salon(Type::TanningSalon) {}

private:
    static const TanningSalonSettings& S() { return ActivitiesSettings::Get<TanningSalonSettings>(); }
    Terms Now() const override {
        return {S()._age, S()._countPerIteration, S()._text, "select_tanning_pp/text", "select_tanning_pp/accept"};
    }

    // Offers just what the settings list, in that order; kinds that are not listed do not appear.
    std::vector<Service> Services(Visit& visit) override { return Listed(visit, S()._services, "tanning_type/"); }
    // The bar is made first here too, from the looks before the tan.
    void Treat(Visit& visit, ResultPopup& result) override {
        result.AddStatusBar(MirrorBar(visit));
        visit.My(ParameterType::Looks).Inc(S()._looksInc.GetRandom());
        visit.My(ParameterType::Happiness).Inc(S()._happinessInc.GetRandom());
    }
};
REGISTER_SYSTEM(TanningSalonActivitySystem);

class WaxingSalonActivitySystem : public Salon<WaxingType, WaxingProcess> {
public:
    WaxingSalonActivitySystem() : Salon(Type::WaxingSalon) {}

private:
    static const WaxingSettings& S() { return ActivitiesSettings::Get<WaxingSettings>(); }
    // The final `true` is `ForAdults`: the age in the settings alone does not open this salon to
    // someone who is not yet an adult.
    Terms Now() const override {
        return {S()._age, S()._countPerIteration, S()._text, "select_waxing_pp/text", "select_waxing_pp/accept", true};
    }

    std::vector<Service> Services(Visit& visit) override { return Listed(visit, S()._services, "waxing_type/"); }
    void Treat(Visit& visit, ResultPopup& result) override {
        // Endurance is taken off the draw: a draw of 70 against 50 leaves a pain of 20, while a
        // draw of 30 would give -20 and is held at 0.
        float pain = std::max(0.f, Chance().Real(0, 100) - visit.My(ParameterType::Endurance).Value());
        // Looks up the row whose pain range fits and draws the stress from it as a real number.
        // The content therefore needs a row for the pains that can occur, 0 included.
        visit.My(ParameterType::Stress).Inc(Rewards::For(S().StressByPain(), pain, Rewards::Draw::Real));
        visit.My(ParameterType::Happiness).Inc(S()._happinessInc.GetRandom());
        visit.My(ParameterType::Looks).Inc(S()._looksInc.GetRandom());
        // Pain runs up to 100 and the bar up to 1, so 20 becomes 0.2. It is inverted because a
        // high value is bad here.
        result.AddStatusBar({.Title = visit.Text("pain"), .Value = pain * 0.01f, .InvertValue = true});
        result.HapticType = HapticPattern::HeavyImpact;
    }
};
REGISTER_SYSTEM(WaxingSalonActivitySystem);

} // namespace
