/*
 * Writes colours as # with six hex digits, reads them back, compares and mixes them. The text
 * carries no alpha, so a colour read from it is opaque.
 */
#include "game/model/looks/FacePicture.h"

#include <charconv>
#include <cmath>
#include <cstdio>

namespace appearance {

std::string Color::ToText() const {
    char text[8];
    // A channel of 0.5 gives 127.5, rounds to 128 and is written as 80.
    auto step = [](float channel) { return static_cast<int>(std::lround(channel * 255)); };
    std::snprintf(text, sizeof text, "#%02X%02X%02X", step(R) & 255, step(G) & 255, step(B) & 255);
    return text;
}

std::optional<Color> Color::FromText(std::string_view text) {
    int number = 0;
    if (text.size() != 7 || text[0] != '#') return std::nullopt;
    // Parsing must reach the end: "#12G456" stops at G and gives none.
    if (std::from_chars(text.data() + 1, text.data() + 7, number, 16).ptr != text.data() + 7) return std::nullopt;
    auto channel = [number](int shift) { return static_cast<float>(number >> shift & 255) / 255; };
    return Color{channel(16), channel(8), channel(0), 1};
}

bool LooksSame(const Color& a, const Color& b) {
    auto same = [](float x, float y) { return std::abs(x - y) < 0.5f / 255; };
    return same(a.R, b.R) && same(a.G, b.G) && same(a.B, b.B) && same(a.A, b.A);
}

Color Mix(const Color& from, const Color& to, float share) {
    auto mix = [share](float a, float b) { return a + (b - a) * share; };
    return {mix(from.R, to.R), mix(from.G, to.G), mix(from.B, to.B), from.A};
}

} // namespace appearance
