/*
 * Lets the player pick one of several vet options, takes the payment and heals the dog. Flow
 * checks the limit per dog first, then Offer builds a button with a freshly drawn price for each
 * preset, the payment follows, and Consult applies the healing. Offer and Consult are tied
 * together by position: the index of the pressed button is the index of the preset.
 */
#include "game/core/Chance.h"
#include "game/pets/interactions/DogInteraction.h"

struct TakeToVetSettings : Settings::Base {
    struct VetPreset {
        FIELDS(VetPreset, _optionType, _minCost, _maxCost, _minHeal, _maxHeal)
        std::string _optionType; ///< the key of its title
        float _minCost = 0, _maxCost = 0, _minHeal = 0, _maxHeal = 0;

        // Each call draws again, and the cast drops the fraction, so 49.9 becomes 49.
        int GetCost() const { return static_cast<int>(Chance().Real(_minCost, _maxCost)); }
        float GetHeal() const { return Chance().Real(_minHeal, _maxHeal); }
    };

    FIELDS(TakeToVetSettings, VetPresets, CountPerIteration, Localization)
    std::vector<VetPreset> VetPresets;
    std::int32_t CountPerIteration = 2;
    LocalizedText Localization{"pets/TakeToVet"};
};
REGISTER_SETTINGS(TakeToVetSettings);

namespace {

class DogCommunicationTakeToVet : public DogInteraction {
public:
    DogCommunicationTakeToVet() : DogInteraction(DogCommunicationType::TakeToVet) {}

private:
    using Self = DogCommunicationTakeToVet;
    static const TakeToVetSettings& S() { return SettingsProvider::Get<TakeToVetSettings>(); }
    LocalizedText Words() const override { return S().Localization; }

    Steps Flow(Visit&) override {
        return {LimitPerDog(S().CountPerIteration, "too_much/text"), Ask(&Self::Offer), Pay({.Silently = true}),
                Result(&Self::Consult)};
    }

    DefaultPopup Offer(Visit& visit) {
        DefaultPopup popup{.ContentText = Told(visit, "main_description")};
        for (const auto& option : S().VetPresets) {
            // Drawn once per option and kept, so that the cost charged and the price listed agree.
            const int price = option.GetCost();
            // Buttons must stay in the order of VetPresets with none left out, or Consult would
            // heal by another preset than the one paid for.
            popup.ActionsSettings.push_back(visit.Button(option._optionType, {Costs(static_cast<float>(price))}));
            // The title is taken back from the button just added, which keeps both wordings the
            // same.
            popup.InfoPriceSettings.push_back({popup.ActionsSettings.back().Title, std::to_string(price)});
        }
        return popup;
    }

    ResultPopup Consult(Visit& visit) {
        Parameter& health = Dogs::Bar(DogOf(visit), ParameterType::Health);
        // The amount of healing is drawn here, after payment; `at` throws if the index is outside
        // the presets.
        health.Inc(S().VetPresets.at(visit.Pressed).GetHeal());
        visit.Me().AgeLog.AddRecord(Told(visit, "agelog"));
        Record(visit);
        return {.HeaderText = visit.Text("consultation_result_pp/header"),
                .ContentText = Told(visit, "consultation_result_pp/text"),
                .InfoBarSettings = {{.Title = visit.Text("info_bar/header"), .Value = health.NormalizedValue()}},
                .HapticType = HapticPattern::Warning};
    }
};
REGISTER_SYSTEM(DogCommunicationTakeToVet);

} // namespace
