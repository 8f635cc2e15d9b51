/*
 * Keeps the push token and a device id in the preferences and builds the two requests about
 * notifications. The token is written when the request is made, before any answer, so HasPushToken
 * is true even if the server never hears of it.
 */
#include "game/dating/api/PushAPI.h"

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Secrets.h"
#include "game/dating/api/Endpoints.h"

namespace DatingSim::PushAPI {
namespace {

const std::string TokenKey = "push_token", DeviceKey = "dating_device_id";

engine::Preferences& Kept() { return engine::Single<engine::Preferences>(); }

/// Made up once, so that it tells a server nothing about the machine.
std::string DeviceId() {
    if (!Kept().Has(DeviceKey)) Kept().Set(DeviceKey, engine::SecureRandomHex(16));
    return Kept().GetText(DeviceKey);
}

} // namespace

bool HasPushToken() { return Kept().Has(TokenKey); }
std::string PushToken() { return Kept().GetText(TokenKey); }
// The device id stays, so a later token is sent under the same one.
void Die() { Kept().Delete(TokenKey); }

Prepared<NoReply> SetPushTokenRequest(const std::string& token) {
    Kept().Set(TokenKey, token);
    return Prepare(Endpoints::PushToken,
                   {token, DeviceId(), ToStringPlatform(engine::Single<engine::Device>().Platform)});
}

Prepared<NoReply> SetNotificationsEnabled(bool reject) { return Prepare(Endpoints::Notifications, {reject}); }

std::string ToStringPlatform(const std::string& platform) {
    // "OSXPlayer" gives "OSX" by its prefix, while the iOS names must match whole. Whatever is
    // left, even an empty text, counts as "Android".
    if (platform.starts_with("OSX")) return "OSX";
    if (platform.starts_with("Windows") || platform.starts_with("WSA")) return "Windows";
    return platform == "iOS" || platform == "IPhonePlayer" ? "iOS" : "Android";
}

} // namespace DatingSim::PushAPI
