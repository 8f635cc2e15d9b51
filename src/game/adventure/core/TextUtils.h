#pragma once

#include "game/adventure/core/Kinds.h"
#include "game/core/MathUtils.h"

namespace Adventure {

/// The forms of the island's rich text. The window paints the three colours in its own.
namespace TextUtils {

inline constexpr const char* INC_COLOR = "25B800";
inline constexpr const char* DEC_COLOR = "FF586C";
inline constexpr const char* INACTIVE_COLOR = "5E5E5E";

std::string SetColorForm(const std::string& origin, const std::string& color);
inline std::string IncColorForm(const std::string& origin) { return SetColorForm(origin, INC_COLOR); }
inline std::string DecColorForm(const std::string& origin) { return SetColorForm(origin, DEC_COLOR); }
inline std::string InactiveColorForm(const std::string& origin) { return SetColorForm(origin, INACTIVE_COLOR); }
std::string BoldForm(const std::string& origin);

/// " + text" as a gain, " - text" as a loss, else as it is.
std::string SignColoredForm(const std::string& origin, MathUtils::NumericSign sign);
std::string SignColoredForm(float origin);
inline std::string SignColoredForm(int origin) { return SignColoredForm(static_cast<float>(origin)); }

// "Title: text"
std::string ProfessionForm(const std::string& origin, NpcProfessionType profession);
std::string CompanionForm(const std::string& origin);
std::string ItemForm(const std::string& origin, ItemType type);

/// "Ada (Medic)"
std::string NpcNameString(ecs::Entity survivor);

} // namespace TextUtils

} // namespace Adventure
