#pragma once

#include "engine/Reflect.h"

#include <memory>
#include <typeinfo>

class VariableStorage;
enum class CommunicationType : std::int32_t;
enum class DogCommunicationType : std::int32_t;
enum class NavigationElementType : std::int32_t;

/// Something that happened and may set off a scene. Its class tells what it was.
struct TriggerPayload {
    FIELDS(TriggerPayload, VariableStorage)
    /// Handed on to what this sets off. Only the end of another scene has one.
    std::shared_ptr<::VariableStorage> VariableStorage;

    virtual ~TriggerPayload() = default;
    virtual bool IsSameType(const TriggerPayload& other) const { return typeid(*this) == typeid(other); }
};

struct TriggerAgePlus : TriggerPayload {};
struct TriggerFirstSession : TriggerPayload {};
struct TriggerInteractivityFinished : TriggerPayload {};

// `Result` stays empty in these three: the class of a result is all that it has to say.

template<class T> struct TriggerActivityFinished : TriggerPayload {
    FIELDS_OF(TriggerActivityFinished, TriggerPayload, NavigationElementType, Result)
    ::NavigationElementType NavigationElementType{};
    std::shared_ptr<T> Result;

    explicit TriggerActivityFinished(::NavigationElementType type = {}) : NavigationElementType(type) {}
    bool IsSameType(const TriggerPayload& other) const override {
        const auto* same = dynamic_cast<const TriggerActivityFinished*>(&other);
        return same && same->NavigationElementType == NavigationElementType;
    }
};

/// The end of something done with a person or a dog; `Type` lists what can be done with them.
template<class T, class Type> struct TriggerFinishedTogether : TriggerPayload {
    FIELDS_OF(TriggerFinishedTogether, TriggerPayload, CommunicationType, Result)
    Type CommunicationType{};
    std::shared_ptr<T> Result;

    explicit TriggerFinishedTogether(Type type = {}) : CommunicationType(type) {}
    bool IsSameType(const TriggerPayload& other) const override {
        const auto* same = dynamic_cast<const TriggerFinishedTogether*>(&other);
        return same && same->CommunicationType == CommunicationType;
    }
};
template<class T> using TriggerCommunicationFinished = TriggerFinishedTogether<T, CommunicationType>;
template<class T> using TriggerDogCommunicationFinished = TriggerFinishedTogether<T, DogCommunicationType>;
