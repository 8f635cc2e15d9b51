/*
 * Compares a value supplied by the caller with a configured one. Holds does not read _param
 * itself, so the caller must pass the value of that parameter.
 */
#pragma once

#include "game/model/parameters/Parameters.h"

#include <stdexcept>

ENUM(ComparisonType, Equal, Less, LessOrEqual, Greather, GreatherOrEqual)

/// Asks one parameter of the character to be above, at or below a value.
struct CharacterParamCondition {
    FIELDS(CharacterParamCondition, _param, _comparisonType, _valueToCompare)
    ParameterType _param = ParameterType::Looks;
    ComparisonType _comparisonType = ComparisonType::Equal;
    float _valueToCompare = 0;

    // The passed value stands on the left: with GreatherOrEqual and 50, a value of 50 holds and 49
    // does not.
    bool Holds(float value) const {
        switch (_comparisonType) {
        case ComparisonType::Equal:
            // Exact float equality, so 49.99 does not equal 50.
            return value == _valueToCompare;
        case ComparisonType::Less:
            return value < _valueToCompare;
        case ComparisonType::LessOrEqual:
            return value <= _valueToCompare;
        case ComparisonType::Greather:
            return value > _valueToCompare;
        case ComparisonType::GreatherOrEqual:
            return value >= _valueToCompare;
        }
        throw std::out_of_range("unknown comparison");
    }
};
