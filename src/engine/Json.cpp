/*
 * Converts between JSON text and objects that are described by reflection. For reading, Parse lets
 * the parser drive Builder, which makes a tree of values that know their lines; ReadInto then has
 * Reader walk this tree and the type description side by side. Writing needs no tree: Writer
 * follows the description and appends to one string. The Form sets the dialect: Authored refuses
 * unknown fields and writes enums by name, Tagged adds to lists and maps without emptying them,
 * and Plain ignores case in field names.
 */
#include "engine/Json.h"

#include "engine/Log.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <nlohmann/json.hpp>

namespace json {

namespace {

// Folds only A to Z, so the bytes of other letters must match exactly. Texts of different length
// are unequal, as both ends are given.
bool SameIgnoringCase(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

/// Feeds the parser and counts the lines it has passed.
struct CountingIterator {
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;
    const char* At;
    // A pointer, because the parser takes its iterators by value: the copies must all count into
    // the one Line of the Builder.
    int* Line;
    const char& operator*() const { return *At; }
    CountingIterator& operator++() {
        *Line += *At++ == '\n';
        return *this;
    }
    bool operator==(const CountingIterator& other) const { return At == other.At; }
    bool operator!=(const CountingIterator& other) const { return At != other.At; }
};

/// Builds the value tree. Depth is bounded, since texts also come from outside.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit Builder(std::string_view source) : _source(source) {}
    Value Root;
    int Line = 1;

    bool null() override { return Add(Value::Kind::Null), true; }
    // Add makes the node, the assignment fills it, and the comma makes the handler return true
    // whatever the value is. A plain return of the value would stop the parser at the first false.
    bool boolean(bool value) override { return Add(Value::Kind::Bool).Bool = value, true; }
    bool number_integer(number_integer_t value) override { return Add(Value::Kind::Int).Int = value, true; }
    // The parser reports whole numbers without a minus here and those with one above. The tree has
    // one signed kind for both.
    bool number_unsigned(number_unsigned_t value) override {
        return Add(Value::Kind::Int).Int = static_cast<std::int64_t>(value), true;
    }
    bool number_float(number_float_t value, const string_t&) override {
        return Add(Value::Kind::Real).Real = value, true;
    }
    bool string(string_t& value) override { return Add(Value::Kind::Text).Text = std::move(value), true; }
    // JSON text has no binary values, so this is here only because the interface demands it.
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Value::Kind::Object); }
    // The name goes in first and the value's Add then appends the item, so Names and Items share
    // their indexes. A repeated key is kept twice, and Find returns the first.
    bool key(string_t& name) override { return _open.back()->Names.push_back(std::move(name)), true; }
    bool end_object() override { return _open.pop_back(), true; }
    bool start_array(std::size_t) override { return Open(Value::Kind::List); }
    bool end_array() override { return _open.pop_back(), true; }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& failure) override {
        std::string_view what = failure.what();
        // Cuts off the parser's own prefix with its position, as the source and the line are put
        // in front here.
        if (auto detail = what.find("while parsing"); detail != what.npos) what = what.substr(detail);
        throw Error(_source + ":" + std::to_string(Line) + ": broken JSON " + std::string(what));
    }

private:
    Value& Add(Value::Kind kind) {
        // The first value becomes the root; later ones go into the innermost container that is
        // still open.
        Value& made = _open.empty() ? Root : _open.back()->Items.emplace_back();
        made.What = kind;
        made.Line = Line;
        return made;
    }
    bool Open(Value::Kind kind) {
        // 201 levels pass and the 202nd throws. Reader calls itself for each level, so without a
        // bound a deeply nested text could use up the stack.
        if (_open.size() > 200) throw Error(_source + ":" + std::to_string(Line) + ": nested too deeply");
        _open.push_back(&Add(kind));
        return true;
    }
    std::string _source;
    // The containers still open, outermost first. Only the last one gets new items, so the items
    // of those around it don't move and the pointers stay valid until they are popped.
    std::vector<Value*> _open;
};

