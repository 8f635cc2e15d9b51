/*
 * Gathers what accompanies an analytics event and sends it on. SendCustomEvent adds timestamps and
 * the last click, collects figures from the registered fillers, and hands the event to the
 * engine's analytics, and to the analytics service once Initialize has run. Ad impressions take a
 * separate, shorter path. Ad totals and the last click live in the saved state, while timestamps
 * and dating counters live in the preferences and so outlast ResetState.
 */
#include "game/core/AnalyticsManager.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/platform/AdsSdk.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Reporting.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <ctime>

namespace {

constexpr const char* FirstTimestampKey = "EventsFirstTimestamp";
constexpr const char* LastTimestampKey = "EventsLastTimestamp";

// Registration runs during static initialisation, whose order across source files is not fixed. A
// static inside the function is built on first use, so the list exists whichever file registers
// first.
std::vector<AnalyticsFigures::Filler>& FigureFillers() {
    static std::vector<AnalyticsFigures::Filler> fillers;
    return fillers;
}

/// What is told of nobody, in no gang.
AnalyticsFigures DefaultFigures() {
    using enum CharacterData;
    using enum UserProperties;
    AnalyticsFigures figures;
    // Walks the enum by number, so it relies on CharacterAge being declared first and
    // HighEducationCount last; a key added after that would get no default. The lines below
    // replace some of these integer zeros with floats or text and must come later.
    for (auto key = CharacterAge; key <= HighEducationCount; key = CharacterData(int(key) + 1)) figures.Set(key, 0);
    for (auto key : {CharacterSmarts, CharacterLooks, CharacterHealth, CharacterHappiness, CharacterStress,
                     CharacterMoney, CharacterWealth, CharacterSalary})
        figures.Set(key, 0.f);
    figures.Set(CharacterAge, "000");
    figures.Set(CharacterSexuality, "Straight");
    figures.Set(CharacterFullTimeJob, "");
    figures.Set(CharacterPartTimeJob, "");
    for (auto key : {AllPlaytime, VTPlaytime, DatingSimPlaytime}) figures.Set(key, 0.f);
    figures.Set(GangsGangName, "None");
    for (auto key : {GangsYearsInGang, GangsRank, GangsStanding, GangsPoliceConnections, GangsAuthority, GangsNotoriety,
                     GangsTurf})
        figures.Set(key, -1.f);
    return figures;
}

std::string EventTimeStamp() {
    std::time_t now = std::chrono::system_clock::to_time_t(engine::Single<engine::Clock>().UtcNow());
    std::tm parts{};
    char text[32];
    // The format gives 19 characters, as in "12/31/2024 23:59:59", which fits the buffer. strftime
    // returns that length, and it becomes the length of the string.
    return {text, std::strftime(text, sizeof text, "%m/%d/%Y %H:%M:%S", gmtime_r(&now, &parts))};
}

void PrintParameters(std::string heading, const AnalyticsManager::Parameters& parameters) {
    for (const auto& [key, value] : parameters) heading += "\t[" + key + ", " + value.Text() + "]\n";
    engine::LogInfo(heading);
}

void CountInPreferences(const std::string& key) {
    auto& kept = engine::Single<engine::Preferences>();
    kept.Set(key, kept.GetInt(key) + 1);
}

} // namespace

// The result carries no news: it gives the registration macro a value to initialise its static
// constant with.
bool AnalyticsFigures::Register(Filler filler) {
    FigureFillers().push_back(filler);
    return true;
}
void AnalyticsFigures::Set(CharacterData key, engine::Analytics::Value value) {
    Character[reflect::NameOf(key)] = std::move(value);
}
void AnalyticsFigures::Set(UserProperties key, engine::Analytics::Value value) {
    User[reflect::NameOf(key)] = std::move(value);
}

void AnalyticsManager::Initialize(const std::string& apiKey) {
    auto& service = engine::Single<engine::AnalyticsService>();
    service.Start("production", apiKey);
    // Opens the service to SendCustomEvent. SendImpression looks at the public
    // CloudAnalyticsInitialized instead, which is not set here.
    _initialized = true;
    _adsId = service.AdvertisingId();
}

