#pragma once

#include "engine/ui/Controls.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/shell/views/BoundView.h"

namespace DatingSim {

/// Covers the app until it has a first card. Its value is the progress, from 0 to 1.
class LoadingScreen : public BoundView<float> {
public:
    LoadingScreen() {
        Covers = true;
        _text = Localize("loading");
        _fill.Fill = 0;
    }
    std::string Template() const override { return "DatingSimLoadingScreen"; }

    void Init(float value) override {
        BoundView::Init(value);
        _fill.Fill = value;
    }
    void Show() { Active = true; }
    void Hide() { Active = false; }

private:
    ui::Image _fill{this, "bar"};
    ui::Text _text{this, "text"};
};

} // namespace DatingSim
