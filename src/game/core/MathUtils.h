#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

namespace MathUtils {

/// From a normal distribution; what falls outside lands on the nearer bound.
float NormalDistribution(float min, float max, float mean, float stdDev);
/// The same, leaning to one side with `skew` between -1 and 1.
float SkewDistribution(float min, float max, float mean, float stdDev, float skew);

/// Whether the value lies between the bounds. An included bound belongs to the range.
bool InRange(float value, float a, float b, bool includeFirst, bool includeSecond);
/// A percentage as a fraction.
inline float NormalizedValue(float value) { return value * 0.01f; }

ENUM(NumericSign, Minus = -1, Zero, Plus)
inline NumericSign Sign(float value) {
    return value > 0 ? NumericSign::Plus : value < 0 ? NumericSign::Minus : NumericSign::Zero;
}
inline NumericSign Sign(int value) {
    return value > 0 ? NumericSign::Plus : value < 0 ? NumericSign::Minus : NumericSign::Zero;
}

/// Cube root and power that keep the sign of the value.
double Cqrt(double value);
double Pow(double value, double pow);
/// The nearest whole number, halves to the even one.
float ToInt(float value);
/// Rounded to a power of ten: (1234, 2) gives 1200.
int RoundToDimension(float value, int number);
inline int RoundToDimension(int value, int number) { return RoundToDimension(static_cast<float>(value), number); }

/// Groups of three digits and no currency sign, "1,234,567". A real amount keeps its first seven digits.
std::string ToMoneyString(float value);
std::string ToMoneyString(int value);
/// Above 100,000 in thousands, "1,235K".
std::string ToMoneyShortString(float value);
/// Groups parted by blanks, "1 234 567".
std::string ToMoneyStringWithSpace(float value);

} // namespace MathUtils
