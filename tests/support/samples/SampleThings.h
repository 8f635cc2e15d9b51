#pragma once

#include "support/samples/SampleLife.h"

/// A life with one thing of each kind, on one of the screens about things.
class SampleThings : public SampleLife {
public:
    static const std::vector<std::string> Names;
    using SampleLife::SampleLife;

    void Show(const std::string& name);
};
