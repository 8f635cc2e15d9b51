#pragma once

#include "game/ui/popups/parts/Bars.h"

/// How much each of two enjoyed it. A bar is there once it has been told; a record that is missing leaves it as it is.
class EnjoyPanelView : public ui::View {
public:
    EnjoyPanelView() : _yourPleasure(_bars.Add<BarWithTitleView>()), _partnerPleasure(_bars.Add<BarWithTitleView>()) {
        _yourPleasure.Active = _partnerPleasure.Active = false;
    }
    void SetData(const InfoBarSettings* yours, const InfoBarSettings* partner) {
        Show(_yourPleasure, yours);
        Show(_partnerPleasure, partner);
    }

private:
    static void Show(BarWithTitleView& bar, const InfoBarSettings* settings) {
        if (!settings) return;
        bar.Active = true;
        bar.Setup(*settings);
    }

    ui::List _bars{this, "bars"};
    BarWithTitleView &_yourPleasure, &_partnerPleasure;
};
