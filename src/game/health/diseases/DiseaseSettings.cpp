/*
 * Looks up the configured kinds of illness by id or by class, words their names, and puts saved
 * cases back on a character. `Find` and `KindsOf` return pointers into `Configurations`, so these
 * hold only while that vector stays as it is. `Check` uses the same lookups to report double ids
 * and an absent STD class, and also looks for missing names.
 */
#include "game/health/diseases/DiseaseSettings.h"

#include "game/core/LocalizationProvider.h"
#include "game/health/HealthSaveData.h"
#include "game/model/person/Character.h"

REGISTER_SETTINGS(DiseasesSettings);
REGISTER_CONTENT_CHECK(DiseasesSettings);

std::string DiseaseSettings::PlainName() const { return LocalizationProvider::GetRandom(NameDefault); }

std::string DiseaseSettings::GetName() const {
    // Nothing is put between the two, so the text of `article_the` must bring its own space.
    return (ArtikleThe ? LocalizationProvider::GetRandom("article_the") : std::string()) + PlainName();
}

const DiseaseSettings* DiseasesSettings::Find(std::string_view id) const {
    auto found = std::ranges::find(Configurations, id, &DiseaseSettings::Id);
    return found == Configurations.end() ? nullptr : &*found;
}

std::vector<const DiseaseSettings*> DiseasesSettings::KindsOf(DiseaseSettings::DiseasesType type) const {
    std::vector<const DiseaseSettings*> kinds;
    for (const DiseaseSettings& kind : Configurations)
        if (kind.Is(type)) kinds.push_back(&kind);
    return kinds;
}

std::shared_ptr<Disease> DiseasesSettings::FindDiseaseSettings(const Save::Disease& savedDisease,
                                                               Character& character) const {
    if (!Find(savedDisease.SettingsId)) return nullptr;
    auto disease = std::make_shared<Disease>(savedDisease.Id, savedDisease.SettingsId);
    // The running state of the case. With `YearsToDeathSkipped` back at 0, for example, a deadly
    // illness would draw its term again.
    disease->LostEffects = savedDisease.LostEffects;
    disease->YearsToDeathSkipped = savedDisease.YearsToDeathSkipped;
    disease->DeathChanceGrowth = savedDisease.DeathChanceGrowth;
    character.CurrentDiseases.push_back(disease);
    return disease;
}

void DiseasesSettings::Check(ContentFaults& faults) const {
    for (const DiseaseSettings& kind : Configurations) {
        // `Find` stops at the first match, so a second entry with the same id gets the first one's
        // address and is reported.
        faults.Require(Find(kind.Id) == &kind, "Id", kind.Id + " is listed twice");
        faults.Require(LocalizationProvider::Has({}, kind.NameDefault), "NameDefault", "no text for " + kind.Id);
    }
    faults.Require(!KindsOf(DiseaseSettings::DiseasesType::STD).empty(), "Configurations", "no STD");
}
