/*
 * Offers a lasting operation, a tubal ligation to women and a vasectomy to men. Flow has the
 * player choose one of the year's clinics, and Offer then names the price for the operation at
 * hand. Who is old enough pays and goes on to Operate, which fixes fertility at a set value, may
 * bring on a disease and tracks the visit. A younger one gets the same choice and offer, but is
 * sent away without paying.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/health/diseases/Diseases.h"
#include "game/health/fertility/clinics/Clinics.h"

struct SterilityActivitySettings : Settings::Base {
    FIELDS(SterilityActivitySettings, AgeMin, AgeSuccessful, ClinicsCount, FertilityValue, NeuroticDisorderChance,
           Price, NeuroticDisorder, Text)
    int AgeMin = 18;
    int AgeSuccessful = 25; ///< who is younger is sent away
    int ClinicsCount = 2;
    float FertilityValue = 0.001f;
    float NeuroticDisorderChance = 0.1f;
    Range Price{180, 380};                    ///< of a vasectomy; the upper end is never drawn
    std::string NeuroticDisorder = "anxiety"; ///< id of a disease
    LocalizedText Text{"health/SterilityActivity"};

    void Check(ContentFaults& faults) const {
        Clinics::CheckCount(faults, ClinicsCount);
        // Operate infects by this id, so it has to name a known disease before the game uses it.
        faults.Require(DiseasesSettings::Get().Find(NeuroticDisorder), "NeuroticDisorder", "no such disease");
    }
};
REGISTER_SETTINGS(SterilityActivitySettings);
REGISTER_CONTENT_CHECK(SterilityActivitySettings);

// Adds no field to Clinic; as a type of its own it gives the yearly offer below a separate track.
struct SterilityClinic : Clinic {
    FIELDS_OF(SterilityClinic, Clinic)
};
REGISTER_TRACK(YearlyOffer<SterilityClinic>);

namespace {

/// Once in a life, and for good.
class SterilityActivitySystem : public Activity {
public:
    SterilityActivitySystem() : Activity({Type::TubalLigation, Type::Vasectomy}) {}

    bool CanDisplay(Type type) override {
        auto me = CurrentCharacter();
        return me && me->Gender == (type == Type::TubalLigation ? Genders::Female : Genders::Male);
    }

private:
    static constexpr int LigationCostsTimes = 10;

    static const SterilityActivitySettings& S() { return ActivitiesSettings::Get<SterilityActivitySettings>(); }

    ActivityAbout About(Type type) const override {
        return {.MinAge = S().AgeMin,
                .Words = S().Text,
                .Title = "title/" + reflect::NameOf(type),
                .Description = "description/" + reflect::NameOf(type),
                .ForAdults = true,
                .Locked = Clinics::WasSterilised() ? "locked/done" : ""};
    }

    Steps Flow(Visit& visit) override {
        // The upper end is taken off here, so 180 to 380 becomes 180 to 379. The inner max keeps
        // the range from turning upside down when both ends are equal.
        Range prices(S().Price.Min, std::max(S().Price.Min, S().Price.Max - 1));
        Step choose = Clinics::Choose("text/clinic", Clinics::OfTheYear<SterilityClinic>(S().ClinicsCount, prices));
        Step offer = Ask(&SterilityActivitySystem::Offer);
        // With the default ages someone of 24 is sent away and someone of 25 is operated on. This
        // path has no payment step and leaves nothing tracked.
        if (visit.Me().AgeInYears() < S().AgeSuccessful)
            return {choose, offer, Result(&SterilityActivitySystem::SendAway)};
        return {choose, offer, Treatment::Pay(HapticPattern::MediumImpact, "unsuccessful/text"),
                Result(&SterilityActivitySystem::Operate)};
    }

    DefaultPopup Offer(Visit& visit) {
        const Clinic& clinic = visit.Kept<Clinic>();
        std::string operation = text::Lower(visit.Title);
        // Clinics carry the price of a vasectomy; one that asks 200 for it asks 2000 for a
        // ligation.
        int price = clinic.Price * (visit.Kind == Type::TubalLigation ? LigationCostsTimes : 1);
        return {.ContentText = visit.Text("text", {operation, clinic.Name}),
                .ActionsSettings = {visit.Button("btn/decline", {Back()}),
                                    {.Title = visit.Text("btn/accept", {operation})}},
                .InfoPriceSettings = {visit.PriceLine("lottery_cost", static_cast<float>(price))}};
    }

    ResultPopup SendAway(Visit& visit) { return {.ContentText = visit.Text("text/unsuccessful")}; }

    ResultPopup Operate(Visit& visit) {
        // Who is already infertile keeps the fertility they have.
        if (!visit.Me().Infertile) visit.My(ParameterType::Fertility).Set(S().FertilityValue);
        if (Roll() < S().NeuroticDisorderChance) Diseases::Infect(visit.MyEntity(), S().NeuroticDisorder);
        // Both operations are tracked under this one name, not under the kind of the visit.
        Visits::Track(reflect::NameOf(Type::Sterility));
        std::string outcome = visit.Me().Gender == Genders::Female ? "/female/successful" : "/male/successful";
        visit.Diary("log" + outcome);
        return {.ContentText = visit.Text("text" + outcome)};
    }
};
REGISTER_SYSTEM(SterilityActivitySystem);

} // namespace
