/*
 * Runs the course of a character's debt and sets the price of things sold in it. Each run compares
 * the wallet with the limit: the first fall below brings a warning, a new year turns that into
 * bankruptcy, and a recovered balance ends it. The state lives in the BankruptcyProcess component,
 * is copied to OfThisLife, and goes partly into the save. Popups and sales are posted as requests
 * to the home world, so their effects come later than the code that asks for them. Sale prices
 * depend on the state, so it must be changed before they are worked out.
 */
#include "game/economy/Bankruptcy.h"

#include "game/core/MathUtils.h"
#include "game/economy/assets/AssetKind.h"
#include "game/economy/assets/AssetRequests.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"
#include "game/save/SaveEvents.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/ThisLife.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/popups/ResultPopup.h"

#include <algorithm>

using namespace Components;

REGISTER_SETTINGS(BankruptcySettings);

namespace {

using BankruptcyState = BankruptcyProcess::BankruptcyProcessState;

const BankruptcySettings& BankruptcyValues() { return SettingsProvider::Get<BankruptcySettings>(); }

/// Watches the character's debt: a warning, a year later the bankruptcy, and its end as soon as the debt is small.
class BankruptcySystem : public ecs::System {
    // A dying character is left out, so the process stands still for it.
    ecs::Filter<ecs::Inc<CharacterComponent, Wallet>, ecs::Exc<DeathProcess>> _characters{this};
    // Used for loading, where a character needs neither a wallet nor to be free of a death
    // process.
    ecs::Filter<ecs::Inc<CharacterComponent>> _anyCharacters{this};
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _blocks{this};
    ecs::Filter<ecs::Inc<AssetItemSell>> _sales{this};

public:
    void Run() override {
        // Comes before the early returns, so a loaded process is put back even when there is no
        // block or a sale is pending.
        for (ecs::Entity loaded : _loaded) RestoreFromSave(loaded.At<SaveDataLoaded>());
        ecs::Entity me = _characters.First();
        if (!me || !NavigationUtils::GetCurrentBlock(_blocks)) return;
        if (!_sales.Empty()) return; // a court takes the price a run before the sale brings it

        bool deepInDebt = IsTooLittle(me.At<Wallet>().Money->Value());
        auto* process = me.TryGet<BankruptcyProcess>();
        if (!process) {
            // The branches exclude each other, so the run that gives the warning does not also
            // pass a year.
            if (deepInDebt) Warn(me.Put(BankruptcyProcess{}));
        } else if (!deepInDebt) {
            // Checked ahead of the year, so a debt paid in time escapes the next step.
            End(me);
        } else if (!Remind(*process) && !_years.Empty()) {
            PassYear(*process);
        }
        // Looked up again, because Warn may have added the component and End may have removed it
        // since the first lookup.
        if (process = me.TryGet<BankruptcyProcess>(); process) OfThisLife<BankruptcyProcess>() = *process;
    }

private:
    // A balance exactly at the limit still counts as too little.
    static bool IsTooLittle(float money) { return money <= static_cast<float>(BankruptcyValues().MoneyLimit); }
    static std::string Words(std::string_view key) {
        return LocalizationProvider::GetRandom({"economy/Bankruptcy"}, key);
    }
    Character& Me() const { return *_characters.First().At<CharacterComponent>().Character; }
    /// From a cell no way leads to shops or work.
    bool IsFree() const { return Me().SubLocationType == SubLocationType::World; }

    // Takes a signed amount but passes a positive one on: -5 becomes Dec(5), and 5 becomes Inc(5).
    void AddStress(float stress) {
        Parameter& parameter = *Me().Parameters->Get(ParameterType::Stress);
        stress < 0 ? parameter.Dec(-stress) : parameter.Inc(stress);
    }

    // The save holds the state but not which popups were shown. Those two flags come from the copy
    // that Run keeps in OfThisLife.
    void RestoreFromSave(const SaveDataLoaded& loaded) {
        const auto* record = loaded.Get<Save::BankruptcySaveData>();
        if (!record) return;
        const auto& told = OfThisLife<BankruptcyProcess>();
        for (const Save::BankruptProcessSave& save : record->Saves)
            for (ecs::Entity character : _anyCharacters)
                character.Put(BankruptcyProcess{save.State, told.IsWarningPopupShowed, told.IsBankruptcyPopupShowed});
    }

    // ---- its course

    void Warn(BankruptcyProcess& process) {
        // Stress and log entry come once for each process, since Run calls this just when it
        // creates one. A popup repeated by Remind costs nothing more.
        AddStress(BankruptcyValues().StressOnWarning);
        ShowWarningPopup(process);
        Me().AgeLog.AddRecord(Words("agelog/warning"));
    }

