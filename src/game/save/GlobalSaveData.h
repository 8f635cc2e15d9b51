#pragma once

#include "game/save/StateHolder.h"

/// How often the player was asked for a rating, and what came of it.
struct RateUsStateV1 {
    FIELDS(RateUsStateV1, CharacterId)
    std::string CharacterId; ///< the last one it was asked for
};
struct RateUsState {
    FIELDS(RateUsState, DisplayCount, MaybeLaterCount, ResultReceived, StateV1)
    std::int32_t DisplayCount = 0;
    std::int32_t MaybeLaterCount = 0;
    bool ResultReceived = false;
    RateUsStateV1 StateV1;
};

/// The steps of the tutorial, in their order.
ENUM(TutorialStepType, CharacterParameters, TheAgeButton, TheAgelog, Relationships1, Relationships2, Relationships3,
     Occupation, Activities, Assets1, Assets2, Assets3, Assets4, Romance1, Romance2, Romance3, Mature, CreateCharacter)

namespace Save {

/// What holds for the whole game, whoever is being played. Saving keeps what no system of the world answers for.
struct GlobalSaveData : SaveRecord<GlobalSaveData> {
    FIELDS(GlobalSaveData, LeftiesSettingState, SoundState, HardMode, HasInAppReview, InAppReviewYearsThresholdReached,
           HapticState, SavedLanguage, SavedTheme, MainScreenOffset, LastReviewDateTime, TotalPlaytimeInSeconds,
           VitoraPlaytimeInSeconds, AdventurePlaytimeInSeconds, DatingSimPlaytimeInSeconds, TutorialCompletedSteps,
           RateUsState, VersionWhenDataSaved)
    bool LeftiesSettingState = false;
    bool SoundState = true;
    bool HardMode = false;
    bool HasInAppReview = false; ///< nobody reads it
    bool InAppReviewYearsThresholdReached = false;
    bool HapticState = true;
    std::int32_t SavedLanguage = 10; ///< English
    std::int32_t SavedTheme = 0;
    float MainScreenOffset = 0;
    std::string LastReviewDateTime;
    // The counter of play time adds to these in place, so no reset clears them.
    float TotalPlaytimeInSeconds = 0, VitoraPlaytimeInSeconds = 0, AdventurePlaytimeInSeconds = 0,
          DatingSimPlaytimeInSeconds = 0;
    std::vector<TutorialStepType> TutorialCompletedSteps;
    ::RateUsState RateUsState;
    std::string VersionWhenDataSaved;

    void ResetSaveData() override;
};

} // namespace Save

namespace Components {

/// The switches and counters that outlive the character, while the game runs.
struct GlobalStateComponent {
    bool HardModeButtonState = false;
    bool InAppReviewYearsThresholdReached = false;
    std::string LastReviewDateTime;
    ::RateUsState RateUsState;
};
struct TutorialCompletedSteps {
    std::vector<TutorialStepType> TutorialCompletedStepsList;
};

} // namespace Components
