#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsList.h"
#include "game/health/HealthComponents.h"
#include "game/model/person/CSRTable.h"

/// What a surgeon of one level can do, in one kind of operation.
struct SurgeonSettings {
    FIELDS(SurgeonSettings, level, _defaultSuccessLevel, _successIncrement, _failHealthDec, _looksInc, _happinessInc,
           _price, _successIterationDec)
    SurgeonLevel level = SurgeonLevel::Medium;
    std::int32_t _defaultSuccessLevel = 0, _successIncrement = 0; ///< in percent; the second with each operation
    std::int32_t _failHealthDec = 0;
    std::int32_t _looksInc = 0; ///< a failure takes as much
    std::int32_t _happinessInc = 0;
    Range _price;
    std::int32_t _successIterationDec = 1; ///< each success of the surgeon makes the next one so much smaller
};

/// One kind of operation.
struct SurgerySettings {
    FIELDS(SurgerySettings, _type, _operationsPeriod, _operationsLimit, _surgeonSettings)
    virtual ~SurgerySettings() = default;
    PlasticSurgeryType _type = PlasticSurgeryType::Botox;
    std::int32_t _operationsPeriod = 0; ///< years between two successes
    std::int32_t _operationsLimit = 0;  ///< successes in a life; 0 for any number
    std::vector<SurgeonSettings> _surgeonSettings;

    const SurgeonSettings* Of(SurgeonLevel level) const;
};

struct GenderSurgerySettings : SurgerySettings {
    FIELDS_OF(GenderSurgerySettings, SurgerySettings, _reactions, _partnerChanceToLeaveAfterGenderReassignment)
    CSRTable _reactions;
    /// Whatever its name says, this is the chance that a partner stays.
    float _partnerChanceToLeaveAfterGenderReassignment = 0;
};

struct PenisSurgerySettings : SurgerySettings {
    struct PunisEnlargementSettings {
        FIELDS(PunisEnlargementSettings, _surgeonLevel, _penisEnlargement)
        SurgeonLevel _surgeonLevel = SurgeonLevel::Medium;
        FloatRange _penisEnlargement;
    };
    FIELDS_OF(PenisSurgerySettings, SurgerySettings, _enlargementSettings)
    std::vector<PunisEnlargementSettings> _enlargementSettings;

    const FloatRange* EnlargementOf(SurgeonLevel level) const;
};

struct PlasticSurgerySettings : Settings::Base {
    FIELDS(PlasticSurgerySettings, _age, _surgeonsLifetime, _generateSurgeons, _settingsList, _text)
    std::int32_t _age = 18;
    std::int32_t _surgeonsLifetime = 5; ///< years until one retires
    std::int32_t _generateSurgeons = 2; ///< of each kind
    std::vector<std::shared_ptr<SurgerySettings>> _settingsList;
    LocalizedText _text{"health/PlasticSurgery"};

    const SurgerySettings* Of(PlasticSurgeryType type) const;
    /// The first of this class; none, and a warning, when there is none.
    template<class T> const T* Get() const { return Settings::FirstOf<const T>(_settingsList); }
    /// "Nose surgery"
    std::string Surgery(PlasticSurgeryType type) const;
    void Check(ContentFaults& faults) const;
};
