#pragma once

#include "engine/Signal.h"
#include "game/app/loading/LoadingOperation.h"

/// Starts the services in their order: advertising; after the player's consent, where it is needed, analytics; then
/// attribution. They start once a run; at every later loading it is done at once.
class SdkInitializationOperation : public LoadingOperation {
public:
    void Begin() override;

private:
    engine::Routine StartReporting();
    std::vector<engine::Subscription> _adsEvents;
};

/// Comes after it, and after the configuration.
class AdsProviderInitializationOperation : public LoadingOperation {
public:
    void Begin() override;
};

/// Tells the social network that the game is open, and holds the game's time while that covers it.
void SocialSdkInit();
