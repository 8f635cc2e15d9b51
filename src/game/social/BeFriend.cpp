/*
 * Lets the player ask an NPC for friendship and settles it in one step, with no question in
 * between. Willpower, relationship and some luck decide; the outcome changes the tie, the
 * relationship and the character's happiness. Only then are the texts chosen, because the reaction
 * picks the file they come from. Diary, bubble and popup all take the same numbered variant of
 * that file.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/core/ToldTexts.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct BeFriendSettings : Settings::Base {
    FIELDS(BeFriendSettings, BefriendAge, ReactionsPools, PositiveText, NegativeText)
    std::int32_t BefriendAge = 3; ///< of both
    ReactionPool ReactionsPools{"warm"};
    /// Each answer has a message, a line of the diary and a bubble: the variants of these keys belong together.
    LocalizedText PositiveText{"social/BeFriendPositive"}, NegativeText{"social/BeFriendNegative"};
};
REGISTER_SETTINGS(BeFriendSettings);
const BeFriendSettings& BeFriendValues() { return SettingsProvider::Get<BeFriendSettings>(); }

class BeFriend : public CommunicationNavigationBase {
public:
    BeFriend() : CommunicationNavigationBase(NavigationElementType::BeFriendInteraction) {}
    bool CommunicationIsEnable() override {
        return AgesAtLeast(BeFriendValues().BefriendAge, BeFriendValues().BefriendAge);
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(BeFriend);

class NpcCommunicationBefriend : public NpcCommunicationSystem {
public:
    NpcCommunicationBefriend() : NpcCommunicationSystem(CommunicationType::BecomeFriend) {}

private:
    void InitCommunication(Step& step) override {
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        // Changes both people and must run first: the tracks below read IsFriend after the change.
        ReactionType reaction = ProcessCommunication(*step.Character, *step.Npc);
        // Neutral is a yes as well; only Negative means a refusal.
        bool agreed = reaction != ReactionType::Negative;

        const LocalizedText& file = agreed ? BeFriendValues().PositiveText : BeFriendValues().NegativeText;
        // The index is chosen among the bubbles and reused for the other keys. Their lists must be
        // at least as long, since at() throws beyond the end.
        const std::size_t answer = ToldTexts::Next(file, "bubble", LocalizationProvider::GetAll(file, "bubble"));
        auto text = [&](const char* key) {
            return Speech(*step.Character, *step.Npc).Fill(LocalizationProvider::GetAll(file, key).at(answer));
        };
        Finish(step, {.DiaryEntry = text("diary"),
                      .Bubble = text("bubble"),
                      .Reaction = reaction,
                      .ReactionPool = BeFriendValues().ReactionsPools,
                      .AdditionalTracks = {TrackedSuccess(step.Npc->IsFriend()), {TrackPairKey::Reaction, reaction}},
                      .HapticType = agreed ? HapticPattern::MediumImpact : HapticPattern::Failure});
        Show(step, step.Tell("nav_title_id_BeFriendInteraction"), text("result-description"));
    }

    static ReactionType ProcessCommunication(const Character& character, Npc& npc) {
        // Positive when the character is the stronger one: 80 against 50 gives 30.
        float willpowerDelta = character.Parameters->Get(ParameterType::Willpower)->Value() -
                               npc.Parameters->Get(ParameterType::Willpower)->Value();
        Parameter& relationship = *npc.Parameters->Get(ParameterType::Relationship);
        Parameter& happiness = *character.Parameters->Get(ParameterType::Happiness);
        if (!CanFriend(willpowerDelta, relationship.Value())) {
            happiness.Dec(10);
            return ReactionType::Negative;
        }
        npc.SetPersonalRelationship(PersonalRelationshipType::Friend);
        // Lifts a weak relationship to 75 and leaves a better one alone: 40 becomes 75, 90 stays.
        relationship.SetValue(std::max(75.f, relationship.Value()));
        happiness.Inc(10);
        // Only a friendship won by sheer willpower counts as Positive.
        return willpowerDelta >= 75 ? ReactionType::Positive : ReactionType::Neutral;
    }

    /// Who is much stronger is never refused. For all others it takes some liking, and below much liking some luck.
    static bool CanFriend(float willpowerDelta, float relationship) {
        if (willpowerDelta >= 75) return true;
        bool stronger = willpowerDelta > 25;
        // The stronger character needs less liking and gets a bonus; all others, including a
        // difference of exactly 25, need more and get a malus.
        float much = stronger ? 60.f : 75.f, some = stronger ? 20.f : 35.f, bonus = stronger ? 5.f : -10.f;
        if (relationship > much) return true;
        // At a relationship of 40, a difference of 30 succeeds on a roll up to 45, a difference of
        // 0 only up to 30. Below the lower bound no luck helps: 34 with a difference of 0 is
        // refused without a roll.
        return relationship >= some &&
               relationship + bonus >= static_cast<float>(engine::Single<engine::Random>().Whole(0, 101));
    }
};
REGISTER_SYSTEM(NpcCommunicationBefriend);

} // namespace
