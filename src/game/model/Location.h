#pragma once

#include <memory>
#include <string>

/// The country and city of a world. Persons and organisations share it.
class Location {
public:
    explicit Location(std::string id, std::string country = {}, std::string city = {})
        : Id(std::move(id)), Country(std::move(country)), City(std::move(city)) {}

    const std::string Id;
    std::string Country, City;

    bool IsDefault() const { return Country.empty() && City.empty(); }
    std::string ToString() const { return Country + ", " + City; }
    /// A fresh nameless place, for organisations that nobody told where they are.
    static std::shared_ptr<Location> Default();
};
