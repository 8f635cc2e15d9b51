#pragma once

#include "game/core/SettingsProvider.h"

#include <algorithm>
#include <vector>

/// What is wrong with the numbers of one settings file, beyond what reading it finds. The content test asks every class
/// that has a `void Check(ContentFaults&) const` and a `REGISTER_CONTENT_CHECK(Class);`.
class ContentFaults {
public:
    /// "Cruise.json: _cruiseTypes: fewer than five"
    template<class Class> static std::vector<std::string> Of(const Class& settings, const std::string& className) {
        ContentFaults faults;
        faults._file = SettingsProvider::FileNameOf(className);
        settings.Check(faults);
        return faults._found;
    }
    static std::vector<std::vector<std::string> (*)()>& Checks() {
        static std::vector<std::vector<std::string> (*)()> checks; // filled before the program starts, then only read
        return checks;
    }
    /// Of all registered classes, as the game has them now.
    static std::vector<std::string> All() {
        std::vector<std::string> all;
        for (auto check : Checks()) std::ranges::move(check(), std::back_inserter(all));
        return all;
    }

    void Add(const std::string& field, const std::string& what) {
        _found.push_back(_file + ": " + field + ": " + what);
    }
    void Require(bool holds, const std::string& field, const std::string& otherwise) {
        if (!holds) Add(field, otherwise);
    }
    /// No two rows have the same value of an enumeration.
    template<class Rows, class KindOf = std::identity>
    void RequireDistinct(const std::string& field, const Rows& rows, KindOf kindOf = {}) {
        for (auto row = rows.begin(); row != rows.end(); ++row)
            if (std::ranges::find(rows.begin(), row, std::invoke(kindOf, *row), kindOf) != row)
                Add(field, reflect::NameOf(std::invoke(kindOf, *row)) + " is listed twice");
    }

private:
    std::string _file;
    std::vector<std::string> _found;
};

#define REGISTER_CONTENT_CHECK(Class)                                                                                  \
    [[maybe_unused]] static const bool REFLECT_JOIN(registeredCheck_, __COUNTER__) =                                   \
        ::ContentFaults::Checks().emplace_back(                                                                        \
            [] { return ::ContentFaults::Of(::SettingsProvider::Get<Class>(), #Class); })
