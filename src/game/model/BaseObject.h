#pragma once

#include <string>

/// Anything that others refer to by its id: persons, places, organisations, belongings.
class BaseObject {
public:
    explicit BaseObject(std::string id) : Id(std::move(id)) {}
    virtual ~BaseObject() = default;
    BaseObject(const BaseObject&) = delete;
    BaseObject& operator=(const BaseObject&) = delete;

    const std::string Id;

    /// A fresh id that nobody else has.
    static std::string NewId();
};
