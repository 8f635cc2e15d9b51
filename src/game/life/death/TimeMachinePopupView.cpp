/*
 * Lets the player choose how many years to go back. Setup adds a row for each configured number of
 * years whose date is among the saved states, and proposes the first of them. The proposal and
 * every later click go through OnChecked, which keeps the choice and sets the toggles of all rows;
 * the gold button sends that choice as TimeMachineUse. Closing sends no choice, but after a death
 * it also tells the last page to come back.
 */
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/death/TimeMachine.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/ui/kit/Effects.h"
#include "game/ui/kit/LayoutGroupSeparator.h"
#include "game/ui/popups/PopupView.h"

#include <algorithm>

namespace {

/// One offer. Of all rows one is chosen.
class TimeMachineListItem : public ui::View {
public:
    void Setup(int years, std::string description, std::string extended, std::function<void(int)> onChecked) {
        _descriptionText = std::move(description);
        _extendedText = std::move(extended);
        // The toggle's new state is ignored: a click on the chosen row reports its years again,
        // and SetChosen then switches it back on.
        _toggle.OnChange = [years, onChecked = std::move(onChecked)](bool) { onChecked(years); };
        _years = years;
    }
    void SetChosen(int years) { _toggle.On = _years == years; }

private:
    ui::Text _descriptionText{this, "description"}, _extendedText{this, "extended"};
    ui::Toggle _toggle{this, "toggle"};
    int _years = 0;
};

class TimeMachinePopupView : public PopupView<TimeMachinePopup> {
    ui::Text _title{this, "title"}, _descriptionText{this, "description"};
    CloseButton _close{this, "close"};
    LayoutGroupSeparator _list{this, "list"};
    ui::List _buttons{this, "buttons"};
    ui::Element _particlesParent{this, "particles"};
    ParticlesIcon _particlesIcon{&_particlesParent, "stars"};
    // Years to go back; 0 as long as no row has been chosen.
    int _currentChoice = 0;
    // Copied from the settings because OnClose needs it after Setup is over.
    bool _deathProcess = false;

    void Setup(const std::shared_ptr<TimeMachinePopup>& settings) override {
        PopupView::Setup(settings);
        IgnoreConfirmKey = true;
        auto text = [](std::string_view key) { return LocalizationProvider::GetRandom(key); };
        _title = text("TimeMachinePopup_headerText");
        std::string warning = text("TimeMachinePopup_descriptionText");
        if (DailyRewards::IsTodaysUnwrapped()) warning += " " + text("TimeMachinePopup_gift");
        _descriptionText = warning;
        _deathProcess = settings->DeathProcess;
        _close.OnClick = [this] { OnClose(); };
        // Stays 0 when no saved state fits, which turns off both the button and the proposal
        // below.
        int first = 0;
        for (int years : SettingsProvider::Get<TimeMachineSettings>().YearsOptions()) {
            const auto& saved = settings->SavedStatesData;
            // Only an exact match of dates counts. With the options 1, 3, 5, 10 and 20 and states
            // saved for 1 and 5 years back, the rows are 1 and 5, and 1 is proposed.
            if (std::ranges::find(saved, TimeMachineSettings::TargetDate(years)) == saved.end()) continue;
            if (!first) first = years;
            std::string unit =
                text(years > 1 ? "TimeMachineListItem_description_years" : "TimeMachineListItem_description_year");
            // The second text gives the age to return to: a character of 70 who goes back 5 years
            // is 65.
            _list.AddElement<TimeMachineListItem>().Setup(
                years, StringUtils::Format(text("TimeMachineListItem_description"), {years, unit}),
                StringUtils::Format(text("TimeMachineListItem_extended_description"), {settings->CharacterAge - years}),
                [this](int chosen) { OnChecked(chosen); });
        }
        // The action reads the choice when it is clicked, so it sends the row chosen last and not
        // the one proposed at the start.
        InstantiateActionButtonMini({.Title = text("TimeMachinePopup_btn"),
                                     .Action = [this] { EventSystem::Send(Messages::TimeMachineUse(_currentChoice)); },
                                     .IsGold = true},
                                    _buttons)
            .SetInteractable(first > 0);
        // This has to follow the loop, because OnChecked reaches only the rows that are in the
        // list by then.
        if (first) OnChecked(first);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    void OnChecked(int years) {
        _currentChoice = years;
        _list.Each<TimeMachineListItem>([&](TimeMachineListItem& row) { row.SetChosen(years); });
    }

    // The message for the last page goes out before the popup is closed, and only if the popup was
    // opened from there.
    void OnClose() {
        if (_deathProcess) EventSystem::Send<Messages::TimeMachinePopupClose_AfterDeath>();
        EventSystem::Send(Messages::Popup_Close(false, _deathProcess));
    }

    void Show() override {
        Active = true;
        DoResultPopupAnimation({&_list, &_buttons}, _particlesParent, PopupSoundType::Open);
        _particlesIcon.StartParticles(ParticleMaterialType::SilverStar);
    }
    // The argument is dropped: the base class gets false, whatever the caller asks for.
    void Hide(bool) override { PopupView::Hide(false); }
};
REGISTER_POPUP_VIEW(TimeMachinePopupView);

} // namespace