    /// Back on the main screen the player hears what is still open. True when that was the warning.
    bool Remind(BankruptcyProcess& process) {
        auto point = NavigationUtils::GetCurrentPoint(_blocks, NavigationBlockType::Main);
        bool isWarning = process.State == BankruptcyState::ReadyToStart;
        // Which flag counts depends on the state: before the bankruptcy the warning's, afterwards
        // that of the bankruptcy popup.
        bool isTold = isWarning ? process.IsWarningPopupShowed : process.IsBankruptcyPopupShowed;
        if (isTold || !point || point->Type != NavigationElementType::MainScreen) return false;
        Home().Post(UpdateCurrentScreen{});
        isWarning ? ShowWarningPopup(process) : ShowBankruptcyPopup(process);
        // A warning shown just now holds back the year in this run, so the player is not declared
        // bankrupt in the same moment. The bankruptcy popup does not hold it back.
        return isWarning;
    }

    // The first new year starts the bankruptcy, with its own stress, log entry and popup. In later
    // years the state is already Started, and just the yearly stress is added.
    void PassYear(BankruptcyProcess& process) {
        if (process.State == BankruptcyState::Started) return AddStress(BankruptcyValues().StressBankruptYearly);
        // Must be set before the popup is built: its buttons quote SalePrice, which looks up the
        // state and would otherwise use the ordinary modifier.
        process.State = BankruptcyState::Started;
        AddStress(BankruptcyValues().StressOnBankrupt);
        Me().AgeLog.AddRecord(Words("agelog/bankruptcy"));
        ShowBankruptcyPopup(process);
    }

    void End(ecs::Entity me) {
        AddStress(BankruptcyValues().StressOnDebtsPayed);
        Home().Post(Outcome("debts"));
        Me().AgeLog.AddRecord(Words("agelog/debtspayed"));
        // With the component gone, a later debt starts over with a fresh process and a new
        // warning.
        me.Remove<BankruptcyProcess>();
    }

    /// The cheapest first, and no more than it takes.
    void SellAssets(AssetItemType kind) {
        // The debt may have been paid while the popup waited for its turn.
        if (_characters.Empty() || !Bankruptcy::IsStarted(Home())) return;
        Belongings::List things = Belongings::Of(Home(), Me().Id, kind);
        // Sorted by estimated value, rising; things of equal value keep their order.
        std::ranges::stable_sort(things, {}, [](const auto& thing) { return thing->EstimatedValue; });
        // The sales are only requested here, so the wallet does not move during the loop and the
        // balance is predicted instead. For example, with a limit of -1000, a balance of -3000 and
        // prices of 500, 1800 and 4000, it goes to -2500 and then to -700, and the third thing is
        // kept.
        float expected = _characters.First().At<Wallet>().Money->Value();
        for (const auto& thing : things) {
            Home().Post(AssetItemSell{thing});
            expected += Bankruptcy::SalePrice(Home(), *thing);
            if (!IsTooLittle(expected)) break;
        }
    }

    // ---- its popups

    /// Whatever else it does, it hides the popup.
    ActionButtonSettings Button(std::string title, std::function<void()> action = {}) {
        // The request to hide is posted before the action runs, so whatever the action posts
        // follows it. An empty action must be skipped, since calling it would throw.
        return {.Title = std::move(title), .Action = [this, action] {
                    Home().Post(HideCurrentPopup{});
                    if (action) action();
                }};
    }

    void JumpTo(NavigationElementType screen) {
        // Tested at the click and not just when the popup is built, because the character may have
        // died or lost their freedom while it waited.
        if (!_characters.Empty() && IsFree()) Home().Post(NavigationInstantChangePoint{screen});
    }

    // Clears the flag, so that Remind shows the bankruptcy popup again on the main screen if the
    // debt is still there.
    void AskAgainLater() {
        if (auto* process = _characters.First().TryGet<BankruptcyProcess>()) process->IsBankruptcyPopupShowed = false;
    }

    // The key names a folder of texts: "debts" reads "debts/title" and "debts/description".
    ShowPopup Outcome(const std::string& key) {
        return ShowPopup(ResultPopup{.HeaderText = Words(key + "/title"),
                                     .ContentText = Words(key + "/description"),
                                     .Icon = BankruptcyValues().Icon,
                                     .ActionsSettings = {Button(CommonText("ok"))}});
    }

