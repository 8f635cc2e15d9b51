#pragma once

namespace Components::Events {

/// Something that needs the network was started without one.
struct OpenNoInternetConnectionPopupRequest {};

} // namespace Components::Events
