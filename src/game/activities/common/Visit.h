#pragma once

#include "engine/ecs/World.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ResultPopup.h"
#include "game/ui/popups/ShowPopup.h"

#include <any>
#include <deque>
#include <map>

class Activity;
class Visit;

/// Runs a `[](Visit&) {...}`, or a member function of the activity that is visited.
template<class Function> decltype(auto) CallWith(const Function& function, Visit& visit);

/// One thing that happens in a visit. `VisitSteps` has the usual ones; any function of the visit is one too. The visit
/// goes on after it, unless the function shows a popup, waits or ends it. One that returns steps branches into them.
class VisitStep {
public:
    template<class Function>
    requires std::invocable<Function, Visit&> || std::is_member_function_pointer_v<Function>
    VisitStep(Function function);

    /// Lets `SkipTo` find it.
    VisitStep Named(std::string name) && {
        _name = std::move(name);
        return std::move(*this);
    }

private:
    friend class Visit;
    std::function<void(Visit&)> _run;
    std::string _name;
};
using VisitFlow = std::vector<VisitStep>;

/// A text that is drawn when it is shown: a key as `Visit::Text` takes it, or a function of the visit.
class VisitWords {
public:
    VisitWords() = default;
    VisitWords(const char* key) : VisitWords(std::string(key)) {}
    VisitWords(std::string key);
    template<class Function>
    requires std::invocable<Function, Visit&> || std::is_member_function_pointer_v<Function>
    VisitWords(Function function) : _text([function](Visit& visit) { return CallWith(function, visit); }) {}

    explicit operator bool() const { return _text != nullptr; }
    std::string operator()(Visit& visit) const { return _text ? _text(visit) : std::string(); }

private:
    std::function<std::string(Visit&)> _text;
};

/// What an activity says about one of its entries. Keys are those of `Words`, else of the common file.
struct ActivityAbout {
    /// Below it the entry is locked, and says so.
    int MinAge = 0;
    LocalizedText Words;
    /// Key of the popups' header; without one they are headed like the button.
    std::string Header;
    /// Keys under which `Words` may replace what the menus say on the button; "{0}" in the description is the title.
    std::string Title, Description;
    /// Who is younger asks the parents for the price.
    int ParentsPayBelow = 0;
    /// Everybody in the visit is 18 or more, whatever `MinAge` says.
    bool ForAdults = false;
    /// The visit ends when its companion is gone.
    bool NeedsCompanion = false;
    /// A limit that locks the button instead of answering: visits of one date.
    std::optional<int> LocksAfter;
    /// Key of any other reason for which the button is locked now.
    std::string Locked;
};

/// The value of a dropdown that chooses the visit's companion; no entity for going alone.
struct Company {
    ecs::Entity Entity;
};

/// One visit of an activity, from the tap to its last popup. All that it learns on its way lies here and goes with it.
/// It alone opens and completes its queue, and gives back what was paid for a result that never came.
class Visit : public std::enable_shared_from_this<Visit> {
public:
    Visit(Activity& activity, ecs::World& world, NavigationElementType kind, ActivityAbout about);

    Activity& Owner;
    ecs::World& World;
    const NavigationElementType Kind;
    const ActivityAbout About;
    ui::Sprite Icon;
    ui::ColorName Accent;
    /// As the button has it.
    std::string Title;
    /// A person or an animal: whose screen was open, who invited, or who was chosen.
    ecs::Entity Companion;
    /// Whom `Stranger` brought. The visit ends when they are gone.
    ecs::Entity MetEntity;
    std::shared_ptr<Npc> Met;
    /// The companion asked, and pays.
    bool Invited = false;
    /// What `Pay` takes.
    float Price = 0;

