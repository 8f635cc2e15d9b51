#pragma once

#include <string>
#include <string_view>

/// Texts are UTF-8. What has to know characters of all languages is here.
namespace text {

std::string Upper(std::string_view text);
std::string Lower(std::string_view text);
/// With its first letter upper-cased, lower-cased.
std::string UpperFirst(std::string_view text);
std::string LowerFirst(std::string_view text);

/// In characters, not bytes.
std::size_t Length(std::string_view text);
/// The first `count` characters.
std::string_view Start(std::string_view text, std::size_t count);

std::string Replace(std::string text, std::string_view what, std::string_view with);

} // namespace text
