/*
 * Supplies the texts of the burglary maze and checks its maps by parsing each preset, reporting
 * those that throw.
 */
#include "game/crime/burglary/BurglaryMazeSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(BurglaryMazeSettings);
REGISTER_CONTENT_CHECK(BurglaryMazeSettings);

std::string BurglaryMazeSettings::GetLocalization(std::string_view key) const {
    // Without a text file the key itself is shown.
    return LocalizedText.File.empty() ? std::string(key) : LocalizationProvider::GetRandom(LocalizedText, key);
}

void BurglaryMazeSettings::Check(ContentFaults& faults) const {
    for (const auto& difficulty : Difficulties)
        for (auto plan : difficulty.MapPresets) {
            // The plan is a copy, so the switch does not reach the settings.
            plan._enableParseDebug = true;
            try {
                plan.Preset();
            } catch (const std::exception& error) {
                faults.Add("MapPresets", plan._jsonMap + ": " + error.what());
            }
        }
}
