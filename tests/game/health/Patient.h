/*
 * Puts the afternoon fixture into a known state of health for the tests of visits and treatments.
 * The constructor switches off chance deaths and the random course of illnesses and levels four
 * parameters at 50, so a test can expect exact values. Illnesses then come through FallIll, which
 * also clears the popups they raise.
 */
#pragma once

#include "../activities/Afternoon.h"
#include "game/health/HealthComponents.h"
#include "game/health/diseases/Diseases.h"

/// Somebody whose illnesses come and go only when the test says so.
struct Patient : Afternoon {
    Patient() {
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        for (DiseaseSettings& kind : SettingsProvider::Get<DiseasesSettings>().Configurations)
            kind.ChanceToGetWell = kind.ChanceGetDiseaseAgain = kind.ChanceBeFired = 0;
        for (auto type :
             {ParameterType::Health, ParameterType::Happiness, ParameterType::Stress, ParameterType::Looks}) {
            My(type).Multiplier = 1;
            My(type).Set(0);
            // Whatever Value still reads after Set(0) is taken off, so that the value read
            // afterwards is 50.
            My(type).Set(50 - My(type).Value());
        }
    }

    static DiseaseSettings& Kind(std::string_view id) {
        // The id has to be a configured one, because the search result is dereferenced directly.
        auto& kinds = SettingsProvider::Get<DiseasesSettings>().Configurations;
        return *std::ranges::find(kinds, id, &DiseaseSettings::Id);
    }
    void AnswerAll() {
        Game.Settle();
        // The limit of 20 ends the loop even if answers keep opening new popups. The last button
        // is pressed where there are buttons.
        for (int answers = 0; answers < 20 && CurrentPopup(); ++answers) {
            auto buttons = All<ActionButtonView>();
            buttons.empty() ? Game.AnswerPopup() : buttons.back()->Button.Press();
            Game.Settle();
        }
    }
    std::shared_ptr<Disease> FallIll(std::string_view id) {
        Diseases::Infect(MyEntity, id);
        AnswerAll();
        // Gives the latest illness on the list, which is an older one if the infection added
        // nothing.
        return Me->CurrentDiseases.empty() ? nullptr : Me->CurrentDiseases.back();
    }
    static std::vector<std::string> IllnessesOf(const Person& person) {
        std::vector<std::string> ids;
        for (const auto& disease : person.CurrentDiseases) ids.push_back(disease->SettingsId);
        return ids;
    }
    bool Has(std::string_view id) const { return std::ranges::count(IllnessesOf(*Me), id) > 0; }
    using Ids = std::vector<std::string>;
};
