/*
 * Gives a dog away once the player has confirmed it, and lowers the character's happiness in
 * return. Confirmation is the asking step, and its first listed button ends the visit there. Leave
 * holds every lasting change, namely the giving up, the loss, the diary line and the tracking, so
 * backing out at the question costs nothing.
 */
#include "game/pets/interactions/DogInteraction.h"
#include "game/ui/facade/Model.h"

struct SendDogToShelterSettings : Settings::Base {
    FIELDS(SendDogToShelterSettings, HappinessDec, Localization)
    float HappinessDec = 25; ///< percent of what I have
    LocalizedText Localization{"pets/SendDogToShelter"};
};
REGISTER_SETTINGS(SendDogToShelterSettings);

namespace {

class DogCommunicationSendDogToShelter : public DogInteraction {
public:
    DogCommunicationSendDogToShelter() : DogInteraction(DogCommunicationType::SendDogToShelter) {}

private:
    using Self = DogCommunicationSendDogToShelter;
    static const SendDogToShelterSettings& S() { return SettingsProvider::Get<SendDogToShelterSettings>(); }
    LocalizedText Words() const override { return S().Localization; }
    Steps Flow(Visit&) override { return {Ask(&Self::Confirmation), Result(&Self::Leave)}; }

    DefaultPopup Confirmation(Visit& visit) {
        return {.ContentText = visit.Text("main_descr", {DogOf(visit).Name}),
                .ActionsSettings = {visit.Button("option_two", {End()}), visit.Button("option_one")}};
    }

    ResultPopup Leave(Visit& visit) {
        GiveUp(visit);
        Parameter& happiness = visit.My(ParameterType::Happiness);
        // Read ahead of the loss, since `happiness` is a reference and shows the new value
        // afterwards; the result bar needs both.
        const float before = happiness.NormalizedValue();
        // The loss is a share of the current value, not a fixed amount: at 25 percent, 80 loses 20
        // and 40 loses 10.
        happiness.Dec(happiness.Value() * S().HappinessDec * 0.01f);
        visit.Me().AgeLog.AddRecord(StringUtils::Format(Told(visit, "agelog"), {DogOf(visit).Name}));
        Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
            {{TrackPairKey::LifeEventType, LifeEventType::DogCommunication}});
        return {.ContentText = visit.Text("success"),
                .InfoBarSettings = {{.Title = visit.Text("info_bar/header"),
                                     .Value = happiness.NormalizedValue(),
                                     .PreviousValue = before}}};
    }
};
REGISTER_SYSTEM(DogCommunicationSendDogToShelter);

} // namespace
