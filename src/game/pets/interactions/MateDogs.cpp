/*
 * Offers the possible mates among my dogs and asks for a reproduction with the chosen one. The
 * choice travels as a shared pointer to the dog, so the dropdown and the step that reads it must
 * name the same type. The posted request carries both ids and the kind of the visit.
 */
#include "game/pets/interactions/DogInteraction.h"

struct MateDogsSettings : Settings::Base {
    FIELDS(MateDogsSettings, Localization)
    LocalizedText Localization{"pets/MateDogs"};
};
REGISTER_SETTINGS(MateDogsSettings);

namespace {

/// Puppies with another of my dogs.
class DogCommunicationMateDogs : public DogInteraction {
public:
    DogCommunicationMateDogs() : DogInteraction(DogCommunicationType::MateDogs) {}

private:
    using Self = DogCommunicationMateDogs;
    LocalizedText Words() const override { return SettingsProvider::Get<MateDogsSettings>().Localization; }
    Steps Flow(Visit&) override { return {Ask(&Self::Offer), &Self::Introduce}; }

    DefaultPopup Offer(Visit& visit) {
        auto mates = std::make_shared<DropdownSettings<std::shared_ptr<Dog>>>();
        mates->Title = visit.Text("dropdown/header");
        // The tile's lock asks the same MatesOf, so a tap does not lead here for a dog without
        // mates.
        for (const auto& mate : Dogs::MatesOf(DogOf(visit))) mates->Add(mate->Name, mate, Dogs::PictureOf(*mate));
        return {.ContentText = visit.Text("main_descr"),
                .ActionsSettings = {visit.ChoiceButton("option_one")},
                .DropdownSettings = {mates}};
    }

    void Introduce(Visit& visit) {
        Home().Post(
            Components::DogReproductionRequest{DogOf(visit).Id, visit.Chosen<std::shared_ptr<Dog>>()->Id, visit.Kind});
    }
};
REGISTER_SYSTEM(DogCommunicationMateDogs);

} // namespace
