/*
 * Holds the heading styles of the diary as plain values and hands them out as attributes for
 * styled text. FIELDS names the members for reflection, so a new setting has to be listed there as
 * well. The getters convert at each call: colours pass through HexConverter, and the alignment
 * becomes its name in small letters, so that Align::Center gives "center".
 */
#pragma once

#include "engine/Text.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/navigation/NavigationSettings.h"

#include <array>
#include <cstdio>

ENUM(Align, Left, Center, Right, Justify)

/// What a game may set for the headings of its diary, as the attributes of styled text.
struct DifferentVTSettings : Settings::Base {
    struct Color32 {
        FIELDS(Color32, r, g, b, a)
        std::int32_t r = 0, g = 0, b = 0, a = 255;
    };
    FIELDS(DifferentVTSettings, NavigationElementsSettings, _diaryTitlesFont, _diaryTitlesSize, _diaryTitlesColors,
           _diaryTitlesAlign, _ageDisabledColor)
    std::vector<NavigationElementSettings> NavigationElementsSettings;
    std::string _diaryTitlesFont = "Noto Serif";
    std::int32_t _diaryTitlesSize = 65;
    Color32 _diaryTitlesColors{255, 76, 179};
    Align _diaryTitlesAlign = Align::Center;
    Color32 _ageDisabledColor{143, 129, 159};

    const std::string& DiaryTitles() const { return _diaryTitlesFont; }
    int DiaryTitlesSize() const { return _diaryTitlesSize; }
    std::string DiaryTitlesColors() const { return HexConverter(_diaryTitlesColors); }
    std::string DiaryTitlesAlign() const { return text::Lower(reflect::NameOf(_diaryTitlesAlign)); }
    std::string AgeDisabledColor() const { return HexConverter(_ageDisabledColor); }

    /// "#FF4CB3"
    static std::string HexConverter(Color32 c) {
        // A hash, six digits and the closing zero fill the eight places exactly.
        std::array<char, 8> hex{};
        // The mask keeps each part to two digits: 300 would give 2C. Alpha is left out.
        std::snprintf(hex.data(), hex.size(), "#%02X%02X%02X", c.r & 255, c.g & 255, c.b & 255);
        return hex.data();
    }
};
