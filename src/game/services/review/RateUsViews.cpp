/*
 * Fills two popups that show the character with a fixed happy face: one asks for a rating of one
 * to five stars, the other gives thanks. Both start their Setup with the shared Begin, which
 * prepares the portrait, the swipe and the background, and then add their own texts and buttons.
 * The answers leave through the callbacks of the settings record.
 */
#include "game/model/looks/Emotions.h"
#include "game/model/person/Person.h"
#include "game/services/review/RateUs.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/appearance/RandomAppearance.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/Shake.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/popups/parts/PaleUntilReady.h"
#include "game/ui/popups/parts/PopupDrag.h"

#include <array>

namespace {

/// The character on a good day, however the day is. It goes by its buttons or a swipe.
template<class Record> class HappyFacePopupView : public PopupView<Record> {
protected:
    static std::string Word(const std::string& key) {
        // Picks a variant at random on each call, so a text that must stay the same has to be kept
        // by the caller.
        return LocalizationProvider::GetRandom(RateUsTexts, "rate_us/" + key);
    }

    void Begin(const std::shared_ptr<Record>& settings, std::string cloneId, std::function<void(bool)> swiped) {
        // The qualified name calls the base version directly. A plain virtual call would land in
        // the derived Setup, which called Begin, and never end.
        PopupView<Record>::Setup(settings);
        _closeButton.Interactable = false;
        auto clone = appearance::CloneForAppearance(std::move(cloneId), *settings->Character, true);
        clone->SetIdleEmotionSelector(std::make_shared<ConstantIdleEmotionSelector>(EmotionIdle::NeutralHappy));
        _personIcon.Initialize(clone);
        _popupDrag.OnClose = [swiped = std::move(swiped)](bool slidAway) {
            // A popup that is already being hidden, for instance after a button, must not report a
            // swipe as a second answer.
            if (swiped && !Vitora::Model::Instance().HasHideCurrentPopupComponent()) swiped(slidAway);
        };
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    ui::Text _header{this, "header"}, _content{this, "content"};
    ui::List _buttons{this, "buttons"};

private:
    void OnUpdate() override { _popupDrag.Update(); }

    CloseButton _closeButton{this, "close"};
    PopupDrag _popupDrag{this, "drag"};
    PersonIcon _personIcon{this, "person"};
};

class RateUsPopupView : public HappyFacePopupView<RateUsPopup> {
    ui::Element _starContainer{this, "stars"};
    std::array<ui::Button*, 5> _stars{};
    // Built from _starContainer, which therefore has to stay declared above it.
    Shake _shake{_starContainer};
    // Zero-based; -1 means that no star has been chosen yet.
    int _selectedStarIndex = -1;

    void Setup(const std::shared_ptr<RateUsPopup>& settings) override {
        Begin(settings, "RateUsClone", settings->Cancel);
        _header = Word("title");
        _content = Word("description");
        for (int star = 0; star < 5; ++star) {
            auto& button = _starContainer.Add<Star>(star);
            button.Label = Word("stars/" + std::to_string(star + 1));
            button.OnClick = [this, star] { OnStarClick(star); };
            _stars[static_cast<std::size_t>(star)] = &button;
        }
        // The lambda copies the shared pointer, so the record lives as long as the button does.
        // The button looks pale until a star is chosen but still takes clicks, which OnConfirm
        // answers with a shake.
        InstantiateActionButton(
            {.Title = Word("confirm"), .Action = [=, this] { OnConfirm(*settings); }, .IsGold = true}, _buttons)
            .Add<PaleUntilReady>([this] { return _selectedStarIndex >= 0; });
        // Shares the callback with the swipe; false says that the popup was not slid away.
        auto later = [settings] { settings->Cancel(false); };
        InstantiateActionButton({.Title = Word("later"), .Action = later}, _buttons).Button.Tag = "RateUsLater";
    }

    struct Star : ui::Button {
        explicit Star(int place) : Button(nullptr, "star" + std::to_string(place)) {}
    };

    void OnStarClick(int value) {
        _selectedStarIndex = value;
        // A click on the third star has the value 2: stars 0 to 2 turn gold, and 3 and 4 lose it.
        for (int star = 0; ui::Button * button : _stars) button->Color = star++ <= value ? "gold" : "";
    }

    void OnConfirm(const RateUsPopup& settings) {
        // Clicks during the shake are dropped, even if a star has been chosen meanwhile; this also
        // keeps the shake from starting anew.
        if (_shake.Playing()) return;
        if (_selectedStarIndex < 0) return _shake.Start();
        // Passes the index, not the label: the star labelled from "stars/4" arrives as 3.
        settings.RateClick(_selectedStarIndex);
    }
};
REGISTER_POPUP_VIEW(RateUsPopupView);

class ThanksPopupView : public HappyFacePopupView<ThanksPopup> {
    ui::Text _bubbleText{this, "bubble"};

    void Setup(const std::shared_ptr<ThanksPopup>& settings) override {
        // A swipe goes to Close, while the button below goes to Confirm.
        Begin(settings, "ThanksClone", settings->Close);
        _header = Word("thanks/title");
        _content = Word("thanks/description");
        _bubbleText = Word("thanks/bubble");
        InstantiateActionButton({.Title = Word("thanks/confirm"), .Action = settings->Confirm}, _buttons);
    }
};
REGISTER_POPUP_VIEW(ThanksPopupView);

} // namespace
