/*
 * Holds what a modelled head wears, slot by slot, and writes and reads it as JSON text.
 * SetSlotState ties each slot state to its look, so that a new variant or colour empties the
 * cached texts and then calls AppearanceChanged; the text is written again when next asked for.
 * Reading checks stored slots against the current packs and mends what does not fit. The
 * predefined slots are tied to nothing, so whatever replaces them has to empty the whole text
 * itself.
 */
#include "game/ui/appearance3d/Appearance3DState.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "game/model/person/Person.h"

#include <algorithm>
#include <charconv>
#include <cmath>

using heads::AppearanceSettingsPack;

// ---------------------------------------------------------------- one slot

const heads::AppearanceVariant& AppearanceSlotState::Variant() const {
    const AppearanceSettingsPack& packs = AppearanceSettingsPack::Current();
    // Index 7 in a slot of five variants becomes 0. A slot without variants also gets in here, and
    // then GetVariant throws.
    if (_index < 0 || _index >= std::ssize(packs.Of(_appearanceSlot)._variants)) {
        engine::LogError("The slot " + reflect::NameOf(_appearanceSlot) + " has no variant " + std::to_string(_index));
        _index = 0;
    }
    return packs.GetVariant(_appearanceSlot, _index);
}

void AppearanceSlotState::SetVariant(const heads::AppearanceVariant& variant) {
    // IndexOf goes by address, so the variant has to come from the current packs; a copy gives -1,
    // which Variant() later turns into 0. The colours stay as they were.
    _index = AppearanceSettingsPack::Current().Of(_appearanceSlot).IndexOf(variant);
    Changed();
}

std::optional<appearance::Color> AppearanceSlotState::TryGetColor(int matIndex) const {
    if (matIndex < 0 || matIndex >= std::ssize(_colorStates)) return {};
    return _colorStates[static_cast<std::size_t>(matIndex)];
}

void AppearanceSlotState::SetColor(int matIndex, const Color& color) {
    if (matIndex < 0) return;
    const auto place = static_cast<std::size_t>(matIndex);
    // Colour 2 set on a list of one makes it three long, with a default colour at 1.
    if (_colorStates.size() <= place) _colorStates.resize(place + 1);
    _colorStates[place] = color;
    Changed();
}

void AppearanceSlotState::SetColor(const Color& color) {
    std::ranges::fill(_colorStates, color);
    Changed();
}

void AppearanceSlotState::TakeColors(heads::Colors colors) {
    for (std::size_t i = colors.size(); i < _colorStates.size(); ++i) colors.push_back(_colorStates[i]);
    _colorStates = std::move(colors);
    Changed();
}

// ---------------------------------------------------------------- the text

namespace {

using SlotStates = Appearance3DState::SlotStates;

// Slot states can be moved but not copied, so the map is cloned one by one, and the clones have no
// listener.
SlotStates CloneOf(const SlotStates& states) {
    SlotStates copy;
    for (const auto& [slot, state] : states) copy[slot] = state.Clone();
    return copy;
}

/// Seven digits, or nine where seven would read back as another number; never without a decimal.
void WriteChannel(std::string& text, const char* name, float value) {
    // A third would read back from 0.3333333 as another float, so it is written as 0.333333343;
    // nine digits are enough for every float. 1 becomes 1.0, while 1e-05 is left alone, as a
    // decimal after the exponent would break the number.
    char digits[32];
    char* end = std::to_chars(digits, std::end(digits), value, std::chars_format::general, 7).ptr;
    float back = 0;
    std::from_chars(digits, end, back);
    if (back != value) end = std::to_chars(digits, std::end(digits), value, std::chars_format::general, 9).ptr;
    text.append(name).append(digits, end);
    if (std::string_view(digits, end).find_first_of(".e") == std::string_view::npos) text += ".0";
}

std::string TextOf(const SlotStates& states) {
    std::string text = "{";
    for (const auto& [slot, state] : states) {
        if (text.size() > 1) text += ',';
        text += '"' + reflect::NameOf(slot) + R"(":{"_appearanceSlot":)" + std::to_string(static_cast<int>(slot)) +
                R"(,"_index":)" + std::to_string(state.Index()) + R"(,"_colorStates":[)";
        for (const appearance::Color& color : state.Colors()) {
            if (text.back() != '[') text += ',';
            WriteChannel(text, R"({"R":)", color.R);
            WriteChannel(text, R"(,"G":)", color.G);
            WriteChannel(text, R"(,"B":)", color.B);
            WriteChannel(text, R"(,"A":)", color.A);
            text += '}';
        }
        text += "]}";
    }
    return text + '}';
}

struct ColorState {
    FIELDS(ColorState, R, G, B, A)
    float R = 0, G = 0, B = 0, A = 0;
};
struct StoredSlot {
    FIELDS(StoredSlot, _index, _colorStates)
    std::int32_t _index = 0;
    std::vector<ColorState> _colorStates;
};
struct StoredHead {
    FIELDS(StoredHead, _slotStates, _age, _predefinedAppearance)
    engine::OrderedMap<std::string, StoredSlot> _slotStates, _predefinedAppearance;
    std::int32_t _age = 0;
};

/// Takes what can be worn of stored slots; `faults` gets the names of those that were not in order.
SlotStates Wearable(const engine::OrderedMap<std::string, StoredSlot>& stored, std::string& faults) {
    SlotStates states;
    for (const auto& [name, kept] : stored) {
        auto slot = reflect::ValueOf<AppearanceSlot>(name);
        const auto* pack = slot ? AppearanceSettingsPack::Current().Find(*slot) : nullptr;
        if (!pack || pack->_variants.empty()) {
            faults += " " + name;
            continue;
        }
        const bool known = kept._index >= 0 && kept._index < std::ssize(pack->_variants);
        bool sound = known;
        // Clamps to 0 to 1 and remembers that it had to: 1.5 becomes 1 and -0.2 becomes 0. NaN
        // fails the comparison with 0 and becomes 0 too.
        auto channel = [&sound](float value) {
            sound &= value >= 0 && value <= 1;
            return value >= 0 ? std::min(value, 1.f) : 0.f;
        };
        heads::Colors colors;
        for (const ColorState& color : kept._colorStates)
            colors.push_back({channel(color.R), channel(color.G), channel(color.B), channel(color.A)});
        const int index = known ? kept._index : 0;
        const auto& materials = pack->_variants[static_cast<std::size_t>(index)]._materialSettings;
        // Three materials with one stored colour get two more, each the first colour of its
        // material; at(0) throws if a material has none. Colours beyond the materials are kept.
        for (std::size_t i = colors.size(); i < materials.size(); ++i, sound = false)
            colors.push_back(materials[i].AllColors().at(0));
        if (!sound) faults += " " + name;
        states[*slot] = AppearanceSlotState(*slot, index, std::move(colors));
    }
    return states;
}

} // namespace

