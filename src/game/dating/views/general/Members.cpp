/*
 * Fills the room's member rows, the sliding panel that holds them and the menu for one member. On
 * each Show the panel builds a list of the others, fills it from the room and then keeps it in
 * step through two subscriptions. The menu remembers the member it was shown for and hands that
 * profile to the chosen callback.
 */
#include "game/dating/views/general/Members.h"

#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {

void GeneralChatMemberButtonView::Init(Profile member) {
    BoundView::Init(member);
    _personIcon.Show(member);
    _onlineStatusView.Init(member.IsOnline);
    _nameLabel = member.FullName;
    _ageLabel = Localize("age", {member.Age});
    _fameLevelView.Init(member.FameData.Level);
}

ActiveMembersPanelView::ActiveMembersPanelView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), 0.2) {
    Title = Localize("room/members");
    _onlyYouOnlineText = Localize("room/alone");
    _blockedTitle = Localize("room/blocked");
}

void ActiveMembersPanelView::Show(const GeneralChatData& room) {
    SlidingSheet::Show();
    const std::string me = PlayerProfile().Id;
    // Its copies share one list, which is why the two lambdas can hold it by value and still feed
    // what Members shows.
    const ReactiveList<Profile> others;
    // The place is not used, so members already present are added through the same function with a
    // 0.
    auto add = [others, me](std::size_t, const Profile& member) {
        if (member.Id != me) others.Add(member);
    };
    auto remove = [others](std::size_t, const Profile& gone) {
        // Compared by Id, as the profile handed over may differ in other fields. For the player's
        // own Id there is nothing to remove.
        others.RemoveFirst([&](const Profile& member) { return member.Id == gone.Id; });
    };
    for (const Profile& member : room.Profiles) add(0, member);
    // The assignment destroys the subscriptions of an earlier Show, along with their hold on the
    // list made then.
    _following = {room.Profiles.OnAdd(add), room.Profiles.OnRemove(remove)};
    Members.Init(others);
    Blocked.Init(room.BlockedProfiles);
}

DatingSimActiveMemberMenuPopupView::DatingSimActiveMemberMenuPopupView(ui::Element* parent, std::string name)
    : SlidingSheet(parent, std::move(name), 0.2) {}

void DatingSimActiveMemberMenuPopupView::Show(const Profile& member) {
    SlidingSheet::Show();
    _profile = member;
    Title = member.FullName;
    _personIcon.Show(member, true);
    _fameLevelView.Init(member.FameData.Level);
}

std::function<void()> DatingSimActiveMemberMenuPopupView::Choosing(const Choice& choice) {
    // Holds a reference, because the buttons are built before the owner assigns the callbacks; a
    // copy would stay empty. It is read at the tap.
    return [this, &choice] {
        // Hidden first, so that the menu is already on its way out when the callback opens another
        // sheet or card.
        Hide();
        choice(_profile);
    };
}

} // namespace DatingSim
