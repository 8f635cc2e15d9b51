/*
 * Holds the parts and colours of one drawn look and writes them as text. The setters here store
 * first and then raise StateChanged, so a listener sees the new values. In AppearanceState2D that
 * event tells others of the change and may renew the cached text, so several changes are better
 * passed in one call. ReadSet in AppearanceState2D.cpp reads the text back.
 */
#include "game/ui/appearance/AppearanceSet.h"

#include <charconv>

using appearance::IsAccessory;

void AppearanceSet::SetAppearancePart(AppearancePartType type, int index) {
    _appearanceParts[type] = index;
    Changed();
}

// Merges: types that are not named keep their index. Listeners hear once, after the last entry.
void AppearanceSet::SetAppearanceParts(const Parts& partsByType) {
    for (const auto& [type, index] : partsByType) _appearanceParts[type] = index;
    Changed();
}

// Raises the event even if the part was not there.
void AppearanceSet::RemoveAppearancePart(AppearancePartType type) {
    _appearanceParts.Erase(type);
    Changed();
}

std::optional<int> AppearanceSet::TryGetAppearancePart(AppearancePartType type) const {
    const int* index = _appearanceParts.Find(type);
    return index ? std::optional(*index) : std::nullopt;
}

void AppearanceSet::SetColor(ColorGroupType type, const Color& color) {
    _currentColors[type] = color;
    Changed();
}

void AppearanceSet::SetColors(const ColorMap& colorsByType) {
    for (const auto& [type, color] : colorsByType) _currentColors[type] = color;
    Changed();
}

std::optional<AppearanceSet::Color> AppearanceSet::TryGetColor(ColorGroupType type) const {
    const Color* color = _currentColors.Find(type);
    return color ? std::optional(*color) : std::nullopt;
}

bool AppearanceSet::HasSameAppearanceParts(const AppearanceSet& other) const {
    // The loop below walks only this set's parts and can't notice extra ones in the other. The
    // counts do: one part against two, with the shared one equal, passes the loop but fails at the
    // end.
    std::size_t own = 0, others = 0;
    for (const auto& part : other._appearanceParts) others += !IsAccessory(part.first);
    for (const auto& [type, index] : _appearanceParts) {
        if (IsAccessory(type)) continue;
        ++own;
        // A part that the other lacks comes back as nullopt, which equals no index.
        if (other.TryGetAppearancePart(type) != index) return false;
    }
    return own == others;
}

std::string AppearanceSet::Serialize() const {
    // Colour groups stand without quotes; saves and other players' profiles have always had them so.
    std::string text = "{\"_appearanceParts\":{";
    // An opening brace at the end means that nothing has been written in this object yet. This
    // serves all the nested levels without a flag for each.
    auto separate = [&text] {
        if (text.back() != '{') text += ',';
    };
    for (const auto& [type, index] : _appearanceParts) {
        separate();
        text += '"' + std::to_string(static_cast<int>(type)) + "\":" + std::to_string(index);
    }
    text += "},\"_currentColors\":{";
    for (const auto& [type, color] : _currentColors) {
        separate();
        text += std::to_string(static_cast<int>(type)) + ":{";
        for (auto [name, channel] : {std::pair('R', color.R), {'G', color.G}, {'B', color.B}, {'A', color.A}}) {
            separate();
            char digits[32]; // the shortest that read back as the same number
            // Unlike stream output this ignores the locale, so the decimal sign is always a point.
            // No terminating zero is written, hence the append up to `end`.
            char* end = std::to_chars(digits, digits + sizeof digits, channel).ptr;
            text.append(1, '"').append(1, name).append("\":").append(digits, end);
        }
        text += '}';
    }
    return text + "}}";
}
