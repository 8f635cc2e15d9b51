#pragma once

#include "engine/Log.h"
#include "game/app/loading/LoadingOperation.h"
#include "game/core/LocalizationProvider.h"
#include "game/save/SavedLocale.h"

/// Finds out which language the player chose. Comes before everything that reads texts or saves.
class LocalizationSettingsInitializationOperation : public LoadingOperation {
public:
    void Begin() override {
        SelectStartupLocale();
        Finish();
    }
};

/// Reads the texts of that language. A file that cannot be read costs only its own words.
class LocalizationProviderInitializationOperation : public LoadingOperation {
public:
    explicit LocalizationProviderInitializationOperation(std::function<void()> onDone = {})
        : _onDone(std::move(onDone)) {}
    void Begin() override {
        engine::Guard("texts", [] { LocalizationProvider::Init(); });
        Finish();
        if (_onDone) _onDone();
    }

private:
    std::function<void()> _onDone;
};