// Gives valid UTF-8 whatever bytes come in: ASCII is copied or escaped, and a longer sequence is
// copied only after its length, its following bytes and its range have been checked.
void WriteText(std::string& out, std::string_view text) {
    auto isPlain = [](unsigned char c) { return c >= 0x20 && c < 0x80 && c != '"' && c != '\\'; };
    out += '"';
    for (std::size_t i = 0; i < text.size();) {
        unsigned char c = static_cast<unsigned char>(text[i]);
        if (isPlain(c)) {
            // Appends a whole run of plain characters at once, as most texts need no escapes at
            // all or few.
            const std::size_t from = i;
            while (i < text.size() && isPlain(static_cast<unsigned char>(text[i]))) ++i;
            out.append(text.data() + from, i - from);
            continue;
        }
        if (c < 0x80) {
            ++i;
            switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            default:
                char code[8];
                std::snprintf(code, sizeof code, "\\u%04x", c);
                out += code;
            }
            continue;
        }
        // One bad byte must not make a whole file unreadable, so it becomes the replacement character.
        std::size_t length = c >= 0xF0 && c < 0xF5 ? 4 : c >= 0xE0 ? 3 : c >= 0xC2 ? 2 : 0;
        // Bytes from 0x80 to 0xC1 can't begin a sequence and got length 0. Those from 0xF5 on got
        // length 3 from the test for 0xE0, so they need their own test here. The last condition
        // stops a sequence that the end of the text cuts off from being read beyond it.
        bool good = length && c < 0xF5 && i + length <= text.size();
        for (std::size_t k = 1; good && k < length; ++k)
            good = (static_cast<unsigned char>(text[i + k]) & 0xC0) == 0x80;
        if (good && length == 3) {
            unsigned char second = static_cast<unsigned char>(text[i + 1]);
            // Refuses overlong forms, such as E0 80 80, and surrogates, such as ED A0 80 for
            // U+D800.
            good = !(c == 0xE0 && second < 0xA0) && !(c == 0xED && second >= 0xA0);
        } else if (good && length == 4) {
            unsigned char second = static_cast<unsigned char>(text[i + 1]);
            // F0 followed by less than 90 would be overlong, and F4 followed by 90 or more lies
            // above U+10FFFF.
            good = !(c == 0xF0 && second < 0x90) && !(c == 0xF4 && second >= 0x90);
        }
        out += good ? text.substr(i, length) : std::string_view("\xEF\xBF\xBD");
        // Skips just the one bad byte, so what follows is looked at afresh: C3 41 gives the
        // replacement character and then A.
        i += good ? length : 1;
    }
    out += '"';
}

template<class Number> void WriteNumber(std::string& out, Number number) {
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(number)) {
            // JSON has no form for NaN or infinity, and to_chars would write words that no JSON
            // parser accepts.
            engine::LogError("a number that is not finite was written as 0");
            number = 0;
        }
    char digits[64];
    // Writes the shortest digits that read back as the same number, whatever the locale.
    out.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

class Writer {
public:
    // Any other form is written on one line without spaces.
    explicit Writer(Form form) : _form(form), _indented(form == Form::Tagged || form == Form::Authored) {}
    std::string Out;

