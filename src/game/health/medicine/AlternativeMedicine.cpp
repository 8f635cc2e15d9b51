/*
 * Runs six kinds of alternative healers with one activity. PracticeOf holds a table that gives
 * each healer its settings, cause of death and possible remedies, and each system keeps its own
 * row. A visit goes from an offer with a drawn price through the payment to a draw, which picks
 * the remedy by the ranges in the settings. Treat then applies that remedy: changes of parameters,
 * an extra effect, and death at once or a mark for later. Hydrotherapy adds a yearly limit and a
 * status bar around the same path.
 */
#include "game/health/medicine/AlternativeMedicine.h"

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/text/TextFormats.h"
#include "game/health/DeathSystem.h"
#include "game/health/Treatment.h"
#include "game/health/diseases/Diseases.h"
#include "game/model/parameters/ParameterModifier.h"

REGISTER_SETTINGS(WitchDoctorSettings);
REGISTER_SETTINGS(AcupuncturistSettings);
REGISTER_SETTINGS(ChiropractorSettings);
REGISTER_SETTINGS(HomeopathySettings);
REGISTER_SETTINGS(HirudotherapySettings);
REGISTER_SETTINGS(HydrotherapySettings);
REGISTER_CONTENT_CHECK(HydrotherapySettings);

void HydrotherapySettings::Check(ContentFaults& faults) const {
    // UpsetsTheStomach infects by this id, so it must name a known disease.
    faults.Require(DiseasesSettings::Get().Find(_diseaseSettings), "_diseaseSettings", "no such disease");
}

namespace {

/// One thing that a treatment can come to.
struct Remedy {
    // Treat draws one amount between the two ends for each change.
    struct Change {
        ParameterType Type;
        float From, To; ///< below zero it is a loss
    };
    enum Danger { Harmless, Marks, Kills }; ///< who is marked dies of this if their health runs out within the year

