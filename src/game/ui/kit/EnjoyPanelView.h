#pragma once

#include "game/ui/popups/Bars.h"

/// How much each of two enjoyed it. A record that is missing leaves its bar as it is.
class EnjoyPanelView : public ui::View {
public:
    EnjoyPanelView() : _yourPleasure(_bars.Add<BarWithTitleView>()), _partnerPleasure(_bars.Add<BarWithTitleView>()) {}
    void SetData(const InfoBarSettings* yours, const InfoBarSettings* partner) {
        if (yours) _yourPleasure.Setup(*yours);
        if (partner) _partnerPleasure.Setup(*partner);
    }

private:
    ui::List _bars{this, "bars"};
    BarWithTitleView &_yourPleasure, &_partnerPleasure;
};
