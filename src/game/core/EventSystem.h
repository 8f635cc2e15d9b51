#pragma once

#include "engine/Runtime.h"

#include <cstring>
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

/// Whoever takes messages derives from this; a message never reaches a listener that is gone.
class EventListener {
public:
    EventListener() = default;
    EventListener(const EventListener&) {}
    EventListener& operator=(const EventListener&) { return *this; }

private:
    friend class EventSystem;
    std::shared_ptr<char> _life = std::make_shared<char>();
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
        Entry<T> entry;
        entry.Life = static_cast<EventListener*>(owner)->_life;
        entry.Owner = static_cast<Base*>(owner);
        entry.Identity = IdentityOf(member);
        entry.Call = [object = static_cast<Base*>(owner), member](auto&& message) {
            (object->*member)(std::forward<decltype(message)>(message));
        };
        Append<T>(std::move(entry));
    }
    template<class T, class Owner, class Base> static void Subscribe(Owner* owner, void (Base::*member)()) {
        Entry<T> entry;
        entry.Life = static_cast<EventListener*>(owner)->_life;
        entry.Owner = static_cast<Base*>(owner);
        entry.Identity = IdentityOf(member);
        entry.Call = [object = static_cast<Base*>(owner), member](auto&&) { (object->*member)(); };
        Append<T>(std::move(entry));
    }
    /// A handler without a name of its own; it stays for as long as its owner lives.
    template<class T> static void Subscribe(EventListener* owner, Handler<T> handler) {
        Entry<T> entry;
        entry.Life = owner->_life;
        entry.Call = std::move(handler);
        Append<T>(std::move(entry));
    }

    /// Removes the newest subscription of this member function of this owner.
    template<class T, class Owner, class Base, class... Arguments>
    static void Unsubscribe(Owner* owner, void (Base::*member)(Arguments...)) {
        const List<T>* old = Find<T>();
        if (!old) return;
        auto entries = std::make_shared<std::vector<Entry<T>>>(**old);
        for (std::size_t i = entries->size(); i-- > 0;)
            if ((*entries)[i].Owner == static_cast<Base*>(owner) && (*entries)[i].Identity == IdentityOf(member)) {
                entries->erase(entries->begin() + static_cast<std::ptrdiff_t>(i));
                Store<T>(std::move(entries));
                return;
            }
    }

    template<class T> static void Send(T message) {
        if constexpr (std::is_base_of_v<ClassMessage, T>)
            Send(std::make_shared<T>(std::move(message)));
        else
            Deliver<T>(message);
    }
    template<class T> static void Send(const std::shared_ptr<T>& message) { Deliver<T>(message); }
    template<class T> static void Send() { Send(T{}); }

private:
    template<class T> struct Entry {
        std::weak_ptr<char> Life;
        void* Owner = nullptr;
        std::vector<unsigned char> Identity;
        Handler<T> Call;
    };
    template<class T> using List = std::shared_ptr<const std::vector<Entry<T>>>;

    template<class Member> static std::vector<unsigned char> IdentityOf(Member member) {
        std::vector<unsigned char> bytes(sizeof member);
        std::memcpy(bytes.data(), &member, sizeof member);
        return bytes;
    }
    template<class T> static const List<T>* Find() {
        auto& events = engine::Single<EventSystem>()._events;
        auto found = events.find(typeid(T));
        return found == events.end() ? nullptr : static_cast<const List<T>*>(found->second.get());
    }
    template<class T> static void Store(List<T> list) {
        engine::Single<EventSystem>()._events[typeid(T)] = std::make_shared<List<T>>(std::move(list));
    }
    template<class T> static void Append(Entry<T> entry) {
        const List<T>* old = Find<T>();
        auto entries = std::make_shared<std::vector<Entry<T>>>();
        if (old)
            for (const Entry<T>& kept : **old)
                if (!kept.Life.expired()) entries->push_back(kept);
        entries->push_back(std::move(entry));
        Store<T>(std::move(entries));
    }
    template<class T, class Message> static void Deliver(const Message& message) {
        const List<T>* list = Find<T>();
        if (!list) return;
        List<T> now = *list; // who subscribes during this send waits for the next one
        for (const Entry<T>& entry : *now)
            if (!entry.Life.expired()) entry.Call(message);
    }

    std::unordered_map<std::type_index, std::shared_ptr<void>> _events;
};
