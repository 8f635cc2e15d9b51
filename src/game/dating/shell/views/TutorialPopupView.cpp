/*
 * Shows the two stages of the tutorial and reports the end of each. The constructor builds the
 * message cards once from the settings and hides both stages; `Show` then slides in the cards or
 * fades in the swipe tips. The cards wait for the accept button, while the tips fade out by
 * themselves. Both ways end in `Done`, which hides the stage and calls what the asker left in
 * `_onDoneAction`.
 */
#include "game/dating/shell/views/TutorialPopupView.h"

#include "engine/ui/Stage.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/views/BoundView.h"
#include "game/ui/screens/ScreenManager.h"

namespace DatingSim {
namespace {

/// Its texts are keys, or stand for themselves.
struct TutorialMessageData {
    FIELDS(TutorialMessageData, Icon, Label, Content)
    ui::Sprite Icon;
    std::string Label, Content;
};

struct DatingSimTutorialSettings : Settings::Base {
    FIELDS(DatingSimTutorialSettings, _tutorialMessages, _fadeIn, _fadeOut)
    std::vector<TutorialMessageData> _tutorialMessages;
    // In seconds. With these defaults the tips take 1.5 to appear and 2 to vanish, 3.5 in all.
    float _fadeIn = 1.5f, _fadeOut = 2;
};
REGISTER_SETTINGS(DatingSimTutorialSettings);

class TutorialMessageView : public BoundView<TutorialMessageData> {
    ui::Image _icon{this, "icon"};
    ui::Text _label{this, "label"}, _content{this, "content"};

    // Falls back to the key when the lookup gives no words, so the settings may hold plain text in
    // place of a key.
    static std::string WordsFor(const std::string& key) {
        std::string words = Localize(key);
        return words.empty() ? key : words;
    }

public:
    std::string Template() const override { return "DatingSimTutorialMessage"; }
    void Init(TutorialMessageData model) override {
        // Moves the argument into `Model`, so the lines below must read `Model` and not `model`.
        BoundView::Init(std::move(model));
        _icon.Picture = Model.Icon;
        _label = WordsFor(Model.Label);
        _content = WordsFor(Model.Content);
    }
};

constexpr double SlideSeconds = 0.3;

} // namespace

TutorialPopupView::TutorialPopupView() {
    _firstStageContent.Active = _secondStageContent.Active = false;
    _firstStageContent.Covers = true;
    for (const TutorialMessageData& message : SettingsProvider::Get<DatingSimTutorialSettings>()._tutorialMessages)
        _tutorialMessagesContent.Add<TutorialMessageView>().Init(message);
    _title = Localize("tutorial/title");
    _acceptButton.Text = Localize("tutorial/accept");
    _acceptButton.OnClick = [this] { Hide(); };
    _exitButton.Label = Localize("my_life");
    _exitButton.OnClick = [] { EventSystem::Send<DatingSim_ExitEvent>(); };
    _likeTip = Localize("tutorial/like_tip");
    _dislikeTip = Localize("tutorial/dislike_tip");
    EventSystem::Subscribe<DatingSim_ShowTutorialEvent>(this, &TutorialPopupView::Show);
    // Whoever leaves the cards, or has found somebody, has seen enough of how they move.
    const auto enough = [this](const auto&) { _secondStageContent.Active = false; };
    EventSystem::Subscribe<Messages::ScreenChanged>(this, enough);
    EventSystem::Subscribe<DatingSim_MatchEvent>(this, enough);
}

void TutorialPopupView::Show(DatingSim_ShowTutorialEvent show) {
    _onDoneAction = std::move(show.OnDone);
    if (show.Stage == 0) {
        // `Hide` leaves the accept button disabled, so it has to be enabled again for another
        // showing.
        _firstStageContent.Active = _acceptButton.Interactable = true;
        _firstStageContent.Offset = {0, ui::Stage::Height};
        _firstStageContent.MoveTo({}, SlideSeconds);
        return;
    }
    const auto& settings = SettingsProvider::Get<DatingSimTutorialSettings>();
    _secondStageContent.Active = true;
    _secondStageContent.Alpha = 0;
    // The fade-out starts only when the fade-in is done. Its length is copied into the callback,
    // which runs after this method has returned and its locals are gone.
    _secondStageContent.FadeTo(1, settings._fadeIn).OnDone([this, seconds = settings._fadeOut] {
        _secondStageContent.FadeTo(0, seconds, engine::Ease::InOutBack).OnDone([this] { Done(_secondStageContent); });
    });
}

void TutorialPopupView::Hide() {
    // A second press during the slide would start the motion again. The cards came from one edge
    // and leave past the opposite one, hence the minus.
    _acceptButton.Interactable = false;
    _firstStageContent.MoveTo({0, -ui::Stage::Height}, SlideSeconds).OnDone([this] { Done(_firstStageContent); });
}

void TutorialPopupView::Done(ui::Element& stage) {
    stage.Active = false;
    // Emptied before the call, so the action runs once, and one that asks for another stage can
    // store a new action without losing it. An empty action is skipped.
    if (auto done = std::exchange(_onDoneAction, {})) done();
}

} // namespace DatingSim
