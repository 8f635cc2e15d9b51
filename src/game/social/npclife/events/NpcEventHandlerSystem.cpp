/*
 * Draws what people begin on their own and starts it at a quiet moment. In a run that carries a
 * new date, one kind and one person are drawn and the person is marked with NpcEventRequest; runs
 * without one begin the marked event once no popup or story is in the way. The same pass closes
 * invitations nobody took, tells of a night with an ex and raises infection scandals.
 * Imprisonment, dying or succession drops what was chosen.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/ActivityEvents.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/crime/Detention.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/RelationComponents.h"
#include "game/social/npclife/Succession.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/requests/BlockEngagementEvent.h"
#include "game/social/requests/ReadyToAskOut.h"
#include "game/stories/StoryRequests.h"
#include "game/stories/telling/StoryComponent.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupViewManager.h"

using namespace Components;

namespace {

/// Chooses at most one event a year, and lets it begin when the screen is free.
class NpcEventHandlerSystem : public ecs::System {
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent, IsDeathEvent>> _npcs{this};
    Filter<NpcComponent, NpcEventRequest> _chosen{this};
    Filter<CharacterComponent> _characters{this};
    Filter<NextWorldDateIteration> _years{this};
    Filter<ScandalOfInfectionRequest> _infections{this};
    Filter<CooperativeFromNpcEvent, PopupQueueComponent> _untakenInvitations{this};
    Filter<BlockEngagementEvent> _blocks{this};
    Filter<StoryComponent> _stories{this};
    SexAct _nightWithEx{this};
    Succession _succession;
    bool _yearHasPassed = false; ///< in the last run

    // Joins who could begin an event, how likely it is in a year and the step that plays it. The
    // yes-or-no predicates convert to one lot or none; CountOutings can give several.
    struct Kind {
        NpcEventType Type;
        /// How many lots this person has in the draw.
        std::function<int(const Character&, const Npc&)> Lots;
        // Rolled once for the kind, not once per person, so more candidates do not make the event
        // likelier.
        float Chance;
        NpcApproach::Step Handler;
    };

public:
    // The order matters: leftovers of earlier popups are settled first, then succession, then
    // whether the character can take part at all, and only then this year's events.
    void Run() override {
        // Those who take invitations have had their turn.
        for (ecs::Entity invitation : _untakenInvitations)
            PopupExtensions::FinishQueue(Home(), NpcApproach::TakeQueue(invitation));
        if (auto night = _nightWithEx.Take()) TellOfNight(*night);
        // The exchange yields the flag of the previous run. If run 5 sees a new year, the blocks
        // survive run 5 and are lifted in run 6.
        if (std::exchange(_yearHasPassed, !_years.Empty())) LiftBlocks();
        if (_characters.Empty()) return;

        const auto character = _characters.First().At<CharacterComponent>().Character;
        // Must precede the beginning of events, or the heir would meet an event chosen for the one
        // who died.
        if (_succession.Follows(character)) ForgetLastLife();
        // A prisoner or a dying character gets neither scandals nor events, and the choice is
        // dropped, not postponed.
        if (character->IsPrisoner() || Death::IsDying(_characters.First())) return DropChosen();
        for (ecs::Entity infection : _infections) RaiseScandal(*character, infection);
        if (_years.Empty()) return BeginChosen();
        DropChosen(); // last year's, for which there was never a quiet moment
        if (!Crimes::IsTaken(Home())) DetermineNpcEvents(*character);
    }

private:
    /// In the order of their draws.
    std::vector<Kind> Kinds() {
        using namespace NpcEvents;
        using Type = NpcEventType;
        // The table is built on each call from the current settings. The entry for the ex captures
        // this because the night must begin in _nightWithEx, from which Run later takes the
        // outcome.
        const auto& settings = NpcEventsSettings::Get();
        return {{Type::FightEvent, &WouldAttack, settings._enemyAttackChance, &EnemyFightEvent},
                {Type::HarmEvent, &WouldHarm, settings._enemyHarmChance, &HarmPopup},
                {Type::ExEvent, &WouldComeBack, settings._exMeetChance,
                 [this](NpcApproach& it) { ExAskSex(it, _nightWithEx); }},
                {Type::CooperativeEvent, &CountOutings, settings._callToCooperativeChance, &CooperativeEvent},
                {Type::CheatingEvent, &WouldFindOut, settings._chanceCatchCheating, &CatchForCheatingPopup},
                {Type::RomanticEvent, &WouldAskForDate, settings._chanceInvitationRomanticDate, &RomanticDatePopup}};
    }

    // Draws in three stages: each kind against its chance, one kind among those that passed, one
    // person by lots. If a fight and an outing both pass, each is picked half the time; where a
    // friend holds three outing lots and a sister one, the friend asks in three of four.
    void DetermineNpcEvents(const Character& character) {
        std::vector<std::pair<NpcEventType, std::vector<ecs::Entity>>> passed;
        for (const Kind& kind : Kinds()) {
            std::vector<ecs::Entity> lots;
            for (ecs::Entity npc : _npcs)
                lots.insert(lots.end(), static_cast<std::size_t>(kind.Lots(character, *npc.At<NpcComponent>().Npc)),
                            npc);
            // A kind that nobody could begin neither rolls nor takes a place among those that
            // passed.
            if (!lots.empty() && Roll() < kind.Chance) passed.emplace_back(kind.Type, std::move(lots));
        }
        if (passed.empty()) return;
        const auto& [type, lots] = Extensions::GetRandomElement(passed);
        ecs::Entity npc = Extensions::GetRandomElement(lots);
        // If the person does not dare, the year stays without an event; no other kind is drawn
        // instead. The mark on the character is set at this point, not when the question is shown.
        if (type == NpcEventType::RomanticEvent) { // once in a life
            if (_characters.First().Has<RomanticAutoActionComponent>() ||
                !NpcEvents::DaresToAskForDate(character, *npc.At<NpcComponent>().Npc))
                return;
            _characters.First().Put(RomanticAutoActionComponent{});
        }
        npc.Put(NpcEventRequest{type});
    }

    void BeginChosen() {
        // While a popup or story is open the request simply stays on the person, and the next run
        // tries again.
        if (_chosen.Empty() || PopupViewManager::Instance().HasOpened() || !_stories.Empty()) return;
        const std::vector<Kind> kinds = Kinds();
        for (ecs::Entity npc : _chosen) {
            // Somebody about to die begins nothing; the request stays until DropChosen clears it.
            if (npc.Has<KillRequest>() || npc.Has<IsDeathEvent>()) continue;
            const auto kind = std::ranges::find(kinds, npc.At<NpcEventRequest>().EventType, &Kind::Type);
            // Requests are made here from the same table, so this guards against a type put on
            // somebody without an entry in Kinds.
            if (kind == kinds.end()) throw std::out_of_range("no such event of an NPC");
            // Taken off first, so that the event begins once even if its handler decides to do
            // nothing.
            npc.Remove<NpcEventRequest>();
            Begin(reflect::NameOf(kind->Type), npc, [&](NpcApproach& it) {
                // What the year has brought since the choice may have changed their mind.
                if (kind->Lots(*it.Me, *it.Other) > 0) kind->Handler(it);
            });
        }
    }

    /// Where none comes of it, the queue stays with whoever arranged the night.
    void RaiseScandal(const Character& character, ecs::Entity infection) {
        const auto request = infection.At<ScandalOfInfectionRequest>();
        const ecs::Entity infected = NpcApproach::FindLiving(request.InfectedId);
        // A scandal needs the character as the source of the infection and an infected person who
        // is still alive.
        if (request.InfestorId != character.Id || !infected) return;
        if (const Npc& npc = *infected.At<NpcComponent>().Npc; npc.IsClosePartner() && MayCourt(character, npc))
            Begin("Infection", infected, &NpcEvents::ScandalOfInfection, NpcApproach::TakeQueue(infection));
    }

    static void TellOfNight(const SexAct::Outcome& night) {
        // Passing the night's queue id lets the telling continue in the popup queue in which the
        // night was arranged.
        Begin(
            reflect::NameOf(NpcEventType::ExEvent), NpcApproach::FindLiving(night.NpcId),
            [&](NpcApproach& it) { NpcEvents::EnjoyPopup(it, night); }, night.PopupQueueId);
    }

    static void Begin(std::string name, ecs::Entity npc, const NpcApproach::Step& step, std::string queue = {}) {
        NpcApproach::Begin({std::move(name), NpcEventsSettings::Get()._text}, npc, step, std::move(queue));
    }

    void DropChosen() {
        for (ecs::Entity npc : _chosen) npc.Remove<NpcEventRequest>();
    }

    void LiftBlocks() {
        for (ecs::Entity block : _blocks) block.Destroy();
    }

    /// An heir lives among the same people.
    void ForgetLastLife() {
        DropChosen();
        LiftBlocks();
        for (ecs::Entity npc : _npcs) {
            npc.Remove<PromiseComponent>();
            // A wish to ask out the last character must not be put to the heir.
            npc.Remove<ReadyToAskOut>();
        }
    }
};
REGISTER_SYSTEM(NpcEventHandlerSystem);

} // namespace
