/*
 * Draws the cards on which a stranger is presented. A shared template fills header, portrait,
 * name, pills and buttons from the popup struct and looks after closing and dragging. Each
 * concrete view calls that Setup first and then adds what only its own card has: parameter and
 * wealth bars for a date, a text and bars for a night.
 */
#include "game/activities/findlove/StrangerPopups.h"

#include "game/model/person/Npc.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/bars/ParameterBars.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/popups/parts/PopupDrag.h"

namespace {

class ProfilePillView : public ui::View {
public:
    explicit ProfilePillView(const InfoTextSettings& line) {
        _title = line.Title;
        _value = line.Value;
    }

private:
    ui::Text _title{this, "title"}, _value{this, "value"};
};

// Card must offer HeaderText, Npc, InfoTextSettings and ActionButtonSettings under exactly these
// names; both popup structs do.
template<class Card> class StrangerCardView : public PopupView<Card> {
public:
    StrangerCardView() {
        _closeButton.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
    }

    void Setup(const std::shared_ptr<Card>& card) override {
        PopupView<Card>::Setup(card);
        _headerText = card->HeaderText;
        _personIcon.Initialize(card->Npc);
        const auto& lines = card->InfoTextSettings;
        // The first line goes into the name and the rest into pills: three lines give a name and
        // two pills. With no lines the check keeps front() from being called, and the loop,
        // starting at 1, does not run.
        if (!lines.empty()) _name = lines.front().Value;
        for (std::size_t line = 1; line < lines.size(); ++line) _pills.Add<ProfilePillView>(lines[line]);
        // The base class depends on Card, so the inherited method is found only through `this->`.
        for (const ActionButtonSettings& button : card->ActionButtonSettings)
            this->InstantiateActionButtonMini(button, _buttonsParent);
        EventSystem::Send(Messages::DarkBack_ButtonState(true));
    }

private:
    // The drag part is driven from here.
    void OnUpdate() override { _popupDrag.Update(); }

    ui::Text _headerText{this, "header"}, _name{this, "name"};
    CloseButton _closeButton{this, "close"};
    PersonIcon _personIcon{this, "person"};
    ui::List _pills{this, "pills"}, _buttonsParent{this, "buttons"};
    PopupDrag _popupDrag{this, "drag"};
};

class FindLovePopupView : public StrangerCardView<FindLovePopup> {
public:
    void Setup(const std::shared_ptr<FindLovePopup>& card) override {
        StrangerCardView::Setup(card);
        // These two bars come with a boost button that has to be switched off; the wealth bar is
        // of another type and is set up apart.
        for (ParameterBarNpcController* bar : {&_looks, &_smarts}) {
            bar->InitBar(card->Npc);
            bar->FindOf<StatBoostButton>()->Active = false; // a stranger is taken as they come
        }
        _wealth.InitBar(card->Npc);
    }

private:
    ParameterBarNpcController _looks{this, "looks", ParameterType::Looks},
        _smarts{this, "smarts", ParameterType::Smarts};
    WealthBarController _wealth{this, "wealth"};
};
REGISTER_POPUP_VIEW(FindLovePopupView);

class HookUpPopupView : public StrangerCardView<HookUpPopup> {
public:
    void Setup(const std::shared_ptr<HookUpPopup>& card) override {
        StrangerCardView::Setup(card);
        _contentText = card->ContentText;
        // All bars of the card go into one frame, not one frame for each.
        _infoParent.Add<BarFrameView>().SetBar(card->InfoBarSettings);
    }

private:
    ui::Text _contentText{this, "content"};
    ui::List _infoParent{this, "info"};
};
REGISTER_POPUP_VIEW(HookUpPopupView);

} // namespace
