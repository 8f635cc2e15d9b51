/*
 * Ends a friendship, a love or a marriage with an NPC through one button and one dialogue. Break
 * dresses the button for the present tie, and NpcCommunicationBreak asks for confirmation, applies
 * the losses and reports them. The tie selects the texts, the branch and the tracked events, so it
 * is read before the branch changes it. All amounts come from BreakSettings.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Endings.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/marriage/BreakSettings.h"

using namespace Components;

REGISTER_SETTINGS(BreakSettings);
REGISTER_CONTENT_CHECK(BreakSettings);

namespace {

const BreakSettings& BreakValues() { return SettingsProvider::Get<BreakSettings>(); }

/// One button ends a friendship, a love or a marriage, and is called after what it ends.
class Break : public CommunicationNavigationBase {
    // The last sprite chosen, kept between calls so that ChangeButtonData can leave it as it was
    // while this button is the current point.
    ui::Sprite _iconTemp;

public:
    Break() : CommunicationNavigationBase(NavigationElementType::BreakInteraction) {}

    void ChangeButtonData(NavigationButtonData& data) override {
        auto npc = CurrentNpc();
        if (!npc) return;
        const auto tie = npc->PersonalRelationship();
        // While it is being ended the picture stays.
        auto point = NavigationUtils::GetCurrentPoint(NavigationActiveFilter, NavigationBlockType::Main);
        // Once a marriage has ended, GetSprite would return the broken heart for the former
        // spouse. Skipping the update while the player stands on this button keeps the divorce
        // picture to the end.
        if (!point || point->Type != ElementType) _iconTemp = BreakValues().GetSprite(tie);
        data.Icon = _iconTemp;
        // Enemies and exes have nothing left to end, so they get the icon but keep the title and
        // description that came with the data.
        if (tie == PersonalRelationshipType::Enemy || tie == PersonalRelationshipType::Ex) return;
        auto words = [&](const char* key) {
            return LocalizationProvider::GetRandom(BreakValues()._text, reflect::NameOf(tie) + key);
        };
        data.Title = words("/title");
        data.Description = StringUtils::Format(words("/description"), {npc->GetFirstName()});
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(Break);

class NpcCommunicationBreak : public NpcCommunicationSystem {
public:
    NpcCommunicationBreak() : NpcCommunicationSystem(CommunicationType::Break) {}

private:
    void InitCommunication(Step& step) override {
        const LocalizedText& words = BreakValues()._text;
        // The name of the tie is the first part of every text key here, so each tie that can be
        // ended needs its own title, mainText, confirm, diaryEntry, bubble and result.
        const std::string tie = reflect::NameOf(step.Npc->PersonalRelationship());
        Ask(step, step.Tell(words, tie + "/title"), step.Tell(words, tie + "/mainText", {step.Npc->GetFirstName()}),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell(words, tie + "/confirm")}});
    }

    void ContinueCommunication(Step& step, int) override {
        // Must be read before ProcessCommunication, which replaces the tie. Taken afterwards, a
        // divorce would lose its life event and look for its texts under the new tie.
        const PersonalRelationshipType before = step.Npc->PersonalRelationship();
        const ReactionType reaction = ProcessCommunication(step);
        std::vector<TrackPair> tracks{{TrackPairKey::Reaction, reaction}};
        if (before == PersonalRelationshipType::Partner)
            tracks.insert(tracks.end(),
                          {{TrackPairKey::LifeEventType, LifeEventType::MarriageBrokeUp},
                           {TrackPairKey::MarriageBrokeUpReason, MarriageBrokeUpReason::CharacterDesire}});
        AddEndingOf(before, tracks);

        const LocalizedText& words = BreakValues()._text;
        const std::string tie = reflect::NameOf(before);
        const Speech::Arguments name{step.Npc->GetFullName()};
        Finish(step, {.DiaryEntry = step.Tell(words, tie + "/diaryEntry", name),
                      .Bubble = step.Say(words, tie + "/bubble"),
                      .Reaction = reaction,
                      .ReactionPool = BreakValues()._reactionsPool,
                      .AdditionalTracks = std::move(tracks),
                      .HapticType = HapticPattern::Warning});
        Show(step, step.Tell(words, tie + "/title"), step.Tell(words, tie + "/result", name));
    }

    // A tie that is none of the three changes nothing and counts as neutral.
    static ReactionType ProcessCommunication(const Step& step) {
        switch (step.Npc->PersonalRelationship()) {
        case PersonalRelationshipType::Partner:
            return ProcessDivorce(step);
        case PersonalRelationshipType::SignificantOther:
            return ProcessBreakLove(*step.Character, *step.Npc);
        case PersonalRelationshipType::Friend:
            return ProcessUnfriend(*step.Character, *step.Npc);
        default:
            return ReactionType::Neutral;
        }
    }

    // Gives the relationship points a lost friendship costs, by default between 5 and 25 and
    // mostly near 10. With a mean outside the bounds it reports the error and returns the minimum,
    // which at 5 lies below the enemy threshold of 15.
    static float DrawLoss() {
        const BreakSettings& values = BreakValues();
        if (values.MeanIsInRange())
            return MathUtils::NormalDistribution(values._deltaMin, values._deltaMax, values._deltaMean,
                                                 values._deltaStd);
        CommonUtils::SendHandledError("Break.json: _deltaMean lies outside _deltaMin and _deltaMax");
        return values._deltaMin;
    }

    // One draw decides both the size of the loss and how the friendship ends. A loss of 18 exceeds
    // 15, makes an enemy and costs the character 15 happiness; a loss of 12 makes an ex and costs
    // 7. Exactly 15 still makes an ex.
    static ReactionType ProcessUnfriend(const Character& character, Npc& npc) {
        const BreakSettings& values = BreakValues();
        const float loss = DrawLoss();
        const bool enemy = loss > values._enemyDeltaThreshold;
        npc.SetPersonalRelationship(enemy ? PersonalRelationshipType::Enemy : PersonalRelationshipType::Ex);
        if (enemy) Couple::Remember(npc, PersonalRelationshipType::Enemy);
        Feelings::Relationship(npc).Dec(loss);
        Feelings::Happiness(character).Dec(enemy ? values._enemyHappinessPenalty : values._happinessPenalty);
        Feelings::Of(character, ParameterType::Conformity)
            .Dec(enemy ? values._enemyConformityPenalty : values._conformityPenalty);
        Feelings::Of(character, ParameterType::Kindness)
            .Dec(enemy ? values._enemyKindnessPenalty : values._kindnessPenalty);
        Feelings::Happiness(npc).Dec(enemy ? values._enemyNpcHappinessPenalty : values._npcHappinessPenalty);
        // Making an enemy is always neutral; a milder end may be taken well, by a further draw.
        return !enemy && Chance().Whole(2) == 0 ? ReactionType::Positive : ReactionType::Neutral;
    }

    static ReactionType ProcessBreakLove(const Character& character, Npc& npc) {
        Couple::Part(npc);
        Parameter& sympathy = Feelings::Sympathy(npc);
        // The modifier is a share of the present sympathy, so 80 loses 20 and is left at 60. The
        // relationship below loses a fixed number of points instead.
        sympathy.Dec(sympathy.Value() * BreakValues()._npcSympathyPenaltyModifier);
        Feelings::Relationship(npc).Dec(BreakValues()._npcRelationshipPenalty);
        Feelings::Happiness(character).Dec(BreakValues()._characterHappinessPenalty.GetRandom());
        return ReactionType::Negative;
    }

    // Takes the whole step because Couple works on the two entities here, not just on the NPC.
    static ReactionType ProcessDivorce(const Step& step) {
        Couple::Divorce(step.CharacterEntity, step.NpcEntity);
        Feelings::Relationship(*step.Npc).Dec(BreakValues()._divorceRelationPenalty);
        Parameter& sympathy = Feelings::Sympathy(*step.Npc);
        // Half of the sympathy goes by default, so 80 becomes 40.
        sympathy.Dec(sympathy.Value() * BreakValues()._divorceSympathyModifier);
        Couple::ChooseLastName(step.CharacterEntity, step.NpcEntity, BreakValues()._divorceNpcNameChangeChance);
        return ReactionType::VeryNegative;
    }
};
REGISTER_SYSTEM(NpcCommunicationBreak);

} // namespace
