#pragma once

#include "engine/Analytics.h"
#include "engine/Signal.h"

#include <memory>
#include <string>

// The services to which a game tells how it is used. None of ours tells anybody outside of this machine.

namespace engine {

/// Takes events and crash reports. This one forgets them; `AnalyticsLog` is the real one. No call throws.
class AnalyticsService {
public:
    virtual ~AnalyticsService() = default;

    /// Answers with what is wrong, or with nothing when it can work.
    virtual void CheckDependencies(std::function<void(const std::string& trouble)> answer) { answer({}); }
    virtual void Start(const std::string& /*environment*/, const std::string& /*apiKey*/) {}
    virtual void ReportUncaughtExceptions() {}
    /// Goes with every crash report.
    virtual void SetCrashData(const std::string& /*name*/, const std::string& /*value*/) {}
    /// Empty when there is none, or the player does not want to be followed.
    virtual std::string AdvertisingId() { return {}; }

    /// They take the place of all that were set before.
    virtual void SetUserProperties(const Analytics::Parameters&) {}
    virtual void LogEvent(const std::string& /*event*/, const Analytics::Parameters&) {}
    /// Keeps what it has only gathered so far.
    virtual void Flush() {}
};

/// A line of JSON for each event in the file. When that is full it becomes the one older file, "<path>.1". A disk that
/// refuses costs the lines and nothing else.
std::shared_ptr<AnalyticsService> AnalyticsLog(std::string path, std::size_t limitBytes = 1 << 20);

/// Knows how the player came to the game. This one answers a frame later with what it was told to.
class AttributionSdk {
public:
    virtual ~AttributionSdk() = default;
    virtual void Start(const std::string& key, const std::string& appId);
    virtual void LogAdRevenue(const std::string& /*network*/, const std::string& /*mediation*/, double /*revenue*/,
                              const std::string& /*currency*/) {}

    /// The data are JSON objects; the failures tell their error.
    Signal<const std::string&> ConversionData, ConversionDataFailed, AppOpenAttribution, AppOpenAttributionFailed;
    std::string Answer = R"({"af_status":"Organic"})";
};

/// A social network that wants to know when the game is opened. This one is ready at once and sends nothing.
class SocialSdk {
public:
    virtual ~SocialSdk() = default;
    virtual void Init(std::function<void()> complete, std::function<void(bool isGameShown)> /*shown*/) {
        IsInitialized = true;
        complete();
    }
    virtual void ActivateApp() {}
    bool IsInitialized = false;
};

/// The store's own question for stars. There is no store.
class InAppReviewBase {
public:
    virtual ~InAppReviewBase() = default;
    virtual void Launch() {}
};

} // namespace engine
