/*
 * Makes a location with a new random id and neither country nor city.
 */
#include "game/model/Location.h"

#include "engine/Random.h"
#include "engine/Runtime.h"

std::shared_ptr<Location> Location::Default() {
    return std::make_shared<Location>(engine::Single<engine::Random>().Guid());
}