    const char* Text;
    HapticPattern Haptic = HapticPattern::MediumImpact;
    std::vector<Change> Changes{};
    Danger Risk = Harmless;
    // For what a change of parameters can't express; when empty, Treat skips it.
    std::function<void(Visit&)> Extra{};
};

struct Practice {
    NavigationElementType Entry;
    // A function rather than a reference, so the settings are looked up at each use and not when
    // the table is built.
    const AlternativeSettings& (*Settings)();
    DeathType Cause;
    // The position is the link to the settings: the remedy at index 2 is drawn by RangeEffect(2).
    // Moving one here without moving its range gives it another's chance.
    std::vector<Remedy> Remedies; ///< in the order of its effects
    const char *Accept = "accept/button", *NoResult = "result/noresult";
    bool GroupsDigits = false; ///< of its price
};

template<class T> const AlternativeSettings& SettingsOfPractice() { return ActivitiesSettings::Get<T>(); }

// The amount is drawn inside the lambda, so each treatment gets its own; the table holds only the
// range.
std::function<void(Visit&)> HealsForTwoYears(FloatRange health) {
    return [health](Visit& visit) {
        ParameterModifier modifier{.Duration = 2,
                                   .ParameterAndValueList = {{ParameterType::Health, health.GetRandom()}}};
        // GetOrAdd keeps a component that is already there, so a further treatment adds its
        // modifier to the earlier ones.
        visit.MyEntity().GetOrAdd<Components::ParameterModifierComponent>().Add(
            std::make_shared<ParameterModifier>(std::move(modifier)));
    };
}
void CuresEverything(Visit& visit) { Diseases::RemoveAll(visit.Me()); }
void UpsetsTheStomach(Visit& visit) {
    Diseases::Infect(visit.MyEntity(), ActivitiesSettings::Get<HydrotherapySettings>()._diseaseSettings);
}

// Builds the whole table and returns a copy of one row, as the table ends with the call. The entry
// must have a row here, for the result of the search is used as it is.
Practice PracticeOf(NavigationElementType entry) {
    using enum ParameterType;
    using Nav = NavigationElementType;
    constexpr auto good = HapticPattern::SoftImpact, bad = HapticPattern::HeavyImpact;
    const Remedy nothing{"result/noresult"};
    const Remedy better{"result/positive", good, {{Health, 1, 10}, {Stress, -1, -10}}};
    // Shared by several healers, so a change here reaches all rows that name it, and its mark goes
    // with it.
    const Remedy worse{"result/negative", bad, {{Health, -1, -10}, {Stress, 1, 10}}, Remedy::Marks};
    const Practice practices[] = {
        {.Entry = Nav::WitchDoctor,
         .Settings = SettingsOfPractice<WitchDoctorSettings>,
         .Cause = DeathType::WitchDoctor,
         .Remedies = {{"fullheal", good, {}, Remedy::Harmless, CuresEverything},
                      {"takedamage", bad, {{Health, -5, -10}}, Remedy::Marks},
                      {"noresult"},
                      {"heal", good, {{Health, 5, 10}, {Happiness, 5, 10}, {Stress, -5, -10}}},
                      {"death", bad, {}, Remedy::Kills}},
         .Accept = "try/button",
         .NoResult = "noresult"},
        {.Entry = Nav::Acupuncturist,
         .Settings = SettingsOfPractice<AcupuncturistSettings>,
         .Cause = DeathType::Acupuncture,
         .Remedies = {worse, nothing, better},
         .GroupsDigits = true},
        {.Entry = Nav::Chiropractor,
         .Settings = SettingsOfPractice<ChiropractorSettings>,
         .Cause = DeathType::Chiropractor,
         .Remedies = {{"result/negative", bad, {{Health, -1, -5}, {Stress, 1, 10}}, Remedy::Marks},
                      nothing,
                      better,
                      {"result/very_positive", good, {{Health, 1, 10}, {Stress, -1, -10}, {Looks, 1, 5}}}},
         .GroupsDigits = true},
        {.Entry = Nav::Homeopathy,
         .Settings = SettingsOfPractice<HomeopathySettings>,
         .Cause = DeathType::Homeopathy,
         .Remedies = {worse, nothing, better}},
        {.Entry = Nav::Hydrotherapy,
         .Settings = SettingsOfPractice<HydrotherapySettings>,
         .Cause = DeathType::Hydrotherapy,
         .Remedies = {{"result/diarrhea", bad, {{Health, -1, -5}}, Remedy::Marks, UpsetsTheStomach},
                      nothing,
                      {"result/neutral", HapticPattern::MediumImpact, {{Health, 1, 10}, {Stress, 1, 10}}},
                      {"result/positive", good, {{Health, 1, 10}, {Looks, 1, 5}}}}},
        {.Entry = Nav::Hirudotherapy,
         .Settings = SettingsOfPractice<HirudotherapySettings>,
         .Cause = DeathType::Hirudotherapy,
         .Remedies = {nothing,
                      {"result/positive", good, {}, Remedy::Harmless, HealsForTwoYears({5, 10})},
                      {"result/very_positive", good, {}, Remedy::Harmless, HealsForTwoYears({5, 15})}}},
    };
    // Compares the entry with the Entry member of each row.
    return *std::ranges::find(practices, entry, &Practice::Entry);
}

/// One pays, whatever one's age, and a draw decides.
class AlternativeTreatment : public Activity {
public:
    // The row is fetched once and stays the same for the life of the system.
    explicit AlternativeTreatment(Type entry) : Activity(entry), _practice(PracticeOf(entry)) {}

private:
    /// The healer's, for all texts of one visit.
    struct Ingredient {
        std::string Name;
    };

    ActivityAbout About(Type) const override {
        return {.MinAge = _practice.Settings()._accessAge, .Words = _practice.Settings()._text, .Header = "header"};
    }

    Steps Flow(Visit& visit) override {
        // Looked up once and kept, so that offer, result and cause of death name the same
        // ingredient. For the other healers the name stays empty.
        if (visit.Kind == Type::WitchDoctor) visit.Kept<Ingredient>().Name = visit.Text("ingredients");
        Step offer = Ask(&AlternativeTreatment::Offer), pay = Treatment::Pay(HapticPattern::Selection);
        if (visit.Kind != Type::Hydrotherapy) return {offer, pay, Result(&AlternativeTreatment::Treat)};
        // The limit stands first, so who has come too often sees neither price nor payment.
        return {Limit(ActivitiesSettings::Get<HydrotherapySettings>()._countPerYear,
                      {.TooMuch = {"too_much", {}, HapticPattern::Selection}}),
                offer, pay, Result(&AlternativeTreatment::Rinse)};
    }

