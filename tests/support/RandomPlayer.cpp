/*
 * Plays whole lives by pressing whatever can be pressed, in search of faults, dead ends and
 * missing texts. LiveOne repeats a short round: see whether the character is dying or away, press
 * something or just age, let time pass, then look for trouble. PressSomething chooses a control
 * and Act uses it and notes it in the trail, which is added to failures found during the play. The
 * first such failure ends the life.
 */
#include "support/RandomPlayer.h"

#include "engine/Runtime.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/HealthComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"

namespace {

constexpr int PatienceForYear = 3000; ///< presses
constexpr long LongLife = 5000;       ///< presses; who goes back in time again and again never dies
constexpr int PatienceForPopup = 60;  ///< tries, half a second each

// Either sign is enough: a pending request to kill, or health at 0 or below. Without a character
// nobody is dying.
bool IsDying() {
    ecs::Entity character = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    return character &&
           (character.Has<Components::KillRequest>() ||
            character.At<Components::CharacterComponent>().Character->Parameters->Get(ParameterType::Health)->Value() <=
                0);
}

/// What the player would call it.
std::string NameOf(const ui::Pressable& control) {
    std::string text;
    if (const auto* button = dynamic_cast<const ui::Button*>(&control)) text = button->Text;
    if (text.empty()) text = control.Label;
    const ui::Element* view = &control;
    while (view->Parent() && !dynamic_cast<const ui::View*>(view)) view = view->Parent();
    const auto* owner = dynamic_cast<const ui::View*>(view);
    return (owner ? owner->Template() : std::string()) + "/" + control.Name() + (text.empty() ? "" : " '" + text + "'");
}

} // namespace

// One seed feeds both the game and the choices, so a failing run can be repeated from its seed.
RandomPlayer::RandomPlayer(std::uint64_t seed, bool onlyAge) : _game(seed), _choice(seed), _onlyAge(onlyAge) {}

RandomPlayer::Life RandomPlayer::LiveOne() {
    Life life;
    // A character who is already there is played on; a new life begins only without one.
    if (!Vitora::Model::Instance().GetCharacter()) _game.NewLife();
    _game.Settle();
    long sinceYear = 0;
    int stuck = 0, alone = 0;
    // Faults from before this life are not held against it. If there were 2, the entry at index 2
    // is the first new one.
    std::size_t faults = _game.Faults().size();
    auto fail = [&](const std::string& what) { life.Failures.push_back(what + "; after " + Trail()); };

    while (life.Failures.empty()) {
        if (IsDying()) {
            life.Died = true;
            break;
        }
        // A trip through time goes through the loading scene.
        if (!Vitora::Model::Instance().GetCharacter()) {
            // 200 rounds of 0.1 seconds give a trip about 20 seconds of game time to bring the
            // character back.
            if (++alone > 200) fail("nobody is being played, " + _game.Standing());
            _game.Pass(0.1);
            continue;
        }
        alone = 0;
        WorldDate before = WorldDateModule::CurrentDate();
        if (_onlyAge) {
            if (!_game.AgeUp()) fail("the year does not pass, " + _game.Standing());
        } else if (PressSomething()) {
            ++life.Presses;
            ++sinceYear;
            stuck = 0;
        } else if (++stuck > PatienceForPopup) {
            fail("nothing can be pressed, " + _game.Standing());
        }
        _game.Pass(_onlyAge ? 0.02 : 0.1);
        // Only a later date counts as a year; a trip to the past leaves the count of presses since
        // the last year running.
        if (WorldDateModule::CurrentDate() > before) {
            ++life.Years;
            sinceYear = 0;
        }
        // Ends the life without a failure, and Died stays false.
        if (life.Presses > LongLife) break;
        if (sinceYear > PatienceForYear) fail("the year never passes, " + _game.Standing());
        if (_game.Faults().size() > faults) fail(_game.Faults()[faults]);
    }
    for (const std::string& lookup : LocalizationProvider::Missed()) life.Failures.push_back("no text for " + lookup);
    if (auto character = Vitora::Model::Instance().GetCharacter()) life.Age = character->AgeInYears();
    return life;
}

bool RandomPlayer::PressSomething() {
    std::vector<ui::Pressable*> possible;
    engine::Single<ui::Stage>().Root().Each<ui::Pressable>([&](ui::Pressable& control) {
        if (control.CanPress()) possible.push_back(&control);
    });
    if (possible.empty()) return false;
    // Time goes on, else lives would be spent in menus and on trips to the past.
    auto* age = engine::Single<ui::Stage>().Find<ui::Button>("agePlus");
    // One time in four the year is passed directly; otherwise the same button still takes part in
    // the draw below.
    if (age && age->CanPress() && _choice() % 4 == 0) {
        Act(*age);
        return true;
    }
    Act(*possible[_choice() % possible.size()]);
    return true;
}

void RandomPlayer::Act(ui::Pressable& control) {
    // Noted before the press, which may change the text or the screen around the control.
    _trail.push_back(NameOf(control));
    if (_trail.size() > 12) _trail.pop_front();
    // From 0 to 1 in thousandths. A draw of 500 gives 0.5, which drags a slider from 0 to 10 to 5.
    // For an input, shares below 0.3 clear it, those below 0.6 type text with placeholders and
    // markup, and the rest type a name with an accent.
    float share = static_cast<float>(_choice() % 1001) / 1000;
    if (auto* button = dynamic_cast<ui::Button*>(&control))
        button->Press();
    else if (auto* toggle = dynamic_cast<ui::Toggle*>(&control))
        toggle->Press();
    else if (auto* slider = dynamic_cast<ui::Slider*>(&control))
        slider->Drag(slider->Min + (slider->Max - slider->Min) * share);
    else if (auto* dropdown = dynamic_cast<ui::Dropdown*>(&control))
        dropdown->Choose(static_cast<int>(_choice() % (dropdown->Options->size() + 1)));
    else if (auto* input = dynamic_cast<ui::Input*>(&control))
        input->Type(share < 0.3f ? "" : share < 0.6f ? "{0} <b>%Name" : "Amélie");
}

// Oldest press first. A player who only ages never goes through Act, so the answer is then "no
// press".
std::string RandomPlayer::Trail() const {
    std::string trail;
    for (const std::string& press : _trail) trail += (trail.empty() ? "" : " > ") + press;
    return trail.empty() ? "no press" : trail;
}
