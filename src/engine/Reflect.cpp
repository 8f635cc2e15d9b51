/*
 * Holds the parts of reflection that need no template: the parsing of enumeration texts and the
 * table of registered records. An EnumTable is filled once from the text of its declaration, then
 * searched in both directions. AddRecord enters a description under its name and its C++ type, and
 * the two FindRecord functions look it up by either, giving null for an unknown one.
 */
#include "engine/Reflect.h"

#include <charconv>
#include <stdexcept>

namespace reflect {

namespace {

std::string_view Trim(std::string_view text) {
    auto first = text.find_first_not_of(" \t\n");
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

// Owns no descriptions, so those added must outlive it. `std::less<>` lets a string_view be looked
// up without building a string.
struct Registry {
    std::map<std::string, const RecordType*, std::less<>> ByName;
    std::map<std::type_index, const RecordType*> ByNative;
};

// Created on first use, because registrations run while statics are being set up, in no fixed
// order between source files.
Registry& Records() {
    static Registry registry;
    return registry;
}

} // namespace

// Counts as the compiler does: "Selection, Success = 3" gives 0 and 3, and a name after that would
// get 4. `Name` stays a view, so its text must outlive the table; the value names are copied.
EnumTable::EnumTable(std::string_view name, std::string_view values) : Name(name) {
    std::int64_t next = 0;
    while (!Trim(values).empty()) {
        auto comma = values.find(',');
        std::string_view item = Trim(values.substr(0, comma));
        if (auto equals = item.find('='); equals != item.npos) {
            std::string_view number = Trim(item.substr(equals + 1));
            auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), next);
            // The number must be used up entirely: "1 << 2" stops after the 1 and is refused.
            if (error != std::errc() || end != number.data() + number.size())
                throw std::logic_error("the values of " + std::string(name) + " must be plain numbers");
            item = Trim(item.substr(0, equals));
        }
        Values.emplace_back(item, next++);
        values = comma == values.npos ? std::string_view() : values.substr(comma + 1);
    }
}

// When two names share a number, the one declared first is given.
const std::string* EnumTable::FindName(std::int64_t value) const {
    for (const auto& [name, number] : Values)
        if (number == value) return &name;
    return nullptr;
}

// Matches the exact spelling, case included.
std::optional<std::int64_t> EnumTable::FindValue(std::string_view wanted) const {
    for (const auto& [name, number] : Values)
        if (name == wanted) return number;
    return std::nullopt;
}

RecordType::RecordType(const std::type_info& native, std::span<const Field> own, const RecordType* base, Cast toBase,
                       Maker make)
    : Type(Kind::Record), Native(native), Own(own), Base(base), ToBase(toBase), Make(make) {}
RecordType::~RecordType() = default;

const RecordType* FindRecord(std::string_view name) {
    auto found = Records().ByName.find(name);
    return found == Records().ByName.end() ? nullptr : found->second;
}

const RecordType* FindRecord(std::type_index native) {
    auto found = Records().ByNative.find(native);
    return found == Records().ByNative.end() ? nullptr : found->second;
}

bool AddRecord(std::string_view name, const RecordType& type) {
    const_cast<RecordType&>(type).Name = name;
    if (!Records().ByName.emplace(name, &type).second)
        throw std::logic_error("two records are called " + std::string(name));
    // A class registered under a second name can be found by both, but gets false here since its
    // C++ type is already entered.
    return Records().ByNative.emplace(type.Native, &type).second;
}

} // namespace reflect
