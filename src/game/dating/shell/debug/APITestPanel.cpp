/*
 * Drives a panel of buttons that send account requests and write the outcome into one text field.
 * A click runs the entry at the button's place in the current menu. Requests go through Ask, which
 * counts them up when sent and down when answered. Replies are copied into _player and the change
 * requests send what _player holds, so what was fetched or randomized before decides what goes
 * out.
 */
#include "game/dating/shell/debug/APITestPanel.h"

#include "engine/Log.h"
#include "engine/platform/Preferences.h"
#include "game/core/Chance.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/DatingSimModel.h"

namespace DatingSim {
namespace {

const std::string NewInformation = "[NewServerMessage]: This is my new information:\n\n";

// Whole(n) gives 0 to n - 1, so taking one off the size leaves out the final word: with 11 names
// the draw is 0 to 9, and "Bean" never comes up.
std::string AnyButTheLast(const std::vector<std::string>& words) {
    return words.at(static_cast<std::size_t>(Chance().Whole(static_cast<int>(words.size()) - 1)));
}

} // namespace

APITestPanel::APITestPanel() {
    Covers = true;
    // Handlers are bound once, to places and not to entries, so ShowMenu can swap the menu without
    // touching them. The entry is copied because an action may replace _entries, which would
    // destroy the function while it runs.
    for (std::size_t place = 0; place < _buttons.size(); ++place)
        _buttons[place].OnClick = [this, place] {
            const Entry entry = _entries.at(place); // it may change the menu
            if (entry.Action)
                entry.Action();
            else
                _dataText = entry.Label;
        };
    _buttonClose.OnClick = [this] {
        // Must be read before MainMenu sets _isMainMenu to true. On the main menu this closes the
        // panel; on a submenu the panel stays open and goes back.
        Active = !_isMainMenu;
        MainMenu();
    };
    _player.PlayerId = UserAPI::PlayerId();
    _dataText = Status();
    MainMenu();
}

// ---------------------------------------------------------------- the menus

void APITestPanel::ShowMenu(const std::vector<Entry>& entries, bool isMain) {
    _entries = entries;
    _isMainMenu = isMain;
    // Buttons past the last entry are switched off, which keeps a click's at(place) within
    // _entries. An entry beyond the last button would not be shown.
    for (std::size_t place = 0; place < _buttons.size(); ++place) {
        _buttons[place].Active = place < entries.size();
        if (place < entries.size()) _buttons[place].Text = entries[place].Label;
    }
    _buttonClose.Text = isMain ? "Close" : "Back";
}

void APITestPanel::MainMenu() {
    // The entries of the social and chat menus have no action, so a click writes their label.
    auto social = [this] {
        ShowMenu({{"Get next search"}, {"Start new search"}, {"Like"}, {"Dislike"}, {"Ban (report?)"}});
    };
    auto chat = [this] { ShowMenu({{"Get chat list"}, {"Send message"}, {"Get message history"}}); };
    ShowMenu({{"Player API", [this] { PlayerMenu(); }},
              {"Tags API", [this] { TagsMenu(); }},
              {"Social API", social},
              {"Chat API", chat}},
             true);
}

void APITestPanel::PlayerMenu() {
    _dataText = Status();
    ShowMenu({{"Register (/api/data/get restricted)", [this] { Register(); }},
              {"Reset PlayerPrefs (Unregister*)", [this] { Reset(); }},
              {"Get user information (/api/data/get)", [this] { GetUserInformation(); }},
              {"Get account information (/api/user/info)", [this] { GetAccountInformation(); }},
              {"Change user information (/api/data/set)", [this] { ChangeUserInformation(); }},
              {"Change account information (/api/user/udpate)", [this] { ChangeAccountInformation(); }},
              {"Get new randomized player data", [this] { Randomize(); }}});
}

void APITestPanel::TagsMenu() {
    Wait();
    Append("Getting tag list...\n");
    auto remove = [this] {
        if (_player.Tags.empty())
            _dataText = "This player have no tags!";
        else
            Wait();
    };
    ShowMenu({{"Get self tags list", [this] { Wait(); }},
              {"Add random tags", [this] { AddRandomTags(); }},
              {"Delete tags", remove}});
}

// ---------------------------------------------------------------- what they do

template<class Reply, class Action> void APITestPanel::Ask(const Prepared<Reply>& request, bool append, Action action) {
    // Counts the request before it is sent. Both handlers count it down first, so requests that
    // the action itself sends show the right number. An error replaces the text, while a reply's
    // action decides what to add.
    Wait(append);
    request.For(this)
        .DoOnError([this](const std::string& error) {
            --_numOfRequests;
            _dataText = "Server responded with error:\n\n" + error;
        })
        .DoOnCompleteAndSend([this, action](const Reply& reply) {
            --_numOfRequests;
            action(reply);
        });
}

void APITestPanel::Register() {
    // Someone without a name is made up first. Randomize writes a text of its own, which the note
    // below replaces; Ask then appends, so that the note stays readable.
    if (_player.UserName.empty()) {
        Randomize();
        engine::LogInfo("Get random player for register");
        _dataText = "<b>[ApiTestPanel]</b> Get random player data for registration\n";
    }
    Ask(UserAPI::RegisterRequest(), true, [this](const UserData& data) {
        Append("Yay im registered now!\n<b>[ApiTestPanel]</b> Updating info...\n");
        // An empty name in the reply keeps the one already here. The reply has to be copied before
        // the two calls below, since they send what _player holds. With nothing else open the
        // count falls from 1 to 0 here, then rises to 2 if both are sent.
        if (!data.UserName.empty()) _player.UserName = data.UserName;
        _player.PlayerId = data.PlayerId;
        _player.Data = data.Data;
        ChangeUserInformation();
        ChangeAccountInformation();
    });
}

void APITestPanel::GetUserInformation() {
    // When there is no request to make, nothing is counted and the text stays as it is.
    if (auto request = UserAPI::GetUserDataRequest())
        Ask(*request, false, [this](const UserData& data) {
            _player.UserName = data.UserName;
            _player.PlayerId = data.PlayerId;
            _player.Data = data.Data;
            _player.IsDataCompressed = data.DataCompressed;
            Append(NewInformation + Status());
        });
}

void APITestPanel::GetAccountInformation() {
    Ask(UserAPI::GetUserInfoRequest(), false, [this](const UserInfoTemp& entry) {
        const UserInfo info = ToUserInfo(entry);
        _player.City = info.City;
        _player.Country = info.Country;
        _player.Balance = std::to_string(info.Balance);
        _player.SearchId = info.SearchId;
        _player.JsonData = info.Profile;
        _player.Tags = info.Tags;
        Append(NewInformation + Status());
    });
}

void APITestPanel::ChangeUserInformation() {
    if (auto request = UserAPI::SetUserDataRequest(_player.UserName, _player.Data))
        Ask(*request, true, [this](NoReply) { Append("User data successfully updated on server!\n"); });
}

void APITestPanel::ChangeAccountInformation() {
    // The profile fetched last wins over the model's, though value_or has its argument evaluated
    // in either case. City and country then come from _player, even when they are empty there.
    Profile profile = _player.JsonData.value_or(DatingSimModel::Instance().GetPlayerProfile());
    // Comes before Ask, so a profile that may not be sent is not counted as a waiting request.
    if (!IsAdultAge(profile.Age)) return Append("There is no profile to send.\n");
    profile.City = _player.City;
    profile.Country = _player.Country;
    Ask(UserAPI::SetUserInfoRequest(profile), true,
        [this](NoReply) { Append("Account information successfully updated on server!\n"); });
}

void APITestPanel::Randomize() {
    // The search id is 0 to 99999 and the balance 0 to 100000. Player id, data, stored profile and
    // tags are left as they were.
    _player.SearchId = std::to_string(Chance().Whole(100'000));
    _player.Balance = std::to_string(Chance().Whole(100'001));
    _player.UserName = AnyButTheLast(
        {"Pip", "Moth", "Biscuit", "Captain", "Doc", "Sprout", "Tiny", "Duchess", "Noodle", "Ace", "Bean"});
    _player.City = AnyButTheLast({"Ashby", "Brill", "Cobham", "Dunmow", "Eastry", "Frome", "Goole", "Hythe", "Ilkley",
                                  "Jarrow", "Kelso", "Looe", "Mold"});
    _player.Country = AnyButTheLast({"Europe", "Russia", "China", "Comoros", "Hungary", "Singapore", "South Korea",
                                     "Netherlands", "Mali", "Finland", "France"});
    _dataText = "I'm now randomly generated!\n\n" + Status();
}

void APITestPanel::AddRandomTags() {
    // One to three, as the upper bound is left out. The draws are independent, so the same tag can
    // come twice.
    const int count = Chance().Whole(1, 4);
    std::string tags;
    for (int drawn = 0; drawn < count; ++drawn) tags += "[" + AnyButTheLast(TagsLibrary::Get().values) + "] ";
    Wait();
    Append("Trying to add " + std::to_string(count) + " tag(s): " + tags + "\n");
}

void APITestPanel::Reset() {
    engine::Single<engine::Preferences>().DeleteAll();
    UserAPI::Die();
    // The new value is complete before it is assigned, so the old PlayerId can still be read here.
    // The other fields go back to their defaults.
    _player = {.PlayerId = _player.PlayerId};
    _dataText = "All player data is deleted.\n";
}

void APITestPanel::Wait(bool append) {
    if (!append) _dataText = "";
    Append("Waiting for server response for " + std::to_string(++_numOfRequests) + " msgs..\n");
}

std::string APITestPanel::Status() const {
    // The player id decides between the two texts but is not printed itself.
    if (_player.PlayerId.empty()) return "Hi, im new player and i need an registration!\n\n";
    return "Hi, im " + _player.UserName + " from " + _player.Country + "!\nI live in " + _player.City +
           ". My balance is " + _player.Balance + "\n\n(searchID is " + _player.SearchId +
           ")\n[Data]: " + _player.Data +
           "\n[Data_Json]: " + (_player.JsonData ? json::Write(ToSave(*_player.JsonData)) : "") + "\n\n";
}

} // namespace DatingSim