    // The casts below are unchecked, so `place` must point to an object of just the type that
    // `type` describes.
    void Write(const reflect::Type& type, const void* place) {
        using namespace reflect;
        switch (type.What) {
        case Kind::Bool:
            Out += *static_cast<const bool*>(place) ? "true" : "false";
            break;
        case Kind::Int:
            WriteNumber(Out, static_cast<const IntType&>(type).Get(place));
            break;
        case Kind::Real:
            // A float must not be widened first: 0.1f would then come out as 0.10000000149011612.
            if (static_cast<const RealType&>(type).Single)
                WriteNumber(Out, *static_cast<const float*>(place));
            else
                WriteNumber(Out, *static_cast<const double*>(place));
            break;
        case Kind::Text:
            if (&type == &TypeOf<std::string>())
                WriteText(Out, *static_cast<const std::string*>(place)); // most texts: no copy
            else
                WriteText(Out, static_cast<const TextType&>(type).Get(place));
            break;
        case Kind::Enum:
            WriteEnum(static_cast<const EnumType&>(type), place);
            break;
        case Kind::Record:
            // Each hands out writable places because Reader uses it too, hence the cast; nothing
            // is changed here. The empty tag leaves out "$type".
            WriteRecord(static_cast<const RecordType&>(type), const_cast<void*>(place), {});
            break;
        case Kind::List: {
            auto& list = static_cast<const ListType&>(type);
            Open('[');
            for (std::size_t i = 0, count = list.Count(place); i < count; ++i) {
                Next();
                Write(list.Element(), list.At(const_cast<void*>(place), i));
            }
            Close(']');
            break;
        }
        case Kind::Map:
            WriteMap(static_cast<const MapType&>(type), place);
            break;
        case Kind::Pointer: {
            auto& pointer = static_cast<const PointerType&>(type);
            auto [object, native] = pointer.Get(place);
            if (!object) {
                Out += "null";
            } else if (!pointer.Polymorphic) {
                Write(pointer.Element(), object);
            } else if (const RecordType* known = FindRecord(native)) {
                // The name goes out as "$type", by which ReadPointer finds the class again.
                WriteRecord(*known, object, known->Name);
            } else {
                // Stops the writing, since ReadPointer would have no name from which to make the
                // object again.
                throw std::logic_error(std::string("a class that files may not name was written: ") + native.name());
            }
            break;
        }
        case Kind::Optional: {
            auto& optional = static_cast<const OptionalType&>(type);
            if (void* value = optional.Get(const_cast<void*>(place)))
                Write(optional.Element(), value);
            else
                Out += "null";
            break;
        }
        }
    }

private:
    void WriteEnum(const reflect::EnumType& type, const void* place) {
        // A value without a name is written as its number even in Authored. Reader takes both, in
        // each form.
        const std::string* name = _form == Form::Authored ? type.Table.FindName(type.Get(place)) : nullptr;
        if (name)
            WriteText(Out, *name);
        else
            WriteNumber(Out, type.Get(place));
    }

    void WriteRecord(const reflect::RecordType& type, void* record, std::string_view tag) {
        Open('{');
        if (!tag.empty()) {
            Next();
            Out += _indented ? "\"$type\": " : "\"$type\":";
            WriteText(Out, tag);
        }
        type.Each(record, [&](const reflect::Field& field, void* place) {
            Next();
            Out += '"';
            // Not escaped, since field names come from the type description and not from data.
            Out += field.Name;
            Out += _indented ? "\": " : "\":";
            Write(field.TypeOf(), place);
        });
        Close('}');
    }

    void WriteMap(const reflect::MapType& type, const void* map) {
        using namespace reflect;
        const Type& key = type.Key();
        Open('{');
        type.Each(map, [&](const void* keyPlace, void* value) {
            Next();
            // JSON allows only texts as keys, so the number 7 becomes "7". Enum keys go by name in
            // each form, unlike enum values in WriteEnum.
            if (key.What == Kind::Text) {
                WriteText(Out, static_cast<const TextType&>(key).Get(keyPlace));
            } else {
                std::int64_t number = static_cast<const IntType&>(key).Get(keyPlace);
                const std::string* name =
                    key.What == Kind::Enum ? static_cast<const EnumType&>(key).Table.FindName(number) : nullptr;
                WriteText(Out, name ? *name : std::to_string(number));
            }
            Out += _indented ? ": " : ":";
            Write(type.Value(), value);
        });
        Close('}');
    }

