/*
 * Builds a sheet of test controls and the tap counter that opens it. TryOpenWithCounter checks the
 * lock, counts quick taps and calls Instance, which creates the one console in the stage's lasting
 * layer on first use. The constructor fills the sections once, through AddButton and AddSwitch,
 * and starts listening for parameter changes. Actions on the character go through ChangeCharacter,
 * which also tells the screen to update.
 */
#include "game/services/debug/DebugConsole.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/model/money/BankAccount.h"
#include "game/services/ads/AdsUtils.h"
#include "game/services/debug/LogViews.h"
#include "game/services/debug/WeeklyEventCheats.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/services/review/RateUs.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopupView.h"

#include <charconv>

namespace {

// Kept outside the console, because taps are counted before a console exists.
struct ConsoleTaps {
    static constexpr int Needed = 7;
    static constexpr double LongestPause = 1;
    int Count = 0;
    double Last = 0;
};

struct ConsoleButton : ui::View {
    ui::Button Button{this, "button"};
};

/// Does it to the character, if there is one, and lets the screen show it.
void ChangeCharacter(const std::function<void(ecs::Entity, Character&)>& change) {
    const Vitora::Model& model = Vitora::Model::Instance();
    for (ecs::Entity me : model.GetCharacterEntities()) change(me, *me.At<Components::CharacterComponent>().Character);
    // Both are sent even if no character was found.
    model.Send(Components::UpdateCurrentScreen{});
    model.Send(Components::UpdateParameterAnimation{});
}

/// 0 for what is no whole number.
float TypedSum(const std::string& text) {
    int sum = 0;
    const char* end = text.data() + text.size();
    // The number must reach the end of the text: "-500" gives -500, while "12a" and "+5" give 0.
    // An empty text, or a number too large for int, leaves sum at its initial 0.
    return std::from_chars(text.data(), end, sum).ptr == end ? static_cast<float>(sum) : 0;
}

} // namespace

DebugConsole& DebugConsole::Instance() {
    // The console is found by its type, so later calls return the same one with its switches and
    // typed sum intact.
    ui::Element& lasting = engine::Single<ui::Stage>().Lasting();
    auto* console = lasting.FindOf<DebugConsole>();
    return console ? *console : lasting.Add<DebugConsole>();
}

bool DebugConsole::IsUnlocked() {
    const std::string& key = SettingsProvider::Get<CommonSettings>().DebugKey;
    const auto character = Vitora::Model::Instance().GetCharacter();
    return !key.empty() && character && character->FirstName == key;
}

void DebugConsole::TryOpenWithCounter() {
    // Taps while locked return here and leave neither a count nor a time behind.
    if (!IsUnlocked()) return;
    auto& taps = engine::Single<ConsoleTaps>();
    const double now = engine::Single<engine::Clock>().RealSeconds();
    // The exchange stores this tap's time and yields the one before. A pause of a second or more
    // resets the count, and this tap then counts as the first: six quick taps, a pause and another
    // tap give 1, not 7.
    if (now - std::exchange(taps.Last, now) >= ConsoleTaps::LongestPause) taps.Count = 0;
    if (++taps.Count < ConsoleTaps::Needed) return;
    // Without this, each further quick tap would open the console again.
    taps.Count = 0;
    Instance().Open();
}

DebugConsole::DebugConsole() {
    Active = false;
    Covers = true;
    _buttonClose.OnClick = [this] { Close(); };
    EventSystem::Subscribe<Character_ParamValueChanged>(this, &DebugConsole::KeepHealth);
    FillLife();
    FillSwitches();
    FillPlatform();
    _events.Active = Vitora::Application::IsWeeklyEventsEnabled();
    if (_events.Active) _events.Add<WeeklyEventCheats>();
}

void DebugConsole::Open() {
    // Puts the console last among its siblings, behind which others may have been added since:
    // with four children it goes to index 3.
    Parent()->Move(*this, static_cast<int>(Parent()->Children().size()) - 1);
    Active = true;
}

// Returns the button so that the caller can still change it, as "Show the log" does.
ui::Button& DebugConsole::AddButton(ui::List& section, std::string label, std::function<void()> action) {
    ui::Button& button = section.Add<ConsoleButton>().Button;
    button.Text = std::move(label);
    button.OnClick = std::move(action);
    return button;
}

void DebugConsole::AddSwitch(ui::List& section, std::string label, bool on, std::function<void(bool)> change) {
    ui::Toggle& toggle = section.Add<ToggleButton>().Toggle;
    toggle.Text = std::move(label);
    toggle.On = on;
    toggle.OnChange = std::move(change);
}

