#pragma once

#include "engine/Signal.h"
#include "engine/ui/Element.h"

namespace DatingSim {

/// A view of one value. What it follows of that value it follows until it gets another, or goes.
template<class T> class BoundView : public ui::View {
public:
    /// Who overrides it calls this one first.
    virtual void Init(T model) {
        _bindings.clear();
        Model = std::move(model);
    }
    T Model{};

protected:
    void Bind(engine::Subscription subscription) { _bindings.push_back(std::move(subscription)); }

private:
    std::vector<engine::Subscription> _bindings;
};

} // namespace DatingSim
