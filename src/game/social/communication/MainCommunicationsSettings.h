#pragma once

#include "game/core/SettingsProvider.h"
#include "game/social/RelationComponents.h"

#include <optional>

/// What an NPC can be to the character. The names of these stand in the settings; so do "Default" and "Ex".
ENUM(RelationType, Classmate, Colleague, Teacher, Boss, Cellmate, Enemy, Friend, Lover, Partner, Engaged,
     SignificantOther, Kid, Sibling, Parent)
ENUM(RelationshipStatus, Default, Social, Friendship, Intimate, Ex, Family)
ENUM(RelationModifierType, Step)

struct CommunicationState {
    FIELDS(CommunicationState, Type, IsIncluded)
    CommunicationType Type = CommunicationType::Chat;
    bool IsIncluded = true; ///< allowed, or forbidden
};

struct RelationDependencies {
    FIELDS(RelationDependencies, Id, States)
    std::string Id;
    std::vector<CommunicationState> States;
};

/// What can be done with whom. Rows hold one after the other, so a later one overrides those before it; "Default" holds
/// for everybody.
struct MainCommunicationsSettings : Settings::Base {
    FIELDS(MainCommunicationsSettings, Dependencies, ModifiersDependencies)
    std::vector<RelationDependencies> Dependencies;
    /// Lifts what a family tie forbids; allows nothing by itself.
    std::vector<RelationDependencies> ModifiersDependencies;

    /// All that is allowed, or `asked` alone if it is.
    std::vector<CommunicationType> GetCommunications(const std::vector<std::string>& types,
                                                     const std::vector<std::string>& modifiers,
                                                     std::optional<CommunicationType> asked = {}) const;
    static std::vector<std::string> GetRelationshipTypes(RelationshipStatus status);
};
