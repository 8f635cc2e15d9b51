/*
 * Shows one person with face, bars and speech bubble, and below them either the tiles of things to
 * do together or the outcome of one. Initialize sets up what belongs to the person; after that the
 * screen lives on events. UpdateView picks the panel from the current navigation point and runs at
 * every refresh, while OnUIViewActivities fills the outcome with its text, answers and inputs. The
 * player's answers go back out as messages, so the screen itself decides nothing about their
 * effect.
 */
#include "game/life/people/NpcScreenController.h"

#include "engine/Random.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/person/settings/KidsSettings.h"
#include "game/services/debug/CheatMenu.h"
#include "game/services/debug/DebugConsole.h"
#include "game/social/communication/Speech.h"
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/EnjoyPanelView.h"
#include "game/ui/kit/SliderView.h"
#include "game/ui/screens/CommunicationTiles.h"
#include "game/ui/screens/ScreenUtils.h"
#include "game/ui/second/PersonFacts.h"

#include <algorithm>

using namespace Components;

REGISTER_SCREEN(NpcScreenController);

// The index is captured by value and sent as the answer. The request to refresh follows it, so the
// answer is sent first.
ResponseButton::ResponseButton(std::string title, int index) {
    _button.Text = std::move(title);
    _button.Haptic = HapticPattern::Selection;
    _button.ClickDelay = 0.3;
    _button.OnClick = [index] {
        EventSystem::Send(Messages::ActionResponseButton_Click(index));
        Vitora::Model::Instance().Send(UpdateCurrentScreen{});
    };
}

// The bubble starts at scale 0 and the outcome parts inactive, so nothing empty shows before there
// is content. OpenPersonInfo is added only in the second layout, which is why Initialize looks for
// it before filling it.
NpcScreenController::NpcScreenController() {
    if (SecondLayout::IsOn()) Add<OpenPersonInfo>();
    _sympathy.Active = false;
    _bubble.Scale = 0;
    for (ui::List* part : {&_dropdown, &_slider, &_enjoyment, &_answers}) part->Active = false;
    _emotionButton.OnClick = [this] { OnEmotionButton(); };
    EventSystem::Subscribe<UIViewActivities>(this, &NpcScreenController::OnUIViewActivities);
    EventSystem::Subscribe<PersonEmotionEventComponent>(this, &NpcScreenController::OnPersonEmotion);
    EventSystem::Subscribe<UpdateCurrentScreen>(this, &NpcScreenController::OnUpdateCurrentScreen);
    EventSystem::Subscribe<NavigationPointChanged>(this, &NpcScreenController::OnNavigationPointChanged);
    EventSystem::Subscribe<BubbleTextComponent>(this, &NpcScreenController::ChangeBubbleText);
    EventSystem::Subscribe<Messages::NavigationPointClick>(this, &NpcScreenController::ForgetChanges);
}

// Without a person in the navigation chain everything stays as it was. Whether sympathy is shown
// must be settled before the bars are set up, since a hidden one is skipped. UpdateView comes last
// and fills the parts that depend on the navigation point.
void NpcScreenController::Initialize() {
    const Vitora::Model& model = Vitora::Model::Instance();
    auto npc = model.GetLastNpcFromNavChain();
    if (!npc) return;
    _npc = npc;
    if (auto* facts = FindOf<OpenPersonInfo>()) facts->Fill(*npc);
    _sympathy.Active = ScreenUtils::ShowsSympathy(*npc);
    _relationship.InitBar(npc);
    if (_sympathy.Active) _sympathy.InitBar(npc);
    _wealth.InitBar(npc);
    std::string greeting = "communication_bubble_npc_" + std::to_string(engine::Single<engine::Random>().Whole(5));
    auto character = model.GetCharacter();
    // With a character the greeting is worded for the two of them; without one the plain localized
    // text is used.
    SetBubbleText(TryGetBubbleText(character ? Speech(*character, *npc).Say({}, greeting)
                                             : LocalizationProvider::GetRandom(greeting)));
    _face.Initialize(npc);
    _face.SetDisplayState(true);
    UpdateView(model.GetCurrentNavPoint(), npc);
}

