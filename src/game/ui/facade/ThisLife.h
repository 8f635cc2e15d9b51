#pragma once

#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"

/// What a life has under way and no save keeps. It lasts until the program ends, and not only until the player looks at
/// the phone or at the island: these build the life anew from its save. Another life begins afresh, and so does one
/// that has gone back in time.
template<class State> State& OfThisLife() {
    struct Kept {
        std::string LifeId;
        WorldDate Date;
        State Value{};
    };
    Kept& kept = engine::Single<Kept>();
    const auto me = Vitora::Model::Instance().GetCharacter();
    const WorldDate today = WorldDateModule::CurrentDate();
    if (me && (kept.LifeId != me->Id || today < kept.Date)) kept = {me->Id, today};
    kept.Date = today;
    return kept.Value;
}
