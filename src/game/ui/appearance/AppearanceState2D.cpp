/*
 * Keeps a person's drawn look: the age stage, the set worn now and the sets prepared for other
 * stages. The current set is replaced only through SetCurrentSet, which caches the text and
 * attaches the listener. When the stage changes, a prepared set is put on if there is one,
 * otherwise the generator makes new features. Stored text passes through QuoteBareNames and
 * json::Parse to ReadSet, which skips entries it doesn't know.
 */
#include "game/ui/appearance/AppearanceState2D.h"

#include "engine/Json.h"
#include "game/ui/appearance/Appearance2DGenerator.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

/// Looks are stored with bare numbers as names; with quotes around them the text is JSON.
std::string QuoteBareNames(std::string_view text) {
    // For example, {1:{"R":1}} becomes {"1":{"R":1}}: the first 1 follows a brace and precedes a
    // colon, the last one follows a colon and is copied as it is.
    std::string out;
    out.reserve(text.size() + 32);
    char before = 0; // the last character that is no blank
    for (std::size_t i = 0; i < text.size();) {
        char c = text[i];
        // Quoted text is copied whole, so that digits, commas and braces inside it are not taken
        // for structure.
        if (c == '"') {
            std::size_t end = i + 1;
            while (end < text.size() && text[end] != '"') end += text[end] == '\\' ? 2 : 1;
            // An unclosed string, or a backslash as the last character, would put `end` past the
            // text; the bound stops it there.
            end = std::min(end + 1, text.size());
            out += text.substr(i, end - i);
            i = end;
            before = '"';
        } else if (c >= '0' && c <= '9' && (before == '{' || before == ',')) {
            // Digits that run to the end of the text give npos here. The next search then finds
            // nothing either, and substr cuts the length to what is left.
            std::size_t end = text.find_first_not_of("0123456789", i);
            std::size_t next = text.find_first_not_of(" \t\r\n", end);
            // A comma also stands before plain list items; in [1,2] no colon follows the 2, so it
            // stays a number.
            bool name = next != text.npos && text[next] == ':';
            std::string_view digits = text.substr(i, end - i);
            out += name ? '"' + std::string(digits) + '"' : std::string(digits);
            // Not `i = end`, since `end` may be npos.
            i += digits.size();
            before = '0';
        } else {
            if (c != ' ' && c != '\t' && c != '\r' && c != '\n') before = c;
            out += c;
            ++i;
        }
    }
    return out;
}

/// Looks also come from outside: what this game doesn't know is passed over.
template<class E> std::optional<E> KnownNumber(std::int64_t number) {
    // Compared in 64 bits: 4294967297 matches nothing, whereas cut to 32 bits it would turn into
    // 1.
    for (E value : reflect::ValuesOf<E>())
        if (static_cast<std::int64_t>(value) == number) return value;
    return std::nullopt;
}
// The whole name must be a number: "12x", an empty name and one too large for 64 bits give
// nothing.
template<class E> std::optional<E> KnownName(const std::string& name) {
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    return error == std::errc() && end == name.data() + name.size() ? KnownNumber<E>(number) : std::nullopt;
}

// A missing channel counts as 0, alpha included. Whole numbers have to be accepted, because
// Serialize writes a channel of 1.0 as plain 1.
float Channel(const json::Value& color, std::string_view name) {
    const json::Value* value = color.Find(name);
    if (!value) return 0;
    double number = value->What == json::Value::Kind::Int ? static_cast<double>(value->Int) : value->Real;
    return static_cast<float>(std::clamp(number, 0.0, 1.0));
}

