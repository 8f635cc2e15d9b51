/*
 * Moves a criminal case through the court by swapping the stage component on its entity, with one
 * system for each stage handled here. Detentions become cases; arrest and arraignment shorten the
 * term; indictment and trial lead to a prison; the verdict leads to repayment and sentencing,
 * which ends the case. The Init stages put here wait until the player has been told or asked, and
 * a Process stage brings the case back. A case that cannot go on is abandoned, which also closes
 * its queue.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/core/Chance.h"
#include "game/crime/Detention.h"
#include "game/crime/court/CourtCase.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/Bankruptcy.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

// The court at work, in the order of the stages. What the player is asked and told between them is TrialActivity's.

namespace {

/// Opens cases and lawsuits.
class JudicialSystem : public ecs::System {
    ecs::Filter<ecs::Inc<DetentionToCourtRequest>> _detentions{this};
    ecs::Filter<ecs::Inc<CivilProcedureRequest>> _grievances{this};
    ecs::Filter<ecs::Inc<WorldComponent>> _worlds{this};

public:
    void Run() override {
        for (ecs::Entity entity : _detentions) {
            DetentionToCourtRequest request = entity.At<DetentionToCourtRequest>();
            ecs::Entity opened = Home().Post(
                CourtComponents{Chance().Guid(), request.PlaintiffId, request.DefendantId, request.CrimeId});
            opened.Put(
                ArrestInit{.AdditionalSentenceYears = request.AdditionalSentenceYears, .WhyYears = request.WhyYears});
            // The detention's queue id passes to the case, so that popups from the arrest on share
            // one queue. This has to happen before the detention is destroyed.
            opened.Put(PopupQueueComponent(entity.GetOrAdd<PopupQueueComponent>()));
            entity.Destroy();
        }
        for (ecs::Entity entity : _grievances) {
            // A copy, since the entity is gone before the request is used. Without a world the
            // grievance is dropped.
            CivilProcedureRequest request = entity.At<CivilProcedureRequest>();
            entity.Destroy();
            if (ecs::Entity world = _worlds.First()) Lawsuits::Open(Home(), world.At<WorldComponent>().Id, request);
        }
    }
};
REGISTER_SYSTEM(JudicialSystem);

/// Who is left with less than a year goes straight to the verdict, and home.
template<class From, class To> void CutTerm(const CourtCase& courtCase, int years) {
    courtCase.Record().ChangeTerm(-years);
    // From a term of 5, a cut of 4 leaves 1 and the case goes on; a cut of 5 leaves 0, and the
    // default VerdictInit has no prison in it. A life sentence ignores the cut, as ChangeTerm adds
    // 0 to it.
    courtCase.Record().term < 1 ? courtCase.Move<From, VerdictInit>() : courtCase.Move<From, To>();
}

class ArrestSystem : public CourtStage<ArrestProcess> {
    void Hear(const CourtCase& courtCase, const ArrestProcess& stage) override {
        const CrimeActivitySettings& terms = courtCase.Terms();
        // The lawyer decides which range of years the cut is drawn from; whoever is neither elite
        // nor paid counts as free.
        const Range& cut = stage.LawyerCourtType == LawyerCourtType::EliteLawyer  ? terms.EliteLawyer
                           : stage.LawyerCourtType == LawyerCourtType::PaidLawyer ? terms.PaidLawyer
                                                                                  : terms.FreeLawyer;
        CutTerm<ArrestProcess, ArraignmentInit>(courtCase, cut.GetRandom());
    }
};
REGISTER_SYSTEM(ArrestSystem);

class ArraignmentSystem : public CourtStage<ArraignmentProcess> {
    void Hear(const CourtCase& courtCase, const ArraignmentProcess& stage) override {
        bool confessed = stage.Status == ArraignmentStatus::Confess;
        // Only a confession shortens the term. Any other plea passes a cut of 0 and goes on to the
        // indictment with the term as it was.
        CutTerm<ArraignmentProcess, IndietmentProcess>(
            courtCase, confessed ? courtCase.Terms().GetPleaTerm(courtCase.Defendant()).GetRandom() : 0);
    }
};
REGISTER_SYSTEM(ArraignmentSystem);

class IndictmentSystem : public CourtStage<IndietmentProcess> {
    ecs::Filter<ecs::Inc<Indicted>> _told{this};

public:
    void Run() override {
        // Notices of the last run go before new ones are posted. The other way round, a new notice
        // could be destroyed before other systems had seen it.
        for (ecs::Entity told : _told) told.Destroy();
        CourtStage::Run();
    }

private:
    void Hear(const CourtCase& courtCase, const IndietmentProcess&) override {
        Home().Post(Indicted{courtCase.Record().DefendantId, courtCase.Crime().CrimeType});
        // The default TrialProcess already stands at Finish, so TrialSystem can take the case up
        // without further steps.
        courtCase.Move<IndietmentProcess, TrialProcess>();
    }
};
REGISTER_SYSTEM(IndictmentSystem);

class TrialSystem : public CourtStage<TrialProcess> {
    void Hear(const CourtCase& courtCase, const TrialProcess& stage) override {
        // At any other stage the case is left as it is, and looked at again in the next run.
        if (stage.Stage != TrialStage::Finish) return;
        CourtComponents record = courtCase.Record();
        WorldDate term = WorldDate::FromYears(record.term);
        // Someone already in prison gets no second one: the new term is added to the sentence
        // being served, and the verdict is marked as a mere extension.
        if (auto served = std::dynamic_pointer_cast<Prison>(courtCase.Defendant().CurrentOccupation)) {
            Extensions::AddSentence(courtCase.DefendantEntity(), term);
            courtCase.ResolveAllCrimes();
            return courtCase.Move<TrialProcess>(VerdictInit{served, true});
        }
        std::optional<SecurityLevel> level;
        // An escapee is sent to maximum security; for others the level stays empty and the choice
        // is left to PlaceInPrison.
        if (courtCase.DefendantEntity().Has<EscapeeComponent>()) level = SecurityLevel::Maximum;
        auto place = PlaceInPrison(Home(), courtCase.Defendant(), term, record.CrimeId, record.lifeSentence, level);
        // PlaceInPrison can come back empty, and a verdict without a prison would mean going home,
        // so the case is dropped instead.
        place ? courtCase.Move<TrialProcess>(VerdictInit{place}) : courtCase.Abandon("Failed to create a prison");
    }
};
REGISTER_SYSTEM(TrialSystem);

class VerdictSystem : public CourtStage<VerdictProcess> {
    void Hear(const CourtCase& courtCase, const VerdictProcess& stage) override {
        // After an embezzlement the case carries two stages at once, repayment and sentencing.
        // SentencingSystem destroys the entity, so ReimbursementSystem has to run before it.
        if (courtCase.Damage() > 0) courtCase.Move<VerdictProcess, ReimbursementProcess>();
        courtCase.Move<VerdictProcess>(SentencingProcess{stage.Prison});
    }
};
REGISTER_SYSTEM(VerdictSystem);

/// What was embezzled is paid back: with money, then with things.
class ReimbursementSystem : public CourtStage<ReimbursementProcess> {
    void Hear(const CourtCase& courtCase, const ReimbursementProcess&) override {
        // Left at once, so that an early return below cannot lead to a second payment.
        courtCase.Leave<ReimbursementProcess>();
        auto* embezzlement = dynamic_cast<EmbezzlementInfo*>(courtCase.Crime().CrimeInfo.get());
        if (!embezzlement) return;
        BankAccount& account = courtCase.DefendantsMoney();
        float balance = account.Value();
        if (embezzlement->DamageAmount <= balance)
            return void(account.SpendAvailableMoney(embezzlement->DamageAmount, false));
        // With 250 owed and 100 in the account, the crime's record drops to 150, the account is
        // emptied, and things are sold for the rest.
        embezzlement->DamageAmount -= balance;
        account.SpendAvailableMoney(balance, false);
        if (account.Value() <= 0) AssetsSell(embezzlement->DamageAmount, account, courtCase.Defendant().Id);
    }

    /// The cheapest first. The court takes each price at once; the sale brings it in the next run.
    void AssetsSell(float owed, BankAccount& account, const std::string& personId) {
        Belongings::List things = Belongings::Of(Home(), personId);
        // Things of equal value keep the order in which Belongings lists them.
        std::ranges::stable_sort(things, {}, [](const auto& thing) { return thing->EstimatedValue; });
        for (const auto& thing : things) {
            if (owed <= 0) break;
            float price = Bankruptcy::SalePrice(Home(), *thing);
            Home().Post(AssetItemSell{thing});
            account.SpendAvailableMoney(price, true);
            // The debt is tested before each sale: 150 owed and prices of 60, 70 and 50 leave 90,
            // 20 and then -30, so a fourth thing is kept.
            owed -= price;
        }
    }
};
REGISTER_SYSTEM(ReimbursementSystem);

/// Needs no crime: a caught escapee's case begins here.
class SentencingSystem : public ecs::System {
    // HearCases would abandon a case without a crime, so this system has its own loop and repeats
    // the checks for a missing or dying defendant.
    ecs::Filter<ecs::Inc<CourtComponents, SentencingProcess>> _cases{this};

public:
    void Run() override {
        for (ecs::Entity entity : _cases) {
            CourtCase courtCase(Home(), entity);
            if (!courtCase.DefendantEntity()) {
                courtCase.Abandon("No defendant");
                continue;
            }
            if (Death::IsDying(courtCase.DefendantEntity())) {
                courtCase.End();
                continue;
            }
            courtCase.ResolveAllCrimes();
            // The prison is read from the stage, so the move must come before End, which destroys
            // the entity.
            Occupations::ChangeByLaw(courtCase.DefendantEntity(), entity.At<SentencingProcess>().Prison);
            Home().Post(NavigationHome{});
            courtCase.End();
        }
    }
};
REGISTER_SYSTEM(SentencingSystem);

} // namespace
