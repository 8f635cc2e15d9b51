#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/social/communication/SettingUtils.h"

class ContentFaults;

struct BeFriendRequestSettings : Settings::Base {
    FIELDS(BeFriendRequestSettings, _localizedText, _activityIcon)
    /// The variants of "request", of the answers, the diary lines and the results belong together by their places.
    LocalizedText _localizedText{"social/npclife/BeFriendRequest"};
    ui::Sprite _activityIcon{"🤝"};
    void Check(ContentFaults& faults) const;
};

struct EnemyRequestSettings : Settings::Base {
    FIELDS(EnemyRequestSettings, _text)
    LocalizedText _text{"social/npclife/EnemyRequest"};
};

struct UnfriendRequestSettings : Settings::Base {
    FIELDS(UnfriendRequestSettings, _localizedText, _unfriendYears, _unfriendRelationThreshold, _lowRelationship,
           _defaultEnemyChance, _defaultEnemyKindnessModifier, _lowRelationEnemyChance,
           _lowRelationEnemyKindnessModifier, _karmaPenalty)
    LocalizedText _localizedText{"social/npclife/UnfriendRequest"};
    std::int32_t _unfriendYears = 3;              ///< apart, after which a friend drifts away
    std::int32_t _unfriendRelationThreshold = 30; ///< below it a friend goes at once
    /// The chance of enmity in percent, less the kindness divided by the modifier; the second pair holds below this.
    std::int32_t _lowRelationship = 15;
    std::int32_t _defaultEnemyChance = 55, _defaultEnemyKindnessModifier = 2;
    std::int32_t _lowRelationEnemyChance = 100, _lowRelationEnemyKindnessModifier = 3;
    std::int32_t _karmaPenalty = 10;
    void Check(ContentFaults& faults) const;
};

struct AskOutRequestSettings : Settings::Base {
    FIELDS(AskOutRequestSettings, _relationshipThreshold, _sympathyThreshold, _chanceMin, _chanceModifier, _relationInc,
           _sympathyInc, _localizedText, _activityIconSetting)
    std::int32_t _relationshipThreshold = 40, _sympathyThreshold = 40; ///< at least
    float _chanceMin = 7.5f;                                           ///< percent
    std::int32_t _chanceModifier = 25;                                 ///< percent, at full looks and smarts
    float _relationInc = 20, _sympathyInc = 20;
    LocalizedText _localizedText{"social/npclife/AskOutRequest"};
    ui::Sprite _activityIconSetting{"💌"};
};

struct BreakRequestSettings : Settings::Base {
    FIELDS(BreakRequestSettings, _relationThreshold, _conformityThreshold, _npcSympathyModifier, _npcRelationDec,
           _characterHappinessDec, _chanceToTry, _text)
    float _relationThreshold = 60, _conformityThreshold = 30; ///< after a change of gender or orientation
    float _npcSympathyModifier = 0.25f;                       ///< the share that is lost
    float _npcRelationDec = 25;
    FloatRange _characterHappinessDec{5, 10};
    /// A year. The last row holds that sympathy or relationship does not exceed.
    std::vector<ChanceItem> _chanceToTry;
    LocalizedText _text{"social/npclife/BreakRequest"};
};

struct EngagementRequestSettings : Settings::Base {
    FIELDS(EngagementRequestSettings, _chanceToRequest, _relationThreshold, _acceptRelationInc, _acceptSympathyInc,
           _refuseSympathyPenalty, _refuseRelationPenaltyMin, _refuseRelationPenaltyMax, _refuseRelationPenaltyMean,
           _refuseRelationPenaltyStdDev, _localizedText)
    float _chanceToRequest = 0, _relationThreshold = 60;
    FloatRange _acceptRelationInc{5, 25}, _acceptSympathyInc{5, 10};
    // These are added: a refusal may bring two people closer.
    FloatRange _refuseSympathyPenalty{0, 5};
    float _refuseRelationPenaltyMin = -5, _refuseRelationPenaltyMax = 8, _refuseRelationPenaltyMean = 1.5f,
          _refuseRelationPenaltyStdDev = 3;
    /// Its two answers name keys of the common file.
    LocalizedText _localizedText{"social/npclife/EngagementRequest"};
    void Check(ContentFaults& faults) const;
};

struct BreakEngagementRequestSettings : Settings::Base {
    FIELDS(BreakEngagementRequestSettings, _chanceItems, _relationshipForBreakEngagement, _sympathyForBreakEngagement,
           _text)
    /// A year. The last row holds that is above the conformity.
    std::vector<ChanceItem> _chanceItems;
    float _relationshipForBreakEngagement = 0, _sympathyForBreakEngagement = 0; ///< below both a conformist leaves
    LocalizedText _text{"social/npclife/BreakEngagementRequest"};
};

struct WeddingRequestSettings : Settings::Base {
    FIELDS(WeddingRequestSettings, _chanceItems, _chanceToBreak, _conformityThreshold, _refuseRelationPenalty,
           _refuseSympathyPenalty, _activityIconSetting, _relationshipForWedding, _sympathyForWedding, _text)
    /// A year. The last row holds that the years since the engagement have reached.
    std::vector<ChanceItem> _chanceItems;
    float _chanceToBreak = 0; ///< after a refusal
    float _conformityThreshold = -20, _refuseRelationPenalty = 15, _refuseSympathyPenalty = 10;
    ui::Sprite _activityIconSetting{"💒"};
    /// Crosswise: the first is asked of the sympathy, the second of the relationship. One is enough.
    float _relationshipForWedding = 0, _sympathyForWedding = 0;
    LocalizedText _text{"social/npclife/WeddingRequest"};
};

struct DivorceRequestSettings : Settings::Base {
    FIELDS(DivorceRequestSettings, _relationPenalty, _sympathyPenaltyModifier, _npcNameChangeChance, _chanceItems,
           _activityIconSetting, _relationshipForDivorce, _sympathyForDivorce, _text)
    std::int32_t _relationPenalty = 25;
    float _sympathyPenaltyModifier = 0.5f; ///< the share that is left
    float _npcNameChangeChance = 0.5f;     ///< that the ex keeps the name
    /// A year. The highest chance holds among the rows that are above sympathy or relationship.
    std::vector<ChanceItem> _chanceItems;
    ui::Sprite _activityIconSetting{"✒️"};                  ///< where the player chooses a name afterwards
    float _relationshipForDivorce = 0, _sympathyForDivorce = 0; ///< no divorce unless both are below
    LocalizedText _text{"social/npclife/DivorceRequest"};
};
