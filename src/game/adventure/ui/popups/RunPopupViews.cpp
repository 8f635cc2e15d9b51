/*
 * Draws the popups of a run: the death, the end with its medals, an offer and the quests with
 * their branches. Each view copies its record into its controls in Setup, and presses go back
 * through the actions of that record. The first three build on PoppingView and share its animation
 * and Wire, while the quests popup sits directly on PopupView and switches its own tabs.
 */
#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/ui/popups/PoppingView.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/PopupViewBase.h"
#include "game/ui/popups/ShowPopup.h"

namespace Adventure {
namespace {

/// Its buttons are no answers that a key would press: a run ends only when that is meant.
class AdventureDeathPopupView : public PoppingView<AdventureDeathPopup> {
    void Setup(const std::shared_ptr<AdventureDeathPopup>& settings) override {
        // The base comes first: it takes the record and switches off closing by a tap on the dark
        // back.
        PoppingView::Setup(settings);
        _header = settings->HeaderText;
        _content = settings->ContentText;
        _face.Initialize(Vitora::Model::Instance().GetCharacter());
        // Only displays the cost. What a press on revive does lies in SecondButtonAction.
        _price = GemPriceText(AdventureCommonSettings::Get().ReviveCost);
        Wire(_btnOk, CommonText("ok"), settings->OkButtonAction);
        Wire(_btnRevive, CommonText("revive_cost"), settings->SecondButtonAction);
    }

    PersonIcon _face{this, "face"};
    ui::Button _btnOk{this, "ok"}, _btnRevive{this, "revive"};
    ui::Text _price{this, "price"};
};
REGISTER_POPUP_VIEW(AdventureDeathPopupView);

class EndAdventurePopupView : public PoppingView<EndAdventurePopup> {
    void Setup(const std::shared_ptr<EndAdventurePopup>& settings) override {
        PoppingView::Setup(settings);
        // OnCloseAction is called from the button below, so leaving by the dismiss key would pass
        // it by.
        IgnoreDismissKey = true;
        _header = settings->HeaderText;
        _content = settings->ContentText;
        _picture.Picture = settings->Picture;
        for (const MedalStateSettings& medal : settings->MedalStateSettingsList) _medals.Add<MedalState>(medal);
        InstantiateActionButton({.Title = CommonText("ok"),
                                 .Action =
                                     [then = settings->OnCloseAction] {
                                         // The close is sent before the follow-up, so whatever
                                         // that action opens comes after the request to close this
                                         // popup. An empty action just closes.
                                         EventSystem::Send<Messages::Popup_Close>();
                                         if (then) then();
                                     }},
                                _buttons);
    }

    ui::Image _picture{this, "picture"};
    ui::List _medals{this, "medals"}, _buttons{this, "buttons"};
};
REGISTER_POPUP_VIEW(EndAdventurePopupView);

class OfferDescriptionContainer : public ui::View {
public:
    explicit OfferDescriptionContainer(const OfferItem& item) {
        _icon.Picture = item.Icon;
        _title = item.Title;
        _description = item.Description;
    }

private:
    ui::Image _icon{this, "icon"};
    ui::Text _title{this, "title"}, _description{this, "description"};
};

class OfferPopupView : public PoppingView<OfferPopup> {
    void Setup(const std::shared_ptr<OfferPopup>& settings) override {
        // PoppingView::Setup is passed over, as it would set IgnoreCloseByDarkBack and turn the
        // dark back's button off. Show and Hide still come from PoppingView.
        PopupView::Setup(settings); // this one a tap beside it closes
        EventSystem::Send(Messages::DarkBack_ButtonState(true));
        _header = settings->Title;
        _icon.Picture = settings->Icon;
        // Only a mark on the card; the buy button is wired the same way whether or not it is
        // shown.
        _tooDear.Active = settings->TooDear;
        // A discount of 0 hides the label, although its text is still filled in. With 25 it shows
        // the number followed by the localized percent mark.
        _sale.Active = settings->Discount > 0;
        _sale = StringUtils::Format("{0}{1}", {settings->Discount, CommonText("percent_mark")});
        for (const OfferItem& item : settings->DescriptionTexts) _items.Add<OfferDescriptionContainer>(item);
        // Only the Action of what Closing returns is used here; the words on the button come from
        // ButtonText.
        Wire(_buy, settings->ButtonText, Closing({}, settings->PurchaseAction).Action);
        _close.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
    }

