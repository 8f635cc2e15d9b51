/*
 * Lets a prisoner hire a lawyer and rolls for a release or a shorter term. Flow sets the order:
 * Offer shows the firms, the hire step charges for the chosen one, and Decide draws the outcome
 * from that firm's chances. About locks the activity while an earlier appeal is too recent.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/crime/court/AppealSettings.h"
#include "game/crime/court/TrialSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"

using namespace Components;

REGISTER_SETTINGS(PrisonAppealSettings);

namespace {

/// A prisoner has the sentence read again.
class Appeal : public Activity {
public:
    Appeal() : Activity(Type::PrisonAppeal) {}

private:
    struct Prospects {
        float Release, Shorter;
        Range Years;
    };

    static const PrisonAppealSettings& S() { return ActivitiesSettings::Get<PrisonAppealSettings>(); }

    // Whatever is neither elite nor paid gets the free lawyer's chances.
    static Prospects ProspectsWith(LawyerCourtType firm) {
        if (firm == LawyerCourtType::EliteLawyer) return {S().EliteFullChance, S().EliteYearsChance, S().EliteYears};
        if (firm == LawyerCourtType::PaidLawyer) return {S().PaidFullChance, S().PaidYearsChance, S().PaidYears};
        return {S().FreeFullChance, S().FreeYearsChance, S().FreeYears};
    }

    // The age of a visit is counted in whole years and compared strictly: with a period of 2, a
    // visit 1 year old still locks the appeal and one 2 years old no longer does.
    static bool HasAppealedLately() {
        for (const auto& track : Vitora::Model::Instance().GetTracker()->GetTracks<ActivityVisit>())
            if (track.Data.Id == reflect::NameOf(Type::PrisonAppeal) &&
                static_cast<float>((WorldDateModule::CurrentDate() - track.WorldDate()).TotalYears()) <
                    S().PeriodicityYears)
                return true;
        return false;
    }

    ActivityAbout About(Type) const override {
        return {.Words = S().LocalizedText,
                .Title = "title",
                .Description = "description",
                .Locked = HasAppealedLately() ? "too_soon" : ""};
    }

    Steps Flow(Visit&) override {
        auto hire = [](Visit& visit) -> Steps {
            visit.Price = static_cast<float>(visit.Chosen<Court::Lawyer>().Price);
            // The price must be on the visit before the payment step is made. A firm that costs
            // nothing adds no step, so the flow goes on to the result.
            return visit.Price > 0 ? Steps{Pay({.NoMoney = {"no_money", {}, HapticPattern::Selection}})} : Steps{};
        };
        return {Ask(&Appeal::Offer), hire, Result(&Appeal::Decide)};
    }

    DefaultPopup Offer(Visit& visit) {
        std::vector<Court::Lawyer> firms = Court::DrawLawyers();
        auto partners =
            Extensions::GetRandomElements(WorldGenerator::GetLastNames(), 2 * static_cast<int>(firms.size()));
        // Each firm takes its own pair of names: of the 6 drawn for 3 firms, the second firm gets
        // numbers 2 and 3, counted from 0. Fewer names than twice the firms would be read past the
        // end.
        for (std::size_t i = 0; i < firms.size(); ++i) firms[i].Name = partners[2 * i] + " & " + partners[2 * i + 1];
        const Prison* prison = PrisonOf(visit.Me());
        DefaultPopup popup{.ContentText = visit.Text(prison && prison->LifeSentence() ? "text_life" : "text"),
                           .ActionsSettings = {visit.ChoiceButton("ok")}};
        Court::OfferLawyers(popup, firms);
        return popup;
    }

    ResultPopup Decide(Visit& visit) {
        Visits::TrackWithEvent(visit.Id());
        Prospects prospects = ProspectsWith(visit.Chosen<Court::Lawyer>().Type);
        int years = prospects.Years.GetRandom();
        const Prison* prison = PrisonOf(visit.Me());
        // With no prison or a life sentence neither roll is made, and the appeal fails whatever
        // the firm.
        bool canWin = prison && !prison->LifeSentence();
        if (canWin && Chance().Real(0, 100) <= prospects.Release) {
            Home().Post(NavigationHome{});
            // The prisoner is not freed here; the request is left on the entity for another system
            // to act on.
            visit.MyEntity().Put(PrisonAppealRequest{});
            return Outcome(visit, "successful", HapticPattern::MediumImpact);
        }
        // A second roll, made when the first has failed, so its chance applies to the remainder:
        // with 10 for a release and 40 for a shorter term, even rolls shorten about 36 of 100
        // sentences.
        if (canWin && Chance().Real(0, 100) <= prospects.Shorter) {
            // Worked out before the sentence changes on the next line, so that the cut counts
            // once. With 5 years left, a cut of 2 announces 3, and a cut of 7 announces 0 and not
            // -2.
            int left = std::max(0, prison->TimeLeft().TotalYears() - years);
            Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(-years));
            return Outcome(visit, "neutral", HapticPattern::MediumImpact, {years, left});
        }
        return Outcome(visit, "unsuccessful", HapticPattern::Failure);
    }

    static ResultPopup Outcome(Visit& visit, const std::string& key, HapticPattern haptic,
                               const std::vector<StringUtils::Argument>& arguments = {}) {
        // One key serves two texts: "neutral" for the popup and "neutral_agelog" for the diary.
        // Both take the same arguments, here the years cut and the years left.
        visit.Diary(key + "_agelog", arguments);
        return {.ContentText = visit.Text(key, arguments), .HapticType = haptic};
    }
};
REGISTER_SYSTEM(Appeal);

} // namespace
