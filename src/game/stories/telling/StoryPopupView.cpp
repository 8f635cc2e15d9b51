/*
 * Shows the question or reply of a story with its stage, its buttons and, where asked for, a panel
 * for rating. Setup fills the popup from its settings, and button presses come back through
 * CallButtonClick, which lets one answer through. The rating panel works beside that: it slides
 * in, opens on a click or by itself, sends one vote and removes itself, without touching the
 * story.
 */
#include "engine/Text.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/Emoji.h"
#include "game/stories/telling/StoryPopup.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupView.h"

namespace {

/// Waits at the edge of the screen, and asks once whether the story was liked.
class StoryRatePanelView : public ui::View {
public:
    StoryRatePanelView() {
        _rateButton.OnClick = [this] { OnRatePanelClick(); };
        _like.OnClick = [this] { Vote(true); };
        _dislike.OnClick = [this] { Vote(false); };
        // Voting is possible only once the panel is open; OnRatePanelClick enables both buttons.
        _like.Interactable = _dislike.Interactable = false;
    }

    // OnStart reads what is set here, so this has to be called before it.
    void Init(bool storyRateAutoShow, bool isStoryPopup) {
        _autoShow = storyRateAutoShow;
        _isStoryPopup = isStoryPopup;
    }

private:
    static constexpr float RateButtonWidth = 150;

    void OnStart() override {
        using engine::Ease;
        // One random text serves both the label and the visible words; a second draw could give a
        // different one.
        _rateButton.Label = *(_rateText = LocalizationProvider::GetRandom("story_rate")).Value;
        _like.Label = LocalizationProvider::GetRandom("story_rate_like");
        _dislike.Label = LocalizationProvider::GetRandom("story_rate_dislike");
        _slide = MoveTo({-RateButtonWidth, 0}, 0.3);
        // The star shrinks from 1 to 0.8 and grows back, three seconds for a round.
        Keep(engine::Motion())
            .Add(1.5, Ease::InQuart, [this](float t) { _starImage.Scale = 1 - .2f * t; })
            .Add(1.5, Ease::OutQuart, [this](float t) { _starImage.Scale = .8f + .2f * t; })
            .Endless()
            .Start();
        if (_autoShow) Keep(engine::Motion()).Pause(1).Call([this] { OnRatePanelClick(); }).Start();
    }

    void OnRatePanelClick() {
        // The timer of OnStart and a click can both lead here; the first disables the button and
        // the other does nothing.
        if (!_rateButton.Interactable) return;
        _rateButton.Interactable = false;
        _like.Interactable = _dislike.Interactable = true;
        // Stops the first slide if it is still under way, as two motions would pull the panel to
        // different places. The new target lies one stage width further: with a stage 1000 wide it
        // is -1150.
        _slide.Kill();
        _slide = MoveTo({-RateButtonWidth - ui::Stage::Width, 0}, 0.4, engine::Ease::OutCubic);
    }

    void Vote(bool like) {
        _like.Interactable = _dislike.Interactable = false;
        _slide.Kill();
        // The vote is sent at once, but the panel is destroyed only after it has slid back.
        MoveTo({}, 0.3, engine::Ease::InCubic).OnDone([this] { Destroy(); });
        AnalyticsManager::Instance().SendCustomEvent(
            _isStoryPopup ? GameEvents::StoryRate : GameEvents::StoryAnswerRate, {{"Like", like}});
    }

    ui::Button _rateButton{this, "open"}, _like{this, "like"}, _dislike{this, "dislike"};
    ui::Element _starImage{this, "star"};
    ui::Text _rateText{this, "text"};
    engine::Motion _slide;
    bool _autoShow = false, _isStoryPopup = false;
};

class StoryPopupView : public PopupView<StoryPopup> {
public:
    // A story goes on through the Action of a button, so a dismissal by key would leave it without
    // an answer.
    StoryPopupView() { IgnoreDismissKey = true; }

    void Setup(const std::shared_ptr<StoryPopup>& settings) override {
        PopupView::Setup(settings);
        IgnoreCloseByDarkBack = true;
        _headerText = settings->HeaderText;
        _contentText = settings->ContentText;
        SetStage(*settings);
        SetButtons(settings->StoryButtonSettings);
        // A reply whose rating does not open by itself gets no panel.
        if (settings->StoryRateAutoShow || settings->IsStoryPopup)
            _rateParent.Add<StoryRatePanelView>().Init(settings->StoryRateAutoShow, settings->IsStoryPopup);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

private:
    void SetStage(const StoryPopup& settings) {
        _backgroundIcon.Picture = text::Lower(reflect::NameOf(settings.PopupDesignType));
        const auto me = Vitora::Model::Instance().GetCharacter();
        _cell.Active = me && me->IsPrisoner();
        std::string actors;
        for (const ui::Sprite& actor : settings.Scene) actors += (actors.empty() ? "" : " ") + actor;
        _scene.Picture = actors;
        _personIcon.Active = settings.Person != nullptr;
        if (settings.Person) _personIcon.Initialize(settings.Person);
    }

    void SetButtons(const std::vector<StoryButtonSettings>& answers) {
        bool single = answers.size() == 1;
        _buttonParent.Active = single;
        _buttonsGridParent.Active = !single;
        std::vector<ActionButtonSettings> buttons;
        for (const StoryButtonSettings& answer : answers) {
            auto [icon, words] = SplitIcon(answer.Title);
            // The reference is good only until the next emplace_back, which may move the elements.
            const ActionButtonSettings& button =
                buttons.emplace_back(ActionButtonSettings{.Title = words, .Action = answer.Action});
            ActionButtonView& view = single ? InstantiateActionButton(button, _buttonParent)
                                            : InstantiateActionButtonMini(button, _buttonsGridParent);
            view.Button.Icon = icon;
        }
        // Three answers make an odd grid, so one more button is made from the same list; two or
        // none add nothing, and a single answer has its own place.
        if (!single && buttons.size() % 2) InstantiateRandomActionButtonMini(std::move(buttons), _buttonsGridParent);
    }

    /// A story gives one answer, whichever button is pressed next.
    void CallButtonClick(const ActionButtonSettings& button) override {
        // The action is checked first, so a button without one does not use up the answer. The
        // exchange gives false to the first press and true to later ones, which are ignored.
        if (button.Action && !std::exchange(_answered, true)) button.Action();
    }

    ui::Text _headerText{this, "header"}, _contentText{this, "content"};
    ui::Image _backgroundIcon{this, "design"};
    ui::Element _cell{this, "cell"}; ///< where a prisoner's dark stories are played
    ui::Image _scene{this, "scene"}; ///< emoji with blanks between them
    PersonIcon _personIcon{this, "person"};
    ui::List _buttonParent{this, "button"}, _buttonsGridParent{this, "buttons"}, _rateParent{this, "rate"};
    bool _answered = false;
};
REGISTER_POPUP_VIEW(StoryPopupView);

} // namespace
