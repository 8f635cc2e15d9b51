/*
 * Turns a match or a received gift into a popup about another profile, with one button to write
 * and one to give. Two systems listen for the game events, pack the texts' data and the two button
 * actions into a record, and post it to the home world. The views get that record in Setup and
 * pass it to a shared base, which fills in the common parts. What the buttons do is thus decided
 * by the systems, and the views only attach it.
 */
#include "game/dating/views/shell/Popups.h"

#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/model/Events.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/model/person/Person.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/ShowPopup.h"

namespace DatingSim {
namespace {

// Common layout of both popups. Record must have FirstButtonAction and SecondButtonAction, which
// Tell hands to the write and give buttons.
template<class Record> class NewsPopupView : public PopupView<Record> {
protected:
    // The header and description come already localized, because they may carry arguments. The two
    // button texts come as keys and are localized here.
    void Tell(const Record& news, std::string header, std::string description, std::string_view write,
              std::string_view give) {
        _headerText = std::move(header);
        _descriptionText = std::move(description);
        _firstButton.Text = Localize(write);
        _secondButton.Text = Localize(give);
        _firstButton.OnClick = news.FirstButtonAction;
        _secondButton.OnClick = news.SecondButtonAction;
        // Closing just drops the popup and runs neither of the record's actions.
        _close.OnClick = [] { EventSystem::Send<Messages::Popup_Close>(); };
    }

private:
    PlainText _headerText{this, "header"}, _descriptionText{this, "description"};
    ui::Button _firstButton{this, "write"}, _secondButton{this, "give"};
    CloseButton _close{this, "close"};
};

class LikeMatchPopupView : public NewsPopupView<LikeMatchPopup> {
    void Setup(const std::shared_ptr<LikeMatchPopup>& match) override {
        PopupView::Setup(match);
        Tell(*match, Localize("match_title"), Localize("match_text", {match->UserProfileMatch.FirstName}),
             "match_write", "send_gift");
        _personIcon1.Show(match->UserProfileMain, true);
        _personIcon2.Show(match->UserProfileMatch, true);
        // Runs after both icons have been given their profiles. An icon may have no person, and
        // then it is left as it is.
        for (const ProfileIcon* face : {&_personIcon1, &_personIcon2})
            if (face->GetPerson()) face->GetPerson()->ApplyEmotion(Emotion::Smile);
    }

    ProfileIcon _personIcon1{this, "me"}, _personIcon2{this, "match"};
};
REGISTER_POPUP_VIEW(LikeMatchPopupView);

class DatingSimReceiveGiftPopupView : public NewsPopupView<ReceiveGiftPopup> {
    void Setup(const std::shared_ptr<ReceiveGiftPopup>& news) override {
        PopupView::Setup(news);
        // The view reads the sender through a pointer, so the gift must come with one.
        const GiftData& gift = news->GiftData;
        Tell(*news, Localize("gift_received_title"), Localize("gift_received_fame", {gift.FameReward}),
             "gift_received_write", "send_gift_back");
        _labelText = Localize("gift_received_from", {gift.Sender->FirstName});
        _giftImage.Picture = gift.Image;
    }

    PlainText _labelText{this, "label"};
    ui::Image _giftImage{this, "gift"};
};
REGISTER_POPUP_VIEW(DatingSimReceiveGiftPopupView);

// Builds a button action that closes the popup first and then asks for the chat. The event is
// captured by value, since the click comes long after the handler that built it has returned.
std::function<void()> OpeningChat(DatingSim_ChatOpenEvent open) {
    return [open] {
        EventSystem::Send<Messages::Popup_Close>();
        EventSystem::Send(open);
    };
}

class DatingSimUIMatchPopupSystem : public ecs::System, public EventListener {
    void Init() override {
        EventSystem::Subscribe<DatingSim_MatchEvent>(this, [this](const DatingSim_MatchEvent& match) {
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::DatingSimMatch);
            // The empty braces stand for the Popup base. The two actions differ in the event's
            // second value: false for writing, true for giving.
            Home().Post(ShowPopup(LikeMatchPopup{{},
                                                 PlayerProfile(),
                                                 match.Profile,
                                                 OpeningChat({match.Profile, false, true}),
                                                 OpeningChat({match.Profile, true, true})}));
        });
    }
};
REGISTER_SYSTEM(DatingSimUIMatchPopupSystem);

class DatingSimUIReceiveGiftPopupSystem : public ecs::System, public EventListener {
    void Init() override {
        EventSystem::Subscribe<DatingSim_GiftReceivedEvent>(this, [this](const DatingSim_GiftReceivedEvent& gift) {
            // The same pair of actions as for a match, but the write button leaves the event's
            // later values at their defaults and the give button sets just the second one.
            const Profile& sender = *gift.Value.Sender;
            Home().Post(
                ShowPopup(ReceiveGiftPopup{{}, gift.Value, OpeningChat({sender}), OpeningChat({sender, true})}));
        });
    }
};
REGISTER_SYSTEM(DatingSimUIReceiveGiftPopupSystem);

} // namespace
} // namespace DatingSim
