/*
 * Expands a macro over a list by repeated rescanning, since a macro can't expand itself.
 */
#pragma once

// Applies a macro to each of up to some 300 arguments.
#define FOR_EACH_PARENS ()
// Each level rescans the one below it four times.
#define FOR_EACH_EXPAND(...) FOR_EACH_E4(FOR_EACH_E4(FOR_EACH_E4(FOR_EACH_E4(__VA_ARGS__))))
#define FOR_EACH_E4(...) FOR_EACH_E3(FOR_EACH_E3(FOR_EACH_E3(FOR_EACH_E3(__VA_ARGS__))))
#define FOR_EACH_E3(...) FOR_EACH_E2(FOR_EACH_E2(FOR_EACH_E2(FOR_EACH_E2(__VA_ARGS__))))
#define FOR_EACH_E2(...) FOR_EACH_E1(FOR_EACH_E1(FOR_EACH_E1(FOR_EACH_E1(__VA_ARGS__))))
#define FOR_EACH_E1(...) __VA_ARGS__
#define FOR_EACH(macro, ...) __VA_OPT__(FOR_EACH_EXPAND(FOR_EACH_HELPER(macro, __VA_ARGS__)))
// FOR_EACH_AGAIN stands apart from its parentheses, so it is called only at the next rescan. The
// chain ends when no arguments are left.
#define FOR_EACH_HELPER(macro, a1, ...) macro(a1) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_PARENS(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_HELPER
