/*
 * Takes a couple through a paid IVF visit. About locks the activity with the reason that Obstacle
 * finds. Flow then has a clinic chosen, shows its price, hears objections, takes the payment, asks
 * for the conception and tells the result. The steps share the visit: the chosen Clinic, the
 * companion and the conception's answer are read by those that follow, so their order matters, and
 * objections come before the payment.
 */
#include "engine/ecs/Catalog.h"
#include "game/health/fertility/IVFActivitySettings.h"
#include "game/health/fertility/clinics/Clinics.h"
#include "game/social/Marriage.h"

using namespace Components;

struct IVFClinic : Clinic {
    FIELDS_OF(IVFClinic, Clinic)
};
REGISTER_TRACK(YearlyOffer<IVFClinic>);
REGISTER_SETTINGS(IVFActivitySettings);
REGISTER_CONTENT_CHECK(IVFActivitySettings);

// Reports a count for which Draw would return no clinics, which would leave every visit closed.
void IVFActivitySettings::Check(ContentFaults& faults) const { Clinics::CheckCount(faults, ClinicsCount); }

namespace {

/// A child for a couple of whom one can carry it. The visit's companion is the partner.
class IVFActivity : public Activity {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    IVFActivity() : Activity(Type::IVF) {}

private:
    static const IVFActivitySettings& S() { return ActivitiesSettings::Get<IVFActivitySettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S().AccessAge,
                .Words = S().Text,
                .Header = "header",
                .ForAdults = true,
                .NeedsCompanion = true,
                .Locked = Obstacle()};
    }

    std::string Obstacle() const {
        // The first obstacle found wins, and an empty string means none. Both persons must be
        // known to exist before their components are read below.
        if (Clinics::HadTransition()) return "locked/transition";
        ecs::Entity me = _characters.First(), partner = RelationshipUtils::HasRelationship();
        if (!me || !partner) return "locked/partner";
        if (me.Has<PregnancyComponent>() || partner.Has<PregnancyComponent>()) return "locked/pregnant";
        // One woman is enough: a couple of two women passes, and two men are locked out.
        bool canCarry =
            CurrentCharacter()->Gender == Genders::Female || partner.At<NpcComponent>().Npc->Gender == Genders::Female;
        return canCarry ? "" : "locked/men";
    }

    Steps Flow(Visit& visit) override {
        visit.Companion = RelationshipUtils::HasRelationship();
        return {Clinics::Choose("clinic_choose/content", Clinics::OfTheYear<IVFClinic>(S().ClinicsCount, S().Cost)),
                Ask(&IVFActivity::Offer),
                &IVFActivity::HearObjections,
                Treatment::Pay(HapticPattern::HeavyImpact),
                &IVFActivity::Conceive,
                Result(&IVFActivity::Tell)};
    }

    DefaultPopup Offer(Visit& visit) {
        const Clinic& clinic = visit.Kept<Clinic>();
        return {.ContentText = visit.Text("ivf/content", {clinic.Name}),
                .ActionsSettings = {visit.Button("decline/button", {Back()}), visit.Button("accept/button")},
                .InfoPriceSettings = {visit.PriceLine("cost", static_cast<float>(clinic.Price))}};
    }

    Steps HearObjections(Visit& visit) {
        auto partner = visit.CompanionNpc();
        int accepted = partner->Gender == visit.Me().Gender ? S().MinComformizmForHomo : S().MinComformizmForHetero;
        // An age equal to MaxAge is already too old. With MaxAge at 45, a visitor of 45 gets
        // "decline/old", and a man of 30 with a woman of 46 gets "decline/late". Only when both
        // checks pass can the partner's conformity decide.
        bool tooOld = visit.Me().AgeInYears() >= S().MaxAge;
        bool sheCarries = visit.Me().Gender == Genders::Male && partner->Gender == Genders::Female;
        bool tooLate = sheCarries && partner->AgeInYears() >= S().MaxAge;
        if (!tooOld && !tooLate &&
            partner->Parameters->Get(ParameterType::Conformity)->Value() <= static_cast<float>(accepted))
            return {};
        std::string key = tooOld ? "decline/old" : tooLate ? "decline/late" : "decline/partner";
        visit.Me().AgeLog.AddRecord(Clinics::About(visit, key + "/agelog", *partner));
        return {Refuse([=](Visit& refused) { return Clinics::About(refused, key, *partner); })};
    }

    Steps Conceive(Visit& visit) {
        // The & belongs to me alone; partner is a copy.
        const std::string &me = visit.Me().Id, partner = visit.CompanionNpc()->Id;
        // A woman who visits provides the eggs and carries, also when her partner is a woman; for
        // a man his partner does. The IVF type lifts the age and sterilisation limits in
        // ConceptionKid.
        return Clinics::Conceive(visit, {.ParentFirstId = me,
                                         .ParentSecondId = partner,
                                         .EggsOwnerId = visit.Me().Gender == Genders::Female ? me : partner,
                                         .SpermOwnerId = visit.Me().Gender == Genders::Male ? me : partner,
                                         .ConceptionKidType = ConceptionKidType::IVF});
    }

    ResultPopup Tell(Visit& visit) {
        bool conceived = Clinics::Conceived(visit);
        // Obstacle has locked out couples already pregnant, so a PregnancyComponent on the
        // character here comes from this visit.
        std::string key = !conceived                                   ? "unsuccessful/result"
                          : visit.MyEntity().Has<PregnancyComponent>() ? "successful/result"
                                                                       : "successful/npc/result";
        visit.Me().AgeLog.AddRecord(Clinics::About(visit, key + "/agelog", *visit.CompanionNpc()));
        return Clinics::News(conceived, Clinics::About(visit, key, *visit.CompanionNpc()));
    }
};
REGISTER_SYSTEM(IVFActivity);

} // namespace
