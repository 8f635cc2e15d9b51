#pragma once

#include "engine/ecs/System.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/PersonComponents.h"
#include "game/social/romance/reactions/ReactionSettings.h"
#include "game/ui/popups/Popup.h"

/// How a date ends: a question, the player's answer, and an outcome with the partner's face and three bars. All of it
/// ends quietly when the partner is gone.
namespace RomanticReaction {

struct Outcome {
    std::string Text;
    AnimationType Face = AnimationType::Smile; ///< held until the popup is closed
    FloatRange Enjoyment;                      ///< decides what relationship and sympathy gain or lose
    std::string Diary;                         ///< written when it is closed; empty for nothing
    std::string Header;
};

/// Its button leads back to the main screen. With a queue it joins that queue and leaves it open.
void ShowOutcome(ecs::Entity npc, Outcome outcome, const std::string& popupQueueId = {});
/// Asks for the protection, then lets the night happen and calls `then`.
void AskForProtection(ecs::Entity npc, std::function<void()> then = {}, const std::string& popupQueueId = {});
/// Every answer also hides the question.
void Ask(std::string header, std::string text, ui::Sprite icon, std::vector<ActionButtonSettings> answers);

/// One answer to what the partner does.
struct Answer {
    enum class Leads { ToOutcome, ToProtection, ToFight };

    const char* Button; ///< a key
    const char* Name;   ///< in the keys "consequences_Name" and "Name_log"
    AnimationType Face = AnimationType::Smile;
    FloatRange Enjoyment;
    Leads Then = Leads::ToOutcome;
};

/// Tells what the partner does, by the key `opening`, and goes on as the chosen row says.
void Play(ecs::Entity npc, const ReactionScene& scene, const char* opening, const std::vector<Answer>& answers);

/// Serves one kind of request. Stories set them without looking at anybody, so who may not be courted is passed over.
template<class Request> class System : public ecs::System {
    ecs::Filter<ecs::Inc<Components::NpcComponent, Request>> _requests{this};
    ecs::Filter<ecs::Inc<Components::CharacterComponent>> _characters{this};

public:
    void Run() final {
        for (ecs::Entity npc : _requests) {
            npc.Remove<Request>();
            ecs::Entity character = _characters.First();
            if (character && MayCourt(*character.At<Components::CharacterComponent>().Character,
                                      *npc.At<Components::NpcComponent>().Npc))
                React(npc);
        }
    }

private:
    virtual void React(ecs::Entity npc) = 0;
};

} // namespace RomanticReaction
