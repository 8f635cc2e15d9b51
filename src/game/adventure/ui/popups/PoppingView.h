#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/EventSystem.h"
#include "game/ui/kit/sound/Sounds.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/ShowPopup.h"

#include <functional>

namespace Adventure {

/// A popup of the island whose card pops in and is gone at once. A tap beside it does nothing.
template<class T> class PoppingView : public PopupView<T> {
public:
    PoppingView() { _root.Scale = 0; }

    void Setup(const std::shared_ptr<T>& settings) override {
        PopupView<T>::Setup(settings);
        this->IgnoreCloseByDarkBack = true;
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }
    void Show() override {
        this->Active = true;
        this->DoResultPopupAnimation({&_header, &_content}, _root, PopupSoundType::Result);
    }
    void Hide(bool) override { PopupView<T>::Hide(false); }

protected:
    /// Gives a button its words and its work, which is not done once the popup was told to hide.
    void Wire(ui::Button& button, std::string title, std::function<void()> action) {
        button.Text = title;
        button.OnClick = [this,
                          settings = ActionButtonSettings{.Title = std::move(title), .Action = std::move(action)}] {
            this->CallButtonClick(settings);
        };
    }

    ui::Element _root{this, "root"};
    ui::Text _header{this, "header"}, _content{this, "content"};
};

/// One medal, pale until it is won.
class MedalState : public ui::View {
public:
    explicit MedalState(const MedalStateSettings& settings) {
        _medalImage.Picture = settings.MedalImage;
        _effect.Active = settings.UseParticles;
    }

private:
    ui::Image _medalImage{this, "medal"};
    ui::Element _effect{this, "effect"};
};

} // namespace Adventure