AppearanceSet ReadSet(const json::Value& text) {
    AppearanceSet set;
    if (const json::Value* parts = text.Find("_appearanceParts"))
        for (std::size_t i = 0; i < parts->Names.size(); ++i) {
            const json::Value& index = parts->Items[i];
            auto type = KnownName<AppearancePartType>(parts->Names[i]);
            // The range is checked before the cast, so that a huge number can't wrap round into a
            // plausible index.
            if (type && index.What == json::Value::Kind::Int && index.Int >= 0 && index.Int <= 1'000'000)
                set.SetAppearancePartSilent(*type, static_cast<int>(index.Int));
        }
    if (const json::Value* colors = text.Find("_currentColors"))
        for (std::size_t i = 0; i < colors->Names.size(); ++i)
            if (auto type = KnownName<ColorGroupType>(colors->Names[i])) {
                const json::Value& c = colors->Items[i];
                set.SetColorSilent(*type, {Channel(c, "R"), Channel(c, "G"), Channel(c, "B"), Channel(c, "A")});
            }
    return set;
}

} // namespace

AppearanceState2D::AppearanceState2D(AgeStage ageStage, bool disableSerialization)
    : _currentAgeStage(ageStage), _disableSerialization(disableSerialization) {
    // Even an empty state needs its listener, so it goes the same way as later sets.
    SetCurrentSet(AppearanceSet());
}

// Does not raise AppearanceChanged; a caller who wants others to hear of it does that itself, as
// ApplyAgeRelatedChanges does.
void AppearanceState2D::SetCurrentSet(const AppearanceSet& set) {
    _currentSet = set;
    // Assigning a set raises no event, so the text has to be cached by hand.
    CacheAppearanceData();
    // The listener points to this very state. Copies of a set leave it behind, which is why Clone
    // has to go through SetCurrentSet of the new state.
    _currentSet.StateChanged = [this] {
        if (AppearanceChanged) AppearanceChanged();
        if (!_disableSerialization) CacheAppearanceData();
    };
}

void AppearanceState2D::ApplyAgeRelatedChanges(const AppearanceOwner& person, int age) {
    AgeStage stage = AppearanceStageOf(age);
    if (stage == _currentAgeStage) return;
    const AppearanceSet* predefined = _predefinedAppearanceSets.Find(stage);
    // Worked out while the old set is still in place, because Regenerated reads the colours, and
    // for prisoners the tattoo and scar, from it. A prepared set is copied and stays in the map.
    AppearanceSet next = predefined ? *predefined : Regenerated(person, age);
    // The stage is part of the serialized text, so it is set before SetCurrentSet caches that text
    // and before listeners are told.
    _currentAgeStage = stage;
    SetCurrentSet(next);
    if (AppearanceChanged) AppearanceChanged();
}

/// New features, the old colours. Prisoners also keep what is under their skin.
AppearanceSet AppearanceState2D::Regenerated(const AppearanceOwner& person, int age) const {
    // The cast holds because AppearanceStateCreator makes drawn states under the same condition,
    // ShowsHeads() being false, under which AppearanceGenerator() returns the drawn generator.
    auto& generator = static_cast<Appearance2DGenerator&>(AppearanceGenerator());
    AppearanceSet next;
    if (person.InPrison) {
        next =
            generator
                .GeneratePrisonerAppearance(age, person.Gender, person.Race, {}, AppearanceGenerationOption::Default())
                ->CurrentSet();
        for (auto [part, color] : {std::pair(AppearancePartType::Tattoo, ColorGroupType::Tattoo),
                                   {AppearancePartType::Scar, ColorGroupType::Scar}})
            if (auto index = _currentSet.TryGetAppearancePart(part)) {
                // Replaces whatever the generator chose. If the person has no such part now, a
                // generated one stays.
                next.SetAppearancePartSilent(part, *index);
                if (auto old = _currentSet.TryGetColor(color)) next.SetColorSilent(color, *old);
            }
    } else {
        next = generator.Random(age, person.Gender, person.Race, {}, AppearanceGenerationOption::Default(), true)
                   ->CurrentSet();
    }
    using enum ColorGroupType;
    // Comes last, to overwrite the generated colours of these five groups. Other groups, and any
    // that the old set lacks, keep what the generator gave.
    for (const auto& [type, color] : _currentSet.Colors())
        if (type == Skin || type == Hair || type == Eyes || type == Lips || type == Beard)
            next.SetColorSilent(type, color);
    return next;
}

