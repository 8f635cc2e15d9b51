#pragma once

#include "engine/ui/Controls.h"
#include "game/core/ContentCheck.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/stories/StoryRequests.h"

/// One outing for two.
struct RomanticOutingRow {
    /// An entry of its dropdown, and the story that it leads to.
    struct Choice {
        FIELDS(Choice, Key, Story)
        std::string Key;
        ActionReferenceType Story{};
    };
    FIELDS(RomanticOutingRow, Type, Text, SympathyTreshold, ChoiceTitle, TypeSettings)
    NavigationElementType Type{};
    LocalizedText Text;
    float SympathyTreshold = 0; ///< from 0 to 1; a yes needs more
    std::string ChoiceTitle;    ///< a key; empty for an outing without a choice
    std::vector<Choice> TypeSettings;
};

struct RomanticOutingsSettings : Settings::Base {
    FIELDS(RomanticOutingsSettings, Outings)
    std::vector<RomanticOutingRow> Outings;

    void Check(ContentFaults& faults) const;
};

struct DatingRouletteSettings : Settings::Base {
    FIELDS(DatingRouletteSettings, Text, SympathyTreshold, ActionsList)
    LocalizedText Text{"activities/outings/DatingRoulette"};
    float SympathyTreshold = 0.45f;
    std::vector<ActionReferenceType> ActionsList;

    void Check(ContentFaults& faults) const;
};

/// The keys of one little story: an opening, two answers, and after each of them two more.
template<class Variant> struct OutingTale {
    struct Ending {
        FIELDS(Ending, Button, Text)
        std::string Button, Text;
    };
    struct Branch {
        FIELDS(Branch, Button, Text, Endings, BadOutcomeNumber)
        std::string Button, Text;
        std::vector<Ending> Endings;
        std::int32_t BadOutcomeNumber = 0; ///< counted from 1; 0 when both end well
    };
    FIELDS(OutingTale, Type, Opening, Branches)
    Variant Type{};
    std::string Opening;
    std::vector<Branch> Branches;
};

template<class Variant> struct OutingEventSettings : Settings::Base {
    FIELDS(OutingEventSettings, Icon, Text, Tales)
    ui::Sprite Icon;
    LocalizedText Text;
    std::vector<OutingTale<Variant>> Tales;

    void Check(ContentFaults& faults) const;
};
struct PotteryMasterClubEventSettings : OutingEventSettings<PotteryMasterClubType> {
    FIELDS_OF(PotteryMasterClubEventSettings, OutingEventSettings<PotteryMasterClubType>)
};
struct DancePartyEventSettings : OutingEventSettings<DancePartyType> {
    FIELDS_OF(DancePartyEventSettings, OutingEventSettings<DancePartyType>)
};

/// On who has said yes; the story begins in the next run.
namespace Components {

struct PotteryMasterClubComponent {
    ::PotteryMasterClubType PotteryMasterClubType{};
};
struct DancePartyComponent {
    ::DancePartyType DancePartyType{};
};

} // namespace Components
