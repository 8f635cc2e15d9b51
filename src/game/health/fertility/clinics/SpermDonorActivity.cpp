/*
 * Runs sperm donation from both sides. Run keeps a stock of donor NPCs by posting requests when
 * there are none. Flow parts by gender: a man picks a clinic, may be turned away and is paid if
 * accepted; a woman picks a clinic that stands for one donor, may have to settle it with her
 * partner, pays and asks for a conception. The visit carries the shared state: the kept Clinic
 * with its price, the donor as companion, and AtHome, which chooses the words at the end.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/health/HealthComponents.h"
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/health/fertility/clinics/Clinics.h"
#include "game/health/fertility/clinics/SpermDonorSettings.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/PositionConfiguration.h"

using namespace Components;

REGISTER_SETTINGS(SpermDonorSettings);
REGISTER_CONTENT_CHECK(SpermDonorSettings);

const SpermDonorSettings::Refusal* SpermDonorSettings::RefusalAt(float conformity) const {
    for (const Refusal& row : PartnerConformity)
        if (row.Conformity.Contains(conformity)) return &row;
    return nullptr;
}

void SpermDonorSettings::Check(ContentFaults& faults) const {
    Clinics::CheckCount(faults, ClinicsCount);
    // The rows have whole ends, so a gap shows at a half.
    for (int above = -50; above < 50; ++above)
        if (!RefusalAt(static_cast<float>(above) + 0.5f))
            return faults.Add("PartnerConformity", "no row above " + std::to_string(above));
}

namespace {

/// A man is paid for it; a woman pays, and has a stranger's child.
class SpermDonorActivitySystem : public Activity {
    using Self = SpermDonorActivitySystem;

    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent, SpermDonorComponent>> _donors{this};
    ecs::Filter<ecs::Inc<GenerateSpermDonorRequest>> _comingDonors{this};

public:
    SpermDonorActivitySystem() : Activity(Type::SpermDonor) {}

    void Run() override {
        // Requests still waiting count as well; otherwise a second batch could be posted before
        // the first has turned into donors.
        if (_donors.Empty() && _comingDonors.Empty())
            for (ecs::Entity character : _characters) RequestDonors(character.At<CharacterComponent>().WorldId);
        Activity::Run();
    }

private:
    /// What her spouse made of it: it chooses the words of the result.
    struct AtHome {
        std::string Words = "/female/";
        std::shared_ptr<Npc> Spouse;
    };

    static const SpermDonorSettings& S() { return ActivitiesSettings::Get<SpermDonorSettings>(); }

    void RequestDonors(const std::string& worldId) {
        for (int made = 0; made < S().ClinicsCount; ++made)
            Home().Post(GenerateSpermDonorRequest{worldId, DrawRace(), Chance().Real(S().MaleSmarts, 100),
                                                  Chance().Real(S().MaleLooks, 100),
                                                  static_cast<float>(S().DonorFertility)});
    }

    static Race DrawRace() {
        // One number is drawn when the lambda is made, and both ranges are tested against it. Min
        // belongs to a range and Max does not: with 0 to 60 and 60 to 90, a 60 gives Race::Asian,
        // and a 95 falls through to Race::Nigerian.
        auto within = [drawn = Chance().Whole(100)](Range range) { return range.Min <= drawn && drawn < range.Max; };
        if (within(S().EuropeanRaceInterval)) return Race::European;
        return within(S().AsianRaceInterval) ? Race::Asian : Race::Nigerian;
    }

    ActivityAbout About(Type) const override {
        return {.MinAge = S().AgeMin,
                .Words = S().Text,
                .Title = "title",
                .Description = "description",
                .ForAdults = true,
                .LocksAfter = S().VisitsPerYear,
                .Locked = Clinics::HadTransition() || Clinics::WasSterilised() ? "locked/operated"
                          : IsTooLateForHer()                                  ? "locked/late"
                                                                               : ""};
    }

    bool IsTooLateForHer() const {
        auto me = CurrentCharacter();
        // Only a woman can be too late here; a man's age is judged by AgeMax in CheckMaleDonor,
        // where AgeMax itself still passes.
        return me && me->Gender == Genders::Female && MakeKidsSettings::IsTooLateFor(*me);
    }

    Steps Flow(Visit& visit) override {
        std::vector<ecs::Entity> donors;
        for (ecs::Entity donor : _donors) {
            donor.At<NpcComponent>().UnusedNpc = true; // next year there are others
            donors.push_back(donor);
        }
        if (visit.MyEntity().Has<PregnancyComponent>()) return {Refuse("text/pregnant")};
        if (visit.Me().Gender == Genders::Male) return FlowOfDonor();
        // Draw gives at most one clinic per donor, so Pressed is a valid index: with three of
        // each, the last button gives donors.at(2). EndWithoutDonor stands after the choice and
        // again after AskAtHome, in case the donor is gone once a popup has waited; the steps that
        // follow read through CompanionNpc().
        return {Clinics::Choose("description", Clinics::Draw(static_cast<int>(donors.size()), S().Price)),
                [donors](Visit& choosing) { choosing.Companion = donors.at(choosing.Pressed); },
                &Self::EndWithoutDonor,
                Ask(&Self::ShowDonor),
                &Self::AskAtHome,
                &Self::EndWithoutDonor,
                Treatment::Pay(HapticPattern::MediumImpact),
                &Self::Inseminate,
                Result(&Self::TellHer)};
    }

    // ---- for him

    Steps FlowOfDonor() {
        Step choose = Clinics::Choose("description", Clinics::Draw(S().ClinicsCount, S().Price));
        if (Roll() < S().ChanceSpermNotRequired) return {choose, Result(&Self::NeedNone)};
        return {choose, Ask(&Self::OfferPay), Result(&Self::Donate)};
    }

    ResultPopup NeedNone(Visit& visit) {
        return {.ContentText = visit.Text("text/male/sperm_not_required"), .HapticType = HapticPattern::MediumImpact};
    }

    DefaultPopup OfferPay(Visit& visit) {
        return {.ContentText = visit.Text("text/male/donor"),
                .ActionsSettings = {visit.Button("btn/decline/male", {End()}), visit.Button("btn/accept/male")},
                .InfoPriceSettings = {
                    {.Title = visit.Text("payment"), .Value = MathUtils::ToMoneyString(visit.Kept<Clinic>().Price)}}};
    }

    static bool CheckMaleDonor(const Character& me) {
        if (me.AgeInYears() > S().AgeMax) return false;
        bool convicted = std::ranges::any_of(me.CrimeHistoryList, [](const auto& crime) { return crime->Resolved(); });
        // The chances add up: with 0.3 for a resolved crime and 0.2 per disease, a convicted man
        // with two diseases needs a roll of at least 0.7. Several crimes count once.
        return Roll() >= (convicted ? S().CriminalRecordRejectChance : 0) +
                             S().DiseaseRejectChance * static_cast<float>(me.CurrentDiseases.size());
    }

    ResultPopup Donate(Visit& visit) {
        bool accepted = CheckMaleDonor(visit.Me());
        if (accepted) visit.MyEntity().At<Wallet>().Money->Inc(static_cast<float>(visit.Kept<Clinic>().Price));
        // Tracked for a rejected man too, but one who declines in OfferPay does not get here.
        Visits::Track(visit.Id());
        std::string outcome = accepted ? "/male/success" : "/male/unsuccess";
        visit.Diary("log" + outcome);
        return Clinics::News(accepted, visit.Text("text" + outcome));
    }

    // ---- for her; the visit's companion is the donor

    Steps EndWithoutDonor(Visit& visit) { return visit.CompanionNpc() ? Steps{} : Treatment::Closed(); }

    DefaultPopup ShowDonor(Visit& visit) {
        const Npc& donor = *visit.CompanionNpc();
        auto bar = [&](const char* title, ParameterType type) {
            return InfoBarSettings{.Title = visit.Text(title), .Value = donor.Parameters->Get(type)->NormalizedValue()};
        };
        // Drawn anew for each popup and not stored with the donor.
        const auto& position = Extensions::GetRandomElement(SettingsProvider::Get<PositionsSettings>().Configurations);
        // She pays a multiple of the drawn price, while a man is paid the price itself: 200 with a
        // multiplier of 3 costs her 600.
        int price = visit.Kept<Clinic>().Price * S().FemalePriceMultiplier;
        return {.ContentText = visit.Text("text/female/donor"),
                .ActionsSettings = {visit.Button("btn/decline/female", {End()}), visit.Button("btn/accept/female")},
                .InfoTextSettings = {{.Title = visit.Text("text/donor/occupation"), .Value = position->Name(&donor)}},
                .InfoPriceSettings = {visit.PriceLine("cost", static_cast<float>(price))},
                .InfoBarSettings = {bar("parameter_looks", ParameterType::Looks),
                                    bar("parameter_smarts", ParameterType::Smarts)}};
    }

    static std::string OfSpouse(Visit& visit, const std::string& key) {
        // Without a partner the text gets an empty name, so TellHer can use this for a single
        // woman too.
        const auto& spouse = visit.Kept<AtHome>().Spouse;
        return visit.Text(key, {spouse ? spouse->FullName() : std::string()});
    }

    Steps AskAtHome(Visit& visit) {
        // The first partner found is the one asked. The steps returned run before the rest of
        // Flow; with no partner the empty list goes straight on and AtHome keeps its default
        // words.
        for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent>>(Home()))
            if (const auto& npc = entity.At<NpcComponent>().Npc;
                npc->PersonalRelationship() == PersonalRelationshipType::Partner) {
                visit.Kept<AtHome>() = {"/female/partner/agree/", npc};
                return {Ask(&Self::WhetherToAsk), &Self::CheckPartnerAnswer};
            }
        return {};
    }

    DefaultPopup WhetherToAsk(Visit& visit) {
        Step dropIt = [](Visit& dropping) { dropping.Diary("text/female/partner/leave"); };
        return {.ContentText = OfSpouse(visit, "ask_partner/text"),
                .ActionsSettings = {visit.Button("ask_partner/btn/yes"),
                                    visit.Button("ask_partner/btn/no", {dropIt, End()})}};
    }

    Steps CheckPartnerAnswer(Visit& visit) {
        AtHome& home = visit.Kept<AtHome>();
        const auto* refusal = S().RefusalAt(home.Spouse->Parameters->Get(ParameterType::Conformity)->Value());
        if (!refusal) return Treatment::Closed();
        // Equal counts as consent: with a chance of 0.3, a roll of 0.3 agrees and 0.29 refuses.
        // The words were already set to those of consent in AskAtHome.
        if (refusal->Chance <= Roll()) return {};
        home.Words = "/female/partner/divorce/";
        return {Ask(&Self::WhetherToInsist)};
    }

    DefaultPopup WhetherToInsist(Visit& visit) {
        // Makes a step for a button. The loss is drawn when that step runs, and the captured
        // pointer keeps the spouse valid until then.
        auto hurt = [spouse = visit.Kept<AtHome>().Spouse](Range loss) -> Step {
            return [=](Visit&) {
                spouse->Parameters->Get(ParameterType::Relationship)->Dec(static_cast<float>(loss.GetRandom()));
            };
        };
        Step apologise = [](Visit& sorry) {
            sorry.Me().AgeLog.AddRecord(OfSpouse(sorry, "text/female/partner/apologize"));
        };
        // Both answers cost relationship, but only the apology ends the visit; a woman who insists
        // goes on to pay, with the divorce words set.
        return {
            .ContentText = OfSpouse(visit, "text/female/partner/disagree"),
            .ActionsSettings = {visit.Button("divorce/btn", {hurt(S().DivorceRelationshipDec)}),
                                visit.Button("apologize/btn", {apologise, hurt(S().ApologizeRelationshipDec), End()})}};
    }

    Steps Inseminate(Visit& visit) {
        Visits::Track(visit.Id());
        // The visit is paid and tracked by now. No request is posted, so the kept event stays at
        // its default of false and TellHer reports a failure without naming the cause.
        if (visit.Me().Infertile) return {};
        const std::string &me = visit.Me().Id, donor = visit.CompanionNpc()->Id;
        // The type stays Default, so ConceptionKid applies its age and sterilisation limits.
        return Clinics::Conceive(
            visit, {.ParentFirstId = me, .ParentSecondId = donor, .EggsOwnerId = me, .SpermOwnerId = donor});
    }

    ResultPopup TellHer(Visit& visit) {
        bool conceived = Clinics::Conceived(visit);
        // Completes a text key: with no partner and a success the texts are "log/female/success"
        // and "text/female/success".
        std::string outcome = visit.Kept<AtHome>().Words + (conceived ? "success" : "unsuccess");
        visit.Me().AgeLog.AddRecord(OfSpouse(visit, "log" + outcome));
        return Clinics::News(conceived, OfSpouse(visit, "text" + outcome));
    }
};
REGISTER_SYSTEM(SpermDonorActivitySystem);

} // namespace
