/*
 * Makes an insult cost Relationship with the NPC and Karma for the character. It can come from the
 * player's own choice, from a request raised by an NPC or from a rumour, and all three end in the
 * same calculation. Requests and rumours are worked off first in each run, without a question or a
 * visible reaction. Only the player's path asks beforehand, checks for too many insults in a row
 * and reports the outcome.
 */
#include "game/social/Insult.h"

#include "engine/ecs/Catalog.h"
#include "game/social/communication/Beating.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"

using namespace Components;

namespace {

// Ties a span of the current relationship to the range from which the change is drawn.
struct RelationChangeDependency {
    FIELDS(RelationChangeDependency, _relationThreshold, _relationChange)
    FloatRange _relationThreshold, _relationChange;
};

struct InsultsSettings : Settings::Base {
    FIELDS(InsultsSettings, _insultAge, _activityIcon, _overclickHealthDec, _minHealth, _relationChangeDependencies,
           _veryNegativeReactionThreshold, _reactionsPool, _text)
    std::int32_t _insultAge = 5; ///< of both
    ui::Sprite _activityIcon{"🤬"};
    FloatRange _overclickHealthDec{-8, -4};
    float _minHealth = 1; ///< whatever happens, so much is left
    /// By relationship; of several rows the last one holds.
    std::vector<RelationChangeDependency> _relationChangeDependencies{
        {{0, 30}, {-10, -5}}, {{30, 60}, {-20, -10}}, {{60, 100}, {-30, -20}}};
    // Measured against the change that an insult caused, not against the relationship itself.
    FloatRange _veryNegativeReactionThreshold{-30, -15};
    ReactionPool _reactionsPool{"hurt"};
    LocalizedText _text{"social/Insult"};
};
REGISTER_SETTINGS(InsultsSettings);
const InsultsSettings& InsultValues() { return SettingsProvider::Get<InsultsSettings>(); }

class Insult : public CommunicationNavigationBase {
public:
    Insult() : CommunicationNavigationBase(NavigationElementType::InsultInteraction) {}
    bool CommunicationIsEnable() override { return AgesAtLeast(InsultValues()._insultAge, InsultValues()._insultAge); }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(Insult);

class NpcCommunicationInsult : public NpcCommunicationSystem {
    Filter<NpcRequests::InsultRequest> _requests{this};
    Filter<SpreadRumorsInsult> _rumours{this};
    Filter<BlockComponent, Active> _blocks{this};

public:
    NpcCommunicationInsult() : NpcCommunicationSystem(CommunicationType::Insult) {}

    void Run() override {
        for (ecs::Entity entity : _requests) {
            // Taken as a copy, so its shared pointers hold both people until the insult has been
            // dealt with.
            const auto request = entity.At<NpcRequests::InsultRequest>();
            ProcessCommunication(*request.Character, *request.Npc);
            // Each request counts once. Left in place, it would insult again on the next run.
            entity.Destroy();
        }
        for (ecs::Entity entity : _rumours) {
            // A rumour names nobody. It falls on the NPC found last in the main chain of active
            // blocks.
            ecs::Entity npc = NavigationUtils::GetLastEntityInChain<NpcComponent>(_blocks, NavigationBlockType::Main);
            if (npc && !_characters.Empty())
                ProcessCommunication(*_characters.First().At<CharacterComponent>().Character,
                                     *npc.At<NpcComponent>().Npc);
            // Also reached when there is no such NPC or no character: the rumour is then dropped
            // without effect, not kept for later.
            entity.Destroy();
        }
        NpcCommunicationSystem::Run();
    }

private:
    void InitCommunication(Step& step) override {
        Ask(step, step.Tell("nav_title_id_InsultInteraction"), step.Tell(InsultValues()._text, "screentitle"),
            {{Cancel, step.Tell("insult_swallow")}, {0, step.Tell("insult_say")}});
    }

    // The insult takes effect first, whether or not it was one too many. The overdose then comes
    // on top: it forces the reaction to VeryNegative and replaces the bubble, whatever was drawn.
    void ContinueCommunication(Step& step, int) override {
        ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        // The bubble key is built from the name of the reaction, such as "bubble/Negative", so the
        // texts need a key for both reactions that can come back. The diary text stays empty
        // unless the character is grounded.
        std::string bubble = "bubble/" + reflect::NameOf(reaction), diary;
        if (CheckForOverdose(step.NpcEntity)) {
            reaction = ReactionType::VeryNegative;
            // The result picks the ending: true means that the beating took place, false leads to
            // being grounded.
            if (BeatUp(Home(), *step.Character, *step.Npc, InsultValues()._overclickHealthDec,
                       InsultValues()._minHealth)) {
                bubble = "bubble/overdose";
            } else { // a child is sent to its room
                bubble = "bubble/grounded";
                diary = step.Tell(InsultValues()._text, "diary/grounded");
            }
        }
        Finish(step, {.DiaryEntry = std::move(diary),
                      .Bubble = step.Say(InsultValues()._text, bubble),
                      .Reaction = reaction,
                      .ReactionPool = InsultValues()._reactionsPool,
                      .AdditionalTracks = {{TrackPairKey::Reaction, reaction}},
                      .Destroy = true,
                      .HapticType = HapticPattern::Warning});
    }

    /// One more than elsewhere: the limit itself is still let pass.
    static bool CheckForOverdose(ecs::Entity npc) {
        const auto* limit = SettingsProvider::Get<CommunicationOverdoseSettings>().Find(CommunicationType::Insult);
        int before = CommunicationUtils::CountInRow(npc, CommunicationType::Insult);
        // With a limit of 3, counts of 0, 1 and 2 pass and a count of 3 is too many. The test for
        // more than 0 matters for a limit of 0, where the first insult still passes. Without a
        // configured limit there is no overdose.
        return limit && before > 0 && before >= limit->Count;
    }

    // Shared by all three paths. Run ignores the returned reaction, and only the player's path
    // shows it.
    static ReactionType ProcessCommunication(const Character& character, const Npc& npc) {
        Parameter& relationship = *npc.Parameters->Get(ParameterType::Relationship);
        float change = 0;
        // The better the relationship, the more an insult costs: by default 80 draws from -30 to
        // -20, but 10 only from -10 to -5. If no row contains the value, the change stays 0, yet
        // Karma is still lost.
        for (const RelationChangeDependency& row : InsultValues()._relationChangeDependencies)
            if (row._relationThreshold.Contains(relationship.Value())) change = row._relationChange.GetRandom();
        relationship.Inc(change);
        character.Parameters->Get(ParameterType::Karma)->Dec(1);
        // With the defaults a change of -12 is Negative and one of -18 is VeryNegative, although
        // both can come from the same middle row.
        return InsultValues()._veryNegativeReactionThreshold.Contains(change) ? ReactionType::VeryNegative
                                                                              : ReactionType::Negative;
    }
};
REGISTER_SYSTEM(NpcCommunicationInsult);

} // namespace
