#pragma once

#include "game/model/BaseObject.h"

/// One act of infidelity and whether the matter is settled.
class Cheating : public BaseObject {
public:
    explicit Cheating(std::string partnerId, bool forgiven = false)
        : BaseObject(NewId()), PartnerId(std::move(partnerId)), Forgiven(forgiven) {}

    const std::string PartnerId; ///< who was cheated on
    bool Forgiven;
};
