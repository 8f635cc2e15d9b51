/*
 * Shows a page dot as two stacked images, fading the enabled one in over the disabled one.
 */
#pragma once

#include "game/ui/kit/ThemesProvider.h"

/// One dot below a list of things that has pages.
class AssetPage : public ui::View {
public:
    AssetPage() {
        _disabled.Color = ThemesProvider::isDark() ? "#5E5287" : "#D5C2EC";
        _enabled.Color = "#FFC23D";
        SetDisabledPage();
    }

    void SetEnabledPage() { _fade = _enabled.FadeTo(1, 0.3); }
    void SetDisabledPage() {
        // A fade still running would raise the alpha again.
        _fade.Kill();
        _enabled.Alpha = 0;
    }

private:
    ui::Image _disabled{this, "disabled"}, _enabled{this, "enabled"};
    engine::Motion _fade;
};
