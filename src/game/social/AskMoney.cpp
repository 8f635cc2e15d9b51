/*
 * Lets the player ask an NPC for money. The navigation part decides whether the button is shown
 * and enabled; the communication part asks for a sum with a slider, works out the gift and moves
 * the money between the two wallets. A gift of 0 stands for a refusal all the way through. A
 * successful request carries a money track, and that same track is what later bars a second gift
 * from this NPC in the same year.
 */
#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"

using namespace Components;

namespace {

struct AskMoneySettings : Settings::Base {
    FIELDS(AskMoneySettings, NpcAskMoneyAge, CharacterAskMoneyAge, RelationThreshold, MinSliderValue, MaxSliderValue,
           SliderValueStep, OverdoseRelationPenalty, ReactionsPool, OverdoseReactionsPool, Text)
    std::int32_t NpcAskMoneyAge = 18, CharacterAskMoneyAge = 4;
    std::int32_t RelationThreshold = 60; ///< the relationship must be above it
    std::int32_t MinSliderValue = 1, MaxSliderValue = 100;
    // The slider counts in these steps: position 3 asks for 300, and the default range runs from
    // 100 to 10000.
    std::int32_t SliderValueStep = 100; ///< money
    float OverdoseRelationPenalty = 10;
    ReactionPool ReactionsPool{"warm"}, OverdoseReactionsPool{"annoyed"};
    LocalizedText Text{"social/AskMoney"};
};
REGISTER_SETTINGS(AskMoneySettings);
const AskMoneySettings& AskMoneyValues() { return SettingsProvider::Get<AskMoneySettings>(); }

class AskMoney : public CommunicationNavigationBase {
public:
    AskMoney() : CommunicationNavigationBase(NavigationElementType::AskMoneyInteraction) {}
    bool CommunicationCanDisplay() override { return NpcEntity().Has<Wallet>(); }
    bool CommunicationIsEnable() override {
        // The ages go in the order character, then NPC. The relationship must be strictly above
        // the threshold, so exactly 60 is not enough.
        return !IsOverdosed() && AgesAtLeast(AskMoneyValues().CharacterAskMoneyAge, AskMoneyValues().NpcAskMoneyAge) &&
               CurrentNpc()->Parameters->Get(ParameterType::Relationship)->Value() >
                   static_cast<float>(AskMoneyValues().RelationThreshold);
    }
    bool CommunicationOnClick() override { return StartUnlessOverdose(); }
};
REGISTER_SYSTEM(AskMoney);

class NpcCommunicationAskMoney : public NpcCommunicationSystem {
public:
    NpcCommunicationAskMoney() : NpcCommunicationSystem(CommunicationType::AskMoney) {}

private:
    bool PushOverdose(Step& step) override {
        HapticProvider::Haptic(HapticPattern::Failure);
        step.Npc->Parameters->Get(ParameterType::Relationship)->Dec(AskMoneyValues().OverdoseRelationPenalty);
        SoundProvider::PlayLoud(PopupSoundType::Anger);
        FinishOverdose(step, step.Say(AskMoneyValues().Text, "overdose"), AskMoneyValues().OverdoseReactionsPool,
                       ReactionType::Negative);
        // Written into the result on the talk's entity, hence after FinishOverdose. The assignment
        // replaces the whole list of tracks.
        step.Communication.At<CommunicationResult>().AdditionalTracks = {
            {TrackPairKey::Reaction, ReactionType::Negative}};
        return true;
    }

    void InitCommunication(Step& step) override {
        HapticProvider::Haptic(HapticPattern::Failure);
        // Kept in a variable so that the heading and the only button carry the same words.
        std::string title = step.Tell(AskMoneyValues().Text, "askmoney/btn");
        Ask(step, {.ActivityTitle = title,
                   .Message = step.Tell(AskMoneyValues().Text, "askmoney/title"),
                   .ButtonChoices = {{0, title}},
                   .EnableSlider = true,
                   .SliderMinValue = static_cast<float>(AskMoneyValues().MinSliderValue),
                   .SliderMaxValue = static_cast<float>(AskMoneyValues().MaxSliderValue),
                   .SliderValueStep = static_cast<float>(AskMoneyValues().SliderValueStep)});
    }

