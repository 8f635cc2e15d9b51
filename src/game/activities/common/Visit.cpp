/*
 * Drives one visit as a queue of steps: the next step is taken off the front and run, until a
 * popup asks, a condition is awaited or the visit is over. A pressed button first stores the
 * answers and runs its action, then sets the loop going again; `Run` does the same once an awaited
 * condition holds. Steps that branch put theirs before the rest, and questions keep copies of the
 * steps ahead so that there is a way back. Money taken is noted in a deposit, which is settled
 * when the steps run out and paid back when the visit ends earlier.
 */
#include "game/activities/common/Visit.h"

#include "game/core/MathUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/economy/Deposit.h"
#include "game/economy/SpendMoneyUtils.h"
#include "game/health/DeathSystem.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ChangedFrom.h"

using namespace Components;

namespace {

/// Of a visit that came to nothing: in equal parts, whoever paid.
void Refund(const std::vector<Deposit::Share>& shares) {
    // Shares of 30 and 10 make 40, so each account gets 20. Without shares the second loop does
    // not run, and nothing is divided.
    float paid = 0;
    for (const auto& share : shares) paid += share.Amount;
    for (const auto& share : shares) share.Account->Inc(paid / static_cast<float>(shares.size()));
}

/// Numbers keep their usual forms.
std::optional<std::string> WordForms(std::string_view code, const StringUtils::Argument& argument) {
    return argument.Number ? std::nullopt : RegisterStringFormat(code, argument);
}

std::vector<std::shared_ptr<BankAccount>> AccountsOfParents(ecs::World& world) {
    std::vector<std::shared_ptr<BankAccount>> accounts;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent, Wallet>>(world))
        if (entity.At<NpcComponent>().Npc->IsParent()) accounts.push_back(entity.At<Wallet>().Money);
    return accounts;
}

} // namespace

VisitWords::VisitWords(std::string key) : _text([key = std::move(key)](Visit& visit) { return visit.Text(key); }) {}

// Members are initialised in the order in which the class declares them, so `_character` must stay
// before `_me`, and `_me` before `_beganInside`.
Visit::Visit(Activity& activity, ecs::World& world, NavigationElementType kind, ActivityAbout about)
    : Owner(activity),
      World(world),
      Kind(kind),
      About(std::move(about)),
      _character(ecs::Query<ecs::Inc<CharacterComponent>>(world).First()),
      _me(_character.At<CharacterComponent>().Character),
      _beganInside(_me->IsPrisoner()) {}

std::shared_ptr<Npc> Visit::CompanionNpc() const {
    const auto* npc = Companion.TryGet<NpcComponent>();
    return npc && !Companion.Has<DeadNpcComponent>() ? npc->Npc : nullptr;
}

std::string Visit::Text(std::string_view key, const std::vector<StringUtils::Argument>& arguments) const {
    bool common = !LocalizationProvider::Has(About.Words, key) && LocalizationProvider::Has({}, key);
    return StringUtils::Format(LocalizationProvider::GetRandom(common ? LocalizedText{} : About.Words, key), arguments,
                               WordForms);
}

void Visit::Diary(std::string_view key, const std::vector<StringUtils::Argument>& arguments) const {
    _me->AgeLog.AddRecord(Text(key, arguments));
}

std::string Visit::TextWith(const Npc& npc, std::string_view key,
                            const std::vector<StringUtils::Argument>& arguments) const {
    return TextEnriching::EnrichText(Text(key, arguments), *_me, npc);
}

void Visit::DiaryWith(const Npc& npc, std::string_view key, const std::vector<StringUtils::Argument>& arguments) const {
    _me->AgeLog.AddRecord(TextWith(npc, key, arguments));
}

// ---- popups

void Visit::Mention(DefaultPopup popup) {
    if (popup.HeaderText.empty()) popup.HeaderText = Header();
    if (popup.Icon.empty()) popup.Icon = Icon;
    if (!Accent.empty()) popup.Accent = Accent;
    // The button holds the world and not the visit, and `_asks` stays untouched, so the steps run
    // on while this popup waits in the queue.
    popup.ActionsSettings = {{.Title = Text("ok"), .Action = [&world = World] { world.Post(HideCurrentPopup{}); }}};
    PopupQueueManager::Instance().AddPopup(Queue(), ShowPopup(std::move(popup)));
}

ActionButtonSettings Visit::Button(const VisitWords& title, VisitFlow steps) {
    // The bare `this` counts on `Show`, whose `Wired` runs an action only while the visit is held
    // and not over.
    return {.Title = title(*this), .Action = [this, steps = std::move(steps)] { Then(steps); }};
}

