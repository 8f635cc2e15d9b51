/*
 * Lets the player file a waiting lawsuit with a paid lawyer, and later tells how it ended. A
 * lawsuit is an entity whose stage is shown by an extra component: filing swaps CivilProcedureInit
 * for CivilProcedureStart, and a suit found with CivilProcedureVerdict is turned into a popup.
 * What lies between the two is worked out by the CivilProcedure system in Lawsuits.cpp.
 * Compensation is paid only when the outcome popup is built.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/MathUtils.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Occupation.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

namespace {

// Keeps a lawyer together with the fee drawn for him, so that the price on the list is the price
// charged.
struct LawyerAndCost {
    LawyersType type{};
    int cost = 0;
};

/// The player's side of a lawsuit: whom to sue, with which lawyer, and how it went.
class LawsuitSystem : public Activity {
    ecs::Filter<ecs::Inc<CivilProcedureComponents, CivilProcedureInit>> _waiting{this};
    ecs::Filter<ecs::Inc<CivilProcedureComponents, CivilProcedureVerdict>> _decided{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

public:
    LawsuitSystem() : Activity(Type::Lawsuit) {}

    void Run() override {
        for (ecs::Entity suit : _decided) {
            // Info and verdict are copied into the step because CivilProcedure destroys a suit
            // that has its verdict, possibly before the popup is built.
            auto tell = [this, info = suit.At<CivilProcedureComponents>().Info,
                         verdict = suit.At<CivilProcedureVerdict>()](Visit& visit) {
                return Outcome(visit, info, verdict);
            };
            Start(Type::Lawsuit, {.Steps = Steps{Result(tell)}});
        }
        Activity::Run();
    }

private:
    static const LawsuitSettings& S() { return ActivitiesSettings::Get<LawsuitSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S().AgeAccess, .Words = S().Text, .Title = "header", .Description = "discription"};
    }

    Steps Flow(Visit&) override {
        if (_waiting.Empty()) return {Message({"no_court", {}, HapticPattern::Selection})};
        // The order matters: the choice sets the price, Pay needs that price, and File hands the
        // suit on only after payment.
        return {Ask(&LawsuitSystem::Offer),
                [](Visit& filing) { filing.Price = static_cast<float>(filing.Chosen<LawyerAndCost>().cost); },
                Pay({.NoMoney = {"not_enough_money", {}, HapticPattern::Selection}}), &LawsuitSystem::File};
    }

    DefaultPopup Offer(Visit& visit) {
        std::vector<CivilProcedureInfo> suits;
        for (ecs::Entity suit : _waiting) suits.push_back(suit.At<CivilProcedureComponents>().Info);
        auto matters = DropdownOf(visit.Text("court_dropdown"), suits, [&](const CivilProcedureInfo& info) {
            std::string reason = visit.Text("reason/" + text::Lower(reflect::NameOf(info.Type)));
            // The bracket names the operation for a surgery suit and the defendant for the others.
            return visit.Text("two_params_bracket",
                              {reason, info.Type == CivilProcedureType::Surgery
                                           ? SettingsProvider::Get<PlasticSurgerySettings>().Surgery(info.SurgeryType)
                                           : DefendantName(visit, info)});
        });
        std::vector<LawyerAndCost> fees;
        // Each fee is drawn once here and travels with the option; drawing again later would
        // charge a different sum from the one shown.
        for (const auto& lawyer : S().PriceList) fees.push_back({lawyer.type, lawyer.cost.GetRandom()});
        auto lawyers = DropdownOf(visit.Text("lawyer/title"), fees, [&](const LawyerAndCost& lawyer) {
            std::string name = visit.Text("lawyer/" + text::Lower(reflect::NameOf(lawyer.type)));
            return visit.Text("two_params_bracket", {name, visit.Text("fee", {MathUtils::ToMoneyString(lawyer.cost)})});
        });
        return {.ContentText = visit.Text("choose_civil_procedure/content"),
                .ActionsSettings = {visit.ChoiceButton("lawsuit/button")},
                .DropdownSettings = {matters, lawyers}};
    }

    /// A lawsuit that has ended meanwhile costs nothing.
    void File(Visit& visit) {
        auto [lawyer, cost] = visit.Chosen<LawyerAndCost>();
        for (ecs::Entity suit : _waiting) {
            // The dropdown holds copies of the infos, so the suit itself is found again by its Id.
            if (suit.At<CivilProcedureComponents>().Info.Id != visit.Chosen<CivilProcedureInfo>().Id) continue;
            // Without CivilProcedureInit the suit drops out of _waiting and can't be filed a
            // second time. Lawyer and fee go along for the verdict.
            suit.Remove<CivilProcedureInit>();
            suit.Put(CivilProcedureStart{lawyer, cost});
            return;
        }
        visit.End();
    }

    ResultPopup Outcome(Visit& visit, const CivilProcedureInfo& info, const CivilProcedureVerdict& verdict) {
        // Decide in Lawsuits.cpp names either plaintiff or defendant, so a tie here means broken
        // data.
        if (verdict.CivilProcedureWinner == CivilProcedureWinner::Tie) throw std::logic_error("Tie?!");
        std::string name = DefendantName(visit, info);
        // After a dismissal the name is that of the job, which needs sentences of its own.
        std::string matter = info.Type == CivilProcedureType::Dismissal ? "dismissal" : "court";
        // A lost case moves no money here: the lawyer's fee stays spent.
        if (verdict.CivilProcedureWinner == CivilProcedureWinner::Defendant) {
            visit.Diary("lose/" + matter + "/agelog", {name});
            return {.ContentText = visit.Text("lose/" + matter, {name}), .HapticType = HapticPattern::HeavyImpact};
        }
        int compensation = S().Compensation.GetRandom();
        visit.Diary("win/" + matter + "/agelog", {name, compensation});
        // The winner also gets the fee back. With a compensation of 5000 and a fee of 800, the
        // wallet gains 5800 while the texts speak of 5000.
        visit.MyEntity().At<Wallet>().Money->Inc(static_cast<float>(compensation + verdict.LawyerCost));
        return {.ContentText = visit.Text("win/" + matter, {name, MathUtils::ToMoneyString(compensation)}),
                .HapticType = HapticPattern::SoftImpact};
    }

    // For a dismissal, DefendantId is the Id of an occupation and is looked up in the character's
    // history; otherwise it is that of an NPC. If neither search finds it, the text for a stranger
    // stands in.
    std::string DefendantName(Visit& visit, const CivilProcedureInfo& info) const {
        if (info.Type == CivilProcedureType::Dismissal) {
            for (const auto& [occupation, period] : visit.Me().OccupationHistory)
                if (occupation->Id == info.DefendantId) return occupation->Name(&visit.Me());
        } else {
            for (ecs::Entity entity : _npcs)
                if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.Id == info.DefendantId)
                    return ScreenUtils::AsISay(npc);
        }
        return visit.Text("stranger");
    }
};
REGISTER_SYSTEM(LawsuitSystem);

} // namespace
