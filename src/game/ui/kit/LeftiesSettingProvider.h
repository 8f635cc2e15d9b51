#pragma once

#include "engine/Runtime.h"

/// Whether the screens are laid out for the left hand.
class LeftiesSettingProvider {
public:
    static bool LeftiesSettingIsEnable() { return engine::Single<LeftiesSettingProvider>()._isEnable; }
    static void SetState(bool enable) { engine::Single<LeftiesSettingProvider>()._isEnable = enable; }
    static void SwitchState() { SetState(!LeftiesSettingIsEnable()); }

private:
    bool _isEnable = false;
};
