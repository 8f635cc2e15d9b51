#pragma once

#include "game/social/communication/CommunicationUtils.h"
#include "game/social/communication/Speech.h"
#include "game/ui/ScreenEvents.h"

/// Runs the communications of one type from their first step to the last. A subclass holds only its rules:
///
///     struct NpcCommunicationHug : NpcCommunicationSystem {
///         NpcCommunicationHug() : NpcCommunicationSystem(CommunicationType::Hug) {}
///         void InitCommunication(Step& step) override {
///             step.Npc->Parameters->Get(ParameterType::Sympathy)->Inc(1);
///             Finish(step, {.Bubble = step.Say(Text, "bubble")});
///             Show(step, title, step.Tell(Text, "text"));
///         }
///     };
///     REGISTER_SYSTEM(NpcCommunicationHug);
class NpcCommunicationSystem : public ecs::System {
public:
    void Run() override;

protected:
    enum class Course {
        Asks, ///< the player answers at least once
        Tap,  ///< all is done with the tap; the communication is over one run later
    };
    explicit NpcCommunicationSystem(CommunicationType type, Course course = Course::Asks)
        : _type(type), _course(course) {}

    /// One run of one communication, and who takes part.
    struct Step : Speech {
        Step(ecs::Entity communication, ecs::Entity characterEntity, ecs::Entity npcEntity);
        ecs::Entity Communication, CharacterEntity, NpcEntity;
        std::shared_ptr<::Character> Character;
        std::shared_ptr<::Npc> Npc;
    };

    virtual void InitCommunication(Step& step) = 0;
    /// The player has chosen an answer. `Cancel` never comes here: it leads back and changes nothing.
    virtual void ContinueCommunication(Step&, int /*button*/) {}
    /// The limit of this communication is reached. False lets it begin as always.
    virtual bool PushOverdose(Step&) { return false; }

    using Answers = engine::OrderedMap<int, std::string>;
    static constexpr int Cancel = -1;
    /// Waits for an answer.
    void Ask(Step& step, std::string title, std::string message, Answers answers);
    void Ask(Step& step, Components::UIViewActivities view) { step.Communication.Put(std::move(view)); }
    /// Says the last word; its only answer leads back.
    void Show(Step& step, Components::UIViewActivities view);
    void Show(Step& step, std::string title, std::string message) {
        Show(step, {.ActivityTitle = std::move(title), .Message = std::move(message)});
    }
    void Finish(Step& step, Components::CommunicationResult result) { step.Communication.Put(std::move(result)); }
    /// The NPC answers that it is enough, and nothing else happens.
    void FinishOverdose(Step& step, std::string bubble, ReactionPool pool, ReactionType reaction, bool success = false);
    /// The same, gladly or not, as the last time went: "overdose/positive" or "overdose/negative".
    void FinishOverdoseAsBefore(Step& step, const LocalizedText& words, ReactionPool pool);
    /// Stories that wait for such a moment may begin.
    void WakeTriggers(const Step& step);

    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;
    Filter<Components::CharacterComponent> _characters{this};
    Filter<Components::NpcComponent> _npcs{this};
    Filter<Components::NpcCommunication> _communications{this};
    ecs::Service<ITracker> _tracker{this};

private:
    const CommunicationType _type;
    const Course _course;
};
