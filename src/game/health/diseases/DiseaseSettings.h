#pragma once

#include "engine/ui/Controls.h"
#include "game/core/ContentCheck.h"
#include "game/model/DividedResources.h"
#include "game/model/person/PersonKinds.h"
#include "game/model/person/record/Disease.h"

class Character;
namespace Save {
struct Disease;
}

/// One kind of illness. What changes while somebody has it is on their own `Disease`.
struct DiseaseSettings {
    /// Caught at school, from stress, as an adult, and from other people.
    NESTED_ENUM(DiseasesType, A, B, C, STD)
    using Effects = DiseaseEffects;
    struct DiseaseRelationship {
        FIELDS(DiseaseRelationship, RelationshipType, Value)
        std::vector<PersonalRelationshipType> RelationshipType;
        float Value = 0; ///< what is lost
    };

    FIELDS(DiseaseSettings, Id, NameDefault, DiseasesTypeList, DoctorLevel, TreatmentSessions, EffectsList,
           YearsToDeath, DiseaseLossRelationships, ChanceBeFired, DeathChance, DeathChancePerYears, PostEffectsList,
           ReturnHalfParameters, ChanceGetDiseaseAgain, CuredBySchoolNurse, ContractedAdults, ChanceToGetWell,
           ChanceToCured, OnlyPsychotherapistTreats, ArtikleThe)
    std::string Id;          ///< stands in saves
    std::string NameDefault; ///< key of a common text
    DiseasesType DiseasesTypeList = DiseasesType::A;
    float DoctorLevel = 0; ///< a lesser doctor does not see it
    std::vector<Effects> EffectsList;
    std::vector<Effects> PostEffectsList; ///< of a cure
    /// With exactly two values it kills, after so many years at least and at most.
    std::vector<std::int32_t> YearsToDeath;
    std::vector<DiseaseRelationship> DiseaseLossRelationships;
    // In percent, each year.
    float ChanceBeFired = 0, ChanceToGetWell = 0;
    std::int32_t DeathChance = 0, DeathChancePerYears = 0;
    float ChanceGetDiseaseAgain = 0;   ///< that a cure does not hold
    bool ReturnHalfParameters = false; ///< a cure gives back half of what it took
    bool ArtikleThe = false;
    // Notes of the designers: no rule reads them.
    float TreatmentSessions = 1, ChanceToCured = 0;
    bool CuredBySchoolNurse = false, ContractedAdults = false, OnlyPsychotherapistTreats = false;

    bool Is(DiseasesType type) const { return DiseasesTypeList == type; }
    /// "flu"
    std::string PlainName() const;
    /// "the flu", for sentences.
    std::string GetName() const;
};

struct DiseasesSettings : Settings::Base {
    FIELDS(DiseasesSettings, _iconSetting, Configurations)
    DividedResources<ui::Sprite> _iconSetting{"🌡️"};
    std::vector<DiseaseSettings> Configurations;

    static const DiseasesSettings& Get() { return SettingsProvider::Get<DiseasesSettings>(); }
    ui::Sprite Icon() const { return _iconSetting.Value(); }
    /// None for an id that the game does not know.
    const DiseaseSettings* Find(std::string_view id) const;
    std::vector<const DiseaseSettings*> KindsOf(DiseaseSettings::DiseasesType type) const;
    /// Gives a saved illness back to the character. None, and it is dropped, when its kind is unknown.
    std::shared_ptr<Disease> FindDiseaseSettings(const Save::Disease& savedDisease, Character& character) const;
    void Check(ContentFaults& faults) const;
};