    void ShowWarningPopup(BankruptcyProcess& process) {
        process.IsWarningPopupShowed = true;
        DefaultPopup popup{.HeaderText = Words("warning/title"),
                           .ContentText = Words("warning/description"),
                           .Icon = BankruptcyValues().Icon};
        // Chosen when the popup is built: the current occupation if there is one, otherwise the
        // screen for finding one.
        auto work = Me().CurrentOccupation ? NavigationElementType::CurrentOccupationScreen
                                           : NavigationElementType::OccupationScreen;
        // Without freedom the list stays empty here, and ignoring is the one button left.
        if (IsFree())
            popup.ActionsSettings = {
                Button(Words("warning/sell"), [this] { JumpTo(NavigationElementType::AssetsScreen); }),
                Button(Words("warning/career"), [this, work] { JumpTo(work); })};
        popup.ActionsSettings.push_back(Button(Words("warning/ignore")));
        Home().Post(ShowPopup(std::move(popup)));
    }

    void ShowBankruptcyPopup(BankruptcyProcess& process) {
        process.IsBankruptcyPopupShowed = true;
        // Adds up the sale prices by kind, so there is one button for each kind that is owned. Two
        // things of a kind that bring 300 and 200 make one button with 500.
        engine::OrderedMap<AssetItemType, float> proceeds;
        for (const auto& thing : Belongings::Of(Home(), Me().Id))
            proceeds[thing->Kind] += Bankruptcy::SalePrice(Home(), *thing);
        // With nothing to sell there is no choice to offer. The player gets a plain result, which
        // does not clear the flag, so it does not return by itself.
        if (proceeds.Empty()) {
            Me().AgeLog.AddRecord(Words("agelog/bankrupt"));
            return QueueAlone(Outcome("bankrupt"));
        }

        std::string hint = Words("bankruptcy/hint");
        DefaultPopup popup{.HeaderText = Words("bankruptcy/title"),
                           .ContentText = hint + "\n\n" + Words("bankruptcy/description"),
                           .Icon = BankruptcyValues().Icon,
                           .CloseButtonActive = false};
        // Each button goes to the front, so the kinds appear in the reverse order of the map. The
        // button for the assets screen is added afterwards and stays last.
        for (const auto& [kind, sum] : proceeds)
            popup.ActionsSettings.insert(popup.ActionsSettings.begin(), SellButton(kind, sum));
        if (IsFree())
            popup.ActionsSettings.push_back(Button(Words("bankruptcy/sell"), [this] {
                // The player leaves without having sold anything, so the question must come back.
                AskAgainLater();
                JumpTo(NavigationElementType::AssetsScreen);
            }));
        QueueAlone(ShowPopup(std::move(popup)));
    }

    // The sum on the button is what the whole kind would bring. SellAssets may stop earlier, once
    // the expected balance is above the limit.
    ActionButtonSettings SellButton(AssetItemType kind, float sum) {
        std::string title = Words(std::string("bankruptcy/sell/").append(AssetKind::Of(kind).SellKey));
        return Button(StringUtils::Format(title, {MathUtils::ToMoneyString(sum)}), [this, kind] {
            SellAssets(kind);
            // While the sales are pending, Run returns early. Afterwards it either ends the
            // process or, if the debt remains, asks again with the things that are left.
            AskAgainLater();
        });
    }
};
REGISTER_SYSTEM(BankruptcySystem);

// Writes an entry for a character in debt. Without a process the list stays empty, and loading
// then restores nothing.
class SetSaveDataBankruptcy : public SaveSetter<Save::BankruptcySaveData> {
    ecs::Filter<ecs::Inc<CharacterComponent, BankruptcyProcess>> _debtors{this};

    void Fill(Save::BankruptcySaveData& record) override {
        for (ecs::Entity entity : _debtors)
            record.Saves.push_back(
                {entity.At<CharacterComponent>().Character->Id, entity.At<BankruptcyProcess>().State});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataBankruptcy);

} // namespace

// False as well when nobody has a process, or when it has not gone past the warning.
bool Bankruptcy::IsStarted(ecs::World& world) {
    ecs::Entity debtor = ecs::Query<ecs::Inc<CharacterComponent, BankruptcyProcess>>(world).First();
    return debtor && debtor.At<BankruptcyProcess>().State == BankruptcyState::Started;
}

// The quoted sums and the prediction in SellAssets both use this, so they agree as long as the
// state does not change in between. With a modifier of 0.5, a thing estimated at 1000 brings 500.
float Bankruptcy::SalePrice(ecs::World& world, const AssetItem& asset) {
    return asset.EstimatedValue *
           (IsStarted(world) ? BankruptcyValues().AssetsSellPriceModifier : AssetsSettings::Get().SellPriceModifier);
}