    // ---- who is there
    ecs::Entity MyEntity() const { return _character; }
    Character& Me() const { return *_me; }
    Parameter& My(ParameterType type) const { return *_me->Parameters->Get(type); }
    Parameter& My(SkillType type) const { return *_me->Skills->Get(type); }
    /// None when the companion is no person, or is gone.
    std::shared_ptr<Npc> CompanionNpc() const;
    bool ParentsPay() const { return _me->AgeInYears() < About.ParentsPayBelow; }

    // ---- what was answered
    /// The value of the latest dropdown of this type; `place` counts those of one popup. None without a choice.
    template<class T> const T* TryChosen(std::size_t place = 0) const {
        for (const auto& entry : _chosen)
            if (auto* typed = dynamic_cast<const DropdownContent<T>*>(entry.get()); typed && place-- == 0)
                return &typed->Value;
        return nullptr;
    }
    template<class T> T Chosen(std::size_t place = 0) const {
        if (const T* value = TryChosen<T>(place)) return *value;
        throw std::logic_error(Id() + " reads a choice that nobody made");
    }
    /// Of the last popup: the place of the button that was pressed, and what stood in its inputs.
    std::size_t Pressed = 0;
    std::vector<std::string> Inputs;
    /// Whatever else steps hand to later ones: one value of each type, a default one at first.
    template<class T> T& Kept() {
        std::any& kept = _kept[typeid(T)];
        return kept.has_value() ? std::any_cast<T&>(kept) : kept.emplace<T>();
    }

    // ---- words and records
    /// A variant from the activity's file, else from the common one, with "{0}" and "{0:L}" filled in.
    std::string Text(std::string_view key, const std::vector<StringUtils::Argument>& arguments = {}) const;
    std::string Header() const { return About.Header.empty() ? Title : Text(About.Header); }
    void Diary(std::string_view key, const std::vector<StringUtils::Argument>& arguments = {}) const;
    /// The same with the character in place 0 and somebody else in place 1: "%Name:1%".
    std::string TextWith(const Npc& npc, std::string_view key,
                         const std::vector<StringUtils::Argument>& arguments = {}) const;
    void DiaryWith(const Npc& npc, std::string_view key,
                   const std::vector<StringUtils::Argument>& arguments = {}) const;
    /// The name under which visits of this kind are tracked.
    std::string Id() const { return reflect::NameOf(Kind); }

    // ---- pieces of popups
    /// A button that takes these steps before the visit goes on. Plain `ActionButtonSettings` go on as well.
    ActionButtonSettings Button(const VisitWords& title, VisitFlow steps = {});
    /// Needs a choice in every dropdown.
    ActionButtonSettings ChoiceButton(const VisitWords& title, bool showAdSign = false);
    /// Says "ask_parent" for who is too young to pay.
    ActionButtonSettings PayButton(const VisitWords& title, bool showAdSign = false);
    ActionButtonSettings CancelButton();
    /// Shows the price, and makes it the one to pay. Gold is pale beside a price that I can't.
    InfoPriceSettings PriceLine(const VisitWords& title, float price);
    /// From 0 to 1; more is drawn full.
    InfoBarSettings EnjoymentBar(float enjoyment) const {
        return {.Title = Text("your_enjoyment"), .Value = enjoyment};
    }
    /// Raises the parameter, and shows from where to where.
    InfoBarSettings GainBar(std::string_view title, Parameter& parameter, float gain) const;

    // ---- for steps and buttons
    /// Waits for a button of this popup. A header, a picture, a colour and an "ok" are filled in where they are
    /// missing; no button hides the popup or completes the queue itself.
    template<std::derived_from<Popup> Record> void Show(Record popup);
    /// Says something before the next popup, and does not wait for its "ok".
    void Mention(DefaultPopup popup);
    /// Waits until this is true; it is asked once a run.
    void WaitUntil(std::function<bool(Visit&)> arrived);
    /// These come next.
    void Then(const VisitFlow& steps);
    void SkipTo(std::string_view name);
    /// The present step is a question to which `GoBack` can return: 0 to the last one, 1 to the one before. It is left
    /// out with all that follows when I have come to prison, or out of it, before its turn comes.
    void MarkQuestion();
    void GoBack(std::size_t questions);
    /// In a button's action: the press does not count, and the popup stays.
    void Stay() { _stays = true; }
    /// What was paid and not settled comes back.
    void End();

