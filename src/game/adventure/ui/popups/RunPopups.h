/*
 * Carries what the popups of a run show and call: texts, sprites, flags and actions, without any
 * drawing. Each popup's record derives from Popup and nests smaller structs for its repeated
 * parts, such as quests within a branch. The views read the shown values in Setup, so a later
 * change to a record does not redraw an open popup.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/adventure/core/Flags.h"
#include "game/adventure/core/Kinds.h"
#include "game/ui/popups/Popup.h"

#include <functional>
#include <optional>
#include <vector>

namespace Adventure {

// The records of the popups that open and end a run.

struct MedalStateSettings {
    ui::Sprite MedalImage;
    bool UseParticles = false; ///< just won
};
/// The three medals as these flags have them.
std::vector<MedalStateSettings> MedalsOf(const Flags& flags, std::optional<QuestType> justWon = {});

struct AdventureQuest {
    std::string Text;
    // The type is qualified because the member bears the same name.
    Adventure::QuestStatus QuestStatus{};
};
struct AdventureBranch {
    ui::Sprite Icon;
    std::string Title;
    std::vector<AdventureQuest> AdventureQuests;
    ui::Sprite FirstRewardIcon;
    std::string RewardText;
    ui::Sprite SecondRewardIcon;
    bool BranchComplete = false;
};
struct AdventureQuestsPopup : Popup {
    std::vector<AdventureBranch> AdventureBranches;
};

struct EndAdventurePopup : Popup {
    std::string HeaderText, ContentText;
    ui::Sprite Picture;
    std::vector<MedalStateSettings> MedalStateSettingsList;
    // May be empty; the view checks it after sending the close.
    std::function<void()> OnCloseAction;
};

struct AdventureDeathPopup : Popup {
    std::string HeaderText, ContentText;
    // The second action belongs to the revive button.
    std::function<void()> OkButtonAction, SecondButtonAction;
};

struct OfferItem {
    std::string Title, Description;
    ui::Sprite Icon;
};
struct OfferPopup : Popup {
    std::string Title;
    ui::Sprite Icon;
    std::string ButtonText;
    std::vector<OfferItem> DescriptionTexts;
    float Discount = 0; ///< percent
    bool TooDear = false;
    std::function<void()> PurchaseAction;
};

} // namespace Adventure