// Children up to and including 3 have their words replaced by a text from KidsSettings; at 4 they
// speak for themselves. Greetings and later bubble texts both pass through here.
std::string NpcScreenController::TryGetBubbleText(std::string text) const {
    auto npc = Vitora::Model::Instance().GetLastNpcFromNavChain();
    return npc && npc->AgeInYears() <= 3 ? SettingsProvider::Get<KidsSettings>().GetKidText() : text;
}

void NpcScreenController::SetBubbleText(std::string text) {
    _bubbleText = std::move(text);
    // The steps are inserted only the first time, while the duration is still 0; doing so for
    // every text would pile them up. Each start sets the scale back to 0 first, so a new text pops
    // out again even when the bubble is already open.
    if (_bubbleAnimation.Duration() == 0) {
        _bubbleAnimation.Insert(0, 0, engine::Ease::Linear, [this](float) { _bubble.Scale = 0; })
            .Insert(0.3, 0.4, engine::Ease::OutBack, [this](float t) { _bubble.Scale = t; });
    }
    Keep(_bubbleAnimation).Start(); // kept anew each time: what has ended is let go
}

// Needs both a point and a person, otherwise the old view stays. NpcScreen and CooperativeActivity
// show the tiles; every other point shows the outcome panel. The header, name, age stage and
// cheats are refreshed in both cases.
void NpcScreenController::UpdateView(const std::shared_ptr<NavigationPoint>& point, const std::shared_ptr<Npc>& npc) {
    if (!npc || !point) return;
    bool activities =
        point->Type == NavigationElementType::NpcScreen || point->Type == NavigationElementType::CooperativeActivity;
    _mode = activities ? NpcScreenMode::Activities : NpcScreenMode::Interaction;
    _activitiesPanel.Active = activities;
    _interactionPanel.Active = !activities;
    _cheats.Active = activities && DebugConsole::IsUnlocked();
    if (_cheats.Active) {
        // An existing menu is reused and only given the persons again, since this runs at every
        // refresh and would otherwise add another menu each time.
        auto* menu = _cheats.FindOf<CheatMenu>();
        (menu ? *menu : _cheats.Add<CheatMenu>()).SetPersons(npc, Vitora::Model::Instance().GetCharacter());
    }
    _headerView.SetData(point->GetScreenData());
    _name = npc->GetFullName();
    _info = ScreenUtils::WhoIs(*npc);
    _stage = reflect::NameOf(npc->GetAgeStage());
    // What was told while the tiles were still there could not run then.
    if (!activities) return _changes.Each<ChangeView>([](ChangeView& change) { change.InitBar(); });

    _activitiesTitle = LocalizationProvider::GetRandom("nav_title_id_ActivitiesScreen");
    ShowCommunications(Vitora::Model::Instance().GetNavPointsToDisplay());
}

void NpcScreenController::ShowCommunications(NavigationPoints points) {
    CommunicationTiles::Show(_communications, std::move(points));
}

// Runs on a click at a navigation point, so the change shown on these two bars does not carry over
// into the next action.
void NpcScreenController::ForgetChanges() {
    _relationship.ForgetChange();
    _sympathy.ForgetChange();
}