    /// Takes the price. False when there is not enough; `answer` gets what the parents say.
    bool Charge(std::string& answer);
    /// What was paid stays spent from here on.
    void Settle() { _deposit.Destroy(); }
    /// Opened when it is first asked for.
    const std::string& Queue();
    /// For somebody who will complete it. Later popups of the visit get a fresh one.
    std::string GiveQueueAway();

private:
    friend class Activity;
    void Begin(const VisitFlow& steps, std::string queue);
    void Run();
    void GoOn();
    bool MayGoOn() const;
    bool StillFits();
    bool HoldsOpenQueue() const;
    ActionButtonSettings Wired(ActionButtonSettings button, std::size_t place);
    std::function<void()> Wired(std::function<void()> action, std::size_t place);
    void ReadAnswers(PopupViewBase& popup);
    void Enqueue(ShowPopup popup);

    ecs::Entity _character;
    std::shared_ptr<Character> _me;
    std::deque<VisitStep> _rest;
    std::optional<VisitStep> _present;
    std::vector<std::deque<VisitStep>> _questions;
    std::function<bool(Visit&)> _arrived;
    bool _asks = false, _stays = false, _over = false, _isQuestion = false, _tooDear = false;
    const bool _beganInside;
    std::string _queue, _givenQueue;
    ecs::Entity _deposit;
    std::vector<std::shared_ptr<DropdownContent<>>> _chosen; // the latest popup's first
    std::map<std::type_index, std::any> _kept;
};

namespace detail {
template<class Owner, class Member> Owner* OwnerOf(Member Owner::*);

template<class Record> std::vector<ActionButtonSettings>& AnswersOf(Record& popup) {
    if constexpr (requires { popup.ActionsSettings; })
        return popup.ActionsSettings;
    else
        return popup.ActionButtonSettings;
}
} // namespace detail

template<class Function> decltype(auto) CallWith(const Function& function, Visit& visit) {
    if constexpr (std::is_member_function_pointer_v<Function>)
        return (static_cast<decltype(detail::OwnerOf(function))>(&visit.Owner)->*function)(visit);
    else
        return function(visit);
}

template<class Function>
requires std::invocable<Function, Visit&> || std::is_member_function_pointer_v<Function>
VisitStep::VisitStep(Function function)
    : _run([function](Visit& visit) {
          if constexpr (std::is_void_v<decltype(CallWith(function, visit))>)
              CallWith(function, visit);
          else
              visit.Then(CallWith(function, visit));
      }) {}

template<std::derived_from<Popup> Record> void Visit::Show(Record popup) {
    if constexpr (requires { popup.HeaderText; })
        if (popup.HeaderText.empty()) popup.HeaderText = Header();
    if constexpr (requires { popup.Icon; })
        if (popup.Icon.empty()) popup.Icon = Icon;
    if constexpr (requires { popup.Accent; })
        if (!Accent.empty() && popup.Accent == Record().Accent) popup.Accent = Accent;
    std::size_t buttons = 0;
    auto& answers = detail::AnswersOf(popup);
    for (ActionButtonSettings& button : answers) button = Wired(std::move(button), buttons++);
    if constexpr (requires { popup.ButtonWithPriceSettings; })
        for (auto& button : popup.ButtonWithPriceSettings) button.Action = Wired(std::move(button.Action), buttons++);
    if (buttons == 0) answers = {Wired(Button("ok"), 0)};
    Enqueue(ShowPopup(std::move(popup)));
}
extern template void Visit::Show(DefaultPopup);
extern template void Visit::Show(ResultPopup);