    void Open(char bracket) {
        Out += bracket;
        ++_depth;
        _first = true;
    }
    void Next() {
        if (!_first) Out += ',';
        _first = false;
        Indent();
    }
    void Close(char bracket) {
        --_depth;
        // An empty container gets no line break, so it stays [] or {}.
        if (!_first) Indent();
        // One flag serves all depths. The container just closed was itself an entry of the one
        // around it, so the next entry there needs a comma: in [[],3] this line brings the one
        // before the 3.
        _first = false;
        Out += bracket;
    }
    void Indent() {
        if (_indented) {
            Out += '\n';
            Out.append(static_cast<std::size_t>(_depth) * 2, ' ');
        }
    }

    Form _form;
    bool _indented;
    int _depth = 0;
    bool _first = true;
};

class Reader {
public:
    Reader(Form form, std::string_view source) : _form(form), _source(source) {}

    // Fills `place` from the value, as the type description demands. A mismatch throws at once,
    // and the object then keeps what was read up to that point.
    void Read(const Value& value, const reflect::Type& type, void* place) {
        using namespace reflect;
        using K = Value::Kind;
        switch (type.What) {
        case Kind::Bool:
            Require(value, value.What == K::Bool, "true or false");
            *static_cast<bool*>(place) = value.Bool;
            break;
        case Kind::Enum:
            // A text must be one of the enum's names. Anything else falls through and is read as a
            // whole number.
            if (value.What == K::Text) {
                auto number = static_cast<const EnumType&>(type).Table.FindValue(value.Text);
                Require(value, number.has_value(),
                        "a value of " + std::string(static_cast<const EnumType&>(type).Table.Name));
                static_cast<const EnumType&>(type).Set(place, *number);
                break;
            }
            [[fallthrough]];
        case Kind::Int: {
            std::int64_t number = value.Int;
            // Accepts whole numbers written as fractions, such as 3.0 or 1e3, while 2.5 is
            // refused. The bound lies a little below 2^63, about 9.22e18, from where on the cast
            // to 64 bits would be undefined.
            if (value.What == K::Real && std::abs(value.Real) < 9e18 && std::trunc(value.Real) == value.Real)
                number = static_cast<std::int64_t>(value.Real);
            else
                Require(value, value.What == K::Int, "a whole number");
            // Set tells whether the number fits the field, so one that is too large is an error.
            Require(value, static_cast<const IntType&>(type).Set(place, number), "a number in range");
            break;
        }
        case Kind::Real: {
            Require(value, value.What == K::Real || value.What == K::Int, "a number");
            double number = value.What == K::Int ? static_cast<double>(value.Int) : value.Real;
            if (static_cast<const RealType&>(type).Single)
                *static_cast<float*>(place) = static_cast<float>(number);
            else
                *static_cast<double*>(place) = number;
            break;
        }
        case Kind::Text:
            // Null counts as an empty text, as Builder leaves Text unfilled for it.
            Require(value, value.What == K::Text || value.IsNull(), "a text");
            Require(value, static_cast<const TextType&>(type).Set(place, value.Text), "a known form of text");
            break;
        case Kind::Record:
            ReadRecord(value, static_cast<const RecordType&>(type), place);
            break;
        case Kind::List:
            ReadList(value, static_cast<const ListType&>(type), place);
            break;
        case Kind::Map:
            ReadMap(value, static_cast<const MapType&>(type), place);
            break;
        case Kind::Pointer:
            ReadPointer(value, static_cast<const PointerType&>(type), place);
            break;
        case Kind::Optional: {
            auto& optional = static_cast<const OptionalType&>(type);
            if (value.IsNull())
                optional.Clear(place);
            else
                Read(value, optional.Element(), optional.Fill(place));
            break;
        }
        }
    }

private:
    [[noreturn]] void Fail(const Value& value, const std::string& what) const {
        std::string path;
        // Steps are joined with dots, except that list steps bring their own bracket: "people",
        // "[2]" and "name" give people[2].name.
        for (const std::string& step : _path) path += (path.empty() || step[0] == '[' ? "" : ".") + step;
        throw Error(_source + ":" + std::to_string(value.Line) + ": " + (path.empty() ? "" : path + ": ") + what);
    }
    void Require(const Value& value, bool holds, const std::string& expected) const {
        if (!holds)
            Fail(value,
                 "expected " + expected + (value.What == Value::Kind::Text ? ", not \"" + value.Text + "\"" : ""));
    }
    // Keeps the path up to date for Fail. A throw leaves the step in place, which doesn't matter:
    // the message is built by then, and the Reader goes away with ReadInto.
    template<class Work> void Within(std::string step, Work&& work) {
        _path.push_back(std::move(step));
        work();
        _path.pop_back();
    }

