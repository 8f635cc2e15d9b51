#pragma once

#include "engine/ui/Controls.h"

#include <string>

class Npc;
class Person;

namespace ScreenUtils {

/// Low, middling or good, for a value from 0 to 1.
inline ui::ColorName SetBarColor(float value) { return value < 0.305f ? "coral" : value < 0.595f ? "amber" : "leaf"; }

/// "male"; "boy" of a child
std::string Gender(const Person& person);
/// "30 years old, Male"
std::string AgeAndGender(const Person& person);
/// "My mother · 54 · Baker"
std::string WhoIs(const Npc& npc);
/// What somebody without school or work does, as it fits their age.
std::string WithoutOccupation(const Person& person);
/// "Mum" and "Dad"; everybody else goes by `name`.
std::string AtHome(const Npc& npc, std::string name);
/// As I speak of them: "Mum", the first name of family and partners, the full name of everybody else.
std::string AsISay(const Npc& npc);
/// "+5", "−3"; empty for no change.
std::string Signed(int change);
/// What bars tell of a value: what is not full yet is not counted. Counted from a share it may lie a hair too low.
int Whole(float value);
/// "7/10"
std::string OutOf(float value, float most);
/// "42%", as the language writes it.
std::string Percent(int value);
/// Sympathy is attraction: it is shown only between the character and somebody else of whom both are grown up.
bool ShowsSympathy(const Npc& npc);

/// Whom somebody loves is nobody's business before they are grown up, whatever the settings say.
bool ShowsSexuality(const Person& person);

} // namespace ScreenUtils
