/*
 * Frames each run of the communications with one system before them and one behind. The first
 * passes the player's clicks, slider and dropdown values on to the running communications and
 * destroys those that the player has navigated away from. The communications then leave a
 * CommunicationResult on their entity, and the second system turns it into diary, tracking,
 * counters, bubble and animation. The order matters: results have to exist before the second
 * system runs.
 */
#include "engine/ecs/Catalog.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/social/communication/Beating.h"
#include "game/social/communication/CommunicationUtils.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;

// These live for one run. SliderValueChanged and DropDownValueChanged are not among them, because
// a choice has to last until the communication ends.
REGISTER_ONE_FRAME_AS(New, "Components.Events.New");
REGISTER_ONE_FRAME(ButtonPressed);
REGISTER_ONE_FRAME(CommunicationResult);
REGISTER_ONE_FRAME(FinishNpcCommunicationEvent);

namespace {

template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;

/// Stands before all communications: hands them the player's answers, and ends those that the player has left.
class NpcCommunicationGeneralLogics : public ecs::System, public EventListener {
    using Self = NpcCommunicationGeneralLogics;
    Filter<NpcCommunication> _communications{this};
    Filter<NavigationPointChanged> _changes{this};
    Filter<BlockComponent, Active> _blocks{this};

public:
    void Init() override {
        EventSystem::Subscribe<Messages::ActionResponseButton_Click>(this, &Self::OnDialogResponse_Click);
        EventSystem::Subscribe<Messages::Slider_ValueChanged>(this, &Self::OnSliderValueChanged);
        EventSystem::Subscribe<Messages::NpcScreen_DropDownValueChanged>(this, &Self::OnNpcScreenDropDownValueChanged);
    }

    void Run() override {
        for (ecs::Entity communication : _communications) CheckNavigationPoint(communication);
        // Tested on each run and not on a change of screen, so the blood goes whichever way the
        // player left; WipeOff does nothing if there is none.
        auto point = NavigationUtils::GetCurrentPoint(_blocks);
        if (!point || point->Type != NavigationElementType::NpcScreen) BloodOnScreen::WipeOff();
    }

private:
    void CheckNavigationPoint(ecs::Entity communication) {
        for (ecs::Entity entity : _changes) {
            const auto& change = entity.At<NavigationPointChanged>();
            auto current = change.CurrentPoint ? change.CurrentPoint->Type : NavigationElementType();
            bool isBack = current == NavigationElementType::NpcScreen || current == NavigationElementType::Abortion;
            // A Custom transition ends the communication wherever it leads. An Out transition ends
            // it just when it arrives at the NPC's screen or at Abortion; going deeper, or out to
            // some other screen, leaves it running.
            if (change.TransitionType != TransitionType::Custom &&
                !(change.TransitionType == TransitionType::Out && isBack))
                continue;
            // The screen the player returns to still shows the state from before the
            // communication, so it is asked to update.
            if (isBack) Home().Post(UpdateCurrentScreen{});
            communication.Destroy();
            // The entity is gone now, so further changes of this run must not be looked at for it.
            return;
        }
    }

    // After a final communication there is nothing left to answer, and any button just leads back.
    // Otherwise the answer waits on the entity for the communication's own system to read.
    void OnDialogResponse_Click(const std::shared_ptr<Messages::ActionResponseButton_Click>& message) {
        for (ecs::Entity communication : _communications)
            if (communication.At<NpcCommunication>().Final)
                Home().Post(NavigationBack{});
            else
                communication.Put(ButtonPressed{message->ChoiceIndex});
    }
    // Put on the entity at each move of the slider, so what counts is the last value before the
    // answer.
    void OnSliderValueChanged(const std::shared_ptr<Messages::Slider_ValueChanged>& message) {
        for (ecs::Entity communication : _communications)
            communication.Put(SliderValueChanged{static_cast<float>(message->Value)});
    }
    void OnNpcScreenDropDownValueChanged(const std::shared_ptr<Messages::NpcScreen_DropDownValueChanged>& message) {
        for (ecs::Entity communication : _communications) communication.Put(DropDownValueChanged{message->Value});
    }
};
REGISTER_SYSTEM(NpcCommunicationGeneralLogics);

/// Stands behind all communications: diary, memory, limits and the NPC's answer are the same for all of them.
class NpcCommunicationPostProcessing : public ecs::System {
    Filter<NextWorldDateIteration> _years{this};
    Filter<NpcComponent, CommunicationCounter> _counters{this};
    Filter<NpcComponent, CommunicationOverdose> _overdoses{this};
    Filter<NpcCommunication, CommunicationResult> _results{this};
    Filter<CharacterComponent> _characters{this};
    Filter<NpcComponent> _npcs{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        // Must come before the results: what is done in the run of the year's change then counts
        // for the new year and is not wiped with the old one.
        if (!_years.Empty()) {
            for (ecs::Entity npc : _counters) npc.Remove<CommunicationCounter>();
            for (ecs::Entity npc : _overdoses) npc.Remove<CommunicationOverdose>();
        }
        for (ecs::Entity entity : _results) Apply(entity);
    }

private:
    void Apply(ecs::Entity entity) {
        // Both the communication and its result are copied, since the entity may be destroyed
        // below while their values are still needed.
        const auto [npcId, type, final] = entity.At<NpcCommunication>();
        const CommunicationResult result = entity.At<CommunicationResult>();
        ecs::Entity npc = CommunicationUtils::FindNpc(_npcs, npcId);

        PushDiaryEntry(result.DiaryEntry);
        TrackCommunication(type, npcId, result.AdditionalTracks);
        if (result.HapticType) HapticProvider::Haptic(*result.HapticType);
        // Without Destroy the entity stays, and the communication can go on with the player's next
        // answer.
        if (result.Destroy) {
            entity.Destroy();
            if (!result.StayOnScreen) Home().Post(NavigationBack{});
        }
        // Posted for each result, including that of a step after which the communication goes on.
        Home().Post(FinishNpcCommunicationEvent{npcId});
        // An NPC who can't be found gets no counter and no animation, while diary, tracking and
        // the event above still happen. The overdose follows from the counter, so the counter is
        // updated first.
        if (npc && CommunicationUtils::UpdateCounter(npc, type, result.Success))
            CommunicationUtils::AddOverdose(npc, type);
        if (!result.Bubble.empty()) EventSystem::Send(BubbleTextComponent{result.Bubble});
        if (npc) CommunicationUtils::PlayReactionAnim(npc, result.ReactionPool, result.Reaction);
        if (result.UpdateScreen) Home().Post(UpdateCurrentScreen{});
    }

    void PushDiaryEntry(const std::string& entry) {
        if (!entry.empty())
            for (ecs::Entity character : _characters)
                character.At<CharacterComponent>().Character->AgeLog.AddRecord(entry);
    }

    void TrackCommunication(CommunicationType type, const std::string& npcId, const std::vector<TrackPair>& more) {
        // Each communication is tracked both as a visited activity and as an NPC communication,
        // with its type under both keys. The pairs of the particular communication come last.
        std::vector<TrackPair> pairs{{TrackPairKey::LifeEventType, LifeEventType::ActivityVisited},
                                     {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                     {TrackPairKey::ActivityType, type},
                                     {TrackPairKey::NpcCommunicationType, type},
                                     {TrackPairKey::NpcId, npcId},
                                     {TrackPairKey::InitiatorCommunication, Initiator::Character}};
        pairs.insert(pairs.end(), more.begin(), more.end());
        _tracker->TrackMany(pairs);
    }
};
REGISTER_SYSTEM(NpcCommunicationPostProcessing);

} // namespace
