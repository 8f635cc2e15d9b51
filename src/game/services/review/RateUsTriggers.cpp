/*
 * Marks a character for the rating question and decides whether the mark may lead to a display.
 * The configured version picks the trigger: version 1 remembers love events until the year ends,
 * version 2 reacts to the click that leaves the death screen. Both put RateUsPoint on the
 * character's entity. A third system answers the mark with RateUsDisplayProcess if the global
 * state still allows it.
 */
#include "engine/ecs/Catalog.h"
#include "game/health/DeathSystem.h"
#include "game/life/start/NewLife.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/GlobalSaveData.h"
#include "game/services/ServerConfig.h"
#include "game/services/review/RateUs.h"
#include "game/social/romance/SexEvents.h"

using namespace Components;

REGISTER_ONE_FRAME(RateUsPoint);

namespace {

const RateUs& RateUsConfig() { return ServerConfig::Instance().Data.RateUs; }

/// Once a character: when the year ends in which love first came.
class RateUsTriggerSystemV1 : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _globalStates{this};
    ecs::Filter<ecs::Inc<SexEvent>> _nights{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newLives{this};
    bool _triggered = false;

public:
    void Init() override {
        EventSystem::Subscribe<PersonalRelationshipChanged>(this, [this](PersonalRelationshipChanged change) {
            // Or-ing keeps an earlier hit when a later change is to some other tie. Person is
            // tested first because the event may come without one.
            _triggered |=
                change.Person && change.Person->PersonalRelationship() == PersonalRelationshipType::SignificantOther;
        });
    }

    void Run() override {
        if (RateUsConfig().Version != 1) return;
        if (!_newLives.Empty()) _triggered = false; // it was the last one's love
        // Read after the reset above, so a night in the same run as a new life still counts for
        // that life.
        _triggered |= !_nights.Empty();
        // The order matters: until a year ends the flag is left alone, and at the year's end it is
        // used up.
        if (_years.Empty() || !std::exchange(_triggered, false) || _globalStates.Empty()) return;
        std::string& last = _globalStates.First().At<GlobalStateComponent>().RateUsState.StateV1.CharacterId;
        for (ecs::Entity character : _characters) {
            const std::string& id = character.At<CharacterComponent>().Character->Id;
            // The exchange stores the new id and returns the old one. With "a" stored, character
            // "a" gets nothing, while "b" is marked and stored.
            if (std::exchange(last, id) != id) character.Put(RateUsPoint{});
        }
    }
};
REGISTER_SYSTEM(RateUsTriggerSystemV1);

/// When the player goes from the last page of a life of some length to the next one.
class RateUsTriggerSystemV2 : public ecs::System {
    // The age must be above it: 24 is too young, 25 is enough.
    static constexpr int YEARS_THRESHOLD = 24;
    ecs::Filter<ecs::Inc<CharacterComponent, DeathProcess>> _dying{this};
    ecs::Filter<ecs::Inc<NewLifeClick>> _clicks{this};

public:
    void Run() override {
        for (ecs::Entity click : _clicks) {
            if (RateUsConfig().Version != 2 || click.At<NewLifeClick>().Context != NewLifeClickContext::DeathScreen)
                continue;
            for (ecs::Entity character : _dying)
                if (character.At<CharacterComponent>().Character->AgeInYears() > YEARS_THRESHOLD)
                    character.Put(RateUsPoint{});
        }
    }
};
REGISTER_SYSTEM(RateUsTriggerSystemV2);

/// Who has answered, or was asked often enough, is left in peace.
class RateUsCommonConditionsSystem : public ecs::System {
    ecs::Filter<ecs::Inc<GlobalStateComponent>> _globalStates{this};
    // A character whose display is already under way is left out, so a second mark does not start
    // another.
    ecs::Filter<ecs::Inc<CharacterComponent, RateUsPoint>, ecs::Exc<RateUsDisplayProcess>> _marked{this};

public:
    void Run() override {
        for (ecs::Entity character : _marked)
            if (CanDisplay()) character.Put(RateUsDisplayProcess{});
    }

private:
    bool CanDisplay() const {
        const auto* global = _globalStates.First().TryGet<GlobalStateComponent>();
        // With a maximum of 3, counts of 0, 1 and 2 pass and 3 does not.
        return global && !global->RateUsState.ResultReceived &&
               global->RateUsState.DisplayCount < RateUsConfig().MaxDisplayCount;
    }
};
REGISTER_SYSTEM(RateUsCommonConditionsSystem);

} // namespace
