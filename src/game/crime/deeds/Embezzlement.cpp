/*
 * Lets an employed adult pick an embezzlement scheme and either pocket the money or be caught. The
 * settings narrow the schemes by position type and years held, Offer lists what is left, and Take
 * rolls for the police against the chosen scheme. About, Offer and Take each ask Job for the
 * current occupation, and About marks the deed locked when there is none. The chosen scheme
 * travels from Offer to Take inside the visit.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/SimpleWorkService.h"

REGISTER_SETTINGS(EmbezzlementSettings);

// Closed schemes are dropped from the back until an open one is met, and nothing before that one
// is tested, so the settings must list them from easiest to hardest. With YearsInCompany of 0, 2
// and 5 and three years held, the 5 goes and 0 and 2 stay. If none is open, the result is empty.
std::vector<EmbezzlementSettings::EmbezzlementVariant> EmbezzlementSettings::GetList(const std::string& positionType,
                                                                                     int years) const {
    auto isOpen = [&, held = static_cast<float>(years)](const EmbezzlementVariant& scheme) {
        // Head schemes ignore YearsInCompany: a Big position opens them at once, a Medium one
        // after YearsOnHead, any other type never.
        if (!scheme.HeadOfCompany) return scheme.YearsInCompany <= held;
        return positionType == "Big" || (positionType == "Medium" && scheme.YearsOnHead <= held);
    };
    std::vector<EmbezzlementVariant> schemes = EmbezzlementVariants;
    while (!schemes.empty() && !isOpen(schemes.back())) schemes.pop_back();
    return schemes;
}

namespace {

class Embezzlement : public Deed {
public:
    Embezzlement() : Deed(Type::Embezzlement) {}

private:
    using Scheme = EmbezzlementSettings::EmbezzlementVariant;

    static const EmbezzlementSettings& S() { return ActivitiesSettings::Get<EmbezzlementSettings>(); }

    // Null means either no current character or an occupation of another kind, so callers need
    // just one test.
    const SimpleWorkService* Job() const {
        auto me = CurrentCharacter();
        return me ? dynamic_cast<const SimpleWorkService*>(me->CurrentOccupation.get()) : nullptr;
    }

    ActivityAbout About(Type) const override {
        ActivityAbout about = ForAdultsFrom(S().MinAge, S().LocalizedText);
        if (!Job()) about.Locked = "no_job";
        return about;
    }

    Steps Flow(Visit&) override {
        // Declining in Offer ends the visit before CountVisit and LoseKarma, so it is neither
        // counted nor paid for in karma.
        return {PerYear(S().PerYear), Ask(&Embezzlement::Offer), &CountVisit, &LoseKarma, &Embezzlement::Take};
    }

    DefaultPopup Offer(Visit& visit) {
        std::vector<Scheme> schemes = S().EmbezzlementVariants;
        if (const SimpleWorkService* job = Job())
            schemes = S().GetList(job->PositionConfiguration->_type,
                                  visit.Me().GetWorkYearsOnPosition(*job->PositionConfiguration));
        auto list =
            DropdownOf(visit.Text("dropdown"), schemes, [&](const Scheme& scheme) { return visit.Text(scheme.Key); });
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("ok")},
                .DropdownSettings = {list}};
    }

    void Take(Visit& visit) {
        auto scheme = visit.Chosen<Scheme>();
        bool caught = RollPercent() <= scheme.ChancePolice;
        auto info = std::make_shared<EmbezzlementInfo>();
        Crime& crime = Commit(visit, CrimeType::Embezzlement, info);
        if (caught) {
            Caught(visit, crime);
            return Tell(visit, "unsuccessful", HapticPattern::Failure);
        }
        if (const SimpleWorkService* job = Job()) {
            // The two parts add up: a salary share worth 5000 and a flat draw of 300 give 5300,
            // which is both recorded in the info and earned.
            info->DamageAmount = job->Salary * MathUtils::NormalizedValue(scheme.PercentRange.GetRandom());
            info->DamageAmount += scheme.MoneyRange.GetRandom();
        }
        Earn(visit, info->DamageAmount);
        Tell(visit, "successful", HapticPattern::MediumImpact, {MathUtils::ToMoneyString(info->DamageAmount)});
    }
};
REGISTER_SYSTEM(Embezzlement);

} // namespace