    // The choice is ignored because the question has a single button; what counts is the slider.
    void ContinueCommunication(Step& step, int) override {
        const auto* wallet = step.NpcEntity.TryGet<Wallet>();
        if (!wallet) return;
        const auto* slider = step.Communication.TryGet<SliderValueChanged>();
        // The position is cut to a whole number before it is multiplied: 3.9 asks for 300. Without
        // a slider value the sum is 0, which ends as a refusal.
        int askingMoney = slider ? AskMoneyValues().SliderValueStep * static_cast<int>(slider->Value) : 0;
        // Worked out before any money moves, since the limit and the cap both depend on what the
        // NPC owns now.
        int gift = CalculateResult(*step.Character, *step.Npc, static_cast<int>(wallet->Money->Value()), askingMoney);
        bool success = gift > 0;

        std::string key = success ? "success" : "refuse";
        // Told once and used for both the diary and the popup, so the two agree on wording and
        // sum.
        std::string diary = step.Tell(AskMoneyValues().Text, "diary/" + key);
        if (success) diary += " " + std::to_string(gift);
        CommunicationResult result{.DiaryEntry = diary,
                                   .Bubble = step.Say(AskMoneyValues().Text, "bubble/" + key),
                                   .Reaction = success ? ReactionType::Positive : ReactionType::Neutral,
                                   .ReactionPool = AskMoneyValues().ReactionsPool,
                                   .AdditionalTracks = {TrackedSuccess(success)}};
        if (success) {
            // IsNpcGiveMoney searches for exactly this pair. Without it the same NPC could give
            // again within the year.
            result.AdditionalTracks.push_back({TrackPairKey::LifeEventType, LifeEventType::MoneyGot});
            result.AdditionalTracks.push_back({TrackPairKey::MoneySource, MoneySource::RequestedFromNpc});
            result.AdditionalTracks.push_back(MoneyPair(static_cast<float>(gift)));
            result.HapticType = HapticPattern::Failure;
            step.CharacterEntity.At<Wallet>().Money->Inc(static_cast<float>(gift));
            // Takes the same amount that the character received. CalculateResult has capped it at
            // the NPC's balance.
            wallet->Money->SpendAvailableMoney(static_cast<float>(gift), true);
        }
        Finish(step, std::move(result));
        Show(step, step.Tell(AskMoneyValues().Text, "askmoney/btn"), diary);
    }

    /// What the NPC gives; 0 is a refusal.
    int CalculateResult(const Character& character, const Npc& npc, int npcBalance, int askingMoney) const {
        auto& random = engine::Single<engine::Random>();
        float generosity = npc.Parameters->Get(ParameterType::Generosity)->Value();
        auto roll = static_cast<float>(random.Whole(0, 101));
        bool willing = IsClose(npc, askingMoney) || IsWilling(character, npc, roll);
        // Even a willing NPC parts with no more than three quarters of its generosity in percent.
        // With generosity 80 and a balance of 10000 the limit is about 6000: asking for 5000 goes
        // on, 7000 is refused. This holds for close ties too.
        if (!willing || static_cast<float>(askingMoney) > generosity * static_cast<float>(npcBalance) * 0.01f * 0.75f ||
            IsNpcGiveMoney(npc.Id))
            return 0;
        auto sum = static_cast<float>(askingMoney);
        // Below a generosity of 13 the gift is always cut, from 37 on it never is, and in between
        // luck decides.
        if (generosity + static_cast<float>(random.Whole(-12, 12)) < 25)
            sum *= random.Real(0.5f, 0.95f);
        else if (generosity >= 75)
            sum *= random.Real(1.1f, 2.95f);
        // Keeps a raised gift within the balance: 5000 times 2.5 is 12500, but an NPC with 10000
        // gives 10000. Fractions are dropped.
        return static_cast<int>(std::clamp(sum, 0.f, static_cast<float>(npcBalance)));
    }

    static bool IsClose(const Npc& npc, int askingMoney) {
        auto tie = npc.PersonalRelationship();
        // These two ties skip the roll and the tests of IsWilling, but not the limit or the yearly
        // bar.
        return tie == PersonalRelationshipType::Engaged || tie == PersonalRelationshipType::Partner ||
               (npc.IsParent() && npc.Parameters->Get(ParameterType::Relationship)->Value() > 90 && askingMoney < 100);
    }

    static bool IsWilling(const Character& character, const Npc& npc, float roll) {
        using enum PersonalRelationshipType;
        // Kindness 80 and generosity 40 make 60. A roll of 61 refuses at once, while 60 goes on to
        // the tests below.
        float heart = 0.5f * npc.Parameters->Get(ParameterType::Kindness)->Value() +
                      0.5f * npc.Parameters->Get(ParameterType::Generosity)->Value();
        if (heart < roll) return false;
        auto tie = npc.PersonalRelationship();
        const auto* job = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get());
        // An occupation of another kind, or none, counts as 0, so a co-worker is then not won over
        // by productivity.
        float productivity = job && job->Productivity ? job->Productivity->Value() : 0;
        if (npc.Parameters->Get(ParameterType::Relationship)->Value() > 50 && tie != Enemy &&
            (!npc.IsCoWorker(character) || productivity >= 75))
            return true;
        // A brother or sister helps when at least 19 or older than the character, however poor the
        // relationship.
        if (npc.IsSiblings() && (npc.AgeInYears() >= 19 || npc.AgeInYears() > character.AgeInYears())) return true;
        return tie == Friend || tie == SignificantOther || tie == Lover;
    }

    /// Once a year is enough.
    bool IsNpcGiveMoney(const std::string& npcId) const {
        // A refusal carries no MoneyGot track and so does not use up the year.
        return CommunicationUtils::CountThisYear(*_tracker, npcId, CommunicationType::AskMoney,
                                                 TrackPair(TrackPairKey::LifeEventType, LifeEventType::MoneyGot)) > 0;
    }
};
REGISTER_SYSTEM(NpcCommunicationAskMoney);

} // namespace
