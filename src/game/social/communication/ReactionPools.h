#pragma once

#include "engine/OrderedMap.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/appearance/Reactions.h"

/// The faces that people make when somebody does something to them, by the name of the pool. A pool names one for each
/// reaction, and others only for ages that show it differently.
struct ReactionPools : Settings::Base {
    using Faces = engine::OrderedMap<ReactionType, AnimationType>;
    struct Pool {
        FIELDS(Pool, Reactions, ByAge)
        Faces Reactions;
        engine::OrderedMap<AgeStage, Faces> ByAge;
    };
    FIELDS(ReactionPools, Pools)
    engine::OrderedMap<std::string, Pool> Pools;
};

/// How settings name a pool: "warm". Without a name there is no reaction.
struct ReactionPool {
    std::string Name;

    std::vector<SimpleReactionsPool> Rows() const;
    std::string ToText() const { return Name; }
    static std::optional<ReactionPool> FromText(std::string_view text) { return ReactionPool{std::string(text)}; }
};
