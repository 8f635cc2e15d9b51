/*
 * Moves communications of one type forward, each held by an entity of its own. In every run `Run`
 * closes those that are over or cancelled, then builds a `Step` for the others and passes it to
 * the subclass: to `InitCommunication` while the entity is `New`, to `ContinueCommunication` when
 * a button was pressed. The subclass answers through `Ask`, `Show` and `Finish`, which put their
 * components on that same entity.
 */
#include "game/social/communication/NpcCommunicationSystem.h"

#include "game/ui/navigation/NavigationEvents.h"

#include <algorithm>

using namespace Components;

// `Speech` keeps plain references to both people; the shared pointers stored beside it keep them
// alive as long as the step.
NpcCommunicationSystem::Step::Step(ecs::Entity communication, ecs::Entity characterEntity, ecs::Entity npcEntity)
    : Speech(*characterEntity.At<CharacterComponent>().Character, *npcEntity.At<NpcComponent>().Npc),
      Communication(communication),
      CharacterEntity(characterEntity),
      NpcEntity(npcEntity),
      Character(characterEntity.At<CharacterComponent>().Character),
      Npc(npcEntity.At<NpcComponent>().Npc) {}

void NpcCommunicationSystem::Run() {
    for (ecs::Entity entity : _communications) {
        const NpcCommunication communication = entity.At<NpcCommunication>();
        if (communication.Type != _type) continue;
        // The work was done in the run that saw `New`; once that is gone, only closing remains.
        if (_course == Course::Tap && !entity.Has<New>()) {
            Home().Post(UpdateCurrentScreen{});
            entity.Destroy();
            continue;
        }
        const auto* pressed = entity.TryGet<ButtonPressed>();
        // Handled before the NPC is looked up, so the player can leave even if the NPC no longer
        // exists.
        if (pressed && pressed->ButtonIndex == Cancel) {
            Home().Post(NavigationBack{});
            entity.Destroy();
            continue;
        }
        ecs::Entity npc = CommunicationUtils::FindNpc(_npcs, communication.NpcId);
        if (!npc || _characters.Empty()) continue;

        Step step(entity, _characters.First(), npc);
        // `PushOverdose` is asked only when the next time reaches the limit, and the usual
        // beginning is skipped only if it returns true.
        if (entity.Has<New>() && !(CommunicationUtils::NextIsOverdose(npc, _type) && PushOverdose(step)))
            InitCommunication(step);
        if (pressed) ContinueCommunication(step, pressed->ButtonIndex);
    }
}

void NpcCommunicationSystem::Ask(Step& step, std::string title, std::string message, Answers answers) {
    Ask(step, {.ActivityTitle = std::move(title), .Message = std::move(message), .ButtonChoices = std::move(answers)});
}

void NpcCommunicationSystem::Show(Step& step, UIViewActivities view) {
    // Replaces whatever choices the caller has put into the view.
    view.ButtonChoices = {{0, LocalizationProvider::GetRandom("ok")}};
    step.Communication.At<NpcCommunication>().Final = true;
    step.Communication.Put(std::move(view));
}

void NpcCommunicationSystem::FinishOverdose(Step& step, std::string bubble, ReactionPool pool, ReactionType reaction,
                                            bool success) {
    Finish(step, {.Bubble = std::move(bubble),
                  .Reaction = reaction,
                  .ReactionPool = std::move(pool),
                  .Destroy = true,
                  .Success = success,
                  .StayOnScreen = true,
                  .UpdateScreen = true});
}

void NpcCommunicationSystem::FinishOverdoseAsBefore(Step& step, const LocalizedText& words, ReactionPool pool) {
    // Fits a call from `PushOverdose`: a count above 0 was found there, so the counter exists and
    // is of this type. Calling `UpdateCounter` first would overwrite the success that is read
    // here.
    const bool glad = step.NpcEntity.At<CommunicationCounter>().Success;
    FinishOverdose(step, step.Say(words, glad ? "overdose/positive" : "overdose/negative"), std::move(pool),
                   glad ? ReactionType::Positive : ReactionType::Negative, glad);
}

void NpcCommunicationSystem::WakeTriggers(const Step& step) {
    Home().Post(CommunicationFinished{_type, {step.NpcEntity}, std::make_shared<CommunicationResultTrigger>()});
}
