#pragma once

#include "game/core/NavigationElementType.h"
#include "game/save/GlobalSaveData.h"

/// One step of the way round the main screen: when it comes, and what a tap on it does.
struct TutorialRow {
    enum class Ending { Nothing, NextStep, NextYear, Tap, TapAndTell };

    TutorialStepType Step;
    /// It comes in the year of this age,
    std::optional<int> Age{};
    /// or after this step; if that one opens a screen, whenever that screen lists `Entry`.
    std::optional<TutorialStepType> After{};
    /// What its control stands for.
    std::optional<NavigationElementType> Entry{};
    Ending End = Ending::Nothing;
    bool ForAdults = false;

    bool LightsARow() const { return After && Entry; }

    static const std::vector<TutorialRow>& All();
    /// None for what is no step of the way.
    static const TutorialRow* Of(TutorialStepType step);
};
