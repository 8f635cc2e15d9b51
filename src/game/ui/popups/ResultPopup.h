#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

class Person;
enum class Emotion : std::int32_t;

/// Only `Punch` looks different: it leaves blood on the screen.
ENUM(PopupAnimationType, Default, Result, Shake, Punch)

/// Counts what the player sets going; see `RecentChanges`.
int PresentAct();

/// The popup that tells how something turned out. A tap beside it never closes it.
struct ResultPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const { return "Header: " + HeaderText; }

    std::string HeaderText;
    std::string ContentText;
    ui::Sprite Icon;
    /// The colour of the stage.
    ui::ColorName Accent = "plum";
    std::vector<::InfoBarSettings> InfoBarSettings;
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::TwoSidesBarSettings> TwoSidesBarSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
    std::vector<::ButtonWithPriceSettings> ButtonWithPriceSettings;
    PopupAnimationType AnimationType = PopupAnimationType::Result;
    PopupSoundType SoundType = PopupSoundType::Result;
    ::ScreenDropsAmount ScreenDropsAmount = ::ScreenDropsAmount::Small;
    std::optional<HapticPattern> HapticType;
    bool EnableCloseButton = false;
    /// Shows this person's face instead of the picture; the callback runs once it is there.
    std::pair<std::shared_ptr<Person>, std::function<void(Person&)>> PersonSettings;
    /// What the face plays; again and again when the flag is set.
    std::pair<std::vector<Emotion>, bool> PersonEmotion;
    /// Whose result it is. It may wait in its queue while the player answers something else.
    int Act = PresentAct();

    /// Takes the variant of this number as the text.
    void AddContent(const LocalizedText& texts, std::string_view key, int index) {
        ContentText = LocalizationProvider::GetAll(texts, key).at(static_cast<std::size_t>(index));
    }
    void AddPerson(std::shared_ptr<Person> person, std::function<void(Person&)> callback = {}) {
        PersonSettings = {std::move(person), std::move(callback)};
    }
    void AddTextInfo(::InfoTextSettings line) { InfoTextSettings.push_back(std::move(line)); }
    void AddPriceInfo(::InfoPriceSettings line) { InfoPriceSettings.push_back(std::move(line)); }
    void AddStatusBar(::InfoBarSettings bar) { InfoBarSettings.push_back(std::move(bar)); }
    void AddTwoSidesBar(::TwoSidesBarSettings bar) { TwoSidesBarSettings.push_back(std::move(bar)); }
    void AddButton(ActionButtonSettings button) { ActionsSettings.push_back(std::move(button)); }
};
