/*
 * Takes court cases through the three moments at which the player is asked or told something. A
 * run looks for cases in an Init stage, queues a popup and moves the case on at once, to a Wait
 * stage while an answer is due. The answer moves it to a Process stage; a verdict needs no answer,
 * so that case moves on or ends directly. The charges settle the term and the life flag in the
 * case's record, and the plea and the verdict read them from there.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/crime/Detention.h"
#include "game/crime/court/CourtCase.h"
#include "game/crime/court/TrialSettings.h"
#include "game/crime/court/VerdictPopup.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupQueueManager.h"

#include <cmath>

using namespace Components;

namespace {

/// Puts a case before the player: the charges, the plea and the verdict.
class TrialActivity : public ecs::System {
    template<class Stage> using Cases = ecs::Filter<ecs::Inc<CourtComponents, Stage>>;
    Cases<ArrestInit> _charges{this};
    Cases<ArraignmentInit> _pleas{this};
    Cases<VerdictInit> _verdicts{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _blocks{this};

public:
    void Run() override {
        // Without a current block nothing is heard; the cases keep their Init stage, so a later
        // run still finds them.
        if (!NavigationUtils::GetCurrentBlock(_blocks)) return;
        HearCases<ArrestInit>(Home(), _charges, std::bind_front(&TrialActivity::ReadCharges, this));
        HearCases<ArraignmentInit>(Home(), _pleas, std::bind_front(&TrialActivity::AskForPlea, this));
        HearCases<VerdictInit>(Home(), _verdicts, std::bind_front(&TrialActivity::Announce, this));
    }

private:
    using Lawyers = std::vector<Court::Lawyer>;

    static const TrialActivitySettings& S() { return SettingsProvider::Get<TrialActivitySettings>(); }
    static bool IsLife(int years) { return S().ValueLifeSentence <= static_cast<float>(years); }
    static std::string WithCrime(const CourtCase& courtCase, std::string_view key) {
        return Court::Text(key, {Crimes::NameOf(courtCase.Crime().CrimeType)});
    }

    // ---- the charges

    void ReadCharges(const CourtCase& courtCase, const ArrestInit& stage) {
        // Leaving ArrestInit first takes the case out of `_charges`, so the next run does not ask
        // again while the popup is open.
        courtCase.Move<ArrestInit>(ArrestWait{stage.AdditionalSentenceYears, stage.WhyYears});
        if (!stage.TermIsSet) {
            int years = stage.AdditionalSentenceYears;
            const auto* escapee = courtCase.DefendantEntity().TryGet<EscapeeComponent>();
            if (escapee) years += SettingsProvider::Get<EscapeeSearchSettings>().AdditionalSentenceYears.GetRandom();
            // The parts are summed before the record is touched: 2 additional years, 3 drawn for
            // the escape and 5 for the crime make 10.
            years += courtCase.Terms().GetTerm(courtCase.Defendant()).GetRandom();
            // Who broke out of a life sentence goes back to it, however small the new crime.
            if (escapee && escapee->LifeSentence)
                years = std::max(years, static_cast<int>(std::ceil(S().ValueLifeSentence)));
            courtCase.Record().ChangeTerm(years);
            // The rounding up above matters here: a limit of 29.5 becomes 30 years, which `IsLife`
            // accepts, while a plain cast would give 29 and miss it.
            if (IsLife(years)) courtCase.Record().SetLifeSentence();
        }
        // The note names only the size of the change, so -2 and 2 read alike, and the text behind
        // `WhyYears` has to say which it is.
        const std::string years = Court::TermText(std::abs(stage.AdditionalSentenceYears), false);
        // The lawyers are drawn once here and handed on from popup to popup, so the prices stay
        // the same if the player comes back after failing to pay.
        AskForLawyer(courtCase, Court::DrawLawyers(),
                     stage.WhyYears.empty() ? "" : "\n\n" + Court::Text(stage.WhyYears, {years}));
    }

    void AskForLawyer(const CourtCase& courtCase, const Lawyers& lawyers, const std::string& note = {}) {
        DefaultPopup popup = Charges(courtCase, WithCrime(courtCase, "criminal_charges/content") + note);
        Court::OfferLawyers(popup, lawyers);
        // Not made by `Button`, because the choice has to be read from the view. The type asked
        // for must be the one `OfferLawyers` put into the dropdown. The captures are copies, since
        // the click comes after this call has returned.
        auto hire = [=, this](PopupViewBase& view) {
            if (courtCase) Hire(courtCase, view.FindOf<DropdownWithTitle>()->CurrentValue<Court::Lawyer>(), lawyers);
            Home().Post(HideCurrentPopup{});
        };
        popup.ActionsSettings = {
            {.Title = CommonText("ok"), .ActionWithInstance = hire, .DropdownsChoiceIsRequired = true}};
        Show(courtCase, std::move(popup));
    }

    // A price of 0 skips the payment. If a payment fails, the case stays in ArrestWait and the ok
    // button offers the same lawyers again, this time without the note about extra years.
    void Hire(const CourtCase& courtCase, const Court::Lawyer& lawyer, const Lawyers& lawyers) {
        if (lawyer.Price == 0 ||
            courtCase.DefendantsMoney().SpendAvailableMoney(static_cast<float>(lawyer.Price), false))
            return courtCase.Move<ArrestWait>(ArrestProcess{lawyer.Type});
        DefaultPopup popup = Charges(courtCase, Court::Text("not_enough_money"));
        popup.ActionsSettings = {Button(courtCase, CommonText("ok"), [=, this] { AskForLawyer(courtCase, lawyers); })};
        Show(courtCase, std::move(popup));
    }

    // There is no close button: a popup closed without an answer would leave the case in
    // ArrestWait.
    static DefaultPopup Charges(const CourtCase& courtCase, std::string content) {
        return {.HeaderText = Court::Text("criminal_charges/header"),
                .ContentText = std::move(content),
                .Icon = courtCase.Terms().Icon,
                .CloseButtonActive = false};
    }

    // ---- the plea

    void AskForPlea(const CourtCase& courtCase, const ArraignmentInit&) {
        courtCase.Move<ArraignmentInit, ArraignmentWait>();
        auto plead = [&](std::string_view key, ArraignmentStatus status) {
            return Button(courtCase, Court::Text(key),
                          [=] { courtCase.Move<ArraignmentWait>(ArraignmentProcess{status}); });
        };
        const CourtComponents& record = courtCase.Record();
        Show(courtCase, DefaultPopup{.HeaderText = Court::Text("plea/header"),
                                     .ContentText = WithCrime(courtCase, "plea/content"),
                                     .Icon = S().ConfessIcon,
                                     .ActionsSettings = {plead("plea", ArraignmentStatus::Confess),
                                                         plead("no_plea", ArraignmentStatus::Reject)},
                                     .InfoTextSettings = {{.Title = Court::Text("possible_sentence"),
                                                           .Value = Court::TermText(record.term, record.lifeSentence)}},
                                     .CloseButtonActive = false});
    }

    // ---- the verdict

    void Announce(const CourtCase& courtCase, const VerdictInit& stage) {
        // Both of the other branches dereference `stage.Prison`, so its absence has to be sorted
        // out here. A term of 0 goes home even with a prison at hand, and 5 years without one do
        // too.
        bool goesHome = courtCase.Record().term < 1 || !stage.Prison;
        VerdictPopup popup = goesHome                ? Acquit(courtCase)
                             : stage.IsPrisonVerdict ? Lengthen(courtCase, *stage.Prison)
                                                     : Convict(courtCase, *stage.Prison);
        popup.HeaderText = Court::Text("verdict/header");
        popup.Icon = S().VerdictIcon;
        popup.Guilty = !goesHome;
        popup.Stamp = Court::Text(goesHome ? "stamp/no_guilty" : "stamp/guilty");
        popup.Ok = Button(courtCase, CommonText("ok"), {});
        Show(courtCase, std::move(popup));
        // Comes last, because the texts above are built from the record and the stage. Added years
        // end the case here, without a VerdictProcess.
        if (goesHome || stage.IsPrisonVerdict)
            courtCase.End();
        else // the sentence is carried out in this run, however long the player reads
            courtCase.Move<VerdictInit>(VerdictProcess{stage.Prison});
    }

    static VerdictPopup Acquit(const CourtCase& courtCase) {
        WriteVerdict(courtCase, Court::Text("agelog/verdict/no_guilty"));
        return {.ContentText = Court::Text("verdict/no_guilty")};
    }

    static VerdictPopup Convict(const CourtCase& courtCase, const Prison& prison) {
        int term = courtCase.Record().term;
        std::string facility = prison.Name(nullptr), plural = term >= 2 ? CommonText("postfix_s") : "";
        WriteVerdict(courtCase, courtCase.Record().lifeSentence
                                    ? Court::Text("agelog/term/life", {facility})
                                    : Court::Text("agelog/verdict/guilty", {term, facility, plural}));
        VerdictPopup popup{.ContentText = WithCrime(courtCase, "verdict/content"),
                           .Lines = Court::SentenceLines(prison)};
        if (float damage = courtCase.Damage(); damage > 0)
            popup.Lines.push_back({.Title = Court::Text("reimbursement"),
                                   .Value = Court::Text("amount", {MathUtils::ToMoneyString(damage)})});
        return popup;
    }

    /// The prison has not heard of the new years yet: its term is the old one.
    static VerdictPopup Lengthen(const CourtCase& courtCase, const Prison& prison) {
        // Years can add up to life even if neither part does: 25 old and 6 new make 31, above the
        // default limit of 30.
        int added = courtCase.Record().term, total = prison.SentenceTerm().TotalYears() + added;
        bool life = courtCase.Record().lifeSentence || IsLife(total);
        // The singular depends on the added years, not on the total, and life outranks it. The
        // diary uses the same key with `_log`, so each of the three needs both texts.
        std::string key = life ? "add_sentence_life" : added == 1 ? "add_sentence_1_year" : "add_sentence";
        Write(courtCase, Court::Text(key + "_log", {added}));
        float authority = courtCase.Defendant().Parameters->Get(ParameterType::Authority)->Value();
        return {.ContentText = Court::Text(key, {added}),
                .Lines = {{.Title = Court::Text("prison_sentence"), .Value = Court::TermText(total, life)}},
                .Bars = {{.Title = CommonText("authotity_parameter"), .Value = MathUtils::NormalizedValue(authority)}}};
    }

    static void WriteVerdict(const CourtCase& courtCase, const std::string& outcome) {
        Write(courtCase, WithCrime(courtCase, "agelog/verdict/charge") + "\n" + outcome);
    }
    static void Write(const CourtCase& courtCase, std::string line) {
        if (auto* character = dynamic_cast<Character*>(&courtCase.Defendant()))
            character->AgeLog.AddRecord(std::move(line));
    }

    // ---- pieces of popups

    /// When the case is over, it only hides its popup.
    ActionButtonSettings Button(const CourtCase& courtCase, std::string title, std::function<void()> action) {
        // The case is tested at the click, since it may have ended after the popup was made. An
        // empty action is allowed. The hide is posted after the action, so a popup that the action
        // adds is already queued by then.
        return {.Title = std::move(title), .Action = [=, this] {
                    if (courtCase && action) action();
                    Home().Post(HideCurrentPopup{});
                }};
    }
    // A template, so that the popup keeps its concrete type; taken as a plain Popup it would lose
    // the fields of VerdictPopup.
    template<class Record> static void Show(const CourtCase& courtCase, Record popup) {
        PopupQueueManager::Instance().AddPopup(courtCase.Queue(), ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(TrialActivity);

} // namespace
