/*
 * Finds character borders in UTF-8 by their first bytes and leaves changes of case to Qt.
 */
#include "engine/Text.h"

#include <QString>
#include <algorithm>

namespace text {

namespace {
QString Wide(std::string_view text) { return QString::fromUtf8(text.data(), static_cast<qsizetype>(text.size())); }
// Continuation bytes have the form 10xxxxxx, so "é" (C3 A9) counts once.
bool BeginsCharacter(char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }
} // namespace

std::string Upper(std::string_view text) { return Wide(text).toUpper().toStdString(); }
std::string Lower(std::string_view text) { return Wide(text).toLower().toStdString(); }

std::string UpperFirst(std::string_view text) {
    std::string_view first = Start(text, 1);
    // Appended, not written in place, because a changed letter may differ in length: "ß" becomes
    // "SS".
    return Upper(first).append(text.substr(first.size()));
}

std::string LowerFirst(std::string_view text) {
    std::string_view first = Start(text, 1);
    return Lower(first).append(text.substr(first.size()));
}

std::size_t Length(std::string_view text) {
    return static_cast<std::size_t>(std::count_if(text.begin(), text.end(), BeginsCharacter));
}

// The result is a view into the given text. For "éa" and 1, byte 0 uses up the count, byte 1
// continues the character and byte 2 stops the loop, which gives two bytes.
std::string_view Start(std::string_view text, std::size_t count) {
    std::size_t end = 0;
    for (; end < text.size(); ++end)
        if (BeginsCharacter(text[end]) && count-- == 0) break;
    return text.substr(0, end);
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
    if (what.empty()) return text;
    // Searching goes on behind the inserted text, so replacing "a" with "aa" comes to an end.
    for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

} // namespace text
