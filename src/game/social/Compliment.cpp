/*
 * Lets the player pay an NPC a compliment, which is settled at once without a question. The
 * relationship sets how large the change may be and, together with the compliments already paid
 * this year, the chance that it happens at all. The change then moves relationship and sympathy
 * and is looked up in a table to find the reaction. That reaction names the bubble, unless the
 * compliment was one too many.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/core/CommonUtils.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/communication/SettingUtils.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

/// Relationship changes from `_min` up to, but not including, `_max`.
struct ComplimentReaction {
    FIELDS(ComplimentReaction, _min, _max, _reactionType)
    float _min = 0, _max = 0;
    ReactionType _reactionType = ReactionType::Neutral;
};

struct ComplimentsSettings : Settings::Base {
    FIELDS(ComplimentsSettings, _chanceLists, _reactionsPool, _reactionsAnimPool, _complimentAge, _text)
    /// By relationship, and by the compliments of this year.
    std::vector<ChanceList> _chanceLists;
    // Searched from the top, and the first fitting row wins. The rows should cover -3 to 3 as well
    // as 5 and 8, the changes that can occur.
    std::vector<ComplimentReaction> _reactionsPool;
    ReactionPool _reactionsAnimPool{"warm"};
    std::int32_t _complimentAge = 5; ///< of the character
    LocalizedText _text{"social/Compliment"};
};
REGISTER_SETTINGS(ComplimentsSettings);
const ComplimentsSettings& ComplimentValues() { return SettingsProvider::Get<ComplimentsSettings>(); }

class Compliment : public CommunicationNavigationBase {
public:
    Compliment() : CommunicationNavigationBase(NavigationElementType::ComplimentInteraction) {}
    bool CommunicationIsEnable() override {
        // The 0 leaves the NPC's age open.
        return !IsOverdosed() && AgesAtLeast(ComplimentValues()._complimentAge, 0);
    }
    bool CommunicationOnClick() override {
        Start();
        // The click answers false whether or not the talk began.
        return false;
    }
};
REGISTER_SYSTEM(Compliment);

class NpcCommunicationCompliment : public NpcCommunicationSystem {
public:
    NpcCommunicationCompliment() : NpcCommunicationSystem(CommunicationType::Compliment, Course::Tap) {}

private:
    void InitCommunication(Step& step) override {
        ReactionType reaction = ProcessCommunication(step);
        // One too many still does its work, but is laughed at.
        bool overdose = CommunicationUtils::NextIsOverdose(step.NpcEntity, CommunicationType::Compliment);
        if (overdose) SoundProvider::PlayLoud(PopupSoundType::Chuckle);
        Finish(step, {.Bubble = step.Say(ComplimentValues()._text,
                                         overdose ? "bubble/overdose" : "bubble/" + reflect::NameOf(reaction)),
                      .Reaction = reaction,
                      .ReactionPool = ComplimentValues()._reactionsAnimPool,
                      .AdditionalTracks = {{TrackPairKey::Reaction, reaction}}});
    }

    ReactionType ProcessCommunication(const Step& step) {
        auto& random = engine::Single<engine::Random>();
        Parameter& relationship = *step.Npc->Parameters->Get(ParameterType::Relationship);
        int before = CommunicationUtils::CountThisYear(*_tracker, step.Npc->Id, CommunicationType::Compliment);
        float luck = CommunicationUtils::EnjoyValue({0.1f, 1}, {&relationship});
        // A luck of 0.2 draws a small change that may even hurt, 0.5 gives 5 and 0.7 gives 8.
        int change = luck <= 0.3f ? random.Whole(-3, 3) : luck < 0.7f ? 5 : 8;
        // With a chance of 0.25 a draw of 0.4 wipes out the change. The relationship is read here
        // before the change is applied.
        if (random.Real() >= SettingUtils::GetChance(ComplimentValues()._chanceLists, relationship.Value(), before))
            change = 0;
        relationship.Inc(static_cast<float>(change));
        // Sympathy follows at half the rate: a change of 5 adds 2.5.
        step.Npc->Parameters->Get(ParameterType::Sympathy)->Inc(static_cast<float>(change) * 0.5f);
        // Karma rises even when the compliment had no effect.
        step.Character->Parameters->Get(ParameterType::Karma)->Inc(1);
        WakeTriggers(step);

        for (const ComplimentReaction& row : ComplimentValues()._reactionsPool)
            if (row._min <= static_cast<float>(change) && static_cast<float>(change) < row._max)
                return row._reactionType;
        // A gap in the table is reported, and the talk still ends with a neutral reaction.
        CommonUtils::SendHandledError("No reaction to a compliment of " + std::to_string(change));
        return ReactionType::Neutral;
    }
};
REGISTER_SYSTEM(NpcCommunicationCompliment);

} // namespace
