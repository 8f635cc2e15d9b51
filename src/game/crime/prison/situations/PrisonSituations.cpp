/*
 * Defines the situations that prison can bring, each as a table of answers with amounts from its
 * settings. The base class asks the question and runs the chosen answer: Changes first, then Does,
 * then the diary and the result, then Afterwards. Amounts drawn from a range are therefore steps
 * in Does, while fights wait in Afterwards until the result has been read. One situation can lead
 * to another: PrisonEventGrabAss posts a PrisonSexRequest, which PrisonEventSex takes up.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/prison/situations/PrisonSituationSystem.h"
#include "game/health/addiction/Drugs.h"
#include "game/model/money/BankAccount.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/social/romance/SexAct.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace Components {
/// This inmate proposes, in the queue of the `PopupQueueComponent` beside it.
struct PrisonSexRequest {
    std::shared_ptr<::Npc> Npc;
};
} // namespace Components

namespace {

/// The companion comes to like me more, or with a negative sign less.
VisitStep ChangeLiking(FloatRange by, float sign = 1) {
    // The range is captured and the draw made when the step runs, so the amount is settled only
    // once an answer is chosen. With sign -1, a draw of 4 takes 4 away.
    return [=](Visit& visit) {
        visit.CompanionNpc()->Parameters->Get(ParameterType::Relationship)->Inc(sign * by.GetRandom());
    };
}

class PrisonEventSex : public PrisonSituationSystem<PrisonEventSexSettings> {
    ecs::Filter<ecs::Inc<PrisonSexRequest>> _handedOver{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

public:
    PrisonEventSex() : PrisonSituationSystem({.WithSomebody = true, .ForAdults = true}) {}

    void Run() override {
        // Still needed for the requests of the yearly draw; the loop below adds the proposals that
        // another situation hands over.
        PrisonSituationSystem::Run();
        for (ecs::Entity request : _handedOver) {
            std::string queue;
            Extensions::TryGetPopupQueueId(request, queue);
            // The request holds the Npc while Begin wants its entity, so the entity is looked up
            // by Id.
            Begin(CommunicationUtils::FindNpc(_npcs, request.At<PrisonSexRequest>().Npc->Id), queue);
            // Destroyed by hand, or the same proposal would be made again at the next Run.
            request.Destroy();
        }
    }

private:
    std::vector<Answer> Answers() override {
        auto night = [](Visit& visit) {
            // Drawn here and not in Changes, whose amounts are fixed when the question is built.
            visit.My(Value::Authority).Inc(-S().AuthorityRange.GetRandom());
            SexAct::Post(visit.Me(), *visit.CompanionNpc(), TypeSex::ProtectedSex);
        };
        return {
            {"no", "unsuccessful", {}, {ChangeLiking(S().RelationshipRange)}, {ByChance(S().FightChance, {Fight()})}},
            {"yes", "successful", {}, {night, ChangeLiking(S().RelationshipRange)}}};
    }
};
REGISTER_SYSTEM(PrisonEventSex);

class PrisonEventGrabAss : public PrisonSituationSystem<PrisonEventGrabAssSettings> {
public:
    PrisonEventGrabAss() : PrisonSituationSystem({.WithSomebody = true, .ForAdults = true}) {}

private:
    std::vector<Answer> Answers() override {
        auto proposal = [](Visit& visit) {
            // Hands over this visit's popup queue together with the inmate, so that the proposal
            // can follow in the same queue.
            visit.World.Post(PrisonSexRequest{visit.CompanionNpc()}).Put(PopupQueueComponent{visit.GiveQueueAway()});
        };
        return {{"fight", "fight", {}, {}, {Fight()}},
                {"ignore", "ignore", {{Value::Authority, S().AuthorityDec}}},
                {"grab", "grab", {}, {}, {ByChance(S().ChanceSex, {Fight()}, {proposal})}},
                {"cry", "cry", {{Value::Authority, S().AuthorityDec}, {Value::Diligence, S().Diligence}}}};
    }
};
REGISTER_SYSTEM(PrisonEventGrabAss);

class PrisonEventInsult : public PrisonSituationSystem<PrisonEventInsultSettings> {
public:
    PrisonEventInsult() : PrisonSituationSystem({.WithSomebody = true}) {}

private:
    // Carries the roll from Does to Afterwards. The outcome must be settled before the result, so
    // that authority won shows in the bars, but a fight has to wait until the result has been
    // read.
    struct Provoked {
        bool Value = false;
    };
    std::vector<Answer> Answers() override {
        // With FightChance at 40, a roll of 25 provokes and earns nothing, while one of 70 earns
        // Authority and leaves the flag false.
        Step retort = ByChance(S().FightChance, {[](Visit& visit) { visit.Kept<Provoked>().Value = true; }},
                               {[](Visit& visit) { visit.My(Value::Authority).Inc(S().Authority); }});
        // Returns steps instead of being chosen in the table, because the flag is not yet set when
        // the table is built.
        auto fightIfProvoked = [](Visit& visit) { return visit.Kept<Provoked>().Value ? Steps{Fight()} : Steps{}; };
        return {{"fight", "fight", {}, {}, {Fight()}},
                {"ignore", "ignore", {{Value::Authority, -S().Authority}}},
                {"insult", "insult", {}, {retort}, {fightIfProvoked}},
                {"cry", "cry", {{Value::Authority, -S().Authority}, {Value::Diligence, S().Diligence}}}};
    }
};
REGISTER_SYSTEM(PrisonEventInsult);

class PrisonEventPackage : public PrisonSituationSystem<PrisonEventPackageSettings> {
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<IsDeathEvent>> _npcs{this};

public:
    PrisonEventPackage() : PrisonSituationSystem({.WithSomebody = true, .Tracked = true}) {}

private:
    // A close tie is not enough: the sender must also be adult, out of prison, and like me
    // strictly more than MinRelationship. With 50, a relationship of 50 sends nothing and 51 does.
    static bool WouldSend(const Npc& npc) {
        using enum PersonalRelationshipType;
        auto tie = npc.PersonalRelationship();
        bool close = npc.IsFamilyMember() || tie == Friend || tie == SignificantOther || tie == Partner || tie == Lover;
        return close && IsAdult(npc) && !npc.IsPrisoner() &&
               npc.Parameters->Get(Value::Relationship)->Value() > S().MinRelationship;
    }
    /// That somebody thought of me does good, whatever I answer.
    ecs::Entity Participant(Character& me) override {
        std::vector<ecs::Entity> senders;
        for (ecs::Entity entity : _npcs)
            if (WouldSend(*entity.At<NpcComponent>().Npc)) senders.push_back(entity);
        // Leaves before happiness and stress are touched, so a package that nobody sends has no
        // effect on them.
        if (senders.empty()) return {};
        me.Parameters->Get(Value::Happiness)->Inc(S().HappinessRange.GetRandom());
        me.Parameters->Get(Value::Stress)->Inc(S().StressRange.GetRandom());
        return Extensions::GetRandomElement(senders);
    }
    std::vector<Answer> Answers() override {
        return {{"no", "unsuccessful", {}, {ChangeLiking(S().RelationshipRange, -1)}},
                {"yes", "successful", {}, {ChangeLiking(S().RelationshipRange)}}};
    }
};
REGISTER_SYSTEM(PrisonEventPackage);

class PrisonEventPoliceError : public PrisonSituationSystem<PrisonEventPoliceErrorSettings> {
public:
    PrisonEventPoliceError() : PrisonSituationSystem({.Tracked = true}) {}

private:
    std::vector<Answer> Answers() override {
        // There is no companion and no further step here: the Changes are the whole effect of
        // either answer.
        return {{"no", "unsuccessful", {{Value::Authority, S().AuthorityNo}}},
                {"yes", "successful", {{Value::Authority, S().AuthorityYes}, {Value::Diligence, S().DiligenceYes}}}};
    }
};
REGISTER_SYSTEM(PrisonEventPoliceError);

class PrisonEventCopsCooperate : public PrisonSituationSystem<PrisonEventCopsCooperateSettings> {
public:
    PrisonEventCopsCooperate() : PrisonSituationSystem({.Tracked = true}) {}

private:
    // For settings written as positive losses: a DiligenceDec of 3 lowers Diligence by 3.
    static Step Lose(Value value, float amount) {
        return [=](Visit& visit) { visit.My(value).Dec(amount); };
    }
    std::vector<Answer> Answers() override {
        // The fight is with strangers because this situation has no companion whom Fight() could
        // use.
        return {
            {"no",
             "unsuccessful",
             {{Value::Authority, S().AuthorityInc}},
             {Lose(Value::Diligence, S().DiligenceDec)},
             {ByChance(S().FightChance, {Deed::StrangersFight("attack")})}},
            {"yes", "successful", {{Value::Diligence, S().DiligenceInc}}, {Lose(Value::Authority, S().AuthorityDec)}}};
    }
};
REGISTER_SYSTEM(PrisonEventCopsCooperate);

class PrisonEventDrugs : public PrisonSituationSystem<PrisonEventDrugsSettings> {
public:
    PrisonEventDrugs() : PrisonSituationSystem({.ForAdults = true, .Tracked = true}) {}

private:
    std::vector<Answer> Answers() override {
        // Used in Afterwards, so the drug is taken only once the result has been read, and the
        // bars shown there do not include its effects.
        auto dose = [](Visit& visit) { TakeDrug(visit, DrugsSettings::Get()._drugsList, S().MaxDoseIndex); };
        return {
            {"no", "no", {{Value::Authority, S().NoAuthority}, {Value::Diligence, S().NoDiligence}}},
            {"yes", "yes", {{Value::Authority, S().YesAuthority}, {Value::Diligence, S().YesDiligence}}, {}, {dose}}};
    }
};
REGISTER_SYSTEM(PrisonEventDrugs);

class PrisonEventEscapeHelp : public PrisonSituationSystem<PrisonEventEscapeHelpSettings> {
public:
    PrisonEventEscapeHelp() : PrisonSituationSystem(Manner{}) {}

private:
    std::vector<Answer> Answers() override {
        // The situation begins with nobody, so a peer has to be made the Companion before
        // CompanionNpc is asked for the opponent.
        auto ambush = [](Visit& visit) {
            visit.Companion = AnyPeer(visit.World, visit.Me());
            StartFight(visit, visit.CompanionNpc(), false);
        };
        return {
            {"help", "help", {{Value::Authority, S().HelpAuthority}, {Value::Diligence, S().HelpDiligence}}},
            {"ignore", "ignore", {{Value::Authority, S().IgnoreAuthority}, {Value::Diligence, S().IgnoreDiligence}}},
            {"report",
             "report",
             {{Value::Authority, S().ReportAuthority}, {Value::Diligence, S().ReportDiligence}},
             {},
             {ByChance(S().FightChance, {ambush})}}};
    }
};
REGISTER_SYSTEM(PrisonEventEscapeHelp);

class PrisonEventHitman : public PrisonSituationSystem<PrisonEventHitmanSettings> {
public:
    PrisonEventHitman() : PrisonSituationSystem({.ForAdults = true, .Tracked = true}) {}

private:
    std::vector<Answer> Answers() override {
        // Used in Does, so the money is in the Wallet before the result is shown.
        auto pay = [](Visit& visit) { visit.MyEntity().At<Wallet>().Money->Inc(S().Money); };
        // One setting serves both ways: with Authority at 10, refusing costs 10 and accepting
        // earns 10.
        return {{"no", "unsuccessful", {{Value::Authority, -S().Authority}}},
                {"yes", "successful", {{Value::Authority, S().Authority}, {Value::Dangerous, S().Dangerous}}, {pay}}};
    }
};
REGISTER_SYSTEM(PrisonEventHitman);

} // namespace