void AnalyticsManager::SendCustomEvent(const std::string& event, Parameters parameters) {
    auto& kept = engine::Single<engine::Preferences>();
    const std::string now = EventTimeStamp();
    auto add = [&](DefaultEventsData key, std::string value) { parameters.emplace(reflect::NameOf(key), value); };
    add(DefaultEventsData::TimeStamp, now);
    // Has to be read before the last timestamp is overwritten below. The very first event names
    // itself as its predecessor.
    add(DefaultEventsData::PreviousTimeStamp, kept.GetText(LastTimestampKey, now));
    add(DefaultEventsData::LastClickElement, reflect::NameOf(_saveData.LastClickElement));
    add(DefaultEventsData::LastClickScreen, reflect::NameOf(_saveData.LastClickScreen));
    // Stored before the figures are collected, because AddOwnProperties reads it back; the first
    // event thus already carries it.
    if (kept.GetText(FirstTimestampKey).empty()) kept.Set(FirstTimestampKey, now);
    kept.SetInPassing(LastTimestampKey, now);

    AnalyticsFigures figures = CollectFigures();
    // merge skips keys that are already present, so the caller's values and the default event data
    // win over the character's figures.
    if (figures.InALife && !figures.OnIsland) parameters.merge(figures.Character);
    if (figures.Printed) {
        PrintParameters("User properties:\n", figures.User);
        PrintParameters("Sending event '" + event + "'. Parameters:\n", parameters);
    }
    engine::Single<engine::Analytics>().Send(event, parameters);
    if (!_initialized) return;
    auto& service = engine::Single<engine::AnalyticsService>();
    // The properties go first, so that the service has the current ones when the event arrives.
    service.SetUserProperties(figures.User);
    service.LogEvent(event, parameters);
}

AnalyticsFigures AnalyticsManager::CollectFigures() {
    static const AnalyticsFigures defaults = DefaultFigures();
    AnalyticsFigures figures = defaults;
    AddOwnProperties(figures);
    // A filler that reports an error through SendCustomEvent comes back here. That inner call gets
    // only the defaults and own properties, which ends the recursion.
    if (std::exchange(_collecting, true)) return figures; // one who was asked reports an error
    // Names are drawn among their variants, and being watched must not change a life.
    auto& chance = engine::Single<engine::Random>();
    // The whole generator is copied and put back after the loop, so draws made by fillers do not
    // shift the game's later random results.
    engine::Random before = chance;
    for (AnalyticsFigures::Filler fill : FigureFillers()) {
        // Caught for each filler on its own: the others still run, and what the failing one had
        // set before it threw is kept.
        try {
            fill(figures);
        } catch (const std::exception& error) { // a world that is half made, or stopped by a bug
            engine::LogWarning(std::string("An event lacks some figures: ") + error.what());
        }
    }
    chance = std::move(before);
    _collecting = false;
    return figures;
}

void AnalyticsManager::AddOwnProperties(AnalyticsFigures& figures) const {
    using enum UserProperties;
    using enum DatingSimActionType;
    const auto& kept = engine::Single<engine::Preferences>();
    figures.Set(FirstTimeStamp, kept.GetText(FirstTimestampKey));
    figures.Set(AppID, engine::Single<engine::Device>().ApplicationId);
    figures.Set(InstallSource, ""); // no store installs this game
    if (!_adsId.empty()) figures.Set(AdsID, _adsId);

    const RewardedAdRevenueData& rewarded = _saveData.RewardedAdRevenueData;
    float total = rewarded.TotalRevenue;
    // The keys are built from the id: "Banner" gives TotalBannerRevenue and, from the first
    // counted one on, TotalBannerCount. The sum starts with the rewarded revenue, so 0.50 rewarded
    // plus kinds of 0.25 and 0.10 make 0.85.
    for (const RevenueData& kind : _saveData.AdsRevenueData) {
        figures.User["Total" + kind.Id + "Revenue"] = kind.TotalRevenue;
        if (kind.Count >= 1) figures.User["Total" + kind.Id + "Count"] = kind.Count;
        total += kind.TotalRevenue;
    }
    figures.Set(RewardedAdDisplayCount, rewarded.DisplayCount);
    figures.Set(RewardedAdFinishCount, rewarded.FinishCount);
    figures.Set(RewardedAdTotalRevenue, rewarded.TotalRevenue);
    figures.Set(TotalAdRevenue, total);
    figures.Set(TotalRevenue, total);

    // The preference keys are the action names, the same ones under which RegisterDatingSimAction
    // counts, so both sides must keep using NameOf.
    for (auto action : {DatingSimLikes, DatingSimDislikes, DatingSimBoostClicks, DatingSimGifts, DatingSimReverts})
        figures.User[reflect::NameOf(action)] = kept.GetInt(reflect::NameOf(action));
    figures.Set(DatingSimTotalTime, kept.GetFloat(reflect::NameOf(DatingSimTotalTime)));
    figures.Set(DatingSimWipes, kept.GetInt(reflect::NameOf(DatingSimWipes)));
}

void AnalyticsManager::RegisterNavigationClick(NavigationElementType screen, NavigationElementType element) {
    _saveData.LastClickScreen = screen;
    _saveData.LastClickElement = element;
}

