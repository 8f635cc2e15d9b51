#pragma once

#include "engine/Lifetime.h"
#include "engine/Runtime.h"

#include <functional>
#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

/// Whoever takes messages derives from this; a message never reaches a listener that is gone.
class EventListener {
    friend class EventSystem;
    engine::Lifetime _life;
};

/// Messages of this kind are one object that every handler gets and may change or keep. All others are copied into
/// each handler. Class messages live in the namespace `Messages`; a value message that is also a component is the
/// component itself.
struct ClassMessage {
    virtual ~ClassMessage() = default;
};

/// The synchronous message bus. A send calls the handlers of exactly that type, oldest subscription first; handlers
/// that come in during a send wait for the next one.
///
///     EventSystem::Subscribe<Messages::Popup_Close>(this, &Screen::OnPopupClose);
///     EventSystem::Send(UpdateCurrentScreen{});
class EventSystem {
public:
    template<class T>
    using Handler =
        std::function<void(std::conditional_t<std::is_base_of_v<ClassMessage, T>, const std::shared_ptr<T>&, T>)>;

    template<class T, class Owner, class Base, class Argument>
    static void Subscribe(Owner* owner, void (Base::*member)(Argument)) {
        Base* object = owner;
        Append(typeid(T), *owner, object, BytesOf(member),
               [object, member](const void* message) { (object->*member)(Unpack<T>(message)); });
    }
    template<class T, class Owner, class Base> static void Subscribe(Owner* owner, void (Base::*member)()) {
        Base* object = owner;
        Append(typeid(T), *owner, object, BytesOf(member), [object, member](const void*) { (object->*member)(); });
    }
    /// A handler without a name of its own; it stays for as long as its owner lives.
    template<class T> static void Subscribe(EventListener* owner, Handler<T> handler) {
        Append(typeid(T), *owner, nullptr, {},
               [handler = std::move(handler)](const void* message) { handler(Unpack<T>(message)); });
    }

    /// Removes the newest subscription of this member function of this owner.
    template<class T, class Owner, class Base, class... Arguments>
    static void Unsubscribe(Owner* owner, void (Base::*member)(Arguments...)) {
        Remove(typeid(T), static_cast<Base*>(owner), BytesOf(member));
    }

    template<class T> static void Send(T message) {
        if constexpr (std::is_base_of_v<ClassMessage, T>)
            Send(engine::MakeShared<T>(std::move(message)));
        else
            Deliver(typeid(T), &message);
    }
    template<class T> static void Send(const std::shared_ptr<T>& message) {
        static_assert(std::is_base_of_v<ClassMessage, T>);
        Deliver(typeid(T), &message);
    }
    template<class T> static void Send() { Send(T{}); }

private:
    using Call = std::function<void(const void* message)>;
    struct Entry;

    template<class T> static decltype(auto) Unpack(const void* message) {
        if constexpr (std::is_base_of_v<ClassMessage, T>)
            return *static_cast<const std::shared_ptr<T>*>(message);
        else
            return T(*static_cast<const T*>(message));
    }
    /// Member functions of different types can only be compared as bytes.
    template<class Member> static std::string_view BytesOf(const Member& member) {
        return {reinterpret_cast<const char*>(&member), sizeof member};
    }
    static void Append(std::type_index type, const EventListener& listener, const void* object, std::string_view member,
                       Call call);
    static void Remove(std::type_index type, const void* object, std::string_view member);
    static void Deliver(std::type_index type, const void* message);

    /// A list is replaced, never changed, so that a send can go on with the one it began with.
    std::unordered_map<std::type_index, std::shared_ptr<const std::vector<Entry>>> _events;
};