ActionButtonSettings Visit::ChoiceButton(const VisitWords& title, bool showAdSign) {
    return {.Title = title(*this), .ShowAdSign = showAdSign, .DropdownsChoiceIsRequired = true};
}

ActionButtonSettings Visit::PayButton(const VisitWords& title, bool showAdSign) {
    return ChoiceButton(ParentsPay() ? "ask_parent" : title, showAdSign);
}

ActionButtonSettings Visit::CancelButton() {
    return {.Title = Text("cancel"), .Action = [this] { End(); }};
}

InfoPriceSettings Visit::PriceLine(const VisitWords& title, float price) {
    Price = price;
    // `Wired` copies this to the buttons and `Enqueue` clears it, so the price line must be made
    // before the `Show` of its own popup.
    _tooDear = !Invited && !ParentsPay() && !_character.At<Wallet>().Money->Affords(price);
    return {.Title = title(*this), .Value = MathUtils::ToMoneyString(price)};
}

InfoBarSettings Visit::GainBar(std::string_view title, Parameter& parameter, float gain) const {
    // Read before the raise, which is real: a second call raises the parameter again.
    float before = parameter.NormalizedValue();
    parameter.Inc(gain);
    return {.Title = Text(title), .Value = parameter.NormalizedValue(), .PreviousValue = ChangedFrom(before)};
}

ActionButtonSettings Visit::Wired(ActionButtonSettings button, std::size_t place) {
    button.TooDear |= _tooDear;
    button.ActionWithInstance = [this, place, weak = weak_from_this(), &world = World,
                                 action = std::exchange(button.Action, {}),
                                 withView = std::move(button.ActionWithInstance)](PopupViewBase& popup) {
        // Comes first because everything below reaches the visit through `this`.
        if (weak.expired()) return void(world.Post(HideCurrentPopup{}));
        Wired(
            [&] {
                ReadAnswers(popup);
                if (action) action();
                if (withView) withView(popup);
            },
            place)();
    };
    return button;
}

/// A popup may outlive its visit; then its buttons only hide it.
std::function<void()> Visit::Wired(std::function<void()> action, std::size_t place) {
    return [place, weak = weak_from_this(), &world = World, action = std::move(action)] {
        if (auto visit = weak.lock(); visit && !visit->_over) {
            if (!visit->_asks) return;
            visit->Pressed = place;
            if (action) action();
            if (std::exchange(visit->_stays, false)) return;
            // Must be cleared before `GoOn`, whose loop stops while the visit asks.
            visit->_asks = false;
            visit->GoOn();
        }
        world.Post(HideCurrentPopup{});
    };
}

void Visit::ReadAnswers(PopupViewBase& popup) {
    std::vector<std::shared_ptr<DropdownContent<>>> chosen;
    popup.Each<DropdownWithTitle>([&](DropdownWithTitle& dropdown) {
        const auto& entries = dropdown.GetDropdownSettings()->DropdownContent;
        auto place = static_cast<std::size_t>(dropdown.CurrentKey());
        if (!dropdown.HasChoice() || place >= entries.size()) return;
        chosen.push_back(entries[place]);
        if (auto* company = dynamic_cast<DropdownContent<Company>*>(chosen.back().get()))
            Companion = company->Value.Entity;
    });
    // In front, so that `TryChosen` meets the latest popup first: after A and B, a later C gives
    // C, A, B. Inputs are replaced instead.
    _chosen.insert(_chosen.begin(), chosen.begin(), chosen.end());
    Inputs.clear();
    popup.Each<InputWithTitle>([&](InputWithTitle& input) { Inputs.push_back(input.Text()); });
}

bool Visit::StillFits() {
    if (!_over && (_beganInside != _me->IsPrisoner() || !MayGoOn())) End();
    return !_over;
}

void Visit::Enqueue(ShowPopup popup) {
    // The mark serves one popup only; a visit that no longer exists makes its question unfit.
    if (std::exchange(_isQuestion, false))
        popup.StillFits = [weak = weak_from_this()] {
            auto visit = weak.lock();
            return visit && visit->StillFits();
        };
    PopupQueueManager::Instance().AddPopup(Queue(), std::move(popup));
    _asks = true;
    _tooDear = false;
}

const std::string& Visit::Queue() {
    if (_queue.empty()) {
        _queue = engine::Single<engine::Random>().Guid();
        PopupQueueManager::Instance().CreateQueueIfNotExist(_queue);
    }
    return _queue;
}

std::string Visit::GiveQueueAway() {
    // Remembered for `End`. With `_queue` empty, `Run` does not take the visit for closed while
    // somebody else uses the old one.
    _givenQueue = Queue();
    _queue.clear();
    return _givenQueue;
}