// Everything left from the last outcome is cleared and hidden first, or its answers would stand
// beside the new ones. Then the dropdown, slider and enjoyment panel come back only if the message
// brings something for them.
void NpcScreenController::OnUIViewActivities(UIViewActivities changes) {
    for (ui::List* part : {&_dropdown, &_slider, &_enjoyment, &_answers}) {
        part->Clear();
        part->Active = false;
    }
    _changes.Clear();
    _activityText = changes.Message;
    _activityTitle = changes.ActivityTitle;
    // Without a current point the title colour and icon are left as they were.
    if (auto point = Vitora::Model::Instance().GetCurrentNavPoint()) {
        _activityTitle.Color = SettingsProvider::Get<Icons>().AccentOf(point->Type); // as the tile that was pressed
        _activityIcon.Picture = point->GetButtonData().Icon;
        // With a colour the picture stands on a stage, as those of the other great days do.
        _activityIcon.Color = point->Type == NavigationElementType::WeddingInteraction ? "rose" : "";
    }

    engine::Single<RecentChanges>().ShowIn(_changes, {.InfoBarSettings = changes.BarTitleSettings});
    _answers.Active = true;
    // Each answer carries the index given in the message, not its place on the screen, so the
    // order of buttons does not change what is sent.
    for (const auto& [index, title] : changes.ButtonChoices) _answers.Add<ResponseButton>(title, index);
    // The choices may be missing altogether or be an empty list; both leave the dropdown hidden.
    if (changes.DropListChoices && !changes.DropListChoices->DropdownContent.empty()) {
        _dropdown.Active = true;
        auto& dropdown = _dropdown.Add<DropdownWithTitle>();
        dropdown.SetData("", changes.DropListChoices, false);
        dropdown.OnValueChanged = [](int value) { EventSystem::Send(Messages::NpcScreen_DropDownValueChanged(value)); };
    }
    if (changes.EnableSlider) {
        _slider.Active = true;
        _slider.Add<SliderView>().SetData("", "MoneySlider", changes.SliderMinValue, changes.SliderMaxValue,
                                          changes.SliderValueStep);
    }
    // The panel takes one or two bars. With a single entry the second pointer is null, and entries
    // after the second are not passed to it.
    if (const auto& bars = changes.BarTitleSettings; !bars.empty()) {
        _enjoyment.Active = true;
        _enjoyment.Add<EnjoyPanelView>().SetData(&bars[0], bars.size() > 1 ? &bars[1] : nullptr);
    }
}

void NpcScreenController::OnUpdateCurrentScreen(UpdateCurrentScreen) {
    const Vitora::Model& model = Vitora::Model::Instance();
    UpdateView(model.GetCurrentNavPoint(), model.GetLastNpcFromNavChain());
}

// Takes the point from the event, but the person from the Model, as the event is only used for the
// point here.
void NpcScreenController::OnNavigationPointChanged(NavigationPointChanged change) {
    UpdateView(change.CurrentPoint, Vitora::Model::Instance().GetLastNpcFromNavChain());
}

// An empty text leaves the present bubble alone and does not start its animation again.
void NpcScreenController::ChangeBubbleText(BubbleTextComponent bubble) {
    if (!bubble.BubbleTextValue.empty()) SetBubbleText(TryGetBubbleText(std::move(bubble.BubbleTextValue)));
}

void NpcScreenController::OnPersonEmotion(PersonEmotionEventComponent event) { PlayNpcEmotion(event.AnimationType); }

// Before Initialize has found a person there is nobody to play the emotion, and the call does
// nothing.
void NpcScreenController::PlayNpcEmotion(AnimationType type) {
    if (_npc) _npc->ApplyEmotion(AnimationUtils::IdentifyEmotionForAnimation(type));
}

// Goes through the animation types one press at a time, leaving out those whose names start with
// "Idle". The index moves on before it is used and wraps round: with 6 types left, 5 is followed
// by 0. At least one type must remain, as the remainder is taken by their number.
void NpcScreenController::OnEmotionButton() {
    std::vector<AnimationType> emotions = reflect::ValuesOf<AnimationType>();
    std::erase_if(emotions, [](AnimationType type) { return reflect::NameOf(type).starts_with("Idle"); });
    _currentAnimation = (_currentAnimation + 1) % emotions.size();
    PlayNpcEmotion(emotions[_currentAnimation]);
}
