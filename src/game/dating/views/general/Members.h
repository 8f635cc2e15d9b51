/*
 * Declares the views for the people in the public room: a row for one person, a panel with the
 * members and the blocked, and a menu of actions. None of them acts on a person itself: the owning
 * screen sets Select on the two lists and the callbacks of the menu, then calls Show with the
 * data.
 */
#pragma once

#include "game/dating/model/Chats.h"
#include "game/dating/views/kit/CollectionViews.h"
#include "game/dating/views/kit/SlidingSheet.h"

namespace DatingSim {

/// Somebody in the room.
class GeneralChatMemberButtonView : public BoundSelectableView<Profile> {
public:
    void Init(Profile member) override;

private:
    ProfileIcon _personIcon{this, "face"};
    OnlineStatusView _onlineStatusView{this, "online"};
    PlainText _nameLabel{this, "name"}, _ageLabel{this, "age"};
    FameView _fameLevelView{this, "fame"};
};

/// Who else is in the room, and below them who has been blocked.
class ActiveMembersPanelView : public SlidingSheet {
public:
    ActiveMembersPanelView(ui::Element* parent, std::string name);
    void Show(const GeneralChatData& room);

    CollectionView<Profile, GeneralChatMemberButtonView> Members{&Panel, "members"}, Blocked{&Panel, "blocked"};

private:
    ui::Text _onlyYouOnlineText{&Panel, "alone"}, _blockedTitle{&Panel, "blockedTitle"};
    // Keeps Members in step with the room and is replaced on each Show. Being declared last, it is
    // destroyed before the lists it feeds.
    std::vector<engine::Subscription> _following;
};

/// What can be done about one of them. Each choice closes it.
class DatingSimActiveMemberMenuPopupView : public SlidingSheet {
public:
    using Choice = std::function<void(const Profile&)>;

    DatingSimActiveMemberMenuPopupView(ui::Element* parent, std::string name);
    void Show(const Profile& member);

    // Declared before the buttons, whose initialisers take references to them. Each has to be
    // assigned before its button is tapped, since calling an empty std::function throws.
    Choice OnViewProfile, OnLike, OnGift, OnBlock;

private:
    // Keeps the reference it is given, so pass one of the members above and not a temporary.
    std::function<void()> Choosing(const Choice& choice);

    // The member of the latest Show; a choice gets this one, whoever the menu was opened for
    // before.
    Profile _profile;
    ProfileIcon _personIcon{&Panel, "face"};
    FameView _fameLevelView{&Panel, "fame"};
    LocalizedButton _profileViewbutton{&Panel, "memberProfile", "view_profile", Choosing(OnViewProfile)};
    LocalizedButton _likeButton{&Panel, "memberLike", "room/like", Choosing(OnLike)};
    LocalizedButton _presentGiftButton{&Panel, "memberGift", "send_gift", Choosing(OnGift)};
    LocalizedButton _blockButton{&Panel, "memberBlock", "block_confirm", Choosing(OnBlock)};
};

} // namespace DatingSim
