#include "game/model/Period.h"

#include "game/model/WorldDateModule.h"

WorldDate Period::Duration() const {
    // An end of `MinValue` lies before any other start, so the current date takes its place.
    return (StartDate <= EndDate ? EndDate : WorldDateModule::CurrentDate()) - StartDate;
}
