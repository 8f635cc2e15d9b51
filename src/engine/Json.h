#pragma once

#include "engine/Reflect.h"

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace json {

/// Tells what is wrong, in which file and line, and at which field.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A parsed text, for the few places that work on JSON itself (merging configurations, checking content).
struct Value {
    enum class Kind { Null, Bool, Int, Real, Text, List, Object };

    Kind What = Kind::Null;
    bool Bool = false;
    std::int64_t Int = 0;
    double Real = 0;
    std::string Text;
    std::vector<Value> Items;       // of a list or an object
    std::vector<std::string> Names; // of an object, beside Items
    int Line = 0;

    Value* Find(std::string_view name, bool ignoreCase = false);
    const Value* Find(std::string_view name, bool ignoreCase = false) const {
        return const_cast<Value*>(this)->Find(name, ignoreCase);
    }
    /// The member of an object, added when it is not there.
    Value& Member(std::string_view name);
    bool IsNull() const { return What == Kind::Null; }
};

/// `source` is the name of the file in error messages.
Value Parse(std::string_view text, std::string_view source = "text");

/// How a record stands in a text. All forms keep the order of declaration, give exact numbers, and mark objects behind
/// pointers to a base with their "$type". An absent field keeps its value.
enum class Form {
    Saved,    ///< enumerations as numbers; lists are replaced
    Tagged,   ///< as saved, indented; reading appends to lists that hold something
    Plain,    ///< names match ignoring case; unknown fields are passed over
    Authored, ///< our own content: enumerations by name, a record may be a list of its fields, unknown fields are
              ///< errors
};

std::string WriteAs(const reflect::Type& type, const void* object, Form form);
void ReadInto(const Value& value, const reflect::Type& type, void* object, Form form, std::string_view source);

template<class T> std::string Write(const T& object, Form form = Form::Saved) {
    return WriteAs(reflect::TypeOf<T>(), &object, form);
}
template<class T>
void Read(std::string_view text, T& object, Form form = Form::Saved, std::string_view source = "text") {
    ReadInto(Parse(text, source), reflect::TypeOf<T>(), &object, form, source);
}
template<class T> T Read(std::string_view text, Form form = Form::Saved, std::string_view source = "text") {
    T object{};
    Read(text, object, form, source);
    return object;
}
/// Equal when all fields are.
template<class T> bool Equal(const T& a, const T& b) { return Write(a) == Write(b); }

} // namespace json
