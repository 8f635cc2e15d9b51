/*
 * Decides which night comes next and clears away the one that was played. Finished nights are
 * handled first: their type goes into the flags and the entity is destroyed. Only then does a
 * NextIteration start a new choice, so that CanCome already sees the last type and can refuse a
 * repeat. The choice is posted as a NightEncounterComponent, which NightEncounters plays and marks
 * finished.
 */
#include "engine/ecs/Catalog.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/encounter/Draws.h"
#include "game/core/CommonUtils.h"
#include "game/ui/ScreenEvents.h"

namespace Adventure {
namespace {

/// Chooses what the night brings.
class NightEncountersSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NextIteration>> _newDays{this};
    ecs::Filter<ecs::Inc<NightEncounterComponent, EncounterFinished>> _finished{this};

public:
    void Run() override {
        for (ecs::Entity night : _finished) {
            Island().LiveFlags().LastNightEncounterType = night.At<NightEncounterComponent>().EncounterType;
            Home().Post(Components::Events::UpdateCurrentScreen{});
            night.Destroy();
        }
        if (!_newDays.Empty()) StartNightEncounter();
    }

private:
    void StartNightEncounter() {
        Flags& flags = Island().LiveFlags();
        const bool waitsForRescue = flags.IsOpen(AdventureQuestTrigger::Radio9);
        // Radio nights and ordinary nights exclude each other: while Radio9 is open only radio
        // nights not shown before qualify, and at other times only ordinary ones that pass
        // CanCome.
        const auto* met = AnyThat(Encounters::All().Nights, [&](const NightEncounterSettings& night) {
            if (night.IsRadio() != waitsForRescue) return false;
            return waitsForRescue ? !std::ranges::count(flags.ShowedRadioEncounter, night.EncounterType)
                                  : CanCome(night, flags);
        });
        if (!met) return CommonUtils::SendHandledError("Can't find Night Encounter to show!");
        // Noted when chosen, not when played. The radio quest ends its step 9 by the size of this
        // list.
        if (waitsForRescue) flags.ShowedRadioEncounter.push_back(met->EncounterType);
        Home().Post(NightEncounterComponent{met->EncounterType, met->_encounterTone});
    }

    static bool CanCome(const NightEncounterSettings& night, const Flags& flags) {
        using enum NightEncounterType;
        const NightEncounterType type = night.EncounterType;
        // A trap that is set is the night's news, also twice in a row.
        if (flags.TrapForBigAnimalsSet || type == TrapsForBigAnimals)
            return flags.TrapForBigAnimalsSet && type == TrapsForBigAnimals;
        if (const auto& last = flags.LastNightEncounterType; last && *last == type) return false;
        if (type == PreyInFishingNets) return !flags.PreyInFishingNetsBroken;
        if (type == SurvivorsBelongingsWashedAshore) return !flags.SurvivorsBelongingsCollected;
        return !AvailableOf(night._results).empty();
    }
};
REGISTER_SYSTEM(NightEncountersSystem);

} // namespace
} // namespace Adventure