void AnalyticsManager::RegisterStartSession(const std::string& version, const std::string& platform) {
    // The flag is set before sending and is not part of the saved state, so restoring or resetting
    // that does not cause a second start event.
    if (!std::exchange(_isSessionTracked, true))
        SendCustomEvent(GameEvents::StartGameSession, {{"Version", version}, {"Platform", platform}});
}

void AnalyticsManager::RegisterAdsInteraction(const std::string& id, float revenue, bool ignoreCounter) {
    auto& kinds = _saveData.AdsRevenueData;
    auto kind = std::ranges::find(kinds, id, &RevenueData::Id);
    if (kind == kinds.end()) kind = kinds.insert(kind, {.Id = id});
    // With ignoreCounter set, only the revenue is added. Otherwise the event goes out between
    // count and revenue: for a first "Banner" worth 0.02 it reports a count of 1 and a revenue of
    // 0, and the 0.02 shows from the next event on.
    if (!ignoreCounter) {
        ++kind->Count;
        SendCustomEvent(GameEvents::AdLaunch, {{"ADType", id}});
    }
    kind->TotalRevenue += revenue;
}

void AnalyticsManager::RegisterRewardedAdRevenue(float revenue) {
    _saveData.RewardedAdRevenueData.TotalRevenue += revenue;
}

void AnalyticsManager::RegisterRewardedAdInteraction() {
    // Raised before sending, so the event's own user properties include this display.
    ++_saveData.RewardedAdRevenueData.DisplayCount;
    SendCustomEvent(GameEvents::AdLaunch, {{"ADType", "Rewarded"}});
}

void AnalyticsManager::RegisterRewardedAdReceiveReward() {
    ++_saveData.RewardedAdRevenueData.FinishCount;
    SendCustomEvent(GameEvents::AdRewardEarned);
}

void AnalyticsManager::SendBannerRevenueEvent(const engine::AdInfo& ad) { SendImpression("ad_impression", ad); }

void AnalyticsManager::SendInterstitialRevenueEvent(const engine::AdInfo& ad) {
    engine::Single<engine::AttributionSdk>().LogAdRevenue(ad.Network, engine::AdsSdk::Mediation, ad.Revenue, "USD");
    SendImpression("ad_impression", ad);
}

void AnalyticsManager::SendRewardRevenueEvent(const engine::AdInfo& ad) {
    engine::Single<engine::AttributionSdk>().LogAdRevenue(ad.Network, engine::AdsSdk::Mediation, ad.Revenue, "USD");
    SendImpression("af_ad_view_rewarded", ad);
}

// Bypasses SendCustomEvent, so impressions carry no timestamps or character figures and do not
// reach engine::Analytics. The attribution calls above are made whether or not this flag is set.
void AnalyticsManager::SendImpression(const std::string& event, const engine::AdInfo& ad) const {
    if (!CloudAnalyticsInitialized) return;
    engine::Single<engine::AnalyticsService>().LogEvent(event, {{"ad_platform", engine::AdsSdk::Mediation},
                                                                {"ad_source", ad.Network},
                                                                {"ad_unit_name", ad.UnitId},
                                                                {"ad_format", ad.Format},
                                                                {"value", static_cast<float>(ad.Revenue)},
                                                                {"currency", "USD"}});
}

// Sends nothing itself; the new count travels as a user property with the next event.
void AnalyticsManager::RegisterDatingSimAction(DatingSimActionType type) { CountInPreferences(reflect::NameOf(type)); }

void AnalyticsManager::RegisterDatingSimStartSession() {
    _datingSimStartTimeStamp = engine::Single<engine::Clock>().RealSeconds();
    SendCustomEvent(GameEvents::DatingSimStart);
}

void AnalyticsManager::RegisterDatingSimEndSession() {
    const double now = engine::Single<engine::Clock>().RealSeconds();
    // Taking the start out closes the visit: from 100.0 to 160.5 gives 60.5 seconds, and a second
    // end without a new start gives 0. Subtracting as doubles keeps the fraction that a large
    // clock value would lose as a float.
    const auto length = static_cast<float>(now - std::exchange(_datingSimStartTimeStamp, {}).value_or(now));
    auto& kept = engine::Single<engine::Preferences>();
    const std::string total = reflect::NameOf(UserProperties::DatingSimTotalTime);
    // Written before the event is sent, so the total it carries includes this visit.
    kept.Set(total, kept.GetFloat(total) + length);
    SendCustomEvent(GameEvents::DatingSimQuit, {{"DatingSimSessionTime", length}});
}

std::string AnalyticsManager::StateToString() const { return json::Write(_saveData); }

void AnalyticsManager::RestoreState(const std::string& text) {
    // Replaces the whole state, including clicks and revenue registered before the call. If
    // reading throws, the old state stays, since the assignment comes last.
    _saveData = json::Read<AnalyticsSaveData>(text, json::Form::Plain, Id);
}