bool AppearanceState2D::HasSameAppearanceParts(const IAppearanceState& appearanceState) const {
    // A look of the other kind makes this cast throw std::bad_cast. Stages are compared as well,
    // since a set describes a look for one stage only.
    const auto& other = dynamic_cast<const AppearanceState2D&>(appearanceState);
    return _currentAgeStage == other._currentAgeStage && _currentSet.HasSameAppearanceParts(other._currentSet);
}

void AppearanceState2D::SetPredefinedAppearance(int age, std::shared_ptr<IAppearanceState> appearanceState) {
    // Files the set under the stage of `age`; the stage recorded in the given state is not looked
    // at. The pointer must not be null, and a modelled look throws std::bad_cast.
    SetPredefinedAppearance(AppearanceStageOf(age), dynamic_cast<AppearanceState2D&>(*appearanceState)._currentSet);
}

void AppearanceState2D::MigrateAppearance(const AppearanceOwner& person,
                                          const Save::AppearanceStateSave* appearanceState,
                                          const Save::AppearanceStateSave* accessoryState,
                                          const Save::AppearanceStateSave* overrideAppearance) {
    AppearanceSet current;
    current.Migrate(person.Race, appearanceState, accessoryState);
    // Happens even when both records are null, which leaves an empty set.
    SetCurrentSet(current);
    if (!overrideAppearance) return;
    AppearanceSet grownUp;
    grownUp.Migrate(person.Race, overrideAppearance, nullptr);
    // Not worn at once: ApplyAgeRelatedChanges puts it on when the person enters the stage that
    // contains 18.
    SetPredefinedAppearance(AppearanceStageOf(18), grownUp);
}

std::string AppearanceState2D::Serialize() const {
    std::string text = "{\"_currentAgeStage\":" + std::to_string(static_cast<int>(_currentAgeStage)) +
                       ",\"_currentSet\":" + _currentSet.Serialize() + ",\"_predefinedAppearanceSets\":{";
    for (const auto& [stage, set] : _predefinedAppearanceSets) {
        if (text.back() != '{') text += ',';
        // Stage numbers are written without quotes, like the colour groups; QuoteBareNames adds
        // them on reading.
        text += std::to_string(static_cast<int>(stage)) + ":" + set.Serialize();
    }
    return text + "}}";
}

void AppearanceState2D::Deserialize(const std::string& json) {
    // Empty text leaves the state as it is.
    if (json.empty()) return;
    json::Value text = json::Parse(QuoteBareNames(json), "appearance");
    if (text.What != json::Value::Kind::Object) throw json::Error("appearance: expected an object");
    // Stays Baby if the stage is missing, is no whole number or is unknown.
    AgeStage stage = AgeStage::Baby;
    if (const json::Value* number = text.Find("_currentAgeStage"); number && number->What == json::Value::Kind::Int)
        stage = KnownNumber<AgeStage>(number->Int).value_or(stage);
    // Everything is read into locals first, so an exception on the way leaves the present look
    // untouched.
    engine::OrderedMap<AgeStage, AppearanceSet> predefined;
    if (const json::Value* sets = text.Find("_predefinedAppearanceSets"))
        for (std::size_t i = 0; i < sets->Names.size(); ++i)
            if (auto key = KnownName<AgeStage>(sets->Names[i])) predefined[*key] = ReadSet(sets->Items[i]);
    const json::Value* current = text.Find("_currentSet");
    AppearanceSet set = current ? ReadSet(*current) : AppearanceSet();

    // Stage and prepared sets go in before SetCurrentSet, which caches text that includes them.
    // AppearanceChanged is not raised.
    _currentAgeStage = stage;
    _predefinedAppearanceSets = std::move(predefined);
    SetCurrentSet(set);
}

// Listeners to AppearanceChanged are not carried over. The prepared sets are copied before the
// current one, so that they are there when the text is cached.
std::shared_ptr<IAppearanceState> AppearanceState2D::Clone(bool disableSerialization) const {
    auto clone = std::make_shared<AppearanceState2D>(_currentAgeStage, disableSerialization);
    clone->_predefinedAppearanceSets = _predefinedAppearanceSets;
    clone->SetCurrentSet(_currentSet);
    return clone;
}
