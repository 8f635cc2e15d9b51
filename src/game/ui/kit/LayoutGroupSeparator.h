#pragma once

#include "engine/ui/Controls.h"

/// A thin line between two rows.
class Separator : public ui::View {};

/// Rows with a line between each two.
class LayoutGroupSeparator : public ui::List {
public:
    using ui::List::List;
    template<std::derived_from<ui::View> Row> Row& AddElement() {
        if (!Children().empty()) Add<Separator>();
        return Add<Row>();
    }
};
