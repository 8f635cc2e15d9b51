#pragma once

#include "game/adventure/encounter/Draws.h"
#include "game/adventure/encounter/MissionQueue.h"
#include "game/adventure/encounter/Outcome.h"

namespace Adventure {

/// One hike that has arrived somewhere. Buttons keep copies of it, since the mission is gone before they are pressed.
struct Hike {
    const ExploreEncounterSettings& Settings;
    MissionQueue Queue;
    bool LuckBonus = false;
    /// Come upon by exploring, not walked to.
    bool Found = false;

    std::string Words(const std::string& key) const { return Settings.Text(key); }
    /// "result/Negative"
    std::string Words(const char* key, Tone tone) const { return Words(key + reflect::NameOf(tone)); }

    /// By luck or chance. Without a result the hike is given up.
    std::optional<Result> Choose(const Results& results) const;
    /// The result of the visit with this number; after the last that one again.
    const Result& ResultOfVisit(int visit) const;
    /// Applies a result by its rule, and lists what came of it. Tells who took part.
    Rules::Party Play(const Result& result, Outcome& outcome) const;

    /// Takes what a hike costs.
    static void Pay(Outcome& outcome);
    /// Its OK ends the hike.
    EncounterResultPopup Told(const Outcome& outcome, std::string text) const;
    /// Cost, diary and popup.
    void Tell(Outcome& outcome, std::string text, std::string diaryLine) const;
};

/// One of the twenty-five that are no place.
void PlayOrdinary(const Hike& hike);
/// What the traveller has not said in this run.
Results UntoldOf(const ExploreEncounterSettings& traveller);

} // namespace Adventure
