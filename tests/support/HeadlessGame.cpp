/*
 * Starts the game without a window and plays it through its own buttons and popups. The
 * constructor fills the runtime with disk, folder, settings and stories, then runs frames until
 * the game scene is there. After that, NewLife and AgeUp drive the life with Press and
 * AnswerPopup, letting frames run in between. Errors from the log gather in one list, which ends
 * the start early and supplies the last fault that Standing reports.
 */
#include "support/HeadlessGame.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/platform/Http.h"
#include "engine/time/Loop.h"
#include "engine/time/Motion.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/app/ErrorsHandler.h"
#include "game/app/GameScene.h"
#include "game/app/content/ContentOperations.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/start/NewLife.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/InputWithTitle.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/ToolLanguage.h"

using engine::Single;

HeadlessGame::HeadlessGame(std::uint64_t seed, std::shared_ptr<engine::MemoryDisk> disk,
                           const std::function<void()>& prepare)
    : _disk(disk ? std::move(disk) : std::make_shared<engine::MemoryDisk>()) {
    auto& log = Single<engine::Log>();
    log.ToConsole = false;
    // Listens before anything is loaded, so that errors of the start are caught too. Warnings and
    // plain messages are not kept.
    _listening = log.Listen([this](std::string_view text, std::string_view stack, engine::LogType type) {
        if (type == engine::LogType::Error || type == engine::LogType::Exception)
            _faults.push_back(std::string(text) + (stack.empty() ? "" : " (" + std::string(stack) + ")"));
    });
    // The disk and the folder have to be provided before the settings below are first asked for,
    // as those may be read from them.
    _runtime.Provide<engine::Disk>(_disk);
    _runtime.Provide(std::make_shared<engine::UserFolder>("/data"));
    Single<engine::Random>().Seed(seed);
    SettingsProvider::Get<CommonSettings>().ConfigMode = ConfigMode::IgnoreRemoteAndSaved; // no server is asked
    SettingsProvider::Get<CommonSettings>().SkipTutorial = true;
    ErrorsHandler::Ensure();
    // Reading the stories takes longer than many a test: the games of one process share them.
    static const auto stories = std::make_shared<StoryPacks>();
    _runtime.Provide(stories);
    ToolLanguage::Apply();
    // Comes after the defaults above, so it can overrule them: AsNewcomer turns SkipTutorial off
    // again. It comes before the first scene, so the loading already sees its changes.
    if (prepare) prepare();
    auto& stage = Single<ui::Stage>();
    stage.Load("SplashScreen");
    // A first fault ends the loop as well, without an exception; the caller finds it in Faults().
    // Otherwise the start has about 1000 frames of 0.1, some 100 seconds of game time, before it
    // throws.
    for (int frame = 0; stage.SceneName() != GameScene::Name && _faults.empty(); ++frame) {
        if (frame > 1000) throw std::runtime_error("the game does not start, " + Standing());
        Single<engine::Random>().Seed(seed); // a life does not depend on what the loading scene draws
        Single<engine::Loop>().Advance(0.1);
    }
    // The island is announced only to who asks for it.
    ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 1'000'000;
    Pass(0.1);
}

void HeadlessGame::AsNewcomer() { SettingsProvider::Get<CommonSettings>().SkipTutorial = false; }

void HeadlessGame::Pass(double seconds) { Single<engine::Loop>().Pass(seconds); }

// Rest means five quiet frames in a row. A motion or a busy network sets the count back to 0, so
// four quiet frames and a moving one begin again. After 600 frames it returns even if something
// still moves.
void HeadlessGame::Settle() {
    auto& loop = Single<engine::Loop>();
    // Decorations may go on for ever, so this has an end too.
    for (int frame = 0, quiet = 0; frame < 600 && quiet < 5; ++frame) {
        loop.Advance();
        // Has is asked first, so a game without a network service is not made to touch one.
        const bool waits = _runtime.Has<engine::Http>() && Single<engine::Http>().IsBusy();
        if (waits) Single<engine::Http>().AwaitAnswers(1);
        quiet = waits || Single<engine::Motions>().Any() ? 0 : quiet + 1; // what follows begins a run or two later
    }
}

