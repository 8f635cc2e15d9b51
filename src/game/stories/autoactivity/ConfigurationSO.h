#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/DividedResources.h"
#include "game/model/occupation/PositionRef.h"

class ContentFaults;

namespace AutoActivity {

struct StartPopup {
    FIELDS(StartPopup, _iconSetting, _accent)
    DividedResources<ui::Sprite> _iconSetting;
    /// The colour of the stage.
    ui::ColorName _accent = "sky";

    ui::Sprite Icon() const { return _iconSetting.Value(); }
};

/// What writers give one popup step: its words, its picture and the jobs it may offer.
struct ConfigurationSO {
    FIELDS(ConfigurationSO, Name, _localizedText, _startPopup, _positionConfigurations, _partTimePositionConfigurations)
    std::string Name; ///< the id of the step
    LocalizedText _localizedText;
    StartPopup _startPopup;
    std::vector<PositionRef> _positionConfigurations;
    std::vector<std::string> _partTimePositionConfigurations; ///< by id

    virtual ~ConfigurationSO() = default;
    virtual void Check(ContentFaults& faults) const;
};

/// Extra work. Every career is in one pool, by its first position; the pool tells why the boss is short of hands.
struct ConfigurationSOAA10 : ConfigurationSO {
    FIELDS_OF(ConfigurationSOAA10, ConfigurationSO, _configurationPool1, _configurationPool2, _configurationPool3,
              _configurationPool4)
    std::vector<PositionRef> _configurationPool1, _configurationPool2, _configurationPool3, _configurationPool4;

    /// The number of the first pool that holds this position; 0 when none does.
    int PoolOf(const std::string& positionId) const;
    void Check(ContentFaults& faults) const override;
};

/// The robbery.
struct ConfigurationSOAA15 : ConfigurationSO {
    FIELDS_OF(ConfigurationSOAA15, ConfigurationSO, _seekAJobSpriteSetting, _criminalChargesSpriteSetting,
              _enemyIconSpriteSetting)
    DividedResources<ui::Sprite> _seekAJobSpriteSetting, _criminalChargesSpriteSetting, _enemyIconSpriteSetting;

    ui::Sprite SeekAJob() const { return _seekAJobSpriteSetting.Value(); }
    ui::Sprite CriminalCharges() const { return _criminalChargesSpriteSetting.Value(); }
    ui::Sprite EnemyIcon() const { return _enemyIconSpriteSetting.Value(); }
};

/// The dog fight.
struct ConfigurationSOAA34 : ConfigurationSO {
    FIELDS_OF(ConfigurationSOAA34, ConfigurationSO, _bailPercent, _bailMinimum, _dogFightPrice, _betPrice,
              _participationFee, _winChanceDivideNumber, _winChanceSubtractNumber)
    float _bailPercent = 0;
    std::int32_t _bailMinimum = 0, _dogFightPrice = 0, _betPrice = 0, _participationFee = 0;
    std::int32_t _winChanceDivideNumber = 1, _winChanceSubtractNumber = 0;

    float GetBail(float characterMoney) const;
    void Check(ContentFaults& faults) const override;
};

struct ConfigurationSetSO : ::Settings::Base {
    FIELDS(ConfigurationSetSO, _configurations)
    std::vector<std::shared_ptr<ConfigurationSO>> _configurations;

    /// Throws when two have one name.
    void Initialize();
    /// Every step has one, so this throws when there is none.
    const ConfigurationSO& GetByName(const std::string& id) const;
    void Check(ContentFaults& faults) const;

private:
    std::map<std::string, std::shared_ptr<ConfigurationSO>> _configurationDict;
};

} // namespace AutoActivity

/// The one set of the game.
struct MiniEventsSettings : AutoActivity::ConfigurationSetSO {};
