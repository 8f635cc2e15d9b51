#pragma once

#include <string>

/// What `--language` asks of a tool. It holds for every game that the process starts; tests leave it alone.
namespace ToolLanguage {

/// Throws for a code that the game does not offer.
void Choose(const std::string& code);
/// Lets the current runtime's game speak it, before its texts are read.
void Apply();

} // namespace ToolLanguage
