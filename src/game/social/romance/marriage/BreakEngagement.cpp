/*
 * Breaks off an engagement and decides whether the two stay together as a couple or part. The
 * button opens the dialogue, and ContinueCommunication counts earlier breaks, applies the
 * consequences and picks the words. How hard it hits depends on the NPC's conformity: HurtOf turns
 * it into the relationship that will be left, and that figure together with sympathy decides
 * between staying and parting.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Endings.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct BreakEngagementSettings : Settings::Base {
    FIELDS(BreakEngagementSettings, _highConformity, _highConformityHappinessPenalty, _lowConformity,
           _lowConformityRelationModifier, _lowConformityHappinessPenalty, _positiveRelationThreshold,
           _positiveSympathyThreshold, _npcSympathyPenalty, _npcHappinessPenalty, _characterHappinessPenalty,
           _overdoseCount, _reactionsPool, _text)
    /// The more somebody cares for what is usual, the more it hurts.
    float _highConformity = 30, _highConformityHappinessPenalty = 40;
    // Above this conformity and up to the high one, the relationship loses this share, a fifth by
    // default.
    float _lowConformity = 10, _lowConformityRelationModifier = 0.2f;
    FloatRange _lowConformityHappinessPenalty{5, 15};
    /// With so much left the two stay together.
    float _positiveRelationThreshold = 60, _positiveSympathyThreshold = 60;
    FloatRange _npcSympathyPenalty{5, 15};
    float _npcHappinessPenalty = 20, _characterHappinessPenalty = 10;
    std::int32_t _overdoseCount = 3; ///< earlier times, after which the words are others
    ReactionPool _reactionsPool{"left"};
    LocalizedText _text{"social/romance/BreakEngagement"};
};
REGISTER_SETTINGS(BreakEngagementSettings);

class BreakEngagement : public CommunicationNavigationBase {
public:
    BreakEngagement() : CommunicationNavigationBase(NavigationElementType::BreakEngagementInteraction) {}

    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(BreakEngagement);

class NpcCommunicationBreakEngagement : public NpcCommunicationSystem {
public:
    NpcCommunicationBreakEngagement() : NpcCommunicationSystem(CommunicationType::BreakEngagement) {}

private:
    static const BreakEngagementSettings& Values() { return SettingsProvider::Get<BreakEngagementSettings>(); }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_BreakEngagementInteraction"); }

    void InitCommunication(Step& step) override {
        // The warning is felt with the question, before anything is lost.
        HapticProvider::Haptic(HapticPattern::Warning);
        Ask(step, Title(step), step.Tell(Values()._text, "main/text"),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell(Values()._text, "main/button")}});
    }

    void ContinueCommunication(Step& step, int) override {
        // Counted before this break is finished, so it covers the earlier ones: after three of
        // them, the fourth gets the "toomuch" texts. The count changes only words, not the losses.
        const bool tooMuch = GetCount(step.Npc->Id) >= Values()._overdoseCount;
        const ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        std::vector<TrackPair> tracks{{TrackPairKey::Reaction, reaction}};
        AddEndingOf(PersonalRelationshipType::Engaged, tracks);
        Finish(step, {.DiaryEntry = step.Tell(Values()._text, tooMuch ? "toomuch/diary" : "main/diary"),
                      .Bubble = step.Say(Values()._text, tooMuch ? "toomuch/bubble" : "main/bubble"),
                      .Reaction = reaction,
                      .ReactionPool = Values()._reactionsPool,
                      .AdditionalTracks = std::move(tracks)});
        Show(step, Title(step), step.Tell(Values()._text, tooMuch ? "toomuch/text" : "main/diary"));
    }

    // Both marks have to be on the same event, so breaks that did not start from the character are
    // left out. Each match adds one.
    int GetCount(const std::string& npcId) const {
        int count = 0;
        for (const GroupedTracksData& event : _tracker->EventsWithNpc(npcId))
            count += event.Has({TrackPairKey::NpcCommunicationType, CommunicationType::BreakEngagement}) &&
                     event.Has({TrackPairKey::InitiatorCommunication, Initiator::Character});
        return count;
    }

    // RelationshipLeft is the value to end up with, not a loss. Happiness comes on top of the
    // penalty everybody pays, and Reaction matters only if the two stay together.
    struct Hurt {
        float RelationshipLeft, Happiness = 0;
        ReactionType Reaction = ReactionType::Neutral;
    };

    // Both limits are strict, so a conformity of 30 belongs to the middle group and 10 to the
    // lowest. With a relationship of 80, a conformity of 35 leaves a random value between 0 and
    // 80, one of 20 leaves 64, and one of 5 leaves all 80 with no extra loss of happiness.
    static Hurt HurtOf(const Npc& npc) {
        const float conformity = Feelings::Value(npc, ParameterType::Conformity);
        const float relationship = Feelings::Relationship(npc).Value();
        if (conformity > Values()._highConformity)
            return {Chance().Real(0, relationship), Values()._highConformityHappinessPenalty};
        if (conformity > Values()._lowConformity)
            return {relationship - relationship * Values()._lowConformityRelationModifier,
                    Values()._lowConformityHappinessPenalty.GetRandom(), ReactionType::Positive};
        return {relationship};
    }

    static ReactionType ProcessCommunication(const Character& character, Npc& npc) {
        // Worked out before Couple is called, so it rests on the relationship as it stood during
        // the engagement.
        const Hurt hurt = HurtOf(npc);
        // What is judged is the reduced relationship: at a middle conformity 80 leaves 64 and they
        // may stay, while 70 leaves 56 and they part. Sympathy is judged before its own loss
        // below, so a couple that stays can end up under the threshold.
        const bool stay = hurt.RelationshipLeft >= Values()._positiveRelationThreshold &&
                          Feelings::Sympathy(npc).Value() >= Values()._positiveSympathyThreshold;
        if (stay)
            Couple::Start(character, npc);
        else
            Couple::Part(npc);
        // Set comes after Start or Part, so the value from HurtOf is the one that stands.
        if (Parameter& relationship = Feelings::Relationship(npc); relationship.Value() != hurt.RelationshipLeft)
            relationship.Set(hurt.RelationshipLeft);
        Feelings::Sympathy(npc).Dec(Values()._npcSympathyPenalty.GetRandom());
        // By default a high conformity costs 40 + 20 = 60 happiness, a middle one 25 to 35 and a
        // low one 20.
        Feelings::Happiness(npc).Dec(hurt.Happiness + Values()._npcHappinessPenalty);
        Feelings::Happiness(character).Dec(Values()._characterHappinessPenalty);
        return stay ? hurt.Reaction : ReactionType::Negative;
    }
};
REGISTER_SYSTEM(NpcCommunicationBreakEngagement);

} // namespace
