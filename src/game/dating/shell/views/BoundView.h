#pragma once

#include "engine/Signal.h"
#include "engine/ui/Element.h"

namespace DatingSim {

/// A view of one value. What it follows of that value it follows until it gets another, or is hidden.
template<class T, class Base = ui::View> class BoundView : public Base {
public:
    using Base::Base;

    /// Who overrides it calls this one first.
    virtual void Init(T model) {
        _bindings.clear();
        Model = std::move(model);
    }
    T Model{};

protected:
    void Bind(engine::Subscription subscription) { _bindings.push_back(std::move(subscription)); }
    void OnDisable() override { _bindings.clear(); }

private:
    std::vector<engine::Subscription> _bindings;
};

/// The same as a named part of another view, instead of a row or a view of its own.
template<class T> using BoundPart = BoundView<T, ui::Element>;

} // namespace DatingSim
