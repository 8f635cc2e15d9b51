/*
 * Runs typed test commands and passes on the keys for made-up pushes. The view sends a typed line
 * as ConsoleCommandEvent; the system splits it, finds the handler by its first word and calls it
 * with a number or a text. Events also go the other way, to clear the input and to show or hide
 * the line. With an empty DebugKey neither the view nor the subscription comes into being.
 */
#include "game/dating/shell/debug/Console.h"

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "engine/ui/Stage.h"
#include "game/dating/api/ChatsAPI.h"
#include "game/dating/api/SearchAPI.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/model/Events.h"
#include "game/dating/model/Numbers.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/debug/APITestPanel.h"
#include "game/dating/shell/debug/PushTestSystem.h"
#include "game/model/CommonSettings.h"

#include <variant>

namespace DatingSim {
namespace {

double ConsoleClock() { return engine::Single<engine::Clock>().Seconds(); }

class ConsoleSystem : public ecs::System, public EventListener {
    using WithNumber = std::function<void(int)>;
    using WithText = std::function<void(std::string_view)>;
    // The parameter type of a handler, int or string_view, picks the alternative stored here, and
    // so decides whether OnCommand insists on a number.
    std::map<std::string, std::variant<WithNumber, WithText>> _methods;
    ui::Ref<TestConsole> _console;

public:
    void Init() override {
        if (SettingsProvider::Get<CommonSettings>().DebugKey.empty()) return;
        _methods = {
            {"ads_likes_set", OnPlayer<AdsLikesComponent>([](auto& ads, int count) { ads.CurrentValue = count; })},
            {"likes_limit_add",
             OnPlayer<LikesLimitComponent>([](auto& limit, int) { limit.LikesLeft.Set(*limit.LikesLeft + 1); })},
            {"likes_limit_set",
             OnPlayer<LikesLimitComponent>([](auto& limit, int count) { limit.LikesLeft.Set(count); })},
            {"currency_add", [](int value) { EventSystem::Send(DatingSim_CurrencyAddEvent{value}); }},
            {"chat_message_player", [this](std::string_view) { GenerateChatWithPlayer(Home()); }},
            {"tags_print", [](std::string_view id) { UserAPI::GetUserTagsRequest(std::string(id)).Send(); }},
            {"user_info_get", [](std::string_view id) { ChatsAPI::GetPartnerInfoRequest(std::string(id)).Send(); }},
            {"user_load", [](std::string_view id) { SearchAPI::GetSearchUserInfoRequest(std::string(id)).Send(); }},
            {"print_user_id", [](std::string_view) {}},
            {"api_test_panel", [this](std::string_view) { OpenTestPanel(); }}};
        _console = engine::Single<ui::Stage>().Lasting().Add<TestConsole>();
        EventSystem::Subscribe<ConsoleCommandEvent>(this, &ConsoleSystem::OnCommand);
    }

    void Destroy() override {
        // The view hangs under Lasting(), so the system that added it takes it away. The reference
        // is empty if Init returned early.
        if (_console) _console->Parent()->Release(*_console);
    }

private:
    // Looks the player up at each command and not when the table is built. If the player lacks the
    // component, nothing happens.
    template<class Component> static WithNumber OnPlayer(std::function<void(Component&, int)> change) {
        return [change](int number) {
            if (auto* component = DatingSimModel::Instance().GetPlayerEntity().TryGet<Component>())
                change(*component, number);
        };
    }

    void OpenTestPanel() {
        // One panel is made on first use and then found again, so its state survives being closed.
        APITestPanel* panel = _console->FindOf<APITestPanel>();
        (panel ? *panel : _console->Find("panels")->Add<APITestPanel>()).Active = true;
        // This event toggles: the command came from an open line, so the line closes and leaves
        // the panel in view.
        EventSystem::Send<ConsoleShowSetEvent>();
    }

    void OnCommand(ConsoleCommandEvent typed) {
        const std::string& line = typed.Command;
        const std::size_t blank = line.find(' ');
        auto method = _methods.find(line.substr(0, blank));
        if (method == _methods.end()) return;
        // Takes the word between the first two blanks. For "likes_limit_set 5 x" the blank is at
        // 15 and the next at 17, which leaves one character, "5". Without a second blank the
        // length becomes huge, and substr stops at the end of the line.
        const std::string argument =
            blank == line.npos ? "" : line.substr(blank + 1, line.find(' ', blank + 1) - blank - 1);
        // A command without an argument gets 0, which lets likes_limit_add run on its own name. An
        // unreadable number matters only to handlers that take one.
        const auto number = blank == line.npos ? 0 : ToNumber<int>(argument);
        const auto* withNumber = std::get_if<WithNumber>(&method->second);
        if (withNumber && !number) return engine::LogWarning(method->first + " takes a whole number");
        // Clears the input only now, so an unknown command or a bad number stays there to be
        // corrected.
        EventSystem::Send<ConsoleResetEvent>();
        withNumber ? (*withNumber)(*number) : std::get<WithText>(method->second)(argument);
    }
};
REGISTER_SYSTEM(ConsoleSystem);

} // namespace

TestConsole::TestConsole() {
    _line.Active = false;
    _input.Limit = 200;
    _toggle.Sound = _run.Sound = _close.Sound = "none";
    _toggle.OnClick = [] { EventSystem::Send<ConsoleShowSetEvent>(); };
    _run.OnClick = [this] { EventSystem::Send(ConsoleCommandEvent{_input.Text}); };
    _close.OnClick = [this] {
        // Ignores the close button for the first half second after the last toggle.
        if (ConsoleClock() - _showTime > 0.5) Toggle();
    };
    // Takes the first character of what was entered and empties the field, so the next key arrives
    // at the front again.
    _keys.OnChange = [this](const std::string& key) {
        if (!key.empty()) OnKey(key.front());
        _keys.Text = "";
    };
    EventSystem::Subscribe<ConsoleShowSetEvent>(this, &TestConsole::Toggle);
    EventSystem::Subscribe<ConsoleResetEvent>(this, [this](auto) { _input.Text = ""; });
    EventSystem::Subscribe<ConsoleInputSetEvent>(this, [this](auto set) { _input.Text = set.Value; });
}

void TestConsole::Toggle() {
    _line.Active = !_line.Active;
    _showTime = ConsoleClock();
}

void TestConsole::OnKey(char key) {
    bool typing = false;
    // Looks through the inputs under the stage's root, so that letters typed into a visible,
    // focused field do not set off pushes.
    engine::Single<ui::Stage>().Root().Each<ui::Input>(
        [&](ui::Input& input) { typing |= input.Focused && input.ActiveInHierarchy(); });
    if (typing) return;
    // A key that is held repeats until another one is pressed.
    constexpr double HeldSeconds = 1;
    // T opens a window of one second: pressed at 10.0 it lets a key through at 10.8 but not at
    // 11.2. Several keys may follow within it, and another T starts it afresh.
    if (key == 'T')
        _heldUntil = ConsoleClock() + HeldSeconds;
    else if (ConsoleClock() <= _heldUntil)
        EventSystem::Send(PushTestKeyEvent{key});
}

} // namespace DatingSim
