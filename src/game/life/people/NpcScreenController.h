#pragma once

#include "game/ui/ScreenEvents.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

/// What somebody says from now on: `EventSystem::Send(BubbleTextComponent{"Leave me alone."})`.
struct BubbleTextComponent {
    std::string BubbleTextValue;
};

namespace Messages {

/// The player has chosen an answer of a running talk.
struct ActionResponseButton_Click : ClassMessage {
    explicit ActionResponseButton_Click(int choiceIndex) : ChoiceIndex(choiceIndex) {}
    int ChoiceIndex;
    int CurrentDropDownIndex = 0;
};
struct NpcScreen_DropDownValueChanged : ClassMessage {
    explicit NpcScreen_DropDownValueChanged(int value) : Value(value) {}
    int Value;
};

} // namespace Messages

/// One answer in a talk.
class ResponseButton : public ui::View {
public:
    ResponseButton(std::string title, int index);
    bool Press() { return _button.Press(); }
    const std::string& Title() const { return _button.Text; }

private:
    ui::Button _button{this, "button"};
};

/// What a list of things to do looks like, or a talk that goes on.
enum class NpcScreenMode { Activities, Interaction };

/// Where the player acts on one person: the last one on the way through the main menus.
class NpcScreenController : public ScreenController, public EventListener {
public:
    NpcScreenController();

    NpcScreenMode Mode() const { return _mode; }
    const HeaderView& Header() const { return _headerView; }
    const std::string& Info() const { return _info.Value; }
    const std::string& Bubble() const { return _bubbleText.Value; }
    /// The things to do, and the answers of a talk.
    const ui::List& Communications() const { return _communications; }
    const ui::List& Answers() const { return _answers; }
    bool ShowsSympathy() const { return _sympathy.Active; }
    const ParameterBarNpcController& Relationship() const { return _relationship; }
    const ParameterBarNpcController& Sympathy() const { return _sympathy; }

private:
    void OnStart() override { Initialize(); }
    void Initialize();
    void UpdateView(const std::shared_ptr<NavigationPoint>& point, const std::shared_ptr<Npc>& npc);
    void ShowCommunications(std::vector<std::shared_ptr<NavigationPoint>> points);
    /// The player turns to something else.
    void ForgetChanges();
    void SetBubbleText(std::string text);
    /// Toddlers never say what adults do.
    std::string TryGetBubbleText(std::string text) const;

    void OnUIViewActivities(Components::UIViewActivities changes);
    void OnPersonEmotion(Components::PersonEmotionEventComponent event);
    void OnUpdateCurrentScreen(Components::UpdateCurrentScreen);
    void OnNavigationPointChanged(Components::NavigationPointChanged change);
    void ChangeBubbleText(BubbleTextComponent bubble);
    /// Lets the face play one emotion after the other.
    void OnEmotionButton();
    void PlayNpcEmotion(AnimationType type);

    HeaderView _headerView{this, "header"};
    PersonIcon _face{this, "face"};
    ui::Button _emotionButton{this, "emotion"};
    ui::Element _bubble{this, "bubble"};
    ui::Text _bubbleText{&_bubble, "bubbleText"};
    /// The age chooses the sky behind the person.
    ui::Text _name{this, "name"}, _info{this, "info"}, _stage{this, "stage"};
    ParameterBarNpcController _relationship{this, "relationship", ParameterType::Relationship};
    ParameterBarNpcController _sympathy{this, "sympathy", ParameterType::Sympathy};
    WealthBarController _wealth{this, "wealth"};

    ui::Element _activitiesPanel{this, "activitiesPanel"};
    ui::Text _activitiesTitle{&_activitiesPanel, "activitiesTitle"};
    ui::List _communications{&_activitiesPanel, "communications"};
    /// Empty but for testers.
    ui::List _cheats{this, "cheats"};

    ui::Element _interactionPanel{this, "interactionPanel"};
    ui::Text _activityTitle{&_interactionPanel, "activityTitle"}, _activityText{&_interactionPanel, "activityText"};
    ui::Image _activityIcon{&_interactionPanel, "activityIcon"};
    ui::List _dropdown{&_interactionPanel, "dropdown"}, _slider{&_interactionPanel, "slider"};
    /// How much both enjoy it; the first bar is the player's.
    ui::List _enjoyment{&_interactionPanel, "enjoyment"};
    /// What it did to the character.
    ui::List _changes{&_interactionPanel, "changes"};
    ui::List _answers{&_interactionPanel, "answers"};

    NpcScreenMode _mode = NpcScreenMode::Activities;
    std::shared_ptr<Npc> _npc;
    std::size_t _currentAnimation = 0;
    engine::Motion _bubbleAnimation;
};
