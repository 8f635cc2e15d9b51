#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

struct NpcEventsSettings : Settings::Base {
    struct BreakOffConformityAndChance {
        FIELDS(BreakOffConformityAndChance, Conformity, Chance)
        Range Conformity;
        float Chance = 0;
    };
    /// The first band that holds the partner's conformity counts; outside all of them nobody leaves.
    using BreakOffChances = std::vector<BreakOffConformityAndChance>;

    FIELDS(NpcEventsSettings, _text, _exMeetChance, _exAskRelationshipDec, _exAskSympathyDec, _exTalkRelationshipInc,
           _exTalkSympathyInc, _exDateRelationshipInc, _exDateSympathyInc, _exBecameEnemyChance, _exIcon, _sexIcon,
           _dateIcon, _bullyIcon, _walkIcon, _enemyAttackChance, _enemyHarmChance, _callToCooperativeChance,
           _chanceCatchCheating, _cheatingBreakOffChances, _cheatingRelationshipDec, _cheatingSympathyDec,
           _cheatingPreyChance, _preyRelationshipDec, _preySympathyDec, _cheatingIcon, _chanceInvitationRomanticDate,
           _engagedInviteChance, _loversInviteChance, _friendInviteChance, _requiredAge, _requiredRelationship,
           _requiredSympathy, _infectionBreakOffChances, _infectionRelationshipDec, _infectionSympathyDec)
    LocalizedText _text{"social/npclife/NpcEvents"};

    // ---- a year, where there is somebody for it
    float _enemyAttackChance = 0, _enemyHarmChance = 0, _exMeetChance = 0, _callToCooperativeChance = 0,
          _chanceCatchCheating = 0, _chanceInvitationRomanticDate = 0;

    // ---- an ex: ignored, a walk, a date, a taunt
    Range _exAskRelationshipDec, _exAskSympathyDec, _exTalkRelationshipInc, _exTalkSympathyInc, _exDateRelationshipInc,
        _exDateSympathyInc;
    float _exBecameEnemyChance = 0;
    ui::Sprite _exIcon{"📵"}, _sexIcon{"🌙"}, _dateIcon{"🕯️"}, _bullyIcon{"🌵"}, _walkIcon{"🍂"};

    // ---- found out
    BreakOffChances _cheatingBreakOffChances, _infectionBreakOffChances;
    Range _cheatingRelationshipDec, _cheatingSympathyDec, _infectionRelationshipDec, _infectionSympathyDec;
    float _cheatingPreyChance = 0; ///< points that relationship, sympathy and a roll of 100 must reach
    Range _preyRelationshipDec, _preySympathyDec;
    ui::Sprite _cheatingIcon{"🧳"};

    // ---- a date: that who was drawn really asks; -1 for never
    float _engagedInviteChance = 0, _loversInviteChance = 0, _friendInviteChance = 0;
    std::int32_t _requiredAge = 18;
    float _requiredRelationship = 0, _requiredSympathy = 0; ///< from 0 to 1; both must be above

    static const NpcEventsSettings& Get() { return SettingsProvider::Get<NpcEventsSettings>(); }
};
