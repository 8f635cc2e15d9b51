#pragma once

#include "engine/platform/Notifier.h"

/// Notifications through `org.freedesktop.Notifications`, on the session's bus unless another address is given. A
/// desktop without that is no error. Nothing waits for the service.
std::shared_ptr<engine::Notifier> DesktopNotifier(const std::string& busAddress = {});
