/*
 * Draws medals in two places: as buttons in the achievements list, and in a panel that announces a
 * medal just gained. The panel listens for AchieveGetted and puts the settings from the message
 * into a queue. One routine works through that queue, so medals gained together are shown one
 * after another.
 */
#include "game/meta/achievements/Achieve.h"
#include "game/meta/achievements/AchieveGettedPanel.h"
#include "game/ui/facade/Application.h"
#include "game/ui/screens/ActionsScreenController.h"

namespace {

/// A medal in the list. What it asks for can be read while it is locked.
class AchieveButtonView : public NavigationButton {
    ui::Element _lock{this, "lock"};

    void Setup(const NavigationButtonData& data) override {
        _button.Text = data.Title;
        _button.Icon = data.Icon;
        // A button can stand for an element that is no medal, so the colour is set only when the
        // cast succeeds.
        if (const auto* medal = dynamic_cast<const IAchieve*>(Point()->Element.get()))
            _button.Color = reflect::NameOf(medal->Settings()._metal);
        _description = data.Description;
        _lock.Active = data.DisableState;
        _button.Alpha = data.DisableState && Vitora::Application::Part() == PartVT::VT2 ? 0.5f : 1;
    }
};
LISTS_ENTRIES_WITH(Achieve, AchieveButtonView);

} // namespace

AchieveGettedPanel::AchieveGettedPanel() {
    Tag = "NewMedal";
    _icon.Active = _panel.Active = _description.Active = false;
    EventSystem::Subscribe<Messages::AchieveGetted>(this, &AchieveGettedPanel::OnAchieveGetted);
}

void AchieveGettedPanel::OnAchieveGetted(const std::shared_ptr<Messages::AchieveGetted>& message) {
    _achievesToShowQueue.push_back(message->Settings);
    // While the routine runs, a new medal only joins the queue and the loop reaches it later; a
    // second routine would fight over the same icon and texts.
    if (_showing.Done()) _showing = Start(ShowAll());
}

engine::Routine AchieveGettedPanel::ShowAll() {
    constexpr double Shadow = 0.5, Scaling = 0.7, Slide = 0.5, Shine = 1, Reading = 2, TextChange = 0.2;
    // A medal leaves the queue after its whole turn, which adds up to 0.5 + 1.7 + 3.5 + 2.4 + 0.5
    // + 1.2 = 9.8 seconds.
    for (; !_achievesToShowQueue.empty(); _achievesToShowQueue.pop_front()) {
        const auto medal = _achievesToShowQueue.front();
        _icon.Picture = medal->_icon;
        _icon.Color = reflect::NameOf(medal->_metal);
        _title = medal->Title();
        _description = medal->Description();
        _description.Active = false;

        co_await engine::Seconds(Shadow);
        _icon.Active = true;
        co_await engine::Seconds(Scaling + Shine);
        _panel.Active = true;
        co_await engine::Seconds(Slide + Shine + Reading);
        _description.Active = true;
        co_await engine::Seconds(2 * TextChange + Reading);
        _panel.Active = false;
        co_await engine::Seconds(Slide);
        _icon.Active = false;
        co_await engine::Seconds(Scaling + Shadow);
    }
}
