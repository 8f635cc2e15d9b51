/*
 * Shows the player's own card and leads to the ways of editing it. The description is edited on a
 * sheet of this screen, which sends the whole profile as an update event. The screen listens for
 * that same event to fill the card anew, so updates sent from elsewhere show as well. The other
 * buttons send an event or go to another screen.
 */
#include "game/dating/model/Events.h"
#include "game/dating/model/Limits.h"
#include "game/dating/views/cards/ProfileCardView.h"
#include "game/dating/views/kit/DatingScreen.h"

namespace DatingSim {
namespace {

class DescriptionEditor : public SlidingSheet {
public:
    DescriptionEditor(ui::Element* parent, std::string name) : SlidingSheet(parent, std::move(name), 0.2) {
        Title = Localize("edit_description");
        _inputField.Limit = static_cast<int>(Limits::Description);
        _inputField.OnSubmit = [this](const std::string&) { SaveEditedInfo(); };
    }

    void OpenEditWindow() {
        // Filled at each opening, so words that were typed but not saved last time don't come
        // back.
        _inputField.Text = PlayerProfile().Description;
        _inputField.Placeholder = Localize("self_no_description");
        Show();
    }

private:
    void SaveEditedInfo() {
        // Read at saving and not at opening, so what changed in the other fields meanwhile is
        // kept; only the description is replaced.
        Profile profile = PlayerProfile();
        profile.Description = _inputField.Text;
        EventSystem::Send(DatingSim_ProfileUpdateEvent{profile});
        Hide();
    }

    ui::TextArea _inputField{&Panel, "input"};
    LocalizedButton _save{&Panel, "save", "save", [this] { SaveEditedInfo(); }};
};

/// The player's own card, and the ways to change it.
class DatingSimProfileScreenController : public DatingScreen {
public:
    DatingSimProfileScreenController() {
        Covers = true;
        const Profile profile = PlayerProfile();
        _profileView.Init(profile);
        _profileView.SetShowFameExperience(true);
        _profileView.MayGive = false;
        EventSystem::Subscribe<DatingSim_ProfileUpdateEvent>(
            this, [this](const auto& update) { _profileView.Init(update.Value); });
        // The icon and label follow the value and not the press, so they are right whoever
        // switches it.
        Bind(profile.IsNotificationsDisabled.Subscribe([this](bool disabled) {
            _notifications.Icon = disabled ? "🔕" : "🔔";
            _notifications.Label = Localize(disabled ? "notifications_off" : "notifications_on");
        }));
    }

private:
    PlainText _title{&Page, "title", Localize("my_profile")};
    ProfileCardView _profileView{&Page, "card", ProfileCardView::State::Full};
    LocalizedButton _notifications{&Page, "notifications", "notifications_on",
                                   [] { EventSystem::Send<DatingSim_NotificationsEnabledSwitchEvent>(); }};
    LocalizedButton _looks{&Page, "editLooks", "edit_looks",
                           [] { GoTo(NavigationElementType::DatingSimAppereanceEditor); }};
    LocalizedButton _words{&Page, "editWords", "edit_description", [this] { _editor.OpenEditWindow(); }};
    LocalizedButton _tags{&Page, "editTags", "edit_tags",
                          [] { EventSystem::Send(DatingSim_ShowSetTagsPopup{PlayerProfile()}); }};
    LocalizedButton _search{&Page, "editSearch", "edit_search",
                            [] { EventSystem::Send<DatingSim_ShowSearchOptionsEvent>(); }};
    // Stands beside `Page` and not in it, so that it covers the card and all the buttons.
    DescriptionEditor _editor{this, "editor"};
};
REGISTER_SCREEN(DatingSimProfileScreenController);

} // namespace
} // namespace DatingSim
