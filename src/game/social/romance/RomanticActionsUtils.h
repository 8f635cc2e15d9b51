#pragma once

#include "engine/ecs/World.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/NavigationElementType.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/parts/InfoElements.h"

class ContentFaults;

enum class ActionReferenceType : std::int32_t;

ENUM(DancePartyType, ClubAndTangoDate, StandAndGoDanceFloorDate, AskAndDoingSomethingDate, LookMenuAndGoDanceDate,
     DanceFloorAndWaitDate)
ENUM(PotteryMasterClubType, CandlelitAndMusic, PictureAndFilming, MovieAndPodcast, SuggestSculptAndThinkSculpt,
     SilenceAndRomance)

struct RomanticActionsUtilsSettings : Settings::Base {
    /// What an enjoyment between `Min` and `Max`, both included, brings.
    struct RewardDependency {
        FIELDS(RewardDependency, Value, Reward)
        Range Value;
        float Reward = 0;
    };
    FIELDS(RomanticActionsUtilsSettings, _realationshipAndSympathyReward)
    /// The first row that fits holds.
    std::vector<RewardDependency> _realationshipAndSympathyReward{
        {{0, 30}, -6}, {{30, 60}, 1}, {{60, 85}, 4}, {{85, 100}, 7}};

    void Check(ContentFaults& faults) const;
};

/// The toolbox of romantic outings, their stories and the partner's reactions.
namespace RomanticActionsUtils {

/// There is nobody to ask.
void ShowNeedToExpandPopup(std::string activity, ui::Sprite icon);
/// Name, age, gender and orientation.
std::vector<InfoTextSettings> GetInfoTextSettings(const Npc& npc);
/// Relationship and sympathy.
std::vector<InfoBarSettings> GetInfoBarSettings(const Npc& npc);
void WriteInTheLog(const std::string& text);
/// Asks for a story of this theme. False when the NPC is gone.
bool TryShowStory(ecs::World& world, ecs::Entity npc, ActionReferenceType theme);
void SetNpcPotentialLover(Npc& npc, const Character& character);

struct ResultParameters {
    float Enjoyment = 0;                  ///< from 0 to 100
    float Relationship = 0, Sympathy = 0; ///< for the caller to add
};
ResultParameters CalculateResultParameters(const FloatRange& enjoyment);

using Selector = std::shared_ptr<IPersonIdleEmotionSelector>;
/// Holds the NPC's face in one mood. Gives what `SetPreviousSelector` puts back.
Selector SetNewSelector(Npc& npc, EmotionIdle mood);
void SetPreviousSelector(Npc& npc, Selector previous);

DancePartyType GetRandomDancePartyType();
PotteryMasterClubType GetRandomPotteryMasterClubType();

} // namespace RomanticActionsUtils
