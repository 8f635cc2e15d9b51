#pragma once

#include "engine/ecs/System.h"
#include "game/health/fertility/Conception.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/popups/DefaultPopup.h"

class Character;
class Npc;

/// One night of the character and a partner, for the system that arranges it:
///
///     SexAct _act{this};
///     ... _act.Begin(character, npc, TypeSex::ProtectedSex, queue);
///     void Run() override { if (auto night = _act.Take()) Tell(*night); }
///
/// The answer stands for one run, so its owner asks in every run. Other features' acts never show here.
class SexAct {
public:
    explicit SexAct(ecs::System* owner) : _events(owner), _conceptions(owner) {}

    struct Outcome {
        std::string NpcId;
        TypeSex Type = TypeSex::ProtectedSex;
        std::string PopupQueueId;
        float CharacterEnjoyment = 0, NpcEnjoyment = 0; ///< from 0 to 1
        /// None when chance made no child. False when it did, but there is one on the way or there can be none.
        std::optional<bool> Conceived;
    };

    /// Takes the place of an act that is still awaited. False when the two may not: then no outcome will come, and the
    /// queue is completed.
    bool Begin(const Character& character, const Npc& npc, TypeSex type, const std::string& popupQueueId = {});
    std::optional<Outcome> Take();

    /// For who does not care how it went. Gives the id of the act.
    static std::string Post(const Character& character, const Npc& npc, TypeSex type,
                            const std::string& popupQueueId = {});
    /// Asks for the protection. Each answer hides the popup, then calls `chosen`.
    static DefaultPopup ProtectionPopup(const Npc& npc, std::function<void(TypeSex)> chosen);
    /// How I liked it, and how the partner did.
    static std::vector<InfoBarSettings> EnjoymentBars(const Outcome& outcome, const Npc& npc);

private:
    ecs::Filter<ecs::Inc<Components::SexEvent>> _events;
    ecs::Filter<ecs::Inc<Components::ConceptionKidEvent>> _conceptions;
    std::string _id, _characterId;
    Outcome _awaited;
};