bool Visit::HoldsOpenQueue() const { return PopupQueueManager::Instance().IsOpen(_queue); }

// ---- money

bool Visit::Charge(std::string& answer) {
    if (Invited) return true;
    std::vector<Deposit::Share> shares;
    for (const auto& account : ParentsPay() ? AccountsOfParents(World) : std::vector{_character.At<Wallet>().Money})
        shares.push_back({account, account->Value()});
    if (ParentsPay() ? !SpendMoneyUtils::TrySpendParentMoney(SpendMoneyUtils::PersonWallets(World), Price, answer)
                     : !shares.front().Account->SpendAvailableMoney(Price, false))
        return false;
    if (!_deposit) _deposit = World.Post(Deposit{});
    for (auto& [account, amount] : shares) {
        // The share is what the account held before, less what it holds now: 100 before and 70
        // after make 30. This way the split between parents need not be known here.
        amount -= account->Value();
        _deposit.At<Deposit>().Shares.push_back({account, amount});
    }
    return true;
}

// ---- the way through the steps

void Visit::Begin(const VisitFlow& steps, std::string queue) {
    if (PopupQueueManager::Instance().IsOpen(queue)) _queue = std::move(queue);
    Then(steps);
    GoOn();
}

void Visit::Run() {
    if (_over) return;
    // A close button completes the queue without a word to anybody, and a death clears it away.
    bool closed = !_queue.empty() && !HoldsOpenQueue();
    if (closed || !_character || _character.Has<DeathProcess>()) return End();
    if (!_arrived) return;
    // Taken out for the call, because `GoOn` does not move while a condition is set. When the
    // answer is true, a new wait set inside the call remains.
    auto arrived = std::exchange(_arrived, {});
    if (arrived(*this))
        GoOn();
    else
        _arrived = std::move(arrived);
}

bool Visit::MayGoOn() const {
    auto npc = CompanionNpc();
    if (About.NeedsCompanion && (!Companion || Companion.Has<DeadNpcComponent>())) return false;
    if (Met && (!MetEntity || MetEntity.Has<DeadNpcComponent>())) return false;
    return !About.ForAdults || (Adults(*_me) && (!npc || Adults(*npc)) && (!Met || Adults(*Met)));
}

void Visit::GoOn() {
    while (!_over && !_asks && !_arrived) {
        // Steps that ran out mean success: settling first leaves `End` nothing to pay back. An end
        // because of `MayGoOn` does refund.
        if (_rest.empty()) Settle();
        if (_rest.empty() || !MayGoOn()) return End();
        // Taken off before it runs, since the step may change `_rest` itself and `MarkQuestion`
        // needs a copy of it.
        _present = std::move(_rest.front());
        _rest.pop_front();
        _present->_run(*this);
    }
}

void Visit::WaitUntil(std::function<bool(Visit&)> arrived) { _arrived = std::move(arrived); }

template void Visit::Show(DefaultPopup);
template void Visit::Show(ResultPopup);

// Before the rest and in their own order: A and B put before C give A, B, C.
void Visit::Then(const VisitFlow& steps) { _rest.insert(_rest.begin(), steps.begin(), steps.end()); }

// The named step stays and runs next; those before it are dropped, and names already passed are
// not found.
void Visit::SkipTo(std::string_view name) {
    while (!_rest.empty() && _rest.front()._name != name) _rest.pop_front();
    if (_rest.empty()) throw std::logic_error(Id() + " has no step \"" + std::string(name) + "\" ahead");
}

void Visit::MarkQuestion() {
    _isQuestion = true;
    // Holds the steps as they stand now, so what the step adds afterwards is not in the copy.
    _questions.push_back(_rest);
    _questions.back().push_front(*_present);
}

void Visit::GoBack(std::size_t questions) {
    // With three questions marked, 1 cuts the list to two, restores the second and leaves the
    // first; the second is marked again when its step runs. 3 ends the visit. Choices and payments
    // are not undone.
    if (questions >= _questions.size()) return End();
    _questions.resize(_questions.size() - questions);
    _rest = std::move(_questions.back());
    _questions.pop_back();
}

void Visit::End() {
    if (std::exchange(_over, true)) return;
    // Must precede `Settle`, which destroys the deposit and its shares.
    if (const auto* deposit = _deposit.TryGet<Deposit>(); deposit && _character) Refund(deposit->Shares);
    Settle();
    // A given queue that is still open is left to whoever got it.
    if (!PopupQueueManager::Instance().IsOpen(_givenQueue)) PopupExtensions::FinishQueue(World, _givenQueue);
    PopupExtensions::FinishQueue(World, _queue);
}
