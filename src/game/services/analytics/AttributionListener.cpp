/*
 * Listens to the attribution SDK and turns its conversion answer into two strings, the media
 * source and its type, which other code reads through the singleton. Initialize subscribes and
 * then starts the SDK; OnConversionData later fills both fields. App-open data and failures are
 * just logged.
 */
#include "game/services/analytics/AttributionListener.h"

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/platform/Reporting.h"
#include "game/model/CommonSettings.h"

namespace {

/// What is no JSON tells nothing.
json::Value ReadAttribution(const std::string& text) {
    try {
        return json::Parse(text, "attribution");
    } catch (const json::Error& error) {
        engine::LogWarning(error.what());
        return {};
    }
}

std::string AttributionText(const json::Value& value) {
    switch (value.What) {
    case json::Value::Kind::Bool:
        return value.Bool ? "True" : "False";
    case json::Value::Kind::Int:
        return std::to_string(value.Int);
    case json::Value::Kind::Real:
        return std::to_string(value.Real);
    default:
        return value.Text;
    }
}

void LogAppOpenAttribution(const std::string& text) {
    const json::Value data = ReadAttribution(text);
    for (const std::string& key : data.Names) engine::LogInfo(" attribution data key " + key);
    for (const json::Value& value : data.Items) engine::LogInfo(" attribution data value " + AttributionText(value));
}

} // namespace

void AttributionListener::Initialize() {
    auto& sdk = engine::Single<engine::AttributionSdk>();
    auto failure = [](std::string tag) {
        // The tag is copied into the handler, which outlives this call.
        return [tag](const std::string& error) { engine::LogError(tag + ": " + error); };
    };
    // Subscribed before Start, so that an answer which comes during the call is not missed.
    _answers = {sdk.ConversionData.Subscribe([this](const std::string& text) { OnConversionData(text); }),
                sdk.ConversionDataFailed.Subscribe(failure("didReceiveConversionDataWithError")),
                sdk.AppOpenAttribution.Subscribe(&LogAppOpenAttribution),
                sdk.AppOpenAttributionFailed.Subscribe(failure("onAppOpenAttributionFailure"))};
    const auto& settings = SettingsProvider::Get<CommonSettings>();
    sdk.Start(settings.AttributionSdkKey, settings.AppId);
}

void AttributionListener::OnConversionData(const std::string& text) {
    const json::Value data = ReadAttribution(text);
    const json::Value *status = data.Find("af_status"), *source = data.Find("media_source");
    if (status) _mediaSourceType = AttributionText(*status);
    // Status "Non-organic" with source "partner" keeps "partner". A missing or empty source, or
    // another status, gives "organic", while the type still holds the status as it was reported.
    const bool paid = status && status->Text == "Non-organic" && source && !AttributionText(*source).empty();
    _mediaSource = paid ? AttributionText(*source) : "organic";
}