    void ReadRecord(const Value& value, const reflect::RecordType& type, void* record) {
        // Authored files may give a record as a list in the order of its fields: [1, 2] fills the
        // first two, and the rest keep their values.
        if (_form == Form::Authored && value.What == Value::Kind::List) {
            std::size_t next = 0;
            type.Each(record, [&](const reflect::Field& field, void* place) {
                if (next < value.Items.size())
                    Within(std::string(field.Name), [&] { Read(value.Items[next], field.TypeOf(), place); });
                // Counts on past the end of the list, so that `next` ends up as the number of
                // fields, against which a list that is too long is measured.
                ++next;
            });
            Require(value, value.Items.size() <= next, "at most " + std::to_string(next) + " entries");
            return;
        }
        // Outside Authored, null leaves the record as it was.
        if (value.IsNull() && _form != Form::Authored) return;
        Require(value, value.What == Value::Kind::Object, "an object");
        std::size_t used = 0;
        type.Each(record, [&](const reflect::Field& field, void* place) {
            // Goes by fields and not by members, so a field that the text leaves out keeps the
            // value it had.
            if (const Value* member = value.Find(field.Name, _form == Form::Plain)) {
                ++used;
                Within(std::string(field.Name), [&] { Read(*member, field.TypeOf(), place); });
            }
        });
        // Fewer matches than names means that some member met no field. Only then are the names
        // compared one by one.
        if (_form == Form::Authored && used < value.Names.size()) RefuseUnknown(value, type, record);
    }

    // May also return without an error, since "$type", "$comment" and repeated names make the
    // count fall short as well.
    void RefuseUnknown(const Value& value, const reflect::RecordType& type, void* record) {
        for (std::size_t i = 0; i < value.Names.size(); ++i) {
            bool known = value.Names[i] == "$type" || value.Names[i] == "$comment";
            type.Each(record, [&](const reflect::Field& field, void*) { known |= field.Name == value.Names[i]; });
            if (!known) Fail(value.Items[i], "unknown field \"" + value.Names[i] + "\"");
        }
    }

    void ReadList(const Value& value, const reflect::ListType& type, void* list) {
        // With Tagged, new entries go behind those already there. This also decides what null
        // does: it empties the list in the other forms and changes nothing in Tagged.
        if (_form != Form::Tagged) type.Clear(list);
        if (value.IsNull()) return;
        Require(value, value.What == Value::Kind::List, "a list");
        for (std::size_t i = 0; i < value.Items.size(); ++i)
            Within("[" + std::to_string(i) + "]", [&] { Read(value.Items[i], type.Element(), type.Append(list)); });
    }

    void ReadMap(const Value& value, const reflect::MapType& type, void* map) {
        if (_form != Form::Tagged) type.Clear(map);
        if (value.IsNull()) return;
        Require(value, value.What == Value::Kind::Object, "an object");
        for (std::size_t i = 0; i < value.Names.size(); ++i) {
            const std::string& name = value.Names[i];
            // Lets a map carry a remark in any form without it becoming an entry.
            if (name == "$comment") continue;
            Within(name, [&] {
                // The key is read inside Insert, because the entry must have its key before there
                // is a place for the value.
                void* place = type.Insert(map, [&](void* key) { ReadKey(value.Items[i], name, type.Key(), key); });
                Read(value.Items[i], type.Value(), place);
            });
        }
    }

