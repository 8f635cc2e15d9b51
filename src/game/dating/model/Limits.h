#pragma once

#include <cstddef>

/// How much anybody may say. Texts are counted in characters.
namespace DatingSim::Limits {

inline constexpr std::size_t Message = 500, Description = 300, Name = 40, Tags = 4;
inline constexpr std::size_t BodyBytes = 64 * 1024;

} // namespace DatingSim::Limits
