#pragma once

#include "game/model/occupation/EducationService.h"

/// The occupation screen of one kind of higher school. A jump to the current occupation finds it by this.
class IEducationScreen {
public:
    virtual ~IEducationScreen() = default;
    virtual ::EducationType EducationType() const = 0;
};
