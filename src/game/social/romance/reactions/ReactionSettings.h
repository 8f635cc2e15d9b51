/*
 * Holds the settings of the three ways a partner can react on a date: which acts may be drawn, how
 * much enjoyment goes with a face, and the picture and texts of the scenes. The reaction systems
 * read them when a reaction is played. Each settings type has a Check that reports lists too short
 * for the draws made from them.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/social/romance/reactions/ReactionRequests.h"

// The values of these three enumerations serve as positions in the key arrays of
// NpcWaitInitiativeReaction. A new or moved entry needs the same change there, or a move gets the
// words of another.
ENUM(SlightManifestationOfFeelings, KissOnTheCheek, KissOnTheLips, KissHand, ReachForAKiss)
ENUM(ConfidentManifestationOfFeelings, MakeOut, KissOnTheNeck, Hug)
ENUM(ActiveManifestationOfFeelings, GrabButt, TouchBoobs, SuggestGoingDownOn, SuggestHavingSex, GetIntoUnderwear,
     StripOff, StartMasturbating)

/// Picture and words of one thing that a partner does.
struct ReactionScene {
    FIELDS(ReactionScene, Icon, Text)
    ui::Sprite Icon;
    // Has the title, the opening and the button labels, and for each answer that does not lead to
    // a fight its consequences and log text.
    LocalizedText Text;
};

// Enjoyments go from 0 to 100. What is listed twice is drawn twice as often; what is not listed needs no words.

struct NpcTookInitiativeReactionSettings : Settings::Base {
    FIELDS(NpcTookInitiativeReactionSettings, ActionsList, EnjoymentRangeForInLove, EnjoymentRangeForSmile,
           EnjoymentRangeForSick, EnjoymentRangeForAnxiety, HugsSettings, CheekKissSettings, LipsKissSettings,
           ToOfferSexSettings, ToOfferOralSexSettings, SexSettings, ChooseTypeSexIcon)
    std::vector<NpcTookInitiativeAction> ActionsList;
    // Neighbouring ranges may overlap: with these defaults, 80 can come from a smile as well as
    // from being in love.
    FloatRange EnjoymentRangeForInLove{75, 100}, EnjoymentRangeForSmile{55, 85};
    FloatRange EnjoymentRangeForSick{0, 30}, EnjoymentRangeForAnxiety{0, 30};
    ReactionScene HugsSettings{{"🤗"}, {"social/romance/reactions/Hugs"}};
    ReactionScene CheekKissSettings{{"😊"}, {"social/romance/reactions/CheekKiss"}};
    ReactionScene LipsKissSettings{{"💋"}, {"social/romance/reactions/LipsKiss"}};
    ReactionScene ToOfferSexSettings{{"🗝️"}, {"social/romance/reactions/OfferNight"}};
    ReactionScene ToOfferOralSexSettings{{"🕯️"}, {"social/romance/reactions/OfferTenderness"}};
    /// Also has the question of protection.
    ReactionScene SexSettings{{"🌙"}, {"social/romance/reactions/Sex"}};
    ui::Sprite ChooseTypeSexIcon{"🌙"};

    // React tests for the same thing before it draws, so an empty list stops the reaction there
    // too.
    void Check(ContentFaults& faults) const { faults.Require(!ActionsList.empty(), "ActionsList", "is empty"); }
};

struct NpcWaitInitiativeReactionSettings : Settings::Base {
    FIELDS(NpcWaitInitiativeReactionSettings, WaitInitiativeText, EnjoymentRangeForInLove, EnjoymentRangeForPleasure,
           EnjoymentRangeForSad, EnjoymentRangeForDispleasure, Icon, SlightFeel, ConfidentFeel, ActiveFeel)
    LocalizedText WaitInitiativeText{"social/romance/reactions/Waiting"};
    // One range per solution, from best to worst: InLove for Sex, Pleasure for TargetAction, Sad
    // for SoftRejection and Displeasure for HardRefusal.
    FloatRange EnjoymentRangeForInLove{75, 100}, EnjoymentRangeForPleasure{55, 85};
    FloatRange EnjoymentRangeForSad{25, 45}, EnjoymentRangeForDispleasure{0, 30};
    ui::Sprite Icon{"💞"};
    // One move is drawn from this list, one from ConfidentFeel and two from ActiveFeel, which make
    // up the four buttons.
    std::vector<SlightManifestationOfFeelings> SlightFeel;
    std::vector<ConfidentManifestationOfFeelings> ConfidentFeel;
    std::vector<ActiveManifestationOfFeelings> ActiveFeel; ///< two different ones at least

    void Check(ContentFaults& faults) const {
        faults.Require(!SlightFeel.empty(), "SlightFeel", "is empty");
        faults.Require(!ConfidentFeel.empty(), "ConfidentFeel", "is empty");
        // Looks for two neighbours that differ; if there are none, the entries are all the same.
        // GrabButt, GrabButt, StripOff passes through its last pair, while an empty list, a single
        // entry or one move repeated is a fault. The list need not be sorted.
        faults.Require(std::ranges::adjacent_find(ActiveFeel, std::not_equal_to()) != ActiveFeel.end(), "ActiveFeel",
                       "needs two different moves");
    }
};

struct NpcNegativeReactionSettings : Settings::Base {
    FIELDS(NpcNegativeReactionSettings, _negativeAction, EnjoymentRangeForSmile, EnjoymentRangeForPleasure,
           EnjoymentRangeForShowApathy, EnjoymentRangeForAgression, SayToFaceSettings, AttackSettings)
    std::vector<NpcNegativeAction> _negativeAction;
    // Kissing or apologizing to an angry partner draws from these two, well above the ranges
    // below.
    FloatRange EnjoymentRangeForSmile{55, 85}, EnjoymentRangeForPleasure{55, 85};
    // Demanding draws from the first range; arguing, keeping silent and crying share the second.
    FloatRange EnjoymentRangeForShowApathy{25, 45}, EnjoymentRangeForAgression{0, 30};
    ReactionScene SayToFaceSettings{{"🌩️"}, {"social/romance/reactions/SayToFace"}};
    ReactionScene AttackSettings{{"🌩️"}, {"social/romance/reactions/Attack"}};

    void Check(ContentFaults& faults) const { faults.Require(!_negativeAction.empty(), "_negativeAction", "is empty"); }
};
