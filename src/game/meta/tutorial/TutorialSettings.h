#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/save/GlobalSaveData.h"
#include "game/ui/kit/DarkMask.h"

class ContentFaults;

/// Controls of the main screen that a step can light. Its four doors are tagged with the type of their entry.
namespace TutorialTags {
inline constexpr const char *Parameters = "Parameters", *AgeButton = "AgeButton", *Diary = "Diary";
}

/// How one step looks.
struct TutorialSettings {
    FIELDS(TutorialSettings, CharacterFaceMask, ParentTag, tutorialStepType, TextPosition, HeaderText, BodyText, Scale,
           PopupSprite)
    bool CharacterFaceMask = true;
    std::string ParentTag;
    TutorialStepType tutorialStepType = TutorialStepType::CharacterParameters;
    DarkMaskableTextEnum TextPosition = DarkMaskableTextEnum::Middle;
    std::string HeaderText, BodyText; ///< keys of the common texts, without the name of the part
    float Scale = 1;                  ///< of the room around the control
    std::string PopupSprite;
};

struct TutorialSettingsList : Settings::Base {
    FIELDS(TutorialSettingsList, _tutorialSettings2D, _tutorialSettings3D)
    std::vector<TutorialSettings> _tutorialSettings2D, _tutorialSettings3D;

    /// None when the running part has no entry for it.
    const TutorialSettings* GetStepSettings(TutorialStepType stepType) const;
    void Check(ContentFaults& faults) const;
};

namespace Components {

/// Asks for a step; it waits until the step can be shown.
struct TutorialStepStart {
    TutorialStepType StepType{};
};
/// The step on the screen.
struct TutorialComponent {
    TutorialStepType StepType{};
};
struct TutorialStepEnd {
    TutorialStepType StepType{};
};

} // namespace Components