    static std::string Words(Visit& visit, const char* key) {
        return StringUtils::Format(visit.Text(key), {visit.Kept<Ingredient>().Name}, RegisterStringFormat);
    }

    DefaultPopup Offer(Visit& visit) {
        // Drawn anew for each offer, so it can differ from visit to visit.
        int price = _practice.Settings()._cost.GetRandom();
        InfoPriceSettings line = visit.PriceLine("cost", static_cast<float>(price));
        // Without grouping, 1500 is written as "1500"; otherwise the line stays as PriceLine wrote
        // it.
        if (!_practice.GroupsDigits) line.Value = std::to_string(price);
        return {.ContentText = Words(visit, "content"),
                .ActionsSettings = {visit.Button(_practice.Accept)},
                .InfoPriceSettings = {line}};
    }

    // Takes the first effect whose range holds the drawn number. Where ranges overlap the earlier
    // effect wins, and an effect without a range is passed over.
    Remedy Draw() const {
        auto drawn = static_cast<float>(Chance().Whole(100));
        for (std::size_t effect = 0; effect < _practice.Remedies.size(); ++effect)
            if (const Range* range = _practice.Settings().RangeEffect(static_cast<int>(effect));
                range && range->Contains(drawn))
                return _practice.Remedies[effect];
        // A number that no range holds ends here, in a harmless remedy with a text and no changes.
        return {_practice.NoResult};
    }

    ResultPopup Treat(Visit& visit) {
        const Remedy remedy = Draw();
        for (const auto& [type, from, to] : remedy.Changes) {
            float change = Chance().Real(from, to);
            // Dec is given the size of the loss: a change of -7 becomes Dec(7).
            change < 0 ? visit.My(type).Dec(-change) : visit.My(type).Inc(change);
        }
        if (remedy.Extra) remedy.Extra(visit);
        std::string text = Words(visit, remedy.Text);
        // The player dies of the very text that the popup shows, so it is made before this.
        if (remedy.Risk == Remedy::Kills) Death::Kill(visit.MyEntity(), _practice.Cause, text);
        // A mark doesn't kill here; it leaves the cause and its words with the character, and
        // comes after the changes have been applied.
        if (remedy.Risk == Remedy::Marks)
            visit.MyEntity().Put(Components::HealthComponent{
                .DeathType = _practice.Cause, .CauseDeathText = Words(visit, "death"), .UseDeathText = true});
        return {.ContentText = text, .HapticType = remedy.Haptic};
    }

    ResultPopup Rinse(Visit& visit) {
        // Treat itself tracks nothing, so of these healers only this one has its visits tracked
        // here.
        Visits::Track(visit.Id());
        ResultPopup popup = Treat(visit);
        // The bar is a draw of its own and has no bearing on the remedy.
        popup.AddStatusBar({.Title = visit.Text("colon_dirtiness"), .Value = Roll()});
        return popup;
    }

    const Practice _practice;
};

// Gives each healer a distinct type that can be made without arguments, though all share one
// implementation.
template<NavigationElementType Entry> struct AlternativeTreatmentOf : AlternativeTreatment {
    AlternativeTreatmentOf() : AlternativeTreatment(Entry) {}
};
// The name is used twice, as the enumerator and, through #Name, as the text the system is
// registered under.
#define ALTERNATIVE_TREATMENT(Name) REGISTER_SYSTEM_AS(AlternativeTreatmentOf<NavigationElementType::Name>, #Name)
ALTERNATIVE_TREATMENT(WitchDoctor);
ALTERNATIVE_TREATMENT(Acupuncturist);
ALTERNATIVE_TREATMENT(Chiropractor);
ALTERNATIVE_TREATMENT(Homeopathy);
ALTERNATIVE_TREATMENT(Hydrotherapy);
ALTERNATIVE_TREATMENT(Hirudotherapy);
#undef ALTERNATIVE_TREATMENT

} // namespace
