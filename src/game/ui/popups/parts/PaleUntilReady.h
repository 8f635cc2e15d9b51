#pragma once

#include "engine/ui/Element.h"

/// Lies in a golden button that does nothing until everything is chosen: until then the button is pale. It takes the
/// press all the same, which points at what is missing.
class PaleUntilReady : public ui::View {
public:
    explicit PaleUntilReady(std::function<bool()> isReady) : _isReady(std::move(isReady)) { OnUpdate(); }

private:
    void OnUpdate() override { _pale.Active = !_isReady(); }
    std::function<bool()> _isReady;
    ui::Element _pale{this, "pale"};
};
