/*
 * Looks up what each kind of plastic surgery can do for a surgeon of a given level, and checks
 * that the loaded content is complete. The lookups scan short lists, return the first match, and
 * answer null when there is none. Check relies on those nulls to report gaps. The pointers lead
 * into the settings themselves, so callers borrow them and must not keep them longer than the
 * settings live.
 */
#include "game/health/surgery/SurgerySettings.h"

#include "engine/Text.h"

REGISTER_SETTINGS(PlasticSurgerySettings);
REGISTER_CONTENT_CHECK(PlasticSurgerySettings);
REGISTER_TYPE(SurgerySettings);
REGISTER_TYPE(GenderSurgerySettings);
REGISTER_TYPE(PenisSurgerySettings);

const SurgeonSettings* SurgerySettings::Of(SurgeonLevel level) const {
    auto found = std::ranges::find(_surgeonSettings, level, &SurgeonSettings::level);
    return found == _surgeonSettings.end() ? nullptr : &*found;
}

const FloatRange* PenisSurgerySettings::EnlargementOf(SurgeonLevel level) const {
    auto found = std::ranges::find(_enlargementSettings, level, &PunisEnlargementSettings::_surgeonLevel);
    return found == _enlargementSettings.end() ? nullptr : &found->_penisEnlargement;
}

const SurgerySettings* PlasticSurgerySettings::Of(PlasticSurgeryType type) const {
    for (const auto& settings : _settingsList)
        if (settings->_type == type) return settings.get();
    return nullptr;
}

std::string PlasticSurgerySettings::Surgery(PlasticSurgeryType type) const {
    return LocalizationProvider::GetRandom(_text, text::Lower(reflect::NameOf(type)) + "/title");
}

void PlasticSurgerySettings::Check(ContentFaults& faults) const {
    // Of may return null, and a dynamic_cast of null is null, so a missing entry and an entry of
    // the wrong class fail the same requirement.
    const auto* intimate = dynamic_cast<const PenisSurgerySettings*>(Of(PlasticSurgeryType::PenisEnlargementSurgery));
    faults.Require(intimate && dynamic_cast<const GenderSurgerySettings*>(Of(PlasticSurgeryType::GenderReassignment)),
                   "_settingsList", "GenderReassignment and PenisEnlargementSurgery need their own \"$type\"");
    // Counts from 0 up to PenisEnlargementSurgery, so a type placed after it in the enum would go
    // unchecked.
    for (int kind = 0; kind <= static_cast<int>(PlasticSurgeryType::PenisEnlargementSurgery); ++kind) {
        auto type = static_cast<PlasticSurgeryType>(kind);
        faults.Require(Of(type), "_settingsList", "none for " + reflect::NameOf(type));
    }
    for (SurgeonLevel level : {SurgeonLevel::Medium, SurgeonLevel::High, SurgeonLevel::Expert}) {
        std::string lack = " has none for " + reflect::NameOf(level);
        for (const auto& surgery : _settingsList)
            faults.Require(surgery->Of(level), "_surgeonSettings", reflect::NameOf(surgery->_type) + lack);
        // Without the intimate settings the first requirement has already failed, so this one
        // passes instead of dereferencing null.
        faults.Require(!intimate || intimate->EnlargementOf(level), "_enlargementSettings", "it" + lack);
    }
}
