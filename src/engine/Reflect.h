#pragma once

#include "engine/ForEach.h"
#include "engine/OrderedMap.h"
#include "engine/Shared.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

/// A record names its fields once, an enumeration its values once. Reading, writing, comparison and the content check
/// all work on these descriptions, so no file format is ever written by hand.
///
///     struct GymSettings : Settings {
///         FIELDS(GymSettings, _requireAge, _price)
///         int _requireAge = 12;
///         Range _price{20, 50};
///     };
///     ENUM(HapticPattern, Selection, Success = 3)
namespace reflect {

enum class Kind { Bool, Int, Real, Text, Enum, Record, List, Map, Pointer, Optional };

/// Descriptions are constants of the program; none is ever destroyed through this base.
class Type {
public:
    const Kind What;

protected:
    constexpr explicit Type(Kind kind) : What(kind) {}
};
using TypeGetter = const Type& (*)();

struct BoolType : Type {
    constexpr BoolType() : Type(Kind::Bool) {}
};

/// Whole numbers and enumerations.
struct IntType : Type {
    constexpr IntType(Kind kind) : Type(kind) {}
    virtual std::int64_t Get(const void* place) const = 0;
    /// False when the number does not fit.
    virtual bool Set(void* place, std::int64_t number) const = 0;
};

struct RealType : Type {
    constexpr RealType(bool single) : Type(Kind::Real), Single(single) {}
    const bool Single;
};

/// Text, and small types with a text form of their own (pictures, colours, references by name).
struct TextType : Type {
    constexpr TextType() : Type(Kind::Text) {}
    virtual std::string Get(const void* place) const = 0;
    /// False when the text does not stand for a value.
    virtual bool Set(void* place, std::string_view text) const = 0;
};

class EnumTable {
public:
    /// `values` is the text between the braces of the enumeration.
    EnumTable(std::string_view name, std::string_view values);
    std::string_view Name;
    std::vector<std::pair<std::string, std::int64_t>> Values;
    const std::string* FindName(std::int64_t value) const;
    std::optional<std::int64_t> FindValue(std::string_view name) const;
};

struct EnumType : IntType {
    EnumType(const EnumTable& table) : IntType(Kind::Enum), Table(table) {}
    const EnumTable& Table;
};

struct Field {
    std::string_view Name;
    void* (*Place)(void* record);
    TypeGetter TypeOf;
};

struct RecordType : Type {
    using Cast = void* (*)(void* record);
    using Maker = std::shared_ptr<void> (*)();
    RecordType(const std::type_info& native, std::span<const Field> own, const RecordType* base, Cast toBase,
               Maker make);
    ~RecordType();

    const std::type_index Native;
    std::string Name; // set for registered types
    const std::span<const Field> Own;
    const RecordType* const Base;
    const Cast ToBase;
    const Maker Make; // none for abstract classes

