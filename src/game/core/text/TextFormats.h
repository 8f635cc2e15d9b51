#pragma once

#include "game/core/text/StringUtils.h"

/// "Ana y Isaac" becomes "Ana e Isaac". Names come into a text last, so this is asked of what is filled in.
std::string Euphonic(std::string text);

// Ways to write the arguments of a text: `StringUtils::Format(text, {job}, ArticleFormat)`.

/// "{0:a}" puts the indefinite article before the word.
std::optional<std::string> ArticleFormat(std::string_view code, const StringUtils::Argument& argument);
/// "{0:U}" and "{0:L}" change the first letter.
std::optional<std::string> RegisterStringFormat(std::string_view code, const StringUtils::Argument& argument);
/// "{0:I}", "{0:I-}" and "{0:I+}" give the nearest, the lower and the upper whole number, "{0:M}" money.
std::optional<std::string> CustomFormat(std::string_view code, const StringUtils::Argument& argument);
