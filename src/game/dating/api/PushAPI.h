#pragma once

#include "game/dating/api/Records.h"

/// Whether and where the server may tell its news.
namespace DatingSim::PushAPI {

bool HasPushToken();
std::string PushToken();
/// Forgets the token.
void Die();

/// Keeps the token too.
Prepared<NoReply> SetPushTokenRequest(const std::string& token);
/// Takes whether they are *disabled*, as the server does.
Prepared<NoReply> SetNotificationsEnabled(bool reject);

/// One of the four names that the server knows.
std::string ToStringPlatform(const std::string& platform);

} // namespace DatingSim::PushAPI