// Two ways lead to a life. In an unfinished tutorial two popups are answered and the rest is
// skipped; otherwise the creation screen is worked through to its end.
void HeadlessGame::NewLife() {
    if (!SettingsProvider::Get<CommonSettings>().SkipTutorial && !Vitora::Application::GetTutorialState()) {
        for (int page = 0; page < 2; ++page) { // a newcomer takes the first face that is offered
            Settle();
            AnswerPopup();
        }
        return Pass(1);
    }
    // True while the creation screen is on top and no blocker covers it. It serves both to wait
    // for the screen and to notice that it has gone.
    auto making = [] {
        auto* screen = ScreenManager::Instance().CurrentScreen();
        return screen && screen->Template() == "NewLifeScreenController" &&
               !ScreenManager::Instance().IsBlockerActive();
    };
    // Only a game that already has a character needs the request for another life.
    if (Vitora::Model::Instance().GetCharacter()) Vitora::Model::Instance().Send(NewLifeClick{});
    // Waits at most 50 times 0.1, five seconds, for the screen.
    for (int tenth = 0; tenth < 50 && !making(); ++tenth) Pass(0.1);
    // The draw comes from the game's own seeded generator; when it gives 0, the choice the screen
    // came with stands.
    if (Single<engine::Random>().Whole(2)) Press("female");
    while (making() && Press("apply")) Pass(0.5); // page by page
}

// Each of the 50 attempts either answers a popup or asks for the next year, never both, so a long
// chain of popups uses up the attempts. Success is judged by the date alone, whatever was pressed.
bool HeadlessGame::AgeUp() {
    WorldDate before = WorldDateModule::CurrentDate();
    for (int attempt = 0; attempt < 50 && WorldDateModule::CurrentDate() == before; ++attempt) {
        if (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup()) {
            popup->Each<ui::Dropdown>([](ui::Dropdown& list) { // who is attacked has to say how they hit back
                // A negative index means that nothing is chosen yet; a choice already made is
                // kept.
                if (*list.Chosen < 0) list.Choose(0);
            });
            AnswerPopup();
            Pass(0.5);
            continue;
        }
        Vitora::Model::Instance().NextIteration();
        Single<engine::Loop>().Advance();
    }
    return WorldDateModule::CurrentDate() != before;
}

// The buttons are tried in the order of the tree until one accepts the press. False therefore also
// comes back for an open popup in which no button did.
bool HeadlessGame::AnswerPopup() {
    bool pressed = false;
    PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    if (!popup) return false;
    std::set<const ui::Button*> dice; // beside an input: it proposes a name, and answers nothing
    popup->Each<InputWithTitle>([&](InputWithTitle& input) { dice.insert(input.Find<ui::Button>("button")); });
    const std::string island = CommonText("try_new_adventure");
    popup->Each<ui::Button>([&](ui::Button& button) {
        // Buttons that would take the player to the island are passed over, since the callers want
        // to go on with this life.
        const bool leavesLife = button.Tag == Adventure::FlightTag || *button.Text == island;
        // The order of the conditions matters: once `pressed` is true, Press is not called on the
        // later buttons.
        pressed = pressed || (!dice.contains(&button) && !leavesLife && button.Press());
    });
    return pressed;
}

// Each visits the whole tree, so `found` keeps the first match and later ones are ignored. A
// button that cannot be pressed does not hide a later one of the same name.
ui::Button* HeadlessGame::FindButton(std::string_view nameOrText) {
    ui::Button* found = nullptr;
    Single<ui::Stage>().Root().Each<ui::Button>([&](ui::Button& button) {
        if (!found && (button.Name() == nameOrText || *button.Text == nameOrText) && button.CanPress()) found = &button;
    });
    return found;
}

bool HeadlessGame::Press(std::string_view nameOrText) {
    ui::Button* button = FindButton(nameOrText);
    return button && button->Press();
}

// Reads what lies below the element, not the element's own text. An inactive child is left out
// with everything beneath it, and the words of a button stand in parentheses.
std::string HeadlessGame::WordsOf(const ui::Element& element) {
    std::string words;
    for (const ui::Element* child : element.Children()) {
        if (!child->Active) continue;
        if (auto* text = dynamic_cast<const ui::Text*>(child); text && !text->Value->empty())
            words += "    " + *text->Value + "\n";
        if (auto* button = dynamic_cast<const ui::Button*>(child); button && !button->Text->empty())
            words += "    (" + *button->Text + ")\n";
        words += WordsOf(*child);
    }
    return words;
}

// Joins the blocks of the next year, the open popup with its words, and the newest fault, so that
// a failed wait explains itself in its message.
std::string HeadlessGame::Standing() const {
    std::string standing = "waits for";
    for (const std::string& block : Vitora::Model::Instance().BlocksOfNextIteration()) standing += " " + block;
    if (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup())
        standing += " popup " + popup->Template() + "\n" + WordsOf(*popup);
    if (!_faults.empty()) standing += "; last fault: " + _faults.back();
    return standing;
}
