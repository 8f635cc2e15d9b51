/*
 * A view with eight entry buttons, a close button and one text field, whose menus are lists of
 * labels with optional actions. Its methods share the state kept here: _entries matches the
 * buttons by place, and _player gathers what replies and random draws bring.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/dating/api/Records.h"

#include <array>

namespace DatingSim {

/// Lets a developer try the requests of an account by hand. It never shows the player id.
class APITestPanel : public ui::View {
public:
    APITestPanel();

private:
    struct Entry {
        std::string Label;
        /// Without one it writes its label.
        std::function<void()> Action;
    };
    // Each reply fills its own part and leaves the rest, so the fields can stem from different
    // requests.
    struct PlayerData {
        std::string PlayerId, SearchId, Balance, City, Country;
        bool IsDataCompressed = false;
        std::optional<Profile> JsonData;
        std::string UserName, Data;
        std::vector<std::string> Tags;
    };

    void ShowMenu(const std::vector<Entry>& entries, bool isMain = false);
    void MainMenu();
    void PlayerMenu();
    void TagsMenu();

    void Register();
    void GetUserInformation();
    void GetAccountInformation();
    void ChangeUserInformation();
    void ChangeAccountInformation();
    void Randomize();
    void AddRandomTags();
    void Reset();

    // Defined in the .cpp, so it can be used only there. With append false the text is cleared
    // before the waiting note.
    template<class Reply, class Action> void Ask(const Prepared<Reply>& request, bool append, Action action);
    void Wait(bool append = false);
    void Append(const std::string& words) { _dataText = *_dataText.Value + words; }
    std::string Status() const;

    ui::Text _dataText{this, "text"};
    // Sets the limit for a menu; the longest one, the player menu, has seven entries.
    std::array<ui::Button, 8> _buttons{{{this, "button1"},
                                        {this, "button2"},
                                        {this, "button3"},
                                        {this, "button4"},
                                        {this, "button5"},
                                        {this, "button6"},
                                        {this, "button7"},
                                        {this, "button8"}}};
    ui::Button _buttonClose{this, "close"};
    // ShowMenu sets this together with the labels, as clicks look up their action here.
    std::vector<Entry> _entries;
    bool _isMainMenu = true;
    PlayerData _player;
    int _numOfRequests = 0;
};

} // namespace DatingSim
