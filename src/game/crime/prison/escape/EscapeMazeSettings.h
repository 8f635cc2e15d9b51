#pragma once

#include "game/core/SettingsProvider.h"
#include "game/crime/prison/escape/EscapeMaze.h"
#include "game/model/occupation/underworld/SecurityLevel.h"

class ContentFaults;

struct EscapeMazeSettings : Settings::Base {
    struct PrisonTypeFirstMovesClass {
        FIELDS(PrisonTypeFirstMovesClass, SecurityLevel, MovesCount)
        ::SecurityLevel SecurityLevel{};
        int MovesCount = 0;
    };
    FIELDS(EscapeMazeSettings, _maps, PeoplesMoveTime, PrisonTypeFirstMoves, TeenPrisonFirstMoves)
    std::vector<SerializeMap> _maps;
    float PeoplesMoveTime = 0.25f; ///< seconds of one step
    // Moves before the guard wakes.
    std::vector<PrisonTypeFirstMovesClass> PrisonTypeFirstMoves;
    int TeenPrisonFirstMoves = 0;

    static const EscapeMazeSettings& Get() { return SettingsProvider::Get<EscapeMazeSettings>(); }
    /// Any of the sound ones; throws when there is none.
    EscapeMaze RandomMaze() const;
    int GetFirstMovesCount(bool isTeenPrison, SecurityLevel level) const;
    void Check(ContentFaults& faults) const;
};
