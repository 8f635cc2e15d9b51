#include "game/pets/interactions/DogInteraction.h"

namespace {

/// Leads to the trips, where the dog is one of the companions to choose from.
class DogCommunicationTravelWithDog : public DogInteraction {
public:
    DogCommunicationTravelWithDog() : DogInteraction(DogCommunicationType::TravelWithDog) {}

private:
    LocalizedText Words() const override { return {}; }
    Steps Flow(Visit&) override {
        return {[](Visit& visit) { visit.World.Post(Components::NavigationInstantChangePoint{Type::Travel}); }};
    }
};
REGISTER_SYSTEM(DogCommunicationTravelWithDog);

} // namespace