    void ReadKey(const Value& at, const std::string& name, const reflect::Type& type, void* key) {
        Value text;
        text.Line = at.Line;
        std::int64_t number = 0;
        auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
        // A number counts only if it takes up the whole name: for an Int key "12" is read as 12,
        // while "12a" stays a text and is refused. A Text key keeps "12" as a text.
        if (type.What != reflect::Kind::Text && error == std::errc() && end == name.data() + name.size()) {
            text.What = Value::Kind::Int;
            text.Int = number;
        } else {
            text.What = Value::Kind::Text;
            text.Text = name;
        }
        // Goes through Read, so keys meet the same checks for names and ranges as values do.
        Read(text, type, key);
    }

    void ReadPointer(const Value& value, const reflect::PointerType& type, void* pointer) {
        if (value.IsNull()) {
            type.Set(pointer, nullptr, nullptr);
            return;
        }
        const reflect::Type& element = type.Element();
        if (element.What != reflect::Kind::Record) Fail(value, "a pointer to this type can't be read");
        const auto* base = static_cast<const reflect::RecordType*>(&element);
        const reflect::RecordType* wanted = base;
        // The tag is heeded only for polymorphic pointers. Otherwise, or without a tag, the
        // declared class itself is made.
        if (const Value* tag = value.Find("$type"); tag && type.Polymorphic) {
            wanted = reflect::FindRecord(tag->Text);
            if (!wanted || !wanted->Make) Fail(*tag, "unknown type \"" + tag->Text + "\"");
        }
        if (!wanted->Make) Fail(value, "the object must name its \"$type\"");
        std::shared_ptr<void> made = wanted->Make();
        // The object is held as void, so the compiler can't convert its address to that of the
        // base; As does it, and null means that the named class doesn't fit this pointer.
        void* asBase = wanted->As(*base, made.get());
        if (!asBase) Fail(value, "\"" + wanted->Name + "\" does not belong here");
        // Reads with the description of the class that was made, so its own fields are filled too.
        // The pointer is set last and keeps its old object if reading throws.
        ReadRecord(value, *wanted, made.get());
        type.Set(pointer, std::move(made), asBase);
    }

    Form _form;
    std::string _source;
    std::vector<std::string> _path;
};

} // namespace

// An exact match wins even if a name that differs only in case stands before it.
Value* Value::Find(std::string_view name, bool ignoreCase) {
    for (std::size_t i = 0; i < Names.size(); ++i)
        if (Names[i] == name) return &Items[i];
    if (ignoreCase)
        for (std::size_t i = 0; i < Names.size(); ++i)
            if (SameIgnoringCase(Names[i], name)) return &Items[i];
    return nullptr;
}

Value& Value::Member(std::string_view name) {
    if (Value* found = Find(name)) return *found;
    // Whatever the value was before, it is an object from here on. Name and item are added
    // together to keep their indexes equal.
    What = Kind::Object;
    Names.emplace_back(name);
    return Items.emplace_back();
}

Value Parse(std::string_view text, std::string_view source) {
    Builder builder{source};
    // The result can be ignored: parse_error throws, and the handlers that JSON text can reach
    // return true.
    nlohmann::json::sax_parse(CountingIterator{text.data(), &builder.Line},
                              CountingIterator{text.data() + text.size(), &builder.Line}, &builder);
    return std::move(builder.Root);
}

std::string WriteAs(const reflect::Type& type, const void* object, Form form) {
    Writer writer(form);
    writer.Write(type, object);
    return std::move(writer.Out);
}

// `source` serves only to name the origin in error messages, together with the line that each
// value remembers.
void ReadInto(const Value& value, const reflect::Type& type, void* object, Form form, std::string_view source) {
    Reader(form, source).Read(value, type, object);
}

} // namespace json
