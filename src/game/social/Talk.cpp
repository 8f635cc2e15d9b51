/*
 * Lets the character chat with an NPC, which moves their relationship and shows in the NPC's face.
 * The button starts the communication; its single step computes the enjoyment, turns that into a
 * change of the relationship, and derives the reaction from both. The result is handed over with a
 * message whose topic suits the younger of the two. Once the NPC has had enough, a sound and an
 * annoyed answer replace the chat.
 */
#include "engine/ecs/Catalog.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct TalkSettings : Settings::Base {
    FIELDS(TalkSettings, TalkAge, BaseValue, PositiveReactionValueThreshold, NeutralReactionValueThreshold,
           PositiveReactionRelationThreshold, PositiveReactionRelation, NeutralReactionRelation, ReactionsPool,
           OverdoseReactionsPool, Text, ReactionText)
    std::int32_t TalkAge = 1; ///< of both
    FloatRange BaseValue{0.1f, 1};
    /// From so much enjoyment on.
    float PositiveReactionValueThreshold = 0.7f, NeutralReactionValueThreshold = 0.3f;
    // It lies above the top of NeutralReactionRelation and below PositiveReactionRelation. If the
    // neutral range reached 4, a middling chat could also turn out Positive.
    float PositiveReactionRelationThreshold = 4; ///< a better relationship by so much shows in the face
    float PositiveReactionRelation = 5;
    FloatRange NeutralReactionRelation{-3, 3};
    ReactionPool ReactionsPool{"warm"}, OverdoseReactionsPool{"annoyed"};
    LocalizedText Text{"social/Talk"}, ReactionText{"social/Reactions"};
};
REGISTER_SETTINGS(TalkSettings);
const TalkSettings& TalkValues() { return SettingsProvider::Get<TalkSettings>(); }

class Talk : public CommunicationNavigationBase {
public:
    Talk() : CommunicationNavigationBase(NavigationElementType::TalkInteraction) {}
    // One setting serves as the minimum age of both people. An overdose is found first and spares
    // the age check.
    bool CommunicationIsEnable() override {
        return !IsOverdosed() && AgesAtLeast(TalkValues().TalkAge, TalkValues().TalkAge);
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM(Talk);

class NpcCommunicationTalk : public NpcCommunicationSystem {
public:
    NpcCommunicationTalk() : NpcCommunicationSystem(CommunicationType::Chat) {}

private:
    bool PushOverdose(Step& step) override {
        // The counter is read without a check, so it must still be on the NPC. It remembers how
        // the latest communication went, and that picks the sound.
        bool success = step.NpcEntity.At<CommunicationCounter>().Success;
        SoundProvider::PlayLoud(success ? PopupSoundType::Passion : PopupSoundType::Yawn);
        FinishOverdoseAsBefore(step, TalkValues().ReactionText, TalkValues().OverdoseReactionsPool);
        return true;
    }

    void InitCommunication(Step& step) override {
        // Must come first: it changes the relationship, and the message below reads the
        // relationship status afterwards.
        ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        // The younger one sets the topic, so a character of 30 who talks to a child of 4 gets the
        // topic of the child's age stage.
        int youngest = std::min(step.Character->AgeInYears(), step.Npc->AgeInYears());
        auto stage = SettingsProvider::Get<AgeStageSettings>().GetAgeStageSetting(youngest)._ageStage;
        std::string topic = step.Tell(TalkValues().Text, reflect::NameOf(stage));
        std::string message =
            step.Tell(TalkValues().Text, "text", {step.Npc->GetFirstName(), topic, step.Npc->RelationshipStatus()}) +
            ".";
        Finish(step, {.DiaryEntry = message,
                      .Bubble = step.Say(TalkValues().ReactionText, reflect::NameOf(reaction)),
                      .Reaction = reaction,
                      .ReactionPool = TalkValues().ReactionsPool,
                      .AdditionalTracks = {{TrackPairKey::Reaction, reaction}},
                      .Success = reaction == ReactionType::Positive});
        WakeTriggers(step);
        Show(step, step.Tell("nav_title_id_TalkInteraction"), message);
    }

    // By the initial values an enjoyment of 0.75 adds 5 to the relationship, which reaches the
    // threshold of 4 and is Positive. At 0.5 the change lies between -3 and 3, so the reaction is
    // Neutral even when the relationship suffers. At 0.2 nothing changes and it is Neutral as
    // well; a chat never yields Negative.
    static ReactionType ProcessCommunication(const Character& character, const Npc& npc) {
        float enjoyment =
            CommunicationUtils::EnjoyValue(TalkValues().BaseValue, {npc.Parameters->Get(ParameterType::Sympathy),
                                                                    character.Parameters->Get(ParameterType::Endurance),
                                                                    npc.Parameters->Get(ParameterType::Endurance)});
        float change = NpcReaction(enjoyment);
        npc.Parameters->Get(ParameterType::Relationship)->Inc(change);
        bool positive = enjoyment >= TalkValues().NeutralReactionValueThreshold &&
                        change >= TalkValues().PositiveReactionRelationThreshold;
        return positive ? ReactionType::Positive : ReactionType::Neutral;
    }
    // Gives the change and leaves it to the caller to apply, because the caller also needs the
    // number to judge the reaction.
    static float NpcReaction(float enjoyment) {
        if (enjoyment >= TalkValues().PositiveReactionValueThreshold) return TalkValues().PositiveReactionRelation;
        return enjoyment >= TalkValues().NeutralReactionValueThreshold
                   ? TalkValues().NeutralReactionRelation.GetRandom()
                   : 0;
    }
};
REGISTER_SYSTEM(NpcCommunicationTalk);

} // namespace
