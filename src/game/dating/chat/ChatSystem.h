#pragma once
#include "engine/ecs/Catalog.h"
#include "game/dating/chat/ChatsExtensions.h"
#include "game/dating/shell/FocusSystems.h"

namespace DatingSim {

struct ListeningSystem : ecs::System, EventListener {};

/// A system that works on the player's chats. Beside a life the player has little else, and may not be there yet.
template<class Base = ListeningSystem> class ChatSystem : public Base {
    ecs::Filter<ecs::Inc<ChatsComponent>> _owners{this};

protected:
    ecs::Entity Player() const { return _owners.First(); }
    ChatsComponent& Chats() const { return _owners.First().template At<ChatsComponent>(); }
    /// None while no chat is open.
    const ChatData* OpenChat() const {
        const auto* open = _owners.First().template TryGet<ChatComponent>();
        return open ? &open->Value : nullptr;
    }
    bool IsOpen(const Conversation& chat) const { return ChatsExtensions::IsOpen(Player(), chat.Id); }
};

using ChatSystemOnFocus = ChatSystem<AbstractAppFocusAndConnectionRestoredSystem>;

} // namespace DatingSim
