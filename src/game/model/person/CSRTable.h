#pragma once

#include "game/core/Range.h"
#include "game/model/person/Person.h"

struct SexualityReactionDependency {
    FIELDS(SexualityReactionDependency, Sexuality, Reaction)
    ::Sexuality Sexuality = ::Sexuality::Straight;
    FloatRange Reaction;
};
struct RelationshipReactionDependency {
    FIELDS(RelationshipReactionDependency, RelationshipKey, Dependencies)
    std::string RelationshipKey;
    std::vector<SexualityReactionDependency> Dependencies;
};
/// From the lower end of the band up to, but not including, the upper one.
struct ConformityReactionDependency {
    static constexpr const char* NOBODY_KEY = "None";
    FIELDS(ConformityReactionDependency, ConformityRange, Dependencies)
    FloatRange ConformityRange;
    std::vector<RelationshipReactionDependency> Dependencies;

    /// Somebody of every kind, who does not mind.
    ConformityReactionDependency& SetDefault(FloatRange range);
};

/// How people take a change of the character's sexuality or gender: by how much they care for what is usual, and by
/// what they are to the character. Part of other features' settings.
struct CSRTable {
    FIELDS(CSRTable, Dependencies)
    std::vector<ConformityReactionDependency> Dependencies;

    /// 0 where the table says nothing.
    float GetReaction(float conformity, const std::string& relationshipKey, Sexuality sexuality) const;
    void SetDefault();
};
