/*
 * Works out which communications the settings allow for a set of statuses and modifiers.
 * `GetCommunications` first collects what the modifiers lift, then goes through the dependency
 * rows in order, each taking from and adding to the same list. `GetRelationshipTypes` tells it
 * which rows are family ties, since a lift works on those alone.
 */
#include "game/social/communication/MainCommunicationsSettings.h"

#include <algorithm>

REGISTER_SETTINGS(MainCommunicationsSettings);

std::vector<std::string> MainCommunicationsSettings::GetRelationshipTypes(RelationshipStatus status) {
    switch (status) {
    case RelationshipStatus::Social:
        return {"Boss", "Teacher", "Colleague", "Classmate", "Cellmate"};
    case RelationshipStatus::Friendship:
        return {"Enemy", "Friend"};
    case RelationshipStatus::Intimate:
        return {"Lover", "Partner", "Engaged", "SignificantOther"};
    case RelationshipStatus::Family:
        return {"Kid", "Sibling", "Parent"};
    default:
        return {reflect::NameOf(status)};
    }
}

std::vector<CommunicationType>
MainCommunicationsSettings::GetCommunications(const std::vector<std::string>& types,
                                              const std::vector<std::string>& modifiers,
                                              std::optional<CommunicationType> asked) const {
    std::vector<CommunicationType> lifted;
    for (const RelationDependencies& row : ModifiersDependencies)
        if (std::ranges::count(modifiers, row.Id))
            for (const CommunicationState& state : row.States)
                if (state.IsIncluded) lifted.push_back(state.Type);

    std::vector<CommunicationType> allowed;
    for (const RelationDependencies& row : Dependencies) {
        // The names compared here are those that `GetStatuses` returns.
        if (row.Id != "Default" && !std::ranges::count(types, row.Id)) continue;
        const bool lifts =
            !lifted.empty() && std::ranges::count(GetRelationshipTypes(RelationshipStatus::Family), row.Id);
        // Forbidding comes before allowing, so a type that one row both forbids and allows ends up
        // allowed. If "Default" allows Prank and "Sibling" forbids it, a step-sibling keeps it
        // when the modifier lifts Prank, but a later "Enemy" row can still remove it.
        for (const CommunicationState& state : row.States)
            if (!state.IsIncluded && !(lifts && std::ranges::count(lifted, state.Type)))
                std::erase(allowed, state.Type);
        // With `asked` the other types are never added, so the result holds one entry or none.
        for (const CommunicationState& state : row.States)
            if (state.IsIncluded && (!asked || state.Type == *asked) && !std::ranges::count(allowed, state.Type))
                allowed.push_back(state.Type);
    }
    return allowed;
}