    ui::Image _icon{this, "icon"};
    ui::Text _sale{this, "sale"};
    ui::List _items{this, "items"};
    CloseButton _close{this, "close"};
    ui::Button _buy{this, "buy"};
    ui::Element _tooDear{this, "tooDear"};
};
REGISTER_POPUP_VIEW(OfferPopupView);

class QuestPanel : public ui::View {
public:
    explicit QuestPanel(const AdventureQuest& quest) {
        // A step that is still unknown shows question marks in place of its text, so the text does
        // not give it away.
        _contentText = quest.QuestStatus == QuestStatus::Unknown ? "? ? ?" : quest.Text;
        // The status is the enumerator's own name, so renaming one changes what this control
        // receives.
        _status = reflect::NameOf(quest.QuestStatus);
    }

private:
    ui::Text _contentText{this, "text"}, _status{this, "status"};
};

/// One way home: its steps and what it brings.
class BranchElement : public ui::View {
public:
    explicit BranchElement(const AdventureBranch& branch) {
        _title = branch.Title;
        // The steps keep the order they have in the record.
        for (const AdventureQuest& quest : branch.AdventureQuests) _steps.Add<QuestPanel>(quest);
        _firstReward.Picture = branch.FirstRewardIcon;
        _secondReward.Picture = branch.SecondRewardIcon;
        _rewardText = branch.RewardText;
        _complete.Active = branch.BranchComplete;
    }

private:
    ui::Text _title{this, "title"}, _rewardText{this, "reward"};
    ui::List _steps{this, "steps"};
    ui::Image _firstReward{this, "firstReward"}, _secondReward{this, "secondReward"};
    ui::Element _complete{this, "complete"};
};

// The members are public because the popup's Setup fills the button and SetActive switches the
// mark.
class QuestBranchTab : public ui::View {
public:
    ui::Button Button{this, "tab"};
    ui::Element Chosen{this, "chosen"};
};

class AdventureQuestsPopupView : public PopupView<AdventureQuestsPopup> {
    void Setup(const std::shared_ptr<AdventureQuestsPopup>& settings) override {
        PopupView::Setup(settings);
        _close.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
        // Each branch adds one tab and one element, and _shown pairs the two under the same index.
        for (const AdventureBranch& branch : settings->AdventureBranches) {
            auto& tab = _tabs.Add<QuestBranchTab>();
            tab.Button.Icon = branch.Icon;
            tab.Button.Label = branch.Title;
            // The size is taken before the pair is added, so it equals that pair's index: 0 for
            // the first tab, 1 for the second.
            tab.Button.OnClick = [this, place = _shown.size()] { SetActive(place); };
            _shown.emplace_back(&tab, &_branches.Add<BranchElement>(branch));
        }
        // Has to follow the loop, since it works on _shown. With no branches it does nothing.
        SetActive(0);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }

    void SetActive(std::size_t place) {
        // Goes through all pairs, not just the old and the new one, so no earlier state has to be
        // known. A place beyond the end would hide every branch.
        for (std::size_t i = 0; i < _shown.size(); ++i) {
            _shown[i].first->Chosen.Active = i == place;
            _shown[i].second->Active = i == place;
        }
    }

    CloseButton _close{this, "close"};
    ui::List _tabs{this, "tabs"}, _branches{this, "branches"};
    // The pointers are not owned; the elements live in _tabs and _branches, which must keep their
    // addresses stable.
    std::vector<std::pair<QuestBranchTab*, BranchElement*>> _shown;
};
REGISTER_POPUP_VIEW(AdventureQuestsPopupView);

} // namespace
} // namespace Adventure