const std::string& Appearance3DState::GetCachedAppearanceData() const {
    if (!_cachedAppearanceData.empty()) return _cachedAppearanceData;
    // The text of the slots stands in the whole text twice, and it outlives a change of the
    // predefined slots alone. The numbers 6, 8, 10 and 11 are those of heads::HairSlots.
    if (_slotsText.empty()) _slotsText = TextOf(_slotStates);
    return _cachedAppearanceData = R"({"_slotStates":)" + _slotsText + R"(,"_age":)" + std::to_string(_age) +
                                   R"(,"_predefinedAppearance":)" + TextOf(_predefinedAppearance) + R"(,"AllStates":)" +
                                   _slotsText + R"(,"HairSlots":[6,8,10,11]})";
}

void Appearance3DState::Deserialize(const std::string& json) {
    if (json.empty()) return;
    const json::Value parsed = json::Parse(json, "a look");
    if (parsed.IsNull()) return;
    StoredHead stored;
    json::ReadInto(parsed, reflect::TypeOf<StoredHead>(), &stored, json::Form::Plain, "a look");

    std::string faults;
    // Age and predefined slots are set before the worn ones, because each SetSlotState calls
    // AppearanceChanged and a listener may ask for the text. Worn slots that the JSON does not
    // name stay on.
    _age = stored._age;
    _predefinedAppearance = Wearable(stored._predefinedAppearance, faults);
    _cachedAppearanceData.clear();
    for (auto& [slot, state] : Wearable(stored._slotStates, faults)) SetSlotState(std::move(state));
    if (!faults.empty()) engine::LogError("A stored look had to be mended at:" + faults);
}

// ---------------------------------------------------------------- the look

Appearance3DState* Appearance3DState::Of(const Person& person) {
    return dynamic_cast<Appearance3DState*>(person.AppearanceState().get());
}

void Appearance3DState::SetSlotState(AppearanceSlotState state) {
    // The callback holds the address of this look, so the look must stay where it is; copying is
    // deleted, and Clone ties the new states to the clone.
    state.StateChanged = [this] { OnAppearanceStateChanged(); };
    const AppearanceSlot slot = state.Slot();
    _slotStates[slot] = std::move(state);
    OnAppearanceStateChanged();
}

void Appearance3DState::OnAppearanceStateChanged() {
    // Emptied before the call, so that a listener asking for the text gets the new one.
    _slotsText.clear();
    _cachedAppearanceData.clear();
    if (AppearanceChanged) AppearanceChanged();
}

bool Appearance3DState::HasSameAppearanceParts(const IAppearanceState& appearanceState) const {
    using enum AppearanceSlot;
    const auto* other = dynamic_cast<const Appearance3DState*>(&appearanceState);
    // A slot missing on either side, or on both, counts as a difference. Colours are not compared.
    return other && std::ranges::all_of(std::array{HairCuts, EyesForm, FaceForm, LipsForm}, [&](AppearanceSlot slot) {
               const AppearanceSlotState *mine = TryGetSlotState(slot), *theirs = other->TryGetSlotState(slot);
               return mine && theirs && mine->Index() == theirs->Index();
           });
}

void Appearance3DState::SetPredefinedAppearance(int, std::shared_ptr<IAppearanceState> appearanceState) {
    // Takes the worn slots of the other look, not its predefined ones. The pointer must not be
    // null, and a look of another class throws std::bad_cast.
    _predefinedAppearance = CloneOf(dynamic_cast<Appearance3DState&>(*appearanceState)._slotStates);
    _cachedAppearanceData.clear();
}

std::shared_ptr<IAppearanceState> Appearance3DState::Clone(bool) const {
    auto clone = std::make_shared<Appearance3DState>();
    clone->_age = _age;
    for (const auto& [slot, state] : _slotStates) clone->SetSlotState(state.Clone());
    clone->_predefinedAppearance = CloneOf(_predefinedAppearance);
    return clone;
}
