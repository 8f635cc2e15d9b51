#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/person/Person.h"
#include "game/social/communication/ReactionPools.h"

class ContentFaults;

struct AskOutSettings : Settings::Base {
    FIELDS(AskOutSettings, _askOutAge, _rndValue, _rndThreshold, _sexValue, _dateValue, _valueThreshold,
           _friendRelationThreshold, _friendSympathyMax, _relationPenalty, _sympathyPenalty, _generatePlaces,
           _mainParamModifier, _reactionsPool, _localizedText)
    std::int32_t _askOutAge = 18; ///< before which nobody asks the character
    /// The mood of the day: added with this chance, else taken off.
    std::int32_t _rndValue = 10;
    float _rndThreshold = 0.25f;
    std::int32_t _sexValue = 10, _dateValue = 5;
    std::int32_t _valueThreshold = 105; ///< above it the answer is yes
    std::int32_t _friendRelationThreshold = 80, _friendSympathyMax = 50;
    std::int32_t _relationPenalty = 10, _sympathyPenalty = 10; ///< at most
    std::int32_t _generatePlaces = 4;
    float _mainParamModifier = 0.5f; ///< weight of looks and smarts
    ReactionPool _reactionsPool{"charmed"};
    LocalizedText _localizedText{"social/romance/AskOut"};
};

struct DateSettings : Settings::Base {
    FIELDS(DateSettings, _dateAge, _dateSympathyThreshold, _sympathyDec, _notSexConnectPenalty, _successThreshold,
           _reactionsPool, _overdoseReactionsPool, _localizedText, _localizedTextDatePlaces)
    std::int32_t _dateAge = 18; ///< of both
    float _dateSympathyThreshold = 40;
    std::int32_t _sympathyDec = 15;           ///< of who asks for more and is refused
    std::int32_t _notSexConnectPenalty = -40; ///< is added
    std::int32_t _successThreshold = 105;
    ReactionPool _reactionsPool{"charmed"}, _overdoseReactionsPool{"weary"};
    LocalizedText _localizedText{"social/romance/Date"}, _localizedTextDatePlaces{"social/romance/DatePlaces"};

    /// Those of this stage and all before it. Saves keep their numbers, and the date's lists go by them.
    std::vector<std::string> DatePlaces(AgeStage ageStage, int age) const;
    /// A few that suit the younger of the two, by their numbers.
    engine::OrderedMap<int, std::string> GeneratePlaces(const Person& character, const Person& npc) const;
    void Check(ContentFaults& faults) const;
};
