/*
 * Lets the character ask an NPC to become a couple, and decides the answer by a score with some
 * luck in it. The button starts the communication, which first offers places and then, whichever
 * is picked, works out the answer, applies it and shows the texts for it. The two classes share
 * FlirtProgress.AskOutResult: the communication writes it, the button reads it, and the turn of
 * the year clears it.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/model/WorldDateModule.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/courtship/CourtshipSettings.h"

using namespace Components;

namespace {

class AskOut : public CommunicationNavigationBase {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    AskOut() : CommunicationNavigationBase(NavigationElementType::AskOutInteraction) {}

    /// Next year one may ask again.
    void Run() override {
        if (_years.Empty()) return;
        for (ecs::Entity npc : _npcs) npc.At<NpcComponent>().Npc->FlirtProgress.AskOutResult = 0;
    }

    // AskOutResult is 0 while the matter is open, 1 after a yes and -1 after a no, so either
    // answer hides the button until Run clears it. A -1 also disables the date button.
    bool CommunicationCanDisplay() override {
        const FlirtProgress& progress = CurrentNpc()->FlirtProgress;
        return progress.FlirtResult >= 1 && progress.AskOutResult == 0;
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(AskOut);

class NpcCommunicationAskOut : public NpcCommunicationSystem {
public:
    NpcCommunicationAskOut() : NpcCommunicationSystem(CommunicationType::AskOut) {}

private:
    static const AskOutSettings& Values() { return SettingsProvider::Get<AskOutSettings>(); }
    static std::string Title(const Step& step) { return step.Tell("nav_title_id_AskOutInteraction"); }

    void InitCommunication(Step& step) override {
        Ask(step, Title(step), step.Tell(Values()._localizedText, "screentitle"),
            SettingsProvider::Get<DateSettings>().GeneratePlaces(*step.Character, *step.Npc));
    }

    /// The place has no say in it.
    void ContinueCommunication(Step& step, int) override {
        // This has to come first, because it changes the relationship as well as giving the
        // answer. The relationship tracked below for a refusal is therefore the one after the
        // answer.
        const ReactionType answer = ProcessCommunication(*step.Character, *step.Npc);
        const bool yes = answer == ReactionType::Positive;
        std::vector<TrackPair> tracks{TrackedSuccess(yes), {TrackPairKey::Reaction, answer}};
        if (yes)
            tracks.emplace_back(TrackPairKey::NpcCommunicationType, NpcCommunicationType::StartLove);
        else
            tracks.insert(tracks.end(), {{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                                         {TrackPairKey::PersonalRelationshipType, step.Npc->PersonalRelationship()}});

        const LocalizedText& words = Values()._localizedText;
        const std::string how = Extensions::UnCapitalize(reflect::NameOf(answer));
        // After a yes the face may be drawn as neutral, while the tracks and the texts keep the
        // real answer.
        Finish(step, {.DiaryEntry = step.Tell(words, "diary/" + how),
                      .Bubble = step.Say(words, "bubble/" + how),
                      .Reaction = yes && Chance().Whole(2) == 0 ? ReactionType::Neutral : answer,
                      .ReactionPool = Values()._reactionsPool,
                      .AdditionalTracks = std::move(tracks),
                      .HapticType = yes                               ? HapticPattern::Failure
                                    : answer == ReactionType::Neutral ? HapticPattern::MediumImpact
                                                                      : HapticPattern::HeavyImpact});
        Show(step, Title(step), step.Tell(words, "description/" + how));
    }

    static ReactionType ProcessCommunication(const Character& character, Npc& npc) {
        const bool yes = Score(character, npc) > static_cast<float>(Values()._valueThreshold);
        npc.FlirtProgress.AskOutResult = yes ? 1 : -1;
        if (yes) {
            Couple::Start(character, npc);
            return ReactionType::Positive;
        }
        // A refusal turns into friendship when the relationship is strong but sympathy is low.
        // With the default limits, relationship 85 and sympathy 45 make a friend and cost no
        // points; relationship 80 is not above the limit, so both values drop by a draw between 1
        // and the penalty.
        Parameter &relationship = Feelings::Relationship(npc), &sympathy = Feelings::Sympathy(npc);
        if (relationship.Value() > static_cast<float>(Values()._friendRelationThreshold) &&
            sympathy.Value() < static_cast<float>(Values()._friendSympathyMax)) {
            Couple::Part(npc, PersonalRelationshipType::Friend);
            return ReactionType::Neutral;
        }
        relationship.Dec(Chance().Real(1, static_cast<float>(Values()._relationPenalty)));
        sympathy.Dec(Chance().Real(1, static_cast<float>(Values()._sympathyPenalty)));
        return ReactionType::Negative;
    }

    // The character's own looks and smarts count here, and the NPC's sympathy. With the defaults
    // and no dates, a bad mood (-10) and HaveSex (+10) cancel out; looks 70 and smarts 60 give 130
    // * 0.5 = 65, and sympathy 41 makes 106, just above the threshold of 105. Sympathy 40 would
    // give 105 and a no.
    static float Score(const Character& character, const Npc& npc) {
        int points = Values()._rndThreshold > Chance().Real() ? Values()._rndValue : -Values()._rndValue;
        if (npc.FlirtProgress.HaveSex) points += Values()._sexValue;
        for (const Date& date : npc.FlirtProgress.Dates)
            points += date.IsSuccessful ? Values()._dateValue : -Values()._dateValue;
        float charm =
            Feelings::Value(character, ParameterType::Looks) + Feelings::Value(character, ParameterType::Smarts);
        return static_cast<float>(points) + charm * Values()._mainParamModifier + Feelings::Sympathy(npc).Value();
    }
};
REGISTER_SYSTEM(NpcCommunicationAskOut);

} // namespace
