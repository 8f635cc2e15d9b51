#pragma once

#include "game/adventure/encounter/Draws.h"
#include "game/adventure/encounter/MissionQueue.h"
#include "game/adventure/encounter/Outcome.h"

namespace Adventure {

/// On a mission whose choice is queued or open. Taking it off asks again.
struct ChoiceShown {};

/// One trip that has met something. The buttons of its choice keep copies of it.
class Trip {
public:
    Trip(const TripForSuppliesEncounterSettings& settings, ecs::Entity mission);
    void ShowChoice() const;

private:
    const TripForSuppliesOption& Option(int option) const {
        return _settings._options.at(static_cast<std::size_t>(option));
    }
    bool Is(TripForSuppliesEncounterType type) const { return _settings.EncounterType == type; }
    bool IsPaid(int option) const;
    ButtonWithIconSettings ButtonOf(int option) const;

    void Choose(int option, EncounterPopupView& view) const;
    std::optional<Result> Draw(int option) const;
    void Pay(int option, EncounterPopupView& view) const;
    void ApplyPaid(int option, EncounterPopupView& view) const;
    void Apply(int option, const Result& result, const Rules::Rule& rule, const Rules::Party& party,
               EncounterPopupView& view) const;
    /// Diary, cost and the result in the place of the choice. Gives the words of the result.
    std::string Tell(int option, Tone tone, Outcome& outcome, EncounterPopupView& view) const;
    void AskAboutTheBoar(EncounterPopupView& view) const;

    /// To the shop, a revival or the gems. The choice comes again afterwards.
    template<class Request> void StepAside(Request request) const;
    void AskAgainAfter(std::string notice) const;

    const TripForSuppliesEncounterSettings& _settings;
    ecs::Entity _mission;
    MissionQueue _queue;
    bool _luckBonus;
};

} // namespace Adventure
