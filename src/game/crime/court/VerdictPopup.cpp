/*
 * Shows a verdict as a stamped form and gives a haptic signal to match. `Setup` fills the form
 * from the settings and remembers the guilt, which `Show` needs for the haptic, so `Setup` has to
 * run first.
 */
#include "game/crime/court/VerdictPopup.h"

#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/InfoFrameView.h"

class VerdictPopupView : public PopupView<VerdictPopup> {
public:
    void Setup(const std::shared_ptr<VerdictPopup>& settings) override {
        PopupView::Setup(settings);
        _guilty = settings->Guilty;
        _header = settings->HeaderText;
        _content = settings->ContentText;
        _icon.Picture = settings->Icon;
        _stamp = settings->Stamp;
        _stamp.Color = _guilty ? "coral" : "leaf";
        if (!settings->Lines.empty()) _info.Add<InfoFrameView>().SetInfoText(settings->Lines);
        if (!settings->Bars.empty()) _info.Add<BarFrameView>().SetBar(settings->Bars);
        // Must follow both additions: it hides the list if neither frame was made, as after an
        // acquittal, which brings no lines and no bars.
        _info.Active = !_info.Children().empty();
        InstantiateActionButton(settings->Ok, _buttons);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    void Show() override {
        PopupView::Show();
        HapticProvider::Haptic(_guilty ? HapticPattern::Failure : HapticPattern::MediumImpact);
    }

private:
    ui::Text _header{this, "header"}, _content{this, "content"}, _stamp{this, "stamp"};
    ui::Image _icon{this, "icon"};
    ui::List _info{this, "info"}, _buttons{this, "buttons"};
    bool _guilty = false;
};
REGISTER_POPUP_VIEW(VerdictPopupView);
