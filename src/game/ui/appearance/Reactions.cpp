/*
 * Chooses what a face reacts to: the first matching row of a table, or the one change that ranks
 * highest. The constructor files changes of two enums under a third by their names, and
 * TryGetPriorityType turns the winning name back into its source enum.
 */
#include "game/ui/appearance/Reactions.h"

#include <algorithm>

const SimpleReactionsPool* SimpleReactionsPool::Find(const std::vector<SimpleReactionsPool>& rows,
                                                     ::ReactionType reaction, ::AgeStage ageStage) {
    auto found = std::ranges::find_if(
        rows, [&](const SimpleReactionsPool& row) { return row.ReactionType == reaction && row.AgeStage == ageStage; });
    // Points into the caller's vector, so it holds only until that vector changes or goes away.
    return found == rows.end() ? nullptr : &*found;
}

CharacterAnimationByType::CharacterAnimationByType(const Changes<ParameterType>& parameters,
                                                   const Changes<CustomParameterType>& custom) {
    auto record = [this](const auto& changes) {
        for (const auto& [type, change] : changes)
            if (auto shown = reflect::ValueOf<AnimationPriorityParameterType>(reflect::NameOf(type)))
                _parameters[*shown] = change;
    };
    record(parameters);
    // Recorded last, so a custom change replaces an ordinary one of the same name.
    record(custom);
}

std::optional<CharacterAnimationByType::Priority> CharacterAnimationByType::TryGetPriorityType() const {
    if (_parameters.empty()) return std::nullopt;
    // The map is sorted by the enum's order: with Stress -5 and Looks 2, Looks wins, whatever the
    // size of the change.
    const auto& [first, change] = *_parameters.begin();
    std::string name = reflect::NameOf(first);
    if (auto parameter = reflect::ValueOf<ParameterType>(name)) return Priority{parameter, {}, change};
    if (auto custom = reflect::ValueOf<CustomParameterType>(name)) return Priority{std::nullopt, *custom, change};
    return std::nullopt;
}
