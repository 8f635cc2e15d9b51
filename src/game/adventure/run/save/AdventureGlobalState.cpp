#include "game/adventure/run/save/AdventureGlobalState.h"

#include "engine/Json.h"
#include "engine/Runtime.h"

namespace Adventure {

const std::shared_ptr<AdventureGlobalState>& AdventureGlobalState::Shared() {
    struct Holder {
        std::shared_ptr<AdventureGlobalState> Object = std::make_shared<AdventureGlobalState>();
    };
    return engine::Single<Holder>().Object;
}

std::string AdventureGlobalState::StateToString() const { return json::Write<AdventureGlobalStateSave>(*this); }

void AdventureGlobalState::RestoreState(const std::string& text) {
    static_cast<AdventureGlobalStateSave&>(*this) = json::Read<AdventureGlobalStateSave>(text, json::Form::Saved, Id());
    _initialized = true;
}

void AdventureGlobalState::ResetState() {
    DaysSinceStart = NpcsCountOnStart = 0;
    _initialized = true;
}

} // namespace Adventure