    /// Visits the fields of the base first, then its own, in the order of their declaration.
    template<class Visit> void Each(void* record, Visit&& visit) const {
        if (Base) Base->Each(ToBase(record), visit);
        for (const Field& field : Own) visit(field, field.Place(record));
    }
    /// The address of the record as seen by one of its bases; none when `base` is none of them.
    void* As(const RecordType& base, void* record) const {
        for (const RecordType* type = this; type;
             record = type->Base ? type->ToBase(record) : record, type = type->Base)
            if (type == &base) return record;
        return nullptr;
    }
};

struct ListType : Type {
    constexpr ListType(TypeGetter element) : Type(Kind::List), Element(element) {}
    const TypeGetter Element;
    virtual std::size_t Count(const void* list) const = 0;
    virtual void* At(void* list, std::size_t place) const = 0;
    virtual void Clear(void* list) const = 0;
    virtual void* Append(void* list) const = 0;
    virtual void DropLast(void* list) const = 0;
};

struct MapType : Type {
    constexpr MapType(TypeGetter key, TypeGetter value) : Type(Kind::Map), Key(key), Value(value) {}
    const TypeGetter Key, Value;
    virtual void Each(const void* map, const std::function<void(const void* key, void* value)>& visit) const = 0;
    virtual void Clear(void* map) const = 0;
    /// Calls `fill` with a fresh key, then returns the value under it.
    virtual void* Insert(void* map, const std::function<void(void* key)>& fill) const = 0;
};

struct PointerType : Type {
    constexpr PointerType(TypeGetter element, bool polymorphic)
        : Type(Kind::Pointer), Element(element), Polymorphic(polymorphic) {}
    const TypeGetter Element;
    const bool Polymorphic;
    /// The object and its true type; the object is none for an empty pointer.
    virtual std::pair<void*, std::type_index> Get(const void* pointer) const = 0;
    virtual void Set(void* pointer, std::shared_ptr<void> owner, void* object) const = 0;
};

struct OptionalType : Type {
    constexpr OptionalType(TypeGetter element) : Type(Kind::Optional), Element(element) {}
    const TypeGetter Element;
    virtual void* Get(void* optional) const = 0; // none when empty
    virtual void* Fill(void* optional) const = 0;
    virtual void Clear(void* optional) const = 0;
};

/// The closed table of records that files may name in "$type". Anything else is refused.
const RecordType* FindRecord(std::string_view name);
const RecordType* FindRecord(std::type_index native);
bool AddRecord(std::string_view name, const RecordType& type);

template<class T> const Type& TypeOf();

// ---------------------------------------------------------------- how C++ types get their descriptions

template<class T>
concept HasFields = requires {
    typename T::FieldsOwner;
};
template<class T>
concept HasTextForm = requires(const T& value, std::string_view text) {
    { value.ToText() } -> std::convertible_to<std::string>;
    { T::FromText(text) } -> std::convertible_to<std::optional<T>>;
};
template<class T>
concept HasEnumTable = std::is_enum_v<T> && requires {
    EnumTableOf(static_cast<T*>(nullptr));
};

template<class Member> struct MemberOf;
template<class Class, class Value> struct MemberOf<Value Class::*> {
    using Owner = Class;
    using Type = Value;
};

template<auto Member> constexpr Field MakeField(std::string_view name) {
    using Traits = MemberOf<decltype(Member)>;
    return {name, [](void* record) -> void* { return &(static_cast<typename Traits::Owner*>(record)->*Member); },
            &TypeOf<typename Traits::Type>};
}

namespace detail {

template<class T, class Parent> struct Integral : Parent {
    using Parent::Parent;
    std::int64_t Get(const void* place) const override {
        return static_cast<std::int64_t>(*static_cast<const T*>(place));
    }
    bool Set(void* place, std::int64_t number) const override {
        *static_cast<T*>(place) = static_cast<T>(number);
        return static_cast<std::int64_t>(*static_cast<T*>(place)) == number;
    }
};

struct PlainInt : IntType {
    constexpr PlainInt() : IntType(Kind::Int) {}
};

template<class T> struct Textual : TextType {
    std::string Get(const void* place) const override {
        if constexpr (std::is_same_v<T, std::string>)
            return *static_cast<const T*>(place);
        else
            return static_cast<const T*>(place)->ToText();
    }
    bool Set(void* place, std::string_view text) const override {
        if constexpr (std::is_same_v<T, std::string>) {
            static_cast<T*>(place)->assign(text);
            return true;
        } else {
            std::optional<T> value = T::FromText(text);
            if (value) *static_cast<T*>(place) = std::move(*value);
            return value.has_value();
        }
    }
};

template<class List> struct Listed : ListType {
    constexpr Listed() : ListType(&TypeOf<typename List::value_type>) {}
    std::size_t Count(const void* list) const override { return static_cast<const List*>(list)->size(); }
    void* At(void* list, std::size_t place) const override { return &(*static_cast<List*>(list))[place]; }
    void Clear(void* list) const override { static_cast<List*>(list)->clear(); }
    void* Append(void* list) const override { return &static_cast<List*>(list)->emplace_back(); }
    void DropLast(void* list) const override { static_cast<List*>(list)->pop_back(); }
};

template<class Map, class K, class V> struct Mapped : MapType {
    static_assert(std::is_integral_v<K> || std::is_enum_v<K> || std::is_same_v<K, std::string> || HasTextForm<K>,
                  "only names and numbers can be keys of an object");
    constexpr Mapped() : MapType(&TypeOf<K>, &TypeOf<V>) {}
    void Each(const void* map, const std::function<void(const void*, void*)>& visit) const override {
        for (auto& [key, value] : *static_cast<Map*>(const_cast<void*>(map))) visit(&key, &value);
    }
    void Clear(void* map) const override { *static_cast<Map*>(map) = Map(); }
    void* Insert(void* map, const std::function<void(void*)>& fill) const override {
        K key{};
        fill(&key);
        return &(*static_cast<Map*>(map))[key];
    }
};

template<class T> struct Pointed : PointerType {
    constexpr Pointed() : PointerType(&TypeOf<T>, std::is_polymorphic_v<T>) {}
    std::pair<void*, std::type_index> Get(const void* pointer) const override {
        T* object = static_cast<const std::shared_ptr<T>*>(pointer)->get();
        if constexpr (std::is_polymorphic_v<T>)
            if (object) return {dynamic_cast<void*>(object), typeid(*object)};
        return {object, typeid(T)};
    }
    void Set(void* pointer, std::shared_ptr<void> owner, void* object) const override {
        *static_cast<std::shared_ptr<T>*>(pointer) = std::shared_ptr<T>(std::move(owner), static_cast<T*>(object));
    }
};

template<class T> struct Optioned : OptionalType {
    constexpr Optioned() : OptionalType(&TypeOf<T>) {}
    void* Get(void* optional) const override {
        auto& value = *static_cast<std::optional<T>*>(optional);
        return value ? &*value : nullptr;
    }
    void* Fill(void* optional) const override { return &static_cast<std::optional<T>*>(optional)->emplace(); }
    void Clear(void* optional) const override { static_cast<std::optional<T>*>(optional)->reset(); }
};

template<class T, class Base> void* ToBase(void* record) { return static_cast<Base*>(static_cast<T*>(record)); }

template<class T> constexpr RecordType::Maker MakerOf() {
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
        return &engine::MakeShared<T, void>;
    else
        return nullptr;
}

template<class T> const RecordType& Recorded() {
    using Owner = typename T::FieldsOwner;
    using Base = typename T::FieldsBase;
    if constexpr (!std::is_same_v<Owner, T>) { // names no fields of its own
        static const RecordType type(typeid(T), {}, &Recorded<Owner>(), &ToBase<T, Owner>, MakerOf<T>());
        return type;
    } else if constexpr (std::is_void_v<Base>) {
        static const RecordType type(typeid(T), T::Fields(), nullptr, nullptr, MakerOf<T>());
        return type;
    } else {
        static const RecordType type(typeid(T), T::Fields(), &Recorded<Base>(), &ToBase<T, Base>, MakerOf<T>());
        return type;
    }
}

template<class T> struct Describe;
template<class T> struct Describe<std::vector<T>> : Listed<std::vector<T>> {};
template<class T> struct Describe<std::deque<T>> : Listed<std::deque<T>> {};
template<class K, class V> struct Describe<std::map<K, V>> : Mapped<std::map<K, V>, K, V> {};
template<class K, class V> struct Describe<engine::OrderedMap<K, V>> : Mapped<engine::OrderedMap<K, V>, K, V> {};
template<class T> struct Describe<std::shared_ptr<T>> : Pointed<T> {};
template<class T> struct Describe<std::optional<T>> : Optioned<T> {};

} // namespace detail

template<class T> const Type& TypeOf() {
    if constexpr (std::is_same_v<T, bool>) {
        static const BoolType type;
        return type;
    } else if constexpr (std::is_integral_v<T>) {
        static const detail::Integral<T, detail::PlainInt> type;
        return type;
    } else if constexpr (std::is_floating_point_v<T>) {
        static const RealType type(std::is_same_v<T, float>);
        return type;
    } else if constexpr (HasEnumTable<T>) {
        static const detail::Integral<T, EnumType> type(EnumTableOf(static_cast<T*>(nullptr)));
        return type;
    } else if constexpr (std::is_same_v<T, std::string> || HasTextForm<T>) {
        static const detail::Textual<T> type;
        return type;
    } else if constexpr (HasFields<T>) {
        return detail::Recorded<T>();
    } else {
        static const detail::Describe<T> type;
        return type;
    }
}

/// The name of an enumeration's value; a number that has none is written as digits.
template<class E> std::string NameOf(E value) {
    const std::string* name = EnumTableOf(static_cast<E*>(nullptr)).FindName(static_cast<std::int64_t>(value));
    return name ? *name : std::to_string(static_cast<std::int64_t>(value));
}
template<class E> std::optional<E> ValueOf(std::string_view name) {
    auto value = EnumTableOf(static_cast<E*>(nullptr)).FindValue(name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}
/// All values of an enumeration in the order of their declaration.
template<class E> std::vector<E> ValuesOf() {
    std::vector<E> values;
    for (const auto& entry : EnumTableOf(static_cast<E*>(nullptr)).Values)
        values.push_back(static_cast<E>(entry.second));
    return values;
}

} // namespace reflect

// `Fields` is a template so that a record is described only where it is read or written.
#define REFLECT_FIELD(member) ::reflect::MakeField<&Owner::member>(#member),
#define REFLECT_FIELDS(Self, Parent, ...)                                                                              \
public:                                                                                                                \
    using FieldsOwner = Self;                                                                                          \
    using FieldsBase = Parent;                                                                                         \
    template<class Owner = Self> static std::span<const ::reflect::Field> Fields() {                                   \
        static constexpr ::reflect::Field fields[]{FOR_EACH(REFLECT_FIELD, __VA_ARGS__){}}; /* no array is empty */    \
        return {fields, std::size(fields) - 1};                                                                        \
    }

/// First line of a record: names its fields. Members that follow are public until the class says otherwise.
#define FIELDS(Self, ...) REFLECT_FIELDS(Self, void, __VA_ARGS__)
/// The same for a record whose base has fields too; those come first.
#define FIELDS_OF(Self, Parent, ...) REFLECT_FIELDS(Self, Parent, __VA_ARGS__)

/// An enumeration that knows the names of its values. Numbers go into saves, names into keys and settings.
#define ENUM(Name, ...)                                                                                                \
    enum class Name : std::int32_t { __VA_ARGS__ };                                                                    \
    [[maybe_unused]] inline const ::reflect::EnumTable& EnumTableOf(Name*) {                                           \
        static const ::reflect::EnumTable table(#Name, #__VA_ARGS__);                                                  \
        return table;                                                                                                  \
    }
/// The same inside a class.
#define NESTED_ENUM(Name, ...)                                                                                         \
    enum class Name : std::int32_t { __VA_ARGS__ };                                                                    \
    [[maybe_unused]] friend const ::reflect::EnumTable& EnumTableOf(Name*) {                                           \
        static const ::reflect::EnumTable table(#Name, #__VA_ARGS__);                                                  \
        return table;                                                                                                  \
    }

#define REFLECT_JOIN_(a, b) a##b
#define REFLECT_JOIN(a, b) REFLECT_JOIN_(a, b)
/// Lets files name this class in "$type". Stands in a source file.
#define REGISTER_TYPE(Class) REGISTER_TYPE_AS(Class, #Class)
#define REGISTER_TYPE_AS(Class, Name)                                                                                  \
    [[maybe_unused]] static const bool REFLECT_JOIN(registeredType_, __COUNTER__) =                                    \
        ::reflect::AddRecord(Name, ::reflect::detail::Recorded<Class>())
