/*
 * Describes the content of gang events: whom an event comes to, which other gangs it needs, and
 * the lines of behaviour to choose from. Each line lists what counts for its chance and holds one
 * set of changes for success and one for failure. The code that plays the events reads these
 * structures and does not change them.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/crime/gangs/Gang.h"
#include "game/model/parameters/Parameters.h"

// Only used by reference here, so the declaration is enough.
class ContentFaults;

// The names are part of the text keys, so renaming an event means renaming its texts as well.
ENUM(GangEventType, CollectingTheGoods, VehicleDelivery, BodyDisposal, NotOurStash, CarTheft, Interrogation,
     PutThemInTheirPlace, RaidingLocalBusiness, DirtyWork, PoliceRaid, Conflict, TheresARatAmongUs, GangsterAttack,
     ConversationWithTheBoss, TheAudacity, RidingWithYourPresident, HostilesAreArmed, RunningForMayor, Businessman,
     PoliceChief, AChallenge, PartyAtTheHeadquarters, Motocross)
ENUM(GangEventSpecialChange, MurderCharge, ArsonCharge, TheftCharge)

struct GangEventSettings {
    /// A weight, or a change as a fraction of the scale.
    template<class Kind> struct Valued {
        FIELDS(Valued, Type, Value)
        Kind Type{};
        float Value = 0;
    };
    struct BehaviourLineResultChanges {
        FIELDS(BehaviourLineResultChanges, SkillsChanges, ParametersChanges, SpecialParametersChanges, SpecialChanges,
               MoneyChange)
        std::vector<Valued<SkillType>> SkillsChanges;
        // Like the skills, multiplied by 100 when applied: 0.05 adds 5 points.
        std::vector<Valued<ParameterType>> ParametersChanges;
        // Added to the membership as written, without that factor. Rank is allowed here.
        std::vector<Valued<GangValue>> SpecialParametersChanges;
        std::vector<GangEventSpecialChange> SpecialChanges;
        Range MoneyChange;
    };
    struct BehaviourLine {
        FIELDS(BehaviourLine, ValuableSkillsSuccessCoef, ValuableParametersSuccessCoef,
               ValuableSpecialParametersSuccessCoef, SuccessResult, FailResult)
        std::vector<Valued<SkillType>> ValuableSkillsSuccessCoef;
        // The type says what counts, the value how strongly.
        std::vector<Valued<ParameterType>> ValuableParametersSuccessCoef;
        std::vector<Valued<GangValue>> ValuableSpecialParametersSuccessCoef;
        BehaviourLineResultChanges SuccessResult, FailResult;
    };

    /// The texts of an event. All but the first are there once for each line.
    enum class Text { Content, Description, Success, Fail, LogSuccess, LogFail };
    /// Who is named in a text: other gangs as "{0}" and "{1}", or the boss in its tags.
    enum class Names { None, First, Second, FirstAndSecond, SecondAndFirst, Boss };

    FIELDS(GangEventSettings, EventType, GangTypes, Icon, AvailableRanks, RequiredOtherGangs, BehaviourLines)
    GangEventType EventType{};
    std::vector<GangType> GangTypes;
    ui::Sprite Icon;
    std::vector<std::int32_t> AvailableRanks;
    // One entry for each gang needed. The order decides who is first and second in the texts, and
    // a kind listed twice asks for two different gangs.
    std::vector<GangType> RequiredOtherGangs;
    std::vector<BehaviourLine> BehaviourLines;

    bool IsFor(GangType kind, int rank) const;
    std::string KeyOf(Text text, std::size_t line) const;
    Names NamesIn(Text text, std::size_t line) const;
    // Looks only at the opening text, so an event that names the boss anywhere must do so there
    // too.
    bool NamesTheBoss() const { return NamesIn(Text::Content, 0) == Names::Boss; }
};

struct GangEventsCommonSettings : Settings::Base {
    FIELDS(GangEventsCommonSettings, CooldownYears, Text, Events)
    Range CooldownYears{1, 3};
    LocalizedText Text{"crime/gangs/GangEvents"};
    std::vector<GangEventSettings> Events;

    void Check(ContentFaults& faults) const;
};