void DebugConsole::FillLife() {
    _money.Text = "100000";
    AddButton(_life, "Add money", [this] {
        // The sum is read at the click, not when the button is built. A positive one is credited,
        // a negative one is spent as its absolute value, and 0 does nothing.
        ChangeCharacter([sum = TypedSum(_money.Text)](ecs::Entity me, Character&) {
            const auto* wallet = me.TryGet<Components::Wallet>();
            if (!wallet) return; // a castaway has none
            BankAccount& money = *wallet->Money;
            if (sum > 0) money.Inc(sum);
            if (sum < 0) money.SpendAvailableMoney(-sum, true);
        });
    });
    AddButton(_life, "Max parameters", [] {
        ChangeCharacter([](ecs::Entity, Character& me) {
            // Stress and Karma go to 0, Conformity keeps its value, and the rest go to their Max.
            for (const auto& [type, parameter] : me.Parameters->All())
                if (type != ParameterType::Conformity)
                    parameter->Set(type == ParameterType::Stress || type == ParameterType::Karma ? 0 : parameter->Max);
        });
    });
    AddButton(_life, "Max skills", [] {
        ChangeCharacter([](ecs::Entity, Character& me) {
            for (const auto& [type, skill] : me.Skills->All()) skill->Set(skill->Max);
        });
    });
    AddSwitch(_life, "Unlimited health", false, [this](bool on) { SetUnlimitedHealth(on); });
}

// Resets and fills health when switched off as well as on. Afterwards the flag alone decides
// whether KeepHealth goes on refilling it.
void DebugConsole::SetUnlimitedHealth(bool on) {
    _unlimitedHealth = on;
    ChangeCharacter([](ecs::Entity, Character& me) {
        Parameter& health = *me.Parameters->Get(ParameterType::Health);
        health.ResetToDefault();
        health.Set(health.Max);
    });
}

void DebugConsole::KeepHealth(Character_ParamValueChanged change) {
    if (!_unlimitedHealth || change.ParameterType != ParameterType::Health) return;
    const auto me = Vitora::Model::Instance().GetCharacter();
    Parameter* health = me ? me->Parameters->Get(ParameterType::Health) : nullptr;
    // Health that drops from a Max of 100 to 70 goes back to 100. The comparison also ends the
    // chain if this Set reports a change in turn, since the value is then at Max.
    if (health && health->Value() < health->Max) health->Set(health->Max);
}

void DebugConsole::FillSwitches() {
    // Pointers to members let one loop both read and write the flags, so another boolean setting
    // needs just a row here.
    static constexpr std::pair<const char*, bool CommonSettings::*> Flags[] = {
        {"Disable stories", &CommonSettings::DisableStories},
        {"Every scene happens", &CommonSettings::MaxAutoActivityChance},
        {"Story data in the diary", &CommonSettings::InfoAboutStory},
        {"Story id in the header", &CommonSettings::ShowStoryId},
        {"Unlimited energy", &CommonSettings::UnlimitedEnergy},
        {"Always jackpot", &CommonSettings::AlwaysJackpot},
        {"Zero death chance", &CommonSettings::ZeroDeathChance},
        {"No job requirements", &CommonSettings::DisableJobRequirements},
        {"Print analytics", &CommonSettings::PrintAnalyticsToConsole},
        {"Use local time", &CommonSettings::UseLocalTime}};
    for (const auto& [label, flag] : Flags)
        AddSwitch(_switches, label, SettingsProvider::Get<CommonSettings>().*flag,
                  [member = flag](bool on) { SettingsProvider::Get<CommonSettings>().*member = on; });
    auto& kept = engine::Single<engine::Preferences>();
    // Unlike the flags above, this one goes to the preferences, where the next start can find it.
    AddSwitch(_switches, "Test configuration (next start)", kept.GetInt("TestConfigState") == 1,
              [&kept](bool on) { kept.Set("TestConfigState", on ? 1 : 0); });
}

void DebugConsole::FillPlatform() {
    // Closes the sheet afterwards, since it would cover the request.
    AddButton(_platform, "Ask for a rating", [this] {
        for (ecs::Entity me : Vitora::Model::Instance().GetCharacterEntities())
            me.GetOrAdd<Components::RateUsDisplayProcess>();
        Close();
    });
    AddButton(_platform, "Notify in 20 s", [this] {
        // Holds one id, so after two clicks the cancel button reaches just the later notification.
        _scheduledNotificationId = PushNotificationProvider::Instance()->ScheduleNotification("Local push notification",
                                                                                              std::chrono::seconds(20));
        engine::LogInfo("Schedule notification " + _scheduledNotificationId);
    });
    AddButton(_platform, "Cancel the notification", [this] {
        PushNotificationProvider::Instance()->RemoveScheduledNotification(_scheduledNotificationId);
        engine::LogInfo("Remove scheduled notification " + _scheduledNotificationId);
    });
    AddButton(_platform, "Log the ad units", [] { engine::Single<engine::AdsSdk>().ShowMediationDebugger(); });
    AddButton(_platform, "Log the banner's height",
              [] { engine::LogInfo("Banner height " + std::to_string(AdsUtils::GetBannerHeight())); });
    // Added with an empty action, because the real one needs a reference to the button itself,
    // which exists only once AddButton has returned.
    ui::Button& overlay = AddButton(_platform, "Show the log", {});
    overlay.OnClick = [&overlay] {
        // Disabled for good after the first click, so that this button adds no second overlay.
        overlay.Interactable = false;
        engine::Single<ui::Stage>().Lasting().Add<ConsoleOverlay>();
    };
    AddButton(_platform, "Open the store page",
              [] { engine::Single<engine::Device>().OpenLink(Vitora::Application::MarketPage()); });
}
