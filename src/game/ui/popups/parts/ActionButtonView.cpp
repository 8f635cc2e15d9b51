/*
 * Gives popup buttons their look, caption, sound and optional parts. The constructor hides those
 * parts, and the setters bring them in as the host needs them; what a press does is not decided
 * here.
 */
#include "game/ui/popups/parts/ActionButtonView.h"

#include "engine/Runtime.h"
#include "engine/platform/AdsSdk.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/kit/sound/AudioSet.h"

#include <sstream>

ActionButtonView::ActionButtonView(ui::ColorName look) {
    Button.Color = std::move(look);
    Button.Haptic = HapticPattern::Selection;
    // The casts give the entries one common pointer type, which the braced list needs.
    for (ui::Element* hidden :
         {&_particlesIcon, static_cast<ui::Element*>(&_icon), static_cast<ui::Element*>(&_value), &_adsSign, &_tooDear})
        hidden->Active = false;
}

void ActionButtonView::SetButton(const std::string& title, bool adSign) {
    // Only an empty title on an ad button is replaced; without an ad it stays empty. The sign also
    // needs the ads SDK to have videos.
    Button.Text = adSign && title.empty() ? LocalizationProvider::GetRandom("watch_ad_button") : title;
    _adsSign.Active = adSign && engine::Single<engine::AdsSdk>().HasVideos();
}

void ActionButtonView::SetButtonSound(ActionButtonSoundType type) {
    const ActionButtonSounds* entry = SettingsProvider::Get<AudioSet>().Find(type);
    Button.Sound = entry ? entry->Sound : "none";
}

// False changes nothing: it does not hide parts that were shown before.
void ActionButtonView::SetIconWithValue(bool value) {
    if (!value) return;
    _icon.Active = true;
    _value.Active = true;
}

void ActionButtonView::SetValue(float value) {
    // A stream writes 5 as "5" and 2.5 as "2.5", where std::to_string would add zeros.
    std::ostringstream text;
    text << value;
    _value.Value = text.str();
}

ActionButtonMiniGoldView::ActionButtonMiniGoldView(ui::ColorName look) : ActionButtonMiniView(std::move(look)) {}

void ActionButtonMiniGoldView::SetButton(const std::string& title) {
    Button.Text = title.empty() ? LocalizationProvider::GetRandom("watch_ad_button") : title;
    _particlesIcon.Active = true;
}

RandomActionButtonMiniView::RandomActionButtonMiniView() : ActionButtonMiniView("plum") {
    Button.Icon = "🎲";
    Button.Text = LocalizationProvider::GetRandom("random_choice_button");
}

void ButtonWithPriceView::SetData(const std::string& title, const std::string& price) {
    Button.Text = title;
    _price = price;
}
