#pragma once

#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/rules/Bonuses.h"
#include "game/core/MathUtils.h"
#include "game/ui/popups/Popup.h"

#include <optional>
#include <vector>

namespace Adventure {

class EncounterPopupView;

/// One row of a result. With a title and no content it is the heading of the others.
struct EncounterBonusInfo {
    std::string Title, Content;
    ui::Sprite Icon;
};

/// A gain or a loss in words.
EncounterBonusInfo SignBonusInfo(const std::string& bonus, MathUtils::NumericSign sign);
EncounterBonusInfo ItemBonusInfo(ItemType type);
/// An item that was found or lost.
EncounterBonusInfo ItemBonusInfo(ItemType type, EncounterBonusOperationType operation);
/// What an item did, or with `state` false what it would have taken.
EncounterBonusInfo ItemUsageBonusInfo(const std::string& condition, const std::string& bonus, bool state,
                                      std::optional<ItemType> item);
/// The same of a companion.
EncounterBonusInfo CompanionBonusInfo(const std::string& condition, const std::string& bonus, bool state,
                                      std::optional<NpcProfessionType> profession);

/// One answer of a choice.
struct ButtonWithIconSettings {
    int Index = 0;
    std::string Title;
    /// Only the look: a locked answer runs its action too.
    bool State = false;
    ui::Sprite Icon;
    std::function<void(int index, EncounterPopupView& popup)> ActionWithIndex;
    std::string IconValue;
};

/// What every encounter shows.
struct EncounterPopup : Popup {
    /// The castaway's values before the event and what it did to them, in parts of the whole bar.
    ParameterShares ParameterStates, ParameterChanges;
    std::string HeaderText, ContentText;
    /// A place, its weather and its actors: "beach/storm 🥥 🐒" (IslandPicture.qml).
    ui::Sprite Picture;
    /// Only picture and words, as in the intro.
    bool HideUI = false;
};

/// It can only be answered: it has no cross, and no key dismisses it.
struct EncounterWithChoicePopup : EncounterPopup {
    std::vector<ButtonWithIconSettings> ActionsSettings;
};

struct EncounterResultPopup : EncounterPopup {
    /// Without any, the view adds two that say so.
    std::vector<EncounterBonusInfo> Results;
    HapticPattern HapticTypes = HapticPattern::Selection;
    /// What OK does; it has to close the popup.
    std::function<void()> OnCloseAction;
};

/// Closes itself, and adds no rows.
struct NightEncounterPopup : EncounterResultPopup {};

} // namespace Adventure
