#pragma once

// What the preferences know of earlier visits.
namespace DatingSim {

/// How many there were.
inline constexpr const char* VisitsKey = "datr_visited";
/// 1 once the tutorial has been seen.
inline constexpr const char* TutorialKey = "datingsim_tutorial_show";

} // namespace DatingSim
