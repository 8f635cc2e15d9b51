#pragma once

#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/core/SettingsList.h"
#include "game/model/tracker/TrackTypes.h"

class ContentFaults;

ENUM(AchieveType, MoneyOnBalance, ActivityVisitsCount, MoneyBalanceAndEstateCostSum = 3, LifeEventOccursCount,
     OrganizeParty, EstateCostSum, YearsLivedInOneMarriage, MarriageBrokeUpByReason, NpcCommunicationsCount,
     RelationshipWithAllCollegues, UniqueNpcCommunicationsCount, MoneyOnBalanceWithoutWork, MoneyGettedFromSourcesCount,
     CharacterParamsCompareToValue, PlasticSurgeryCount, MoneySpendedOnCostItems, ActivityFailsCount,
     FlyOnVacationFirstClass, CharacterOccupation, AnimalsCount, FirstPuppy, AbsoluteChampion)

/// How hard a medal is; it is the colour of its rosette.
ENUM(AchieveMetal, Bronze, Silver, Gold)

/// One medal. What its kind asks beyond this stands in AchieveKinds.h.
struct AchieveSettings {
    FIELDS(AchieveSettings, _achieveType, _achieveName, _icon, _metal, _valuableLifeEvents, _localizedText)
    virtual ~AchieveSettings() = default;

    AchieveType _achieveType = AchieveType::MoneyOnBalance;
    std::string _achieveName; ///< saves name it, so it never changes
    std::string _icon;
    AchieveMetal _metal = AchieveMetal::Bronze;
    /// It is tested whenever one of these is tracked.
    std::vector<LifeEventType> _valuableLifeEvents;
    LocalizedText _localizedText{"meta/Achieves"};

    std::string Title() const { return LocalizationProvider::GetRandom(_localizedText, _achieveName + "/title"); }
    std::string Description() const {
        return LocalizationProvider::GetRandom(_localizedText, _achieveName + "/description");
    }
};

struct AchievesSettings : Settings::Base {
    FIELDS(AchievesSettings, _settingsList)
    std::vector<std::shared_ptr<AchieveSettings>> _settingsList;

    /// None, with a warning, when there is no such entry.
    template<class T> T* Get(const std::string& achieveName) const {
        for (const auto& entry : _settingsList)
            if (auto* found = dynamic_cast<T*>(entry.get()); found && found->_achieveName == achieveName) return found;
        Settings::WarnOfMissing(typeid(T));
        return nullptr;
    }
    void Check(ContentFaults& faults) const;
};

namespace Messages {

struct AchieveGetted : ClassMessage {
    explicit AchieveGetted(std::shared_ptr<const AchieveSettings> settings) : Settings(std::move(settings)) {}
    std::shared_ptr<const AchieveSettings> Settings;
};

} // namespace Messages
